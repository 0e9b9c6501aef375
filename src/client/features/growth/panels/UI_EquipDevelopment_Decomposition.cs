/*
 * Lets the player break one item, or a chosen number from a stack of materials, and shows the
 * reward in the material slot. Choosing an item sets up the slider in Refresh_Develop, which
 * passes the count to the model and redraws the price through OnSliderValueChanged. The request
 * follows a check of the bag and a question, and the reply empties the panel without a
 * presentation.
 */
using Engine;

/// <summary>Breaks an item, or some of a stack. The material slot shows what one gives.</summary>
public sealed class UI_EquipDevelopment_Decomposition : UI_EquipDevelopment_Base<ItemGrowInfo_Decomposition>
{
    public SceneObject m_SliderInfo;
    public Label m_SliderValueText;
    public Slider m_Slider;
    public Label m_TextExplain;
    public SceneObject m_effect;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemDecomposition;

    public void OnClick_Slider_PlusButton() => m_Slider.Value++;

    public void OnClick_Slider_MinusButton() => m_Slider.Value--;

    public void OnSliderValueChanged()
    {
        m_SliderValueText.Text = TextEnum.UI_SHOP_TIER_TEXT_POINT_02.Text(m_Slider.Value, m_Slider.Max);
        // The count is at least 1 and drops fractions: 0 gives 1, and 7 stays 7. It is stored
        // before the price is redrawn.
        GetGrowInfo.DecompositionCount = Math.Max((int)m_Slider.Value, 1);
        Refresh_Cost();
    }

    /// <summary>
    /// The material slot holds a reward here, so a press opens its details instead of removing a
    /// material.
    /// </summary>
    protected override void OnAwake() => m_materialSlot!.SetOnClick(OnClickDecompositionRewardSlot);

    protected override void AddEvent() => PacketFlow_Item.OnItemDecomposition.Add(packetFlow_ItemDecomposition);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemDecomposition.Remove(packetFlow_ItemDecomposition);

    protected override void Refresh_Develop()
    {
        var item = GetGrowInfo.MainItem;
        (m_effect.Active, m_SliderInfo.Active) = (item is not null, item?.sort_type == ItemPartTypes.MATERIAL);
        m_TextExplain.Text = (item is null ? TextEnum.UI_EquipDevelopment_Decomposition_1792 : TextEnum.UI_EquipDevelopment_Decomposition_1794).Text();
        SetSlotItem(m_materialSlot, GetGrowInfo.RewardItem);
        // A stack of 40 gives a range up to 40; other items have the slider hidden and a maximum
        // of 1. The slider is active only for a material, so the item is not null there.
        m_Slider.Max = m_SliderInfo.Active ? item!.stack_count : 1;
        m_Slider.Set(1, notify: false);
        // Called by hand because Set does not notify. This also redraws the price, which is why
        // the base method is not called.
        OnSliderValueChanged();
    }

    protected override void OnClickProcess_Impl()
    {
        // Checked before the question, so the player is not asked to confirm when that bag is
        // full.
        if (Store.GetPlayerInventory()[GetGrowInfo.MainItem!.itemData.Type.GetBagTypeFromItemType()].IsFull)
        {
            UI_BMessageBox.Show(TextEnum.UI_DECOMPOSITION_ALERT_INVEN);
            return;
        }

        // Taken before the question opens, so that a later move of the slider does not change this
        // argument.
        var count = GetGrowInfo.DecompositionCount;
        UI_BMessageBox.ShowOkCancel(TextEnum.UI_DECOMPOSITION_ALERT).OnOK = () => PacketFlow_Item.CS_ItemDecomposition(GetGrowInfo, count, null);
    }

    private static void OnClickDecompositionRewardSlot(ItemClient? reward) => UI_RewardPopupDetail_Fix.RewardPopupDetailFixUiOpen(reward);

    private void packetFlow_ItemDecomposition(E_RESULT result) => Init(refresh: true);
}
