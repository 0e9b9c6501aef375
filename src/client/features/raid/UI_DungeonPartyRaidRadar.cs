using Brask.UI.BattleRadar;
using Engine;

/// <summary>The radar of a raid: the boss's lair, on which a click shows everybody a place.</summary>
[PlainTemplate(false)]
public sealed class UI_DungeonPartyRaidRadar : UI_BattleRadar
{
    /// <summary>The part of each raid's map that its radar shows.</summary>
    public const int LairArea = 2;

    private const float SecondsBetweenPings = 0.5f;

    private float m_LastCommandSendedTime = -SecondsBetweenPings;

    /// <summary>Many may come at once.</summary>
    public override float PingEffectDuration => 0.8f;

    public override void WhenClicked(Pointer pointer)
    {
        if (pointer.HasMoved || !m_ClickArea.IsAt(pointer.PressedAt) || Clock.Time - m_LastCommandSendedTime < SecondsBetweenPings)
            return;

        m_LastCommandSendedTime = Clock.Time;
        var place = m_ClickArea.FromScreen(pointer.PressedAt) - m_ClickArea.Rect.Center;
        PacketFlow_Party.CS_PartyRaidPosActionCmd(PartyRaidPosActionCmdType.GOTO_OBJECTIVE_AREA, new(place, 0));
    }

    protected override void WhenEnabled()
    {
        if (SceneManager.instance.IsEternalSanctumGuildScene())
        {
            Owner.Active = false;
            return;
        }

        base.WhenEnabled();
        ShowArea(LairArea);
        WhileShown.Add(PacketFlow_Party.OnPartyRaidActionCommand, OnPosActionCmdReceived);
    }

    /// <summary>All radars are alike, so a place on one is the same on the others.</summary>
    private void OnPosActionCmdReceived(PartyRaidPosActionCmdType command, System.Numerics.Vector3 place)
    {
        var ground = RadarToWorldPosition(new(place.X, place.Y));
        ShowCommandFromServer((HostActionCmd)command, new(ground.X, ground.Z));
    }
}
