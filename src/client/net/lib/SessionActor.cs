using System.Diagnostics;
using System.Reflection;
using Engine;

namespace BNLib;

public delegate void PacketHandler(Session session, Packet pkt);

public delegate void PacketHandler<T>(T pkt) where T : Packet;

/// <summary>
/// Marks a method of an actor that registers the messages of one feature. It stands in the feature's own file, as a
/// part of the actor's class, and is found by <see cref="SessionActor.RegisterRows"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PacketRowsAttribute : Attribute;

/// <summary>
/// The game's end of a session. Frames are decoded on the threads that receive them; <see cref="Update"/> hands the
/// messages, and the news of the connection itself, to their handlers on the main thread in the order of arrival.
/// </summary>
public abstract class SessionActor
{
    private const int StatisticsSeconds = 10;

    private readonly Dictionary<ushort, Receiver> _packetHandlerDic = [];
    private readonly PacketStorage _recvQueue = new();
    private readonly List<PacketValue> m_ReceivedPacketValues;
    private float m_startTime = Clock.Time;
    private volatile bool _isSuspend;
    private bool _lastSendSuspend;

    protected SessionActor()
    {
        m_ReceivedPacketValues = new List<PacketValue>(m_ReceivedPacketValuesQueueDefaultSize);
        RegisterPacketReceiver<PacketPongAck>((ushort)PredefineCommand.PongAck, (session, _) => OnPongAck(session, session.Latency));
        RegisterPacketReceiver<SN_Passport>((ushort)PredefineCommand.Passport, OnPassport);
        RegisterPacketReceiver<PacketOnConnectResult>((ushort)PredefineCommand.OnConnectResult, OnConnectResult);
        RegisterPacketReceiver<BN_CloseNetwork>((ushort)PredefineCommand.Close, OnClose);
    }

    protected virtual int m_ReceivedPacketValuesQueueDefaultSize => 100;

    /// <summary>The session that a connector opened last for this actor; the connection news of earlier ones is out of date.</summary>
    internal Session? CurrentSession { get; set; }

    /// <summary>A listening side accepted the session. Runs on a worker thread, before any message of the session.</summary>
    public virtual void OnAccept(Session session)
    {
    }

    public virtual void OnConnect(Session session, SessionResult eResult)
    {
    }

    /// <summary>The connection was lost, or the other side asked to close it; the session is closed already. Once for each connection.</summary>
    public virtual void OnDisconnect(Session session)
    {
    }

    /// <summary>A frame is out. Runs on a worker thread.</summary>
    public virtual void OnSend(Session session, ushort packetId, int transferred)
    {
    }

    /// <summary>Bytes have come in. Runs on a worker thread.</summary>
    public virtual void OnRecv(Session session, int transferred)
    {
    }

    /// <param name="latency">In milliseconds.</param>
    public virtual void OnPongAck(Session session, double latency)
    {
    }

    /// <summary>Binds the id to its message class and handler, in place of an earlier entry. Only before the first connection.</summary>
    public void RegisterPacketReceiver<T>(ushort id, PacketHandler handler) where T : Packet, new() =>
        _packetHandlerDic[id] = new Receiver(new PacketCreatorAdapter<T>(), handler);

    public void RegisterPacketReceiver<T>(ushort id, PacketHandler<T> handler) where T : Packet, new() =>
        RegisterPacketReceiver<T>(id, (_, pkt) => handler((pkt as T)!));

    public void RegisterPacketReceiver<T>(CSID id, PacketHandler handler) where T : Packet, new() =>
        RegisterPacketReceiver<T>((ushort)id, handler);

    public void RegisterPacketReceiver<T>(CSID id, PacketHandler<T> handler) where T : Packet, new() =>
        RegisterPacketReceiver<T>((ushort)id, handler);

