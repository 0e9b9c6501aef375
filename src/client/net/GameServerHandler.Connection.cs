using SceneType = SceneData.SceneType;

namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ConnectionRows()
    {
        Row<SC_ChangeServer>(PacketFlow_Connection.Recv_SC_ChangeServer);
        Row<SC_ChangedServerIsPrepared>(PacketFlow_Connection.Recv_SC_ChangeServerPrepared);
        Row<SC_DisconnectedFromServer>(OnDisconnectedFromServer);
        RegisterPacketReceiver<SC_ReconnectInfo>(CSID.SC_ReconnectInfo, OnReconnectInfo);
        Row<SC_Reconnect>(OnReconnectResult);
        Row<SC_ServerTime>(OnRecv_SC_ServerTime);
        Row<SC_ServerShutdownTime>(OnRecv_SC_ServerShutdownTime);
        Row<SC_GatheredPacket>(PacketFlow_BattleField.Recv_SC_GatheredPacket);
        Row<SC_ReconnectCharacterInfo>(PacketFlow.Recv_SC_ReconnectCharacterInfo);
        Row<SC_FieldReconnectUser>(PacketFlow.Recv_SC_FieldReconnectUser);
    }

    [PacketRows]
    private void HostRows()
    {
        Row<SC_InvenCharacter>(PacketFlow.Recv_SN_InvenCharacter);
        Row<SC_InfiltratorKilledReward>(PacketFlow.Recv);
        Row<SC_BossMobKillReward>(PacketFlow.Recv);
        Row<SC_NotifyMoveHost>(PacketFlow.Recv_SC_NotifyMoveHost);
        Row<SC_FieldHostChannelInfo>(PacketFlow.Recv_SC_FieldHostChannelInfo);
        Row<SC_JoinField>(PacketFlow.Recv_SA_JoinField);
        Row<SC_LeaveField>(PacketFlow.Recv_SC_LeaveField);
        Row<SC_HostLoadingComplete>(PacketFlow.Recv_SC_HostLoadingComplete);
        Row<SC_HostActionCmd>(PacketFlow.Recv_SC_HostActionCmdResponse);
        Row<CS_RelayAll>(OnPN_RelayAll);
    }

    private static void OnReconnectInfo(Session session, Packet pkt)
    {
        var info = (SC_ReconnectInfo)pkt;
        session.SetReconnectInfo(info.reconnectKey, info.reconnectPass);
    }

    private static void OnReconnectResult(SC_Reconnect reply)
    {
        var connection = DisconnectHandler.instance;
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            var reason = reply.eResult == E_RESULT.FAILED_NOT_READY
                ? DisconnectHandler.ReconnectType.ReconnectFail_ServerNotReady
                : DisconnectHandler.ReconnectType.ReconnectFail_ServerResponse;
            connection.OnFailedReconnect(reason, shutdownGameServer: false);
            return;
        }

        NetworkManager.instance.serverTime.SetLoginTime(reply.serverTime, isReconnect: true);
        connection.OnReconnectSuccess_GameServer();

        // He goes on to where he was going.
        if (PacketFlow.IsLeavingHost)
            PacketFlow.Send_PN_ForceDisconnectHost();
        else
            GoOnAfterReconnect(reply);
    }

    /// <summary>Where the line has left him, or at home if that place is gone.</summary>
    private static void GoOnAfterReconnect(SC_Reconnect reply)
    {
        var scenes = SceneManager.instance;
        var scene = SceneDataTable.instance.Get(scenes.GetLoadSceneID());
        if (scenes.IsLobbyScene(scene) || scenes.IsCreateCharacterScene(scene))
        {
            // The server has put his character back on the field that he has left.
            if (reply.mapIndex != SystemDefine.SCENE_ID_CreateCharacter)
                PacketFlow.Send_PN_ForceDisconnectHost();
            return;
        }
        if (UserDataStorage.AccountInfo.Value.SelectedCharacter is null)
        {
            // He was on his way to the choice of characters.
            SceneManager.ReturnToCharacters();
            return;
        }

        // The server has let him into another map, but its reply was lost with the line.
        if (reply.mapIndex != scenes.GetLoadSceneID()
            && (ClientLoading.On_SC_JoinField_Common is not null || (reply.mapIndex != 0 && scenes.IsBattleServerUseScene())))
        {
            scenes.LeaveLostRun();
            return;
        }
        if (reply.mapIndex != 0 || scenes.IsArenaScene() || scenes.IsSiegeSkirmishScene())
            return;

        // A field of the other realm is one for an infiltrator.
        if (scene is not null && (!scene.IsOpenFor(SceneDataTable.SelectedRealm) || IsPlayedOnce(scene.Type)))
        {
            scenes.LeaveLostRun();
            return;
        }

        // The map is gone. Whoever had a page open finds it again in the lobby.
        var pages = UIManager.instance.PageController;
        pages.RegisteredPage.Add(pages.CurrentPageType);
        // Loading takes all screens away, so it waits until the notice was read.
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_ERROR_INVALID_MAPINDEX)
            .WhenClosed(_ => scenes.LoadScene(UserDataStorage.AccountLocalInfo.LastLinkedLobby));
    }

    /// <summary>A run or a contest: its place ends with it.</summary>
    private static bool IsPlayedOnce(SceneType type) => type is SceneType.Dungeon or SceneType.SpecialDungeon or SceneType.DungeonPartyRaid
        or SceneType.EternalSanctum or SceneType.EternalSanctum_Guild or SceneType.GuildDungeon or SceneType.GenocideDungeon
        or SceneType.BattleField or SceneType.DimensionRaid or SceneType.HolyWar or SceneType.GuildWar
        or SceneType.SiegeWar or SceneType.SiegeVisitField or SceneType.SiegeSkirmish
        or SceneType.ArenaColosseum or SceneType.ArenaPvp;

    private static void OnDisconnectedFromServer(SC_DisconnectedFromServer notice)
    {
        PacketFlow_Login.Recv(notice);
        if (notice.eReason == E_RESULT.REASON_MAINTENANCE)
            DisconnectHandler.instance.OnDisconnect_Maintenance();
    }

    private static void OnRecv_SC_ServerTime(SC_ServerTime notice) =>
        NetworkManager.instance.serverTime.SetLoginTime(notice.serverTime, isReconnect: false);

    private static void OnRecv_SC_ServerShutdownTime(SC_ServerShutdownTime notice) =>
        NetworkManager.instance.SetShutdownTime(notice.shutdownTime);

    private static void OnPN_RelayAll(CS_RelayAll relay) => CustomPacket.Recv_PN_RelayAll(new Pack(relay.data));
}
