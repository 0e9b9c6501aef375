using Engine;

/// <summary>The player's name, level and health.</summary>
[PlainTemplate(false)]
public partial class UI_PlayerStatus : UIBase;
