/*
 * Keeps a snapshot of the running, previous, next and first season and draws the tabs of one popup
 * from it. OnAwake subscribes to tab, inventory, season and reward signals, then calls Initialize,
 * which reloads the snapshot, sets the realm and selects the main tab. Each tab change goes
 * through OnClickTab, which switches the contents and calls UpdateSeasonEventBoard to fill the
 * chosen one. The snapshot has to be loaded before a board is drawn, because the boards read the
 * fields and take no season from outside. The remaining time is refreshed separately by a
 * repeating call.
 */
using Engine;

/// <summary>The running season: what it is about, its game, its ranking and its shop. Between two seasons, the rewards of the last one and the time of the next.</summary>
[PlainTemplate(false)]
public sealed class UI_SeasonEventMain : UIPopup
{
    /// <summary>
    /// The values serve as indices into both m_Tab.TabNodes and m_CategoryContents, so the order
    /// here has to match the order of the tabs and contents in the template.
    /// </summary>
    public enum TabTypes
    {
        Main = 0,
        Game = 1,
        Ranking = 2,
        EventShop = 3,
        /// <summary>
        /// Equals the number of tabs before it and is no tab itself.
        /// </summary>
        Max = 4,
    }

    /// <summary>
    /// Filled by UpdateGameBoard when a game is first shown, so GetSeaonEventGamePrefab returns
    /// null for a type until then.
    /// </summary>
    private readonly Dictionary<SeasonEventType, UI_SeasonEventGameBase> m_SeasonEventGameUIDictionary = [];
    /// <summary>
    /// Reloaded together by InitSeasonEventData. A null m_SeasonEventData means that no season
    /// could be found, and most readers then fall back to the previous one.
    /// </summary>
    private SeasonEventData? m_SeasonEventData, m_PrevSeasonEventData, m_NextSeasonEventData, m_FirstSeasonEventData;
    /// <summary>
    /// The realm whose ranking is shown. It is one above the index of the selected realm tab.
    /// </summary>
    private E_REALM m_eCurrentRealm = E_REALM.TARSK;

    public UI_Tab m_Tab, m_RealmTab;
    public Image m_imgCoin, m_imgEventBG, m_MainBannerImage, m_ContentBackgroundImage;
    public SceneObject m_NPCGroup;
    public Label m_txtCoinCount, m_txtRemindTimeTitle, m_txtRemindTime, m_txtCategoryText, m_MainDescription1, m_MainDescription2, m_MainContentButtonText;

    /// <summary>By <see cref="TabTypes"/>. The game and the shop are made when they are first shown.</summary>
    public SceneObject[] m_CategoryContents = [];
    /// <summary>
    /// Parent of the game and shop objects that Make copies.
    /// </summary>
    public SceneObject m_Pivot;
    public UI_SeasonRankingBoard m_RankingBorad;
    public Button m_HelpButton, m_MainContentButton;

    /// <summary>
    /// Stays as the template set it until the shop tab is shown; ShowShop makes one only if none
    /// exists.
    /// </summary>
    [Optional] public UI_EventShop_List? m_ShopList;

    private static SeasonEventManager Seasons => SeasonEventManager.instance;
    private static ShopDisplayTabDataTable ShopTabs => ShopDisplayTabDataTable.instance;

