/*
 * Shows the mails of the shared store, filtered by the selected tab. While visible it listens to
 * the store, the indicators and the connection, requests the first page and redraws the scroll
 * view on each store update. Scrolling far enough down requests the mails that follow the oldest
 * known one; the store's m_isRequestMoreMail keeps such requests from overlapping and is cleared
 * by an update or by a timer. Rows are UI_Board_Mail objects that are refilled as they scroll. For
 * a mail with a random box the window steps aside until the BoxOpenDirector has closed.
 */
using Engine;

/// <summary>The mailbox: a tab for each kind of mail. It loads further pages as the player scrolls, and forgets them all when it is hidden.</summary>
public sealed class UI_MailSystem : UIPopup
{
    private const float MORE_MAIL_SCROLLBAR_RATE = 0.7f;

    private UI_Board_Mail[] m_mailScrollSlots = [];
    private BoxOpenDirector? m_BoxOpenDirector;

    /// <summary>A tab's index is its <see cref="E_MAIL_TYPE"/>.</summary>
    public UI_Tab m_uiTab;
    public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_RecvAllMailBtn;
    public Label m_RecvAllMailBtnText;
    public Label m_MailAmountText;
    public SceneObject m_EmptyHint;

    /// <summary>After so many seconds without a reply, a page may be asked for again.</summary>
    public float m_reRequestMoreMailTime = 1;

    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;
    private static MailIndicatorInformation Indicator => IndicatorManager.MailIndicatorInformation;
    private ScrollArea ScrollArea => m_scrollView.Owner.Get<ScrollArea>()!;

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate(OnUpdateView_ScrollSlot);
        m_mailScrollSlots = m_scrollView.GetItems<UI_Board_Mail>()!;
        // WhileAlive entries are added once for the popup's whole life; those in WhenEnabled are
        // added at each showing.
        WhileAlive.Add(m_uiTab.OnTabClick, tabTop_TabClick);
        WhileAlive.Add(ScrollArea.OnChange, _ => OnValueChanged());

