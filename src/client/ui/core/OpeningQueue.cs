using Engine;

/// <summary>A screen that tells something in passing: it goes by itself and wants no answer. Others wait until it has gone.</summary>
public interface IBanner
{
    bool KeepsOthersWaiting => true;
}

/// <summary>One that is also seen above pages and windows: it calls the player, or answers what he does there.</summary>
public interface IBannerAbovePages : IBanner;

/// <summary>
/// Keeps what opens by itself from covering what the player reads. Whoever has a queue of his own asks here whether it is his turn; others leave
/// here how to open their screen. The answer is read off the screen, so nothing has to be given back and nobody can keep the turn.
/// </summary>
public sealed partial class OpeningQueue : GameAppManager
{
    /// <summary>Automatic play closes what nobody touches for so long: news, and whatever else holds it up.</summary>
    private const float ReadingSeconds = 8, AwaySeconds = 60;

    /// <summary>A press that comes so shortly after a talk or window has closed by itself was meant for it.</summary>
    private const float LatePressSeconds = 0.6f;

    /// <summary>In however long frames: it closes, the press from before that picture is seen, and its end makes it a tap.</summary>
    private const int LatePressFrames = 3;

    /// <summary>An answer may lead the player away: a window that opened at once would go with the field that he leaves.</summary>
    private const float AnswerSeconds = 1;

    /// <summary>Of the banners in the stack at the top, and the room that they need above the sign of a new level.</summary>
    private const int BannerPriority = 30;
    private const float LowestAboveLevelUp = 110;

    private readonly List<WaitingWindow> m_windows = [];
    private readonly List<(Type Banner, Action Show)> m_banners = [];
    private UIBase? m_window;
    private float m_untouchedTime, m_lastReadTime = float.MinValue, m_lastAskedTime = float.MinValue;
    private bool m_isNews;

    /// <summary>Automatic play ends with a revival if no quest is followed. Until he touches anything, the player is still away.</summary>
    public bool HasFallenAlone { get; private set; }

    /// <summary>The last frames in which a talk has waited, and in which a talk or a window had only a banner to wait for. It comes before the next one.</summary>
    private int m_talkFrame = -2, m_claimedFrame = -2;

    private int m_lastReadFrame = -LatePressFrames - 1;

    /// <summary>The game has put a talk, a quest or a window with news before the player.</summary>
    public bool IsReading => EventSayManager.instance.IsWaitTalkEvent || QuestManager.instance.IsRewardOrOfferShown || IsWindowInView;

    /// <summary>The player has had something to read until it went by itself just now: a press was not meant for the world behind it.</summary>
    public bool HasJustRead => LatePresses.ClosedIn < m_lastReadFrame
        && (Clock.UnscaledTime - m_lastReadTime < LatePressSeconds || Clock.Frame <= m_lastReadFrame + LatePressFrames);

    /// <summary>A page or window is before the player.</summary>
    public static bool IsPlayScreenCovered => UIManager.instance.PageController.PageCount > 1 || UIManager.instance.IsAnyShown(static frame => frame.IsWindow);

    public static bool IsAtPlay => !IsPlayScreenCovered && !IsPlayerDead;

    /// <summary>The game has taken the screen, or the player chooses a character.</summary>
    private static bool IsWatching => ClientLoading.IsLoading || UIManager.instance.uiLoading.Exists() || MovieSceneManager.instance.WaitMovieScene
        || BoxOpenDirector.IsRunning || SceneManager.instance.IsCreateCharacterScene();

    /// <summary>The result is near or open. Quests still have their say, and all else waits until the player has left.</summary>
    private static bool IsDungeonOver => IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState;

    /// <summary>The result waits for the end of what the player does in his menus. What answers him there does not.</summary>
    private static bool IsResultHeld => HasUnfinishedWork && !UIManager.instance.IsAnyShown(IsRunResult);

    /// <summary>What the player does is timed, or will be: when the count-down to his floor of the tower has ended, or once the host has let him in.</summary>
    private static bool IsAgainstClock => !ClientLoading.isHostLoadComplete || IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState
        || SceneManager.instance.IsContestScene() && !SceneManager.instance.IsFieldScene() || SceneManager.instance.IsEternalSanctumScene();

    public static bool IsPlayerDead => CharacterManager.instance.Player is var player && player.Exists() && player.IsDie();

    private bool IsWindowOpen => m_window.Exists() && m_window.IsLive;

    private bool IsWindowInView => IsWindowOpen && !m_window!.uiFrame.IsAside;

