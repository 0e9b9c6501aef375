/// <summary>How moonstones may develop, and what their materials give. The client asks it with the loaded tables and the server with its own.</summary>
public readonly struct MoonstoneRules(
    MoonstoneMapLinkDataTable regions, MoonstoneCompletionDataTable completions, MoonstoneCompletionCostDataTable materials,
    MoonstoneCompletionAddDataTable ranges, MoonstoneCompletionAddLinkmapDataTable pairs)
{
    public const int MostMaterials = 30;

    /// <summary>Chances are counted in this many parts.</summary>
    public const int Certain = 1_000_000;

    /// <summary>
    /// Reads the table instances anew on each access, so the value is cheap to make and holds
    /// nothing but references to them.
    /// </summary>
    public static MoonstoneRules Loaded => new(
        MoonstoneMapLinkDataTable.instance, MoonstoneCompletionDataTable.instance, MoonstoneCompletionCostDataTable.instance,
        MoonstoneCompletionAddDataTable.instance, MoonstoneCompletionAddLinkmapDataTable.instance);

    /// <summary>
    /// The lowest grade is included and the highest level is not: with a highest level of 10, level
    /// 9 may be enchanted and level 10 may not.
    /// </summary>
    public static bool CanEnchant(GrowthItem item, int lowestGrade, int highestLevel) =>
        item is { Type: E_ITEM_TYPE.MOONSTONE, IsTemporary: false } && item.Grade >= lowestGrade && item.Level < highestLevel;

    /// <summary>Whether the slot takes the item.</summary>
    public bool Fits(int itemIndex, int region) => region > 0 && regions.FindMapIndexFromItem(itemIndex) == region;

    public MoonstoneCompletionData? CompletionOf(GrowthItem item) => CompletionOf(item.Type, item.Index, item.Rarity, item.Grade);

    /// <summary>
    /// Null has three causes: the item is no moonstone, it has no region, or its region, rarity and
    /// grade have no row. Callers treat them alike.
    /// </summary>
    public MoonstoneCompletionData? CompletionOf(E_ITEM_TYPE type, int index, short rarity, int grade) =>
        type == E_ITEM_TYPE.MOONSTONE && regions.FindMapIndexFromItem(index) is > 0 and var region ? completions.FindByMapIndexAndRarityAndGrade(region, rarity, (short)grade) : null;

    /// <summary>
    /// Without limits the answer is false, so false doesn't prove that there is room. With a
    /// maximum of 1000, an Exp of 900 and 100 to add, it is true.
    /// </summary>
    public bool IsFull(GrowthItem item, int addingCompletion = 0) => CompletionOf(item) is { } limits && item.Exp + addingCompletion >= limits.MaxCompletion;

    /// <summary>
    /// Not the opposite of IsFull: for an item without limits, both are false.
    /// </summary>
    public bool CanComplete(GrowthItem item) => !item.IsTemporary && CompletionOf(item) is { } limits && item.Exp < limits.MaxCompletion;

    /// <summary>
    /// Needs a next grade to go to as well as full completion.
    /// </summary>
    public bool CanUpgrade(GrowthItem item) => item is { IsTemporary: false, NextGradeIndex: > 0 } && IsFull(item);

    /// <summary>False for a material that the main moonstone does not take.</summary>
    public bool TryValue(GrowthItem material, GrowthItem main, out int cost, out int completion)
    {
        (cost, completion) = (0, 0);
        // Rarity and grade set the base amounts, and without a row for them the material is
        // refused.
        if (materials.FindByMaterialRarityAndGrade(material.Rarity, (short)material.Grade) is not { } row)
            return false;

        (cost, completion) = (row.Coin, row.Completion);
        // The range is optional and only adds to the base. The saturating conversion holds a large
        // Exp at the int limit instead of letting it wrap.
        if (ranges.FindSuitableDataInCompletionRange(int.CreateSaturating(material.Exp)) is { IsNotNull: true } range)
            (cost, completion) = (cost + range.Coin, completion + range.AddCompletion);

        // Both moonstones need a region and the two regions a row as a pair. By now the out values
        // may hold part of the sum, so use them only when the result is true.
        var (mainRegion, region) = (regions.FindMapIndexFromItem(main.Index), regions.FindMapIndexFromItem(material.Index));
        if (mainRegion <= 0 || region <= 0 || pairs.FindByMainAndMaterialLinkMapIndex(mainRegion, region) is not { } pair)
            return false;

        (cost, completion) = (cost + pair.Coin, completion + pair.AddCompletion);
        // For coins, a base of 100, a range of 20 and a pair of 5 give 125; completion adds up the
        // same way.
        return true;
    }
}
