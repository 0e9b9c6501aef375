/*
 * Lists guild buffs by tab and shows the chosen one in detail, for the player's own guild or
 * another one that he looks at. Choosing a tab sizes the list and picks its first category;
 * choosing a row stores the buff index, moves the mark and runs UpdateView. UpdateView also
 * determines the cost that OnBuffLevelUp sends later, so the two must agree on the selected buff.
 * In the own guild, changes of the stored guild carry the selection along and redraw it. Another
 * guild's buffs are shown without any way to buy, give or raise them.
 */
using Engine;

/// <summary>The buffs of a guild. Those who lead the player's own guild activate and raise them here, and its members buy them.</summary>
public sealed class UI_GuildBoard_Buff : UIBase
{
    /// <summary>
    /// Stands for no selection. WhenDisabled restores it, so that the same buff counts as a new
    /// choice at the next showing.
    /// </summary>
    private const int None = -1;
    /// <summary>
    /// The first amount that is no longer written out: 99,999,999 appears in full, 100,000,000 as
    /// MaxText.
    /// </summary>
    private const long MAX_GUILD_VALUE = 100000000;
    private const string MaxText = "99,999,999+";

    /// <summary>
    /// Taken once from the scroll view and reused for moving the selection mark. The rows show
    /// changing buffs, so each compares its own index.
    /// </summary>
    private UI_GuildBoard_BuffListItem[] m_rows = [];
    private int m_iBuffIndex = None;
    /// <summary>
    /// The table row with the price of the next step, set by ShowDetail: the next level for an
    /// active buff, the buff itself for an inactive one, null at the highest level.
    /// </summary>
    private GuildBuffData? m_cost;

    public UI_TabControl_Dynamic m_tabControl;
    public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_detail;
    public Image m_icon;
    public SceneObject m_lockMark, m_guildLevelLock, m_arrow, m_nextGroup, m_requirement, m_limitMark, m_maxMark, m_levelUpGroup, m_currencyGroup;
    public Label m_textName, m_textOpenLevel, m_textNowLevel, m_textNowInfo, m_textNextLevel, m_textNextInfo, m_textRequiredLevel;
    public Color m_metColor = Color.White, m_missedColor = Color.White;
    public Label m_textCostGold, m_textCostRelic, m_textLevelUp, m_textGuildGold, m_textGuildRelic;
    public PriceButtonInfo m_buy = new(), m_gift = new();

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildBuffDataTable Table => GuildBuffDataTable.instance;
    private static bool IsOwnView => !GuildManager.instance.IsOtherGuildMember();

