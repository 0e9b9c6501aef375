namespace Engine;

/// <summary>Runs the animators of a host, the oldest first.</summary>
public sealed class AnimatorSystem : HostSystem<AnimatorSystem>
{
    private readonly List<Animator> animators = [];

    public override void Animate()
    {
        // What an event wakes begins with the next frame; what it puts to sleep stays in the list until all had their turn.
        for (int i = 0, count = animators.Count; i < count; i++)
        {
            try
            {
                animators[i].Advance(Clock.Delta);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, animators[i]);
            }
        }
        animators.RemoveAll(static animator => !(animator.IsListed = animator.IsLive));
    }

    internal void Add(Animator animator)
    {
        if (animator.IsListed)
            return;

        animator.IsListed = true;
        animators.Add(animator);
    }
}
