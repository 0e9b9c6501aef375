using System.Numerics;
using Engine;

/// <summary>Copies of one template, the one returned first handed out first.</summary>
/// <param name="lifeTime">Seconds of game time for which a spare copy is kept; below 0 for ever.</param>
public sealed class PrefabPool<T>(T prefab, float lifeTime) where T : Component
{
    private readonly record struct InstanceInfo(T instance, float timestamp);

    private readonly T m_prefab = prefab;
    private readonly float m_lifeTime = lifeTime;
    private readonly Queue<InstanceInfo> m_instancePool = [];

    public T Get()
    {
        var instance = m_instancePool.TryDequeue(out var spare) ? spare.instance : Create();
        RemoveOldInstance();
        instance.Owner.Active = true;
        instance.Name = "using";
        return instance;
    }

    public void Return(T instance)
    {
        instance.Owner.Active = false;
        instance.Name = "queued";
        m_instancePool.Enqueue(new(instance, Clock.Time));
        RemoveOldInstance();
    }

    public void Return(List<T> instanceList)
    {
        foreach (var instance in instanceList)
            Return(instance);
    }

    /// <summary>Makes a list hold so many copies: gives back the last ones, or adds new ones at its end.</summary>
    public void Reserve(List<T> list, int count, SceneObject? parent)
    {
        for (var i = count; i < list.Count; i++)
            Return(list[i]);
        if (list.Count > count)
            list.RemoveRange(count, list.Count - count);

        while (list.Count < count)
        {
            var instance = Get();
            if (parent.Exists())
            {
                instance.Owner.SetParent(parent);
                instance.Owner.LocalPosition = Vector3.Zero;
                instance.Owner.LocalScale = Vector3.One;
            }
            list.Add(instance);
        }
    }

    public void RemoveOldInstance()
    {
        while (m_lifeTime >= 0 && m_instancePool.TryPeek(out var oldest) && Clock.Time - oldest.timestamp >= m_lifeTime)
            m_instancePool.Dequeue().instance.Owner.Destroy();
    }

    public void RemoveAll()
    {
        while (m_instancePool.TryDequeue(out var spare))
            spare.instance.Owner.Destroy();
    }

    public T Create() => m_prefab.Owner.Copy().Get<T>()!;
}
