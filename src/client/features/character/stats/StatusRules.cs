/// <summary>What decides how much an item gives. The client makes it from its own item, the server from a record and its row.</summary>
public readonly record struct WornItem
{
    private readonly ItemRawData? m_row;
    private readonly ItemDataBlock.Handle m_handle;

    public WornItem(InvenItem record, ItemRawData row)
    {
        (m_row, Index, Type, SubType, Grade) = (row, row.Index, row.Type, row.SubType, row.grade);
        (Level, OverLevel, EnchantLevel) = (record.nLv, record.byOverLv, record.magicEnchantLv);
        (RolledOptions, OpenedOptions) = (record.pOptionIndex ?? [], record.lvOptionIndex ?? []);
    }

    public WornItem(InvenItemClient item)
    {
        var row = m_handle = item.itemData;
        (Index, Type, SubType, Grade) = (row.Index, row.Type, row.SubType, row.grade);
        (Level, OverLevel, EnchantLevel) = (item.level, item.over_level, item.enchant_level);
        (RolledOptions, OpenedOptions) = (item.options, item.level_OpenOptions);
    }

    public int Index { get; }
    public E_ITEM_TYPE Type { get; }
    public E_ITEM_SUB_TYPE SubType { get; }
    public int Grade { get; }
    public int Level { get; init; }
    public int OverLevel { get; init; }
    public int EnchantLevel { get; init; }
    public uint[] RolledOptions { get; }
    public uint[] OpenedOptions { get; }

    /// <summary>A wing grows with its wearer.</summary>
    public int WearerLevel { get; init; }

    /// <summary>What the soul sphere of its side adds to a soul item.</summary>
    public float SphereRatio { get; init; }

    /// <summary>A weapon in a socket counts in part.</summary>
    public bool IsInEthosWeapon { get; init; }

    public int OwnOption(int position) => m_row?.OptionIndex(position) ?? m_handle.OptionIndex(position);
}

/// <summary>Where an item has an option from: its own, rolled when it was found, or opened by a level.</summary>
public enum ItemOptionKind
{
    Own,
    Rolled,
    Opened,
}

/// <summary>What an option of an item gives in display units. Screens show the other two parts of the total apart.</summary>
public readonly record struct OptionAmount(float Total, float ByWearerLevel, float BySphere);

/// <summary>
/// How much items add to a character's stats, for the client's sum as for the server's. Each side gives its own tables, as
/// both may run in one process.
/// </summary>
public sealed class StatusRules
{
    /// <summary>Enchanting raises an item's first options only.</summary>
    private const int EnchantedOptions = 2;

    /// <summary>The client's.</summary>
    public static StatusRules instance => field ??= new()
    {
        Stats = StatusDataTable.instance,
        Options = ItemOptionDataTable.instance,
        OptionGroups = ItemOptionRandomDataTable.instance,
        OpenLevels = ItemOptionOpenDataTable.instance,
        WearerGrowth = ItemOptionCharacterDataTable.instance,
        OverLevelFactors = ItemOverLevelFactorDataTable.instance,
        Enchants = MagicEnchantDataTable.instance,
        SoulEnchants = SoulItemEnchantOptionDataTable.instance,
        Pets = PetDataTable.instance,
    };

    public required StatusDataTable Stats { private get; init; }
    public required ItemOptionDataTable Options { private get; init; }
    public required ItemOptionRandomDataTable OptionGroups { private get; init; }
    public required ItemOptionOpenDataTable OpenLevels { private get; init; }
    public required ItemOptionCharacterDataTable WearerGrowth { private get; init; }
    public required ItemOverLevelFactorDataTable OverLevelFactors { private get; init; }
    public required MagicEnchantDataTable Enchants { private get; init; }
    public required SoulItemEnchantOptionDataTable SoulEnchants { private get; init; }
    public required PetDataTable Pets { private get; init; }

    /// <summary>Adds the item's options.</summary>
    public void AddOptions(StatusCollection status, in WornItem item)
    {
        for (var position = 0; position < ItemDataBlock.Handle.OptionCount; position++)
            Add(status, item, ItemOptionKind.Own, position, item.OwnOption(position));
        for (var position = 0; position < item.RolledOptions.Length; position++)
            Add(status, item, ItemOptionKind.Rolled, position, (int)item.RolledOptions[position]);
        for (var position = 0; position < item.OpenedOptions.Length; position++)
            Add(status, item, ItemOptionKind.Opened, position, (int)item.OpenedOptions[position]);
    }

    public OptionAmount AmountOf(in WornItem item, ItemOptionKind kind, int position, ItemOptionData option, StatusData stat)
    {
        if (item.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP)
            return AmountOfSoulItem(item, option, stat);

        var amount = stat.FromRough(Math.Min(GrownAmount(item, kind, position, option), stat.MaxValue));
        if (kind == ItemOptionKind.Own && position < EnchantedOptions && item.EnchantLevel > 0 && Enchants.GetData(item.SubType, item.EnchantLevel) is { } enchant)
            amount += enchant.enchant_state_ratio * amount;
        if (item.IsInEthosWeapon && kind != ItemOptionKind.Opened)
            return new(amount * stat.EthosShare, 0, 0);

        var growth = item.SubType.IsWing() ? WearerGrowth.GetOptionCharacterData(item.Index, option.Index)?.GetAmount(stat, item.WearerLevel) ?? 0 : 0;
        return new(amount + growth, growth, 0);
    }

    /// <summary>A soul item has no levels: its options stand at the top of their range, and know no cap.</summary>
    private OptionAmount AmountOfSoulItem(in WornItem item, ItemOptionData option, StatusData stat)
    {
        option.GetMinMaxByGrade(item.Grade, out _, out var top);
        var amount = stat.FromRough(top) + SoulEnchants.GetData(option.Index, item.EnchantLevel).GrowStatusValue(Stats);
        return new(amount + amount * item.SphereRatio, 0, amount * item.SphereRatio);
    }

    private float GrownAmount(in WornItem item, ItemOptionKind kind, int position, ItemOptionData option)
    {
        var fullLevel = item.Type switch
        {
            E_ITEM_TYPE.SOULSTONE => ItemDataTable.SoulStoneMaxLevel,
            E_ITEM_TYPE.PET => Pets.GetMaxLevel(item.Grade),
            _ => ItemOptionData.EquipmentMaxLevel,
        };
        var openLevel = kind == ItemOptionKind.Opened ? OpenLevels.GetOptionOpenLevel(item.Index, OptionGroups.GetOptionRandomIndex(option.Index)) : 1;
        var overLevelFactor = item.OverLevel > 0 ? OverLevelFactors.Get(item.Index)?.ExtraShare(position, kind == ItemOptionKind.Rolled) ?? 0 : 0;
        return option.GetRoughValue(item.Grade, item.Level, fullLevel, openLevel, overLevelFactor);
    }

    private void Add(StatusCollection status, in WornItem item, ItemOptionKind kind, int position, int index)
    {
        if (Options.GetItemFromPool(index) is { } option && Stats.GetItemFromPool(option.StatusIndex) is { } stat)
            status.Add(stat, AmountOf(item, kind, position, option, stat).Total);
    }
}
