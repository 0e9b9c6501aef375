/// <summary>Something to do in the season event.</summary>
public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT);
