using Engine;

[PlainTemplate(false)]
public partial class UI_AchieveReward : UIBase;
