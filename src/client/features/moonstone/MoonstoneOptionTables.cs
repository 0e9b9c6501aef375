/*
 * Keeps the moonstone options in columns and works out how much of a stat each one gives. Rows are
 * sorted by index and spread over the arrays of the data block, so that one offset means the same
 * row in each column. A handle pairs such an offset with its block and reads the columns on
 * demand. The table holds the block, which comes from LoadPool or from Of, and AddStats leads from
 * an option's index through its handle and value to the status collection. While there is no
 * block, lookups give null handles and empty sequences.
 */
using Brask.DataBlock.Generic;
using Brask.DataBlock.Generic.Collections;
using Engine;

/// <summary>A stat that a moonstone may have, with its values by the moonstone's grade.</summary>
[Table("TBL_MOONSTONE_OPTION")]
public sealed class MoonstoneOptionData
{
    /// <summary>
    /// The block sorts and searches by this number, and a moonstone's options refer to it.
    /// </summary>
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_status_index", FKPath = typeof(StatusData))] public int RefStatusIndex { get; set; }

    /// <summary>The group that it is drawn from. An item names one for each of its options.</summary>
    [CSVFieldInfo("type")] public int Type { get; set; }

    /// <summary>With 0 it is never drawn.</summary>
    [CSVFieldInfo("weight")] public int PickWeight { get; set; }
    /// <summary>
    /// The digit is the grade: GetOption(3) reads Option3. These are the base values, counted once
    /// whatever the completion and the bonuses.
    /// </summary>
    [CSVFieldInfo("option_1")] public int Option1 { get; set; }
    [CSVFieldInfo("option_2")] public int Option2 { get; set; }
    [CSVFieldInfo("option_3")] public int Option3 { get; set; }
    [CSVFieldInfo("option_4")] public int Option4 { get; set; }
    [CSVFieldInfo("option_5")] public int Option5 { get; set; }
    [CSVFieldInfo("option_6")] public int Option6 { get; set; }
    [CSVFieldInfo("option_7")] public int Option7 { get; set; }
    /// <summary>
    /// Also one column for each grade, but ValueAt multiplies the value by the number of bonuses,
    /// so 0 bonuses add nothing.
    /// </summary>
    [CSVFieldInfo("option_bonus_1")] public int OptionBonus1 { get; set; }
    [CSVFieldInfo("option_bonus_2")] public int OptionBonus2 { get; set; }
    [CSVFieldInfo("option_bonus_3")] public int OptionBonus3 { get; set; }
    [CSVFieldInfo("option_bonus_4")] public int OptionBonus4 { get; set; }
    [CSVFieldInfo("option_bonus_5")] public int OptionBonus5 { get; set; }
    [CSVFieldInfo("option_bonus_6")] public int OptionBonus6 { get; set; }
    [CSVFieldInfo("option_bonus_7")] public int OptionBonus7 { get; set; }
    /// <summary>
    /// Multiplied by the completion steps in ValueAt, so a moonstone without a full step gets
    /// nothing from it.
    /// </summary>
    [CSVFieldInfo("option_increase_1")] public int OptionIncrease1 { get; set; }
    [CSVFieldInfo("option_increase_2")] public int OptionIncrease2 { get; set; }
    [CSVFieldInfo("option_increase_3")] public int OptionIncrease3 { get; set; }
    [CSVFieldInfo("option_increase_4")] public int OptionIncrease4 { get; set; }
    [CSVFieldInfo("option_increase_5")] public int OptionIncrease5 { get; set; }
    [CSVFieldInfo("option_increase_6")] public int OptionIncrease6 { get; set; }
    [CSVFieldInfo("option_increase_7")] public int OptionIncrease7 { get; set; }
}

