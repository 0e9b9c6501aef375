/*
 * Strengthens a soul item within the soul items' window. Choosing an item fills in its rates,
 * costs and scroll toggle; the button checks for shortages and asks for consent, and SendPacket
 * then notes the item and sends the request. The reply hides the window and opens the confirm
 * popup, and EnchantResultClose brings the window back and chooses the item again if it can still
 * rise. A noted item is also the sign that a reply is awaited.
 */
using Engine;

/// <summary>A panel of the soul items' window whose material follows from the tables.</summary>
public abstract class UI_SoulEquipDevelopment_FixedMaterial<T> : UI_EquipDevelopment_FixedMaterial<T> where T : ItemGrowInfo_FixedMaterial
{
    /// <summary>A result takes the whole screen.</summary>
    protected void ShowWindow(bool show)
    {
        // The bar and the window go together. ShowSoulItemEnchantEffect hides them and
        // EnchantResultClose shows them, so a way out of the result that skips the latter would
        // leave both hidden.
        UIManager.instance.uiGameSystemTopBar.ShowIf(show);
        SoulItemOwner.ShowIf(show);
    }
}

/// <summary>Tries to raise a soul item's level. Two popups tell how it went, and hand the item back.</summary>
public sealed class UI_EquipDevelopment_AwakenSoulStrong : UI_SoulEquipDevelopment_FixedMaterial<ItemGrowInfo_SoulItemStrong>
{
    /// <summary>The item as it was when the request was sent.</summary>
    private InvenItemClient? m_EffectMainItem;

    /// <summary>The serial of the item for which the player wants no scrolls. He means that for each further try, too.</summary>
    private int m_itemWithoutScroll;

    public SceneObject m_Description;
    public Label m_MagicDustCount;
    public SceneObject m_Rates;
    public SceneObject m_ChangeRateImage;
    public Label m_PreviousRate;
    public Label m_CurrentRate;
    public Label m_TextFail;
    public SceneObject m_UseLuckyScroll;
    public Toggle m_UseLuckyScrollToggle;
    public Label m_UseLuckyScrollCountText;
    public SceneObject m_NPCButton;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.SoulItemStrong;

    public override void Init(bool refresh)
    {
        // Until SetMain_Success runs there is no row to read rates or costs from, so only the
        // description is shown.
        base.Init(refresh);
        m_MagicDustCount.Text = m_TextFail.Text = "";
        m_itemStatContainer.Active = m_Rates.Active = m_UseLuckyScroll.Active = false;
        m_Description.Active = true;
    }

    public void OnUseScrollChanged()
    {
        // Zero means that scrolls are not refused. A main item is needed to switch them off, and
        // the toggle's block is hidden by Init until one has been set.
        m_itemWithoutScroll = m_UseLuckyScrollToggle.IsOn ? 0 : GetGrowInfo.MainItem!.serial;
        UseScroll(m_UseLuckyScrollToggle.IsOn);
    }

    public void OnClickCanUsingByNpc() => SoulKeeper.AskToVisit();

    /// <param name="resultItem">Null when it was destroyed.</param>
    public void EnchantResultClose(InvenItemClient? resultItem)
    {
        ShowWindow(true);
        // From here a reply is ignored until SendPacket notes an item again.
        m_EffectMainItem = null;
        // A destroyed item, or one with no level left, leaves the panel without a choice.
        ChooseAgain(GetGrowInfo.HasNextLevel(resultItem) ? resultItem : null);
    }

    protected override void AddEvent()
    {
        // These events are static and outlive the panel, so each Add needs its Remove in
        // RemoveEvent; otherwise they would go on calling a panel that is done.
        PacketFlow_Item.OnSoulItemEnchant.Add(ShowSoulItemEnchantEffect);
        InvenItemInformation.OnSoulItemDestory.Add(OnSoulItemDestory);
    }

    protected override void RemoveEvent()
    {
        PacketFlow_Item.OnSoulItemEnchant.Remove(ShowSoulItemEnchantEffect);
        InvenItemInformation.OnSoulItemDestory.Remove(OnSoulItemDestory);
    }

    protected override void SetMain_Success()
    {
        var (model, row) = (GetGrowInfo, GetGrowInfo.EnchantData);
        SetSlotItem(m_materialSlot, InvenItemClient.Create(model.MaterialData));
        (m_itemStatContainer.Active, m_Rates.Active, m_Description.Active) = (true, true, false);
        m_itemStatuses.UpdateView_StatusCompareStep(model.GetExpectInvenItem(), model.MainItem, 1, enchant: true, isEthosEquip: false);
        // A penalty of 0 means there is nothing to warn of, so the text stays empty;
        // OnClickProcess_Impl picks its question by the same test.
        m_TextFail.Text = row.EnchantPenalty == 0 ? "" : TextEnum.AWAKEN_SOUL_ITEM_MSG_24.Text(row.EnchantPenalty);
        // A row that takes no scrolls hides the whole toggle block.
        m_UseLuckyScroll.Active = row.ScrollItemCount > 0;
        // The refusal lasts while the same item is chosen again. With serial 12 refused, choosing
        // 12 once more keeps scrolls off; choosing 30 resets the field to 0 and turns them on, and
        // a return to 12 then starts with them on as well.
        if (m_itemWithoutScroll != model.MainItem!.serial)
            m_itemWithoutScroll = 0;
        UseScroll(m_itemWithoutScroll == 0);
        ShowCounts();
    }

