/*
 * Shows one group of the book as a row of item slots and equips the item that is clicked.
 * WhenCreated gives the scroll view its callbacks, UpdateView sizes and places it for the bound
 * group, and UpdateView_itemSlot fills the single slots. The scroll offsets are static, so a row
 * can be bound to another group and the first still opens where it was left, in whichever row it
 * appears.
 */
using Engine;

/// <summary>A group of gear in the collection book: its name, and its items in a row that scrolls sideways.</summary>
public class UI_PictorialBook_ScrollGroup : UI_ScrollViewTemplateMultipleSlot
{
    /// <summary>How far each group was scrolled, by its colour group.</summary>
    private static readonly Dictionary<int, float> s_ScrollPositions = [];

    public Label m_groupName;
    [Optional] public UI_ScrollViewTemplate? m_ScrollView;

    public override Type DataType => typeof(WikiItemGroup);

    protected static WikiModelInformation Models => UserDataStorage.WikiModelInfo.Value;

    protected static WikiItemInformation Book => UserDataStorage.WikiItemInfo.Value;

    protected WikiItemGroup? Group => Data as WikiItemGroup;

    public static float GetScrollPosition(int groupIndex) => s_ScrollPositions.GetValueOrDefault(groupIndex);

    /// <summary>
    /// Saves the offset under the old group, as UpdateView will overwrite it with the new group's.
    /// Colours of one costume share the key.
    /// </summary>
    public override void OnDataChanged(object? oldData, object? newData)
    {
        if (m_ScrollView.Exists() && oldData is WikiItemGroup old)
            s_ScrollPositions[old.m_wikiData.GropIndex] = m_ScrollView.NormalizedPosition.X;
    }

    public override void UpdateView()
    {
        if (Group is not { } group || !m_ScrollView.Exists())
            return;

        m_groupName.Text = group.Title;
        if (m_ScrollView.ItemCount != group.WikiItemDataListCount)
            m_ScrollView.Resize(group.WikiItemDataListCount);
        m_ScrollView.NormalizedPosition = new(GetScrollPosition(group.m_wikiData.GropIndex), 0);
        m_ScrollView.UpdateRect(true);
    }

    /// <summary>
    /// Arms are tried in order, so the null test comes first and no later arm reads an empty
    /// handle. OnItemSlotClick splits the tabs in the same way; a new tab needs both.
    /// </summary>
    protected static bool IsEquipedItem(ItemDataBlock.Handle item) => Book.CurrentWikiItemTab switch
    {
        _ when item.IsNull => false,
        WikiItemTabTypes.DefenceSet => Models.IsEquipedItemSet(item.refSetItemIndex),
        WikiItemTabTypes.Weapon or WikiItemTabTypes.Wing => Models.IsEquipedItem(item.Index),
        _ => Models.IsEquipedCostume(item.Index),
    };

    protected virtual void OnItemSlotClick(int position)
    {
        var item = ItemAt(position);
        if (item.IsNull)
            return;

        if (Book.CurrentWikiItemTab == WikiItemTabTypes.DefenceSet)
            Models.EquipWikiItem_DefenceSet(item.refSetItemIndex);
        else if (Book.CurrentWikiItemTab is WikiItemTabTypes.Weapon or WikiItemTabTypes.Wing)
            Models.EquipWikiItem(item.Index);
        else
            Models.EquipWikiCostume(item.Index);
    }

    /// <summary>
    /// With no group, or a position past its end, index 0 is looked up.
    /// </summary>
    protected ItemDataBlock.Handle ItemAt(int position) => ItemDataTable.instance.GetItemFromPool(Group?.GetWikiItemDataByListIndex(position) ?? 0);

    protected override void WhenCreated()
    {
        if (!m_ScrollView.Exists())
            return;

        m_ScrollView.SetUpdateRectDelegate(UpdateView_itemSlot);
        m_ScrollView.SetOnClickSlot((position, _) => OnItemSlotClick(position));
        m_ScrollView.Initialize();
    }

    /// <summary>
    /// The first index finds the slot on screen, the second the item within the group.
    /// </summary>
    private void UpdateView_itemSlot(int indexUI, int index)
    {
        var item = ItemAt(index);
        if (m_ScrollView!.GetSlotByIndexUI<UI_ItemSlot>(indexUI) is var slot && !slot.Exists())
            return;

        if (item.IsNull)
            slot.UpdateViewForPictorialBookZeroIndex(Book.CurrentWikiItemTab == WikiItemTabTypes.Weapon, isCostume: false, Book.CurrentWikiItemTab == WikiItemTabTypes.Wing);
        else
            slot.UpdateViewByItemData(item, SystemDefine.WIKI_ITEM_BASELEVEL, IsEquipedItem(item));
    }
}
