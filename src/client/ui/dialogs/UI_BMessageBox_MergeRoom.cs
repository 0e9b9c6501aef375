using Engine;

/// <summary>
/// A conflict was called off for want of players: counts down to the move into a room that has more. A player who cancels
/// stays where he is.
/// </summary>
public sealed class UI_BMessageBox_MergeRoom : UI_TimedBox
{
    /// <summary>The rooms are put together so many seconds before the event itself.</summary>
    private const float Lead = 120;

    private bool m_UserCanceled;

    public Action? OnCancel { get; set; }

    /// <summary>Put off, it waits unseen to be asked for.</summary>
    public override bool PassesBy => !IsVisible;

    protected override float TimeToShow => m_RemainTime - Lead;

    /// <param name="noticeSeconds">What the server said; 0 when it said nothing.</param>
    /// <param name="gaugeSeconds">What the gauge of the conflict shows.</param>
    public void SetRemainTime(float noticeSeconds, float gaugeSeconds)
    {
        var seconds = noticeSeconds != 0 ? noticeSeconds : gaugeSeconds;
        if (MathF.Abs(m_RemainTime - seconds) >= 1)
            m_RemainTime = seconds;

        // Each notice comes here; whoever has cancelled is left alone until he asks for the box himself.
        if (!m_UserCanceled)
            SetVisible(true);
    }

    public void OnClickMoveNow()
    {
        Close();
        SceneManager.instance.MergeToNewRoom(E_FIELD_JOIN_TYPE.REALM_EXTRA);
    }

    public void OnClickCancel()
    {
        OnCancel?.Invoke();
        m_UserCanceled = true;
        m_CountDownText.Owner.Active = false;
        SetVisible(false);
    }

    public override bool OnDownBackButton()
    {
        if (!IsVisible)
            return false;

        OnClickCancel();
        return true;
    }

    protected override string Write(int seconds) =>
        TextDataTable.instance.GetTextFormat(TextEnum.UI_BMESSAGEBOX_MERGEROOM_ROOM_FORMAT, seconds / 60, seconds % 60);

    protected override void WhenTimeIsOver()
    {
        base.WhenTimeIsOver();
        if (!m_UserCanceled && UIManager.instance.IsLayerAllOn && !SceneManager.instance.CheckPlayerBattleMode())
            SceneManager.instance.MergeToNewRoom(E_FIELD_JOIN_TYPE.REALM_EXTRA);
    }
}
