/// <summary>The rules of a dungeon of the week.</summary>
public partial class WeekDayDungeonRuleData;

public partial class WeekDayDungeonRuleDataTable : Singleton<WeekDayDungeonRuleDataTable>, ITable
{
    public void LoadPool() { }

    public WeekDayDungeonRuleData? Get(int mapIndex) => null;
}
