public partial class UIPage_WingCollection : UIPage_NotReady;

public partial class UIPage_Artifact : UIPage_NotReady;

