/*
 * Shows a rune beside its next grade, with the stones and gold that the step costs, and reports a
 * press that can be paid through ClickUpgrade. UpdateView resets the screen and calls ShowCost
 * only when there is a cost for the rune; changes of rune, currency, inventory or the exchange
 * toggle all lead there. Stones can be made up from SealExchange, whose Use setting is shared user
 * data and not kept here. The upgrade itself is left to the listener of ClickUpgrade.
 */
using Engine;

/// <summary>Raises a full rune to the next grade by stones.</summary>
public sealed class UI_RuneDevelopmentUpgrade : BComponent
{
    /// <summary>
    /// The material is built from the cost for display only and carries an invalid serial. It is
    /// null whenever no cost applies, and OnClickMaterial then does nothing.
    /// </summary>
    private InvenItemClient? m_DataSource, m_Material;
    private UI_ItemInfo_Popup? m_popupInstance;

    public SceneObject m_PanelRight;
    public UI_ItemInfo_Popup m_popupPrefab;
    public UI_RuneItem m_ItemCurrent, m_ItemNext;
    public Label m_TextCurrentGrade, m_TextNextGrade, m_TextPrice, m_TextMaterial, m_TextDescription;
    public Image m_ImageMaterial;
    public Button m_ButtonUpgrade;
    public Toggle m_ExchangeItemToggle;

    public XAction<InvenItemClient> ClickUpgrade { get; } = new();
    public XAction ClearMainItem { get; } = new();

    public InvenItemClient? DataSource
    {
        get => m_DataSource;
        set
        {
            m_DataSource = value;
            CloseItemPopup();
            UpdateView();
        }
    }

    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);

    /// <summary>
    /// Looked up by the rune's type and grade on each read, so it follows m_DataSource. Callers
    /// read it once into a local to work with one result.
    /// </summary>
    private ItemGrowCostData? Cost => m_DataSource is { } rune ? ItemGrowCostDataTable.instance.Get((E_ITEM_GROW_TYPE)rune.itemData.SubType, rune.grade) : null;

    public void OnClickMaterial()
    {
        if (m_Material is null)
            return;

        // The popup is made on the first tap and kept, since closing only hides it. The closing
        // handler is added here so that it is attached once per copy.
        if (!m_popupInstance.Exists())
        {
            m_popupInstance = m_popupPrefab.ShowCopy(m_PanelRight);
            m_popupInstance.OnRequestClosing.Add(_ => CloseItemPopup());
        }
        m_popupInstance.SetActiveObject(true);
        m_popupInstance.UpdateView(m_Material, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
    }

    public void CloseItemPopup() => m_popupInstance.ShowIf(false);

    public void OnClickToggleExchangeUse()
    {
        // Stored first, because the redraw reads SealExchange again for the count and the button.
        SealExchange.Use = m_ExchangeItemToggle.IsOn;
        UpdateView();
    }

    public void btnUpgrade_Click()
    {
        CloseItemPopup();
        // Asked before the own stock is checked: HeldOf counts the inventory alone and would
        // report too few stones where SealExchange steps in. If it returns true, the press ends
        // here and ClickUpgrade is not raised.
        if (Cost is not { } cost || SealExchange.CoversShortage((cost.RefItemIndex, cost.ItemCount)))
            return;

        if (HeldOf(cost) < cost.ItemCount)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_RuneDevelopmentUpgrade_01);
        else if (Gold < cost.Coin)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_RuneDevelopmentUpgrade_02);
        else
            ClickUpgrade.DoEach(m_DataSource!);
    }

    protected override void WhenCreated() => m_ItemCurrent.Click.Add(_ =>
    {
        DataSource = null;
        ClearMainItem.DoEach();
    });

    protected override void WhenEnabled()
    {
        m_ExchangeItemToggle.Owner.Active = !ContentsSwitchManager.instance.IsOff(ContentsSwitchDefine.MarketStr);
        // The value comes from SealExchange itself, so there is no change to report back to it.
        m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateView);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateView());
        UpdateView();
    }

    protected override void WhenDisabled() => CloseItemPopup();

    private static int HeldOf(ItemGrowCostData cost) => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(cost.RefItemIndex);

    private static void ShowGrade(Label label, InvenItemClient? item) => ItemLooks.SetText(label, item?.grade_text ?? "", item?.grade_color ?? Color.White);

    private void UpdateView()
    {
        var (rune, cost) = (m_DataSource, Cost);
        // The next grade is only a preview, made from the item index with an invalid serial, and
        // is not a rune the player owns.
        var next = rune is null ? null : InvenItemClient.Create((uint)rune.itemData.nextGradeItemIndex, InvenItemClient.Invalid_Serial);
        (m_ItemCurrent.DataSource, m_ItemNext.DataSource) = (rune, next);
        ShowGrade(m_TextCurrentGrade, rune);
        ShowGrade(m_TextNextGrade, next);

        m_Material = cost is null ? null : InvenItemClient.Create((uint)cost.RefItemIndex, InvenItemClient.Invalid_Serial);
        m_ImageMaterial.Owner.Active = m_Material is not null;
        // Everything is first set to the state without a cost, with the button off. Only ShowCost
        // can turn it on again, so nothing remains from the rune shown before.
        m_ButtonUpgrade.Interactable = false;
        (m_TextMaterial.Text, m_TextDescription.Text, m_TextPrice.Text) = ("", rune is null ? TextEnum.MESSAGE_UI_RuneDevelopmentCompound_01.Text() : "", "0");
        if (cost is not null && m_Material is not null)
            ShowCost(cost, m_Material);
    }

    private void ShowCost(ItemGrowCostData cost, InvenItemClient material)
    {
        var (held, needed) = (HeldOf(cost), cost.ItemCount);
        ItemLooks.SetSprite(m_ImageMaterial, material.icon_name);
        m_TextMaterial.Text = $"{material.item_name}\n{SealExchange.CountText(held, needed, (uint)cost.RefItemIndex, false)}";
        // Own stones and those from the exchange count together: with 10 needed and 7 held, an
        // exchange count of 3 is enough and one of 2 is not. The button also needs the gold, where
        // the exact price suffices.
        var isEnough = held + SealExchange.GetItemCount((uint)cost.RefItemIndex) >= needed;
        m_TextDescription.Text = (isEnough ? TextEnum.MESSAGE_UI_Rune_16 : TextEnum.MESSAGE_UI_Rune_17).Text();
        ItemLooks.SetText(m_TextPrice, StringUtil.StringThousandsSeperate(cost.Coin), Gold < cost.Coin ? Color.FromRgb(0xFF0000) : Color.White);
        m_ButtonUpgrade.Interactable = isEnough && Gold >= cost.Coin;
    }
}
