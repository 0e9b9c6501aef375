/// <summary>The player's guild and its members.</summary>
public partial class GuildInformation
{
    /// <summary>What the server told of the player's guild last.</summary>
    public GuildInfo Guild { get; private set; }

    public bool IsJoinedGuild() => Guild.guildNo != 0;

    public void RequestGuildChangeNotice(string notice, bool isNoticeHide) { }

    /// <summary>Asks before it pays.</summary>
    public void RequestGuildAdvertiseRegist(string introduction) { }

    public void RequestGuildAdvertiseRemove() { }

    /// <summary>Where a member is; null for one who is not there.</summary>
    public GuildMemberConnect? GetConnectByCharNo(long characterNumber) => null;
}

/// <summary>A guild as its members see it.</summary>
public partial struct GuildInfo
{
    public long guildNo;
    public bool isNoticeHide;
}

/// <summary>Where a member plays.</summary>
public partial class GuildMemberConnect;

/// <summary>A member of the guild.</summary>
public partial class GuildMemberInformation
{
    public long charNo { get; set; }
    public string char_nick { get; set; } = "";
}

/// <summary>Guilds found, requests to join them, and the guild rankings.</summary>
public partial class GuildSearchInformation;

/// <summary>Something to do in the guild.</summary>
public partial class GuildIndicatorInformation() : IndicatorInformation(IndicatorTarget.Guild, E_CONTENT_TYPE.GUILD);
