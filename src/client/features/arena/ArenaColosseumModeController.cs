/*
 * Supplies what is particular to the colosseum within ArenaModeController: the fixed traits of the
 * mode, the wiring of its lobby, and its screens. As the field state advances, OnStateChanged
 * brings up the gauge and later the radar and the party list. Results and targeting counts arrive
 * through setter methods, stay in two properties for the screens to read, and are dropped by
 * Initialize. Pings and wave alarms go straight to the radar and are lost when it is not there.
 */
using System.Numerics;
using Engine;
using static FIELD_STATE;

/// <summary>The colosseum: two teams, in rounds.</summary>
public sealed class ArenaColosseumModeController : ArenaModeController
{
    public override E_ARENA_TYPE ArenaType => E_ARENA_TYPE.COLOSSEUM;
    public override string ArenaTypeString => TextEnum.OfferWallHandler_10000081.Text();
    public override PartyMatchingManager.PartyMatchTypes MatchType => PartyMatchingManager.PartyMatchTypes.ArenaColosseum;
    public override TextEnum ReplaceMatchingText => TextEnum.MESSAGE_PartyMatchingManager_01;
    public override int PlayerCountPerTeam => 4;
    public override bool IsControllableScene => SceneManager.instance.IsArenaColosseumScene();
    /// <summary>
    /// The player can't leave as long as the reward screen is found.
    /// </summary>
    public override bool CanExitArena => !PacketFlow.TryGetScreen<UI_Colosseum_Reward>(out _);
    public override bool AnnouncesTotalScore => true;

    /// <summary>Everybody's figures, once they were asked for after a match.</summary>
    public ArenaColosseumCharPlayResult[]? CharPlayResults { get; private set; }

    /// <summary>How many aim at whom.</summary>
    public ArenaColosseumTargetingCount[]? TargetingCount { get; private set; }

    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;
    protected override TextEnum ScorePenaltyText => TextEnum.ArenaModeController_7002058;

    /// <summary>
    /// The initializer builds one ArenaLobby per controller. Written with an arrow instead, each
    /// access would create another one and lose whatever the last had kept.
    /// </summary>
    protected override ArenaLobby Lobby { get; } = new(
        E_CONTENT_TYPE.ARENA_COLOSSEUM, ScreenLockKeys.OPEN_COLOSSEUM, PacketFlow_ArenaColosseum.OnRecv_SC_ArenaColosseumPreEnterLobby,
        PacketFlow_ArenaColosseum.OnRecv_SC_ArenaColosseumRangeRanker, PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumPreEnterLobby,
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumEnterLobby,
        static () => UIManager.instance.PageController.Open<UIPage_Colosseum>(isPrevUIHide: true, UIPageBase.UIPageType.UIPage_ArenaColosseum));

    public void GotoArenaColosseumMenu() => GotoLobby();

    public override void SendJoin(long joinKey) => ClientLoading.Send_CS_ArenaColosseumJoinMatch(joinKey);

    /// <summary>
    /// Drops what the previous match left, so that its figures can't appear in the detail view of
    /// the next one.
    /// </summary>
    public override void Initialize()
    {
        base.Initialize();
        TargetingCount = null;
        ClearResultData();
    }

    public override void OnStateChanged(FIELD_STATE preState, FIELD_STATE currentState)
    {
        // ARENA_ENTER brings up the gauge alone, ARENA_PLAY all three screens. Other states return
        // here, and nothing is closed in this method.
        if (currentState is not (ARENA_ENTER or ARENA_ENTER_SCENE or ARENA_READY or ARENA_PLAY))
            return;

        UIManager.instance.GetOrNew<UI_Colosseum_Gauge>();
        if (currentState is ARENA_READY or ARENA_PLAY)
        {
            UIManager.instance.GetOrNew<UI_ColosseumRadar>();
            UIManager.instance.GetOrNew<UI_QuestPartyList>();
        }
    }

    public override void ShowRewardUI(ArenaMatchOutcome outcome, RewardToInvenResult reward) => UIManager.instance.GetOrNew<UI_Colosseum_Reward>().SetData(outcome, reward);

    public void SetCharacterPlayResultInfo(ArenaColosseumCharPlayResult[] results)
    {
        // Stored before the view is shown, because ShowDetailResult reads the property. The array
        // is kept as it is, not copied.
        CharPlayResults = results;
        ShowDetailResult();
    }

    /// <summary>
    /// Can be called again for results received earlier; without any, the view gets an empty array,
    /// not null.
    /// </summary>
    public void ShowDetailResult() => UIManager.instance.GetOrNew<UI_Colosseum_DetailView>().SetData(CharPlayResults ?? []);

    public void ClearResultData() => CharPlayResults = null;

    public void SetTargetingCountInfo(ArenaColosseumTargetingCount[] targetArr) => TargetingCount = targetArr;

    /// <summary>The radar counts down where the monsters of the next wave will come.</summary>
    public void ShowWaveStartingAlarm(uint waveID, uint remainSec)
    {
        // Without a radar, or without data for this wave, there is nothing to show and the call
        // ends quietly.
        if (!PacketFlow.TryGetScreen<UI_ColosseumRadar>(out var radar) || ZoneManager.instance.ZoneWaveDataFile.Get(MapObjectManager.ToMapObjectID((int)waveID)) is not { } wave)
            return;

        foreach (var spawn in wave.RespawnObjs)
        {
            // The spawn's id has to be converted for the loaded scene before the monster can be
            // looked up. Spawns whose monster isn't there are skipped, so there may be fewer
            // alarms than spawns. The radar gets one second more than announced: 5 becomes 6.
            var monster = MonsterManager.instance.GetMonsterByFieldObjectID((uint)MapObjectManager.ToFieldObjectIndex(spawn, SceneManager.instance.GetLoadSceneID()));
            if (monster.Exists())
                radar.PlayAlarm((int)remainSec + 1, monster.Owner.Position);
        }
    }

    /// <summary>Somebody of the own side points at a place of the radar.</summary>
    public void ShowPingCommand(ArenaPosActionCmdType actionCmd, Vector3 actionPos)
    {
        // Keeps X and Y and drops Z, so (3, 7, 2) is shown at (3, 7). Without a radar the ping is
        // lost, not kept for later.
        if (PacketFlow.TryGetScreen<UI_ColosseumRadar>(out var radar))
            radar.ShowCommand(actionCmd, new(actionPos.X, actionPos.Y));
    }
}
