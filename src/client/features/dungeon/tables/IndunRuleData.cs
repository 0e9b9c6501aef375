/// <summary>The rule of a dungeon of any kind: where it is listed, who may enter it, what that costs and what a clear gives.</summary>
[Table("TBL_INDUN_RULE")]
public sealed class IndunRuleData
{
    public const int MaxStars = 3;
    private const int NoCondition = 0, ClosedToRealm = -1, NotGraded = 2;

    [CSVFieldInfo("ref_map_index", IsPrimaryKey = true, FKPath = typeof(SceneData))] public int RefMapIndex { get; set; }
    /// <summary>A clear in fewer seconds earns three stars.</summary>
    [CSVFieldInfo("clear_time_min")] public int ClearTimeMin { get; set; }
    /// <summary>A clear in fewer seconds earns two stars.</summary>
    [CSVFieldInfo("clear_time_max")] public int ClearTimeMax { get; set; }
    [CSVFieldInfo("difficulty")] public int Difficulty { get; set; }
    /// <summary>The difficulties of one dungeon share it. In a tower it is the floor.</summary>
    [CSVFieldInfo("ui_order")] public int UIOrder { get; set; }
    [CSVFieldInfo("indun_type")] public IndunTypes IndunType { get; set; }
    [CSVFieldInfo("is_event")] public bool IsEvent { get; set; }
    /// <summary>Entries in a period; 0 for no limit.</summary>
    [CSVFieldInfo("clear_count")] public int ClearCountLimit { get; set; }
    [CSVFieldInfo("req_lv")] public int LevelCondition { get; set; }
    /// <summary>The main quest group that must be completed: 0 for none, -1 closes the dungeon to the realm.</summary>
    [CSVFieldInfo("cond_quest_group_T")] public int QuestGroupIndexConditionForTarsk { get; set; }
    [CSVFieldInfo("cond_quest_group_H")] public int QuestGroupIndexConditionForHollin { get; set; }
    /// <summary>The quest group whose recommended attack and defence are shown.</summary>
    [CSVFieldInfo("ref_quest_group_T")] public int QuestGroupIndexRelatedForTarsk { get; set; }
    [CSVFieldInfo("ref_quest_group_H")] public int QuestGroupIndexRelatedForHollin { get; set; }
    /// <summary>While one of these quests is accepted, the dungeon is open and free.</summary>
    [CSVFieldInfo("ex_quest_index_T")] public int[] QuestIndicesAllowanceForTarsk { get; set; } = [];
    [CSVFieldInfo("ex_quest_index_H")] public int[] QuestIndicesAllowanceForHollin { get; set; } = [];
    [CSVFieldInfo("init_price")] public int ResetPriceBase { get; set; }
    [CSVFieldInfo("increase_init_price")] public int ResetPriceAdditional { get; set; }
    [CSVFieldInfo("req_ticket")] public int TicketCountPerEnter { get; set; }
    [CSVFieldInfo("req_force_complete_ticket")] public int CompleteTicketCountPerEnter { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("power_min")] public int power_min { get; set; }
    [CSVFieldInfo("power_max")] public int power_max { get; set; }
    [CSVFieldInfo("defence_min")] public int defence_min { get; set; }
    [CSVFieldInfo("defence_max")] public int defence_max { get; set; }
    [CSVFieldInfo("attribute_option_type")] public E_ATTRIBUTE_OPTION_TYPE attribute_type { get; set; }
    /// <summary>The attribute attack that an entry needs.</summary>
    [CSVFieldInfo("attribute_min")] public int attribute_min { get; set; }
    /// <summary>Whoever has more finds it easy: -1 where nothing is asked for.</summary>
    [CSVFieldInfo("attribute_max")] public int attribute_max { get; set; }
    [CSVFieldInfo("cutscene_start")] public int CutsceneStart { get; set; }
    [CSVFieldInfo("cutscene_321")] public int Cutscene321 { get; set; }
    [CSVFieldInfo("cutscene_321_playtime")] public int Cutscene321PlayTime { get; set; }
    /// <summary>2 hides the stars.</summary>
    [CSVFieldInfo("is_star_gradable_dungeon")] public int GradableDungeonType { get; set; }
    [CSVFieldInfo("reward_exp")] public int RewardExp { get; set; }
    [CSVFieldInfo("reward_gold")] public int RewardGold { get; set; }
    [CSVFieldInfo("visible")] public bool Visible { get; set; }

    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);

    public bool HasStarReward => ClearTimeMin != 0 || ClearTimeMax != 0;

    public bool IsGraded => GradableDungeonType != NotGraded;

    /// <summary>The player's counters; null until the server has named the dungeon.</summary>
    public IndunInformation.Entry? ShowingEntryInfo => UserDataStorage.IndunInfo.Value.GetEntryInfoByMapIndex(RefMapIndex);

    public int PresetGroup => SceneDataTable.instance.Get(RefMapIndex)?.PresetGroup ?? 0;

    /// <summary>The tickets that an entry takes, as a currency.</summary>
    public CurrencyType TicketCurrency => IndunType switch
    {
        IndunTypes.Party => IsEvent ? CurrencyType.EventDungeonTicket : CurrencyType.EliteDungeonTicket,
        IndunTypes.PartyRaid => IsEvent ? CurrencyType.EventRaidTicket : CurrencyType.DungeonPartyRaidTicket,
        IndunTypes.EternalSanctum_Single => CurrencyType.EternalSanctumTicket_Single,
        IndunTypes.EternalSanctum_Guild => CurrencyType.EternalSanctumTicket_Guild,
        IndunTypes.HolyWar => CurrencyType.HolyDungeon,
        IndunTypes.GENOCIDE_DUNGEON => CurrencyType.GenocideDungeon,
        _ => CurrencyType.DungeonTicket,
    };

    public E_TICKET_TYPE TicketType => TicketInfos.GetTicketType(TicketCurrency);

    public int GetStars(int playSeconds) => playSeconds < ClearTimeMin ? MaxStars : playSeconds < ClearTimeMax ? 2 : 1;

    /// <summary>Whether a character with these counters may clear it without playing.</summary>
    public bool IsMastered(bool isCleared, int stars) => HasStarReward ? stars >= MaxStars : isCleared;

    public int GetQuestGroupIndexCondition(E_REALM realm) => realm == E_REALM.TARSK ? QuestGroupIndexConditionForTarsk : QuestGroupIndexConditionForHollin;

    public int GetQuestGroupIndexRelated(E_REALM realm) => realm == E_REALM.TARSK ? QuestGroupIndexRelatedForTarsk : QuestGroupIndexRelatedForHollin;

    public int[] GetQuestIndicesAllowance(E_REALM realm) => realm == E_REALM.TARSK ? QuestIndicesAllowanceForTarsk : QuestIndicesAllowanceForHollin;

    public QuestGroupData? GetQuestGroupDataCondition(E_REALM realm) => QuestGroupDataTable.instance.Get(GetQuestGroupIndexCondition(realm));

    public bool IsAvailableOnLevel(int level) => level >= LevelCondition;

    public bool IsAvailableOnQuest(E_REALM realm, int questIndex) => GetQuestIndicesAllowance(realm).Contains(questIndex);

    public bool IsAvailableOnQuests(E_REALM realm, IEnumerable<int> curQuestIndices) => curQuestIndices.Any(quest => IsAvailableOnQuest(realm, quest));

    public bool IsAvailableOnCompleteQuestGroup(E_REALM realm, int completeQuestGroupIndex) => GetQuestGroupIndexCondition(realm) switch
    {
        NoCondition => true,
        ClosedToRealm => false,
        var group => completeQuestGroupIndex >= group,
    };

    public bool IsAvailableOnProgressQuestGroup(E_REALM realm, uint progressQuestGroupIndex) =>
        GetQuestGroupIndexCondition(realm) is var group && (group == NoCondition || (uint)group < progressQuestGroupIndex);

    public bool IsAvailableOnRealm(E_REALM realm) => GetQuestGroupIndexCondition(realm) != ClosedToRealm;

    public bool IsAvailableOnAttributeAttack(int attributeAttack) => attribute_type == E_ATTRIBUTE_OPTION_TYPE.NONE || attributeAttack >= attribute_min;

    public bool IsAvailable(E_REALM realm, int level, IEnumerable<int> curQuestIndices, int completeQuestGroupIndex) =>
        IsAvailableOnLevel(level) && (IsAvailableOnQuests(realm, curQuestIndices) || IsAvailableOnCompleteQuestGroup(realm, completeQuestGroupIndex));
}

/// <summary>The rules of one place in a list, for one player and for a party.</summary>
public record struct IndunRuleDataPair(IndunRuleData? SingleData, IndunRuleData? PartyData)
{
    public readonly IndunRuleData? ShowingData => IndunManager.instance.IsAttributeDungeon ? PartyData : SingleData;

    public readonly IndunInformation.Entry? ShowingEntryInfo => ShowingData?.ShowingEntryInfo;

    public readonly bool IsEmpty => SingleData is null && PartyData is null;

    /// <summary>Drops what is closed to the realm.</summary>
    public void ValidateForRealm(E_REALM realm)
    {
        if (SingleData?.IsAvailableOnRealm(realm) == false)
            SingleData = null;
        if (PartyData?.IsAvailableOnRealm(realm) == false)
            PartyData = null;
    }
}
