public partial class RankInformation
{
    /// <summary>
    /// The property has no setter, so the SourceValue stays the same instance for the object's
    /// whole life and listeners can keep hold of it.
    /// </summary>
    public SourceValue<RankBoardInfo> Board { get; } = new(new());
    public SourceValue<RankDetailInfo> Detail { get; } = new(new());

    public sealed class RankBoardInfo
    {
        public void Clear() { }
    }

    public sealed class RankDetailInfo
    {
        public void Clear() { }
    }
}

public partial class RankIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rank, E_CONTENT_TYPE.RANKING)
{
    public void ClearRewards() { }

    public void RemoveReward(E_RANK_INDEX rankIndex) { }
}
