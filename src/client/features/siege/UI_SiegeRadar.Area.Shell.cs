/*
 * Answers false for any area, null included, and changes nothing.
 */
namespace Brask.UI.BattleRadar;

public partial class UI_SiegeRadar
{
    public bool SetArea(Area? area) => false;
}
