/*
 * Keeps the dungeon counters and star totals that the server reports for the current character.
 * SC_IndunInfo creates or refreshes entries through Merge; the join, result and reset packets then
 * overwrite single entries that are already known. Star counters are filed by Store, either under
 * a key made of type and difficulty or under an event's group index. The progress methods join
 * these totals with the reward table into a StarProgress. Clear has to run before another
 * character's data arrives, because merging never removes old entries.
 */
using static E_INDUN_ENTRY_MODE;

/// <summary>The character's counters for every dungeon, and the stars that it has gathered and been rewarded for.</summary>
public sealed class IndunInformation
{
    public sealed class Entry
    {
        public Entry(IndunEntryNode node)
        {
            DungeonIndex = node.dungeonIndex;
            Reset(node);
        }

        /// <summary>
        /// Set once from the first node; Reset neither changes it nor compares it with the new
        /// node's index.
        /// </summary>
        public int DungeonIndex { get; }
        public bool IsCleared { get; set; }
        public int EnteredCount { get; set; }
        public int MaxEnterableCount { get; set; }
        public int ResetCount { get; set; }
        public int MaxResettableCount { get; set; }
        public int MaxStars { get; set; }

        /// <summary>
        /// With a limit of 3, 2 entries leave it false and 3 make it true. A limit of 0 counts as
        /// used up at once, since 0 &gt;= 0.
        /// </summary>
        public bool IsUsedUp => EnteredCount >= MaxEnterableCount;

        /// <summary>
        /// Copies the server's absolute counts and adds nothing, so applying the same node twice
        /// does no harm.
        /// </summary>
        public void Reset(IndunEntryNode node)
        {
            (IsCleared, MaxStars) = (node.isCleared, node.maxStars);
            (EnteredCount, MaxEnterableCount) = (node.enteredCount, node.maxEnterableCount);
            (ResetCount, MaxResettableCount) = (node.resetCount, node.maxResettableCount);
        }
    }

    /// <summary>By difficulty, then by map.</summary>
    private readonly Dictionary<int, Dictionary<int, Entry>> m_entryInfo = [];
    /// <summary>
    /// Keyed by KeyOf, which joins dungeon type and difficulty.
    /// </summary>
    private readonly Dictionary<int, AccrueRewardCounter> m_stars = [];
    /// <summary>
    /// Keyed by the event's group index, so difficulty plays no part.
    /// </summary>
    private readonly Dictionary<int, AccrueRewardCounter> m_eventStars = [];

    /// <summary>
    /// Lets callers use foreach on this object directly. Merging a new difficulty during such a
    /// loop makes its next step throw.
    /// </summary>
    public Dictionary<int, Dictionary<int, Entry>>.Enumerator GetEnumerator() => m_entryInfo.GetEnumerator();

    public Entry? GetEntryInfoByMapIndex(int mapIndex)
    {
        // The caller gives no difficulty, so each difficulty's dictionary is tried until one holds
        // the map.
        foreach (var entries in m_entryInfo.Values)
        {
            if (entries.TryGetValue(mapIndex, out var entry))
                return entry;
        }

        return null;
    }

    /// <summary>
    /// A missing key falls back to the default counter instead of throwing.
    /// </summary>
    public int GetAccrueStar(int dungeonType, int difficulty) => m_stars.GetValueOrDefault(KeyOf(dungeonType, difficulty)).sumOfStars;

    public int GetReceivedStar(int dungeonType, int difficulty) => m_stars.GetValueOrDefault(KeyOf(dungeonType, difficulty)).receipt;

    public int GetEventDungeonAccrueStar(int eventGroupIndex) => m_eventStars.GetValueOrDefault(eventGroupIndex).sumOfStars;

    public int GetEventDungeonReceivedStar(int eventGroupIndex) => m_eventStars.GetValueOrDefault(eventGroupIndex).receipt;

    public StarProgress GetProgress(int dungeonType, int difficulty)
    {
        var received = GetReceivedStar(dungeonType, difficulty);
        // The table is asked with the received stars, not the gathered ones, so a reward that is
        // reached but unclaimed still comes up as the next.
        return new(GetAccrueStar(dungeonType, difficulty), received, IndunAccrueRewardDataTable.instance.GetNext(dungeonType, difficulty, received));
    }

    public StarProgress GetEventProgress(int eventGroupIndex)
    {
        var received = GetEventDungeonReceivedStar(eventGroupIndex);
        return new(GetEventDungeonAccrueStar(eventGroupIndex), received, IndunAccrueRewardDataTable.instance.GetNextEventStarReward(eventGroupIndex, received));
    }

    /// <summary>The next character must not see this one's counters.</summary>
    public void Clear()
    {
        m_entryInfo.Clear();
        m_stars.Clear();
        m_eventStars.Clear();
    }

