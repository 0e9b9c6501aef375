/*
 * Answers that this radar is not being force-moved, whatever happens around it.
 */
namespace Brask.UI.BattleRadar;

public partial class UI_ConflictRadar
{
    public bool IsForceMoving => false;
}
