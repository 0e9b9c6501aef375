/*
 * Maps the AI state to one overridable hook and gives the hooks their defaults; only UpdateDie has
 * its body with the death handling. UpdateState reads m_aiState once per call, so a state set
 * inside a hook gets its own hook at the next call. By default a hook waits for a time, does
 * nothing, or lets the utility controller decide on the return to idle. An override replaces that
 * default, so it must call the base or change the state itself, or the actor stays where it is.
 */
using Engine;
using static AIStateTypes;

// What each state does in a frame.
public abstract partial class BController
{
    /// <summary>Runs the hook of the current state.</summary>
    protected void UpdateState()
    {
        // A state that no case names is passed over without an error.
        switch (m_aiState)
        {
            case Idle: UpdateIdle(); break;
            case IdleDelay: UpdateIdleDelay(); break;
            case IdleMove: UpdateIdleMove(); break;
            // Both states share a hook, so an override that treats them differently has to read
            // m_aiState.
            case Walk or Move: UpdateMove(); break;
            case Dash: UpdateDash(); break;
            case Chase: UpdateChase(); break;
            case GoToSpawnPos: UpdateGoToSpawnPos(); break;
            // The range follows the enum's numeric order, so a member inserted between Attack and
            // Attack4 would be run as an attack too.
            case >= Attack and <= Attack4: UpdateAttack(); break;
            // A new skill state outside these two ranges has to be named here, or its frames do
            // nothing.
            case (>= Skill01 and <= IntroSkill) or (>= Specialize01 and <= SpecializeSiege)
                or SkillFury or AwakenTransform or AwakenTransformAttack:
                UpdateSkill(); break;
            case Evade: UpdateEvade(); break;
            case Block: UpdateBlock(); break;
            case Parry: UpdateParry(); break;
            case StandIdle: UpdateStandIdle(); break;
            case Happy: UpdateHappy(); break;
            case Boring: UpdateBoring(); break;
            case Sad: UpdateSad(); break;
            case Hitten: UpdateHitten(); break;
            case KnockBack: UpdateKnockBack(); break;
            case KnockDown: UpdateKnockDown(); break;
            case Stun: UpdateStun(); break;
            case Airborne: UpdateAirborne(); break;
            case Die: UpdateDie(); break;
            case Ending: UpdateEnding(); break;
            case FieldEnding: UpdateFieldEnding(); break;
            case Respawn: UpdateRespawn(); break;
            case BossShowUp: UpdateBossShowUp(); break;
            case MoveWisp: UpdateMoveWisp(); break;
            case MovieSceneWait: UpdateMovieSceneWait(); break;
            case Returning: UpdateReturning(); break;
            case FindItem: UpdateFindItem(); break;
            case FindItemLoop: UpdateFindItemLoop(); break;
            case Fury: UpdateFury(); break;
            case WingFly: UpdateWingFly(); break;
            case SiegeLoop: UpdateSiegeLoop(); break;
        }
    }

    protected virtual void UpdateIdleDelay()
    {
        // Entered at 10 with a delay of 1.5, the state ends in the first frame whose time is past
        // 11.5.
        if (Clock.Time > API.StateStartTime + API.IdleDelayTime)
            API.SetAiState(Idle);
    }

    // These states last until the controller of a kind of actor ends them.
    protected virtual void UpdateIdle() { }
    protected virtual void UpdateIdleMove() { }
    protected virtual void UpdateMove() { }
    protected virtual void UpdateChase() { }
    protected virtual void UpdateGoToSpawnPos() { }
    protected virtual void UpdateFindItemLoop() { }
    protected virtual void UpdateWingFly() { }
    /// <summary>
    /// RestartState sets Respawn and then Die in one go, so a dead actor passes through this state
    /// there without reaching the hook.
    /// </summary>
    protected virtual void UpdateRespawn() { }
    protected virtual void UpdateMoveWisp() { }
    protected virtual void UpdateMovieSceneWait() { }
    protected virtual void UpdateSiegeLoop() { }

    // These end with their animation.
    protected virtual void UpdateDash() => API.CheckIdleStateAndSetIdle();
    /// <summary>
    /// One hook serves all the combo steps, so this default can end the attack at any of them.
    /// </summary>
    protected virtual void UpdateAttack() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateSkill() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateEvade() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateBlock() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateParry() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateStandIdle() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateHappy() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateFindItem() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateBoring() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateSad() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateHitten() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateKnockBack() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateKnockDown() => API.CheckIdleStateAndSetIdle();
    /// <summary>
    /// No duration is counted here; a stun that must last a set time needs an override.
    /// </summary>
    protected virtual void UpdateStun() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateAirborne() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateFury() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateEnding() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateFieldEnding() => API.CheckIdleStateAndSetIdle();
    protected virtual void UpdateReturning() => API.CheckIdleStateAndSetIdle();
    /// <summary>
    /// StartAIFunctionImpl doesn't force an actor in this state to Idle, so the way out by default
    /// is through this hook.
    /// </summary>
    protected virtual void UpdateBossShowUp() => API.CheckIdleStateAndSetIdle();
}
