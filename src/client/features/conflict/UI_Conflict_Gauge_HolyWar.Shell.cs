using Engine;

[PlainTemplate(false)]
public partial class UI_Conflict_Gauge_HolyWar : UIBase
{
    public List<UI_Conflict_GaugeBase_BaseConquest> HolyWarGauges { get; } = [];
}

public partial class UI_Conflict_GaugeBase_BaseConquest : Component
{
    public E_REALM GetHolyWarConquestStat() => E_REALM.NEUTRAL;
}
