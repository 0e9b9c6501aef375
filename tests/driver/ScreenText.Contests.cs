using System.Buffers.Binary;
using System.Text.RegularExpressions;
using Engine;

namespace Tests;

// What stands still on the play screen of a contest: sides and their colours, goals, lists and buttons.
internal static partial class ScreenText
{
    /// <summary>The places of the notices that tell the score of a contest, and what belongs to it.</summary>
    private const int FirstScore = 10, LastScore = 12;

    private static readonly Dictionary<uint, string> Sides = new()
    {
        [0xD9573B] = "Tarsk",
        [0x55B89A] = "Hollin",
        [0x55A8F0] = "ally",
        [0x22E3AF] = "ally",
        [0xE0503F] = "enemy",
        [0xFF2E2E] = "enemy",
        [0xFF9F2E] = "rival",
    };

    private static bool IsContest(List<Widget> widgets) =>
        (SceneManager.instance is var scenes && scenes.Exists() && scenes.IsContestScene()) || widgets.Exists(static widget => PriorityOf(widget.Node) is >= FirstScore and <= LastScore);

    /// <summary>Neither news nor what the player has near him, nor his quests.</summary>
    private static bool StandsStill(Widget widget) => !widget.Node.GetAbove<UI_PlayQuestListItem>().Exists() &&
        PriorityOf(widget.Node) is null or (>= FirstScore and <= LastScore) &&
        ScreenCheck.ScreenOf(widget.Node) is var screen && screen.Exists() && !Moving().IsMatch(screen.Name);

    private static int? PriorityOf(SceneObject node) =>
        ScreenCheck.ScreenOf(node) is var screen && screen.Exists() && screen.GetBelow<BVerticalLayoutElement>() is var notice && notice.Exists() ? notice.m_priority : null;

    /// <summary>Numbers and amounts are for the fight to say, and so is which skill cools down.</summary>
    private static string TellInContest(Widget widget)
    {
        var isSkill = ScreenCheck.ScreenOf(widget.Node)!.Name.StartsWith(nameof(UI_PlayActionButtons), StringComparison.Ordinal);
        var state = widget.Node.Get<Control>() is var control && control.Exists() ? control.IsUsable ? "> " : "off " : "";
        if (widget.Label is var label && label.Exists())
            return isSkill ? state.TrimEnd() : state + Number().Replace(label.ShownText.ReplaceLineEndings(" / ").Trim(), "#") + SideOf(label);

        return widget.Node.Get<Image>() is var image && image.Exists() && image.Enabled && widget.Alpha * image.Color.A > 0.05f && IsOn(image) && image.Sprite is { } sprite
            && (image.Mode == ImageMode.Filled ? !isSkill : sprite.Borders.IsEmpty ? !Decoration().IsMatch(sprite.Name) && !Passing().IsMatch(sprite.Name) : State().IsMatch(sprite.Name))
            ? $"{state}<{sprite.Name}{SideOf(image)}>"
            : state.TrimEnd();
    }

    private static string SideOf(Graphic graphic) =>
        Sides.TryGetValue(BinaryPrimitives.ReverseEndianness(graphic.Color.ToRgba32()) >> 8, out var side) ? " " + side : "";

    /// <summary>Screens of every field, news, and lists of who is near.</summary>
    [GeneratedRegex("^(UI_(PlayButtonSystem|ChatSimple|BattleStatus|AlarmManager|Kill_Receive|EventMenu|.*_Shortcut|.*TargetingGuide)|DirectionPadTouchArea)")] private static partial Regex Moving();

    /// <summary>Who is fallen or strikes hardest at the moment, and what flashes when a place changes hands.</summary>
    [GeneratedRegex("^(Party_Crown|Target_Skull|Emblem_.*_InGame)$|^Effect_")] private static partial Regex Passing();

    [GeneratedRegex(@"\d[\d,.]*")] private static partial Regex Number();
}
