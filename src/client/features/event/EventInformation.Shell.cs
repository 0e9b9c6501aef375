public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT)
{
    /// <summary>
    /// Ignores the ranks it is given.
    /// </summary>
    public void OnRankRewardNotify(E_RANK_INDEX[] rankIndices) { }

    /// <summary>
    /// Does nothing, whatever the rank.
    /// </summary>
    public void RemoveReward(E_RANK_INDEX rankIndex) { }
}
