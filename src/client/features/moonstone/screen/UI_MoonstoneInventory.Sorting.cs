/*
 * Orders the moonstone list by a chain of comparisons, which is rebuilt when the player picks a
 * toggle in the sort box. BuildMoonstoneOrder has to run once before the list is sorted or the box
 * is drawn. OrderMoonstoneByEquipState reads the flag and the chain at each comparison, so a
 * choice takes effect at the next sort. Dropdown entry 0 is the default order, and entry n stands
 * for toggle n - 1.
 */
using static InvenItemClientList;
using CompareToggle = CompareToggle<InvenItemClient>;

// The order of the moonstones. The player chooses what counts first, and turns it round by choosing it again.
public sealed partial class UI_MoonstoneInventory
{
    private readonly List<CompareToggle> m_MoonstoneCompareToggles = [];
    private CompareChain<InvenItemClient> m_MoonstoneCompareChain = null!;

    /// <summary>Until the player has chosen an order, the moonstones in slots come first.</summary>
    private bool m_SortComboBoxInUse;
    /// <summary>
    /// At -1 it matches no entry, so the first pick of a toggle leaves it on instead of turning it
    /// round.
    /// </summary>
    private int m_LastAppliedSortComboBoxDropdownSlotIndex = -1;

    public UI_ComboBox m_SortComboBox;

    private void BuildMoonstoneOrder()
    {
        // A second run would append the same four toggles again and add entries to the dropdown.
        m_MoonstoneCompareToggles.AddRange(
        [
            CompareToggle.Create(OrderByRarityDESC, OrderByRarityASC, true, TextEnum.UI_MOONSTONE_MSG_22)!,
            CompareToggle.Create(OrderByGradeDESC, OrderByGradeASC, true, TextEnum.UI_MOONSTONE_MSG_23)!,
            CompareToggle.Create(OrderByLevelDESC, OrderByLevelASC, true, TextEnum.UI_MOONSTONE_MSG_24)!,
            CompareToggle.Create(MoonstoneManager.OrderByCompletionDESC, MoonstoneManager.OrderByCompletionASC, true, TextEnum.UI_MOONSTONE_MSG_25)!,
        ]);
        ChainFrom(null);
    }

    private void ChainFrom(CompareToggle? first)
    {
        // The two extra places are for the link map and index comparisons added at the end.
        m_MoonstoneCompareChain = new(m_MoonstoneCompareToggles.Count + 2);
        // False sorts before true and OrderBy is stable, so the chosen toggle leads and the others
        // keep their order. With null the list order stays as it is.
        foreach (var toggle in m_MoonstoneCompareToggles.OrderBy(toggle => toggle != first))
            m_MoonstoneCompareChain.Add(toggle.Compare);
        m_MoonstoneCompareChain.Add(MoonstoneManager.OrderByLinkmapDESC).Add(OrderByIndexDESC);
    }

    private int OrderMoonstoneByEquipState(InvenItemClient left, InvenItemClient right)
    {
        var manager = MoonstoneManager.instance;
        // Right is compared to left because true ranks above false: with only left equipped,
        // false.CompareTo(true) is negative and left comes first.
        var byState = m_SortComboBoxInUse ? 0 : manager.IsEquippedMoonstone(right).CompareTo(manager.IsEquippedMoonstone(left));
        return byState != 0 ? byState : m_MoonstoneCompareChain.Compare(left, right);
    }

    private void OnClickSortComboBoxDropdownSlot(int index, UI_ComboBoxSlot slot)
    {
        var chosen = m_MoonstoneCompareToggles.ElementAtOrDefault(index - 1);
        // Picking entry 2 sets the grade toggle on, picking it again turns it off, and a third
        // time on. Toggles that were not chosen go back to on.
        foreach (var toggle in m_MoonstoneCompareToggles)
            toggle.IsOn = toggle != chosen || index != m_LastAppliedSortComboBoxDropdownSlotIndex || !toggle.IsOn;
        (m_SortComboBoxInUse, m_LastAppliedSortComboBoxDropdownSlotIndex) = (chosen is not null, index);
        if (chosen is not null)
            ChainFrom(chosen);

        m_SortComboBox.SetDropdownButtonText(chosen?.Name ?? TextEnum.UI_MOONSTONE_MSG_21.Text());
        m_SortComboBox.Hide();
        // The filters have not changed, so the loaded items only need a new order, not a reload.
        m_InvenItems.SortAgain();
        ShowItems();
    }

    private void OnUpdateSortComboBoxDropdownSlot(int index, UI_ComboBoxSlot slot)
    {
        // Entry 0 looks up place -1 and gets null, which means the default text and no arrow.
        var toggle = m_MoonstoneCompareToggles.ElementAtOrDefault(index - 1);
        slot.GetTextComponentAt(0).Write(toggle?.Name ?? TextEnum.UI_MOONSTONE_MSG_21.Text());
        if (ItemLooks.SetShown(slot.GetImageComponentAt(0), toggle is not null))
            slot.GetImageComponentAt(0)!.Sprite = UI_DropDownSort.DropItem.GetArrowImage(!toggle!.IsOn);
    }
}
