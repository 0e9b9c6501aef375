public partial class UIPage_Ranking : UIPage_NotReady;
