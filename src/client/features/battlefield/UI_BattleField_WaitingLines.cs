/*
 * Shows the state that the UI_MatchWaiting base keeps, either as the full panel or as the strip.
 * Incoming packets set the party rule, and some also the size and entry type, before the base is
 * called; UpdateView then picks and fills a view, while ShowTime fills the count-down. The strip
 * has two uses: a small waiting line that the player chose, and an offer at the edge of a page.
 * m_isStrip remembers which view was laid out last, and EachFrame calls UpdateView when IsStrip no
 * longer agrees with it.
 */
using Engine;

/// <summary>The queue for a battlefield or a holy war: a panel, or a strip that is less in the way. A place is also offered above pages.</summary>
public sealed class UI_BattleField_WaitingLines : UI_MatchWaiting
{
    /// <summary>
    /// Lengths for a full gauge: 120 seconds for a battlefield, and for a holy war the manager's
    /// start margin plus 30.
    /// </summary>
    private const float SecondsToEnter = 120, SecondsToBegin = 30;

    /// <summary>
    /// Null until a matching notification arrives. It only supplies the member count, which stays
    /// blank without it.
    /// </summary>
    private SC_MatchingNotify? m_MatchingNotify;
    private PartyRule m_PartyRule = PartyRule.BATTLE_FIELD;
    private BattleFieldEntryType m_entryType;
    /// <summary>
    /// m_isMaximize is the size that is wanted, m_isStrip the view that UpdateView last laid out.
    /// They can differ, because an offer at the edge forces the strip.
    /// </summary>
    private bool m_isMaximize = true, m_isStrip;

    [Record]
    public sealed class MaximizeObj
    {
        public SceneObject m_Obj;
        public SceneObject m_FreePassImage;
        public Label m_TitleText;
        public Label m_MemberCountText;

        /// <summary>The first two while he waits, the other two once there is a place.</summary>
        public SceneObject m_TextGroup;
        public SceneObject m_WaitingLinesTimeCount;
        public SceneObject m_RemainTimeGroup;
        public Button m_EnterButton;
        public Label m_ReadyText;
        public SceneObject m_WaitMsgObj;
        public Label m_WaitText;
        public Label m_WaitingLinesTimeCountText;
        public Label m_RemainTimeText;
        public Image m_RemainTimeGaugeImge;
    }

    [Record]
    public sealed class Miniimize
    {
        public SceneObject m_Obj;
        public SceneObject m_FreePassImage;
        public Label m_TitleText;
        public SceneObject m_EnterEffect;
        public Button m_SizeCangeButton;
        public Button m_EnterButton;

        /// <summary>In place of the title, above a page.</summary>
        public SceneObject m_ReadyGroup;
        public Label m_RemainTimeText;
    }

    public MaximizeObj _MaximizeObj = new();
    public Miniimize _MinimizeObj = new();
    public OfferPlate m_Offer;
    public Color _TextNomalTimeColor = Color.White;
    public Color _TextRemainTimeColor = Color.FromRgb(0xFF0000);

    /// <summary>With so many seconds left the count-down changes its colour.</summary>
    public float _TextRemainTimeColorCheck = 10;

    protected override TextEnum LeftMessage => IsHolyWar ? TextEnum.UI_BattleField_WaitingLines_17040040 : TextEnum.UI_BattleField_WaitingLines_13010098;

    /// <summary>
    /// Needs both a holy war and the setting; for a battlefield this is false whatever the setting
    /// says.
    /// </summary>
    protected override bool EntersByItself => IsHolyWar && Configuration.AutoHolyWarMatch;

    private bool IsStrip => !m_isMaximize || m_Offer.IsAtEdge;

    private bool IsHolyWar => m_PartyRule == PartyRule.HOLY_WAR;
    private bool _isFreePass => m_entryType == BattleFieldEntryType.FREEPASS;

    public override void SetData(SC_MatchingNotify packet)
    {
        // The rule, size and entry type are set before the base call, so that whatever it draws
        // already uses the new values.
        SetPartyRule(packet.matchArgument.matchType);
        (m_MatchingNotify, m_isMaximize, m_entryType) = (packet, true, packet.isFreePass ? BattleFieldEntryType.FREEPASS : BattleFieldEntryType.NORMAL);
        base.SetData(packet);
    }

    public override void SetData(SC_MatchResult packet)
    {
        // Only the rule is taken over here; the entry type and size stay as they were.
        SetPartyRule(packet.matchArgument.matchType);
        base.SetData(packet);
    }

    /// <summary>
    /// Other match types leave the present rule as it is, so the assignment is then without effect.
    /// </summary>
    public void SetPartyRule(E_MATCH_TYPE type) => m_PartyRule = type switch
    {
        E_MATCH_TYPE.BATTLE_FIELD_MATCH => PartyRule.BATTLE_FIELD,
        E_MATCH_TYPE.HOLYWAR_MATCH => PartyRule.HOLY_WAR,
        _ => m_PartyRule,
    };

    /// <summary>
    /// Resets the size and entry type too, since an earlier battlefield queue may have left a free
    /// pass or the strip behind.
    /// </summary>
    public void Init(SC_HolyWarMatchingStart matchingStart)
    {
        (m_PartyRule, m_isMaximize, m_entryType) = (PartyRule.HOLY_WAR, true, BattleFieldEntryType.NORMAL);
        Wait();
    }

    public void Init(SC_HolyWarInvite invite)
    {
        m_PartyRule = PartyRule.HOLY_WAR;
        // The invitation carries a duration, which is turned into a point in time: 30 seconds
        // become Now plus 30.
        Offer(Now.AddSeconds(invite.remainSeconds));
    }

