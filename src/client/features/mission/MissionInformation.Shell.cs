public partial class GrowAssignmentInformation
{
    /// <summary>
    /// Changes nothing; CurrentChapterIndex is 0 before and after the call.
    /// </summary>
    public void Clear() { }
}

public partial class GrowthAssignmentIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GrowthAssignment, E_CONTENT_TYPE.GROW_ASSIGNMENT);
