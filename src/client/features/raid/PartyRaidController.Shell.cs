public partial class PartyRaidController
{
    public FIELD_STATE FieldState { get; private set; }

    /// <summary>
    /// Made once with the controller and without a setter: change its contents, not the object.
    /// </summary>
    public ReviveInformation ReviveInfo { get; } = new();

    /// <summary>
    /// Has no effect for either value.
    /// </summary>
    public void ShowCamButton(bool visible) { }

    public IndunRulePartyRaidDataPair? DataSource { get; set; }

    public void ResetCountDown() { }

    /// <summary>
    /// Takes the players without storing them, so GetPartyRaidMemberInfo does not find them
    /// afterwards.
    /// </summary>
    public void UpdatePartyScore(PartyRaidPlayerData[] players) { }

    public void UpdatePartyRaidMemberList(PartyRaidPlayerData[] players) { }

    /// <summary>
    /// False in every phase; it does not follow FieldState.
    /// </summary>
    public bool IsStarted => false;

    public ResultInformation ResultInfo { get; } = new();

    /// <summary>
    /// Changes neither FieldState nor any timer.
    /// </summary>
    public void UpdateFieldState(FIELD_STATE state, float remainSec) { }

    public void ClearPartyRaidMemberList() { }

    public void ReleaseTickEvent() { }

    public partial class ResultInformation
    {
        public PartyRaidResult RaidResult { get; set; }

        public int PlaySeconds { get; set; }

        public byte Rating { get; set; }

        public RewardResultData? Reward { get; set; }

        public void Clear() { }
    }

    /// <summary>
    /// Null for every number, so callers must handle an unknown member.
    /// </summary>
    public PartyRaidMemberInfo? GetPartyRaidMemberInfo(long characterNumber) => null;
}

public partial class PartyRaidMemberInfo
{
    public RankingInfo RaidRankingInfo { get; } = new();

    public partial class RankingInfo
    {
        /// <summary>
        /// Ranks are counted from 0, so -1 tells a member without a rank from the best one.
        /// </summary>
        public int Ranking { get; set; } = -1;
        public float ScoreRatio { get; set; }
    }
}
