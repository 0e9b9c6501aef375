/*
 * Creates, registers and clears the scene's NPCs and loads their models on demand. A shell gets
 * its NPCObject and trigger at once; TriggerEnter then starts loading the model, OnModelLoaded
 * attaches it, and TriggerExit gives it back. The load requests, loaded models and shells share
 * the shell's id as key, while m_npcObjDic goes by table index. An NPC made by CreateNPC has his
 * model from the start and is no shell, so the two trigger methods pass him over.
 */
using Engine;
using static GameResourceManager;

/// <summary>
/// The NPCs of the current scene. Each is a shell with a trigger for as long as the scene lasts; its model is there only while
/// the player is near.
/// </summary>
public sealed partial class NPCManager : SingletonBehaviour<NPCManager>
{
    public const float NPC_TALK_RANGE = 6;

    private const string PrefabFolder = "NPC/Prefab/";
    private const float ObstacleMoveThreshold = 2, ObstacleSecondsToStationary = 2;

    private readonly Dictionary<int, NPCObject> m_npcObjDic = [];

    // These three go by the engine's id of the shell.
    private readonly Dictionary<int, NPCObject> m_Shells = [];
    /// <summary>
    /// An id is in here only between OnModelLoaded and the exit or clearing that releases the
    /// model.
    /// </summary>
    private readonly Dictionary<int, ClonedInstance<SceneObject>> m_LoadedNPCInstances = [];

    /// <summary>For each model that is loading, whether it is still wanted.</summary>
    private readonly Dictionary<int, bool> m_AsyncLoadRequests = [];

    /// <summary>By index of the NPC table.</summary>
    public IReadOnlyDictionary<int, NPCObject> NPCObjectDic => m_npcObjDic;

    /// <summary>The names of all people, also of those who roam the field.</summary>
    public bool ShowNPCNameTag
    {
        get;
        set
        {
            // An unchanged value stops here, so the NPCs and the monster manager hear only of real
            // changes. NPCs created later take the value over in AddActor.
            if (field == value)
                return;
            field = value;
            foreach (var npc in m_npcObjDic.Values)
                npc.ShowNameTag = value;
            if (MonsterManager.instance is var monsters && monsters.Exists())
                monsters.ShowNPCNameTag = value;
        }
    } = true;

    private static GameResourceManager Resources => GameResourceManager.instance;

    /// <summary>Null, with a warning, for an index without a row.</summary>
    public SceneObject? CreateNPCShell(int npcID, MapObjectData mapObjectData)
    {
        if (FindRow(npcID) is not { } row)
            return null;

        var shell = new SceneObject(row.PrefabFileName);
        // Outside play mode the caller gets a bare object: no actor, no trigger, no registration.
        if (!GameApp.IsPlayMode)
            return shell;

        shell.Layer = Layers.IndexOf("NPC");
        var npc = AddActor(shell, row, mapObjectData);
        npc.AddShellRigidBody();
        // TriggerEnter finds the NPC through this entry; without it the model would never load.
        m_Shells[shell.Id] = npc;
        return shell;
    }

    /// <summary>With its model, at once.</summary>
    public SceneObject? CreateNPC(int npcID, MapObjectData mapObjectData)
    {
        // A missing row and a missing prefab both give null, but only the row is warned about
        // here.
        if (FindRow(npcID) is not { } row || Resources.Load<SceneObject>(PrefabFolder + row.PrefabFileName) is var template && !template.Exists())
            return null;

        var model = template.Copy();
        if (!GameApp.IsPlayMode)
            return model;

        AddNavMeshObstacle(model);
        // The actor and his model are the same object here, so the components are linked right
        // away and no shell body is needed.
        AddActor(model, row, mapObjectData).LinkComponents(model);
        return model;
    }

    /// <summary>A figure for a screen; it is not registered.</summary>
    public SceneObject? CreatePreviewNPC(int npcID)
    {
        if (FindRow(npcID) is not { } row ||
            Resources.LoadFromPool<SceneObject>(PrefabFolder + row.PrefabFileName, PoolTypes.NPC) is var template && !template.Exists())
        {
            return null;
        }

        var model = template.Copy(UIManager.instance.Owner);
        model.Layer = Layers.IndexOf("Character");
        if (GameApp.IsPlayMode)
        {
            var npc = model.Add<NPCObject>();
            // Without map data the NPC keeps the field id 0.
            npc.InitData(row, null);
            npc.InitComponent_Preview(false);
        }
        return model;
    }

    /// <summary>The first one of a row of the NPC table.</summary>
    public NPCObject? GetNPCByIndex(int npcIndex)
    {
        foreach (var npc in m_npcObjDic.Values)
        {
            if (npc.m_npcData.Index == npcIndex)
                return npc;
        }
        return null;
    }

    /// <param name="npcID">The scene id × 10000 plus the map object id.</param>
    public NPCObject? GetNPC(uint npcID) => m_npcObjDic.Values.FirstOrDefault(npc => npc.m_fieldIDInServer == npcID);

    /// <summary>A shell has come into the player's view sphere.</summary>
    public void TriggerEnter(int instanceID)
    {
        // Nothing to do for a model that is already there, or for an id that is no shell.
        if (m_LoadedNPCInstances.ContainsKey(instanceID) || !m_Shells.TryGetValue(instanceID, out var npc))
            return;

        var isLoading = m_AsyncLoadRequests.ContainsKey(instanceID);
        // Entering, leaving and entering again during one load sets the flag to true, false and
        // true. Only the first entry starts a load, and its model is kept because the last value
        // counts.
        m_AsyncLoadRequests[instanceID] = true;
        if (!isLoading)
            CreateAsyncNPC(instanceID, npc);
    }

