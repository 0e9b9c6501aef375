using BNLib;
using Engine;
using WaitType = UI_PartyMatchWaiting.WaitType;

/// <summary>The one record of the player being matched: for what, how far it has come, and what he sees of it.</summary>
public sealed partial class PartyMatchingManager : Singleton<PartyMatchingManager>
{
    public enum PartyMatchTypes
    {
        None = 0,
        Indun = 1,
        Infiltration = 2,
        ArenaPvp = 3,
        ArenaColosseum = 4,
        DungeonPartyRaid = 5,
        EternalSanctum_Guild = 6,
        BattleField = 7,
        GuildDungeon = 8,
        SiegeSkirmish = 9,
        GenocideDungeon = 10,
        HolyWar = 11,
        DimensionRaid = 12,
    }

    public enum PartyMatchingStateTypes
    {
        None = 0,

        /// <summary>The leader has asked for a manual match.</summary>
        RequestManualMatch = 1,

        /// <summary>The leader sees the answers, and starts or cancels.</summary>
        WaitManualMatchStart = 2,
        InvitedManualMatch = 3,

        /// <summary>The invitee has accepted.</summary>
        WaitManualMatchInviteResponse = 4,

        /// <summary>In the server's queue.</summary>
        WaitMatchResult = 5,

        /// <summary>A manual match waits for its result.</summary>
        WaitJoinProcess = 6,

        /// <summary>The match is made and can no longer be cancelled.</summary>
        WaitMoveScene = 7,
    }

    /// <summary>The server's kind for each <see cref="PartyMatchTypes"/>.</summary>
    private static readonly E_MATCH_TYPE[] ServerTypes =
    [
        E_MATCH_TYPE.NONE, E_MATCH_TYPE.DUNGEON_MATCH, E_MATCH_TYPE.QUEST_MATCH, E_MATCH_TYPE.ARENA_PVP_MATCH, E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH,
        E_MATCH_TYPE.RAID_MATCH, E_MATCH_TYPE.TOWER_MATCH, E_MATCH_TYPE.BATTLE_FIELD_MATCH, E_MATCH_TYPE.GUILD_DUNGEON_MATCH,
        E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH, E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, E_MATCH_TYPE.HOLYWAR_MATCH, E_MATCH_TYPE.DIMENSION_RAID_MATCH,
    ];

    private DateTime m_RaidMatchStartTime;

    /// <summary>As the server gave it: a rule for battlefield, skirmish and dimension raid, else a map.</summary>
    private int m_MatchingMapIndex;
    private long m_MatchingCharacterNumber;
    private ArenaRuleData? m_ArenaRuleData;

    /// <summary>The connection on which this client has asked to cancel: a result that comes on it counts for nothing.</summary>
    private Session? m_RequestMatchingCancel;
    private UI_PartyMatchWaiting? m_UIWaitMatching;

    public event Action? OnPartyMatchInfoChanged;

    /// <summary>Raised once, when the server has queued the player.</summary>
    public event Action? OnAutoMatchStart;

    /// <summary>Raised once, when the server has confirmed the cancellation.</summary>
    public event Action? OnPartyMatchCanceled;

    /// <summary>Raised once, when a matching has come to nothing, whoever ended it.</summary>
    public event Action? OnPartyMatchEnded;

    public PartyMatchingStateTypes PartyMatchingState { get; set; }
    public PartyMatchTypes PartyMatchType { get; private set; }
    public long JoinKey { get; private set; }

    /// <summary>The inviter's name in a manual match.</summary>
    public string MatchingCharacterNick { get; private set; } = "";

    /// <summary>The login that follows the change of server must bring the join key.</summary>
    public bool UseJoinKeyForChangeServer { get; set; }
    public bool IsWaitingForPartyJoin { get; private set; }
    public bool IsWaitingForRaidSupport { get; set; }
    public bool IsGetRaidMatchStartTime { get; private set; }

    public bool IsPartyMatching => PartyMatchingState != PartyMatchingStateTypes.None;

