/*
 * Keeps one inventory for each character number, together with the combine counts that the server
 * has reported. Server messages end either in AddOrUpdate, which takes a whole record, or in
 * UpdateInvenItemStackCount, which takes a remaining count and sorts the bag again. Stack updates
 * and lookups without a character number work on the character selected in AccountInfo, so the
 * selection has to be right before they run. A count of 0 removes an item, so whoever needs its
 * type, name or price must read it first. Notify then tells the screens to follow the change.
 */
using SceneType = SceneData.SceneType;

/// <summary>The client's store of items: an inventory for each character, and the view of one bag that the screens show.</summary>
public sealed partial class InvenItemInformation
{
    public const int MAX_ITEM_INVEN_SIZE = 800;

    private readonly Dictionary<long, InventoryOfCharacter> m_charInvenDic = [];
    /// <summary>
    /// Keyed by item index. An index without a record counts as still combinable.
    /// </summary>
    private readonly Dictionary<long, ItemCombineLimit> m_charItemCombineLimit = [];

    public InvenItemInformation() => Clear();

    /// <summary>A failed enchant has destroyed a soul item.</summary>
    public static XAction OnSoulItemDestory { get; } = new();

    /// <summary>An item was locked or unlocked. The switches are those with which a popup shows the item again.</summary>
    public event Action<InvenItemClient, bool, bool, bool>? Recv_SC_ItemLock;

    public bool IsCompareEquipItem { get; set; } = true;
    public bool IsPresetChange { get; set; }
    public PetComparer PetComparer { get; } = new();
    public PetEquipItemComparer PetEquipItemComparer { get; } = new();

    /// <summary>0 where tickets are of no use.</summary>
    public int ReviveTicketCount =>
        SceneManager.instance.GetSceneType() is SceneType.ArenaColosseum or SceneType.GuildWar or SceneType.SiegeSkirmish ? 0 : ReviveTickets?.stack_count ?? 0;

    /// <summary>
    /// Doesn't look at the scene, so in an arena this can be a valid serial while ReviveTicketCount
    /// is 0.
    /// </summary>
    public int ReviveTicketSerial => ReviveTickets?.serial ?? InvenItemClient.Invalid_Serial;

    /// <summary>
    /// Looked up anew at each read, so it follows the selected character and the current bag.
    /// </summary>
    private InvenItemClient? ReviveTickets => GetPlayerInventory().GetStackableItem((int)SpecialItemIndex.ReviveTicket);

    /// <summary>
    /// Drops the inventory objects themselves. A reference kept from before no longer belongs to
    /// the store, since the next GetOrCreateInventory makes a new object.
    /// </summary>
    public void Clear()
    {
        m_charInvenDic.Clear();
        m_charItemCombineLimit.Clear();
        ClearFilter();
    }

    /// <summary>
    /// Only looks: 0 or an unknown number gives null, and no entry is added.
    /// </summary>
    public InventoryOfCharacter? GetInventory(long characterNumber) => characterNumber == 0 ? null : m_charInvenDic.GetValueOrDefault(characterNumber);

    /// <summary>
    /// The inventory is given its own number, which it compares with the selected one to decide
    /// whether arrivals are announced.
    /// </summary>
    public InventoryOfCharacter GetOrCreateInventory(long characterNumber) =>
        m_charInvenDic.TryGetValue(characterNumber, out var inventory) ? inventory : m_charInvenDic[characterNumber] = new(characterNumber);

    public InventoryOfCharacter GetPlayerInventory() => GetOrCreateInventory(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);

    public int GetBagSize(InventoryOfCharacter.Bag bag) => GetPlayerInventory().Size(bag);

    /// <param name="characterNumber">0 for the selected character.</param>
    public InvenItemClient? GetInvenItemClient(int itemSerial, long characterNumber = 0) =>
        (characterNumber == 0 ? GetPlayerInventory() : GetOrCreateInventory(characterNumber))[itemSerial];

    /// <summary>An empty record when there is no such item.</summary>
    public InvenItem GetInvenItem(int itemSerial, long characterNumber) => GetInvenItemClient(itemSerial, characterNumber)?.ToInvenItem() ?? default;

