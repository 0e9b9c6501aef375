// Every source of a character's stats. A source whose row is missing adds nothing.
public partial class CharacterObjectData
{
    private const int SmallestItemSet = 3, SmallestPetSet = 2;

    private static StatusDataTable Stats => StatusDataTable.instance;

    /// <summary>Fills <paramref name="status"/> with the sum. Screens that try out pet gear or moonstones leave those out and add their own.</summary>
    public void CalcStatus(StatusCollection status, bool exceptPetEquipment, bool excludeMoonstoneEquipStats)
    {
        status.CloneFrom(StatusBase);
        status.AddItemRange(Equipments.GetAllEquippedStatus());
        AddPetPassiveStatus(status);
        AddClassPassiveStatus(status);
        if (TitleIndex > 0 && CharacterTitleData is { } title)
            status.AddItemRange(Stats.GetItems_FromCharacterTitle(title));
        if (ArenaColosseumLeague != 0 && ArenaColosseumLeagueDataTableAdapter.instance.Get((int)ArenaColosseumLeague) is { } league)
            status.AddItemRange(Stats.GetItems_FromColosseumLeage(league));
        if (GameAppPrePlay.IsPrePlay)
            return;

        AddItemSetStatus(status);
        AddRuneSetStatus(status);
        AddReputationStatus(status);
        status.AddItemRange(ArtifactManager.instance.GetStatus());
        AddAttributeCollectionStatus(status);
        AddWingCollectionStatus(status);
        AddPetCollectionStatus(status);
        if (!exceptPetEquipment)
            AddPetEquipmentStatus(status);
        status.AddItemRange(UserDataStorage.CharacterEffectInfo.Value.TotalStatusCollection);
        if (!excludeMoonstoneEquipStats)
            MoonstoneManager.AddCalcEquippedMoonstoneStatusAll(status, MoonstoneEquipments);
    }

    /// <summary>The sum as it would be with the item in that slot. What is worn stays as it is.</summary>
    public void CalcStatusWearing(Equipment_Base worn, int slot, InvenItemClient item, StatusCollection status) => CalcStatusWearing(worn, [item], status, slot);

