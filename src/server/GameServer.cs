using System.Diagnostics;
using BNLib;
using Engine;

namespace Server;

/// <summary>Carries the play from the login on. Each file of it holds one part of that road; this one the connection.</summary>
internal sealed partial class GameServer : SessionActor
{
    private static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(3);

    private readonly AccountStore accounts;
    private readonly GameTables tables;
    private readonly List<Player> players = [];
    private long lastPing = Stopwatch.GetTimestamp();

    public GameServer(AccountStore accounts, GameTables tables)
    {
        (this.accounts, this.tables) = (accounts, tables);
        AnswerUnknownRequests();
        RegisterPacketReceiver<PacketPong>((ushort)PredefineCommand.Pong, (session, _) => session.Send(new PacketPongAck()));
        RegisterPacketReceiver<CS_InquiryUserInfo>(CSID.CS_InquiryUserInfo, (session, packet) => LogIn((Player)session, (CS_InquiryUserInfo)packet));
        RegisterPacketReceiver<CS_Reconnect>(CSID.CS_Reconnect, (session, packet) => Reconnect((Player)session, (CS_Reconnect)packet));
        On<CS_ChangeServer>(CSID.CS_ChangeServer, (player, _) => player.Send(new SC_ChangeServer { result = E_RESULT.SUCCESSED_SAME_SERVER }));
        RegisterRows();
    }

    /// <summary>Seconds since 1970 on the wall clock, as all times of the protocol.</summary>
    private static int Now => (int)(DeviceClock.Now - DateTime.UnixEpoch).TotalSeconds;

    public override void OnDisconnect(Session session) => Forget((Player)session);

    /// <summary>A client that hears nothing for ten seconds takes the line for dead.</summary>
    public void SendPings()
    {
        if (Stopwatch.GetElapsedTime(lastPing) < PingInterval)
            return;
        lastPing = Stopwatch.GetTimestamp();
        foreach (var player in players)
            player.Send(new PacketPing());
    }

    /// <summary>Binds a request to its handler. Who has not logged in is refused.</summary>
    private void On<T>(CSID id, Action<Player, T> handle) where T : Packet, new() => RegisterPacketReceiver<T>(id, (session, packet) =>
    {
        var player = (Player)session;
        if (player.Account is null)
            Refuse(player, id);
        else
            handle(player, (T)packet);
    });

    private void LogIn(Player player, CS_InquiryUserInfo request)
    {
        if (accounts.Find(request.masterNo, request.szConnectPass) is not { } account)
        {
            player.Send(new SC_InquiryUserInfo { eResult = E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION });
            return;
        }

        Admit(player, account with { Character = 0 });
        accounts.Save(player.Account!);
        // The pass of the login also takes up a lost line, even after a restart of the server.
        player.Send(new SC_ReconnectInfo { reconnectKey = account.Number, reconnectPass = request.szConnectPass });
        player.Send(Describe(account));
    }

    private void Reconnect(Player player, CS_Reconnect request)
    {
        if (accounts.Find(request.reconnectKey, request.reconnectPass) is not { } account)
        {
            player.Send(new SC_Reconnect { eResult = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        Admit(player, account);
        player.Character = Characters(player).Find(character => character.Number == account.Character);
        player.Send(new SC_Reconnect
        {
            eResult = E_RESULT.SUCCESSED,
            serverTime = Now,
            mapIndex = player.Character?.Map ?? SystemDefine.SCENE_ID_CreateCharacter,
        });
        if (player.Character is not { } character)
            return;

        EnterHost(player);
        player.Send(new SC_ReconnectCharacterInfo { charNo = character.Number });
        player.Send(new SC_InvenItem());
    }

    /// <summary>An account is in the game once: whoever was there before has to go.</summary>
    private void Admit(Player player, Account account)
    {
        Forget(player);
        if (players.Find(other => other.Account!.Number == account.Number) is { } former)
        {
            former.Send(new SC_DisconnectedFromServer { eReason = E_RESULT.FAILED_LOGIN_DUPLICATE });
            Forget(former);
        }
        player.Account = account;
        players.Add(player);
    }

    private void Forget(Player player)
    {
        player.Host?.Leave(player);
        player.Account = null;
        player.Character = null;
        players.Remove(player);
    }
}