    public InvenItem[] GetEquipInvenItemArray(InvenCharacter character) =>
        Records(character.charNo, character.characterPreset.equipPreset.snArr, (int)E_CHARACTER_EQUIP_SLOT.MAX);

    public InvenItem[] GetCostumeInvenItemArray(InvenCharacter character) =>
        Records(character.charNo, character.characterPreset.costumePreset.snArr, (int)E_CHARACTER_COSTUME_SLOT.MAX);

    public InvenItem[] GetPetInvenItemArray(InvenCharacter character) =>
        Records(character.charNo, character.characterPreset.petPreset.snArr, (int)E_CHARACTER_PET_SLOT.MAX);

    public InvenItem[] GetSoulInvenItemArray(InvenCharacter character) =>
        Records(character.charNo, character.characterPreset.soulItemPreset.snArr, (int)E_CHARACTER_SOUL_ITEM_SLOT.MAX);

    /// <summary>Goes to the selected character, whichever owner the record names.</summary>
    public void UpdateInvenItem(InvenItem record)
    {
        // Without a valid serial or a selected character the record is dropped silently. With
        // isInit false, an item not held before is marked as new.
        if (InvenItemClient.IsValidSerial(record.itemSerial) && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            GetOrCreateInventory(character.CharacterNumber).AddOrUpdate(record, isInit: false);
    }

    public void UpdateInvenItem(InvenItem[] records, int count)
    {
        // Only the first count entries are used, for arrays that are not filled to the end. A
        // count beyond the length does no harm.
        foreach (var record in records.Take(count))
            UpdateInvenItem(record);
    }

    public void UpdateInvenItem(RewardInvenItem[]? rewards)
    {
        foreach (var reward in rewards ?? [])
            UpdateInvenItem(reward.invenItem);
    }

    /// <summary>An amount of 0 removes the item.</summary>
    public void UpdateInvenItemStackCount(int itemSerial, int amount)
    {
        // An invalid serial ends here, before the sort.
        if (!InvenItemClient.IsValidSerial(itemSerial))
            return;
        // Saturating keeps the amount within 0 to 65,535: 70,000 becomes 65,535, where a plain
        // cast would leave 4,464, and -1 becomes 0, which removes the item.
        GetPlayerInventory().UpdateItemStackCount(itemSerial, ushort.CreateSaturating(amount));
        Sort();
    }

    public void UpdateItemCombineLimit(ItemCombineLimit record)
    {
        // Only items listed in the limit table are recorded. A later record replaces the earlier
        // one, so combinedCount is the total reported and not an increase.
        if (ItemCombineLimitDataTable.instance.IsCombineLimit((int)record.itemIndex))
            m_charItemCombineLimit[record.itemIndex] = record;
    }

    public ItemCombineLimit GetItemCombineLimit(long index) => m_charItemCombineLimit.GetValueOrDefault(index);

    public int GetItemCombineLimitCount(long index) => GetItemCombineLimit(index).combinedCount;

    /// <summary>The item may still be combined.</summary>
    public bool IsCombine(long index) => ItemCombineLimitDataTable.instance.GetItmeCombineLimitPool((int)index) is not { } limit
        || !m_charItemCombineLimit.TryGetValue(index, out var record) || record.combinedCount < limit.limitcount;

    public bool CanSeal(long itemIndex) => ItemSealDataTable.instance.Get((int)itemIndex, out _);

    /// <summary>A bag has grown.</summary>
    public void ShopBuyCharInventorySlot() => Notify();

    private static void Notify() => UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);

    /// <summary>
    /// Gives one record for each slot, however long the preset is. With 4 slots and the serials 7
    /// and 9, slots 2 and 3 ask for serial 0; a null array does so for all slots. A serial that
    /// isn't held gives the default record, and serials beyond slotCount are ignored.
    /// </summary>
    private InvenItem[] Records(long characterNumber, int[]? serials, int slotCount) =>
        [.. Enumerable.Range(0, slotCount).Select(slot => GetInvenItem(serials?.ElementAtOrDefault(slot) ?? 0, characterNumber))];
}
