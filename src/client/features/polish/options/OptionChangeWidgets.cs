/*
 * Widgets for random options and for the price of redrawing them. Both slot types get their row as
 * untyped data and draw nothing when it is not their own record. A click on a lock writes straight
 * to the shared ItemGrowInfo_OptionChange and flips that slot's images. UI_OptionChangePrice reads
 * tickets and cash from the model it is handed, so its figures follow a lock only once UpdateView
 * is called again.
 */
using Engine;

/// <summary>An option, with the chance to draw it where that matters.</summary>
public sealed class UI_OptionChange_ScrollViewSlot : ScrollViewSlot
{
    public UI_StatusText m_StatusText;
    [Optional] public Label? m_ChangeRateText;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not SlotData row)
            return;

        m_StatusText.UpdateView(row.StatusData);
        // A ChangeRate of 1234 is written as 12.34%.
        m_ChangeRateText.Write($"{row.ChangeRate * 0.01:0.00}%");
    }

    /// <param name="ChangeRate">In hundredths of a percent.</param>
    public sealed record SlotData(StatusObjectData StatusData, int ChangeRate = 0);
}

/// <summary>One of an item's options, with its lock.</summary>
public sealed class UI_OptionChange_ScrollViewSlotEx : ScrollViewSlot
{
    private SlotDataEx? m_SlotData;

    public UI_StatusText m_StatusText;
    public SceneObject UnlockImage, LockImage;

    public override void UpdateView(object? data, bool isSelected)
    {
        // The field is assigned before the test, so a slot that gets other data forgets its old
        // row and its lock clicks do nothing.
        if ((m_SlotData = data as SlotDataEx) is not { } row)
            return;

        SetLockImage(row.IsLocked);
        m_StatusText.UpdateView(row.StatusData);
    }

    public void SetLockImage(bool isLocked) => (UnlockImage.Active, LockImage.Active) = (!isLocked, isLocked);

    public void OnClickLockOption() => SetLockOption(true);

    public void OnClickUnlockOption() => SetLockOption(false);

    private void SetLockOption(bool isLock)
    {
        if (m_SlotData is null)
            return;

        // The row is immutable and keeps its old IsLocked; the model holds the new state, and the
        // next CurrentOptions carries it into fresh rows.
        UserDataStorage.ItemGrowInfo_OptionChange.Value.SetOptionLock(m_SlotData.OptionIndex, isLock);
        SetLockImage(isLock);
    }

    public sealed record SlotDataEx(int OptionIndex, StatusObjectData StatusData, bool IsLocked);
}

/// <summary>The tickets that the player holds, and what a change of options takes of them and of his cash.</summary>
public sealed class UI_OptionChangePrice : BComponent
{
    public Image m_TicketIcon1, m_TicketIcon2;
    public Label m_TicketCount, m_TicketCost, m_CashCost, m_LockUserCashText;
    public UI_CurrencyIcon m_CurrencyIcon;
    public SceneObject m_LockUserCashIconObject;

    public void UpdateView(ItemGrowInfo_OptionChange model)
    {
        SetOptionChangeTicketCountText(model);
        SetOptionChangeCost(model);
    }

    private void SetOptionChangeTicketCountText(ItemGrowInfo_OptionChange model)
    {
        // When the id has no item, both icons are hidden and the ticket is not read.
        var isKnown = ItemDataTable.instance.TryGetValue(model.OptionChangeTicketId, out var ticket);
        foreach (var icon in new[] { m_TicketIcon1, m_TicketIcon2 })
        {
            icon.ShowIf(isKnown);
            if (isKnown)
                ItemLooks.SetSprite(icon, ticket.IconName);
        }
        m_TicketCount.Text = $"{model.TicketsHeld}";
        UI_EquipDevelopment_Base.ShowAmount(m_TicketCost, model.TicketsNeeded, model.HasEnoughTicket);
    }

    private void SetOptionChangeCost(ItemGrowInfo_OptionChange model)
    {
        var (price, fromAccount) = (model.CalcMaterialsValue_Cost(), model.CalculateUserCashCost());
        // Icon and amount show only for a real price; the early return below leaves their old
        // values in place while they are hidden.
        m_CurrencyIcon.Owner.Active = m_CashCost.Owner.Active = model.CostType != E_PRICE_TYPE.NONE && price > 0;
        m_LockUserCashIconObject.Active = m_LockUserCashText.Owner.Active = fromAccount > 0;
        if (!m_CashCost.Owner.Active)
            return;

        m_CurrencyIcon.IconType = UtilCode.ConvertToCurrencyType(model.CostType);
        // The price is split over two labels: of 300 with 100 from the account, this one shows 200
        // and the other 100.
        UI_EquipDevelopment_Base.ShowAmount(m_CashCost, price - fromAccount, price > fromAccount && model.HasEnoughPrice);
        m_LockUserCashText.Text = StringUtil.StringThousandsSeperate(fromAccount);
    }
}
