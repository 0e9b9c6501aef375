using Engine;

/// <summary>The main menu.</summary>
[PlainTemplate(false)]
public partial class UI_MenuMain : UIBase;
