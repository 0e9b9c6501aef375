/// <summary>Pages of seven runes. Without a bag it knows the serials only.</summary>
public sealed class Equipment_Rune(InvenItemClientContainer? bag) : Equipment_Base((int)RelicPage.length * (int)Slot.Max, bag, useLocalItems: false)
{
    public enum RelicPage
    {
        /// <summary>
        /// Has seven places of its own in the array, indices 0 to 6, so Page_1 starts at 7.
        /// </summary>
        Page_None = 0,
        Page_1 = 1,
        Page_2 = 2,
        Page_3 = 3,
        length = 4,
        /// <summary>
        /// Its index is far beyond the 28 places, so reading gives null and equipping does nothing.
        /// </summary>
        RemovedPage = 99,
    }

    public enum Slot
    {
        /// <summary>
        /// Check for it before computing an index: with Page_1 it gives 6, a valid place that
        /// belongs to Page_None.
        /// </summary>
        Slot_None = -1,
        Slot_1 = 0,
        Slot_2 = 1,
        Slot_3 = 2,
        Slot_4 = 3,
        Slot_5 = 4,
        Slot_6 = 5,
        Slot_7 = 6,
        Max = 7,
        RemovedSlot = 99,
    }

    public InvenItemClient? this[RelicPage page, Slot slot] => this[ToArrayIndex(page, slot)];

    /// <summary>
    /// Page_2 with Slot_3 is 2 + 2 * 7 = 16; back again, 16 / 7 = 2 is the page and 16 % 7 = 2 the
    /// slot.
    /// </summary>
    public static int ToArrayIndex(RelicPage page, Slot slot) => (int)slot + (int)page * (int)Slot.Max;

    public static RelicPage ToRelicPage(int index) => (RelicPage)(index / (int)Slot.Max);

    public static Slot ToSlot(int index) => (Slot)(index % (int)Slot.Max);

    public void Equip(RelicPage page, Slot slot, InvenItemClient? item) => Equip(ToArrayIndex(page, slot), item);

    public void UnEquip(RelicPage page, Slot slot) => UnEquip(ToArrayIndex(page, slot));

    /// <summary><see cref="Slot.Slot_None"/> when all of these are taken.</summary>
    public Slot FirstEmptySlot(RelicPage page, List<Slot> slots)
    {
        // The order of the list decides, not the slot numbers. A slot counts as empty when no item
        // is found for it.
        var empty = slots.FindIndex(slot => this[page, slot] is null);
        return empty < 0 ? Slot.Slot_None : slots[empty];
    }

    public void GetEquippedInfo(InvenItemClient? item, out RelicPage page, out Slot slot)
    {
        var index = SlotOf(item?.serial ?? 0);
        (page, slot) = index >= 0 ? (ToRelicPage(index), ToSlot(index)) : (RelicPage.Page_None, Slot.Slot_None);
    }
}
