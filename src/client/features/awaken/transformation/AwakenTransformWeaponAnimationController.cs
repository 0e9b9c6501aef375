/*
 * Passes a body's animation state on to the animator of its transformation weapon. Init finds that
 * animator and notes its bool parameters; a state change then clears these and sets what fits the
 * new state. Until an animator has been found, and after Clear, the state calls do nothing.
 */
using Engine;

/// <summary>Keeps the animator of a transformed character's weapon in step with its body.</summary>
public sealed class AwakenTransformWeaponAnimationController : Component
{
    /// <summary>
    /// Hashes of the bool parameters only, since ClearAllAnimFlag writes false to each.
    /// </summary>
    private readonly List<int> m_animatorControllerParamList = [];
    private ControllerCollection? m_Parent;
    private Animator? m_Animator;

    private bool IsAnimating => m_Animator.Exists() && m_Animator.Enabled && m_Animator.Owner.IsLive;

    public void Init(ControllerCollection parent)
    {
        m_Parent = parent;
        if (parent.Owner is not CharacterObject { Appearance.CharacterData.PartGameObjectInfo: { } parts }
            || !parts.AwakenTransformBaseObject.Exists() || !parts.AwakenTransformWeaponBaseObject.Exists()
            || parts.AwakenTransformWeaponBaseObject.FindPath(ControllerCollection.ModelPath) is var model && !model.Exists())
            return;

        m_Animator = model.GetBelow<Animator>(inactiveToo: true);
        m_animatorControllerParamList.Clear();
        if (m_Animator.Exists() && m_Animator.Machine.Exists())
            m_animatorControllerParamList.AddRange(m_Animator.Machine.Parameters.Where(static it => it.Kind == ParameterKind.Bool).Select(static it => NameHash.Of(it.Name)));
    }

    public void SetAwakenTransformWeaponAnimState(AnimState state)
    {
        if (!IsAnimating)
            return;

        // The flags are cleared first so that two states are not set at once; None and Idle need
        // no more than that.
        ClearAllAnimFlag();
        switch (state)
        {
            case AnimState.None or AnimState.Idle:
                break;
            case AnimState.Skill01:
                m_Animator!.Set(AnimatorHash.Skill, true);
                m_Animator.Set(AnimatorHash.SkillValue, 1);
                break;
            case AnimState.AwakenTransform:
                // The start time is taken from the parent's PrevAnimator, so that the weapon joins
                // the motion where it stands instead of starting at 0.
                m_Animator!.PlayAt(AnimatorHash.AwakenTransform, 0, AnimationController.GetAnimationPlayCurrentTime(m_Parent!.AnimationController.PrevAnimator));
                break;
            default:
                // It rests in what it has no motion for.
                var flag = AnimationController.GetAnimStateHash(state);
                if (m_Animator!.Has(flag))
                    m_Animator.Set(flag, true);
                break;
        }
    }

    public void ClearAllAnimFlag()
    {
        if (!m_Animator.Exists() || !m_Animator.IsReady)
            return;

        foreach (var parameter in m_animatorControllerParamList)
            m_Animator.Set(parameter, false);
    }

    public void ForceStandIdle()
    {
        if (!IsAnimating)
            return;

        ClearAllAnimFlag();
        // The state is played directly, without a flag; one left set could lead out of it again.
        m_Animator!.Play(AnimatorHash.StandIdle);
    }

    public void Clear()
    {
        (m_Parent, m_Animator) = (null, null);
        m_animatorControllerParamList.Clear();
    }
}
