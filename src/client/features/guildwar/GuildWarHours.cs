/// <summary>Guild wars in the list of the day's contests: when guilds may apply.</summary>
public sealed class GuildWarHours : ContestHours
{
    public override string Name => TextEnum.UI_ARENA_GUILDPVP.Text();

    public override E_CONTENT_TYPE Content => E_CONTENT_TYPE.GUILD_WAR;

    protected override (TextEnum Until, TextEnum From) OpenTexts => (TextEnum.Contest_AppliesUntil, TextEnum.Contest_AppliesFrom);

    public override IEnumerable<(DateTime Begin, DateTime End)> Openings => GuildWarTimeTableDataTable.instance.All.Select(static row => (row.OpenDate, row.CloseDate));
}
