using Engine;

/// <summary>Pages side by side, each as wide as the view. It is pulled sideways and comes to rest on one.</summary>
public sealed class PageScroller : ScrollArea
{
    private const float Speed = 14;

    /// <summary>The part of a page that a pull must cover to turn it.</summary>
    private const float LeastPull = 0.15f;

    private int pageCount;
    private bool isPulled;

    public Signal<int> OnPageChanged = new();

    public int Page { get; private set; }

    private float PageWidth => View!.Width;

    /// <summary>Puts a copy behind the last page. The template, like the content, hangs on its left edge.</summary>
    public SceneObject AddPage(SceneObject template)
    {
        var page = template.Copy(Content!.Owner);
        (page.Active, Box.Of(page).Place) = (true, new(pageCount * PageWidth, 0));
        Content.Width = ++pageCount * PageWidth;
        return page;
    }

    public void TurnTo(int page) => OnPageChanged.Raise(Page = Math.Clamp(page, 0, Math.Max(pageCount - 1, 0)));

    public override void WhenDragBegan(Pointer pointer)
    {
        base.WhenDragBegan(pointer);
        isPulled = true;
    }

    public override void WhenDragEnded(Pointer pointer)
    {
        base.WhenDragEnded(pointer);
        Stop();
        isPulled = false;
        var pulled = -Content!.Place.X / PageWidth - Page;
        TurnTo(Page + (Math.Abs(pulled) < LeastPull ? 0 : Math.Sign(pulled)));
    }

    public override void WhenWheeled(Pointer pointer) => TurnTo(Page - Math.Sign(pointer.Wheel.Y));

    protected override void EachFrame()
    {
        var way = -Page * PageWidth - Content!.Place.X;
        if (!isPulled && way != 0)
            Content.Place += new System.Numerics.Vector2(Math.Abs(way) < 0.5f ? way : way * (1 - MathF.Exp(-Speed * Clock.UnscaledDelta)), 0);
    }
}
