using System.Numerics;

namespace Engine;

/// <summary>Puts the active children of its object in their places, at the end of a frame in which something changed.</summary>
public abstract class LayoutGroup : CanvasPart, ISized
{
    private readonly List<Box> children = [];
    private Vector2 arrangedFor = new(float.NaN);
    private bool isStale;
    private bool isArranging;

    /// <summary>Room between the edges and the children: left, bottom, right, top.</summary>
    [Stored] public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children lie when there is room to spare.</summary>
    [Stored] public Align Align { get; set => Set(ref field, value); } = Align.TopLeft;

    /// <summary>Gives its own box the width, or the height, that the children need: for the content of a scroll area.</summary>
    [Stored] public bool FitsWidth { get; set => Set(ref field, value); }
    [Stored] public bool FitsHeight { get; set => Set(ref field, value); }

    public float MinWidth => Measure().MinSize.X;
    public float MinHeight => Measure().MinSize.Y;
    public float PreferredWidth => Measure().Size.X;
    public float PreferredHeight => Measure().Size.Y;

    private protected List<Box> Children => children;

    private protected Vector2 Inner => Vector2.Max(Box.Size - Edges, Vector2.Zero);

    private Vector2 Edges => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    /// <summary>Puts the children in their places now, also while the object is inactive.</summary>
    public void ArrangeNow()
    {
        Arrange();
        CanvasSystem.Running?.Layouts.Run();
    }

    /// <summary>What lies in a group needs more or less room than before.</summary>
    internal static void WhenContentChanged(SceneObject item) => (item.Parent?.Placement as Box)?.Layout?.MarkStale();

    internal void MarkStale()
    {
        if (isStale || isArranging)
            return;

        isStale = true;
        CanvasSystem.Running?.Layouts.Add(this);
        WhenContentChanged(Owner);
    }

    internal void WhenResized()
    {
        if (Box.Size != arrangedFor)
            MarkStale();
    }

    internal void ArrangeIfStale()
    {
        if (isStale && IsLive)
            Arrange();
        isStale = false;
    }

    /// <summary>The least and the preferred size of all children together.</summary>
    private protected abstract (Vector2 MinSize, Vector2 Size) MeasureChildren();

    private protected abstract void PlaceChildren();

    /// <summary>Puts a child of the group's inner area, x from its left and y down from its top.</summary>
    private protected void Place(Box child, Vector2 at)
    {
        var area = Box.Rect;
        var size = child.Size;
        child.LocalPosition = new(
            area.X + Padding.X + at.X + size.X * child.Pivot.X,
            area.Top - Padding.W - at.Y - size.Y * (1 - child.Pivot.Y),
            child.Depth);
    }

    /// <summary>What a child asks for; its own size when nothing on it says more.</summary>
    private protected static (Vector2 MinSize, Vector2 Size, float Share) SizeOf(Box child, bool asked)
    {
        var (min, size, share) = (Vector2.Zero, child.Size, 0f);
        LayoutSize? said = null;
        for (var i = 0; i < child.Owner.Components.Count; i++)
        {
            var component = child.Owner.Components[i];
            if (component is LayoutSize own)
                said = own;
            else if (asked && component is ISized sized && component.Enabled)
                (min, size) = (new(sized.MinWidth, sized.MinHeight), new(sized.PreferredWidth, sized.PreferredHeight));
        }
        if (said is not null)
        {
            min = Vector2.Max(min, new(said.MinWidth, said.MinHeight));
            size = Vector2.Max(min, new(said.Width < 0 ? size.X : said.Width, said.Height < 0 ? size.Y : said.Height));
            share = said.Share;
        }
        return (min, size, share);
    }

    private protected sealed override void Enter(bool enabled)
    {
        Box.Layout = enabled ? this : null;
        if (enabled)
            MarkStale();
        else
            WhenContentChanged(Owner);
    }

    private protected sealed override void WhenSet() => MarkStale();

    private (Vector2 MinSize, Vector2 Size) Measure()
    {
        Collect();
        var (min, size) = MeasureChildren();
        return (min + Edges, size + Edges);
    }

    private void Arrange()
    {
        isArranging = true;
        try
        {
            Collect();
            PlaceChildren();
            if (FitsWidth || FitsHeight)
            {
                var size = MeasureChildren().Size + Edges;
                Box.Size = new(FitsWidth ? size.X : Box.Width, FitsHeight ? size.Y : Box.Height);
                PlaceChildren();
            }
            arrangedFor = Box.Size;
        }
        finally
        {
            isArranging = isStale = false;
        }
    }

    private void Collect()
    {
        children.Clear();
        foreach (var child in Owner.Children)
        {
            if (child.Active && !child.IsLeaving && child.Placement is Box box && child.Get<LayoutSize>() is not { Ignored: true })
                children.Add(box);
        }
    }
}