    /// <summary>Until the server has confirmed.</summary>
    public bool IsCancelRequested => m_RequestMatchingCancel is not null;
    public bool IsMyManualMatchRequest => PartyMatchingState is PartyMatchingStateTypes.RequestManualMatch or PartyMatchingStateTypes.WaitManualMatchStart;
    public bool IsInvitedManualMatch => PartyMatchingState is PartyMatchingStateTypes.InvitedManualMatch or PartyMatchingStateTypes.WaitManualMatchInviteResponse;

    public E_MATCH_TYPE ServerMatchType => PartyMatchType == PartyMatchTypes.DimensionRaid ? E_MATCH_TYPE.NONE : ServerTypes[(int)PartyMatchType];
    public int MatchingMapIndex => (m_MatchingMapIndex == 0 ? null : GetMapOfRule(PartyMatchType, m_MatchingMapIndex)) ?? m_MatchingMapIndex;
    public int BattleFieldRuleIndex => PartyMatchType == PartyMatchTypes.BattleField ? m_MatchingMapIndex : 0;
    public int SiegeSkirmishRuleIndex => PartyMatchType == PartyMatchTypes.SiegeSkirmish ? m_MatchingMapIndex : 0;

    /// <summary>How long the first player of the raid has waited.</summary>
    public TimeSpan RaidMatchTime => NetworkManager.ServerNow - m_RaidMatchStartTime;

    private static UIManager Screens => UIManager.instance;
    private static Session? Connection => NetworkManager.instance.GameServerConnector?.Session;

    public static PartyMatchTypes ConvertFromServerMatchType(E_MATCH_TYPE type) => (PartyMatchTypes)Math.Max(0, ServerTypes.AsSpan().IndexOf(type));

    public static bool IsGuildMatch(PartyMatchTypes kind) => kind is PartyMatchTypes.EternalSanctum_Guild or PartyMatchTypes.GuildDungeon;

    public static bool IsCancelCommand(E_MATCH_CMD command) =>
        command is >= E_MATCH_CMD.DUNGEON_JOIN_CANCEL and <= E_MATCH_CMD.GUILD_DUNGEON_JOIN_CANCEL && (int)command % 2 == 0;

    /// <summary>The map of a content whose index may name a rule; null when there is no such rule.</summary>
    public static int? GetMapOfRule(PartyMatchTypes kind, int index) => kind switch
    {
        PartyMatchTypes.BattleField => BattleFieldRuleDataTable.instance.Get(index)?.MapIndex,
        PartyMatchTypes.SiegeSkirmish => SiegeSkirmishRuleDataTable.instance.Get(index)?.MapIndex,
        PartyMatchTypes.DimensionRaid => DimensionRaidRuleDataTable.instance.Get(index)?.MapIndex,
        _ => index,
    };

    /// <param name="characterNumber">Whose match it is; the player's when 0.</param>
    public void SetPartyMatchInfo(PartyMatchTypes kind, long joinKey, int matchingMapIndex, long characterNumber = 0, string characterNick = "")
    {
        if (characterNumber == 0)
            characterNumber = CharacterManager.instance.SelectedCharacterNumber.Value;

        var info = (kind, joinKey, matchingMapIndex, characterNumber);
        var hasChanged = info != (PartyMatchType, JoinKey, m_MatchingMapIndex, m_MatchingCharacterNumber);
        (PartyMatchType, JoinKey, m_MatchingMapIndex, m_MatchingCharacterNumber) = info;
        MatchingCharacterNick = characterNick;
        if (hasChanged)
            OnPartyMatchInfoChanged?.Invoke();
    }

    public void SetPartyMatchState(PartyMatchingStateTypes state)
    {
        if (PartyMatchingState == state)
            return;

        PartyMatchingState = state;
        if (state is PartyMatchingStateTypes.None or PartyMatchingStateTypes.WaitManualMatchStart or PartyMatchingStateTypes.WaitMoveScene)
            StopWaitingForPartyMatching();
        else if (state is PartyMatchingStateTypes.RequestManualMatch or PartyMatchingStateTypes.WaitManualMatchInviteResponse)
            WaitForPartyMatching(WaitType.WaitRequestInvite);
        OnPartyMatchInfoChanged?.Invoke();
    }

