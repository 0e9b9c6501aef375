/*
 * Turns the local driver's commands into states, movement and reports to the server. OnInput
 * stores the stick, the held buttons and the requests; the update methods of the single states
 * read them later, first steering through UpdateControl, then starting a requested action, then
 * moving. The held buttons are replaced by each command, while requests pile up until InitInput
 * clears them. Stick and arrow keys share m_MoveDir, and m_CrossPadMove tells that the arrows own
 * it.
 */
using System.Numerics;
using Engine;
using Button = GameCommand.Button;

// From commands to moves, turns and shots.
public sealed partial class ControllableObjectController
{
    /// <summary>
    /// Seconds between two position reports; on battlefields they are rarer.
    /// </summary>
    private const float SEND_MOVE_POS_UPDATE_TIME = 0.2f, SEND_BF_MOVE_POS_UPDATE_TIME = 0.6f;
    private const Button Arrows = Button.CrossPadForward | Button.CrossPadBackWard | Button.CrossPadRotateLeft | Button.CrossPadRotateRight;

    /// <summary>Of several requests the first wins.</summary>
    private static readonly (Button Button, ActiveSkillTypes Type, AIStateTypes State)[] Actions =
    [
        (Button.Skill4, ActiveSkillTypes.Skill04, AIStateTypes.Skill04),
        (Button.Skill3, ActiveSkillTypes.Skill03, AIStateTypes.Skill03),
        (Button.Skill2, ActiveSkillTypes.Skill02, AIStateTypes.Skill02),
        (Button.Skill1, ActiveSkillTypes.Skill01, AIStateTypes.Skill01),
        (Button.Attack, ActiveSkillTypes.Attack1, AIStateTypes.Attack),
    ];

    /// <summary>
    /// Filled while the effects of a move or turn play; an empty list means that they may be
    /// started.
    /// </summary>
    private readonly List<EffectObjectRequest> m_MoveEffectRequest = [];

    /// <summary>What the last command held, and what of that waits to be started.</summary>
    private Button m_heldButtons, m_requests;
    /// <summary>
    /// m_ManualButtonInput marks requests that came from a pressed button and not from a
    /// reservation. m_CrossPadMove keeps UpdateControl from clearing the direction when the stick
    /// rests.
    /// </summary>
    private bool m_ManualButtonInput, m_SkillBaseReInput, m_isActionCancelable, m_CrossPadMove;
    /// <summary>
    /// m_RotateStartTime holds the seconds that the present turn has lasted, not a point in time.
    /// </summary>
    private float m_HorizInput, m_VertInput, m_ActionPadSpeedRatio, m_MoveSpeedRatio = 1, m_RotateStartTime;
    private Vector3 m_MoveDir;
    private double m_lastSendMoveTime;

    public bool IsManualMoving => m_HorizInput != 0 || m_VertInput != 0;

    private bool IsMoveLocked => m_Owner.LivingData.MoveLock.IsLock;

    /// <summary>What the vehicle does as long as it is held.</summary>
    private Button CurrentArrow => m_aiState switch
    {
        AIStateTypes.Move => Button.CrossPadForward,
        AIStateTypes.MoveBack => Button.CrossPadBackWard,
        AIStateTypes.TurnLeft => Button.CrossPadRotateLeft,
        AIStateTypes.TurnRight => Button.CrossPadRotateRight,
        _ => Arrows,
    };

