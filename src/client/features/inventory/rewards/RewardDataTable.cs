/*
 * Gives the rest of the client its access to the five reward blocks. LoadPool replaces the empty
 * blocks with loaded ones, and each query passes on to one block and settles what a miss looks
 * like: null, an empty list or the default handle. Packages and their show rows are checked
 * against the running season events at the time of each call, while random groups, sets and class
 * items are not.
 */
using Engine;

/// <summary>Packages, random groups and items by class. Rows of a season event are left out while it does not run.</summary>
public sealed class RewardDataTable : Singleton<RewardDataTable>, ITable
{
    /// <summary>
    /// Empty blocks stand here until LoadPool runs, so an earlier query finds nothing instead of
    /// failing on null.
    /// </summary>
    private RewardPackageDataBlock m_RewardPackageDataBlock = new();
    private RewardRandomDataBlock m_RewardRandomDataBlock = new();
    private RewardRandomSetDataBlock m_RewardRandomSetDataBlock = new();
    private RewardPackageShowDataBlock m_RewardPackageShowDataBlock = new();
    private RewardCharacterItemDataBlock m_RewardCharacterItemDataBlock = new();

    private static Dictionary<int, SeasonEventServerData> Seasons => SeasonEventManager.instance.ProgressSeasonEventDic;

    /// <summary>
    /// Index 0 belongs to no event and holds at any time. An event missing from the dictionary
    /// yields null, which does not equal EVENT_PROGRESS, so its rows are out.
    /// </summary>
    public static bool IsInSeason(int seasonEventIndex, Dictionary<int, SeasonEventServerData> seasons) =>
        seasonEventIndex == 0 || seasons.GetValueOrDefault(seasonEventIndex)?.m_SeasonEventState == SeasonEventState.EVENT_PROGRESS;

    /// <summary>
    /// Handles refer to their block, so those taken before a reload go on reading the old rows.
    /// </summary>
    public void LoadPool()
    {
        m_RewardPackageDataBlock = OrEmpty(RewardPackageDataBlock.Load());
        m_RewardRandomDataBlock = OrEmpty(RewardRandomDataBlock.Load());
        m_RewardRandomSetDataBlock = OrEmpty(RewardRandomSetDataBlock.Load());
        m_RewardPackageShowDataBlock = OrEmpty(RewardPackageShowDataBlock.Load());
        m_RewardCharacterItemDataBlock = OrEmpty(RewardCharacterItemDataBlock.Load());
    }

    /// <summary>For all classes; null for an unknown package.</summary>
    public List<RewardPackageDataBlock.Handle>? GetRewardPackageDatas(int index) => m_RewardPackageDataBlock.TryGetSeasonalValue(index, Seasons, out var rows) ? rows : null;

    public List<RewardPackageDataBlock.Handle> GetRewardPackageDatas(int index, int characterIndex) =>
        m_RewardPackageDataBlock.TryGetSeasonalValue(index, characterIndex, Seasons, out var rows) ? rows : [];

    public List<RewardRandomDataBlock.Handle> GetRewardRandomDataList(int index) => m_RewardRandomDataBlock.TryGetCollection(index, out var rows) ? rows : [];

    public List<RewardRandomSetDataBlock.Handle> GetRewardRandomSetDatas(int index) => m_RewardRandomSetDataBlock.TryGetCollection(index, out var rows) ? rows : [];

    /// <summary>Null for a package that shows its own contents.</summary>
    public List<RewardPackageShowDataBlock.Handle>? GetRewardPackageShowDatas(int index) =>
        GetRewardPackageShowDatasWithSeasonEventIndex(m_RewardPackageShowDataBlock.TryGetCollection(index, out var rows) ? rows : null);

    /// <summary>
    /// Null stays null, but a list whose rows are all out of season becomes an empty one. An
    /// expansion falls back to the package's contents only on null.
    /// </summary>
    public List<RewardPackageShowDataBlock.Handle>? GetRewardPackageShowDatasWithSeasonEventIndex(List<RewardPackageShowDataBlock.Handle>? list) =>
        list?.FindAll(row => IsInSeason(row.SeasonEventIndex, Seasons));

    public RewardCharacterItemDataBlock.Handle GetRewardCharacterItemData(int index) => m_RewardCharacterItemDataBlock.FindByIndex(index);

    /// <summary>The first row that gives this item to this class.</summary>
    public RewardCharacterItemDataBlock.Handle GetRewardCharacterItemDataValues(int itemIndex, int characterIndex) =>
        m_RewardCharacterItemDataBlock.FindByCharacterAndItemIndex(characterIndex, itemIndex);

    /// <summary>
    /// Lets the queries go without null checks when a block did not load.
    /// </summary>
    private static T OrEmpty<T>(T? block) where T : DataTableBase, new() => block.Exists() ? block : new();
}
