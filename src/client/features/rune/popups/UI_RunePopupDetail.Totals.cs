/*
 * Computes the change in attack and defence that UpdateView prints for a rune. ChangeOfTotals
 * picks the case from the open relic, the comparison type and the target, and turns to
 * ChangeInAnyRelic when no relic is open. Each case tries the rune in a slot through TotalsWith
 * and subtracts the totals it is compared with, so a positive number is a gain.
 */
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

// How the character's total attack and defence would change with the rune.
public sealed partial class UI_RunePopupDetail
{
    private static (int Attack, int Defence) Less((int Attack, int Defence) totals, (int Attack, int Defence) others) => (totals.Attack - others.Attack, totals.Defence - others.Defence);

    private (int Attack, int Defence) ChangeOfTotals(InvenItemClient rune, CharacterObjectData character)
    {
        // A rune that is already worn is part of the totals, so it changes nothing.
        if (!rune.IsValidSerial() || character.Equipments.Runes.IsEquipped(rune))
            return default;
        if (DataSourceRelic is not { } relic)
            return ChangeInAnyRelic(rune, character);

        var (runes, page) = (character.Equipments.Runes, (RelicPage)relic.Index);
        if (CurrentComparisonType == ComparisonTypes.Slot)
        {
            // With no empty slot left the change is zero; no worn rune is swapped out for the
            // trial.
            var empty = runes.FirstEmptySlot(page, relic.GetEquipableSlots(rune, character.Level));
            return empty == Slot.Slot_None ? default : Less(character.TotalsWith(page, empty, rune), character.CurrentTotals());
        }
        if (CurrentComparisonType == ComparisonTypes.None || ComparisonTarget is not { } target)
            return default;

        // A worn target is replaced where it sits, which may be on another relic than the open
        // one.
        runes.GetEquippedInfo(target, out var targetPage, out var targetSlot);
        if (targetPage != RelicPage.Page_None)
            return Less(character.TotalsWith(targetPage, targetSlot, rune), character.CurrentTotals());

        // Neither is worn: each is taken alone.
        var slots = new InvenItemClient?[(int)Slot.Max];
        // Both trials share this array, so the target's totals must be taken before the rune
        // overwrites its entry.
        slots[0] = target;
        var others = character.TotalsWith(page, Slot.Slot_1, slots);
        slots[0] = rune;
        return Less(character.TotalsWith(page, Slot.Slot_1, slots), others);
    }

    /// <summary>In the first relic with room for it; else in the best slot of the last relic.</summary>
    private static (int Attack, int Defence) ChangeInAnyRelic(InvenItemClient rune, CharacterObjectData character)
    {
        var (now, change) = (character.CurrentTotals(), default((int Attack, int Defence)));
        foreach (var relic in Runes.Relics.Where(relic => character.Level >= relic.LimitLevel))
        {
            var (page, slots) = ((RelicPage)relic.Index, relic.GetEquipableSlots(rune, character.Level));
            if (character.Equipments.Runes.FirstEmptySlot(page, slots) is var empty && empty != Slot.Slot_None)
                return Less(character.TotalsWith(page, empty, rune), now);

            // Overwritten by each relic without room, so the last one's value remains.
            // DefaultIfEmpty supplies a zero pair, since MaxBy throws on an empty sequence of
            // values. A defence rune with changes (5, 2) and (1, 9) gives (1, 9), any other rune
            // (5, 2).
            change = slots.Select(slot => Less(character.TotalsWith(page, slot, rune), now)).DefaultIfEmpty()
                .MaxBy(change => rune.itemData.SubType == E_ITEM_SUB_TYPE.RUNE_OF_DEFENCE ? change.Defence : change.Attack);
        }
        return change;
    }
}
