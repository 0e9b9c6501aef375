using System.Numerics;
using Engine;
using Depth = (UIFrame.Layer, UIFrame.SubLayer, int, double);

/// <summary>A tap anywhere closes it, also on its shade.</summary>
public interface IClosesByTap;

/// <summary>
/// Where a window or a skip button has just gone by itself, a press is still meant for it: for half a second it reaches nothing that lay behind.
/// What the player closed himself guards only the spot on which he pressed. However long a frame lasts, a press
/// that the next one brings was made before the picture without the window was there.
/// The second press of a double click reaches neither what the first one has opened nor what has taken the place of the pressed button: another one, or the world behind it.
/// Where another screen lies there, and for what would undo the first one, the same is true of all others that follow as quickly, for a second.
/// </summary>
public sealed class LatePresses : Component
{
    private const double GuardSeconds = 0.5, OwnSeconds = 1;

    /// <summary>In units of the canvas, from the pointer to each side.</summary>
    private const float Spot = 20;

    private static readonly List<(Rect Place, Depth Depth, double Since, double Until, int Frame)> s_places = [];

    /// <summary>The last press that counted, and what it met. Until then another one on its spot is taken for the second one of a double click.</summary>
    private static (Vector2 Place, double At, double Until, int? Screen, int? Control, bool IsDone) s_last;

    private static Intent s_key;

    /// <summary>The last frame in which the player has closed something himself.</summary>
    public static int ClosedIn { get; private set; }

    /// <summary>What the player closes by a key guards nothing: his last press may have opened it, and may do so again.</summary>
    public static void NoteKey() => s_key = Intent.Current;

    /// <summary>What the player's press has done, the second one of a double click shall not undo.</summary>
    public static void TakeAsOne()
    {
        // What comes by itself, by a key or long after the press has nothing to do with the player's next one.
        if (Intent.IsOn && Intent.Current.Age <= OwnSeconds && Intent.Current != s_key)
            (s_last.Until, s_last.IsDone) = (Clock.RealTime + GuardSeconds, true);
    }

    /// <summary>For a control or a list that comes and goes without being a screen.</summary>
    protected override void WhenEnabled() => TakeAsOne();

    protected override void WhenDisabled()
    {
        TakeAsOne();
        Guard(Owner);
    }

    public static void Begin(Pointers pointers)
    {
        s_places.Clear();
        (s_last, ClosedIn) = (default, 0);
        pointers.Ignores = static pointer =>
        {
            var (frame, now) = (FrameOf(pointer), Clock.RealTime);
            if (IsLate(pointer))
            {
                // He hammers. In a screen that stays, the next row of a list may have slid there, and he means it.
                if (IsOnSameSpot(pointer) && now < s_last.At + OwnSeconds && (IsOther(frame) || ControlOf(pointer) == s_last.Control))
                    s_last.Until = Math.Max(s_last.Until, now + UIManager.UnreadSeconds);
                return true;
            }

            s_last = (pointer.Position, now, now + UIManager.UnreadSeconds, IdOf(frame), ControlOf(pointer), false);

            // Who presses in a window wants to keep it.
            if (frame.Exists() && !(HasShade(frame) && IsShade(pointer.Hit!)))
                frame.Want();
            return false;
        };
    }

    public static void Guard(SceneObject closing)
    {
        var isOwn = Intent.IsOn && Intent.Current.Age <= OwnSeconds;
        if (isOwn)
            ClosedIn = Clock.Frame;
        if (CanvasSystem.Running?.Pointers is not { } pointers)
            return;

        // Who has waited for his revival fights on at once.
        if (!isOwn && closing.Get<UI_GameResult_Popup>().Exists())
            return;

        var now = Clock.RealTime;
        s_places.RemoveAll(static place => !IsGuarded(place.Until, place.Frame));
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        Measure(closing, closing.Get<UIFrame>() is var frame && frame.Exists() && HasShade(frame), ref min, ref max);
        var whole = Rect.Between(min, max);
        if (whole.IsEmpty)
            return;

        var depth = closing.GetAbove<UIFrame>() is var screen && screen.Exists() ? screen.Depth : (UIFrame.Layer.COUNT, default, 0, 0);

        // What the player has opened may still close by itself, much later.
        if (!isOwn)
        {
            s_places.Add((whole, depth, now, now + GuardSeconds, Clock.Frame));
            return;
        }
        if (Intent.Current == s_key)
            return;

        foreach (var pointer in pointers.Active)
        {
            var reach = new Vector2(Spot * Canvas.Scale);
            s_places.Add((whole.Intersect(Rect.Between(pointer.PressedAt - reach, pointer.PressedAt + reach)), depth, now, now + GuardSeconds, Clock.Frame));
        }
    }

