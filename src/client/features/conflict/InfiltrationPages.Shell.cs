public partial class UIPage_Infiltration : UIPage_NotReady;
