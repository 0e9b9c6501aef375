using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The radar of a war, with the pings of the squad.</summary>
public abstract partial class UI_BattleRadar : UIBase
{
    /// <param name="pingPosition">X and Z in the world.</param>
    public void ShowCommandFromServer(HostActionCmd command, Vector2 pingPosition) { }
}

[PlainTemplate(false)]
public partial class UI_ConflictRadar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_ConflictRadar_HolyWar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_GuildWarRadar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_SiegeRadar : UI_BattleRadar;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Radar : UI_BattleRadar;
