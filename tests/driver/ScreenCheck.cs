/*
 * Judges a list of widgets by their geometry and text and gives a line of text for each fault.
 * FindFaults is the entry: it looks for bad texts and the screen lock in the whole list, but for
 * overflow, overlap and controls only in what Topmost leaves. Order matters throughout, because a
 * later widget counts as drawn over an earlier one. The stacks of notices and the hit test are
 * read from the running scene instead of the list, so the list must describe the current frame.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Tests;

/// <summary>Finds what a person would call broken in a picture of the screen.</summary>
public static partial class ScreenCheck
{
    /// <summary>Pixels by which a thing may stick out.</summary>
    private const float Tolerance = 2;

    public static IEnumerable<string> FindFaults(List<Widget> widgets)
    {
        // Without a backdrop the index of -1 is raised to 0, so the search starts at the first
        // widget.
        var topmost = Topmost(widgets);
        return
        [
            .. widgets.SelectMany(TextFaults),
            .. topmost.Where(Overflows).Select(static widget => $"the text overflows its box: {Describe(widget)}"),
            .. Overlaps(topmost),
            .. NoticeFaults(topmost),
            .. StackFaults(),
            .. topmost.SelectMany(ControlFaults),
            .. widgets.Where(static widget => widget.Node.Get<UI_ScreenLock>().Exists()).Select(static _ => "the screen lock is on"),
        ];
    }

    /// <summary>What lies behind a popup, a page or a tutorial's mask is left out, and what floats over the world too.</summary>
    public static List<Widget> Topmost(List<Widget> widgets) =>
        widgets[Math.Max(0, widgets.FindLastIndex(IsBackdrop))..].FindAll(static widget => !widget.Floats && !widget.IsClipped);

    /// <summary>
    /// Four path parts are enough to find the widget: A/B/C/D/E becomes B/C/D/E, followed by the
    /// label's text in quotes if it has one.
    /// </summary>
    private static string Describe(Widget widget) =>
        string.Join('/', widget.Node.Path.Split('/').TakeLast(4)) + (widget.Label is var label && label.Exists() ? $" \"{label.Text}\"" : "");

    /// <summary>The topmost screen begins here: what is drawn before lies behind a popup, a page or a tutorial's mask. Nothing does behind a notice.</summary>
    public static bool IsBackdrop(Widget widget) => (widget.Node.Get<UIPopup>() is var popup && popup.Exists() && popup is not UI_OpenedList && !IsNotice(widget.Node)) ||
        (widget.Node.Get<Graphic>() is var graphic && graphic.Exists() && graphic.Enabled && graphic.TakesHits && CoversWindow(widget));

    private static IEnumerable<string> TextFaults(Widget widget)
    {
        if (widget.Label is var label && !label.Exists())
            yield break;

        if (label.Text.Contains(TextDataTable.MissingTextPrefix))
            yield return $"a text is missing: {Describe(widget)}";
        if (Placeholder().IsMatch(label.Text))
            yield return $"a placeholder is not filled: {Describe(widget)}";
        // Looks at the shown text, not the raw one as above, since a tag in the raw text is a
        // fault only if it reaches the screen.
        if (Tag().IsMatch(label.ShownText))
            yield return $"a tag is shown raw: {Describe(widget)}";
    }

    private static bool Overflows(Widget widget)
    {
        // A label without a width grows from its anchor.
        if (widget.Label is var label && (!label.Exists() || label.Box.Width <= 0))
            return false;

        // Positive where the text is larger than its box, on each axis by itself.
        var beyond = label.ShownSize - label.Box.Size;
        // Height counts only for several lines that are not cut, and half a font size is allowed:
        // at size 20, two lines may stick out by 10 pixels. A single line is judged by its width
        // alone.
        return beyond.X > Tolerance || (label.LineCount > 1 && !label.CutsLines && beyond.Y > label.FontSize / 2);
    }

    private static IEnumerable<string> Overlaps(List<Widget> widgets)
    {
        // The index in the full list is kept beside the ink, because the query needs it twice: to
        // take each pair once, lower first, and to search the widgets between the two for an image
        // that hides the lower text at the middle of the shared area.
        var labels = widgets.Index().Where(static found => found.Item.Label.Exists()).Select(static found => (found.Index, Ink: InkOf(found.Item))).ToList();
        return from lower in labels
               from upper in labels
               where lower.Index < upper.Index
               let shared = lower.Ink.Intersect(upper.Ink)
               where shared.Width > Tolerance && shared.Height > Tolerance
               where !widgets[(lower.Index + 1)..upper.Index].Exists(between => Hides(between, shared.Center))
               select $"{Describe(widgets[upper.Index])} lies on {Describe(widgets[lower.Index])}";
    }

    /// <summary>A notice on the words or the buttons of another screen, or under them.</summary>
    private static IEnumerable<string> NoticeFaults(List<Widget> widgets)
    {
        // Worked out once for each widget, since the loops below compare each one with all that
        // follow it.
        var parts = widgets.ConvertAll(static widget => (Screen: ScreenOf(widget.Node), Widget: widget, Solid: SolidAreaOf(widget)));
        // One report for each pair of lower and upper screen, however many of their widgets
        // collide.
        var told = new HashSet<(SceneObject?, SceneObject?)>();
        for (var i = 0; i < parts.Count; i++)
        {
            var (screen, lower, _) = parts[i];
            // What must stay free: the visible area of a usable control, or else the ink of a
            // label. Anything else gives an empty place, and the inner loop is skipped.
            var place = lower.Node.Get<Control>() is var control && control.Exists() && control.IsUsable ? SeenAreaOf(lower) : lower.Label.Exists() ? InkOf(lower) : default;
            for (var j = i + 1; !place.IsEmpty && j < parts.Count; j++)
            {
                var (other, upper, solid) = parts[j];
                var shared = solid.Intersect(place);
                if (other != screen && shared.Width > Tolerance && shared.Height > Tolerance && (IsNotice(other) || IsNotice(screen)) && told.Add((screen, other)))
                    yield return $"a notice is in the way: {Describe(upper)} on {Describe(lower)}";
            }
        }
    }

    /// <summary>Kept for the next target.</summary>
    private static bool IsRoomOnly(BVerticalLayoutElement notice) => notice.Owner.Get<UI_TargetStatus>() is var panel && panel.Exists() && !panel.IsVisible;

    /// <summary>Two notices of a stack on one place: something else than the stack has moved one.</summary>
    private static IEnumerable<string> StackFaults()
    {
        // Pairs are taken by rising priority, so none is reported twice, and only within the same
        // end of the screen. Two notices of equal priority are not compared.
        List<BVerticalLayoutElement> notices = [];
        Loaded.All(notices);
        notices.RemoveAll(static notice => !notice.IsLive || !notice.Enabled || !notice.IsSeen || IsRoomOnly(notice));
        return from upper in notices
               from lower in notices
               where upper.Priority < lower.Priority && IsAtBottom(upper) == IsAtBottom(lower)
               let shared = PlaceOf(upper).Intersect(PlaceOf(lower))
               where shared.Width > Tolerance && shared.Height > Tolerance
               select $"two notices on one place: {upper.Owner.Path} and {lower.Owner.Path}";

        static Rect PlaceOf(BVerticalLayoutElement notice)
        {
            // A notice fills only its Size within its rectangle, measured from the edge it is
            // stacked on: with a height of 300 and a Size of 80, that is 0 to 80 at the bottom and
            // 220 to 300 at the top.
            var (box, room) = (notice.rectTransform, notice.rectTransform.Rect);
            return box.AreaOnScreen(IsAtBottom(notice)
                ? Rect.Between(room.Min, new(room.Max.X, room.Min.Y + notice.Size))
                : Rect.Between(new(room.Min.X, room.Max.Y - notice.Size), room.Max));
        }

        static bool IsAtBottom(BVerticalLayoutElement notice) => notice.rectTransform.AnchorMax.Y == 0;
    }

    /// <summary>It stands in one of the stacks of the play screen.</summary>
    private static bool IsNotice(SceneObject? screen) => screen.Exists() && screen.GetBelow<BVerticalLayoutElement>().Exists();

    /// <summary>
    /// Climbs to the root without stopping at the first frame, so a frame nested in another yields
    /// the outermost one. Null if there is no frame on the way.
    /// </summary>
    public static SceneObject? ScreenOf(SceneObject node)
    {
        SceneObject? screen = null;
        for (var at = node; at.Exists(); at = at.Parent)
            screen = at.Get<UIFrame>().Exists() ? at : screen;
        return screen;
    }

    /// <summary>
    /// A mask limits the widget if it has one, otherwise the window does.
    /// </summary>
    private static Rect SeenAreaOf(Widget widget) => widget.Area.Intersect(widget.Mask ?? VisibleWidgets.Window);

    /// <summary>Where it hides what lies behind: letters and plates, but no strip that fades at its ends.</summary>
    private static Rect SolidAreaOf(Widget widget)
    {
        if (widget.Label.Exists())
            return InkOf(widget);

        // Widget and image opacity multiply: 0.8 times 0.5 is 0.4, too faint to count as a plate.
        var isPlate = widget.Node.Get<Image>() is var image && image.Exists() && image.Enabled && widget.Alpha * image.Color.A > 0.5f
            && image.Sprite?.Name is not ("Empty" or "Hud_Fade" or "Hud_Halo" or "Glow");
        // An image as large as the window is left out, or it would collide with every word and
        // button below it.
        return isPlate && !CoversWindow(widget) ? SeenAreaOf(widget) : default;
    }

    /// <summary>
    /// Compares sizes only, not positions: in a window 1920 wide, 1918 is enough.
    /// </summary>
    private static bool CoversWindow(Widget widget) =>
        widget.Area.Width >= VisibleWidgets.Window.Width - Tolerance && widget.Area.Height >= VisibleWidgets.Window.Height - Tolerance;

    /// <summary>
    /// Stricter than for a plate: at 0.6 an image can be in the way of a button, yet text behind it
    /// still counts as readable.
    /// </summary>
    private static bool Hides(Widget widget, Vector2 point) =>
        widget.Node.Get<Image>() is var image && image.Exists() && image.Enabled && widget.Alpha * image.Color.A > 0.8f && widget.Area.Contains(point);

    /// <summary>Where the letters are, without the room above and below a line.</summary>
    private static Rect InkOf(Widget widget)
    {
        var label = widget.Label!;
        var (room, size) = (label.Box.Rect, label.ShownSize);
        // The free room is shared out by the alignment: a text of 100 by 20 in a box of 200 by 40,
        // with a share of one half, starts 50 and 10 from the corner.
        var corner = room.Min + (room.Size - size) * label.Align.ToShare();
        // A fifth of a line's height goes at the top and at the bottom: one line of 20 loses 4 at
        // each end and keeps 12.
        var leading = new Vector2(0, size.Y / Math.Max(1, label.LineCount) / 5);
        var ink = label.Box.AreaOnScreen(Rect.Between(corner + leading, corner + size - leading));
        // Intersecting the ink with itself changes nothing, so only a label that cuts its lines
        // and a widget with a mask are trimmed.
        return ink.Intersect(label.CutsLines ? widget.Area : ink).Intersect(widget.Mask ?? ink);
    }

    private static IEnumerable<string> ControlFaults(Widget widget)
    {
        // Controls that cannot be used or have no area are not judged.
        if (widget.Node.Get<Control>() is var control && (!control.Exists() || !control.IsUsable || widget.Area.IsEmpty))
            yield break;

        var seen = widget.Area.Intersect(VisibleWidgets.Window);
        // A control under a mask may lie outside the window, as in a scrolled list. A backdrop is
        // not asked for its cover, since its own screen lies over it.
        if (widget.Mask is null && (seen.Width < widget.Area.Width - Tolerance || seen.Height < widget.Area.Height - Tolerance))
            yield return $"a control is off the screen: {Describe(widget)}";
        else if (!IsBackdrop(widget) && CoverOf(widget) is var cover && cover.Exists())
            yield return $"a control is covered by {cover.Path}: {Describe(widget)}";
    }

    /// <summary>
    /// Only the centre is tested. A hit on the control's own child or on one of its parents is no
    /// cover, and neither is no hit at all.
    /// </summary>
    private static SceneObject? CoverOf(Widget widget) =>
        CanvasSystem.Running!.HitAt(widget.Area.Center) is var hit && hit.Exists() && !hit.Owner.IsWithin(widget.Node) && !widget.Node.IsWithin(hit.Owner)
            ? hit.Owner
            : null;

    /// <summary>
    /// Matches {0}, {1:N0} and {2,5}, but not {name}.
    /// </summary>
    [GeneratedRegex(@"\{\d+[,:}]")] private static partial Regex Placeholder();
    /// <summary>
    /// Matches lower-case Latin or Hangul names, as in &lt;b&gt;, &lt;/color&gt; and
    /// &lt;color=red&gt;, but not &lt;B&gt; or &lt;3&gt;.
    /// </summary>
    [GeneratedRegex(@"</?[a-z가-힣]+([=:][^<>]*)?>")] private static partial Regex Tag();
}
