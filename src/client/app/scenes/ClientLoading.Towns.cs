/*
 * Handles the reply to a town join in two stages. OnJoinReceived prepares the entry and leaves a
 * callback that keeps the packet until the host has finished loading. Success then places the
 * character by StandInTown; any other result leads back to a field. StopLoading empties the
 * callback list, so a join given up in between does neither.
 */
using Engine;

public sealed partial class ClientLoading
{
    /// <summary>Puts the player into the town when it has let him in.</summary>
    public static void OnJoinReceived(SC_TownJoin packet)
    {
        PacketFlow.PrepareEntry(packet.clientHostEntryInfo);
        On_SC_HostLoadingComplete.Add(result =>
        {
            if (result == E_RESULT.SUCCESSED)
                StandInTown(packet);
            else
                ReturnToLastField();
        });
    }

    private static void StandInTown(SC_TownJoin packet)
    {
        IndunManager.instance.DungeonState = DungeonProgressState.None;
        var character = CharacterManager.instance.GetCharacterObject(packet.clientHostEntryInfo.charNo);
        var controller = character.Exists() ? character.Controllers?.BController : null;
        // Without a controller there is nobody to place, and only the dungeon state has been
        // reset.
        if (!controller.Exists())
            return;

        character!.CharacterData.LastFieldMapIndex = packet.clientHostEntryInfo.mapIndex;
        var position = UtilCode.Pos3DToVector3(packet.clientHostEntryInfo.startPos);
        // The packet gives the place but not the direction, which comes from the nearest start
        // position, or is the default if there is none.
        controller.API_SetPosition(position, MapObjectManager.instance.GetNearestStartPosData(position)?.Angle ?? default);
        controller.ServerPositionInitialize();

        var scenes = SceneManager.instance;
        scenes.OnSceneJoinPacket();
        UserDataStorage.BattleInfo.ResetRevivePenalty();
        PartyMatchingManager.instance.ClearPartyMatchInfo();
        if (scenes.CurrentScene is { } scene)
            MapEventManager.instance.Send_AllInvokedMapEvents(scene);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        UserDataStorage.ChannelInfo.Value.ChannelMoveBattlePlayTypeInitialize();
        UserDataStorage.ChannelInfo.Value.SetChannelInfo(packet.serverIndex, packet.hostDisplayIndex, myChannel: true);
        scenes.FieldSerial = packet.fieldSn;
        scenes.ReturnCampAreaServerIndex = 1;
    }

    private static void ReturnToLastField()
    {
        MovieSceneManager.instance.m_screenFader.SetFadeToClear(0.01f, 1);
        PacketFlow.Send_PN_DisconnectHost();
        // Falls back to 0 when the sequence knows no last field. The load itself waits until the
        // player closes the message.
        var field = SceneManager.instance.Sequence.GetLastField()?.SceneID ?? 0;
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_PacketFlow_02)
            .WhenClosed(_ => GameApp.LoadFieldBySceneID(field, E_FIELD_JOIN_TYPE.REALM));
    }
}
