/*
 * Carries a dungeon join from the request to the running dungeon. Send_CS_IndunJoin builds the
 * request from what IndunManager remembers of the entry, and Recv_SC_IndunJoin handles refusals,
 * prepares the field's controllers and registers OnHostLoaded for when the host is ready.
 * OnHostLoaded leaves a host that failed, or calls Begin to record the run and place the player. A
 * single tower then waits for CountDownToTower, and StartTower undoes its holds before the run
 * counts as in progress.
 */
using Engine;
using static E_INDUN_ENTRY_MODE;

// The join has two replies: the first lets the map load, the host's places the player and begins the run.
public static partial class PacketFlow_Indun
{
    /// <summary>
    /// The number that UI_CountDown starts from; the tower begins when its zero event fires.
    /// </summary>
    private const int TowerCountDown = 3;

    public static void Send_CS_IndunJoin(uint dwMapIndex)
    {
        // Without a new packet nothing is sent, and the remembered entry stays as it is.
        if (PacketFlow.LockAndNewPacket<CS_IndunJoin>() is not { } request)
            return;
        var mode = (E_INDUN_ENTRY_MODE)Manager.LastEntryType;
        request.dwMapIndex = dwMapIndex;
        // A HolyWar rule overrides the remembered entry type. A map without a rule keeps the
        // remembered one.
        request.entryMode = IndunRuleDataTable.instance.GetItemFromPool((int)dwMapIndex)?.IndunType == IndunTypes.HolyWar ? HOLY_DUNGEON : mode;
        request.enterMethod = Manager.IsLastEntryPortal;
        // Works from the remembered mode, not from the entryMode just set, so a HolyWar map does
        // not change this argument.
        request.indunJoinType = RaidSupportHelper.GetIndunJoinType(mode, (int)dwMapIndex, Manager.IsChatSupport);
        // An instant clear joins nobody, so it sends 0 in place of the matching key.
        request.joinKey = request.entryMode == INSTANT_CLEAR ? 0 : PartyMatchingManager.instance.JoinKey;
        Send(request);
    }

    public static void Recv_SC_IndunJoin(SC_IndunJoin reply)
    {
        PacketLock<CS_IndunJoin>.Unlock();
        // Still on the character scene, the client has sent no join of its own, so the entry has
        // to be filled in from the reply.
        if (SceneManager.instance.IsCreateCharacterScene())
            PrepareReturn(reply.entryMode);
        Manager.IsHolyDungeon = reply.entryMode == HOLY_DUNGEON;
        // From here a holy dungeon runs as a raid: PrepareController loads raid data and Begin
        // offers no quest entry. The flag has to be set first, as the mode no longer tells the two
        // apart.
        if (Manager.IsHolyDungeon)
            reply.entryMode = PARTY_RAID_PLAY;
        var entry = reply.clientHostEntryInfo;
        // After an instant clear that was refused, the player is still on the host of his field. Who has left it reads why as he is led back.
        var stays = reply.entryMode == INSTANT_CLEAR;
        ClientLoading.Recv_SC_JoinField_Common(reply.eResult, entry.mapIndex, channelFailed: stays);
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            if (stays)
                PartyMatchingManager.instance.ShowErrorCode(reply.eResult, 0);
            return;
        }

