/*
 * Keeps which moonstone sits in which slot of one character, in two maps that mirror each other:
 * slot key to serial, and serial to slot key. Slot changes run through
 * SetEquippedMoonstoneSerialAt with a key, which keeps the two in step, and a serial of 0 empties
 * a slot. The base class leaves three questions to its subclasses: who the owner is, which
 * moonstone a serial means and whether a slot is open. For the player the answers come from the
 * account and MoonstoneManager; for another character they come from what Create and LoadSlot have
 * taken in.
 */
using System.Diagnostics.CodeAnalysis;
using Brask.DataTypes;

/// <summary>Which moonstone sits in which slot of a character's pages.</summary>
public abstract class AbstractMoonstoneEquipments
{
    /// <summary>An emptied slot stays, with 0.</summary>
    private readonly Dictionary<int, int> m_MoonstoneEquipmentsMap = [];

    /// <summary>The slot of each moonstone. No moonstone is in two.</summary>
    private readonly Dictionary<int, int> m_EquippedMoonstoneSerials = [];

    public abstract bool IsPlayerMoonstoneEquipments { get; }
    public abstract long OwnerCharacterNumber { get; }

    public abstract InvenItemClient? FindMoonstoneBySerial(int serial);

    public abstract bool IsOpenedSlot(MoonstoneSlotData? slotData);

    public void ClearEquipments()
    {
        // Both maps go together. A serial left behind would still count as equipped, and would
        // empty its old slot when the moonstone is put in again.
        m_MoonstoneEquipmentsMap.Clear();
        m_EquippedMoonstoneSerials.Clear();
    }

    /// <summary>
    /// False for null, for other item types and for a moonstone of another character.
    /// </summary>
    public bool IsValidOwnedMoonstone([NotNullWhen(true)] InvenItemClient? moonstone) =>
        moonstone?.itemData.Type == E_ITEM_TYPE.MOONSTONE && moonstone.owner_character == OwnerCharacterNumber;

    public static int MakePageSlotKey(short page, short slotIndex) => MoonstoneSlotDataTable.MakeKey(page, slotIndex);

    /// <summary>
    /// The owner is checked too, so a moonstone of another character is not equipped here even if
    /// its serial is in the map.
    /// </summary>
    public bool IsEquippedMoonstone(InvenItemClient? moonstone) => IsValidOwnedMoonstone(moonstone) && m_EquippedMoonstoneSerials.ContainsKey(moonstone.serial);

    /// <summary>Both are −1 for a moonstone that is in no slot.</summary>
    public bool GetPageAndSlotIndexOfEquippedMoonstone(InvenItemClient? moonstone, out short page, out short slotIndex)
    {
        (page, slotIndex) = (-1, -1);
        if (!IsValidOwnedMoonstone(moonstone) || !m_EquippedMoonstoneSerials.TryGetValue(moonstone.serial, out var key))
            return false;

        // Takes the key apart again, so its layout must match the one that MakePageSlotKey
        // produces.
        new Int32KeyMaker().ExtractKey(key, out page, out slotIndex);
        return true;
    }

    /// <summary>
    /// Null for no slot, for an empty one, and for a serial that FindMoonstoneBySerial does not
    /// know.
    /// </summary>
    public InvenItemClient? GetEquippedMoonstoneAt(MoonstoneSlotData? slotData) =>
        slotData is not null && GetEquippedMoonstoneSerialAt(slotData.Page, slotData.SlotIndex) is not 0 and var serial ? FindMoonstoneBySerial(serial) : null;

    public int GetEquippedMoonstoneSerialAt(short page, short slotIndex) => GetEquippedMoonstoneSerialAt(MakePageSlotKey(page, slotIndex));

    /// <summary>
    /// Gives 0 for a slot that was emptied and for one that was never filled.
    /// </summary>
    public int GetEquippedMoonstoneSerialAt(int pageSlotKey) => m_MoonstoneEquipmentsMap.GetValueOrDefault(pageSlotKey);

    public bool IsEquippedSlot(MoonstoneSlotData? slotData) => slotData is not null && IsEquippedSlot(slotData.Page, slotData.SlotIndex);

    public bool IsEquippedSlot(short page, short slotIndex) => GetEquippedMoonstoneSerialAt(page, slotIndex) > 0;

    public void SetEquippedMoonstoneSerialAt(short page, short slotIndex, int serial) => SetEquippedMoonstoneSerialAt(MakePageSlotKey(page, slotIndex), serial);

