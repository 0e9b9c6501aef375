using Engine;

/// <summary>The shop.</summary>
[PlainTemplate(false)]
public partial class UI_Shop : UIBase;
