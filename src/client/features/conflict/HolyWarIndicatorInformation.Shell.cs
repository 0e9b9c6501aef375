public partial class HolyWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.HolyWar, E_CONTENT_TYPE.HOLY_WAR);