    public void OnInput(GameCommand.Info gameCommandInfo)
    {
        if (!IsInControlState || !m_Owner.IsPlayer())
            return;

        // As afoot, what is pressed behind a page is not meant for it.
        if (UIManager.instance.PageController.PageCount > 1)
            gameCommandInfo = new() { codeFlag = Vehicle.IsAimType ? Button.CrossPadRelease : Button.Clear };
        (m_HorizInput, m_VertInput, m_ActionPadSpeedRatio) = (gameCommandInfo.HorizontalMove, gameCommandInfo.VerticalMove, gameCommandInfo.SpeedRatio);
        // Replaced whole, so a button missing from this command counts as let go.
        m_heldButtons = gameCommandInfo.codeFlag;
        var reservation = Controllers.ReservationController!;
        // Steering by hand cancels what was reserved.
        if (IsManualMoving)
            reservation.ReleaseReservation();
        // With the stick in use the reservation is not even asked. Otherwise the buttons become
        // requests only if it did not take them; its last three places have no button here.
        if (IsManualMoving || !reservation.ProcessReservation([IsHeld(Button.Attack), IsHeld(Button.Skill1), IsHeld(Button.Skill2), IsHeld(Button.Skill3), IsHeld(Button.Skill4), false, false, false]))
            CheckInput(isManualInput: true);

        // Whoever rolls from one key to the next never lets go of all.
        if (IsHeld(Arrows) && !IsHeld(CurrentArrow))
            ReleaseCrossPad();
        // Forward wins over backward, and left over right below. In TurnLeft with only forward
        // held, the release above asks for Idle, the one state from which the forward move can
        // start.
        if (IsHeld(Button.CrossPadForward))
            CrossPadMove(Owner.Forward, moveBack: false);
        else if (IsHeld(Button.CrossPadBackWard))
            CrossPadMove(-Owner.Forward, moveBack: true);
        if (IsHeld(Button.CrossPadRotateLeft))
            StartRotate(AIStateTypes.TurnLeft);
        else if (IsHeld(Button.CrossPadRotateRight))
            StartRotate(AIStateTypes.TurnRight);
        if (IsHeld(Button.CrossPadRelease))
            ReleaseCrossPad();
    }

    public override void SetActionCancelable(bool enable)
    {
        // Requests from before this moment are dropped, so only a button pressed from now on can
        // cut the action short.
        if (enable)
            InitInput();
        m_isActionCancelable = enable;
    }

    /// <summary>
    /// Leaves the held buttons alone: a key still down can become a request again with the next
    /// command.
    /// </summary>
    public void InitInput() => (m_requests, m_ManualButtonInput) = (Button.None, false);

    public void CrossPadMove(Vector3 dir, bool moveBack)
    {
        // A held arrow arrives with every command. Only the first one, from Idle, starts the move,
        // so its direction stays as it was at the start.
        if (m_aiState != AIStateTypes.Idle)
            return;

        (m_MoveDir, m_CrossPadMove) = (dir, true);
        API.SetAiState(moveBack ? AIStateTypes.MoveBack : AIStateTypes.Move);
        UpdateMoveEffect();
    }

    public void StartRotate(AIStateTypes aiType)
    {
        // Stricter than a straight move: the animator has to be back in its idle animation too.
        if (m_aiState != AIStateTypes.Idle || !Controllers.AnimationController.CheckCurrentAnim(AnimatorHash.Idle))
            return;

        UpdateMoveEffect();
        API.SetAiState(aiType);
        // Each turn gathers speed from the beginning.
        m_RotateStartTime = 0;
    }

    public void ReleaseCrossPad()
    {
        if (m_aiState is not (AIStateTypes.Move or AIStateTypes.MoveBack or AIStateTypes.TurnLeft or AIStateTypes.TurnRight))
            return;

        StopCrossPadMove();
        // Asked before Idle is set below, which would hide that it was a turn.
        if (m_aiState is AIStateTypes.TurnLeft or AIStateTypes.TurnRight)
            Vehicle.RelayAction(AIStateTypes.Idle);
        API.SetAiState(AIStateTypes.Idle);
    }

    public void StopCrossPadMove()
    {
        // m_MoveDir is left as it is; with the stick at rest, the next UpdateControl sets it to
        // zero because this flag is off.
        m_CrossPadMove = false;
        if (EffectManager.instance is var effects && effects.Exists())
            effects.StopEmittingAndRemove(m_MoveEffectRequest, m_Owner);
        m_MoveEffectRequest.Clear();
    }

    protected override void UpdateStandIdle() => UpdateIdle();

    protected override void UpdateIdle()
    {
        // Comes first because it renews m_MoveDir, which is tested right after.
        UpdateControlAndTarget();
        if (CheckAttackInput() || m_MoveDir == Vector3.Zero)
            return;

        // While locked it can still turn on the spot towards the stick.
        if (IsMoveLocked)
            API.LookAtDir(m_MoveDir);
        else if (!m_CrossPadMove)
            API.SetAiState(AIStateTypes.Move);
    }

    protected override void UpdateMove()
    {
        UpdateControlAndTarget();
        if (CheckAttackInput())
            return;

        if (!IsMoveLocked && m_MoveDir != Vector3.Zero)
        {
            Drive();
        }
        else
        {
            API.SetAiState(AIStateTypes.Idle);
            // Present place and target are the same here, which reports a halt.
            ReportMove(Owner.Position);
        }
    }

