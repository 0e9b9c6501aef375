/*
 * Shows the outcome of a run and, during an automatic repeat, counts down to the next step.
 * UpdateView fills the screen from the packet and may already find that an elite repeat cannot go
 * on; OnOpen tells the reason once the screen is open. EachFrame ticks once a second, and EndCount
 * then retries, leaves, or ends the repeat for lack of tickets. The mode lives in
 * QuestManager.AutoRepeat, so cancelling it there stops the countdown here. Retry and leave both
 * go through CancelMatchingFirst.
 */
using Engine;
using RepeatState = QuestManager.AutoRepeatState;

/// <summary>The time, stars and rewards of a run, and the ways on: again, again by itself, or back to the field.</summary>
public sealed class UI_GameResult_Dungeon : UIPopupTweenSeq, IHasDeadline
{
    public enum UserActionTypes
    {
        None = 0,
        IndeonChallenge = 1,
        BuyTicketDungeon = 2,
        BuyTicketEliteDungeon = 3,
        BuyTicketEventAttributeDungeon = 4,
        BuyTicketHolyWar = 5,
    }

    private const int DailyQuestWaitSeconds = 3;

    /// <summary>
    /// The last thing the player asked for; a finished purchase looks here to decide whether to
    /// retry.
    /// </summary>
    private UserActionTypes m_UserAction;
    private RewardResultData? m_RewardResultData;
    /// <summary>Why the repeat has ended; told when the screen is open.</summary>
    private TextEnum? m_repeatEnd;
    /// <summary>Whether to end it. The countdown waits for the answer.</summary>
    private UI_BMessageBox? m_question;
    /// <summary>
    /// Counts left before the repeat acts. It may drop to -1 for one tick, see EndCount.
    /// </summary>
    private int _repeatWaitTime;
    /// <summary>
    /// Minus infinity makes the first check count as more than a second ago, so the countdown
    /// starts at once.
    /// </summary>
    private double m_repeatCheckTime = double.NegativeInfinity;

    public Label m_uiMapName;
    public Label m_uiClearTime;
    public Label m_uiTicketCount;
    public Button m_uiRetryButton;
    public Button m_uiRetryPartyButton;
    public Label m_uiDungeonTicketText;
    public SceneObject m_StarGradeObject;
    public SceneObject[] m_uiGrades = [];
    public RewardPanel m_rewardPanel;
    public Image m_TicketIconImage;
    public SceneObject m_IconClearObject;
    public Image m_AttributeIcon;
    public SceneObject m_AttributeEventIcon;
    public Label m_TextRepeatWaitSecond;
    public Label m_TextPartyRepeatWaitSecond;
    public SceneObject m_ImageRepeatTicket;
    public int m_repeatWaitTime = 5;

    public override bool Instant => true;

    private static RepeatState Repeat => QuestManager.instance.AutoRepeat;

    /// <summary>A ticket, most likely, so that the repeat can go on.</summary>
    private static bool IsBuying => UIManager.instance.IsAnyShown(static frame => frame.UIBase is UI_BuyItemAmountPopupBase or UI_Purchase_Popup);

    public void UpdateView(SC_IndunResult packet)
    {
        var map = packet.entryNode.dungeonIndex;
        // Without a scene or a rule for the map there is nothing to show, so the popup closes.
        if (SceneDataTable.instance.Get(map) is not { } scene || IndunRuleDataTable.instance.GetItemFromPool(map) is not { } rule)
        {
            Close();
            return;
        }

        m_uiMapName.Text = scene.SceneName;
        // Whole minutes, then the seconds left over: 125 seconds give 2 and 5.
        m_uiClearTime.Text = TextEnum.MESSAGE_UI_GameResult_Dungeon_01.Text(packet.elapsedSec / 60, packet.elapsedSec % 60);
        ShowKind(rule);
        ShowRetry(packet, rule);
        m_RewardResultData = ShowRewards(m_rewardPanel, packet);
        m_StarGradeObject.Active = rule is { HasStarReward: true, IsGraded: true };
        DungeonLooks.ShowStars(m_uiGrades, packet.rating);
        Vibrate();
        if (Configuration.AutoPlay)
            OnGotoField();
    }

    public void OnIndeonChallenge() => SceneManager.CancelMatchingFirst(() =>
    {
        m_UserAction = UserActionTypes.IndeonChallenge;
        // The current scene is still the dungeon just played, so its ID names the one to enter
        // again. If the retry does not start, the repeat ends, or the countdown would keep trying.
        if (IndunManager.instance.RetryDungeonEnter(SceneManager.instance.CurrentScene!.SceneID))
            Close();
        else
            CancelRepeat();
    });