    /// <summary>The place of the window that may come next; negative if there is none.</summary>
    private int NextWindow => m_windows.FindIndex(static window => (window.BelongsHere || !IsAgainstClock) && window.HasPlace?.Invoke() != false);

    private int PlaceAfterResults => m_windows.FindLastIndex(static window => window.IsResult) + 1;

    /// <summary>What a quest says comes first: the news may have come with its end.</summary>
    private bool CanOpenWindow => !IsInFight && !QuestManager.instance.IsPause && !QuestManager.instance.ContainQuestEvent() && CanOpenWindowAfterFight && !OfferPlate.IsShown;

    private bool CanOpenResult => CanOpenWindowAfterFight && !OfferPlate.IsShown;

    private bool CanOpenWindowAfterFight =>
        !IsDungeonOver && !TutorialManager.instance.IsDoingTutorial && !QuestManager.instance.IsEventUnderWay && !IsLeaveAsked && IsFree();

    /// <summary>A talk or the title of a quest may begin: the player has no page, window or banner before him.</summary>
    /// <param name="isWanted">He has pressed for it, and waits for no end of a fight.</param>
    public bool CanTalk(bool isWanted = false)
    {
        (m_talkFrame, m_talkAskedTime) = (Clock.Frame, Clock.UnscaledTime);
        return IsDungeonOver || (isWanted || !IsTalkHeld) && !IsLeaveAsked && IsFree();
    }

    /// <summary>Automatic play may open the page in which the player decides how his quest goes on. No other question makes room for it: he is needed for both.</summary>
    /// <param name="isWanted">He has pressed the quest for it, and waits for no end of a fight.</param>
    public bool CanAsk(bool isWanted) => isWanted ? !IsLeaveAsked && IsFree() : !UIManager.instance.IsAnyShown(IsQuestion) && CanTalk() && !IsInFight;

    /// <summary>A banner may come. The last one of its own class is replaced.</summary>
    public bool CanShow<T>() where T : IBanner => CanShow(typeof(T));

    /// <summary>Nothing is before the player that a line of text would lie on.</summary>
    public bool IsClear => !IsWatching && (!IsDungeonOver || IsResultHeld) && !IsReading && !IsPlayerDead;

    /// <summary>A line may pass by that nobody has to read: no screen and no fight tells anything, and no time runs. It keeps no one waiting.</summary>
    public bool IsQuiet => IsClear && !IsAgainstClock && !IsBannerShown(except: null) && CanOpenWindow && !SceneManager.instance.IsPlayerBattleMode && !PacketFlow.TryGetScreen<UI_SystemMessage>(out _);

    /// <summary>Opens a window with news when the player is free to read it, no fight is on and no time runs.</summary>
    /// <param name="isFirst">It comes before all other news.</param>
    /// <param name="belongsHere">It tells of what the player does in this dungeon or contest, and does not wait until he is out.</param>
    /// <param name="hasPlace">Whether the player is where it may open. Until then it keeps nobody waiting.</param>
    /// <param name="inPassing">Tells it without a window, if he steers or fights before that could open: later it would be no news.</param>
    public void AddWindow(Func<UIBase?> open, bool isFirst = false, bool belongsHere = false, Func<bool>? hasPlace = null, Action? inPassing = null) =>
        m_windows.Insert(isFirst ? PlaceAfterResults : m_windows.Count, new(open, belongsHere, hasPlace, IsResult: false, inPassing));

    /// <summary>
    /// Opens the result of a rest, or of a fight in the field that is over now: before all news, and as soon as the player sees no reason against it. Automatic
    /// play, which goes on with the next monster, only strikes back meanwhile.
    /// </summary>
    public void AddResult(Func<UIBase?> open) => m_windows.Insert(PlaceAfterResults, new(open, BelongsHere: false, HasPlace: null, IsResult: true));

    /// <summary>Shows a banner in its turn, and one that neither calls nor answers when no fight is on and no time runs. The same method, left here twice, is called once.</summary>
    public void AddBanner<T>(Action show) where T : IBanner
    {
        if (!m_banners.Contains((typeof(T), show)))
            m_banners.Add((typeof(T), show));
    }

    /// <summary>Shows a banner that answers a press: at once, unless another one is there.</summary>
    public void ShowBanner<T>(Action show) where T : IBanner
    {
        if (CanShow<T>())
            show();
        else
            m_banners.Add((typeof(T), show));
    }

