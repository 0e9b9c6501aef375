/*
 * Lets the player pick a weekday and one of its dungeons, and leads through the questions before
 * entry. UIPage_DailyDungeon loads the screen hidden; Init hands it a UIData, and each click
 * changes that object and redraws everything through UpdateView. An entry runs from
 * OnClick_StartDungeon through AskPrice, perhaps AskCash, then OnAnswerCashEnter and
 * EndMatchAndEnter to Enter. The same UIData is passed along that path, and IsStillOffered
 * compares it with the current one, because an answer may come after Init has replaced it.
 */
using Engine;

/// <summary>The weekday dungeons. Its screen stays hidden until the server has told the day.</summary>
public sealed class UIPage_DailyDungeon : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.Weekday_Title;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_SpecialDungeon_Daily>().SetActiveObject(false);
    }
}

/// <summary>The days of the week, the dungeons of the chosen one, and what the chosen dungeon asks and gives.</summary>
public sealed partial class UI_SpecialDungeon_Daily : PageScreen
{
    /// <summary>
    /// Null until Init, which replaces the object instead of changing it. IsStillOffered relies on
    /// that: the same reference means the same offer.
    /// </summary>
    private UIData? m_uiData;

    /// <summary>From Monday, as all three.</summary>
    public SceneObject[] m_imgDayOfWeekActiveSigns = [];
    public Image[] m_imgDayOfWeekRewardIcons = [];
    public SceneObject[] m_imgDayOfWeekToday = [];
    public UI_SpecialDungeon_ListItem[] m_uiDungeonList = [];
    public UI_SpecialDungeon_DungeonInfo m_uiDungeonInfo;

    public void Init(UIData data)
    {
        m_uiData = data;
        UpdateView();
    }

    public void OnSelectMapIndex(int mapIndex)
    {
        m_uiData!.selectedSceneID = mapIndex;
        UpdateView();
    }

    /// <param name="day">From Monday.</param>
    public void OnClickWeek(int day)
    {
        // The day has to be set first, because SearchOpenedMapList filters by it. That call also
        // picks a new selectedSceneID, so a choice made on another day does not carry over.
        m_uiData!.selectOfWeek = day;
        m_uiData.SearchOpenedMapList();
        UpdateView();
    }

