/// <summary>Colosseum rewards to take.</summary>
public partial class ColosseumIndicatorInformation() : IndicatorInformation(IndicatorTarget.Colosseum, E_CONTENT_TYPE.ARENA_COLOSSEUM);