    public override void OnCreate(GameApp app) => CharacterManager.instance.SelectedCharacterNumber.AddListenerDelegate(OnCharacterSelected, getValue: false);

    public override void OnDestroy()
    {
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.SelectedCharacterNumber.RemoveListenerDelegate(OnCharacterSelected);
    }

    public override void OnFrame()
    {
        if (UIManager.instance.IsAnyShown(static frame => !frame.IsAside && frame.UIBase is UI_BMessageBox { IsQuestion: true }))
            m_lastAskedTime = Clock.UnscaledTime;
        else if (!IsWindowOpen && Clock.UnscaledTime - m_lastAskedTime > AnswerSeconds && NextWindow is >= 0 and var next)
            OpenOrTell(next);
        if (m_banners.Count > 0)
            ShowNextBanner();
        CloseLeftOpen();
        if (IsReading)
            (m_lastReadTime, m_lastReadFrame) = (Clock.UnscaledTime, Clock.Frame);
    }

    private static bool IsBannerShown(Type? except) => UIManager.instance.IsAnyShown(frame => frame.UIBase is IBanner { KeepsOthersWaiting: true } && frame.UIBase.GetType() != except)
        || except != typeof(UI_AchieveAlarm) && UIManager.instance.uiAchieveAlarm is var alarm && alarm.Exists() && alarm.IsShown;

    /// <summary>What waits was for another character.</summary>
    private void OnCharacterSelected(long characterNumber, ParameterType parameter)
    {
        m_windows.Clear();
        m_banners.Clear();
    }

    /// <summary>Below a score or a call, a banner would lie on the sign above the player; so would a line that it moves down.</summary>
    private static bool IsLevelUpInTheWay => CharacterManager.instance.IsLevelUpShown
        && (UIManager.instance.TopHudLayoutGroup.ReachBefore(BannerPriority) > LowestAboveLevelUp || PacketFlow.TryGetScreen<UI_SystemMessage>(out _));

    private static bool IsAbovePages(Type banner) => banner.IsAssignableTo(typeof(IBannerAbovePages));

    private bool CanShow(Type banner) => IsClear && (IsAtPlay || IsAbovePages(banner)) && !EventSayManager.instance.IsShowEventSay
        && Clock.Frame > m_claimedFrame + 1 && !IsLevelUpInTheWay && !IsBannerShown(except: banner);

    private bool IsFree() =>
        IsAtPlay && (!m_isAnythingAside || IsInFight) && !IsWatching && !EventSayManager.instance.IsShowEventSay && !CharacterManager.instance.IsLevelUpShown && ComesAfterBanner();

    private bool ComesAfterBanner()
    {
        if (!IsBannerShown(except: null))
            return true;

        m_claimedFrame = Clock.Frame;
        return false;
    }

    private void OpenOrTell(int place)
    {
        var window = m_windows[place];
        if (window.InPassing is not null && (NeedsField || IsInFight) && IsClear && IsAtPlay)
        {
            m_windows.RemoveAt(place);
            window.InPassing();
        }
        else if (!NeedsField && (window.IsResult ? CanOpenResult : CanOpenWindow))
        {
            m_windows.RemoveAt(place);
            m_window = window.Open();
        }
    }

    private void ShowNextBanner()
    {
        var place = m_banners.FindIndex(next => CanShow(next.Banner) && (!IsInFight && !IsAgainstClock || IsAbovePages(next.Banner)));
        if (place < 0)
            return;

        var show = m_banners[place].Show;
        m_banners.RemoveAt(place);
        show();
    }

    private bool IsNewsInView => IsWindowInView || QuestManager.instance.IsRewardOrOfferShown
        || UIManager.instance.IsAnyShown(static frame => !frame.IsWanted && !frame.IsAside && IsPatientQuestion(frame));

    /// <summary>
    /// Nothing keeps the player in a run that has ended. Who has followed a call to the next contest waits for it here: the way home leads out of the queue, and
    /// his friends with him. The result has yet to open for who grows an item, and a repeat is to go on after it.
    /// </summary>
    private static bool IsRunOver(bool isLeftInLobby) => !PartyMatchingManager.instance.IsPartyMatching && !HasUnfinishedWork
        // The result is hidden while he looks at the shop, or at the equipment of a duel's opponent.
        && (isLeftInLobby || UIManager.instance.IsAnyShown(IsRunResult, orHidden: UIManager.instance.PageController.PageCount > 1));

