/*
 * Holds what the buttons of a quest row do. Accepting or playing a quest first passes through
 * OutsideQuestSquad, which may ask the player to leave a quest party, and ends by going back to
 * the field. The reward button serves achievements and quests alike, while the others explain the
 * row's group, its rewards or its hot time and mostly do nothing when the row has no group.
 */
using Engine;

public sealed partial class UI_QuestBoard_QuestListItem
{
    /// <summary>The lists of daily and event quests begin this much lower than the others.</summary>
    private const float HeaderHeight = 60;

    /// <summary>
    /// Looked up afresh on each use, so it turns null as soon as the quest leaves the accepted
    /// ones.
    /// </summary>
    private QuestGroup? HeldQuest => Quests.AcceptedQuestGroupDic.GetValueOrDefault(QuestGroupIndex);

    public void OnClickAccept()
    {
        // The group is kept in a local because the callbacks may run after the row has been given
        // another quest.
        if (m_questGroupData is not { } group)
            return;

        OutsideQuestSquad(() => Quests.OnClickAcceptNewQuest(group, () =>
        {
            Quests.FollowOnceAccepted(group.QuestGroupIndex);
            Quests.CheckAndRefreshAutoDailyQuestIndex(group.QuestGroupIndex);
            BackToField();
        }));
    }

    public void OnClickDoPlay() => OutsideQuestSquad(() =>
    {
        // Checked inside the callback, since the quest may be gone by the time the party question
        // is answered.
        if (HeldQuest is not { } held)
            return;

        Quests.SelectActiveQuest(held);
        Quests.UpdateActiveQuest();
        Quests.KeepUserTargetQuest(held, userClick: true);
        Quests.CancelDailyQuestAutoRepeatIfDiffrentQuest(held.QuestGroupIndex);
        BackToField();
    });

    public void OnClickReward()
    {
        // A row holds an achievement or a group, never both. For a quest, the click itself counts
        // as progress on the current step.
        if (m_achieveData is { record.IsNotNull: true } goal)
            AchieveManager.instance.SendAchieveComplete(goal.record.Index);
        else if (HeldQuest?.GetCurQuestProcess() is { } step)
            Quests.ProgressQuest(step, QUEST_TARGET.UI_COMPLETE_BTN);
    }

    /// <summary>The goals open beside the row, but never below the end of the list.</summary>
    public void OnClickQuestInfo()
    {
        if (m_questGroupData is null || !m_uiQuestPage.Exists())
            return;

        var popup = UI_Quest_GoalPopup.Show(m_questGroupData);
        var content = rectTransform.Above!;
        var belowTop = rectTransform.Place.Y + content.Place.Y;
        // Heights run downwards as negative numbers. With the row at -500, a popup 300 high and a
        // view 700 high, this is -500 - 300 + 700 = -100: the popup would stick out by 100, and is
        // raised by that much below. A positive value leaves it beside the row.
        var over = belowTop - popup.GetHeight() + content.Above!.Height;
        var header = UI_QuestPage.CurrentQuestPageType is UI_QuestPage.QuestPageType.Daily or UI_QuestPage.QuestPageType.Event ? HeaderHeight : 0;
        popup.SetPosition(m_uiQuestPage.QuestBoardStartPosY + belowTop - header - MathF.Min(over, 0));
    }

    public void OnClickDetail()
    {
        if (m_questGroupData is not null)
            UIManager.instance.New<UI_QuestDetailInfoPopup>().SetQuestGroupData(m_questGroupData);
    }

    public void OnClickQuestRewardInfo()
    {
        if (m_questGroupData is not null)
            UI_QuestRewardItemPopup.Show(m_questGroupData);
    }

    public void OnClickQuestRewardCoinInfo() => Explain(E_REWARD_TYPE.COIN, m_questGroupData?.RewardCoin ?? 0, m_bonus.GoldRate);

    public void OnClickQuestRewardExpInfo() => Explain(E_REWARD_TYPE.EXP, m_questGroupData?.RewardExp ?? 0, m_bonus.ExpRate);

    public void OnClickHotTimeButton()
    {
        if (m_questGroupData is { QuestType: QUEST_TYPE.DAILY })
            UI_HotTimeInfo_Popup.Show(QuestRefMapIndex);
    }

    private static void Explain(E_REWARD_TYPE type, int amount, float rate) => QuestRewards.Explain(type, QuestBonus.Raise(amount, rate));

    private static void BackToField() => UIManager.instance.PageController.BackTo(1);

    private static void OutsideQuestSquad(Action then)
    {
        // The action runs at once unless the player is in a quest squad; then it is handed to
        // AskPartyCancel instead.
        if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, then);
        else
            then();
    }
}
