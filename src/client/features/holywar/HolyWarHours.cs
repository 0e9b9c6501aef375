/// <summary>When holy wars can be joined, for the list in the battle menu.</summary>
public sealed class HolyWarHours : ContestHours
{
    public override string Name => TextEnum.HOLYWAR_TEXT_16.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.HOLY_WAR;

    /// <summary>
    /// The same two texts serve each opening: one counts to its end, the other names its beginning.
    /// </summary>
    protected override (TextEnum Until, TextEnum From) OpenTexts => (TextEnum.Contest_AppliesUntil, TextEnum.Contest_AppliesFrom);

    /// <summary>
    /// Joining runs from PRE_EVENT_TIME_BEFORE_CONFLICT_START to HolyWarStartMargin seconds before
    /// the war begins, so an opening ends ahead of the war itself. Rows of other grades than 1 add
    /// no opening of their own.
    /// </summary>
    public override IEnumerable<(DateTime Begin, DateTime End)> Openings =>
        from day in Days
        from row in ConflictDataTable.instance.GetAll()
        where row is { Type: E_FIELD_CONFLICT.HOLY_WAR, Grade: 1 } && row.BeginDayOfWeek == (int)day.DayOfWeek
        orderby day, row.BeginTime
        let begin = day + row.BeginTime
        select (begin.AddSeconds(-ConflictManager.PRE_EVENT_TIME_BEFORE_CONFLICT_START), begin.AddSeconds(-ConflictManager.instance.HolyWarStartMargin));
}
