/// <summary>A dimension raid to play.</summary>
public partial class DimensionRaidIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID);
