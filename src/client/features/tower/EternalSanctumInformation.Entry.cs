// The ways into a floor.
public sealed partial class EternalSanctumInformation
{
    /// <summary>
    /// Alone, the player may go up to the floor after his highest cleared one: with 7 cleared, 8 is
    /// open and 9 is not. The guild's mode is not limited here; its ticket is checked on entering.
    /// </summary>
    public bool CanEnter(IndunTypes mode) => mode switch
    {
        IndunTypes.EternalSanctum_Single => TopFloor_Challenge() >= selected_floor,
        IndunTypes.EternalSanctum_Guild => true,
        _ => false,
    };

    /// <summary>Enters the selected floor alone.</summary>
    /// <param name="retry">From within the tower.</param>
    public void Enter_Dungeon(bool retry)
    {
        if (SceneManager.instance.CheckPlayerBattleMode())
            return;

        // Set before GetFloorData, which reads the rules of the current mode. It stays set even
        // when the shop opens instead.
        current_mode = IndunTypes.EternalSanctum_Single;
        if (DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.TOWER_SINGLE) == 0)
            ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketEternalSanctum, false);
        else if (GetFloorData() is not { } floor)
            return;
        else if (retry)
            ChangeFloor(floor.RefMapIndex);
        else
            SceneManager.CancelMatchingFirst(() => SceneManager.instance.GoToNewRun(floor.RefMapIndex));
    }

    /// <summary>Tells the player why not.</summary>
    public bool CanEnterDungeonGuild()
    {
        if (SceneManager.instance.CheckPlayerBattleMode())
            return false;
        // The refusal is reached only when no ticket is left.
        return DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.TOWER_GUILD) != 0 || DungeonText.Refuse(TextEnum.TOWER_MSG_16);
    }

    /// <summary>Asks whether he goes alone.</summary>
    public void Enter_DungeonGuild_UI()
    {
        if (!CanEnterDungeonGuild())
            return;
        // The window's two ways in read the floor through this mode, so it is set before the
        // window opens.
        current_mode = IndunTypes.EternalSanctum_Guild;
        UIManager.instance.GetOrNew<UI_EternalSanctum_Enter_Send>().Init();
    }

    public void Enter_DungeonGuildSolo()
    {
        // Checked again, since a battle may have begun or the ticket gone while the window was
        // open.
        if (!CanEnterDungeonGuild() || GetFloorData() is not { } floor)
            return;
        is_party_mode = false;
        SceneManager.AskLoneInfiltratorFirst(() => SceneManager.instance.GoToNewRun(floor.RefMapIndex));
    }

    public void Enter_DungeonGuildParty()
    {
        if (!CanEnterDungeonGuild() || GetFloorData() is not { } floor)
            return;
        is_party_mode = true;
        PartyMatchingManager.instance.StartManualMatchingUI(PartyMatchingManager.PartyMatchTypes.EternalSanctum_Guild, floor.RefMapIndex, requireTicket: 1);
    }

    /// <summary>The player has accepted an invitation.</summary>
    public void InivitedTower() => is_party_mode = true;

    private static void ChangeFloor(int map)
    {
        // A retry leaves the field before it joins again. Each handler is set before the message
        // that leads to it: this one before the disconnect below, the join handler before the join
        // request.
        PacketFlow.OnLeaveFieldComplete = () =>
        {
            ClientLoading.On_SC_JoinField_Common = (result, _) => SceneManager.instance.LoadOrRejoin(result, map, E_FIELD_JOIN_TYPE.REALM);
            IndunManager.instance.LastEntryType = IndunEntryType.EternalSanctum;
            ClientLoading.Send_CS_IndunJoin((uint)map);
        };
        PacketFlow.Send_PN_DisconnectHost();
    }
}
