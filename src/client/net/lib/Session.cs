using System.Net.Sockets;

namespace BNLib;

public enum SessionConnType
{
    /// <summary>Accepted by a <see cref="Listener{SessionType}"/>.</summary>
    Connection = 0,

    /// <summary>Opened by a <see cref="BNLib.Connector"/>.</summary>
    Connector = 1,
}

/// <summary>
/// One TCP connection: its buffers, its cipher, the messages that wait to be sent, and the actor that hears of all that
/// happens on it. One receive and one send are under way at a time.
/// </summary>
public class Session
{
    private static long _eventsUnderWay;

    private readonly PacketBuffer _sendBuffer = new();
    private readonly PacketStorage _sendQueue = new();
    private volatile SockRaw? _sock;
    private volatile IEncryption? _cipher;
    private SockCallback? m_SendCallback;
    private SockCallback? m_ReceiveCallback;
    private int _awaitsOtherEnd;

    /// <summary>
    /// Messages that this process has sent, less those that it has received, and its connections that are being opened or closed.
    /// A test with both ends waits on it.
    /// </summary>
    public static long EventsUnderWay => Interlocked.Read(ref _eventsUnderWay);

    public SessionActor? Actor { get; set; }

    /// <summary>None until the passport has come; nothing can be sent before.</summary>
    public IEncryption? Cipher
    {
        get => _cipher;
        set => _cipher = value;
    }

    /// <summary>Received bytes that are not cut into frames yet.</summary>
    public PacketBuffer RecvBuffer { get; } = new();

    /// <summary>The frame that is being read.</summary>
    public PacketBuffer SaveBuffer { get; } = new();

    public PacketReceiver? PackReceiver { get; private set; }
    public SessionConnType SessionConnType { get; set; }

    /// <summary>When the last pong was sent, in ticks of the system's stopwatch.</summary>
    public long PongSentTime { get; set; }

    /// <summary>Milliseconds from the last pong to its acknowledgement.</summary>
    public double Latency { get; set; }

    /// <summary>What a reconnection presents; without a pass there is none.</summary>
    public long ReconnectKey { get; set; }
    public string? ReconnectPass { get; set; }
    public bool IsReconnecting { get; set; }

    // For whoever uses the session; the library leaves them alone.
    public DateTime LastPktRecvTime { get; set; }
    public string? ID { get; set; }
    public long SN { get; set; }
    public string? ConnectPass { get; set; }

    /// <summary>The loss of this connection has been acted on; whoever reports it again comes too late.</summary>
    internal bool IsLossHandled { get; set; }

    public void SetSock(SockRaw sock)
    {
        m_ReceiveCallback = new SockCallback(sock, completed => PackReceiver!.CallbackRecv(this, completed));
        m_SendCallback = new SockCallback(sock, CallbackSend);
        IsLossHandled = false;
        ResetBuffer();
        _sock = sock;
    }

    public void SetPacketReceiver(PacketReceiver packetReceiver) => PackReceiver = packetReceiver;

    public void SetReconnectInfo(long reconnectKey, string reconnectPass)
    {
        ReconnectKey = reconnectKey;
        ReconnectPass = reconnectPass;
        IsReconnecting = false;
    }

    public bool IsConnect() => _sock is { IsConnect: true };

    /// <summary>Whether the operation belongs to the connection that is open now, not to one that was closed here.</summary>
    public bool IsCurrent(SockCallback ar) => ar.Sock == _sock;

    /// <summary>Queues the message; false when the connection is not open or not enciphered yet.</summary>
    public virtual bool Send(Packet packet)
    {
        if (!IsConnect() || Cipher is null)
            return false;
        Interlocked.Increment(ref _eventsUnderWay);
        _sendQueue.Push(new PacketValue(this, packet));
        if (_sendQueue.TryEnter())
            SendNext();
        return true;
    }

    public bool Recv()
    {
        if (!IsConnect())
            return false;
        try
        {
            m_ReceiveCallback!.Receive(RecvBuffer.Buffer, RecvBuffer.Offset, RecvBuffer.LeftBufferSize);
            return true;
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException)
        {
            return false;
        }
    }

