using StatusTypes = StatusData.StatusTypes;

/// <summary>An item that counts towards a stat sum.</summary>
/// <param name="RandomOptions">The options that were rolled on it.</param>
public readonly record struct WornItem(ItemRawData Item, int Level = 1, uint[]? RandomOptions = null, int EnchantLevel = 0, int OverLevel = 0, bool IsInEthosWeapon = false);

/// <summary>
/// The stat sum over plain rows, for the server. It touches no loaded table, so any thread may use it; every step is the
/// one that <see cref="CharacterObjectData.CalcStatus"/> takes, so both come to the same numbers.
/// </summary>
public sealed class StatusRules(List<StatusData> definitions, List<ItemOptionData> options)
{
    private readonly Dictionary<int, ItemOptionData> m_Options = options.ToDictionary(option => option.Index);

    public MagicEnchantDataTable Enchants { private get; init; } = new() { List = [] };
    public Dictionary<int, ItemOverLevelFactorData> OverLevelFactors { private get; init; } = [];
    public Dictionary<(int Option, int Level), SoulItemEnchantOptionData> SoulEnchants { private get; init; } = [];
    public PetDataTable PetLevels { private get; init; } = PetDataTable.Of([]);

    /// <param name="extra">Further amounts in display units, such as those of states.</param>
    /// <param name="skillDrps">The summed damage per second of the skills in the slots.</param>
    /// <param name="sphereRatios">What the soul spheres add to the soul weapon and the soul armour.</param>
    public StatusList Sum(
        CharacterStatusData level, IEnumerable<WornItem> worn, IEnumerable<(StatusTypes Type, float Amount)>? extra = null, float skillDrps = 0, float[]? sphereRatios = null)
    {
        var status = Defaults();
        status.SetBaseStatus(level);

        var gear = new StatusCollection();
        foreach (var item in worn)
        {
            if (item.Item.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP)
                AddSoulOptions(gear, item, sphereRatios?.ElementAtOrDefault((int)ItemDataTable.SubTypeToSoulItemSlotIndex(item.Item.SubType)) ?? 0);
            else
                AddOptions(gear, item);
        }
        status.AddItemRange(gear);

        foreach (var (type, amount) in extra ?? [])
            status[type]?.AddValue(amount);
        return ToStatusList(status, skillDrps);
    }

    /// <summary>Adds the two ratings to amounts in type order.</summary>
    public StatusList ToStatusList(float[] stats, float skillDrps = 0)
    {
        var status = Defaults();
        status.SetValues(stats);
        return ToStatusList(status, skillDrps);
    }

    private StatusCollection Defaults()
    {
        var status = new StatusCollection();
        status.AddItemRange(definitions);
        return status;
    }

    private void AddOptions(StatusCollection status, WornItem worn)
    {
        var enchant = Enchants.GetData(worn.Item.SubType, worn.EnchantLevel)?.enchant_state_ratio ?? 0;
        var fullLevel = worn.Item.Type switch
        {
            E_ITEM_TYPE.SOULSTONE => ItemDataTable.SoulStoneMaxLevel,
            E_ITEM_TYPE.PET => PetLevels.GetMaxLevel(worn.Item.grade),
            _ => ItemOptionData.EquipmentMaxLevel,
        };
        var factors = worn.OverLevel > 0 ? OverLevelFactors.GetValueOrDefault(worn.Item.Index) : null;
        for (var position = 0; position < ItemDataBlock.Handle.OptionCount; position++)
            Add(worn.Item.OptionIndex(position), factors?.ExtraShare(position, isRandomOption: false) ?? 0, position < StatusDataTable.EnchantedOptions ? enchant : 0);
        foreach (var (position, option) in (worn.RandomOptions ?? []).Index())
            Add((int)option, factors?.ExtraShare(position, isRandomOption: true) ?? 0, 0);

        void Add(int index, float overLevelFactor, float enchantRatio)
        {
            if (!m_Options.TryGetValue(index, out var option))
                return;

            var stat = new StatusObjectData(definitions[option.StatusIndex - 1], option.GetRoughValue(worn.Item.grade, worn.Level, fullLevel, overLevelFactor: overLevelFactor));
            stat.AddEnchantValue(enchantRatio * stat.Value_Total);
            if (worn.IsInEthosWeapon)
                stat.Value_Total *= stat.Data.EthosShare;
            status.AddItem(stat);
        }
    }

    /// <summary>A soul item has no levels: its options stand at the top of their range.</summary>
    private void AddSoulOptions(StatusCollection status, WornItem worn, float sphereRatio)
    {
        var indices = Enumerable.Range(0, ItemDataBlock.Handle.OptionCount).Select(worn.Item.OptionIndex).Concat((worn.RandomOptions ?? []).Select(index => (int)index));
        foreach (var option in indices.Select(m_Options.GetValueOrDefault).OfType<ItemOptionData>())
        {
            option.GetMinMaxByGrade(worn.Item.grade, out _, out var amount);
            var stat = new StatusObjectData(definitions[option.StatusIndex - 1]);
            stat.SetRoughValue(amount, restrictToMax: false);
            if (SoulEnchants.TryGetValue((option.Index, worn.EnchantLevel), out var growth))
                stat.AddEnchantValue(definitions[growth.StatusIndex - 1].FromRough(growth.StatusValue));
            stat.Amplify(sphereRatio);
            status.AddItem(stat);
        }
    }

    private StatusList ToStatusList(StatusCollection status, float skillDrps) => new()
    {
        statArr = [.. status.List.Select(stat => stat.Value_Total)],
        totalAttackPoint = status.GetRating(definitions, StatusData.CountsAsAttack, skillDrps),
        totalDefencePoint = status.GetRating(definitions, StatusData.CountsAsDefence),
    };
}
