/*
 * Declares the conflict radars on top of the shared battle radar; SetupUI does nothing here.
 */
using Engine;

namespace Brask.UI.BattleRadar;

[PlainTemplate(false)]
public partial class UI_ConflictRadar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_ConflictRadar_HolyWar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_ConflictRadar_Genocide : UI_BattleRadar
{
    public void SetupUI() { }
}
