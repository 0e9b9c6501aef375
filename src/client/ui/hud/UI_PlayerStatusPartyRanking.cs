using Engine;

/// <summary>The player's place among the parties.</summary>
[PlainTemplate(false)]
public partial class UI_PlayerStatusPartyRanking : UIBase;
