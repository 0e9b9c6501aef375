/*
 * Decides which buttons of the action pad are visible from a stack of states, whose last entry is
 * the newest. OnActionButtonUI and OffActionButtonUI change the stack, and UpdateActionButtonUI
 * draws the state on top, or Normal when the stack is empty, and keeps it in lastOnState.
 * EachFrame draws the same state again when a fight begins or ends, since that changes the layout
 * without any push. The static methods find the open screen through PacketFlow and pass the call
 * on to it. OnAwake has to store the place of the battle group before anything is drawn, because
 * drawing moves that group.
 */
using System.Numerics;
using Engine;
using SlotIndex = UI_BaseSlotPad.SlotIndex;

/// <summary>
/// Holds the action pad, and the buttons that take its place beside something to talk to, gather, board or use. Whoever has
/// such a reason pushes a state and removes it later; the newest is shown. In a fight its button takes the place of the attack alone.
/// </summary>
[PlainTemplate(false)]
public sealed partial class UI_PlayActionButtons : UIBase
{
    /// <summary>
    /// The battle group is moved here when hidden, besides being scaled to zero; m_battleGroupPlace
    /// holds the way back.
    /// </summary>
    private static readonly Vector2 m_HideLocalPosition = new(10000, 10000);

    /// <summary>
    /// The end of the list is the top. A state is in it at most once, and NPCTalkDisable stands
    /// below NPCTalkEnable whenever both are in.
    /// </summary>
    private readonly List<ActionButtonState> m_actionBtnOnStateStack = [];
    private Vector2 m_battleGroupPlace;
    /// <summary>
    /// The fight flag as last seen by EachFrame. UpdateActionButtonUI reads this copy, so a push
    /// made between two frames is drawn with the older value and corrected by the next EachFrame if
    /// the flag has changed.
    /// </summary>
    private bool m_isInFight;

    public SceneObject m_BattleButtonGroup;
    public SceneObject m_ETCButtonGroup;
    public UI_ActionSlotPad m_UIActionSlotPad;
    public Button m_NPCTalkBtn;
    public Button m_ActionLockBtn;
    public Button m_SamplingBtn;
    [Optional] public Button? m_ControllableObjectModeBtn;
    public Button m_InteractModeButton;
    public Button m_ItemGrowModeButton;
    public UI_CoolTimeProgress m_SamplingCoolTimeProgress;
    public UI_CoolTimeProgress m_ControllableObjectModeCoolTimeProgress;
    public UI_CoolTimeProgress m_InteractModeCoolTimeProgress;

