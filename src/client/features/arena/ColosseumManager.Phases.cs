/*
 * Takes the client through the phases that the server names. SetArenaState stores the phase, locks
 * the controls unless a fight is on, lets Begin do the entry work and starts the clock with the
 * length that Begin returns. EachFrame then reads that clock for the play time, the countdown and
 * the delayed round result. None of this has effect until the current controller holds a rule.
 * During ARENA_ENTER a coroutine waits for the fighters and reports to the server.
 */
using System.Collections;
using Engine;
using static FIELD_STATE;

// The phases of a match, as the server goes through them.
public sealed partial class ColosseumManager
{
    /// <summary>
    /// SlowMotion is a time scale, a tenth of normal speed. ResultDelay is compared with the
    /// elapsed seconds of ARENA_END.
    /// </summary>
    private const float SlowMotion = 0.1f, ResultDelay = 2;

    private readonly PhaseClock m_Clock = new();

    public FIELD_STATE CurrentFieldState { get; private set; } = IDLE;

    public float RemainSeconds => m_Clock.Remaining;
    public float ElapsedSeconds => m_Clock.Elapsed;

    public bool IsPlaying => CurrentFieldState is ARENA_PLAY or ARENA_PLAY_OVERTIME;
    public bool IsMovieScene => CurrentFieldState is ARENA_ENTER_SCENE or ARENA_AWARDS;

    /// <summary>Only the result is left to see.</summary>
    public bool IsDecided => CurrentFieldState is ARENA_AWARDS or ARENA_LEAVE;

    /// <summary>The server says so at each change, and again to whoever comes back.</summary>
    public void SetArenaState(FIELD_STATE state, float remainSec)
    {
        // Without a rule there are no phase lengths, so the old phase stays. The local controller
        // is still needed below after ExitColosseum has cleared the property.
        if (CurrentModeController is not { RuleData: { } rule } controller)
            return;

        var previous = CurrentFieldState;
        CurrentFieldState = state;
        if (!IsPlaying)
        {
            m_Commands.Lock();
            CommandLock.StandStill();
        }
        // Has to come before Begin, which slows the time again for ARENA_END.
        Clock.Scale = 1;
        // Begin runs first, as an argument, so the clock that ResetMatch sets to zero in
        // ARENA_ENTER gets its real length afterwards.
        m_Clock.Start(Begin(state, previous, controller, rule), remainSec);
        // A repeated phase goes through Begin again, but the controller hears only of a change.
        if (state != previous)
            controller.OnStateChanged(previous, state);
    }

    /// <summary>Asks for the round to begin when everybody is here and dressed.</summary>
    public void StartWaitUntilFullLoading()
    {
        if (CurrentFieldState == ARENA_ENTER)
            UIManager.instance.GetOrNew<UI_Colosseum_Waiting>();
        StartRoutine(CoWaitUntilFullLoading());
    }

    /// <summary>All skills are ready at the beginning of a round.</summary>
    public void InitializePlayerHpAndSkill(ArenaCharHp[] actorHpArr)
    {
        const float Everything = 999;
        foreach (var fighter in actorHpArr)
        {
            // A fighter without an actor or a skill controller is passed over, and his health is
            // not set either.
            if (ActorManager.instance.Get((uint)fighter.actorId) is var actor && actor.Exists() && actor.Controllers?.ActiveSkillController is { } skills)
            {
                skills.UpdateCoolTime(Everything);
                actor.LivingData.Health.Value = fighter.currentHp;
            }
        }
    }

    protected override void EachFrame()
    {
        if (CurrentModeController is not { RuleData: not null, IsControllableScene: true } controller)
            return;

        if (!m_Clock.Advance())
            return;

        // In ARENA_END the result is tried again at each advance from 2 seconds on.
        // ShowRoundResult ignores the call while no new result is waiting.
        if (IsPlaying)
            MapAnnounceTable.instance.OnColosseumTimeChanged(m_Clock.WholeSeconds, (int)ElapsedSeconds);
        else if (CurrentFieldState == ARENA_READY)
            controller.ShowCountDownUI();
        else if (CurrentFieldState == ARENA_END && ElapsedSeconds >= ResultDelay)
            ShowRoundResult(controller);
    }

    /// <summary>
    /// The scale is static, so a manager destroyed in ARENA_END would leave the slow motion behind.
    /// </summary>
    protected override void WhenDestroyed() => Clock.Scale = 1;

