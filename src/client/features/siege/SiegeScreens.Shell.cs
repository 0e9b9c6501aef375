using Engine;

[PlainTemplate(false)]
public partial class UI_SiegeGauge : UIBase;
