using Engine;

namespace Tests;

/// <summary>Looks at each frame for what opens at the wrong moment without being asked for: a window over a fight, a death or the question whether to leave, or a second banner.</summary>
public sealed class OpeningCheck
{
    /// <summary>A talk waits for the end of a fight for ten, give or take a frame.</summary>
    private const double TalkSeconds = 9.8;

    private readonly HashSet<UIFrame> windows = [];
    private readonly List<UIFrame> shown = [];
    private double fightSeconds;
    private bool hadTwoBanners;

    /// <returns>What is wrong in this frame; null if nothing is.</returns>
    public string? FindFault(double seconds)
    {
        if (!UIManager.instance.Exists() || !GameApp.instance.Exists() || !CharacterManager.instance.Exists() || !SceneManager.instance.Exists())
            return null;

        var isInFight = GameApp.instance.OpeningQueue.NeedsField;
        fightSeconds = isInFight ? fightSeconds + seconds : 0;
        return FindWindow(isInFight) ?? FindBanners();
    }

    private string? FindWindow(bool isInFight)
    {
        shown.Clear();
        UIManager.instance.GetShown(shown, static frame => frame.IsWindow);
        var fresh = shown.FindAll(frame => !windows.Contains(frame));
        windows.Clear();
        windows.UnionWith(shown);
        var moment = isInFight ? "in a fight" : CharacterManager.instance.Player is var player && player.Exists() && player.IsDie() ? "at a death"
            : EndingBanner.IsOpen || UI_Exit_Popup.IsShow() ? "behind the question whether to leave" : null;
        return moment is not null && fresh.Find(IsUnasked) is var window && window.Exists() ? $"{window.UIBase.GetType().Name} opens {moment}{(window.UIBase is UI_BMessageBox box ? $": {box.TextContents}" : "")}" : null;
    }

    /// <summary>Also if the player has pressed for it before he fell, and it comes over the ways back to life.</summary>
    private bool IsUnasked(UIFrame window) =>
        (!window.IsWanted || PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var death) && window.IsAskedBefore(death.uiFrame)) && window.UIBase is not (IHasDeadline { HasDeadline: true } or UI_Exit_Popup) && !(window.UIBase is UI_EventSay && (fightSeconds > TalkSeconds || !OpeningQueue.IsStruck));

    private string? FindBanners()
    {
        shown.Clear();
        UIManager.instance.GetShown(shown, static frame => frame.UIBase is IBanner { KeepsOthersWaiting: true } and not UI_AchieveAlarm { IsShown: false } && frame.Owner.LocalScale != UIManager.OFFSCREEN_SCALE);
        var hasTwo = shown.Count > 1;
        var isNew = hasTwo && !hadTwoBanners;
        hadTwoBanners = hasTwo;
        return isNew ? $"two banners at once: {string.Join(" and ", shown.Select(static frame => frame.UIBase.GetType().Name))}" : null;
    }
}
