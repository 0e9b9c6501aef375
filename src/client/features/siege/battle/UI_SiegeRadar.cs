/*
 * Adds the guild's commander to the siege radar and shows his calls as popups. The holder takes a
 * spare popup or copies the pattern, and the popup counts down and has the radar play the marker's
 * effect. When the call is accepted or its time is up, the popup goes back to the holder and the
 * effect is stopped for that same popup.
 */
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The radar of a siege, with the commander of the player's guild.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeRadar : AreaRadar
{
    public SiegeCommanderMarkerController m_SiegeCommanderMarkerController;

    protected override float MarkerUpdateInterval => 0.3f;

    public void PlayRecallMarkerEffect(UI_SiegeRecallPopup popup) => m_SiegeCommanderMarkerController.PlayRecallMarkerEffect(popup);

    public void StopRecallMarkerEffect(UI_SiegeRecallPopup popup) => m_SiegeCommanderMarkerController.StopRecallMarkerEffect(popup);

    protected override void UpdateMarkerInfos()
    {
        base.UpdateMarkerInfos();
        m_SiegeCommanderMarkerController.UpdateMarkers();
    }

    protected override void UpdateRadarPosition()
    {
        base.UpdateRadarPosition();
        m_SiegeCommanderMarkerController.UpdateMarkers();
    }
}

/// <summary>Where the commander is. It flashes while he calls.</summary>
public sealed class UI_SiegeRadarCommanderMarker : UI_Marker
{
    public SceneObject m_EffectObject;

    public UI_SiegeRecallPopup? ConnectedRecallPopup { get; private set; }

    public void SetRecallPopup(UI_SiegeRecallPopup recallPopup) => ConnectedRecallPopup = recallPopup;

    public void PlayRecallEffect()
    {
        // Off first, so that the object is enabled anew even if an earlier call left it active.
        m_EffectObject.Active = false;
        m_EffectObject.Active = true;
    }

    public void StopRecallEffect() => m_EffectObject.Active = false;
}

/// <summary>The calls of the guild's commander that can still be answered, one below the other.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeRecallPopupHolder : UIBase
{
    /// <summary>
    /// Popups that are free. The pattern is the first of them, so a copy is made only when calls
    /// overlap.
    /// </summary>
    private readonly Stack<UI_SiegeRecallPopup> m_UnusedPopupList = [];

    /// <summary>The pattern for all.</summary>
    public UI_SiegeRecallPopup m_RecallPopup;

    public override void OnAwake()
    {
        base.OnAwake();
        m_UnusedPopupList.Push(m_RecallPopup);
    }

    /// <param name="caller">Nothing is shown without him.</param>
    public void ShowRecallPopup(CharacterObject? caller, float remainTime)
    {
        if (!caller.Exists())
            return;
        // A copy joins the stack when it is first closed, so there are never more popups than
        // calls that were open at once.
        if (!m_UnusedPopupList.TryPop(out var popup))
            popup = m_RecallPopup.Owner.Copy(m_RecallPopup.Owner.Parent).Get<UI_SiegeRecallPopup>()!;
        popup.Owner.Active = true;
        popup.UpdateView(caller, remainTime);
    }

    /// <summary>
    /// To be called once for each showing: a popup pushed twice would be given to two calls.
    /// </summary>
    public void CloseRecallPopup(UI_SiegeRecallPopup popup)
    {
        popup.Owner.Active = false;
        m_UnusedPopupList.Push(popup);
    }
}

/// <summary>The commander calls: who accepts stands beside him.</summary>
public sealed class UI_SiegeRecallPopup : BComponent
{
    private RemainTime m_RemainTime;
    private long m_callerNumber;

    public UI_SiegeRecallPopupHolder m_PopupHolder;
    public Label m_CallerNameText, m_RemainTimeText;

    private static UI_SiegeRadar? Radar => PacketFlow.TryGetScreen<UI_SiegeRadar>(out var radar) ? radar : null;

    public void UpdateView(CharacterObject caller, float remainTime)
    {
        (m_callerNumber, m_RemainTime) = (caller.CharacterData.CharacterNumber, remainTime);
        m_CallerNameText.Text = $"[{caller.Name}]";
        if (Radar is var radar && radar.Exists())
            radar.PlayRecallMarkerEffect(this);
        CheckTimer();
    }

    public void OnClickAccept()
    {
        // If following fails, the popup stays and can be pressed again until the time is up.
        if (PacketFlow.TryFollowCommander(m_callerNumber))
            Close();
    }

    protected override void WhenDestroyed() => Tweens.StopTagged(this);

    private void Close()
    {
        // The timer must stop before the popup is given back. Otherwise it would run on, close the
        // popup again and push it a second time.
        Tweens.StopTagged(this);
        m_PopupHolder.CloseRecallPopup(this);
        if (Radar is var radar && radar.Exists())
            radar.StopRecallMarkerEffect(this);
    }

    /// <summary>Comes again when the next second begins.</summary>
    private void CheckTimer()
    {
        float left = m_RemainTime;
        if (left <= 0)
        {
            Close();
            return;
        }
        m_RemainTimeText.Text = TextEnum.UI_GuildWarRadar_7004028.Text((int)MathF.Ceiling(left));
        // With 4.3 seconds left the text says 5 and the next call comes after 0.3, at 4.0. From
        // there the remainder is 0 and the wait is a whole second. Unscaled time keeps the
        // countdown independent of the game's speed.
        Tweens.Call(left % 1 is > 0 and var fraction ? fraction : 1, CheckTimer).Timed(TweenClock.Unscaled).Tagged(this);
    }
}
