/// <summary>The red dot of the guild: something to take or to do, or news for its managers.</summary>
public sealed class GuildIndicatorInformation() : IndicatorInformation(IndicatorTarget.Guild, E_CONTENT_TYPE.GUILD)
{
    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    /// <summary>
    /// The event refreshes the dot only after a change, so the direct call gives it its first state
    /// at login.
    /// </summary>
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        GuildManager.OnGuildRewardUpdate.Add(CheckIndicatorState);
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        // Pairs with the Add at login; without it this handler would stay subscribed after logout.
        GuildManager.OnGuildRewardUpdate.Remove(CheckIndicatorState);
        base.OnPlayerLogout(characterObjectData);
    }

    public static bool IsAttention_Season() => War.RewardType is GuildWarRewardType.SEASON or GuildWarRewardType.ROUND || War.CanRequstJoinAndTime();

    public static bool IsAttention_Rank() => War.RankReward;

    /// <summary>
    /// Tests run from strongest to weakest, and the first that holds wins. With all three flags
    /// true, wars unlocked, no war reward or join request open and one new applicant, the result is
    /// New.
    /// </summary>
    public void CheckIndicatorState()
    {
        var info = UserDataStorage.GuildInfo.Value;
        // While war content is locked, neither its rewards nor a joinable battle can light the
        // dot.
        var (guild, hasWars) = (info.Guild, !GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_WAR));
        if (!info.IsJoinedGuild())
            SetIndicatorState(IndicatorState.No);
        else if (!guild.attendanceRewardFlag || !guild.donationRewardFlag || !guild.attendanceFlag || (hasWars && (IsAttention_Season() || IsAttention_Rank())))
            SetIndicatorState(IndicatorState.Attention);
        else
            SetIndicatorState(GuildManager.instance.IsNewReqRecv() || (hasWars && War.CanBattleJoin()) ? IndicatorState.New : IndicatorState.No);
    }
}
