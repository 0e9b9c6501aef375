/*
 * Runs one routine that compares the distance to the target every 0.3 seconds and either walks the
 * actor towards it or halts it. WalkTo and Halt change the AI state and the navigation together.
 * Init must come before StartTrace, since the routine reaches the actor through m_Parent.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Makes an actor follow another object on foot.</summary>
public sealed class TraceController : Component
{
    private const float FollowDistance = 3, StepSeconds = 0.3f;

    private ControllerCollection m_Parent = null!;
    private Routine? m_TraceCoroutine;

    private bool IsTracing => m_TraceCoroutine is { IsRunning: true };

    public void Init(ControllerCollection parent) => m_Parent = parent;

    /// <summary>Does nothing while the actor follows something already.</summary>
    public void StartTrace(SceneObject target)
    {
        // A new target is ignored during a trace; call StopTrace first to change it.
        if (!IsTracing)
            m_TraceCoroutine = StartRoutine(Follow(target));
    }

    public void StopTrace()
    {
        // Without a running trace the actor is left alone, and not forced into Idle.
        if (!IsTracing)
            return;

        StopRoutine(m_TraceCoroutine);
        // The stopped routine no longer reaches its own final Halt.
        Halt();
    }

    private IEnumerator Follow(SceneObject target)
    {
        var pause = Wait.Seconds(StepSeconds);
        while (target.Exists())
        {
            // At exactly 3 the actor halts; beyond that, each step aims at the target's latest
            // position.
            if (Vector3.Distance(m_Parent.Owner.Owner.Position, target.Position) > FollowDistance)
                WalkTo(target.Position);
            else
                Halt();
            yield return pause;
        }
        Halt();
    }

    private void WalkTo(Vector3 position)
    {
        var navigation = m_Parent.NavigationController;
        // Equal to the distance at which Follow halts, so the walk ends where the next step would
        // stop it.
        navigation.SetStoppingDistance(FollowDistance);
        m_Parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Move);
        navigation.ResumeNavigation();
        navigation.StartNavigation(position, true);
    }

    private void Halt()
    {
        m_Parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle);
        m_Parent.NavigationController.StopNavigation();
    }
}
