using System.Diagnostics;

namespace Tests.Server;

/// <summary>A client of the wire library alone: it sends requests and collects what comes back.</summary>
internal sealed class ThinClient : SessionActor, IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly Connector connector = new();
    private readonly List<Packet> received = [];
    private bool isReady;

    public ThinClient()
    {
        Hear<SC_Login>();
        Hear<SC_InquiryUserInfo>();
        Hear<SC_ReconnectInfo>();
        Hear<SC_SelectUserRealm>();
        Hear<SC_InvenCharacter>();
        Hear<SC_CharacterNickCheck>();
        Hear<SC_CharacterBuy>();
        Hear<SC_CharacterUiOrder>();
        Hear<SC_CharacterRemove>();
        Hear<SC_CharacterRestore>();
        Hear<SC_CharacterSelect>();
        Hear<SC_JoinField>();
        Hear<SC_HostLoadingComplete>();
        Hear<SC_ActorSpawn>();
        Hear<SC_ActorMove>();
        Hear<SC_ActorRemove>();
        Hear<SC_Reconnect>();
        Hear<SC_InvenItem>();
        Hear<SC_ReturnToRealmScene>();
        Hear<SC_DisconnectedFromServer>();
        Hear<SC_RewardResult>();
    }

    public bool IsLost { get; private set; }

    public override void OnConnect(Session session, SessionResult eResult) => isReady = eResult == SessionResult.PassportSuccess;
    public override void OnDisconnect(Session session) => IsLost = true;

    public void Connect(int port)
    {
        (isReady, IsLost) = (false, false);
        Assert.True(connector.Start("127.0.0.1", port, new Session(), this, new PacketReceiver(), null));
        WaitUntil(() => isReady, "a passport");
    }

    public void Send(Packet packet) => Assert.True(connector.Session!.Send(packet));

    public T Ask<T>(Packet request) where T : Packet
    {
        Send(request);
        return Wait<T>();
    }

    /// <summary>The first message of its class that nobody has taken yet.</summary>
    public T Wait<T>() where T : Packet
    {
        T? found = null;
        WaitUntil(() => (found = received.OfType<T>().FirstOrDefault()) is not null, typeof(T).Name);
        received.Remove(found!);
        return found!;
    }

    public void WaitUntil(Func<bool> condition, string what)
    {
        var began = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(began.Elapsed < Patience, $"Waited in vain for {what}; got {string.Join(", ", received.Select(packet => packet.GetType().Name))}");
            Thread.Sleep(1);
            Update();
        }
    }

    /// <summary>From the login server to the game server, as a client goes.</summary>
    public SC_InquiryUserInfo LogIn(LocalServer server, string serial)
    {
        Connect(server.Ports.LoginPort);
        var login = Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = serial, version = 10014 });
        Assert.Equal(E_RESULT.SUCCESSED, login.eResult);
        connector.SendDisconnect();
        WaitUntil(() => IsLost, "the end of the login connection");

        Connect(login.wPort);
        return Ask<SC_InquiryUserInfo>(new CS_InquiryUserInfo { masterNo = login.masterNo, szConnectPass = login.szConnectPass });
    }

    public InvenCharacter Create(E_REALM realm, string name, E_CHARACTER_INDEX characterClass)
    {
        Assert.Equal(E_RESULT.SUCCESSED, Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = (byte)realm }).eResult);
        var reply = Ask<SC_CharacterBuy>(new CS_CharacterBuy { charIndex = (uint)characterClass, charNick = name, pForm = [1, 2, 3, 4, 5] });
        Assert.Equal(E_RESULT.SUCCESSED, reply.result);
        return reply.invenCharacter;
    }

    public SC_JoinField Enter(long character)
    {
        Assert.Equal(E_RESULT.SUCCESSED, Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = character }).eResult);
        var join = Wait<SC_JoinField>();
        Assert.Equal(E_RESULT.SUCCESSED, join.eResult);
        Assert.Equal(E_RESULT.SUCCESSED, Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
        return join;
    }

    public void Dispose() => connector.Session?.Close();

    private void Hear<T>() where T : Packet, new() => RegisterPacketReceiver<T>(new T().Id, (_, packet) => received.Add(packet));
}

/// <summary>The reply to a request of a feature that the server does not have.</summary>
internal sealed class SC_RewardResult() : Packet(CSID.SC_RankReward)
{
    public E_RESULT result;
    public int[] rewards = [1];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeVector(ref rewards);
    }
}
