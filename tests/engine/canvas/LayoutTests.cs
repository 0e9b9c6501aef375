/*
 * Checks where rows, columns and grids put their children and how large they make them or
 * themselves. Each test builds a small tree with Make, steps the host so that the layout runs, and
 * compares the results with numbers worked out by hand. Coordinates count from the middle of the
 * parent, with y upwards.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class LayoutTests : CanvasTest
{
    /// <summary>
    /// Gives the lower left corner in the parent's coordinates: the box's own rectangle, shifted by
    /// its local position. A 100 by 50 box centred at (-130, 0) gives (-180, -25).
    /// </summary>
    private static Rect PlaceOf(Box box)
    {
        var corner = box.Rect.Min + new Vector2(box.Owner.LocalPosition.X, box.Owner.LocalPosition.Y);
        return new(corner.X, corner.Y, box.Width, box.Height);
    }

    [Fact]
    public void A_row_arranges_itself_again_when_children_come_go_or_grow()
    {
        var row = Make<Row>(width: 400, height: 100);
        (row.Spacing, row.Padding, row.Align) = (10, new(20, 0, 0, 0), Align.Left);
        var (first, second, third) = (Make<Box>(below: row), Make<Box>(below: row), Make<Box>(below: row));
        Step();
        // The row reaches from -200 to 200, and the padding of 20 moves the start to -180. Each
        // child takes 100 and a gap of 10, so the third starts at -180 + 220 = 40. The preferred
        // width is 20 + 300 + 20.
        Assert.Equal(new Rect(-180, -25, 100, 50), PlaceOf(first));
        Assert.Equal(new Rect(40, -25, 100, 50), PlaceOf(third));
        Assert.Equal(340, row.PreferredWidth);

        first.Width = 50;
        second.Owner.Active = false;
        Step();
        // The inactive child takes neither room nor a gap: -180 + 50 + 10.
        Assert.Equal(-120, PlaceOf(third).X);
        third.Owner.MoveFirst();
        Step();
        Assert.Equal(-70, PlaceOf(first).X);
        third.Owner.SetParent(Screen);
        Step();
        Assert.Equal(-180, PlaceOf(first).X);

        row.Enabled = false;
        second.Owner.Active = true;
        first.Place = Vector2.Zero;
        Step();
        Near(Vector2.Zero, first.Place);
        // Arranging by hand works on a disabled row too, while the Step above left the child at
        // zero.
        row.ArrangeNow();
        Assert.Equal(-180, PlaceOf(first).X);
    }

    [Fact]
    public void A_column_grows_with_its_texts_and_tells_those_around_it()
    {
        var list = Make<Column>(width: 200, height: 10);
        (list.FitsHeight, list.SizesChildren, list.FillsAcross) = (true, true, true);
        var inner = Make<Column>(height: 10, below: list);
        (inner.SizesChildren, inner.FillsAcross) = (true, true);
        var label = Make<Label>(below: inner);
        var last = Make<Box>(height: 30, below: list);
        label.Text = "one";
        Step();
        var line = label.PreferredHeight;
        // The starting heights of 10 are gone: the label's line reaches the outer list through the
        // inner column within one step.
        Assert.Equal(line + 30, list.Box.Height, 0.01f);

        label.Text = "one two three four five six seven eight nine";
        Step();
        Assert.True(label.LineCount > 1);
        Assert.Equal(200, label.Box.Width);
        Assert.Equal(label.LineCount * line + 30, list.Box.Height, 0.01f);
        Assert.Equal(-list.Box.Height / 2, PlaceOf(last).Y, 0.01f);
    }

    [Fact]
    public void Sizes_shrink_to_their_least_and_share_what_is_left()
    {
        var row = Make<Row>(width: 300, height: 50);
        row.SizesChildren = true;
        var (narrow, wide) = (Make<LayoutSize>(below: row), Make<LayoutSize>(below: row));
        (narrow.MinWidth, narrow.Width, wide.MinWidth, wide.Width) = (100, 200, 100, 300);
        Step();
        // The wishes add up to 500, the minimums to 200, and the row has 300. The 100 above the
        // minimums is split as the wishes exceed them, 100 to 200, which gives 133.33 and 166.67.
        Assert.Equal((133.33f, 166.67f), (MathF.Round(Box.Of(narrow.Owner).Width, 2), MathF.Round(Box.Of(wide.Owner).Width, 2)));
        (narrow.Width, wide.Width, wide.Share) = (100, 100, 1);
        Step();
        // Here 100 is left over, and it all goes to the one child that was given a share.
        Assert.Equal((100, 200), (Box.Of(narrow.Owner).Width, Box.Of(wide.Owner).Width));
    }

    [Fact]
    public void A_grid_fills_rows_from_the_upper_left()
    {
        var grid = Make<Grid>(width: 230, height: 400);
        (grid.Cell, grid.Spacing, grid.FitsHeight) = (new(70, 50), new(10, 5), true);
        var cells = Enumerable.Range(0, 4).Select(_ => Make<Box>(below: grid)).ToArray();
        Step();
        // Three cells fit exactly, 3 * 70 + 2 * 10 = 230, so the fourth opens a second row: 50 + 5
        // + 50 = 105. The upper edge is then at 52.5, and the third cell lies at x = -115 + 2 *
        // 80.
        Assert.Equal(105, grid.Box.Height);
        Assert.Equal(new Rect(45, 2.5f, 70, 50), PlaceOf(cells[2]));
        Assert.Equal(new Rect(-115, -52.5f, 70, 50), PlaceOf(cells[3]));
    }
}
