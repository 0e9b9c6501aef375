/*
 * Asks the player to confirm a price and shows how it is split between character and account.
 * UpdateView serves products: it resets the state, then fills in mileage, price and subject. The
 * other entry points end in ShowOwnPrice, which sets m_ShowShopException so that OnClickBuy sends
 * no packet. Both buttons and the back button finish in End, which reports the result and closes.
 */
using Engine;

/// <summary>
/// The question before a currency is spent. For a product it sends the order itself; other screens use it for paid actions
/// of their own, and hear the answer through <see cref="OnClosed"/>.
/// </summary>
public sealed class UI_Purchase_Popup : UIPopup
{
    /// <summary>
    /// Shared by the slider, the counting text and the timer of the completion effect, so that they
    /// finish together.
    /// </summary>
    private const float ANIMATION_DURATION = 1;

    /// <summary>It shows no product, and sends nothing.</summary>
    private bool m_ShowShopException;
    private uint m_ProductIndex;
    /// <summary>
    /// The account's part of the order. It is reset to 0 for each product, and ShowPrice raises it
    /// for cash prices alone.
    /// </summary>
    private int m_UserCash;
    private int m_BuyCount = 1;

    public Label m_Title, m_ItemDesc, m_PriceText;
    public Image m_ItemIcon;
    public UI_CurrencyIcon m_CurrencyIcon;

    /// <summary>The part of the price that the account pays.</summary>
    public Label m_ExtraPriceText;
    public SceneObject m_ExtreCurrencyIcon;
    public Button m_BuyButton, m_CancelButton, m_ViewMileageButton;

    /// <summary>A wide picture in the icon's place.</summary>
    public SceneObject m_OpenContents;
    public Image m_Contents;
    public SceneObject m_TierGroup, m_TierCompleteEffect, m_MileageInfo, m_TierProcessGroup, m_TierCompleteGroup;
    public Label m_TierProcessText, m_MileageIncrease, m_TierCompleteText;
    public MileageGuage m_MileageGuage;
    public SceneObject m_eventPopup;
    public Label m_eventTag;

    /// <summary>
    /// Called before the popup closes. Ok means that the player agreed, not that the server
    /// accepted the order.
    /// </summary>
    public Action<DialogResults>? OnClosed { get; set; }

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private ShopDisplayData? Row => ShopDisplayDataTable.instance.GetData(m_ProductIndex);

    /// <summary>What the account adds to a cash price: what the character lacks, if it can cover that.</summary>
    public static long AccountPart(long total, long characterCash, long userCash) => total - characterCash is > 0 and var lack && lack <= userCash ? lack : 0;

    /// <param name="description">Null for the product's own.</param>
    public void UpdateView(uint productIndex, int count, string? description)
    {
        (m_ShowShopException, m_ProductIndex, m_UserCash, m_BuyCount) = (false, productIndex, 0, count);
        // Hidden before the lookup, so a product without a row does not keep the account part of
        // the one before.
        ShowAccountPart(null);
        if (Row is not { ProductData: { } product } row)
            return;

        ShowMileage(row, product);
        ShowPrice(product.PriceInfo);
        ShowSubject(row.Name, description ?? row.Desc, row.IconName, isWide: false);
        m_eventPopup.Active = UserDataStorage.InGameEventInfo.Value.IsEventProduct((int)productIndex);
        m_eventTag.Text = TextEnum.MESSAGE_UI_EVENT_RATEUP_TALK2.Text();
    }

    public void UpdateViewShopExceptionInfo(string shopExceptionInfoKey, long userCash, long characterCash)
    {
        if (ShopExceptionInfoDataTable.instance.FindByKey(shopExceptionInfoKey) is { } info)
        {
            UpdateViewShopExceptionInfo(info, userCash, characterCash);
            return;
        }

        // The price is still shown and can be confirmed without a row; title, text and icon stay
        // as they were.
        Debug.LogWarning($"TBL_SHOP_EXCEPTIONAL_INFO has no row {shopExceptionInfoKey}.");
        ShowOwnPrice(userCash, characterCash);
    }

    public void UpdateViewShopExceptionInfo(ShopExceptionInfoData info, long userCash, long characterCash)
    {
        ShowSubject(((TextEnum)info.TIndex_Name).Text(), ((TextEnum)info.TIndex_Description).Text(), info.IconName, isWide: false);
        ShowOwnPrice(userCash, characterCash);
    }

    public void UpdateViewSubImage(string title, string description, string iconName, long userCash, long characterCash)
    {
        ShowSubject(title, description, iconName, isWide: true);
        // An account part of 0 hides its line here, whereas the overloads for exception info pass
        // it on and show "0".
        ShowOwnPrice(userCash >= 1 ? userCash : null, characterCash);
    }

    public void OnClickBuy()
    {
        // Copied because LeaveMatchingFor gets the order as a callback, and the fields may belong
        // to another product by the time it runs.
        var (product, count, userCash) = (m_ProductIndex, m_BuyCount, m_UserCash);
        if (!m_ShowShopException)
            ShopManager.instance.LeaveMatchingFor(Row, () => PacketFlow_Shop.Send_CS_ShopBuyProduct(product, count, Account.SelectedCharacterNumber, userCash));
        End(DialogResults.Ok);
    }

    public void OnClickCancel() => End(DialogResults.Cancel);

