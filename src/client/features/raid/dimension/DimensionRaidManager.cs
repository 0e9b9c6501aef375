using Engine;

/// <summary>The dimension raid: the way into a run and out of it, what the run has paid, and the stages that the character has cleared.</summary>
public sealed partial class DimensionRaidManager : Singleton<DimensionRaidManager>
{
    private readonly Dictionary<int, ClearInfo> m_ClearInfo = [];
    private readonly CommandLock m_Commands = new();

    /// <summary>Of the current run.</summary>
    public DimensionRaidContext Context { get; } = new();

    public SourceValue<RaidStates> CurrentRaidState { get; } = new();

    public RewardResultData? DimensionRaidReward { get; private set; }

    public DimensionRaidRewardType DimensionRaidRewardType { get; private set; }

    public int TotalPlayMilliSecond { get; private set; }

    /// <summary>That of the player's realm.</summary>
    public int DimensionRaidLobbyMapIndex => ClientConfigDataTable.instance.FindIntValue(
        SceneDataTable.SelectedRealm == E_REALM.TARSK ? ClientConfigData.Keys.DIMENSIONRAID_TARSK_LOBBY_MAP_INDEX : ClientConfigData.Keys.DIMENSIONRAID_HOLLIN_LOBBY_MAP_INDEX, 0);

    public bool IsLobbyScene => SceneManager.instance.CurrentScene is { } scene && IsDimensionRaidLobby(scene.SceneID);

    /// <summary>The end of the ranking week in which a stage was last cleared; null when none was.</summary>
    public DateTime? NextWeek => m_ClearInfo.Values.Max(static info => (DateTime?)info.NextWeek);

    /// <summary>The party is gathered where the raid's portal stands.</summary>
    public bool CanInviteParty => Context.EnterMode == DimensionRaidContext.Modes.Portal;

    private static SceneManager Scenes => SceneManager.instance;

    public bool IsDimensionRaidLobby(int mapIndex) => mapIndex == DimensionRaidLobbyMapIndex;

    public void SetMasterNickName(string nick) => Context.MasterNickName = nick;

    public void SetServerInfo(uint hostIndex, int serverIndex, long joinKey) => (Context.HostIndex, Context.ServerIndex, Context.JoinKey) = (hostIndex, serverIndex, joinKey);

    public void SetReconnectInvite(bool isReconnect) => Context.ReconnectInvite = isReconnect;

    /// <summary>Also where the player was taken out of a run without its end.</summary>
    public void Clear()
    {
        StopRun();
        Context.Clear();
    }

    public void UpdatePlayRecord(SC_DimensionRaidPlayInfo notice)
    {
        m_ClearInfo.Clear();
        foreach (var stage in notice.infoVec)
            m_ClearInfo[ClearInfo.MakeKey(stage.stageGroupNo, stage.stageNo)] = new(UtilCode.EpochToDateTime(stage.lastClearRankStartEpoch));
    }

    public bool TryGetClearInfo(int stageGroup, int stage, out ClearInfo info) => m_ClearInfo.TryGetValue(ClearInfo.MakeKey(stageGroup, stage), out info);

    public bool IsCleared(DimensionRaidRuleData stage) => TryGetClearInfo(stage.StageGroupIndex, stage.StageIndex, out _);

    public bool CanReceiveWeeklyReward(DimensionRaidRuleData stage) => !TryGetClearInfo(stage.StageGroupIndex, stage.StageIndex, out var info) || info.CanReceiveWeekyReward;

    /// <summary>The stage that it asks for is cleared.</summary>
    public bool IsOpen(DimensionRaidRuleData stage) =>
        stage is { RequireStageGroupIndex: < 1, RequireStageIndex: < 1 } || TryGetClearInfo(stage.RequireStageGroupIndex, stage.RequireStageIndex, out _);

    /// <summary>Open and not cleared yet; when all are cleared, the last of its group.</summary>
    public bool IsNextChallenge(DimensionRaidRuleData stage) =>
        DimensionRaidRuleDataTable.instance.GetGroup(stage.StageGroupIndex) is var group && group.All(IsCleared) ? stage == group[^1] : IsOpen(stage) && !IsCleared(stage);

