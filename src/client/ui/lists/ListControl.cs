/*
 * Stacks items downwards, shows only those in view and keeps track of one selected item. Whoever
 * fills the list makes each item a child, passes it to AddListItem and calls UpdateListRect at the
 * end, which sets the item height that scrolling and focusing count with. A click goes from
 * ListItem.OnClick to the list above it, which moves the selection, tells m_changeSelectDel and
 * colours the item. Items are found by m_ID, while their place follows from their order among the
 * children.
 */
using Engine;

/// <summary>
/// A list whose items stand below it in the hierarchy, all of one height. It lies in a panel and scrolls by moving
/// itself. One item can be selected.
/// </summary>
public class ListControl : Component
{
    /// <summary>
    /// The height of view that FocusItem assumes when the parent has no Mask.
    /// </summary>
    private const float HeightWithoutPanel = 100;

    private ListItem? m_SelectedItem;
    /// <summary>
    /// The sum of the heights of the items added so far, and so also the distance at which the next
    /// one is placed.
    /// </summary>
    private float m_listHeight;

    /// <summary>Below 1 all items stay active.</summary>
    private float m_listItemHeight;
    /// <summary>
    /// The range that EachFrame last applied. After a reset to (0, 0) the next frame applies it
    /// afresh, because the end it works out lies at least one past the start.
    /// </summary>
    private int m_startViewIndex;
    private int m_endViewIndex;
    private SceneObject? m_ListPanel;

    public bool m_UseSelectColor;
    public Color m_SelectColor;

    public delegate void ChangeSelectDelegate(ListControl listControl, int id);

    public ChangeSelectDelegate? m_changeSelectDel { get; set; }

    private Box Box => Box.Of(Owner);

    /// <summary>Puts an item, which is below the list already, under those before it.</summary>
    public void AddListItem(SceneObject listItem)
    {
        // The place is taken before the sum grows. With items 40 high, the first stands at 0, the
        // second at -40 and the third at -80.
        var box = Box.Of(listItem);
        box.Place = new(0, -m_listHeight);
        m_listHeight += box.Height;
    }

    /// <summary>After items came or went.</summary>
    public void UpdateListRect()
    {
        // The first item speaks for all. An empty list keeps the former item height.
        if (Owner.Children.Count > 0)
            m_listItemHeight = Box.Of(GetListItem(0)).Height;
        Box.Height = m_listHeight;
    }

    /// <summary>Takes away the last ones.</summary>
    public void DelListItem(int count)
    {
        // A count larger than the list just empties it. The height is read before the item goes;
        // the box itself shrinks only with UpdateListRect.
        for (; count > 0 && Owner.Children.Count > 0; count--)
        {
            var last = GetListItem(Owner.Children.Count - 1);
            m_listHeight -= Box.Of(last).Height;
            Remove(last);
        }
    }

    public SceneObject GetListItem(int index) => Owner.Children[index];

    public void ClearListInfo() => (m_listHeight, m_listItemHeight, m_startViewIndex, m_endViewIndex) = (0, 0, 0, 0);

    public void ClearAllListItem()
    {
        // Comes first, while the selected item still exists and can get its own colour back.
        InitSelectItem();
        while (Owner.Children.Count > 0)
            Remove(GetListItem(0));
        ClearListInfo();
    }

    /// <summary>Selects nothing.</summary>
    public void InitSelectItem()
    {
        if (m_SelectedItem.Exists() && m_UseSelectColor)
            m_SelectedItem.InitItemColor();
        m_SelectedItem = null;
    }

    public void SelectItem(ListItem selectItem)
    {
        InitSelectItem();
        m_SelectedItem = selectItem;
        m_changeSelectDel?.Invoke(this, selectItem.m_ID);
        // The listener may have selected another item meanwhile. That inner call has already
        // coloured its own item, so this one must stay as it is.
        if (m_UseSelectColor && m_SelectedItem == selectItem)
            selectItem.ChangeItemColor(m_SelectColor);
    }

    public void SelectItem(int itemID)
    {
        // An unknown ID or the item already selected changes nothing, whereas a click on the
        // selected item tells the listener again.
        if (Find(itemID) is >= 0 and var index && ItemAt(index) is var item && item != m_SelectedItem)
            SelectItem(item);
    }

