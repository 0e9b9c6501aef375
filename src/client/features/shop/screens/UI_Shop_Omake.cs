/*
 * Runs the shop tab that offers one bonus product together with a series of achievements.
 * ResetDisplay drives it: ShopManager picks the row, the row's ProductIndex picks the series, and
 * UpdateView draws the product, swapping in its toggle product while the row can't be bought.
 * Achievement events refresh the list at once, but leave the reward and the restart message in two
 * fields until ShowAchieveReward tells them and resets the tab. UI_OmakeAchievementBoardList draws
 * one step of the series.
 */
using Engine;

/// <summary>The bonus tab: one product at a time, and the achievements that its purchases advance.</summary>
public sealed class UI_Shop_Omake : UI_ShopContentBase
{
    private const int NoMaximum = -1;
    private const float ResetMessageSeconds = 5;

    private List<AchieveData> m_CurrentAchieveTypeList = [];
    private ShopDisplayData? m_useShopDisplayData;

    /// <summary>What the last purchase has brought about is told when its box has been opened.</summary>
    private AchieveData? needShowAchieveReward;
    private bool m_needShowResetMsg;

    public ShopBuyButton m_BuyButton = new();
    public Descriptions m_Descriptions = new();
    public Image m_ImgProduct;
    public Label m_resetText, m_stepUpText;
    public SceneObject m_stepUpObj;

    /// <summary>All of the tab but the notice that nothing is on sale.</summary>
    public SceneObject m_Contents;
    public SceneObject m_NotOnSale;
    public UI_ScrollViewTemplate m_scrollView;

    private static ShopManager Shop => ShopManager.instance;

    public override void Initialize(ShopDisplayTabData shopDisplayTabData)
    {
        // The result is dropped: this call is made for its forced time check, and ResetDisplay
        // then asks again without forcing. The tab's data is not read, since ShopManager chooses
        // the row.
        Shop.HasPurchasableOmakeItem(forceShowTimeCheck: true);
        ResetDisplay();
    }

    public void ResetDisplay()
    {
        // The row comes first because the series is looked up by its ProductIndex, and UpdateView
        // comes last because the reset text reads the list of that series.
        m_useShopDisplayData = Shop.HasPurchasableOmakeItem(forceShowTimeCheck: false);
        (m_Contents.Active, m_NotOnSale.Active) = (m_useShopDisplayData is not null, m_useShopDisplayData is null);
        RefreshOmakeAchievements();
        m_scrollView.ScrollToTop();
        UpdateView();
    }

    public void RefreshOmakeAchievements()
    {
        SetCurrentAchieveList();
        m_scrollView.SetData(m_CurrentAchieveTypeList);
    }

