/*
 * Draws one costume of the collection book and turns clicks on it into changes of outfit.
 * WhenCreated pairs the colour images into buttons and hooks up the slots, and UpdateView then
 * fills both from the bound group. Slot clicks and the set button dress the figure through the
 * shared models, while a colour click first swaps the group listed in the book and then re-dresses
 * what was worn. Neither override calls its base version, so the base class's scroll view is not
 * set up here.
 */
using Engine;

/// <summary>A costume in the collection book: its pieces, which a click puts on and takes off, and the colours in which it comes.</summary>
public sealed class UI_PictorialBook_CostumeScrollGroup : UI_PictorialBook_ScrollGroup
{
    private CostumeColorButton[] m_CostumeColorButtonList = [];

    public UI_ItemSlot[] m_CostumeItemSlots = [];

    /// <summary>As many colours can be shown.</summary>
    public Image[] m_ColorIcons = [];
    /// <summary>
    /// Matched to m_ColorIcons by index. Zip stops at the shorter array, so 5 icons with 4 marks
    /// make 4 buttons.
    /// </summary>
    public Image[] m_ColorSelecteds = [];
    public Button m_SetButton;

    public override void UpdateView()
    {
        if (Group is not { } group)
            return;

        m_groupName.Text = group.m_wikiData.name;
        m_SetButton.ShowIf(Book.CurrentWikiItemTab == WikiItemTabTypes.CostumeSet);
        for (var position = 0; position < m_CostumeItemSlots.Length; position++)
        {
            var item = ItemAt(position);
            m_CostumeItemSlots[position].SetActiveObject(item.IsNotNull);
            m_CostumeItemSlots[position].UpdateViewByItemData(item, SystemDefine.WIKI_ITEM_BASELEVEL, IsEquipedItem(item));
        }
        SetColorGroups(group);
    }

    /// <summary>The pieces that are worn stay on, in the other colour.</summary>
    public void OnClickColorButton(int index)
    {
        if (Group is not { } group || m_CostumeColorButtonList[index].wikiGroup is not { } variant)
            return;

        // ToList settles the worn positions at once, since the old colour's pieces must be looked
        // up before Wear replaces them.
        var worn = Enumerable.Range(0, group.WikiItemDataListCount).Where(position => Models.IsEquipedCostume(group.GetWikiItemDataByListIndex(position))).ToList();
        Book.FilterWikiCostumeColor(variant);
        if (worn.Count > 0)
            Wear(variant, worn);
    }

    public void OnClickSetButton()
    {
        if (Group is { } group)
            Wear(group, Enumerable.Range(0, m_CostumeItemSlots.Length), alone: true);
    }

    protected override void OnItemSlotClick(int position)
    {
        LatePresses.TakeAsOne();
        var item = ItemAt(position);
        if (item.IsNotNull && Models.IsEquipedCostume(item.Index))
            Models.UnEquipWikiCostume(item.Index);
        else
            base.OnItemSlotClick(position);
    }

    protected override void WhenCreated()
    {
        m_CostumeColorButtonList = [.. m_ColorIcons.Zip(m_ColorSelecteds, static (icon, selected) => new CostumeColorButton(icon, selected))];
        foreach (var (position, slot) in m_CostumeItemSlots.Index())
            slot.m_OnClickSlot = _ => OnItemSlotClick(position);
    }

    private static void Wear(WikiItemGroup group, IEnumerable<int> positions, bool alone = false) => Models.WearCostumes(outfit =>
    {
        if (alone)
            outfit.ClearCostumeSet();
        // A position means the same list index in either colour, so variants must list their
        // pieces in the same order.
        foreach (var item in positions.Select(position => ItemDataTable.instance.GetItemFromPool(group.GetWikiItemDataByListIndex(position))))
        {
            if (Models.CheckCostumeItem(item, Models.Figure))
                outfit.SetEquipCostume(item);
        }
    });

    private void SetColorGroups(WikiItemGroup shown)
    {
        // Counts the buttons used. With 3 buttons and 2 colours, the first loop fills 0 and 1, and
        // the last loop blanks 2.
        var count = 0;
        foreach (var group in Book.GetWikiCostumeGroups())
        {
            if (count < m_CostumeColorButtonList.Length && group.m_wikiData.GropIndex == shown.m_wikiData.GropIndex && group.ColorData is not null)
                m_CostumeColorButtonList[count++].Show(group, group.IsEqualWikiItemGroup(shown));
        }
        for (; count < m_CostumeColorButtonList.Length; count++)
            m_CostumeColorButtonList[count].Show(null, false);
    }
}
