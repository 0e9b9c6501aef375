/*
 * Scores an item by working out the character's total attack or defence as if the item were worn.
 * FindBestSlotAndScore tries each open slot, and the other slot and score methods for gear build
 * on it; pets go through CalcPetScore. IsBetter compares an item with what is worn now, and
 * IsRivalBetter compares it with the item that RivalOf gives. The caller's status collection is
 * shared working space that each calculation refills, so a score must be taken out as a number
 * before the next one starts.
 */
using EquipSlot = E_CHARACTER_EQUIP_SLOT;

// An item's score is the total attack or defence that the character would have with it.
public sealed partial class EquipDirectlyManager
{
    public static bool UseAttack(InvenItemClient item) => ItemDataTable.IsEquipmentUsingAttackScore(item);

    /// <summary>
    /// The other pet items are scored by defence.
    /// </summary>
    public static bool UseAttackPet(InvenItemClient petItem) => petItem.itemData.SubType is E_ITEM_SUB_TYPE.EQUIP_PET_WEAPON or E_ITEM_SUB_TYPE.EQUIP_PET_ACC_NECK;

    /// <param name="status">Room for the sums; its contents are replaced.</param>
    public static bool FindBestSlotAndScore(InvenItemClient item, StatusCollection status, out EquipSlot bestSlot, out int bestScore)
    {
        (bestSlot, bestScore) = (EquipSlot.MAX, 0);
        if (Selected is not { } character)
            return false;

        // Locked slots are left out, so the best slot is one that can be used now.
        foreach (var slot in SlotsOf(item.itemData.SubType).Where(static slot => !IsLocked(slot)))
        {
            character.CalcStatusWearing(character.Equipments.Items, (int)slot, item, status);
            // Only a higher score replaces the best, so a tie keeps the earlier slot: 120, 150,
            // 150 gives the second. A score of 0 never wins, and if no slot scores above 0 the
            // method returns false with MAX.
            if (Score(character, status, UseAttack(item)) is var score && score > bestScore)
                (bestSlot, bestScore) = (slot, score);
        }
        return bestSlot != EquipSlot.MAX;
    }

    /// <inheritdoc cref="FindBestSlotAndScore"/>
    public static bool FindBestSlot(InvenItemClient item, StatusCollection status, out EquipSlot bestSlot) => FindBestSlotAndScore(item, status, out bestSlot, out _);

    /// <summary>Where the item goes when the player puts it on: an empty slot, or else the one where it scores best. MAX when there is none.</summary>
    /// <param name="status">Room for the sums; its contents may be replaced.</param>
    public static EquipSlot FindSlotToWear(InvenItemClient item, StatusCollection status)
    {
        if (Selected is not { Equipments.Items: var worn })
            return EquipSlot.MAX;

        var slot = worn.FindTargetEquipSlot(item.itemData.SubType);
        // The best slot is looked for only when the kind has several slots and the target is
        // taken. So an empty ring slot is used even if replacing a worn ring would score higher.
        // If no best slot is found, the target stands.
        return SlotsOf(item.itemData.SubType).Count > 1 && worn.IsEquippedSlot(slot) && FindBestSlot(item, status, out var best) ? best : slot;
    }

    /// <inheritdoc cref="FindBestSlotAndScore"/>
    public static int GetScoreWith(InvenItemClient newItem, StatusCollection status) => FindBestSlotAndScore(newItem, status, out _, out var score) ? score : 0;

    /// <param name="petEquipItem">Null scores what the pet wears.</param>
    public static int CalcPetScore(CharacterObjectData character, StatusCollection stats, int petSerial, InvenItemClient? petEquipItem, bool useTotalAttack)
    {
        // The character's sums are made without pet equipment, and the pet's are added next.
        // Leaving out the exception would count the pet's gear twice.
        character.CalcStatus(stats, exceptPetEquipment: true, excludeMoonstoneEquipStats: false);
        PetManager.instance.AddCalcPetEquipStatusAll(stats, petSerial, petEquipItem);
        return Score(character, stats, useTotalAttack);
    }

    public static bool IsCompatibleCharacterEquipSlotAllLocked(E_ITEM_SUB_TYPE subType) => IsCompatibleCharacterEquipSlotAllLocked(subType, out _);

