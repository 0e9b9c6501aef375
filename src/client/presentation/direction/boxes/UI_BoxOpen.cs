/*
 * Shows one of four button sets, a price and a mileage gauge, and passes clicks on to whoever set
 * the callbacks. SetPrice keeps the price, so that its colour can be worked out again when a
 * currency changes. ShowMileageInfo fills the gauge and then ignores further calls until
 * HideMileage, run by HideAll or by disabling, clears m_Tier.Active. A timer shows the completion
 * effect once the gauge has run full.
 */
using Engine;

/// <summary>The buttons, the price and the mileage below the cards of a box.</summary>
public sealed class UI_BoxOpen : UIBase
{
    public enum ButtonShowMode
    {
        HideAll = 0,
        ShowOpenAllButton = 1,
        ShowTryAgainAndClose = 2,
        ShowCloseOnly = 3,
    }

    private const float ANIMATION_DURATION = 1;

    private static readonly Color TooExpensive = Extension.FromBytes(254, 37, 37, 255);

    private ShopDisplayData? m_DisplayData;
    private PriceInformation m_price = new();

    public Button m_openAllButton, m_buyAgainButton, m_closeButton, m_CloseButtonOnCenterPosition;

    /// <summary>What a single card is, below it when it is turned.</summary>
    public Label m_Name;
    public UI_CurrencyIcon m_PriceIcon;
    public Label m_PriceText;
    public SceneObject m_Tier, m_TierComplete, m_TierCompleteAlarm;
    public Label m_TierCompleteText;
    public MileageGuage m_MileageGuage;

    public Action? onClickOpenAll { get; set; }
    public Action? onClickBuyAgain { get; set; }
    public Action? onClickClose { get; set; }

    /// <summary>The next purchase reaches the tier, or it was reached before.</summary>
    public static bool CompletesMileage(ShopDisplayData product, int mileageIndex) =>
        MileageInformation.IsTierDue(MileageOf(mileageIndex), product.ProductData?.Mileage ?? 0, MileageDataTable.instance.GetGoal(mileageIndex));

    public void ShowButtons(ButtonShowMode mode)
    {
        m_openAllButton.ShowIf(mode == ButtonShowMode.ShowOpenAllButton);
        m_buyAgainButton.ShowIf(mode == ButtonShowMode.ShowTryAgainAndClose);
        m_closeButton.ShowIf(mode == ButtonShowMode.ShowTryAgainAndClose);
        m_CloseButtonOnCenterPosition.ShowIf(mode == ButtonShowMode.ShowCloseOnly);
        m_Name.ShowIf(mode is ButtonShowMode.ShowTryAgainAndClose or ButtonShowMode.ShowCloseOnly);
        // Besides hiding the gauge, this lets the next ShowMileageInfo fill it again.
        if (mode == ButtonShowMode.HideAll)
            HideMileage();
    }

    public void SetPrice(PriceInformation priceInformation)
    {
        m_price = priceInformation;
        var price = priceInformation.Price;
        // At price 0 the icon goes and a fixed text stands in for the number.
        m_PriceIcon.ShowIf(price != 0);
        m_PriceIcon.IconType = UtilCode.ConvertToCurrencyType(priceInformation.PriceType);
        m_PriceText.Text = price != 0 ? StringUtil.StringThousandsSeperate(price) : TextEnum.UI_BoxOpen_15000053.Text();
        ShowWhetherAffordable();
    }

