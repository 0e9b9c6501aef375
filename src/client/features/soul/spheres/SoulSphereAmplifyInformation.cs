/*
 * Passes questions about sphere levels to the selected character's own list, and sets them against
 * the tables and the player's stock to tell whether a next level can be paid for. A server reply
 * comes in through OnSC_CharacterSoulSphereEnchant, which updates the character, the gold and the
 * stacks before it tells the listeners. Without a selected character, levels and ratios read as 0
 * and a new list is dropped.
 */
using Engine;

/// <summary>The soul spheres of the selected character, and whether the player can afford their next levels.</summary>
public sealed class SoulSphereAmplifyInformation
{
    /// <summary>A slot has reached this level.</summary>
    public static XAction<SoulSphereSlotEnchantData> OnSoulSphereSlotUpdate { get; } = new();

    /// <summary>The player has switched the use of sealed items.</summary>
    public static XAction OnSoulSphereEnchantExchangeItemUse { get; } = new();

    /// <summary>
    /// The manager is tested first, so that questions asked while it does not exist get the same
    /// answer as having no character.
    /// </summary>
    private static CharacterObjectData? Selected => CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    /// <summary>Sealed items count while their use is switched on.</summary>
    public static bool HasMaterials(SoulSphereSlotEnchantData level) => level.Materials.All(static material =>
        Store.GetPlayerInventory().GetStackableItemCount(material.Item) + UserDataStorage.ExchangeSealItemInfo.Value.GetItemCount((uint)material.Item) >= material.Amount);

    /// <summary>
    /// Gold exactly equal to the cost is enough.
    /// </summary>
    public static bool HasGold(SoulSphereSlotEnchantData level) => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN) >= level.GoldCost;

    public void SetSoulSphereAmplifyList(int[] rowIndices) => Selected?.SoulSphereAmplifyInfo.SetSoulSphereAmplifyList(rowIndices);

    public int GetSoulSphereEnchantSlotLevel(int slotIndex) => Selected?.SoulSphereAmplifyInfo.GetSoulSphereEnchantSlotLevel(slotIndex) ?? 0;

    public int GetSoulSphereEnchantTotalLevel(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => Selected?.SoulSphereAmplifyInfo.GetSoulSphereEnchantTotalLevel(sphereType) ?? 0;

    public float GetSoulSphereEnchantTotalRatio(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => Selected?.SoulSphereAmplifyInfo.GetSoulSphereEnchantTotalRatio(sphereType) ?? 0;

    /// <summary>
    /// At level 4 this looks for the row of level 5; when there is none the slot is at its end, and
    /// the answer is false before gold or materials are looked at.
    /// </summary>
    public bool CanGrowNextLevel(int slotIndex, int slotLevel) =>
        SoulSphereSlotEnchantDataTable.instance.GetSoulSphereSlotEnchantData(slotIndex, slotLevel + 1) is { } next && HasGold(next) && HasMaterials(next);

    /// <summary>
    /// One affordable slot is enough. A null from a missing character is not false, so slots then
    /// pass the first test and are judged from level 0.
    /// </summary>
    public bool IsExistNextLevelSphere(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => SoulSphereSlotDataTable.instance.GetSoulSphereSlotDataList(sphereType)
        .Any(slot => Selected?.HasOpened(slot) != false && CanGrowNextLevel(slot.SlotIndex, GetSoulSphereEnchantSlotLevel(slot.SlotIndex)));

    public void SoulSphereEnchantExchangeItemUse() => OnSoulSphereEnchantExchangeItemUse.DoEach();

    /// <summary>After a reconnect each slot's last reply comes again, and is news only if the first was lost.</summary>
    public void OnSC_CharacterSoulSphereEnchant(SC_CharacterSoulSphereEnchant reply)
    {
        // Both tests stand before any change, so a repeated reply, or a level missing from the
        // table, leaves gold and stacks untouched and tells no one.
        if (GetSoulSphereEnchantSlotLevel(reply.soulSphereSlotIndex) == reply.soulSphereSlotNewLevel
            || SoulSphereSlotEnchantDataTable.instance.GetSoulSphereSlotEnchantData(reply.soulSphereSlotIndex, reply.soulSphereSlotNewLevel) is not { } level)
            return;

        Selected?.SoulSphereAmplifyInfo.UpdateSoulSphereAmplifyList(level);
        // The reply carries what remains and not what was spent, so the amounts are set and not
        // subtracted.
        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, reply.remainCoin));
        foreach (var stack in reply.remainMaterialItemArr)
            Store.UpdateInvenItemStackCount(stack.itemSerial, stack.amount);
        // Sent after the last stack is set, so that listeners do not read half of the change.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        // Comes last: a listener that asks for levels, gold or materials already gets the new
        // ones.
        OnSoulSphereSlotUpdate.DoEach(level);
    }
}
