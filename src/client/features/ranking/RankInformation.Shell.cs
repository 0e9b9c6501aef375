public partial class RankInformation
{
    public SourceValue<RankBoardInfo> Board { get; } = new(new());

    public sealed class RankBoardInfo
    {
        public void Clear() { }
    }
}
