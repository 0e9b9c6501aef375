/// <summary>Missions for new and returning players to complete.</summary>
public partial class NewReturnMissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.NewReturnMission, E_CONTENT_TYPE.NONE);