    /// <param name="items">For the slots from <paramref name="firstSlot"/> on; null empties one.</param>
    public void CalcStatusWearing(Equipment_Base worn, ReadOnlySpan<InvenItemClient?> items, StatusCollection status, int firstSlot = 0)
    {
        worn.SaveCurrentState();
        try
        {
            for (var i = 0; i < items.Length; i++)
                worn.Equip(firstSlot + i, items[i]);
            CalcStatus(status, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
        }
        finally
        {
            worn.LoadState();
        }
    }

    public void AddReputationStatus(StatusCollection status)
    {
        if (ReputationDataTable.instance.GetData(ReputationLevel) is { } row)
            Add(status, (row.StatusAttackIndex, row.StatusAttack), (row.StatusDefenceIndex, row.StatusDefence), (row.StatusHPIndex, row.StatusHP));
    }

    private static void Add(StatusCollection status, params ReadOnlySpan<(int StatusIndex, int RoughValue)> pairs) =>
        status.AddItemRange(StatusDataTable.FromPairs(pairs));

    /// <summary>A set gives one more of its bonuses with each piece from the smallest set on.</summary>
    private static void AddSetBonuses(StatusCollection status, int pieces, int smallestSet, params ReadOnlySpan<(int, int)> bonuses) =>
        Add(status, bonuses[..Math.Clamp(pieces - smallestSet + 1, 0, bonuses.Length)]);

    private void AddPetPassiveStatus(StatusCollection status)
    {
        if (Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is { } pet
            && SkillDataTable.instance.GetSkillPassive(pet.itemData.refSkillIndexPassive1) is { } skill
            && skill.LevelDatas.ElementAtOrDefault(skill.Level) is { } level)
            status.AddItemRange(Stats.GetItems_FromPassiveSkill(skill, level.Level));
    }

    private void AddClassPassiveStatus(StatusCollection status)
    {
        var row = CharacterStatusDataTable.instance.GetItem(ID, Math.Max(1, Level));
        for (var i = 0; row.IsNotNull && i < CharacterStatusData.PASSIVE_SKILL_MAX_COUNT; i++)
        {
            if (row.GetSkillPassive(i) <= 0 || SkillDataTable.instance.GetSkillPassive(row.GetSkillPassive(i)) is not { } skill)
                continue;

            var level = GetLearnedLevel(skill);
            status.AddItemRange(Stats.GetItems_FromPassiveSkill(skill, level));
            if (IsPlayerCharacter)
                SkillOptionSet?.MergePassiveSkillOptionStatus(status, skill.Index, level);
        }
    }

    private int GetLearnedLevel(SkillPassive skill)
    {
        foreach (var learned in Preset.SkillPreset.enhancePassiveSkillArr ?? [])
        {
            if (learned.index == skill.Index)
                return skill.GetLevelByLevelDataIndex(learned.levelIndex);
        }
        return 0;
    }

    private void AddItemSetStatus(StatusCollection status)
    {
        if (ItemSetDataTable.instance.GetSetItem((int)ItemSetInfo.SelectedSetIndex) is not { } set)
            return;

        var pieces = ItemSetInfo.GetUsedCount(ItemSetDataTable.instance.GetSetItems((int)ItemSetInfo.SelectedSetIndex));
        AddSetBonuses(status, pieces, SmallestItemSet,
            (set.StatusIndex01, set.StatusValue01), (set.StatusIndex02, set.StatusValue02), (set.StatusIndex03, set.StatusValue03));
    }

    private void AddRuneSetStatus(StatusCollection status)
    {
        for (var page = Equipment_Rune.RelicPage.Page_1; page < Equipment_Rune.RelicPage.length; page++)
        {
            foreach (var set in RuneDataTable.instance.GetRuneSets(page, Equipments.Runes))
            {
                if (set.Type == E_RUNE_SET_TYPE.STAT_CHANGE)
                    Add(status, (set.StatusIndex, set.Value01));
            }
        }
    }

    private void AddAttributeCollectionStatus(StatusCollection status)
    {
        foreach (var entry in AttributeCollectionInfo.CollectInfoItems)
        {
            if (entry.currentActiveCollectionIndex == 0 || ItemAttributeCollectionDataTable.instance.GetData(entry.currentActiveCollectionIndex) is not { } row)
                continue;

            foreach (var (statusIndex, value) in row.StatusData)
                Add(status, (statusIndex, value));
        }
    }

    private void AddWingCollectionStatus(StatusCollection status)
    {
        foreach (var entry in WingCollectionInfo.WingCollectInfoItems)
        {
            if (CharacterWingCollectionDataTable.instance.GetWingCollection(entry.currentWingCollectionIndex, entry.wingitemIndex) is { } row)
                status.AddItemRange(Stats.GetItems_FromPassiveSkill(SkillDataTable.instance.GetSkillPassiveLevelData(row.SkillIndex, row.SkillLevel)));
        }
    }

    private void AddPetCollectionStatus(StatusCollection status)
    {
        foreach (var entry in PetCollectionInfo.PetCollectInfoItems)
        {
            if (entry.setIndex == 0 || PetSetDataTable.instance.Get((int)entry.setIndex) is not { } set)
                continue;

            AddSetBonuses(status, (int)entry.usedSetType, SmallestPetSet, set.Bonuses);
        }
    }

    private void AddPetEquipmentStatus(StatusCollection status)
    {
        if (Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is not { } pet)
            return;

        var bag = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet];
        foreach (var serial in PetManager.instance.GetPetEquippedItemSerials(pet.serial) ?? [])
            status.AddItemRange(Stats.GetStats(bag[serial]));
    }
}
