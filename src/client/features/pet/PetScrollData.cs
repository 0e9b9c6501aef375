/// <summary>A row of a pet's stats: a title, or a stat with the range of its values.</summary>
public sealed class PetScrollData
{
    public PetScrollData(StatusObjectData stat) => StatusObjectData = MinStatusObjectData = MaxStatusObjectData = stat;

    public PetScrollData(string? title) => RandomStatusTitle = title ?? "";

    public StatusObjectData? StatusObjectData { get; }
    public StatusObjectData? MinStatusObjectData { get; private set; }
    public StatusObjectData? MaxStatusObjectData { get; private set; }

    /// <summary>Not empty for a title.</summary>
    public string RandomStatusTitle { get; } = "";

    /// <summary>What all pets of a kind give at a level, and below it what each may be born with.</summary>
    public static List<PetScrollData> RowsOf(ItemDataBlock.Handle item, int level)
    {
        List<PetScrollData> rows = [];
        var pet = InvenItemClient.Create(item, level)!;

        // The second group keeps its places: an amount goes by the place of its option.
        int[][] groups = [[item.OptionIndex1, item.OptionIndex2], [0, 0, item.OptionIndex3, item.OptionIndex4, item.OptionIndex5, item.OptionIndex6]];
        foreach (var (group, options) in groups.Index())
        {
            var stats = StatusDataTable.instance.GetStatus(pet, [.. options.Select(static option => (uint)option)], withEnchant: true);
            if (stats.Count > 0)
                rows.Add(new(TextEnum.UI_PET_Info_29.Text(group + 1)));
            rows.AddRange(stats.Where(static stat => stat.Value_Total > 0).Select(static stat => new PetScrollData(stat)));
        }
        for (var slot = 0; slot < ItemDataBlock.Handle.OptionCount; slot++)
        {
            var stats = from row in ItemOptionRandomDataTable.instance.Get(item.ref_option_random_index(slot))
                        let option = ItemOptionDataTable.instance.GetItemFromPool(row.option_index)
                        where option is not null
                        let stat = StatusDataTable.OptionOf(new(pet), ItemOptionKind.Rolled, slot, option)
                        where stat.Value_Total > 0
                        select stat;
            foreach (var (i, stat) in stats.Index())
            {
                if (i == 0)
                    rows.Add(new(TextEnum.UI_PET_Info_8.Text(slot + 1)));
                if (!rows.Exists(row => row.CheckStatusObjectData(stat)))
                    rows.Add(new(stat));
            }
        }
        return rows;
    }

    /// <summary>Widens the range if the value is of the row's stat; false if not.</summary>
    public bool CheckStatusObjectData(StatusObjectData? newStat)
    {
        if (newStat is null || newStat.Index != StatusObjectData?.Index)
            return false;

        if (newStat.Value_Total < MinStatusObjectData!.Value_Total)
            MinStatusObjectData = newStat;
        if (newStat.Value_Total > MaxStatusObjectData!.Value_Total)
            MaxStatusObjectData = newStat;
        return true;
    }
}
