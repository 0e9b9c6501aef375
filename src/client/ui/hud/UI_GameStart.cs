using Engine;

/// <summary>Opens a battle.</summary>
[PlainTemplate(false)]
public partial class UI_GameStart : UIBase;
