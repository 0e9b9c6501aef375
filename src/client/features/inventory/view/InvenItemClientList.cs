/*
 * Copies the items of a player's bag into a private list, filtered by an optional predicate, and
 * sorts that copy for a screen. Reload fills the list and records bag and predicate; either Sort
 * overload records its ordering and applies it through SortAgain. Filling does not sort, so a
 * caller that wants the old order back calls SortAgain after ReloadAgain. Items that the bag gains
 * or loses show up here after the next reload, not before.
 */
using Bag = InventoryOfCharacter.Bag;

/// <summary>A screen's own view of one bag. It remembers how it was filled and sorted, and can do both again.</summary>
public sealed class InvenItemClientList(int capacity)
{
    public enum SortMethods
    {
        None = 0,
        ByComparer = 1,
        ByComparison = 2,
    }

    private readonly List<InvenItemClient> m_List = new(capacity);

    public InvenItemClientList(E_INVENTORY capacity) : this((int)capacity)
    {
    }

    /// <summary>
    /// Bag.length stands for no bag loaded, and ReloadAgain then returns false.
    /// </summary>
    public Bag LoadedBag { get; private set; } = Bag.length;
    public Predicate<InvenItemClient>? LoadedPredicate { get; private set; }
    public IComparer<InvenItemClient>? LastSortComparer { get; private set; }
    public Comparison<InvenItemClient>? LastSortComparison { get; private set; }
    /// <summary>
    /// The Sort overloads clear the ordering they do not set, so at most one of the two is
    /// non-null.
    /// </summary>
    public SortMethods LastSortMethod => LastSortComparer is not null ? SortMethods.ByComparer : LastSortComparison is not null ? SortMethods.ByComparison : SortMethods.None;
    public int Count => m_List.Count;

    public InvenItemClient this[int index] => m_List[index];

    /// <summary>
    /// The sign of the difference gives the order: grades 3 and 5 give -2, so 3 comes first. The
    /// DESC versions swap the arguments.
    /// </summary>
    public static int OrderByGradeASC(InvenItemClient left, InvenItemClient right) => left.grade - right.grade;
    public static int OrderByGradeDESC(InvenItemClient left, InvenItemClient right) => OrderByGradeASC(right, left);
    public static int OrderByIndexASC(InvenItemClient left, InvenItemClient right) => left.itemData.Index - right.itemData.Index;
    public static int OrderByIndexDESC(InvenItemClient left, InvenItemClient right) => OrderByIndexASC(right, left);
    public static int OrderByLevelASC(InvenItemClient left, InvenItemClient right) => left.level - right.level;
    public static int OrderByLevelDESC(InvenItemClient left, InvenItemClient right) => OrderByLevelASC(right, left);
    public static int OrderByRarityASC(InvenItemClient left, InvenItemClient right) => left.itemData.Rarity - right.itemData.Rarity;
    public static int OrderByRarityDESC(InvenItemClient left, InvenItemClient right) => OrderByRarityASC(right, left);

    public bool IsValidIndex(int index) => index >= 0 && index < Count;

    /// <param name="predicate">Null takes the whole bag.</param>
    public bool Reload(Bag bag, Predicate<InvenItemClient>? predicate)
    {
        if (bag is < Bag.item or >= Bag.length)
        {
            Debug.LogWarning($"invalid bag({bag})");
            // Bag and predicate are forgotten, but the items already listed stay, so callers must
            // go by the false result and not by Count.
            ClearReloadAgain();
            return false;
        }

        m_List.Clear();
        // A null predicate yields null, which is not false, so the whole bag passes.
        m_List.AddRange(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[bag].Items.Where(item => predicate?.Invoke(item) != false));
        (LoadedBag, LoadedPredicate) = (bag, predicate);
        return true;
    }

    public bool ReloadAgain() => LoadedBag != Bag.length && Reload(LoadedBag, LoadedPredicate);

    public void ClearReloadAgain() => (LoadedBag, LoadedPredicate) = (Bag.length, null);

    /// <summary>
    /// Null forgets the last ordering, leaves the list as it stands and returns false.
    /// </summary>
    public bool Sort(IComparer<InvenItemClient>? comparer)
    {
        (LastSortComparer, LastSortComparison) = (comparer, null);
        return SortAgain();
    }

    public bool Sort(Comparison<InvenItemClient>? comparison)
    {
        (LastSortComparer, LastSortComparison) = (null, comparison);
        return SortAgain();
    }

    public bool SortAgain()
    {
        if (LastSortMethod == SortMethods.None)
            return false;
        ItemComparerBase.StableSort(m_List, LastSortComparison ?? LastSortComparer!.Compare);
        return true;
    }

    public void ClearSortAgain() => (LastSortComparer, LastSortComparison) = (null, null);
}
