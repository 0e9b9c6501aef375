/*
 * Answers a login request with either a refusal or the address, port, account number and pass for
 * the game server. The client presents that number and pass there, where GameServer looks the
 * account up by both.
 */
using BNLib;

namespace Server;

/// <summary>Takes an account in and sends it on to the game server with a pass.</summary>
internal sealed class LoginServer : SessionActor
{
    private const int ProtocolVersion = 10014;

    private readonly AccountStore accounts;
    private readonly int gamePort;

    public LoginServer(AccountStore accounts, int gamePort)
    {
        (this.accounts, this.gamePort) = (accounts, gamePort);
        RegisterPacketReceiver<CS_LoginZelqo>(CSID.CS_LoginZelqo, (session, packet) => session.Send(Login(session, (CS_LoginZelqo)packet)));
    }

    private SC_Login Login(Session session, CS_LoginZelqo request)
    {
        // Only an exact match passes; newer clients are refused like older ones.
        if (request.version != ProtocolVersion)
            return new SC_Login { eResult = E_RESULT.FAILED_CLIENT_VERSION };
        if (request.lumoxsn == "")
            return new SC_Login { eResult = E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION };

        // Goes out ahead of the login result, which the receiver sends only after this method
        // returns.
        session.Send(new SC_DomainGroupNotify { shardNoNames = [ServerNames.Shard] });
        var (account, pass) = accounts.Login(request.lumoxsn);
        return new SC_Login
        {
            eResult = E_RESULT.SUCCESSED,
            masterNo = account,
            szIP = LocalServer.Address,
            wPort = (ushort)gamePort,
            szConnectPass = pass,
        };
    }
}

/// <summary>As what the server shows itself to players.</summary>
internal static class ServerNames
{
    public const int Domain = 1;
    public const string Server = "Home";
    public const string Group = "Local";

    /// <summary>
    /// One instance serves all login notices, and readonly protects just the reference, so its
    /// members must stay unchanged.
    /// </summary>
    public static readonly ShardNoNameInfo Shard = new() { shardNo = 1, domainId = Domain, name = Server, groupName = Group };
}
