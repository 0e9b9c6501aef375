using System.Numerics;
using Engine;

// What the server hears of the player's moves. Others see him go to a point a little ahead of him: from its distance they
// know his speed, and he is there when the next report comes.
public sealed partial class PlayerController
{
    private const float SEND_MOVE_POS_UPDATE_TIME = 0.2f;
    private const float SEND_BF_MOVE_POS_UPDATE_TIME = 0.6f;
    private const float Ahead = 2;

    /// <summary>Map units that he must have come for a new point of the trail.</summary>
    private const float TrailSpacing = 10;

    /// <summary>He was placed and has not walked since; a warp portal that he stands in then ignores him.</summary>
    public bool m_usedWarp;

    private readonly Queue<Vector2> m_movedPositionQueue = [];
    private Vector2 m_lastMovedPos;
    private double m_lastSendMoveTime;

    /// <summary>He has walked since others heard where he stands. The state that he left cannot tell this: of several changes in one frame only the last is announced.</summary>
    private bool m_hasWalked;

    /// <summary>Where he has been, on the field map, the oldest first.</summary>
    public Queue<Vector2> MovedPositionQueue => m_movedPositionQueue;

    private long CharacterNumber => Character.CharacterData.CharacterNumber;

    /// <summary>The server puts the player somewhere; without a place it asks where he is.</summary>
    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        base.SetPositionFromServer(pos, targetPos, syncServerPos);
        if (m_serverPos != Vector3.Zero)
            Owner.Position = m_serverPos;
        else
            ReportPosition();
        ServerPositionInitialize();
    }

    public override void ServerPositionInitialize()
    {
        base.ServerPositionInitialize();
        TakeViewAgent();
    }

    public override void API_SetPosition(Vector3 position, Vector3 angle)
    {
        base.API_SetPosition(position, angle);
        (m_usedWarp, m_clickedPoint) = (true, null);
        if (!Scene.IsBattleServerUseScene())
            return;

        CustomPacket.Send_CP_CharacterWarp(CharacterNumber, position, angle);
        PacketFlow.Send_PN_CharacterMove(CharacterNumber, position, position);
    }

    public override void API_Warp(Vector3 position, Vector3 angle)
    {
        base.API_Warp(position, angle);
        if (CameraController.instance is var camera && camera.Exists())
            camera.ResetCameraToBackward(true);
    }

    public override void API_MovePosition(Vector3 position, Vector3 moveDir)
    {
        base.API_MovePosition(position, moveDir);
        if (Scene.IsBattleServerUseScene())
            PacketFlow.Send_PN_CharacterMove(CharacterNumber, position, position + moveDir * Ahead);
    }

    public override void OnDashEnd()
    {
        base.OnDashEnd();
        if (!GameAppPrePlay.IsPrePlay)
            ReportPosition();
    }

    protected override void UpdateWingFly()
    {
        if (IsReportDue(SEND_MOVE_POS_UPDATE_TIME, out var way))
            PacketFlow.CS_CharacterWingFlyMove(CharacterNumber, Owner.Position, Owner.Position + m_moveDir * (way + Ahead));
    }

    private void ReportMove()
    {
        m_hasWalked = true;
        var interval = Scene.IsBattleFieldScene() ? SEND_BF_MOVE_POS_UPDATE_TIME : SEND_MOVE_POS_UPDATE_TIME;
        if (Scene.IsBattleServerUseScene() && IsReportDue(interval, out var way))
            PacketFlow.Send_PN_CharacterMove(CharacterNumber, Owner.Position, Owner.Position + LeadOnGround(way));
    }

    /// <summary>How far ahead of him the others let him run. It follows walls: to reach a place behind one he would run around it.</summary>
    private Vector3 LeadOnGround(float way)
    {
        var agent = m_Owner.Controllers.NavigationController.NavMeshAgent;
        if (!agent.Exists())
            return m_moveDir * (way + Ahead);
        if (APINav.IsNavigationRunning())
            return LeadOnPath(agent, way);

        var next = agent.Slide(m_moveDir * way) with { Y = 0 };
        if (next.Length() < 0.01f)
            return Vector3.Zero;

        var ahead = Vector3.Normalize(next) * Ahead;
        var lead = agent.Slide(next + ahead) with { Y = 0 };
        // Others take for his speed what exceeds that distance. Where a wall cuts it short he would crawl. But if the next report takes long, he must not arrive before it.
        return way > Ahead || Vector3.Distance(lead, next + ahead) < 0.01f ? lead : agent.Slide(0.9f * ahead) with { Y = 0 };
    }

    /// <summary>The same where something leads him: his path may go around houses. At its turns and its end he would crawl, too.</summary>
    private static Vector3 LeadOnPath(NavigationAgent agent, float way)
    {
        var lead = agent.PointAhead(way + Ahead) - agent.Position;
        if (lead.Length() > way + Ahead - 0.01f)
            return lead;
        return way > Ahead ? agent.Slide(lead.Normalized() * (way + Ahead)) : agent.PointAhead(0.9f * Ahead) - agent.Position;
    }

    private void ReportPosition()
    {
        PacketFlow.Send_PN_CharacterMove(CharacterNumber, Owner.Position, Owner.Position);
        m_hasWalked = false;
    }

    /// <summary>When it is, the next interval begins.</summary>
    /// <param name="way">How far he comes until its end.</param>
    private bool IsReportDue(float interval, out float way)
    {
        way = 0;
        if (Clock.RealTime <= m_lastSendMoveTime + interval)
            return false;

        m_lastSendMoveTime = Clock.RealTime;
        way = interval * m_Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed) * m_MoveSpeedRatio;
        return true;
    }

    /// <summary>Others dash along only when they know to which attack it leads.</summary>
    private void RelayAction(AIStateTypes state, LivingObject? target, Vector3 forward)
    {
        CustomPacket.Send_CP_PlayerActionToActor(
            CharacterNumber, state, target.Exists() ? target.ActorID : 0, forward, Owner.Position,
            state == AIStateTypes.Dash ? m_aiStateAfterDash : AIStateTypes.None);
        m_hasWalked = false;
    }

    private void StartPositionTrail()
    {
        if (!GameAppPrePlay.IsPrePlay && (Scene.IsFieldScene() || Scene.IsRvRScene() || Scene.IsGuildHallScene()))
            Every(GameApp.instance.m_playerPositionUpdateTimeDelay, GameApp.instance.m_playerPositionUpdateTime, OnUpdateMovedPosition);
    }

    private void OnUpdateMovedPosition()
    {
        var point = Scene.GetMinimapPosition(Owner.Position, UI_FieldMap_Popup.MAP_IMAGE_SIZE);
        if (m_movedPositionQueue.Count > 0 && Vector2.Distance(point, m_lastMovedPos) <= TrailSpacing)
            return;

        if (m_movedPositionQueue.Count >= GameApp.instance.m_playerPositionMarkCount)
            m_movedPositionQueue.TryDequeue(out _);
        m_movedPositionQueue.Enqueue(m_lastMovedPos = point);
    }
}

public static partial class PacketFlow
{
    public static void Send_CS_PlayerControlTypeUpdate(PlayerControlType controlType, bool isAutoQuest)
    {
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_PlayerControlTypeUpdate { controlType = controlType, isAutoQuest = isAutoQuest });
    }
}
