public partial class GrowAssignmentInformation
{
    public void Clear() { }
}

public partial class MileageInformation;

public partial class MissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mission, E_CONTENT_TYPE.MISSION);

public partial class GrowthAssignmentIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GrowthAssignment, E_CONTENT_TYPE.GROW_ASSIGNMENT);

public partial class NewReturnMissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.NewReturnMission, E_CONTENT_TYPE.NONE);