    public void OnClickViewMileage()
    {
        if (Row is not { } row)
            return;

        var tier = UI_ShopTierInfo_Popup.Show(row.TierMileageIndex);
        tier.UpdateTierInfo(row);
        // The gauge's slider is off while the tier popup is open and comes back when that closes.
        m_MileageGuage.SetActiveSlider(false);
        tier.OnClosed.Add(() => m_MileageGuage.SetActiveSlider(true));
    }

    public void ShowTierCompleteEffect() => m_TierCompleteEffect.Active = true;

    public override bool OnDownBackButton()
    {
        // Going back counts as a cancel, so that a screen waiting on OnClosed still gets its
        // answer.
        OnClickCancel();
        return true;
    }

    protected override void EachFrame() => m_MileageGuage.AnimateTextUI();

    private void End(DialogResults result)
    {
        OnClosed?.Invoke(result);
        Close();
    }

    private void ShowSubject(string title, string description, string iconName, bool isWide)
    {
        (m_Title.Text, m_ItemDesc.Text) = (title, description);
        m_ItemIcon.ShowIf(!isWide);
        m_OpenContents.Active = isWide;
        // Sets the picture that is visible; the hidden one keeps its old sprite.
        ItemLooks.SetSprite(isWide ? m_Contents : m_ItemIcon, iconName);
    }

    private void ShowOwnPrice(long? userCash, long characterCash)
    {
        m_ShowShopException = true;
        m_TierGroup.Active = m_MileageInfo.Active = m_eventPopup.Active = false;
        ShowAccountPart(userCash);
        m_PriceText.Text = StringUtil.StringThousandsSeperate(characterCash);
        m_CurrencyIcon.ShowIf(true);
        m_CurrencyIcon.IconType = CurrencyType.CharacterCash;
    }

    private void ShowAccountPart(long? userCash)
    {
        // Null hides the label and its icon together, while 0 is a value to show.
        m_ExtraPriceText.ShowIf(m_ExtreCurrencyIcon.Active = userCash is not null);
        m_ExtraPriceText.Text = StringUtil.StringThousandsSeperate(userCash ?? 0);
    }

    private void ShowPrice(PriceInformation price)
    {
        var total = (long)price.Price * m_BuyCount;
        // For a total of 300 with 120 on the character and 500 on the account, AccountPart gives
        // 180, and the main price below reads 120. With 100 on the account it can't cover the
        // lack, so the part is 0 and the full 300 is shown. The cap keeps the cast to int in
        // range.
        if (price.PriceType == E_PRICE_TYPE.CASH)
            m_UserCash = (int)Math.Min(AccountPart(total, Account.GetCurrency(CurrencyType.CharacterCash, 0), Account.GetCurrency(CurrencyType.UserCash, 0)), int.MaxValue);
        ShowAccountPart(m_UserCash > 0 ? m_UserCash : null);
        // A free product shows neither icon nor number.
        m_CurrencyIcon.ShowIf(total != 0);
        m_CurrencyIcon.PriceInfo = price;
        m_PriceText.Text = total != 0 ? StringUtil.StringThousandsSeperate(total - m_UserCash) : "";
    }

    private void ShowMileage(ShopDisplayData row, ShopProductData product)
    {
        // Stops a completion effect still pending from the product shown before, which would
        // otherwise light up on this one.
        CancelTimers();
        m_TierGroup.Active = m_MileageInfo.Active = row.TierMileageIndex > 0;
        if (!m_TierGroup.Active)
            return;

        var (held, goal) = (UserDataStorage.MileageInfo.Value.GetMileage(row.MileageIndex), (int)MileageDataTable.instance.GetGoal(row.MileageIndex));
        var (isDone, isTierProduct) = (held == MileageInformation.ProgressDone, product.CondMileageIndex > 0);
        // Capped at the goal: 80 held plus 30 with a goal of 100 gives 100, not 110.
        var after = isDone ? goal : (int)Math.Min(held + product.Mileage, goal);
        // Judged by the mileage before the purchase, so a purchase that reaches the goal still
        // shows as progress.
        var isOnTheWay = held < goal && !isTierProduct;
        m_TierCompleteEffect.Active = isDone || isTierProduct;
        // Finished mileage and tier products show a full gauge at once. Otherwise the slider runs
        // from 0: with 40 held, 10 added and a goal of 100 it stops at 0.5. The float cast keeps
        // the division from dropping the fraction.
        if (m_TierCompleteEffect.Active)
            m_MileageGuage.StartAnimateSlider(1, 1, 0);
        else
            m_MileageGuage.StartAnimateSlider(0, isOnTheWay ? after / (float)goal : 1, ANIMATION_DURATION);
        // Waits as long as the slider takes to fill, so the effect comes when the gauge is full.
        if (!isOnTheWay)
            After(ANIMATION_DURATION, ShowTierCompleteEffect);

        (m_TierProcessGroup.Active, m_TierCompleteGroup.Active) = (isOnTheWay, !isOnTheWay);
        m_TierCompleteText.Text = TextEnum.UI_SHOP_TIER_TEXT_01.Text() + TextEnum.UI_SHOP_TIER_TEXT_BUYAGAIN_02.Text();
        m_TierProcessText.Text = TextEnum.SHOP_GACHA_MILEAGE_POINT_01.Text();
        m_MileageIncrease.Text = $"▲{(isDone ? 0 : product.Mileage)}";
        // Finished mileage starts at the goal with no duration, so its text does not count up.
        if (isOnTheWay)
            m_MileageGuage.StartAnimation(isDone ? goal : 0, after, goal, isDone ? 0 : ANIMATION_DURATION);
    }
}
