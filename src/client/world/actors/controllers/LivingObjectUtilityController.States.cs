/*
 * Takes the actor from one AI state to another; the state itself lives in fields of the
 * controller. SetAiState turns away changes that are not allowed, interrupts what was going on,
 * records the new state in Commit, lifts the body's freeze and lets Enter act on it. Enter plays
 * an animation, calls a method for states that need more, and leaves those it does not list to
 * EnterSkillState. Respawn and Dash can call SetAiState again from within Enter, so the state may
 * differ from the requested one when the outer call returns.
 */
using System.Numerics;
using Engine;
using static AIStateTypes;

// Changing the AI state, and what entering each state does.
public sealed partial class LivingObjectUtilityController
{
    public const float MAX_ANIM_TIME = 4;

    /// <summary>How long the actor stays in <see cref="IdleDelay"/>; its controller chooses it.</summary>
    public float IdleDelayTime { get; set; }

    /// <summary>Game time of the last accepted change.</summary>
    public float StateStartTime { get; private set; }

    /// <summary><see cref="None"/> for an actor without a controller.</summary>
    public AIStateTypes AIState => Controller.Exists() ? Controller.m_aiState : None;

    public bool IsDead() => AIState == Die;

    public bool IsBlock() => AIState == Block;

    public bool IsCanBlock() => AIState is not (Attack or (>= Skill01 and <= SpecialSkill02) or Block or SkillFury);

    /// <summary>
    /// Only leaves a note on the controller: none of SetAiState's checks or effects happen here.
    /// </summary>
    public void SetNextAIState(AIStateTypes state) => Controller.m_nextAIState = state;

    /// <summary>The only way into a state. The dead only respawn, and a skill's state needs the skill to be available.</summary>
    /// <param name="presetByClient">The server has not confirmed the change yet.</param>
    public void SetAiState(AIStateTypes state, bool skipCheckSkillAvailable = false, bool presetByClient = false)
    {
        // A number from the wire that is no state would leave the actor with nobody to move it on.
        if (!Controller.Exists() || state is < None or >= Count || IsSparedFrom(state))
            return;

        // This comes before the checks below, so the interruption stands even if the change is
        // then refused.
        InterruptAction();
        // While the UncontrolAll lock holds, whatever would end in idling ends in a stun. None is
        // never entered as a state.
        if (state is None or Idle)
            state = Data.ActionLock.HasLockFlag(ActionLockType.UncontrolAll) ? Stun : Idle;
        if (IsDead() && state is not (Respawn or BossShowUp))
            return;
        if (presetByClient)
            Controller.m_stateChangedAsPresetByClient = true;
        if (!skipCheckSkillAvailable && (state.IsAttack() || LivingObject.IsSkillState(state)) && !IsActiveSkillAvailable(state.ToActiveSkillTypes()))
            return;

        // The order matters: Enter may change the state again, and a later Commit would overwrite
        // that. The body is released before Enter because some states freeze it anew.
        Commit(state);
        Freeze(Axes.None);
        Enter(state);
    }

    /// <summary>The animation of a state that does nothing but play one.</summary>
    /// <exception cref="KeyNotFoundException">The state is none of those.</exception>
    public static AnimState GetAnimState(AIStateTypes aiState) => aiState switch
    {
        IdleMove or Move or Chase => AnimState.Move,
        Walk => AnimState.Walk,
        Block => AnimState.Block,
        Parry => AnimState.Parry,
        StandIdle => AnimState.StandIdle,
        Happy => AnimState.Happy,
        Boring => AnimState.Boring,
        Sad => AnimState.Sad,
        Hitten => AnimState.Hitten,
        KnockBack => AnimState.KnockBack,
        KnockDown => AnimState.KnockDown,
        Stun => AnimState.Stun,
        Airborne => AnimState.AirborneUp,
        Ending => AnimState.Ending,
        FieldEnding => AnimState.FieldEnding,
        BossShowUp => AnimState.BossShowUp,
        Returning => AnimState.Returning,
        FindItem => AnimState.FindItem,
        FindItemLoop => AnimState.FindItemLoop,
        SiegeLoop => AnimState.SiegeLoop,
        _ => throw new KeyNotFoundException(aiState.ToString()),
    };

