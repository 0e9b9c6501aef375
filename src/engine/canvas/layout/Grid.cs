/*
 * Lays out the children that LayoutGroup has collected, in equal cells. Measuring and placing
 * share SizeFor and ColumnsNow, so both count the same columns.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children in cells of one size, from left to right and then down.</summary>
public sealed class Grid : LayoutGroup
{
    [Stored] public Vector2 Cell { get; set => Set(ref field, value); } = new(100);
    [Stored] public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Cells side by side; 0 takes as many as there is room for.</summary>
    [Stored] public int Columns { get; set => Set(ref field, value); }

    /// <summary>
    /// The floor of 0.01 keeps ColumnsNow from dividing by zero.
    /// </summary>
    private Vector2 Step => Vector2.Max(Cell + Spacing, new(0.01f));

    /// <summary>
    /// The last column needs no gap, so one Spacing is added: 320 wide with cells of 100 and gaps
    /// of 10 gives 330 / 110 = 3.
    /// </summary>
    private int ColumnsNow => Columns > 0 ? Columns : Math.Max(1, (int)((Inner.X + Spacing.X + 0.01f) / Step.X));

    private protected override (Vector2 MinSize, Vector2 Size) MeasureChildren()
    {
        var size = SizeFor(Children.Count);
        return (size, size);
    }

    private protected override void PlaceChildren()
    {
        var share = Align.ToShare();
        var origin = (Inner - SizeFor(Children.Count)) * new Vector2(share.X, 1 - share.Y);
        var columns = ColumnsNow;
        for (var i = 0; i < Children.Count; i++)
        {
            Children[i].Size = Cell;
            Place(Children[i], origin + Step * new Vector2(i % columns, i / columns));
        }
    }

    private Vector2 SizeFor(int count)
    {
        var columns = Math.Min(ColumnsNow, count);
        // Rows round up: 7 children in 3 columns make (7 + 2) / 3 = 3.
        return count == 0 ? Vector2.Zero : Step * new Vector2(columns, (count + columns - 1) / columns) - Spacing;
    }
}
