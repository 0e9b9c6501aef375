/*
 * Runs the shop window, where each tab maps to a kind of content that is made once and then
 * reused. Callers choose the first tab through static state before the window exists, or call
 * ChangeTabByShopCategoryType once it is open. WhenStarted builds the tabs, subscribes OnSelectTab
 * and selects the first one; OnSelectTab then shows the matching content and hands it the tab. The
 * window also marks tabs that need attention and plays the opening of bought boxes. Tab indexes
 * are the indexes of ShopDisplayTabDataTable throughout.
 */
using Engine;
using Placement = OfferWallDefine.PlacementType;

/// <summary>What a tab of the shop shows.</summary>
public abstract class UI_ShopContentBase : BComponent
{
    /// <summary>Called each time a tab of its kind is selected.</summary>
    public abstract void Initialize(ShopDisplayTabData shopDisplayTabData);

    /// <summary>The page of that kind, made under the parent when it is first asked for; null when its template is missing.</summary>
    public static UI_ShopContentBase? GetOrNew(Dictionary<ShopDisplayTypes, UI_ShopContentBase> pages, ShopDisplayTypes type, string templatePath, SceneObject parent)
    {
        if (pages.TryGetValue(type, out var made))
            return made;
        // A page is stored just when its template exists. After a failure the next request for
        // that kind tries to load it again.
        if (GameResourceManager.instance.Load<SceneObject>(templatePath) is var template && template.Exists())
            return pages[type] = template.Copy(parent).Get<UI_ShopContentBase>()!;

        Debug.LogError($"The shop has no template {templatePath}.");
        return null;
    }
}

/// <summary>The shop: a column of tabs, and one content for each kind of tab.</summary>
public sealed class UI_Shop : ShopWindow
{
    /// <summary>The window makes its list of tabs anew when it starts, so the tab to start on is kept by its category.</summary>
    private static ShopCategoryTypes s_initialCategory;

    private readonly Dictionary<ShopDisplayTypes, UI_ShopContentBase> m_ShopContents = [];
    private BoxOpenDirector? m_BoxOpenDirector;

    public UI_TabControl_Dynamic m_uiTab;
    public ScrollArea m_TabScrollRect;
    public SceneObject m_contentTransform;

    /// <summary>
    /// Worked out from the category at each reading, so it follows the table as it is at that
    /// moment.
    /// </summary>
    public static int InitialTapIndex => Tabs.GetIndexByCategoryType(s_initialCategory);

    /// <summary>For the content that has sub tabs, which resets it.</summary>
    public static int InitialSubTapIndex { get; private set; }
    public static bool IsInitShopUI { get; private set; }

    /// <summary>
    /// Null until the first valid tab is selected; UIPage_Shop then shows no currencies of its own.
    /// </summary>
    public ShopDisplayTabData? CurrentTab { get; private set; }

    private static ShopDisplayTabDataTable Tabs => ShopDisplayTabDataTable.instance;

    /// <summary>
    /// For use before the window starts, since WhenStarted reads the category once and then clears
    /// it. ChangeTabByShopCategoryType serves a window that is already open.
    /// </summary>
    public static void SetInitialTabByShopCategoryType(ShopCategoryTypes category, int subCategory) =>
        (s_initialCategory, InitialSubTapIndex) = (category, Tabs.GetSubIndexByCategoryTypes(category, subCategory));

    public static void ResetSubTabIndex() => InitialSubTapIndex = 0;

    public static void ShowCurrenciesOf(ShopDisplayTabData tab)
    {
        if (UIManager.instance.uiGameSystemTopBar.currencyCollection is var currencies && currencies.Exists())
            currencies.UpdateCurrencyOrder(tab.GetTopbarDisplayCurrencyTypes());
    }

    public void ChangeTabByShopCategoryType(ShopCategoryTypes category, int subCategory)
    {
        // The sub tab is set before the tab is selected, because selecting it initializes the
        // content that reads this index.
        InitialSubTapIndex = Tabs.GetSubIndexByCategoryTypes(category, subCategory);
        m_uiTab.OnSelectTab(Tabs.GetIndexByCategoryType(category));
    }

    /// <summary>Null until a tab of that kind has been selected.</summary>
    public UI_ShopContentBase? Get(ShopDisplayTypes type) => m_ShopContents.GetValueOrDefault(type);

    /// <summary>
    /// Made on first use, and again if the earlier one has been destroyed.
    /// </summary>
    public BoxOpenDirector GetBoxOpenDirector() => m_BoxOpenDirector.Exists() ? m_BoxOpenDirector : m_BoxOpenDirector = BoxOpenDirector.Create();

    public void UpdateTabIndicator()
    {
        for (var index = 0; index < Tabs.CategoryCount; index++)
        {
            var category = Tabs.GetDataByIndex(index)!.CategoryType;
            m_uiTab.SetTabButtonTagAttention(index, IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(category, ShopIndicatorInformation.AnySubCategory));
        }
    }

    public void OnSelectTab(int tabIndex)
    {
        // An index that the table does not know changes nothing: the current tab and its content
        // stay.
        if (Tabs.GetDataByIndex(tabIndex) is not { } tab)
            return;

        CurrentTab = tab;
        // Pages are kept by kind, so two tabs of the same kind share one page. If the template is
        // missing, the loop below hides the other pages and none is shown.
        var shown = UI_ShopContentBase.GetOrNew(m_ShopContents, tab.DisplayType, TemplateOf(tab.DisplayType), m_contentTransform);
        foreach (var content in m_ShopContents.Values)
            content.ShowIf(content == shown);
        ShowCurrenciesOf(tab);
        // A reused page still holds the rows of the tab shown before, so it is initialized on each
        // selection, not just when it is made.
        if (shown.Exists())
            shown.Initialize(tab);
        m_TabScrollRect.EnsureTargetVisible(m_uiTab.TabButtonList[tabIndex].rectTransform, allowOverlap: false);
        if (PlacementOf(tab.CategoryType) is { } placement)
            OfferWallHandler.instance.RequestPlacement(placement);
    }