/// <summary>The options, sorted by their index.</summary>
public sealed class MoonstoneOptionDataBlock : DataBlockBase<MoonstoneOptionData>, IHandleProvider<MoonstoneOptionDataBlock.Handle>
{
    /// <summary>
    /// All of these arrays run in parallel: position n in each belongs to the same row. Reordering
    /// one alone would mix the values of different options.
    /// </summary>
    public int[] Index = [], RefStatusIndex = [], Type = [], PickWeight = [];
    public int[] Option1 = [], Option2 = [], Option3 = [], Option4 = [], Option5 = [], Option6 = [], Option7 = [];
    public int[] OptionBonus1 = [], OptionBonus2 = [], OptionBonus3 = [], OptionBonus4 = [], OptionBonus5 = [], OptionBonus6 = [], OptionBonus7 = [];
    public int[] OptionIncrease1 = [], OptionIncrease2 = [], OptionIncrease3 = [], OptionIncrease4 = [], OptionIncrease5 = [], OptionIncrease6 = [], OptionIncrease7 = [];

    public static MoonstoneOptionDataBlock? Load() => LoadBlock<MoonstoneOptionDataBlock>();

    /// <summary>
    /// The sort is what FindByIndex relies on, since a binary search over unsorted indexes would
    /// miss rows that exist.
    /// </summary>
    public override void Build(List<MoonstoneOptionData> rows) => FillColumns([.. rows.OrderBy(row => row.Index)]);

    public int GetHandleCount() => Index.Length;

    /// <summary>
    /// The cast to uint turns a negative offset into a very large number, so a single comparison
    /// refuses both ends. With 3 rows, offsets 0 to 2 give a handle, while 3 and -1 give the null
    /// handle.
    /// </summary>
    public Handle GetOffsetHandle(int offsetIndex) => (uint)offsetIndex < Index.Length ? new(offsetIndex, this) : default;

    /// <summary>
    /// A null handle has offset 0 like the first row, so it must be told apart here and answered
    /// with -1.
    /// </summary>
    public int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    /// <summary>
    /// A failed binary search returns a negative number, which GetOffsetHandle turns into the null
    /// handle. With indexes 10, 20, 30, searching 20 gives offset 1, while searching 25 gives -3
    /// and so no row.
    /// </summary>
    public Handle FindByIndex(int index) => GetOffsetHandle(System.Array.BinarySearch(Index, index));

    /// <summary>All of a group, also those that are never drawn.</summary>
    public IEnumerable<Handle> GetEnumerableOfOptionRandomIndex(int itemOptionRandomIndex) =>
        new SerialRangeList<Handle>(this, 0, GetHandleCount()).Where(option => option.Type == itemOptionRandomIndex);

    /// <summary>A row; see <see cref="MoonstoneOptionData"/>. The default value stands for none.</summary>
    public struct Handle(int offset, MoonstoneOptionDataBlock dataBlock)
    {
        private readonly int m_Offset = offset;
        /// <summary>
        /// Null in a default handle, and this alone marks it as null. The offset says nothing about
        /// it.
        /// </summary>
        private readonly MoonstoneOptionDataBlock m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => !IsNull;

        /// <summary>
        /// This and the other column properties go straight to the block, so check IsNotNull first;
        /// on a null handle they throw.
        /// </summary>
        public readonly int Index => m_DataBlock.Index[m_Offset];
        public readonly int RefStatusIndex => m_DataBlock.RefStatusIndex[m_Offset];
        public readonly int Type => m_DataBlock.Type[m_Offset];
        public readonly int PickWeight => m_DataBlock.PickWeight[m_Offset];

        /// <summary>0 for a grade outside 1 to 7, as with the other two.</summary>
        public readonly int GetOption(int grade) => At(
            grade, m_DataBlock.Option1, m_DataBlock.Option2, m_DataBlock.Option3, m_DataBlock.Option4, m_DataBlock.Option5, m_DataBlock.Option6, m_DataBlock.Option7);

