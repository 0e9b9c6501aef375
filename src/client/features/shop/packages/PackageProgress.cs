/// <summary>Which packages of one kind the character owns, and how far their steps are claimed.</summary>
public abstract class PackageProgress
{
    /// <summary>For each product that is owned, the value of its highest claimed step.</summary>
    protected Dictionary<uint, int> Claimed { get; } = [];

    /// <summary>The package that the shop shows; by default the last one on sale.</summary>
    public virtual StepPackage? Current => DataSources.FindLast(static package => package.IsOnSale);

    protected abstract List<StepPackage> DataSources { get; }

    public static int ValueOf(PackageStep step) => step.ValueFor(SceneDataTable.SelectedRealm);

    public StepPackage? GetDataSource(uint productIndex) => DataSources.Find(package => package.ProductIndex == productIndex);

    public bool IsOwned(uint productIndex) => Claimed.ContainsKey(productIndex);

    public bool IsPurchasable(StepPackage? package) => package is { IsOnSale: true } && !IsOwned(package.ProductIndex);

    public bool IsReceived(PackageStep step) => Claimed.TryGetValue(step.ProductIndex, out var value) && value >= ValueOf(step);

    public int GetRecevedCount(StepPackage package) => package.Steps.TakeWhile(IsReceived).Count();

    public bool IsRecvAll(StepPackage? package) => NextStep(package) is null;

    /// <summary>Steps are claimed in their order, so this holds for one of a package at most.</summary>
    public bool IsRecevable(PackageStep step) => IsOwned(step.ProductIndex) && NextStep(GetDataSource(step.ProductIndex)) == step && IsReached(ValueOf(step));

    public bool HasRecevableReward() => NextStep(Current) is { } step && IsRecevable(step);

    public void Clear() => Claimed.Clear();

    /// <summary>Product 0 is none.</summary>
    public void Set(uint productIndex, int claimed)
    {
        if (productIndex != 0)
            Claimed[productIndex] = claimed;
    }

    protected abstract bool IsReached(int value);

    private PackageStep? NextStep(StepPackage? package) => package?.Steps.Find(step => !IsReceived(step));
}

/// <summary>A step for each level. Several packages may be owned.</summary>
public sealed class GrowthPackageInformation : PackageProgress
{
    /// <summary>The first that has steps left, else the lowest on offer, else the last one, finished.</summary>
    public override StepPackage? Current => DataSources.Find(package => IsOwned(package.ProductIndex) && !IsRecvAll(package))
        ?? DataSources.Where(IsPurchasable).MinBy(static package => package.ProductIndex)
        ?? (DataSources is [.., var last] && IsOwned(last.ProductIndex) ? last : null);

    protected override List<StepPackage> DataSources => ShopGrowthPackageDataTable.instance.DataSources;

    protected override bool IsReached(int value) => CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= value;
}

/// <summary>A kind of which one package is owned at a time.</summary>
public abstract class SinglePackageProgress : PackageProgress
{
    /// <summary>0 for none.</summary>
    public uint ProductIndex => Claimed.Keys.FirstOrDefault();

    public void Replace(uint productIndex, int claimed)
    {
        Clear();
        Set(productIndex, claimed);
    }
}

/// <summary>A step for each chosen group of the main quest.</summary>
public sealed class QuestPackageInformation : SinglePackageProgress
{
    protected override List<StepPackage> DataSources => ShopQuestPackageDataTable.instance.DataSources;

    protected override bool IsReached(int value) => QuestManager.instance.IsCompletedMainQuestGroup(value);
}

/// <summary>A step for each chosen number of different parts of ultimate equipment.</summary>
public sealed class UltimatePackageInformation : SinglePackageProgress
{
    public const int MostParts = 14;

    /// <summary>The sub type of each part that is collected; 0 for an empty entry.</summary>
    public int[] ultimateSlotInfo { get; set; } = [];

    protected override List<StepPackage> DataSources => ShopUltimatePackageDataTable.instance.DataSources;

    public bool IsUltimateEquipSlot(int slot) => ultimateSlotInfo.Contains(slot + (int)E_ITEM_SUB_TYPE.EQUIP_WEAPON);

    protected override bool IsReached(int value) => ultimateSlotInfo.Count(static part => part > 0) >= value;
}
