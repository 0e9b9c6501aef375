public partial class UIPage_WingCollection : UIPage_NotReady;
