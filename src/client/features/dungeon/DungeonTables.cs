/// <summary>The rules of a dungeon.</summary>
public partial class IndunRuleData
{
    public IndunTypes IndunType { get; set; }
    public E_ATTRIBUTE_OPTION_TYPE attribute_type { get; set; }
    public bool IsEvent { get; set; }
}

public partial class IndunRuleDataTable : Singleton<IndunRuleDataTable>, ITable
{
    public void LoadPool() { }

    public IndunRuleData? GetItemFromPool(int mapIndex) => null;
}

/// <summary>The rules of a dungeon of the week.</summary>
public partial class WeekDayDungeonRuleData;

public partial class WeekDayDungeonRuleDataTable : Singleton<WeekDayDungeonRuleDataTable>, ITable
{
    public void LoadPool() { }

    public WeekDayDungeonRuleData? Get(int mapIndex) => null;
}

/// <summary>The rules of a dungeon that is open for an event.</summary>
public partial class EventDungeonRuleData
{
    public int EventGroupIndex { get; set; }
}
