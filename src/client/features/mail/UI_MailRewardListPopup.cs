/*
 * Reveals a list of rewards slot by slot in a scroll view. The ShowPopup methods create or reuse
 * the popup and pass the rewards to UpdateView, which shows the first slot; EachFrame then reveals
 * the others at an interval and at last unlocks scrolling. m_SlotActivateIndex drives this:
 * rewards below it have appeared, and the rest are handed to the unique notices when the popup
 * closes or gets a new list. During automatic opening, EachFrame first checks whether the opening
 * has been interrupted, and if so cancels it and closes the popup.
 */
using Engine;

/// <summary>Shows several rewards, one slot after the other. While the bag opens boxes by itself, it also counts them and can stop that.</summary>
public sealed class UI_MailRewardListPopup : UIPopup
{
    [Record]
    public sealed class UIAutoOpen
    {
        public SceneObject ButtonOK;
        public SceneObject ButtonComplete;
        public SceneObject ButtonStop;
        public SceneObject Count;
        public Label TextCount;
        public Label Title;
    }

    private const int Columns = 5;
    private const int RowsInView = 3;

    private List<RewardItem> m_rewards = [];
    private UI_ItemSlotHolder[] m_ItemSlotHolders = [];
    /// <summary>
    /// One flag per reward, set when its slot is first drawn, so that redrawing or scrolling back
    /// neither replays the effect nor queues the notice again.
    /// </summary>
    private bool[] m_EffectPlayList = [];

    /// <summary>How many slots have appeared.</summary>
    private int m_SlotActivateIndex;
    private float m_SlotActivateRemainedTime;
    private float m_SlotActivateFinishTime;
    /// <summary>
    /// Set when a newly drawn reward entered the notice queue; it holds back the next reveal until
    /// the notice has had a chance to start.
    /// </summary>
    private bool m_WaitForUniqueNotification;
    private bool m_AutoOpenInvenFull;

    public UI_ScrollViewTemplate m_ListView;
    public UIAutoOpen m_AutoOpen = new();
    public float m_SlotActivateInterval = 0.2f;

    /// <summary>Seconds after the last slot until the list may be scrolled.</summary>
    public float m_SlotActivateFinishDelay = 1;

    private static UniqueNotificationManager UniqueNotices => GameApp.instance.UniqueNotificationManager;

    public static bool ShowPopup(List<RewardItem> items, RewardToInvenResult record)
    {
        if (!UI_CharacterInfo.GetAutoOpenMode())
            return ShowPopup(items);
        // Automatic opening reuses an existing popup, so a new list refills the same window.
        var popup = UIManager.instance.GetOrNew<UI_MailRewardListPopup>();
        popup.ShowAutoOpenMode();
        return Show(popup, items);
    }

    public static bool ShowPopup(List<RewardItem> items) => Show(UIManager.instance.New<UI_MailRewardListPopup>(), items);

    public static bool ShowPopup(List<MailInformation.MailInfoToSendStruct> mails) => ShowPopup(ConvertMailToRewardList(mails));

    public override void OnAwake()
    {
        m_ListView.SetUpdateRectDelegate(listview_UpdateView);
        // These are the view's own slots, addressed by indexUI; a reward's index is indexData.
        m_ItemSlotHolders = m_ListView.GetItems<UI_ItemSlotHolder>()!;
    }

    public void UpdateView(List<RewardItem> rewards)
    {
        // An empty list leaves the popup as it was, with its former rewards.
        if (rewards.Count == 0)
            return;
        // Automatic opening does not wait until all have appeared.
        MarkHidden();
        (m_rewards, m_EffectPlayList) = (rewards, new bool[rewards.Count]);
        m_SlotActivateRemainedTime = m_SlotActivateFinishTime = 0;
        // MarkHidden left the index at the end of the old list; this starts the new one at 1. The
        // first reward appears at once, and of five rewards the other four take at least 4 x 0.2 =
        // 0.8 seconds at the default interval.
        ShowSlots(1);
        AllowScrolling(false);
    }

    public override void Close()
    {
        // Leaves the index at the end, so closing a second time marks nothing twice.
        MarkHidden();
        base.Close();
    }

    public void OnClick_Close() => Close();

    public void OnClick_AutoOpenModeStop()
    {
        if (UI_CharacterInfo.GetAutoOpenMode())
            UI_CharacterInfo.CancelAutoOpen(force: true);
        Close();
    }

    public void OnCancelAutoOpen()
    {
        UI_CharacterInfo.CancelAutoOpen(force: false);
        Close();
    }

    public void OnCloseAutoOpen()
    {
        UI_CharacterInfo.CloseAutoOpen();
        // With a full bag the popup stays open behind the message and closes together with it.
        if (m_AutoOpenInvenFull)
            TellBagIsFull(TextEnum.UI_CharacterInfo_17031115.Text());
        else
            Close();
    }

    protected override void EachFrame()
    {
        if (UI_CharacterInfo.GetAutoOpenMode() && IsAutoOpenInterrupted())
            OnClick_AutoOpenModeStop();
        else if (m_SlotActivateIndex < m_rewards.Count)
            RevealWhenDue();
        else
            Finish();
    }

    protected override void WhenDisabled()
    {
        // The UIManager may already be gone when the popup is disabled, as at shutdown.
        if (UIManager.instance.Exists() && UI_CharacterInfo.GetAutoOpenMode())
            UI_CharacterInfo.StaticUpdateAutoOpenCount();
    }

    private static bool Show(UI_MailRewardListPopup popup, List<RewardItem> items)
    {
        if (!popup.Exists())
            return false;
        popup.SetActiveObject(true);
        popup.UpdateView(items);
        return true;
    }

