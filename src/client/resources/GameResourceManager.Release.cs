using Engine;

// Letting go, a little at a time. An asset whose last copy went waits for a minute, then leaves its pool at the next
// check and its bundle half a second or more later. The application's timers drive it.
public sealed partial class GameResourceManager
{
    private const float DefaultUnloadCheckInterval = 5;

    private readonly HashSet<SharedObject> m_SharedZeroObjects = [];
    private readonly Queue<SharedObject> m_DestroySharedZeroObjectQueue = [];
    private readonly Queue<ClonedInstance<SceneObject>> m_DestroyGameObjectQueue = [];

    /// <summary>Seconds for which an asset without copies is kept.</summary>
    private float m_UnloadCheckTime = 60;

    /// <summary>Seconds between two calls of <see cref="CheckDestroyTimeSharedZeroObject"/>.</summary>
    public float GameResourceUnloadCheckInterval { get; private set; } = DefaultUnloadCheckInterval;

    public void AddSharedZeroObject(SharedObject sharedObject)
    {
        sharedObject.TimeStamp = Clock.RealTime;
        m_SharedZeroObjects.Add(sharedObject);
    }

    public void RemoveSharedZeroObject(SharedObject sharedObject) => m_SharedZeroObjects.Remove(sharedObject);

    public void CheckDestroyTimeSharedZeroObject()
    {
        foreach (var shared in m_SharedZeroObjects)
        {
            if (Clock.RealTime - shared.TimeStamp > m_UnloadCheckTime)
                TakeOutOfPool(shared);
        }

        foreach (var shared in m_DestroySharedZeroObjectQueue)
            m_SharedZeroObjects.Remove(shared);
    }

    public void EnqueueGameObjectToDelete(ClonedInstance<SceneObject> clone) => m_DestroyGameObjectQueue.Enqueue(clone);

    /// <summary>Lets go of one asset, or else destroys one spare copy.</summary>
    public void ProcessDestroyQueue()
    {
        if (m_DestroySharedZeroObjectQueue.TryDequeue(out var shared))
        {
            if (!m_DisablePeriodicDestroyGameResource)
                LeaveBundle(shared, !m_DefensiveUnloadAnimationClip || shared.PoolType != PoolTypes.AnimationClipContainer);
            shared.Object = null;
        }
        else if (m_DestroyGameObjectQueue.TryDequeue(out var clone))
        {
            clone.Destroy();
        }
    }

    /// <summary>Lets go at once of all that waits for it.</summary>
    public void ClearSharedObjects()
    {
        while (m_DestroyGameObjectQueue.TryDequeue(out var clone))
            clone.Destroy();

        foreach (var shared in m_SharedZeroObjects)
            TakeOutOfPool(shared);
        m_SharedZeroObjects.Clear();

        while (m_DestroySharedZeroObjectQueue.TryDequeue(out var shared))
        {
            LeaveBundle(shared, unloadAll: true);
            shared.Object = null;
        }
    }

    /// <summary>Copies outlive a change of scene by some frames: by then their pool is gone, or holds the asset anew.</summary>
    private void TakeOutOfPool(SharedObject shared)
    {
        if (m_resourcePool.TryGetValue(shared.PoolType, out var pool) && pool.GetValueOrDefault(shared.AssetPath) == shared)
            pool.Remove(shared.AssetPath);
        m_DestroySharedZeroObjectQueue.Enqueue(shared);
    }

    /// <summary>Tells the bundles that the asset is no longer used, unless it was loaded anew meanwhile.</summary>
    private void LeaveBundle(SharedObject shared, bool unloadAll)
    {
        var isPooled = m_resourcePool.TryGetValue(shared.PoolType, out var pool) && pool.ContainsKey(shared.AssetPath);
        if (pool is not null && !isPooled && Bundles.IsSuccessLoaded)
            Bundles.RemoveLoadAssetInfo(shared.AssetPath, unloadAll);
    }
}