    public void OnGotoField()
    {
        // A normal or elite repeat is ended only after a yes. The box is kept in m_question so
        // that EachFrame holds the countdown while it is open.
        if (Repeat is RepeatState.normalDungeon or RepeatState.eliteDungeon)
            (m_question = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.Dungeon_AskEndRepeat)).OnOK = Leave;
        else
            Leave();
    }

    public void OnClick_DungeonTicketBuy()
    {
        if (DungeonAccess.CurrentRule is not { } rule)
            return;
        (m_UserAction, var product) = rule.TicketCurrency switch
        {
            CurrencyType.EventDungeonTicket => (UserActionTypes.BuyTicketEventAttributeDungeon, ShopItemKey.BuyTicketEventAttributeDungeon),
            CurrencyType.EliteDungeonTicket => (UserActionTypes.BuyTicketEliteDungeon, ShopItemKey.BuyTicketEliteDungeon),
            CurrencyType.HolyDungeon => (UserActionTypes.BuyTicketHolyWar, ShopItemKey.BuyTicketHolyWar),
            _ => (UserActionTypes.BuyTicketDungeon, ShopItemKey.BuyTicketDungeon),
        };
        ShopManager.instance.ShowBuyPopup(product, false);
    }

    public override bool OnDownBackButton()
    {
        OnGotoField();
        return true;
    }

    internal static RewardResultData ShowRewards(RewardPanel panel, SC_IndunResult packet)
    {
        var rewards = PacketFlow_Indun.RewardsOf(packet);
        panel.SetDataSource(rewards);
        panel.UpdateView();
        panel.onClickSlot = rewardIcon_Click;
        return rewards;
    }

    internal static void rewardIcon_Click(ItemClient? item)
    {
        var links = UserDataStorage.LinkToContentsInfo.Value;
        links.NoWarkLinkToContents = true;
        UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);

        // A popup about money or a package leaves it, and the next item in the bag would show no links.
        links.NoWarkLinkToContents = false;
    }

    /// <summary>Not while the game plays by itself.</summary>
    internal static void Vibrate()
    {
        if (Repeat == RepeatState.none)
            UtilCode.Vibrate(SystemDefine.VibrationType.Dungeon);
    }

    protected override void WhenEnabled()
    {
        ChatManager.instance.ShowChat(false);
        WhileShown.Bind(UserDataStorage.AccountInfo, (_, _) => DungeonTicketTextUpdate());
        WhileShown.Add(PacketFlow_Shop.OnItemPurchaseCompleted, packetFlow_ItemPurchaseCompleted);
        ShowSingleCount(Repeat == RepeatState.normalDungeon);
        // The wait is set anew each time the screen is enabled, so a count left from an earlier
        // run does not carry over.
        _repeatWaitTime = Repeat == RepeatState.dailyQuest ? DailyQuestWaitSeconds : m_repeatWaitTime;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var uniques = GameApp.instance.UniqueNotificationManager;
        foreach (var item in m_RewardResultData?.RewardItems ?? [])
        {
            uniques.TryEnqueue(item);
            uniques.OnVisible(item);
        }

        // Told here rather than in UpdateView, where the reason is found. It is cleared
        // afterwards, so opening again does not repeat it.
        if (m_repeatEnd is { } reason)
            TellRepeatEnd(reason);
        m_repeatEnd = null;
    }

    protected override void EachFrame()
    {
        // Waiting freezes the count without resetting it: held at 3, it goes on from 3. Automatic
        // play ignores these holds.
        var isWaiting = (m_question.Exists() || IsBuying || OpeningQueue.IsInvited || PartyMatchingManager.instance.IsPartyMatching) && !Configuration.AutoPlay;
        if (Repeat == RepeatState.none || Closed || isWaiting || Clock.RealTime - m_repeatCheckTime < 1 || DungeonAccess.CurrentRule is not { } rule)
            return;
        m_repeatCheckTime = Clock.RealTime;
        // The repeat mode has to fit the dungeon: the Party type needs the elite repeat, other
        // types the normal or daily quest one. Otherwise nothing is counted.
        if (rule.IndunType == IndunTypes.Party ? Repeat != RepeatState.eliteDungeon : Repeat is not (RepeatState.normalDungeon or RepeatState.dailyQuest))
            return;
        if (_repeatWaitTime > 0)
            ShowCount(_repeatWaitTime--);
        else
            EndCount(rule);
    }

    /// <summary>
    /// These two calls name the normal and elite repeats. The daily quest repeat is not among them,
    /// so it survives Leave and can go on in the field.
    /// </summary>
    private static void CancelRepeat()
    {
        QuestManager.instance.CancelIfAutoRepeat(RepeatState.normalDungeon);
        QuestManager.instance.CancelIfAutoRepeat(RepeatState.eliteDungeon);
    }

    private static void Leave() => SceneManager.CancelMatchingFirst(static () =>
    {
        CancelRepeat();
        SceneManager.instance.GoToNextScene(SceneManager.instance.Sequence.GetLastField());
    });

    private void ShowKind(IndunRuleData rule)
    {
        var isAttribute = rule.IndunType == IndunTypes.Party;
        m_IconClearObject.Active = !isAttribute;
        m_AttributeEventIcon.Active = isAttribute && rule.IsEvent;
        m_AttributeIcon.Owner.Active = isAttribute && !rule.IsEvent;
        DungeonLooks.ShowIcon(m_AttributeIcon, DungeonLooks.AttributeOf(rule));
        m_TicketIconImage.Sprite = DungeonLooks.IconOf(rule.TicketCurrency);
    }

    private void ShowRetry(SC_IndunResult packet, IndunRuleData rule)
    {
        var wasForQuest = IndunManager.instance.isRetryButtonActive;
        // At most one retry button is shown, by how the dungeon was entered, and neither after a
        // run for which isRetryButtonActive is set.
        m_uiRetryButton.Owner.Active = !wasForQuest && packet.entryMode == E_INDUN_ENTRY_MODE.SINGLE_PLAY;
        m_uiRetryPartyButton.Owner.Active = !wasForQuest && packet.entryMode == E_INDUN_ENTRY_MODE.PARTY_PLAY;
        m_uiTicketCount.Text = $"-{rule.TicketCountPerEnter}";
        m_TextPartyRepeatWaitSecond.Text = TextEnum.Dungeon_Retry.Text();
        if (Repeat != RepeatState.eliteDungeon)
            return;
        // Missing tickets are named before used-up entries when both apply. With 3 of 3 entries
        // made, the repeat ends even if tickets remain.
        m_repeatEnd = !rule.HasTickets ? TextEnum.MESSAGE_Dungeon_Repeat_02
            : packet.entryNode.enteredCount >= packet.entryNode.maxEnterableCount ? TextEnum.Dungeon_EntriesUsedUp
            : null;
        m_TextPartyRepeatWaitSecond.Text = m_repeatEnd is null ? TextEnum.UI_QUEST_REWARD_EDIT_FAST_PARTY_AFTER_SEC.Text(m_repeatWaitTime) : TextEnum.Dungeon_CannotRepeat.Text();
        m_uiRetryPartyButton.Interactable = m_repeatEnd is null;
        // Cancelling now keeps EachFrame from counting towards a retry that cannot happen; the
        // player hears why in OnOpen.
        if (m_repeatEnd is not null)
            CancelRepeat();
    }

    private void DungeonTicketTextUpdate() => m_uiDungeonTicketText.Text = DungeonAccess.CurrentRule is { } rule ? DungeonText.Tickets(rule.TicketType, "/") : "0/0";

    private void packetFlow_ItemPurchaseCompleted(SC_ShopBuyProduct reply)
    {
        // When the last action was a retry, the purchase leads straight into another attempt.
        if (m_UserAction == UserActionTypes.IndeonChallenge)
            OnIndeonChallenge();
    }

    private void ShowSingleCount(bool isCounting) => (m_TextRepeatWaitSecond.Owner.Active, m_ImageRepeatTicket.Active) = (isCounting, !isCounting);

    private void ShowCount(int seconds)
    {
        if (Repeat == RepeatState.normalDungeon)
            m_TextRepeatWaitSecond.Text = $"{seconds}{TextEnum.Dungeon_RepeatsInSeconds.Text()} ";
        else if (Repeat == RepeatState.eliteDungeon)
            m_TextPartyRepeatWaitSecond.Text = $"{seconds}{TextEnum.Dungeon_MatchesInSeconds.Text()} ";
    }

    private void EndCount(IndunRuleData rule)
    {
        ShowSingleCount(false);
        // The ticket is seen for a second before it is spent.
        if (Repeat == RepeatState.normalDungeon && rule.OwnedTickets > 0 && _repeatWaitTime-- == 0)
            return;
        // Restored before acting, so if the screen stays open a full wait passes before the next
        // attempt.
        _repeatWaitTime = m_repeatWaitTime;
        if (Repeat == RepeatState.dailyQuest)
            Leave();
        else if (rule.OwnedTickets == 0)
            TellRepeatEnd(TextEnum.MESSAGE_Dungeon_Repeat_02);
        else
            OnIndeonChallenge();
    }

    private static void TellRepeatEnd(TextEnum reason)
    {
        CancelRepeat();
        // The repeat is already cancelled by now, so closing the box without OK leaves the player
        // on this screen with no countdown.
        if (UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, reason) is var box && box.Exists())
            box.OnOK = Leave;
    }
}
