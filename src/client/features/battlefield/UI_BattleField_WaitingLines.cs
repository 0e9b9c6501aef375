using Engine;

/// <summary>The queue for a battlefield or a holy war; once there is a place, the way in, for as long as it is kept.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_WaitingLines : UIBase
{
    private const float SecondsToEnter = 120;

    private WaitingState _waitingState = WaitingState.None;
    private PartyMatchingManager.PartyMatchTypes m_kind = PartyMatchingManager.PartyMatchTypes.BattleField;
    private SC_MatchResult? m_MatchResult;
    private DateTime m_waitStartTime, m_enterAbleRemainTime;
    private bool _InviteExpiredCheck;
    private UI_BMessageBox? WaitingCloseMsgbox;

    public enum WaitingState
    {
        None = -1,
        Waiting = 0,
        EnterAble = 2,
    }

    public SceneObject m_Maximized;
    public SceneObject m_Minimized;
    public Label m_TitleText;
    public Label m_WaitText;
    public Label m_MemberCountText;
    public Label m_TimeText;
    public Image m_RemainTimeGaugeImge;
    public Button m_EnterButton;
    public SceneObject m_EnterEffect;
    public Color _TextNomalTimeColor = Color.White;
    public Color _TextRemainTimeColor = Color.FromRgb(0xFF2525);

    /// <summary>From then on the count-down is red.</summary>
    public float _TextRemainTimeColorCheck = 10;

    private static PartyMatchingManager Matching => PartyMatchingManager.instance;
    private static DateTime Now => NetworkManager.ServerNow;
    private bool IsHolyWar => m_kind == PartyMatchingManager.PartyMatchTypes.HolyWar;

    public void SetData(SC_MatchingNotify notice)
    {
        if (_waitingState != WaitingState.Waiting)
            (_waitingState, m_waitStartTime) = (WaitingState.Waiting, Now);
        m_kind = PartyMatchingManager.ConvertFromServerMatchType(notice.matchArgument.matchType);
        m_MemberCountText.Text = $"{notice.currentMemberCount}";
        Maximize(true);
        UpdateView();
    }

    public void SetData(SC_MatchResult result)
    {
        (m_MatchResult, _waitingState, m_enterAbleRemainTime) = (result, WaitingState.EnterAble, UtilCode.EpochToDateTime(result.joinExpiredEpochTime));
        m_kind = PartyMatchingManager.ConvertFromServerMatchType(result.matchArgument.matchType);
        UpdateView();
    }

    public void SetData(SC_HolyWarMatchingStart notice)
    {
        (_waitingState, m_waitStartTime, m_kind) = (WaitingState.Waiting, Now, PartyMatchingManager.PartyMatchTypes.HolyWar);
        UpdateView();
    }

    public void SetData(SC_HolyWarInvite invitation)
    {
        (_waitingState, m_enterAbleRemainTime, m_kind) = (WaitingState.EnterAble, Now.AddSeconds(SecondsToEnter), PartyMatchingManager.PartyMatchTypes.HolyWar);
        UpdateView();
    }

    public void OnClickSize() => Maximize(!m_Maximized.Active);

    public void OnClickClose() =>
        (WaitingCloseMsgbox = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_97)).OnOK = () => Leave(isToldAlways: true);

    public void OnClickEnter()
    {
        if (SceneManager.instance.CheckPlayerBattleMode() || _waitingState != WaitingState.EnterAble || m_MatchResult is not { } result)
            return;
        _waitingState = WaitingState.None;
        Owner.Active = false;
        Matching.EnterPartyScene(result.isSameServer, result.serverIndex);
    }

    protected override void WhenStarted() => UpdateView();

    protected override void EachFrame()
    {
        if (_waitingState == WaitingState.Waiting)
        {
            ShowTime(Now - m_waitStartTime);
            return;
        }
        if (_waitingState != WaitingState.EnterAble)
            return;

        var left = m_enterAbleRemainTime - Now;
        ShowTime(left);
        m_TimeText.Color = left.TotalSeconds <= _TextRemainTimeColorCheck ? _TextRemainTimeColor : _TextNomalTimeColor;
        m_RemainTimeGaugeImge.Amount = Math.Clamp((float)left.TotalSeconds / SecondsToEnter, 0, 1);
        if (left > TimeSpan.Zero || _InviteExpiredCheck)
            return;
        _InviteExpiredCheck = true;
        Leave(isToldAlways: false);
    }

    protected override void WhenDestroyed() => CloseQuestion();

    private void Leave(bool isToldAlways)
    {
        CloseQuestion();
        var message = IsHolyWar ? TextEnum.BattleField_HolyWarLeft : TextEnum.UI_BattleField_WaitingLines_13010098;
        if (Matching.IsPartyMatching)
            Matching.RequestPartyMatchCancel(() => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, message));
        else if (isToldAlways)
            Close();
    }

    private void CloseQuestion()
    {
        if (WaitingCloseMsgbox.Exists())
            WaitingCloseMsgbox.Close();
        WaitingCloseMsgbox = null;
    }

    private void ShowTime(TimeSpan time) =>
        m_TimeText.Text = time > TimeSpan.Zero ? $"{(int)time.TotalMinutes}:{time.Seconds:00}" : "0:00";

    private void Maximize(bool isMaximized) => (m_Maximized.Active, m_Minimized.Active) = (isMaximized, !isMaximized);

    private void UpdateView()
    {
        CloseQuestion();
        var canEnter = _waitingState == WaitingState.EnterAble;
        m_TitleText.Text = (IsHolyWar ? TextEnum.BattleField_HolyWarQueue : TextEnum.BattleField_Queue).Text();
        m_WaitText.Text = (canEnter ? TextEnum.BattleField_PlaceIsReady : TextEnum.BattleField_Waiting).Text();
        m_EnterButton.Owner.Active = m_EnterEffect.Active = m_RemainTimeGaugeImge.Owner.Active = canEnter;
        m_TimeText.Color = _TextNomalTimeColor;
    }
}
