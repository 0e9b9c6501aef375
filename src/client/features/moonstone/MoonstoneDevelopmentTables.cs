/*
 * Holds the rows that say what completing, growing and enchanting moonstones costs and yields, and
 * the tables that find them. Nearly all tables pack the identifying columns into one number: KeyOf
 * does so for a row and the Find methods for a search, so both must name the same columns in the
 * same order. The additions for a material's own completion work differently, since their rows are
 * thresholds, sorted into columns and searched by range. A search without a match gives null or an
 * empty handle, and the GetCompletion and GetAddCompletion methods turn that into 0.
 */
using Brask.DataBlock.Generic;
using Brask.DataTypes;
using Engine;

/// <summary>How far moonstones of a kind can be completed.</summary>
[Table("TBL_MOONSTONE_COMPLETION")]
public sealed class MoonstoneCompletionData
{
    [CSVFieldInfo("link_map_index", FKPath = typeof(SceneData))] public int LinkMapIndex { get; set; }
    [CSVFieldInfo("rarity")] public short Rarity { get; set; }
    [CSVFieldInfo("grade")] public short Grade { get; set; }

    /// <summary>The options grow with every so many points.</summary>
    [CSVFieldInfo("section")] public int Section { get; set; }
    /// <summary>
    /// Points beyond this bring no further section. With sections of 100 and a maximum of 1000,
    /// StepsOf gives 2 for 250 and 10 for 1500. A negative completion gives 0, and so does a
    /// section of 0, which is tested first because it would divide by zero.
    /// </summary>
    [CSVFieldInfo("max_completion")] public int MaxCompletion { get; set; }

    /// <summary>The full sections of a completion.</summary>
    public int StepsOf(long completion) => Section == 0 ? 0 : (int)Math.Max(0, Math.Min(completion, MaxCompletion) / Section);
}

public sealed class MoonstoneCompletionDataTable : MoonstoneTable<MoonstoneCompletionDataTable, MoonstoneCompletionData, long>
{
    public MoonstoneCompletionData? FindByMapIndexAndRarityAndGrade(int mapIndex, short rarity, short grade) => Find(new Int64KeyMaker().MakeKey(mapIndex, rarity, grade));

    /// <summary>
    /// An int and two shorts come to 64 bits, which is why the key is a long.
    /// </summary>
    protected override long KeyOf(MoonstoneCompletionData row) => new Int64KeyMaker().MakeKey(row.LinkMapIndex, row.Rarity, row.Grade);
}

