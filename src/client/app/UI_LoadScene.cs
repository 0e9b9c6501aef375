using Engine;

/// <summary>The picture and tip that cover a load.</summary>
[PlainTemplate(false)]
public partial class UI_LoadScene : UIBase;
