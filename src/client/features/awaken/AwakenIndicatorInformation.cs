/// <summary>An awakening within reach.</summary>
public partial class AwakenIndicatorInformation() : IndicatorInformation(IndicatorTarget.Awaken, E_CONTENT_TYPE.AWAKEN);
