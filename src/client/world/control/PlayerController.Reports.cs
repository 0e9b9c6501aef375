using System.Numerics;
using Engine;

// What the server hears of the player's moves. Others see him go to a point a little ahead of him: from its distance they
// know his speed, and he is there when the next report comes.
public sealed partial class PlayerController
{
    private const float SEND_MOVE_POS_UPDATE_TIME = 0.2f;
    private const float SEND_BF_MOVE_POS_UPDATE_TIME = 0.6f;
    private const float Ahead = 2;

    private double m_lastSendMoveTime;

    private static bool IsReported => SceneManager.instance is var scenes && scenes.Exists() && scenes.IsBattleServerUseScene();

    private long CharacterNumber => ((CharacterObjectData)m_Owner.LivingData).CharacterNumber;

    /// <summary>The server puts the player somewhere; without a place it asks where he is.</summary>
    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        base.SetPositionFromServer(pos, targetPos, syncServerPos);
        if (m_serverPos != Vector3.Zero)
            APINav.SetPosition(m_serverPos);
        else
            Report(Owner.Position, Owner.Position);
        ServerPositionInitialize();
    }

    public override void ServerPositionInitialize()
    {
        base.ServerPositionInitialize();
        CharacterManager.instance.ViewAgentChangeParent(Owner, SceneManager.instance.IsArenaScene() ? ViewAgent.Everything : ViewAgent.Near);
    }

    public override void API_SetPosition(Vector3 position, Vector3 angle)
    {
        base.API_SetPosition(position, angle);
        if (!IsReported)
            return;

        if (ClientLoading.isHostLoadComplete)
            CustomPacket.Send_CP_CharacterWarp(CharacterNumber, position, angle);
        Report(position, position);
    }

    private void ReportMove()
    {
        var interval = SceneManager.instance.IsBattleFieldScene() ? SEND_BF_MOVE_POS_UPDATE_TIME : SEND_MOVE_POS_UPDATE_TIME;
        if (!IsReported || Clock.RealTime <= m_lastSendMoveTime + interval)
            return;

        m_lastSendMoveTime = Clock.RealTime;
        var speed = m_Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed) * m_MoveSpeedRatio;
        Report(Owner.Position, Owner.Position + m_moveDir * (interval * speed + Ahead));
    }

    private void ReportStop()
    {
        if (IsReported)
            Report(Owner.Position, Owner.Position);
    }

    private void Report(Vector3 position, Vector3 target) => PacketFlow.Send_PN_CharacterMove(CharacterNumber, position, target);
}