    protected override void Refresh_Develop()
    {
        // The base refresh runs first, so that this choice of button has the last word: the action
        // at a keeper, the way to one elsewhere.
        base.Refresh_Develop();
        (m_doButton.Owner.Active, m_NPCButton.Active) = (UIPage_SoulItemInventory.IsAtKeeper, !UIPage_SoulItemInventory.IsAtKeeper);
    }

    protected override void OnFinishExchangeSealItem()
    {
        // An exchange can finish while no item is chosen, and then there are no counts to show.
        if (GetGrowInfo.MainItem is not null)
            ShowCounts();
    }

    protected override void OnClickProcess_Impl()
    {
        var row = GetGrowInfo.EnchantData;
        // An unused scroll is passed with an amount of 0, so a lack of scrolls cannot hold up a
        // try that needs none. When the answer is true, no question is asked and nothing is sent.
        if (SealExchange.CoversShortage((row.MaterialItemIndex, row.MaterialItemCount), (row.ScrollItemIndex, GetGrowInfo.CanUseLuckyScroll ? row.ScrollItemCount : 0)))
            return;

        var question = row.EnchantPenalty == 0 ? TextEnum.AWAKEN_SOUL_ITEM_MSG_54 : TextEnum.AWAKEN_SOUL_ITEM_MSG_63;
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, question).OnOK = SendPacket;
    }

    private void ShowCounts()
    {
        var (model, row) = (GetGrowInfo, GetGrowInfo.EnchantData);
        m_MagicDustCount.Text = SealExchange.CountText(model.HasMaterialCount, model.NeedMaterialCount, (uint)row.MaterialItemIndex, needShowOnly: false);
        m_UseLuckyScrollCountText.Text = SealExchange.CountText(model.HasScrollCount, model.NeedScrollCount, (uint)row.ScrollItemIndex, needShowOnly: false);
    }

    private void UseScroll(bool wanted)
    {
        // The model's property is read back for the toggle, so the toggle shows what the model
        // holds and not merely what was asked. It is switched without notice, so that this is not
        // taken for a choice by the player.
        GetGrowInfo.CanUseLuckyScroll = wanted;
        m_UseLuckyScrollToggle.Switch(GetGrowInfo.CanUseLuckyScroll, notify: false);
        UpdateViewSoulItemEnchantRatio();
    }

    private void UpdateViewSoulItemEnchantRatio()
    {
        // With a scroll, the plain rate stands as the previous one beside the raised chance;
        // without it, only the current rate is shown.
        var (row, usesScroll) = (GetGrowInfo.EnchantData, GetGrowInfo.CanUseLuckyScroll);
        m_ChangeRateImage.Active = m_PreviousRate.Owner.Active = usesScroll;
        m_PreviousRate.Text = TextEnum.AWAKEN_SOUL_ITEM_MSG_50.Text(row.EnchantRatio);
        m_CurrentRate.Text = (usesScroll ? TextEnum.AWAKEN_SOUL_ITEM_MSG_65 : TextEnum.AWAKEN_SOUL_ITEM_MSG_50).Text(row.Chance(usesScroll));
    }

    private void SendPacket()
    {
        // The item may have gone while the question was open, since OnSoulItemDestory clears the
        // choice.
        if (GetGrowInfo.MainItem is not { } item)
            return;

        Refresh_Develop();
        // Noted before the request goes out, because ShowSoulItemEnchantEffect drops a reply while
        // this is null.
        m_EffectMainItem = InvenItemClient.Create(item);
        PacketFlow_Item.CS_SoulItemEnchant(GetGrowInfo);
    }

    /// <summary>
    /// Clears the choice but not m_EffectMainItem, so a try that destroyed the item can still show
    /// its result.
    /// </summary>
    private void OnSoulItemDestory() => SetMain(null);

    private void ShowSoulItemEnchantEffect(SC_SoulItemEnchant packet)
    {
        if (m_EffectMainItem is null)
            return;

        ShowWindow(false);
        UI_AwakenSoulStrong_Confirm.OpenAwakenStrongConfirmUI(m_EffectMainItem, packet, this);
    }
}
