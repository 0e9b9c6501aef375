/*
 * Presents a freshly carved soul stone next to the question whether to keep it.
 * ShowSoulStoneAfterOption opens that state, loads the stone into the shared carving model and
 * shows costs and new stats. Applying and cancelling both go through AnswerCarving, while carving
 * again sends a new request after a confirmation. CarveDust recounts the material whenever the
 * exchange toggle or a finished exchange may have changed it.
 */
using Engine;

// After a soul stone was carved: keep the result, take it back, or carve again.
public sealed partial class UI_ItemInfo_Popup
{
    private UI_EquipDevelopment_SoulStoneCraft? m_UI_EquipDevelopment_SoulStoneCraft;

    public SceneObject m_SoulStoneCraft_Ask, m_groupUpgrade, m_after_option, m_soulStoneCarveImage_Disable;
    public UI_ItemStatusList m_after_stats;
    public Button m_soulStoneCarveButton;
    public Label m_soulStoneDustAmountText, m_soulStoneCarveCostText;
    public Toggle m_ExchangeItemToggle;

    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;
    /// <summary>
    /// The model lives in UserDataStorage and is not owned by this popup, so SetMain changes it for
    /// its other readers too.
    /// </summary>
    private static ItemGrowInfo_SoulStoneCraft Carving => (ItemGrowInfo_SoulStoneCraft)UserDataStorage.GetItemGrowInfo(ItemGrowTypes.SoulStone_Craft)!;

    private static SoulStoneGrowCostData? DustCost => Carving.m_costData;

    public void ShowSoulStoneAfterOption(InvenItemClient afteritem, InvenItemClient preitem, UI_EquipDevelopment_SoulStoneCraft? uiequipsoulstonecraft)
    {
        // OnClickClose reads this to tell that an answer is still due.
        m_SoulStoneCraft_Ask.Active = true;
        // A call without a panel keeps the one given earlier.
        if (uiequipsoulstonecraft.Exists())
            m_UI_EquipDevelopment_SoulStoneCraft = uiequipsoulstonecraft;
        // Comes first because the cost and dust methods below read from this model.
        Carving.SetMain(preitem);
        ShowCarvingCost();
        CarveDust();

        (m_groupUpgrade.Active, m_after_option.Active) = (false, true);
        m_after_stats.UpdateView_Status(afteritem, null, false);
        m_StatusScrollFitter.StartFitSize();
    }

    public void OnClickToggleExchangeUse(bool value)
    {
        // Set before the recount, which asks SealExchange how much it can add.
        SealExchange.Use = value;
        CarveDust();
    }

    public void OnClickSoulStoneApply() => AnswerCarving(rollBack: false);

    public void OnClickSoulStoneCancel() => AnswerCarving(rollBack: true);

    public void OnClickSoulStoneCarve()
    {
        if (!MayAct())
            return;

        // Too few coins opens the coin shop and ends the click.
        if (Carving is { HasEnoughPrice: false, CostType: E_PRICE_TYPE.COIN })
        {
            ShopManager.instance.ShowBuyCoin();
            return;
        }
        // True ends the click without a carve request. OnFinishExchangeSealItem then recounts the
        // dust.
        if (DustCost is { } dust && SealExchange.CoversShortage((dust.required_item_index, dust.required_item_cnt)))
            return;

        UI_BMessageBox.ShowOkCancel(TextEnum.UI_ITEMINFO_POPUP_CONFIRM_CRAFT).OnOK = () =>
        {
            PacketFlow_Item.CS_SoulStoneCarve(Carving, true);
            Close();
            // Depends on ShowSoulStoneAfterOption having been given a panel at some time.
            m_UI_EquipDevelopment_SoulStoneCraft!.Init(refresh: true);
        };
    }

    /// <summary>
    /// Cancel sends 1 and apply sends 0. The stone sent is the one the popup shows.
    /// </summary>
    private void AnswerCarving(bool rollBack)
    {
        if (MayAct() && invenItemClient is { } stone)
            PacketFlow_Item.CS_SoulStoneCarveRollback(stone, Convert.ToByte(rollBack));
    }

    private void OnFinishExchangeSealItem() => CarveDust();

    private void ShowCarvingCost()
    {
        var cost = Carving.CalcMaterialsValue_Cost();
        // Being short merely turns the cost red. The button stays under the control of the dust
        // count, and the click deals with missing coins.
        var isShort = UserDataStorage.AccountInfo.Value.GetCurrency(Carving.CostType) < cost;
        m_soulStoneCarveCostText.Color = isShort ? Extension.FromBytes(219, 0, 0, 240) : UI_StatusTextBase.STATUS_VALUE_COLOR;
        m_soulStoneCarveCostText.Text = StringUtil.StringThousandsSeperate(cost);
    }

    private void CarveDust()
    {
        // Without a cost entry the button and the text keep their last state.
        if (DustCost is not { required_item_index: var index, required_item_cnt: var needed })
            return;

        var stack = Store.GetPlayerInventory().GetStackableItem(index);
        if (stack is not null && m_UI_EquipDevelopment_SoulStoneCraft.Exists())
            m_UI_EquipDevelopment_SoulStoneCraft.SetSoulStoneDustMaterial(stack);

        // No stack in the bag counts as 0 held.
        var held = stack?.stack_count ?? 0;
        // With 50 needed, 30 held and 20 from the exchange, 50 >= 50 enables the button. With 19
        // it is disabled and the grey image shows.
        var isEnough = held + SealExchange.GetItemCount((uint)index) >= needed;
        (m_soulStoneCarveButton.Interactable, m_soulStoneCarveImage_Disable.Active) = (isEnough, !isEnough);
        m_soulStoneDustAmountText.Text = SealExchange.CountText(held, needed, (uint)index, false);
    }
}
