/*
 * Shows a week's duel rewards as one item with its amount.
 */
using Engine;

/// <summary>What a player gets for a week of duels.</summary>
public sealed class UI_ArenaWeekReward_Popup : UIPopup
{
    public Label m_rewardTitle, m_rewardMessage, m_rewardAmount;
    public UI_ItemSlotHolder m_rewardIcon;

    public void ShowParticipationReward(long[] rewardSerials)
    {
        (m_rewardTitle.Text, m_rewardMessage.Text) = (TextEnum.UI_Arena_TierPopup_100263.Text(), TextEnum.UI_Arena_TierPopup_100264.Text());
        // The serials are summed into a single item. When there is none, the amount reads 0 and
        // the icon is hidden.
        var item = UserDataStorage.ArenaPvpInfo.SumRewards(rewardSerials);
        m_rewardAmount.Text = StringUtil.StringThousandsSeperate(item?.stack_count ?? 0);
        m_rewardIcon.Owner.Active = item is not null;
        if (item is not null)
            m_rewardIcon.UpdateView(item);
    }

    public void OnClickOk() => Close();
}