    /// <summary>
    /// Things to harvest skip the animation and movement work of idling, dying and respawning.
    /// </summary>
    private bool IsHarvest => Actor.LivingObjectType == LivingObjectTypes.Harvest;

    /// <summary>A player who is down is not stunned on top of it, and nothing interrupts his transformation.</summary>
    private bool IsSparedFrom(AIStateTypes state)
    {
        // Under another controller an actor who is knocked down can still be stunned.
        if (Controller is not (PlayerController or NetPlayerController or ControllableObjectController or NetControllableObjectController))
            return false;

        return (AIState, state) switch
        {
            (KnockDown, Stun) => true,
            (AwakenTransform, KnockBack or KnockDown or Stun or Airborne) =>
                Actor is CharacterObject { AwakenTransformState: E_AWAKEN_TRANSFORMATION_STATE.ON_CHANGING },
            _ => false,
        };
    }

    private void InterruptAction()
    {
        // AIState is still the state being left, since Commit has not run. The camera's animation
        // is ended only on leaving a skill or the intro skill.
        if (Controller is PlayerController or SkillCreatingPreviewController or ControllableObjectController &&
            (LivingObject.IsSkillState(AIState) || AIState == IntroSkill) &&
            CameraController.instance is var camera && camera.Exists() && camera.SkillCamAnimation)
            camera.API_SkillCamAnimationEnd();

        Controller.SetActionCancelable(false);
        if (parent.AnimationEventController.Exists())
            parent.AnimationEventController.RestoreAnimationSpeed();
    }

    private void Commit(AIStateTypes state)
    {
        // Both right-hand values are read before either field is written, so m_preAIState gets the
        // old state. Entering the same state again counts as a change too, as old and new are not
        // compared. A change at time 10 puts m_checkAnimTime at 14.
        var controller = Controller;
        (controller.m_preAIState, controller.m_aiState) = (controller.m_aiState, state);
        controller.m_stateChanged = true;
        controller.m_checkIdleState = false;
        controller.m_checkAnimTime = Clock.Time + MAX_ANIM_TIME;
        StateStartTime = Clock.Time;
    }

