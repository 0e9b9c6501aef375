public partial class RuneIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rune, E_CONTENT_TYPE.RUNE);