    public static ActionButtonState LastOnState => PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var screen) ? screen.lastOnState : ActionButtonState.Normal;

    /// <summary>
    /// Written by UpdateActionButtonUI alone. It is the state on display, which OffActionButtonUI
    /// compares with to know whether a removal needs a redraw.
    /// </summary>
    public ActionButtonState lastOnState { get; private set; }
    public UI_ActionSlotPad UIActionSlotPad => m_UIActionSlotPad;
    public UI_CoolTimeProgress SamplingCoolTimeUI => m_SamplingCoolTimeProgress;
    public UI_CoolTimeProgress ControllableObjectModeCoolTimeProgress => m_ControllableObjectModeCoolTimeProgress;
    public UI_CoolTimeProgress InteractCoolTimeUI => m_InteractModeCoolTimeProgress;

    /// <summary>
    /// If no such screen is found the push is dropped, not kept for a screen that opens later.
    /// </summary>
    public static void OnPlayActionButtons(ActionButtonState state)
    {
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var screen))
            screen.OnActionButtonUI(state);
    }

    public static void OffPlayActionButtons(ActionButtonState state)
    {
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var screen))
            screen.OffActionButtonUI(state);
    }

    /// <summary>Puts a state on top, also one that is on the stack already.</summary>
    public void OnActionButtonUI(ActionButtonState state)
    {
        // Taking the state out before putting it in keeps it single, so one removal is enough
        // however often it was pushed.
        m_actionBtnOnStateStack.Remove(state);
        if (state == ActionButtonState.NPCTalkDisable && m_actionBtnOnStateStack.IndexOf(ActionButtonState.NPCTalkEnable) is >= 0 and var enabled)
        {
            // A disabled talk goes right below the enabled one. With [NPCTalkEnable] the list
            // becomes [NPCTalkDisable, NPCTalkEnable]: the usable button stays, and the disabled
            // one shows once the other is removed. The top is the same as before, so there is
            // nothing to redraw.
            m_actionBtnOnStateStack.Insert(enabled, state);
            return;
        }

        // What he drives has buttons of its own.
        if (!PlayerSide.IsBoarding)
            SetActiveObject(true);
        m_actionBtnOnStateStack.Add(state);
        UpdateActionButtonUI(state);
    }

    public void OffActionButtonUI(ActionButtonState state)
    {
        // Removing a state below the top leaves the display alone. From [NPCTalkEnable, Sampling],
        // taking off NPCTalkEnable keeps Sampling on show; taking off Sampling instead brings the
        // talk button back.
        m_actionBtnOnStateStack.Remove(state);
        if (state == lastOnState)
            UpdateActionButtonUI(m_actionBtnOnStateStack.Count > 0 ? m_actionBtnOnStateStack[^1] : ActionButtonState.Normal);
    }

    public void OnActionLockChanged(bool isLock, uint lockFlag)
    {
        // The flags are tested as a bit mask, and either of the two bits is enough. With neither
        // set the lock leaves the stack and the state below it shows again.
        if ((lockFlag & (uint)(ActionLockType.BattleLimited | ActionLockType.WingFly)) != 0)
            OnActionButtonUI(ActionButtonState.ActionLock);
        else
            OffActionButtonUI(ActionButtonState.ActionLock);
    }

    /// <summary>Gives the pad the layout of the player's shape: transformed or not.</summary>
    public void UpdateSlotPad()
    {
        var isTransformed = UtilCode.IsAwakenTransformation();
        SetAwakenTransformActive(isTransformed);
        if (!isTransformed)
            return;

        m_UIActionSlotPad.ButtonOf(SlotIndex.SPECIALIZESIEGE).SetActiveObject(false);
        m_UIActionSlotPad.ButtonOf(SlotIndex.EVASION).UpdateIcon();
    }

    public void SetAwakenTransformActive(bool active) => m_UIActionSlotPad.SetAwakenTransformSlotActive(active);

    /// <summary>For the rest of the scene.</summary>
    public void SetActionButtonsHide()
    {
        // These buttons are made inactive rather than scaled to zero. UpdateActionButtonUI only
        // changes scales, the place of the battle group and whether the talk button can be
        // pressed, so a later state does not bring them back.
        foreach (var slot in m_UIActionSlotPad.ButtonPositions)
            slot.uiButton.SetActiveObject(false);
        m_UIActionSlotPad.IsActionButtonsHide = true;
        m_UIActionSlotPad.SetPotionButtonActive(false);
    }

    public void SetBattleButtonGroupActive(bool active)
    {
        ShowByScale(m_BattleButtonGroup, active);
        // Needs the place stored by OnAwake; until then m_battleGroupPlace is (0, 0), and showing
        // the group would put it there.
        Box.Of(m_BattleButtonGroup).Place = active ? m_battleGroupPlace : m_HideLocalPosition;
    }

    public void SetETCButtonGroupActive(bool active) => ShowByScale(m_ETCButtonGroup, active);

    public void SetNpcTalkBtnActive(bool active) => ShowByScale(m_NPCTalkBtn.Owner, active);

    public void SetNpcTalkBtnEnable(bool enable) => m_NPCTalkBtn.Interactable = enable;

    public void SetActionLockBtnActive(bool active) => ShowByScale(m_ActionLockBtn.Owner, active);

    public void SetSamplingBtnActive(bool active) => ShowByScale(m_SamplingBtn.Owner, active);

    public void SetBoardingBtnActive(bool active)
    {
        // The template may lack this button, and Boarding then shows no button of its own.
        if (m_ControllableObjectModeBtn.Exists())
            ShowByScale(m_ControllableObjectModeBtn.Owner, active);
    }

    public void SetInteractButtonActive(bool active) => ShowByScale(m_InteractModeButton.Owner, active);

    public void SetItemGrowButtonActive(bool active) => ShowByScale(m_ItemGrowModeButton.Owner, active);

    // A state may be pushed before the first frame, and the player may have been locked while the scene loaded.
    public override void OnAwake()
    {
        // Has to come before the first drawing, which puts the group at m_battleGroupPlace.
        m_battleGroupPlace = Box.Of(m_BattleButtonGroup).Place;
        UpdateActionButtonUI(ActionButtonState.Normal);
        if (GameAppPrePlay.IsPrePlay || CharacterManager.instance.GetSelectedCharacterObjectData()?.ActionLock is not { } locks)
            return;

        // Attaching and detaching are handed over as a pair and name the same method, so the
        // second finds exactly the handler that the first added.
        WhileAlive.Add(() => locks.OnLockEvent += OnActionLockChanged, () => locks.OnLockEvent -= OnActionLockChanged);
        if (locks.HasLockFlag(ActionLockType.BattleLimited) || locks.HasLockFlag(ActionLockType.WingFly))
            OnActionButtonUI(ActionButtonState.ActionLock);
    }

    protected override void WhenStarted()
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        UpdateSlotPad();
        if (SceneManager.instance.IsActionUIHighlightMap)
            CreateHighlighter();
    }

    protected override void EachFrame()
    {
        // Stands before the early return, so the key follows TakesAttackKey on each frame and not
        // only when a fight begins or ends.
        m_AttackKey.Active = TakesAttackKey;
        if (m_isInFight == OpeningQueue.IsInFight)
            return;

        // The two flags differ at this point, so flipping this one makes them equal.
        m_isInFight = !m_isInFight;
        UpdateActionButtonUI(lastOnState);
    }

    /// <summary>What is hidden this way stays active, and its cool-downs go on.</summary>
    private static void ShowByScale(SceneObject part, bool shown) => part.LocalScale = shown ? Vector3.One : Vector3.Zero;

    private void UpdateActionButtonUI(ActionButtonState state)
    {
        // Stored before the check, so an undefined state is remembered although the buttons stay
        // as they were, and OffActionButtonUI still recognises it as the current one.
        lastOnState = state;
        if (!Enum.IsDefined(state))
            return;

        var isTalk = state is ActionButtonState.NPCTalkEnable or ActionButtonState.NPCTalkDisable;
        // && binds tighter than ||: Normal always shows the battle group, other states only in a
        // fight, and ActionLock not even then. Sampling, for example, hides the group in peace; in
        // a fight the group stays and only the attack buttons below give way.
        var isArmed = state == ActionButtonState.Normal || m_isInFight && state != ActionButtonState.ActionLock;
        SetBattleButtonGroupActive(isArmed);
        // Boarding keeps this second group outside a fight too, when the battle group is gone.
        SetETCButtonGroupActive(isArmed || state == ActionButtonState.Boarding);
        foreach (var attack in (ReadOnlySpan<SlotIndex>)[SlotIndex.ATTACK, SlotIndex.AWAKENTRANSFORMATTACK])
            ShowByScale(m_UIActionSlotPad.ButtonOf(attack).Owner, state == ActionButtonState.Normal);
        SetNpcTalkBtnActive(isTalk);
        // Other states leave Interactable as it was, since the talk button is hidden then.
        if (isTalk)
            SetNpcTalkBtnEnable(state == ActionButtonState.NPCTalkEnable);
        SetSamplingBtnActive(state == ActionButtonState.Sampling);
        SetActionLockBtnActive(state == ActionButtonState.ActionLock);
        SetBoardingBtnActive(state == ActionButtonState.Boarding);
        SetInteractButtonActive(state == ActionButtonState.Interact);
        SetItemGrowButtonActive(state == ActionButtonState.NPCItemGrow);
    }

    private void CreateHighlighter()
    {
        // "is var" matches even null and only names the result; Exists is what decides. Without
        // the template the pad simply gets no highlighter.
        if (GameResourceManager.instance.Load<ActionSlotPadHighlighter>("UI/Prefab/ActionSlotPadHighlighter") is var template && template.Exists())
            template.Owner.Copy(Owner).Get<ActionSlotPadHighlighter>()!.Connect(m_UIActionSlotPad);
    }
}
