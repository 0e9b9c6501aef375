using Engine;

[PlainTemplate(false)]
public partial class UI_SiegeGauge : UIBase;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Gauge : UIBase;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Shortcut : UIBase;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_OpenAlarm : UIBase;
