/// <summary>Growth assignments to complete.</summary>
public partial class GrowthAssignmentIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GrowthAssignment, E_CONTENT_TYPE.GROW_ASSIGNMENT);
