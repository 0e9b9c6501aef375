public partial class IndunRuleData
{
    /// <summary>
    /// Decides which entry accepts the dungeon: SingleDungeonEnter takes only Single, while
    /// CheckPartyDungeonEnter takes Party, GENOCIDE_DUNGEON and HolyWar.
    /// </summary>
    public IndunTypes IndunType { get; set; }
    public E_ATTRIBUTE_OPTION_TYPE attribute_type { get; set; }
    public int UIOrder { get; set; }
    /// <summary>
    /// For a party entry that is no holy war, true selects the event elite ticket instead of the
    /// elite one. A retry also checks that the event is still running.
    /// </summary>
    public bool IsEvent { get; set; }

    public int power_min { get; set; }

    public int power_max { get; set; }

    public int defence_min { get; set; }

    public int defence_max { get; set; }

    public int attribute_min { get; set; }

    public int attribute_max { get; set; }

    public int GetQuestGroupIndexRelated(E_REALM realm) => 0;

    public bool HasStarReward => false;

    public bool IsAvailableOnQuests(E_REALM realm, List<int> curQuestIndices) => false;
}

public partial class IndunRuleDataTable : Singleton<IndunRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Callers must test for null: IndunInformation skips nodes whose dungeon has no rule.
    /// </summary>
    public IndunRuleData? GetItemFromPool(int mapIndex) => null;
}

public partial class WeekDayDungeonRuleData
{
    public int ReviveTime { get; set; }
}

public partial class WeekDayDungeonRuleDataTable : Singleton<WeekDayDungeonRuleDataTable>, ITable
{
    public void LoadPool() { }

    public WeekDayDungeonRuleData? Get(int mapIndex) => null;
}

public partial class EventDungeonRuleData
{
    public int EventGroupIndex { get; set; }
}
