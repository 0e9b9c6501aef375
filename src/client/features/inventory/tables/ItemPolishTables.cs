/// <summary>What one material gives to polishing, and what it costs.</summary>
[Table("TBL_ITEM_POLISH_COST")]
public sealed class ItemPolishCostData
{
    [CSVFieldInfo("item_index")] public int ItemIndex { get; set; }
    [CSVFieldInfo("item_type")] public E_ITEM_POLISH_MATERIAL_TYPE ItemType { get; set; }
    [CSVFieldInfo("main_grade")] public int MainGrade { get; set; }
    [CSVFieldInfo("material_grade")] public int MaterialGrade { get; set; }
    [CSVFieldInfo("exp")] public int Exp { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

/// <summary>What the material's own level adds to that.</summary>
[Table("TBL_ITEM_POLISH_COST_ADD")]
public sealed class ItemPolishCostAddData
{
    /// <summary>
    /// There is no column for the kind of material, so the bonus depends on the grade and level
    /// alone.
    /// </summary>
    [CSVFieldInfo("material_grade")] public int MaterialGrade { get; set; }
    [CSVFieldInfo("material_lv")] public int MaterialLv { get; set; }
    [CSVFieldInfo("add_exp")] public int AddExp { get; set; }
    [CSVFieldInfo("add_coin")] public int AddCoin { get; set; }
}

/// <summary>A level of polishing. It belongs to one of the three sockets and takes experience, or else a material.</summary>
[Table("TBL_ITEM_POLISH_LEVEL")]
public sealed class ItemPolishLevelData
{
    /// <summary>
    /// Counts on through all the sockets, while EachLevel counts within one.
    /// </summary>
    [CSVFieldInfo("total_lv", IsPrimaryKey = true)] public int TotalLevel { get; set; }
    /// <summary>
    /// Used directly as a position in TotalLevelRanges_AtOption, so it must be 0, 1 or 2; another
    /// value makes Init throw.
    /// </summary>
    [CSVFieldInfo("option_order")] public int OptionOrder { get; set; }
    [CSVFieldInfo("each_lv")] public int EachLevel { get; set; }
    /// <summary>
    /// A key into MaterialDataDictionary, not an item index. The three columns serve the three
    /// kinds of equipment, and 0 means no material.
    /// </summary>
    [CSVFieldInfo("material_index_weapon")] public int MaterialIndexWeapon { get; set; }
    [CSVFieldInfo("material_index_armor")] public int MaterialIndexArmor { get; set; }
    [CSVFieldInfo("material_index_acc")] public int MaterialIndexAcc { get; set; }
    [CSVFieldInfo("exp_up")] public int ExpUp { get; set; }
    [CSVFieldInfo("exp_accum")] public long ExpAccum { get; set; }

    /// <summary>
    /// The bits are joined, so one column other than 0 is enough.
    /// </summary>
    public bool NeedsMaterial => (MaterialIndexWeapon | MaterialIndexArmor | MaterialIndexAcc) != 0;

    /// <summary>
    /// Stricter than NeedsMaterial: all three columns must be filled and the level must take no
    /// experience. A row with only a weapon material needs a material but is not in upgrade mode.
    /// </summary>
    public bool IsUpgradeMode() => ExpUp == 0 && MaterialIndexWeapon != 0 && MaterialIndexArmor != 0 && MaterialIndexAcc != 0;
}

/// <summary>The stat in a polishing socket, and how it grows.</summary>
[Table("TBL_ITEM_POLISH_OPTION")]
public sealed class ItemPolishOptionData
{
    [CSVFieldInfo("op_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_status_index", FKPath = typeof(StatusData))] public int RefStatusIndex { get; set; }
    [CSVFieldInfo("op_type")] public int OpType { get; set; }
    [CSVFieldInfo("value")] public int Value { get; set; }
    /// <summary>
    /// Added for each passed level that takes no material; a passed level that takes one adds
    /// IncValueBonus in its place.
    /// </summary>
    [CSVFieldInfo("inc_value")] public int IncValue { get; set; }
    [CSVFieldInfo("inc_value_bonus")] public int IncValueBonus { get; set; }
    [CSVFieldInfo("icon_polish", IsSprite = true)] public string IconPolish { get; set; } = "";
}

/// <summary>The material that changing an option takes at a level.</summary>
[Table("TBL_ITEM_POLISH_OPTION_CHANGE")]
public sealed class ItemPolishOptionChangeData
{
    /// <summary>
    /// The item's total polish level, as GetOptionChangeMaterialData looks it up.
    /// </summary>
    [CSVFieldInfo("lv_index", IsPrimaryKey = true)] public int LvIndex { get; set; }
    [CSVFieldInfo("material_index_weapon")] public int MaterialIndexWeapon { get; set; }
    [CSVFieldInfo("material_index_armor")] public int MaterialIndexArmor { get; set; }
    [CSVFieldInfo("material_index_acc")] public int MaterialIndexAcc { get; set; }
}

/// <summary>
/// Turns a material index from the level and change rows into a real item and the number of it to
/// pay.
/// </summary>
[Table("TBL_ITEM_POLISH_MATERIAL")]
public sealed class ItemPolishMaterialData
{
    [CSVFieldInfo("material_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_item_index", FKPath = typeof(ItemRawData))] public int RefItemIndex { get; set; }
    [CSVFieldInfo("item_count")] public int ItemCount { get; set; }
}

/// <summary>The span of levels that belongs to each socket.</summary>
public sealed class ItemPolishLevelFacadeData
{
    /// <summary>
    /// Found by socket, 0 to 2. For a span of 11 to 20, GetWorkingEachLevel gives 3 at total level
    /// 13 and 0 at level 10; at 25 it gives the EachLevel of row 20.
    /// </summary>
    public Range[] TotalLevelRanges_AtOption { get; } = [new(), new(), new()];

    public void Init(IEnumerable<ItemPolishLevelData> levelRows)
    {
        // Takes only the lowest and highest level, so the order of the rows does not matter but
        // gaps stay hidden. Methods that walk a span look up the levels inside it and throw where
        // a row is missing. A socket without rows keeps the range it had.
        foreach (var socket in levelRows.GroupBy(row => row.OptionOrder, row => row.TotalLevel))
            TotalLevelRanges_AtOption[socket.Key] = new(socket.Min(), socket.Max());
    }
}

public sealed class ItemPolishDataTable : Singleton<ItemPolishDataTable>, ITable
{
    public List<ItemPolishCostData> CostDataList { get; private set; } = [];
    public List<ItemPolishCostAddData> CostAddDataList { get; private set; } = [];
    public Dictionary<int, ItemPolishLevelData> LevelDataDictionary { get; private set; } = [];
    public Dictionary<int, ItemPolishOptionData> OptionDataDictionary { get; private set; } = [];
    public Dictionary<int, ItemPolishOptionChangeData> OptionChangeDataDictionary { get; private set; } = [];
    public Dictionary<int, ItemPolishMaterialData> MaterialDataDictionary { get; private set; } = [];
    public ItemPolishLevelFacadeData LevelFacadeData { get; } = new();

    private Range[] Sockets => LevelFacadeData.TotalLevelRanges_AtOption;

    /// <summary>
    /// Reads the six tables and hands them to Fill, so loaded rows and rows supplied by a caller
    /// are set up in the same way.
    /// </summary>
    public void LoadPool() => Fill(
        TableHelper.ReadBinary<ItemPolishCostData>(), TableHelper.ReadBinary<ItemPolishCostAddData>(), TableHelper.ReadBinary<ItemPolishLevelData>(),
        TableHelper.ReadBinary<ItemPolishOptionData>(), TableHelper.ReadBinary<ItemPolishOptionChangeData>(), TableHelper.ReadBinary<ItemPolishMaterialData>());

    public ItemPolishDataTable Fill(
        List<ItemPolishCostData> costs, List<ItemPolishCostAddData> extras, IEnumerable<ItemPolishLevelData> levels,
        IEnumerable<ItemPolishOptionData> options, IEnumerable<ItemPolishOptionChangeData> changes, IEnumerable<ItemPolishMaterialData> materials)
    {
        (CostDataList, CostAddDataList) = (costs, extras);
        // Throws on a repeated total level, as the three dictionaries below do on a repeated key.
        LevelDataDictionary = levels.ToDictionary(row => row.TotalLevel);
        OptionDataDictionary = options.ToDictionary(row => row.Index);
        OptionChangeDataDictionary = changes.ToDictionary(row => row.LvIndex);
        MaterialDataDictionary = materials.ToDictionary(row => row.Index);
        // Must follow the filling of LevelDataDictionary, since the spans are worked out from its
        // rows. Without it the sockets would not match the new levels.
        LevelFacadeData.Init(LevelDataDictionary.Values);
        // Returned so that a caller can create and fill the table in one expression.
        return this;
    }

    /// <summary>The socket that the level belongs to, or -1.</summary>
    public int GetWorkingOptionIndex(int totalLevel) => System.Array.FindIndex(Sockets, levels => levels.Contains(totalLevel));

    /// <summary>The level of one socket.</summary>
    public int GetWorkingEachLevel(int socket, int totalLevel) =>
        totalLevel > Sockets[socket].Max ? LevelDataDictionary[Sockets[socket].Max].EachLevel : Math.Max(totalLevel - Sockets[socket].Min + 1, 0);

    /// <summary>The levels of a socket that have been passed: by experience, and by a material.</summary>
    public (int Plain, int Step) GetOptionIncreaseCount(int socket, int totalLevel, bool includeLevel)
    {
        // The level in progress counts only with includeLevel. For a span of 11 to 20, level 13
        // has passed 2 levels (11 and 12), or 3 with it. The cap at Max makes 25 give 9, levels 11
        // to 19. A socket not yet reached gives 0.
        var passed = Math.Max(Math.Min(totalLevel + (includeLevel ? 1 : 0), Sockets[socket].Max) - Sockets[socket].Min, 0);
        // Looks up the rows of the passed levels, starting at the bottom of the span, and counts
        // those that take a material. The rest are the plain ones.
        var steps = Enumerable.Range(Sockets[socket].Min, passed).Count(level => LevelDataDictionary[level].NeedsMaterial);
        return (passed - steps, steps);
    }

    /// <summary>
    /// With a Value of 100, an IncValue of 10 and a bonus of 50, two plain levels and one material
    /// level give 100 + 20 + 50 = 170.
    /// </summary>
    public int GetOptionIncreasedRoughValue(int socket, int optionIndex, int totalLevel, bool includeLevel)
    {
        // An unknown option index throws here, so check it first, as AddStats does.
        var (option, (plain, step)) = (OptionDataDictionary[optionIndex], GetOptionIncreaseCount(socket, totalLevel, includeLevel));
        return option.Value + option.IncValue * plain + option.IncValueBonus * step;
    }

    /// <summary>Adds what an item's polishing gives.</summary>
    /// <param name="options">The option in each socket; 0 while it is closed.</param>
    public void AddStats(StatusCollection status, int totalLevel, uint[] options)
    {
        // The position in the array is the socket number, so the array must not hold an option
        // beyond the third place.
        for (var socket = 0; socket < options.Length; socket++)
        {
            // An option without a row is skipped, which is how a closed socket adds nothing.
            if (OptionDataDictionary.TryGetValue((int)options[socket], out var option))
                status.AddRoughValues((option.RefStatusIndex, GetOptionIncreasedRoughValue(socket, option.Index, totalLevel, includeLevel: false)));
        }
    }

    /// <summary>The last level before a material is needed, or the socket is full.</summary>
    public ItemPolishLevelData GetCurrentStepMaxLevelData(int currentTotalLevel)
    {
        // The level must lie in a socket's span. Otherwise the socket is -1, and reading the array
        // throws.
        var last = Sockets[GetWorkingOptionIndex(currentTotalLevel)].Max;
        for (var level = currentTotalLevel; level <= last; level++)
        {
            // Goes back one level from the one that needs a material, but not below the start. If
            // level 15 needs one, a start at 12 gives 14, and a start at 15 gives 15 itself.
            if (LevelDataDictionary[level].NeedsMaterial)
                return LevelDataDictionary[Math.Max(level - 1, currentTotalLevel)];
        }
        // No material is needed from here to the end of the socket, so its last level is the
        // limit.
        return LevelDataDictionary[last];
    }

    /// <summary>
    /// Null when the item's polish level has no row, or when the material index found there has
    /// none.
    /// </summary>
    public ItemPolishMaterialData? GetUpgradeMaterialData(GrowthItem item) => LevelDataDictionary.TryGetValue(item.PolishLevel, out var row)
        ? MaterialFor(item, row.MaterialIndexWeapon, row.MaterialIndexArmor, row.MaterialIndexAcc)
        : null;

    /// <summary>
    /// Follows the same path as GetUpgradeMaterialData, but reads the price of changing an option
    /// from its own table.
    /// </summary>
    public ItemPolishMaterialData? GetOptionChangeMaterialData(GrowthItem item) => OptionChangeDataDictionary.TryGetValue(item.PolishLevel, out var row)
        ? MaterialFor(item, row.MaterialIndexWeapon, row.MaterialIndexArmor, row.MaterialIndexAcc)
        : null;

    /// <summary>
    /// Subtracting WEAPON turns the kind of equipment into a position from 0. The arguments must
    /// therefore stay in the order of the enum, with weapon first. An index without a material row
    /// gives null.
    /// </summary>
    private ItemPolishMaterialData? MaterialFor(GrowthItem item, int weapon, int armor, int accessory) => MaterialDataDictionary.GetValueOrDefault(
        NumberedColumns.Pick(item.SubType.ToItemPolishMaterialType() - E_ITEM_POLISH_MATERIAL_TYPE.WEAPON, weapon, armor, accessory));
}
