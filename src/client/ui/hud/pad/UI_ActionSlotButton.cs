/*
 * Carries a press from the button to its pad as a command, and keeps the button's cool-down,
 * reservation effect and pressed look. OnDown sends an attack at once or begins a hold, and OnUp
 * sends the skill through OnDownReal if the hold is still a tap. SendCommand keeps m_IsDown in
 * step with what the pad was told, and EachLateFrame repeats or ends the command from it. The pad
 * has to call an Init method first, then UpdateCoolTime regularly, which also drives the tooltip
 * and link timers, and ReleaseReservations in the end.
 */
using System.Numerics;
using Engine;
using Code = GameCommand.Button;

/// <summary>
/// One button of a pad. An attack is sent in every frame while it is held. A skill is sent for one frame when it is released,
/// unless it was held long enough to show its tooltip.
/// </summary>
[PlainTemplate(false)]
public sealed partial class UI_ActionSlotButton : UIBase
{
    public static readonly Vector3 PUSH_SIZE = new(0.8f, 0.8f, 1);

    /// <summary>
    /// SkillType reads this table, and both the skill lookup and the reservation effect depend on
    /// it. A code without an entry gets the default value of ActiveSkillTypes.
    /// </summary>
    private static readonly Dictionary<Code, ActiveSkillTypes> m_commandToActiveSkill = new()
    {
        [Code.Attack] = ActiveSkillTypes.Attack1,
        [Code.Skill1] = ActiveSkillTypes.Skill01,
        [Code.Skill2] = ActiveSkillTypes.Skill02,
        [Code.Skill3] = ActiveSkillTypes.Skill03,
        [Code.Skill4] = ActiveSkillTypes.Skill04,
        [Code.Skill5] = ActiveSkillTypes.Skill05,
        [Code.Skill6] = ActiveSkillTypes.Skill06,
        [Code.Specialize1] = ActiveSkillTypes.Specialize01,
        [Code.Specialize2] = ActiveSkillTypes.Specialize02,
        [Code.Specialize3] = ActiveSkillTypes.Specialize03,
        [Code.SpecializeSiege] = ActiveSkillTypes.SpecializeSiege,
        [Code.Evasion] = ActiveSkillTypes.Evade,
        [Code.SpecializeChain1] = ActiveSkillTypes.SpecializeChain01,
        [Code.SpecializeChain2] = ActiveSkillTypes.SpecializeChain02,
        [Code.SpecializeChain3] = ActiveSkillTypes.SpecializeChain03,
        [Code.AwakenTransform] = ActiveSkillTypes.AwakenTransform,
        [Code.AwakenTransformAttack] = ActiveSkillTypes.AwakenTransformAttack,
    };

    private readonly TooltipHold m_hold = new();
    private readonly Subscriptions m_reservations = new();
    private UI_BaseSlotPad? m_Owner;
    private Code m_slotActionCode;

    /// <summary>Its command is on.</summary>
    private bool m_IsDown;

    public Button m_ButtonComponent;
    public UI_CoolTime m_uiCoolTime;
    public SceneObject m_revervationEffect;
    [Optional] public UIEffectLoader? m_cooltimeEffectParent;

    /// <summary>It cannot be used now: it cools down, is locked or is empty.</summary>
    public bool IsCooling => m_IsLockedOrEmpty || m_uiCoolTime.IsCooling;

    public bool m_ButtonInteractable => m_ButtonComponent.Interactable;

    /// <summary>It looks pressed.</summary>
    public bool SkillActionSlotButtonStateCoolTime
    {
        get;
        private set
        {
            field = value;
            // What has taken its place meanwhile keeps it.
            if (Owner.LocalScale != Vector3.Zero)
                Owner.LocalScale = value ? PUSH_SIZE : Vector3.One;
        }
    }

    private static CharacterObject? Player => CharacterManager.instance.Player;

    private bool IsAttack => m_slotActionCode is Code.Attack or Code.AwakenTransformAttack;
    private ActiveSkillTypes SkillType => m_commandToActiveSkill.GetValueOrDefault(m_slotActionCode);
    /// <summary>
    /// A total length of 0 means that the slot has no cool-down, so IsCooling is then left out of
    /// account.
    /// </summary>
    private bool AcceptsPress => m_ButtonInteractable && (m_uiCoolTime.TotalLength == 0 || !m_uiCoolTime.IsCooling);

    /// <summary>
    /// Clears m_IsDown so that EachLateFrame does not carry a press of the former action over to
    /// the new one.
    /// </summary>
    public void Init(UI_BaseSlotPad owner, Code actionCode) => (m_IsDown, m_Owner, m_slotActionCode) = (false, owner, actionCode);

    /// <summary>
    /// Follows the player of this moment, so it has to be called again when another character takes
    /// over.
    /// </summary>
    public void InitPlayer(UI_BaseSlotPad owner, Code actionCode)
    {
        Init(owner, actionCode);
        FollowReservations(Player);
    }

    public void InitControllableObject(UI_BaseSlotPad owner, Code actionCode)
    {
        Init(owner, actionCode);
        FollowReservations(ControllableObjectManager.instance.PlayerControllableObject);
    }

    /// <summary>Its pad calls this, because a button that was never shown hears nothing of its own end.</summary>
    public void ReleaseReservations() => m_reservations.Clear();

