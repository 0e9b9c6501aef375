/// <summary>The inventories of the account's characters, and the bag as it is sorted and filtered on the screen.</summary>
public partial class InvenItemInformation
{
    /// <summary>
    /// Keyed by character number and filled on demand by GetOrCreateInventory.
    /// </summary>
    private readonly Dictionary<long, InventoryOfCharacter> m_Inventories = [];

    public int ReviveTicketCount => GetPlayerInventory().GetStackableItemCount((int)SpecialItemIndex.ReviveTicket);

    /// <summary>
    /// 0 stands for no character and gives null. Unlike GetOrCreateInventory, this adds no entry
    /// for an unknown number.
    /// </summary>
    public InventoryOfCharacter? GetInventory(long characterNumber) => characterNumber == 0 ? null : m_Inventories.GetValueOrDefault(characterNumber);

    public InventoryOfCharacter GetPlayerInventory() => GetOrCreateInventory(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);

    /// <summary>
    /// The assignment stores the new inventory and returns that same object, so later callers share
    /// it.
    /// </summary>
    public InventoryOfCharacter GetOrCreateInventory(long characterNumber) =>
        m_Inventories.TryGetValue(characterNumber, out var inventory) ? inventory : m_Inventories[characterNumber] = new();

    public void OnSN_InvenItem(SC_InvenItem notice)
    {
        // The owner is read from each record, so a single notice can fill several inventories.
        foreach (var record in notice.pInvenItem)
            GetOrCreateInventory(record.ownerCharNo).AddOrUpdate(record, isInit: true);
    }

    public InvenItem[] GetEquipInvenItemArray(InvenCharacter character) => Records(character.charNo, character.characterPreset.equipPreset.snArr);

    public InvenItem[] GetCostumeInvenItemArray(InvenCharacter character) => Records(character.charNo, character.characterPreset.costumePreset.snArr);

    public InvenItem[] GetPetInvenItemArray(InvenCharacter character) => Records(character.charNo, character.characterPreset.petPreset.snArr);

    public InvenItem[] GetSoulInvenItemArray(InvenCharacter character) => Records(character.charNo, character.characterPreset.soulItemPreset.snArr);

    public void Clear() => m_Inventories.Clear();

    public void NotifyExpireItems(long characterNumber, int itemSerial) { }

    public bool SortForced { get; set; }

    public bool IsFilterPassed_ByGrowType(ItemGrowTypes growType, InvenItemClient item) => false;

    /// <summary>
    /// Keeps the length and order of the serials, with a default record for each one that isn't
    /// held. For 7, 8 and 9 with only 8 missing, the middle entry is the default. A null array
    /// gives an empty result, and a character without an inventory gives defaults throughout.
    /// </summary>
    private InvenItem[] Records(long characterNumber, int[]? serials) =>
        System.Array.ConvertAll(serials ?? [], serial => GetInventory(characterNumber)?[serial]?.ToInvenItem() ?? default);

    /// <summary>
    /// 0 when the selected character holds no ticket.
    /// </summary>
    public int ReviveTicketSerial => GetPlayerInventory().GetStackableItem((int)SpecialItemIndex.ReviveTicket)?.serial ?? 0;
    public InvenItemClient? GetInvenItemClient(int serial, long characterNumber) => null;
}