    public static bool IsCompatibleCharacterEquipSlotAllLocked(E_ITEM_SUB_TYPE subType, out E_CONTENT_TYPE firstLimitedContentType)
    {
        var slots = SlotsOf(subType);
        // All is true for an empty list, so without the count an item that fits no slot would be
        // reported as locked.
        var areLocked = slots.Count > 0 && slots.All(IsLocked);
        // Names the lock of the first slot only, even if the others are locked by different
        // content.
        firstLimitedContentType = areLocked ? ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot(slots[0]) : E_CONTENT_TYPE.NONE;
        return areLocked;
    }

    /// <summary>
    /// Turns a missing list into an empty one, so callers can loop and count without a null test.
    /// </summary>
    private static IReadOnlyList<EquipSlot> SlotsOf(E_ITEM_SUB_TYPE subType) => ItemDataTable.SubTypeToCharacterEquipSlots(subType) ?? [];

    private static bool IsLocked(EquipSlot slot) => IsLocked(ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot(slot));

    /// <summary>
    /// A slot that is tied to no content is always open.
    /// </summary>
    private static bool IsLocked(E_CONTENT_TYPE content) => content != E_CONTENT_TYPE.NONE && UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    /// <summary>
    /// Attack also depends on the character's current skill levels, so the same sums can give
    /// different scores for different skills.
    /// </summary>
    private static int Score(CharacterObjectData character, StatusCollection status, bool byAttack) =>
        byAttack ? status.GetTotalAttack(character.GetCurrentSkillLevelDatas()) : status.GetTotalDefence();

    /// <summary>Better than what is worn now.</summary>
    private static bool IsBetter(CharacterObjectData character, InvenItemClient item, StatusCollection status) => item.itemData.Type switch
    {
        E_ITEM_TYPE.EQUIP => IsBetterGear(character, item, status),
        E_ITEM_TYPE.PET_EQUIP => IsBetterForPet(character, item, status),
        _ => false,
    };

    private static bool IsBetterGear(CharacterObjectData character, InvenItemClient item, StatusCollection status)
    {
        // An item that is already worn, or that is no candidate for this character, is never
        // offered as better.
        if (character.Equipments.Items.IsEquipped(item) || !InventoryOfCharacter.IsCandidate(item, character))
            return false;

        character.CalcStatus(status, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
        // Taken as a number before GetScoreWith refills status. The item's kind decides between
        // attack and defence on both sides, so like is compared with like.
        var now = Score(character, status, UseAttack(item));
        // An equal total is not better: with 500 now, an item that also gives 500 is refused and
        // one that gives 501 passes.
        return GetScoreWith(item, status) > now;
    }

    private static bool IsBetterForPet(CharacterObjectData character, InvenItemClient item, StatusCollection status)
    {
        // Only the pet in the first slot counts; without one, no pet item is better.
        if (PetManager.instance.IsEquippedItem(item) || character.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is not { } pet)
            return false;

        // An empty place on the pet is enough, without any scoring. Otherwise the item must beat
        // what is worn there, and a tie is refused.
        return !PetManager.instance.IsEquippedSlot(pet.serial, ItemDataTable.SubTypeToPetEquipSlotIndex(item.itemData.SubType))
            || ScoreOnPet(item) > ScoreOnPet(null);

        // Null scores the pet with its present gear. The new item picks attack or defence for both
        // calls, and each returns a number before the next call refills status.
        int ScoreOnPet(InvenItemClient? worn) => CalcPetScore(character, status, pet.serial, worn, UseAttackPet(item));
    }

    private bool IsRivalBetter(CharacterObjectData character, InvenItemClient item, StatusCollection status)
    {
        if (RivalOf(item) is not { } rival)
            return false;
        // For gear a tie keeps the item, while for pets below a tie goes to the rival.
        if (item.itemData.Type == E_ITEM_TYPE.EQUIP)
            return GetScoreWith(rival, status) > GetScoreWith(item, status);

        // Relies on a pet in the first slot, which IsBetterForPet also requires before it accepts
        // a pet item.
        var pet = character.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01)!.serial;
        return CalcPetScore(character, status, pet, rival, UseAttackPet(item)) >= CalcPetScore(character, status, pet, item, UseAttackPet(item));
    }
}
