using Engine;

/// <summary>The queue for a skirmish. When there is a place, it leads in by itself.</summary>
public sealed class UI_SiegeSkirmish_Waiting : UI_MatchWaiting
{
    private string m_members = "";
    private bool m_isAlone;

    public Label m_TextCountDown, m_TextMember;

    /// <summary>For who waits with others, and for who is the first.</summary>
    public SceneObject m_PartyLabel, m_QuickLabel;
    public Button m_ButtonStop;

    protected override TextEnum LeftMessage => TextEnum.SKIRMISH_MSG_060;

    /// <summary>Who fights when his place is ready goes in after the fight.</summary>
    protected override bool EntersByItself => true;

    public override void SetData(SC_MatchingNotify notice)
    {
        (m_members, m_isAlone) = (TextEnum.SKIRMISH_MSG_063.Text(notice.currentMemberCount, notice.maxMemberCount), notice.currentMemberCount == 1);
        base.SetData(notice);
    }

    protected override void UpdateView()
    {
        var isWaiting = State == WaitingState.Waiting;
        m_ButtonStop.Owner.Active = isWaiting;
        m_PartyLabel.Active = m_TextMember.Owner.Active = isWaiting && !m_isAlone;
        m_QuickLabel.Active = isWaiting && m_isAlone;
        m_TextMember.Text = m_members;
        if (State == WaitingState.EnterAble)
            OnClickEnter();
    }

    protected override void ShowTime(TimeSpan time)
    {
        time = time > TimeSpan.Zero ? time : TimeSpan.Zero;
        m_TextCountDown.Text = TextEnum.BATTLEFIELD_MSG_107.Text((int)time.TotalMinutes, time.Seconds);
    }
}
