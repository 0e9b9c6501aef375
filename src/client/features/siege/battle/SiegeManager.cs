using System.Collections;
using Engine;
using static FIELD_STATE;

/// <summary>
/// A siege on the client: the way in and out, and its phases as the server goes through them. The other parts follow the guilds, what
/// stands on the field, and the player's own steps.
/// </summary>
public sealed partial class SiegeManager : Singleton<SiegeManager>
{
    private readonly CommandLock m_Commands = new();

    /// <summary>The player is on the siege's host.</summary>
    private bool m_IsConnectedSiegeField;

    public SiegeRuleData? CurrentSiegeRuleData { get; private set; }
    public SiegeMapRuleData? CurrentSiegeMapRuleData { get; private set; }
    public FIELD_STATE CurrentSiegeState { get; private set; } = NORMAL;
    public RemainTime CurrentSiegeStateRemainTime { get; private set; }

    public XAction<FIELD_STATE> OnSiegeStateChanagedCallback { get; } = new();

    /// <summary>Also for a refusal: the player has left his field for the siege by then.</summary>
    public void OnSiegeWarJoinReceived(SC_SiegeWarJoin reply)
    {
        var entry = reply.clientHostEntryInfo;
        if (!IsAccepted(reply.result))
            return;

        CurrentSiegeRuleData = SiegeRuleDataTable.instance.GetData(reply.siegeRuleIndex);
        // The map rule needs both the siege rule and the map number, and the methods that ask for
        // the core, the camps or the movies read it. If either row is missing, the join is refused
        // even though the server accepted it.
        CurrentSiegeMapRuleData = CurrentSiegeRuleData is null ? null : SiegeMapRuleDataTable.instance.GetData(reply.siegeRuleIndex, (int)entry.mapIndex);
        if (CurrentSiegeMapRuleData is null)
        {
            HostEntry.Refuse(TextEnum.MSG_FAIL_ENTER_MAP.Text(), Clear);
            return;
        }

        // Before the map loads, which makes the objects that it watches.
        StartHpAlertCheck(SiegeObjectHpAlertData.GetData(reply.siegeRuleIndex, (int)entry.mapIndex));
        // Before Load, so that both callbacks are handed over when the loading begins.
        HostEntry.Await(entry, OnSiegeSceneLoaded, Clear);
        Load(entry);
    }

    public void OnSiegeVisitFieldJoinReceived(SC_JoinSiegeVisitField reply)
    {
        if (!IsAccepted(reply.result))
            return;
        // A visit does not set m_IsConnectedSiegeField, so ExitSiege takes the visitor to his last
        // field by its scene and not through GoToPrevField.
        HostEntry.Await(reply.clientHostEntryInfo, SendInvokedMapEvents, Clear);
        Load(reply.clientHostEntryInfo);
    }

    public void SetFieldState(FIELD_STATE state, float remainTime)
    {
        // The time is taken over even if the state is the same, while a phase is entered only on a
        // change: a repeated SIEGE_WAR_CUTSCENE does not play the intro again.
        CurrentSiegeStateRemainTime = remainTime;
        if (state != CurrentSiegeState)
            OnSiegeStateChanged(state);
    }

    public void SiegeWarPlayResult(SC_SiegeWarPlayResult packet)
    {
        // Nobody's castle that has held out has no winner, and an empty place has no guild either.
        var isTaken = packet.winGuildNo != 0 && GetSiegePlayPartyType(packet.winGuildNo) is not (SiegePlayParty.INVALID or SiegePlayParty.DEFENSE);
        if (!isTaken)
        {
            ShowResult();
            return;
        }

        m_Commands.Lock();
        MovieSceneManager.instance.PlayMoveScene(CurrentSiegeMapRuleData?.AttackWinMovieScene ?? 0, MovieSceneManager.PlayMode.StopAndPlay, _ =>
        {
            m_Commands.Lock();
            ShowResult();
        }, ignoreCheckPlayed: true);

        void ShowResult()
        {
            UIManager.instance.GetOrNew<UI_SiegeResult>().SiegeWarPlayResult(packet);
            if (PacketFlow.TryGetScreen<UI_SiegeGaugeOccupation>(out var occupation))
                occupation.OnSiegeCoreOccupationCanceled();
        }
    }

