using System.Text;
using System.Text.RegularExpressions;
using Brask.UI;
using Engine;

namespace Tests;

/// <summary>
/// What the topmost screen tells the player, a line for each row, button or line of text: texts as they stand, pictures by
/// the names of their sprites, ">" before what can be pressed and "off" before what cannot, or looks so.
/// </summary>
internal static partial class ScreenText
{
    /// <summary>On the play screen only what stands still in a contest: fights and clocks move the rest, and its widgets have tests of their own.</summary>
    /// <param name="withPages">False for the play screen alone.</param>
    public static List<string> Describe(List<Widget> widgets, bool withPages)
    {
        var first = widgets.FindLastIndex(IsBackdrop);
        return first >= 0 ? withPages ? Describe(widgets[first..], Tell) : [] : IsContest(widgets) ? Describe(widgets.FindAll(StandsStill), TellInContest) : [];
    }

    /// <summary>With each number and time as it stands, and how long each bar is.</summary>
    public static List<string> DescribeAll(List<Widget> widgets) => Describe(widgets, static widget => TellBar(widget) ?? TellExactly(widget));

    private static List<string> Describe(List<Widget> widgets, Func<Widget, string> tell)
    {
        var lines = new List<string>();
        var line = new StringBuilder();
        var (unit, last) = ((SceneObject?)null, default(Rect));
        foreach (var widget in widgets)
        {
            if (widget.Floats || widget.IsClipped || IsInEveryPage(widget.Node) || tell(widget) is not { Length: > 0 } told)
                continue;

            var its = UnitOf(widget.Node);
            if (its != unit || (!unit.Exists() && !IsBeside(widget.Area, last)))
                EndLine();
            (unit, last) = (its, widget.Area);
            line.Append(line.Length > 0 ? "  " : "").Append(told);
        }
        EndLine();
        return lines;

        void EndLine()
        {
            if (line.ToString().Trim('>', ' ') is { Length: > 0 })
                lines.Add(line.ToString());
            line.Clear();
        }
    }

    /// <summary>What lies behind it cannot be used: a page, a window, a tutorial's mask, but no message that goes by itself.</summary>
    private static bool IsBackdrop(Widget widget) => ScreenCheck.IsBackdrop(widget) && widget.Node.GetBelow<Control>().Exists();

    /// <summary>The buttons of the top bar; its title and the player's money are news.</summary>
    private static bool IsInEveryPage(SceneObject node) =>
        node.GetAbove<UI_GameSystemTopBar>().Exists() && !node.GetAbove<UI_CurrencyCollection>().Exists() && !node.Get<Label>().Exists();

    /// <summary>What stands on a row of a list or on a button belongs together, and so do the skills.</summary>
    private static SceneObject? UnitOf(SceneObject node)
    {
        SceneObject? unit = null;
        for (var at = node; at.Exists(); at = at.Parent)
        {
            if (at.Get<ScrollViewSlot>().Exists() || at.Get<UI_PlayActionButtons>().Exists())
                return at;
            if (at.Get<Control>().Exists())
                unit = at;
        }
        return unit;
    }

    private static bool IsBeside(Rect area, Rect last) => Math.Abs(area.Center.Y - last.Center.Y) < Math.Min(area.Height, last.Height) / 2;

    private static string Tell(Widget widget) => Time().Replace(TellExactly(widget), static time => Digit().Replace(time.Value, "#"));

    /// <summary>Null for what is no bar.</summary>
    private static string? TellBar(Widget widget) =>
        widget.Node.GetAbove<UI_Gauge>() is var gauge && gauge.Exists() && gauge.UIGaugeFront is var front && front.Exists() && front.Owner == widget.Node && front.Mode != ImageMode.Filled && gauge.MaxValue > 0
            ? $"<{front.Sprite?.Name} {gauge.CurValue / gauge.MaxValue:P0}>"
            : null;

    private static string TellExactly(Widget widget)
    {
        var told = new List<string>();
        if (widget.Node.Get<Control>() is var control && control.Exists())
            told.Add(control.IsUsable && !control.LooksDisabled ? ">" : "off");
        if (control is Slider slider)
            told.Add($"{slider.Value:0.##} of {slider.Max:0.##}");
        if (widget.Label is var label && label.Exists())
            told.Add(label.ShownText.ReplaceLineEndings(" / ").Trim());
        else if (widget.Node.Get<Image>() is var image && image.Exists() && image.Enabled && widget.Alpha * image.Color.A > 0.05f && IsOn(image) && image.Sprite is { } sprite)
        {
            if (image.Mode == ImageMode.Filled)
                told.Add($"<{sprite.Name} {image.Amount:P0}>");
            else if (sprite.Borders.IsEmpty ? !Decoration().IsMatch(sprite.Name) : State().IsMatch(sprite.Name))
                told.Add($"<{sprite.Name}>");
        }
        return string.Join(' ', told);
    }

    /// <summary>A toggle's mark takes a moment to fade, so the toggle itself is asked.</summary>
    private static bool IsOn(Image image) =>
        image.Owner.GetAbove<Toggle>() is var toggle && toggle.Exists() && toggle.Mark == image ? toggle.IsOn : image.Tint.A > 0.05f;

    [GeneratedRegex("^(Empty|White|Backdrop|Glow|Shop_Rays|Icon_Plus|Button_Round|Hud_(Rim|Round|Halo|Fade|Badge|Gloss))$")] private static partial Regex Decoration();

    /// <summary>How long something still takes may differ by a frame; the size of a download and the port of a server are no news.</summary>
    [GeneratedRegex(@"\d+:\d\d(:\d\d)?\d*|\d+日(?=\d)|\d+(\.\d+)?(時間|分|秒| MB)")] private static partial Regex Time();
    [GeneratedRegex(@"\d")] private static partial Regex Digit();

    /// <summary>Frames are no news, but for those that tell a state.</summary>
    [GeneratedRegex("_(On|Select|Selected|Lock|Locked|Disable|Disabled|Active)$")] private static partial Regex State();
}
