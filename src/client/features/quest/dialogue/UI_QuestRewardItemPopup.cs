/*
 * Fills a window with the experience, gold and items of a quest group, with the current bonus
 * worked in. Show creates the window and hands it the group; Fill works everything out again from
 * that stored group, so that a change of season event can simply call it once more.
 */
using Engine;

/// <summary>All that a quest may give, before it is taken.</summary>
public sealed class UI_QuestRewardItemPopup : UIPopup
{
    public Label m_rewardText;
    public Label m_exp;
    public Label m_gold;
    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate lstReward;

    private QuestGroupData? m_questGroupData;

    public static UI_QuestRewardItemPopup Show(QuestGroupData questGroupData)
    {
        var popup = UIManager.instance.New<UI_QuestRewardItemPopup>();
        popup.SetQuestGroupData(questGroupData);
        return popup;
    }

    public override void OnAwake()
    {
        lstReward.SetOnClickSlot((_, item) => lstReward_Click(item as ItemClient));
        WhileAlive.Add(SeasonEventManager.instance.OnChangeeSeasonEventState, OnSeasonChanged);
    }

    public void SetQuestGroupData(QuestGroupData questGroupData)
    {
        m_questGroupData = questGroupData;
        Fill();
    }

    private void OnSeasonChanged(SeasonEventServerData season) => Fill();

    private void lstReward_Click(ItemClient? item)
    {
        QuestRewards.Explain(item);
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
    }

    private void Fill()
    {
        // A season change may come before the group is set, and then there is nothing to fill.
        if (m_questGroupData is not { } group)
            return;

        // Taken once for the whole fill, so that amounts, count and item list rest on the same
        // bonus.
        var bonus = QuestBonus.Of(group);
        (m_exp.Text, m_gold.Text) = ($"{QuestBonus.Raise(group.RewardExp, bonus.ExpRate):#,##0}", $"{QuestBonus.Raise(group.RewardCoin, bonus.GoldRate):#,##0}");
        var count = RewardCount.Of(group, bonus);
        m_rewardText.ShowIf(count.Total != 0);
        // With 3 sure of 3 the text takes one number, with 2 sure of 5 it takes both.
        m_rewardText.Text = count.Sure == count.Total
            ? TextEnum.MESSAGE_UI_QuestRewardItemPopup_01.Text(count.Sure)
            : TextEnum.MESSAGE_UI_QuestRewardItemPopup_02.Text(count.Sure, count.Total);
        lstReward.SetData(QuestRewards.Items(group, bonus));
    }
}
