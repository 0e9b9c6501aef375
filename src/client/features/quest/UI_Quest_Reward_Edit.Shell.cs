/*
 * Takes the reward of a completed quest; Show goes straight on to QuestManager.EndQuestReward,
 * while ShowForceComplete does not.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Quest_Reward_Edit : UIBase
{
    public void Show(QuestGroup group, SC_QuestCompleteReward reward) => QuestManager.instance.EndQuestReward();

    public void ShowForceComplete(SC_QuestCompleteReward reward) { }

    public void Pause() { }

    public void Resume() { }
}

public partial class UI_QuestStart : UIBase
{
    public Label QuestGroupNameText;
}
