/*
 * Sends a bot's target, movement and state changes over the network. Targets and movement go out
 * just from the client that owns the bot, movement at a limited rate while the walking routines
 * call UpdateMoveToServer. State changes are reported by a handler on AIStateChanged, which
 * StartAIFunctionImpl adds in battle-server scenes and StopAIFunction removes.
 */
using System.Numerics;
using Engine;
using static AIStateTypes;

// What the owner's client tells the others.
public abstract partial class BotController
{
    private const float SEND_MOVE_POS_UPDATE_TIME = 0.2f;

    /// <summary>A report aims this many metres beyond where the bot will be at the next.</summary>
    private const float Lead = 2;

    /// <summary>
    /// In unscaled time, so slowing or pausing the game clock does not stretch the interval between
    /// reports.
    /// </summary>
    private float m_lastSendMoveTime;

    public override void SetTargetActor(uint targetActorID)
    {
        base.SetTargetActor(targetActorID);
        // An id of 0 is sent too, which tells the others that the target is gone.
        if (IsOwned)
            CustomPacket.Send_CP_BotTargetChanged(m_Owner.ActorID, targetActorID);
    }

    public override void StopAIFunction()
    {
        base.StopAIFunction();
        AIStateChanged.Remove(OnUpdateStateToServer);
    }

    protected override void StartAIFunctionImpl()
    {
        base.StartAIFunctionImpl();
        // The check for Contains keeps a restart from adding the handler twice and doubling the
        // reports.
        if (SceneManager.instance.IsBattleServerUseScene() && !AIStateChanged.Contains(OnUpdateStateToServer))
            AIStateChanged.Add(OnUpdateStateToServer);
    }

    private void UpdateMoveToServer(Vector3 goal)
    {
        if (!IsOwned || Clock.UnscaledTime - m_lastSendMoveTime < SEND_MOVE_POS_UPDATE_TIME)
            return;

        var (position, direction) = (Owner.Position, (goal - Owner.Position).Normalized());
        // At speed 5 the aim lies 5 * 0.2 + 2 = 3 metres ahead, so a receiver still has way left
        // when the next report is due.
        PacketFlow.CS_BotMove(m_Owner.ActorID, position, direction, position + direction * (m_Owner.LivingData.MovingSpeed * SEND_MOVE_POS_UPDATE_TIME + Lead));
        m_lastSendMoveTime = Clock.UnscaledTime;
    }

    private bool OnUpdateStateToServer(LivingObject livingObject, AIStateTypes entered, AIStateTypes left)
    {
        var (id, position) = (m_Owner.ActorID, Owner.Position);
        // Going from one attack to another sends no Idle, so a combo is not cut short between its
        // blows.
        if (left.IsAttack() && !entered.IsAttack())
            CustomPacket.Send_CP_BotActionToActor(id, Idle, 0, Owner.Forward, position, None);
        // Position and goal are the same here, which ends the movement where the bot stands
        // instead of at the last aim ahead.
        if (left is Move or Chase && entered is not (Move or Chase))
            PacketFlow.CS_BotMove(id, position, Owner.WorldAngles, position);

        // An attack without an existing target is not reported.
        if (entered is Attack or (>= Skill01 and <= Skill04) && GetMoveToTargetActor().Exists())
            PacketFlow_Actor.CS_ActorClientStateByAttack(id, MoveToTargetActorID, entered);
        else if (entered is Hitten or KnockBack or KnockDown)
            PacketFlow.Send_PQ_MobState(id, entered, position);
        return false;
    }
}
