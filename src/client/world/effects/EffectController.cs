using Engine;

/// <summary>The effects that play for one actor: they hide with him, keep his animation speed and end with his death.</summary>
public sealed class EffectController(ControllerCollection parent)
{
    private readonly record struct Entry(string Name, bool IsSpeedLinked, bool IsPersistent);

    private readonly ControllerCollection m_Parent = parent;
    private readonly Dictionary<Effect, Entry> m_Effects = new(4);
    private bool m_IsVisible = true;

    /// <summary>The actor is used again.</summary>
    public void Init() => ForgetDestroyed();

    public void Clear() => ForgetDestroyed();

    public void AddIfMine(Effect? effect, LivingObject? owner, string name, CreateOptions options)
    {
        if (!effect.Exists())
            return;

        if (m_Effects.TryGetValue(effect, out var known))
            name = known.Name;
        else
            effect.Owner.Active = m_IsVisible;

        var isSpeedLinked = (options & CreateOptions.LinkAnimation) != 0;
        m_Effects[effect] = new(name, isSpeedLinked, (options & CreateOptions.Persistent) != 0);
        ChangeSpeed(effect, isSpeedLinked ? m_Parent.AnimationController.Speed : 1);
    }

    public void RemoveIfMine(Effect effect) => m_Effects.Remove(effect);

    public void ChangeSpeed(Effect? effect, float speed)
    {
        if (effect.Exists())
            effect.SetSpeed(speed);
    }

    public void ChangeAllSpeed(float speed)
    {
        foreach (var (effect, entry) in m_Effects)
        {
            if (entry.IsSpeedLinked)
                ChangeSpeed(effect, speed);
        }
    }

    /// <summary>Hides all but the persistent ones.</summary>
    public void StopAll()
    {
        foreach (var (effect, entry) in m_Effects)
        {
            if (!entry.IsPersistent && effect.Exists())
                effect.Owner.Active = false;
        }
    }

    public void Show(bool show)
    {
        m_IsVisible = show;
        foreach (var effect in m_Effects.Keys)
        {
            if (effect.Exists())
                effect.Owner.Active = show;
        }
    }

    /// <summary>Gives all but the persistent ones back to the pool.</summary>
    public void ReturnEffects()
    {
        // Each one leaves the dictionary on the way, which does not disturb the enumeration.
        foreach (var (effect, entry) in m_Effects)
        {
            if (effect.Exists() && entry is { IsPersistent: false, Name.Length: > 0 })
                EffectManager.instance.RemoveUsing(entry.Name, effect, m_Parent.Owner, activeInPool: false);
        }
    }

    /// <summary>Ends the marks on the ground that fill up until a blow: it is interrupted, and nobody has to step aside any more.</summary>
    public void EndMarks()
    {
        foreach (var (effect, entry) in m_Effects)
        {
            if (effect.Exists() && effect.FitsDestroyTime)
                EffectManager.instance.RemoveUsing(entry.Name, effect, m_Parent.Owner, activeInPool: false);
        }
    }

    private void ForgetDestroyed()
    {
        foreach (var effect in m_Effects.Keys)
        {
            if (!effect.Exists())
                m_Effects.Remove(effect!);
        }
    }
}
