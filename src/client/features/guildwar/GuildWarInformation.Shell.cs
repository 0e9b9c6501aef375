public partial class GuildWarInformation
{
    public bool CanBattleJoin() => false;

    public XAction<long, IReadOnlyList<GuildWarCommander>?> OnGuildWarCommanderChanged { get; } = new();

    public IReadOnlyList<GuildWarCommander>? GetGuildWarCommanders(long guildNumber) => null;

    public GuildWarCommanderType GetGuildWarCommanderType(long characterNumber, long guildNumber) => GuildWarCommanderType.NONE;
}
