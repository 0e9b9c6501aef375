public partial class ConflictInformation;

public partial class ConflictIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.Conflict, E_CONTENT_TYPE.FIELD_CONFLICT);

public partial class HolyWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.HolyWar, E_CONTENT_TYPE.HOLY_WAR);
