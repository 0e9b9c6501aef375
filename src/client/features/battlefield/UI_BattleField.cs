/*
 * Shows the battlefields as a page of items and, on a second page, the weekly battlefield ranking.
 * The page pairs its items with the rules by position; then, each frame, every item asks
 * BattleFieldManager whether its battlefield can be joined and keeps the answer in LastResult,
 * which the page reads right after. An item does nothing until Initialize has given it a rule. The
 * ranking page borrows the item's static methods, so both pages enable their buttons by the same
 * checks and stop an invited player in the same way.
 */
using Engine;
using static BATTLEFIELD_CAN_JOIN_RESULT;

/// <summary>The battlefields: which are open, and the ways into them.</summary>
public sealed class UI_BattleField : PageScreen
{
    public Label m_txtRemainTime;
    public Label m_txtWarningTime;

    /// <summary>Appears while a battlefield is fought.</summary>
    public SceneObject m_ForbiddenTime;

    /// <summary>One for each battlefield there is.</summary>
    public UI_BattleField_Item[] m_battleFieldItems = [];

    public override void OnAwake()
    {
        m_txtRemainTime.Text = TextEnum.UI_BattleField_13010065.Text();
        m_txtWarningTime.Text = TextEnum.UI_BattleField_13010068.Text(BattleFieldManager.instance.BattleFieldJoinEndMarginMinute);
        // Zip pairs by position and stops at the shorter side: with four items and three rules,
        // the fourth item gets no rule, and a rule beyond the last item is not shown.
        foreach (var (item, rule) in m_battleFieldItems.Zip(BattleFieldRuleDataTable.instance.GetAll()))
            item.Initialize(rule);
    }

    public void OnClick_Help() => BattleFieldManager.instance.ShowBattlefieldHelpMsg();

    protected override void EachFrame()
    {
        // The items go first, because the line below reads the LastResult that each of them has
        // just stored.
        foreach (var item in m_battleFieldItems)
            item.UpdateData();
        // CLOSING_TIME_NEAR counts here although the item itself shows its lock then: the fight
        // still goes on, but nobody may enter any more.
        m_ForbiddenTime.Active = m_battleFieldItems.Any(static item => item.LastResult is SUCCESS or CLOSING_TIME_NEAR);
    }
}