    private void Enter(AIStateTypes state)
    {
        switch (state)
        {
            case Idle or IdleDelay or MovieSceneWait:
                EnterIdle();
                break;
            case IdleMove or Walk or Move or Chase or Block or Parry or StandIdle or Happy or Boring or Sad or Hitten
                or FieldEnding or BossShowUp or Returning or FindItem:
                Play(GetAnimState(state));
                break;
            // The last blow may fall while he is still thrown about by his enemy's.
            case Ending:
                parent.MovingController.Land();
                Play(GetAnimState(state));
                break;
            case KnockBack or KnockDown or Stun or Airborne:
                StopSounds();
                // In other states a blow that has begun still comes. So it may on other clients, where an actor only looks interrupted.
                if (Actor.IsPlayerOwnerObject())
                    parent.EffectController.EndMarks();
                if (parent.NavigationController?.IsNavigationRunning() == true)
                    parent.NavigationController.StopNavigation();
                Play(GetAnimState(state));
                break;
            case FindItemLoop or SiegeLoop:
                Play(GetAnimState(state));
                Freeze(Axes.All);
                break;
            case GoToSpawnPos:
                // A field boss keeps the damage he has taken; others are healed as they set out,
                // not when they arrive.
                if (!Controller.m_isFieldBoss)
                    Data.Health.Value = Data.MaxHealth.Value;
                Play(AnimState.Move);
                break;
            case MoveWisp:
                Play(AnimState.Move);
                Animation.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.MoveTrigger);
                break;
            case Fury:
                Play(AnimState.Fury);
                Animation.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.FuryTrigger);
                break;
            case Activation:
                Play(AnimState.Activation);
                break;
            case MoveBack or TurnLeft or TurnRight:
                // The offset from MoveBack is carried over, so AnimState must list these three in
                // the same order as AIStateTypes.
                Play(AnimState.MoveBack + (state - MoveBack));
                break;
            case ControllableObjectBoarding when Actor is CharacterObject:
                DropEverything();
                break;
            case Dash:
                PrepareDash();
                break;
            case Die:
                EnterDeath();
                break;
            case Respawn:
                EnterRespawn();
                break;
            default:
                // States unknown there as well are entered without further effect.
                EnterSkillState(state);
                break;
        }
    }

    private void EnterIdle()
    {
        if (IsHarvest)
            return;

        Freeze(Axes.All);
        // The animation still set is read before Play replaces it: a vehicle that was being
        // activated goes on to Controlling, others to Idle.
        Play(Actor is ControllableObject && Animation.AnimState == AnimState.Activation ? AnimState.Controlling : AnimState.Idle);
        // An abandoned dash must not leave its follow-up behind for the next one.
        Controller.m_aiStateAfterDash = None;
    }

    private void EnterDeath()
    {
        // SetAiState can be told to enter Die whatever the health is, so the two are made to agree
        // here.
        Data.Health.Value = 0;
        if (!IsHarvest)
        {
            DropEverything();
            if (Controller.HasLeft)
                Animation.ForcePlay(AnimState.Idle);
            // Who dies in the air falls first.
            else if (!parent.MovingController.IsOnAir)
                Play(AnimState.Die);
        }
        if (Actor is not MonsterObject monster)
            return;

        // Only monsters get this far. The player's controller drops this one from his attackers,
        // and in pre-play the death of a monster calls GameEnding.
        if (CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.BController is PlayerController controller)
            controller.RemoveAttackerMonster(monster);
        if (GameAppPrePlay.IsPrePlay)
            GameAppPrePlay.instance.GameEnding();
    }

    private void EnterRespawn()
    {
        var isVehicle = Actor is ControllableObject;
        Controller.EndDeath();
        if (!IsHarvest)
        {
            // Stopping and clearing first keeps the movement from before death out of the fresh
            // start.
            parent.MovingController.StopMoving();
            parent.MovingController.ClearMoving();
            parent.MovingController.StartMoving();
            if (Actor is CharacterObject)
                Data.MoveLock.Unlock(MoveLockType.Interaction);
            parent.AggroController?.ClearEnemys();
            if (Actor.IsMob)
                ReturnToSpawnPoint();
            ForgetServerDestination();
            Animation.ForcePlay(isVehicle ? AnimState.Activation : AnimState.Idle);
        }
        // Allowed because Commit has already replaced Die by Respawn. It comes last, as it is a
        // whole state change of its own, which ends in Stun instead of Idle if the actor is still
        // locked out of control.
        SetAiState(isVehicle ? Activation : Idle);
    }

    /// <summary>
    /// Called for mobs alone; for others the respawn here sets neither place nor health.
    /// </summary>
    private void ReturnToSpawnPoint()
    {
        if (Actor.BaseObject.Exists())
            Actor.BaseObject.LocalPosition = Vector3.Zero;
        Data.Health.Value = Data.MaxHealth.Value;
        Controller.API_SetPosition(Controller.m_spawnPos, Controller.m_spawnAngle);
    }

    private void DropEverything()
    {
        StopSounds();
        parent.MovingController.StopMoving();
        parent.AggroController?.ClearEnemys();
        ForgetServerDestination();
    }

    /// <summary>
    /// A network controller's pending movement would otherwise outlive the death, boarding or
    /// respawn.
    /// </summary>
    private void ForgetServerDestination()
    {
        if (Controller is NetObjectController driven)
            driven.ClearMoving();
    }

    private void StopSounds()
    {
        if (SoundManager.instance.Exists())
            SoundManager.instance.StopAll(Actor);
    }

    /// <summary>
    /// An actor whose root has no body is passed over.
    /// </summary>
    private void Freeze(Axes axes)
    {
        if (Root.Get<Body>() is var body && body.Exists())
            body.Frozen = axes;
    }

    /// <summary>
    /// An actor without animation changes state all the same, only unseen.
    /// </summary>
    private void Play(AnimState state) => Animation?.SetAnimState(state);
}
