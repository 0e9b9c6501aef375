/// <summary>An operation in which each material costs gold and gives experience.</summary>
public abstract class ItemGrowInfo_LevelUpBase() : ItemGrowInfo_MultiMaterial(GrowthRules.MostMaterials)
{
    public static MaterialType GetMaterialType(InvenItemClient material) => GrowthRules.MaterialTypeOf(material);

    /// <summary>The automatic selection takes it before other items.</summary>
    public abstract bool CanBeEssence(InvenItemClient item);

    public abstract bool CanBeMain(InvenItemClient item);

    public abstract void AddMaterialCost(InvenItemClient material, ref long cost, ref long exp);

    public abstract int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade);

    /// <summary>As much of the experience as an item of that level can hold.</summary>
    public abstract long GetAccumExp(long accumExp, int expectLevel, int main_grade);

    /// <summary>The progress within the level, for a gauge.</summary>
    public abstract void GetExpCurrentAndMax(long cur_exp, int grade, out long curExp, out long maxExp);

    public virtual void CalcMaterialsValue(out long cost, out long exp)
    {
        (cost, exp) = (0, 0);
        if (MainItem is null)
            return;
        foreach (var material in MaterialItems)
            AddMaterialCost(material, ref cost, ref exp);
    }

    public override long CalcMaterialsValue_Cost()
    {
        CalcMaterialsValue(out var cost, out _);
        return cost;
    }

    public long CalcMateiralsValue_Exp()
    {
        CalcMaterialsValue(out _, out var exp);
        return exp;
    }

    /// <summary>A copy of the main item as it would be afterwards.</summary>
    public virtual InvenItemClient? CalcExpectInvenItem()
    {
        if (MainItem is not { } main)
            return null;

        var (expected, exp) = (InvenItemClient.Create(main), main.exp + CalcMateiralsValue_Exp());
        var level = GetLevelByAccumExp(exp, expected.max_level, main.grade);
        (expected.level, expected.exp) = (Math.Min(level, expected.max_level), GetAccumExp(exp, level, main.grade));
        return expected;
    }

    public bool AlreadyGetMaxLevel() => ItemDataTable.CheckItemMaxLevel(CalcExpectInvenItem());

    public override Result AddMaterial_Check(InvenItemClient item) => AlreadyGetMaxLevel() ? Result.Material_Levelup_AlreadyMaxLevel : Result.Success;

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is { nEpochTimeExpire: < 1 } && (MainItem is { } main
        ? GrowthRules.FeedsLevel(main, item) && !IsEquipped(item) && (main.itemData.SubType != E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON || item.IsEthosEmptyEquipWeaponSlot)
        : !ItemDataTable.CheckItemMaxLevel(item) && CanBeMain(item) && item.sort_type != ItemPartTypes.MATERIAL);

    public virtual Result AddMaterialsAuto(int targetGrade, out int addedCount) => AddMaterialsAuto(targetGrade, Material_MaxCount, out addedCount);

    /// <summary>
    /// Takes what the bag lists of a grade, essences first, until one is refused. A lesson's finger takes only those: who follows it
    /// does not know yet which gear he wants to keep.
    /// </summary>
    public Result AddMaterialsAuto(int grade, int maxCount, out int added_count)
    {
        added_count = 0;
        var result = AddMaterialsAuto(grade, maxCount, essence_mode: true, ref added_count);
        var isLed = TutorialManager.instance.WaitReason == TutorialData.TutorialWaitReasons.TutorialEventInputMask;
        return result == Result.Success && !isLed ? AddMaterialsAuto(grade, maxCount, essence_mode: false, ref added_count) : result;
    }

    public Result AddMaterialsAuto(int grade, int maxCount, bool essence_mode, ref int added_count)
    {
        foreach (var item in UngrownItems(grade).Where(item => CanBeEssence(item) == essence_mode && !HasGrownAttribute(item)))
        {
            var result = AddMaterial(item);
            if (result == Result.Success)
                added_count++;
            else if (result != Result.Material_HasAlready)
                return result;
        }
        return Result.Success;
    }

    /// <summary>What the bag lists of a grade, without levels or enchantment.</summary>
    protected static IEnumerable<InvenItemClient> UngrownItems(int grade) => Store.FilterPassedItems.Where(item => item.grade == grade && item is { level: <= 1, enchant_level: 0 });

    private static bool HasGrownAttribute(InvenItemClient item) =>
        item.AttributeOptionData?.AttributeLevel >= ClientConfigDataTable.instance.Get("AttributeCheckLevel")?.IntValue;
}

/// <summary>Levels along the curves of the item level table.</summary>
public abstract class ItemGrowInfo_ItemCurve : ItemGrowInfo_LevelUpBase
{
    /// <summary>The server refuses all materials when one of them gives nothing.</summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) =>
        base.IsVisible_In_Inventory(item) && (MainItem is null || GrowthRules.Loaded.ValueOf(MainItem, item!).Exp > 0);

    private E_ITEM_GROW_TYPE Curve => (MainItem?.itemData.SubType ?? E_ITEM_SUB_TYPE.NONE).GetGrowTypeFromSubType();

    public override void AddMaterialCost(InvenItemClient material, ref long cost, ref long exp)
    {
        var value = GrowthRules.Loaded.ValueOf(MainItem!, material);
        (cost, exp) = (cost + value.Coin, exp + value.Exp);
    }

    public override int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade) => ItemLevelDataTable.instance.GetLevelByAccumExp(accumExp, maxLevel, main_grade, Curve);

    public override long GetAccumExp(long accumExp, int expectLevel, int main_grade) => ItemLevelDataTable.instance.GetAccumExp(accumExp, expectLevel, main_grade, Curve);

    public override void GetExpCurrentAndMax(long cur_exp, int grade, out long curExp, out long maxExp) =>
        ItemLevelDataTable.instance.GetExpCurrentAndMax(cur_exp, grade, out curExp, out maxExp, Curve);

    public virtual CS_ItemGrowLv? CreatePacket() => new() { itemSerialMain = MainSerial, itemSerialMaterialArr = MaterialSerials(Material_MaxCount) };
}

/// <summary>The level-up of equipment and costumes.</summary>
public sealed class ItemGrowInfo_Levelup : ItemGrowInfo_ItemCurve
{
    public override bool CanBeMain(InvenItemClient item) => GrowthRules.HasLevels(item);

    public override bool CanBeEssence(InvenItemClient item) => item.itemData is
    {
        Type: E_ITEM_TYPE.ESSENCE or E_ITEM_TYPE.COSTUME_ESSENCE,
        SubType: E_ITEM_SUB_TYPE.ESSENCE_WEAPON or E_ITEM_SUB_TYPE.ESSENCE_ARMOR or E_ITEM_SUB_TYPE.ESSENCE_ACCESSORY or E_ITEM_SUB_TYPE.COSTUME_ESSENCE,
    };

    public CS_ItemWingGrowLv CreateWingPacket() => new() { itemSerialMain = MainSerial, itemSerialMaterialArr = MaterialSerials(Material_MaxCount) };
}