/// <summary>One battlefield.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Item : UIBase
{
    public Label m_txtMapName;
    public Image m_image;
    public Label m_txtRemainTime;
    public Label m_txtAttendMember;
    public Label m_txtAttendMemberValue;
    public Label m_txtEnterCondition;
    public Label m_txtEnterConditionValue;
    public Button m_btnPlay;
    public Button m_btnParty;
    public Label m_btnPartyButtonText;
    public SceneObject m_objLock;
    public Label m_txtLock;
    public SceneObject m_objAttention;

    public BattleFieldRuleData? RuleData { get; private set; }
    /// <summary>
    /// Starts as CLOSED, so an item that never gets a rule does not make the page believe that a
    /// battlefield is being fought.
    /// </summary>
    public BATTLEFIELD_CAN_JOIN_RESULT LastResult { get; private set; } = CLOSED;

    private static BattleFieldManager Fields => BattleFieldManager.instance;

    public void Initialize(BattleFieldRuleData data)
    {
        // Stored before the scene is looked up. Without a scene the captions stay as they are, but
        // UpdateData still works, as it needs the rule alone.
        RuleData = data;
        if (SceneDataTable.instance.Get(data.MapIndex) is not { } scene)
            return;
        m_txtMapName.Text = scene.SceneName;
        DungeonLooks.ShowPicture(m_image, scene);
        m_txtAttendMember.Text = TextEnum.UI_BattleField_13010038.Text();
        m_txtAttendMemberValue.Text = TextEnum.UI_BattleField_13010007.Text(scene.MaxPlayerCount) + $" <color=#3CF0B4FF>{scene.MaxHollinPlayerCount}vs{scene.MaxTarskPlayerCount}</color>";
        m_txtEnterCondition.Text = TextEnum.UI_BattleField_13010008.Text();
        // A limit equal to MAX_LEVEL_LIMMIT has a text of its own without a number; any other
        // limit is put into the text as a figure.
        m_txtEnterConditionValue.Text = data.LevelLimit == BattleFieldManager.MAX_LEVEL_LIMMIT
            ? TextEnum.UI_BattleField_13010066.Text()
            : TextEnum.UI_BattleField_13010067.Text(data.LevelLimit);
        WhileAlive.CaptionPartyButton(m_btnPartyButtonText);
    }

    public void UpdateData()
    {
        if (RuleData is not { } rule)
            return;
        // Asked anew each frame, so that lock, mark and texts follow the clock and the player's
        // level without any event.
        LastResult = Fields.CanJoinProgressBattleField(rule.Index);
        // SUCCESS alone takes the lock away. Every other result leaves it on, and the switch below
        // picks the words for it.
        var isOpen = LastResult == SUCCESS;
        m_objLock.Active = !isOpen;
        ShowWaysIn(rule, m_btnPlay, m_btnParty);
        // Calls for attention for either of two reasons: the battlefield is open, or it is ranked
        // and a weekly score reward is waiting. The second holds for a locked battlefield too.
        m_objAttention.Active = isOpen || (rule.IsRanked > 0 && IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE));
        // Needs both an open battlefield and its PROGRESS times; if either is missing, the label
        // is emptied, so that no old countdown stays behind.
        m_txtRemainTime.Text = isOpen && Fields.GetBattleFieldTimeData(BattleFieldManager.BATTLEFIELD_STATE.PROGRESS, rule.Index) is { } opening
            ? TextEnum.UI_BattleField_13010048.Text(TimeUntil(opening.CloseDate))
            : "";
        // BEFORE_START gives a countdown if the coming opening is known. If it is not, the case
        // does not match and falls through to the empty text, as SUCCESS does.
        m_txtLock.Text = LastResult switch
        {
            LEVEL => $"<color=#FF4242FF>{TextEnum.UI_BattleField_13010008.Text()}</color>",
            BEFORE_START when Fields.GetBattleFieldTimeData(BattleFieldManager.BATTLEFIELD_STATE.BEFORE, rule.Index) is { } next =>
                $"<color=#A9A9A9FF>{TextEnum.UI_BattleField_13010005.Text(TimeUntil(next.OpenDate))}</color>",
            CLOSED => $"<color=#A9A9A9FF>{TextEnum.UI_BattleField_13010049.Text()}</color>",
            CLOSING_TIME_NEAR => TextEnum.BattleField_ClosingSoon.Text(),
            _ => "",
        };
    }

    public void OnClick_Play() => PlayQuickStart(RuleData);

    public void OnClick_Party() => PlayPartyMatching(RuleData);

    public void OnClick_Infomation()
    {
        // The page is opened first, since the ranking screen is looked up among the screens
        // afterwards. If it is not found, no rule is handed over.
        UIManager.instance.PageController.Open<UIPage_InGameBattleFieldRanking>(true, UIPageBase.UIPageType.UIPage_BattleFieldRanking);
        if (RuleData is not null && PacketFlow.TryGetScreen<UI_BattleField_Ranking>(out var ranking))
            ranking.Initialize(RuleData);
    }

    /// <summary>
    /// Static and given the rule, so that the ranking page can call it as well. An open invitation
    /// ends the click here with a message; otherwise the manager gets the rule, even a null one.
    /// </summary>
    public static void PlayQuickStart(BattleFieldRuleData? rule)
    {
        if (!IsInvited())
            Fields.PlayQuickStart(rule);
    }

    public static void PlayPartyMatching(BattleFieldRuleData? rule)
    {
        if (!IsInvited())
            Fields.PlayPartyMatching(rule);
    }

    /// <summary>At the wrong hour they look so, but still tell the player why he cannot enter.</summary>
    public static void ShowWaysIn(BattleFieldRuleData? rule, Button alone, Button party)
    {
        // Two different checks: CanJoinBattleField decides whether a press is taken,
        // CanJoinProgressBattleField how the buttons look. If the first gives SUCCESS and the
        // second BEFORE_START, they are grey but still pass the click on. Without a rule they take
        // no press, yet are not drawn as disabled.
        alone.Interactable = party.Interactable = rule is not null && Fields.CanJoinBattleField(rule.Index) == SUCCESS;
        alone.LooksDisabled = party.LooksDisabled = rule is not null && Fields.CanJoinProgressBattleField(rule.Index) != SUCCESS;
    }

    private static string TimeUntil(DateTime time)
    {
        // Measured against the server's clock, since the opening and closing times are compared
        // with it. With 1 hour, 5 minutes and 9 seconds left the text is 01:05:09; once the time
        // has passed it stays at zero rather than showing negative parts.
        var left = time - NetworkManager.ServerNow;
        return left > TimeSpan.Zero ? $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}" : "00:00:00";
    }

    /// <summary>
    /// More than a question: when it answers true it has already shown the player how many minutes
    /// and seconds the invitation leaves him, so callers just stop.
    /// </summary>
    private static bool IsInvited()
    {
        var play = PartyPlayManager.instance;
        if (!play.IsInvitedState)
            return false;
        var left = play.EnterAbleRemainTime - NetworkManager.ServerNow;
        UI_BMessageBox.Show(TextEnum.PVP_OK.Text(), TextEnum.BATTLEFIELD_MSG_121.Text(left.Minutes, left.Seconds));
        return true;
    }
}

