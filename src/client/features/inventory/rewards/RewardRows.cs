/// <summary>One of the things that a package gives. It may be for one class, or for the time of a season event, only.</summary>
[Table("TBL_REWARD_PACKAGE", CSVOnly = true)]
public sealed class RewardPackageData
{
    /// <summary>
    /// The package's number. The rows of one package share it, so it is not marked as a primary
    /// key, unlike the Index of RewardCharacterItemData.
    /// </summary>
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("RewardType")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("RewardAmount")] public int RewardAmount { get; set; }
    /// <summary>
    /// Has a meaning only together with RewardType, which decides what it refers to: the same
    /// number can be an item in one row and a package in another.
    /// </summary>
    [CSVFieldInfo("RewardRefIndex")] public int RewardRefIndex { get; set; }
    /// <summary>
    /// The class that the row is for, by character index, where the row is limited to one.
    /// </summary>
    [CSVFieldInfo("AllowCharIndex")] public int AllowCharIndex { get; set; }
    [CSVFieldInfo("IsDecided")] public int IsDecided { get; set; }
    [CSVFieldInfo("IsUnique")] public bool IsUnique { get; set; }
    [CSVFieldInfo("SeasonEventIndex")] public int SeasonEventIndex { get; set; }
}

/// <summary>One outcome of a random group.</summary>
[Table("TBL_REWARD_RANDOM", CSVOnly = true)]
public sealed class RewardRandomData
{
    /// <summary>
    /// The group's number, shared by all its outcomes; a row has no key of its own.
    /// </summary>
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("RewardType")] public E_REWARD_TYPE RewardType { get; set; }
    /// <summary>
    /// Read together with RewardType, as in a package row.
    /// </summary>
    [CSVFieldInfo("RewardRefIndex")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("RewardAmount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("IsUnique")] public bool IsUnique { get; set; }

    /// <summary>Its chance against the other rows of the group. Only the server reads it.</summary>
    [CSVFieldInfo("Weight")] public int Weight { get; set; } = 1;

    /// <summary>The same in a product whose chances an event raises; 0 where it raises nothing.</summary>
    [CSVFieldInfo("EventWeight")] public int EventWeight { get; set; }

    /// <summary>
    /// Gives a weight and not a percentage, so it means something only against the sum of its
    /// group. With Weight 10 and EventWeight 25 it gives 25 when raised and 10 when not; with
    /// EventWeight 0 it gives 10 either way, so a row without an event value keeps its normal
    /// chance and doesn't drop out.
    /// </summary>
    public int Chance(bool isRaised) => isRaised && EventWeight > 0 ? EventWeight : Weight;
}

/// <summary>One of the random groups of a set, each of which is drawn from.</summary>
[Table("TBL_REWARD_RANDOM_SET", CSVOnly = true)]
public sealed class RewardRandomSetData
{
    /// <summary>
    /// The set's number, repeated on a row for each group that belongs to it.
    /// </summary>
    [CSVFieldInfo("Index")] public int Index { get; set; }
    /// <summary>
    /// The Index that the rows of one group share in RewardRandomData.
    /// </summary>
    [CSVFieldInfo("RandomIndex")] public int RandomIndex { get; set; }
}

/// <summary>What is shown in place of the contents of a package.</summary>
[Table("TBL_REWARD_PACKAGE_SHOW")]
public sealed class RewardPackageShowData
{
    [CSVFieldInfo("Index")] public int Index { get; set; }
    /// <summary>
    /// Localized when the table is read, and empty instead of null until then.
    /// </summary>
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("IconName", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("Grade")] public int Grade { get; set; }
    [CSVFieldInfo("RewardRandom")] public int RewardRandom { get; set; }
    [CSVFieldInfo("IsActive")] public int IsActive { get; set; }
    [CSVFieldInfo("SeasonEventIndex")] public int SeasonEventIndex { get; set; }
    [CSVFieldInfo("SortingOrder")] public int SortingOrder { get; set; }
}

/// <summary>An item for each class.</summary>
[Table("TBL_REWARD_CHARACTER_ITEM")]
public sealed class RewardCharacterItemData
{
    /// <summary>
    /// Primary key: one row holds the whole choice, with a column for each class, where the other
    /// reward tables here spread a choice over several rows.
    /// </summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// From here to Assassin, each column holds a key of ItemRawData. A new class needs its
    /// property here, a member in ItemIndexTypes and a place in the argument list of GetItemIndex
    /// below.
    /// </summary>
    [CSVFieldInfo("Warrior", FKPath = typeof(ItemRawData))] public int Warrior { get; set; }
    [CSVFieldInfo("Warlord", FKPath = typeof(ItemRawData))] public int Warlord { get; set; }
    [CSVFieldInfo("Berserker", FKPath = typeof(ItemRawData))] public int Berserker { get; set; }
    [CSVFieldInfo("Archer", FKPath = typeof(ItemRawData))] public int Archer { get; set; }
    [CSVFieldInfo("Oracle", FKPath = typeof(ItemRawData))] public int Oracle { get; set; }
    [CSVFieldInfo("Huntress", FKPath = typeof(ItemRawData))] public int Huntress { get; set; }
    [CSVFieldInfo("Mage", FKPath = typeof(ItemRawData))] public int Mage { get; set; }
    [CSVFieldInfo("Wizard", FKPath = typeof(ItemRawData))] public int Wizard { get; set; }
    [CSVFieldInfo("Witch", FKPath = typeof(ItemRawData))] public int Witch { get; set; }
    [CSVFieldInfo("Guardian", FKPath = typeof(ItemRawData))] public int Guardian { get; set; }
    [CSVFieldInfo("Saviour", FKPath = typeof(ItemRawData))] public int Saviour { get; set; }
    [CSVFieldInfo("Protector", FKPath = typeof(ItemRawData))] public int Protector { get; set; }
    [CSVFieldInfo("Titan", FKPath = typeof(ItemRawData))] public int Titan { get; set; }
    [CSVFieldInfo("Sentinel", FKPath = typeof(ItemRawData))] public int Sentinel { get; set; }
    [CSVFieldInfo("Beast", FKPath = typeof(ItemRawData))] public int Beast { get; set; }
    [CSVFieldInfo("Blader", FKPath = typeof(ItemRawData))] public int Blader { get; set; }
    [CSVFieldInfo("Tempest", FKPath = typeof(ItemRawData))] public int Tempest { get; set; }
    [CSVFieldInfo("Assassin", FKPath = typeof(ItemRawData))] public int Assassin { get; set; }

    /// <exception cref="DataNotFoundException">The class has no column.</exception>
    public int GetItemIndex(int characterIndex) =>
        RewardCharacterItemDataBlock.GetItemIndexTypeByCharacterIndex(characterIndex) is not RewardCharacterItemDataBlock.ItemIndexTypes.None and var column
            ? GetItemIndex(column)
            : throw new DataNotFoundException(typeof(RewardCharacterItemData), $"{characterIndex}");

    /// <summary>
    /// The enum value less one is the position handed to Pick, so the 18 columns use 0 to 17. The
    /// arguments must keep the order of ItemIndexTypes: two that are swapped would give each class
    /// the other's item, with no error. None is not checked here, as it is in the overload that
    /// takes a character index, so callers must pass a real column.
    /// </summary>
    public int GetItemIndex(RewardCharacterItemDataBlock.ItemIndexTypes column) => NumberedColumns.Pick((int)column - 1,
        Warrior, Warlord, Berserker, Archer, Oracle, Huntress, Mage, Wizard, Witch,
        Guardian, Saviour, Protector, Titan, Sentinel, Beast, Blader, Tempest, Assassin);
}
