public sealed partial class MoonstoneManager
{
    /// <summary>Applies what the server did. Only successful replies come here.</summary>
    public static class PacketHandler
    {
        private static MoonstoneManager Manager => instance;
        private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

        public static void SC_MoonstoneSlotList(SC_MoonstoneSlotList notice)
        {
            // Non-short-circuiting, so UpdateMoonstoneSlot still runs for each slot after the
            // first change has been found.
            var hasChanged = false;
            foreach (var slot in notice.slots)
                hasChanged |= Manager.UpdateMoonstoneSlot(slot.page, slot.slotIndex, slot.itemSerial);

            // An empty list changes no slot, yet the regions must be collected from the bag: for a
            // character with nothing equipped, no other step here would do it. The rebuild raises
            // its own event, so listeners for equipable moonstones hear of it even when the method
            // returns below.
            if (hasChanged || notice.slots.Length == 0)
                Manager.RebuildEquipableMoonstoneMapIndices();
            if (!hasChanged)
                return;
            Manager.OnMoonstoneSlotListUpdated.DoEach();
            Manager.OnMoonstoneEquipmentsUpdated.DoEach(-1);
        }

        /// <summary>
        /// One reply can carry a removal, an equip or both. With both, a new moonstone takes the
        /// place of the old one in the same slot.
        /// </summary>
        public static void SC_MoonstoneEquip(SC_MoonstoneEquip reply)
        {
            var (slot, removed) = (reply.equipSlot, reply.unequipItemNo);
            if (removed <= 0 && slot.itemSerial <= 0)
                return;

            // The old moonstone goes first, so that listeners hear it leave before the new one
            // arrives in its slot.
            if (removed > 0)
                Manager.HandleUnequip(slot.page, slot.slotIndex, removed);
            if (slot.itemSerial > 0)
                Manager.HandleEquip(slot.page, slot.slotIndex, slot.itemSerial);
            // Runs after both steps, because the rebuild leaves out what is equipped: the removed
            // moonstone has to count as waiting again and the new one no longer.
            Manager.RebuildEquipableMoonstoneMapIndices();
            Manager.OnMoonstoneEquipmentsUpdated.DoEach(slot.page);
        }

        public static void SC_MoonstoneGrowCompletion(SC_MoonstoneGrowCompletion reply)
        {
            TakeCoin(reply.remainCoin);
            // The materials leave the bag before the rebuild below, or the regions of consumed
            // moonstones would still count as waiting.
            foreach (var material in reply.materialItemNoList)
                Inventory.Remove(material);
            if (UpdateDeveloped(reply.targetItem) is not { } moonstone)
                return;

            Manager.RebuildEquipableMoonstoneMapIndices();
            Announce(Manager.OnMoonstoneDevelopCompletion, moonstone);
        }

        public static void SC_MoonstoneGrowUpgrade(SC_MoonstoneGrowUpgrade reply)
        {
            TakeCoin(reply.remainCoin);

            // The item of the next grade has the same serial, and the bag would only update the old one.
            if (reply.isUpgradeSuccess)
                Inventory.Remove(reply.newItem.itemSerial);
            // After a failure the old item is still in the bag and simply takes the values of the
            // record. Success and failure both end in an announcement, which lets the effect play.
            if (UpdateDeveloped(reply.newItem) is { } moonstone)
                Announce(reply.isUpgradeSuccess ? Manager.OnMoonstoneDevelopUpgradeSuccess : Manager.OnMoonstoneDevelopUpgradeFailure, moonstone);
        }

        public static void SC_MoonstoneBonusEnchant(SC_MoonstoneBonusEnchant reply)
        {
            TakeCoin(reply.remainCoin);
            Inventory.UpdateItemStackCount(reply.consumedItem, reply.stackAfterConsume);
            // Read before the update, which may overwrite the level in the bag. From level 5 to a
            // record with nLv 3, listeners are told that 5 - 3 = 2 levels were lost.
            var level = FindMoonstoneBySerial(reply.targetItem.itemSerial)?.level ?? 0;
            if (UpdateDeveloped(reply.targetItem) is not { } moonstone)
                return;

            // Announce does not fit here, since the failure event also carries the lost levels.
            // The order is the same: first the result, then the page.
            if (reply.isBonusEnchantSuccess)
                Manager.OnMoonstoneDevelopBonusEnchantSuccess.DoEach(moonstone);
            else
                Manager.OnMoonstoneDevelopBonusEnchantFailure.DoEach(moonstone, level - reply.targetItem.nLv);
            Manager.InvokeOnMoonstoneEquipmentsUpdated(moonstone);
        }

        /// <summary>
        /// RequestDevelopResetBonusEnchant sets neither the lock nor the busy flag, so this reply
        /// has nothing to release and goes past TakeCoin and UpdateDeveloped.
        /// </summary>
        public static void SC_MoonstoneBonusEnchantReset(SC_MoonstoneBonusEnchantReset reply)
        {
            UserDataStorage.AccountInfo.Value.UpdateCurrency(
                new CurrencyUpdateInfo(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.remainCharCash),
                new CurrencyUpdateInfo(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.remainUserCash),
                new CurrencyUpdateInfo(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.remainUserCashBonus));
            Store.UpdateInvenItem(reply.targetItem);
            if (FindMoonstoneBySerial(reply.targetItem.itemSerial) is { } moonstone)
                Announce(Manager.OnMoonstoneDevelopResetBonusEnchant, moonstone);
        }

        /// <summary>The reply is here, so the next request may go out.</summary>
        private static void TakeCoin(long coin)
        {
            // Only the lock ends here. IsBusyInPlayingDevelopment stays set until the effect
            // reports its end or the development is abandoned.
            Manager.IsLockedInDevelopment = false;
            UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.Gold, UpdateMethodTypes.Set, coin));
        }

        /// <summary>Without the moonstone there will be no effect, so nobody may wait for its end.</summary>
        private static InvenItemClient? UpdateDeveloped(InvenItem record)
        {
            // The lookup comes after the update, so that callers get the moonstone as the bag
            // holds it now.
            Store.UpdateInvenItem(record);
            var moonstone = FindMoonstoneBySerial(record.itemSerial);
            if (moonstone is null)
                Manager.AbandonDevelopment();
            return moonstone;
        }

        private static void Announce(XAction<InvenItemClient> result, InvenItemClient moonstone)
        {
            result.DoEach(moonstone);
            // Does nothing for a moonstone that is in no slot.
            Manager.InvokeOnMoonstoneEquipmentsUpdated(moonstone);
        }
    }
}
