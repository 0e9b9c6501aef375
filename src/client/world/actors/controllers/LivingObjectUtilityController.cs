using Engine;

/// <summary>What the parts of an actor ask of the whole, above all to change its state.</summary>
public sealed partial class LivingObjectUtilityController(ControllerCollection parent)
{
    private LivingObject Actor => parent.Owner;

    /// <summary>Game time of the last change of the state.</summary>
    public float StateStartTime { get; private set; }

    /// <summary>None for an actor that nobody steers.</summary>
    public AIStateTypes AIState => parent.BController is var controller && controller.Exists() ? controller.m_aiState : AIStateTypes.None;

    public bool IsDead() => AIState == AIStateTypes.Die;

    /// <summary>The only way into a state. The dead only come back to life.</summary>
    /// <param name="skipCheckSkillAvailable">The skill of the state was checked before.</param>
    /// <param name="presetByClient">The server has not said so yet.</param>
    public void SetAiState(AIStateTypes state, bool skipCheckSkillAvailable, bool presetByClient)
    {
        var controller = parent.BController;
        if (!controller.Exists())
            return;

        controller.SetActionCancelable(false);
        if (state == AIStateTypes.None)
            state = AIStateTypes.Idle;
        // A number from the wire that is no state would leave the actor without anyone to move it on.
        if (state is < AIStateTypes.Idle or >= AIStateTypes.Count)
            return;
        if (controller.m_aiState == AIStateTypes.Die && state is not (AIStateTypes.Respawn or AIStateTypes.BossShowUp))
            return;

        (controller.m_preAIState, controller.m_aiState) = (controller.m_aiState, state);
        controller.m_stateChanged = true;
        StateStartTime = Clock.Time;
        Enter(state);
    }

    public void ClearTarget() => Actor.TargetObject = null;

    private void Enter(AIStateTypes state)
    {
        switch (state)
        {
            case AIStateTypes.Die:
                Actor.LivingData.Health.Value = 0;
                parent.NavigationController.StopNavigation();
                parent.AnimationController.SetAnimState(AnimState.Die);
                break;
            case AIStateTypes.Respawn:
                Actor.LivingData.Health.Value = Actor.LivingData.MaxHealth.Value;
                parent.AnimationController.SetAnimState(AnimState.Idle);
                break;
            case AIStateTypes.Stun or AIStateTypes.KnockBack or AIStateTypes.KnockDown or AIStateTypes.Airborne:
                parent.NavigationController.StopNavigation();
                parent.AnimationController.SetAnimState(GetAnimState(state));
                break;
            default:
                parent.AnimationController.SetAnimState(GetAnimState(state));
                break;
        }
    }

    /// <summary>States that have no motion of their own show the actor standing.</summary>
    private static AnimState GetAnimState(AIStateTypes state) => state switch
    {
        AIStateTypes.Move or AIStateTypes.Chase or AIStateTypes.GoToSpawnPos or AIStateTypes.MoveWisp => AnimState.Move,
        AIStateTypes.Walk or AIStateTypes.IdleMove => AnimState.Walk,
        AIStateTypes.Hitten => AnimState.Hitten,
        AIStateTypes.Stun => AnimState.Stun,
        AIStateTypes.KnockBack => AnimState.KnockBack,
        AIStateTypes.KnockDown => AnimState.KnockDown,
        AIStateTypes.Airborne => AnimState.Airborne,
        _ => AnimState.Idle,
    };
}
