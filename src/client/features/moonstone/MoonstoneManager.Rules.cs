/*
 * Answers what screens and sorting need to know about a moonstone: how complete it is, whether it
 * can be developed further, whether its sale needs a confirmation and how it compares with
 * another. Limits and prices are read from the config tables at each call, while completion and
 * material values come from MoonstoneRules. The completion figures build on each other: the item
 * data leads to a completion record, that to the maximum, and the maximum to percentages and sort
 * order. Nothing here sends a request; the request methods and the screens decide what to do with
 * the answers.
 */
using System.Diagnostics.CodeAnalysis;
using ItemHandle = ItemDataBlock.Handle;

// What screens and the stats ask about a moonstone.
public sealed partial class MoonstoneManager
{
    public const int NumberOfMoonstoneStats = 5;
    public const int MaxMaterialCountForDevelopCompletion = MoonstoneRules.MostMaterials;

    public static int MaxBonusEnchant => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.Moonstone.MaxBonusEnchant, 0);
    public static int MinGradeForBonusEnchantAvailable => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.Moonstone.BonusEnchantOpenGrade, 0);

    /// <summary>In cash.</summary>
    public static int ResetBonusEnchantCost => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.Moonstone.ResetBonusEnchantCost, 0);

    /// <summary>The lowest rarity whose sale asks first.</summary>
    public static int SellRarityLimit => ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.Moonstone.SellRarityLimit, 1);

    private static MoonstoneRules Rules => MoonstoneRules.Loaded;

    public static MoonstoneCompletionData? FindMoonstoneCompletionDataBy(ItemHandle moonstoneItemData) => moonstoneItemData.IsNull
        ? null
        : Rules.CompletionOf(moonstoneItemData.Type, moonstoneItemData.Index, moonstoneItemData.Rarity, moonstoneItemData.grade);

    /// <summary>
    /// 0 stands for "cannot be completed": no moonstone, no item data or no completion record.
    /// GetCompletionInPercentage relies on this.
    /// </summary>
    public static int GetMaxCompletionOf(InvenItemClient? moonstone) => moonstone is null ? 0 : FindMoonstoneCompletionDataBy(moonstone.itemData)?.MaxCompletion ?? 0;

    public static float GetCompletionInPercentage(InvenItemClient? moonstone, int addingCompletion)
    {
        // Without this check, a moonstone with a maximum of 0 would fall through to 100 percent
        // below.
        if (moonstone is null || GetMaxCompletionOf(moonstone) is not (not 0 and var most))
            return 0;

        var completion = moonstone.exp + addingCompletion;
        // Capped at 100 however much is added. With exp 30, 20 to add and a maximum of 200, the
        // result is 50 * 100 / 200 = 25.
        return completion < most ? completion * 100f / most : 100;
    }

    /// <summary>The completion with which the moonstone reaches the percentage.</summary>
    public static int GetCompletionOfTargetPercentage(InvenItemClient? moonstone, float targetPercentage) =>
        (int)MathF.Ceiling(GetMaxCompletionOf(moonstone) * targetPercentage / 100);

    public static bool IsFullCompletion(InvenItemClient? moonstone, int addingCompletion) => moonstone is not null && Rules.IsFull(moonstone, addingCompletion);

    /// <summary>
    /// Looks at the present completion only, with nothing added. If the moonstone or the data is
    /// null, the comparison with null gives false.
    /// </summary>
    public static bool IsFullCompletion(InvenItemClient? moonstone, MoonstoneCompletionData? completionData) => moonstone?.exp >= completionData?.MaxCompletion;

    /// <summary>False for a material that the main moonstone does not take; the amounts then mean nothing.</summary>
    public static bool CalcCompletionCostAndGains(InvenItemClient? materialMoonstone, InvenItemClient? mainMoonstone, out int outCost, out int outCompletion)
    {
        (outCost, outCompletion) = (0, 0);
        // If either moonstone is null, the rules are not asked and both amounts stay 0.
        return materialMoonstone is not null && mainMoonstone is not null && Rules.TryValue(materialMoonstone, mainMoonstone, out outCost, out outCompletion);
    }

    public static bool IsCompletionDevelopable(InvenItemClient? moonstone) => moonstone is not null && Rules.CanComplete(moonstone);

    public static bool IsUpgradable(InvenItemClient? moonstone) => moonstone is not null && Rules.CanUpgrade(moonstone);

    public static MoonstoneGrowCostData? FindMoonstoneUpgradeCostDataBy(ItemHandle moonstoneItemData) =>
        moonstoneItemData.IsNull ? null : MoonstoneGrowCostDataTable.instance.FindByRarityAndGrade(moonstoneItemData.Rarity, (short)moonstoneItemData.grade);

    /// <summary>
    /// Rate is a share of MoonstoneRules.Certain: a rate equal to it gives 100, a quarter of it
    /// gives 25. The float factor keeps the division from dropping the fraction.
    /// </summary>
    public static float GetUpgradeSuccessRateInPercentage(MoonstoneGrowCostData upgradeCostData) => upgradeCostData.Rate * 100f / MoonstoneRules.Certain;

    public static bool IsBonusEnchantable(InvenItemClient? moonstone) =>
        moonstone is not null && MoonstoneRules.CanEnchant(moonstone, MinGradeForBonusEnchantAvailable, MaxBonusEnchant);

    /// <summary>
    /// False for null and for other kinds of item, even if their level is high enough.
    /// </summary>
    public static bool IsFullBonusEnchanted(InvenItemClient? moonstone) => IsMoonstone(moonstone) && moonstone.level >= MaxBonusEnchant;

    public static bool HasAnyBonusEnchant(InvenItemClient? moonstone) => IsMoonstone(moonstone) && moonstone.level > 0;

    /// <summary>
    /// The type check must come first, as the cast throws for an item that is not a GrowthItem.
    /// </summary>
    public static bool IsExpirableMoonstone(InvenItemClient? moonstone) => IsMoonstone(moonstone) && ((GrowthItem)moonstone).IsTemporary;

    /// <summary>For rare moonstones, and for what any sale asks about: a common one of high grade, too.</summary>
    public static bool ShouldConfirmToSell(InvenItemClient? invenItemClient)
    {
        // Needed for the ref parameter only; the text that the check may choose is dropped.
        var warning = default(TextEnum);
        // The rarity limit counts for moonstones alone, the second check for any item, so this can
        // also be true for something that is not a moonstone.
        return invenItemClient is not null && (IsMoonstone(invenItemClient) && invenItemClient.itemData.Rarity >= SellRarityLimit
            || UtilCode.IsItemToAskForSale(invenItemClient.itemData, invenItemClient.AttributeOptionIndex, ref warning));
    }

    /// <summary>Also true for a sealed one.</summary>
    public static bool IsKindOfMoonstoneMaterialItem(InvenItemClient? invenItemClient)
    {
        if (invenItemClient is null)
            return false;

        var item = invenItemClient.itemData;
        // A sealed item is judged by what it holds, so its data is exchanged for that of its
        // content. The lookup may give a null handle, which the return below turns into false.
        if (item is { Type: E_ITEM_TYPE.USE, SubType: E_ITEM_SUB_TYPE.SEALED_ITEM })
            item = ItemDataTable.instance.GetItemFromPool((uint)item.RewardRefIndex);
        return item.IsNotNull && IsKindOfMoonstoneMaterialItemType(item.Type, item.SubType);
    }

    /// <summary>
    /// The "or" belongs to the type pattern, so the subtype is required for both item types.
    /// </summary>
    public static bool IsKindOfMoonstoneMaterialItemType(E_ITEM_TYPE itemType, E_ITEM_SUB_TYPE itemSubType) =>
        itemSubType == E_ITEM_SUB_TYPE.MOONSTONE_MATERIAL && itemType is E_ITEM_TYPE.MATERIAL or E_ITEM_TYPE.PARTICLE;

    /// <summary>
    /// Compares serials, not references. Two nulls count as the same; null and a moonstone do not.
    /// </summary>
    public static bool IsSame(InvenItemClient? a, InvenItemClient? b) => a?.serial == b?.serial;

    /// <summary>
    /// Compares raw completion, not percentages, and settles ties by the maximum: 50 of 100 comes
    /// before 50 of 200.
    /// </summary>
    public static int OrderByCompletionASC(InvenItemClient left, InvenItemClient right) =>
        (left.exp, GetMaxCompletionOf(left)).CompareTo((right.exp, GetMaxCompletionOf(right)));

    /// <summary>
    /// Swapping the arguments reverses the tie-break as well.
    /// </summary>
    public static int OrderByCompletionDESC(InvenItemClient left, InvenItemClient right) => OrderByCompletionASC(right, left);

    public static int OrderByLinkmapASC(InvenItemClient left, InvenItemClient right) => GetLinkmapMainOrder(left) - GetLinkmapMainOrder(right);

    public static int OrderByLinkmapDESC(InvenItemClient left, InvenItemClient right) => OrderByLinkmapASC(right, left);

    /// <summary>
    /// A moonstone without a known region gets 0, the same as null, so that sorting needs no
    /// special case.
    /// </summary>
    public static int GetLinkmapMainOrder(InvenItemClient? moonstone) => moonstone is null ? 0 : SceneDataTable.instance.Get(RegionOf(moonstone))?.OrderMain ?? 0;

    /// <summary>
    /// The attribute lets callers use the item without a null check once this has returned true.
    /// </summary>
    private static bool IsMoonstone([NotNullWhen(true)] InvenItemClient? item) => item?.itemData.Type == E_ITEM_TYPE.MOONSTONE;
}
