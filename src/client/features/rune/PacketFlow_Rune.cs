using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>
/// Runes go into relics and out of them, and grow. After each reply the bag, the relics and the balances are as the server says; then
/// the reply's event is raised, for a refusal too.
/// </summary>
public static class PacketFlow_Rune
{
    public static XAction<E_RESULT> OnRuneEquiped { get; } = new();
    public static XAction<E_RESULT> OnRuneUnEquipped { get; } = new();
    public static XAction<E_RESULT> OnRuneReinforced { get; } = new();

    /// <summary>With the new rune, or null after a refusal.</summary>
    public static XAction<E_RESULT, InvenItemClient?> OnRuneUpgraded { get; } = new();

    /// <inheritdoc cref="OnRuneUpgraded"/>
    public static XAction<E_RESULT, InvenItemClient?> OnRuneComposed { get; } = new();

    /// <summary>Not raised for a refusal, which has its own message.</summary>
    public static XAction<E_RESULT, InvenItemClient?> OnRuneReinforcedInit { get; } = new();

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    public static void CS_Equip(long charNo, int relic, int posInRelic, int itemSerial) =>
        PacketFlow.LockAndSend(new CS_RuneEquip { charNo = charNo, itemSerial = itemSerial, relic = relic, posInRelic = posInRelic });

    public static void CS_UnEquip(long charNo, int relic, int itemSerial) =>
        PacketFlow.LockAndSend(new CS_RuneUnequip { charNo = charNo, from = new RuneSlot { relic = (short)relic, itemSerial = itemSerial } });

    /// <summary>It is answered as equipping is, and waits for the same lock.</summary>
    public static void CS_RuneEquipChange(long charNo, int relic, int posInRelic, int unequipSerial, int equipSerial)
    {
        if (PacketLock<CS_RuneEquip>.IsLock)
            return;

        PacketLock<CS_RuneEquip>.Lock(useScreenLock: true);
        var slot = new RuneSlot { relic = (short)relic, posInRelic = (short)posInRelic };
        NetworkManager.instance.SendToGameServer(new CS_RuneEquipChange
        {
            charNo = charNo,
            unequipSlot = slot with { itemSerial = unequipSerial },
            equipSlot = slot with { itemSerial = equipSerial },
        });
    }

    public static void CS_Reinforce(long charNo, int itemSerial, int[] materialSerials) =>
        PacketFlow.LockAndSend(new CS_RuneReinforce { charNo = charNo, itemSerial = itemSerial, numOfMaterials = materialSerials.Length, materialSerials = materialSerials });

    public static void CS_Upgrade(long charNo, int itemSerial) => PacketFlow.LockAndSend(new CS_RuneUpgrade { charNo = charNo, itemSerial = itemSerial });

    public static void CS_Compose(long charNo, int itemSerial, int[] materialSerials) =>
        PacketFlow.LockAndSend(new CS_RuneCompose { charNo = charNo, itemSerial = itemSerial, numOfMaterials = materialSerials.Length, materialSerials = materialSerials });

    /// <param name="userCash">How much of the account's cash the player has agreed to.</param>
    public static void CS_RuneReinforceInit(int itemSerial, long userCash) =>
        PacketFlow.LockAndSend(new CS_RuneReinforceInit { itemSerial = itemSerial, reqUseUserCash = int.CreateSaturating(userCash) });

