/*
 * Adds up a character's stats from its class, gear, passives, sets and collections. CalcStatus
 * overwrites the target with StatusBase, and the Add methods then only add to it, so a collection
 * can be used again without clearing. Refill calls it where the server has sent no values, and
 * CalcStatusWearing runs the same sum while other items are worn for a moment. Besides the
 * character's own data it reads shared state such as UserDataStorage and several managers, and
 * some sources count only while IsSelected holds.
 */
using Engine;

// Every source of a character's stats. How much each gives is written once, in the AddStats of its rows or table, which the
// server's Loadout calls too. A source whose row is missing adds nothing.
public partial class CharacterObjectData
{
    /// <summary>Fills <paramref name="status"/> with the sum. Screens that try out pet gear or moonstones leave those out and add their own.</summary>
    public void CalcStatus(StatusCollection status, bool exceptPetEquipment, bool excludeMoonstoneEquipStats)
    {
        // What the target held before is lost. It must not be StatusBase itself, or the sum would
        // end up in the base that later calculations start from.
        status.CloneFrom(StatusBase);
        Equipments.AddStats(status);
        AddPetPassiveStatus(status);
        AddClassPassiveStatus(status);
        AddSpecializedPassiveStatus(status);
        if (TitleIndex > 0 && CharacterTitleData is { } title)
            title.AddStats(status);
        if (ArenaColosseumLeague != 0 && ArenaColosseumLeagueDataTableAdapter.instance.Get((int)ArenaColosseumLeague) is { } league)
            league.AddStats(status);
        // Before actual play the sum ends here, so sets, reputation, artifacts, collections, pet
        // gear, effects and moonstones are left out.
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
        // The bonus needs three things: this is the selected character, the player's figure
        // exists, and its transformation is complete. Exists has to be tested before
        // AwakenTransformState is read.
        if (IsSelected && CharacterManager.instance.Player is var player && player.Exists() && player.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED)
            CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.TransformStatusBonus)?.AddStats(status);
    }

    /// <summary>The sum as it would be with the item in that slot. What is worn stays as it is.</summary>
    public void CalcStatusWearing(Equipment_Base worn, int slot, InvenItemClient item, StatusCollection status) => CalcStatusWearing(worn, [item], status, slot);

    /// <param name="items">For the slots from <paramref name="firstSlot"/> on; null empties one.</param>
    public void CalcStatusWearing(Equipment_Base worn, ReadOnlySpan<InvenItemClient?> items, StatusCollection status, int firstSlot = 0)
    {
        // worn must be one of this character's own Equipments, because CalcStatus reads the gear
        // from there. The state is saved before the first Equip and restored in the finally block,
        // so the worn items come back even if the calculation throws.
        worn.SaveCurrentState();
        try
        {
            // With firstSlot 2 and the items a and null, slot 2 gets a and slot 3 is emptied;
            // other slots keep what they hold.
            for (var i = 0; i < items.Length; i++)
                worn.Equip(firstSlot + i, items[i]);
            CalcStatus(status, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
        }
        finally
        {
            worn.LoadState();
        }
    }

    public void AddReputationStatus(StatusCollection status) => ReputationDataTable.instance.GetData(ReputationLevel)?.AddStats(status);

    /// <summary>
    /// Only the pet in the first slot counts, and only its first passive. The skill's Level serves
    /// as a position in LevelDatas; one outside the list adds nothing.
    /// </summary>
    private void AddPetPassiveStatus(StatusCollection status)
    {
        if (Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is { } pet
            && SkillDataTable.instance.GetSkillPassive(pet.itemData.refSkillIndexPassive1) is { } skill
            && skill.LevelDatas.ElementAtOrDefault(skill.Level) is { } level)
            skill.AddStats(status, level.Level);
    }

    private void AddClassPassiveStatus(StatusCollection status)
    {
        // A Level of 0, as before SetCharacterStatusData, is looked up as level 1, so the class
        // passives are found even then. ID must have been set by SetTableData.
        var row = CharacterStatusDataTable.instance.GetItem(ID, Math.Max(1, Level));
        for (var i = 0; row.IsNotNull && i < CharacterStatusData.PASSIVE_SKILL_MAX_COUNT; i++)
        {
            // An empty or unknown passive is skipped rather than ending the loop, since later
            // places may still be filled.
            if (row.GetSkillPassive(i) <= 0 || SkillDataTable.instance.GetSkillPassive(row.GetSkillPassive(i)) is not { } skill)
                continue;

            // The class row only names the passive; its level comes from the skill preset and is 0
            // if it was not learned. AddStats is called with that 0 too.
            var level = GetLearnedLevel(skill);
            skill.AddStats(status, level);
            // Skill options are merged for the player's character alone, and only once
            // InitSkillOptionSet has created the set.
            if (IsPlayerCharacter)
                SkillOptionSet?.MergePassiveSkillOptionStatus(status, skill.Index, level);
        }
    }

    private void AddSpecializedPassiveStatus(StatusCollection status)
    {
        // The passives below come from the account's store and not from this object, so they may
        // be added only to the selected character.
        if (!IsSelected)
            return;

        foreach (var held in UserDataStorage.SpecializeInfo.Value.PassiveSpecializeSkill)
            SkillDataTable.instance.GetSkillPassiveLevelData(held?.Data.PassiveSkillLevelIndex ?? 0)?.AddStats(status);
    }

    /// <summary>
    /// The preset stores the index of a level row, which the skill turns into a level. A missing
    /// array counts as empty and gives 0.
    /// </summary>
    private int GetLearnedLevel(SkillPassive skill)
    {
        foreach (var learned in Preset.SkillPreset.enhancePassiveSkillArr ?? [])
        {
            if (learned.index == skill.Index)
                return skill.GetLevelByLevelDataIndex(learned.levelIndex);
        }
        return 0;
    }

    /// <summary>
    /// The bonus depends on how many pieces of the selected set are in use, so the set's items are
    /// fetched first and counted by ItemSetInfo.
    /// </summary>
    private void AddItemSetStatus(StatusCollection status)
    {
        if (ItemSetDataTable.instance.GetSetItem((int)ItemSetInfo.SelectedSetIndex) is { } set)
            set.AddStats(status, ItemSetInfo.GetUsedCount(ItemSetDataTable.instance.GetSetItems(set.Index)));
    }

    private void AddRuneSetStatus(StatusCollection status)
    {
        // Sets are worked out one page at a time. RelicPage.length marks the end and is not a page
        // itself.
        for (var page = Equipment_Rune.RelicPage.Page_1; page < Equipment_Rune.RelicPage.length; page++)
            RuneDataTable.instance.AddSets(status, RuneDataTable.SetsOf(page, Equipments.Runes));
    }

    private void AddAttributeCollectionStatus(StatusCollection status)
    {
        foreach (var entry in AttributeCollectionInfo.CollectInfoItems)
        {
            ItemAttributeCollectionDataTable.instance.GetData(entry.currentActiveCollectionIndex)?.AddStats(status);
        }
    }

    private void AddWingCollectionStatus(StatusCollection status)
    {
        foreach (var entry in WingCollectionInfo.WingCollectInfoItems)
        {
            // A wing row carries no stats of its own: it names a passive skill and a level, and
            // that level's row adds them.
            if (CharacterWingCollectionDataTable.instance.GetWingCollection(entry.currentWingCollectionIndex, entry.wingitemIndex) is { } row)
                SkillDataTable.instance.GetSkillPassiveLevelData(row.SkillIndex, row.SkillLevel)?.AddStats(status);
        }
    }

    private void AddPetCollectionStatus(StatusCollection status)
    {
        foreach (var entry in PetCollectionInfo.PetCollectInfoItems)
        {
            PetSetDataTable.instance.Get((int)entry.setIndex)?.AddStats(status, entry.usedSetType);
        }
    }

    private void AddPetEquipmentStatus(StatusCollection status)
    {
        if (Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is not { } pet)
            return;

        // The pet manager knows the worn pieces only by serial number, so the items themselves are
        // fetched from the pet bag. A null list of serials counts as no gear.
        var bag = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet];
        foreach (var serial in PetManager.instance.GetPetEquippedItemSerials(pet.serial) ?? [])
            StatusDataTable.AddStats(status, bag[serial]);
    }
}
