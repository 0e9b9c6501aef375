/// <summary>The conflicts between the realms, and which of them the player may enter.</summary>
public partial class ConflictInformation;

/// <summary>A conflict between the realms to join.</summary>
public partial class ConflictIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.Conflict, E_CONTENT_TYPE.FIELD_CONFLICT);

/// <summary>A holy war to join.</summary>
public partial class HolyWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.HolyWar, E_CONTENT_TYPE.HOLY_WAR);
