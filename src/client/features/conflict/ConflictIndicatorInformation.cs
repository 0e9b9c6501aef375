/// <summary>A conflict between the realms to join.</summary>
public partial class ConflictIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.Conflict, E_CONTENT_TYPE.FIELD_CONFLICT);
