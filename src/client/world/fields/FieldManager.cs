using Engine;
using SceneType = SceneData.SceneType;

/// <summary>What the client knows about the field, town or instance that the player stands in.</summary>
public sealed partial class FieldManager : SingletonBehaviour<FieldManager>
{
    private readonly SimpleCoroutine m_Coroutine = new();

    /// <summary>The player was on patrol when the connection was lost.</summary>
    private bool m_DisconnectPatrol;

    /// <summary>The field where he was on patrol until he was led to a fight, or left for a contest; 0 for none.</summary>
    private int m_PatrolAside;

    public PartyRaidController PartyRaidController { get; } = new();
    public GuildDungeonController GuildDungeonController { get; } = new();

    /// <summary>Idle from each load until the server has told.</summary>
    public FIELD_STATE CurrentFieldState { get; private set; } = FIELD_STATE.IDLE;

    /// <summary>With the old state, the new one and the seconds that it lasts.</summary>
    public XAction<FIELD_STATE, FIELD_STATE, float> OnFieldStateChanged { get; } = new();
    public XAction<FIELD_STATE> OnDungeonStateChanged { get; } = new();

    /// <summary>With whether it is paused, and the seconds played.</summary>
    public XAction<bool, float> OnDungeonPausedEvent { get; } = new();

    public void SetFieldState(FIELD_STATE state, float remainSec)
    {
        if (state != FIELD_STATE.NORMAL || CurrentFieldState == state)
            return;

        OnFieldStateChanged.Do(CurrentFieldState, state, remainSec);
        CurrentFieldState = state;
        OnFieldBossActive();
    }

    public void SetDungeonState(FIELD_STATE state)
    {
        ChangeDungeonState(state);
        if (QuestManager.instance.AutoRepeat is var repeat and (QuestManager.AutoRepeatState.normalDungeon or QuestManager.AutoRepeatState.eliteDungeon))
            UI_RepeatDungeonIndicator.Show(repeat);
    }

    public void SetPartyRaidDungeonState(FIELD_STATE state, float remainSec)
    {
        ChangeDungeonState(state);
        PartyRaidController.UpdateFieldState(state, remainSec);
    }

    public void SetGuildDungeonState(FIELD_STATE state, float remainSec)
    {
        ChangeDungeonState(state);
        GuildDungeonController.UpdateFieldState(state, remainSec);
    }

    public void SetTownState(FIELD_STATE state, float remainSec) => CurrentFieldState = state;

    public void DungeonPaused(bool paused, float playingTime) => OnDungeonPausedEvent.Do(paused, playingTime);

    public void Clear()
    {
        SetPatrolAside();
        ClearTracing(forceClear: true);
        ClearInfiltrationInfo();
    }

    public void OnLevelWasLoaded_FromSceneManager()
    {
        StopRoutines();
        m_Coroutine.StopAllCoroutine();
        ResetFieldBoss();
        (CurrentFieldState, m_DisconnectPatrol) = (FIELD_STATE.IDLE, false);
        ResetRunControllers();
    }

    public void OnSceneLoaded(SceneData scene)
    {
        OnFieldBossSceneLoaded(scene);
        UserDataStorage.PatrolPathInformation.LoadPatrolPathFromFile(scene);
        GoOnWithPatrol();
    }

    public void GameServerDisconnect() => m_DisconnectPatrol |= IsPatrol();

    public void OnReconnectSuccess()
    {
        if (m_DisconnectPatrol)
            StartTracingPatrol();
        m_DisconnectPatrol = false;

        // Had the countdown or a cut-scene ended meanwhile, the server would wait for it without end.
        if (IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState && !MovieSceneManager.instance.IsMovieSceneMode)
            PacketFlow_Indun.CS_IndunPlayPause(false);
    }

    public void SetPatrolAside()
    {
        if (IsPatrol())
            m_PatrolAside = SceneManager.instance.CurrentScene?.SceneID ?? 0;
    }

    /// <summary>The player has chosen something else since then.</summary>
    public void ForgetPatrol() => m_PatrolAside = 0;

    /// <summary>After whatever took its place, unless he is on another way by now.</summary>
    public void GoOnWithPatrol()
    {
        // In a contest it waits for the way back, and for the end of a conflict.
        if (!SceneManager.instance.IsInOwnField || ConflictManager.instance.UseAutoConflictChase)
            return;

        if (m_PatrolAside != 0 && m_PatrolAside == SceneManager.instance.CurrentScene?.SceneID && !IsTracing)
            StartTracingPatrol();
        ForgetPatrol();
    }

    /// <summary>Puts the player back on the automatic play that the content has by default.</summary>
    public void SetPlayerAuto()
    {
        var battle = UserDataStorage.BattleInfo;
        if (!SceneManager.instance.IsBattleScene() || !PlayerController.TryGetCurrent(out var controller))
            return;

        if (!controller.IsAutoBattle && battle.PlayType.Value != battle.GetPrimaryPlayType())
            battle.SetToPrimaryPlayType();
        // A quest or a patrol is no fight that ends: he hunts on after it, also if a fight had led him before.
        battle.WasPlayedByHand = false;
    }

    public void RefreshPlayerTopGaugeUI()
    {
        if (PlayerController.TryGetCurrent(out var controller))
            controller.UpdateTopGaugeUI();
    }

    protected override void WhenStarted()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect += OnReconnectSuccess;
    }

    protected override void EachFrame()
    {
        m_Coroutine.Update();
        UpdateFieldBoss();
    }

    protected override void WhenDestroyed()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect -= OnReconnectSuccess;
        if (FieldBoss.Exists())
            FieldBoss = null;
    }

    private void ChangeDungeonState(FIELD_STATE state)
    {
        if (CurrentFieldState == state)
            return;

        CurrentFieldState = state;
        OnDungeonStateChanged.Do(state);
    }

    private void ResetRunControllers()
    {
        if (!SceneManager.instance.IsDimensionRaidScene())
            DimensionRaidManager.instance.Clear();
        switch (SceneManager.instance.GetSceneType())
        {
            case SceneType.DungeonPartyRaid or SceneType.EternalSanctum_Guild or SceneType.DimensionRaid:
                PartyRaidController.UpdateFieldState(FIELD_STATE.IDLE, 0);
                PartyRaidController.ClearPartyRaidMemberList();
                PartyRaidController.ResultInfo.Clear();
                PartyRaidController.ReviveInfo.ReviveCount = 0;
                break;
            case SceneType.GuildDungeon:
                GuildDungeonController.UpdateFieldState(FIELD_STATE.IDLE, 0);
                GuildDungeonController.ClearPartyRaidMemberList();
                GuildDungeonController.ResultInfo.Clear();
                GuildDungeonController.ReviveInfo.ReviveCount = 0;
                break;
            default:
                PartyRaidController.ReleaseTickEvent();
                GuildDungeonController.ReleaseTickEvent();
                break;
        }
    }
}
