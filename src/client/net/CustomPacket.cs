using System.Numerics;
using Engine;

/// <summary>
/// Actions that one client decides and the others of its host only show. Each is a small record inside <see cref="CS_RelayAll"/>, which
/// the server passes on if its sender controls the actor. A record of an actor that is not here is dropped.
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

    /// <summary>What a record says; its kind tells which fields it has.</summary>
    public struct Record
    {
        public PacketType Kind;

        /// <summary>Who acts: the number of a character, the field object id of a monster that strolls, or else the id of an actor.</summary>
        public long Subject;

        /// <summary>A state, or the index of a buff.</summary>
        public int Value;
        public uint Target;
        public int AfterActionState;
        public Vector3 Position;

        /// <summary>Where it looks, its angles after a warp, or where it strolls to.</summary>
        public Vector3 Aim;

        public readonly bool NamesCharacter => Kind is PacketType.PlayerActionToActor or PacketType.PlayerWarp or PacketType.CharacterReturn;
    }

    /// <summary>Before the host has let the player in, nobody there knows his actors, and nothing is sent.</summary>
    public static void Send_PN_RelayAll(Pack packet)
    {
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_RelayAll { dataLen = (ushort)packet.Offset, data = packet.Buffer });
    }

    public static void Recv_PN_RelayAll(Pack packet)
    {
        if (!TryRead(packet, out var record) || !PacketFlow_Actor.AreFinite(record.Position.ToPos3D(), record.Aim.ToPos3D()))
            return;

        switch (record.Kind)
        {
            case PacketType.PlayerActionToActor:
                Recv_CP_PlayerActionToActor(record);
                break;
            case PacketType.BotActionToActor:
                Recv_CP_BotActionToActor(record);
                break;
            case PacketType.PlayerWarp:
                Recv_CP_CharacterWarp(record);
                break;
            case PacketType.MonsterIdleMove:
                Recv_CP_MonsterIdleMove(record);
                break;
            case PacketType.CharacterReturn:
                Recv_CP_CharacterReturn(record);
                break;
            case PacketType.ActorAddBuff:
                Recv_ActorAddBuff(record);
                break;
            case PacketType.ActorRemoveBuff:
                Recv_ActorRemoveBuff(record);
                break;
            case PacketType.BotTargetChanged:
                Recv_CP_BotTargetChanged(record);
                break;
            case PacketType.ControllableObjectActionToActor:
                Recv_CP_ControllableObjectActionToTargetActor(record);
                break;
        }
    }

    /// <summary>False when the record is cut off, or of no known kind or state.</summary>
    public static bool TryRead(Pack packet, out Record record)
    {
        packet.Pop<int>();
        record = new() { Kind = (PacketType)packet.Pop<ushort>() };
        record.Subject = record.NamesCharacter ? packet.Pop<long>() : packet.Pop<uint>();
        switch (record.Kind)
        {
            case PacketType.PlayerActionToActor or PacketType.BotActionToActor or PacketType.ControllableObjectActionToActor:
                record.Value = packet.Pop<int>();
                record.Target = packet.Pop<uint>();
                record.Aim = packet.PopVector();
                record.AfterActionState = packet.Pop<int>();
                record.Position = packet.PopVector();
                return packet.Left >= 0 && PacketFlow_Actor.IsAIState(record.Value) && PacketFlow_Actor.IsAIState(record.AfterActionState);
            case PacketType.PlayerWarp or PacketType.MonsterIdleMove:
                record.Position = packet.PopVector();
                record.Aim = packet.PopVector();
                return packet.Left >= 0;
            case PacketType.CharacterReturn or PacketType.ActorAddBuff or PacketType.ActorRemoveBuff:
                record.Value = packet.Pop<int>();
                return packet.Left >= 0;
            case PacketType.BotTargetChanged:
                record.Target = packet.Pop<uint>();
                return packet.Left >= 0;
            default:
                return false;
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