    /// <summary>One after the other, if a message box lies over the window. A quest on offer is accepted, and what asks a question stays.</summary>
    private void CloseLeftOpen()
    {
        var quests = QuestManager.instance;
        var (isNews, isLeftInLobby) = (IsNewsInView, DimensionRaidManager.instance.IsLeftInLobby);
        var isRunOver = IsRunOver(isLeftInLobby);
        PlayerController.TryGetCurrent(out var player);
        // Also what the player has opened himself, and the question whether to leave.
        var holdsUpQuest = (IsTalkWaiting || player.Exists() && player.WaitsForPage) && (!IsAtPlay || IsLeaveAsked) && !IsPlayerDead;
        // What only waits for the end of a fight has its time when it is there.
        var isLeftOpen = isNews || isRunOver || IsSpeaking && (!IsInFight || IsPlayScreenCovered || m_isAnythingAside) || holdsUpQuest;
        // The end of a run stops automatic play. So does the lesson in which the player first enters a dungeon.
        var isAlone = !Input.IsUsed && player.Exists()
            && (HasFallenAlone || player.PlaysByItself || holdsUpQuest && quests.IsStoryLeading || isRunOver && (isLeftInLobby || player.WasAutoPlay));
        HasFallenAlone = isAlone && (HasFallenAlone || IsPlayerDead);
        if (!HasFallenAlone)
            quests.QuestToRetry = null;
        var isUntouched = isLeftOpen && isAlone;

        // The time that a talk took is none in which he could read the offer after it.
        // A page that his quest has opened comes back after each fight, and its minute goes on then.
        if (isLeftOpen || !isAlone || !player!.WaitsForPage)
            m_untouchedTime = isUntouched && isNews == m_isNews ? m_untouchedTime + Clock.UnscaledDelta : 0;
        m_isNews = isNews;
        IsUnanswered &= isAlone && UIManager.instance.IsAnyShown(IsQuestion);
        // A warning, a page with something to take and what he has pressed in are for the player, if he is there.
        var isForPlayer = quests.IsWarningShown || IsWindowInView && (m_window is PageScreen || m_window!.uiFrame.IsWanted);
        // Where enemies come again and again, there is no whole minute without a fight.
        if (m_untouchedTime <= (isNews && !isForPlayer ? ReadingSeconds : AwaySeconds) || IsInFight && !isNews && !holdsUpQuest)
            return;

        m_untouchedTime = 0;
        if (UIManager.instance.IsAnyShown(static frame => !frame.IsAside && IsQuestion(frame)))
            IsUnanswered = true;
        else if (isRunOver && !isNews)
            LeaveRun(isLeftInLobby);
        else if (!EndingBanner.Close() && !quests.AcceptOffer() && !UIManager.instance.GoBackInPopup())
            CloseWindowOrPages();
    }

    private void CloseWindowOrPages()
    {
        if (IsWindowInView)
            m_window!.Close();
        else if (UIManager.instance.PageController.PageCount > 1)
            UIManager.instance.PageController.BackToFirst();
    }

    private static void LeaveRun(bool isInLobby)
    {
        var scenes = SceneManager.instance;
        IndunManager.instance.KeepMenusClosedAtHome();
        if (scenes.IsArenaScene())
            ColosseumManager.instance.ExitColosseum(isByUI: false);
        else if (isInLobby)
            scenes.GoToNextScene(scenes.Sequence.GetLastScene([SceneData.SceneType.Field]));
        else
            scenes.GotoPrevField_DungeonAbort();
    }

    private static bool IsQuestion(UIFrame frame) =>
        frame.UIBase is IHasDeadline { HasDeadline: true } && !IsRunResult(frame) || frame.UIBase is UI_BMessageBox { IsQuestion: true } || IsPatientQuestion(frame);

    /// <summary>Of a run or contest that the player leaves when he likes. All others end by themselves.</summary>
    private static bool IsRunResult(UIFrame frame) => frame.UIBase is UI_GameResult_Dungeon or UI_GameResult_SpecialDungeon or UI_GameResult_EternalSanctum
        or UI_DungeonPartyRaidResultReward or UI_DungeonPartyRaidResultRanking or UI_EternalSanctum_Reward or UI_GuildDungeonResultRanking or UI_GenocideDungeonReward
        or UI_GameResult_BattleArena or UI_Colosseum_Reward;

    private readonly record struct WaitingWindow(Func<UIBase?> Open, bool BelongsHere, Func<bool>? HasPlace, bool IsResult, Action? InPassing = null);
}
