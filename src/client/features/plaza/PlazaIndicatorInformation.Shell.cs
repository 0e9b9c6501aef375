public partial class PlazaIndicatorInformation() : IndicatorInformation(IndicatorTarget.Plaza, E_CONTENT_TYPE.NONE);