    public void OnRecv_SC_IndunInfo(SC_IndunInfo packet)
    {
        // Only the first numOfNodes elements count; the array may be longer.
        foreach (var node in packet.nodes.Take(packet.numOfNodes))
            Merge(node);
        // The position gives the difficulty, which starts at 1: element 0 is stored under
        // difficulty 1, element 2 under 3.
        foreach (var (index, counter) in packet.accrueRewardCounter.Index())
            Store(E_DUNGEON_TYPE.NORMAL, index + 1, isEvent: false, counter);
        foreach (var (index, counter) in packet.eliteAccrueRewardCounter.Index())
            Store(E_DUNGEON_TYPE.ELITE, index + 1, isEvent: false, counter);
        // Written directly because these counters bring their own group index and need neither
        // type nor difficulty.
        foreach (var counter in packet.eventAccrueRewardCounter)
            m_eventStars[counter.groupIndex] = counter;
    }

    public void OnRecv_SC_IndunJoin(SC_IndunJoin packet)
    {
        // HasCounters relies on the order of the enum: modes from TOWER_SINGLE to
        // GUILD_DUNGEON_PARTY, both included, are skipped. A mode inserted between them would be
        // skipped too.
        if (HasCounters(packet.entryMode))
            UpdateEntryIndun(packet.entryNode);
    }

    public void OnRecv_SC_IndunResult(SC_IndunResult packet)
    {
        if (packet.entryMode is SINGLE_PLAY or PARTY_PLAY)
        {
            var type = packet.entryMode == PARTY_PLAY ? E_DUNGEON_TYPE.ELITE : E_DUNGEON_TYPE.NORMAL;
            // Whether it was an event comes from IndunManager, not from the packet, so the manager
            // must still describe the finished run at this point.
            Store(type, (int)packet.difficulty, IndunManager.instance.IsEventDungeon, packet.accrueRewardCounter);
        }

        if (HasCounters(packet.entryMode))
            UpdateEntryIndun(packet.entryNode);
    }

    public void OnRecv_SC_IndunAccrueRewardGet(SC_IndunAccrueRewardGet packet)
    {
        // Counters of other dungeon types are ignored.
        if (packet.dungeonType is E_DUNGEON_TYPE.NORMAL or E_DUNGEON_TYPE.ELITE)
            Store(packet.dungeonType, (int)packet.difficulty, packet.isEvent, packet.accrueRewardCounter);
    }

    public void OnRecv_SC_IndunEntryReset(SC_IndunEntryReset packet) => UpdateEntryIndun(packet.entryNode);

    public void UpdateEntryIndun(IndunEntryNode node)
    {
        // Merge files entries under the node's dungeon index, while this looks them up by the
        // rule's RefMapIndex; the two must match for the update to arrive.
        if (IndunRuleDataTable.instance.GetItemFromPool(node.dungeonIndex) is { } rule)
            UpdateEntry(rule.RefMapIndex, node);
    }

    /// <summary>
    /// Never adds an entry: a map that SC_IndunInfo has not brought is left out.
    /// </summary>
    public void UpdateEntry(int mapIndex, IndunEntryNode node) => GetEntryInfoByMapIndex(mapIndex)?.Reset(node);

    /// <summary>Towers and guild dungeons keep their own.</summary>
    private static bool HasCounters(E_INDUN_ENTRY_MODE mode) => mode is < TOWER_SINGLE or > GUILD_DUNGEON_PARTY;

    /// <summary>
    /// Reads and writes must both use this key, or stored stars would not be found again.
    /// </summary>
    private static int KeyOf(int dungeonType, int difficulty) => IndunAccrueRewardDataTable.GetFirstDictionaryKey(dungeonType, difficulty);

    private void Merge(IndunEntryNode node)
    {
        // The rule supplies the difficulty to file under, so a node without a rule is dropped.
        if (IndunRuleDataTable.instance.GetItemFromPool(node.dungeonIndex) is not { } rule)
            return;
        if (!m_entryInfo.TryGetValue(rule.Difficulty, out var entries))
            m_entryInfo.Add(rule.Difficulty, entries = []);
        // A known entry is refreshed in place, so references to it that others hold stay current.
        if (entries.TryGetValue(node.dungeonIndex, out var entry))
            entry.Reset(node);
        else
            entries.Add(node.dungeonIndex, new(node));
    }

    private void Store(E_DUNGEON_TYPE type, int difficulty, bool isEvent, AccrueRewardCounter counter)
    {
        // Only elite event counters go by group: an elite event counter of group 7 lands in
        // m_eventStars[7], whereas a normal one goes by type and difficulty even when isEvent is
        // true.
        if (isEvent && type == E_DUNGEON_TYPE.ELITE)
            m_eventStars[counter.groupIndex] = counter;
        else
            m_stars[KeyOf((int)type, difficulty)] = counter;
    }
}

/// <summary>The stars of a group of dungeons on the way to its next reward.</summary>
/// <param name="Next">Null when all rewards are claimed.</param>
public readonly record struct StarProgress(int Accrued, int Received, IndunAccrueRewardData? Next)
{
    /// <summary>
    /// If the next reward needs 10 stars, 9 gathered give false and 10 give true.
    /// </summary>
    public bool CanClaim => Next is not null && Accrued >= Next.StarCount;
}