    /// <summary>
    /// The draw callback and the rows are prepared before a tab is selected, and the tabs are
    /// created and named before their layout is rebuilt.
    /// </summary>
    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate(DrawRow);
        m_rows = m_scrollView.GetItems<UI_GuildBoard_BuffListItem>()!;
        var count = Table.GetGuildBuffTabCount();
        m_tabControl.ResizeTabCount(count, createNewTab: true);
        for (var tab = 0; tab < count; tab++)
            m_tabControl.SetTabName(tab, Table.GetGuildBuffTabInfo(tab)?.TabName ?? "");
        m_tabControl.RebuildTabLayout();
        m_tabControl.SelectTabView(0);
        // Added after the selection above, so a change raised during that call does not reach the
        // handler. WhenEnabled selects a tab again.
        m_tabControl.OnSelectTabEvent.Add(OnSelectTabEvent);
    }

    /// <summary>
    /// The list is resized to the new tab before it is redrawn, because DrawRow takes its
    /// categories from that tab. Then the first category is chosen at the level that the shown
    /// guild has.
    /// </summary>
    public void OnSelectTabEvent(int tabIndex)
    {
        m_scrollView.Resize(CategoriesOf(tabIndex).Count);
        m_scrollView.ScrollToTop();
        m_scrollView.UpdateRect(true);
        if (Table.GetFirstCategoryInTab(tabIndex) is { } category && Table.GetBuffDataByCategory(category, ShownBuffs()) is { } buff)
            OnBuffClick(buff.Index);
    }

    public void OnBuffClick(int buffIndex)
    {
        // Choosing the selected buff again does nothing. Code that must redraw an unchanged
        // selection therefore calls UpdateView itself, as OnUpdateGuildInfo does.
        if (buffIndex == m_iBuffIndex)
            return;
        m_iBuffIndex = buffIndex;
        MarkRows();
        UpdateView();
    }

    /// <summary>
    /// An unlocked buff is raised, a locked one activated. Both take the price and required guild
    /// level from m_cost, while name and category come from the selected buff. At the highest level
    /// m_cost is null and nothing is sent.
    /// </summary>
    public void OnBuffLevelUp()
    {
        if (Table.GetData(m_iBuffIndex) is not { } buff || m_cost is not { } cost)
            return;
        if (GuildManager.IsBuffUnLock(buff.Category, ShownBuffs()))
            Guild.RequestGuildBuffLevelUp(cost.OpenNeedGold, cost.OpenNeedRelicPiece, buff.BuffName, buff.Category, buff.BuffLevel, cost.OpenLevel);
        else
            Guild.RequestGuildBuffActive(cost.OpenNeedGold, cost.OpenNeedRelicPiece, buff.BuffName, buff.Category, cost.OpenLevel);
    }

    public void OnBuffBuy()
    {
        // The purchase is described by category and level, not by the table index that the board
        // works with.
        if (Table.GetData(m_iBuffIndex) is { } buff)
            Guild.RequestGuildBuffBuy(buff.Category, buff.BuyPriceGuildMark, buff.BuffName, buff.BuffLevel);
    }

    public void OnClickGift()
    {
        if (Table.GetData(m_iBuffIndex) is not { } buff)
            return;
        // Compares the player's own marks with the price before the popup opens. At a price of
        // 100, 99 marks end in the message and 100 go on.
        if (UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.GuildMark, 0) < buff.BuyPriceGuildMark)
        {
            UI_BMessageBox.Show(TextEnum.GUILD_BUFF_02);
            return;
        }
        // The member list is requested anew before the popup gets the buff to give.
        Guild.RequestGuildMemberInfoList();
        UIManager.instance.GetOrNew<UI_GuildPresent_Popup>().SetTargetGuildBuffData(buff);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) => OnUpdateGuildInfo());
        // Keeps the tab of the last showing; a negative index, meaning none selected, becomes tab
        // 0.
        m_tabControl.SelectTabView(Math.Max(m_tabControl.SelectedIndex, 0));
    }

    /// <summary>
    /// The cost is cleared with the selection, so a price from an earlier showing cannot be sent
    /// for another buff.
    /// </summary>
    protected override void WhenDisabled() => (m_iBuffIndex, m_cost) = (None, null);

    /// <summary>The player's own guild, the one that he looks at, or the one that he has picked in the list.</summary>
    private static List<GuildBuffInfo> ShownBuffs()
    {
        var search = UserDataStorage.GuildSearchInfo.Value;
        // The own guild comes first. Otherwise the guild picked in the list is used, but only if
        // no detail view of another guild is open and a pick exists; in the remaining cases it is
        // the guild looked at.
        var guild = IsOwnView ? Guild.Guild
            : !GuildManager.instance.IsOtherGuildDetailInfo && search.GetJoinGuildInfo(out var picked) ? picked
            : search.GetOherGuildInfo();
        // A guild without buffs gives an empty list, so callers need no null check.
        return guild.guildBuffPreset.buffs ?? [];
    }

    /// <summary>
    /// An unknown tab has no categories, which leaves the list empty instead of failing.
    /// </summary>
    private static List<int> CategoriesOf(int tabIndex) => Table.GetGuildBuffTabInfo(tabIndex)?.GuildBuffCategories ?? [];

    private static string Capped(long amount) => amount < MAX_GUILD_VALUE ? StringUtil.StringThousandsSeperate(amount) : MaxText;

    /// <summary>
    /// Rows are redrawn for whichever guild is shown, but the selection follows only in the own
    /// guild, whose data this event announces.
    /// </summary>
    private void OnUpdateGuildInfo()
    {
        m_scrollView.UpdateRect(true);
        if (!IsOwnView)
            return;
        // The index belongs to a buff at one level, so it is looked up again against the guild's
        // present buffs. It is assigned directly, since OnBuffClick would return on an unchanged
        // index and leave the costs and guild funds old.
        m_iBuffIndex = Table.RefreshBuffIndex(m_iBuffIndex, ShownBuffs());
        MarkRows();
        UpdateView();
    }

    /// <summary>
    /// Each category gives one row, at the level found for the shown guild. Missing slots, indices
    /// beyond the tab and categories without data are passed over.
    /// </summary>
    private void DrawRow(int indexUI, int indexData)
    {
        var (categories, buffs) = (CategoriesOf(m_tabControl.SelectedIndex), ShownBuffs());
        if (m_scrollView.GetSlotByIndexUI<UI_GuildBoard_BuffListItem>(indexUI) is var row && row.Exists() && indexData < categories.Count
            && Table.GetDataByCategory(categories[indexData], buffs) is { } buff)
        {
            row.UpdateView(GuildManager.IsBuffUnLock(buff.Category, buffs), buff, this);
            // Follows UpdateView, which gives the row the index that the mark is compared with.
            row.SetBuffSelect(m_iBuffIndex);
        }
    }

    private void MarkRows()
    {
        foreach (var row in m_rows)
            row.SetBuffSelect(m_iBuffIndex);
    }

    private void UpdateView()
    {
        var buff = Table.GetData(m_iBuffIndex);
        // Without a valid selection the whole detail area is hidden and its old contents stay
        // unseen.
        m_detail.Active = buff is not null;
        if (buff is null)
            return;

        var isActive = GuildManager.IsBuffUnLock(buff.Category, ShownBuffs());
        var isMax = Table.IsMaxLevel(buff.Category, buff.BuffLevel);
        ShowDetail(buff, isActive, isMax);
        if (IsOwnView)
        {
            ShowOffer(buff, isActive);
            ShowLeading(isActive, isMax);
            return;
        }

        // In another guild the player has neither offers nor leading rights, so these parts are
        // switched off; they may still be on from the own guild. The mark for the highest level is
        // shown here to anyone.
        m_limitMark.Active = m_levelUpGroup.Active = m_currencyGroup.Active = false;
        m_buy.SetActive(false);
        m_gift.SetActive(false);
        m_maxMark.Active = isMax;
    }

    private void ShowDetail(GuildBuffData buff, bool isActive, bool isMax)
    {
        m_icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(buff.BuffIcon);
        (m_textName.Text, m_textNowLevel.Text, m_textNowInfo.Text) = (buff.BuffName, GuildLooks.Level(buff.BuffLevel), buff.BuffInfo);
        (m_guildLevelLock.Active, m_lockMark.Active) = (!isActive, !isActive);
        m_textOpenLevel.Text = GuildLooks.Level(buff.OpenLevel);
        // The met colour needs the own guild and a sufficient level: guild level 5 meets a
        // requirement of 5. For another guild the missed colour is used whatever its level.
        m_textOpenLevel.Color = IsOwnView && Guild.Guild.guildLevel >= buff.OpenLevel ? m_metColor : m_missedColor;
        m_nextGroup.Active = m_arrow.Active = !isMax;
        // The requirement for raising shows only while a next level exists and the buff is already
        // active; before that, the opening level takes its place.
        m_requirement.Active = isActive && !isMax;

        // At the highest level there is no next row. Its labels then keep their former text, which
        // does not show because the group was switched off above.
        var next = isMax ? null : Table.GetNextLevelData(buff.Category, buff.BuffLevel);
        if (next is not null)
            (m_textNextLevel.Text, m_textNextInfo.Text, m_textRequiredLevel.Text) = (GuildLooks.Level(next.BuffLevel), next.BuffInfo, GuildLooks.Level(next.OpenLevel));
        // An active buff at level 2 costs what level 3 asks, and an inactive one what its own row
        // asks. An active buff at the highest level has no cost, so both labels show 0.
        m_cost = isActive ? next : buff;
        m_textCostGold.Text = StringUtil.StringThousandsSeperate(m_cost?.OpenNeedGold ?? 0);
        m_textCostRelic.Text = StringUtil.StringThousandsSeperate(m_cost?.OpenNeedRelicPiece ?? 0);
    }

    private void ShowOffer(GuildBuffData buff, bool isActive)
    {
        // An inactive buff offers neither button. ONLY_GIFT removes buying, ONLY_BUY removes
        // giving, and other product types leave both.
        m_buy.SetActive(isActive && buff.ProductType != E_GUILD_BUFF_PRODUCT_TYPE.ONLY_GIFT);
        m_gift.SetActive(isActive && buff.ProductType != E_GUILD_BUFF_PRODUCT_TYPE.ONLY_BUY);
        var level = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level ?? 0;
        // The limit itself still allows buying: with a limit of 50, a character at 50 sees the
        // price and one at 51 the reason. Without a selected character the level counts as 0.
        if (buff.CanBuyLevelBelow < level)
        {
            m_buy.SetNotInteractable(TextEnum.Guild_UI_Limit_Buy.Text(buff.CanBuyLevelBelow));
            m_gift.SetNotInteractable(TextEnum.Guild_UI_Limit_Gift.Text(buff.CanBuyLevelBelow));
            return;
        }

        var price = StringUtil.StringThousandsSeperate(buff.BuyPriceGuildMark);
        m_buy.SetPrice(price);
        m_gift.SetPrice(price);
    }

    /// <summary>
    /// Those with guild rights see the guild's funds, and either the mark for the highest level or
    /// the controls for raising. Ordinary members see only the limit mark, and that only while the
    /// buff is inactive.
    /// </summary>
    private void ShowLeading(bool isActive, bool isMax)
    {
        var isLeading = Guild.ChecktGuildAuth();
        m_maxMark.Active = isLeading && isActive && isMax;
        m_levelUpGroup.Active = isLeading && !(isActive && isMax);
        m_limitMark.Active = !isLeading && !isActive;
        m_currencyGroup.Active = isLeading;
        // The same button raises an active buff and activates an inactive one, so its text follows
        // the branch that OnBuffLevelUp will take.
        m_textLevelUp.Text = (isActive ? TextEnum.GUILD_BUFF_09 : TextEnum.GUILD_BUFF_10).Text();
        (m_textGuildGold.Text, m_textGuildRelic.Text) = (Capped(Guild.Guild.gold), Capped(Guild.Guild.relic));
    }
}