    public void SetButtonInteractable(bool interactable) => m_ButtonComponent.Interactable = interactable;

    public bool IsDoneAwakenTransform() => m_slotActionCode == Code.AwakenTransformAttack && Player.Exists() && Player.IsCancelAwakenTransform;

    public bool CanAwakenTransform() => m_slotActionCode == Code.AwakenTransform && UserDataStorage.AwakenTransformGaugeInformation.Value.IsGaugeMax;

    public void OnDown()
    {
        // The button looks pressed even if nothing is sent, and CancelPress sets the look back.
        SkillActionSlotButtonStateCoolTime = true;
        if (IsDoneAwakenTransform())
            return;

        if (!IsAttack)
            BeginSkillPress();
        else if (AcceptsPress)
            SendCommand(true);
    }

    public void OnUp()
    {
        // The answer has to be taken before CancelPress, which ends the hold itself and would lose
        // it. An attack never begins a hold, so its release only turns the command off.
        var wasTap = m_hold.End();
        CancelPress();
        if (wasTap && (m_slotActionCode != Code.AwakenTransform || CanAwakenTransform()))
            OnDownReal();
    }

    /// <summary>Ends a press without sending its skill.</summary>
    public void CancelPress()
    {
        SkillActionSlotButtonStateCoolTime = false;
        m_hold.End();
        // Only a command that is still on is turned off. This matters for a held attack, which
        // would otherwise stay on after its release or when the button is disabled.
        if (m_IsDown)
            SendCommand(false);
    }

    public void SetMaxCoolTime(float coolTimeLength)
    {
        m_uiCoolTime.TotalLength = coolTimeLength;
        // Length 0 stands for no cool-down here as in StartCoolTime and AcceptsPress.
        if (coolTimeLength == 0)
            m_uiCoolTime.Off();
        else
            m_uiCoolTime.On();
    }

    public void StartCoolTime()
    {
        if (m_uiCoolTime.TotalLength == 0)
            return;

        m_uiCoolTime.On();
        // A link cannot be used while the button cools, and CanLightLink lights no new one until
        // then.
        SwitchLinksOff();
    }

    public void UpdateCoolTime(float elapsedTime)
    {
        // Comparing the state before and after the update plays the effect once, at the moment the
        // cool-down ends, and not on later updates.
        var wasCooling = m_uiCoolTime.IsCooling;
        m_uiCoolTime.UpdateElapsedTime(elapsedTime);
        if (wasCooling && !m_uiCoolTime.IsCooling)
            PlayReadyEffect();
        CheckLinkTime();
        CheckDownEvent();
    }

    /// <summary>
    /// The test for None keeps a button whose own type is None dark when nothing is reserved.
    /// </summary>
    public void OnActiveSkillReserved(ActiveSkillTypes reservedActiveSkill) =>
        m_revervationEffect.Active = reservedActiveSkill != ActiveSkillTypes.None && reservedActiveSkill == SkillType;

    public void OnActiveSkillReleased() => m_revervationEffect.Active = false;

    protected override void WhenEnabled() => m_hold.ReadDuration();

    protected override void WhenDisabled() => CancelPress();

    // The command translator has read this frame's commands by now.
    protected override void EachLateFrame()
    {
        // An attack sends true again and so stays on until CancelPress. A skill sends false, which
        // clears m_IsDown and ends its command after one frame.
        if (m_IsDown)
            SendCommand(IsAttack);
    }

    private void BeginSkillPress()
    {
        // A refused press begins no hold, so its release is no tap and sends nothing. The
        // explanation appears on pressing down, not on release.
        if (m_Owner.Exists() && m_refusal != Refusal.None)
            ExplainRefusal();
        else
            m_hold.Begin();
    }

    private void OnDownReal()
    {
        if (!AcceptsPress)
            return;

        // Reached only by an accepted press, so a refused one leaves the link lit.
        SendCommand(true);
        PressLitLink();
    }

    private void SendCommand(bool isOn)
    {
        // Without an owner m_IsDown stays false, and EachLateFrame has nothing to repeat.
        m_IsDown = isOn && m_Owner.Exists();
        if (m_Owner.Exists())
            m_Owner.OnSlotInput(m_slotActionCode, isOn);
    }

    private void PlayReadyEffect()
    {
        // A scale of zero means that another button has taken this one's place, so the effect
        // would play over that one.
        if (m_cooltimeEffectParent.Exists() && Owner.IsLive && Owner.LocalScale != Vector3.Zero)
            m_cooltimeEffectParent.Play();
    }

    private void FollowReservations(LivingObject? actor)
    {
        // Dropping the old subscriptions first keeps a repeated Init from handling one event
        // twice. If the actor or its controller is missing, the button follows nobody.
        ReleaseReservations();
        if (!actor.Exists() || actor.Controllers?.ReservationController is not { } reservations)
            return;

        // Both actions capture the same controller, so the removal reaches the one that was
        // subscribed to, even if the actor has changed since.
        m_reservations.Add(() => reservations.OnActiveSkillReserved += OnActiveSkillReserved, () => reservations.OnActiveSkillReserved -= OnActiveSkillReserved);
        m_reservations.Add(() => reservations.OnActiveSkillReleased += OnActiveSkillReleased, () => reservations.OnActiveSkillReleased -= OnActiveSkillReleased);
    }
}
