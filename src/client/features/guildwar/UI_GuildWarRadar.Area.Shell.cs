/*
 * Gives the radar a SetArea that answers false for every area, null included.
 */
namespace Brask.UI.BattleRadar;

public partial class UI_GuildWarRadar
{
    public bool SetArea(Area? area) => false;
}
