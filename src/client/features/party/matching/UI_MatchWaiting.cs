using Engine;

/// <summary>The queue for a battle; once there is a place, the way in, for as long as it is kept.</summary>
[PlainTemplate(false)]
public abstract class UI_MatchWaiting : UIBase
{
    private SC_MatchResult? m_MatchResult;
    private DateTime m_waitStartTime, m_enterAbleRemainTime;
    private bool m_hasExpired;
    private UI_BMessageBox? m_question;

    public enum WaitingState
    {
        None = -1,
        Waiting = 0,
        InviteWait = 1,
        EnterAble = 2,
    }

    protected WaitingState State { get; private set; } = WaitingState.None;

    /// <summary>For the player who has left the queue, or has missed his place.</summary>
    protected abstract TextEnum LeftMessage { get; }

    /// <summary>As soon as there is a place for the player, and no fight that keeps him.</summary>
    protected virtual bool EntersByItself => false;

    /// <summary>The server has still to hear that the place is free again, or has just confirmed it.</summary>
    private bool IsGivenUp => Matching.IsCancelRequested || Owner.IsLeaving;

    protected static PartyMatchingManager Matching => PartyMatchingManager.instance;
    protected static DateTime Now => NetworkManager.ServerNow;

    public virtual void SetData(SC_MatchingNotify notice) => Wait();

    public virtual void SetData(SC_MatchResult result)
    {
        m_MatchResult = result;
        Offer(UtilCode.EpochToDateTime(result.joinExpiredEpochTime));
    }

    public void OnClickClose() => (m_question = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.BATTLEFIELD_MSG_97)).OnOK = () =>
    {
        OnGivenUp();
        Leave(isToldAlways: true);
    };

    public void OnClickEnter()
    {
        if (SceneManager.instance.CheckPlayerBattleMode() || State != WaitingState.EnterAble || IsGivenUp || m_MatchResult is not { } result)
            return;
        State = WaitingState.None;
        Owner.Active = false;
        Matching.EnterPartyScene(result.isSameServer, result.serverIndex);
    }

    /// <summary>Also when he waits already, as others come and go.</summary>
    protected void Wait()
    {
        if (State != WaitingState.Waiting)
            (State, m_waitStartTime) = (WaitingState.Waiting, Now);
        Redraw();
    }

    protected void Offer(DateTime until)
    {
        (State, m_enterAbleRemainTime) = (WaitingState.EnterAble, until);
        Redraw();
    }

    /// <summary>The player gives up his place.</summary>
    protected virtual void OnGivenUp() { }

    protected abstract void UpdateView();

    /// <param name="time">That he has waited, or that is left to enter.</param>
    protected abstract void ShowTime(TimeSpan time);

    protected override void EachFrame()
    {
        if (State == WaitingState.Waiting)
            ShowTime(Now - m_waitStartTime);
        if (State == WaitingState.EnterAble && EntersByItself && !SceneManager.instance.IsPlayerBattleMode)
            OnClickEnter();
        if (State is not (WaitingState.InviteWait or WaitingState.EnterAble))
            return;

        var left = m_enterAbleRemainTime - Now;
        ShowTime(left);
        if (left > TimeSpan.Zero || m_hasExpired)
            return;
        m_hasExpired = true;
        Leave(isToldAlways: false);
    }

    protected override void WhenDestroyed() => CloseQuestion();

    private void Redraw()
    {
        CloseQuestion();
        UpdateView();
    }

    private void Leave(bool isToldAlways)
    {
        CloseQuestion();
        var message = LeftMessage;
        if (Matching.IsPartyMatching)
            Matching.RequestPartyMatchCancel(() => UI_BMessageBox.Show(TextEnum.PVP_OK, message));
        else if (isToldAlways)
            Close();
    }

    private void CloseQuestion()
    {
        if (m_question.Exists())
            m_question.Close();
        m_question = null;
    }
}
