using Engine;

// A dead actor lies for a while, dissolves and is switched off.
public abstract partial class BController
{
    public DeathObjectController? m_deathObjectController { get; private set; }
    protected bool m_useDieAndActiveFalse = true;
    protected float m_dieStateTime = 4;
    protected bool m_useDissolveEffect = true;

    /// <summary>Counted back from the end of the die time.</summary>
    protected float m_dissolveEffectTime = 2;
    protected bool m_playDissolveEffect;
    private Tween? m_dissolve;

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

    protected virtual void UpdateDie()
    {
        if (m_deathObjectController.Exists())
            m_deathObjectController.Show();

        var left = API.StateStartTime + m_dieStateTime - Clock.Time;
        if (m_useDissolveEffect && !m_playDissolveEffect && left < m_dissolveEffectTime)
            StartDissolve();
        if (left < 0)
            FinishDying();
    }

    private void InitDeath()
    {
        m_deathObjectController = Owner.Get<DeathObjectController>();
        if (m_deathObjectController.Exists())
            m_deathObjectController.Initialize();
        OnUpdateDieFinish.Clear();
        EndDissolve();
    }

    private void StartDissolve()
    {
        m_playDissolveEffect = true;
        if (DissolveAdapter is var adapter && !adapter.Exists())
            return;

        adapter.dissolveAmount.destinationValue = 0;
        m_dissolve = adapter.DODissolveEffect(1, m_dissolveEffectTime).Eased(Ease.Linear);
    }

    /// <summary>The model is whole again for its next life, also when that begins before it was gone.</summary>
    internal void EndDissolve()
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
