public sealed class SiegeSkirmishHours : ContestHours
{
    public override string Name => TextEnum.OfferWallHandler_17006503.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.SIEGE_SKIRMISH;

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings => SiegeSkirmishTimeTableDataTable.instance.GetAll().Select(static row => (row.TimeOpen, row.TimeClose));
}
