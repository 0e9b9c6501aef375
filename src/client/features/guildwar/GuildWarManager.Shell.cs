public partial class GuildWarManager
{
    public long MatchingGuild1Number { get; set; }

    public void StopAutoGuildWarChase() { }

    public void StopGuildWarChase() { }
}
