/*
 * Moves copies between two sets of containers, live and dead, each keyed by template path. Get
 * takes a dead copy or makes one from the template, wakes it through its ObjectHandler and files
 * it as live; GetBack does the reverse. The handler carries the path and number by which GetBack
 * finds the copy again. A timed handler watches the clock itself and calls GetBack on the pool
 * that handed it out.
 */
using Engine;

/// <summary>Reuses copies of templates by path. Some come back by themselves when their time is up.</summary>
public sealed class ObjectPool : Component
{
    private readonly Dictionary<string, ObjectContainer> m_liveObjectContainerDic = [];
    private readonly Dictionary<string, ObjectContainer> m_deadObjectContainerDic = [];
    private readonly PrefabStock m_prefabStock = new();

    public SceneObject m_liveRoot;
    public SceneObject m_deadRoot;

    protected override void WhenCreated() => Owner.SurvivesSceneLoads = true;

    /// <summary>A copy that is used until <see cref="GetBack"/>; none without a template.</summary>
    public ObjectHandler? Get(string pathPrefab) => Get(pathPrefab, ObjectHandler.LifeTime.ManualDeletion, 0);

    /// <summary>A copy that comes back after some seconds of game time.</summary>
    public ObjectHandler? Get(string pathPrefab, float lifeTime) => Get(pathPrefab, ObjectHandler.LifeTime.AutoDeletion, lifeTime);

    /// <summary>Takes back what it handed out; nothing happens with anything else.</summary>
    public void GetBack(ObjectHandler objectToBack)
    {
        // Removing it from the live container first makes a second return harmless: the number is
        // no longer found, so the copy cannot become spare twice.
        var handler = GetContainer_Live(objectToBack.prefabPath).Pop(objectToBack.instanceID);
        if (!handler.Exists())
            return;

        handler.Owner.SetParent(m_deadRoot);
        handler.OnDead();
        GetContainer_Dead(handler.prefabPath).Push(handler);
    }

    public ObjectContainer GetContainer_Live(string prefabPath) => GetContainer_Base(prefabPath, isLive: true);

    public ObjectContainer GetContainer_Dead(string prefabPath) => GetContainer_Base(prefabPath, isLive: false);

    public ObjectContainer GetContainer_Base(string prefabPath, bool isLive)
    {
        var containers = isLive ? m_liveObjectContainerDic : m_deadObjectContainerDic;
        // Containers are made on first request, so callers never get null, and asking for an
        // unknown path leaves an empty one behind.
        if (!containers.TryGetValue(prefabPath, out var container))
            containers.Add(prefabPath, container = new ObjectContainer(prefabPath));
        return container;
    }

    private ObjectHandler? Get(string path, ObjectHandler.LifeTime lifeType, float seconds)
    {
        var handler = GetContainer_Dead(path).Pop();
        // A spare that no longer exists has already left its container; a new copy replaces it.
        if (!handler.Exists())
            handler = Create(path);
        if (!handler.Exists())
            return null;

        handler.Owner.SetParent(m_liveRoot);
        // Must come before the push: the first call assigns the number under which the container
        // files the copy.
        handler.OnLive(this, path, lifeType, seconds);
        GetContainer_Live(path).Push(handler);
        return handler;
    }

    private ObjectHandler? Create(string path)
    {
        var template = m_prefabStock.Get<Component>(path);
        if (!template.Exists())
            return null;

        var copy = template.Owner.Copy();
        return copy.Get<ObjectHandler>() is var handler && handler.Exists() ? handler : copy.Add<ObjectHandler>();
    }
}

/// <summary>The live or the spare copies of one template.</summary>
public sealed class ObjectContainer(string prefabPath)
{
    private readonly Dictionary<uint, ObjectHandler> m_objectDic = [];

    public string prefabPath { get; } = prefabPath;

    public ObjectHandler? Pop()
    {
        // Returns on the first key, so the removal does not disturb the enumeration. Which spare
        // comes out is not defined.
        foreach (var id in m_objectDic.Keys)
            return Pop(id);
        return null;
    }

    public ObjectHandler? Pop(uint instanceID) => m_objectDic.Remove(instanceID, out var handler) ? handler : null;

    /// <summary>
    /// A number that is already present keeps its first entry.
    /// </summary>
    public void Push(ObjectHandler objectToPush) => m_objectDic.TryAdd(objectToPush.instanceID, objectToPush);
}

/// <summary>What an <see cref="ObjectPool"/> knows of a copy.</summary>
[Addition, Optional]
public sealed class ObjectHandler : Component
{
    public enum LifeTime
    {
        ManualDeletion = 0,
        AutoDeletion = 1,
    }

    /// <summary>
    /// Shared by all pools, so numbers do not repeat between them; counting up before use leaves 0
    /// to mean none yet.
    /// </summary>
    private static uint newInstanceID;

    private LifeTime m_lifeType;
    private float m_whenLifeEnd;
    private ObjectPool? m_poolToReturn;

    /// <summary>Kept for the whole life of the copy; 0 until it was first handed out.</summary>
    public uint instanceID { get; private set; }

    public string prefabPath { get; private set; } = "";

    public void OnLive(ObjectPool objectPool, string path, LifeTime lifeTimeType, float lifeTimeInSec)
    {
        (m_lifeType, m_whenLifeEnd) = (lifeTimeType, Clock.Time + lifeTimeInSec);
        Enabled = lifeTimeType == LifeTime.AutoDeletion;
        prefabPath = path;
        if (instanceID == 0)
            GenNewInstanceID();
        // The suffix is there only the first time; later calls find nothing to replace and the
        // number in the name stays right.
        Name = Name.Replace(SceneObject.CopySuffix, $"({instanceID})", StringComparison.Ordinal);
        Owner.Active = true;
        m_poolToReturn = objectPool;
    }

    public void OnDead() => Owner.Active = false;

    public void GenNewInstanceID() => instanceID = ++newInstanceID;

    protected override void EachFrame()
    {
        // Handed out at 10 for 2.5 seconds, a copy ends at 12.5: it is still kept at exactly 12.5
        // and goes back in the first frame after that.
        if (m_lifeType == LifeTime.ManualDeletion || m_whenLifeEnd >= Clock.Time)
            return;

        if (m_poolToReturn.Exists())
            m_poolToReturn.GetBack(this);
        // Stops the check even if the pool is gone, in which case the copy stays as it is.
        m_lifeType = LifeTime.ManualDeletion;
    }
}