    public int EndRecv(SockCallback ar, out SocketError sockError)
    {
        sockError = ar.SocketError;
        return ar.BytesTransferred;
    }

    public void ResetBuffer()
    {
        Latency = 0;
        PongSentTime = System.Diagnostics.Stopwatch.GetTimestamp();
        _sendQueue.Reset();
        RecvBuffer.Reset();
        SaveBuffer.Reset();
        _sendBuffer.Reset();
    }

    public void Close()
    {
        if (_sock is not { } sock)
            return;
        _sock = null;
        sock.CloseSocket();
        EndWait();
        ResetBuffer();
    }

    /// <summary>
    /// Enciphers what is sent. Keys are named from the accepting side, so the connecting side uses each for the
    /// opposite; both ciphers treat the two ways alike.
    /// </summary>
    public virtual void Encrypt(byte[] buffer, int startPos, int bufferLen)
    {
        if (SessionConnType == SessionConnType.Connector)
            Cipher?.Decrypt(buffer, startPos, bufferLen);
        else
            Cipher?.Encrypt(buffer, startPos, bufferLen);
    }

    public virtual void Decrypt(byte[] buffer, int startPos, int bufferLen)
    {
        if (SessionConnType == SessionConnType.Connector)
            Cipher?.Encrypt(buffer, startPos, bufferLen);
        else
            Cipher?.Decrypt(buffer, startPos, bufferLen);
    }

    internal static void CountReceived() => Interlocked.Decrement(ref _eventsUnderWay);

    /// <summary>The other end is about to accept the connection, or to close it.</summary>
    public void BeginWait()
    {
        if (Interlocked.Exchange(ref _awaitsOtherEnd, 1) == 0)
            Interlocked.Increment(ref _eventsUnderWay);
    }

    internal void EndWait()
    {
        if (Interlocked.Exchange(ref _awaitsOtherEnd, 0) == 1)
            Interlocked.Decrement(ref _eventsUnderWay);
    }

    /// <summary>Begins to use the cipher, from the first byte behind the passport on, which may have arrived with it.</summary>
    internal void StartCipher(IEncryption cipher)
    {
        Cipher = cipher;
        Decrypt(RecvBuffer.Buffer, 0, RecvBuffer.Offset);
    }

    /// <summary>Runs for whoever holds the right to send, and gives it up when there is nothing left.</summary>
    private void SendNext()
    {
        do
        {
            while (IsConnect() && _sendQueue.Pop() is { } value)
            {
                if (TryBeginSend(value.Packet))
                    return;
            }
            _sendQueue.Leave();
        }
        // Whoever queued a message just before that found the right taken and went away.
        while (IsConnect() && _sendQueue.Peek() is not null && _sendQueue.TryEnter());
    }

    private bool TryBeginSend(Packet packet)
    {
        try
        {
            var length = PacketMaker.Serialize(packet, _sendBuffer.Buffer);
            if (packet.Id != (ushort)PredefineCommand.Passport)
                Encrypt(_sendBuffer.Buffer, 0, length);
            m_SendCallback!.UserToken = packet;
            m_SendCallback.Send(_sendBuffer.Buffer, length);
            return true;
        }
        catch (Exception e)
        {
            if (IsConnect())
                CrashReporter.instance.LogException(new InvalidDataException($"Message {packet.Id} cannot be sent.", e));
            return false;
        }
    }

    private void CallbackSend(SockCallback ar)
    {
        if (!IsCurrent(ar))
            return;
        if (ar.SocketError != SocketError.Success)
        {
            _sendQueue.Leave();
            return;
        }

        var packet = (Packet)ar.UserToken!;
        try
        {
            Actor?.OnSend(this, packet.Id, ar.BytesTransferred);
        }
        catch (Exception e)
        {
            CrashReporter.instance.LogException(e);
        }
        SendNext();
        PacketPool.Return(packet);
    }
}
