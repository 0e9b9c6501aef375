/// <summary>Specialisation points to spend.</summary>
public partial class SpecializeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Specialize, E_CONTENT_TYPE.SPECIALIZE);