    /// <summary>The server lets the player in: the map loads.</summary>
    public void Join(SC_DimensionRaidJoin reply)
    {
        (Context.RuleData, Context.JoinPlayerCharacterNumber) = (DimensionRaidRuleDataTable.instance.Get((int)reply.ruleIndex), reply.charNo);
        Scenes.JoinPosition = reply.startPos.ToVector3();
        ClientLoading.On_SC_JoinField_Common ??= static (result, map) => SceneManager.instance.LoadOrRejoin(result, (int)map, E_FIELD_JOIN_TYPE.REALM);
        ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.mapIndex, channelFailed: false);
        ClientLoading.On_SC_HostLoadingComplete.Add(result => OnSceneLoaded(result, reply));
        ClientLoading.ReadyFadeOut = true;
    }

    /// <summary>Back to the lobby.</summary>
    /// <param name="forceExit">The host may not even have let the player in.</param>
    public void Exit(bool forceExit)
    {
        Clear();
        PartyPlayManager.instance.RequestPartyPlayCancel();
        InputManager.instance.Unlock();
        ForgetResult();
        if (forceExit)
            Scenes.GoToPrevFieldOnForceDisconnectHost();
        else
            Scenes.GoToPrevField();
    }

    private void OnSceneLoaded(E_RESULT result, SC_DimensionRaidJoin join)
    {
        ForgetResult();
        var player = CharacterManager.instance.GetCharacterObject(join.charNo);
        if (result != E_RESULT.SUCCESSED || !player.Exists())
        {
            Clear();
            PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_02);
            return;
        }

        PacketFlow.PlaceAtStart(new() { charNo = join.charNo, startPos = join.startPos });
        Scenes.OnSceneJoinPacket();
        UserDataStorage.BattleInfo.ResetRevivePenalty();
        PartyMatchingManager.instance.ClearPartyMatchInfo();
        MovieSceneManager.instance.m_screenFader.SetFadeToClear(0.01f, 1);
        if (Scenes.CurrentScene is { } scene)
            MapEventManager.instance.Send_AllInvokedMapEvents(scene);
    }

    /// <summary>A stage that the character has cleared.</summary>
    /// <param name="LastClearRankStartTime">When the ranking week of the last clear began.</param>
    public readonly record struct ClearInfo(DateTime LastClearRankStartTime)
    {
        private const int DaysOfWeek = 7, StagesOfGroup = 10000;

        public DateTime NextWeek => LastClearRankStartTime.AddDays(DaysOfWeek);

        public bool CanReceiveWeekyReward => NetworkManager.ServerNow >= NextWeek;

        public static int MakeKey(int stageGroup, int stage) => stageGroup * StagesOfGroup + stage;
    }

    public sealed class DimensionRaidContext
    {
        /// <summary>What the stages were opened by.</summary>
        public enum Modes
        {
            None = 0,
            UI = 1,
            Portal = 2,
        }

        public Modes EnterMode { get; set; }
        public DimensionRaidRuleData? RuleData { get; set; }
        public long JoinPlayerCharacterNumber { get; set; }

        /// <summary>Of the present phase.</summary>
        public float RemainSeconds { get; set; }
        public DimensionRaidPlayResult Result { get; set; }
        public string MasterNickName { get; set; } = "";
        public uint? HostIndex { get; set; }
        public int? ServerIndex { get; set; }
        public long? JoinKey { get; set; }
        public bool? ReconnectInvite { get; set; }

        public int ReviveCount => UserDataStorage.BattleInfo.ContinuelyReviveCount.Value;
        public int MaxFreeReviveCount => RuleData?.FreeReviveCount ?? 0;
        public int MaxReviveCount => RuleData?.PaidReviveCount ?? 0;
        public int ReviveCost => RuleData?.PaidReviveCost ?? 0;

        /// <summary>The way in and the last invitation stay.</summary>
        public void Clear() => (Result, RuleData, JoinPlayerCharacterNumber, HostIndex, ServerIndex) = (DimensionRaidPlayResult.NONE, null, 0, null, null);
    }
}
