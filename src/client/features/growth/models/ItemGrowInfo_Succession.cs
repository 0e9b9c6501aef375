/// <summary>What a succession hands on.</summary>
public enum eSuccessionType
{
    eNone = -1,
    eEnchant = 0,
    eAttribute = 1,
    /// <summary>
    /// Takes the default arm in ChosenTerms and IsVisible_In_Inventory, just as eNone does, so it
    /// yields no terms and an empty list once a giver is chosen.
    /// </summary>
    eMax = 2,
}

/// <summary>Hands the main item's enchant or attribute level on to the material, an item of the same kind and grade.</summary>
public sealed class ItemGrowInfo_Succession : ItemGrowInfo_SingleMaterial
{
    /// <summary>Outlasts <see cref="Clear"/>.</summary>
    public eSuccessionType SelectSuccessionType { get; set; } = eSuccessionType.eNone;
    /// <summary>
    /// Looked up together with AttributeSuccessionData; one of them can be null while the other is
    /// set.
    /// </summary>
    public ItemSuccessionData? successionData { get; private set; }
    public ItemAttributeSuccessionData? AttributeSuccessionData { get; private set; }

    /// <summary>Those of the chosen kind; null when the tables have none for the main item.</summary>
    public Terms? ChosenTerms => SelectSuccessionType switch
    {
        eSuccessionType.eEnchant when successionData is { } row => new(row.penalty_min, row.penalty_max, row.priceType, row.required_price),
        eSuccessionType.eAttribute when AttributeSuccessionData is { } row =>
            new(row.PenaltyMin, row.PenaltyMax, row.PriceType, row.RequiredPrice, row.RequiredItemIndex, row.RequiredItemAmount),
        _ => null,
    };

    /// <summary>The player lacks the item that the succession of an attribute takes besides.</summary>
    public bool isLackSubPrice => ChosenTerms is { } terms && HeldCount(terms.ItemIndex) < terms.ItemCount;

    /// <summary>
    /// Follows SelectSuccessionType at once, so changing the kind can change the currency without a
    /// new main item.
    /// </summary>
    public override E_PRICE_TYPE CostType => ChosenTerms?.PriceType ?? base.CostType;
    /// <summary>
    /// SetMain_Check accepts an item that has a row for either kind. An item with only an enchant
    /// row therefore passes there but cannot grow while eAttribute is selected.
    /// </summary>
    public override bool CanGrow => base.CanGrow && ChosenTerms is not null;
    public override bool HasMaterialSocket => false;

    protected override E_CONTENT_TYPE Content => E_CONTENT_TYPE.MAGICENCHANT;

    public override Result SetMain_Check(InvenItemClient item)
    {
        // Both rows are fetched whatever kind is selected, so the player can switch kinds later
        // without choosing the main item again.
        successionData = ItemSuccessionDataTable.instance.GetData((int)item.itemData.SubType, item.enchant_level);
        AttributeSuccessionData = ItemAttributeSuccessionDataTable.instance.GetData((int)item.itemData.SubType, item.AttributeLevel);
        return successionData is null && AttributeSuccessionData is null ? Result.Succession_No_Table : Result.Success;
    }

    public override Result SetMaterial(InvenItemClient? material)
    {
        // The old material must go first, while MaterialItem still points at it; otherwise its
        // selected mark would stay on.
        RemoveMaterial();
        material?.selected = true;
        return base.SetMaterial(material);
    }

    public override void RemoveMaterial()
    {
        // Has to precede the base call, after which MaterialItem can no longer be relied on to
        // name the marked item.
        MaterialItem?.selected = false;
        base.RemoveMaterial();
    }

    public override long CalcMaterialsValue_Cost() => ChosenTerms?.Price ?? 0;

    /// <summary>
    /// Without the rows ChosenTerms is null, which brings the price to 0 and CanGrow to false even
    /// though the selected kind remains.
    /// </summary>
    public override void Clear()
    {
        base.Clear();
        (successionData, AttributeSuccessionData) = (null, null);
    }

    public override bool IsVisible_In_Inventory(InvenItemClient? item)
    {
        if (item is null || !GrowthRules.TakesPartInSuccession(item) || item.IsEquippedMainEthosWeapon)
            return false;
        // The first choice is the giver, so it needs something to hand on, of either kind.
        // Attribute level 1 counts as nothing.
        if (MainItem is not { } giver)
            return item.enchant_level > 0 || item.AttributeLevel > 1;

        // The receiver has to be behind the giver: with a giver at enchant level 7, an item at 5
        // is listed and another at 7 is not.
        return GrowthRules.CanSucceed(giver, item) && SelectSuccessionType switch
        {
            eSuccessionType.eEnchant => item.enchant_level < giver.enchant_level,
            eSuccessionType.eAttribute => GrowthRules.CanInheritAttribute(giver.AttributeOptionData, item.AttributeOptionData, item, ItemAttributeOptionLevelDataTable.instance),
            _ => false,
        };
    }

    /// <summary>
    /// The main item is the giver and goes in as "before"; the material receives and goes in as
    /// "after".
    /// </summary>
    public CS_ItemSuccession CreateItemSuccessionPacket() => new() { beforeItemSerial = MainSerial, afterItemSerial = MaterialSerial };

    public CS_ItemAttributeSuccession CreateItemAttributeSuccession(int userCash) => new() { beforeItemSerial = MainSerial, afterItemSerial = MaterialSerial, reqUseUserCash = userCash };

    /// <summary>The levels that get lost on the way, and the price.</summary>
    public readonly record struct Terms(int PenaltyMin, int PenaltyMax, E_PRICE_TYPE PriceType, int Price, int ItemIndex = 0, int ItemCount = 0);
}
