using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;

/// <summary>The colosseum from above, with its two teams.</summary>
[PlainTemplate(false)]
public sealed class UI_ColosseumRadar : UI_BattleRadar
{
    /// <param name="pingPosition">A point of the radar: all are alike.</param>
    public void ShowCommand(ArenaPosActionCmdType command, Vector2 pingPosition)
    {
        var ground = RadarToWorldPosition(pingPosition);
        ShowCommandFromServer((HostActionCmd)command, new(ground.X, ground.Z));
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (ColosseumManager.instance.ArenaColosseumModeController.RuleData is { } rule)
            ShowArea(rule.BattleAreaIndex % 10000);

        // The first round begins where everybody stands at his place; the manager's event has passed by then.
        ColosseumManager.instance.SetMinimapAngle.Add(InitMinimapAngle);
        InitMinimapAngle();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (ColosseumManager.instance.Exists())
            ColosseumManager.instance.SetMinimapAngle.Remove(InitMinimapAngle);
    }

    protected override void SendPing(HostActionCmd action, Vector2 radarPosition) =>
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumPosActionCmd((ArenaPosActionCmdType)action, new(radarPosition, 0));
}
