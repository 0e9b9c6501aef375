using System.Reflection;

namespace Tests.Server;

/// <summary>A client of the wire library alone: it sends requests and collects what comes back.</summary>
internal sealed class ThinClient : SessionActor, IDisposable
{
    /// <summary>Milliseconds, on an idle machine: a busy one needs longer for each turn.</summary>
    private const int Patience = 20_000;

    private readonly Connector connector = new();
    private readonly List<Packet> received = [];
    private bool isReady;

    public ThinClient()
    {
        var hear = typeof(ThinClient).GetMethod(nameof(Hear), BindingFlags.Instance | BindingFlags.NonPublic)!;
        foreach (var type in typeof(Packet).Assembly.GetTypes())
        {
            if (!type.IsAbstract && type.IsSubclassOf(typeof(Packet)) && type.Name.StartsWith("SC_", StringComparison.Ordinal))
                hear.MakeGenericMethod(type).Invoke(this, null);
        }
        Hear<CS_RelayAll>();
    }

    public bool IsLost { get; private set; }

    public override void OnConnect(Session session, SessionResult eResult) => isReady |= eResult == SessionResult.PassportSuccess;
    public override void OnDisconnect(Session session) => IsLost = true;

    public void Connect(int port)
    {
        (isReady, IsLost) = (false, false);
        Assert.True(connector.Start("127.0.0.1", port, new Session(), this, new PacketReceiver(), null));
        WaitUntil(() => isReady, "a passport");
    }

    public void Send(Packet packet) => Assert.True(TrySend(packet));

    public bool TrySend(Packet packet) => connector.Session!.Send(packet);

    public T Ask<T>(Packet request) where T : Packet
    {
        Send(request);
        return Wait<T>();
    }

    /// <summary>The first message of its class that nobody has taken yet.</summary>
    public T Wait<T>(Func<T, bool>? which = null) where T : Packet
    {
        T? found = null;
        WaitUntil(() => (found = received.OfType<T>().FirstOrDefault(which ?? (_ => true))) is not null, typeof(T).Name);
        received.Remove(found!);
        return found!;
    }

    /// <summary>Returns when the server has handled all that was sent, and all that it has sent is here.</summary>
    public void CatchUp() => Ask<SC_ChangeServer>(new CS_ChangeServer());

    /// <summary>Takes all messages of the class that the server has sent so far.</summary>
    public List<T> TakeAll<T>() where T : Packet
    {
        CatchUp();
        var all = received.OfType<T>().ToList();
        received.RemoveAll(packet => packet is T);
        return all;
    }

    /// <summary>Everything that is here, without waiting for more.</summary>
    public List<Packet> TakeAll()
    {
        Update();
        List<Packet> all = [.. received];
        received.Clear();
        return all;
    }

    public void WaitUntil(Func<bool> condition, string what)
    {
        for (var turns = 0; !condition(); turns++)
        {
            if (turns == Patience)
                Assert.Fail($"Waited in vain for {what}; got {string.Join(", ", received.Select(packet => packet.GetType().Name))}");
            Thread.Sleep(1);
            Update();
        }
    }

    /// <summary>From the login server to the game server, as a client goes.</summary>
    public SC_InquiryUserInfo LogIn(LocalServer server, string serial)
    {
        Connect(server.Ports.LoginPort);
        var login = Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = serial, lumoxToken = "token", version = 10014 });
        Assert.Equal(E_RESULT.SUCCESSED, login.eResult);
        connector.SendDisconnect();
        WaitUntil(() => IsLost, "the end of the login connection");

        // Passes of an earlier login are worth nothing.
        received.RemoveAll(static packet => packet is SC_ReconnectInfo);
        Connect(login.wPort);
        return Ask<SC_InquiryUserInfo>(new CS_InquiryUserInfo { masterNo = login.masterNo, szConnectPass = login.szConnectPass });
    }

    public InvenCharacter Create(E_REALM realm, string name, E_CHARACTER_INDEX characterClass)
    {
        Assert.Equal(E_RESULT.SUCCESSED, Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = (byte)realm }).eResult);
        var reply = Ask<SC_CharacterBuy>(new CS_CharacterBuy { charIndex = (uint)characterClass, charNick = name });
        Assert.Equal(E_RESULT.SUCCESSED, reply.result);
        return reply.invenCharacter;
    }

    public SC_JoinField Enter(long character)
    {
        Send(new CS_CharacterSelect { charNo = character });
        Assert.Equal(E_RESULT.SUCCESSED, Wait<SC_CharacterSelect>(static reply => reply.eResult != E_RESULT.SUCCESSED_NO_DIRTY).eResult);
        var join = Wait<SC_JoinField>();
        Assert.Equal(E_RESULT.SUCCESSED, join.eResult);
        Assert.Equal(E_RESULT.SUCCESSED, Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
        return join;
    }

    /// <summary>Logs in as the given character and enters its field.</summary>
    public SC_JoinField Play(LocalServer server, GivenCharacter character)
    {
        var number = server.Give(character);
        LogIn(server, character.Serial);
        return Enter(number);
    }

    /// <summary>Breaks the line, and returns when the server has noticed.</summary>
    public void LoseConnection(LocalServer server)
    {
        var players = server.Run(static world => world.Players.Count);
        Dispose();
        WaitUntil(() => server.Run(static world => world.Players.Count) < players, "the server to notice");
    }

    public void Dispose() => connector.Session?.Close();

    private void Hear<T>() where T : Packet, new() => RegisterPacketReceiver<T>(new T().Id, (_, packet) => received.Add(packet));
}