    /// <summary>Puts a handler in front of the present one, which <paramref name="setOriginHandler"/> is told.</summary>
    public bool InstallPacketReceiverHook(ushort id, PacketHandler? hookHandler, Action<PacketHandler>? setOriginHandler)
    {
        if (hookHandler is null || setOriginHandler is null || !_packetHandlerDic.TryGetValue(id, out var receiver))
            return false;
        setOriginHandler(receiver.Handler);
        receiver.Handler = hookHandler;
        return true;
    }

    public bool UninstallPacketReceiverHook(ushort id, PacketHandler originHandler)
    {
        if (!_packetHandlerDic.TryGetValue(id, out var receiver))
            return false;
        receiver.Handler = originHandler;
        return true;
    }

    public void SendDisconnect(Connector? connector) => connector?.SendDisconnect();

    public void SetSuspend() => _isSuspend = true;

    public void SetResume() => _isSuspend = false;

    /// <summary>Hands everything that arrived since the last frame to its handlers.</summary>
    public void Update()
    {
        _recvQueue.PopAll(m_ReceivedPacketValues);
        foreach (var (session, packet) in m_ReceivedPacketValues)
        {
            Dispatch(session, packet);
            Interlocked.Increment(ref Configuration.PacketReceiveNum);
            Interlocked.Increment(ref Configuration.PacketTimeNum);
        }
        m_ReceivedPacketValues.Clear();

        if (Clock.Time - m_startTime < StatisticsSeconds)
            return;
        m_startTime = Clock.Time;
        Interlocked.Exchange(ref Configuration.PacketTimeNum, 0);
    }

    /// <summary>Reports how an attempt to connect ended, from any thread.</summary>
    public static void PushOnConnect(Session? session, SessionResult result) =>
        session?.Actor?.Queue(session, new PacketOnConnectResult { eResult = result });

    /// <summary>Reports a lost connection, from any thread.</summary>
    public static void PushOnDisconnect(Session? session) => session?.Actor?.Queue(session, new BN_CloseNetwork());

    /// <summary>Takes one frame from the receiving thread. Nothing of the buffer is used after the call.</summary>
    public void PushPacket(Session session, ushort packetId, byte[] buffer)
    {
        switch (packetId)
        {
            case (ushort)PredefineCommand.Ping:
                AnswerPing(session);
                return;
            case (ushort)PredefineCommand.OnConnectResult:
                // Made on this side only; nobody else may say how our attempts ended.
                return;
            case (ushort)PredefineCommand.PongAck:
                session.Latency = Stopwatch.GetElapsedTime(session.PongSentTime).TotalMilliseconds;
                break;
            case (ushort)PredefineCommand.Passport:
                if (session.Cipher is not null)
                    return;
                ReadPassport(session, buffer);
                break;
            case (ushort)CSID.SC_GatheredPacket:
                Unpack(session, buffer);
                return;
        }
        Decode(session, packetId, buffer);
    }

    /// <summary>Runs every method of the derived actor that is marked with <see cref="PacketRowsAttribute"/>.</summary>
    protected void RegisterRows()
    {
        foreach (var method in GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (method.IsDefined(typeof(PacketRowsAttribute)))
                method.CreateDelegate<Action>(this)();
        }
    }

    private void Queue(Session session, Packet packet)
    {
        _recvQueue.Push(new PacketValue(session, packet));
        if (packet is SN_Passport or BN_CloseNetwork or PacketOnConnectResult { eResult: SessionResult.Failed })
            session.EndWait();
    }

    private void Decode(Session session, ushort packetId, byte[] frame)
    {
        if (Read(packetId, frame) is { } packet)
            Queue(session, packet);
    }

    private void Unpack(Session session, byte[] buffer)
    {
        if (Read((ushort)CSID.SC_GatheredPacket, buffer) is not SC_GatheredPacket gathered)
            return;
        foreach (var frame in gathered.buffer)
        {
            if (frame.Length < Packet.GetHeaderSize())
                continue;
            PacketReceiver.PeekType(frame, Packet.GetHeaderIdPos(), out var id);
            Decode(session, id, frame);
        }
    }

