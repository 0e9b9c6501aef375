/*
 * Sends the tower's requests and takes in the server's answers. A request made with
 * LockAndNewPacket holds a lock for its type, which the matching receiver releases before it looks
 * at the result. Accepted tower data goes into UserDataStorage first, and the On_ events are
 * raised after that, so listeners read the new state. Messages of a guild run are copied into
 * party raid messages and given to PacketFlow_Party.
 */
using Engine;

/// <summary>The messages of the tower. A guild's run in it is handed on to the party raid's receivers.</summary>
public static partial class PacketFlow_EternalSanctum
{
    public static XAction On_IndunTowerInfo { get; } = new();

    public static XAction On_GuildTowerPick { get; } = new();

    /// <summary>Last of all, when the screens show what has come.</summary>
    public static XAction On_LinkToContencts { get; } = new();

    /// <summary>After a refused pick the player stays at the floor that he looks at.</summary>
    private static bool keepsFloor;

    private static NetworkManager Network => NetworkManager.instance;

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    public static void Send_CS_IndunTowerInfo() => SendWhenLoaded<CS_IndunTowerInfo>();

    public static void Send_CS_IndunTowerAbort() => Network.SendToGameServer(new CS_IndunTowerAbort());

    public static void Send_CS_GuildTowerPick(E_ATTRIBUTE_OPTION_TYPE attributeType, int floor)
    {
        // When no packet is given, nothing is sent and the caller is not told.
        if (PacketFlow.LockAndNewPacket<CS_GuildTowerPick>() is not { } request)
            return;
        request.towerFloor = new() { type = attributeType, floor = floor };
        Network.SendToGameServer(request);
    }

    public static void CS_IndunTowerDailyOccupationInfo() => SendWhenLoaded<CS_IndunTowerDailyOccupationInfo>();

    public static void CS_IndunTowerMemberPointInfo()
    {
        if (PacketFlow.LockAndNewPacket<CS_IndunTowerMemberPointInfo>() is { } request)
            Network.SendToGameServer(request);
    }

    public static void CS_IndunTowerOccupationRewardInfo() => Network.SendToGameServerHostLoadComplete(new CS_IndunTowerOccupationRewardInfo());

    public static void CS_IndunTowerBuffBuy(int stateIndex, int useUserCash) => Network.SendToGameServer(new CS_IndunTowerBuffBuy { stateIndex = stateIndex, useUserCash = useUserCash });

    public static void CS_IndunTowerPosActionCmd(PartyRaidPosActionCmdType command, float x, float y, float z) =>
        PacketFlow_Party.CS_PartyRaidPosActionCmd(command, new(x, y, z));

    public static void Recv_SC_IndunTowerInfo(SC_IndunTowerInfo message)
    {
        // Released before the result is tested, so that a refused answer does not hold back the
        // next request.
        PacketLock<CS_IndunTowerInfo>.Unlock();
        if (message.result != E_RESULT.SUCCESSED)
            return;

        // Taken before Update, so the view can be put back: if the player looks at floor 12 when a
        // pick is refused, floor 12 is selected again whatever Update made of the selection.
        var floor = Tower.selected_floor;
        Tower.Update(message);
        if (keepsFloor)
            Tower.SelectFloor(floor);
        // Good for one accepted answer. A failed one returns above and leaves the flag set for the
        // next.
        keepsFloor = false;
        On_IndunTowerInfo.DoEach();
        // Read after Update, so it is the floor from this message; 0 turns the automatic pick off.
        if (Tower.my_guild_floor == 0)
            GuildManager.instance.SetSendAutoIndunPick(false);
        On_LinkToContencts.DoEach();
    }

