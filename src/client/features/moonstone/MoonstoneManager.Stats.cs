/*
 * Works out what moonstones give, either as one stat for display or summed over the equipped ones.
 * For display, StatOf finds the option at a position and adds up the parts it is given: base,
 * completion and bonus enchant. For the totals, AddCalcEquippedMoonstoneStatusAll walks over the
 * slots and lets the option table add each moonstone's stats to the caller's collection. It can
 * put another moonstone into one slot to preview a change, without touching the equipment.
 */
using OptionHandle = MoonstoneOptionDataBlock.Handle;

// What moonstones add to the stats.
public sealed partial class MoonstoneManager
{
    /// <summary>A null handle for a position without an option.</summary>
    public static OptionHandle FindMoonstoneOptionData(InvenItemClient? moonstone, int optionOffset) =>
        moonstone?.options.ElementAtOrDefault(optionOffset) is > 0 and var option ? MoonstoneOptionDataTable.instance.Get((int)option) : default;

    /// <summary>
    /// The offset is not needed here, but keeps the signature that StatOf expects of its parts.
    /// </summary>
    public static int GetMoonstoneBaseStatRoughValue(InvenItemClient moonstone, OptionHandle option, int optionOffset) => option.GetOption(moonstone.grade);

    /// <summary>
    /// Grows with the completed steps, not with each point of exp: an increase of 3 with 4 steps
    /// gives 12. Without completion data there are no steps and the result is 0.
    /// </summary>
    public static int GetMoonstoneCompletionStatRoughValue(InvenItemClient moonstone, OptionHandle option, int optionOffset) =>
        option.GetOptionIncrease(moonstone.grade) * (FindMoonstoneCompletionDataBy(moonstone.itemData)?.StepsOf(moonstone.exp) ?? 0);

    /// <summary>
    /// The options and their bonuses are matched by position. A position beyond the end of the
    /// bonuses counts as 0.
    /// </summary>
    public static int GetMoonstoneBonusEnchantStatRoughValue(InvenItemClient moonstone, OptionHandle option, int optionOffset) =>
        option.GetOptionBonus(moonstone.grade) * moonstone.bonus_options.ElementAtOrDefault(optionOffset);

    /// <summary>
    /// Does not skip zero, so an existing option yields a stat even if its parts add up to 0.
    /// </summary>
    public static StatusObjectData? GetMoonstoneStat(InvenItemClient? moonstone, int optionOffset) => StatOf(
        moonstone, optionOffset, false, GetMoonstoneBaseStatRoughValue, GetMoonstoneCompletionStatRoughValue, GetMoonstoneBonusEnchantStatRoughValue);

    public static StatusObjectData? GetMoonstoneStatExcludingBonusEnchant(InvenItemClient? moonstone, int optionOffset) =>
        StatOf(moonstone, optionOffset, false, GetMoonstoneBaseStatRoughValue, GetMoonstoneCompletionStatRoughValue);

    /// <summary>Null when completion adds nothing.</summary>
    public static StatusObjectData? GetMoonstoneCompletionStat(InvenItemClient? moonstone, int optionOffset) =>
        StatOf(moonstone, optionOffset, true, GetMoonstoneCompletionStatRoughValue);

    /// <summary>Null when enchanting adds nothing.</summary>
    public static StatusObjectData? GetMoonstoneBonusEnchantStat(InvenItemClient? moonstone, int optionOffset) =>
        StatOf(moonstone, optionOffset, true, GetMoonstoneBonusEnchantStatRoughValue);

    /// <summary>
    /// With no slot to simulate, the equipped moonstones alone count.
    /// </summary>
    public static void AddCalcEquippedMoonstoneStatusAll(StatusCollection? status, AbstractMoonstoneEquipments? moonstoneEquipments) =>
        AddCalcEquippedMoonstoneStatusAll(status, moonstoneEquipments, null, null);

    /// <param name="simulatingEquipMoonstone">Counts in place of the one in the slot, if it fits there.</param>
    public static void AddCalcEquippedMoonstoneStatusAll(
        StatusCollection? status, AbstractMoonstoneEquipments? moonstoneEquipments, MoonstoneSlotData? simulatingEquipSlot, InvenItemClient? simulatingEquipMoonstone)
    {
        if (status is null || moonstoneEquipments is null)
            return;

        foreach (var slot in Slots.AllSlotDataList)
        {
            // The simulated moonstone replaces the equipped one in its own slot only. If it does
            // not fit there, the equipped one still counts, so the preview equals the present
            // state.
            var moonstone = slot == simulatingEquipSlot && IsCompatibleSlot(slot, simulatingEquipMoonstone) ? simulatingEquipMoonstone : moonstoneEquipments.GetEquippedMoonstoneAt(slot);
            // The table takes steps rather than exp, as the single stats do. Empty slots add
            // nothing.
            if (moonstone is not null)
                MoonstoneOptionDataTable.instance.AddStats(status, moonstone.grade,
                    FindMoonstoneCompletionDataBy(moonstone.itemData)?.StepsOf(moonstone.exp) ?? 0, moonstone.options, moonstone.bonus_options);
        }
    }

    public void AddCalcPlayerEquippedMoonstoneStatusAll(StatusCollection status) => AddCalcEquippedMoonstoneStatusAll(status, MoonstoneEquipments);

    public void AddCalcPlayerEquippedMoonstoneStatusAll(StatusCollection status, MoonstoneSlotData simulatingEquipSlot, InvenItemClient simulatingEquipMoonstone) =>
        AddCalcEquippedMoonstoneStatusAll(status, MoonstoneEquipments, simulatingEquipSlot, simulatingEquipMoonstone);

    /// <summary>
    /// The parts share one signature so that each caller can choose which to add: 10 from base, 12
    /// from completion and 5 from enchanting make 27.
    /// </summary>
    private static StatusObjectData? StatOf(InvenItemClient? moonstone, int optionOffset, bool skipsZero, params ReadOnlySpan<Func<InvenItemClient, OptionHandle, int, int>> parts)
    {
        // Both the option and the status it refers to must exist, or there is nothing to show.
        if (moonstone is null || FindMoonstoneOptionData(moonstone, optionOffset) is not { IsNotNull: true } option
            || StatusDataTable.instance.GetItemFromPool(option.RefStatusIndex) is not { } definition)
            return null;

        var value = 0;
        foreach (var part in parts)
            value += part(moonstone, option, optionOffset);
        // Callers that show a single part ask for null at 0, so that they can leave the part out.
        return value == 0 && skipsZero ? null : new StatusObjectData(definition, value);
    }
}