    /// <summary>Fills the panel once each time the screen is shown.</summary>
    /// <param name="isTierGet">A card has just shown the tier reward.</param>
    public void ShowMileageInfo(ShopDisplayData displayItem, bool isTierGet)
    {
        var index = displayItem.TierMileageIndex;
        // Tiers count from 1, so a lower index means a product without mileage.
        if (index < 1)
        {
            m_Tier.Active = m_TierCompleteAlarm.Active = false;
            return;
        }
        // The active state doubles as the mark that the panel is filled. Without this check a
        // repeated call would start the gauge over.
        if (m_Tier.Active)
            return;

        (m_Tier.Active, m_DisplayData) = (true, displayItem);
        var current = MileageOf(index);
        // Once progress is done there is no next purchase to measure, so the product's toggle
        // decides about the alarm instead.
        m_TierCompleteAlarm.Active = current == MileageInformation.ProgressDone ? displayItem.ToggleMileageProduct != 0 : CompletesMileage(displayItem, index);
        m_TierCompleteText.Text = UI_ShopTierInfo_Popup.CompleteText;
        AnimateGauge(current, (int)MileageDataTable.instance.GetGoal(index), isTierGet);
    }

    public void ShowTierCompleteEffect() => m_TierComplete.Active = true;

    public void OnClickOpenAll() => onClickOpenAll?.Invoke();

    public void OnClickBuyAgain() => onClickBuyAgain?.Invoke();

    public void OnClickClose() => onClickClose?.Invoke();

    /// <summary>Does what the button for it would do, if there is one now.</summary>
    public void GoOn()
    {
        // With "try again" and "close" on screen this closes; it never buys, so going on spends
        // nothing by way of onClickBuyAgain.
        if (m_openAllButton.IsLive)
            OnClickOpenAll();
        else if (m_closeButton.IsLive || m_CloseButtonOnCenterPosition.IsLive)
            OnClickClose();
    }

    public void OnClickViewMileage()
    {
        if (m_DisplayData is null)
            return;

        UI_ShopTierInfo_Popup.Show(m_DisplayData.TierMileageIndex).UpdateTierInfo(m_DisplayData);
    }

    protected override void WhenEnabled() => WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.All, ShowWhetherAffordable);

    protected override void EachFrame() => m_MileageGuage.AnimateTextUI();

    protected override void WhenDisabled()
    {
        HideMileage();
        // The tier popup is opened from this panel and must not outlive it. The manager itself may
        // already be gone by now.
        if (UIManager.instance.Exists())
            UIManager.instance.Delete<UI_ShopTierInfo_Popup>();
    }

    private static int MileageOf(int index) => (int)UserDataStorage.MileageInfo.Value.GetMileage(index);

    /// <summary>
    /// A balance equal to the price is enough: at a price of 300, 299 turns the text red and 300
    /// leaves it white.
    /// </summary>
    private void ShowWhetherAffordable() => m_PriceText.Color = UserDataStorage.AccountInfo.Value.GetCurrency(m_price.PriceType) < m_price.Price ? TooExpensive : Color.White;

    private void AnimateGauge(int current, int goal, bool isTierGet)
    {
        // Progress of 0 right after a tier reward drains the bar from full to empty; otherwise it
        // stays empty. The text shows 0 at once.
        if (current == 0)
        {
            m_MileageGuage.StartAnimateSlider(isTierGet ? 1 : 0, 0, ANIMATION_DURATION);
            m_MileageGuage.StartAnimation(0, 0, goal, 0);
            return;
        }

        // ProgressDone is a marker and not an amount, so the goal replaces it before the division.
        // The effect waits until the bar is full.
        if (current == MileageInformation.ProgressDone)
        {
            After(ANIMATION_DURATION, ShowTierCompleteEffect);
            current = goal;
        }
        // The cast prevents integer division: 30 of 40 gives 0.75, not 0. A goal of 0 counts as
        // full.
        m_MileageGuage.StartAnimateSlider(0, goal > 0 ? current / (float)goal : 1, ANIMATION_DURATION);
        m_MileageGuage.StartAnimation(0, current, goal, ANIMATION_DURATION);
    }

    private void HideMileage()
    {
        // A completion effect still waiting would otherwise appear after the panel was hidden.
        CancelTimers();
        m_Tier.Active = m_TierComplete.Active = false;
    }
}
