using Engine;

/// <summary>An asset that is loaded once for all, with the number of copies made from it.</summary>
public sealed class SharedObject(object asset, GameResourceManager.PoolTypes poolType, string assetPath)
{
    /// <summary>Missing once the asset was let go.</summary>
    public object? Object { get; set; } = asset;

    public int ReferenceCount { get; set; }

    /// <summary>Real time at which its last copy went.</summary>
    public double TimeStamp { get; set; }

    public GameResourceManager.PoolTypes PoolType { get; } = poolType;
    public string AssetPath { get; } = assetPath;
}

/// <summary>A copy of a shared asset. Whoever holds it destroys it here, so that the asset can go with its last copy.</summary>
public sealed class ClonedInstance<T> where T : EngineObject
{
    public delegate void OnCompleteCallback(string path, ClonedInstance<T>? instance);

    private SharedObject? m_SharedObject;
    private T? m_Instance;

    public ClonedInstance(SharedObject sharedObject)
    {
        m_SharedObject = sharedObject;
        m_Instance = Copy((T)sharedObject.Object!);
        if (sharedObject.ReferenceCount++ == 0)
            GameResourceManager.instance.RemoveSharedZeroObject(sharedObject);
    }

    /// <summary>The copy; missing once it was destroyed.</summary>
    public T Instance => m_Instance!;

    /// <summary>For the holder: as a rule the component that drives the copy.</summary>
    public EngineObject? Object { get; set; }

    /// <summary>Real time at which the copy became a spare one.</summary>
    public double Timestamp { get; private set; }

    /// <summary>Seconds for which it may stay a spare one.</summary>
    public float DestroyLifeTime { get; private set; }

    public void SetDestroyTime(float destroyLifeTime)
    {
        DestroyLifeTime = destroyLifeTime;
        Timestamp = Clock.RealTime;
    }

    public void Destroy()
    {
        if (m_SharedObject is null)
        {
            CrashReporter.instance.Log("ClonedInstance.Destroy m_SharedObject == null");
            return;
        }

        m_SharedObject.ReferenceCount--;
        if (m_Instance.Exists())
            m_Instance.Destroy();
        else
            CrashReporter.instance.Log($"--m_SharedObject : {m_SharedObject.ReferenceCount}, name : {m_SharedObject.AssetPath}");

        if (m_SharedObject.ReferenceCount == 0)
            GameResourceManager.instance.AddSharedZeroObject(m_SharedObject);
        m_SharedObject = null;
        m_Instance = null;
        Object = null;
    }

    private static T Copy(T asset) => asset switch
    {
        SceneObject template => (T)(EngineObject)template.Copy(),
        Component component => (T)(EngineObject)component.Owner.Copy().Get(component.GetType())!,
        _ => throw new NotSupportedException($"{typeof(T).Name} cannot be copied"),
    };
}
