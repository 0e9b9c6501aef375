using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>
/// Spare objects by key. Their owner makes, prepares and destroys them; the pool hands out the one returned last and lets
/// them go one at a time when they were spare for too long.
/// </summary>
public sealed class ObjectPool<K, T> where K : notnull where T : EngineObject
{
    public delegate T? CreateObjectDelegate(K key, SceneObject? parent);
    public delegate void CreateObjectAsyncDelegate(K key, SceneObject? parent, Action<T?> onCreate);
    public delegate void OnGetObjectDelegate(T obj, SceneObject? parent);
    public delegate void DestroyObjectDelegate(T obj);
    public delegate void ReturnObjectDelegate(T obj);
    public delegate void OnGetAsyncDelegate(K key, T? obj);

    private readonly record struct InstanceInfo(T m_Instance, double m_Timestamp, float m_DestroyTime);

    /// <summary>The oldest first.</summary>
    private readonly Dictionary<K, List<InstanceInfo>> m_Pool = [];
    private readonly Queue<T> m_DestroyQueue = [];
    private float m_PoolObjectLifeTime = 30;
    private CreateObjectDelegate m_CreateObjectDelegate = null!;
    private CreateObjectAsyncDelegate? m_CreateObjectAsyncDelegate;
    private OnGetObjectDelegate m_OnGetObjectDelegate = null!;
    private DestroyObjectDelegate m_DestroyObjectDelegate = null!;
    private ReturnObjectDelegate? m_ReturnObjectDelegate;

    /// <summary>Seconds of real time for which objects returned from now on are kept.</summary>
    public float PoolObjectLifeTime
    {
        set => m_PoolObjectLifeTime = value;
    }

    /// <summary>Tells the pool how its owner makes and prepares objects. Called once, before anything else.</summary>
    public void Create(
        CreateObjectDelegate createFunc,
        CreateObjectAsyncDelegate? createAsyncFunc,
        OnGetObjectDelegate onGetFunc,
        DestroyObjectDelegate destroyObjectFunc,
        ReturnObjectDelegate? returnObjectFunc)
    {
        m_CreateObjectDelegate = createFunc;
        m_CreateObjectAsyncDelegate = createAsyncFunc;
        m_OnGetObjectDelegate = onGetFunc;
        m_DestroyObjectDelegate = destroyObjectFunc;
        m_ReturnObjectDelegate = returnObjectFunc;
    }

    public T? Get(K key, SceneObject? parent) => TakeSpare(key, parent, out var spare) ? spare : m_CreateObjectDelegate(key, parent);

    /// <summary>Calls back inside this call with a spare object, else when a new one has been made.</summary>
    public void GetAsync(K key, SceneObject? parent, OnGetAsyncDelegate onGet)
    {
        if (TakeSpare(key, parent, out var spare))
            onGet(key, spare);
        else
            m_CreateObjectAsyncDelegate!(key, parent, created => onGet(key, created));
    }

    public void Return(K key, T createdObject)
    {
        if (key is null)
            throw new ArgumentNullException(nameof(key), $"[ObjectPool] return null key: {typeof(K).Name}{typeof(T).Name}");
        if (!createdObject.Exists())
            throw new ArgumentNullException(nameof(createdObject), $"[ObjectPool] return null object: {typeof(K).Name}{typeof(T).Name}");

        m_ReturnObjectDelegate?.Invoke(createdObject);
        m_Pool.AddIfNotContained(key).Add(new(createdObject, Clock.RealTime, m_PoolObjectLifeTime));
    }

    public int GetItemCount(K key) => m_Pool.TryGetValue(key, out var list) ? list.Count : 0;

    /// <summary>Gives up the objects that were spare for too long; <see cref="ProcessDestroyQueue"/> destroys them.</summary>
    public void ProcessOldInstances()
    {
        foreach (var list in m_Pool.Values)
            PushOldInstancesToDestroyQueue(list, Clock.RealTime);
    }

    public void PushOldInstancesToDestroyQueue(K key)
    {
        if (m_Pool.TryGetValue(key, out var list))
            PushOldInstancesToDestroyQueue(list, Clock.RealTime);
    }

    public void ProcessDestroyQueue()
    {
        if (m_DestroyQueue.TryDequeue(out var old))
            m_DestroyObjectDelegate(old);
    }

    public void ProcessAllDestroyQueue()
    {
        while (m_DestroyQueue.Count > 0)
            ProcessDestroyQueue();
    }

    public void PushAllInstanceToDestroyQueue()
    {
        foreach (var list in m_Pool.Values)
            PushOldInstancesToDestroyQueue(list, double.PositiveInfinity);
    }

    public void Clear()
    {
        PushAllInstanceToDestroyQueue();
        ProcessAllDestroyQueue();
        m_Pool.Clear();
    }

    private bool TakeSpare(K key, SceneObject? parent, [NotNullWhen(true)] out T? spare)
    {
        spare = null;
        if (!m_Pool.TryGetValue(key, out var list) || list.Count == 0)
            return false;

        spare = list[^1].m_Instance;
        list.RemoveAt(list.Count - 1);
        m_OnGetObjectDelegate(spare, parent);
        return true;
    }

    private void PushOldInstancesToDestroyQueue(List<InstanceInfo> list, double now)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (now - list[i].m_Timestamp <= list[i].m_DestroyTime)
                continue;

            m_DestroyQueue.Enqueue(list[i].m_Instance);
            list.RemoveAt(i--);
        }
    }
}