    /// <summary>A frame that cannot be read costs itself, not the connection.</summary>
    private Packet? Read(ushort packetId, byte[] frame)
    {
        if (!_packetHandlerDic.TryGetValue(packetId, out var receiver))
            return null;
        try
        {
            return receiver.Creator.Create(frame);
        }
        catch (Exception e)
        {
            CrashReporter.instance.Log($"[SessionActor.Read]A frame of message {packetId} cannot be read");
            CrashReporter.instance.LogException(e);
            return null;
        }
    }

    /// <summary>A sleeping client tells the server so once and then keeps silent until it wakes.</summary>
    private void AnswerPing(Session session)
    {
        var isSuspend = _isSuspend;
        if (!isSuspend)
        {
            session.Send(new PacketPong());
            session.PongSentTime = Stopwatch.GetTimestamp();
        }
        if (_lastSendSuspend == isSuspend)
            return;
        _lastSendSuspend = isSuspend;
        session.Send(new SuspendState { isSuspend = isSuspend });
    }

    private static void ReadPassport(Session session, byte[] buffer)
    {
        var passport = PacketMaker.Deserialize<SN_Passport>(buffer);
        IEncryption? cipher = passport.cipher switch
        {
            EncryptionType.Simple_XOR => new XorEncryption(),
            EncryptionType.NoSimple_XOR => new NewXorEncryption(),
            _ => null,
        };
        if (cipher is null)
            return;
        cipher.SetPassport(passport.data);
        session.StartCipher(cipher);
    }

    private void Dispatch(Session session, Packet packet)
    {
        if (!_packetHandlerDic.TryGetValue(packet.Id, out var receiver))
        {
            CrashReporter.instance.Log($"[SessionActor.Update]Can't find packet pair, ID : {packet.Id}, Length : {packet.Length}");
            return;
        }
        using var scope = ReplyIntents.Take(packet).Resume();
        try
        {
            // Only who has called the other side up is the client.
            if (CurrentSession is not null)
            {
                Debug.LogPacket(packet, fromServer: true);
                LostQuestions.OnReply(packet);
            }
            receiver.Handler(session, packet);
        }
        catch (Exception e)
        {
            CrashReporter.instance.Log($"[SessionActor.Update]The handler of message {packet.Id} failed");
            CrashReporter.instance.LogException(e);
        }
    }

    private bool IsOutdated(Session session) => CurrentSession is not null && CurrentSession != session;

    private void OnConnectResult(Session session, Packet pkt)
    {
        var result = ((PacketOnConnectResult)pkt).eResult;
        if (result == SessionResult.Failed)
            FailConnect(session);
        else if (!IsOutdated(session))
            OnConnect(session, result);
    }

    private void OnPassport(Session session, Packet pkt)
    {
        if (session.Cipher is null)
        {
            session.Close();
            FailConnect(session);
        }
        else if (!IsOutdated(session))
        {
            OnConnect(session, SessionResult.PassportSuccess);
        }
    }

    private void FailConnect(Session session)
    {
        // A reconnect attempt counts as failed even when the next one has replaced it.
        if (!IsOutdated(session) || session.IsReconnecting)
            OnConnect(session, SessionResult.Failed);
        session.IsReconnecting = false;
    }

    private void OnClose(Session session, Packet pkt)
    {
        if (session.IsLossHandled)
            return;
        session.IsLossHandled = true;
        session.Close();
        // A reconnection that ends before its passport never was one.
        if (session is { IsReconnecting: true, Cipher: null })
            FailConnect(session);
        else if (!IsOutdated(session))
            OnDisconnect(session);
    }

    private sealed class Receiver(PacketCreator creator, PacketHandler handler)
    {
        public PacketCreator Creator { get; } = creator;
        public PacketHandler Handler { get; set; } = handler;
    }
}
