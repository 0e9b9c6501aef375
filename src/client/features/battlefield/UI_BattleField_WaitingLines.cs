using Engine;

/// <summary>The queue for a battlefield or a holy war.</summary>
public sealed class UI_BattleField_WaitingLines : UI_MatchWaiting
{
    private const float SecondsToEnter = 120;

    private PartyMatchingManager.PartyMatchTypes m_kind = PartyMatchingManager.PartyMatchTypes.BattleField;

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

    protected override TextEnum LeftMessage => IsHolyWar ? TextEnum.BattleField_HolyWarLeft : TextEnum.UI_BattleField_WaitingLines_13010098;

    private bool IsHolyWar => m_kind == PartyMatchingManager.PartyMatchTypes.HolyWar;

    public override void SetData(SC_MatchingNotify notice)
    {
        m_kind = PartyMatchingManager.ConvertFromServerMatchType(notice.matchArgument.matchType);
        m_MemberCountText.Text = $"{notice.currentMemberCount}";
        Maximize(true);
        base.SetData(notice);
    }

    public override void SetData(SC_MatchResult result)
    {
        m_kind = PartyMatchingManager.ConvertFromServerMatchType(result.matchArgument.matchType);
        base.SetData(result);
    }

    public void SetData(SC_HolyWarMatchingStart notice)
    {
        m_kind = PartyMatchingManager.PartyMatchTypes.HolyWar;
        Wait();
    }

    public void SetData(SC_HolyWarInvite invitation)
    {
        m_kind = PartyMatchingManager.PartyMatchTypes.HolyWar;
        Offer(Now.AddSeconds(SecondsToEnter));
    }

    public void OnClickSize() => Maximize(!m_Maximized.Active);

    protected override void WhenStarted() => UpdateView();

    protected override void ShowTime(TimeSpan time)
    {
        // All who wait for a holy war are let in together.
        if (IsHolyWar && State == WaitingState.Waiting)
            time = TimeSpan.FromSeconds(ConflictManager.instance.HolyWarRemainTime - ConflictManager.instance.HolyWarStartMargin - Clock.RealTime);
        m_TimeText.Text = time > TimeSpan.Zero ? $"{(int)time.TotalMinutes}:{time.Seconds:00}" : "0:00";
        if (State != WaitingState.EnterAble)
            return;
        m_TimeText.Color = time.TotalSeconds <= _TextRemainTimeColorCheck ? _TextRemainTimeColor : _TextNomalTimeColor;
        m_RemainTimeGaugeImge.Amount = Math.Clamp((float)time.TotalSeconds / SecondsToEnter, 0, 1);
    }

    protected override void UpdateView()
    {
        var canEnter = State == WaitingState.EnterAble;
        m_TitleText.Text = (IsHolyWar ? TextEnum.BattleField_HolyWarQueue : TextEnum.BattleField_Queue).Text();
        m_WaitText.Text = (canEnter ? TextEnum.BattleField_PlaceIsReady : TextEnum.BattleField_Waiting).Text();
        m_EnterButton.Owner.Active = m_EnterEffect.Active = m_RemainTimeGaugeImge.Owner.Active = canEnter;
        m_TimeText.Color = _TextNomalTimeColor;
    }

    private void Maximize(bool isMaximized) => (m_Maximized.Active, m_Minimized.Active) = (isMaximized, !isMaximized);
}