    /// <summary>A moonstone that was in another slot leaves that one empty.</summary>
    public void SetEquippedMoonstoneSerialAt(int pageSlotKey, int serial)
    {
        // The order matters. If slot A holds 7 and B holds 9, putting 9 into A first forgets 7,
        // then sets B to 0, then enters 9 for A in both maps. Putting 7 into A again also works:
        // its entry is gone before the next check, so A is not taken for an earlier slot.
        m_EquippedMoonstoneSerials.Remove(GetEquippedMoonstoneSerialAt(pageSlotKey));
        if (m_EquippedMoonstoneSerials.TryGetValue(serial, out var earlier))
            m_MoonstoneEquipmentsMap[earlier] = 0;

        m_MoonstoneEquipmentsMap[pageSlotKey] = serial;
        // Serial 0 is kept out of this map, since many slots can be empty at once and none of them
        // holds a moonstone.
        if (serial != 0)
            m_EquippedMoonstoneSerials[serial] = pageSlotKey;
    }

    /// <summary>False when the slot holds it already.</summary>
    public bool UpdateMoonstoneSlot(int pageSlotKey, int moonstoneSerial)
    {
        if (GetEquippedMoonstoneSerialAt(pageSlotKey) == moonstoneSerial)
            return false;

        SetEquippedMoonstoneSerialAt(pageSlotKey, moonstoneSerial);
        return true;
    }
}

/// <summary>Those of the selected character. The moonstones are in its bag.</summary>
public sealed class PlayerMoonstoneEquipments : AbstractMoonstoneEquipments
{
    public override bool IsPlayerMoonstoneEquipments => true;
    /// <summary>
    /// Read afresh at each call, so it follows the selection at once. The two maps do not, and keep
    /// their entries until they are cleared or overwritten.
    /// </summary>
    public override long OwnerCharacterNumber => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    public override InvenItemClient? FindMoonstoneBySerial(int serial) => MoonstoneManager.FindMoonstoneBySerial(serial);

    public override bool IsOpenedSlot(MoonstoneSlotData? slotData) => MoonstoneManager.IsOpenedSlot(slotData);

    public void Clear() => ClearEquipments();

    public bool UpdateEquip(short page, short slotIndex, int equippedMoonstoneSerial) => UpdateMoonstoneSlot(page, slotIndex, equippedMoonstoneSerial);

    /// <summary>False, with nothing changed, when another moonstone is in the slot.</summary>
    public bool UpdateUnequip(short page, short slotIndex, int unequippedMoonstoneSerial) =>
        GetEquippedMoonstoneSerialAt(page, slotIndex) == unequippedMoonstoneSerial && UpdateMoonstoneSlot(page, slotIndex, 0);

    public bool UpdateMoonstoneSlot(short page, short slotIndex, int moonstoneSerial) => UpdateMoonstoneSlot(MakePageSlotKey(page, slotIndex), moonstoneSerial);
}

/// <summary>Those of another character, with moonstones of their own.</summary>
public sealed class PublicCharacterMoonstoneEquipments : AbstractMoonstoneEquipments
{
    /// <summary>
    /// The moonstones by serial, held here because they are not in the player's bag.
    /// </summary>
    private readonly Dictionary<int, InvenItemClient> m_InvenItemClients = [];
    private readonly long m_OwnerCharacterNumber;

    private PublicCharacterMoonstoneEquipments(long ownerCharacterNumber) => m_OwnerCharacterNumber = ownerCharacterNumber;

    public override bool IsPlayerMoonstoneEquipments => false;
    public override long OwnerCharacterNumber => m_OwnerCharacterNumber;

    public static PublicCharacterMoonstoneEquipments? Create(long ownerCharacterNumber, MoonstoneSlotPublicInfo[]? publicSlots)
    {
        // No owner or no list gives null, while an empty list gives an object without moonstones.
        if (ownerCharacterNumber == 0 || publicSlots is null)
            return null;

        var equipments = new PublicCharacterMoonstoneEquipments(ownerCharacterNumber);
        // The result is not looked at: an entry that is refused does not stop the rest from
        // loading.
        foreach (var slot in publicSlots)
            equipments.LoadSlot(slot);
        return equipments;
    }

    public override InvenItemClient? FindMoonstoneBySerial(int serial) => m_InvenItemClients.GetValueOrDefault(serial);

    /// <summary>
    /// Whether a slot is open is not looked up for another character; even null gives true.
    /// </summary>
    public override bool IsOpenedSlot(MoonstoneSlotData? slotData) => true;

    public bool LoadSlot(MoonstoneSlotPublicInfo publicSlotInfo)
    {
        var serial = publicSlotInfo.invenItem.itemSerial;
        // The update stands last because it writes: an empty entry or a serial already loaded is
        // refused before any slot changes.
        if (serial == 0 || m_InvenItemClients.ContainsKey(serial) || !UpdateMoonstoneSlot(MakePageSlotKey(publicSlotInfo.page, publicSlotInfo.slotIndex), serial))
            return false;

        var moonstone = InvenItemClient.Create(publicSlotInfo.invenItem);
        return IsValidOwnedMoonstone(moonstone) && m_InvenItemClients.TryAdd(serial, moonstone);
    }
}