    public void SetCurrentAchieveList()
    {
        // Without a row the comparison with null is false for every group, so no series is found
        // and the list becomes empty. FindAll builds a new list, which leaves the group's own list
        // as it is.
        var series = AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Forever].OfType<AchieveDataGroup>().FirstOrDefault(group =>
            group.Data.record.ShowUIType == E_SHOW_UI_TYPE.OMAKE_GACHA && group.Data.record.ShowUiRefIndex == m_useShopDisplayData?.ProductIndex);
        m_CurrentAchieveTypeList = series?.list.FindAll(AchieveManager.IsDisplayDomain) ?? [];
    }

    /// <summary>How often the series has started again; -1 without one.</summary>
    public int FindResetCount() => m_CurrentAchieveTypeList switch
    {
        [{ record.MaxResetCount: NoMaximum } first, ..] => first.ResetCount,
        [var first, ..] => Math.Min(first.record.MaxResetCount, first.ResetCount),
        _ => -1,
    };

    public void UpdateView()
    {
        if (m_useShopDisplayData is not { } row)
            return;

        ItemLooks.SetSprite(m_ImgProduct, row.IconOmake);
        // An empty list gives null here, so the -1 of FindResetCount does not reach the text. With
        // a maximum of 5 and 7 resets, FindResetCount gives 5 and the text gets 5 and 5; with no
        // maximum it gets the plain 7.
        m_resetText.Text = m_CurrentAchieveTypeList.FirstOrDefault()?.record.MaxResetCount switch
        {
            null or 0 => "",
            NoMaximum => TextEnum.ShopManager_17031012.Text(FindResetCount()),
            var most => TextEnum.ShopManager_17031013.Text(FindResetCount(), most),
        };

        // A row that can't be bought now, and whose ToggleProduct is unknown, stays in place. A
        // replacement is stored back, so the preview and the next redraw work on the row that is
        // seen.
        var replacement = Shop.IsPurchasableNow(row.ProductIndex) ? null : ShopDisplayDataTable.instance.GetData(row.ToggleProduct);
        m_useShopDisplayData = replacement ?? row;
        // The next item counts as free when a replacement stands in for a row priced below 1. A
        // row without product data compares as null, which is false.
        UpdateDescriptions(m_useShopDisplayData, isNextItemFree: replacement is not null && row.ProductData?.PriceInfo.Price < 1);
        UpdateButtons(m_useShopDisplayData, isPurchasable: true);
    }

    public void OnClickBuy()
    {
        // Asked again at the click, because the row may have changed since the tab was drawn.
        if (m_useShopDisplayData is null || Shop.HasPurchasableOmakeItem(forceShowTimeCheck: false) is not { } row)
            return;

        // Another row is drawn instead of bought, so the player doesn't pay for something that was
        // not on the screen.
        if (row != m_useShopDisplayData)
        {
            ResetDisplay();
            return;
        }

        // Forgets a reward left from before, so that ShowAchieveReward tells what this purchase
        // reaches.
        needShowAchieveReward = null;
        Shop.BuyAsShown(row);
    }

    public void OnClickPreview() => Shop.ShowPreview(m_useShopDisplayData, null, default);

    public void ShowAchieveReward()
    {
        if (needShowAchieveReward is { } reached)
            UIManager.instance.Open<UI_AchieveReward>().UpdateView(reached.record, isOmake: true);
        if (m_needShowResetMsg)
            UI_SystemMessage.Show(TextEnum.ShopManager_17031034, useQueue: false, ResetMessageSeconds);
        (needShowAchieveReward, m_needShowResetMsg) = (null, false);
        ResetDisplay();
    }

    protected override void WhenCreated()
    {
        var achievements = AchieveManager.instance;
        WhileAlive.Listen(achievements, OnAchieveUpdated);
        WhileAlive.Add(() => achievements.OnAchieveDoneEvent += OnAchieveDone, () => achievements.OnAchieveDoneEvent -= OnAchieveDone);
    }

    protected override void WhenDisabled() => Shop.CloseShopPreviewTooltip(null);

    private void UpdateDescriptions(ShopDisplayData row, bool isNextItemFree)
    {
        (m_Descriptions.Desc.Text, m_Descriptions.TimeLimitDesc.Text) = (row.DescriptionBottom, row.GetTimeLimitText());
        m_Descriptions.TimeLimitDesc.ShowIf(row.IsTimeLimit);
        m_Descriptions.m_CoolTimeText.Text = Shop.GetUpdateLimitationsStrings(row, isNextItemFree).Line;
        m_Descriptions.m_CoolTimeText.ShowIf(m_Descriptions.m_CoolTimeText.Text != "");
    }

    private void UpdateButtons(ShopDisplayData row, bool isPurchasable)
    {
        // Stays 0 for a product whose price doesn't rise in steps, or for which no step is found,
        // and 0 hides the step-up object.
        var step = row.ProductData is { PriceType: E_PRICE_TYPE.PRICE_INCREMENT } product ? Shop.GetPriceStep(product)?.ShowUiPurchaseStep ?? 0 : 0;
        m_stepUpObj.Active = step > 0;
        m_stepUpText.Text = TextEnum.UI_TBL_SHOP_PRICE_INCREMENT_STEP_01.Text(step);
        m_BuyButton.Show(row, isPurchasable);
    }

    private void OnAchieveUpdated(AchieveData? achieve)
    {
        RefreshOmakeAchievements();
        // The first step of the series standing at 0 is taken as a restart. For a null
        // achievement, or another one, the list has been refreshed but the texts are left alone.
        if (achieve is not { CurrentCount: 0 } || m_CurrentAchieveTypeList is not [var first, ..] || first.record.Index != achieve.record.Index)
            return;

        // The series has started again.
        m_needShowResetMsg = true;
        UpdateView();
    }

    /// <summary>
    /// Keeps one achievement: if a purchase completes several of the series, the last one reported
    /// replaces those before it.
    /// </summary>
    private void OnAchieveDone(AchieveData? achieve)
    {
        RefreshOmakeAchievements();
        UpdateView();
        if (achieve is not null && m_CurrentAchieveTypeList.Contains(achieve))
            needShowAchieveReward = achieve;
    }

    [Record]
    public sealed class Descriptions
    {
        public Label Desc, TimeLimitDesc, m_CoolTimeText;
    }
}

/// <summary>An achievement of the bonus tab, with its progress and reward.</summary>
public sealed class UI_OmakeAchievementBoardList : ScrollViewSlot
{
    public const int INVALID_ACHIEVE_INDEX = -1;

    public Label m_TextTitle, m_TextProgression;
    public UI_Gauge m_GaugeProgression;
    public UI_ItemSlotHolder m_RewardItemSlotHolder;
    public SceneObject m_CompleteView, m_UnCompleteView, m_TagComplete;

    public int m_AchieveIndex { get; private set; } = INVALID_ACHIEVE_INDEX;

    public override void UpdateView(object? data, bool isSelected)
    {
        var achieve = data as AchieveData;
        UpdateView(achieve, achieve is null ? null : RewardItem.CreateRewardItem(achieve.record.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value));
    }

    public void UpdateView(AchieveData? achieve, RewardItem? reward)
    {
        // A recycled slot given null loses its index here, while its texts and gauge keep their
        // former contents.
        m_AchieveIndex = achieve is { record.IsNotNull: true } ? achieve.record.Index : INVALID_ACHIEVE_INDEX;
        if (achieve is null)
            return;

        SetComplete(achieve.IsReached);
        m_TextTitle.Text = GameApp.instance.enableMissionTest ? $"{achieve.record.Title}/{achieve.State}" : achieve.record.Title;
        // Progress is the highest count in the group, cut to this step's goal. With counts of 12
        // and 0, a second step with a goal of 30 shows 12/30, and a first step with a goal of 10
        // shows 10/10. Without a group the step's own value stands.
        var (value, most) = achieve.Gauge;

        // A step itself begins to count when the one before it is done.
        value = Math.Min(most, achieve.group?.list.Max(static step => step.CurrentCount) ?? value);
        m_GaugeProgression.Initialize(value, most);
        // The numbers are hidden for goals from BEGIN_MINVALUE to END_MINVALUE, both included.
        m_TextProgression.ShowIf(achieve.record.GoalAction is < CONTENTS_ACTION.BEGIN_MINVALUE or > CONTENTS_ACTION.END_MINVALUE);
        m_TextProgression.Text = $"{value}/{most}";
        m_RewardItemSlotHolder.UpdateView(reward);
    }

    public void SetComplete(bool done) => (m_CompleteView.Active, m_TagComplete.Active, m_UnCompleteView.Active) = (done, done, !done);

    protected override void WhenStarted() => m_RewardItemSlotHolder.SetOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}
