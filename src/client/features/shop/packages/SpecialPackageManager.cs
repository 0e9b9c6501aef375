/// <summary>The packages that pay in steps once they are owned. Each selection of a character replaces all that it knows.</summary>
public sealed class SpecialPackageManager : Singleton<SpecialPackageManager>
{
    public GrowthPackageInformation Growth { get; } = new();
    public QuestPackageInformation Quest { get; } = new();
    public UltimatePackageInformation Ultimate { get; } = new();

    /// <summary>
    /// Raised after the stored progress has changed, and also when a new level or quest may have
    /// opened a step. The step screens redraw on it.
    /// </summary>
    public XAction OnUpdateData { get; } = new();

    public bool HasRecevableGrowthReward() => Growth.HasRecevableReward();

    public bool HasRecevableUltimateReward() => Ultimate.HasRecevableReward();

    public bool HasRecevableQuestReward() => Quest.HasRecevableReward();

    /// <summary>
    /// Replaces the whole growth state. Just the first count entries of the array are read, entries
    /// with product 0 are skipped by Set, and listeners are called once, when the state is
    /// complete.
    /// </summary>
    public void UpdateGrowPackageInformations(GrowthPackageRecvInfo[] infos, int count)
    {
        Growth.Clear();
        foreach (var info in infos.Take(count))
            Growth.Set(info.productIndex, info.recvLevel);
        OnUpdateData.DoEach();
    }

    /// <summary>
    /// Changes one product and leaves other owned growth packages alone. A level of 0 still makes
    /// the product owned, with nothing claimed.
    /// </summary>
    public void UpdateGrowPackageInformation(uint productIndex, int recvLevel)
    {
        Growth.Set(productIndex, recvLevel);
        OnUpdateData.DoEach();
    }

    public void UpdateUltimatePackageInfomations(int productIndex, int[] slots, int recvCount)
    {
        Ultimate.Replace((uint)productIndex, recvCount);
        // Set before the event, because listeners count these parts to find out which steps are
        // reached.
        Ultimate.ultimateSlotInfo = slots;
        OnUpdateData.DoEach();
    }

    /// <summary>
    /// Keeps the product that is owned. If there is none, ProductIndex is 0 and the count is
    /// dropped, while the slots are still stored.
    /// </summary>
    public void UpdateUltimatePackageInformation(int[] slots, int recvCount) => UpdateUltimatePackageInfomations((int)Ultimate.ProductIndex, slots, recvCount);

    public void UpdateUltimatePackageInformation(int recvCount) => UpdateUltimatePackageInformation(Ultimate.ultimateSlotInfo, recvCount);

    public void UpdateQuestPackageInfomations(int productIndex, int lastRecvIndex)
    {
        Quest.Replace((uint)productIndex, lastRecvIndex);
        OnUpdateData.DoEach();
    }

    /// <summary>
    /// ProductIndex is read before Replace clears the entry that it comes from.
    /// </summary>
    public void UpdateQuestPackageInformation(int lastRecvIndex) => UpdateQuestPackageInfomations((int)Quest.ProductIndex, lastRecvIndex);

    /// <summary>A package is owned from its purchase on, with nothing claimed. Other products are passed over.</summary>
    public void OnBought(uint productIndex)
    {
        // The step tables decide the kind. Parts collected before the purchase are carried over,
        // so an ultimate package can have steps to claim at once.
        if (Growth.GetDataSource(productIndex) is not null)
            UpdateGrowPackageInformation(productIndex, 0);
        else if (Quest.GetDataSource(productIndex) is not null)
            UpdateQuestPackageInfomations((int)productIndex, 0);
        else if (Ultimate.GetDataSource(productIndex) is not null)
            UpdateUltimatePackageInfomations((int)productIndex, Ultimate.ultimateSlotInfo, 0);
        else
            WeekPackageInformation.Change(productIndex, info => info.UpdateData(productIndex, ShopManager.DisplayTime, 0));
    }

    /// <summary>The character has gained a level.</summary>
    public void IndicatorUpdateGrowth() => IndicatorUpdate(Growth);

    /// <summary>The character has completed a quest.</summary>
    public void IndicatorUpdateQuest() => IndicatorUpdate(Quest);

    private void IndicatorUpdate(PackageProgress kind)
    {
        // While the package shown is still on offer, no step of it can be claimed, so a new level
        // or quest changes nothing for the listeners.
        if (!kind.IsPurchasable(kind.Current))
            OnUpdateData.DoEach();
    }
}
