using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The hunting ground with both teams, and the monsters that have an icon of their own.</summary>
[PlainTemplate(false)]
public sealed class UI_ConflictRadar_Genocide : UI_ConflictRadar
{
    protected override Area? GetConflictArea() => IndunManager.instance.CurrentGenocideArea;

    protected override void OnNoColliderInSetup() => Owner.Active = false;
}
