using StatusTypes = StatusData.StatusTypes;

/// <summary>An item that counts towards a stat sum.</summary>
/// <param name="RandomOptions">The options that were rolled on it.</param>
public readonly record struct WornItem(ItemRawData Item, int Level = 1, uint[]? RandomOptions = null);

/// <summary>
/// The stat sum over plain rows, for the server. It touches no loaded table, so any thread may use it; every step is the
/// one that <see cref="CharacterObjectData.CalcStatus"/> takes, so both come to the same numbers.
/// </summary>
public sealed class StatusRules(List<StatusData> definitions, List<ItemOptionData> options)
{
    private readonly Dictionary<int, ItemOptionData> m_Options = options.ToDictionary(option => option.Index);

    /// <param name="extra">Further amounts in display units, such as those of states.</param>
    /// <param name="skillDrps">The summed damage per second of the skills in the slots.</param>
    public StatusList Sum(CharacterStatusData level, IEnumerable<WornItem> worn, IEnumerable<(StatusTypes Type, float Amount)>? extra = null, float skillDrps = 0)
    {
        var status = Defaults();
        status.SetBaseStatus(level);

        var gear = new StatusCollection();
        foreach (var item in worn)
            AddOptions(gear, item);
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
        var fixedOptions = Enumerable.Range(0, ItemDataBlock.Handle.OptionCount).Select(worn.Item.OptionIndex);
        foreach (var index in fixedOptions.Concat((worn.RandomOptions ?? []).Select(option => (int)option)))
        {
            if (m_Options.TryGetValue(index, out var option))
                status.AddItem(new(definitions[option.StatusIndex - 1], option.GetRoughValue(worn.Item.grade, worn.Level)));
        }
    }

    private StatusList ToStatusList(StatusCollection status, float skillDrps) => new()
    {
        statArr = [.. status.List.Select(stat => stat.Value_Total)],
        totalAttackPoint = status.GetRating(definitions, StatusData.CountsAsAttack, skillDrps),
        totalDefencePoint = status.GetRating(definitions, StatusData.CountsAsDefence),
    };
}
