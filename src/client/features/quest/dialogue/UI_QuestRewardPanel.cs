/*
 * Lays out quest rewards for the view that owns the panel. ShowBonus colours the amounts and sets
 * the bonus marks, ShowItems deals out the items, and the owner writes the amounts itself through
 * UI_QuestRewardAmount. Amount and rate are set apart from each other, so an amount can be counted
 * up without touching its bonus.
 */
using Engine;

/// <summary>Experience, gold and items with their bonuses, as the offer and the reward of a quest show them.</summary>
public sealed class UI_QuestRewardPanel : BComponent
{
    public UI_QuestRewardAmount m_Exp;
    public UI_QuestRewardAmount m_Gold;
    public UI_ItemSlotHolder m_FixItemSlotHolder;
    [Rows(typeof(UI_Quest_Reward_Edit_Item))] public UI_ScrollViewTemplate m_rewardAddItemScroll;
    public SceneObject m_HotTime;
    public SceneObject m_HotTimeItemNote;

    public void ShowBonus(QuestBonus bonus)
    {
        m_Exp.ShowRate(bonus.ExpRate);
        m_Gold.ShowRate(bonus.GoldRate);
        (m_HotTime.Active, m_HotTimeItemNote.Active) = (bonus.IsHotTime, bonus.IsItemBonus);
    }

    public void ShowItems(List<RewardItem> items)
    {
        // The first item takes the fixed slot and the rest go to the list: of three items, one and
        // two. Without items the slot is hidden and the list gets an empty sequence.
        m_FixItemSlotHolder.ShowIf(items.Count > 0);
        m_FixItemSlotHolder.SetOnClick(static item => QuestRewards.Explain(item));
        if (items is [var first, ..])
            m_FixItemSlotHolder.UpdateView(first);
        m_rewardAddItemScroll.SetData(items.Skip(1));
    }
}

/// <summary>An amount of experience or gold, lit while a bonus raises it.</summary>
public sealed class UI_QuestRewardAmount : BComponent
{
    public Label m_Text;
    public Label m_HotTimeText;

    public void ShowAmount(int amount) => m_Text.Text = $"x{amount:#,##0}";

    public void ShowRate(float rate)
    {
        // A rate of 0 or less leaves the normal colour and hides the rate text.
        m_Text.Color = rate > 0 ? QuestManager.HotTimeBuffedFontColor : QuestManager.RewardNormalColor;
        m_HotTimeText.Text = QuestBonus.RateText(rate);
        m_HotTimeText.ShowIf(rate > 0);
    }
}

public sealed class UI_Quest_Reward_Edit_Item : ScrollViewSlot
{
    public UI_ItemSlotHolder FixItemSlotHolder;

    public override void UpdateView(object? data, bool isSelected)
    {
        FixItemSlotHolder.SetOnClick(static item => QuestRewards.Explain(item));
        FixItemSlotHolder.UpdateView(data as ItemClient);
    }
}
