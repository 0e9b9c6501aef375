/*
 * Handles the client's side of a game server reconnect and of other connection changes on the
 * host. Send_CS_Reconnect presents the key and pass held by the current session.
 * Recv_SC_ReconnectCharacterInfo then overwrites currencies, reputation and skill points and
 * empties the inventory. Recv_SC_FieldReconnectUser updates a single character in the field and
 * treats the player's own differently from the rest.
 */
using Engine;

public static partial class PacketFlow
{
    public static void Send_CS_Reconnect()
    {
        if (NetworkManager.instance.GameServerConnector?.Session is not { } session)
            return;
        NetworkManager.instance.SendToGameServer(new CS_Reconnect
        {
            reconnectKey = session.ReconnectKey,
            reconnectPass = session.ReconnectPass ?? "",
        });
    }

    /// <summary>The account's characters: at the login, and whenever one comes or goes.</summary>
    public static void Recv_SN_InvenCharacter(SC_InvenCharacter notice) => CharacterManager.instance.OnSN_InvenCharacter(notice);

    /// <summary>What the character owns after a reconnect. The items follow; the old ones go.</summary>
    public static void Recv_SC_ReconnectCharacterInfo(SC_ReconnectCharacterInfo notice)
    {
        // Set carries the server's total, not a difference: a notice with 300 coins leaves 300
        // gold, whatever was held before.
        UserDataStorage.AccountInfo.Value.UpdateCurrency(
        [
            Set(CurrencyType.Gold, notice.coin),
            Set(CurrencyType.CharacterCash, notice.charCash),
            Set(CurrencyType.RelicPiece, notice.relicPiece),
            Set(CurrencyType.GuildMark, notice.guildMark),
            Set(CurrencyType.HonorPoint, notice.honor),
            Set(CurrencyType.ArenaCoin, notice.arenaCoin),
            Set(CurrencyType.Emerald, notice.emerald),
            Set(CurrencyType.Sapphire, notice.sapphire),
            Set(CurrencyType.SiegeWarPoint, notice.siegeWarPoint),
        ]);
        UserDataStorage.ReputationInfo.Value.SetReputation(notice.rpt, notice.rptlv, isInit: true);
        if (CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(notice.charNo) is { } character)
            character.SkillPointInfo = notice.charSkill;
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        // The emptying has to come before the items arrive, because items already added for this
        // character would be lost with the old ones.
        UserDataStorage.ItemInventoryInfo.Value.GetOrCreateInventory(notice.charNo).ItemClear();

        static CurrencyUpdateInfo Set(CurrencyType type, long amount) => new(type, UpdateMethodTypes.Set, amount);
    }

    /// <summary>Somebody on the host has lost his connection, or is back.</summary>
    public static void Recv_SC_FieldReconnectUser(SC_FieldReconnectUser notice)
    {
        var character = CharacterManager.instance.GetCharacterObject(notice.charNo);
        if (!character.Exists())
            return;

        // The player's own character only gets a flag, and only on the return. A notice of its
        // loss changes nothing here.
        if (character == CharacterManager.instance.Player)
        {
            if (notice.isConnect)
                character.PlayerReconnectFlagInField = true;
        }
        else if (notice.isConnect)
        {
            character.ReconnectedInField_NetPlayer();
        }
        else
        {
            character.DisconnectedInField_NetPlayer();
        }
    }
}
