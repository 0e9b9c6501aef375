using Engine;

/// <summary>The event of the season: its game, its ranking and its shop.</summary>
[PlainTemplate(false)]
public partial class UI_SeasonEventMain : UIPopup;
