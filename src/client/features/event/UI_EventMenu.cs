/*
 * Fills a row of promotion icons from the active rows of FieldDisplayDataTable and slides it in
 * and out of view. Data notices lead to Refresh, which reads the table again through
 * CheackEventActive and UpdateView. Each shown icon keeps its row's index and hands it back to the
 * menu on a click, where OpenContent picks what to open. Which of the two buttons is active serves
 * as the record of whether the strip is open, so Slide swaps them before it starts the tween.
 */
using Engine;
using static FieldDisplayDataTable;

/// <summary>The play screen's strip of promotions, which slides in and out, with the buttons of the daily guide and the special missions.</summary>
[PlainTemplate(false)]
public sealed partial class UI_EventMenu : UIBase
{
    /// <summary>
    /// Together with m_iconSpacing this must match how the icons are laid out, or the closed strip
    /// stops short or goes too far.
    /// </summary>
    private const int EVENT_ICON_WIDTH = 64;
    private const int MonthlyAttendanceTab = 0, SpecialAttendanceTab = 3;

    /// <summary>
    /// Written by UpdateView and read by SlidingWidth, so a width asked for before an update still
    /// counts the old icons.
    /// </summary>
    private int m_activePromotionCount;

    public Button m_openButton, m_closeButton;
    public Box m_container;
    public Group m_Group;
    public UI_EventMenuItem[] m_promotionData = [];
    public UI_ButtonState m_DailyGuideButton;
    public float m_slidingTime = 0.5f;
    public Ease m_easeType = Ease.Linear;
    public int m_iconSpacing = 2;

    private static FieldDisplayDataTable Table => FieldDisplayDataTable.instance;

    public override void OnAwake()
    {
        WhileAlive.Listen(UserDataStorage.ContentLimitInfo, (_, _) => Refresh());
        OnClickOpenButton();
    }

    /// <summary>
    /// There is a gap between icons but none after the last: three icons with a spacing of 2 give 3
    /// * 66 - 2 = 196.
    /// </summary>
    public int SlidingWidth() => m_activePromotionCount * (EVENT_ICON_WIDTH + m_iconSpacing) - m_iconSpacing;

    public void CheackEventActive(bool movePosition) => UpdateView(Table.GetActiveList(), movePosition);

    public void UpdateView(List<FieldDisplayData> activeList, bool movePosition)
    {
        // Rows beyond the icons at hand are not shown and must not widen the strip: nine rows for
        // seven icons count as seven.
        m_activePromotionCount = Math.Min(activeList.Count, m_promotionData.Length);
        foreach (var (position, icon) in m_promotionData.Index())
        {
            icon.ShowIf(position < activeList.Count);
            if (position < activeList.Count)
                icon.UpdateView(activeList[position], this);
        }
        // An open strip rests at 0 whatever its width, so only a closed one, or one about to slide
        // in, needs a new place.
        if (!movePosition)
            return;

        // A strip on its way would stop where the old icons end.
        Tweens.StopTagged(this);
        MoveStrip(m_container, -SlidingWidth());
    }

    public void OnClickOpenButton()
    {
        CheackEventActive(true);
        Slide(open: true);
    }

    public void OnClickCloseButton() => Slide(open: false);

    public void OnClickButton(int dataIndex)
    {
        // A row that has left the table since its icon was drawn opens nothing and leaves the
        // strip as it is.
        if (Table.GetData(dataIndex) is not { } row)
            return;

        OpenContent(row);
        OnClickCloseButton();
    }

    public void OnClickDailyGuide() => UIManager.instance.GetOrNewAsync<UI_DailyGuidePopup>();

    public void OnNeedToCheckIndicator(IndicatorState indicatorState) => m_DailyGuideButton.SetIndicatorState(indicatorState);

    protected override void WhenEnabled()
    {
        // Before his first quest is done, a newcomer has other things to look at.
        WhileShown.Bind(QuestManager.instance.CompletedMainQuestGroupIndex, (group, _) => m_container.Owner.Active = group != 0);
        WhileShown.Listen(UserDataStorage.EventHotTimeInfo, (_, _) => RefreshInScene());
        WhileShown.Listen(UserDataStorage.ConditionalPackageInfo, (_, _) => RefreshInScene());
        WhileShown.Listen(UserDataStorage.DailyRewardInfo, (_, _) => Refresh());
        WhileShown.Listen(UserDataStorage.FourWeeksPackageInfo, (_, _) => Refresh());
        WhileShown.Add(SpecialPackageManager.instance.OnUpdateData, Refresh);
        // The var pattern matches null as well, so Exists has to do the test before Controllers is
        // read.
        if (CharacterManager.instance.Player is var player && player.Exists() && player.Controllers?.StateController is { } states)
            WhileShown.Add(states.OnAddState, (_, _) => OnAddState());

        WhileShown.Add(DailyGuideManager.instance.OnNeedToShowDailyGuideButton, UpdateDailyGuideButton);
        UpdateDailyGuideButton();
        WatchNewReturnMissions();
        Refresh();
    }

    /// <summary>A notice needs its place more.</summary>
    protected override void EachFrame()
    {
        // The active button marks the far end of what can be seen, so the tested area fits both
        // the open and the closed strip.
        var end = Box.Of((m_openButton.Owner.Active ? m_openButton : m_closeButton).Owner);
        var isSeen = !UIManager.instance.TopHudLayoutGroup.IsAt(Rect.Between(m_container.ToScreen(m_container.Rect.Min), end.ToScreen(end.Rect.Max)));
        (m_Group.Alpha, m_Group.TakesHits) = (isSeen ? 1 : 0, isSeen);
    }