/// <summary>A button that shows a price, or why it cannot be pressed.</summary>
[Record]
public sealed class PriceButtonInfo
{
    public Button Button = null!;
    public SceneObject[] PriceObjects = [];
    public Label PriceText = null!;

    /// <summary>
    /// Button state and price parts change together, so the price decoration disappears when the
    /// button is blocked. Setting Button.Interactable directly would separate them.
    /// </summary>
    public bool Interactable
    {
        get => Button.Interactable;
        set
        {
            Button.Interactable = value;
            foreach (var part in PriceObjects)
                part.Active = value;
        }
    }

    public void SetActive(bool active) => Button.ShowIf(active);

    /// <summary>
    /// Also makes the button usable again, which undoes an earlier SetNotInteractable when another
    /// buff is chosen.
    /// </summary>
    public void SetPrice(string price) => (Interactable, PriceText.Text) = (true, price);

    /// <summary>
    /// The reason takes the place of the price in the same label. That label must therefore not be
    /// among PriceObjects, which are switched off here.
    /// </summary>
    public void SetNotInteractable(string reason) => (Interactable, PriceText.Text) = (false, reason);
}

/// <summary>A buff in the list.</summary>
public sealed class UI_GuildBoard_BuffListItem : BComponent
{
    /// <summary>
    /// Set by the first UpdateView; until then a click on the row has no effect.
    /// </summary>
    private UI_GuildBoard_Buff? m_board;
    private int m_index;

    public SceneObject m_goSelect, m_iconLock;
    public Image m_icon;
    public Label m_textName, m_textLevel, m_textOpenLevel;

    public void UpdateView(bool unlocked, GuildBuffData data, UI_GuildBoard_Buff board)
    {
        (m_board, m_index) = (board, data.Index);
        m_icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(data.BuffIcon);
        (m_textName.Text, m_textLevel.Text, m_textOpenLevel.Text) = (data.BuffName, GuildLooks.Level(data.BuffLevel), TextEnum.GuildHall_OpensAt.Text(data.OpenLevel));
        m_iconLock.Active = !unlocked;
    }

    /// <summary>
    /// Compares buff indices, not row positions, so the mark stays right when scrolling gives the
    /// row another buff.
    /// </summary>
    public void SetBuffSelect(int selectIndex) => m_goSelect.Active = selectIndex == m_index;

    public void OnClick()
    {
        if (m_board.Exists())
            m_board.OnBuffClick(m_index);
    }
}
