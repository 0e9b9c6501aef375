/*
 * Holds the reward tables whose rows are looked up by group: packages, random groups, sets of
 * random groups, and what is shown for packages. The base class sorts the rows on Build and notes
 * where each group starts and how long it is; TryGetCollection then turns that range into handles
 * and filters them. The derived blocks add their columns, the group number of a row and the making
 * of a handle. Build has to come before a lookup, and the columns of a block must stay parallel,
 * as a handle reads them by one offset.
 */
using System.Collections.Concurrent;
using Engine;

/// <summary>A reward table whose rows form groups by their index. The rows of a group lie together.</summary>
public abstract class RewardGroupBlock<TRow, THandle> : DataBlockBase<TRow>
{
    public int[] Index = [];
    public SerializableDictionary<int, OffsetData> m_OffsetTable = new();

    /// <summary>
    /// Expects an empty offset table, as groups are added without clearing it first.
    /// </summary>
    public override void Build(List<TRow> rows)
    {
        // The sort is stable, so the rows of a group keep the order they came in. It fills the
        // Index column that the loop below reads.
        FillColumns([.. rows.OrderBy(GroupOf)]);
        // An Index column of 5, 5, 7 gives offset 0 and count 2 for group 5, and offset 2 and
        // count 1 for group 7. That describes a group only because its rows are adjacent.
        foreach (var group in Index.Index().GroupBy(row => row.Item))
            m_OffsetTable.Add(group.Key, new OffsetData(group.First().Index, group.Count()));
    }

    /// <summary>False, with no rows, for a group that there is not.</summary>
    public bool TryGetCollection(int index, out List<THandle> rows, Predicate<THandle>? predicate = null)
    {
        // An unknown group leaves offset 0 and count 0, so the range below is empty and no handle
        // is made.
        var isKnown = m_OffsetTable.TryGetValue(index, out var group);
        // Without a predicate this compares null with false, which differ, so the row stays. A
        // known group whose rows are all dropped still returns true, with an empty list.
        rows = [.. Enumerable.Range(group.Offset, group.Count).Select(HandleAt).Where(row => predicate?.Invoke(row) != false)];
        return isKnown;
    }

    /// <summary>
    /// Must agree with the Index column: rows are sorted by this value but grouped by that column.
    /// </summary>
    protected abstract int GroupOf(TRow row);

    protected abstract THandle HandleAt(int offset);

    public readonly record struct OffsetData(int Offset, int Count);
}

/// <summary>What packages give.</summary>
public sealed class RewardPackageDataBlock : RewardGroupBlock<RewardPackageData, RewardPackageDataBlock.Handle>
{
    public const string ASSET_NAME = nameof(RewardPackageDataBlock);

    /// <summary>By row, each made when it is first asked for.</summary>
    [NotKept] private readonly ConcurrentDictionary<int, RewardInformation> RewardInformations = [], RewardInfoInfiltrations = [];

    public E_REWARD_TYPE[] RewardType = [];
    public int[] RewardAmount = [];
    public int[] RewardRefIndex = [];
    /// <summary>
    /// 0 admits any class. Another value must equal the character index asked for; the classes it
    /// was awakened from are not considered.
    /// </summary>
    public int[] AllowCharIndex = [];
    /// <summary>
    /// 1 makes an expansion mark the entries of this row as fixed, but only in a plain package, not
    /// in one to select from.
    /// </summary>
    public int[] IsDecided = [];
    public bool[] IsUnique = [];
    public int[] SeasonEventIndex = [];

    public static RewardPackageDataBlock? Load() => LoadBlock<RewardPackageDataBlock>();

    /// <summary>The rows that hold now, for whatever class.</summary>
    public bool TryGetSeasonalValue(int index, Dictionary<int, SeasonEventServerData> progressSeasonEventDic, out List<Handle> rows) =>
        TryGetCollection(index, out rows, row => RewardDataTable.IsInSeason(row.SeasonEventIndex, progressSeasonEventDic));

    /// <summary>The rows that hold now for exactly this class.</summary>
    public bool TryGetSeasonalValue(int index, int characterIndex, Dictionary<int, SeasonEventServerData> progressSeasonEventDic, out List<Handle> rows) =>
        TryGetCollection(index, out rows, row => (row.AllowCharIndex == 0 || row.AllowCharIndex == characterIndex) && RewardDataTable.IsInSeason(row.SeasonEventIndex, progressSeasonEventDic));

