/*
 * Turns the flat reward tables of the growth, quest and ultimate packages into packages with
 * ordered steps. LoadPool reads the rows of a table and StepPackage.From groups them in one pass,
 * by product and then by the value that a step asks for. The result serves as the data source of
 * the scroll lists and as the basis on which progress is judged. Grouping looks just at the row
 * before, so the order of the table matters.
 */
using Brask.DataTypes;

/// <summary>One reward of a package that pays in steps. Neighbouring rows of a product with the same value make a step.</summary>
public abstract class PackageStepData
{
    [CSVFieldInfo("product_index", FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Built at the first reading and then kept, so the row must be filled by then; later changes
    /// to its columns would not show here.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);

    /// <summary>What the step asks for: a level, a group of the main quest or a number of parts; 0 for the purchase.</summary>
    public abstract int ValueFor(E_REALM realm);
}

[Table("TBL_SHOP_GROWTH_PACKAGE")]
public sealed class ShopGrowthPackageData : PackageStepData
{
    [CSVFieldInfo("reward_level")] public int RewardLevel { get; set; }

    public override int ValueFor(E_REALM realm) => RewardLevel;
}

[Table("TBL_SHOP_QUEST_PACKAGE")]
public sealed class ShopQuestPackageData : PackageStepData
{
    [CSVFieldInfo("quest_group_tarsk")] public int QuestGroupTarsk { get; set; }
    [CSVFieldInfo("quest_group_hollin")] public int QuestGroupHollin { get; set; }

    /// <summary>
    /// Each realm other than TARSK gets the Hollin group.
    /// </summary>
    public override int ValueFor(E_REALM realm) => realm == E_REALM.TARSK ? QuestGroupTarsk : QuestGroupHollin;
}

[Table("TBL_SHOP_ULTIMATE_PACKAGE")]
public sealed class ShopUltimatePackageData : PackageStepData
{
    [CSVFieldInfo("slot_count")] public int RewardCount { get; set; }

    public override int ValueFor(E_REALM realm) => RewardCount;
}

/// <summary>The rewards that are claimed together.</summary>
public sealed record PackageStep(uint ProductIndex, bool IsPurchase)
{
    /// <summary>
    /// Just a purchase step may stay without rows. ValueFor reads Rows[0] of the others, and From
    /// adds a row to each right after it creates the step.
    /// </summary>
    public List<PackageStepData> Rows { get; } = [];

    /// <summary>The purchase also shows what the product itself gives.</summary>
    public IEnumerable<RewardInformation> Rewards => Rows.Select(static row => row.RewardInfo) is var own && IsPurchase && ShopProductDataTable.instance.GetData(ProductIndex) is { } product
        ? own.Prepend(product.RewardInfo)
        : own;

    /// <inheritdoc cref="PackageStepData.ValueFor"/>
    public int ValueFor(E_REALM realm) => IsPurchase ? 0 : Rows[0].ValueFor(realm);
}

/// <summary>The steps of one product, in the order of the table.</summary>
public sealed record StepPackage(uint ProductIndex) : IDataSource
{
    public List<PackageStep> Steps { get; } = [];

    public ShopDisplayData? Display => ShopDisplayDataTable.instance.GetData(ProductIndex);
    /// <summary>
    /// A product without a display row counts as not on sale.
    /// </summary>
    public bool IsOnSale => Display?.IsShowTimeNow() == true;

    /// <param name="hasPurchaseStep">Without one, the rows of value 0 are dropped.</param>
    public static List<StepPackage> From(IEnumerable<PackageStepData> rows, bool hasPurchaseStep)
    {
        List<StepPackage> packages = [];
        foreach (var row in rows.Where(static row => row.ProductIndex != 0))
        {
            // Rows of one product must stand together. If they were split by another product, a
            // second package with the same index would arise, and a search by index finds just the
            // first.
            if (packages.LastOrDefault()?.ProductIndex != row.ProductIndex)
            {
                packages.Add(new(row.ProductIndex));
                // Added even if the table has no row of value 0, since the step also shows the
                // reward of the product itself.
                if (hasPurchaseStep)
                    packages[^1].Steps.Add(new(row.ProductIndex, IsPurchase: true));
            }

            var steps = packages[^1].Steps;
            // A new value opens a new step. Values 0, 0, 3, 3, 5 give the purchase step two rows,
            // then a step 3 with two rows and a step 5 with one. The TARSK value alone decides, so
            // rows that differ just for the other realm share a step.
            if (row.ValueFor(E_REALM.TARSK) != (steps.LastOrDefault()?.ValueFor(E_REALM.TARSK) ?? 0))
                steps.Add(new(row.ProductIndex, IsPurchase: false));
            // Without a purchase step, leading rows of value 0 find no step here and are dropped.
            steps.LastOrDefault()?.Rows.Add(row);
        }
        return packages;
    }

    /// <summary>
    /// Null outside the list, not an exception.
    /// </summary>
    public object? GetData(int index) => Steps.ElementAtOrDefault(index);

    public int GetTotalCount() => Steps.Count;
}

public abstract class StepPackageTable<TTable, TRow>(bool hasPurchaseStep) : Singleton<TTable>, ITable where TTable : Singleton<TTable>, new() where TRow : PackageStepData, new()
{
    public List<StepPackage> DataSources { get; private set; } = [];

    /// <summary>
    /// Builds new packages and replaces the list as a whole, so a package fetched earlier is no
    /// longer the one found here.
    /// </summary>
    public void LoadPool() => DataSources = StepPackage.From(TableHelper.ReadBinary<TRow>(), hasPurchaseStep);
}

public sealed class ShopGrowthPackageDataTable() : StepPackageTable<ShopGrowthPackageDataTable, ShopGrowthPackageData>(hasPurchaseStep: false);

public sealed class ShopQuestPackageDataTable() : StepPackageTable<ShopQuestPackageDataTable, ShopQuestPackageData>(hasPurchaseStep: true);

public sealed class ShopUltimatePackageDataTable() : StepPackageTable<ShopUltimatePackageDataTable, ShopUltimatePackageData>(hasPurchaseStep: true);
