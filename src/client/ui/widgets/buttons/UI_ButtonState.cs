/*
 * Turns one state into the look of a button and its marks. The named setters, the lock methods and
 * SetIndicatorState all end in SetStateType, which either remembers a state behind the lock or
 * shows it through ShowLook and then sets the indicators. ShowLook picks the normal or the
 * disabled part and calls the matching hook, which subclasses can override. The event mark is
 * separate and outlasts changes of state.
 */
using Engine;

/// <summary>
/// A button that shows its state: usable or not, with news, with something to do, or locked. While it is locked, another
/// state is remembered and shown when it opens.
/// </summary>
[PlainTemplate(false)]
public class UI_ButtonState : UIBase
{
    public enum StateType
    {
        /// <summary>
        /// Nothing chosen yet: OnAwake turns it into Normal, and ShowLook leaves the button parts
        /// as they are.
        /// </summary>
        Unset = 0,
        Normal = 1,
        Disable = 2,
        New = 3,
        Attention = 4,
        Lock = 5,
    }

    /// <summary>
    /// Kept apart from m_StateType, so that locking does not overwrite the state to return to.
    /// </summary>
    private bool m_IsLocked;

    /// <summary>While it is locked, the state behind the lock.</summary>
    public StateType m_StateType;

    /// <summary>Has the button that is pressed.</summary>
    [Optional] public SceneObject? m_NormalButton;
    [Optional] public SceneObject? m_DisableButton;
    [Optional] public SceneObject? m_HighlightButton;
    [Optional] public SceneObject? m_NewIndicator;
    [Optional] public SceneObject? m_AttentionIndicator;
    [Optional] public SceneObject? m_LockIndicator;
    [Optional] public SceneObject? m_eventIndicator;

    /// <summary>Seen with the event mark.</summary>
    [Optional] public Image? m_imgImage;

    /// <summary>It can be pressed while it is locked, to say why.</summary>
    public bool m_DontDisableOnLock;

    public StateType ButtonStateType => m_IsLocked ? StateType.Lock : m_StateType;

    public override void OnAwake()
    {
        if (m_StateType == StateType.Unset)
            SetStateType(StateType.Normal, false);
    }

    public virtual void SetActive(bool value) => Owner.Active = value;

    /// <param name="forceChange">Shows the state anew, and opens a lock.</param>
    public virtual void SetStateType(StateType stateType, bool forceChange)
    {
        // A lock holds against unforced calls. New, then LockButton, then SetAttentionButton still
        // looks locked, but UnlockButton will show Attention.
        if (m_IsLocked && !forceChange)
        {
            if (stateType != StateType.Lock)
                m_StateType = stateType;
            return;
        }
        // Asking for the current state does nothing, unless it is forced on an open button, which
        // draws it again.
        if (stateType == ButtonStateType && (!forceChange || m_IsLocked))
            return;

        var locks = stateType == StateType.Lock;
        // The hooks run in here, before m_IsLocked and m_StateType change, so an override must go
        // by its parameter: ButtonStateType still gives the old state. m_DontDisableOnLock is read
        // here too, so changing it during a lock does not alter the look until the next one.
        ShowLook(locks ? m_DontDisableOnLock ? StateType.Normal : StateType.Disable : stateType, stateType);
        m_IsLocked = locks;
        if (!locks)
            m_StateType = stateType;

        m_AttentionIndicator.ShowIf(stateType == StateType.Attention);
        m_NewIndicator.ShowIf(stateType == StateType.New);
        m_LockIndicator.ShowIf(locks);
    }

    public void SetNormalButton() => SetStateType(StateType.Normal, false);

    public void SetDisableButton() => SetStateType(StateType.Disable, false);

    public void SetNewButton() => SetStateType(StateType.New, false);

    public void SetAttentionButton() => SetStateType(StateType.Attention, false);

    public void LockButton() => SetStateType(StateType.Lock, false);

    public void UnlockButton()
    {
        // Forced, because an unforced call would only be remembered. A button that is already open
        // is not redrawn.
        if (m_IsLocked)
            SetStateType(m_StateType, true);
    }

    /// <summary>
    /// Unlike SetNormalButton, this and the other forced setters of an open state also break a
    /// lock.
    /// </summary>
    public void SetNormalButtonEditor() => SetStateType(StateType.Normal, true);

    public void SetDisableButtonEditor() => SetStateType(StateType.Disable, true);

    public void SetNewButtonEditor() => SetStateType(StateType.New, true);

    public void SetAttentionButtonEditor() => SetStateType(StateType.Attention, true);

    public void SetLockButtonEditor() => SetStateType(StateType.Lock, true);

    /// <summary>Shows what a red dot says.</summary>
    public void SetIndicatorState(IndicatorState indicatorState)
    {
        // The lock is settled first, so that the state below is shown on an open button and only
        // remembered on a locked one. Lock with New looks locked and keeps New for later;
        // Attention wins over New.
        if (indicatorState.HasFlag(IndicatorState.Lock))
            LockButton();
        else
            UnlockButton();

        SetStateType(
            indicatorState.HasFlag(IndicatorState.Attention) ? StateType.Attention
            : indicatorState.HasFlag(IndicatorState.New) ? StateType.New
            : StateType.Normal,
            false);
    }

    public void setEventState(bool state)
    {
        m_eventIndicator.ShowIf(state);
        m_imgImage.ShowIf(state);
    }

    /// <summary>The normal look is shown.</summary>
    /// <param name="type">The state that was asked for.</param>
    protected virtual void OnNormalButtonActivate(StateType type) =>
        SetButtonComponentInteractable(m_NormalButton, type != StateType.Disable && (type != StateType.Lock || m_DontDisableOnLock));

    /// <inheritdoc cref="OnNormalButtonActivate"/>
    protected virtual void OnDisableButtonActivate(StateType type) { }

    /// <inheritdoc cref="OnNormalButtonActivate"/>
    protected virtual void OnHighlightButtonActivate(StateType type) { }

    protected static void SetButtonComponentInteractable(SceneObject? item, bool interactable)
    {
        if (item.Exists() && item.Get<Button>() is var button && button.Exists())
            button.Interactable = interactable;
    }

    protected static void SetButtonImageComponentEnable(SceneObject? item, bool enable)
    {
        if (item.Exists() && item.Get<Image>() is var image && image.Exists())
            image.Enabled = enable;
    }

    private void ShowLook(StateType look, StateType asked)
    {
        if (look == StateType.Unset)
            return;

        m_HighlightButton.ShowIf(false);
        // Without a disabled part the normal one stays visible, and OnNormalButtonActivate makes
        // it unpressable instead, by the state that was asked for.
        var isDisabled = look == StateType.Disable && m_DisableButton.Exists();
        m_DisableButton.ShowIf(isDisabled);
        m_NormalButton.ShowIf(!isDisabled);
        if (isDisabled)
            OnDisableButtonActivate(asked);
        else if (m_NormalButton.Exists())
            OnNormalButtonActivate(asked);
    }
}
