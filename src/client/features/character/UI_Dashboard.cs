using Engine;

/// <summary>The character and what there is to do with it, in the lobby.</summary>
[PlainTemplate(false)]
public partial class UI_Dashboard : UIBase;
