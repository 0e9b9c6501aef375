/// <summary>The hours of the sieges, for the list in the battle menu.</summary>
public sealed class SiegeHours : ContestHours
{
    public override string Name => TextEnum.Siege_OutGame_Message81.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.SIEGE_WAR;

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings => SiegeTimeTableDataTable.instance.GetAllDatas()
        .Select(static row => (row.SiegeTimeOpen, row.SiegeTimeClose(SiegeRuleDataTable.instance.GetData(row.RuleIndex))));
}
