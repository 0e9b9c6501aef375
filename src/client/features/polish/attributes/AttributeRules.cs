/// <summary>What an attribute takes and gains, for the preview and the server alike.</summary>
/// <param name="availableGrade">From this grade on an attribute counts and grows.</param>
/// <param name="creatableGrade">From this grade on equipment can feed one.</param>
public readonly struct AttributeRules(
    AttributeOptionDataTable options, ItemAttributeOptionLevelDataTable levels, ItemAttributeCostDataTable costs, ItemAttributeCostAddDataTable extras, int availableGrade, int creatableGrade)
{
    public const string AvailableGradeKey = "AttributeAvailableItemGrade", CreatableGradeKey = "AttributeCreatableItemGrade";

    public static AttributeRules Loaded => new(
        AttributeOptionDataTable.instance, ItemAttributeOptionLevelDataTable.instance, ItemAttributeCostDataTable.instance, ItemAttributeCostAddDataTable.instance,
        CommonConfigDataTable.instance.FindIntValue(AvailableGradeKey, 0), CommonConfigDataTable.instance.FindIntValue(CreatableGradeKey, 0));

    /// <summary>Null for an item without an attribute, or of too low a grade for it to count.</summary>
    public AttributeOptionData? ActiveOption(GrowthItem item) => item.Grade >= availableGrade ? OptionOf(item) : null;

    public bool CanGrow(GrowthItem item) => item.Type == E_ITEM_TYPE.EQUIP && (item.SubType.IsWeapon() || item.SubType.IsAccessory())
        && ActiveOption(item) is { } option && option.AttributeLevel < levels.GetGradeMaxLevel((ItemGrades)item.Grade, option.AttributeOptionGroupID);

    /// <summary>The highest level that the item's own level and grade allow.</summary>
    public int TopLevel(GrowthItem item) => levels.GetUpgradeLevel(GroupOf(item), item.Level, (ItemGrades)item.Grade);

    public bool IsHeldBack(GrowthItem item) => OptionOf(item)?.AttributeLevel >= TopLevel(item);

    public bool Feeds(GrowthItem main, GrowthItem material) =>
        material is { IsLocked: false, Expires: false, HasSoulStones: false } && material.Serial != main.Serial && OptionOf(main) is { } own && !IsHeldBack(main) && (material.Type == E_ITEM_TYPE.EQUIP
            ? material.Grade >= creatableGrade && OptionOf(material)?.OptionType == own.OptionType
            : ItemDataBlock.Handle.IsStoneFor(material.Type, material.SubType, own.OptionType, main.SubType));

    /// <summary>What one piece costs and gives.</summary>
    public (long Coin, long Exp) ValueOf(GrowthItem main, GrowthItem material)
    {
        var type = material.SubType.ToItemAttributeMaterialType();
        var (row, extra) = (costs.Get(material.Index, type, material.Grade, main.Grade), extras.Get(type, material.Grade, material.Level));
        return ((long)(row?.Coin ?? 0) + (extra?.AddCoin ?? 0), (long)(row?.Exp ?? 0) + (extra?.AddExp ?? 0));
    }

    /// <summary>The experience that is missing to the top level.</summary>
    public long RoomOf(GrowthItem item) => levels.GetAccumExp(GroupOf(item), long.MaxValue, TopLevel(item), item.Level, (ItemGrades)item.Grade) - item.AttributeExp;

    /// <summary>What lies beyond the top level is lost.</summary>
    public (AttributeOptionData? Option, long Exp) AfterGaining(GrowthItem item, long gain)
    {
        var exp = item.AttributeExp + Math.Clamp(RoomOf(item), 0, gain);
        var level = Math.Max(levels.GetLevelByAccumExp(GroupOf(item), exp, TopLevel(item)), OptionOf(item)?.AttributeLevel ?? 0);
        return (options.GetData(GroupOf(item), level), exp);
    }

    private AttributeOptionData? OptionOf(GrowthItem item) => options.GetData((int)item.AttributeIndex);

    private int GroupOf(GrowthItem item) => OptionOf(item)?.AttributeOptionGroupID ?? 0;
}