    protected override void UpdateAttack()
    {
        UpdateControlAndTarget();
        // A skill breaks into a running attack without waiting for it to be cancelable. A further
        // attack request does not; it is left to CutActionShort.
        if (FirstRequest() is not (AIStateTypes.None or AIStateTypes.Attack) and var skill)
        {
            API.SetAiState(skill);
            return;
        }

        if (Controllers.AnimationController.Animator is var animator && animator.Exists() && animator.State().Hash == AnimatorHash.Attack)
            FollowAttack(animator);
        API.CheckIdleStateAndSetIdle();
        CutActionShort();
    }

    protected override void UpdateSkill()
    {
        UpdateControlAndTarget();
        base.UpdateSkill();
        // After the base update, so that the skill has had its step before something else replaces
        // it.
        CutActionShort();
    }

    /// <summary>
    /// True if any one of the given buttons is held, so a mask such as Arrows asks for at least one
    /// of them.
    /// </summary>
    private bool IsHeld(Button button) => (m_heldButtons & button) != 0;

    private void CheckInput(bool isManualInput)
    {
        foreach (var (button, type, _) in Actions)
        {
            // Added to the earlier requests, and only if the skill can be used at this moment.
            if (IsHeld(button) && API.IsActiveSkillAvailable(type))
                (m_requests, m_ManualButtonInput) = (m_requests | button, isManualInput);
        }
    }

    /// <summary>
    /// Flushing hands the reservation over, so it is requested once. A type that is not among the
    /// actions adds nothing, and m_ManualButtonInput stays untouched, so UpdateControl does not
    /// treat this as manual input.
    /// </summary>
    private void TakeReservation()
    {
        var reserved = Controllers.ReservationController!.FlushReservation();
        foreach (var (button, type, _) in Actions)
        {
            if (type == reserved)
                m_requests |= button;
        }
    }

    private AIStateTypes FirstRequest()
    {
        // The order of the table decides: with Skill1 and Attack both requested, the answer is
        // Skill01. The request is read, not removed.
        foreach (var (button, _, state) in Actions)
        {
            if ((m_requests & button) != 0)
                return state;
        }
        return AIStateTypes.None;
    }

    /// <summary>False when nothing was asked for.</summary>
    private bool CheckAttackInput()
    {
        if (FirstRequest() is var state && state == AIStateTypes.None)
            return false;

        // The key that is let go during the action would not be heard, and the vehicle would never move again.
        StopCrossPadMove();
        if (IsDashAvailable)
            DashInto(state);
        else
            API.SetAiState(state);
        // Tells the caller that an action has been started and that it should not move the vehicle
        // any more.
        return true;
    }

    private void CutActionShort()
    {
        // The order matters: CheckAttackInput starts an action itself, so it must not be reached
        // while the present one may not be cut. A new action also goes before moving on.
        if (!m_isActionCancelable || CheckAttackInput() || IsMoveLocked || m_MoveDir == Vector3.Zero)
            return;

        API.SetAiState(AIStateTypes.Move);
    }

    private void UpdateControlAndTarget()
    {
        UpdateControl();
        UpdateAutoTarget();
    }

    private void UpdateControl()
    {
        // Back to full speed at each update, so that a slow stick does not linger when the arrows
        // take over.
        m_MoveSpeedRatio = 1;
        // A target that has died is let go before the steering; only a reference that is truly
        // null skips the test.
        if (!ReferenceEquals(ManualTarget, null) && LivingObject.IsNullOrDie(ManualTarget))
            ClearManualTarget();

        var isWaiting = MovieSceneManager.instance.WaitMovieScene;
        if (isWaiting || IsManualMoving || m_ManualButtonInput)
        {
            SteerByStick();
            // Only an attack steered by stick alone, without a pressed action button, goes on to
            // the target check at the end.
            if (isWaiting || m_ManualButtonInput || m_aiState != AIStateTypes.Attack)
                return;
        }
        else
        {
            // The arrows set their direction once, at the start, so it must outlive a resting
            // stick.
            if (!m_CrossPadMove)
                m_MoveDir = Vector3.Zero;
            if (m_aiState.IsAttack() || m_aiState.IsSkill())
                APINav.StopNavigation();
            if (!m_aiState.IsAttack())
                return;
        }

        // A held button does not repeat the attack without a target.
        if (API.FirstAttackLevel is not { IsNull: false } attack || !API_FindTargetMonster(attack.DistanceDash).Exists())
            m_heldButtons &= ~Button.Attack;
    }