    /// <summary>A press there would come too late.</summary>
    public static bool IsLate(Pointer pointer)
    {
        var frame = FrameOf(pointer);
        if (IsSecond(frame, pointer) || frame.Exists() && IsUnread(frame, pointer))
            return true;

        foreach (var (place, depth, since, until, closedIn) in s_places)
        {
            if (IsGuarded(until, closedIn) && place.Contains(pointer.Position) && !(frame.Exists() && (frame.IsNewerThan(since) || LiesBefore(frame, depth))))
                return true;
        }
        return false;
    }

    /// <summary>It was opened while the other one was still there, as a quest's offer is by the talk that ends in it.</summary>
    private static bool LiesBefore(UIFrame frame, Depth depth) => frame.IsWindow && frame.Depth.CompareTo(depth) > 0;

    /// <summary>
    /// A call came just as the player pressed something else, or the first press of a double click has opened what lies below the pointer. That is no answer.
    /// Who knows the way through the pages presses the next one as soon as he sees it.
    /// </summary>
    private static bool IsUnread(UIFrame frame, Pointer pointer) => frame.UIBase is IHasDeadline { HasDeadline: true }
        ? frame.IsUnread
        : IsOnSameSpot(pointer) && (frame.subLayer == UIFrame.SubLayer.PAGE ? frame.IsUnseen : frame.IsUnread);

    /// <summary>
    /// Also on a toggle, and where another button has taken the place of the one that was pressed, as it often undoes it.
    /// On the play screen only in another part of it, and in fights all presses count.
    /// </summary>
    private static bool IsSecond(UIFrame? frame, Pointer pointer) => Clock.RealTime < s_last.Until && IsOnSameSpot(pointer) && (s_last.IsDone
        || (ControlOf(pointer) != s_last.Control ? !frame.Exists() || frame.IsGuarded || IsOther(frame) && !OpeningQueue.IsInFight
            : pointer.Hit is var hit && hit.Exists() && hit.GetAbove<Toggle>().Exists()));

    private static bool IsOnSameSpot(Pointer pointer) => Vector2.Distance(s_last.Place, pointer.Position) <= Spot * Canvas.Scale;

    private static bool IsOther(UIFrame? frame) => IdOf(frame) != s_last.Screen;

    private static bool IsGuarded(double until, int frame) => Clock.RealTime <= until || Clock.Frame <= frame + 1;

    private static int? ControlOf(Pointer pointer) => pointer.Hit is var hit && hit.Exists() ? IdOf(hit.GetAbove<Control>()) : null;

    /// <summary>What is kept of a press must not keep a screen that has gone.</summary>
    private static int? IdOf(Component? item) => item.Exists() ? item.Id : null;

    private static UIFrame? FrameOf(Pointer pointer) => pointer.Hit is var hit && hit.Exists() ? hit.GetAbove<UIFrame>() : null;

    private static void Measure(SceneObject item, bool hasShade, ref Vector2 min, ref Vector2 max)
    {
        if (item.Get<Graphic>() is var graphic && graphic.Exists() && graphic.Enabled && graphic.TakesHits && item.Placement is Box box && !(hasShade && IsShade(item)))
        {
            var area = box.AreaOnScreen(box.Rect);
            (min, max) = (Vector2.Min(min, area.Min), Vector2.Max(max, area.Max));
        }
        foreach (var child in item.Children)
        {
            if (child.Active)
                Measure(child, hasShade, ref min, ref max);
        }
    }

    private static bool HasShade(UIFrame frame) => frame.subLayer != UIFrame.SubLayer.PAGE && frame.UIBase is not IClosesByTap;

    /// <summary>It covers the screen to keep presses off what lies behind, and none is meant for it.</summary>
    private static bool IsShade(SceneObject item) => item.Placement is Box box && box.AreaOnScreen(box.Rect) is var area
        && area.Width > Canvas.Pixels.X - 1 && area.Height > Canvas.Pixels.Y - 1 && !item.GetAbove<Control>().Exists();
}
