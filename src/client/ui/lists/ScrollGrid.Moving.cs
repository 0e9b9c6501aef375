using System.Numerics;
using Engine;

// Where the list stands, and how code moves it. What comes into view is filled inside the call.
public abstract partial class ScrollGrid
{
    private PullWatch pull;

    /// <summary>The list was pulled over its top, or over its bottom: a good moment to ask for more.</summary>
    public XAction OnTopBounce { get; } = new();
    public XAction OnBottomBounce { get; } = new();

    /// <summary>0, 0 is the lower left end of the list, 1, 1 the upper right.</summary>
    public Vector2 NormalizedPosition
    {
        get => m_ScrollRect.Exists() ? m_ScrollRect.Position : TopLeft;
        set => ScrollTo(new Vector2(value.X, 1 - value.Y) * Farthest);
    }

    /// <summary>How far the content stands out of the view's upper left corner, to the left and up.</summary>
    private Vector2 Scrolled
    {
        get => RectSlotResult.Scrolled(m_rectViewPort, m_rectContent);
        set => m_rectContent.Place += new Vector2(-1, 1) * (value - Scrolled);
    }

    private Vector2 Farthest => Vector2.Max(m_rectContent.Size - m_rectViewPort.Size, Vector2.Zero);

    public void ScrollToTop() => ScrollTo(Scrolled with { Y = 0 });

    public void ScrollToBottom() => ScrollTo(Scrolled with { Y = Farthest.Y });

    public void ResetVerticalScroll() => ScrollToTop();

    public void ResetHorizontalScroll() => ScrollTo(Scrolled with { X = 0 });

    /// <summary>Moves the content by some cells, at least one, but not beyond its end.</summary>
    public void MoveLeft(int num) => MoveBy(new(Math.Max(1, num), 0));

    public void MoveRight(int num = 1) => MoveBy(new(-Math.Max(1, num), 0));

    public void MoveTop(int num) => MoveBy(new(0, Math.Max(1, num)));

    /// <summary>Brings a line into view, if it is not there yet: a row, or a column of a list that goes sideways only.</summary>
    /// <param name="bottomTop">A line from behind comes to the front of the view, not to its end.</param>
    public void Ensure(int index, bool bottomTop)
    {
        if (!m_isScrollHeight && !m_isScrollWidth)
            return;

        Begin();
        var at = Scrolled;
        var place = m_isScrollHeight
            ? at with { Y = PlaceFor(index, bottomTop, m_cellSize.Y, at.Y, m_rectViewPort.Height) }
            : at with { X = PlaceFor(index, bottomTop, m_cellSize.X, at.X, m_rectViewPort.Width) };
        if (place != at)
            ScrollTo(Vector2.Clamp(place, Vector2.Zero, Farthest));
    }

    public void SetScrollRectEnabled(bool value)
    {
        Begin();
        if (m_ScrollRect.Exists())
            m_ScrollRect.Enabled = value;
    }

    public bool GetScrollRectEnabled() => m_isInited && m_ScrollRect.Exists() && m_ScrollRect.Enabled;

    public int GetViewSlotRectRight() => m_currentViewSlotRect.right;

    /// <summary>How far the content must stand out for a line to be seen whole; as far as it does when it is.</summary>
    private float PlaceFor(int index, bool toFront, float length, float at, float room)
    {
        var (start, end) = (length * index, length * (index + 1));
        if (end > at + room)
            return toFront && end - room < length * m_itemCount ? start : end - room;
        return Math.Min(start, at);
    }

    private void MoveBy(Vector2 cells)
    {
        Begin();
        ScrollTo(Vector2.Clamp(Scrolled + cells * m_cellSize, Vector2.Zero, Farthest));
    }

    private void ScrollTo(Vector2 place)
    {
        Begin();
        if (m_ScrollRect.Exists())
            m_ScrollRect.Stop();
        Scrolled = place;
        Arrange(false, false);
    }

    private void TellPull(float position)
    {
        // A list that fits into the view cannot scroll, but it may be the first page of more.
        if (Farthest.Y <= 0)
            position = Scrolled.Y > 1 ? -1 : Scrolled.Y < -1 ? 2 : 1;

        var over = pull.Follow(position);
        if (over < 0)
            OnBottomBounce.DoEach();
        else if (over > 0)
            OnTopBounce.DoEach();
    }

    /// <summary>The columns and rows in view, the last ones included.</summary>
    public record struct RectSlotResult
    {
        private int m_left;
        private int m_right;
        private int m_top;
        private int m_bottom;

        public readonly int left => m_left;
        public readonly int right => m_right;
        public readonly int top => m_top;
        public readonly int bottom => m_bottom;

        /// <summary>Takes in what is seen of the content now; true when that is what it held already.</summary>
        public bool CalcViewRectSlot(Box viewPort, Box content, Vector2 cellSize)
        {
            var before = this;
            if (cellSize.X < 1 || cellSize.Y < 1)
            {
                (m_left, m_right, m_top, m_bottom) = (0, -1, 0, -1);
                return this == before;
            }

            var first = Scrolled(viewPort, content) / cellSize;
            var last = first + viewPort.Size / cellSize;
            (m_left, m_top) = ((int)Math.Max(0, first.X), (int)Math.Max(0, first.Y));
            (m_right, m_bottom) = ((int)last.X, (int)last.Y);
            return this == before;
        }

        internal static Vector2 Scrolled(Box viewPort, Box content)
        {
            var (view, all, at) = (viewPort.Rect, content.Rect, content.LocalPosition);
            return new(view.X - at.X - all.X, at.Y + all.Top - view.Top);
        }
    }
}
