/*
 * Shows commanders' calls with popups that are used again: ShowRecallPopup takes an idle one or
 * copies the pattern, and CloseRecallPopup puts it back. Each popup counts down by a chain of
 * delayed calls and closes itself at zero, or when the player has followed the call. Opening and
 * closing also start and stop the flash on the radar, if that is open.
 */
using Engine;
using Brask.UI.BattleRadar;

/// <summary>The calls of commanders that the player can follow, one popup each.</summary>
public sealed class UI_GuildWarRecallPopupHolder : UIBase
{
    private readonly List<UI_GuildWarRecallPopup> m_UnusedPopupList = [], m_UsingPopupList = [];

    public UI_GuildWarRecallPopup m_RecallPopup;

    public override void OnAwake()
    {
        m_RecallPopup.Owner.Active = false;
        // The pattern itself serves as the first popup.
        m_UnusedPopupList.Add(m_RecallPopup);
    }

    /// <param name="caller">Without him there is nobody to go to.</param>
    /// <param name="remainTime">In seconds.</param>
    public void ShowRecallPopup(CharacterObject? caller, float remainTime)
    {
        if (!caller.Exists())
            return;

        var popup = GetPopup();
        // Listed and switched on before UpdateView, because a call with no time left closes at
        // once in there. In the other order it would end up visible and listed as in use.
        m_UsingPopupList.Add(popup);
        popup.Owner.Active = true;
        popup.UpdateView(caller, remainTime);
    }

    /// <summary>
    /// The popup is in neither list when it is returned. Unless the caller adds it to those in use,
    /// closing hides it but does not take it back.
    /// </summary>
    public UI_GuildWarRecallPopup GetPopup()
    {
        if (m_UnusedPopupList is not [.., var idle])
            return m_RecallPopup.Owner.Copy(m_RecallPopup.Owner.Parent).Get<UI_GuildWarRecallPopup>()!;
        m_UnusedPopupList.Remove(idle);
        return idle;
    }

    public void CloseRecallPopup(UI_GuildWarRecallPopup popup)
    {
        popup.Owner.Active = false;
        // The result of Remove keeps a second close from listing the popup twice, which would give
        // one popup to two calls.
        if (m_UsingPopupList.Remove(popup))
            m_UnusedPopupList.Add(popup);
    }
}

/// <summary>One call, until its time is up.</summary>
public sealed class UI_GuildWarRecallPopup : BComponent
{
    private RemainTime m_RemainTime;
    private Tween? m_DelayedCaller;
    /// <summary>
    /// Enough to follow the commander without his object.
    /// </summary>
    private long m_callerNumber;

    public UI_GuildWarRecallPopupHolder m_PopupHolder;
    public Label m_CallerNameText;
    public Image m_CallerIcon;
    public Label m_RemainTimeText;

    public CharacterObject? Caller { get; private set; }

    public void UpdateView(CharacterObject caller, float remainTime)
    {
        (Caller, m_callerNumber, m_RemainTime) = (caller, caller.CharacterData.CharacterNumber, remainTime);
        m_CallerNameText.Text = $"[{caller.CharacterData.CharacterNick}]";
        var type = UserDataStorage.GuildWarInfo.Value.GetGuildWarCommanderType(caller.CharacterData.CharacterNumber, caller.GuildNumber);
        m_CallerIcon.Sprite = GuildManager.GetGuildWarMasterSprite(type);
        m_CallerIcon.Owner.Active = type != GuildWarCommanderType.NONE;
        if (PacketFlow.TryGetScreen<UI_GuildWarRadar>(out var radar))
            radar.PlayRecallMarkerEffect(this, type);
        CheckTimer();
    }

    /// <summary>The number changes just when a whole second has passed.</summary>
    public void CheckTimer()
    {
        // Just one chain may run, also when the popup gets a new call.
        m_DelayedCaller?.Stop();
        float left = m_RemainTime;
        if (left <= 0)
        {
            Close();
            return;
        }
        // With 4.3 seconds left it shows 5 and comes back after 0.3, when 4 are left. From a whole
        // number the next step is 1 second.
        m_RemainTimeText.Text = TextEnum.UI_GuildWarRadar_7004028.Text((int)MathF.Ceiling(left));
        m_DelayedCaller = Tweens.Call(left % 1 is > 0 and var part ? part : 1, CheckTimer).Timed(TweenClock.Unscaled);
    }

    public void Close()
    {
        m_DelayedCaller?.Stop();
        m_PopupHolder.CloseRecallPopup(this);
        if (PacketFlow.TryGetScreen<UI_GuildWarRadar>(out var radar))
            radar.StopRecallMarkerEffect(this);
    }

    public void OnClickAccept()
    {
        // If the player cannot follow, the popup stays open until its time is up.
        if (PacketFlow.TryFollowCommander(m_callerNumber))
            Close();
    }

    protected override void WhenDestroyed() => m_DelayedCaller?.Stop();
}