    /// <summary>Forgets the matching, and closes what showed it. The server is not told.</summary>
    public void ClearPartyMatchInfo()
    {
        if (PartyMatchType == PartyMatchTypes.GenocideDungeon && PacketFlow.TryGetScreen(out UI_GenocideDungeonEnterRecv? prompt))
            prompt.OnClickCancel();

        (PartyMatchType, JoinKey, m_MatchingMapIndex, m_MatchingCharacterNumber, MatchingCharacterNick) = (PartyMatchTypes.None, 0, 0, 0, "");
        (UseJoinKeyForChangeServer, m_RequestMatchingCancel, m_ArenaRuleData, m_revertInvitePreset) = (false, null, null, null);
        RequestedManualMatchUserList.Clear();
        Close<UI_PartyInviteResponse>();
        Close<UI_PartyEnterCountDown>();
        SetPartyMatchState(PartyMatchingStateTypes.None);
    }

    public void WaitForPartyMatching(WaitType waitType)
    {
        if (waitType == WaitType.WaitAutoPartyMatch)
        {
            Close<UI_PartyInviteResponse>();
            Close<UI_SiegeSkirmish_Invite>();
        }

        IsWaitingForPartyJoin = true;
        m_UIWaitMatching = Screens.GetOrNew<UI_PartyMatchWaiting>();
        m_UIWaitMatching.RunWaiting(PartyMatchType, waitType);
    }

    public void WaitForPartyMatching(WaitType waitType, MatchArgument matchArgument)
    {
        if (PartyMatchType == PartyMatchTypes.None)
            SetPartyMatchInfo(matchArgument.matchType.GetPartyMatchType(), 0, matchArgument.mapIndex);
        WaitForPartyMatching(waitType);
    }

    public void StopWaitingForPartyMatching()
    {
        if (!IsWaitingForPartyJoin)
            return;

        (IsWaitingForPartyJoin, IsWaitingForRaidSupport) = (false, false);
        DeleteWaitView();
        Close<UI_BattleField_WaitingLines>();
        Close<UI_SiegeSkirmish_Waiting>();
    }

    public void UpdateMatchUserCount(int current, int goal)
    {
        if (IsWaitingForPartyJoin && m_UIWaitMatching.Exists())
            m_UIWaitMatching.SetMatchingUserCount(current, goal);
    }

    public void SetPartyRaidJoinMatchStartTime(int epochSeconds, bool initialize)
    {
        IsGetRaidMatchStartTime = epochSeconds > 0 && !initialize && PartyMatchType == PartyMatchTypes.DungeonPartyRaid;
        if (IsGetRaidMatchStartTime)
            m_RaidMatchStartTime = UtilCode.EpochToDateTime(epochSeconds);
    }

    public void WaitRaidSupportMatiching()
    {
        if (PartyMatchType != PartyMatchTypes.GenocideDungeon || !m_UIWaitMatching.Exists())
            return;

        IsWaitingForRaidSupport = true;
        m_UIWaitMatching.RunRaidSupportWaiting();
    }

    public void StopRaidSupportMatching()
    {
        if (PartyMatchType != PartyMatchTypes.GenocideDungeon || !m_UIWaitMatching.Exists())
            return;

        IsWaitingForRaidSupport = false;
        m_UIWaitMatching.StopRaidSupportWaiting();
    }

    /// <summary>Also its short form, and the list of contests that led there.</summary>
    public void CloseUI_SiegeSkirmish_Enter()
    {
        Close<UI_SiegeSkirmish_Enter>();
        Close<UI_CastleWarResourcesEnter_Popup>();
        Close<UI_ContestHours>();
    }

    private static void Close<T>() where T : UIBase
    {
        if (PacketFlow.TryGetScreen(out T? screen))
            screen.Close();
    }

    private void DeleteWaitView()
    {
        if (m_UIWaitMatching.Exists())
            m_UIWaitMatching.Close();
        m_UIWaitMatching = null;
    }
}
