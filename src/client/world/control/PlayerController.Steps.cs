/*
 * Gives the player's footsteps a sound: both feet lead to PlayStep, while a controller that keeps
 * BController's empty hooks stays silent.
 */
using Engine;

public abstract partial class BController
{
    /// <summary>The left foot comes down.</summary>
    public virtual void OnStepL() { }

    public virtual void OnStepR() { }
}

// The player hears himself walk.
public sealed partial class PlayerController
{
    public override void OnStepL() => PlayStep();

    public override void OnStepR() => PlayStep();

    private void PlayStep()
    {
        // The ground's material picks the sound; without current sprint data there is none.
        if (APIMoving.Exists() && APIMoving.CurrentSprintData is { } run && SoundManager.instance is var sounds && sounds.Exists())
            sounds.PlayByKey(run.FootStepParams[(int)m_Owner.FieldMaterialType].Sound, m_Owner);
    }
}
