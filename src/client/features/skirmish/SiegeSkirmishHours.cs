/// <summary>
/// Describes the skirmish to the code that handles contest hours: its name, its content type, its
/// openings from the time table, and the screen that leads in.
/// </summary>
public sealed class SiegeSkirmishHours : ContestHours
{
    public override string Name => TextEnum.OfferWallHandler_17006503.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.SIEGE_SKIRMISH;

    /// <summary>The first time each player chooses his skill.</summary>
    public override Action? Enter => static () =>
    {
        // The choice outlives a skirmish, since the manager's Clear leaves it alone.
        if (SiegeSkirmishManager.instance.SpecializeIndex == 0)
            UIManager.instance.GetOrNew<UI_SiegeSkirmish_Enter>();
        else
            UIManager.instance.GetOrNew<UI_CastleWarResourcesEnter_Popup>();
    };

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings => SiegeSkirmishTimeTableDataTable.instance.GetAll().Select(static row => (row.TimeOpen, row.TimeClose));
}
