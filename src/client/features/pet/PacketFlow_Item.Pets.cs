using static CurrencyType;

// The pet that walks with the character, what pets eat and wear, and the sets that they make up.
public static partial class PacketFlow_Item
{
    private static CharacterObjectData.PetCollectionInfomation? PetSets => CharacterManager.instance.GetSelectedCharacterObjectData()?.PetCollectionInfo;

    public static void CS_CharacterPetWalkIngSet(CharacterObjectData? character, InvenItemClient? item, bool equip)
    {
        if (item is not null && SerialsWith(character?.Equipments.Pets, (int)ItemDataTable.SubTypeToPetSlotIndex(item.itemData.SubType), item, equip) is { } serials)
            CS_CharacterPetWalkIngSet(character, serials);
    }

    /// <inheritdoc cref="CS_CharacterEquipSet(CharacterObjectData?, int[])"/>
    public static void CS_CharacterPetWalkIngSet(CharacterObjectData? character, int[]? itemSerials)
    {
        if (character is null)
            return;

        var preset = character.Equipments.Pets.CreatePetPreset();
        preset.snArr = itemSerials ?? preset.snArr;
        PacketFlow.LockAndSend(new CS_CharacterPetWalkIngSet { charNo = character.CharacterNumber, petSetIdx = CurrentPreset, petPreset = preset });
    }

    /// <summary>Whether the preset's pet is seen in the field. False when the request before it awaits its reply.</summary>
    public static bool SendPetVisible(CharacterObjectData character, bool isVisible)
    {
        var preset = character.Equipments.Pets.CreatePetPreset();
        preset.visible = [isVisible ? (byte)1 : (byte)0];
        return PacketFlow.LockAndSend(new CS_CharacterPetWalkIngSet { charNo = character.CharacterNumber, petSetIdx = CurrentPreset, petPreset = preset });
    }

    public static void CS_PetGrowLv(int mainSerial, ItemSnStackCount[] materials) =>
        PacketFlow.LockAndSend(new CS_PetGrowLv { itemSerialMain = mainSerial, itemMaterialArr = materials });

    public static void CS_SelectPetSetType(uint itemSetIndex) => PacketFlow.LockAndSend(new CS_SelectPetSetType { selectSetIndex = itemSetIndex });

    public static void SendPetEquip(int petSerial, InvenItemClient item) => SendPetEquip(petSerial, item, item.serial);

    public static void SendPetUnequip(InvenItemClient item)
    {
        if (PetManager.instance.GetPetSerialFrom(item) is > 0 and var pet)
            SendPetEquip(pet, item, InvenItemClient.Invalid_Serial);
    }

    public static void SC_CharacterPetWalkIngSet(SC_CharacterPetWalkIngSet reply, bool isPresetChange = false)
    {
        if (!Accepted<CS_CharacterPetWalkIngSet>(reply, reply.eResult))
            return;

        PresetHandler.CachePetPreset((E_CHARACTER_PRESET_TYPE)reply.petSetIdx, reply.petPreset);
        if (!isPresetChange && reply.petSetIdx != PresetHandler.CurrentPresetIndex)
            return;
        Store.IsPresetChange = isPresetChange;
        Wear(reply.charNo, () => CharacterManager.instance.OnSC_CharacterPetWalkIngSet(reply), OnPlayerPetChanged, isPresetChange);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void SC_CharacterPetWalkIngSetHost(SC_CharacterPetWalkIngSetHost relay, bool isPresetChange = false)
    {
        CharacterManager.instance.OnSC_CharacterPetWalkIngSetHost(relay);
        RefreshSkills(relay.charNo, isPresetChange);
    }

    public static void SC_PetGrowLv(SC_PetGrowLv reply)
    {
        if (!Accepted<CS_PetGrowLv>(reply, reply.eResult))
            return;

        var pet = Store.GetInvenItemClient(reply.itemSerialMain);
        var isFull = pet is not null && reply.lv == PetDataTable.instance.GetMaxLevel(pet.grade);
        BookThenShow(IsPet(reply.itemSerialMain) ? PetManager.EFFECT_PRELOAD_1 : null, isFull, Book, () => OnPetLevelup.DoEach(reply.itemSerialMain));

        void Book()
        {
            Account.SetCurrencies((Gold, reply.remainCoin));
            Store.OnSC_PetGrowLevelUp(reply);
        }
    }

    public static void SC_PetSetCollectionInfo(SC_PetSetCollectionInfo notice)
    {
        foreach (var set in notice.vec)
            PetSets?.UpdatePetCollectInfo(set);
    }

    public static void SC_PetSetInfo(SC_PetSetInfo notice)
    {
        if (PetSets is not { } sets)
            return;
        sets.SetPetCollectInfo(notice.setIndex, notice.collectedSetType);
        OnPetCollectionEffect.DoEach();
    }

    public static void SC_SelectPetSetType(SC_SelectPetSetType reply)
    {
        if (!Accepted<CS_SelectPetSetType>(reply, reply.result))
            return;

        OnSelectPetSetType.DoEach();
        if (PetSets is not { } sets)
            return;
        sets.ClearNew((int)reply.setIndex);
        sets.UsePetCollectInfo(reply.setIndex, reply.usedType);
        OnPetCollectionEffect.DoEach();
        UI_Reputation_Increase.Show().PetCollectionUpdateView((int)reply.setIndex, reply.usedType);
    }

    /// <summary>A refusal is silent.</summary>
    public static void SC_PetEquipSet(SC_PetEquipSet reply)
    {
        PacketLock<CS_PetEquipSet>.Unlock();
        PetManager.instance.OnSC_PetEquipSet(reply);
    }

    public static void SC_PetEquipInfoList(SC_PetEquipInfoList notice) => PetManager.instance.OnSC_PetEquipInfoList(notice);

    private static void SendPetEquip(int petSerial, InvenItemClient item, int serial)
    {
        var slot = ItemDataTable.SubTypeToPetEquipSlotIndex(item.itemData.SubType);
        if (!slot.IsValid())
            return;

        int[] serials = [.. PetManager.instance.GetPetEquippedItemSerials(petSerial) ?? new int[(int)E_PET_EQUIP_SLOT.MAX]];
        serials[(int)slot] = serial;
        PacketFlow.LockAndSend(new CS_PetEquipSet { petSn = petSerial, equipSet = new() { snArr = serials } });
    }
}
