using Engine;

/// <summary>What several screens show of a quest in the same way.</summary>
public static class QuestLooks
{
    public static void ShowOwnStats(Label attack, Label defence, CharacterObjectData character, QuestGroupData group)
    {
        var quests = QuestManager.instance;
        attack.Text = StringUtil.StringThousandsSeperate(character.TotalAttack);
        attack.Color = quests.GetRequiredStatusColor(character.TotalAttack, group.RequiredPowerMin, group.RequiredPowerMax);
        defence.Text = StringUtil.StringThousandsSeperate(character.TotalDefence);
        defence.Color = quests.GetRequiredStatusColor(character.TotalDefence, group.RequiredDefenceMin, group.RequiredDefenceMax);
    }

    public static void ShowDifficulty(Label label, QuestGroupData group)
    {
        var quests = QuestManager.instance;
        var level = quests.GetQuestDifficultyLevelOfPlayer(group);
        (label.Text, label.Color) = (quests.GetDifficultyText(level), quests.GetDifficultyTextColor(level));
    }

    /// <param name="marks">For experience, gold and items.</param>
    public static void ShowBonusMark(SceneObject[] marks, QuestGroupData group)
    {
        marks[(int)QuestManager.UIRewardType.Exp].Active = group.RewardBonusType == QuestGroupData.QuestBonusType.EXP;
        marks[(int)QuestManager.UIRewardType.Gold].Active = group.RewardBonusType == QuestGroupData.QuestBonusType.GOLD;
        marks[(int)QuestManager.UIRewardType.Item].Active = group.RewardBonusType == QuestGroupData.QuestBonusType.ITEM;
    }

    public static Sprite? MapIcon(int map) => GameResourceManager.instance.GetSpriteFromPool(SceneDataTable.instance.Get(map)?.IconQuestMap ?? "");

    public static int StepCount(QuestGroupData group) => QuestDataTable.instance.GetQuestGroupQuestCount(group.QuestGroupIndex);

    /// <summary>The state of a step, when the steps before the current one are done.</summary>
    public static QuestState StateOfStep(int step, int current) => step < current ? QuestState.Complete : step == current ? QuestState.Process : QuestState.NotProcess;

    /// <summary>Shows one of several objects; none for a place that there is not.</summary>
    public static void ShowOnly(SceneObject[] choices, int chosen)
    {
        for (var i = 0; i < choices.Length; i++)
            choices[i].Active = i == chosen;
    }
}

/// <summary>A button that is there while a map has its hot time, and counts it down.</summary>
public sealed class UI_HotTimeButton : BComponent
{
    public Label m_hotTimeRemainTime;

    private int m_shownSeconds = -1;

    /// <summary>Call it each frame; 0 hides it.</summary>
    public void Follow(int map)
    {
        var left = map == 0 ? TimeSpan.Zero : UserDataStorage.EventHotTimeInfo.Value.GetRemainTime(map);
        SetActiveObject(left > TimeSpan.Zero);
        if ((int)left.TotalSeconds == m_shownSeconds)
            return;

        m_shownSeconds = (int)left.TotalSeconds;
        m_hotTimeRemainTime.Text = $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
    }
}
