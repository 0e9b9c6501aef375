using Engine;

// A dead actor lies for a while, dissolves and is switched off. One that leaves unbeaten does the same on its feet.
public abstract partial class BController
{
    private const float LeaveSeconds = 2.5f, FadeSeconds = 2;

    public DeathObjectController? m_deathObjectController { get; private set; }
    protected bool m_useDieAndActiveFalse = true;
    protected float m_dieStateTime = 4;
    protected bool m_useDissolveEffect = true;

    /// <summary>Counted back from the end of the die time.</summary>
    protected float m_dissolveEffectTime = 2;
    protected bool m_playDissolveEffect;
    private Tween? m_dissolve;

    /// <summary>It is in the state of the dead, so that everybody lets go of it, but was not beaten.</summary>
    public bool HasLeft { get; private set; }

    /// <summary>The die time has run out and the actor was deactivated. <see cref="InitData"/> drops all listeners.</summary>
    public XAction OnUpdateDieFinish { get; } = new();

    private MonsterEffectPropertyAdapter? DissolveAdapter => m_Owner switch
    {
        MonsterObject monster => monster.MonsterEffectAdapter,
        ControllableObject vehicle => vehicle.EffectAdapter,
        _ => null,
    };

    public void API_SetDieStateAndActive(bool active, float dieStateTime) => (m_useDieAndActiveFalse, m_dieStateTime) = (active, dieStateTime);

    public void API_SetUseDissolveEffect(bool use, float dissolveEffectTime) => (m_useDissolveEffect, m_dissolveEffectTime) = (use, dissolveEffectTime);

    public void API_Leave()
    {
        HasLeft = true;
        API.SetAiState(AIStateTypes.Die);
    }

    protected virtual void UpdateDie()
    {
        if (m_deathObjectController.Exists() && !HasLeft)
            m_deathObjectController.Show();

        var (length, dissolve) = HasLeft ? (LeaveSeconds, FadeSeconds) : (m_dieStateTime, m_useDissolveEffect ? m_dissolveEffectTime : 0);
        var left = API.StateStartTime + length - Clock.Time;
        if (left < 0)
            FinishDying();
        else if (!m_playDissolveEffect && left < dissolve)
            StartDissolve(dissolve);
    }

    private void InitDeath()
    {
        m_deathObjectController = Owner.Get<DeathObjectController>();
        if (m_deathObjectController.Exists())
            m_deathObjectController.Initialize();
        OnUpdateDieFinish.Clear();
        EndDissolve();
    }

    private void StartDissolve(float seconds)
    {
        m_playDissolveEffect = true;
        if (DissolveAdapter is var adapter && !adapter.Exists())
            return;

        adapter.dissolveAmount.destinationValue = 0;
        m_dissolve = adapter.DODissolveEffect(1, seconds).Eased(Ease.Linear);
    }

    /// <summary>For its next life, also when that begins before it was gone.</summary>
    internal void EndDeath()
    {
        HasLeft = false;
        EndDissolve();
    }

    private void EndDissolve()
    {
        if (!m_playDissolveEffect)
            return;

        m_playDissolveEffect = false;
        m_dissolve?.Stop();
        m_dissolve = null;
        if (DissolveAdapter is var adapter && adapter.Exists())
            adapter.dissolveAmount.destinationValue = 0;
    }

    private void FinishDying()
    {
        EndDissolve();
        m_Owner.Controllers.EffectController.ReturnEffects();
        if (!m_useDieAndActiveFalse)
            return;

        Owner.Active = false;
        OnUpdateDieFinish.DoEach();
    }
}
