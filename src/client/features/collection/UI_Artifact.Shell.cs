using Engine;

[PlainTemplate(false)]
public partial class UI_Artifact : UIBase, IHoldsStatusGrowth;
