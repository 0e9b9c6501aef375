using Engine;

public partial class UI_GenocideDungeon : UIBase;

[PlainTemplate(false)]
public partial class UI_GenocideGungeonGauge : UIBase;

[PlainTemplate(false)]
public partial class UI_DungeonPartyRaidRadar : UIBase;

[PlainTemplate(false)]
public partial class UI_DimensionRaidRadar : UIBase;
