/*
 * Moves the options of a source costume to a target, with the material slot filled before the main
 * one. Clicks in the bag go to whichever slot is due, and each change redraws through
 * UpdateView_Explain, which fills either a prompt or the two option lists. The process click sends
 * both serials with the account's share of the cash. The lists hold pairs of stat and colour that
 * UI_TransferOptionRow unpacks, so both sides must agree on that pair.
 */
using Engine;

/// <summary>Moves the random options of one costume to another. The source, which is the material, is chosen first.</summary>
public sealed class UI_EquipDevelopment_Transfer : UI_EquipDevelopment_SingleMaterial<ItemGrowInfo_OptionTransfer>
{
    public UIPropertyCollection m_UIPrperties = new();
    public UI_CurrencyIcon m_SubCurrencyIcon;
    public Label m_SubCurrencyCost;
    public MergePresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemOptionTransfer;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    private CashSplit Cash => new(GetGrowInfo.Cost);

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        UpdateView_Explain();
    }

    protected override void AddEvent() => PacketFlow_Item.OnItemOptionTransfer.Add(ShowEffect);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemOptionTransfer.Remove(ShowEffect);

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        if (item is null)
            return;

        // The first click sets the source; while there is one, further clicks set or replace the
        // target.
        if (GetGrowInfo.MaterialItem is null)
            SetMaterial(item);
        else
            SetMain(item);
    }

    /// <summary>
    /// The slot's item is ignored: the click acts on the target, by setting it to null.
    /// </summary>
    protected override void OnClickMaterialSlot_Impl(InvenItemClient? item) => SetMain(null);

    protected override void SetMain_Success() => UpdateView_Explain();

    protected override void SetMaterial_Success() => UpdateView_Explain();

    protected override void Refresh_Cost()
    {
        base.Refresh_Cost();
        m_SubCurrencyIcon.Owner.Active = m_SubCurrencyCost.Owner.Active = Cash.IsSplit;
        if (!Cash.IsSplit)
            return;

        m_SubCurrencyIcon.IconType = UtilCode.ConvertToCurrencyType(E_PRICE_TYPE.USER_CASH);
        ShowAmount(m_SubCurrencyCost, Cash.FromAccount, isEnough: true);
        ShowAmount(m_textCost, Cash.FromCharacter, isEnough: true);
        // With nothing to pay from the character, its amount and icon are hidden and the account's
        // share stands alone. This has to follow the base refresh, which draws the normal price.
        m_textCost.Owner.Active = m_currencyIcon.Owner.Active = Cash.FromCharacter > 0;
    }

    /// <summary>
    /// Needs both items to be set. The target's serial goes first and the source's second; they
    /// have the same type, so a swap would compile and reverse the transfer.
    /// </summary>
    protected override void OnClickProcess_Impl() => PacketFlow_Item.CS_ItemOptionTransfer(GetGrowInfo.MainItem!.serial, GetGrowInfo.MaterialItem!.serial, Cash.FromAccount);

    /// <summary>
    /// Reads the stats without enchant, and pairs each with the colour of its side for
    /// UI_TransferOptionRow.
    /// </summary>
    private static void ShowOptions(UI_ScrollViewTemplate list, InvenItemClient costume, Color color) =>
        list.SetData(StatusDataTable.instance.GetStatus(costume, withEnchant: false).Select(stat => (stat, color)));

    private void UpdateView_Explain()
    {
        var (view, model) = (m_UIPrperties, GetGrowInfo);
        // CanGrow picks which half is visible, while the presence of both items decides which half
        // is filled.
        view.m_BeforeSelectItemUIGO.Active = !model.CanGrow;
        foreach (var part in view.m_AfterSelectItemUIGOs)
            part.Active = model.CanGrow;

        if (model is { MainItem: { } target, MaterialItem: { } source })
        {
            ShowOptions(view.m_MainItemOptionScrollView, target, UI_ItemStatusList.STATUS_OPTION_TRANSFER_MAIN_COLOR);
            ShowOptions(view.m_MaterialItemOptionScrollView, source, UI_ItemStatusList.STATUS_OPTION_TRANSFER_MATERIAL_COLOR);
            return;
        }
        // Reached while a costume is missing. Without a source it asks for the material; with a
        // source alone it asks for the target.
        view.m_ExplainText.Text = (model.MaterialItem is null ? TextEnum.AVATAR_GrowUp_TransMission_Select_Material : TextEnum.AVATAR_GrowUp_TransMission_Select_Target).Text();
    }

    [Record]
    public sealed class UIPropertyCollection
    {
        public SceneObject m_BeforeSelectItemUIGO;
        public Label m_ExplainText;
        public SceneObject[] m_AfterSelectItemUIGOs = [];
        public UI_ScrollViewTemplate m_MainItemOptionScrollView;
        public UI_ScrollViewTemplate m_MaterialItemOptionScrollView;
    }
}

/// <summary>A stat of a costume, in the colour of its side of the transfer.</summary>
public sealed class UI_TransferOptionRow : ScrollViewSlot
{
    public UI_StatusText m_Text;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Matches the tuple that ShowOptions builds. Data of another shape, null included, leaves
        // the row as it was, so changing the tuple on one side would stop the rows from updating
        // without an error.
        if (data is (StatusObjectData stat, Color color))
            m_Text.UpdateView(stat.Name, UI_StatusTextBase.STATUS_NAME_COLOR, stat, color);
    }
}