    public void OnShopPurchaseCompleted(SC_ShopBuyProduct reply)
    {
        var result = reply.resultReward;
        // The box animation runs just for products that ask for it. The reward notice below is
        // queued for each completed purchase.
        if (ShopDisplayDataTable.instance.GetData(reply.shopProductIndex) is { HasOpenAnimation: true })
            GetBoxOpenDirector().StartDirection(reply.shopProductIndex, result.rewardInvenItemArr, result.rewardInvenItemUnmergeArr);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(new RewardResultData(result, CharacterManager.instance.SelectedCharacterIndex.Value));
    }

    public void OnClickLawPopup() => UIManager.instance.GetOrNewAsync<UI_ShopPaymentAct_Popup>(static (_, _) => { });

    public void OnClickCoupon() => UI_BMessageBox_Coupon.Show();

    public override void Close()
    {
        DestroyDirector();
        base.Close();
    }

    protected override void WhenStarted()
    {
        Tabs.CheckUnUsed();
        // The tabs must exist before one is selected, and the handler must be added before
        // SelectTabView so that the first selection fills the content. The starting category is
        // cleared after its use, so it does not carry over to the next window.
        MakeTabs();
        m_uiTab.OnSelectTabEvent.Add(OnSelectTab);
        m_uiTab.SelectTabView(InitialTapIndex);
        (IsInitShopUI, s_initialCategory) = (true, ShopCategoryTypes.None);
        OfferWallHandler.instance.RequestPlacement(Placement.EnterShop1);
        UpdateTabIndicator();
    }

    protected override void WhenEnabled()
    {
        var notices = IndicatorManager.ShopIndicatorInformation;
        WhileShown.Add(PacketFlow_Shop.OnItemPurchaseCompleted, OnShopPurchaseCompleted);
        WhileShown.Add(notices.OnNeedToCheckFreeItem, UpdateTabIndicator);
        WhileShown.Add(notices.OnNeedToCheckSpecialPackageReward, UpdateTabIndicator);
        // Brings the marks up to date for changes that came while the window was not listening.
        UpdateTabIndicator();
        // Polled on a timer, so that the icon follows the event when it begins or ends while the
        // shop is open. WhenDisabled stops the timer.
        Every(0, 1, MarkRaisedChances);
    }

    protected override void WhenDisabled() => CancelTimers();

    protected override void WhenDestroyed()
    {
        IsInitShopUI = false;
        // Close may have destroyed the director already; the check in DestroyDirector allows both
        // calls.
        DestroyDirector();
    }

    /// <summary>
    /// Null stands for a category without a placement, for which OnSelectTab requests nothing.
    /// </summary>
    private static Placement? PlacementOf(ShopCategoryTypes category) => category switch
    {
        ShopCategoryTypes.Package => Placement.EnterShopPackage,
        ShopCategoryTypes.Equip => Placement.EnterShopEquip,
        ShopCategoryTypes.Gold => Placement.EnterShopGold,
        _ => null,
    };

    /// <summary>
    /// A kind without a case of its own uses the plain list template, but still gets its own copy,
    /// because pages are kept by kind.
    /// </summary>
    private static string TemplateOf(ShopDisplayTypes type) => "UI/Prefab/" + type switch
    {
        ShopDisplayTypes.Rune => "UI_Shop_Rune",
        ShopDisplayTypes.Recommend => "UI_Shop_Recommend",
        ShopDisplayTypes.Package => "UI_Shop_Package",
        ShopDisplayTypes.Omake => "UI_Shop_Omake",
        _ => "UI_Shop_List",
    };

    private void MakeTabs()
    {
        m_uiTab.ResizeTabCount(Tabs.CategoryCount, createNewTab: true);
        for (var index = 0; index < Tabs.CategoryCount; index++)
            m_uiTab.SetTabName(index, Tabs.GetDataByIndex(index)!.Name);

        // Measured after the tabs have been made and named. The column scrolls just when it is
        // taller than its area: 900 in an area of 700 does, 700 in 700 does not.
        var mustScroll = m_uiTab.rectTransform.Height > Box.Of(m_TabScrollRect.Owner).Height;
        m_TabScrollRect.Enabled = mustScroll;
        m_TabScrollRect.VerticalBar.ShowIf(mustScroll);
    }

    private void MarkRaisedChances()
    {
        var areChancesRaised = UserDataStorage.InGameEventInfo.Value.IsEventContent(E_EVENT_TYPE.GACHA_RATE_UP);
        // Writes the icon of each tab, not just the gacha tab, so that it also goes away when the
        // event is over.
        for (var index = 0; index < Tabs.CategoryCount; index++)
            m_uiTab.SetTabEventIcon(index, areChancesRaised && Tabs.GetDataByIndex(index)!.UniqueIndex == ShopDisplayTabDataTable.GachaTab);
    }

    private void DestroyDirector()
    {
        if (m_BoxOpenDirector.Exists())
            m_BoxOpenDirector.Owner.Destroy();
    }
}
