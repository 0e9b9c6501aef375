using Engine;

// The price, and the button that pays it.
public abstract partial class UI_EquipDevelopment_Base<T>
{
    /// <summary>A panel without these has a <see cref="Refresh_Cost"/> of its own.</summary>
    [Optional] public Label m_textCost;
    [Optional] public UI_CurrencyIcon m_currencyIcon;
    [Optional] public Image m_imgPrice;
    public Button m_doButton;
    public SceneObject m_doButtonDisable;

    /// <summary>Takes the place of the price during an event; a panel without it never shows a discount.</summary>
    [Optional] public SceneObject? m_eventDiscount;
    [Optional] public Label? m_txtPrice;
    [Optional] public Label? m_txtPriceDiscount;
    [Optional] public SceneObject? m_bubbleEvent;
    [Optional] public Label? m_txtBubble;

    protected static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;

    /// <summary>The running event that lowers the price; none as a rule.</summary>
    private E_EVENT_TYPE Discount =>
        GetGrowInfo.MainItem is { } main && GrowthRules.DiscountOf(GetGrowType, main) is not E_EVENT_TYPE.NONE and var type && Events.IsEventContent(type) ? type : E_EVENT_TYPE.NONE;

    private int DiscountedPrice => Events.GetDiscountValue(Discount, (int)GetGrowInfo.CalcMaterialsValue_Cost());

    public void OnClickProcess()
    {
        if (!GetGrowInfo.CanGrow)
            return;

        if (!CheckEventCost(GetGrowInfo.HasEnoughPrice))
            ShowShortage();
        else if (GetGrowInfo.HasMaterialSocket)
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_EQUIPDEVELOPMENT_BASE_CONFIRM).OnOK = OnClickProcess_Impl;
        else
            OnClickProcess_Impl();
    }

    /// <summary>Sends the request, after the panel's own questions.</summary>
    protected abstract void OnClickProcess_Impl();

    /// <summary>Whether the player can pay: the discounted price during an event, else as the argument says.</summary>
    protected bool CheckEventCost(bool bCheck) => Discount == E_EVENT_TYPE.NONE ? bCheck : Account.GetCurrency(GetGrowInfo.CostType) >= DiscountedPrice;

    protected virtual void Refresh_Cost()
    {
        var model = GetGrowInfo;
        ShowButton(model.CanGrow);
        m_textCost.Owner.Active = m_currencyIcon.Owner.Active = model.CostType != E_PRICE_TYPE.NONE;
        if (model.CostType != E_PRICE_TYPE.NONE)
        {
            ShowAmount(m_textCost, model.CalcMaterialsValue_Cost(), model.HasEnoughPrice);
            m_currencyIcon.IconType = UtilCode.ConvertToCurrencyType(model.CostType);
        }
        if (m_eventDiscount.Exists())
            ShowDiscount(model.CanGrow ? Discount : E_EVENT_TYPE.NONE);
    }

    protected void ShowButton(bool isUsable) => (m_doButton.Interactable, m_doButtonDisable.Active) = (isUsable, !isUsable);

    private void ShowDiscount(E_EVENT_TYPE discount)
    {
        var isDiscounted = discount != E_EVENT_TYPE.NONE;
        (m_imgPrice.Owner.Active, m_eventDiscount!.Active) = (!isDiscounted, isDiscounted);
        m_bubbleEvent.ShowIf(isDiscounted);
        if (!isDiscounted)
            return;

        m_txtPrice.Write($"{GetGrowInfo.CalcMaterialsValue_Cost()}");
        m_txtPrice.Paint(CheckEventCost(false) ? EnoughColor : LackColor);
        m_txtPriceDiscount.Write($"{DiscountedPrice}");
        m_txtBubble.Write((discount == E_EVENT_TYPE.ITEM_COMPOSE_COST ? TextEnum.MESSAGE_UI_EVENT_DISCOUNT1 : TextEnum.COSTUME_LEVELUP_COST).Text(Events.GetDiscount(discount)));
    }

    private void ShowShortage()
    {
        if (GetGrowInfo.CostType is E_PRICE_TYPE.CASH or E_PRICE_TYPE.CHAR_CASH)
            ShopManager.instance.ShowBuyDiamond();
        else if (GetGrowInfo.CostType == E_PRICE_TYPE.COIN)
            ShopManager.instance.ShowBuyCoin();
        else
            UI_BMessageBox.Show(TextEnum.UI_EQUIPDEVELOPMENT_BASE_MORE_CURRENCY);
    }
}

/// <summary>A price in cash, which the character's own pays first and the account's after it.</summary>
public readonly record struct CashSplit(long Price)
{
    public long FromCharacter => Math.Min(Price, UserDataStorage.AccountInfo.Value.SelectedCharacterCash);
    public int FromAccount => (int)(Price - FromCharacter);
    public bool IsAffordable => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH) >= Price;

    /// <summary>The price is shown in its two parts.</summary>
    public bool IsSplit => FromAccount > 0 && IsAffordable;
}
