using System.Buffers.Binary;

namespace BNLib;

/// <summary>Makes frames of messages and messages of frames, on any thread.</summary>
public static class PacketMaker
{
    [ThreadStatic] private static SerializerWriter? writer;
    [ThreadStatic] private static SerializerReader? reader;

    /// <summary>Writes the whole frame to the start of <paramref name="sendBuffer"/> and returns its length.</summary>
    public static int Serialize(Packet packet, byte[] sendBuffer)
    {
        writer ??= new SerializerWriter();
        writer.Init(sendBuffer);
        packet.Serialize(writer);
        writer.SetSerializedSize(Packet.GetHeaderLengthPos(), writer.GetOffset());
        return writer.GetOffset();
    }

    /// <summary>Reads the frame at the start of <paramref name="packetBuffer"/>, and nothing behind it.</summary>
    public static T Deserialize<T>(byte[] packetBuffer) where T : Packet, new()
    {
        reader ??= new SerializerReader();
        reader.Init(packetBuffer, FrameLength(packetBuffer));
        var packet = PacketPool.Get<T>();
        packet.Serialize(reader);
        return packet;
    }

    /// <summary>What the frame says of its length, or the whole buffer for frames made here, which do not say it.</summary>
    private static int FrameLength(byte[] frame)
    {
        if (frame.Length < Packet.GetHeaderSize())
            return frame.Length;
        var length = BinaryPrimitives.ReadInt32LittleEndian(frame);
        return length >= Packet.GetHeaderSize() && length <= frame.Length ? length : frame.Length;
    }
}

/// <summary>Makes the message of one class out of a frame; the dispatch table keeps one for each id.</summary>
public abstract class PacketCreator
{
    public abstract Packet Create(byte[] buffer);
}

public sealed class PacketCreatorAdapter<T> : PacketCreator where T : Packet, new()
{
    public override Packet Create(byte[] buffer) => PacketMaker.Deserialize<T>(buffer);
}