    private static List<RewardItem> ConvertMailToRewardList(List<MailInformation.MailInfoToSendStruct> mails)
    {
        List<RewardItem> rewards = [];
        foreach (var (mailId, reward) in mails)
        {
            // One mail can yield several items; each gets the mail's id so that it can be traced
            // back.
            var items = RewardItem.CreateRewardItems(reward, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true);
            items.ForEach(item => item.MailID = mailId);
            rewards.AddRange(items);
        }
        return rewards;
    }

    /// <summary>
    /// A missing connector or session gives null, which differs from true and so counts as an
    /// interruption too.
    /// </summary>
    private static bool IsAutoOpenInterrupted() =>
        NetworkManager.instance.GameServerConnector?.Session?.IsConnect() != true
        || (PlayerSide.Player is var player && player.Exists() && player.CompareAIState(AIStateTypes.Die))
        || UI_CharacterInfo.GetAutoUseCancel();

    private void ShowAutoOpenMode()
    {
        var (opened, most) = (UI_CharacterInfo.GetAutoOpenItemCount(), UI_CharacterInfo.GetAutoOpenItemCountMax());
        m_AutoOpenInvenFull = UI_CharacterInfo.GetAutoUseInvenFull();
        m_AutoOpen.ButtonOK.Active = false;
        // Complete and Stop exclude each other: 3 of 10 opened shows Stop, 10 of 10 or a full bag
        // shows Complete.
        m_AutoOpen.ButtonComplete.Active = opened >= most || m_AutoOpenInvenFull;
        m_AutoOpen.ButtonStop.Active = !m_AutoOpen.ButtonComplete.Active;
        m_AutoOpen.Count.Active = true;
        m_AutoOpen.TextCount.Text = TextEnum.UI_CharacterInfo_17031117.Text(opened, most);
        if (UI_CharacterInfo.GetAutoUseItem() is { } box)
            m_AutoOpen.Title.Text = $"{box.item_name} x{UI_CharacterInfo.GetAutoUseItemReqCount()}";
    }

    private void TellBagIsFull(string message)
    {
        // Cleared before the message opens, as Finish runs every frame and would otherwise open
        // another box each time.
        m_AutoOpenInvenFull = false;
        UI_BMessageBox.Show(message).OnClosing.Add(_ =>
        {
            // The popup may have been destroyed while the message was still open.
            if (this.Exists())
                Close();
        });
    }

    /// <summary>Unique items that have not appeared are still marked in the bag.</summary>
    private void MarkHidden()
    {
        // Counting with the field itself leaves it at the list's end, so a repeated call has
        // nothing left to do.
        for (; m_SlotActivateIndex < m_rewards.Count; m_SlotActivateIndex++)
        {
            UniqueNotices.TryEnqueue(m_rewards[m_SlotActivateIndex]);
            UniqueNotices.ClearPopupNotify(m_rewards[m_SlotActivateIndex]);
        }
    }

    private void RevealWhenDue()
    {
        m_SlotActivateRemainedTime += Clock.Delta;
        if (m_SlotActivateRemainedTime < m_SlotActivateInterval)
            return;
        // The timer is not reset here, so the reveal stays due and follows as soon as no notice
        // plays. The flag covers the first check after queueing; from then on IsPlaying decides.
        if (m_WaitForUniqueNotification || UniqueNotices.IsPlaying)
        {
            m_WaitForUniqueNotification = false;
            return;
        }

        m_SlotActivateRemainedTime = 0;
        // Row and column belong to the slot about to appear. Index 15 gives row 3, column 0, the
        // first slot below the three visible rows, so the list scrolls to it; index 16 gives
        // column 1 and needs no scrolling.
        var (row, column) = Math.DivRem(m_SlotActivateIndex, Columns);
        ShowSlots(m_SlotActivateIndex + 1);
        if (row >= RowsInView && column == 0)
            m_ListView.Ensure(row, false);
    }

    private void Finish()
    {
        if (m_AutoOpenInvenFull)
            TellBagIsFull(UI_CharacterInfo.GetAutoUseInvenFullMsg());
        // Enabled scrolling is the sign that the delay has run out, so the timer counts only while
        // the list is locked.
        if (m_ListView.GetScrollRectEnabled())
            return;
        m_SlotActivateFinishTime += Clock.Delta;
        if (m_SlotActivateFinishTime >= m_SlotActivateFinishDelay)
            AllowScrolling(true);
    }

    private void AllowScrolling(bool allow)
    {
        m_ListView.SetScrollRectEnabled(allow);
        m_ListView.Owner.Get<ScrollArea>()!.VerticalBar.ShowIf(allow);
    }

    private void ShowSlots(int count)
    {
        m_SlotActivateIndex = count;
        m_ListView.Resize(count);
        m_ListView.UpdateRect(true);
    }

    private void listview_UpdateView(int indexUI, int indexData)
    {
        if (m_rewards.ElementAtOrDefault(indexData) is not { } reward)
            return;

        // Read before the flag is set on the next line.
        var (slot, isNew) = (m_ItemSlotHolders[indexUI], !m_EffectPlayList[indexData]);
        m_EffectPlayList[indexData] = true;
        // The operator |= keeps a wait set by another slot of the same redraw, and still calls
        // TryEnqueue for this one.
        m_WaitForUniqueNotification |= isNew && UniqueNotices.TryEnqueue(reward);
        if (reward.info.Type == E_REWARD_TYPE.BUFF_STATE)
            reward.show_stack_count = false;
        slot.UpdateView(reward);
        if (isNew && slot.Owner.GetBelow<UIEffectLoader>() is var effect && effect.Exists())
            effect.ForcePlay();
    }
}