    public void TriggerExit(int instanceID)
    {
        // A running load is not cancelled, only marked as unwanted; OnModelLoaded then releases
        // the model when it arrives.
        if (m_AsyncLoadRequests.ContainsKey(instanceID))
            m_AsyncLoadRequests[instanceID] = false;
        else if (m_LoadedNPCInstances.Remove(instanceID, out var model))
            ReleaseModel(m_Shells[instanceID], model);
    }

    public void ClearNPCs()
    {
        foreach (var model in m_LoadedNPCInstances.Values)
            model.Destroy();
        m_LoadedNPCInstances.Clear();
        // A load still running finds no request when it ends, which reads as unwanted, so its
        // model is released and not attached to a scene that has been cleared.
        m_AsyncLoadRequests.Clear();
        m_Shells.Clear();
        m_npcObjDic.Clear();
        m_InteractableNpc.Clear();
        TargetNPC = null;
        // Only the reference is dropped. CreateNpcTargetObject has to be called again before a
        // target can be marked.
        m_NpcTargetingEffect = null;
    }

    protected override void WhenStarted()
    {
        ListenToQuests();
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect += OnReconnectSuccess;
    }

    protected override void EachFrame()
    {
        if (AllowNPCTalk)
            UpdateNpcTargetUI();
    }

    protected override void WhenDestroyed()
    {
        StopListeningToQuests();
        // Mirrors WhenStarted; a handler left behind would keep calling a destroyed manager.
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect -= OnReconnectSuccess;
    }

    private static NPCData? FindRow(int npcID)
    {
        var row = NPCDataTable.instance.GetItemFromPool(npcID);
        if (row is null)
            Debug.LogWarning($"There is no NPC {npcID}.");
        return row;
    }

    private NPCObject AddActor(SceneObject body, NPCData row, MapObjectData mapObjectData)
    {
        // The trigger decides when the player is in reach: 6 for a talker, the row's own distance
        // for the other kinds.
        var trigger = body.Add<SphereCollider>();
        (trigger.IsTrigger, trigger.Radius) = (true, row.NpcGrowable == NPCData.NPC_GROWABLE.Talkable ? NPC_TALK_RANGE : row.ButtonDistance);

        var npc = body.Add<NPCObject>();
        // The row has to be set first, because the quest and mark steps below work with it.
        npc.InitData(row, mapObjectData);
        npc.ShowNameTag = ShowNPCNameTag;
        npc.SetQuestGroupDataList(QuestGroupDataTable.instance.GetQuestGroupListByNpc(row.Index));
        // The key is the table index, so a second NPC of the same row replaces the first one here.
        m_npcObjDic[row.Index] = npc;
        UpdateNPCQuestMark(npc);
        return npc;
    }

    private void CreateAsyncNPC(int shellID, NPCObject npc) => Resources.LoadAsyncFromPoolClonedInstance<SceneObject>(
        PrefabFolder + npc.m_npcData.PrefabFileName, PoolTypes.NPC, LOAD_PRIORITY.CHARACTER, (_, model) => OnModelLoaded(shellID, npc, model!), true);

    private void OnModelLoaded(int shellID, NPCObject npc, ClonedInstance<SceneObject> model)
    {
        // Takes the request out in any case, so a later entry can start a new load. A missing
        // request leaves isWanted false.
        m_AsyncLoadRequests.Remove(shellID, out var isWanted);
        if (!isWanted || !npc.Exists())
        {
            ReleaseModel(npc, model);
            return;
        }

        m_LoadedNPCInstances[shellID] = model;
        model.Instance.SetParent(npc.Owner);
        // The model must be in place before LinkComponents, which puts the name tag above the
        // model's position.
        model.Instance.Position = npc.Owner.Position;
        AddNavMeshObstacle(model.Instance);
        npc.LinkComponents(model.Instance);
        npc.RemoveShellRigidBody();
    }

    private static void ReleaseModel(NPCObject npc, ClonedInstance<SceneObject> model)
    {
        // Hidden at once, since the deletion is only queued. The shell and its tag remain, so the
        // name has to be switched off separately.
        model.Instance.Active = false;
        Resources.EnqueueGameObjectToDelete(model);
        // The NPC may have been destroyed while his model was loading.
        if (npc.Exists() && npc.NPCNameTagObject.Exists())
            npc.NPCNameTagObject.SetActiveName(false);
    }

    private static void AddNavMeshObstacle(SceneObject model)
    {
        var obstacle = model.GetOrAddComponent<NavigationObstacle>();
        // The obstacle takes its shape from the model's collider, the capsule before the box. With
        // neither, the method leaves before carving is switched on.
        if (model.Get<CapsuleCollider>() is var capsule && capsule.Exists())
            (obstacle.Shape, obstacle.Center, obstacle.Radius, obstacle.Height) = (ObstacleShape.Capsule, capsule.Center, capsule.Radius, capsule.Height);
        else if (model.Get<BoxCollider>() is var box && box.Exists())
            (obstacle.Shape, obstacle.Center, obstacle.Size) = (ObstacleShape.Box, box.Center, box.Size);
        else
            return;

        (obstacle.Carves, obstacle.MoveThreshold, obstacle.TimeToStand) = (true, ObstacleMoveThreshold, ObstacleSecondsToStationary);
    }
}
