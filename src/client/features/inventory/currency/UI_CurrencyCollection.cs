/*
 * Fills a fixed row of widgets with the currencies that the page in front asks for, and keeps
 * their numbers current. After Initialize, a page change runs through OnPageChanged to
 * UpdateCurrencyOrder, which assigns the types, sets the widths and refreshes the values. Changes
 * to the account refresh the amounts, while tickets are also read every frame. A press is shared
 * state: OnDown records the widget and the time, EachFrame opens the tooltip once it has lasted
 * long enough, and OnUp ends it.
 */
using Engine;
using static CurrencyType;

/// <summary>The currencies and tickets in the top bar. The page in front says which.</summary>
public sealed class UI_CurrencyCollection : Component
{
    private const int TownShopTab = 2000;
    /// <summary>
    /// Widgets share Room with a Gap between neighbours. Four get (696 + 8) / 4 - 8 = 168 each,
    /// exactly the widest; five get 132.8, and 5 * 132.8 + 4 * 8 is 696 again.
    /// </summary>
    private const float Room = 696, Gap = 8, WidestWidget = 168;

    /// <summary>
    /// The first set lasts from Initialize to Release, the second only while the component is
    /// enabled.
    /// </summary>
    private readonly Subscriptions m_subscriptions = new(), m_whileShown = new();
    private float m_SkillTooltipDuration = -1;
    /// <summary>
    /// Null while no press is waiting for its tooltip.
    /// </summary>
    private float? m_DownStartTime;
    private CurrencyWidget? m_pressed;

    public CurrencyWidget[] m_currencyWidgets = [];

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static UIPageController Pages => UIManager.instance.PageController;

    public void Initialize()
    {
        m_subscriptions.Add(Pages.OnUIPageViewChaged, OnPageChanged);
        m_subscriptions.Bind(UserDataStorage.AccountInfo, (_, _) => UpdateView());
    }

    /// <summary>Gold and both kinds of cash come first and in the same order on every page.</summary>
    public void UpdateCurrencyOrder(IEnumerable<CurrencyType> currencies)
    {
        // OrderBy is stable, so everything after gold and the two kinds of cash keeps the order
        // the page gave.
        CurrencyType[] types = [.. currencies.OrderBy(static type => type switch { Gold => 0, UserCash => 1, CharacterCash => 2, _ => 3 })];
        for (var i = 0; i < m_currencyWidgets.Length; i++)
        {
            // Widgets left over get null and thus type None, which neither IsAmount nor IsTicket
            // accepts, so later refreshes pass them by. Types beyond the last widget are not
            // shown.
            m_currencyWidgets[i].SetInfo(i < types.Length ? CurrencyInfoDataTable.instance.GetCurrencyInfo(types[i]) : null);
            m_currencyWidgets[i].SetActiveObject(i < types.Length);
            // An empty list counts as one type, which keeps the divisor above zero.
            m_currencyWidgets[i].rectTransform.Width = Math.Min(WidestWidget, (Room + Gap) / Math.Max(types.Length, 1) - Gap);
        }
        // SetInfo has just emptied the counts, so they must be written again here.
        UpdateView();
    }

    public void OnDown(int index)
    {
        // Without the setting the wait is -1, which any elapsed time exceeds, so the tooltip opens
        // in the next frame.
        m_SkillTooltipDuration = ClientConfigDataTable.instance.Get("SkillTooltipDuration")?.FloatValue ?? -1;
        (m_pressed, m_DownStartTime) = (m_currencyWidgets[index], Clock.UnscaledTime);
    }

    public void OnUp()
    {
        // A release before the wait is over cancels the tooltip; a later one closes it.
        m_DownStartTime = null;
        if (m_pressed.Exists())
            m_pressed.m_Tooltip.Active = false;
    }

    public void OnClickCurrency(int index)
    {
        if (index >= m_currencyWidgets.Length || Pages.IsPetPageDirection)
            return;

        var type = m_currencyWidgets[index].Type;
        // On the hair dye page a click on cash does not go to the shop directly. The page receives
        // the purchase as a callback and is left to run it.
        if (type is UserCash or CharacterCash && Pages.IsHairDyePage(out var page))
            page!.OnClickCurrency(() => Buy(type));
        else
            Buy(type);
    }

    /// <summary>Undoes <see cref="Initialize"/>.</summary>
    public void Release() => m_subscriptions.Clear();

    protected override void WhenEnabled()
    {
        const AccountInformation.CurrencyUpdateFlag All = AccountInformation.CurrencyUpdateFlag.All;
        // Kept in a local so that the listener is removed from the same account it was added to,
        // even if AccountInfo holds another by then.
        var account = Account;
        m_whileShown.Add(() => account.AddListener(All, OnCurrencyChanged, getValue: true), () => account.RemoveListener(All, OnCurrencyChanged));
    }

    protected override void WhenDisabled() => m_whileShown.Clear();

    protected override void EachFrame()
    {
        UpdateTickets();
        // With no press waiting the difference is null and the comparison false, so m_pressed is
        // not touched. Clearing the start time makes this happen once per press. The tooltip opens
        // only if the widget's amount was cut short.
        if (Clock.UnscaledTime - m_DownStartTime >= m_SkillTooltipDuration)
            (m_DownStartTime, m_pressed!.m_Tooltip.Active) = (null, m_pressed.IsToolTip);
    }

