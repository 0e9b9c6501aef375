using Engine;

// Copies of monsters and pets are kept when they leave the field, and handed out again instead of new ones.
public sealed partial class GameResourceManager
{
    /// <summary>The kinds whose copies are kept, with their numbers in <see cref="PoolTypes"/>.</summary>
    public enum InstancePoolTypes
    {
        Monster = PoolTypes.Monster,
        Pet = PoolTypes.Pet,
    }

    private readonly Dictionary<InstancePoolTypes, Dictionary<int, ClonedInstance<SceneObject>>> m_UsingInstances = [];

    /// <summary>Spare copies by kind and key, the oldest first.</summary>
    private readonly Dictionary<InstancePoolTypes, Dictionary<string, List<ClonedInstance<SceneObject>>>> m_UnusedInstancePool = [];

    public bool IsUsingInstancePoolType(PoolTypes poolType) => poolType is PoolTypes.Monster or PoolTypes.Pet;

    public void AddifUsingInstancePoolType<T>(PoolTypes poolType, ClonedInstance<T> clone) where T : EngineObject
    {
        if (IsUsingInstancePoolType(poolType) && clone is ClonedInstance<SceneObject> instance)
            m_UsingInstances.AddIfNotContained((InstancePoolTypes)poolType)[instance.Instance.Id] = instance;
    }

    /// <summary>The spare copy that was returned last; it is not active yet.</summary>
    public ClonedInstance<SceneObject>? GetInstanceFromPool(string key, InstancePoolTypes type)
    {
        if (!m_UnusedInstancePool.TryGetValue(type, out var spares) || !spares.TryGetValue(key, out var list) || list.Count == 0)
            return null;

        var instance = list[^1];
        list.RemoveAt(list.Count - 1);
        m_UsingInstances.AddIfNotContained(type)[instance.Instance.Id] = instance;
        return instance;
    }

    /// <summary>Keeps a copy that is no longer used, which its user has hidden.</summary>
    /// <param name="destroyTime">Seconds for which it is kept.</param>
    public void ReturnInstanceToPool(string key, SceneObject instance, InstancePoolTypes type, float destroyTime)
    {
        if (!m_UsingInstances.TryGetValue(type, out var used))
        {
            CrashReporter.instance.LogException(new InvalidOperationException($"m_UsingInstances {type} is not exist"));
            return;
        }
        if (!used.Remove(instance.Id, out var clone))
        {
            CrashReporter.instance.LogException(
                new InvalidOperationException($"usingInstances type : {type}, key : {key}, id : {instance.Id} is not exist"));
            return;
        }

        clone.SetDestroyTime(destroyTime);
        m_UnusedInstancePool.AddIfNotContained(type).AddIfNotContained(key).Add(clone);
    }

    public int GetInstanceCountFromPool(string key, InstancePoolTypes type) =>
        m_UnusedInstancePool.TryGetValue(type, out var spares) && spares.TryGetValue(key, out var list) ? list.Count : 0;

    public bool TryGetClonedInstance(InstancePoolTypes type, int instanceId, out ClonedInstance<SceneObject>? clone)
    {
        clone = null;
        return m_UsingInstances.TryGetValue(type, out var used) && used.TryGetValue(instanceId, out clone);
    }

    /// <summary>Hands over the spare copies whose time is up to <see cref="ProcessDestroyQueue"/>.</summary>
    public void UpdateInstancePool()
    {
        using var scope = new ListPoolScope<string>(out var emptyKeys);
        foreach (var spares in m_UnusedInstancePool.Values)
        {
            foreach (var (key, list) in spares)
            {
                if (list.Count == 0)
                    emptyKeys.Add(key);
                for (var i = 0; i < list.Count; i++)
                {
                    if (Clock.RealTime - list[i].Timestamp > list[i].DestroyLifeTime)
                    {
                        EnqueueGameObjectToDelete(list[i]);
                        list.RemoveAt(i--);
                    }
                }
            }

            foreach (var key in emptyKeys)
                spares.Remove(key);
            emptyKeys.Clear();
        }
    }

    /// <summary>Destroys all copies of these kinds, used ones too.</summary>
    public void ClearInstancePool()
    {
        foreach (var spares in m_UnusedInstancePool.Values)
        {
            foreach (var list in spares.Values)
                list.ForEach(static clone => clone.Destroy());
        }
        m_UnusedInstancePool.Clear();

        foreach (var used in m_UsingInstances.Values)
        {
            foreach (var clone in used.Values)
                clone.Destroy();
        }
        m_UsingInstances.Clear();
    }
}
