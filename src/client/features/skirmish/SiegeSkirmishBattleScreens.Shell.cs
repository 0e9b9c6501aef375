using Engine;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Gauge : UIBase;
