/*
 * Calculates and writes the totals of attack and defence for the detail popup. Before equipping,
 * it compares the character's current totals with those the moonstone would give in a slot; after
 * a development, it shows what the development has changed. Both ways end in ShowTotals, which
 * writes the later totals and their difference from the earlier ones.
 */
using Engine;

// How the moonstone changes the character's total attack and defence.
public sealed partial class UI_MoonstonePopupDetail
{
    public Label m_TotalAttackValueText, m_TotalAttackDiffText, m_TotalDefenceValueText, m_TotalDefenceDiffText;

    private static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    public static string GetScoreGrowthText(int difference) => StatusObjectData.GetDisplayString_RichTotalDelta(difference, "-");

    /// <summary>As they would be with the moonstone in that slot.</summary>
    public void UpdateViewTotalScoreInfo(MoonstoneSlotData slotData)
    {
        // Without a character or a moonstone the labels keep what they say.
        if (Character is { } character && m_MoonstoneInvenItemClient is { } moonstone)
            ShowTotals(character.CurrentTotals(), character.TotalsWith(slotData, moonstone));
    }

    private void UpdateViewTotalScoreInfo(InvenItemClient moonstone)
    {
        // The slot to compare in is the one that holds the comparison moonstone, and only if this
        // moonstone fits there. Otherwise no totals are shown and the differences read as none.
        if (SlotOf(m_ComparisonMoonstone) is { } slot && MoonstoneManager.IsCompatibleSlot(slot, moonstone))
        {
            UpdateViewTotalScoreInfo(slot);
            return;
        }
        m_TotalAttackValueText.Text = m_TotalDefenceValueText.Text = "";
        m_TotalAttackDiffText.Text = m_TotalDefenceDiffText.Text = GetScoreGrowthText(0);
    }

    /// <summary>What developing has brought: in its slot, or else in the slot where the moonstone would be best.</summary>
    private void UpdateViewTotalScoreInfoDevelopmentResult(InvenItemClient previous)
    {
        if (Character is not { } character || m_MoonstoneInvenItemClient is not { } moonstone)
            return;

        if (SlotOf(moonstone) is { } slot)
        {
            // Only the moonstone differs between the two sides, so the difference is exactly what
            // the development did in this slot.
            ShowTotals(character.TotalsWith(slot, previous), character.TotalsWith(slot, moonstone));
            return;
        }
        var now = character.CurrentTotals();
        // A moonstone in no slot is tried in each open slot that it fits, and measured against the
        // current totals instead of its earlier self.
        var slots = MoonstoneSlotDataTable.instance.AllSlotDataList.Where(slot => MoonstoneManager.IsOpenedSlot(slot) && MoonstoneManager.IsCompatibleSlot(slot, moonstone)).ToList();
        // The best slot has the highest sum of both totals: (100, 80) beats (120, 50) by 180 to
        // 170. Against current totals of (110, 60) it shows -10 and +20. The count is checked
        // first because MaxBy throws on an empty list of tuples.
        if (slots.Count > 0)
            ShowTotals(now, slots.Select(slot => character.TotalsWith(slot, moonstone)).MaxBy(static totals => totals.Attack + totals.Defence));
        else
            ShowTotals(default, default);
    }

    /// <summary>
    /// Null when the moonstone is not found in any slot.
    /// </summary>
    private static MoonstoneSlotData? SlotOf(InvenItemClient? moonstone) =>
        Manager.GetPageAndSlotIndexOfEquippedMoonstone(moonstone, out var page, out var slotIndex) ? MoonstoneSlotDataTable.instance.FindByPageAndSlotIndex(page, slotIndex) : null;

    private void ShowTotals((int Attack, int Defence) before, (int Attack, int Defence) after)
    {
        (m_TotalAttackValueText.Text, m_TotalAttackDiffText.Text) = ($"{after.Attack:#,##0}", GetScoreGrowthText(after.Attack - before.Attack));
        (m_TotalDefenceValueText.Text, m_TotalDefenceDiffText.Text) = ($"{after.Defence:#,##0}", GetScoreGrowthText(after.Defence - before.Defence));
    }
}
