/*
 * Takes the ping interval from the selected skirmish rule, or from the base radar without one.
 */
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The radar of a skirmish.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Radar : AreaRadar
{
    protected override float GetPingCommandInterval() => SiegeSkirmishManager.instance.SelectRuleData?.RadarPingCooltimeSec ?? base.GetPingCommandInterval();
}