    public void OnClickItem(ListItem selectItem) => SelectItem(selectItem);

    public void SelectPrevItem() => Step(-1);

    public void SelectNextItem() => Step(1);

    /// <summary>Scrolls so that the item is in view.</summary>
    public void FocusItem(int itemID)
    {
        var index = Find(itemID);
        if (index < 0)
            return;

        var room = m_ListPanel.Exists() ? Box.Of(m_ListPanel).Height : HeightWithoutPanel;
        var (top, at) = (m_listItemHeight * index, Box.Place);
        // Moves no further than needed. With items 40 high and room for 100, index 5 has its top
        // at 200: from 0 the list goes to 140, from 300 back to 200, and at 150 it stays.
        Box.Place = at with { Y = at.Y > top ? top : Math.Max(at.Y, top + m_listItemHeight - room) };
    }

    public void SelectAndFocusItem(int itemID)
    {
        SelectItem(itemID);
        FocusItem(itemID);
    }

    /// <summary>-1 when nothing is selected.</summary>
    public int GetSelectItemID() => m_SelectedItem.Exists() ? m_SelectedItem.m_ID : -1;

    protected override void WhenStarted()
    {
        if (Owner.Parent is var panel && panel.Exists() && panel.Get<Mask>().Exists())
            m_ListPanel = panel;
    }

    /// <summary>Only what is in view stays active.</summary>
    protected override void EachFrame()
    {
        var panel = Box.Above;
        // Also keeps the whole-number division below from dividing by zero.
        if (m_listItemHeight < 1 || !panel.Exists())
            return;

        var height = (int)m_listItemHeight;
        var start = (int)Box.Place.Y / height;
        // One item more than fits is kept, for those cut off at the edges. At 95 with items 40
        // high and a panel of 100, items 2 to 5 are active.
        var end = start + (int)panel.Height / height + 1;
        if ((start, end) == (m_startViewIndex, m_endViewIndex))
            return;

        (m_startViewIndex, m_endViewIndex) = (start, end);
        for (var i = 0; i < Owner.Children.Count; i++)
            GetListItem(i).Active = i >= start && i <= end;
    }

    protected override void WhenDisabled() => InitSelectItem();

    private static void Remove(SceneObject item)
    {
        item.Destroy();
        // The loops that empty the list wait for the number of children to fall, so the item must
        // leave its parent here.
        item.SetParent(null);
    }

    /// <summary>
    /// Each child must carry a ListItem; Find reads its ID without checking.
    /// </summary>
    private ListItem ItemAt(int index) => GetListItem(index).Get<ListItem>()!;

    /// <summary>
    /// If two items share an ID, the first one is found.
    /// </summary>
    private int Find(int itemID)
    {
        for (var i = 0; i < Owner.Children.Count; i++)
        {
            if (ItemAt(i).m_ID == itemID)
                return i;
        }
        return -1;
    }

    private void Step(int way)
    {
        // With nothing selected this gives -1, so no step is taken; nor does the selection wrap
        // round at either end.
        var next = m_SelectedItem.Exists() ? Find(m_SelectedItem.m_ID) + way : -1;
        if (next >= 0 && next < Owner.Children.Count)
            SelectAndFocusItem(ItemAt(next).m_ID);
    }
}

/// <summary>An item of a <see cref="ListControl"/>.</summary>
public class ListItem : Component
{
    private Color m_ItemDefalutColor;

    /// <summary>Shows the selection by its colour.</summary>
    [Optional] public Image? m_ItemBackImage;

    /// <summary>By which the list finds it.</summary>
    public int m_ID { get; set; }

    public void InitItemColor() => ChangeItemColor(m_ItemDefalutColor);

    public void ChangeItemColor(Color color)
    {
        if (m_ItemBackImage.Exists())
            m_ItemBackImage.Color = color;
    }

    public void OnClick()
    {
        // Only the direct parent is asked, so items must stand right below their list.
        if (Owner.Parent is var above && above.Exists() && above.Get<ListControl>() is var list && list.Exists())
            list.OnClickItem(this);
    }

    protected override void WhenCreated()
    {
        // Remembered at creation, before a selection can change the colour.
        if (m_ItemBackImage.Exists())
            m_ItemDefalutColor = m_ItemBackImage.Color;
    }
}
