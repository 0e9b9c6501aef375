/// <summary>The hours of the conflicts, for the list in the battle menu.</summary>
public sealed class ConflictHours : ContestHours
{
    public override string Name => TextEnum.UIPage_ConflictList_100111.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.FIELD_CONFLICT;

    /// <summary>The page of conflicts lists those to come; who wants into the running one goes from here.</summary>
    public override Action? Enter => Current is { } row && UI_Conflict_Item.WhyNotEnter(row) is null ? GoThere : null;

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings =>
        from day in Days
        from row in ConflictDataTable.instance.GetAll()
        where row.Type != E_FIELD_CONFLICT.HOLY_WAR && row.BeginDayOfWeek == (int)day.DayOfWeek
        let begin = day + row.BeginTime
        where begin > Now || row != ConflictManager.instance.DecidedConflict
        orderby begin
        select (begin, begin + TimeSpan.FromMinutes(row.MaxMinutes));

    private static ConflictData? Current =>
        ConflictDataTable.instance.GetAll().FirstOrDefault(static row => row.Type != E_FIELD_CONFLICT.HOLY_WAR && row.IsAt(Now, TimeSpan.Zero));

    private static void GoThere()
    {
        if (Current is { } row)
            SceneManager.CancelMatchingFirst(() => SceneManager.instance.GoToNextScene(row.MapIndex, partyMatch: false));
    }
}
