/// <summary>The rules of all dungeons by their map, with the rows that raids and guild dungeons have besides. Lists keep the table's order.</summary>
public sealed class IndunRuleDataTable : Singleton<IndunRuleDataTable>, ITable
{
    /// <summary>
    /// Works only through Matching, which then lets every difficulty pass. GetIndunCount compares
    /// directly, so 0 there counts just the rows whose own difficulty is 0.
    /// </summary>
    private const int AnyDifficulty = 0;

    /// <summary>
    /// Keyed by the map index, as are the two dictionaries below; that shared key is what joins a
    /// rule to its raid or guild row.
    /// </summary>
    private Dictionary<int, IndunRuleData> m_Items = [];
    private Dictionary<int, IndunRulePartyRaidData> m_IndunRulePartyRaidDatas = [];
    private Dictionary<int, GuildDungeonRuleData> m_GuildDungeonDatas = [];
    /// <summary>
    /// Set last in LoadPool, so a read that throws on the first load leaves it false and
    /// GetEternalSanctumMaxFloor tries again.
    /// </summary>
    private bool m_isLoaded;

    public IEnumerable<IndunRuleData> Rules => m_Items.Values;

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Items);
        TableHelper.ReadBinary(out m_IndunRulePartyRaidDatas);
        TableHelper.ReadBinary(out m_GuildDungeonDatas);
        m_isLoaded = true;
    }

    public IndunRuleData? GetItemFromPool(int refMapIndex) => m_Items.GetValueOrDefault(refMapIndex);

    public Dictionary<int, IndunRuleData>.Enumerator GetEnumerator() => m_Items.GetEnumerator();

    /// <summary>
    /// Takes the first match, so with a difficulty of 0 the table's order decides which difficulty
    /// is returned. Null when nothing fits.
    /// </summary>
    public IndunRuleData? GetItemByDifficulty(int uiOrder, int difficulty, IndunTypes indunType, E_REALM realm, E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        Matching(difficulty, realm).FirstOrDefault(rule => rule.UIOrder == uiOrder && rule.IndunType == indunType && rule.attribute_type == attributeType);

    public List<IndunRuleData> GetListByDifficulty(int difficulty, E_REALM realm, E_ATTRIBUTE_OPTION_TYPE attributeOption) =>
        [.. Matching(difficulty, realm).Where(rule => rule.attribute_type == attributeOption)];

    /// <summary>
    /// True as well when no rule at all passes the difficulty and realm, since All holds for an
    /// empty sequence. Hidden rules count as present.
    /// </summary>
    public bool IsEmpty(int difficulty, E_REALM realm, IndunTypes indunType) => Matching(difficulty, realm).All(rule => rule.IndunType != indunType);

    /// <summary>
    /// Counts over all dungeon types, hidden rules and rules closed to a realm included.
    /// </summary>
    public int GetIndunCount(int difficulty) => Rules.Count(rule => rule.Difficulty == difficulty);

    public List<IndunRuleData> GetEternalSanctumDatas(IndunTypes type, int attributeType) => [.. OfType(type).Where(rule => (int)rule.attribute_type == attributeType)];

    /// <summary>
    /// The floor is matched with UIOrder, not with the position in the list, so gaps or hidden
    /// floors do not shift it.
    /// </summary>
    public IndunRuleData? GetEternalSanctumData(IndunTypes type, int attributeType, int floor) =>
        GetEternalSanctumDatas(type, attributeType).Find(rule => rule.UIOrder == floor);

    /// <summary>
    /// Counts the visible floors and does not look for the highest number. Floors 1, 2 and 3 give
    /// 3, and so do 1, 2 and 4, so the result is the top floor only while the visible ones run from
    /// 1 without a gap.
    /// </summary>
    public int GetEternalSanctumMaxFloor(int attributeType)
    {
        // Lets a caller ask before the tables are loaded. The other lookups have no such step and
        // find empty dictionaries until LoadPool has run.
        if (!m_isLoaded)
            LoadPool();
        return GetEternalSanctumDatas(IndunTypes.EternalSanctum_Single, attributeType).Count(static rule => rule.Visible);
    }

    public List<IndunRuleData> GetGenocideDungeonDataList() => [.. OfType(IndunTypes.GENOCIDE_DUNGEON)];

    /// <summary>
    /// The pattern rejects both an unknown map and a map of another dungeon type, so a caller can
    /// pass any map index.
    /// </summary>
    public IndunRuleData? GetGenocideDungeonData(int refMapIndex) => GetItemFromPool(refMapIndex) is { IndunType: IndunTypes.GENOCIDE_DUNGEON } rule ? rule : null;

    public List<IndunRuleData> GetHolyWarDungeonDataList() => [.. OfType(IndunTypes.HolyWar)];

    /// <summary>
    /// The pair itself is always returned, even for an unknown map; its scene, rule and raid parts
    /// are then null and must be checked.
    /// </summary>
    public IndunRulePartyRaidDataPair GetPartyRaidDataPair(int mapIndex) =>
        new(mapIndex, SceneDataTable.instance.Get(mapIndex), GetItemFromPool(mapIndex), m_IndunRulePartyRaidDatas.GetValueOrDefault(mapIndex));

    /// <param name="dayOfWeek">From Sunday.</param>
    public List<IndunRulePartyRaidDataPair> GetPartyRaidDataPairList(int dayOfWeek, int attributeType) =>
    [
        .. from rule in Listed(IndunTypes.PartyRaid)
           where !rule.IsEvent && (int)rule.attribute_type == attributeType
           let pair = GetPartyRaidDataPair(rule.RefMapIndex)
           where pair.PartyRaidData?.OpenDay.ContainsDayOfWeek(dayOfWeek) == true
           select pair,
    ];

    /// <summary>
    /// Builds the whole list on each call to count it, so a caller that needs the rows too should
    /// take the list and its Count.
    /// </summary>
    public int GetPartyRaidDataPairListCount(int dayOfWeek, int attributeType) => GetPartyRaidDataPairList(dayOfWeek, attributeType).Count;

    /// <summary>
    /// Starts from the raid rows, so neither visibility nor the open day matters here. A raid
    /// without a dungeon rule drops out for both values of isEvent, because null equals neither
    /// true nor false.
    /// </summary>
    public List<IndunRulePartyRaidData> GetRaidSupportDataList(bool isEvent) =>
        [.. m_IndunRulePartyRaidDatas.Values.Where(raid => raid.CanRaidSupport && GetItemFromPool(raid.MapIndex)?.IsEvent == isEvent)];

    /// <summary>
    /// A visible rule without a guild row of its own is left out, so GuildDungeonData is not null
    /// in the pairs of this list.
    /// </summary>
    public List<GuildDungeonRuleDataPair> GetGuildDungeonDataPairList() =>
        [.. Listed(IndunTypes.GuildDungeon).Select(rule => GetGuildDungeonDataPair(rule.RefMapIndex)).Where(static pair => pair.GuildDungeonData is not null)];

    public GuildDungeonRuleDataPair GetGuildDungeonDataPair(int mapIndex) =>
        new(mapIndex, SceneDataTable.instance.Get(mapIndex), GetItemFromPool(mapIndex), m_GuildDungeonDatas.GetValueOrDefault(mapIndex));

    /// <summary>
    /// Returns null if either row is missing, unlike the raid and guild pairs, which is why
    /// RuleData and GenocideDungeonData are not nullable in its record.
    /// </summary>
    public IndunRuleGenocideDataPair? GetGenocideDungeonPairDataPair(int mapIndex) =>
        GetItemFromPool(mapIndex) is { } rule && GenocideDungeonRuleDataTable.instance.GetItemFromPool(mapIndex) is { } own
            ? new(mapIndex, SceneDataTable.instance.Get(mapIndex), rule, own)
            : null;

    private IEnumerable<IndunRuleData> OfType(IndunTypes type) => Rules.Where(rule => rule.IndunType == type);

    /// <summary>
    /// The sort is stable: rules with the same UIOrder stay in the order in which Rules gives them.
    /// </summary>
    private IEnumerable<IndunRuleData> Listed(IndunTypes type) => OfType(type).Where(static rule => rule.Visible).OrderBy(static rule => rule.UIOrder);

    /// <summary>
    /// NONE has to skip the realm check, because the rule treats every realm but TARSK as Hollin
    /// and would drop what is closed to Hollin.
    /// </summary>
    private IEnumerable<IndunRuleData> Matching(int difficulty, E_REALM realm) =>
        Rules.Where(rule => (difficulty == AnyDifficulty || rule.Difficulty == difficulty) && (realm == E_REALM.NONE || rule.IsAvailableOnRealm(realm)));
}

public sealed record IndunRulePartyRaidDataPair(int MapIndex, SceneData? SceneData, IndunRuleData? RuleData, IndunRulePartyRaidData? PartyRaidData);

public sealed record GuildDungeonRuleDataPair(int MapIndex, SceneData? SceneData, IndunRuleData? RuleData, GuildDungeonRuleData? GuildDungeonData);

public sealed record IndunRuleGenocideDataPair(int MapIndex, SceneData? SceneData, IndunRuleData RuleData, GenocideDungeonRuleData GenocideDungeonData);