    /// <summary>
    /// A running tween would otherwise go on writing the place of a strip that is gone.
    /// </summary>
    protected override void WhenDestroyed() => Tweens.StopTagged(this);

    private static void MoveStrip(Box strip, float x) => strip.Place = strip.Place with { X = x };

    private static void OpenContent(FieldDisplayData row)
    {
        // There is no default: a row of another type opens nothing, though OnClickButton still
        // closes the strip.
        switch (row.ContentType)
        {
            case E_CONTENT_VALUE.WEB_SHOP: PlatformZelqo.instance.StartWebShop(); break;
            case E_CONTENT_VALUE.WEB_EVENT: UtilCode.OpenWebEvent(); break;
            case E_CONTENT_VALUE.SHOP_PRODUCT: OpenShopProduct(row); break;
            case E_CONTENT_VALUE.DAYS_PACKAGE: ShopManager.instance.OpenByDisplayType(ShopDisplayTypes.FourWeeksPackage); break;
            case E_CONTENT_VALUE.GROWTH_PACKAGE: ShopManager.instance.OpenByDisplayType(ShopDisplayTypes.GrowthPackage); break;
            case E_CONTENT_VALUE.QUEST_PACKAGE: ShopManager.instance.OpenByDisplayType(ShopDisplayTypes.StoryPackage); break;
            case E_CONTENT_VALUE.ULTIMATE_PACKAGE: ShopManager.instance.OpenByDisplayType(ShopDisplayTypes.EquipCollectPackage); break;
            case E_CONTENT_VALUE.CONDITIONAL_PACKAGE: UIManager.instance.GetOrNewAsync<UI_Conditional_Package>(); break;
            case E_CONTENT_VALUE.REWARD_MENU: OpenRewardMenu(); break;
            case E_CONTENT_VALUE.HOTTIME_EVENT when SceneManager.instance.CurrentScene is { } scene: UI_HotTimeInfo_Popup.Show(scene.SceneID); break;
            case E_CONTENT_VALUE.HOTTIME_ITEM: UI_HotTimeItemInfo_Popup.Show(); break;
            case E_CONTENT_VALUE.OFFER_WALL: OfferWallHandler.instance.RequestPlacementEventMenu(row.ContentValue); break;
        }
    }

    private static void OpenShopProduct(FieldDisplayData row)
    {
        // ContentValue is text; if it is no unsigned number, or the shop table has no row for it,
        // nothing opens.
        if (uint.TryParse(row.ContentValue, out var product) && ShopDisplayDataTable.instance.GetData(product) is { } display)
            ShopManager.instance.GotoBuy(display.CategoryType, -1);
    }

    private static void OpenRewardMenu()
    {
        if (Table.CheckEventReward())
            UI_DailyReward.OpenAndChangeTab(UserDataStorage.DailyRewardInfo.Value.hasNewAttendance ? MonthlyAttendanceTab : SpecialAttendanceTab);
    }

    private void UpdateDailyGuideButton() => m_DailyGuideButton.ShowIf(DailyGuideManager.instance.NeedToShowDailyGuideButton);

    /// <summary>A closed strip hides its new icons too, and an open one stays open.</summary>
    private void Refresh() => CheackEventActive(m_openButton.Owner.Active);

    private void RefreshInScene()
    {
        // Between scenes CurrentScene is null, and the notice is dropped.
        if (SceneManager.instance.CurrentScene is not null)
            Refresh();
    }

    private void OnAddState()
    {
        // The table is read again only if the check on the hot-time item passes, not at each state
        // the player gains.
        if (Table.CheckEventHotTimeItem())
            Refresh();
    }

    private void Slide(bool open)
    {
        (m_openButton.Owner.Active, m_closeButton.Owner.Active) = (!open, open);
        // The earlier tween must go first, or two would write the same X with different ends.
        // Closed halfway through opening, a strip 196 wide then ends at -196.
        Tweens.StopTagged(this);
        Tweens.To(m_container, static strip => strip.Place.X, MoveStrip, open ? 0 : -SlidingWidth(), m_slidingTime).Eased(m_easeType).Tagged(this);
    }
}

/// <summary>An icon of the event menu.</summary>
[PlainTemplate(false)]
public sealed class UI_EventMenuItem : UIBase
{
    private UI_EventMenu? m_uiEventMenu;
    /// <summary>
    /// The index is kept instead of the row, so the menu looks the row up afresh on each click.
    /// </summary>
    private int m_dataIndex;

    public Image m_menuImage;
    public Label m_menuName;
    public SceneObject m_indicator;

    public void UpdateView(FieldDisplayData fieldData, UI_EventMenu uiEventMenu)
    {
        (m_dataIndex, m_uiEventMenu) = (fieldData.Index, uiEventMenu);
        m_menuImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(fieldData.IconImage);
        m_menuName.Text = fieldData.ContentName;
        m_indicator.Active = fieldData.ContentType == E_CONTENT_VALUE.REWARD_MENU;
    }

    public void OnClickButton()
    {
        // The menu is null until the first UpdateView, so a click before that does nothing.
        if (m_uiEventMenu.Exists())
            m_uiEventMenu.OnClickButton(m_dataIndex);
    }
}
