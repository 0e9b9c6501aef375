using Engine;

/// <summary>Stands on an actor's model and hears of the moments of its movements.</summary>
public sealed partial class AnimationEventController_Effect : Component
{
    private BController? Controller =>
        Owner.GetAbove<LivingObject>() is var actor && actor.Exists() ? actor.Controllers?.BController : null;

    private void OnStepL()
    {
        if (Controller is var controller && controller.Exists())
            controller.OnStepL();
    }

    private void OnStepR()
    {
        if (Controller is var controller && controller.Exists())
            controller.OnStepR();
    }
}