    public static void SC_Equip(SC_RuneEquip reply)
    {
        PacketLock<CS_RuneEquip>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            if (Store.GetInventory(reply.charNo) is not { } inventory)
                return;

            var rune = inventory[InventoryOfCharacter.Bag.rune][reply.to.itemSerial];
            UpgradeOrCompose(
                reply.charNo, reply.deletedItemSerial, reply.isRuneDeleted, rune, (RelicPage)reply.to.relic, (Slot)reply.to.posInRelic, [], [], reply.remainedCoin, notify: true);
        }
        OnRuneEquiped.DoEach(reply.result);
    }

    public static void SC_UnEquip(SC_RuneUnequip reply)
    {
        PacketLock<CS_RuneUnequip>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            var serial = reply.from.itemSerial;
            Store.NotifyExpireItems(reply.charNo, serial);
            UpgradeOrCompose(reply.charNo, serial, remove_inven: false, null, RelicPage.Page_None, Slot.Slot_None, [], [], reply.remainCoin, notify: true);
            UpdateCash(reply.remainCharCash, reply.remainUserCash, reply.remainUserCashBonus);
        }
        OnRuneUnEquipped.DoEach(reply.result);
    }

    /// <summary>A miss consumes the material too, but the bag's listeners do not hear of it yet: the screen tells them when its effect shows the result.</summary>
    public static void SC_Reinforce(SC_RuneReinforce reply)
    {
        PacketLock<CS_RuneReinforce>.Unlock();
        var isHit = reply.result == E_RESULT.SUCCESSED;
        if (isHit || reply.result == E_RESULT.FAILED_RUNE_REINFORCE_HIT_FAIL)
            Replace(reply.charNo, reply.itemSerial, remove_inven: false, reply.runeItem, reply.materialSerials, reply.remainedCoin, notify: isHit);
        OnRuneReinforced.DoEach(reply.result);
    }

    public static void SC_Upgrade(SC_RuneUpgrade reply)
    {
        PacketLock<CS_RuneUpgrade>.Unlock();
        var rune = reply.result != E_RESULT.SUCCESSED ? null : UpgradeOrCompose(
            reply.charNo, reply.itemSerial, remove_inven: true, InvenItemClient.Create(reply.runeItem), RelicPage.RemovedPage, Slot.RemovedSlot,
            [reply.consumedItem], [ushort.CreateSaturating(reply.consumedItemRemains)], reply.remainedCoin, notify: true);
        OnRuneUpgraded.DoEach(reply.result, rune);
    }

    public static void SC_Compose(SC_RuneCompose reply)
    {
        PacketLock<CS_RuneCompose>.Unlock();
        var rune = reply.result != E_RESULT.SUCCESSED ? null
            : Replace(reply.charNo, reply.itemSerial, remove_inven: true, reply.runeItem, reply.materialSerials, reply.remainedCoin, notify: true);
        OnRuneComposed.DoEach(reply.result, rune);
    }

    public static void SC_RuneReinforceInit(SC_RuneReinforceInit reply)
    {
        PacketLock<CS_RuneReinforceInit>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.FAILED_SKILL_FAILED_SYSTEM);
            return;
        }

        var rune = Store.GetPlayerInventory().AddOrUpdate(reply.runeItem, isInit: false);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        UpdateCash(reply.remainCharCash, reply.remainUserCash, reply.remainUserCashBonus);
        OnRuneReinforcedInit.DoEach(reply.result, rune);
    }

    /// <summary>A rune that the bag does not hold leaves its slot empty.</summary>
    public static void SC_RelicList(SC_RuneRelicList notice)
    {
        if (Store.GetInventory(notice.charNo) is not { } inventory || RunesOf(notice.charNo) is not { } worn)
            return;

        worn.Clear();
        foreach (var slot in notice.slots)
            worn.Equip((RelicPage)slot.relic, (Slot)slot.posInRelic, inventory[InventoryOfCharacter.Bag.rune][slot.itemSerial]);
    }

    /// <summary>A rune makes room for another, or for a new state of itself. Returns that one as the bag holds it.</summary>
    /// <param name="rune_remove_serial">It leaves its slot.</param>
    /// <param name="remove_inven">It leaves the bag too.</param>
    /// <param name="page_new"><see cref="RelicPage.RemovedPage"/>, with <see cref="Slot.RemovedSlot"/>, is where the old rune was.</param>
    /// <param name="material_remains">The stack that is left of each material.</param>
    public static InvenItemClient? UpgradeOrCompose(
        long charNum, int rune_remove_serial, bool remove_inven, InvenItemClient? rune_sour_new, RelicPage page_new, Slot slot_new,
        int[] material_serials, ushort[] material_remains, long remain_coin, bool notify)
    {
        if (Store.GetInventory(charNum) is not { } inventory || RunesOf(charNum) is not { } worn)
            return null;

        var old = inventory[InventoryOfCharacter.Bag.rune][rune_remove_serial];
        if (old is not null && remove_inven)
            inventory.Remove(old.serial);
        var rune = inventory.AddOrUpdate(rune_sour_new, isInit: false);

        worn.GetEquippedInfo(old, out var page, out var slot);
        if (page != RelicPage.Page_None && slot != Slot.Slot_None)
            worn.UnEquip(page, slot);
        if (rune is not null)
            worn.Equip(page_new == RelicPage.RemovedPage ? page : page_new, slot_new == Slot.RemovedSlot ? slot : slot_new, rune);

        foreach (var (serial, left) in material_serials.Zip(material_remains))
            inventory.UpdateItemStackCount(serial, left);
        if (notify)
            UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        Account.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.Gold, UpdateMethodTypes.Set, remain_coin));
        return rune;
    }

    private static Equipment_Rune? RunesOf(long charNum) => CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(charNum)?.Equipments.Runes;

    /// <summary>The new rune stays where the old one was, and all the materials are gone.</summary>
    private static InvenItemClient? Replace(long charNum, int serial, bool remove_inven, InvenItem rune, int[] materials, long coin, bool notify) => UpgradeOrCompose(
        charNum, serial, remove_inven, InvenItemClient.Create(rune), RelicPage.RemovedPage, Slot.RemovedSlot, materials, new ushort[materials.Length], coin, notify);

    private static void UpdateCash(long character, long paid, long free) => Account.UpdateCurrency(
        new CurrencyUpdateInfo(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, paid),
        new CurrencyUpdateInfo(CurrencyType.UserCashFree, UpdateMethodTypes.Set, free),
        new CurrencyUpdateInfo(CurrencyType.CharacterCash, UpdateMethodTypes.Set, character));
}
