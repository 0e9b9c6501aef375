public partial class RankInformation
{
    public SourceValue<RankBoardInfo> Board { get; } = new(new());

    public sealed class RankBoardInfo
    {
        public void Clear() { }
    }
}

public partial class RankIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rank, E_CONTENT_TYPE.RANKING);
