using System.Numerics;
using Engine;

/// <summary>
/// Actions that one client decides and the others of its host only show. Each is a small record inside <see cref="CS_RelayAll"/>, which
/// the server passes on without looking at it. A record of an actor that is not here is dropped.
/// </summary>
public static partial class CustomPacket
{
    public enum PacketType : ushort
    {
        None = 0,
        PlayerActionToActor = 1,
        BotActionToActor = 2,
        PlayerWarp = 3,
        MonsterIdleMove = 4,
        CharacterReturn = 5,
        ActorAddBuff = 6,
        ActorRemoveBuff = 7,
        BotTargetChanged = 8,
        ControllableObjectActionToActor = 9,
    }

    /// <summary>Before the host has let the player in, nobody there knows his actors, and nothing is sent.</summary>
    public static void Send_PN_RelayAll(Pack packet)
    {
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_RelayAll { dataLen = (ushort)packet.Offset, data = packet.Buffer });
    }

    public static void Recv_PN_RelayAll(Pack packet)
    {
        var size = 0;
        ushort kind = 0;
        packet.Pop(ref size);
        packet.Pop(ref kind);
        switch ((PacketType)kind)
        {
            case PacketType.PlayerActionToActor:
                Recv_CP_PlayerActionToActor(packet);
                break;
            case PacketType.BotActionToActor:
                Recv_CP_BotActionToActor(packet);
                break;
            case PacketType.PlayerWarp:
                Recv_CP_CharacterWarp(packet);
                break;
            case PacketType.MonsterIdleMove:
                Recv_CP_MonsterIdleMove(packet);
                break;
            case PacketType.CharacterReturn:
                Recv_CP_CharacterReturn(packet);
                break;
            case PacketType.ActorAddBuff:
                Recv_ActorAddBuff(packet);
                break;
            case PacketType.ActorRemoveBuff:
                Recv_ActorRemoveBuff(packet);
                break;
            case PacketType.BotTargetChanged:
                Recv_CP_BotTargetChanged(packet);
                break;
            case PacketType.ControllableObjectActionToActor:
                Recv_CP_ControllableObjectActionToTargetActor(packet);
                break;
        }
    }

    // Positions in records are three floats.

    private static void Push(this Pack packet, Vector3 vector)
    {
        packet.Push(vector.X);
        packet.Push(vector.Y);
        packet.Push(vector.Z);
    }

    private static T Pop<T>(this Pack packet) where T : unmanaged, IBinaryNumber<T>
    {
        T value = default;
        packet.Pop(ref value);
        return value;
    }

    private static Vector3 PopVector(this Pack packet) => new(packet.Pop<float>(), packet.Pop<float>(), packet.Pop<float>());
}
