using Engine;

/// <summary>Answers to all the names by which clips announce a skill trigger. They mean the same; the event's integer is the trigger.</summary>
public sealed class AnimationEventReceiver : Component
{
    public AnimationEventController? Parent { get; set; }

    public void OnCustomTrigger(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnShake2(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnForceForward(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnForceStop(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnAttackStart(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnAttackCheck(ClipEvent animationEvent) => Forward(animationEvent);
    public void PlaySound(ClipEvent animationEvent) => Forward(animationEvent);
    public void PlaySoundByKey(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnCameraTransformerStart(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnStateChanged(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnMove(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnActionCancel(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnEventCheck(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnAwakenTransformStart(ClipEvent animationEvent) => Forward(animationEvent);
    public void OnAwakenTransformComplete(ClipEvent animationEvent) => Forward(animationEvent);

    private void Forward(in ClipEvent animationEvent)
    {
        if (Parent.Exists())
            Parent.OnAnimationEventTrigger(animationEvent);
    }
}

/// <summary>Marks a model that plays an actor's clips without being one. The animator ignores events that nobody answers.</summary>
public sealed class AnimationEventDummy : Component;
