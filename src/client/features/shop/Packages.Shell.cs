/*
 * Answers questions about the shop's packages with fixed values: the reward checks return false
 * and the product lookup returns null. The notices of a bought product change nothing.
 * OnUpdateData exists from construction, so listeners can subscribe at once.
 */
using Engine;

public partial class SpecialPackageManager
{
    public XAction OnUpdateData { get; } = new();

    public void OnBought(uint productIndex) { }

    public bool HasRecevableGrowthReward() => false;

    public bool HasRecevableUltimateReward() => false;

    public bool HasRecevableQuestReward() => false;
}

public partial class WeekPackageInformation
{
    public bool IsRecevable => false;
}

public partial class ConditionalPackageInformation
{
    public void OnBuyProduct(uint productIndex) { }
}

public partial class ShopConditionalPackageData;

public partial class ShopConditionalPackageDataTable : Singleton<ShopConditionalPackageDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// The result is null whatever the index, so callers must cope with having no row.
    /// </summary>
    public ShopConditionalPackageData? GetDataByProductIndex(uint productIndex) => null;
}

[PlainTemplate(false)]
public partial class UI_Conditional_Package : UIPopup;
