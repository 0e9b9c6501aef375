/*
 * Fills the panel of the selected slot with its present values beside those of the next level.
 * Everything hangs on the next level's data: when it is null, the lines get no second value, the
 * material list is emptied and the gold cost is left alone. UpdateSoulShpereDetailInfo writes the
 * texts, and UpdateButtonState picks the one button that fits the place, the slot and the
 * materials.
 */
using Engine;

// The selected slot: what its next level brings and takes, and the button in its states.
public sealed partial class UI_AwakenSoulAmplify
{
    public Label m_SlotNameText;
    public Label m_AmplifyNameText;
    public UI_SoulAmplifyChange m_SlotLevel, m_TotalLevel, m_SoulSphereAmplifyRatio, m_SoulSphereAmplifyStat;
    public UI_ScrollViewTemplate m_MaterialScroll;
    public SceneObject m_Grow, m_GrowLock, m_GrowMax, m_NPCButton, m_Lock;
    public SceneObject m_Price;
    public Label m_GrowCostText;
    public Label m_LockText;
    public Image m_AttentionTagImage;

    /// <summary>The option's value with what strengthening has added, amplified by the ratio.</summary>
    public static StatusObjectData GetAmplifyStatusData(InvenItemClient soulItem, ItemOptionData optionData, float amplifyRatio) =>
        StatusDataTable.OptionOf(new WornItem(soulItem) with { SphereRatio = amplifyRatio }, ItemOptionKind.Own, 0, optionData);

    /// <summary>
    /// A null second text marks the last level. Level 4 with a next one passes the texts for 4 and
    /// 5; without one, only that for 4.
    /// </summary>
    private static void ShowLevel(UI_SoulAmplifyChange line, int level, bool hasNext) =>
        line.Show(TextEnum.AWAKEN_SOUL_ITEM_MSG_26.Text(level), hasNext ? TextEnum.AWAKEN_SOUL_ITEM_MSG_26.Text(level + 1) : null);

    private void UpdateSoulShpereDetailInfo(CharacterObjectData character, SoulSphereSlotData slot, SoulSphereSlotEnchantData? next)
    {
        var (total, hasNext) = (Spheres.GetSoulSphereEnchantTotalLevel(Shown), next is not null);
        m_SlotNameText.Text = slot.SlotName;
        m_AmplifyNameText.Text = (Shown == E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON ? TextEnum.AWAKEN_SOUL_ITEM_MSG_61 : TextEnum.AWAKEN_SOUL_ITEM_MSG_62).Text();
        ShowLevel(m_SlotLevel, Spheres.GetSoulSphereEnchantSlotLevel(slot.SlotIndex), hasNext);
        ShowLevel(m_TotalLevel, total, hasNext);
        m_MaterialScroll.SetData(next?.GetMaterialItems(0) ?? []);

        // The ratio belongs to the sphere's total level, not to the slot. The preview counts the
        // raise as one more on the total, so a total of 7 looks up the ratio at 8.
        var (ratio, nextRatio) = (Spheres.GetSoulSphereEnchantTotalRatio(Shown), SoulSphereLevelDataTable.instance.RatioAt(Shown, total + 1));
        // The percent format multiplies by 100: a ratio of 0.125 reads 12.50%.
        m_SoulSphereAmplifyRatio.Show($"{ratio:0.00%}", hasNext ? $"{nextRatio:0.00%}" : null);
        ShowStat(character.Equipments.GetEquippedSoulItem((E_CHARACTER_SOUL_ITEM_SLOT)Shown), ratio, hasNext ? nextRatio : null);
    }

    private void ShowStat(InvenItemClient? worn, float ratio, float? nextRatio)
    {
        // The stat line needs both a worn soul item and its first option; if either is missing,
        // the line is hidden.
        var option = worn is null ? null : ItemOptionDataTable.instance.GetItemFromPool(worn.itemData.OptionIndex1);
        m_SoulSphereAmplifyStat.SetActiveObject(option is not null);
        if (worn is null || option is null)
            return;

        var stat = GetAmplifyStatusData(worn, option, ratio);
        m_SoulSphereAmplifyStat.m_Name.Text = stat.Name;
        // Both values come from the same item and option and differ in the ratio alone, so the
        // difference is what the amplification adds.
        m_SoulSphereAmplifyStat.Show(Total(stat), nextRatio is { } raised ? Total(GetAmplifyStatusData(worn, option, raised)) : null);

        static string Total(StatusObjectData stat) => stat.GetDisplayString(stat.Value_Total, 0);
    }

    private void UpdateButtonState(CharacterObjectData character, SoulSphereSlotData slot, SoulSphereSlotEnchantData? next)
    {
        // The first case that holds wins, so the order is a ranking: being away from the keeper
        // hides even a finished slot's state. The null test must stay ahead of HasMaterials, which
        // needs a next level.
        var state = !UIPage_SoulItemInventory.IsAtKeeper ? m_NPCButton
            : next is null ? m_GrowMax
            : !character.HasOpened(slot) ? m_Lock
            : SoulSphereAmplifyInformation.HasMaterials(next) ? m_Grow
            : m_GrowLock;
        foreach (var look in (ReadOnlySpan<SceneObject>)[m_NPCButton, m_GrowMax, m_Lock, m_Grow, m_GrowLock])
            look.Active = look == state;
        m_LockText.Text = slot.SlotOpenDesc;
        // The price belongs to the two states in which the slot is open and has a next level, with
        // or without the materials.
        m_Price.Active = state == m_Grow || state == m_GrowLock;
        if (next is null)
            return;

        // Gold does not affect the choice of button; it shows in this tag and in the way the cost
        // is displayed.
        m_AttentionTagImage.Owner.Active = SoulSphereAmplifyInformation.HasGold(next);
        UI_EquipDevelopment_Base.ShowAmount(m_GrowCostText, next.GoldCost, SoulSphereAmplifyInformation.HasGold(next));
    }
}
