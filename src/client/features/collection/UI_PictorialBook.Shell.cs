public partial class UI_PictorialBook : UIBase;

[Engine.PlainTemplate(false)]
public partial class UI_PictorialBook_Attribute : UIBase;
