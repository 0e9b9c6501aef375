/// <summary>Killers to take revenge on.</summary>
public partial class RevengeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Revenge, E_CONTENT_TYPE.REVENGE);