    public static void Recv_SC_GuildTowerPick(SC_GuildTowerPick reply)
    {
        PacketLock<CS_GuildTowerPick>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // Set before the box opens, because closing the box asks for the tower info whose
            // receiver reads this flag.
            keepsFloor = true;
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.TOWER_MSG_37).WhenClosed(static _ => Send_CS_IndunTowerInfo());
            return;
        }

        // Both stores are updated before the event is raised, so that listeners find the new floor
        // in either.
        Tower.GuildFloorSelected(reply.towerFloor);
        UserDataStorage.GuildInfo.Value.UpdateindunTowerChellengeFloor(reply.towerFloor.floor);
        On_GuildTowerPick.DoEach();
        GuildManager.instance.SetSendAutoIndunPick(true);
    }

    public static void Recv_SC_IndunTowerFieldStateResponse(SC_IndunTowerFieldStateResponse message) => PacketFlow_Party.SC_PartyRaidFieldStateResponse(new()
    {
        eResult = message.eResult,
        fieldState = TowerState_To_RaidState(message.fieldState),
        reaminTime = message.reaminTime,
        partyRaidPlayerData = ToRaidPlayers(message.towerPlayerData),
    });

    public static void Recv_SC_IndunTowerStatusNotify(SC_IndunTowerStatusNotify message)
    {
        PacketFlow_Party.SC_PartyRaidStatusNotify(new()
        {
            fieldState = TowerState_To_RaidState(message.fieldState),
            reaminTime = message.reaminTime,
            partyRaidPlayerData = ToRaidPlayers(message.towerPlayerData),
        });
        // The score has no place in the raid message built above, so it goes to the quest panel
        // directly, if that panel exists.
        if (QuestManager.instance.UIQuestPartyList is var panel && panel.Exists())
            panel.SetScore(message.currentTotalScore);
    }

    public static void Recv_SC_IndunTowerResultResponse(SC_IndunTowerResultResponse message) => PacketFlow_Party.SC_PartyRaidResultResponse(new() { result = message.result });

    /// <summary>
    /// The command is cast by its number, so TowerPosActionCmdType and PartyRaidPosActionCmdType
    /// must keep the same values for the same commands.
    /// </summary>
    public static void Recv_SC_IndunTowerPosActionCmd(SC_IndunTowerPosActionCmd message) => PacketFlow_Party.SC_PartyRaidPosActionCmd(new()
    {
        result = message.result,
        actorId = message.actorId,
        realm = message.realm,
        actionCmd = (PartyRaidPosActionCmdType)message.actionCmd,
        actionPos = message.actionPos,
    });

    public static void Recv_SC_IndunTowerBuffBuy(SC_IndunTowerBuffBuy message)
    {
        if (message.result != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.TOWER_MSG_04);
            return;
        }

        var account = UserDataStorage.AccountInfo.Value;
        // The message carries balances and not differences, hence Set: with 500 held and 300 in
        // the message, 300 remain.
        account.UpdateCurrency(
            new(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, message.userCash),
            new(CurrencyType.UserCashFree, UpdateMethodTypes.Set, message.userCashBonus),
            new(CurrencyType.CharacterCash, UpdateMethodTypes.Set, message.charCash));
    }

    public static void Recv_SC_IndunTowerDailyOccupationInfo(SC_IndunTowerDailyOccupationInfo message)
    {
        PacketLock<CS_IndunTowerDailyOccupationInfo>.Unlock();
        if (message.result != E_RESULT.SUCCESSED)
            return;
        // Comes before Init, so it also takes effect when the window closes itself at once because
        // no floor was held or tried.
        Tower.ShownResultPopup();
        UIManager.instance.GetOrNew<UI_EternalSanctum_Result>().Init(message);
    }

    /// <summary>Opens also after a refusal, with the list that came.</summary>
    public static void Recv_SC_IndunTowerMemberPointInfo(SC_IndunTowerMemberPointInfo message)
    {
        PacketLock<CS_IndunTowerMemberPointInfo>.Unlock();
        UIManager.instance.GetOrNew<UI_EternalSanctumMemberInfo_Popup>().Init(message);
    }

    /// <summary>What it was about arrives by mail.</summary>
    public static void Recv_SC_IndunTowerOccupationRewardInfo(SC_IndunTowerOccupationRewardInfo message)
    {
    }

    /// <summary>
    /// The lock belongs to the request type T, so the receiver of the answer has to unlock that
    /// same type, or later requests are held back.
    /// </summary>
    private static void SendWhenLoaded<T>() where T : Packet, new()
    {
        if (PacketFlow.LockAndNewPacket<T>() is { } request)
            Network.SendToGameServerHostLoadComplete(request);
    }

    /// <summary>
    /// Keeps length and order and copies just the number and the score. An empty array gives an
    /// empty one, but null throws.
    /// </summary>
    private static PartyRaidPlayerData[] ToRaidPlayers(TowerPlayerData[] players) =>
        System.Array.ConvertAll(players, static player => new PartyRaidPlayerData { charNo = player.charNo, score = player.score });
}
