/*
 * Finds the Animator below a character's wing attachment and translates the body's animation
 * states into its parameters. Init must run before SetWingAnimState has any effect, and again
 * after the wings change, since the Animator is kept between calls.
 */
using Engine;

/// <summary>Makes a character's wings follow the animation of its body.</summary>
public sealed class WingAnimationController : Component
{
    private Animator? m_Animator;

    /// <summary>Looks for the wings again; they may have been changed.</summary>
    public void Init(ControllerCollection? parent)
    {
        if (parent is null)
            return;

        var back = parent.Owner.GetEffectHelper(EffectAttachTypes.Wing, null, null, false);
        // Without wings this becomes null, which also drops the Animator of wings worn before and
        // turns SetWingAnimState into a no-op.
        m_Animator = back.Exists() ? back.GetBelow<Animator>() : null;
        SetWingAnimState(parent.AnimationController.AnimState);
    }

    public void SetWingAnimState(AnimState state)
    {
        if (!m_Animator.Exists())
            return;

        // The trigger gets the same value as the flag: Die raises Die and DieTrigger, while
        // WingFlyEnd lowers Fly and WingFly. A state not listed counts as combat.
        var (flag, raised, trigger) = state switch
        {
            AnimState.StandIdle or AnimState.EmotionRandom01 or AnimState.EmotionTop01 or AnimState.EmotionMiddle01 or AnimState.EmotionMiddle02
                or AnimState.EmotionSelect01 => (AnimatorHash.CombatIdle, false, AnimatorHash.CombatIdleTrigger),
            AnimState.Die => (AnimatorHash.Die, true, AnimatorHash.DieTrigger),
            AnimState.WingFly or AnimState.WingFlyLoop => (AnimatorHash.Fly, true, AnimatorHash.WingFly),
            AnimState.WingFlyEnd => (AnimatorHash.Fly, false, AnimatorHash.WingFly),
            AnimState.WingFlySecond => (AnimatorHash.Fly, true, AnimatorHash.WingFlySecond),
            _ => (AnimatorHash.CombatIdle, true, AnimatorHash.CombatIdleTrigger),
        };
        // Both are cleared before the chosen flag is set; the other way round, Die or Fly would be
        // wiped at once.
        m_Animator.Set(AnimatorHash.Die, false);
        m_Animator.Set(AnimatorHash.Fly, false);
        m_Animator.Set(flag, raised);
        m_Animator.Set(trigger, raised);
    }
}
