using Engine;

/// <summary>What the player's pets wear, as the server last said. Pets themselves are items of his bag.</summary>
public sealed partial class PetManager : SingletonBehaviour<PetManager>
{
    public const string EFFECT_PRELOAD_1 = "FX_pet_create";

    private const int SlotCount = (int)E_PET_EQUIP_SLOT.MAX;

    /// <summary>Each worn piece stands in both: under its pet, and with its pet.</summary>
    private readonly Dictionary<int, int[]> m_PetEquipmentsMap = [];
    private readonly Dictionary<int, int> m_EquippedItemSerials = [];

    /// <summary>With the pet's serial, or 0 when it may be several.</summary>
    public XAction<int> OnPetEquipmentsUpdated { get; } = new();

    /// <summary>The pet that is selected in the pet window; 0 for none.</summary>
    public int PetInventorySelectedPetSerial { get; set; }

    private static InvenItemClientContainer Pets => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet];

    public void ClearPetEquipments()
    {
        m_PetEquipmentsMap.Clear();
        m_EquippedItemSerials.Clear();
    }

    public bool IsEquippedItem(int itemSerial) => m_EquippedItemSerials.ContainsKey(itemSerial);

    public bool IsEquippedItem(InvenItemClient? item) => GetPetSerialFrom(item) != 0;

    public bool IsEquipped(int petSerial, InvenItemClient? item) => petSerial != 0 && GetPetSerialFrom(item) == petSerial;

    public bool IsEquippedSlot(int petSerial, E_PET_EQUIP_SLOT slot) => GetPetEquippedItemSerialAt(petSerial, slot) > 0;

    public int GetPetEquippedItemSerialAt(int petSerial, E_PET_EQUIP_SLOT slot) => slot.IsValid() && GetPetEquippedItemSerials(petSerial) is { } worn ? worn[(int)slot] : 0;

    public InvenItemClient? GetPetEquippedItem(int petSerial, E_PET_EQUIP_SLOT slot) => Pets[GetPetEquippedItemSerialAt(petSerial, slot)];

    /// <summary>The pet that wears the item; 0 for none.</summary>
    public int GetPetSerialFrom(InvenItemClient? equippedItem) =>
        equippedItem?.itemData.Type == E_ITEM_TYPE.PET_EQUIP ? m_EquippedItemSerials.GetValueOrDefault(equippedItem.serial) : 0;

    public bool IsPetHasAnyEquippedItems(int petSerial) => GetPetEquippedItemSerials(petSerial).AsSpan().ContainsAnyExcept(0);

    /// <summary>By slot; null for a pet that has never worn anything.</summary>
    public int[]? GetPetEquippedItemSerials(int petSerial) => m_PetEquipmentsMap.GetValueOrDefault(petSerial);

    public int[]? GetPetEquippedItemSerialsFrom(InvenItemClient? equippedItem) => GetPetEquippedItemSerials(GetPetSerialFrom(equippedItem));

    /// <summary>Returns whether anything has changed. A piece that another pet wore is taken from it.</summary>
    public bool UpdatePetEquipments(int petSerial, int[] updatedEquippedItemSerials)
    {
        if (!m_PetEquipmentsMap.TryGetValue(petSerial, out var worn))
            m_PetEquipmentsMap[petSerial] = worn = new int[SlotCount];

        var hasChanged = false;
        for (var slot = 0; slot < SlotCount; slot++)
        {
            var serial = updatedEquippedItemSerials[slot];
            if (worn[slot] == serial)
                continue;

            hasChanged = true;
            TakeOff(worn[slot]);
            TakeOff(serial);
            worn[slot] = serial;
            if (serial > 0)
                m_EquippedItemSerials[serial] = petSerial;
        }
        return hasChanged;
    }

    public void OnSC_PetEquipSet(SC_PetEquipSet reply)
    {
        if (reply.eResult == E_RESULT.SUCCESSED && UpdatePetEquipments(reply.petSn, reply.equipSet.snArr))
            Announce(reply.petSn);
    }

    public void OnSC_PetEquipInfoList(SC_PetEquipInfoList notice)
    {
        var hasChanged = false;
        foreach (var pet in notice.petEquipInfoList)
            hasChanged |= UpdatePetEquipments(pet.petSn, pet.petEquipSet.snArr);
        if (hasChanged)
            Announce(0);
    }

    /// <summary>Adds what the pet's equipment gives.</summary>
    /// <param name="simulatingEquipItem">Counts in place of what is in its slot.</param>
    public void AddCalcPetEquipStatusAll(StatusCollection status, int targetPetSerial, InvenItemClient? simulatingEquipItem)
    {
        if (Pets[targetPetSerial] is not { } pet)
            return;

        var simulatedSlot = ItemDataTable.SubTypeToPetEquipSlotIndex(simulatingEquipItem?.itemData.SubType ?? E_ITEM_SUB_TYPE.NONE);
        for (var slot = E_PET_EQUIP_SLOT.WEAPON; slot < E_PET_EQUIP_SLOT.MAX; slot++)
        {
            AddPetEquipStatus(status, pet, slot == simulatedSlot ? simulatingEquipItem : GetPetEquippedItem(targetPetSerial, slot));
        }
    }

    public void AddPetEquipStatus(StatusCollection status, InvenItemClient pet, InvenItemClient? piece)
    {
        StatusDataTable.AddStats(status, piece);
        AddCalcPetEquipSynergyStatus(status, pet, piece);
    }

    /// <summary>Adds what the piece gives on pets of its set, if this is one.</summary>
    public void AddCalcPetEquipSynergyStatus(StatusCollection status, InvenItemClient? targetPetItem, InvenItemClient? petEquipItem)
    {
        if (petEquipItem is null || PetDataTable.instance.GetPetEquipSynergyDataByEquipItemIndex(petEquipItem.itemData.Index) is not { } synergy
            || targetPetItem?.itemData.refSetItemIndex != synergy.PetSetIndex
            || StateDataTable.instance.GetItemFromPool(synergy.ApplyStateIndex) is not { WorkType: E_STATE_WORK.STATUS_ADD } state)
            return;

        foreach (var pair in state.WorkValues.Chunk(2))
        {
            if (pair.Length < 2 || StatusDataTable.instance.GetItemFromPool(pair[0]) is null)
                return;
            status.AddRoughValues((pair[0], pair[1]));
        }
    }

    private void TakeOff(int serial)
    {
        if (m_EquippedItemSerials.Remove(serial, out var pet))
            m_PetEquipmentsMap[pet].AsSpan().Replace(serial, 0);
    }

    private void Announce(int petSerial)
    {
        OnPetEquipmentsUpdated.DoEach(petSerial);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    /// <summary>Where a scene shows a pet, by the realm and by the pet's size.</summary>
    [Record]
    public sealed class PetLocation
    {
        [Record]
        public sealed class BySize
        {
            public SceneObject m_Small;
            public SceneObject m_Medium;
            public SceneObject m_Large;
            public SceneObject m_Unique;

            public SceneObject GetPetLocation(int petIndex) => PetDataTable.instance.GetInfoData(petIndex)?.Size switch
            {
                PetInfoData.PetSizes.Medium => m_Medium,
                PetInfoData.PetSizes.Large => m_Large,
                PetInfoData.PetSizes.Unique => m_Unique,
                _ => m_Small,
            };
        }

        public BySize m_Realm1 = new();
        public BySize m_Realm2 = new();

        public SceneObject? GetPetLocation(int realmIndex, int petIndex) => realmIndex switch
        {
            (int)E_REALM.TARSK => m_Realm1.GetPetLocation(petIndex),
            (int)E_REALM.HOLLIN => m_Realm2.GetPetLocation(petIndex),
            _ => null,
        };
    }
}
