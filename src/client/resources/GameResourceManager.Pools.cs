using Engine;

// Assets that are shared by kind and path. Copies of them are counted; whoever takes only the asset itself is not, and
// such assets stay until their kind is cleared.
public sealed partial class GameResourceManager
{
    public enum PoolTypes
    {
        Audio = 0,
        Sprite = 1,
        PrefabStock = 2,
        AnimationClipContainer = 3,
        Character = 4,
        Monster = 5,
        NPC = 6,
        Pet = 7,
        Harvest = 8,
        ControllableObj = 9,
        WeaponEffect = 10,
        Count = 11,
    }

    private readonly Dictionary<PoolTypes, Dictionary<string, SharedObject>> m_resourcePool = [];

    /// <summary>The shared asset, loaded now if need be.</summary>
    public T? LoadFromPool<T>(string objName, PoolTypes poolType) where T : class => Share<T>(objName, poolType)?.Object as T;

    /// <summary>Calls back inside this call when the asset is there; not at all when there is none.</summary>
    public void LoadAsyncFromPool<T>(string objName, PoolTypes poolType, LOAD_PRIORITY loadPriority, OnLoadCompleteCallback? onComplete)
        where T : class => ShareAsync<T>(objName, poolType, loadPriority, shared => onComplete?.Invoke(objName, shared.Object));

    /// <summary>A new copy of the shared asset.</summary>
    public ClonedInstance<T>? LoadFromPoolClonedInstance<T>(string objName, PoolTypes poolType) where T : EngineObject =>
        Share<T>(objName, poolType) is { } shared ? Clone<T>(shared) : null;

    /// <param name="isCreateInstance">False only loads the asset, so that a copy can be made at once later.</param>
    public void LoadAsyncFromPoolClonedInstance<T>(
        string objName,
        PoolTypes poolType,
        LOAD_PRIORITY loadPriority,
        ClonedInstance<T>.OnCompleteCallback? onComplete,
        bool isCreateInstance) where T : EngineObject => ShareAsync<T>(objName, poolType, loadPriority, shared =>
    {
        var instance = isCreateInstance ? Clone<T>(shared) : null;
        if (shared.ReferenceCount == 0)
            AddSharedZeroObject(shared);
        onComplete?.Invoke(objName, instance);
    });

    /// <summary>Forgets the shared assets of a kind without unloading them.</summary>
    public void ClearResourcePool(PoolTypes poolType)
    {
        if (m_resourcePool.TryGetValue(poolType, out var pool))
            pool.Clear();
    }

    public void ClearResourcePoolAllForSceneChange()
    {
        ClearSharedObjects();
        foreach (var pool in m_resourcePool.Values)
            pool.Clear();
        m_resourcePool.Clear();
    }

    /// <summary>Forgets all shared assets, and the most urgent requests that still wait.</summary>
    public void ClearResourcePoolAll()
    {
        ClearResourcePoolAllForSceneChange();
        System.Array.Find(asyncLoadQueue, static queue => queue.Count > 0)?.Clear();
        m_LoaderNumber++;
        isAsyncLoadRunning = false;
    }

    /// <summary>For the end of a game: whoever asked is gone.</summary>
    public void ClearAsyncRequests() => System.Array.ForEach(asyncLoadQueue, static queue => queue.Clear());

    private Dictionary<string, SharedObject> PoolOf(PoolTypes poolType) => m_resourcePool.AddIfNotContained(poolType);

    private SharedObject? Share<T>(string objName, PoolTypes poolType) where T : class
    {
        if (PoolOf(poolType).TryGetValue(objName, out var shared))
            return shared;
        return Load<T>(objName) is { } asset ? Share(asset, objName, poolType) : null;
    }

    private void ShareAsync<T>(string objName, PoolTypes poolType, LOAD_PRIORITY loadPriority, Action<SharedObject> onShared)
        where T : class
    {
        if (PoolOf(poolType).TryGetValue(objName, out var shared))
        {
            onShared(shared);
            return;
        }

        LoadAsync<T>(objName, loadPriority, (_, asset) =>
        {
            if (asset is not null)
                onShared(Share(asset, objName, poolType));
        });
    }

    /// <summary>Of two that were loaded under one name, all get the first.</summary>
    private SharedObject Share(object asset, string objName, PoolTypes poolType)
    {
        var pool = PoolOf(poolType);
        if (!pool.TryGetValue(objName, out var shared))
            pool.Add(objName, shared = new SharedObject(asset, poolType, objName));
        return shared;
    }

    private ClonedInstance<T> Clone<T>(SharedObject shared) where T : EngineObject
    {
        var instance = new ClonedInstance<T>(shared);
        AddifUsingInstancePoolType(shared.PoolType, instance);
        return instance;
    }
}
