/// <summary>The timed components of one actor, in the order of their coming.</summary>
public sealed class PassiveSkillComponentCollection
{
    private readonly List<PassiveSkillComponentBase> m_Items = [];
    private bool changed;

    /// <summary>Raised once in the update after any change.</summary>
    public event Action<PassiveSkillComponentCollection> OnSkillChanged = delegate { };

    public int Count => m_Items.Count;

    public PassiveSkillComponentBase this[int index]
    {
        get => m_Items[index];
        set => m_Items[index] = value;
    }

    /// <summary>A second one of a type that allows no duplicate is merged into the first and never started.</summary>
    public void Add(PassiveSkillComponentBase component)
    {
        changed = true;
        var existing = component.AllowDuplicate ? -1 : IndexAtType(component.GetType());
        if (existing >= 0 && !m_Items[existing].IsExpired)
        {
            m_Items[existing].AddValues(component);
            return;
        }

        RemoveAt(existing);
        m_Items.Add(component);
        component.OnInit();
    }

    public void Remove(Type type) => RemoveAt(IndexAtType(type));

    public void Remove<T>() where T : PassiveSkillComponentBase => Remove(typeof(T));

    public void Clear()
    {
        while (m_Items.Count > 0)
            RemoveAt(0);
        changed = true;
    }

    public void Update()
    {
        for (var i = m_Items.Count - 1; i >= 0; i--)
        {
            if (m_Items[i].IsExpired)
                RemoveAt(i);
        }
        for (var i = 0; i < m_Items.Count; i++)
            m_Items[i].OnUpdate();
        if (!changed)
            return;

        changed = false;
        OnSkillChanged(this);
    }

    public bool ContainsSkill(Type type) => IndexAtType(type) >= 0;

    /// <summary>The first of exactly that type, or -1.</summary>
    public int IndexAtType(Type type)
    {
        for (var i = 0; i < m_Items.Count; i++)
        {
            if (m_Items[i].GetType() == type)
                return i;
        }
        return -1;
    }

    public T? TryGetSkill<T>() where T : PassiveSkillComponentBase => IndexAtType(typeof(T)) is >= 0 and var i ? (T)m_Items[i] : null;

    private void RemoveAt(int index)
    {
        if (index < 0)
            return;

        var component = m_Items[index];
        m_Items.RemoveAt(index);
        component.OnDisposing();
        changed = true;
    }
}
