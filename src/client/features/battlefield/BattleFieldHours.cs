/// <summary>
/// Yields one opening for each pair of a day in Days and a timetable row valid on its weekday, so
/// two matching rows give two openings.
/// </summary>
public sealed class BattleFieldHours : ContestHours
{
    public override string Name => TextEnum.UI_ARENA_BATTLEFIELD.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.BATTLE_FIELD;

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings =>
        from day in Days
        from row in BattleFieldTimeTableDataTable.instance.GetAll()
        where row.IsSameDayOfWeek(day.DayOfWeek)
        select (day + row.Begin, day + row.End);
}
