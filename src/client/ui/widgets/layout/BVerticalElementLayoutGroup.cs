using System.Numerics;
using Engine;

/// <summary>
/// Stacks what comes and goes by itself at an edge of the play screen, the ones of low priority numbers next to the edge. Each keeps the place that
/// its template gives it, and only makes room when others need it. Of one priority only the newest is seen, so two banners never are.
/// </summary>
[Record]
public sealed class BVerticalElementLayoutGroup : BVerticalLayoutGroup
{
    public void Add(BVerticalLayoutElement element)
    {
        m_child.Add(element.rectTransform);
        element.Connect(this);
        Build();
    }

    public void Remove(BVerticalLayoutElement element)
    {
        m_child.Remove(element.rectTransform);
        Build();
    }

    public override float GetHeight(int index) => ElementOf(m_child[index]).Size;

    public override void Build()
    {
        m_child = [.. m_child.OrderBy(static child => ElementOf(child).Priority)];
        var distance = 0f;
        for (var i = 0; i < m_child.Count; i++)
        {
            var element = ElementOf(m_child[i]);
            element.IsSeen = i + 1 == m_child.Count || ElementOf(m_child[i + 1]).Priority != element.Priority;
            if (!element.IsSeen)
                continue;

            distance = MathF.Max(distance, element.UsualDistance);
            element.PutAt(distance);
            distance += element.Size + m_space;
        }
    }

    /// <summary>How far from the edge the ones of lower priority numbers reach.</summary>
    public float ReachBefore(int priority)
    {
        var reach = 0f;
        foreach (var child in m_child)
        {
            if (ElementOf(child) is var element && element.Priority < priority)
                reach = MathF.Max(reach, MathF.Abs(child.Place.Y) + element.Size);
        }
        return reach;
    }

    /// <summary>Whether one of them lies there.</summary>
    /// <param name="area">In pixels of the screen.</param>
    public bool IsAt(Rect area)
    {
        foreach (var child in m_child)
        {
            if (child.AreaOnScreen(child.Rect).Overlaps(area))
                return true;
        }
        return false;
    }

    private static BVerticalLayoutElement ElementOf(Box child) => child.Owner.Get<BVerticalLayoutElement>()!;
}

/// <summary>While it is seen, its object stands in the stack at that edge of the play screen, the upper or the lower one, on which it hangs.</summary>
[Addition]
public sealed class BVerticalLayoutElement : BComponent
{
    private BVerticalElementLayoutGroup? m_group;
    private float m_usualDistance;

    /// <summary>The lower ones stand next to the edge.</summary>
    public int m_priority;

    /// <summary>The height that it takes in the stack; 0 for that of its object.</summary>
    public float m_size;

    public int Priority => m_priority;

    public float Size
    {
        get => m_size > 0 ? m_size : rectTransform.Height;
        set
        {
            if (m_size == value)
                return;

            m_size = value;
            m_group?.Build();
        }
    }

    /// <summary>From the edge, while nothing stands between.</summary>
    public float UsualDistance => MathF.Max(m_usualDistance, LeastDistance);

    /// <summary>The edge belongs to something else now.</summary>
    public float LeastDistance
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            m_group?.Build();
        }
    }

    public bool IsSeen
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ApplyScale();
        }
    } = true;

    /// <summary>While it is seen.</summary>
    public float Scale
    {
        get;
        set
        {
            field = value;
            ApplyScale();
        }
    } = 1;

    private bool IsAtBottom => rectTransform.AnchorMax.Y == 0;

    public void Connect(BVerticalElementLayoutGroup group) => m_group = group;

    public void PutAt(float distance)
    {
        var box = rectTransform;
        box.Pivot = box.Pivot with { Y = IsAtBottom ? 0 : 1 };
        box.Place = box.Place with { Y = IsAtBottom ? distance : -distance };
    }

    protected override void WhenCreated()
    {
        var (place, height, pivot) = (rectTransform.Place.Y, rectTransform.Height, rectTransform.Pivot.Y);
        m_usualDistance = MathF.Max(0, IsAtBottom ? place - height * pivot : -place - height * (1 - pivot));
    }

    protected override void WhenEnabled()
    {
        if (UIManager.instance is var manager && manager.Exists())
            (IsAtBottom ? manager.BottomHudLayoutGroup : manager.TopHudLayoutGroup).Add(this);
    }

    protected override void WhenDisabled()
    {
        m_group?.Remove(this);
        IsSeen = true;
    }

    private void ApplyScale() => Owner.LocalScale = IsSeen ? new(Scale, Scale, 1) : UIManager.OFFSCREEN_SCALE;
}
