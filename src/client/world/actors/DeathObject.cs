/*
 * Plays an actor's separate death piece and puts it back for the next time. Initialize must come
 * first, as it stores the actor as the parent, without which Play does nothing. Show calls Play,
 * which moves the piece beside the actor and starts a routine that waits for the animation,
 * dissolves the piece and ends in GoBack. isPlay is true from Play to GoBack and keeps Show from
 * starting a second run.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>On an actor whose template has a piece that plays when it dies.</summary>
[Addition]
public sealed class DeathObjectController : Component
{
    [Optional] public DeathObject? m_deathObject;

    public bool isShow => m_deathObject.Exists() && m_deathObject.isPlay;

    public void Initialize()
    {
        if (m_deathObject.Exists())
            m_deathObject.Initialize(Owner);
    }

    public void Show()
    {
        if (m_deathObject.Exists() && !isShow)
            m_deathObject.Play();
    }
}

/// <summary>Leaves its dead actor, so that it stays when he is hidden; plays, dissolves and goes back below him.</summary>
[Addition]
public sealed class DeathObject : Component
{
    private const string STATE_END = "Death";
    private const float FadeInSeconds = 0.1f;

    /// <summary>Seconds of the dissolve.</summary>
    [Optional] public float END_EFFECT_TIME = 2;

    private Animator? m_animator;
    private SceneObject? m_parent;

    public bool isPlay { get; private set; }

    public MonsterEffectPropertyAdapter MonsterEffectAdapter => MonsterEffectPropertyAdapter.Of(Owner);

    public void Initialize(SceneObject? parent)
    {
        if (!parent.Exists())
            return;

        (m_parent, m_animator) = (parent, Owner.Get<Animator>());
        // While the piece plays, a repeated Initialize must not hide it.
        if (m_animator.Exists() && !isPlay)
            Owner.Active = false;
    }

    public void Play()
    {
        if (!m_parent.Exists())
            return;

        Owner.SetParent(m_parent.Parent, keepWorldPlace: true);
        Owner.Active = isPlay = true;
        MonsterEffectAdapter.FadeIn(FadeInSeconds);
        StartRoutine(DissolveAfterAnimation());
    }

    public void StartMaterialEffect(float effectTime)
    {
        MonsterEffectAdapter.dissolveAmount.destinationValue = 0;
        MonsterEffectAdapter.DODissolveEffect(1, effectTime).Eased(Ease.Linear).WhenComplete(GoBack);
    }

    /// <summary>A piece without an animator dissolves at once.</summary>
    private IEnumerator DissolveAfterAnimation()
    {
        // Waits for the Death state with a Time above 1: 0.8 goes on waiting, 1.05 ends it, and
        // another state waits whatever its time. The animator is tested each frame, so losing it
        // also ends the wait.
        while (m_animator.Exists() && m_animator.State() is not { Name: STATE_END, Time: > 1 })
            yield return null;
        StartMaterialEffect(END_EFFECT_TIME);
    }

    private void GoBack()
    {
        if (!m_parent.Exists())
        {
            // The piece no longer hangs below the actor, so it would stay behind when the actor is
            // destroyed.
            Owner.Destroy();
            return;
        }

        MonsterEffectAdapter.dissolveAmount.destinationValue = 0;
        Owner.SetParent(m_parent, keepWorldPlace: true);
        // Keeping the world place leaves an offset from the actor, which this clears.
        Owner.LocalPosition = Vector3.Zero;
        Owner.Active = isPlay = false;
    }
}
