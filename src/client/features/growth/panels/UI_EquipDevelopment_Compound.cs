/*
 * Previews and requests the merging of a main item with one material, then presents the new item.
 * Choosing the main item shows its grade and asks for a material; choosing the material fills in
 * the expected grade, the notices and the attribute rate. The reply starts ShowEffect, whose
 * presentation leads to ShowResult and OnEffectEnded. The main item is remembered when the request
 * goes out, because the model can be cleared before the result is shown.
 */
using Engine;

/// <summary>Merges two items of one grade into a new one of the next.</summary>
public sealed class UI_EquipDevelopment_Compound : UI_EquipDevelopment_SingleMaterial<ItemGrowInfo_Compose>
{
    /// <summary>
    /// Set on sending and read in ShowResult. OnEffectMidway may run Init in between, after which
    /// the model no longer has the main item.
    /// </summary>
    private InvenItemClient? m_OriginalItem;

    public Label m_mainItemGrade;
    public Label m_expectItemGrade;
    public SceneObject m_uiInfo;
    public Label m_description;
    [Optional] public SceneObject? m_NewRandomOptionIndicator;
    public Label m_attributeRate;
    public MergePresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemCompose;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        ShowNoResult(TextEnum.MESSAGE_UI_EquipDevelopment_Compound_01);
        (m_mainItemGrade.Text, m_uiInfo.Active) = ("", false);
    }

    protected override void AddEvent() => PacketFlow_Item.OnItemCompose.Add(packetflow_ItemCompose);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemCompose.Remove(packetflow_ItemCompose);

    protected override void SetMain_Success()
    {
        var main = GetGrowInfo.MainItem!;
        ShowGrade(m_mainItemGrade, main.grade, main.itemData.SubType);
        ShowNoResult(TextEnum.MESSAGE_UI_EquipDevelopment_Compound_02);
        m_uiInfo.Active = true;
    }

    protected override void SetMaterial_Success()
    {
        // The hook can run with the panel already emptied, and then there is nothing to preview.
        if (GetGrowInfo.MainItem is not { } main)
            return;
        if (GetGrowInfo.MaterialItem is not { } material)
        {
            // Taking the material back returns to the state right after choosing the main item.
            ShowNoResult(TextEnum.MESSAGE_UI_EquipDevelopment_Compound_02);
            return;
        }

        // A main item of grade 3 previews grade 4.
        var grade = main.grade + 1;
        var notice = main.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON ? TextEnum.UI_EQUIPDEVELOPMENT_COMPOUND_NOTICE2 : TextEnum.UI_EQUIPDEVELOPMENT_COMPOUND_NOTICE;
        ShowGrade(m_expectItemGrade, grade, E_ITEM_SUB_TYPE.NONE);
        m_NewRandomOptionIndicator.ShowIf(GainsRandomOption(main.itemData));
        m_description.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Compound_03.Text(ItemDataTable.GetGradeColorHexString(grade), ItemDataTable.GetGradeText(grade)) + notice.Text();

        var group = GrowthRules.AttributeRateGroup(main, material);
        m_attributeRate.Owner.Active = group is not null;
        // With no group the label is hidden, and 0 merely gives the lookup a key.
        m_attributeRate.Text = TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_8.Text(ItemAttributeRateGroupDataTable.instance.GetRate(group ?? 0) / 100);
    }

    protected override void OnClickProcess_Impl()
    {
        m_OriginalItem = GetGrowInfo.MainItem;
        PacketFlow_Item.CS_ItemCompose(GetGrowInfo);
    }

    protected override void ShowResult(int serial)
    {
        // CreatePopUp returns the same popup while it is open, so the original is in place before
        // the base call fills in the new item.
        CreatePopUp().SetOriginalItem(m_OriginalItem);
        base.ShowResult(serial);
    }

    protected override void OnEffectEnded(InvenItemClient item)
    {
        UI_PolishingActivePopup.ShowIfAttributeAwoke(item);
        base.OnEffectEnded(item);
    }

    /// <summary>
    /// True if some option slot is empty now and filled at the next grade. With slots 5, 0 becoming
    /// 5, 7 the second one is gained; with 5, 3 becoming 5, 7 none is. An item without a next grade
    /// gains nothing.
    /// </summary>
    private static bool GainsRandomOption(ItemDataBlock.Handle item) => ItemDataTable.instance.TryGetValue(item.nextGradeItemIndex, out var next)
        && Enumerable.Range(0, ItemDataBlock.Handle.ref_option_random_index_count).Any(slot => next.ref_option_random_index(slot) > 0 && item.ref_option_random_index(slot) == 0);

    private void ShowNoResult(TextEnum guidance)
    {
        (m_expectItemGrade.Text, m_description.Text, m_attributeRate.Owner.Active) = ("", guidance.Text(), false);
        m_NewRandomOptionIndicator.ShowIf(false);
    }

    private void packetflow_ItemCompose(int mainItemSerial, int refundGold) => ShowEffect(mainItemSerial);
}
