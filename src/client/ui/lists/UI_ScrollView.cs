/*
 * Keeps a live object for every item, in view or not, so its cost grows with the item count. Init
 * destroys all places and makes them anew, while Resize keeps them, adds what is missing and
 * switches off the surplus. Both measure before they add, because AddSlot hands the grid's cell
 * size to each new place. Without an item prefab both leave everything as it is.
 */
using System.Numerics;
using Engine;

/// <summary>A short list with an object for each of its items, as large as its <see cref="UI_ScrollViewSetting"/> says.</summary>
public class UI_ScrollView : BComponent
{
    public UI_ScrollViewSetting m_setting;

    /// <summary>Copied for each place.</summary>
    public UI_ScrollViewItem m_scrollItemSlotPrefab;
    public Grid m_grid;

    /// <summary>Holds the places.</summary>
    public Box m_scrollListRectTransform;
    public Box m_scrollViewRectTransform;
    public ScrollBar m_scrollBar;

    public UI_ScrollViewSetting setting => m_setting;

    /// <summary>Makes all places again.</summary>
    /// <param name="reset">Goes back to the top.</param>
    public void Init(bool reset)
    {
        if (!m_setting.itemProtoPrefab.Exists())
            return;

        Measure();
        ClearAllSlot();
        for (var i = 0; i < m_setting.itemTotalCount; i++)
            AddSlot(i);
        if (reset)
            m_scrollBar.Value = 1;
    }

    /// <summary>Shows the first items and has them refreshed: each component in them that has an operation OnRefresh.</summary>
    public void Resize(int newSize, bool reset)
    {
        if (!m_setting.itemProtoPrefab.Exists())
            return;

        // Set before measuring, since the content's height follows from this count.
        m_setting.itemTotalCount = newSize;
        Measure();
        var places = m_scrollListRectTransform.Owner.Children;
        // With 5 places and a new size of 8 this adds 5, 6 and 7; a later size of 3 only switches
        // off places 3 to 7.
        for (var i = places.Count; i < newSize; i++)
            AddSlot(i);
        if (reset)
            m_scrollBar.Value = 1;

        for (var i = 0; i < places.Count; i++)
        {
            places[i].Active = i < newSize;
            if (i < newSize)
                places[i].CallBelow("OnRefresh");
        }
    }

    /// <summary>
    /// Needs the item prefab, which the callers here have checked.
    /// </summary>
    public void AddSlot(int index)
    {
        var place = m_scrollItemSlotPrefab.Owner.Copy(m_scrollListRectTransform.Owner);
        place.Active = true;
        place.Get<UI_ScrollViewItem>()!.Init(index, m_grid.Cell);

        var item = m_setting.itemProtoPrefab!.Owner.Copy(place);
        item.Active = true;
        // Right and down by the spacing; the cell is larger than the item by twice that, so as
        // much room remains on the far sides.
        item.LocalPosition = new(m_setting.spacing * new Vector2(1, -1), 0);
    }

    public void ClearAllSlot()
    {
        var places = m_scrollListRectTransform.Owner.Children;
        // Ends only because DestroyNow takes the place out of the children at once; a delayed
        // destruction would loop forever.
        while (places.Count > 0)
            DestroySlot(places[^1]);
    }

    public void DestroySlot(SceneObject slot) => slot.DestroyNow();

    private void Measure()
    {
        m_scrollBar.Owner.Active = m_setting.useScrollBar;
        m_grid.Cell = m_setting.CalcCellSize();
        var (width, height) = (m_setting.CalcScrollRectWidth(), m_setting.GetFrameHeight());
        // Only the outer frame widens for the bar.
        rectTransform.ExtraSize = new(width + (m_setting.useScrollBar ? m_scrollBar.Owner.Get<Box>()!.Width : 0), height);
        m_scrollViewRectTransform.ExtraSize = new(width, height);
        // With cells 50 high, 7 items at 3 per row make 3 rows, so 150, behind a frame of 75 for a
        // view count of 1.5.
        m_scrollListRectTransform.ExtraSize = new(width, m_setting.CalcScrollRectHeight());
    }
}

/// <summary>A place in a <see cref="UI_ScrollView"/>.</summary>
public class UI_ScrollViewItem : Component
{
    public LayoutSize m_layoutElement;

    public int slotIndex { get; private set; }

    public void Init(int index, Vector2 size)
    {
        slotIndex = index;
        (m_layoutElement.MinWidth, m_layoutElement.MinHeight) = (size.X, size.Y);
    }
}
