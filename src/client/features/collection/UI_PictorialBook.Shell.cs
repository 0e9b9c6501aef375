public partial class UI_PictorialBook : UIBase;

public partial class UIPage_AttributeCollection : UIPage_NotReady;
