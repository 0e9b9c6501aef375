/*
 * Collects foods for the chosen pet, previews the level, stats and price they lead to, and sends
 * them on submit. The list of foods is the state that all else follows from: Choose changes it and
 * redraws, and ShowPet recomputes the total experience, the cost and the gauge's target. EachFrame
 * then moves the gauge towards that target. Each chosen amount is also written to the item's
 * UseItemCount, so the two must be changed together.
 */
using Engine;

/// <summary>Feeds a pet. The player chooses foods one after the other, and sees how far they bring it.</summary>
public sealed class UI_PetGrowUpLevelUp : UI_PetGrowUpBase
{
    private const int MostSweeps = 8;
    private const float SweepSeconds = 0.1f;

    /// <summary>In the order in which they were chosen.</summary>
    private readonly List<(int Serial, int Quantity)> m_SelectedMaterials = [];

    // What the gauge shows, in levels: 3.5 is half of the way from level 3 to 4.
    private float m_ShownLevel, m_TargetLevel, m_LevelsPerSecond;
    /// <summary>
    /// Serial of the pet drawn last; when it differs, the gauge starts anew instead of sweeping
    /// from another pet's level.
    /// </summary>
    private int m_ShownPet;

    public UI_Gauge m_GaugeInfoExp;
    public Label m_TextInfoLevel;
    public UI_PetGrowUpStatsCompareView m_StatsCompareView;

    private static ItemGrowInfo_PetLevelup GrowInfo => (ItemGrowInfo_PetLevelup)UserDataStorage.GetItemGrowInfo(ItemGrowTypes.PetLevelup)!;
    private static PetDataTable Table => PetDataTable.instance;

    /// <summary>
    /// Looked up anew each time it is enumerated, so it follows the list; foods without a cost row
    /// are left out.
    /// </summary>
    private IEnumerable<(PetLevelUpCostData Cost, int Quantity)> Foods =>
        m_SelectedMaterials.Select(static food => (Table.GetPetLevelUpCostData(Store.GetInvenItemClient(food.Serial))!, food.Quantity)).Where(static food => food.Item1 is not null);

    public override TextEnum NoPetGuide => TextEnum.PetNoneToLevelUp;

    /// <summary>
    /// The shared grow info judges an item against its part type and main item, so both are set
    /// before each question.
    /// </summary>
    public override bool IsListed(InvenItemClient item)
    {
        (GrowInfo.ItemPartType, GrowInfo.MainItem) = (item.sort_type, SelectedPet);
        return GrowInfo.IsVisible_In_Inventory(item);
    }

    /// <summary>Not when it is full grown.</summary>
    public static bool CanEat(InvenItemClient pet) => GrowInfo.CanLevelUpPet(pet);

    public override void OnSelectedPet()
    {
        // Cleared before anything else, since the foods were measured against the pet chosen
        // before.
        ClearSelectMaterials();
        if (SelectedPet is { } pet && CanEat(pet))
            Window.SelectTab(ePetTab.eMaterial);
    }

