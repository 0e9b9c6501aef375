/// <summary>Floors of the eternal sanctum to play.</summary>
public partial class EternalSanctumIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.EternalSanctum, E_CONTENT_TYPE.TOWER_SINGLE);