/// <summary>What a moonstone gives as a material, and what that costs.</summary>
[Table("TBL_MOONSTONE_COMPLETION_COST")]
public sealed class MoonstoneCompletionCostData
{
    [CSVFieldInfo("material_rarity")] public short MaterialRarity { get; set; }
    [CSVFieldInfo("material_grade")] public short MaterialGrade { get; set; }
    [CSVFieldInfo("completion")] public int Completion { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

public sealed class MoonstoneCompletionCostDataTable : MoonstoneTable<MoonstoneCompletionCostDataTable, MoonstoneCompletionCostData, int>
{
    public MoonstoneCompletionCostData? FindByMaterialRarityAndGrade(short materialRarity, short materialGrade) => Find(new Int32KeyMaker().MakeKey(materialRarity, materialGrade));

    /// <summary>
    /// Gives 0 for a material without a row as well as for one that adds nothing. Use
    /// FindByMaterialRarityAndGrade where the difference matters.
    /// </summary>
    public int GetCompletion(short materialRarity, short materialGrade) => FindByMaterialRarityAndGrade(materialRarity, materialGrade)?.Completion ?? 0;

    protected override int KeyOf(MoonstoneCompletionCostData row) => new Int32KeyMaker().MakeKey(row.MaterialRarity, row.MaterialGrade);
}

/// <summary>What a material adds for the completion that it had itself.</summary>
[Table("TBL_MOONSTONE_COMPLETION_ADD")]
public sealed class MoonstoneCompletionAddData
{
    /// <summary>The row holds from here up to the next one.</summary>
    [CSVFieldInfo("completion", IsPrimaryKey = true)] public int Completion { get; set; }
    [CSVFieldInfo("add_completion")] public int AddCompletion { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

/// <summary>The ranges, in ascending order.</summary>
public sealed class MoonstoneCompletionAddDataBlock : DataBlockBase<MoonstoneCompletionAddData>, IHandleProvider<MoonstoneCompletionAddDataBlock.Handle>
{
    /// <summary>
    /// The entries at one offset make up one row, and the handle reads them that way. Completion
    /// must stay ascending for the binary search.
    /// </summary>
    public int[] Completion = [], AddCompletion = [], Coin = [];

    public static MoonstoneCompletionAddDataBlock? Load() => LoadBlock<MoonstoneCompletionAddDataBlock>();

    /// <summary>
    /// Sorts first, so the rows may come in any order. Unsorted thresholds would make the search
    /// return wrong rows.
    /// </summary>
    public override void Build(List<MoonstoneCompletionAddData> rows) => FillColumns([.. rows.OrderBy(row => row.Completion)]);

    public int GetHandleCount() => Completion.Length;

    /// <summary>
    /// The cast turns a negative offset into a very large number, so a single comparison refuses
    /// both −1 and offsets past the end.
    /// </summary>
    public Handle GetOffsetHandle(int offsetIndex) => (uint)offsetIndex < Completion.Length ? new(offsetIndex, this) : default;

    /// <summary>
    /// The way back from GetOffsetHandle, with −1 for the empty handle.
    /// </summary>
    public int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    /// <summary>The last row that begins at the completion or before; −1 for none.</summary>
    public int FindOffsetIndexOfSuitableDataInCompletionRange(int completion)
    {
        // Without an exact match the search returns the complement of the place of the next larger
        // entry, and the row before that one is wanted. With thresholds 0, 100 and 500, 100 is
        // found at 1, 250 gives ~2 and so 1, 600 gives ~3 and so 2, and −5 gives ~0 and so −1.
        var found = System.Array.BinarySearch(Completion, completion);
        return found >= 0 ? found : ~found - 1;
    }

    /// <summary>
    /// An offset of −1, for a completion below the first threshold, becomes the empty handle.
    /// </summary>
    public Handle FindSuitableDataInCompletionRange(int completion) => GetOffsetHandle(FindOffsetIndexOfSuitableDataInCompletionRange(completion));

    /// <summary>
    /// The handle is tested before its column is read; below the first threshold the result is 0.
    /// </summary>
    public int GetAddCompletion(int completion) => FindSuitableDataInCompletionRange(completion) is { IsNotNull: true } row ? row.AddCompletion : 0;

    /// <summary>A row; see <see cref="MoonstoneCompletionAddData"/>. The default value stands for none.</summary>
    public struct Handle(int offset, MoonstoneCompletionAddDataBlock dataBlock)
    {
        private readonly int m_Offset = offset;
        private readonly MoonstoneCompletionAddDataBlock m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        /// <summary>
        /// The default value carries no block, and that is what marks it as empty.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => !IsNull;

        /// <summary>
        /// This and the next two read straight from the block, so they need a handle that is not
        /// null.
        /// </summary>
        public readonly int Completion => m_DataBlock.Completion[m_Offset];
        public readonly int AddCompletion => m_DataBlock.AddCompletion[m_Offset];
        public readonly int Coin => m_DataBlock.Coin[m_Offset];

        /// <summary>
        /// Empties only the variable it is called on. A handle is a struct, so copies made earlier
        /// still point to their row.
        /// </summary>
        public void Nullify() => this = default;
    }
}

public sealed class MoonstoneCompletionAddDataTable : Singleton<MoonstoneCompletionAddDataTable>, ITable
{
    /// <summary>
    /// Null until a pool is loaded or Of has built a block. Until then both lookups answer as if no
    /// row fitted.
    /// </summary>
    private MoonstoneCompletionAddDataBlock? m_DataBlock;

    /// <summary>A table of its own, for the server.</summary>
    public static MoonstoneCompletionAddDataTable Of(IEnumerable<MoonstoneCompletionAddData> rows)
    {
        // Built from the given rows alone, without LoadPool.
        var block = new MoonstoneCompletionAddDataBlock();
        block.Build([.. rows]);
        return new() { m_DataBlock = block };
    }

    public void LoadPool() => m_DataBlock = MoonstoneCompletionAddDataBlock.Load();

    public MoonstoneCompletionAddDataBlock.Handle FindSuitableDataInCompletionRange(int completion) =>
        m_DataBlock.Exists() ? m_DataBlock.FindSuitableDataInCompletionRange(completion) : default;

    public int GetAddCompletion(int completion) => m_DataBlock.Exists() ? m_DataBlock.GetAddCompletion(completion) : 0;
}

/// <summary>What a material of one region adds to a moonstone of another, or of the same.</summary>
[Table("TBL_MOONSTONE_COMPLETION_ADD_LINKMAP")]
public sealed class MoonstoneCompletionAddLinkmapData
{
    /// <summary>
    /// The two regions are not interchangeable: a row for main A with material B says nothing about
    /// main B with material A.
    /// </summary>
    [CSVFieldInfo("main_link_map_index", FKPath = typeof(SceneData))] public int MainLinkMapIndex { get; set; }
    [CSVFieldInfo("material_link_map_index", FKPath = typeof(SceneData))] public int MaterialLinkMapIndex { get; set; }
    [CSVFieldInfo("add_completion")] public int AddCompletion { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

public sealed class MoonstoneCompletionAddLinkmapDataTable : MoonstoneTable<MoonstoneCompletionAddLinkmapDataTable, MoonstoneCompletionAddLinkmapData, long>
{
    /// <summary>A material whose region has no row with the main one cannot be used.</summary>
    public MoonstoneCompletionAddLinkmapData? FindByMainAndMaterialLinkMapIndex(int mainLinkMapIndex, int materialLinkMapIndex) =>
        Find(new Int64KeyMaker().MakeKey(mainLinkMapIndex, materialLinkMapIndex));

    /// <summary>
    /// Also 0 for a pair without a row, which may not be used at all, so whether a material is
    /// allowed must be asked of the row and not of this number.
    /// </summary>
    public int GetAddCompletion(int mainLinkMapIndex, int materialLinkMapIndex) => FindByMainAndMaterialLinkMapIndex(mainLinkMapIndex, materialLinkMapIndex)?.AddCompletion ?? 0;

    protected override long KeyOf(MoonstoneCompletionAddLinkmapData row) => new Int64KeyMaker().MakeKey(row.MainLinkMapIndex, row.MaterialLinkMapIndex);
}

/// <summary>The step to the next grade.</summary>
[Table("TBL_MOONSTONE_GROW_COST")]
public sealed class MoonstoneGrowCostData
{
    [CSVFieldInfo("rarity")] public short Rarity { get; set; }
    [CSVFieldInfo("grade")] public short Grade { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }

    /// <summary>In a million.</summary>
    [CSVFieldInfo("rate")] public int Rate { get; set; }

    /// <summary>The completion that a miss costs.</summary>
    [CSVFieldInfo("dec_completeness")] public int DecCompleteness { get; set; }
}

public sealed class MoonstoneGrowCostDataTable : MoonstoneTable<MoonstoneGrowCostDataTable, MoonstoneGrowCostData, int>
{
    /// <summary>
    /// Null when the table has no step for this rarity and grade.
    /// </summary>
    public MoonstoneGrowCostData? FindByRarityAndGrade(short rarity, short grade) => Find(new Int32KeyMaker().MakeKey(rarity, grade));

    protected override int KeyOf(MoonstoneGrowCostData row) => new Int32KeyMaker().MakeKey(row.Rarity, row.Grade);
}

/// <summary>The step to a level of bonus enchantment.</summary>
[Table("TBL_MOONSTONE_BONUS_ENCHANT")]
public sealed class MoonstoneBonusEnchantData
{
    [CSVFieldInfo("rarity")] public short Rarity { get; set; }

    /// <summary>The level that a success reaches.</summary>
    [CSVFieldInfo("enchant_level")] public short EnchantLevel { get; set; }

    /// <inheritdoc cref="MoonstoneGrowCostData.Rate"/>
    [CSVFieldInfo("enchant_rate")] public int EnchantRate { get; set; }

    /// <summary>The levels that a miss costs.</summary>
    [CSVFieldInfo("enchant_penalty")] public int EnchantPenalty { get; set; }
    [CSVFieldInfo("material_index", FKPath = typeof(ItemRawData))] public int MaterialIndex { get; set; }
    [CSVFieldInfo("material_count")] public int MaterialCount { get; set; }
    [CSVFieldInfo("gold")] public int Gold { get; set; }

    /// <inheritdoc cref="MoonstoneColor"/>
    [CSVFieldInfo("ui_number_hexcolor")]
    public string UiNumberHexcolor
    {
        // Only the colour is stored. The text is made from it on reading, and writing a text sets
        // NumberColor.
        get => MoonstoneColor.ToText(NumberColor);
        set => NumberColor = MoonstoneColor.Read(value, NumberColor);
    }

    /// <summary>
    /// Stays at InvalidColor until a text is set.
    /// </summary>
    public Color NumberColor { get; private set; } = MoonstoneColor.InvalidColor;
}

public sealed class MoonstoneBonusEnchantDataTable : MoonstoneTable<MoonstoneBonusEnchantDataTable, MoonstoneBonusEnchantData, int>
{
    /// <summary>
    /// Wants the level to be reached, not the present one: for the step from 4 to 5 pass 5.
    /// </summary>
    public MoonstoneBonusEnchantData? FindByRarityAndEnchantLevel(short rarity, short enchantLevel) => Find(new Int32KeyMaker().MakeKey(rarity, enchantLevel));

    /// <summary>
    /// Two shorts fit exactly into the 32 bits of an int key.
    /// </summary>
    protected override int KeyOf(MoonstoneBonusEnchantData row) => new Int32KeyMaker().MakeKey(row.Rarity, row.EnchantLevel);
}
