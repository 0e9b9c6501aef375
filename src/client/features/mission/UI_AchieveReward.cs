using Engine;

/// <summary>What an achievement brought.</summary>
[PlainTemplate(false)]
public partial class UI_AchieveReward : UIBase;
