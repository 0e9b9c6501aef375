public partial class UIPage_Moonstone : UIPage_NotReady;
