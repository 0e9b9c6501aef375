/// <summary>The ids that belong to the connection itself; the game's begin at 10000.</summary>
public enum PredefineCommand : ushort
{
    Ping = 0,
    Pong = 1,
    PongAck = 2,
    OnConnectResult = 8,
    Passport = 9,
    Close = 10,
    SuspendState = 11,
    PredefinedMax = 99,
}

public enum SessionResult
{
    Failed = 0,
    Success = 1,
    PassportSuccess = 2,
}

/// <summary>Sent by the server every few seconds; a client that is awake answers with <see cref="PacketPong"/>.</summary>
public sealed class PacketPing() : Packet((ushort)PredefineCommand.Ping);

public sealed class PacketPong() : Packet((ushort)PredefineCommand.Pong);

/// <summary>The server's answer to a pong; the time since then is the latency.</summary>
public sealed class PacketPongAck() : Packet((ushort)PredefineCommand.PongAck);

/// <summary>How an attempt to connect ended. Made here and queued like a received message; it never travels.</summary>
public sealed partial class PacketOnConnectResult() : Packet((ushort)PredefineCommand.OnConnectResult)
{
    public SessionResult eResult;
}

/// <summary>The first message of a connection, in the clear: which cipher follows, and its keys.</summary>
public sealed partial class SN_Passport() : Packet((ushort)PredefineCommand.Passport)
{
    public const int DataLength = 32;

    public EncryptionType cipher;
    [Count(DataLength)] public byte[] data = [];
}

/// <summary>Asks the other side to close the connection; also made here to report one that was lost.</summary>
public sealed class BN_CloseNetwork() : Packet((ushort)PredefineCommand.Close);

/// <summary>Tells the server that the player's device put the game to sleep or woke it; it answers no pings meanwhile.</summary>
public sealed partial class SuspendState() : Packet((ushort)PredefineCommand.SuspendState)
{
    public bool isSuspend;
}

/// <summary>Several frames in one; each is handled as if it had arrived alone.</summary>
public sealed class SC_GatheredPacket() : Packet(CSID.SC_GatheredPacket)
{
    public byte[][] buffer = [];

    public override void SerializeBody(Serializer se)
    {
        var count = (ushort)buffer.Length;
        var frames = System.Array.ConvertAll(buffer, static bytes => new InnerFrame { Bytes = bytes });
        se.Serialize(ref count);
        se.SerializeRecords(ref frames, count);
        buffer = System.Array.ConvertAll(frames, static frame => frame.Bytes);
    }

    private struct InnerFrame : ISerializer<InnerFrame>
    {
        public byte[] Bytes;

        public void Serialize(Serializer se)
        {
            Bytes ??= [];
            var size = (ushort)Bytes.Length;
            se.Serialize(ref size);
            se.Serialize(ref Bytes, size);
        }
    }
}
