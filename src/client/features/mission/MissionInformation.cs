/// <summary>How far the growth assignments are done.</summary>
public partial class GrowAssignmentInformation
{
    public void Clear() { }
}

/// <summary>Points of each mileage.</summary>
public partial class MileageInformation;

/// <summary>Mission rewards to take.</summary>
public partial class MissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mission, E_CONTENT_TYPE.MISSION);

/// <summary>Growth assignments to complete.</summary>
public partial class GrowthAssignmentIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GrowthAssignment, E_CONTENT_TYPE.GROW_ASSIGNMENT);

/// <summary>Missions for new and returning players to complete.</summary>
public partial class NewReturnMissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.NewReturnMission, E_CONTENT_TYPE.NONE);
