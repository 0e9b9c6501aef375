/// <summary>Something to do in the castle war.</summary>
public partial class CastleWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.CastleWar, E_CONTENT_TYPE.SIEGE_WAR);