    /// <summary>
    /// Amounts have no maximum and are read from the account. A type in neither this list nor
    /// IsTicket keeps the empty count that SetInfo left.
    /// </summary>
    private static bool IsAmount(CurrencyType type) => type is Gold or CharacterCash or Opal or UserCash or UserCashPaid or UserCashFree
        or HonorPoint or RelicPiece or GuildMark or ArenaCoin or Emerald or Sapphire or SiegeWarPoint;

    private static bool IsTicket(CurrencyType type) => type is QuestTicket or ArenaTicket or DungeonClearTicket or InfiltrationTicket
        or DungeonPartyRaidTicket or DungeonTicket or EliteDungeonTicket or ColosseumTicket or EternalSanctumTicket_Single or EternalSanctumTicket_Guild
        or GuildDungeon or SiegeVisit or SiegeSkirmish or EventDungeonTicket or EventRaidTicket or GenocideDungeon or GenocideDungeonRaid
        or DungeonPartyRaidSupportTicket or EventDungeonPartyRaidSupportTicket or HolyDungeon or DailyQuestClearTicket;

    /// <summary>
    /// Cash, relic pieces and arena coins have their own answers and are tested before the product
    /// table. A type without a product does nothing when clicked.
    /// </summary>
    private static void Buy(CurrencyType type)
    {
        if (type is CharacterCash or UserCash)
            ShopManager.instance.GotoBuyDiamond();
        else if (type == RelicPiece)
            ShopManager.instance.GotoBuy(ShopCategoryTypes.Etc, 0);
        else if (type == ArenaCoin)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.COLOSEUM_MSG_48);
        else if (ProductOf(type) is { } product)
            ShopManager.instance.ShowBuyPopup(product, false);
    }

    private static ShopItemKey? ProductOf(CurrencyType type) => type switch
    {
        Gold => ShopItemKey.BuyGold,
        DungeonPartyRaidTicket => ShopItemKey.BuyTicketDungeonPartyRaid,
        ArenaTicket => ShopItemKey.BuyTicketArenaPVP,
        DayOfWeekTicket => ShopItemKey.BuyTicketDailyDungeon,
        QuestTicket => ShopItemKey.BuyTicketQuest,
        DungeonClearTicket => ShopItemKey.BuyTicketDungeonClear,
        InfiltrationTicket => ShopItemKey.BuyTicketInfiltration,
        DungeonTicket => ShopItemKey.BuyTicketDungeon,
        EliteDungeonTicket => ShopItemKey.BuyTicketEliteDungeon,
        ColosseumTicket => ShopItemKey.BuyTicketArenaColosseum,
        EternalSanctumTicket_Single => ShopItemKey.BuyTicketEternalSanctum,
        GuildDungeon => ShopItemKey.BuyTicketGuildDungeon,
        GenocideDungeon => ShopItemKey.BuyTicketGenocideDungeon,
        HolyDungeon => ShopItemKey.BuyTicketHolyWar,
        DailyQuestClearTicket => ShopItemKey.BuyDailyQuestClearTicket,
        EventDungeonTicket => ShopItemKey.BuyTicketEventAttributeDungeon,
        EventRaidTicket => ShopItemKey.BuyTicketEventRaidDungeon,
        _ => null,
    };

    /// <summary>
    /// The town shop takes its currencies from the shop table instead of from the page. No page, or
    /// no data for the tab, gives an empty list, which hides every widget.
    /// </summary>
    private void OnPageChanged(UIPageBase? page, int pageCount) => UpdateCurrencyOrder(page is UIPage_TownShop
        ? ShopDisplayTabDataTable.instance.GetTownShopDataByCategory(TownShopTab)?.GetTopbarDisplayCurrencyTypes() ?? []
        : page?.GetViewingCurrencyTypes() ?? []);

    private void OnCurrencyChanged(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account) => UpdateView();

    private void UpdateView()
    {
        foreach (var widget in m_currencyWidgets)
        {
            // Arena coins belong to the selected character and count as 0 if there is none.
            // Without a selected realm the amounts stay as they were.
            if (IsAmount(widget.Type) && Account.SelectedRealm is not null)
                widget.UpdateInfo(widget.Type == ArenaCoin ? Account.SelectedCharacter?.ArenaCoin ?? 0 : Account.GetCurrency(widget.Type, 0), CurrencyWidget.UNLIMITED);
        }
        UpdateTickets();
    }

    /// <summary>
    /// Runs every frame because the countdown moves without any account event; UpdateInfo drops
    /// values that have not changed.
    /// </summary>
    private void UpdateTickets()
    {
        foreach (var widget in m_currencyWidgets)
        {
            if (!IsTicket(widget.Type) || Account.SelectedRealm?.TicketInfos is not { } tickets)
                continue;

            var ticket = TicketInfos.GetTicketType(widget.Type);
            widget.UpdateInfo(tickets.GetCount(ticket), tickets.GetMaxCount(ticket));
            // Only quest tickets show the time to the next one. For the others the label stays
            // hidden, as SetInfo left it.
            if (widget.Type == QuestTicket)
                widget.SetRemainTime(tickets.GetRemainTimeToNext(ticket));
        }
    }
}
