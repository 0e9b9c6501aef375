using Engine;
using Row = UI_PetGrowUpStatsCompareView.ScrollViewSlotData;

/// <summary>The stats of a pet beside what they will be: at another level, of another grade, or with another piece of equipment.</summary>
public sealed class UI_PetGrowUpStatsCompareView : BComponent
{
    public UI_ScrollViewTemplate m_ScrollView;

    public void SetPets(InvenItemClient pet, InvenItemClient grown) => Show(StatsOf(pet), StatsOf(grown));

    public void SetPetAndTargetPetEquipItem(InvenItemClient pet, InvenItemClient equipItem)
    {
        var (before, after) = (StatsOf(pet), StatsOf(pet));
        PetManager.instance.AddCalcPetEquipStatusAll(before, pet.serial, null);
        PetManager.instance.AddCalcPetEquipStatusAll(after, pet.serial, equipItem);
        Show(before, after, onlyChanges: true);
    }

    private static StatusCollection StatsOf(InvenItemClient pet)
    {
        var stats = new StatusCollection();
        StatusDataTable.AddStats(stats, pet);
        return stats;
    }

    private void Show(StatusCollection before, StatusCollection after, bool onlyChanges = false) => m_ScrollView.SetData(after.List.Concat(before.List)
        .Select(static stat => stat.Data).Distinct().OrderBy(static stat => stat.StatusIndex)
        .Select(stat => new Row(stat, before.GetValue((StatusData.StatusTypes)stat.StatusIndex), after.GetValue((StatusData.StatusTypes)stat.StatusIndex)))
        .Where(row => row is not { Before: <= 0, After: <= 0 } && !(onlyChanges && row.Before == row.After)));

    public sealed record ScrollViewSlotData(StatusData Stat, float Before, float After);
}

public sealed class UI_PetGrowUpStatsCompareScrollViewSlot : ScrollViewSlot
{
    private static readonly Color RiseColor = Color.FromRgb(0x02EACD), FallColor = Color.FromRgb(0xD72929);

    public Label m_NameText, m_StatText, m_DifferenceText;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not Row row)
            return;

        var change = row.After - row.Before;
        (m_NameText.Text, m_StatText.Text) = (row.Stat.Name, Amount(row.After));
        ItemLooks.SetText(
            m_DifferenceText, change == 0 ? "-" : $"{(change > 0 ? '▲' : '▼')} {Amount(MathF.Abs(change))}", change > 0 ? RiseColor : change < 0 ? FallColor : Color.White);

        string Amount(float value) => StatusObjectData.GetDisplayString(row.Stat, value, 0, skipDemicalPoint: true);
    }
}