    protected override int GroupOf(RewardPackageData row) => row.Index;

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>
    /// The amount counts only when the row is first described; later calls get the stored object
    /// whatever amount they pass. That is why the infiltration view, which wants 0 for buffs, needs
    /// a dictionary of its own. The object is shared and can be changed, so a caller that sets a
    /// property changes it for later readers too.
    /// </summary>
    private RewardInformation Describe(ConcurrentDictionary<int, RewardInformation> described, int offset, int amount) =>
        described.GetOrAdd(offset, static (offset, row) => new(row.Block.RewardType[offset], row.Block.RewardRefIndex[offset], row.Amount), (Block: this, Amount: amount));

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, RewardPackageDataBlock? block)
    {
        public readonly int Offset => offset;
        /// <summary>
        /// True for the default handle, on which the column properties below would throw, as they
        /// use the block unchecked.
        /// </summary>
        public readonly bool IsNull => !block.Exists();
        public readonly bool IsNotNull => block.Exists();
        public readonly int Index => block!.Index[offset];
        public readonly E_REWARD_TYPE RewardType => block!.RewardType[offset];
        public readonly int RewardAmount => block!.RewardAmount[offset];
        public readonly int RewardRefIndex => block!.RewardRefIndex[offset];
        public readonly int AllowCharIndex => block!.AllowCharIndex[offset];
        public readonly int IsDecided => block!.IsDecided[offset];
        public readonly bool IsUnique => block!.IsUnique[offset];
        public readonly int SeasonEventIndex => block!.SeasonEventIndex[offset];

        public readonly RewardInformation RewardInfo => block!.Describe(block.RewardInformations, offset, RewardAmount);

        /// <summary>As an infiltration shows it: a buff has no amount.</summary>
        public readonly RewardInformation RewardInfoInfiltration => RewardType == E_REWARD_TYPE.BUFF_STATE ? block!.Describe(block.RewardInfoInfiltrations, offset, 0) : RewardInfo;

        public void Clear() => this = default;
    }
}

/// <summary>The outcomes of random groups.</summary>
public sealed class RewardRandomDataBlock : RewardGroupBlock<RewardRandomData, RewardRandomDataBlock.Handle>
{
    public const string ASSET_NAME = nameof(RewardRandomDataBlock);

    public E_REWARD_TYPE[] RewardType = [];
    /// <summary>
    /// Its meaning depends on the type beside it: an item, or the number of another group or
    /// package, so random groups can nest.
    /// </summary>
    public int[] RewardRefIndex = [];
    public int[] RewardAmount = [];
    public bool[] IsUnique = [];

    public static RewardRandomDataBlock? Load() => LoadBlock<RewardRandomDataBlock>();

    protected override int GroupOf(RewardRandomData row) => row.Index;

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, RewardRandomDataBlock? block)
    {
        public readonly int Offset => offset;
        public readonly bool IsNull => !block.Exists();
        public readonly bool IsNotNull => block.Exists();
        public readonly int Index => block!.Index[offset];
        public readonly E_REWARD_TYPE RewardType => block!.RewardType[offset];
        public readonly int RewardRefIndex => block!.RewardRefIndex[offset];
        public readonly int RewardAmount => block!.RewardAmount[offset];
        public readonly bool IsUnique => block!.IsUnique[offset];

        public void Clear() => this = default;
    }
}

/// <summary>The random groups of each set.</summary>
public sealed class RewardRandomSetDataBlock : RewardGroupBlock<RewardRandomSetData, RewardRandomSetDataBlock.Handle>
{
    public const string ASSET_NAME = nameof(RewardRandomSetDataBlock);

    /// <summary>
    /// The number of a group in RewardRandomDataBlock. A detailed expansion follows it as a random
    /// reward with amount 1.
    /// </summary>
    public int[] RandomIndex = [];

    public static RewardRandomSetDataBlock? Load() => LoadBlock<RewardRandomSetDataBlock>();

    protected override int GroupOf(RewardRandomSetData row) => row.Index;

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, RewardRandomSetDataBlock? block)
    {
        public readonly int Offset => offset;
        public readonly bool IsNull => !block.Exists();
        public readonly bool IsNotNull => block.Exists();
        public readonly int Index => block!.Index[offset];
        public readonly int RandomIndex => block!.RandomIndex[offset];

        public void Clear() => this = default;
    }
}

/// <summary>What is shown in place of the contents of packages.</summary>
public sealed class RewardPackageShowDataBlock : RewardGroupBlock<RewardPackageShowData, RewardPackageShowDataBlock.Handle>
{
    public const string ASSET_NAME = nameof(RewardPackageShowDataBlock);

    /// <summary>
    /// Hides the inherited Name, so a variable of a base type reaches that member and not this
    /// column.
    /// </summary>
    public new string[] Name = [];
    public string[] IconName = [];
    public int[] Grade = [];
    /// <summary>
    /// 0 stands for no random group; even a detailed expansion then shows the row itself.
    /// </summary>
    public int[] RewardRandom = [];
    public int[] IsActive = [];
    /// <summary>
    /// This block does not filter by it: TryGetCollection returns rows out of season too, and
    /// RewardDataTable drops them afterwards.
    /// </summary>
    public int[] SeasonEventIndex = [];
    public int[] SortingOrder = [];

    public static RewardPackageShowDataBlock? Load() => LoadBlock<RewardPackageShowDataBlock>();

    protected override int GroupOf(RewardPackageShowData row) => row.Index;

    protected override Handle HandleAt(int offset) => new(offset, this);

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, RewardPackageShowDataBlock? block)
    {
        public readonly int Offset => offset;
        public readonly bool IsNull => !block.Exists();
        public readonly bool IsNotNull => block.Exists();
        public readonly int Index => block!.Index[offset];
        public readonly string Name => block!.Name[offset];
        public readonly string IconName => block!.IconName[offset];
        public readonly int Grade => block!.Grade[offset];
        public readonly int RewardRandom => block!.RewardRandom[offset];
        public readonly int IsActive => block!.IsActive[offset];
        public readonly int SeasonEventIndex => block!.SeasonEventIndex[offset];
        public readonly int SortingOrder => block!.SortingOrder[offset];

        public void Clear() => this = default;
    }
}
