using Engine;

[PlainTemplate(false)]
public partial class UI_Quest_Reward_Edit : UIBase;
