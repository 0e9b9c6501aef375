public partial class GuildInformation
{
    /// <summary>What the server told of the player's guild last.</summary>
    public GuildInfo Guild { get; private set; }

    public bool IsJoinedGuild() => Guild.guildNo != 0;

    public void RequestGuildChangeNotice(string notice, bool isNoticeHide) { }

    /// <summary>Asks before it pays.</summary>
    public void RequestGuildAdvertiseRegist(string introduction) { }

    public void RequestGuildAdvertiseRemove() { }
}

public partial struct GuildInfo
{
    public long guildNo;
    public bool isNoticeHide;
}
