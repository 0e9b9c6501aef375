/*
 * Declares the genocide radar as a conflict radar whose SetupUI does nothing.
 */
using Engine;

namespace Brask.UI.BattleRadar;

[PlainTemplate(false)]
public partial class UI_ConflictRadar_Genocide : UI_ConflictRadar
{
    public override void SetupUI() { }
}