    public void OnClick_BuyTicket() => ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketDailyDungeon, false);

    public void OnClickHelpBtn() => UI_BMessageBox_Help.Show(
        TextEnum.Weekday_HelpTitle.Text(),
        $"{TextEnum.Weekday_Help1.Text()}\n{TextEnum.Weekday_Help2.Text()}\n\n{TextEnum.Weekday_Help3.Text()}\n\n{TextEnum.Weekday_Help4.Text()}\n\n{TextEnum.Weekday_Help5.Text()}",
        Align.Left,
        useSign: false);

    public void OnClick_StartDungeon()
    {
        var data = m_uiData!;
        // The warning measures against PowerMax and DefMax of the first goal, while the info panel
        // counts a goal as reached from PowerMin and DefMin. With a range of 100 to 150, an attack
        // of 120 is shown as enough and still brings up the question.
        if (data.SelectedRule is { } rule && UIData.CanClearFirstWave(rule))
            AskPrice(data);
        else
            DungeonText.Ask(TextEnum.MSG_TITLE_NOTICE, TextEnum.Weekday_AskTooWeak, () => AskPrice(data));
    }

    protected override void WhenEnabled()
    {
        // Init has to come before the screen is enabled, or neither the listeners nor the day
        // check are set up in this call.
        if (m_uiData is null)
            return;
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterDailyDungeon);
        WhileShown.Listen(UserDataStorage.AccountInfo, (_, _) => UpdateView());
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateView);
        Every(1, 1, FollowDay);
        for (var day = 0; day < Weekdays.Count; day++)
        {
            // A day without dungeons gives -1 and keeps the icon it has.
            if (WeekDayDungeonRuleDataTable.instance.GetRewardIndexByDay(day) is not -1 and var item)
                m_imgDayOfWeekRewardIcons[day].Sprite = DungeonLooks.IconOfItem(item);
        }
    }

    /// <summary>
    /// WhenEnabled starts the day check anew each time, so it has to end here.
    /// </summary>
    protected override void WhenDisabled() => CancelTimers();

    /// <summary>At midnight other dungeons open. The server's may come a little later than the client's.</summary>
    private void FollowDay()
    {
        // The told day changes only when Init brings new data, so the request is repeated at each
        // check until then.
        if (m_uiData!.dayOfWeek != Weekdays.ToIndex((int)NetworkManager.ServerNow.DayOfWeek))
            PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();
    }

    private void UpdateView()
    {
        var data = m_uiData!;
        for (var day = 0; day < Weekdays.Count; day++)
            (m_imgDayOfWeekActiveSigns[day].Active, m_imgDayOfWeekToday[day].Active) = (day == data.selectOfWeek, day == data.dayOfWeek);
        foreach (var (index, row) in m_uiDungeonList.Index())
        {
            // Rows past the end of the list are hidden and must not be drawn, as they have no
            // rule: with three dungeons, the rows from index 3 on are off.
            row.Owner.Active = index < data.openedMapList.Count;
            if (row.Owner.Active)
                row.UpdateView(data.openedMapList[index], data.openedMapList[index].MapIndex == data.selectedSceneID, OnSelectMapIndex);
        }

        m_uiDungeonInfo.Owner.Active = data.SelectedRule is not null;
        m_uiDungeonInfo.UpdateView(data);
    }

    /// <summary>A question that was open at midnight was about the dungeons of the day before.</summary>
    private bool IsStillOffered(UIData data) => data == m_uiData || DungeonText.Refuse(TextEnum.Weekday_NewDay);

    private void AskPrice(UIData data)
    {
        if (!IsStillOffered(data))
            return;
        // NextPrice takes the used entries as capacity less tickets: with 1 ticket left of 3, two
        // are used and prices[2] applies.
        if (data.NextPrice is not { } price)
            DungeonText.Refuse(TextEnum.Weekday_NoTickets);
        else if (price.price == 0 && PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, () => OnAnswerCashEnter(data, 0), () => IsStillOffered(data));
        else if (price.price == 0)
            OnAnswerCashEnter(data, 0);
        else if (price.priceType == E_PRICE_TYPE.CASH)
            AskCash(data, data.Discounted(price));
    }

    /// <summary>The character's cash goes first; the account's only when the player agrees.</summary>
    private void AskCash(UIData data, int cost)
    {
        var account = UserDataStorage.AccountInfo.Value;
        var own = account.GetCurrency(E_PRICE_TYPE.CHAR_CASH);
        // The character can pay alone, so no account cash is requested and 0 is passed on.
        if (cost <= own)
        {
            DungeonText.Ask(TextEnum.Weekday_PayTitle, TextEnum.Weekday_AskPay, () => OnAnswerCashEnter(data, 0));
        }
        else if (cost > account.GetCurrency(E_PRICE_TYPE.CASH))
        {
            ShopManager.instance.ShowBuyDiamond();
        }
        else if (UIManager.instance.New<UI_Purchase_Popup>() is var popup && popup.Exists())
        {
            // Only the part that the character lacks is asked of the account: a cost of 100 with
            // 30 of his own gives 70. Own is below cost in this branch, so the result is above
            // zero.
            var shared = (int)(cost - own);
            popup.UpdateViewShopExceptionInfo(data.IsToday ? "PRODUCT_INFO_WEEKELY_DUNGEON_DAY_RESET" : "PRODUCT_INFO_WEEKELY_DUNGEON_OTHER_RESET", shared, own);
            popup.OnClosed = answer =>
            {
                // Closing the popup with another answer drops the entry.
                if (answer == DialogResults.Ok)
                    OnAnswerCashEnter(data, shared);
            };
        }
    }

    private void OnAnswerCashEnter(UIData data, int userCash)
    {
        if (!IsStillOffered(data))
            return;
        if (PartyMatchingManager.instance.IsPartyMatching)
            DungeonText.Ask(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_IndunManager_12, () => EndMatchAndEnter(data, userCash));
        else
            SceneManager.AskLoneInfiltratorFirst(() => EndMatchAndEnter(data, userCash));
    }

    private void EndMatchAndEnter(UIData data, int userCash)
    {
        // Checked before the match is ended, so that an outdated answer does not cost the player
        // his place in it.
        if (IsStillOffered(data))
            PartyMatchingManager.instance.EndMatchFor(() => Enter(data, userCash));
    }

    private static void Enter(UIData data, int userCash)
    {
        var scenes = SceneManager.instance;
        // Both days go back to the server's count from Sunday: index 0, Monday, becomes 1, and
        // index 6, Sunday, becomes 0.
        var args = new SceneManager.JoinSceneDailyArgs { dayOfWeek = Weekdays.ToServer(data.dayOfWeek), selectOfWeek = Weekdays.ToServer(data.selectOfWeek), UseUserCash = userCash };
        scenes.GoToNewRun(data.selectedSceneID, args);
        // The result is read from the same args that GoToNewRun was given, so this must follow the
        // call. After a failure, or in the lobby, the pages stay as they are.
        if (args.result == SceneManager.JoinSceneArgs.Result.Success && !scenes.IsLobbyScene())
            UIManager.instance.PageController.BackTo(1);
    }
}

/// <summary>Leads to the weekday dungeons.</summary>
public sealed class UI_SpecialDungeon_SelectPopup : UIPopup
{
    public void OnClick_Daily()
    {
        // Only requests the data and closes; the popup opens no page itself.
        PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();
        Close();
    }

    public void OnClick_Close() => Close();
}
