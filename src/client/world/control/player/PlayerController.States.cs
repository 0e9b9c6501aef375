using System.Numerics;
using Engine;
using Button = GameCommand.Button;

// What the player's character does in each frame of a state.
public sealed partial class PlayerController
{
    /// <summary>Seconds of standing in a field after which the character relaxes.</summary>
    private const float StandIdleDelay = 3;

    /// <summary>How quickly a running character turns to where it is steered, per second.</summary>
    private const float TurnRate = 16;

    /// <summary>The animator's states, by the step of the combo.</summary>
    private static readonly int[] ComboStates = [AnimatorHash.Attack, AnimatorHash.Attack2, AnimatorHash.Attack3, AnimatorHash.Attack4];

    /// <summary>Attack was pressed again after it had been let go: the combo goes on without being held.</summary>
    private bool m_SkillBaseReInput;
    private float? m_StandIdleEmotionTimer;

    protected override void ResetRandomEmotionProcess()
    {
        base.ResetRandomEmotionProcess();
        m_StandIdleEmotionTimer = null;
    }

    protected override void UpdateIdle()
    {
        ProcessIdle();
        if (m_aiState == AIStateTypes.Idle && Scene.IsFieldScene() && Clock.Time - API.StateStartTime >= StandIdleDelay)
            API.SetAiState(AIStateTypes.StandIdle);
    }

    protected override void UpdateReturning()
    {
        if (!IsChangingOver())
            UpdateIdle();
    }

    protected override void UpdateStandIdle()
    {
        ProcessIdle();
        UpdateRandomEmotion(ref m_StandIdleEmotionTimer);
    }

    protected override void UpdateIdleMove() => UpdateControlAndTarget();

    protected override void UpdateMove()
    {
        if (!IsFreeToMove())
            return;

        m_usedWarp = false;
        if (IsMoveLocked || m_moveDir == Vector3.Zero)
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }

        if (!APINav.IsNavigationRunning())
            Run();
        ReportMove();
    }

    protected override void UpdateDash()
    {
        UpdateControlAndTarget();
        API.CheckIdleStateAndSetNextState(m_aiStateAfterDash);
    }

    /// <summary>The animator leads the combo: while attack is held it goes on to the next step, and the state follows it.</summary>
    protected override void UpdateAttack()
    {
        UpdateControlAndTarget();
        if (Act(OrderInCombo, mayDash: false))
            return;

        if (IsChosenEnemyOutOfReach)
            EndCombo();
        if (Controllers.AnimationController.Animator is var animator && animator.Exists() && FollowCombo(animator))
        {
            UseSpecializeSkills();
            if (m_isActionCancelable && !CheckAttackInput())
                CheckMoveInput();
            return;
        }

        Controllers.AnimationController.ClearCurrentAnimFlag();
        API.SetAiState(AIStateTypes.Idle);
    }

    protected override void UpdateSkill()
    {
        UpdateControlAndTarget();
        if (m_aiState == AIStateTypes.AwakenTransformAttack && IsRequested(Button.Evasion))
        {
            Evade();
            return;
        }

        base.UpdateSkill();
        UseSpecializeSkills();
        if (m_isActionCancelable && !CheckAttackInput() && !GameAppPrePlay.IsPrePlay && CheckMoveInput())
            PacketFlow_Actor.CS_ActorClientState(m_Owner.ActorID, AIStateTypes.Move);
    }

    protected override void UpdateHitten()
    {
        if (IsRequested(Button.Evasion))
            Evade();
        else
            API.CheckIdleStateAndSetIdle();
    }

    private void UpdateControlAndTarget()
    {
        UpdateControl();
        UpdateAutoTarget();
    }

    private void UseSpecializeSkills()
    {
        HandleAutoSpecializeSkill();
        CheckSpecializeInput();
    }

    /// <summary>Takes this frame's input; false when an action has begun instead of a step.</summary>
    private bool IsFreeToMove()
    {
        if (!UpdateControl())
            return false;

        UpdateAutoTarget();
        CheckSpecializeInput();
        return !CheckAttackInput();
    }

    private void ProcessIdle()
    {
        if (!IsFreeToMove() || m_moveDir == Vector3.Zero)
            return;

        if (IsMoveLocked)
            API.LookAtDir(m_moveDir);
        else
            API.SetAiState(AIStateTypes.Move);
    }

    /// <summary>Keys know eight directions only, so the turn takes a few frames.</summary>
    private void Run()
    {
        APIMoving.MoveWithSpeedRatio(m_moveDir, m_MoveSpeedRatio);
        if (m_Owner.LivingData.RotateLock.IsUnlock)
            APIMoving.LookAtTargetSmooth(Owner.Rotation, Angles.Looking(m_moveDir), 1 - MathF.Exp(-TurnRate * Clock.Delta));
    }

    /// <summary>False once the animator is back in its idle state.</summary>
    private bool FollowCombo(Animator animator)
    {
        var playing = animator.State().Hash;
        if (Array.IndexOf(ComboStates, playing) is >= 0 and var step)
        {
            if (m_aiState != AIStateTypes.Attack + step)
                EnterComboStep(animator, step);
            KeepComboWhileHeld(animator, step);
        }
        return playing != AnimatorHash.Idle || IsEnteringComboStep(animator) || animator.GetBool(AnimatorHash.Attack);
    }

    /// <summary>Not through SetAiState, which would start the animation that already plays.</summary>
    private void EnterComboStep(Animator animator, int step)
    {
        (m_preAIState, m_aiState) = (m_aiState, AIStateTypes.Attack + step);
        (m_stateChanged, m_isActionCancelable) = (true, false);
        animator.Set(AnimatorHash.AttackValue, step + 1);

        var skills = Controllers.ActiveSkillController;
        if (step < skills.Attacks.Count)
            (skills.SkillCurrent, skills.SkillLevelDataCurrent) = (skills.Attacks[step], skills.AttackLevelDatas[step]);
    }

    private bool IsChosenEnemyOutOfReach =>
        IsManualTargetEnemy() && Controllers.ActiveSkillController.AttackLevelDatas is [{ IsNull: false } attack, ..] && !API.CanAttack(m_manualTarget, attack);

    /// <summary>The button may stay held: the next attack then leads up to the enemy.</summary>
    private void EndCombo()
    {
        Release(Button.Attack);
        m_requests &= ~Button.Attack;
        m_SkillBaseReInput = false;
    }

    private void KeepComboWhileHeld(Animator animator, int step)
    {
        if (IsHeld(Button.Attack))
        {
            m_SkillBaseReInput |= animator.GetInt(AnimatorHash.AttackValue) == 0;
            animator.Set(AnimatorHash.AttackValue, step + 1);

            // The held button asks for the next step. As a request it would start the combo over when the step can be cut short.
            if (step < ComboStates.Length - 1)
                m_requests &= ~Button.Attack;
        }
        else if (!m_SkillBaseReInput)
        {
            Controllers.AnimationController.ClearCurrentAnimFlag();
        }
    }
}
