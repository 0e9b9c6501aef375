/*
 * Works out what attack and defence would become with another rune on the relic.
 * UpdateModel_RuneTotalStatus keeps the gain of each bag rune in MoreValue_IfEquip and recomputes
 * just those marked as out of date, so callers invalidate first and then call it. While a rune is
 * shown alone on the right, GetBestSlotItemAndUpdateArrowEffect draws the change on each slot that
 * takes it and finds the worn rune to compare with. Each figure is the difference between
 * Character.TotalsWith and Character.CurrentTotals.
 */
using Engine;
using ComparisonTypes = UI_RunePopupDetail.ComparisonTypes;
using Slot = Equipment_Rune.Slot;

// What runes would change: worked out for the whole bag, and for each slot while one rune is shown.
public sealed partial class UI_Rune
{
    /// <summary>The runes whose gain is up to date. Each takes some sums over all stats.</summary>
    private readonly HashSet<int> m_runeStatusValidities = [];

    /// <summary>What has changed on the relic since.</summary>
    private readonly HashSet<Slot> m_runeInvalidSlots = [];

    public Label m_AttackFromPage, m_DefenceFromPage;

    /// <summary>
    /// Chooses the total by which slots are ranked. For buff runes this differs from the gain that
    /// GainOf returns.
    /// </summary>
    private static bool CountsAsAttack(InvenItemClient rune) => rune.itemData.SubType is E_ITEM_SUB_TYPE.RUNE_OF_ATTACK or E_ITEM_SUB_TYPE.RUNE_OF_BUFF;

    /// <summary>
    /// Computes nothing itself; the next UpdateModel_RuneTotalStatus does all gains again.
    /// </summary>
    private void UpdateModel_InvalidateAllRuneStatus() => m_runeStatusValidities.Clear();

    /// <summary>
    /// The rune is recomputed for itself, and the slot makes every unworn rune that fits it
    /// recompute too. A null rune becomes serial 0, and a slot outside the range is ignored.
    /// </summary>
    private void UpdateModel_Invalidate(InvenItemClient? rune, Slot slot)
    {
        m_runeStatusValidities.Remove(rune?.serial ?? 0);
        if (slot is >= Slot.Slot_1 and < Slot.Max)
            m_runeInvalidSlots.Add(slot);
    }

    private void UpdateModel_RuneTotalStatus()
    {
        // Returns before either set is touched, so what was invalidated waits for the next call.
        if (Relic is not { } relic)
            return;

        var (character, now) = (Character, Character.CurrentTotals());
        // The totals with the page's slots emptied, an array of nulls standing for them. If attack
        // is 1200 now and 1000 without them, the page gives 200.
        var (attack, defence) = character.TotalsWith(RelicPage, Slot.Slot_1, new InvenItemClient?[(int)Slot.Max]);
        m_AttackFromPage.Text = StatusObjectData.GetDisplayString_RichTotalDelta(now.Attack - attack, "-");
        m_DefenceFromPage.Text = StatusObjectData.GetDisplayString_RichTotalDelta(now.Defence - defence, "-");

        // Slots depend on kind and level, so they are looked up once per kind rather than once per
        // rune.
        var slotsByKind = RuneBag.Items.Select(static rune => rune.itemData.SubType).Distinct().ToDictionary(kind => kind, kind => relic.GetEquipableSlots(kind, character.Level));
        foreach (var rune in RuneBag.Items)
        {
            // Add returns false for a serial that is already there, so this one call both tests
            // whether the gain is up to date and marks it so. A rune the relic does not take gets
            // no slots.
            var (isValid, slots) = (!m_runeStatusValidities.Add(rune.serial), relic.Takes(rune, character.Level) ? slotsByKind[rune.itemData.SubType] : []);
            // A worn rune is already part of the totals.
            if (Worn.IsEquipped(rune))
                rune.MoreValue_IfEquip = 0;
            else if (!isValid || slots.Exists(m_runeInvalidSlots.Contains))
                rune.MoreValue_IfEquip = GainOf(rune, slots, now);
        }
        // Cleared after the loop, since each rune has to be tested against the same slots.
        m_runeInvalidSlots.Clear();
    }

