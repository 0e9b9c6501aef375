/*
 * Carries a rename to the server and writes what the server answers or announces into
 * UserDataStorage. The request takes a lock that its reply releases; a success then renames the
 * guild's entry, the character object and, for the player's own character, the realm's entry, and
 * updates the item that was used up. Stored values are changed before NotifyValueChange is called,
 * so that listeners read the new ones.
 */
using Engine;

// A character's name, whether it counts as new or returning, and the account's character slots.
public static partial class PacketFlow
{
    public static void Send_CS_CharacterNickChange(string characterNick, int itemSerial) => LockAndSend(new CS_CharacterNickChange
    {
        charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber,
        charNick = characterNick,
        itemSerialMaterial = itemSerial,
    });

    public static void Recv_SC_CharacterNickChange(SC_CharacterNickChange reply)
    {
        // Comes before the result is looked at, so that a refusal frees the lock as well.
        PacketLock<CS_CharacterNickChange>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            // Goes first because the returns below would skip it: a guild member without a
            // character object here still gets the new name.
            RenameInGuild(reply);
            // This return and the next also pass over the popup, which hears of failures and of
            // the player's own success.
            if (CharacterManager.instance.GetCharacterObject(reply.charNo) is var character && !character.Exists())
                return;
            character.CharacterData.CharacterNick = reply.charNick;
            if (!character.IsPlayer())
                return;
            RenamePlayer(reply);
        }
        if (TryGetScreen<UI_NameChangePopup>(out var popup))
            popup.OnRecvChange(reply);
    }

    public static void SC_CharacterUsageStatus(SC_CharacterUsageStatus notice) =>
        UserDataStorage.AccountInfo.Value.SetCharacterUsageStatusDateTime(notice.newTill, notice.returnedTill);

    public static void SC_CharacterSlotStatusNoti(SC_CharacterSlotStatusNoti notice)
    {
        // Without a selected realm nothing is kept there, but the slots are still shown.
        UserDataStorage.AccountInfo.Value.SelectedRealm?.CharacterSlots = notice.slotInfo;
        ShowCharacterSlots(notice.slotInfo);
    }

    public static void ShowCharacterSlots(CharacterSlot[] slots)
    {
        UserDataStorage.CharacterEffectInfo.Value.SetCharacterSlots(slots);
        UserDataStorage.CharacterEffectInfo.NotifyValueChange(ParameterType.None);
    }

    private static void RenameInGuild(SC_CharacterNickChange reply)
    {
        var guild = UserDataStorage.GuildInfo.Value;
        if (!guild.IsJoinedGuild() || guild.GetMaster() is not { } master)
            return;
        // A character who is not in the guild's list is passed over.
        guild.GetInfo(reply.charNo)?.char_nick = reply.charNick;
        // Takes the number of the present master, not that of the renamed character.
        guild.ResponseGuildMasterChange(master.charNo);
    }

    private static void RenamePlayer(SC_CharacterNickChange reply)
    {
        UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.ITEM_CHANGETICKET_MSG_02);
        UserDataStorage.AccountInfo.Value.SelectedRealm?.NickName = reply.charNick;
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        // The server sends what is left of the item, not what was used, so nothing is subtracted
        // here.
        UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().UpdateItemStackCount(reply.itemSerialMaterial, reply.MaterialStackAfterConsume);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        UI_CharacterInfo.NotifyItemInfoPopupValueChanged(reply.itemSerialMaterial, reply.MaterialStackAfterConsume);
    }
}
