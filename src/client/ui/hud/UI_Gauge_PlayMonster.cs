using Engine;

/// <summary>The names and health of whoever is near.</summary>
[PlainTemplate(false)]
public partial class UI_Gauge_PlayMonster : UIBase;
