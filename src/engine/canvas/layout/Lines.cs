using System.Numerics;

namespace Engine;

/// <summary>Children side by side, from the left.</summary>
public sealed class Row : Line
{
    public Row() : base(isUpright: false) { }
}

/// <summary>Children below each other, from the top.</summary>
public sealed class Column : Line
{
    public Column() : base(isUpright: true) { }
}

/// <summary>What rows and columns share. "Along" is the way from child to child, "across" the other one.</summary>
public abstract class Line : LayoutGroup
{
    private readonly bool isUpright;

    private protected Line(bool isUpright) => this.isUpright = isUpright;

    [Stored] public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Gives the children the size that they prefer; else their boxes stay as they are.</summary>
    [Stored] public bool SizesChildren { get; set => Set(ref field, value); }

    /// <summary>Makes all children as broad as the line.</summary>
    [Stored] public bool FillsAcross { get; set => Set(ref field, value); }

    private protected override (Vector2 MinSize, Vector2 Size) MeasureChildren()
    {
        var (min, size) = (Vector2.Zero, Vector2.Zero);
        foreach (var child in Children)
        {
            var (childMin, childSize, _) = SizeOf(child, SizesChildren);
            min = Append(min, childMin);
            size = Append(size, childSize);
        }
        var gaps = Turn(new(Spacing * Math.Max(0, Children.Count - 1), 0));
        return (min + gaps, size + gaps);
    }

    private protected override void PlaceChildren()
    {
        var room = Turn(Inner);
        if (FillsAcross)
        {
            // First, because the height of a text hangs on its width.
            foreach (var child in Children)
                Resize(child, Turn(child.Size) with { Y = room.Y });
        }
        if (SizesChildren)
            GiveSizes(room);

        var length = Spacing * Math.Max(0, Children.Count - 1);
        foreach (var child in Children)
            length += Turn(child.Size).X;

        var share = Align.ToShare();
        var (shareAlong, shareAcross) = isUpright ? (1 - share.Y, share.X) : (share.X, 1 - share.Y);
        var at = (room.X - length) * shareAlong;
        foreach (var child in Children)
        {
            var size = Turn(child.Size);
            Place(child, Turn(new(at, (room.Y - size.Y) * shareAcross)));
            at += size.X + Spacing;
        }
    }

    private void GiveSizes(Vector2 room)
    {
        var (least, wanted, shares) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var (min, size, share) = SizeOf(child, true);
            least += Turn(min).X;
            wanted += Turn(size).X;
            shares += share;
        }

        var spare = room.X - wanted - Spacing * Math.Max(0, Children.Count - 1);
        var isFitted = isUpright ? FitsHeight : FitsWidth;
        var lacking = spare < 0 && !isFitted && wanted > least ? MathF.Min(1, -spare / (wanted - least)) : 0;
        foreach (var child in Children)
        {
            var (min, size, share) = SizeOf(child, true);
            var along = float.Lerp(Turn(size).X, Turn(min).X, lacking);
            if (spare > 0 && shares > 0)
                along += spare * share / shares;
            Resize(child, new(along, FillsAcross ? room.Y : Turn(size).Y));
        }
    }

    private void Resize(Box child, Vector2 size) => child.Size = Turn(size);

    private Vector2 Append(Vector2 all, Vector2 child) =>
        isUpright ? new(MathF.Max(all.X, child.X), all.Y + child.Y) : new(all.X + child.X, MathF.Max(all.Y, child.Y));

    /// <summary>From x, y to along, across, and back.</summary>
    private Vector2 Turn(Vector2 size) => isUpright ? new(size.Y, size.X) : size;
}