        var links = UserDataStorage.LinkToContentsInfo.Value;
        WhileAlive.Add(() => links.AddDeletePopupList(this), () => links.RemoveDeletePopupList(this));
    }

    public void OnClose() => uiFrame.Close();

    public void OnRetrieveItemAll()
    {
        // On the ITEM tab ChangeRecvAllMailBtnText hides this button; a call there would end in
        // the message box.
        if (Store.FilterType is E_MAIL_TYPE.POINT or E_MAIL_TYPE.SHARE)
            Store.OnRetrieveItemAllItem(ignore_fail: true);
        else if (Store.FilterType == E_MAIL_TYPE.MESSAGE)
            Store.OnDeleteAllMessage();
        else
            UI_BMessageBox.Show(TextEnum.MailManager_100390);
    }

    public void UpdateView_ScrollView(bool resetScroll)
    {
        if (resetScroll)
            m_scrollView.ScrollToTop();
        // The view takes its size from the filtered count before the rows are redrawn. Amount and
        // empty hint are refreshed here as well, so callers need not do it.
        m_scrollView.Resize(Store.FilteredMailCount);
        m_scrollView.UpdateRect(true);
        OnChangeMailCount();
    }

    /// <summary>Behind the cards of a box it leaves the key to them.</summary>
    public override bool OnDownBackButton() => !BoxOpenDirector.IsOnStage && base.OnDownBackButton();

    protected override void WhenEnabled()
    {
        // The listeners are in place before the list is requested below, so the reply finds them.
        WhileShown.Bind(UserDataStorage.MailBoxInfo, OnUpdateMailBox);
        WhileShown.Add(Store.EachRetrieveMailItemEvent, OnRetrievedItemInfoPopup);
        WhileShown.Add(Store.OnRetrieveMailRandomItemEvent, OnRetrieveRandomItem);
        WhileShown.Add(Store.ChangeMailCountEvent, OnChangeMailCount);
        WhileShown.Add(Store.OnMailArrivedEvent, OnMailArrived);
        // Kept in a local so that the handler is removed from the same object it was added to.
        var connection = DisconnectHandler.instance;
        WhileShown.Add(() => connection.OnReconnect += LoadAgain, () => connection.OnReconnect -= LoadAgain);
        WhileShown.Add(Indicator.OnNeedToCheckHasRewardMail, UpdateTabIndicator);
        WhileShown.Add(Indicator.OnNeedToCheckHasNewMessage, UpdateTabIndicator);

        MailManager.instance.StartScheduler();
        MailManager.instance.Send_CS_MailList(Store.FilterType);
        UpdateView_ScrollView(resetScroll: true);
        OnTabAwakeFinished();
    }

    protected override void WhenStarted() => OnTabAwakeFinished();

    protected override void WhenDisabled()
    {
        // Keeps a timer of this showing from clearing the flag of a request made in the next one.
        CancelTimer(ResetRequestMoreMailFlag);
        if (MailManager.instance.Exists())
            MailManager.instance.EndScheduler();
        // Messages that arrived while this tab was open count as noticed once the mailbox is
        // hidden.
        if (Store.FilterType == E_MAIL_TYPE.MESSAGE)
            Indicator.ClearNewMailIndicator();
        // No count event is sent, as this screen is just being hidden; WhenEnabled requests the
        // list afresh.
        Store.ClearMailInfo(sendChangeMailCountEvent: false);
    }

    protected override void WhenDestroyed()
    {
        // The director is a separate object created on demand, so it does not go away with the
        // popup by itself.
        if (m_BoxOpenDirector.Exists())
            m_BoxOpenDirector.Owner.Destroy();
    }

    private static void OnMailArrived(E_MAIL_TYPE type)
    {
        // Only the tab in view is requested again; mail of another type changes nothing here.
        if (type != Store.FilterType)
            return;

        // The player is looking at the messages: from now on only unread ones keep the red dot lit.
        if (type == E_MAIL_TYPE.MESSAGE)
            Indicator.ClearNewMailIndicator();
        MailManager.instance.Send_CS_MailList(type);
    }

    /// <summary>Mails may have been taken whose replies went with the line.</summary>
    private static void LoadAgain()
    {
        // Read before the store is cleared, so that the reload goes to the tab that was open.
        var type = Store.FilterType;
        Store.ClearMailInfo(sendChangeMailCountEvent: false);
        MailManager.instance.ChangeTabEvent(type);
    }

    private static void OnRetrievedItemInfoPopup(MailRetrieveInfo outcome)
    {
        // Only failures are reported here.
        if (outcome.m_result != E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(outcome.m_errorMessage);
    }

    private static void ResetRequestMoreMailFlag() => Store.m_isRequestMoreMail = false;

    private void OnTabAwakeFinished()
    {
        m_uiTab.SelectedIndex = (int)Store.FilterType;
        ChangeRecvAllMailBtnText(Store.FilterType);
        UpdateTabIndicator();
    }

    private void tabTop_TabClick(TabClickEventArgs click)
    {
        var type = (E_MAIL_TYPE)click.NewIndex;
        if (type == E_MAIL_TYPE.MESSAGE)
            Indicator.ClearNewMailIndicator();
        MailManager.instance.ChangeTabEvent(type);
        // Uses the clicked type and not the store's filter, so it does not depend on when
        // ChangeTabEvent changes that filter.
        ChangeRecvAllMailBtnText(type);
    }

    private void ChangeRecvAllMailBtnText(E_MAIL_TYPE type)
    {
        m_RecvAllMailBtn.Active = type != E_MAIL_TYPE.ITEM;
        m_RecvAllMailBtnText.Text = (type == E_MAIL_TYPE.MESSAGE ? TextEnum.MailManager_100388 : TextEnum.MailManager_100387).Text();
    }

    private void UpdateTabIndicator()
    {
        // Tab nodes are indexed by type, so each value from POINT up to but not including MAX
        // needs a node. The message tab lights up for a new arrival or for any unread mail that
        // has not expired; the others light up for rewards to take.
        for (var type = E_MAIL_TYPE.POINT; type < E_MAIL_TYPE.MAX; type++)
        {
            var tab = m_uiTab.TabNodes[(int)type]!;
            if (type == E_MAIL_TYPE.MESSAGE)
                tab.IsNew = Indicator.HasNewMessage() || StoredMailInfoDataTable.instance.HasUnreadUnexpiredMail();
            else
                tab.IsAttention = Indicator.HasRewardMail(type);
        }
    }

    private void OnChangeMailCount()
    {
        var count = Store.GetMailCountByCurrentType();
        // A zero during loading is not final, so the label stays blank then; the hint waits for
        // the end of loading and needs both counts to be zero.
        m_MailAmountText.Text = Store.IsLoading && count == 0 ? "" : $"{count}";
        m_EmptyHint.Active = Store is { IsLoading: false, FilteredMailCount: 0 } && count == 0;
    }

    private void OnUpdateMailBox(MailInformation store, ParameterType parameter)
    {
        // Worked out before the next line clears both flags. A reply to a request for more mails
        // never resets the scroll, so the player stays at the place reached.
        var resetScroll = store.m_isNeedResetScroll && !store.m_isRequestMoreMail;
        store.m_isRequestMoreMail = store.m_isNeedResetScroll = false;
        // Without this the old timer could clear the flag of a later request and let a second one
        // out too early.
        CancelTimer(ResetRequestMoreMailFlag);
        UpdateView_ScrollView(resetScroll);
    }

    private void OnUpdateView_ScrollSlot(int indexUI, int indexData)
    {
        // A position without a mail leaves the slot as it is.
        if (Store.GetSortedMailInfoBySlotIndex(indexData) is { } mail)
            m_mailScrollSlots[indexUI].UpdateView(mail);
    }

    private void OnValueChanged()
    {
        if (IsRequestMoreMail())
            RequestMoreMail();
    }

    /// <summary>
    /// With the rate 0.7 the limit is 1 - 0.7 = 0.3: a position of 0.5 asks for nothing, 0.25 does.
    /// An empty list never asks, since RequestMoreMail needs an oldest mail to start from.
    /// </summary>
    private bool IsRequestMoreMail() =>
        Store is { m_isReceivedLastMail: false, m_isRequestMoreMail: false, FilteredMailCount: > 0 } && ScrollArea.Position.Y <= 1 - MORE_MAIL_SCROLLBAR_RATE;

    private void RequestMoreMail()
    {
        // Set before sending, because scrolling goes on raising change events while the reply is
        // on its way.
        Store.m_isRequestMoreMail = true;
        After(m_reRequestMoreMailTime, ResetRequestMoreMailFlag);
        MailManager.instance.Send_CS_MailListExpand(Store.FilterType, Store.GetOldestMail()!.Id);
    }

    /// <summary>The mailbox is moved out of sight, as hiding it would clear its mails.</summary>
    private void OnRetrieveRandomItem(InvenItem item)
    {
        SetPosition(UIManager.INVALID_POSITION);
        // The director is reused, so the handler removes itself on closing; otherwise it would be
        // called once more for each box opened before.
        GetBoxOpenDirector().OnClose.Add(OnRandomBoxOpenDirectorClose);
        GetBoxOpenDirector().StartDirection(null, [item]);
    }

    private void OnRandomBoxOpenDirectorClose()
    {
        SetPosition(default);
        GetBoxOpenDirector().OnClose.Remove(OnRandomBoxOpenDirectorClose);
    }

    /// <summary>
    /// Creates the director at first use, and again if the former one has been destroyed.
    /// </summary>
    private BoxOpenDirector GetBoxOpenDirector() => m_BoxOpenDirector.Exists() ? m_BoxOpenDirector : m_BoxOpenDirector = BoxOpenDirector.Create();
}
