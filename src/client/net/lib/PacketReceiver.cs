using System.Buffers.Binary;
using System.Net.Sockets;

namespace BNLib;

public enum PacketParseResult
{
    ReqRecv = 0,
    BuildPacket = 1,
    Disconnect = 2,
}

/// <summary>Cuts the received bytes into frames and hands each to the session's actor, on the thread that received them.</summary>
public class PacketReceiver
{
    private const int LongestFrame = PacketBuffer.BUFFER_SIZE - 2;

    /// <summary>The end of a receive: the next one begins, or the actor hears that the connection is lost.</summary>
    public virtual void CallbackRecv(Session session, SockCallback ar)
    {
        var goesOn = false;
        try
        {
            goesOn = Receive(session, ar);
        }
        catch (Exception e)
        {
            CrashReporter.instance.LogException(e);
        }
        // A connection that was closed on this side is not lost.
        if (!goesOn && session.IsCurrent(ar))
            SessionActor.PushOnDisconnect(session);
    }

    /// <summary>Cuts one frame, if a whole one is there, and puts it into the save buffer.</summary>
    public PacketParseResult PacketParse(Session session)
    {
        if (!session.IsConnect())
            return PacketParseResult.Disconnect;

        var received = session.RecvBuffer;
        if (received.Offset < Packet.GetHeaderSize())
            return PacketParseResult.ReqRecv;

        PeekLength(received.Buffer, Packet.GetHeaderLengthPos(), out var length);
        if (length < Packet.GetHeaderSize() || length > LongestFrame)
            return PacketParseResult.Disconnect;
        if (received.Offset < length)
            return PacketParseResult.ReqRecv;

        var bytes = received.Buffer.AsSpan(0, received.Offset);
        bytes[..length].CopyTo(session.SaveBuffer.Buffer);
        bytes[length..].CopyTo(bytes);
        received.Offset -= length;
        return PacketParseResult.BuildPacket;
    }

    public static void PeekLength(byte[] buffer, int readOffset, out int val)
    {
        if (!BinaryPrimitives.TryReadInt32LittleEndian(buffer.AsSpan(readOffset), out val))
            val = 0;
    }

    public static void PeekType(byte[] buffer, int readOffset, out ushort val)
    {
        if (!BinaryPrimitives.TryReadUInt16LittleEndian(buffer.AsSpan(readOffset), out val))
            val = 0;
    }

    private bool Receive(Session session, SockCallback ar)
    {
        var count = session.EndRecv(ar, out var error);
        if (count == 0 || error != SocketError.Success || !session.IsCurrent(ar))
            return false;

        session.Actor?.OnRecv(session, count);
        session.Decrypt(session.RecvBuffer.Buffer, session.RecvBuffer.Offset, count);
        session.RecvBuffer.Offset += count;

        while (true)
        {
            switch (PacketParse(session))
            {
                case PacketParseResult.BuildPacket:
                    PeekType(session.SaveBuffer.Buffer, Packet.GetHeaderIdPos(), out var id);
                    session.Actor?.PushPacket(session, id, session.SaveBuffer.Buffer);
                    Session.CountReceived();
                    break;
                case PacketParseResult.ReqRecv:
                    return session.Recv();
                default:
                    return false;
            }
        }
    }
}
