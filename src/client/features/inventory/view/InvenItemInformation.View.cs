/*
 * Keeps the filtered and sorted list that the inventory view shows, along with the filter behind
 * it. The setters change SortingFilter and, with doSort, call Sort; without it the list stays as
 * it was until a later sort. Sort compares against m_prevSortFilter and hands over to SortForce,
 * which makes its own check against m_LastSortingFilter, then picks the bag, tests its items with
 * IsFilterPassed and sorts those that pass.
 */
using Bag = InventoryOfCharacter.Bag;
using OrderType = ItemComparerBase.OrderType;
using SortComparerTypes = ItemComparer_SortBase.SortComparerTypes;

// One bag of the selected character, filtered and sorted. Asking again with the same filter costs one comparison.
public sealed partial class InvenItemInformation
{
    public Filter SortingFilter;

    private readonly List<InvenItemClient> m_FilterPassedItems = [];
    private Filter m_prevSortFilter;
    private Filter m_LastSortingFilter;
    private InvenItemClientContainer? m_lastSortedBag;

    /// <summary>The next <see cref="SortForce"/> runs even if nothing seems to have changed.</summary>
    public bool SortForced { get; set; }

    /// <summary>
    /// The live list, which SortForce clears and refills in place, so do not trigger a sort while
    /// looping over it. Reading it does not sort first.
    /// </summary>
    public List<InvenItemClient> FilterPassedItems => m_FilterPassedItems;
    public int FilteredItemCount => m_FilterPassedItems.Count;

    public void ClearFilter()
    {
        // Reset leaves the sub-tab and the series as they are, so they are zeroed here.
        SortingFilter = SortingFilter.Reset() with { FilterSubTabIndex = 0, CostumeSeriesIndex = 0 };
        ClearPrevFilter();
    }

    /// <summary>
    /// With its comparer gone, this differs from a SortingFilter that has one, so the next Sort
    /// then runs.
    /// </summary>
    public void ClearPrevFilter() => m_prevSortFilter = m_prevSortFilter.Reset();

    /// <summary>Returns the filter that was set before.</summary>
    public Filter SetFilter(Filter filter, bool doSort)
    {
        (var previous, SortingFilter) = (SortingFilter, filter);
        if (doSort)
            Sort();
        return previous;
    }

    public void SetFilterSubTabindex(int index, bool doSort) => SetFilter(SortingFilter with { FilterSubTabIndex = index }, doSort);

    public void SetFilterCostumeSeriesIndex(int index, bool doSort) => SetFilter(SortingFilter with { CostumeSeriesIndex = index }, doSort);

    public void SetFilterItemPartType(ItemPartTypes partType, bool doSort) => SetFilter(SortingFilter with { ItemPartType = partType }, doSort);

    public void SetFilterItemGrowType(ItemGrowTypes growType, bool doSort) => SetFilter(SortingFilter with { ItemGrowType = growType }, doSort);

    public void SetFilterItemType(ItemDataBlock.Handle itemData, bool doSort) => SetFilterItemPartType(ItemDataTable.GetSortType(itemData.Type, itemData.SubType), doSort);

    public void SetFilterItemMaterialSubType(E_ITEM_SUB_TYPE subType, bool doSort) => SetFilter(SortingFilter with { MaterialSubType = subType }, doSort);

    /// <summary>
    /// The array is kept by reference, and after a sort m_prevSortFilter holds the same one. Sort
    /// therefore misses changes made inside it; pass a new array instead. Null ignores nothing.
    /// </summary>
    public void SetFilterIngoreItems(int[]? serials, bool doSort) => SetFilter(SortingFilter with { ignoreItemserials = serials }, doSort);

    public void SetFilterComparer(IClonableComparer<InvenItemClient>? comparer, bool doSort) => SetFilter(SortingFilter with { Comparer = comparer }, doSort);

    public void SetFilterComparer(ItemPartTypes partType, IClonableComparer<InvenItemClient>? comparer, bool doSort) =>
        SetFilter(SortingFilter with { ItemPartType = partType, Comparer = comparer }, doSort);

    /// <summary>
    /// If Create gives no comparer, type and order are still stored, but the earlier comparer stays
    /// and no sort runs.
    /// </summary>
    public void SetFilterComparer(SortComparerTypes type, bool doSort, OrderType orderType)
    {
        (SortingFilter.ComparerType, SortingFilter.Order) = (type, orderType);
        if (ItemComparer_SortBase.Create(type, orderType) is { } comparer)
            SetFilterComparer(comparer, doSort);
    }

    public void SetFilterComplex(ItemComparer_Complex comparer, bool doSort) =>
        SetFilter(SortingFilter with { ComparerType = SortComparerTypes.Complex, Order = OrderType.Complex, Comparer = comparer }, doSort);

    /// <summary>Follows a change of the filter. A change in the bag waits for <see cref="SortForce"/>.</summary>
    public void Sort()
    {
        if (m_prevSortFilter.CompareFilter(SortingFilter))
            return;
        SortForce(initComparer: false);
        // Recorded after SortForce, which may put a grade comparer into SortingFilter. Recorded
        // before, it would lack that comparer and the next Sort would run again.
        m_prevSortFilter = SortingFilter;
    }

