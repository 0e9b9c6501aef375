using System.Collections;
using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;

/// <summary>The colosseum from above, with its two teams.</summary>
[PlainTemplate(false)]
public sealed class UI_ColosseumRadar : UI_BattleRadar
{
    /// <summary>The pattern for the alarms.</summary>
    public UI_ColosseumRadarAlarmMarker m_AlarmMarker;

    /// <summary>Counts down at a place of the map; several may run at once.</summary>
    public void PlayAlarm(int remainTime, Vector3 worldPosition)
    {
        var marker = m_AlarmMarker.Owner.Copy(m_AlarmMarker.Owner.Parent).Get<UI_ColosseumRadarAlarmMarker>()!;
        marker.rectTransform.Place = WorldToRadarPosition(worldPosition);
        marker.Owner.LocalRotation = MarkerRotation;
        marker.Owner.Active = true;
        marker.CountDown(remainTime);
    }

    /// <param name="pingPosition">A point of the radar: all are alike.</param>
    public void ShowCommand(ArenaPosActionCmdType command, Vector2 pingPosition)
    {
        var ground = RadarToWorldPosition(pingPosition);
        ShowCommandFromServer((HostActionCmd)command, new(ground.X, ground.Z));
    }

    /// <summary>Automatic play would lead him back to the enemy that he had chosen.</summary>
    public override bool ForceMove(Vector3 worldPosition)
    {
        PlayerSide.ClearManualTargets();
        return base.ForceMove(worldPosition);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (ColosseumManager.instance.ArenaColosseumModeController.RuleData is { } rule)
            ShowArea(rule.BattleAreaIndex % 10000);

        // The first round begins where everybody stands at his place; the manager's event has passed by then.
        WhileShown.Add(ColosseumManager.instance.SetMinimapAngle, InitMinimapAngle);
        InitMinimapAngle();
    }

    protected override void SendPing(HostActionCmd action, Vector2 radarPosition) =>
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumPosActionCmd((ArenaPosActionCmdType)action, new(radarPosition, 0));
}

/// <summary>A number on the map that counts down to 1 and vanishes.</summary>
public sealed class UI_ColosseumRadarAlarmMarker : BComponent
{
    public Label m_Text;

    public void SetText(string msg) => m_Text.Text = msg;

    public void CountDown(int seconds) => StartRoutine(Count(seconds));

    protected override void WhenDisabled() => Owner.Destroy();

    private IEnumerator Count(int seconds)
    {
        for (; seconds >= 1; seconds--)
        {
            SetText($"{seconds}");
            var due = Clock.RealTime + 1;
            yield return Wait.Until(() => Clock.RealTime >= due);
        }
        Owner.Destroy();
    }
}
