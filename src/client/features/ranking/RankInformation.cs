/// <summary>The ranking boards.</summary>
public partial class RankInformation;

/// <summary>Ranking rewards to take.</summary>
public partial class RankIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rank, E_CONTENT_TYPE.RANKING);
