/*
 * Accepts a colour and a type for the health gauge without applying either.
 */
using Engine;

public partial class UI_PlayerStatus
{
    public void UpdateViewHPGaugeColor(Color color) { }

    public void UpdateViewHPGaugeType(UI_GaugeSimplePro.GaugeTypes type) { }
}
