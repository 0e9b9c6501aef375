public partial class GuildDungeonController
{
    /// <summary>
    /// Others can read the state, but only the controller itself can set it.
    /// </summary>
    public FIELD_STATE FieldState { get; private set; }

    public ReviveInformation ReviveInfo { get; } = new();

    public void ShowCamButton(bool visible) { }

    /// <summary>
    /// Null until it has been set, so readers must check it.
    /// </summary>
    public GuildDungeonRuleDataPair? DataSource { get; set; }

    public void UpdateScore(HostPlayerContextGuildDungeon[] players, int totalScore) { }

    /// <summary>
    /// The same object for the controller's whole life; its contents change, it is never replaced.
    /// </summary>
    public ResultInformation ResultInfo { get; } = new();

    public void UpdateFieldState(FIELD_STATE state, float remainSec) { }

    public void ClearMemberList() { }

    public void ReleaseTickEvent() { }

    public partial class ResultInformation
    {
        public GuildDungeonResult Result { get; set; }

        public int PlaySeconds { get; set; }

        public byte Rating { get; set; }

        /// <summary>
        /// Null as long as no reward has been assigned.
        /// </summary>
        public RewardResultData? Reward { get; set; }

        public void Clear() { }
    }

    /// <summary>
    /// Gives null for any character number, so callers must cope without a member.
    /// </summary>
    public PartyRaidMemberInformation? GetPartyRaidMemberInfo(long characterNumber) => null;
}

public partial class GuildDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.GuildDungeon, E_CONTENT_TYPE.GUILD_DUNGEON);
