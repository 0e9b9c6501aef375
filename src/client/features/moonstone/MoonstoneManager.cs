/*
 * Keeps track of the player's equipped moonstones and of the regions whose moonstones still wait
 * for a slot. The equip and unequip requests only send a packet; the slots change when the reply
 * arrives and calls UpdateMoonstoneSlot, HandleEquip or HandleUnequip. After such a change the
 * caller must rebuild the regions, which also raises the build number and tells listeners. The
 * regions let HasAnyEquipableMoonstone answer for a slot without searching the bag. Reports of
 * added, sold, sealed or expired moonstones keep them up to date.
 */
using Engine;

/// <summary>The player's moonstones: which slots they are in, which are waiting for a slot, and how they develop.</summary>
public sealed partial class MoonstoneManager : Singleton<MoonstoneManager>
{
    private readonly PlayerMoonstoneEquipments m_PlayerMoonstoneEquipments = new();

    /// <summary>The regions of the moonstones that are in no slot.</summary>
    private readonly HashSet<int> m_EquipableMoonstoneMapIndices = [];

    public XAction<short, short, InvenItemClient> OnEquipMoonstone { get; } = new();
    public XAction<short, short, InvenItemClient> OnUnequipMoonstone { get; } = new();

    /// <summary>With the page; −1 for all.</summary>
    public XAction<short> OnMoonstoneEquipmentsUpdated { get; } = new();
    public XAction OnMoonstoneSlotListUpdated { get; } = new();
    public XAction OnEquipableMoonstoneUpdated { get; } = new();

    public AbstractMoonstoneEquipments MoonstoneEquipments => m_PlayerMoonstoneEquipments;

    /// <summary>Counts the renewals of what can be equipped, so that listeners know whether they have seen the last one.</summary>
    public int EquipableMoonstoneBuildNumber { get; private set; }

    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    /// <summary>
    /// Looks in the moonstone bag alone and checks the type as well. Null means that the serial is
    /// not there.
    /// </summary>
    public static InvenItemClient? FindMoonstoneBySerial(int serial) =>
        Inventory[InventoryOfCharacter.Bag.Moonstone][serial] is { itemData.Type: E_ITEM_TYPE.MOONSTONE } moonstone ? moonstone : null;

    /// <summary>For another character. What waited for the last one's development is forgotten.</summary>
    public void ClearMoonstoneEquipments()
    {
        m_PlayerMoonstoneEquipments.Clear();
        m_EquipableMoonstoneMapIndices.Clear();
        // The callbacks are dropped without being run, and no event is raised here.
        m_CallbacksAfterPlayingDevelopment.Clear();
        (IsLockedInDevelopment, IsBusyInPlayingDevelopment) = (false, false);
    }

    /// <summary>
    /// Refuses a moonstone that is already in a slot. The overload with page and index does not
    /// check this.
    /// </summary>
    public void RequestEquip(MoonstoneSlotData? slotData, InvenItemClient? moonstone)
    {
        if (slotData is not null && !IsEquippedMoonstone(moonstone))
            RequestEquip(slotData.Page, slotData.SlotIndex, moonstone);
    }

    public void RequestEquip(short page, short slotIndex, InvenItemClient? moonstone)
    {
        if (moonstone is not null)
            PacketFlow_Moonstone.CS_MoonstoneEquip(page, slotIndex, moonstone.serial);
    }

    public void RequestUnequip(short page, short slotIndex)
    {
        // Taking out is sent as an equip with the invalid serial. An empty slot has nothing to
        // take out, so no packet goes out for it.
        if (MoonstoneEquipments.IsEquippedSlot(page, slotIndex))
            PacketFlow_Moonstone.CS_MoonstoneEquip(page, slotIndex, InvenItemClient.Invalid_Serial);
    }

    public void RequestUnequip(InvenItemClient? moonstone)
    {
        if (GetPageAndSlotIndexOfEquippedMoonstone(moonstone, out var page, out var slotIndex))
            RequestUnequip(page, slotIndex);
    }

    public bool IsEquippedMoonstone(InvenItemClient? moonstone) => MoonstoneEquipments.IsEquippedMoonstone(moonstone);

    public bool GetPageAndSlotIndexOfEquippedMoonstone(InvenItemClient? moonstone, out short page, out short slotIndex) =>
        MoonstoneEquipments.GetPageAndSlotIndexOfEquippedMoonstone(moonstone, out page, out slotIndex);