        /// <summary>For each bonus that enchanting has brought.</summary>
        public readonly int GetOptionBonus(int grade) => At(
            grade, m_DataBlock.OptionBonus1, m_DataBlock.OptionBonus2, m_DataBlock.OptionBonus3, m_DataBlock.OptionBonus4, m_DataBlock.OptionBonus5,
            m_DataBlock.OptionBonus6, m_DataBlock.OptionBonus7);

        /// <summary>For each full section of the moonstone's completion.</summary>
        public readonly int GetOptionIncrease(int grade) => At(
            grade, m_DataBlock.OptionIncrease1, m_DataBlock.OptionIncrease2, m_DataBlock.OptionIncrease3, m_DataBlock.OptionIncrease4, m_DataBlock.OptionIncrease5,
            m_DataBlock.OptionIncrease6, m_DataBlock.OptionIncrease7);

        /// <summary>What it gives on such a moonstone, as the table counts it.</summary>
        public readonly int ValueAt(int grade, int completionSteps, int bonusCount) =>
            GetOption(grade) + GetOptionIncrease(grade) * completionSteps + GetOptionBonus(grade) * bonusCount;

        /// <summary>
        /// Drops the block as well as the offset, so IsNull is true afterwards. It changes only
        /// this copy of the struct.
        /// </summary>
        public void Nullify() => this = default;

        /// <summary>
        /// Grade 1 is at position 0. Grade 0 becomes -1 and, as uint, exceeds the 7 columns, so it
        /// gives 0, as does grade 8. The columns must be passed in ascending grade.
        /// </summary>
        private readonly int At(int grade, params ReadOnlySpan<int[]> columns) => (uint)(grade - 1) < columns.Length ? columns[grade - 1][m_Offset] : 0;
    }
}

public sealed class MoonstoneOptionDataTable : Singleton<MoonstoneOptionDataTable>, ITable
{
    private MoonstoneOptionDataBlock? m_DataBlock;

    /// <summary>A table of its own, for the server.</summary>
    public static MoonstoneOptionDataTable Of(IEnumerable<MoonstoneOptionData> rows)
    {
        // Goes through the same Build as any other rows, so the order of the given rows doesn't
        // matter. The singleton instance is left untouched.
        var block = new MoonstoneOptionDataBlock();
        block.Build([.. rows]);
        return new() { m_DataBlock = block };
    }

    /// <summary>
    /// The result may be null. The other methods test for that and then behave as with an empty
    /// table.
    /// </summary>
    public void LoadPool() => m_DataBlock = MoonstoneOptionDataBlock.Load();

    /// <summary>
    /// Gives the null handle for an unknown index as well as for a missing block, so callers need
    /// only one check.
    /// </summary>
    public MoonstoneOptionDataBlock.Handle Get(int index) => m_DataBlock.Exists() ? m_DataBlock.FindByIndex(index) : default;

    /// <summary>Adds what a moonstone gives.</summary>
    public void AddStats(StatusCollection status, int grade, int completionSteps, uint[] options, byte[] bonuses)
    {
        // Options and bonuses are matched by position, so bonuses must be at least as long as
        // options.
        for (var position = 0; position < options.Length; position++)
        {
            // An index without a row is skipped, and the position still moves on, so later options
            // keep their own bonus count. With a base of 100, an increase of 5 over 3 steps and a
            // bonus of 20 taken twice, the stat gets 100 + 15 + 40 = 155.
            if (Get((int)options[position]) is { IsNotNull: true } option)
                status.AddRoughValues((option.RefStatusIndex, option.ValueAt(grade, completionSteps, bonuses[position])));
        }
    }

    /// <summary>
    /// The filter runs over all the rows each time the result is enumerated, so store the result if
    /// it is needed repeatedly.
    /// </summary>
    public IEnumerable<MoonstoneOptionDataBlock.Handle> GetEnumerableOfOptionRandomIndex(int itemOptionRandomIndex) =>
        m_DataBlock.Exists() ? m_DataBlock.GetEnumerableOfOptionRandomIndex(itemOptionRandomIndex) : [];
}
