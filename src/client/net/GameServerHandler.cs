/*
 * Turns the events of the game server session into steps for NetworkManager and DisconnectHandler,
 * and binds message classes to their receivers by id. What an event means depends on
 * CurrentConnectState: a passport success is a reconnect or a login, and a disconnect is a planned
 * end or a lost line. Whoever closes the line on purpose therefore has to set the state first, as
 * GiveUp does. A change of server is checked before that state and goes straight on to the next
 * address.
 */
using System.Runtime.InteropServices;
using Brask.UI;

namespace BNetwork;

/// <summary>
/// The client's end of the line to the game server. Each feature says in a file of its own what it receives:
/// <c>GameServerHandler.Guild.cs</c>.
/// </summary>
public sealed partial class GameServerHandler : SessionActor
{
    private readonly HashSet<ushort> m_rowIds = [];

    /// <summary>
    /// Sends per packet id. OnSend changes it under a lock on the dictionary itself, so other
    /// readers need the same lock.
    /// </summary>
    private readonly Dictionary<ushort, ulong> packetCountDic = [];

    public GameServerHandler() => RegisterRows();

    /// <summary>Tells the player why his request failed.</summary>
    /// <param name="packet">The reply.</param>
    public static void LogOnFail(Packet packet, E_RESULT result) =>
        UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE), ErrorMessageTable.instance.GetDescription(result));

    public override void OnConnect(Session session, SessionResult eResult)
    {
        var connection = DisconnectHandler.instance;
        switch (eResult)
        {
            // Has to stand before the plain Failed case, which would otherwise treat a failed
            // attempt as a failed login and leave m_tryCount as it was.
            case SessionResult.Failed when session.IsReconnecting:
                connection.OnTryReconnectFalse();
                break;
            case SessionResult.Failed:
                NetworkManager.instance.OnLoginFail();
                break;
            case SessionResult.PassportSuccess when connection.CurrentConnectState == ServerConnectState.GameServer_TryReconnect:
                // Ends the attempts and starts the wait for a reply before the question goes out.
                // The state stays GameServer_TryReconnect until the reply brings success.
                connection.StopReconnect();
                PacketFlow.Send_CS_Reconnect();
                break;
            case SessionResult.PassportSuccess:
                NetworkManager.instance.CancelOnLoginFail(isDeleteMessageBox: true);
                PacketFlow_Login.CS_InquiryUserInfo(UserDataStorage.AccountInfo.Value);
                // Setting this state also starts the count of silent seconds, which each pong puts
                // back to 0.
                connection.CurrentConnectState = ServerConnectState.GameServer_Connected;
                break;
        }
    }

    public override void OnDisconnect(Session session)
    {
        ShowLatency(int.MaxValue);

        // What follows has words of its own.
        var network = NetworkManager.instance;
        network.CancelOnLoginFail(isDeleteMessageBox: true);
        var connection = DisconnectHandler.instance;
        if (NetworkManager.ChangeServerInfo is { IsReady: true } next)
        {
            // Emptied before the new connection starts, so that a later disconnect is not taken
            // for the same change of server again.
            NetworkManager.ChangeServerInfo = ServerInfomation.Empty;
            var isConnecting = network.ConnectGameServer(next.IP, next.Port);
            // With this state the coming PassportSuccess takes the login branch, not the one for a
            // reconnect.
            connection.CurrentConnectState = ServerConnectState.GameServer_Disconnect;
            if (isConnecting)
                network.AwaitLogin();
            else
                network.OnLoginFail();
            return;
        }

        switch (connection.CurrentConnectState)
        {
            case ServerConnectState.GameServer_Maintenance:
            case ServerConnectState.GameServer_LoginDuplIcate:
                // The server said so before, and the player knows.
                break;
            case ServerConnectState.GameServer_TryDisconnect:
                connection.CurrentConnectState = ServerConnectState.GameServer_Disconnect;
                break;
            // Includes GameServer_TryReconnect: a line that drops again while the reply is awaited
            // begins a new series, with m_tryCount back at 0.
            default:
                connection.OnDisconnect_GameServer();
                break;
        }
    }

    public override void OnPongAck(Session session, double latency)
    {
        var milliseconds = (int)latency;
        DisconnectHandler.instance.OnLatencyUpdate(milliseconds);
        ShowLatency(milliseconds);
    }

    public override void OnSend(Session session, ushort packetId, int transferred)
    {
        // The ref points into the dictionary and holds only until an entry is added, so the
        // increment belongs inside the lock. An id not yet known starts at 0 and becomes 1.
        lock (packetCountDic)
            CollectionsMarshal.GetValueRefOrAddDefault(packetCountDic, packetId, out _)++;
        Interlocked.Increment(ref Configuration.PacketSendNum);
        Interlocked.Increment(ref Configuration.PacketTimeNum);
    }

    private static void ShowLatency(int milliseconds)
    {
        if (PacketFlow.TryGetScreen<UI_DeviceStatus>(out var status))
            status.OnLatencyUpdate(milliseconds);
    }

    /// <summary>A row of the table: every message of the class goes to <paramref name="receiver"/>.</summary>
    private void Row<T>(PacketHandler<T> receiver) where T : Packet, new()
    {
        // The id belongs to an instance, so one message is made just to read it.
        var id = new T().Id;
        // Two rows with one id, even from different classes, throw here while the handler is being
        // built.
        if (!m_rowIds.Add(id))
            throw new InvalidOperationException($"{typeof(T).Name} has a second row.");
        RegisterPacketReceiver(id, receiver);
    }

    /// <summary>A row for a class that <see cref="PacketPool"/> keeps: the receiver must not hold on to the message.</summary>
    private void PooledRow<T>(PacketHandler<T> receiver) where T : Packet, new() => Row<T>(message =>
    {
        receiver(message);
        PacketPool.Return(message);
    });
}
