/*
 * Runs a party raid or a guild's tower as a state machine that is fed by the server's reports.
 * UpdateFieldState notes when the phase should end, calls Enter if the phase is new, and then
 * refreshes the views and the player's lock. During the fight Tick runs once a second: it feeds
 * the idle watchdog and asks the server again when a phase is overdue. The ending starts when the
 * finish phase meets a result in ResultInfo. Call ReleaseTickEvent on leaving, or the tick and the
 * lock outlive the run.
 */
using Engine;
using static FIELD_STATE;

/// <summary>Follows one run of a party raid, or of a guild's tower: its phases, its members and its result. The ending is in the other part.</summary>
public partial class PartyRaidController
{
    /// <summary>How long a phase may be overdue before the server is asked.</summary>
    private const float SecondsOverdue = 3;

    private readonly CommandLock m_Commands = new();
    private readonly ForceStartQuestWatchdog m_Watchdog = new();
    /// <summary>
    /// Both are moments on Clock.UnscaledTime, not durations.
    /// </summary>
    private float m_ExpiredTime, m_ReadyCutsceneStartTime;

    /// <summary>
    /// Enter sets it with the work of a phase; Tick and ReleaseTickEvent set it without.
    /// </summary>
    public FIELD_STATE FieldState { get; private set; }
    /// <summary>
    /// As last reported; it does not run down between reports.
    /// </summary>
    public float CurrentFieldStateRemainSeconds { get; private set; }

    /// <summary>The countdown is over.</summary>
    public bool IsStarted { get; private set; }

    /// <summary>The rules of the raid that is matched for or played. The tower's have no raid's.</summary>
    public IndunRulePartyRaidDataPair? DataSource { get; set; }

    /// <summary>The dimension raid's are here too.</summary>
    public RaidMembers Members { get; } = new();

    /// <summary>
    /// Cleared in place between runs, so a reference to it stays valid.
    /// </summary>
    public ResultInformation ResultInfo { get; } = new();
    public ReviveInformation ReviveInfo { get; } = new();

    public bool IsPlaying => FieldState == PARTY_RAID_PLAY;

    protected virtual UI_PlayButtonSystem? PlayButtons => UIPage_InGameDungeonPartyRaid.UICollection.PlayButtonSystem;

    /// <summary>How long the fight may last.</summary>
    protected virtual int? TimeLimitSec => DataSource?.PartyRaidData?.TimeLimitSec;

    /// <summary>For which the player stays locked after the last news before the fight, though it may have begun.</summary>
    protected virtual int SecondsOfCountdown => 0;

    private static UIManager Screens => UIManager.instance;
    private static SceneManager Scenes => SceneManager.instance;
    private static CharacterObject? Player => CharacterManager.instance.Player;

    /// <summary>
    /// With 10 seconds left reported at 100, the phase expires at 110 and is overdue after 113.
    /// </summary>
    private bool IsOverdue => Clock.UnscaledTime - m_ExpiredTime > SecondsOverdue;

    /// <summary>The server says so at each change, and each second of the fight.</summary>
    public virtual void UpdateFieldState(FIELD_STATE state, float remainSeconds)
    {
        // Translated first, as everything below compares raid states.
        state = PacketFlow_EternalSanctum.TowerState_To_RaidState(state);
        (CurrentFieldStateRemainSeconds, m_ExpiredTime) = (remainSeconds, Clock.UnscaledTime + remainSeconds);
        // A repeated state must not enter again, or each report of the fight would wipe the
        // members and the result. It comes before the views and the lock, which read the new
        // FieldState.
        if (state != FieldState)
            Enter(state);
        UpdateViews();
        UpdatePlayerLock();
    }

    public PartyRaidMemberInformation? GetPartyRaidMemberInfo(long characterNumber) => Members.Get(characterNumber);

    public void ClearPartyRaidMemberList() => Members.Clear();

    public void UpdatePartyRaidMemberList(PartyRaidPlayerData[] players)
    {
        // Nobody is removed here, so who has left stays listed until the next clear.
        foreach (var player in players)
            Members.Add((long)player.charNo, player.isSupport);
    }

