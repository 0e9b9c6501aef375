public partial class UI_PictorialBook : UIBase;

public partial class UI_PictorialBook_Attribute : UIBase;
