using Engine;

/// <summary>Makes an actor move as its state says. The motions themselves are the model's.</summary>
public sealed partial class AnimationController(ControllerCollection parent)
{
    public enum AnimationTriggerTypes
    {
        MoveTrigger = 0,
        DashTrigger = 1,
        StandIdleTrigger = 2,
        ToSprintTrigger = 3,
        FuryTrigger = 4,
        SprintIdleTrigger = 5,
    }

    /// <summary>Metres a second at which feet do not slide.</summary>
    private const float WalkPace = 1.7f, RunPace = 4.6f;

    /// <summary>Who is slower than this walks.</summary>
    private const float FastestWalk = 2.6f;

    private static readonly int Moves = NameHash.Of("Move"), Walks = NameHash.Of("Walk"), Pace = NameHash.Of("Pace"), Dead = NameHash.Of("Dead");
    private static readonly int[] Triggers = [.. Enum.GetNames<AnimationTriggerTypes>().Select(static name => NameHash.Of(name))];

    private Animator? m_animator;

    /// <summary>As it was asked for last.</summary>
    public AnimState AnimState { get; private set; } = AnimState.Idle;

    /// <summary>Finds the model, which came with the actor's template.</summary>
    public void InitController() =>
        m_animator = parent.Owner.Owner.FindPath("Object/Model") is var model && model.Exists() ? model.Get<Animator>() : null;

    public void SetAnimState(AnimState state)
    {
        AnimState = state;
        if (!m_animator.Exists())
            return;

        m_animator.Set(Moves, state is AnimState.Move or AnimState.Run or AnimState.Walk or AnimState.Sprint);
        m_animator.Set(Dead, state is AnimState.Die or AnimState.DieDirect);
    }

    public void SetAnimaionTrigger(AnimationTriggerTypes trigger)
    {
        if (m_animator.Exists())
            m_animator.Set(Triggers[(int)trigger], true);
    }

    /// <summary>Walks or runs, with steps as long as the way that they cover.</summary>
    public void SetMoveAnimationBlendRatioWithCurrentSpeed(float currentSpeed)
    {
        if (!m_animator.Exists())
            return;

        var walks = currentSpeed < FastestWalk;
        m_animator.Set(Walks, walks);
        m_animator.Set(Pace, Math.Clamp(currentSpeed / (walks ? WalkPace : RunPace), 0.5f, 1.5f));
    }
}
