/*
 * Fills the entry screen from the current dungeon's rule and scene. UpdateView is the root: it
 * sets tabs, titles and picture, then has the needs, rewards and tickets shown, and the tickets
 * end with the choice of buttons. Whether the dungeon is an attribute dungeon, an event's or part
 * of a quest decides most of what is visible. The rule and the map index must belong to the same
 * dungeon before UpdateView runs, as both are read along the way.
 */
using Engine;
using static DungeonLooks;
using static DungeonText;

// What the entry screen shows, and which of its buttons.
public sealed partial class UI_DungeonEnter
{
    /// <summary>
    /// In tab order: the position of a difficulty here is the index of its tab.
    /// </summary>
    private List<int> m_difficulties = [];

    /// <summary>Hides the field behind a page; a popup leaves it in view.</summary>
    public SceneObject m_backdrop;
    public Label m_mainTitle;
    public UI_TabControl m_tabControl;
    public Image m_totalDungeonTicketsImg;
    public Label m_totalDungeonTicketsName;
    public Label m_totalDungeonTickets;

    public Label m_subTitle;
    public Label m_description;
    public SceneObject[] m_stars = [];
    public Image m_thumbnail;
    public SceneObject m_thumbnailLockIcon;
    public Label m_thumbnailLockDesc;
    public Image m_AttributeIcon;
    public UI_AttributeIcons m_AttributeEventIcons;
    /// <summary>Shown for an attribute dungeon that is no event's.</summary>
    public SceneObject[] m_AttributeObjects = [];
    public Label m_enterDifficulty;
    public Label m_enterAttackPoint;
    public Label m_enterDefensePoint;
    public LocaleText m_enterAttributeAttackTitle;
    public Label m_enterAttributeAttackPoint;
    public SceneObject m_waitingGroup;

    public SceneObject m_perfectClear;
    public Label m_perfectClearText;
    public SceneObject m_perfectClearInfoButton;
    public Label m_perfectClearCondition;
    public Label m_rewardCoin;
    public Label m_rewardExp;
    public UI_ScrollViewTemplate m_scrollView;
    public Label m_dungeonTicketPrice;
    public SceneObject m_completeTicketCountIcon;
    public Label m_completeTicketCountName;
    public Label m_completeTicketCount;

    public Button m_playNormal;
    public Button m_playSingle;
    public Label m_dungeonTicketCount;
    public Button m_playPartyAuto;
    public Button m_playPartyManual;
    public Label m_playPartyText;
    public Button m_completeImmediatley;
    public Label m_dungeonCompleteImmediatleyTicketCount;
    public Button m_repeatEnter;
    public Button m_partyRepeatEnter;
    public Button m_autoEnter;
    public Label m_autoEnterCountdown;

    private void UpdateView()
    {
        var rule = m_indunRuleData;
        // Without a scene nothing is updated, and the screen keeps what it showed before.
        if (SceneDataTable.instance.Get(MapIndex) is not { } scene)
            return;
        // Changes the order in the shared top bar, not in this screen; other dungeons leave that
        // bar alone.
        if (rule.IsEvent)
            ShowEventCurrencies();
        // The tab is chosen from the rule, so the tabs follow the dungeon being shown. With a
        // single difficulty there is nothing to choose, and the control is hidden.
        m_tabControl.SelectTabView(m_difficulties.IndexOf(rule.Difficulty));
        m_tabControl.Owner.Active = m_difficulties.Count > 1;
        (m_mainTitle.Text, m_subTitle.Text, m_description.Text) = (scene.SceneName, scene.SceneName, scene.SceneDesc);
        ShowPicture(m_thumbnail, scene);
        ShowNeeds(rule);
        ShowRewards(rule);
        ShowTickets();
    }

    private void ShowNeeds(IndunRuleData rule)
    {
        // The numbers come from the preset bound to the dungeon, not from the character as it
        // stands.
        ShowPresetNeeds(m_enterDifficulty, m_enterAttackPoint, m_enterDefensePoint, rule);
        // These parts and the event icons exclude each other: an ordinary attribute dungeon shows
        // these, an event's shows the icons, and a dungeon without attributes shows neither.
        foreach (var part in m_AttributeObjects)
            part.Active = IsAttributeDungeon && !rule.IsEvent;
        m_AttributeEventIcons.Owner.Active = IsAttributeDungeon && rule.IsEvent;
        // Filled even while hidden, which is harmless, as the owner's Active was set from the same
        // rule just above.
        m_AttributeEventIcons.SetIndunRuleData(rule);
        ShowIcon(m_AttributeIcon, AttributeOf(rule));
        ShowAttributeNeed(m_enterAttributeAttackTitle, m_enterAttributeAttackPoint, rule);
        // Icon and text follow CanEnter together, while the play buttons below go by IsUnlocked.
        m_thumbnailLockIcon.Active = m_thumbnailLockDesc.Owner.Active = !rule.CanEnter;
        m_thumbnailLockDesc.Text = rule.LockReason;
        // The pattern is false without a manager or while no matching runs. Waiting for a
        // different dungeon doesn't show the sign here.
        m_waitingGroup.Active = PartyMatchingManager.instance is { IsPartyMatching: true } matching && matching.MatchingMapIndex == MapIndex;
    }