    private void SteerByStick()
    {
        // A path still being followed would pull against the stick.
        APINav.StopNavigation();
        m_MoveDir = PlayerController.StickDirection(m_HorizInput, m_VertInput);
        // A ratio of 0 leaves the full speed set by UpdateControl.
        if (m_ActionPadSpeedRatio > 0)
            m_MoveSpeedRatio = m_ActionPadSpeedRatio;
    }

    private void Drive()
    {
        APIMoving.MoveWithSpeedRatio(m_MoveDir, m_MoveSpeedRatio);
        // By arrow it keeps its facing; otherwise driving backwards would turn it round.
        if (!m_CrossPadMove)
            API.LookAtDir(m_MoveDir);
        var interval = Scene.IsBattleFieldScene() ? SEND_BF_MOVE_POS_UPDATE_TIME : SEND_MOVE_POS_UPDATE_TIME;
        // It moves at every update but reports only once per interval.
        if (Clock.RealTime <= m_lastSendMoveTime + interval)
            return;

        m_lastSendMoveTime = Clock.RealTime;
        // The target lies where the vehicle will be after one interval: at speed 5 and ratio 1
        // that is 1 m ahead, or 3 m on a battlefield.
        ReportMove(Owner.Position + m_MoveDir * (interval * m_Owner.LivingData.MovingSpeed * m_MoveSpeedRatio));
    }

    /// <summary>As a move of the driver.</summary>
    private void ReportMove(Vector3 target)
    {
        // Sent under the driver's character number, with the vehicle's place.
        if (Scene.IsBattleServerUseScene())
            PacketFlow.Send_PN_CharacterMove(Vehicle.PlayerCharNo, Owner.Position, target);
    }

    /// <summary>The turn gathers speed, and takes the camera along.</summary>
    private void Turn(int direction)
    {
        // After 0.5 s of an arrival time of 2 s the progress is 0.25. An arrival time of 0 gives 1
        // at once and is never divided by.
        var progress = m_RotateStartTime >= Row.RotationMaxArrivalTime ? 1 : m_RotateStartTime / Row.RotationMaxArrivalTime;
        var degrees = Row.RotationEasetype.At(progress) * Row.RotationSpeed * direction * Clock.Delta;
        Owner.WorldAngles += new Vector3(0, degrees, 0);
        // Gets the same angle as the vehicle, so the view from behind is kept.
        CameraController.instance.API_RotateAroundY(degrees);
        m_RotateStartTime += Clock.Delta;
    }

    private void UpdateMoveEffect()
    {
        // Without this test the effects would be started on top of those still playing.
        if (m_MoveEffectRequest.Count == 0)
            PlayEffect(Row.MoveEffect, m_MoveEffectRequest);
    }

    /// <summary>While the button is held, the animator is asked for the next shot.</summary>
    private void FollowAttack(Animator animator)
    {
        if (m_aiState != AIStateTypes.Attack)
        {
            // The animator is already in the attack, so the fields follow it directly, without
            // SetAiState. The right side is read first, which gives m_preAIState the old state. At
            // least one attack must be loaded.
            var skills = Controllers.ActiveSkillController;
            (m_preAIState, m_aiState, m_stateChanged, m_isActionCancelable) = (m_aiState, AIStateTypes.Attack, true, false);
            (skills.SkillCurrent, skills.SkillLevelDataCurrent) = (skills.Attacks[0], skills.AttackLevelDatas[0]);
            animator.Set(AnimatorHash.AttackValue, 1);
        }

        if (IsHeld(Button.Attack))
        {
            // A value of 0 while the button is held means that the last request is used up. This
            // is remembered, and the next line asks again.
            m_SkillBaseReInput |= animator.GetInt(AnimatorHash.AttackValue) == 0;
            animator.Set(AnimatorHash.AttackValue, 1);
        }
        else if (!m_SkillBaseReInput)
        {
            // Reached when the button was let go before a further shot had been asked for.
            Controllers.AnimationController.ClearCurrentAnimFlag();
        }
    }
}
