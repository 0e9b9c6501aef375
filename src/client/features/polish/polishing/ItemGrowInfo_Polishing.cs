/// <summary>Feeds the option in the polishing socket that an item is working on.</summary>
public sealed class ItemGrowInfo_Polishing : ItemGrowInfo_LevelUpBase
{
    public override bool isLock_Content => Limits.IsContentLockPolishing();

    /// <summary>
    /// Made anew at each read, so it wraps whichever table is loaded at that moment.
    /// </summary>
    private static PolishRules Rules => PolishRules.Loaded;

    public override bool CanBeMain(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.EQUIP && item.Polishing.AllowPolishingType;

    public override bool CanBeEssence(InvenItemClient item) =>
        item.itemData is { Type: E_ITEM_TYPE.ESSENCE, SubType: E_ITEM_SUB_TYPE.ESSENCE_WEAPON or E_ITEM_SUB_TYPE.ESSENCE_ARMOR or E_ITEM_SUB_TYPE.ESSENCE_ACCESSORY };

    /// <summary>
    /// The list has two uses. With a main item it offers the materials that the rules accept and
    /// that are not equipped; without one it offers items that can become the main, which need at
    /// least one option index other than 0.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is { nEpochTimeExpire: < 1 } && (MainItem is { } main
        ? Rules.Feeds(main, item) && !IsEquipped(item)
        : CanBeMain(item) && item.Polishing is { AllowPolishingGrade: true, AllowPolishingItem: true } && item.Polishing.OptionIndices.AsSpan().ContainsAnyExcept(0u));

    public override void AddMaterialCost(InvenItemClient material, ref long cost, ref long exp)
    {
        var value = Rules.ValueOf(MainItem!, material);
        (cost, exp) = (cost + value.Coin, exp + value.Exp);
    }

    /// <summary>
    /// Only what is already chosen is weighed, not the new item. With room for 100 and 90 chosen, a
    /// material worth 50 still goes in, and AfterGaining then counts 100 of the 140.
    /// </summary>
    public override Result AddMaterial_Check(InvenItemClient item) =>
        MainItem is { } main && CalcMateiralsValue_Exp() < Rules.RoomOf(main) ? Result.Success : Result.Material_Levelup_AlreadyMaxLevel;

    public override InvenItemClient? CalcExpectInvenItem()
    {
        if (MainItem is not { } main)
            return null;

        var expected = InvenItemClient.Create(main);
        (expected.Polishing.Level, expected.Polishing.Exp) = Rules.AfterGaining(main, CalcMateiralsValue_Exp());
        return expected;
    }

    /// <summary>
    /// The climb starts at the item's present level, so the main item must be set. Pass
    /// int.MaxValue for maxLevel to lift the cap.
    /// </summary>
    public override int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade) => Math.Min(Rules.LevelAt(MainItem!.Polishing.Level, accumExp), maxLevel);

    public override long GetAccumExp(long accumExp, int expectLevel, int main_grade) => Math.Min(accumExp, RowOf(expectLevel)?.ExpAccum ?? 0);

    /// <summary>
    /// ExpAccum is the total at which a level is full and ExpUp is its span. At 250 with ExpAccum
    /// 300 and ExpUp 100 this gives 250 + 100 - 300 = 50 of 100. A level without a row or span
    /// gives 1 of 1, a full gauge.
    /// </summary>
    public override void GetExpCurrentAndMax(long cur_exp, int grade, out long curExp, out long maxExp) =>
        (curExp, maxExp) = RowOf(GetLevelByAccumExp(cur_exp, int.MaxValue, grade)) is { ExpUp: > 0 } row ? (Math.Max(cur_exp + row.ExpUp - row.ExpAccum, 0), row.ExpUp) : (1, 1);

    /// <summary>-1 for none.</summary>
    public int GetWorkingOptionIndex() => MainItem is null ? -1 : ItemPolishDataTable.instance.GetWorkingOptionIndex(MainItem.Polishing.Level);

    public override Result AddMaterialsAuto(int targetGrade, out int addedCount)
    {
        // The count does the adding: AddMaterial runs for each item, and a refusal does not stop
        // the rest. The result is Success even if nothing was added, so callers must look at
        // addedCount.
        addedCount = UngrownItems(targetGrade).Count(item => AddMaterial(item) == Result.Success);
        return Result.Success;
    }

    public CS_ItemPolishGrowLv CreatePacket() => new() { itemSerialMain = MainSerial, itemSerialMaterialArr = MaterialSerials(Material_MaxCount) };

    private static ItemPolishLevelData? RowOf(int level) => ItemPolishDataTable.instance.LevelDataDictionary.GetValueOrDefault(level);
}
