/*
 * Checks where layout groups put their boxes. The row groups are filled by hand with a parent and
 * children and do their work in Build. The bars need no such call: MakeBar puts them under the
 * parent of the manager's TopHudLayoutGroup, and they move as soon as a bar is switched on or off
 * or changes its size. Places are measured from the anchors, so going down from the top means a
 * negative Y.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

public class LayoutGroupTests : WidgetTest
{
    private Box MakeBox(float width, float height, SceneObject? below = null)
    {
        var box = Box.Of(new SceneObject("Box", below.Exists() ? below : Manager.Owner));
        (box.AnchorMin, box.AnchorMax, box.ExtraSize) = (new(0, 1), new(0, 1), new(width, height));
        return box;
    }

    /// <summary>
    /// The children and two gaps of 10 need 270 of 400. Centred, the first begins at 130 / 2 = 65,
    /// the next at 65 + 100 + 10 = 175. Y is the line of the parent that the alignment names: 0,
    /// -30 or -60.
    /// </summary>
    [Theory]
    [InlineData(Align.Center, false, "65 -30, 175 -30, 235 -30")]
    [InlineData(Align.TopRight, false, "130 0, 240 0, 300 0")]
    [InlineData(Align.BottomLeft, true, "0 -60, , 110 -60")]
    public void A_row_lines_up_what_is_seen(Align align, bool hidesMiddle, string places)
    {
        var parent = MakeBox(400, 60);
        var children = new[] { 100f, 50, 100 }.Select(width => MakeBox(width, 20, parent.Owner)).ToArray();
        // A hidden child takes neither room nor gap, so the third one moves up to 100 + 10 = 110.
        children[1].Owner.Active = !hidesMiddle;
        new BHorizontalLayoutGroup { m_parent = parent, m_child = children, m_space = 10, m_childAlignment = align }.Build();
        Assert.Equal(places, string.Join(", ", children.Select(child => child.Owner.Active ? $"{child.Place.X} {child.Place.Y}" : "")));
    }

    [Fact]
    public void Rows_may_go_by_images_or_by_what_is_parked()
    {
        var parent = MakeBox(400, 60);
        Box[] children = [MakeBox(100, 20, parent.Owner), MakeBox(100, 20, parent.Owner)];
        // A parked child keeps its far place and is left out, so the second begins at 0.
        BHorizontalOffScreenLayoutGroup.SetOffscreen(children[0], true);
        new BHorizontalOffScreenLayoutGroup { m_parent = parent, m_child = children }.Build();
        Assert.Equal((100000, 0), (children[0].Place.X, children[1].Place.X));

        foreach (var child in children)
            child.Owner.Add<Image>();
        // This group goes by the image, so a disabled one takes its child out of the row.
        children[0].Owner.Get<Image>()!.Enabled = false;
        // Moved away from 0, where the last Build left it, so that the zero below must come from
        // the new Build.
        children[1].Place = new(5);
        new BHorizontalImageLayoutGroup { m_parent = parent, m_child = children }.Build();
        Assert.Equal(Vector2.Zero, children[1].Place);
    }

    private BVerticalLayoutElement MakeBar(int priority, float size, float place = 0, float anchor = 1)
    {
        var box = MakeBox(300, 40, Manager.TopHudLayoutGroup.m_parent.Owner);
        // Off while anchors, priority and size are set, so that the element becomes active with
        // all of them in place.
        box.Owner.Active = false;
        (box.AnchorMin, box.AnchorMax, box.Pivot, box.Place) = (new(0.5f, anchor), new(0.5f, anchor), new(0.5f, anchor), new(0, place));
        var bar = box.Owner.Add<BVerticalLayoutElement>();
        (bar.m_priority, bar.m_size) = (priority, size);
        box.Owner.Active = true;
        return bar;
    }

    [Fact]
    public void Bars_at_the_top_stack_by_their_priority()
    {
        // The later one is made first, so the order must come from the priority, lowest first. Its
        // place is the size before it and a gap of 6: 40 + 6 = 46, then 100 + 6 = 106.
        var (late, early) = (MakeBar(2, 60), MakeBar(1, 40));
        Assert.Equal((0, -46), (early.rectTransform.Place.Y, late.rectTransform.Place.Y));
        early.Size = 100;
        Assert.Equal(-106, late.rectTransform.Place.Y);
        early.Owner.Active = false;
        Assert.Equal(0, late.rectTransform.Place.Y);
    }

    [Theory]
    [InlineData(1, -1)]
    [InlineData(0, 1)]
    public void A_notice_leaves_its_place_only_when_others_need_the_room(int edge, int inwards)
    {
        // The banner's own place is 60 from the edge. A bar of 40 ends before that and leaves it
        // alone; one of 100 pushes it on.
        var banner = MakeBar(30, 50, 60 * inwards, edge);
        var small = MakeBar(0, 40, 0, edge);
        Assert.Equal(60 * inwards, banner.rectTransform.Place.Y);
        small.Size = 100;
        // Multiplying by inwards turns the place into a distance from the edge, so one range
        // serves top and bottom.
        Assert.InRange(banner.rectTransform.Place.Y * inwards, 101, 110);
        small.Owner.Active = false;
        Assert.Equal(60 * inwards, banner.rectTransform.Place.Y);

        // Two of a kind are never seen at once.
        var newer = MakeBar(30, 50, 60 * inwards, edge);
        // The newer bar has the banner's priority, so it takes the place and the banner is hidden
        // until the newer one goes.
        Assert.Equal((false, true, 60 * inwards), (banner.IsSeen, newer.IsSeen, newer.rectTransform.Place.Y));
        newer.Owner.Active = false;
        Assert.True(banner.IsSeen);
    }
}
