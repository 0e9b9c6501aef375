/*
 * Builds boxes and scrolling grids in code for the list tests, so that each size is a number the
 * test has chosen.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

/// <summary>A test that puts lists together by hand, to know their measures.</summary>
public abstract class ListTest : UITest
{
    protected static readonly Vector2 TopLeft = new(0, 1);

    protected static Box MakeBox(SceneObject below, Vector2 size, Vector2? hold = null)
    {
        // Both anchors lie on one point, so the box does not stretch with its parent and ExtraSize
        // is its whole size.
        var box = Box.Of(new SceneObject("Box", below));
        (box.AnchorMin, box.AnchorMax, box.Pivot) = (hold ?? new(0.5f), hold ?? new(0.5f), hold ?? new(0.5f));
        box.ExtraSize = size;
        return box;
    }

    /// <summary>A list that scrolls down, with one prototype.</summary>
    protected TList MakeGrid<TList, TRow>(Vector2 view, Vector2 cell, int columns = 1) where TList : ScrollGrid where TRow : Component
    {
        // The list stays inactive until its parts are in place; the caller sets what else it needs
        // and then activates it. The prototype goes below the view port, beside the content, and
        // the content's size of 1 is replaced by the list.
        var owner = new SceneObject("List", Manager.Owner) { Active = false };
        owner.Add<ScrollArea>();
        var list = owner.Add<TList>();
        (list.m_isScrollWidth, list.m_isScrollHeight, list.m_slotLimitWidth) = (false, true, columns);
        list.m_rectViewPort = MakeBox(owner, view);
        list.m_rectContent = MakeBox(list.m_rectViewPort.Owner, new(1), TopLeft);
        MakeBox(list.m_rectViewPort.Owner, cell).Owner.Add<TRow>();
        return list;
    }
}
