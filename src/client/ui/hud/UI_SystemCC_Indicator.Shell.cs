using Engine;

[PlainTemplate(false)]
public partial class UI_SystemCC_Indicator : UIBase;