    public void UpdatePartyScore(PartyRaidPlayerData[] players)
    {
        // Listing everybody first is what makes the lookup below certain to find an entry.
        UpdatePartyRaidMemberList(players);
        foreach (var player in players)
        {
            // The figures replace the old ones, so the server has to send totals and not
            // increases.
            var figures = Members.Get((long)player.charNo)!.RaidRankingInfo;
            (figures.AttackDamageAmount, figures.AttackedDamageAmount, figures.HealAmount) = (player.attackDamageAmount, player.attackedDamageAmount, player.healAmount);
            (figures.DeathCount, figures.Score) = (player.deathCount, player.score);
        }
        // Ranked after the loop, since shares and places need all the scores. 300, 100 and 100
        // give the places 0, 1 and 1 and the shares 0.6, 0.2 and 0.2.
        Members.Rank();
    }

    /// <summary>A join was answered.</summary>
    public void ResetCountDown() => IsStarted = false;

    public void ShowCamButton(bool visible)
    {
        if (PacketFlow.TryGetScreen<UI_PlayButtonSystem>(out var buttons))
            buttons.CamButtonContainer.Active = visible;
    }

    /// <summary>The player is somewhere else now.</summary>
    public void ReleaseTickEvent()
    {
        StopWatching();
        m_Commands.Unlock();
        // Set directly, so no phase is entered; the first report of the next run then counts as a
        // change.
        FieldState = IDLE;
    }

    private void Enter(FIELD_STATE state)
    {
        // Kept because the fight has to know which phase it followed.
        var previous = FieldState;
        FieldState = state;
        switch (state)
        {
            case PARTY_RAID_ENTER_SCENE:
                ResetRun();
                // The raid's own data goes before the general rule. A 0 in it is kept, as only
                // null falls through, and means no film.
                PlayMovieScene(DataSource?.PartyRaidData?.CutsceneStart ?? DataSource?.RuleData?.CutsceneStart ?? 0, MovieSceneManager.PlayMode.StopAndPlay, null);
                break;
            case PARTY_RAID_READY:
                ResetRun();
                PlayMovieScene(DataSource?.PartyRaidData?.Cutscene321 ?? DataSource?.RuleData?.Cutscene321 ?? 0, MovieSceneManager.PlayMode.SkipAndPlay, _ => IsStarted = true);
                break;
            case PARTY_RAID_PLAY:
                // Who comes into the fight from any phase but the countdown, as after a reconnect,
                // has nothing to wait for. After the countdown, its callback sets the flag.
                IsStarted |= previous != PARTY_RAID_READY;
                ResetRun();
                // Unsubscribes first, so that Tick can't be attached twice and count each second
                // double.
                StopWatching();
                TickingManager.Tick_1Sec += Tick;
                m_Watchdog.Start();
                CharacterManager.instance.ItemBuffNotify();
                break;
            // Without a result just FieldState changes and Tick keeps running, which then fetches
            // what is missing.
            case PARTY_RAID_FINISH when ResultInfo.RaidResult != PartyRaidResult.NONE:
                StopWatching();
                Screens.PageController.BackToFirst();
                QuestManager.instance.Pause(QuestManager.QuestLockType.RaidComplete);
                FieldManager.instance.StartRoutine(CoPlayEnding(ResultInfo.RaidResult));
                break;
        }
    }

    /// <summary>
    /// Also runs at the start of the fight, because a player who rejoins may have skipped the
    /// earlier phases. A result stored before that is lost.
    /// </summary>
    private void ResetRun()
    {
        Members.Clear();
        ResultInfo.Clear();
        ReviveInfo.ReviveCount = 0;
        Screens.PageController.BackToFirst();
    }

    /// <summary>
    /// May be called at any time: removing a handler that is not attached does nothing.
    /// </summary>
    private void StopWatching()
    {
        TickingManager.Tick_1Sec -= Tick;
        m_Watchdog.Stop();
    }

    /// <summary>Makes good for messages that were lost.</summary>
    private void Tick()
    {
        if (FieldState == PARTY_RAID_PLAY)
            m_Watchdog.Count(1);
        if (!IsOverdue)
            return;

        var hasResult = ResultInfo.RaidResult != PartyRaidResult.NONE;
        // Steps back without entering a phase, so that the next finish report is a change again
        // and can start the ending. The result is asked for from the next tick on.
        if (FieldState == PARTY_RAID_FINISH && !hasResult)
            FieldState = PARTY_RAID_REWARD;
        else if (FieldState is PARTY_RAID_PLAY or PARTY_RAID_REWARD)
            Ask(hasResult);
    }