    public void ExitSiege(bool openSiegePage)
    {
        if (SceneManager.instance.CheckPlayerBattleMode())
            return;

        // Read before Clear, which resets the flag.
        var isConnected = m_IsConnectedSiegeField;
        InputManager.instance.Unlock();
        Clear();
        if (isConnected)
            SceneManager.instance.GoToPrevField();
        else
            GameApp.LoadFieldBySceneID(SceneManager.instance.Sequence.GetLastField()?.SceneID ?? 0, E_FIELD_JOIN_TYPE.REALM);
    }

    /// <summary>Forgets the siege.</summary>
    public void Clear()
    {
        // Also runs when an entry fails halfway, so each step has to cope with things that were
        // never started.
        m_IsConnectedSiegeField = false;
        StopAutoSiegeChase();
        StopWatchingField();
        ClearHpAlertCheck();
        m_Commands.Unlock();
        (CurrentSiegeState, CurrentSiegeRuleData, CurrentSiegeMapRuleData) = (NORMAL, null, null);
        ClearGuilds();
        ClearAreas();
        // The state was put back to NORMAL without OnSiegeStateChanged, so the listeners are
        // dropped without hearing of it.
        OnSiegeStateChanagedCallback.Clear();
    }

    private static void SendInvokedMapEvents()
    {
        if (SceneManager.instance.CurrentScene is { } scene)
            MapEventManager.instance.Send_AllInvokedMapEvents(scene);
    }

    private bool IsAccepted(E_RESULT result)
    {
        if (result == E_RESULT.SUCCESSED)
            return true;
        // The refusal is dealt with here, with Clear handed along, so a caller only has to return.
        HostEntry.Refuse(HostEntry.ReasonOf(result, TextEnum.GUILDWAR_MSG_12), Clear);
        return false;
    }

    /// <summary>A move that asked for the join loads the map by itself.</summary>
    private static void Load(ClientHostEntryInfo entry)
    {
        ClientLoading.ReadyFadeOut = true;
        if (!ClientLoading.IsLoading)
            SceneManager.instance.LoadScene((int)entry.mapIndex);
    }

    private void OnSiegeSceneLoaded()
    {
        m_IsConnectedSiegeField = true;
        SceneManager.instance.ReturnCampAreaServerIndex = 1;
        PacketFlow.OnLeaveFieldComplete += () => m_IsConnectedSiegeField = false;
        // Marks those already on the field; from WatchField on, newcomers are marked as they are
        // created.
        InitialCommanderEffect();
        WatchField();
        SendInvokedMapEvents();
    }

    private void OnSiegeStateChanged(FIELD_STATE state)
    {
        // Set before the switch, because the routine started below goes on only while this is
        // SIEGE_WAR_PLAYING.
        CurrentSiegeState = state;
        switch (state)
        {
            case SIEGE_WAR_FINISH:
                m_Commands.Lock();
                CommandLock.StandStill();
                break;
            case SIEGE_WAR_PLAYING:
                m_Commands.Unlock();
                UIManager.instance.GetOrNew<UI_SiegeResult>().ShowStartEffect();
                MapAnnounceTable.instance.OnSiegeStart();
                OnPlayerIsInSiegeRadarArea.DoEach(CurrentSiegeRadarArea);
                CharacterManager.instance.StartRoutine(DirectStandIns());
                break;
            case SIEGE_WAR_CUTSCENE:
                m_Commands.Lock();
                CommandLock.StandStill();
                MovieSceneManager.instance.PlayMoveScene(
                    CurrentSiegeMapRuleData?.IntroMovieScene ?? 0, MovieSceneManager.PlayMode.StopAndPlay, OnIntroMovieSceneCompleted, ignoreCheckPlayed: true);
                break;
        }
        OnSiegeStateChanagedCallback.DoEach(state);
    }

    private IEnumerator DirectStandIns()
    {
        // The routine ends by itself at the first check that finds another state or another map
        // rule, so nobody has to stop it.
        for (var rule = CurrentSiegeMapRuleData; rule is not null && rule == CurrentSiegeMapRuleData && CurrentSiegeState == SIEGE_WAR_PLAYING;)
        {
            SiegeStandIns.Direct(rule);
            yield return Wait.Seconds(1);
        }
    }

    private void OnIntroMovieSceneCompleted(int eventIndex)
    {
        // The movie may end after the phase has moved on. If the siege is already finished, the
        // lock set by SIEGE_WAR_FINISH must stay.
        if (CurrentSiegeState is SIEGE_WAR_CUTSCENE or SIEGE_WAR_PLAYING)
            m_Commands.Unlock();
    }
}
