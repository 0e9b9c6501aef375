public partial class PartyMatchingManager : Singleton<PartyMatchingManager>
{
    /// <summary>
    /// Plain property, so assigning replaces whatever was held before; add with += to keep other
    /// listeners.
    /// </summary>
    public Action? OnPartyMatchInfoChanged { get; set; }

    public void StartManualMatchingUI(PartyMatchTypes kind, int mapIndex, int requireTicket, int subType, uint subType2) { }

    public void StartAutoMatch(PartyMatchTypes kind, int requestMapIndex, int subType, Action? onAutoMatchStart) { }

    /// <summary>
    /// ShowProgress passes a notice's member count and maximum here, so 3 and 5 mean three of five.
    /// </summary>
    public void UpdateMatchUserCount(int current, int goal) { }

    /// <summary>
    /// Callers pass 0 as the user number when the result answers the player's own request.
    /// </summary>
    public void ShowErrorCode(E_RESULT result, long userNumber) { }

    public bool IsPartyMatching => false;
    public PartyMatchTypes PartyMatchType { get; private set; }
    public E_MATCH_TYPE ServerMatchType { get; private set; }

    /// <summary>
    /// RequestAutoPartyMatch passes 0 for the key, and the next successful notice brings the
    /// server's.
    /// </summary>
    public long JoinKey { get; private set; }
    public int MatchingMapIndex { get; private set; }

    public void ClearPartyMatchInfo() { }

    public bool RequestPartyMatchCancel(Action? onCancel) => true;

    public bool UseJoinKeyForChangeServer { get; set; }

    /// <summary>
    /// The numbers are also indexes: SendMatchStart reads ServerTypes[(int)kind], so Indun takes
    /// entry 1. Renumbering a kind means reordering that table too.
    /// </summary>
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

    public void StartAutoMatch(PartyMatchTypes type, int mapIndex) { }
}

public partial record PartyRuleData(int StartUserNum);

public partial class PartyRuleDataTable : Singleton<PartyRuleDataTable>, ITable
{
    public void LoadPool() { }

    public PartyRuleData? Get(int index) => null;
}