    private void ShowRewards(IndunRuleData rule)
    {
        // Without a character, index 0 is passed for its table row.
        m_scrollView.SetData(RewardItem.CreateRewardItems(rule.RewardInfo, DungeonAccess.Character?.CharacterTableIndex ?? 0, getDetailList: false));
        (m_rewardCoin.Text, m_rewardExp.Text) = ($"{rule.RewardGold}", $"{rule.RewardExp}");
        // The condition and its help text start from the same ClearTimeMin, so they name the same
        // limit.
        m_perfectClearCondition.Text = TimeText(rule.ClearTimeMin, TextEnum.Dungeon_PerfectClearTime, TextEnum.Dungeon_PerfectClearMinutes);
        // The line on instant clearing is left out for attribute dungeons, which are not offered
        // that button either.
        m_perfectClearText.Text = TimeText(rule.ClearTimeMin, TextEnum.Dungeon_PerfectClearHelp, TextEnum.Dungeon_PerfectClearHelpMinutes)
            + (IsAttributeDungeon ? "" : $"\n{TextEnum.Dungeon_InstantClearHelp.Text()}");
        m_perfectClearInfoButton.Active = rule.HasStarReward;
        ShowStars(m_stars, rule);
    }

    private void ShowTickets()
    {
        var rule = m_indunRuleData;
        m_totalDungeonTicketsImg.Sprite = IconOf(rule.TicketCurrency);
        // Three cases: a dungeon without attributes, an event's attribute dungeon, and any other
        // attribute dungeon. The event flag matters just for the last two.
        m_totalDungeonTicketsName.Text = (!IsAttributeDungeon ? TextEnum.MESSAGE_UI_DungeonEnter_12 : rule.IsEvent ? TextEnum.UI_EVENT_DUNGEON_22 : TextEnum.Dungeon_EliteTicket).Text();
        m_totalDungeonTickets.Text = DungeonText.Tickets(rule.TicketType);
        (m_dungeonTicketPrice.Text, m_dungeonTicketCount.Text) = ($"{(rule.ServesQuest ? 0 : rule.TicketCountPerEnter)}", $"-{rule.TicketCountPerEnter}");
        m_dungeonCompleteImmediatleyTicketCount.Text = $"-{rule.CompleteTicketCountPerEnter}";
        // Icon, name and number share one place with two uses: clear tickets for an ordinary
        // dungeon, the party size for an attribute dungeon, where the ticket icon goes away.
        m_completeTicketCountIcon.Active = !IsAttributeDungeon;
        m_completeTicketCountName.Text = (IsAttributeDungeon ? TextEnum.Dungeon_PartySize : TextEnum.MESSAGE_UI_DungeonEnter_10).Text();
        // Without a party rule for the map, the text is empty.
        m_completeTicketCount.Text = IsAttributeDungeon
            ? $"{PartyRuleDataTable.instance.Get(MapIndex)?.StartUserNum}"
            : DungeonText.TicketsOrCount(E_TICKET_TYPE.DUNGEON_CLEAR);
        // Called from here so that the buttons are judged again whenever the ticket numbers are
        // redrawn.
        InitPlayButtons(rule);
    }

    private void InitPlayButtons(IndunRuleData rule)
    {
        // A popup is not a page, and that alone rules out the party buttons and the instant clear
        // below.
        var (isPage, isOpen, isQuest) = (m_layout == UIType.Page, rule.IsUnlocked, rule.ServesQuest);
        // forParty and alone can't both be true. A dungeon that serves a quest may be played alone
        // even where its realm would not offer it.
        var (forParty, alone) = (isPage && IsAttributeDungeon, !IsAttributeDungeon && (isQuest || rule.IsAvailableOnRealm(DungeonAccess.Realm)));
        var canRepeat = IsRepeatable(rule);
        // Locked dungeons and those without entry info count as not mastered, and the cleared flag
        // and stars aren't looked at.
        var isMastered = isOpen && rule.ShowingEntryInfo is { } entry && rule.IsMastered(entry.IsCleared, entry.MaxStars);

        // At most one of the two single-play buttons shows. An ordinary dungeon on a page gets
        // m_playSingle; in a popup, or for a quest, it gets m_playNormal, unless the auto-enter
        // button is enabled and takes its place.
        Offer(m_playSingle, alone && isPage && !isQuest, isOpen);
        Offer(m_playNormal, alone && (!isPage || isQuest) && !m_enableAutoEnterButton, isOpen);
        Offer(m_autoEnter, m_enableAutoEnterButton, true);
        // Repeating needs more than one owned ticket: with 1 the button is visible but can't be
        // pressed. Quest dungeons don't offer it at all.
        Offer(m_repeatEnter, alone && canRepeat && !isQuest, isOpen && rule.OwnedTickets > 1);
        // Shown on the page of every dungeon without attributes, but usable only when the dungeon
        // is mastered, it has tickets, and the count of clear tickets isn't 0.
        Offer(m_completeImmediatley, isPage && !IsAttributeDungeon, isMastered && rule.HasTickets && DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.DUNGEON_CLEAR) != 0);
        Offer(m_playPartyAuto, forParty, isOpen);
        Offer(m_playPartyManual, forParty, isOpen);
        Offer(m_partyRepeatEnter, IsAttributeDungeon && canRepeat, rule.OwnedTickets > 1);

        // Keeps two questions apart: a button that doesn't fit the situation is hidden, while one
        // that fits but can't be used yet stays visible and disabled. Both are set on each call,
        // so no button keeps an earlier dungeon's state.
        static void Offer(Button button, bool isShown, bool isUsable) => (button.Owner.Active, button.Interactable) = (isShown, isUsable);
    }

    /// <summary>
    /// The table is asked by battle type and map together. The event flag is looked at only for
    /// attribute dungeons; one without attributes counts as a normal repeat.
    /// </summary>
    private bool IsRepeatable(IndunRuleData rule) => AutoBattleDataTable.instance.IsRepeatEnterDungeon(
        !IsAttributeDungeon ? BattleContentType.DungeonNormalRepeat : rule.IsEvent ? BattleContentType.EventAttributeDungeon : BattleContentType.DungeonEliteRepeat,
        MapIndex);
}
