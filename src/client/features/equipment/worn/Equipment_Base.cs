/// <summary>
/// The slots of one kind of worn item. For the player's own characters a slot holds a serial and the item is looked up in the
/// bag; other players and previews have no bag here, so their slots keep the item objects too.
/// </summary>
public abstract class Equipment_Base(int slotCount, InvenItemClientContainer? bag, bool useLocalItems)
{
    private readonly InvenItemClientContainer? m_bag = bag;
    private readonly int[] m_equipped_serials = new int[slotCount];
    private readonly InvenItemClient?[]? m_equipments = useLocalItems ? new InvenItemClient?[slotCount] : null;
    private int[]? m_equipped_serials_temp;
    private InvenItemClient?[]? m_equipments_temp;

    /// <summary>The array itself; 0 is an empty slot.</summary>
    public int[] equiped_serials => m_equipped_serials;

    public InvenItemClient? this[int slot] => !HasSlot(slot) ? null : m_equipments is not null ? m_equipments[slot] : m_bag?[m_equipped_serials[slot]];

    public bool IsEquipped(int serial) => SlotOf(serial) >= 0;

    public bool IsEquipped(InvenItemClient? item) => SlotOf(item?.serial ?? 0) >= 0;

    public void Equip(int slot, InvenItemClient? item)
    {
        if (!HasSlot(slot))
            return;

        m_equipped_serials[slot] = item?.serial ?? 0;
        m_equipments?[slot] = item;
    }

    /// <summary>Wears an item made from each record, slot by slot.</summary>
    public void Equip(InvenItem[]? records)
    {
        for (var slot = 0; slot < records?.Length; slot++)
            Equip(slot, InvenItemClient.Create(records[slot]));
    }

    public void UnEquip(int slot) => Equip(slot, null);

    public void Clear()
    {
        m_equipped_serials.AsSpan().Clear();
        m_equipments.AsSpan().Clear();
    }

    public List<InvenItemClient> GetEquippedItems() => [.. Enumerable.Range(0, m_equipped_serials.Length).Select(slot => this[slot]).OfType<InvenItemClient>()];

    /// <summary>Adds what everything in the slots gives.</summary>
    public void AddStats(StatusCollection status)
    {
        for (var slot = 0; slot < m_equipped_serials.Length; slot++)
            StatusDataTable.AddStats(status, this[slot]);
    }

    /// <summary>For trying an item on. There is one saved state, so tries must not nest.</summary>
    public void SaveCurrentState()
    {
        m_equipped_serials.CopyTo(m_equipped_serials_temp ??= new int[m_equipped_serials.Length], 0);
        m_equipments?.CopyTo(m_equipments_temp ??= new InvenItemClient?[m_equipments.Length], 0);
    }

    public void LoadState()
    {
        m_equipped_serials_temp?.CopyTo(m_equipped_serials, 0);
        m_equipments_temp?.CopyTo(m_equipments!, 0);
    }

    protected bool HasSlot(int slot) => (uint)slot < (uint)m_equipped_serials.Length;

    /// <summary>The first slot that holds the serial, or -1.</summary>
    protected int SlotOf(int serial) => serial == 0 ? -1 : System.Array.IndexOf(m_equipped_serials, serial);

    protected void SetSerials(int[]? serials) => UtilCode.ArrayCopyAndClearRest(serials ?? [], m_equipped_serials);
}

/// <summary>A kind whose slots are named by an enumeration of 32 bits.</summary>
public abstract class Equipment_Base<TSlot>(TSlot slotCount, InvenItemClientContainer? bag)
    : Equipment_Base(Number(slotCount), bag, useLocalItems: bag is null) where TSlot : struct, Enum
{
    public InvenItemClient? this[TSlot slot] => this[Number(slot)];

    public void Equip(TSlot slot, InvenItemClient? item) => Equip(Number(slot), item);

    public void UnEquip(TSlot slot) => UnEquip(Number(slot));

    private static int Number(TSlot slot) => System.Runtime.CompilerServices.Unsafe.BitCast<TSlot, int>(slot);
}
