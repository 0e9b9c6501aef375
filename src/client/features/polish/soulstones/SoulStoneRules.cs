/*
 * Decides which soul stones can be upgraded, carved or used as material, and reads prices from the
 * table it is given. The static checks need only the items; the instance methods look up rows, and
 * Loaded wraps the shared table for callers without one of their own.
 */
using static E_ITEM_SUB_TYPE;
using Content = SoulStoneGrowCostData.Content;

/// <summary>What soul stones take and cost, for the preview and the server alike. Whether a stone sits in an item, each side knows for itself.</summary>
public readonly struct SoulStoneRules(SoulStoneDataTable table)
{
    private const int TopGrade = 6, LowestCarvingGrade = 3;

    public static SoulStoneRules Loaded => new(SoulStoneDataTable.instance);

    public static bool IsStone(GrowthItem item) => item is { Type: E_ITEM_TYPE.SOULSTONE, Expires: false };

    public static bool HasUpgrades(GrowthItem stone) => stone.SubType is SOULSTONE_OFFENCE or SOULSTONE_DEFENCE or SOULSTONE_WING;

    /// <summary>
    /// Needs full level and a grade that can still rise: grade 5 passes, grade 6 does not.
    /// </summary>
    public static bool CanUpgrade(GrowthItem stone) => IsStone(stone) && stone is { Level: >= ItemDataTable.SoulStoneMaxLevel, Grade: < TopGrade };

    public static bool UpgradesWith(GrowthItem stone, GrowthItem material) => IsSpare(stone, material) && material.Index == stone.Index;

    public static bool CanCarve(GrowthItem stone) => IsStone(stone) && stone.Grade >= LowestCarvingGrade;

    /// <summary>
    /// Only the grade has to match, unlike UpgradesWith, which wants the very same item index.
    /// </summary>
    public static bool CarvesWith(GrowthItem stone, GrowthItem material) => IsSpare(stone, material) && material.Grade == stone.Grade;

    /// <summary>
    /// The cast works because the upgrade values of Content equal the sub-type numbers. HasUpgrades
    /// guards it, so another sub-type cannot land on a number that means something else.
    /// </summary>
    public SoulStoneGrowCostData? UpgradeCost(GrowthItem stone) => HasUpgrades(stone) ? table.GetGrowCostData((Content)stone.SubType, stone.Grade) : null;

    public SoulStoneGrowCostData? CarvingCost(GrowthItem stone) => table.GetGrowCostData(Content.craft, stone.Grade);

    public int DetachPrice(GrowthItem stone) => table.GetGrowCostData(Content.detach, stone.Grade)?.required_coin ?? 0;

    /// <summary>What one material costs and gives; nothing for one that the tables do not know.</summary>
    public (long Coin, long Exp) ValueOf(GrowthItem stone, GrowthItem material)
    {
        var type = GrowthRules.MaterialTypeOf(material);
        // Only stones get the extra for their own level; other materials are worth the base row
        // alone. A base of 100 coins and 50 experience with an extra of 20 and 30 gives 120 and
        // 80. Without a base row the extra is dropped too.
        var extra = type == MaterialType.SoulStone ? table.GetLevelUpExtraCostData(material.Grade, material.Level) : null;
        return table.GetLevelUpCostData(stone.Grade, type, material.Grade) is { } row
            ? ((long)row.required_coin + (extra?.required_coin ?? 0), (long)row.add_exp + (extra?.add_exp ?? 0))
            : default;
    }

    /// <summary>
    /// A stone cannot be its own material, which the serial tells, and locked ones are spared.
    /// </summary>
    private static bool IsSpare(GrowthItem stone, GrowthItem material) => IsStone(material) && !material.IsLocked && material.Serial != stone.Serial;
}
