namespace Engine;

/// <summary>Has the animator beside it play a motion of its own in the place of one of its state machine.</summary>
public sealed class OtherMotion : Component
{
    public string InPlaceOf = "";
    public Motion? Motion;

    protected internal override void WhenCreated()
    {
        var animator = Owner.Get<Animator>();
        if (!animator.Exists() || !animator.Machine.Exists())
            return;

        if (!animator.Overrides.Exists())
            animator.Overrides = new MotionOverrides(animator.Machine);
        animator.Overrides[InPlaceOf] = Motion;
    }
}
