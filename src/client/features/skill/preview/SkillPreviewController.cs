/*
 * Turns command buttons into AI states and brings the model back to rest. OnInput gathers accepted
 * buttons in m_requests; the updates of the idle, move, attack and skill states hand them to
 * StartFirstOf, and OnStateChanged empties them, so that old presses do not carry over into the
 * next state. From Idle, a model away from its place goes to IdleMove, where the subclasses call
 * ReturnToPlace. The subclasses also decide when input is valid and when a model is ready, and a
 * model asks for its partner's readiness through IsPartnerReady.
 */
using System.Numerics;
using Engine;
using Button = GameCommand.Button;

/// <summary>Drives a model that demonstrates skills when a preview's buttons are pressed, and then returns to its place.</summary>
public abstract class SkillPreviewController : BController, GameCommand.Listener
{
    public enum SkillPreviewModelType
    {
        None = 0,
        Attacker = 1,
        Defender = 2,
    }

    public const float SEND_MOVE_POS_UPDATE_TIME = 0.2f;
    private const float ReturnSpeed = 10, PlaceTolerance = 0.5f;
    /// <summary>
    /// The requests that may break off an attack; a further attack goes through FollowAttackButton
    /// instead.
    /// </summary>
    private const Button SkillButtons = Button.Skill1 | Button.Skill2 | Button.Skill3 | Button.Skill4 | Button.Skill5;

    /// <summary>Of several requests the first one here counts.</summary>
    private static readonly (Button Button, AIStateTypes State)[] Order =
    [
        (Button.Skill5, AIStateTypes.Skill05), (Button.Skill4, AIStateTypes.Skill04), (Button.Skill3, AIStateTypes.Skill03),
        (Button.Skill2, AIStateTypes.Skill02), (Button.Skill1, AIStateTypes.Skill01), (Button.Attack, AIStateTypes.Attack),
        (Button.AwakenTransform, AIStateTypes.AwakenTransform), (Button.AwakenTransformAttack, AIStateTypes.AwakenTransformAttack),
    ];

    /// <summary>The animation of each step of the attack chain, from step 2 on.</summary>
    private static readonly AnimState[] Chain = [AnimState.Attack, AnimState.Attack2, AnimState.Attack3, AnimState.Attack4];

    /// <summary>The buttons of the latest command, and those that wait for the next change of state.</summary>
    private Button m_held, m_requests;
    private bool m_isActionCancelable;

    /// <summary>The attack button was released, so the next press continues the chain.</summary>
    private bool m_checkNextAttack;
    /// <summary>
    /// 1 at rest; at step n the model waits for Chain[n - 1]. Attack moves 1 to 2 and Attack4 moves
    /// 4 to 5, which has no entry and lasts until Idle is shown.
    /// </summary>
    private int m_aniStateStep = 1;

    /// <summary>It has begun an attack and not come to rest yet.</summary>
    protected bool m_attacking;

    public SkillPreviewModelType m_modelType;
    public Vector3 m_moveDir, m_standPosition;

    /// <summary>The other model of the preview.</summary>
    [Optional] public LivingObject? m_target;

    /// <summary>The camera's offset from the model; zero when it does not follow.</summary>
    public Vector3 m_takeCameraPosition;

    private AnimationController Animation => m_Owner.Controllers.AnimationController;

    /// <summary>Seconds that a figure takes to show a skill.</summary>
    public static float GetAnimatorLength(Skill skill, CharacterObject figure)
    {
        // A skill without a clip of its own is measured by the figure's AwakenTransform animation.
        var length = SkillDataTable.instance.GetAnimationClip(skill) is var clip && clip.Exists()
            ? clip.Length
            : figure.Controllers.AnimationController.GetAnimationClipLength(nameof(AnimState.AwakenTransform));
        var triggers = SkillDataTable.instance.RuntimeSkillTriggerHandler.TriggerFunctionTable;
        return triggers.Exists() ? triggers.CalcAnimationLength(skill.Index, length) : length;
    }

    public abstract bool IsValidInput();

    public abstract void LookAtTarget();

    /// <summary>
    /// The partner asks this through IsPartnerReady, so an implementation must not call
    /// IsPartnerReady itself, or two models that target each other would recurse without end.
    /// </summary>
    public abstract bool IsReadySkillPreview();

    public virtual void OnInput(GameCommand.Info commandInfo)
    {
        // Stored before the check, because FollowAttackButton must see the button released and
        // pressed during an attack, when the subclasses refuse input.
        m_held = commandInfo.codeFlag;
        if (!IsValidInput())
            return;

        (m_attacking, m_attackTarget) = (true, m_target);
        m_requests |= m_held;
    }

    public override void SetActionCancelable(bool enable)
    {
        // Drops what was requested before the skill became cancelable, so an old press cannot cut
        // it short.
        if (enable)
            m_requests = Button.None;
        m_isActionCancelable = enable;
    }

    /// <summary>True when a request has started a state.</summary>
    public bool CheckAttackInput() => StartFirstOf(m_requests);

