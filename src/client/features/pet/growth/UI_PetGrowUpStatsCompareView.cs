using Engine;
using Row = UI_PetGrowUpStatsCompareView.ScrollViewSlotData;

/// <summary>The stats of a pet beside what they will be: at another level, of another grade, or with another piece of equipment.</summary>
public sealed class UI_PetGrowUpStatsCompareView : BComponent
{
    private (int Serial, int Level, int Grade) m_OriginalPet;

    public UI_ScrollViewTemplate m_ScrollView;

    public void SetPetAndTargetLevel(InvenItemClient pet, int targetLevel)
    {
        var grown = InvenItemClient.Create(pet);
        grown.level = targetLevel;
        ShowGrowth(pet, grown);
    }

    /// <summary>A pet begins its new grade at level 1.</summary>
    public void SetPetAndTargetGrade(InvenItemClient pet, int targetGrade)
    {
        var table = PetDataTable.instance;
        var attribute = table.GetPetInfoData(pet)?.AttributeOptionType;
        var next = PetSetDataTable.FindPet(pet.itemData.refSetItemIndex, other => other.grade == targetGrade && table.GetInfoData(other.Index)?.AttributeOptionType == attribute);
        if (InvenItemClient.Create(next, level: 1) is not { } risen)
        {
            m_ScrollView.SetData<Row>([]);
            return;
        }

        pet.options.CopyTo(risen.options);
        ShowGrowth(pet, risen);
    }

    /// <summary>The pet with this piece, beside the pet with what it wears in the same place. What it wears elsewhere is left out.</summary>
    public void SetPetAndTargetPetEquipItem(InvenItemClient pet, InvenItemClient equipItem)
    {
        var slot = ItemDataTable.SubTypeToPetEquipSlotIndex(equipItem.itemData.SubType);
        var worn = PetManager.instance.GetPetEquippedItem(pet.serial, slot);
        Show(AddGear(StatsOf(pet), worn), AddGear(StatsOf(pet), equipItem), given: AddGear(new(), equipItem));
        m_ScrollView.ScrollToTop();

        StatusCollection AddGear(StatusCollection stats, InvenItemClient? piece)
        {
            PetManager.instance.AddPetEquipStatus(stats, pet, piece);
            return stats;
        }
    }

    /// <summary>Options that are drawn only when the pet has risen.</summary>
    private static int CountNewOptions(InvenItemClient pet) => Enumerable.Range(0, ItemDataBlock.Handle.OptionCount).Count(slot =>
        pet.options[slot] == 0 && ItemOptionRandomDataTable.instance.Get(pet.itemData.ref_option_random_index(slot))
            .Exists(static row => ItemOptionDataTable.instance.GetItemFromPool(row.option_index) is not null));

    private static StatusCollection StatsOf(InvenItemClient item)
    {
        var stats = new StatusCollection();
        StatusDataTable.AddStats(stats, item);
        return stats;
    }

    /// <summary>The list stays where it was scrolled to while it is about the same pet.</summary>
    private void ShowGrowth(InvenItemClient pet, InvenItemClient grown)
    {
        Show(StatsOf(pet), StatsOf(grown), newOptions: grown.grade > pet.grade ? CountNewOptions(grown) : 0);
        if (m_OriginalPet != (pet.serial, pet.level, pet.grade))
            m_ScrollView.ScrollToTop();
        m_OriginalPet = (pet.serial, pet.level, pet.grade);
    }

    /// <param name="given">By a piece of equipment. Of the other stats only those are listed that change.</param>
    private void Show(StatusCollection before, StatusCollection after, StatusCollection? given = null, int newOptions = 0) => m_ScrollView.SetData(before.List.Concat(after.List)
        .Select(static stat => stat.Data).Distinct().OrderBy(stat => given is null ? 0 : stat.StatusIndex)
        .Select(stat => new Row(stat, before.GetValue((StatusData.StatusTypes)stat.StatusIndex), after.GetValue((StatusData.StatusTypes)stat.StatusIndex)))
        .Where(row => row is not { Before: <= 0, After: <= 0 } && (given is null || row.Before != row.After || given.GetValue((StatusData.StatusTypes)row.Stat!.StatusIndex) > 0))
        .Concat(Enumerable.Repeat(new Row(null, 0, 0), newOptions)));

    /// <param name="Stat">None for an option that nobody knows yet.</param>
    public sealed record ScrollViewSlotData(StatusData? Stat, float Before, float After);
}

public sealed class UI_PetGrowUpStatsCompareScrollViewSlot : ScrollViewSlot
{
    private static readonly Color RiseColor = Color.FromRgb(0x02EACD), FallColor = Color.FromRgb(0xD72929);

    public Label m_NameText, m_StatText, m_DifferenceText;
    public SceneObject m_NewRandomOptionInfoObject;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not Row row)
            return;

        m_NewRandomOptionInfoObject.Active = row.Stat is null;
        m_NameText.Owner.Active = m_StatText.Owner.Active = m_DifferenceText.Owner.Active = row.Stat is not null;
        if (row.Stat is not { } stat)
            return;

        var change = row.After - row.Before;
        (m_NameText.Text, m_StatText.Text) = (stat.Name, Amount(row.After));
        ItemLooks.SetText(
            m_DifferenceText, change == 0 ? "-" : $"{(change > 0 ? '▲' : '▼')} {Amount(MathF.Abs(change))}", change > 0 ? RiseColor : change < 0 ? FallColor : Color.White);

        string Amount(float value) => StatusObjectData.GetDisplayString(stat, value, 0, skipDemicalPoint: true);
    }
}
