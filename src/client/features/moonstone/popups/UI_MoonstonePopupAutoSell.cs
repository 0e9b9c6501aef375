/*
 * Picks the moonstones to sell from the bag by four upper limits and shows their number and total
 * price. Every change of a slider makes the selection anew in OnLimitChanged, and
 * SelectedItemSerials holds the result for whoever listens to OnSubmit. The popup itself sells
 * nothing: confirming stores the limits and reports them.
 */
using Engine;
using static ClientConfigData.Keys.Moonstone;

/// <summary>Sells all moonstones within some limits, but for those that are locked or in a slot.</summary>
public sealed class UI_MoonstonePopupAutoSell : UI_MoonstoneLimits_Popup
{
    public UI_SliderWithStepButtons m_BonusEnchantSlider;
    public Label m_BonusEnchantSliderValueText, m_TotalCountText, m_TotalPriceText;
    public Button m_SubmitButton;

    public List<int> SelectedItemSerials { get; private set; } = [];

    private static InvenItemClientContainer Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.Moonstone];

    private int BonusEnchant => (int)m_BonusEnchantSlider.Value;

    /// <summary>
    /// All four limits are inclusive and all must hold: with grade 3 set, a moonstone of grade 3
    /// passes and one of grade 4 does not. Locks and slots are not looked at here but in
    /// OnLimitChanged.
    /// </summary>
    public bool IsSelectableItem(InvenItemClient item) =>
        item.itemData.Rarity <= Rarity && item.grade <= Grade && item.level <= BonusEnchant && MoonstoneManager.GetCompletionInPercentage(item, 0) <= Completion;

    public override void OnClickSubmit()
    {
        // One moonstone that needs confirming is enough to ask. The limits are then saved and
        // reported only on OK.
        if (SelectedItemSerials.Exists(static serial => MoonstoneManager.ShouldConfirmToSell(Bag[serial])))
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.UI_MOONSTONE_MSG_77).OnOK = base.OnClickSubmit;
        else
            base.OnClickSubmit();
    }

    protected override void LoadStoredSliderValues()
    {
        Load(m_CompletionSlider, 0, 100, Stored.MoonstoneAutoSellCompletion, Number(m_CompletionSliderValueText));
        Load(m_GradeSlider, Config(AutoSellGradeMin, 1), Config(AutoSellGradeMax, 7), Stored.MoonstoneAutoSellGrade, GradeName(m_GradeSliderValueText));
        Load(m_BonusEnchantSlider, 0, MoonstoneManager.MaxBonusEnchant, Stored.MoonstoneAutoSellBonusEnchant, Number(m_BonusEnchantSliderValueText));
        Load(m_RaritySlider, 0, Config(AutoSellRarityMax, 3), Stored.MoonstoneAutoSellRarity, Number(m_RaritySliderValueText));
    }

    protected override void SaveSliderValues()
    {
        Stored.MoonstoneAutoSellCompletion = Completion;
        Stored.MoonstoneAutoSellGrade = Grade;
        Stored.MoonstoneAutoSellBonusEnchant = BonusEnchant;
        Stored.MoonstoneAutoSellRarity = Rarity;
    }

    protected override void OnLimitChanged()
    {
        // Locked and equipped moonstones are left out before the limits are asked, so no setting
        // of the sliders can select them.
        var items = Bag.Items.Where(item => !item.isLock && !MoonstoneManager.instance.IsEquippedMoonstone(item) && IsSelectableItem(item)).ToList();
        SelectedItemSerials = items.ConvertAll(static item => item.serial);
        // The prices are added as long, because a sum of int throws on overflow: three at
        // 1,000,000,000 would already be too much.
        m_TotalPriceText.Text = StringUtil.StringThousandsSeperate(items.Sum(static item => (long)item.itemData.price));
        m_TotalCountText.Text = TextEnum.UI_MOONSTONE_MSG_68.Text(items.Count);
        // With nothing selected there is nothing to confirm.
        m_SubmitButton.Interactable = items.Count > 0;
    }
}
