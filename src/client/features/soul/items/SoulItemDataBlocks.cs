/*
 * Keeps the steps of soul item strengthening and the gains of item options as columns, where one
 * offset names the same row in each array. Build sorts the rows before it fills the columns, and
 * Search relies on that order to find a key and level by halving. The find methods turn the offset
 * into a Handle, a small struct of offset and block that reads the columns on demand. A failed
 * search ends as the default Handle, so callers have to test IsNull before they read a column.
 */
using Brask.DataBlock.Generic;
using Brask.DataBlock.Generic.Collections;
using Engine;

/// <summary>A block whose rows are sorted by a key, and those of one key by enchant level.</summary>
public abstract class EnchantLevelBlock<TRow, THandle> : DataBlockBase<TRow>, IHandleProvider<THandle> where THandle : struct
{
    public int[] Index = [];
    public int[] EnchantLevel = [];

    public int GetHandleCount() => Index.Length;

    /// <summary>
    /// The cast to uint turns −1, the result of a failed Search, into 4294967295, so one comparison
    /// rejects negative and too large offsets alike.
    /// </summary>
    public THandle GetOffsetHandle(int offsetIndex) => (uint)offsetIndex < Index.Length ? HandleAt(offsetIndex) : default;

    public abstract int GetOffsetIndex(THandle handle);

    protected abstract THandle HandleAt(int offset);

    /// <summary>The offset of the row among those from <paramref name="begin"/> on, or −1.</summary>
    protected int Search<TKey>(TKey[] keys, TKey key, int level, int begin, int count)
    {
        // Both bounds are inclusive. With begin 2 and count 5 they start at 2 and 6, and the first
        // row tried is 4. A count of 0 puts high below low, so the loop is skipped and the result
        // is −1.
        for (var (low, high) = (begin, begin + count - 1); low <= high;)
        {
            var middle = (low + high) / 2;
            // Tuples compare by key first and by level only within equal keys, so the searched
            // range has to be sorted the same way. If two rows share key and level, either may be
            // returned.
            var order = (keys[middle], EnchantLevel[middle]).CompareTo((key, level));
            if (order == 0)
                return middle;

            (low, high) = order < 0 ? (middle + 1, high) : (low, middle - 1);
        }
        return -1;
    }
}

/// <summary>The steps of strengthening: first those of whole sub types, then those of single items.</summary>
public sealed class SoulItemEnchantDataBlock : EnchantLevelBlock<SoulItemEnchantData, SoulItemEnchantDataBlock.Handle>
{
    public E_ITEM_SUB_TYPE[] ItemSubType = [];
    public int[] ItemIndex = [];
    public float[] EnchantRatio = [], EnchantScrollRatio = [];
    public int[] EnchantPenalty = [], GoldCost = [], MaterialItemIndex = [], MaterialItemCount = [];
    public string[] UINumberHexColor = [];
    public int[] ScrollItemIndex = [], ScrollItemCount = [], EnchantEffectLevel = [];
    /// <summary>
    /// The range of the rows with item index 0, the only ones sorted by sub type. The search by sub
    /// type has to stay inside it.
    /// </summary>
    public int m_ItemSubTypeBeginOffset, m_ItemSubTypeCount;

    /// <summary>
    /// Made from the range at the first read and then kept, so it must not be read before the range
    /// is set.
    /// </summary>
    [field: NotKept]
    public SerialRangeList<Handle> ItemSubTypeList => field ??= new(this, m_ItemSubTypeBeginOffset, m_ItemSubTypeCount);

    public static SoulItemEnchantDataBlock? Load() => LoadBlock<SoulItemEnchantDataBlock>();

    public override void Build(List<SoulItemEnchantData> rows)
    {
        // The sub type takes part only where the item index is 0. For single items it is replaced
        // by the default, since the search by item compares just index and level and needs them
        // sorted by those alone. Item indexes 700, 0, 0, 700 sort to 0, 0, 700, 700, which gives a
        // range with begin 0 and count 2. Rows with a negative index would come first and move
        // begin up.
        FillColumns([.. rows.OrderBy(row => (row.ItemIndex, row.ItemIndex == 0 ? row.ItemSubType : default, row.EnchantLevel))]);
        (m_ItemSubTypeBeginOffset, m_ItemSubTypeCount) = (rows.Count(row => row.ItemIndex < 0), rows.Count(row => row.ItemIndex == 0));
    }

    /// <summary>
    /// The default handle also holds offset 0, which would pass for the first row, hence the −1.
    /// </summary>
    public override int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    /// <summary>
    /// Fits single items only: among the rows with index 0 the levels start over with each sub
    /// type, so halving by index and level could miss a row.
    /// </summary>
    public int FindOffsetIndexByItemIndexAndEnchantLevel(int itemIndex, int enchantLevel) => Search(ItemIndex, itemIndex, enchantLevel, 0, ItemIndex.Length);

    public Handle FindByItemIndexAndEnchantLevel(int itemIndex, int enchantLevel) => GetOffsetHandle(FindOffsetIndexByItemIndexAndEnchantLevel(itemIndex, enchantLevel));

