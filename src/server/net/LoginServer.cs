/*
 * Answers a login request with either a refusal or the address, port and pass with which the
 * client goes on to the game server. The whole login runs in one transaction, and if that fails
 * the client is told of a database error.
 */
namespace Server;

/// <summary>Takes an account in and sends it on to the game server with a pass.</summary>
internal sealed class LoginServer : Service
{
    private const int ProtocolVersion = 10014;

    /// <summary>Twice as long as those of guests.</summary>
    private const int LongestSerial = 32;

    private readonly World world;
    private readonly GameServer game;

    public LoginServer(World world, GameServer game)
    {
        (this.world, this.game) = (world, game);
        RegisterPacketReceiver<CS_LoginZelqo>(CSID.CS_LoginZelqo, Limited((connection, request) =>
        {
            if (!world.TryTransact(() => world.Send(connection, LogIn(connection, (CS_LoginZelqo)request))))
                connection.Send(new SC_Login { eResult = E_RESULT.FAILED_DB_ERROR });
        }));
    }

    private SC_Login LogIn(Connection connection, CS_LoginZelqo request)
    {
        // Comes first, so a client of another version never reaches the accounts.
        if (request.version != ProtocolVersion)
            return new SC_Login { eResult = E_RESULT.FAILED_CLIENT_VERSION };
        // A serial of 32 characters passes, one of 33 does not. The accounts are asked last, only
        // for input that passed the other tests, and each failure gets the same reply.
        if (request.lumoxsn is { Length: 0 or > LongestSerial } or Residents.Serial || request.lumoxToken == "" || world.Accounts.LogIn(request.lumoxsn, request.lumoxToken) is not var (account, pass))
            return new SC_Login { eResult = E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION };

        // Goes out ahead of the login reply, which the caller sends only after this method
        // returns.
        world.Send(connection, new SC_DomainGroupNotify { shardNoNames = [ServerNames.Shard] });
        return new SC_Login
        {
            eResult = E_RESULT.SUCCESSED,
            masterNo = account.Number,
            szIP = LocalServer.Address,
            wPort = (ushort)game.Port,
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
    /// One instance serves all logins, so it must not be changed.
    /// </summary>
    public static readonly ShardNoNameInfo Shard = new() { shardNo = 1, domainId = Domain, name = Server, groupName = Group };
}