    public bool IsThisOnSpawnPosition() => Vector3.Distance(Owner.Position, m_standPosition) < APINav.CalcStopDistance(PlaceTolerance);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        InputManager.instance.CreateGameCommandTranslator(Owner).SetByUserControl(this);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        StartAIFunctionImpl();
        API_SetDieStateAndActive(false, 0);
        API_SetUseDissolveEffect(false, 0);
    }

    protected override void WhenDestroyed()
    {
        // InputManager may be gone by now, and then there is no translator left to remove.
        if (InputManager.instance is var input && input.Exists())
            input.DestroyGameCommandTranslator(Owner);
        base.WhenDestroyed();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Comes before UpdateState, so that UpdateAttack works with the chain step the animation
        // shows in this frame.
        CheckAniState();
        CameraMoveWithLivingObject();
        UpdateState();
    }

    /// <summary>
    /// Returns true when m_nextAIState was waiting and has been started; the check for Die is then
    /// skipped.
    /// </summary>
    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        m_requests = Button.None;
        // Leaving AwakenTransform completes the change of a character that is not transformed yet.
        if (startState == AIStateTypes.AwakenTransform && m_Owner is CharacterObject character && !UtilCode.IsAwakenTransformation(character))
        {
            character.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;
            character.AwakenTransformStart();
        }
        if (m_nextAIState != AIStateTypes.None)
        {
            API.SetAiState(m_nextAIState);
            m_nextAIState = AIStateTypes.None;
            return true;
        }

        if (startState == AIStateTypes.Die)
            SceneManager.instance.m_stageState = SceneManager.StageState.PlayerDied;
        return false;
    }

    protected override void UpdateIdle()
    {
        if (CheckAttackInput())
            return;

        LookAtTarget();
        if (m_moveDir != Vector3.Zero)
        {
            API.SetAiState(AIStateTypes.Move);
            return;
        }
        // A defender stays where the attack left it until its partner is ready, and keeps
        // m_attacking until then.
        if (m_modelType == SkillPreviewModelType.Defender && !IsPartnerReady())
            return;

        m_attacking = false;
        if (!IsAtItsPlace())
            API.SetAiState(AIStateTypes.IdleMove);
    }

    protected override void UpdateMove()
    {
        if (!CheckAttackInput() && m_moveDir == Vector3.Zero)
            API.SetAiState(AIStateTypes.Idle);
    }

    protected override void UpdateAttack()
    {
        if (m_checkIdleState)
        {
            if (StartFirstOf(m_requests & SkillButtons))
                return;
            FollowAttackButton();
        }
        API.CheckIdleStateAndSetIdle();
    }

    protected override void UpdateSkill()
    {
        base.UpdateSkill();
        if (m_isActionCancelable)
            CheckAttackInput();
    }

    protected override void UpdateDie()
    {
        m_spawnPos = m_standPosition;
        API.SetAiState(AIStateTypes.Respawn);
    }

    /// <summary>A model that cannot walk is always there.</summary>
    protected bool IsAtItsPlace() => APINav is null || IsThisOnSpawnPosition();

    /// <summary>
    /// A missing target, or one without a preview controller, counts as ready and holds nothing up.
    /// </summary>
    protected bool IsPartnerReady() => !m_target.Exists() || m_target.Controllers.BController is not SkillPreviewController partner || partner.IsReadySkillPreview();

    protected void FaceTarget()
    {
        if (m_target.Exists())
            API.LookAtPos(m_target.Owner.Position);
    }

    /// <param name="rest">The state that it takes on arrival.</param>
    protected void ReturnToPlace(AIStateTypes rest)
    {
        if (IsAtItsPlace())
        {
            LookAtTarget();
            API.SetAiState(rest);
            return;
        }

        // Turns first, since Move goes along Owner.Forward; both are repeated until IsAtItsPlace
        // holds.
        API.LookAtPos(m_standPosition);
        APIMoving.Move(Owner.Forward, ReturnSpeed);
    }

    /// <summary>
    /// With Skill2 and Attack both requested, Skill02 starts, because it stands earlier in Order.
    /// The buttons are not cleared here but in OnStateChanged.
    /// </summary>
    private bool StartFirstOf(Button requests)
    {
        foreach (var (button, state) in Order)
        {
            if ((requests & button) == 0)
                continue;

            API.SetAiState(state, skipCheckSkillAvailable: true);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Each further attack takes a release and a new press: the release clears the flag and sets
    /// m_checkNextAttack, the press then sets the flag. Holding the button down from the first
    /// press therefore does not continue the chain.
    /// </summary>
    private void FollowAttackButton()
    {
        var isHeld = (m_held & Button.Attack) != 0;
        if (m_checkNextAttack && isHeld)
        {
            Animation.SetCurrentAnimFlag();
        }
        else if (!m_checkNextAttack && !isHeld)
        {
            Animation.ClearAttackAnimFlag();
            m_checkNextAttack = true;
        }
    }

    /// <summary>
    /// The next expected animation resets m_checkNextAttack, so a release has to be seen again at
    /// each step. While Attack still plays at step 2, the expected Chain[1] is Attack2 and nothing
    /// changes.
    /// </summary>
    private void CheckAniState()
    {
        if (Shows(AnimState.Idle))
            (m_aniStateStep, m_checkNextAttack) = (1, false);
        else if (m_aniStateStep <= Chain.Length && Shows(Chain[m_aniStateStep - 1]))
            (m_aniStateStep, m_checkNextAttack) = (m_aniStateStep + 1, false);
    }

    private bool Shows(AnimState state) => Animation is { } animation && animation.Animator.Exists() && animation.CheckCurrentAnim(AnimationController.GetAnimStateHash(state));

    private void CameraMoveWithLivingObject()
    {
        if (m_Owner is CharacterObject && m_takeCameraPosition != Vector3.Zero && Main_Lobby.Instance is var lobby && lobby.Exists())
            lobby.Properties.CameraContainer.Position = Owner.Position + m_takeCameraPosition;
    }
}