    /// <returns>The length of the phase.</returns>
    private int Begin(FIELD_STATE state, FIELD_STATE previous, ArenaModeController controller, ArenaRuleData rule)
    {
        if (state is not (ARENA_ENTER or ARENA_END or ARENA_AWARDS or ARENA_LEAVE))
            controller.CloseEnterReadyUI();
        if (state != ARENA_ENTER)
            UIManager.instance.Delete<UI_Colosseum_Waiting>();
        switch (state)
        {
            case ARENA_ENTER:
                ResetMatch();
                return rule.EnterStateTime;
            case ARENA_ENTER_SCENE:
                controller.ShowStartMovie(PlayerTeam);
                return rule.EnterSceneStateTime;
            case ARENA_READY:
                // After a hitch the film would run on into the fight.
                MovieSceneManager.instance.ForceSkipMovieSceneEvent();
                // Score counts one round, while RoundScore runs on until ResetMatch. Clearing the
                // flag lets SetScoreInfo announce the total once more.
                System.Array.Clear(Score);
                m_IsFirstKillMessage = false;
                FieldManager.instance.ClearTracing(false);
                UserDataStorage.BattleInfo.ResetRevivePenalty();
                return rule.PlayReadyStateTime;
            case ARENA_PLAY:
                // ARENA_PLAY sent again has itself as the previous phase and stays silent.
                if (previous == ARENA_READY)
                    MapAnnounceTable.instance.OnColosseumRoundStart();
                UnlockButtons();
                return rule.PlayStateTime;
            case ARENA_PLAY_OVERTIME:
                MapAnnounceTable.instance.OnColosseumOvertimeStart();
                UnlockButtons();
                return rule.PlayOvertimeStateTime;
            case ARENA_END:
                EndRound(previous, controller);
                return rule.PlayEndStateTime;
            case ARENA_AWARDS:
                BeginAwards(controller);
                return rule.AwardsStateTime;
            // Must stand before the plain ARENA_LEAVE case, which could exit while the film still
            // runs.
            case ARENA_LEAVE when previous == ARENA_AWARDS && !m_EndingMovieCompleted && MovieSceneManager.instance.IsPlaying:
                // On a slow machine the film takes longer than its phase. The result comes after it, and leads out.
                MovieSceneManager.instance.ForceSkipMovieSceneEvent();
                break;
            case ARENA_LEAVE when controller.CanExitArena:
                ExitColosseum(isByUI: false);
                break;
        }
        return 0;
    }

    private void EndRound(FIELD_STATE previous, ArenaModeController controller)
    {
        controller.CloseCountDownUI();
        UIManager.instance.PageController.BackToFirst();
        CommandLock.DropTargets();
        if (PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var revival))
            revival.OnClickReviveNear();
        // Needs the scores of the round just ended, which ARENA_READY clears later. After overtime
        // 3 to 2 is announced, 2 to 2 is not.
        if (previous == ARENA_PLAY_OVERTIME && Score[0] != Score[1])
            MapAnnounceTable.instance.OnColosseumOvertimeWin();
        MapAnnounceTable.instance.OnColosseumRoundEnd();
        UI_SystemMessage.ClearQueue();
        Clock.Scale = SlowMotion;
    }

    private void BeginAwards(ArenaModeController controller)
    {
        controller.CloseScoreUI();
        CommandLock.DropTargets();
        // Removing first keeps a single subscription when ARENA_AWARDS is repeated. It is made
        // before the film starts, so that an early end is not missed.
        MovieSceneManager.instance.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
        MovieSceneManager.instance.OnMovieSceneComplete.Add(OnEndingMovieComplete);
        controller.ShowEndMovie(m_LastWinRealm, PlayerTeam);
        // Without a film nobody would tell of its end.
        if (!MovieSceneManager.instance.IsPlaying)
            OnEndingMovieComplete(0);
    }

    private IEnumerator CoWaitUntilFullLoading()
    {
        // Looks once a frame, and gives up without an answer when the phase changes or the
        // controller goes.
        while (CurrentFieldState == ARENA_ENTER && CurrentModeController is { RuleData: { } rule })
        {
            // The table's number goes before the controller's. With 3 per side, lists of 3 and 2
            // keep waiting, while 3 and 3 go on to the loading check.
            var perSide = PartyRuleDataTable.instance.Get(rule.MapIndex)?.StartUserNum ?? CurrentModeController.PlayerCountPerTeam;
            if (System.Array.TrueForAll(PlayerCharacterList, side => side.Length == perSide) && IsAllPlayerLoaded())
            {
                NetworkManager.instance.SendToGameServer(new CS_ArenaColosseumResponseReadyEnterScene());
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>
    /// All is true for empty lists, so the answer means something only after the caller has
    /// compared the sizes.
    /// </summary>
    private bool IsAllPlayerLoaded() => !CharacterManager.instance.IsAsyncLoading &&
        PlayerCharacterList.SelectMany(static side => side).All(static fighter => CharacterManager.instance.GetCharacterObject(fighter.CharNo) is var found && found.Exists() && found.m_loadedParts);
}
