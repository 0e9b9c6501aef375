/*
 * Ties the server's packets about fields, waves, areas, field bosses and usable objects to the
 * methods that receive them. Each row names a packet type and its receiver, and the work itself is
 * done in those receivers, mostly in PacketFlow. A new packet of this kind needs a row here as
 * well as its message class and its receiver.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// Marks the method as a source of rows. It is private and takes nothing, so keep the attribute
    /// when renaming or splitting it.
    /// </summary>
    [PacketRows]
    private void FieldRows()
    {
        Row<SC_WaveCleared>(PacketFlow.Recv_SC_WaveCleared);
        Row<SC_WaveStartingAlarm>(PacketFlow.Recv_SC_WaveStartingAlarm);
        Row<SC_MapEventInvoked>(PacketFlow.Recv_SC_MapEventInovked);
        Row<SC_FieldInfo>(PacketFlow.Recv_SC_FieldInfo);
        Row<SC_FieldPoint>(PacketFlow.Recv_SC_FieldPoint);
        Row<SC_AreaStates>(PacketFlow.Recv_SC_AreaStates);
        Row<SC_ReturnCampJump>(PacketFlow.Recv_SC_ReturnCampJump);
        Row<SC_ReturnCampChangeArea>(PacketFlow.Recv_SC_ReturnCampChangeArea);
        Row<SC_BotRegion>(PacketFlow.Recv_SC_BotRegion);
        Row<SC_BotMove>(PacketFlow.SC_BotMove);
        Row<SC_FieldChannelList>(PacketFlow.Recv_SC_FieldChannelList);
        Row<SC_TownJoin>(PacketFlow.SC_TownJoin);
        // Goes straight to the manager. The lambda looks up the instance when a packet arrives,
        // not when the row is made, so the manager need not exist yet at that time.
        Row<SC_ContentsSwitchList>(static notice => ContentsSwitchManager.instance.OnSC_ContentsSwitchList(notice));
        Row<SC_CharacterRegion>(PacketFlow.Recv_SC_CharacterRegion);
        Row<SC_MapEvent>(PacketFlow.Recv_SC_MapEvent);
        Row<SC_ShowMeAllInvokedMapEvents>(PacketFlow.Recv_SC_ShowMeAllInvokedMapEvents);
        Row<SC_FieldBossOpenData>(PacketFlow.SC_FieldBossOpenData);
        Row<SC_FieldBossRewardGrade>(PacketFlow.SC_FieldBossRewardGrade);
        Row<SC_FieldBossPlayResult>(PacketFlow.SC_FieldBossPlayResult);
        Row<SC_FieldBossZoneStartEnterEvent>(PacketFlow.SC_FieldBossZoneStartEnterEvent);
        Row<SC_FieldBossZoneStopEnterEvent>(PacketFlow.SC_FieldBossZoneStopEnterEvent);
        Row<SC_ControllableObjEmbarkStart>(PacketFlow.Recv_SC_ControllableObjEmbarkStart);
        Row<SC_ControllableObjEmbarkFinish>(PacketFlow.Recv_SC_ControllableObjEmbarkFinish);
        Row<SC_ControllableObjDisembark>(PacketFlow.Recv_SC_ControllableObjDisembark);
        Row<SC_ControllableObjActivated>(PacketFlow.Recv_SC_ControllableObjActivated);
        Row<SC_InteractableObjInteractStart>(PacketFlow.SC_InteractableObjInteractStart);
        Row<SC_InteractableObjStatusChange>(PacketFlow.SC_InteractableObjStatusChange);
        Row<SC_InteractableObjList>(PacketFlow.SC_InteractableObjList);
        // The two random spawn packets go to the battlefield's flow, although their message names
        // do not mention a battlefield.
        Row<SC_RandomSpawnNotice>(PacketFlow_BattleField.Recv_SC_BattleFieldRandomSpawnNotice);
        Row<SC_RandomSpawnAmount>(PacketFlow_BattleField.Recv_SC_BattleFieldRandomSpawnAmount);
    }
}
