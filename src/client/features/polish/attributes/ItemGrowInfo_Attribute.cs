/// <summary>Feeds an item's attribute with stones, by the piece, and with equipment of the same attribute.</summary>
public sealed class ItemGrowInfo_Attribute : ItemGrowInfo_LevelUpBase
{
    /// <summary>The stones taken from each stack, by its serial.</summary>
    private readonly Dictionary<int, ushort> m_MaterailItemCount = [];

    /// <summary>
    /// Each read builds the expected item afresh and values the chosen materials again. It is 0
    /// without a main item, or when the expected item has no attribute.
    /// </summary>
    public int ExpectedAttributeItemLevel => CalcExpectInvenItem()?.AttributeLevel ?? 0;

    private static AttributeRules Rules => AttributeRules.Loaded;
    private static ItemAttributeOptionLevelDataTable Levels => ItemAttributeOptionLevelDataTable.instance;
    /// <summary>
    /// 0 stands for a missing main item or a main item without an attribute, so the table lookups
    /// below still get a number then.
    /// </summary>
    private int Group => MainItem?.AttributeOptionData?.AttributeOptionGroupID ?? 0;

    /// <summary>The experience that further materials may bring.</summary>
    private long Room => MainItem is null ? 0 : Rules.RoomOf(MainItem) - CalcMateiralsValue_Exp();

    public override bool CanBeMain(InvenItemClient item) => Rules.CanGrow(item);

    public override bool CanBeEssence(InvenItemClient item) =>
        MainItem is { } main && item.itemData.Type == E_ITEM_TYPE.MATERIAL && !item.itemData.IsEqualAttributeItem(main.AttributeOptionType, main.itemData.SubType);

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null && (MainItem is { } main ? Rules.Feeds(main, item) && !IsEquipped(item) : CanBeMain(item));

    /// <summary>The material that crosses the limit is still taken.</summary>
    public override Result AddMaterial_Check(InvenItemClient item) => Room > 0 ? Result.Success
        : Levels.IsMaxLevel(Group, ExpectedAttributeItemLevel) ? Result.Material_Levelup_AlreadyMaxLevel
        : Result.Attribute_Levelup_Required_ItemLevel;

    /// <summary>
    /// Adds to the sums already in cost and exp rather than setting them. It needs a main item, as
    /// the value of a piece depends on it.
    /// </summary>
    public override void AddMaterialCost(InvenItemClient material, ref long cost, ref long exp)
    {
        var (value, count) = (Rules.ValueOf(MainItem!, material), CountOf(material));
        (cost, exp) = (cost + value.Coin * count, exp + value.Exp * count);
    }

    /// <summary>
    /// Works on an item made from the main one, so the gain is only previewed. When the rules find
    /// no row for the new level, the attribute index of the main item is kept.
    /// </summary>
    public override InvenItemClient? CalcExpectInvenItem()
    {
        if (MainItem is not { } main)
            return null;

        var (expected, (option, exp)) = (InvenItemClient.Create(main), Rules.AfterGaining(main, CalcMateiralsValue_Exp()));
        expected.SetAttributeIndex((uint?)option?.OptionIndex ?? main.AttributeOptionIndex);
        expected.AttributeExp = exp;
        return expected;
    }

    public override int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade) => Levels.GetLevelByAccumExp(Group, accumExp, maxLevel);

    /// <summary>
    /// Unlike GetLevelByAccumExp, this reads the level of the main item and so needs one to be set.
    /// </summary>
    public override long GetAccumExp(long accumExp, int expectLevel, int main_grade) => Levels.GetAccumExp(Group, accumExp, expectLevel, MainItem!.level, (ItemGrades)main_grade);

    public override void GetExpCurrentAndMax(long cur_exp, int grade, out long curExp, out long maxExp) => Levels.GetExpCurrentAndMax(Group, cur_exp, out curExp, out maxExp);

    /// <summary>How many of the stack can be of use; the result tells why none can.</summary>
    public int GetExpectedAttriubteStoneCount(InvenItemClient stone, out Result result)
    {
        // AddMaterial_Check succeeds only while Room is above 0, so the division below starts from
        // a positive room and a main item that exists.
        if ((result = AddMaterial_Check(stone)) != Result.Success)
            return 0;

        // At least 1, so that a stone that brings no experience does not divide by zero.
        var each = Math.Max(Rules.ValueOf(MainItem!, stone).Exp, 1);
        // Rounds up, because the last stone may overshoot. With a room of 250 and 100 for each
        // stone, (250 + 99) / 100 gives 3, and a stack of 2 cuts that to 2.
        return (int)Math.Min((Room + each - 1) / each, stone.stack_count);
    }

    /// <summary>Takes as many as can be of use, up to a number.</summary>
    public Result AddMaterialStone(InvenItemClient stone, int useitemTotalCount)
    {
        // A refused stone counts as 0 here. The reason is dropped because the result of
        // AddMaterial below is the one returned.
        var count = (ushort)Math.Min(GetExpectedAttriubteStoneCount(stone, out _), useitemTotalCount);
        var result = AddMaterial(stone);
        // The count is recorded only once the stone is taken. Until then CountOf gives 0 for it,
        // so it would add neither cost nor experience. UseItemCount repeats the number on the item
        // and must change along with the dictionary.
        if (result == Result.Success)
            stone.UseItemCount = m_MaterailItemCount[stone.serial] = count;
        return result;
    }

    public ushort GetMaterialItemCount(int serial) => m_MaterailItemCount.GetValueOrDefault(serial);

    /// <summary>Equipment first; stones, the small ones first, fill what is left.</summary>
    public override Result AddMaterialsAuto(int targetGrade, out int addedCount)
    {
        // The lookup is built at once, so what was already chosen is left out before anything is
        // added. The equipment is counted first, and the stones then see the room that remains. A
        // refused piece of equipment is passed over, while the first refused stone ends the run.
        var isStone = UngrownItems(targetGrade).Where(item => !HasMaterial(item)).ToLookup(static item => item.itemData.IsAttribuateStone);
        addedCount = isStone[false].Count(item => AddMaterial(item) == Result.Success)
            + isStone[true].OrderBy(static stone => stone.itemData.SubType).TakeWhile(stone => AddMaterialStone(stone, stone.stack_count) == Result.Success).Count();
        // Success even when nothing was added; addedCount tells the difference.
        return Result.Success;
    }

    public override bool RemoveMaterial(InvenItemClient item)
    {
        // The count goes along with the material, or a stone chosen again later would start with
        // the old number.
        RemoveMaterialItemCount(item);
        return base.RemoveMaterial(item);
    }

    public override void RemoveMaterialAll()
    {
        // Runs before the base call, while MaterialItems still lists the stones whose counts have
        // to be cleared.
        foreach (var item in MaterialItems)
            RemoveMaterialItemCount(item);
        base.RemoveMaterialAll();
    }

    public CS_ItemAttributeGrowLv CreatePacket() => new()
    {
        itemSerialMain = MainSerial,
        itemMaterialArr = [.. MaterialItems.Select(item => new ItemSnStackCount { itemSerial = item.serial, stackCount = CountOf(item) })],
    };

    /// <summary>
    /// Equipment counts as one piece. A stone without a recorded count gives 0, in the price as
    /// well as in the packet.
    /// </summary>
    private ushort CountOf(InvenItemClient material) => material.itemData.IsAttribuateStone ? GetMaterialItemCount(material.serial) : (ushort)1;

    private void RemoveMaterialItemCount(InvenItemClient item)
    {
        m_MaterailItemCount.Remove(item.serial);
        item.UseItemCount = 0;
    }
}