    public override void OnAwake()
    {
        Input.KeepKeys(this);
        // Undone by hand in WhenDestroyed, so the two calls have to stay paired.
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        WhileAlive.Add(m_Tab.OnSelectedIndexChanged, OnClickTab);
        WhileAlive.Add(m_RealmTab.OnSelectedIndexChanged, OnSelectedRealmChanged);
        WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => OnItemInventoryInfoChanged());
        WhileAlive.Add(Seasons.OnChangeeSeasonEventState, OnChangedSeasonEventState);
        // A removed season can be any of the four in the snapshot, so everything is reloaded and
        // the popup returns to the main tab.
        WhileAlive.Add(Seasons.OnRemoveSeasonEventState, _ => Initialize());
        WhileAlive.Add(IndicatorManager.SeasonEventIndicatorInformation.OnNeedToCheckHasReward, OnNeedToCheckHasReward);
        WhileAlive.Add(PacketFlow_Rank.RxRankReward, Recve_SC_RankReward);
        Initialize();
        WhileAlive.Bind(IndicatorTarget.SeasonEvent, _ => OnNeedToCheckHasReward(SeasonEventIndicatorInformation.CheckType.All));
    }

    /// <summary>
    /// Hides the contents first, then loads the seasons, then picks the realm and the tab.
    /// SelectTab comes last because it draws the main board from the seasons loaded just before.
    /// </summary>
    public void Initialize()
    {
        foreach (var content in m_CategoryContents)
            content.Active = false;
        InitSeasonEventData();
        // Realm indices start at 1 and tab indices at 0. A realm with index 2 selects tab 1, and
        // the next line turns that back into realm 2. Without a selected realm TARSK is taken.
        m_RealmTab.SelectedIndex = (UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? (int)E_REALM.TARSK) - 1;
        m_eCurrentRealm = (E_REALM)(m_RealmTab.SelectedIndex + 1);
        SelectTab(TabTypes.Main);
    }

    /// <summary>
    /// Reloads the snapshot and redraws what surrounds the contents: tab names, visibility, coin
    /// and marks. It doesn't redraw the open board, so a caller that keeps the tab has to call
    /// UpdateSeasonEventBoard afterwards.
    /// </summary>
    public void InitSeasonEventData()
    {
        m_SeasonEventData = GetProgressFirstSeasonEventData();
        m_PrevSeasonEventData = Seasons.GetPrevSeasonDataByCurrentTIme();
        m_NextSeasonEventData = Seasons.GetNextSeasonDataByCurrentTIme();
        m_FirstSeasonEventData = Seasons.GetFirstSeasonEventData();
        if (m_SeasonEventData is null)
            UpdateNotSeasonEventUI();
        else
            UpdateSeasonEventUI(m_SeasonEventData);
    }

    /// <summary>The one in progress, else the first that is not over.</summary>
    public static SeasonEventData? GetProgressFirstSeasonEventData()
    {
        // Remembers the first season that has a table row, whatever its state, in case none is in
        // progress. With states ended, in progress, the second one wins; with only an ended one,
        // that one is returned.
        SeasonEventData? first = null;
        foreach (var season in Seasons.ProgressSeasonEventDic.Values)
        {
            var row = SeasonEventDataTable.instance.GetDataFromPool(season.m_EventIndex);
            // Ends the search at the first season in progress. If its row is missing from the
            // table, the row remembered so far is returned, which may be null.
            if (season.m_SeasonEventState == SeasonEventState.EVENT_PROGRESS)
                return row ?? first;
            first ??= row;
        }
        return first;
    }

    public UI_SeasonEventGameBase? GetSeaonEventGamePrefab(SeasonEventType type) => m_SeasonEventGameUIDictionary.GetValueOrDefault(type);

    /// <summary>
    /// Shows the content at the tab's index and hides the others before drawing. The board may
    /// replace its content object through Make, which therefore has to activate the new object
    /// itself.
    /// </summary>
    public void OnClickTab(int tapIndex)
    {
        for (var index = 0; index < m_CategoryContents.Length; index++)
            m_CategoryContents[index].Active = index == tapIndex;
        UpdateSeasonEventBoard((TabTypes)tapIndex);
    }

    public void OnClickMainContentButton()
    {
        // Asks again at the click, because the button's visibility dates from the last reload of
        // the seasons and the right to join may have changed since.
        if (m_SeasonEventData is not { } season || !Seasons.CanJoinSeasonEventDungeon(season.Index))
            return;
        IndunManager.instance.OnClick_MenuEliteDungeon();
        Close();
    }

    public void OnClickRewardInfo()
    {
        // Between seasons the rewards of the previous season are shown. Nothing opens when there
        // is neither season or when the ranking has no row.
        if ((m_SeasonEventData ?? m_PrevSeasonEventData) is { } season && RankDataTable.instance.Get(season.EventRankIndex) is { } ranking)
            UIManager.instance.GetOrNewAsync<UI_EventRankReward_Popup>((_, screen) => ((UI_EventRankReward_Popup)screen).UpdateView(ranking.RankIndex, ranking.RankName));
    }

    public void OnClickHelp(int helpKey)
    {
        if (UtilCode.IsFirstTouch)
            UtilCode.ShowHelp(helpKey);
    }

    /// <summary>
    /// Runs every second because the text counts down to seconds.
    /// </summary>
    protected override void WhenStarted() => Every(0, 1, InvokeRemindTime);

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    /// <summary>
    /// The table row names the game, while the server's entry tells the state. Both are needed:
    /// m_SeasonEventData may hold a season that is no longer in progress, and a COIN_COLLECTOR
    /// season gets no game tab even while it runs.
    /// </summary>
    private static bool IsShowGameTabButton(SeasonEventData season) => season.EventGameType != SeasonEventType.COIN_COLLECTOR
        && Seasons.GetSeasonEventServerData(season.Index) is { m_SeasonEventState: SeasonEventState.EVENT_PROGRESS };

    private static ShopDisplayTabData? ShopOf(SeasonEventData season) => ShopTabs.GetSeasonEventDataByIndex(season.refShopTablndex);

    private static void Load(Image image, string sprite) => image.Sprite = GameResourceManager.instance.GetSpriteFromPool(sprite);

    /// <summary>
    /// Calls OnClickTab itself, so the content is redrawn even when the tab was already selected.
    /// </summary>
    private void SelectTab(TabTypes tab)
    {
        m_Tab.SelectedIndex = (int)tab;
        OnClickTab((int)tab);
    }

    /// <summary>
    /// Leaves the main tab alone, which is why UpdateSeasonEventBoard can fall back to it when
    /// another tab has nothing to show.
    /// </summary>
    private void ShowTabs(bool game, bool ranking, bool shop)
    {
        m_Tab.TabNodes[(int)TabTypes.Game].ShowIf(game);
        m_Tab.TabNodes[(int)TabTypes.Ranking].ShowIf(ranking);
        m_Tab.TabNodes[(int)TabTypes.EventShop].ShowIf(shop);
    }

    private void UpdateSeasonEventUI(SeasonEventData season)
    {
        // Without a shop row the method stops before touching anything, so tabs, names, coin and
        // background keep what they showed before.
        if (ShopOf(season) is not { } shop)
            return;

        ShowTabs(IsShowGameTabButton(season), ranking: true, shop: true);
        UpdateRankItemUI(season.RankItemIndex);
        m_Tab.SetTabText((int)TabTypes.Main, season.HomeTapName);
        m_Tab.SetTabText((int)TabTypes.Game, season.GameTabName);
        m_Tab.SetTabText((int)TabTypes.Ranking, season.RankTabName);
        m_Tab.SetTabText((int)TabTypes.EventShop, shop.Name);
        Load(m_imgEventBG, season.EventImage);
        // The button follows the right to join the dungeon, not the mere presence of a season.
        m_MainContentButton.Owner.Active = Seasons.CanJoinSeasonEventDungeon(season.Index);
        UpdateRankTabIndicator(season.EventRankIndex);
        UpdateGameTabIndicator();
    }

    private void UpdateNotSeasonEventUI()
    {
        // The shop tab can outlive its season: it uses the previous season, or the first one if
        // there is no previous. The ranking tab needs a real previous season, and the game tab is
        // hidden.
        var withShop = m_PrevSeasonEventData ?? m_FirstSeasonEventData;
        m_MainContentButton.Owner.Active = false;
        ShowTabs(game: false, ranking: m_PrevSeasonEventData is not null, shop: withShop is not null);
        m_Tab.SetTabText((int)TabTypes.Main, TextEnum.SEASON_EVENT_TAB1.Text());
        m_Tab.SetTabText((int)TabTypes.Ranking, m_PrevSeasonEventData?.RankTabName ?? "");
        if (withShop is not null && ShopOf(withShop) is { } shop)
            m_Tab.SetTabText((int)TabTypes.EventShop, shop.Name);
        // Index 0 stands for no season here; UpdateRankItemUI hides the coin if the item table has
        // nothing under the index it gets.
        UpdateRankItemUI(m_PrevSeasonEventData?.RankItemIndex ?? 0);
    }

    /// <summary>
    /// Each case takes the seasons its tab may show, in order of preference. The main tab can also
    /// announce the next season, the game needs a running one, and the ranking and shop may use a
    /// past one. If the main or ranking tab finds no season, its earlier content stays, apart from
    /// the category text cleared above.
    /// </summary>
    private void UpdateSeasonEventBoard(TabTypes tab)
    {
        m_NPCGroup.Active = m_ContentBackgroundImage.Owner.Active = tab != TabTypes.Main;
        m_txtCategoryText.Text = "";
        switch (tab)
        {
            case TabTypes.Main when (m_SeasonEventData ?? m_PrevSeasonEventData ?? Seasons.GetNextSeasonDataByCurrentTIme()) is { } season:
                (m_MainDescription1.Text, m_MainDescription2.Text) = (season.HomeTapDesc1, season.HomeTapDesc2);
                Load(m_MainBannerImage, season.HomeBaanerImageName);
                break;
            case TabTypes.Game when m_SeasonEventData is { } season && IsShowGameTabButton(season):
                UpdateGameBoard(season);
                break;
            case TabTypes.Ranking when (m_SeasonEventData ?? m_PrevSeasonEventData) is { } season:
                ShowRanking(season);
                break;
            case TabTypes.EventShop when (m_SeasonEventData ?? m_PrevSeasonEventData ?? m_FirstSeasonEventData) is { } season:
                m_txtCategoryText.Text = season.ShopDesc;
                ShowShop(season);
                break;
            // Reached when the game or shop case above found no season to show. If the game tab is
            // open when its season leaves EVENT_PROGRESS, the player is taken to the main tab. The
            // call can't loop, since Main doesn't match this case.
            case TabTypes.Game or TabTypes.EventShop:
                SelectTab(TabTypes.Main);
                break;
        }
    }

    private void UpdateGameBoard(SeasonEventData season)
    {
        m_txtCategoryText.Text = season.GameTabDesc;
        // One board is kept for each game type and reused by later seasons of that type; only the
        // season index is set anew.
        if (!m_SeasonEventGameUIDictionary.TryGetValue(season.EventGameType, out var board))
        {
            // Only BINGO has a prefab here. For other types, or if the prefab can't be loaded,
            // nothing is stored, so the next visit tries again.
            board = season.EventGameType == SeasonEventType.BINGO ? Make<UI_SeasonEventGameBase>("UI/Prefab/UI_EventGame_Bingo", TabTypes.Game) : null;
            if (!board.Exists())
                return;
            m_SeasonEventGameUIDictionary.Add(season.EventGameType, board);
        }
        if (board is UI_SeasonEventGame_Bingo bingo)
            bingo.SetSeasonBingo(season.Index);
    }

    private void ShowRanking(SeasonEventData season)
    {
        m_txtCategoryText.Text = season.RankTabDesc;
        // Sets the button's text for the running season only. The board may change it again in
        // UpdateDetailView once the player's ranking details are known.
        if (season == m_SeasonEventData)
            m_RankingBorad.SetRecvButtonText(TextEnum.UI_SEASON_EVENT_RANK_05.Text());
        m_RankingBorad.UpdateSubTypeTabBySeasonEventIndex(m_eCurrentRealm, RankDataBase.Types.Event, season.Index);
    }

    private void ShowShop(SeasonEventData season)
    {
        // The list is made once, but initialized at each visit, because the season and with it the
        // shop row may have changed.
        if (!m_ShopList.Exists())
            m_ShopList = Make<UI_EventShop_List>("UI/Prefab/UI_EventShop_List", TabTypes.EventShop);
        if (m_ShopList.Exists() && ShopOf(season) is { } shop)
            m_ShopList.Initialize(shop);
    }

    /// <summary>Puts a part that is not in the screen's own template into the content of its tab.</summary>
    private T? Make<T>(string template, TabTypes tab) where T : BComponent
    {
        // Returns null before changing anything if the prefab is missing, so the tab keeps its
        // present content.
        var prefab = GameResourceManager.instance.Load<T>(template);
        if (!prefab.Exists())
            return null;

        // Hides the object that OnClickTab has just activated, then puts the copy in its slot so
        // that later tab changes switch the copy. The copy is activated here because OnClickTab's
        // loop has already run.
        m_CategoryContents[(int)tab].Active = false;
        var made = prefab.Owner.Copy(m_Pivot).Get<T>();
        m_CategoryContents[(int)tab] = made!.Owner;
        made.Owner.Active = true;
        return made;
    }

    /// <summary>
    /// Looks up the item that ranks the season and shows its icon with the player's amount. An
    /// unknown item hides the icon and empties the count, so no coin of an earlier season remains.
    /// </summary>
    private void UpdateRankItemUI(int itemIndex)
    {
        var coin = ItemDataTable.instance.GetItemFromPool(itemIndex);
        m_imgCoin.ShowIf(coin.IsNotNull);
        m_txtCoinCount.Text = coin.IsNotNull
            ? TextEnum.UI_SEASON_EVENT_BASE_02.Text(UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.ItemCoin, itemIndex))
            : "";
        if (coin.IsNotNull)
            Load(m_imgCoin, coin.IconName);
    }

    private void InvokeRemindTime()
    {
        var now = InGameEventInformation.Now;
        // Counts to the end of the season while that lies ahead, otherwise to the start of the
        // next one. A season still held after its end date therefore gives way to the next. With
        // neither, the default tuple leaves no date and both labels are hidden.
        var (title, end) = m_SeasonEventData is { } season && season.m_EventEndDate > now ? (TextEnum.UI_SEASON_EVENT_BASE_03, season.m_EventEndDate)
            : m_NextSeasonEventData is { } next ? (TextEnum.UI_SEASON_EVENT_BASE_05, next.m_EventStartDate)
            : default;
        m_txtRemindTimeTitle.ShowIf(end != default);
        m_txtRemindTime.ShowIf(end != default);
        if (end == default)
            return;

        // Stops at zero when the date passes before the snapshot is reloaded. The parts are shown
        // separately: 26 hours, 3 minutes and 5 seconds become 1, 2, 3 and 5.
        var left = end > now ? end - now : TimeSpan.Zero;
        m_txtRemindTimeTitle.Text = title.Text();
        m_txtRemindTime.Text = TextEnum.UI_SEASON_EVENT_BASE_04.Text(left.Days, left.Hours, left.Minutes, left.Seconds);
    }

    private void OnSelectedRealmChanged(int index)
    {
        // Between seasons a realm change is ignored and m_eCurrentRealm keeps its value.
        if (m_SeasonEventData is not { } season)
            return;
        m_eCurrentRealm = (E_REALM)(index + 1);
        ShowRanking(season);
    }

    private void OnChangedSeasonEventState(SeasonEventServerData changed)
    {
        // A season that starts resets the popup to its main tab. When scoring ends or rewards
        // begin, the player stays on the open tab and only its data is redrawn. Other states
        // change nothing.
        if (changed.m_SeasonEventState == SeasonEventState.EVENT_PROGRESS)
        {
            Initialize();
        }
        else if (changed.m_SeasonEventState is SeasonEventState.RANK_SCORE_ACCUMULATION_END or SeasonEventState.RANKREWARD_ING)
        {
            InitSeasonEventData();
            UpdateSeasonEventBoard((TabTypes)m_Tab.SelectedIndex);
        }
    }

    private void OnItemInventoryInfoChanged() => UpdateRankItemUI((m_SeasonEventData ?? m_PrevSeasonEventData)?.RankItemIndex ?? 0);

    private void OnNeedToCheckHasReward(SeasonEventIndicatorInformation.CheckType checkType)
    {
        // Content rewards mark the game tab and rank rewards the ranking tab. All updates both,
        // while a single type leaves the other mark as it was.
        var notice = IndicatorManager.SeasonEventIndicatorInformation;
        if (checkType is SeasonEventIndicatorInformation.CheckType.All or SeasonEventIndicatorInformation.CheckType.Content)
            m_Tab.TabNodes[(int)TabTypes.Game]!.IsAttention = notice.HasAnyReward(SeasonEventIndicatorInformation.CheckType.Content);
        if (checkType is SeasonEventIndicatorInformation.CheckType.All or SeasonEventIndicatorInformation.CheckType.Rank)
            m_Tab.TabNodes[(int)TabTypes.Ranking]!.IsAttention = notice.HasAnyReward(SeasonEventIndicatorInformation.CheckType.Rank);
    }

    private void UpdateGameTabIndicator() => m_Tab.TabNodes[(int)TabTypes.Game]!.IsAttention = Seasons.HasRewardBingo();

    /// <summary>
    /// A ranking without details for the player counts as having no reward, since the pattern fails
    /// on null.
    /// </summary>
    private void UpdateRankTabIndicator(E_RANK_INDEX rankIndex) =>
        m_Tab.TabNodes[(int)TabTypes.Ranking]!.IsAttention = UserDataStorage.RankInfo.Detail.Value.Get(rankIndex) is { CanReceiveReward: true };

    /// <summary>
    /// The answer to a claim can change only the ranking's mark, so the game's is not checked.
    /// </summary>
    private void Recve_SC_RankReward() => OnNeedToCheckHasReward(SeasonEventIndicatorInformation.CheckType.Rank);
}

/// <summary>The shop that takes the season's coin.</summary>
public sealed class UI_EventShop_List : UI_Shop_List
{
    public override ShopDisplayTabType ShopDisplayTabType => ShopDisplayTabType.SeasonEventShop;
}
