/// <summary>Mission rewards to take.</summary>
public partial class MissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mission, E_CONTENT_TYPE.MISSION);