    public Handle FindByItemSubTypeAndEnchantLevel(E_ITEM_SUB_TYPE itemSubType, int enchantLevel) =>
        GetOffsetHandle(Search(ItemSubType, itemSubType, enchantLevel, m_ItemSubTypeBeginOffset, m_ItemSubTypeCount));

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>A row; see <see cref="SoulItemEnchantData"/>. The default value stands for none.</summary>
    public struct Handle(int offset, SoulItemEnchantDataBlock dataBlock)
    {
        private readonly int m_Offset = offset;
        private readonly SoulItemEnchantDataBlock m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        /// <summary>
        /// The default value has no block, so reading a column through it fails. Offset and the two
        /// null tests do not need one.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => !IsNull;

        public readonly int Index => m_DataBlock.Index[m_Offset];
        public readonly E_ITEM_SUB_TYPE ItemSubType => m_DataBlock.ItemSubType[m_Offset];
        public readonly int ItemIndex => m_DataBlock.ItemIndex[m_Offset];
        public readonly int EnchantLevel => m_DataBlock.EnchantLevel[m_Offset];
        public readonly float EnchantRatio => m_DataBlock.EnchantRatio[m_Offset];
        public readonly float EnchantScrollRatio => m_DataBlock.EnchantScrollRatio[m_Offset];
        public readonly int EnchantPenalty => m_DataBlock.EnchantPenalty[m_Offset];
        public readonly int GoldCost => m_DataBlock.GoldCost[m_Offset];
        public readonly int MaterialItemIndex => m_DataBlock.MaterialItemIndex[m_Offset];
        public readonly int MaterialItemCount => m_DataBlock.MaterialItemCount[m_Offset];
        public readonly string UINumberHexColor => m_DataBlock.UINumberHexColor[m_Offset];
        public readonly int ScrollItemIndex => m_DataBlock.ScrollItemIndex[m_Offset];
        /// <summary>
        /// With 0 here, Chance returns EnchantRatio even if the caller asks for the scroll's.
        /// </summary>
        public readonly int ScrollItemCount => m_DataBlock.ScrollItemCount[m_Offset];
        public readonly int EnchantEffectLevel => m_DataBlock.EnchantEffectLevel[m_Offset];

        /// <summary>From 0 to 1.</summary>
        public readonly float Chance(bool usesScroll) => usesScroll && ScrollItemCount > 0 ? EnchantScrollRatio : EnchantRatio;

        /// <summary>
        /// As this is a struct, only the variable it is called on is cleared, and copies keep their
        /// row.
        /// </summary>
        public void Nullify() => this = default;
    }
}

/// <summary>What the options of soul items gain, by option and level.</summary>
public sealed class SoulItemEnchantOptionDataBlock : EnchantLevelBlock<SoulItemEnchantOptionData, SoulItemEnchantOptionDataBlock.Handle>
{
    public int[] ItemOptionIndex = [], StatusIndex = [];
    public float[] StatusValue = [];

    public static SoulItemEnchantOptionDataBlock? Load() => LoadBlock<SoulItemEnchantOptionDataBlock>();

    /// <summary>
    /// One order serves the whole block here, so the search can run over all rows without a range
    /// of its own.
    /// </summary>
    public override void Build(List<SoulItemEnchantOptionData> rows) => FillColumns([.. rows.OrderBy(row => (row.ItemOptionIndex, row.EnchantLevel))]);

    public override int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    public int FindOffsetIndexByItemOptionIndexAndEnchantLevel(int itemOptionIndex, int enchantLevel) =>
        Search(ItemOptionIndex, itemOptionIndex, enchantLevel, 0, ItemOptionIndex.Length);

    public Handle FindByItemOptionIndexAndEnchantLevel(int itemOptionIndex, int enchantLevel) =>
        GetOffsetHandle(FindOffsetIndexByItemOptionIndexAndEnchantLevel(itemOptionIndex, enchantLevel));

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>A row. The default value stands for none.</summary>
    public struct Handle(int offset, SoulItemEnchantOptionDataBlock dataBlock)
    {
        private readonly int m_Offset = offset;
        private readonly SoulItemEnchantOptionDataBlock m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => !IsNull;

        public readonly int Index => m_DataBlock.Index[m_Offset];
        public readonly int ItemOptionIndex => m_DataBlock.ItemOptionIndex[m_Offset];
        public readonly int EnchantLevel => m_DataBlock.EnchantLevel[m_Offset];
        public readonly int StatusIndex => m_DataBlock.StatusIndex[m_Offset];
        public readonly float StatusValue => m_DataBlock.StatusValue[m_Offset];

        /// <summary>The gain in the stat's display unit; 0 without a row.</summary>
        public readonly float GrowStatusValue(StatusDataTable stats) => IsNull ? 0 : stats.GetItemFromPool(StatusIndex)?.FromRough(StatusValue) ?? 0;

        public void Nullify() => this = default;
    }
}