    public InvenItemClient? GetEquippedMoonstoneAt(MoonstoneSlotData? slotData) => MoonstoneEquipments.GetEquippedMoonstoneAt(slotData);

    /// <summary>
    /// True if the slot changed, which decides whether SC_MoonstoneSlotList tells the listeners.
    /// </summary>
    public bool UpdateMoonstoneSlot(short page, short slotIndex, int serial) => m_PlayerMoonstoneEquipments.UpdateMoonstoneSlot(page, slotIndex, serial);

    public void HandleEquip(short page, short slotIndex, int serial)
    {
        // The order matters: a serial that is not in the bag leaves the slot untouched, and the
        // event goes out only if the equipment took the change. The regions are not rebuilt here,
        // so that a swap needs just one rebuild at its end.
        if (FindMoonstoneBySerial(serial) is { } moonstone && m_PlayerMoonstoneEquipments.UpdateEquip(page, slotIndex, serial))
            OnEquipMoonstone.Do(page, slotIndex, moonstone);
    }

    public void HandleUnequip(short page, short slotIndex, int serial)
    {
        // The moonstone must still be in the bag when its removal is handled, since listeners
        // receive the item itself.
        if (FindMoonstoneBySerial(serial) is { } moonstone && m_PlayerMoonstoneEquipments.UpdateUnequip(page, slotIndex, serial))
            OnUnequipMoonstone.Do(page, slotIndex, moonstone);
    }

    public void InvokeOnMoonstoneEquipmentsUpdated(InvenItemClient updatedMoonstone)
    {
        // Development of a moonstone that is in no slot changes no page, so nobody is told.
        if (GetPageAndSlotIndexOfEquippedMoonstone(updatedMoonstone, out var page, out _))
            OnMoonstoneEquipmentsUpdated.DoEach(page);
    }

    /// <summary>False when there was nothing new about its region.</summary>
    public bool TryAddEquipableMoonstoneMapIndices(InvenItemClient? moonstone) => moonstone?.itemData.Type == E_ITEM_TYPE.MOONSTONE && !IsEquippedMoonstone(moonstone)
        && RegionOf(moonstone) is > 0 and var region && m_EquipableMoonstoneMapIndices.Add(region);

    /// <summary>
    /// Starts from nothing because the set keeps no counts: when one moonstone goes, it cannot tell
    /// whether another of the same region remains.
    /// </summary>
    public void RebuildEquipableMoonstoneMapIndices()
    {
        m_EquipableMoonstoneMapIndices.Clear();
        // Equipped moonstones are sorted out by the called method. Its result does not matter
        // here, as the build is renewed once in any case.
        foreach (var moonstone in Inventory[InventoryOfCharacter.Bag.Moonstone].Items)
            TryAddEquipableMoonstoneMapIndices(moonstone);
        RenewEquipableMoonstoneBuild();
    }

    public void RenewEquipableMoonstoneBuild()
    {
        // Raised before the event, so that listeners already read the new number.
        EquipableMoonstoneBuildNumber++;
        OnEquipableMoonstoneUpdated.DoEach();
    }

    /// <summary>
    /// The slot's map index is compared with the regions, so one waiting moonstone of that region
    /// is enough.
    /// </summary>
    public bool HasAnyEquipableMoonstone(MoonstoneSlotData slotData) => IsOpenedSlot(slotData) && m_EquipableMoonstoneMapIndices.Contains(slotData.LimitLinkMapIndex);

    /// <param name="page">Null for any.</param>
    public bool HasAnyEmptyEquipableSlots(short? page = null) => MoonstoneSlotDataTable.instance.AllSlotDataList
        .Any(slot => (page ?? slot.Page) == slot.Page && !MoonstoneEquipments.IsEquippedSlot(slot) && HasAnyEquipableMoonstone(slot));

    public void ReportNewMoonstoneAdded(InvenItemClient moonstone)
    {
        // An addition can only add a region, so no full rebuild is needed. A second moonstone of a
        // region already in the set changes nothing and leaves the build number alone.
        if (TryAddEquipableMoonstoneMapIndices(moonstone))
            RenewEquipableMoonstoneBuild();
    }

    /// <summary>
    /// The sale may have taken the last moonstone of a region, which only a rebuild can find out.
    /// </summary>
    public void ReportAnyMoonstoneSold() => RebuildEquipableMoonstoneMapIndices();

    public void ReportMoonstoneSealed(InvenItemClient moonstone) => RebuildEquipableMoonstoneMapIndices();

    public void ReportAnyMoonstoneExpired() => RebuildEquipableMoonstoneMapIndices();
}