    /// <summary>Asks how much of it. What was chosen of it before is taken back, and stays so unless the player confirms.</summary>
    public override void OnSelectedMaterial(InvenItemClient material)
    {
        if (SelectedPet is not { } pet || !CanEat(pet))
        {
            UI_BMessageLine.Show((SelectedPet is null ? TextEnum.UI_PET_21 : TextEnum.UI_PET_Info_30).Text());
            return;
        }

        if (!Eats(pet, material))
            return;

        // Read before the next line removes the entry. Find gives a quantity of 0 when there is
        // none, which is passed on as -1.
        var chosen = m_SelectedMaterials.Find(food => food.Serial == material.serial).Quantity;
        Choose(material, 0);
        // Counted after the removal, so this food's former amount does not take up room.
        if (CalculateAddableMaterialCount(pet, material) is > 0 and var most)
            UI_UseItemAmountManualPopup.TryManuallyUseItem(material, TextEnum.UI_PET_7.Text(), most, chosen > 0 ? chosen : -1, Choose, static _ => { });
        else
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_EquipDevelopment_Base_02);
    }

    public override void OnPetGrown() => ClearSelectMaterials();

    protected override void WhenEnabled() => m_ShownPet = 0;

    protected override void WhenDisabled() => ClearSelectMaterials();

    protected override void EachFrame()
    {
        // Exact comparison works because Min and Max end on the target itself, never beyond it.
        if (m_ShownLevel != m_TargetLevel)
            ShowLevel(m_ShownLevel < m_TargetLevel ? MathF.Min(m_TargetLevel, m_ShownLevel + m_LevelsPerSecond * Clock.Delta)
                : MathF.Max(m_TargetLevel, m_ShownLevel - m_LevelsPerSecond * Clock.Delta));
    }

    protected override void ShowPet(InvenItemClient pet)
    {
        // Foods no longer in the inventory are dropped first, or the sums below would look up
        // missing items.
        m_SelectedMaterials.RemoveAll(static food => Store.GetInvenItemClient(food.Serial) is null);
        var top = Table.GetMaxLevel(pet.grade);
        var (level, exp) = Table.GetGrowth(pet.grade, pet.exp + Foods.Sum(static food => (long)food.Cost.Exp * food.Quantity));
        m_TextInfoLevel.Text = TextEnum.PetLevelOfMax.Text(level, $"<color=#FFC341>{top}</color>");
        // ExpAccum is the total at which the level ends and ExpUp its length: at level 3 with 500,
        // 200 and 400 experience, 4 - 100 / 200 = 3.5. At the top there is no part level, so the
        // target is the whole number.
        m_TargetLevel = level == top || Table.GetLevelData(level, pet.grade) is not { } row ? top : level + 1 - (float)(row.ExpAccum - exp) / row.ExpUp;
        // Over many levels the gauge goes round a few times only.
        var distance = m_TargetLevel - m_ShownLevel;
        // Another pet starts at its whole level and fills up from there. Otherwise a long way is
        // cut by whole levels, so the gauge does not jump: from 2.25 to 22.5 is 20.25, 12 are
        // skipped, and 8.25 remain from 14.25.
        if (m_ShownPet != pet.serial)
            ShowLevel(MathF.Floor(m_TargetLevel));
        else if (MathF.Abs(distance) > MostSweeps + 1)
            m_ShownLevel += MathF.CopySign(MathF.Truncate(MathF.Abs(distance)) - MostSweeps, distance);
        m_ShownPet = pet.serial;
        distance = MathF.Abs(m_TargetLevel - m_ShownLevel);
        // The sweep takes 0.1 * (1 + distance) seconds: 0.15 for half a level, 0.925 for 8.25.
        // Distance is measured again above because the shown level may just have moved.
        m_LevelsPerSecond = distance / (SweepSeconds * (1 + distance));

        m_StatsCompareView.SetPetAndTargetLevel(pet, level);
        ShowCost(Foods.Sum(static food => (long)food.Cost.Coin * food.Quantity), m_SelectedMaterials.Count > 0);
    }

    protected override void Submit(InvenItemClient pet)
    {
        ItemSnStackCount[] foods = [.. m_SelectedMaterials.Select(static food => new ItemSnStackCount { itemSerial = food.Serial, stackCount = (ushort)food.Quantity })];
        if (foods.Length > 0)
            PacketFlow_Item.CS_PetGrowLv(pet.serial, foods);
    }

    private static bool Eats(InvenItemClient pet, InvenItemClient food)
    {
        // Only there because the check demands a ref argument; its value is not used.
        InvenItemClient? other = null;
        return GrowInfo.CheckLevelUpItem(pet, food, ref other);
    }

    /// <summary>As much as the pet still grows by, beside all else that is chosen; the last piece may be more than it needs.</summary>
    private int CalculateAddableMaterialCount(InvenItemClient pet, InvenItemClient material)
    {
        // Also keeps the division below from meeting a zero.
        if (Table.GetPetLevelUpCostData(material) is not { Exp: > 0 } cost)
            return 0;

        // The total at the end of the level before the top is what a full-grown pet needs; the
        // pet's own experience and the other foods are taken off it.
        var room = (Table.GetLevelData(Table.GetMaxLevel(pet.grade) - 1, pet.grade)?.ExpAccum ?? 0) - pet.exp - Foods.Sum(static food => (long)food.Cost.Exp * food.Quantity);
        // Rounds up: room for 250 with 100 apiece gives 3. Without room the result is not
        // positive, and the caller shows a message instead.
        return (int)Math.Min((room + cost.Exp - 1) / cost.Exp, material.stack_count);
    }

    private void Choose(InvenItemClient material, int amount)
    {
        // Removing first keeps one entry for each serial; an amount of 0 thus only takes the food
        // back.
        m_SelectedMaterials.RemoveAll(food => food.Serial == material.serial);
        material.UseItemCount = amount;
        if (amount > 0)
            m_SelectedMaterials.Add((material.serial, amount));
        Window.ShowItems();
        UpdateView();
    }

    private void ClearSelectMaterials()
    {
        // The list is the only record of which items carry a count, so they are reset before it is
        // emptied. Nothing is redrawn here.
        foreach (var (serial, _) in m_SelectedMaterials)
        {
            if (Store.GetInvenItemClient(serial) is { } material)
                material.UseItemCount = 0;
        }
        m_SelectedMaterials.Clear();
    }

    private void ShowLevel(float level)
    {
        m_ShownLevel = level;
        // A full-grown pet sits on a whole level, whose remainder of 0 would show an empty gauge,
        // so it is set to 100; level 3.5 gives 50.
        var isFull = Window.ShownPet is { } pet && level >= Table.GetMaxLevel(pet.grade);
        (m_GaugeInfoExp.MaxValue, m_GaugeInfoExp.CurValue) = (100, isFull ? 100 : level % 1 * 100);
    }
}
