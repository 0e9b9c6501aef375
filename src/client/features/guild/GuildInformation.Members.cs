public partial class GuildInformation
{
    /// <summary>Where a member is; null for one who is not there.</summary>
    public GuildMemberConnect? GetConnectByCharNo(long characterNumber) => null;
}

public partial class GuildMemberConnect;
