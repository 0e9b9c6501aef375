/*
 * Makes a base conquest gauge that answers true for HolyWarGauge.
 */
using Engine;

[PlainTemplate(false)]
public class UI_Conflict_Gauge_HolyWar : UI_Conflict_Gauge_BaseConquest
{
    public override bool HolyWarGauge => true;
}
