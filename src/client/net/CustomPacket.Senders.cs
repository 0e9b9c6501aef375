/*
 * Builds the records that tell other clients what an actor does, and hands them to
 * Send_PN_RelayAll, which drops them until the host has loaded. Each record starts from New, then
 * takes its subject, then its other fields. Nothing in a record marks its fields, so the order and
 * width of the pushes must match what TryRead pops for that kind; change both together.
 */
using System.Numerics;

public static partial class CustomPacket
{
    public static void Send_CP_PlayerActionToActor(
        long characterNumber, AIStateTypes state, uint tartetActorID, Vector3 forward, Vector3 position, AIStateTypes afterActionState) =>
        Send_PN_RelayAll(PlayerActionToActor(characterNumber, state, tartetActorID, forward, position, afterActionState));

    /// <summary>
    /// Returns the record without sending it, so a caller can pass it on in its own way. The size
    /// is 8 bytes for the character number and 36 from WithAction, 44 in all.
    /// </summary>
    public static Pack PlayerActionToActor(
        long characterNumber, AIStateTypes state, uint tartetActorID, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        var packet = New(PacketType.PlayerActionToActor, 44);
        packet.Push(characterNumber);
        return WithAction(packet, state, tartetActorID, forward, position, afterActionState);
    }

    /// <summary>
    /// A bot is named by a 4-byte actor id instead of the 8-byte character number, so the size is 4
    /// + 36 = 40.
    /// </summary>
    public static void Send_CP_BotActionToActor(
        uint botID, AIStateTypes state, uint tartetActorID, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        var packet = New(PacketType.BotActionToActor, 40);
        packet.Push(botID);
        Send_PN_RelayAll(WithAction(packet, state, tartetActorID, forward, position, afterActionState));
    }

    /// <summary>
    /// Differs from the bot's record only in its kind, which makes the receiver look for a
    /// ControllableObject.
    /// </summary>
    public static void Send_CP_ControllableObjectActionToActor(
        uint controllableObjectActorID, AIStateTypes state, uint tartetActorID, Vector3 forward, Vector3 position,
        AIStateTypes afterActionState)
    {
        var packet = New(PacketType.ControllableObjectActionToActor, 40);
        packet.Push(controllableObjectActorID);
        Send_PN_RelayAll(WithAction(packet, state, tartetActorID, forward, position, afterActionState));
    }

    /// <summary>
    /// Takes the field object id, by which the receiver finds the monster, and not its actor id.
    /// The size is 4 + 12 + 12 = 28.
    /// </summary>
    public static void Send_CP_MonsterIdleMove(uint fieldMobID, Vector3 position, Vector3 targetPos)
    {
        var packet = New(PacketType.MonsterIdleMove, 28);
        packet.Push(fieldMobID);
        packet.Push(position);
        packet.Push(targetPos);
        Send_PN_RelayAll(packet);
    }

    public static void Send_CP_CharacterWarp(long characterNumber, Vector3 position, Vector3 angle)
    {
        var packet = New(PacketType.PlayerWarp, 32);
        packet.Push(characterNumber);
        packet.Push(position);
        packet.Push(angle);
        Send_PN_RelayAll(packet);
    }

    /// <summary>
    /// The state travels as an int, which the receiver casts back; with the character number that
    /// makes 8 + 4 = 12 bytes.
    /// </summary>
    public static void Send_CP_CharacterReturn(long characterNumber, ReturnState state)
    {
        var packet = New(PacketType.CharacterReturn, 12);
        packet.Push(characterNumber);
        packet.Push((int)state);
        Send_PN_RelayAll(packet);
    }

    public static void Send_ActorAddBuff(uint actorID, int buffIndex) => SendBuff(PacketType.ActorAddBuff, actorID, buffIndex);

    public static void Send_ActorRemoveBuff(uint actorID, int buffIndex) => SendBuff(PacketType.ActorRemoveBuff, actorID, buffIndex);

    public static void Send_CP_BotTargetChanged(uint actorID, uint targetActorID)
    {
        var packet = New(PacketType.BotTargetChanged, 8);
        packet.Push(actorID);
        packet.Push(targetActorID);
        Send_PN_RelayAll(packet);
    }

    private static Pack New(PacketType kind, int bodySize) => new((ushort)kind, bodySize, bIsClient: true);

    /// <summary>
    /// Appends what the three action kinds share, 4 + 4 + 12 + 4 + 12 = 36 bytes, so the subject
    /// must already be pushed. The state that follows the action goes before the position, unlike
    /// in the parameter list, because TryRead pops it there. Receivers drop the record if either
    /// state fails IsAIState.
    /// </summary>
    private static Pack WithAction(
        Pack packet, AIStateTypes state, uint tartetActorID, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        packet.Push((int)state);
        packet.Push(tartetActorID);
        packet.Push(forward);
        packet.Push((int)afterActionState);
        packet.Push(position);
        return packet;
    }

    /// <summary>These two say that they are twice as long as they are. Nobody reads it.</summary>
    private static void SendBuff(PacketType kind, uint actorID, int buffIndex)
    {
        // The two pushes add 4 + 4 = 8 bytes, and the length that is sent comes from
        // packet.Offset.
        var packet = New(kind, 16);
        packet.Push(actorID);
        packet.Push(buffIndex);
        Send_PN_RelayAll(packet);
    }
}