    /// <summary>
    /// Asks for whichever half is missing: the phase if the result is known, otherwise the result.
    /// It repeats every second until a report sets a new expiry.
    /// </summary>
    protected virtual void Ask(bool hasResult)
    {
        if (Scenes.IsDungeonPartyRaidScene())
        {
            if (hasResult)
                PacketFlow_Party.CS_PartyRaidFieldStateRequest();
            else
                PacketFlow_Party.CS_PartyRaidResultRequest();
        }
        else if (Scenes.IsEternalSanctumGuildScene())
        {
            if (hasResult)
                PacketFlow_EternalSanctum.CS_IndunTowerFieldStateRequest();
            else
                PacketFlow_EternalSanctum.CS_IndunTowerResultRequest();
        }
    }

    private void UpdateViews()
    {
        var isPlaying = FieldState == PARTY_RAID_PLAY;
        var panel = QuestManager.instance.UIQuestPartyList;
        // Reports come every second, so the check for a running load keeps them from starting a
        // second one.
        if (panel.Exists())
            UpdateTimer(panel, isPlaying);
        else if (isPlaying && !Screens.IsNewAsyncInProgress<UI_QuestPartyList>())
            QuestManager.instance.LoadUIForBattleScene();

        PlayButtons.ShowIf(isPlaying);
    }

    /// <summary>A cut-scene over the first seconds hides the panel, and keeps it hidden.</summary>
    private void UpdateTimer(UI_QuestPartyList panel, bool isPlaying)
    {
        const float FirstSeconds = 5;
        var timer = panel.UIDailyDungeonWave;
        // The raid's limit, else the rule's, else 0.
        var length = TimeLimitSec ?? DataSource?.RuleData?.ClearTimeMax ?? 0;
        // With a limit of 300 and 298 left, 2 seconds have passed and a running film leaves the
        // panel alone; with 294 left it is 6, and the panel is shown despite the film.
        if (!isPlaying || !MovieSceneManager.instance.IsMovieSceneMode || length - CurrentFieldStateRemainSeconds > FirstSeconds)
        {
            if (isPlaying)
                panel.Owner.Active = true;
            timer.ShowIf(isPlaying);
        }
        // Updated even while hidden, so the time is right when the timer appears.
        timer.UpdateExpiredTime(CurrentFieldStateRemainSeconds);
    }

    private void UpdatePlayerLock()
    {
        switch (FieldState)
        {
            case PARTY_RAID_PLAY:
                // Measured from the last report before the fight. If a derived raid sets 3 and
                // that report came at 100, the first report from 103 on unlocks.
                if (Clock.UnscaledTime >= m_ReadyCutsceneStartTime + SecondsOfCountdown)
                    m_Commands.Unlock();
                break;
            case PARTY_RAID_REWARD or PARTY_RAID_FINISH:
                // Input stays open here, unlike in the phases before the fight.
                m_Commands.Lock(leavesInput: true);
                if (FieldState == PARTY_RAID_FINISH && ResultInfo.RaidResult == PartyRaidResult.FAILED_TIME_OUT)
                    CommandLock.StandStill();
                break;
            default:
                // Renewed by every report in these phases, so it ends up holding the time of the
                // last one.
                m_ReadyCutsceneStartTime = Clock.UnscaledTime;
                m_Commands.Lock();
                CommandLock.StandStill();
                break;
        }
    }

    /// <returns>Whether its end will be told.</returns>
    private static bool PlayMovieScene(int eventIndex, MovieSceneManager.PlayMode mode, Action<int>? onComplete) =>
        eventIndex != 0 && MovieSceneManager.instance.PlayMoveScene(eventIndex, mode, onComplete);

    public sealed class ResultInformation
    {
        public int PlaySeconds { get; set; }
        public PartyRaidResult RaidResult { get; set; }

        /// <summary>In per cent.</summary>
        public byte Rating { get; set; }
        public RewardResultData? Reward { get; set; }

        /// <summary>
        /// NONE is what the other methods read as no result yet, so it must be reset with the rest.
        /// </summary>
        public void Clear() => (PlaySeconds, RaidResult, Rating, Reward) = (0, PartyRaidResult.NONE, 0, null);

        /// <summary>
        /// 125 seconds give 02:05. Minutes do not roll over into hours: 3725 give 62:05.
        /// </summary>
        public string GetPlayTimeString() => $"{PlaySeconds / 60:00}:{PlaySeconds % 60:00}";
    }
}
