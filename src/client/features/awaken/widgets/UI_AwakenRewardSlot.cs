/*
 * Shows one reward as an icon with an optional received mark and bonus rate. UpdateView keeps the
 * slot data it is given, and the click handler later reads from it whether a click may explain the
 * item.
 */
using System.Globalization;
using Engine;

/// <param name="m_BonusRate">A fraction: 0.1 is shown as +10%.</param>
/// <param name="m_UseClickSlot">A click shows what the reward is.</param>
public sealed record AwakenRewardSlotData(ItemClient m_ItemClient, bool m_IsRecived, bool m_UseClickSlot, float m_BonusRate = 0);

/// <summary>A reward of an awakening or of its quest.</summary>
public sealed class UI_AwakenRewardSlot : UI_RewardIcon
{
    private AwakenRewardSlotData? m_SlotData;

    [Optional] public SceneObject? m_ReceivedMark, m_BonusRateObject;
    [Optional] public Label? m_BonusRateText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type becomes null here, and from then on clicks are ignored as well.
        m_SlotData = data as AwakenRewardSlotData;
        if (m_SlotData is not { } reward)
            return;

        UpdateView(reward.m_ItemClient, createImmediate: false);
        m_ReceivedMark.ShowIf(reward.m_IsRecived);
        if (!m_BonusRateObject.Exists() || !m_BonusRateText.Exists())
            return;

        m_BonusRateObject.Active = reward.m_BonusRate > 0;
        // At most two decimals are shown, and the invariant culture keeps the point: 0.125 becomes
        // +12.5%.
        m_BonusRateText.Text = string.Create(CultureInfo.InvariantCulture, $"+{reward.m_BonusRate * 100:0.##}%");
    }

    protected override void itemSlotHolder_Click(ItemClient? item)
    {
        if (m_SlotData is { m_UseClickSlot: true })
            base.itemSlotHolder_Click(item);
    }
}