    /// <param name="initComparer">Goes back to the order by grade.</param>
    public void SortForce(bool initComparer)
    {
        var bag = GetPlayerInventory()[BagShownBy(SortingFilter.ItemPartType)];
        var useComparer = SortingFilter.Comparer is not null && !initComparer;
        // need_to_sort lets a changed bag through although the filter is the same. A missing
        // comparer or initComparer rules out the shortcut, because the grade order has yet to be
        // applied.
        if (!SortForced && useComparer && bag == m_lastSortedBag && !bag.need_to_sort && SortingFilter.CompareData(m_LastSortingFilter))
            return;

        (SortForced, m_lastSortedBag) = (false, bag);
        bag.Sorted();
        m_FilterPassedItems.Clear();
        foreach (var item in bag.Items)
        {
            if (!SortingFilter.ignoreItemserials.AsSpan().Contains(item.serial) && IsFilterPassed(SortingFilter, item))
                m_FilterPassedItems.Add(item);
        }

        // Stored in the filter, not just used here, so that later calls find a comparer and can
        // take the early return.
        if (!useComparer)
            SortingFilter.Comparer = new ItemComparer_SortByGrade();
        ItemComparerBase.StableSort(m_FilterPassedItems, SortingFilter.Comparer!.Compare);
        m_LastSortingFilter = SortingFilter.Clone();
    }

    /// <summary>
    /// Sorts first so that the slot refers to the current filter; a slot that is negative or past
    /// the end gives null.
    /// </summary>
    public InvenItemClient? GetInSortedItem(int slotIndex)
    {
        Sort();
        return m_FilterPassedItems.ElementAtOrDefault(slotIndex);
    }

    public void SetNeedUpdateDelta()
    {
        Sort();
        m_FilterPassedItems.ForEach(item => item.IsNeedUpdateDelta = true);
    }

    /// <summary>
    /// Soul stones, moonstone materials and the None tab use the item bag. A new tab whose items
    /// live elsewhere needs an arm here, since SortForce tests the items of this bag alone.
    /// </summary>
    private static Bag BagShownBy(ItemPartTypes tab) => tab switch
    {
        ItemPartTypes.RUNE => Bag.rune,
        ItemPartTypes.PET or ItemPartTypes.PET_EQUIPMENT or ItemPartTypes.PET_MATERIAL => Bag.pet,
        ItemPartTypes.SOUL_WEAPON or ItemPartTypes.SOUL_ARMOR or ItemPartTypes.SOUL_MATERIAL => Bag.soulitem,
        ItemPartTypes.COSTUME or ItemPartTypes.FACE or ItemPartTypes.CostumeSeries or ItemPartTypes.COSTUME_WING or ItemPartTypes.COSTUME_WEAPON => Bag.costume,
        ItemPartTypes.MOONSTONE => Bag.Moonstone,
        _ => Bag.item,
    };

    /// <summary>What the view shows, and in which order.</summary>
    public struct Filter
    {
        /// <summary>0 for all sub-tabs.</summary>
        public int FilterSubTabIndex;
        public int CostumeSeriesIndex;
        public ItemPartTypes ItemPartType;
        public ItemGrowTypes ItemGrowType;
        public SortComparerTypes ComparerType;
        public OrderType Order;
        public IClonableComparer<InvenItemClient>? Comparer;
        public int[]? ignoreItemserials;

        /// <summary>Narrows the material tab; NONE for all.</summary>
        public E_ITEM_SUB_TYPE MaterialSubType;

        /// <summary>The same items, by the very same comparer.</summary>
        public readonly bool CompareFilter(Filter other) => SelectsLike(other) && Comparer == other.Comparer;

        /// <summary>The same items, by an equal comparer.</summary>
        public readonly bool CompareData(Filter other) => SelectsLike(other) && (Comparer?.Equal(other.Comparer) ?? other.Comparer is null);

        /// <summary>
        /// A plain struct copy would share comparer and array, and a later change inside either
        /// would alter the copy too.
        /// </summary>
        public readonly Filter Clone() => this with { Comparer = Comparer?.Clone(), ignoreItemserials = ignoreItemserials?.ToArray() };

        internal readonly Filter Reset() => this with
        {
            Comparer = null,
            ItemPartType = ItemPartTypes.None,
            ItemGrowType = ItemGrowTypes.None,
            Order = OrderType.DESC,
            MaterialSubType = E_ITEM_SUB_TYPE.NONE,
        };

        /// <summary>
        /// As spans, a null list equals an empty one. Order counts: serials 5, 8 differ from 8, 5.
        /// </summary>
        private readonly bool SelectsLike(Filter other) => FilterSubTabIndex == other.FilterSubTabIndex && CostumeSeriesIndex == other.CostumeSeriesIndex
            && ItemPartType == other.ItemPartType && ItemGrowType == other.ItemGrowType && ignoreItemserials.AsSpan().SequenceEqual(other.ignoreItemserials);
    }
}