    public void OnClickSize()
    {
        m_isMaximize = !m_isMaximize;
        UpdateView();
    }

    protected override void WhenStarted() => UpdateView();

    protected override void EachFrame()
    {
        // The offer can reach or leave the edge without a call to this class, so it is polled.
        // UpdateView stores the new view, which limits this to one redraw for each change.
        if (m_isStrip != IsStrip)
            UpdateView();
        base.EachFrame();
    }

    protected override void ShowTime(TimeSpan time)
    {
        // A strip that the player chose has no visible clock, as its time label is shown only for
        // an offer at the edge.
        if (m_isStrip && !m_Offer.IsAtEdge)
            return;

        // All who wait for a holy war are let in together.
        var conflict = ConflictManager.instance;
        // Replaces the time handed in by what is left until the start margin begins: a war at 1000
        // on the clock, now 400 and a margin of 60 give 540 seconds.
        if (IsHolyWar && State == WaitingState.Waiting)
            time = TimeSpan.FromSeconds(conflict.HolyWarRemainTime - Clock.RealTime - conflict.HolyWarStartMargin);
        // A passed deadline reads as zero and not as negative minutes.
        if (time < TimeSpan.Zero)
            time = TimeSpan.Zero;

        // TotalMinutes and not Minutes, so that 75 minutes stay 75 and do not become 15.
        var (view, text) = (_MaximizeObj, TextEnum.BATTLEFIELD_MSG_107.Text((int)time.TotalMinutes, time.Seconds));
        if (State == WaitingState.Waiting)
        {
            view.m_WaitingLinesTimeCountText.Text = text;
            return;
        }
        var label = m_isStrip ? _MinimizeObj.m_RemainTimeText : view.m_RemainTimeText;
        label.Text = State == WaitingState.InviteWait ? TextEnum.BATTLEFIELD_MSG_106.Text() : text;
        label.Color = time.TotalSeconds <= _TextRemainTimeColorCheck ? _TextRemainTimeColor : _TextNomalTimeColor;
        // For a battlefield 30 seconds left give 30 / 120 = 0.25. The clamp covers times longer
        // than the full length.
        view.m_RemainTimeGaugeImge.Amount = Math.Clamp((float)time.TotalSeconds / (IsHolyWar ? conflict.HolyWarStartMargin + SecondsToBegin : SecondsToEnter), 0, 1);
    }

    protected override void OnGivenUp()
    {
        // Giving up a battlefield needs nothing more; for a holy war the ConflictManager is told
        // as well.
        if (IsHolyWar)
            ConflictManager.instance.StayAwayFromComingWar();
    }

    protected override void UpdateView()
    {
        var (isWaiting, canEnter) = (State == WaitingState.Waiting, State == WaitingState.EnterAble);
        // True only when the offer begins or ends, so the layer is not set again at each redraw.
        if (m_Offer.Enabled != canEnter)
        {
            (m_Offer.Enabled, uiFrame.subLayer) = (canEnter, canEnter ? UIFrame.SubLayer.DIALOG : UIFrame.SubLayer.GADGET);
            // An offer reopens a panel that was made small. When the offer ends the value is kept,
            // so the panel does not shrink again.
            m_isMaximize |= canEnter;
            UIManager.instance.SetLayer(uiFrame);
        }
        // Must follow the block above, since IsStrip reads m_isMaximize and the offer plate, which
        // may just have changed.
        m_isStrip = IsStrip;
        (_MaximizeObj.m_Obj.Active, _MinimizeObj.m_Obj.Active) = (!m_isStrip, m_isStrip);
        var title = (IsHolyWar ? TextEnum.UI_BattleField_WaitingLines_17040039 : TextEnum.UI_BattleField_WaitingLines_13010096)
            .Text(_isFreePass ? TextEnum.UI_BattleField_WaitingLines_13010037.Text() : "");
        if (m_isStrip)
        {
            // At the edge the enter button and count-down replace the title and size button.
            // Otherwise the strip keeps those, and the effect hints that a place is ready.
            var (strip, isOffer) = (_MinimizeObj, m_Offer.IsAtEdge);
            (strip.m_TitleText.Text, strip.m_FreePassImage.Active, strip.m_EnterEffect.Active) = (title, _isFreePass && !isOffer, canEnter && !isOffer);
            (strip.m_SizeCangeButton.Owner.Active, strip.m_EnterButton.Owner.Active) = (!isOffer, isOffer);
            (strip.m_TitleText.Owner.Active, strip.m_ReadyGroup.Active) = (!isOffer, isOffer);
            return;
        }

        var view = _MaximizeObj;
        (view.m_TitleText.Text, view.m_FreePassImage.Active) = (title, _isFreePass);
        view.m_WaitText.Text = (IsHolyWar ? TextEnum.UI_BattleField_WaitingLines_17040055 : TextEnum.UI_BattleField_WaitingLines_17004129).Text();
        view.m_MemberCountText.Text = $"{m_MatchingNotify?.currentMemberCount}";
        view.m_TextGroup.Active = view.m_WaitingLinesTimeCount.Active = isWaiting;
        view.m_RemainTimeGroup.Active = !isWaiting;
        view.m_EnterButton.Owner.Active = view.m_ReadyText.Owner.Active = canEnter;
        // Not the same as isWaiting: in InviteWait this message and the remaining time are shown
        // together, without the enter button.
        view.m_WaitMsgObj.Active = !canEnter;
    }
}