        var changedPreset = PacketFlow.PrepareEntry(entry);
        PrepareController(reply.entryMode, (int)entry.mapIndex);
        // The rest waits for the host. The closure keeps this reply, with its rewritten mode, and
        // whether the preset changed.
        ClientLoading.On_SC_HostLoadingComplete.Add(result => OnHostLoaded(reply, changedPreset, result));
    }

    /// <summary>Not asked for: the login leads back into a run that goes on, and not to the field that the client waits for.</summary>
    private static void PrepareReturn(E_INDUN_ENTRY_MODE mode)
    {
        PacketFlow_Login.OnCSCharacterSelectTimeout = null;
        PacketLock<CS_JoinField>.Unlock();
        (Manager.LastEntryType, Manager.IsLastEntryPortal) = ((IndunEntryType)mode, IndunEnterMethod.BY_UI_INTERACTION);
        // Gives the scene sequence a field to go back to. Without a selected character none is
        // added.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            SceneManager.instance.Sequence.AddPrevScene((int)character.LastFieldMapIndex);
    }

    private static void PrepareController(E_INDUN_ENTRY_MODE mode, int map)
    {
        var field = FieldManager.instance;
        // Other modes leave both data sources untouched, yet the raid countdown is reset for them
        // too.
        if (mode is PARTY_RAID_PLAY or TOWER_GUILD_SINGLE or TOWER_GUILD_PARTY)
            field.PartyRaidController.DataSource = IndunRuleDataTable.instance.GetPartyRaidDataPair(map);
        else if (mode is GUILD_DUNGEON_SINGLE or GUILD_DUNGEON_PARTY)
            field.GuildDungeonController.Floor = IndunRuleDataTable.instance.GetGuildDungeonDataPair(map);
        field.PartyRaidController.ResetCountDown();
    }

    private static void OnHostLoaded(SC_IndunJoin join, bool changedPreset, E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
        {
            // A finished tower has a text of its own; other failures share the general one.
            PacketFlow.LeaveUnloadedHost(result == E_RESULT.FAILED_INDUN_TOWER_ALREADY_FINISHED ? TextEnum.Dungeon_TowerFinished : TextEnum.MESSAGE_PacketFlow_Indun_01);
        }
        else if (SceneDataTable.instance.Get((int)join.clientHostEntryInfo.mapIndex) is { } scene)
        {
            // The run's state and the player's place are set before the map events go out.
            Begin(join, scene);
            MapEventManager.instance.Send_AllInvokedMapEvents(scene);
            if (changedPreset)
                ShowStatChangeAfterCutScene();
        }

        // Also reached after a failed load or a missing scene, so a finished matching does not
        // linger.
        PartyMatchingManager.instance.ClearPartyMatchInfo();
        Information.OnRecv_SC_IndunJoin(join);
    }

    private static void Begin(SC_IndunJoin join, SceneData scene)
    {
        var (mode, rule) = (join.entryMode, IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID));
        // A single tower is held back here, because it counts as in progress only after the
        // countdown, in StartTower.
        if (mode != TOWER_SINGLE)
            Manager.DungeonState = DungeonProgressState.DungeonInProgressState;
        // The tower test comes first, so the rule lookup, which logs a missing rule, is skipped
        // for TOWER_SINGLE.
        Manager.IsAttributeDungeon = mode != TOWER_SINGLE && Manager.CheckIsAttributeDungeonWithIndex(scene.SceneID);
        (Manager.IsEventDungeon, Manager.LastEntryMapType) = (rule?.IsEvent == true, scene.Type);
        // Its only way in is the page, which opens again however he comes back.
        if (mode is TOWER_SINGLE or TOWER_GUILD_SINGLE or TOWER_GUILD_PARTY)
            Manager.IsLastEntryPortal = IndunEnterMethod.BY_UI_INTERACTION;
        // An instant clear is never played, so nobody is placed and no intro is shown.
        if (mode == INSTANT_CLEAR)
            return;

        PacketFlow.PlaceAtStart(join.clientHostEntryInfo);
        MovieSceneManager.instance.StartPlayFieldIntro((uint)scene.SceneID);
        SceneManager.instance.OnSceneJoinPacket();
        // The last branch marks a quest entry. SINGLE_PLAY with a rule that serves a quest gives
        // true; PARTY_RAID_PLAY gives false whatever the rule says.
        if (mode == TOWER_SINGLE)
            CountDownToTower();
        else if (mode == GENOCIDE_DUNGEON)
            Manager.LoadGenocideDungeon();
        else
            Manager.isRetryButtonActive = mode is not (TOWER_GUILD_SINGLE or TOWER_GUILD_PARTY or PARTY_RAID_PLAY) && rule is { ServesQuest: true };
    }

    private static void ShowStatChangeAfterCutScene()
    {
        var movies = MovieSceneManager.instance;
        // During a cutscene the display is tied to the end of the current movie, so the two do not
        // overlap. Otherwise it shows at once, and the 0 merely fills the unused parameter.
        if (movies.IsCutsceneMode)
            movies.RegistOnEndHander(movies.CurrentMovieSceneIndex, Show);
        else
            Show(0);

        static void Show(int _) => UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    private static void CountDownToTower()
    {
        // Input, the run's clock and the monsters are all held during the count. StartTower has to
        // release all three, or the run stays frozen.
        InputManager.instance.Lock();
        CS_IndunPlayPause(true);
        ZoneManager.instance.SetMonsterGroupAIForAllZone(true, AIStateTypes.MovieSceneWait);
        var countDown = UIManager.instance.GetOrNew<UI_CountDown>();
        // Registered before the count starts, so the zero event cannot be missed.
        countDown.OnZeroEvent.Add(Start);
        countDown.StartCount(TowerCountDown, 0);

        void Start()
        {
            // GetOrNew may hand back the same window next time. A handler left on it would start
            // the tower twice.
            countDown.OnZeroEvent.Remove(Start);
            StartTower();
        }
    }

    private static void StartTower()
    {
        var tower = UserDataStorage.EternalSanctumInfo.Value;
        tower.Init_Dungeon();
        UIManager.instance.GetOrNew<UI_DailyDungeonWave>();
        // Raised before ShowWaveCount reads it, so the display shows the wave that is about to
        // begin.
        tower.IncreaseWaveCount();
        UI_WaveStart.ShowWaveCount(tower.current_wave_count);
        UIManager.instance.GetOrNewAsync<UI_QuestPartyList>();
        // A floor without data gives the timer 0.
        UI_Timer_DailyDungeon.ShowBelowWaves(tower.GetFloorData()?.ClearTimeMax ?? 0);
        ZoneManager.instance.SetMonsterGroupAIForAllZone(false, AIStateTypes.Idle);
        CS_IndunPlayPause(false);
        InputManager.instance.Unlock();
        // Set last, so listeners hear of the run once monsters, clock and input are free.
        Manager.DungeonState = DungeonProgressState.DungeonInProgressState;
    }
}
