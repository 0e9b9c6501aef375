using Engine;

/// <summary>A part of the play screen. Names, words and numbers of the world are not seen where it stands.</summary>
[Addition]
public sealed class HidesNames : BComponent
{
    private const float UpdateTime = 0.2f;

    private static readonly List<HidesNames> s_shown = [];
    private static readonly List<Rect> s_areas = [];
    private static double s_updatedAt = double.MinValue;

    /// <param name="area">In pixels of the screen.</param>
    /// <param name="isHidden">Then it returns only when it is well clear: at an edge it would flicker, as actors bob with each breath and blow.</param>
    public static bool IsAt(Rect area, bool isHidden = false)
    {
        UpdateAreas();
        var room = isHidden ? area.Height / 2 : 0;
        area = new(area.X - room, area.Y - room, area.Width + 2 * room, area.Height + 2 * room);
        foreach (var hidden in s_areas)
        {
            if (hidden.Overlaps(area))
                return true;
        }
        return false;
    }

    /// <summary>The height up to which nothing hides what rises through this area.</summary>
    /// <param name="area">In pixels of the screen.</param>
    /// <param name="lowest">What reaches below this height cannot be avoided, and does not count.</param>
    public static float FreeUpTo(Rect area, float lowest)
    {
        UpdateAreas();
        var free = area.Top;
        foreach (var hidden in s_areas)
        {
            if (hidden.Y >= lowest && hidden.Overlaps(area))
                free = MathF.Min(free, hidden.Y);
        }
        return free;
    }

    /// <param name="words">In the middle of their box.</param>
    public static bool IsAt(Label words)
    {
        var size = words.ShownSize;
        return IsAt(words.Box.AreaOnScreen(new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y)), isHidden: !words.Enabled);
    }

    protected override void WhenEnabled() => s_shown.Add(this);

    protected override void WhenDisabled() => s_shown.Remove(this);

    private static void UpdateAreas()
    {
        if (Math.Abs(Clock.RealTime - s_updatedAt) < UpdateTime)
            return;

        s_updatedAt = Clock.RealTime;
        s_areas.Clear();
        foreach (var part in s_shown)
        {
            if (!HasFaded(part.Owner))
                s_areas.Add(part.rectTransform.AreaOnScreen(part.rectTransform.Rect));
        }
    }

    /// <summary>What gives way to a notice is still there, but hides nothing.</summary>
    private static bool HasFaded(SceneObject? part)
    {
        for (; part.Exists(); part = part.Parent)
        {
            if (part.Get<Group>() is var group && group.Exists() && group.Alpha == 0)
                return true;
        }
        return false;
    }
}