    /// <summary>In the first empty slot, or else in place of the rune that gives least. Buff runes rank by attack, but are there for the defence.</summary>
    private float GainOf(InvenItemClient rune, List<Slot> slots, (int Attack, int Defence) now)
    {
        // Fits nowhere, so it gains nothing.
        if (slots.Count == 0)
            return 0;

        // An empty slot wins even if replacing a rune elsewhere would give more.
        var empty = Worn.FirstEmptySlot(RelicPage, slots);
        var best = empty != Slot.Slot_None
            ? Character.TotalsWith(RelicPage, empty, rune)
            : slots.Select(slot => Character.TotalsWith(RelicPage, slot, rune)).MaxBy(totals => CountsAsAttack(rune) ? totals.Attack : totals.Defence);
        // Say a buff rune would give attack 1050 and defence 400 in one slot, 1080 and 390 in
        // another, and defence is 395 now. The second slot is picked for its attack, and the gain
        // is 390 - 395 = -5.
        return rune.itemData.SubType == E_ITEM_SUB_TYPE.RUNE_OF_ATTACK ? best.Attack - now.Attack : best.Defence - now.Defence;
    }

    /// <summary>Shows on each slot what the rune would change there, and returns the rune in the best one.</summary>
    /// <param name="enablePointer">The player is to choose a slot.</param>
    private InvenItemClient? GetBestSlotItemAndUpdateArrowEffect(InvenItemClient rune, bool enablePointer)
    {
        var now = Character.CurrentTotals();
        var changes = new List<(Slot Slot, int Value)>();
        // Needs a relic and its view. Empty slots are weighed like full ones here, unlike in
        // GainOf.
        foreach (var slot in Relic!.GetEquipableSlots(rune, Character.Level))
        {
            var (attack, defence) = Character.TotalsWith(RelicPage, slot, rune);
            var view = m_RuneRelic!.Slots[(int)slot];
            view.EnablePointer = enablePointer;
            view.ShowArrowEffect(attack - now.Attack, defence - now.Defence);
            changes.Add((slot, CountsAsAttack(rune) ? attack - now.Attack : defence - now.Defence));
        }
        if (changes.Count == 0)
            return null;

        var best = changes.Max(static change => change.Value);
        // With changes of 30, 30 and 10 the first two slots are tagged. If the best change is 0 or
        // less, no slot is.
        foreach (var (slot, value) in changes)
        {
            if (enablePointer)
                m_RuneRelic!.Slots[(int)slot].ShowTagEffect(best > 0 && value == best);
            else
                m_RuneRelic!.Slots[(int)slot].HideTagEffect();
        }
        // Of equal slots the last one counts. The result is null when that slot is empty, which
        // the caller takes as nothing to compare with.
        return Worn[RelicPage, changes.FindLast(change => change.Value == best).Slot];
    }

    private void UpdateRuneDetailPopupUI()
    {
        // Arrows are drawn only on slots that take the rune, so those of the former rune have to
        // go first.
        HideArrowEffect();
        var (left, right) = (IsActiveRunePopupLeft() ? m_RunePopupLeft : null, IsActiveRunePopupRight() ? m_RunePopupRight : null);
        if (left.Exists())
        {
            // The left rune is compared with the right one alone, and only if it was opened with
            // type Target; one opened from a relic slot stays without.
            left.ComparisonTarget = left.CurrentComparisonType == ComparisonTypes.Target && right.Exists() ? right.DataSource : null;
            left.UpdateView(true, false);
        }
        if (!right.Exists())
            return;

        if (right.CurrentComparisonType != ComparisonTypes.None)
        {
            // An open left popup takes precedence, and then no arrows are drawn. The type switches
            // between Slot and Target but never becomes None, so the next call decides afresh.
            right.ComparisonTarget = left.Exists() ? left.DataSource : GetBestSlotItemAndUpdateArrowEffect(right.DataSource!, enablePointer: false);
            right.CurrentComparisonType = right.ComparisonTarget is null ? ComparisonTypes.Slot : ComparisonTypes.Target;
        }
        right.UpdateView(true, false);
    }

    private void HideArrowEffect()
    {
        foreach (var slot in m_RuneRelic.Exists() ? m_RuneRelic.Slots : [])
        {
            slot.EnablePointer = false;
            slot.HideArrowEffect();
        }
    }
}