/// <summary>The week's best on the battlefields, and the way to their rewards.</summary>
public sealed class UI_BattleField_Ranking : PageScreen
{
    public Label m_txtMapName;
    public UI_BattleFieldRankingBoard m_RankingBoard;
    public Label m_txtRemainingTime;
    public Label m_ResetRemainTimeText;
    public Button m_QuickStart;
    public Button m_CreateParty;
    public Label m_CreatePartyText;

    public BattleFieldRuleData? RuleData { get; private set; }

    public void Initialize(BattleFieldRuleData data)
    {
        RuleData = data;
        m_txtMapName.Text = SceneDataTable.instance.Get(data.MapIndex)?.SceneName ?? "";
    }

    public void OnClick_QuickStart() => UI_BattleField_Item.PlayQuickStart(RuleData);

    public void OnClick_CreateParty() => UI_BattleField_Item.PlayPartyMatching(RuleData);

    /// <summary>
    /// The rankings are set before the tab at index 0 is selected, so that the selection finds the
    /// battlefield ranking in place.
    /// </summary>
    protected override void WhenStarted()
    {
        m_RankingBoard.UpdateSubTypeTab(SceneDataTable.SelectedRealm, RankDataBase.Types.Weekly);
        m_RankingBoard.OnRankingSubTypeTabSelected(0);
        WhileAlive.CaptionPartyButton(m_CreatePartyText);
    }

    protected override void EachFrame()
    {
        UI_Ranking.ShowTimes(m_RankingBoard.CurrentRankData, UserDataStorage.RankInfo.Board.Value, m_txtRemainingTime, m_ResetRemainTimeText);
        // Repeated each frame because the answer changes with time. Until Initialize has set a
        // rule, both buttons refuse presses.
        UI_BattleField_Item.ShowWaysIn(RuleData, m_QuickStart, m_CreateParty);
    }
}

/// <summary>Has the weekly ranking of the battlefields only.</summary>
public sealed class UI_BattleFieldRankingBoard : UI_RankingBoard
{
    public override void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type)
    {
        base.UpdateSubTypeTab(realm, type);
        // Comes after the base call so that this filtered list is the one that remains. The realm
        // matters to the base alone; the filter goes by the rank index.
        SetRankings(RankDataTable.instance.Get(type).Where(static row => row.RankIndex == E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE));
    }

    /// <summary>Who has no place yet sees his points all the same.</summary>
    protected override void UpdateDetailView(RankInformation.RankDetailInfo details)
    {
        base.UpdateDetailView(details);
        // Runs after the base and overwrites its two labels if there is no entry or its rank is 0.
        // With rank 0 and score 350 the player sees the text for no place and his 350; without an
        // entry the score is taken as 0. With rank 3 the base's texts stay.
        if (CurrentRankData is { } ranking && details.Get(ranking.RankIndex)?.RankScore is not { Rank: > 0 } and var own)
            (m_txtMyRank.Text, m_txtMyRankPoint.Text) = (TextEnum.UI_TotalRankingBoard_3000010.Text(), RankLook.ScoreOf(own?.Score ?? 0, ranking));
    }

    public override void OnClickRewardInfo()
    {
        // A missing ranking or entry becomes rank 0 below, which the popup takes as no place, so
        // no row is marked. The popup is filled in the callback, once it exists.
        var standing = CurrentRankData is { } ranking ? UserDataStorage.RankInfo.Detail.Value.Get(ranking.RankIndex)?.RankScore : null;
        UIManager.instance.GetOrNewAsync<UI_BattleField_Reward_Popup>((_, popup) => ((UI_BattleField_Reward_Popup)popup).UpdateMyInfo((int)(standing?.Rank ?? 0)));
    }
}
