/*
 * Creates, registers and recycles the harvests of a map and drives the per-frame work of the other
 * parts of this class. CreateHarvest takes a body from m_pools or copies the prefab, fills it and
 * registers it; DestroyHarvest undoes this and puts the body back. While a battle scene runs,
 * EachFrame updates name tags, then the target, then the gathering. Quest events refresh the
 * wanted kinds or cancel a gathering.
 */
using Engine;

/// <summary>What can be gathered on the map. Only what an accepted quest asks for gets a name tag and the sampling button.</summary>
public sealed partial class HarvestManager : SingletonBehaviour<HarvestManager>
{
    private const string PrefabFolder = "Harvest/Prefabs/";

    /// <summary>
    /// Holds the same harvests as HarvestsByFieldObjectID, for walking through them; add to and
    /// remove from both together.
    /// </summary>
    private readonly List<HarvestObject> m_harvests = [];
    private readonly ObjectShelves m_pools = new();

    public Dictionary<uint, HarvestObject> HarvestsByFieldObjectID { get; } = [];

    public HarvestObject? GetHarvestByFieldObjectID(uint id) => HarvestsByFieldObjectID.GetValueOrDefault(id);

    /// <summary>Null, with a warning, when it has no row or no template.</summary>
    public HarvestObject? CreateHarvest(int harvestID, MapObjectData mapObjectData)
    {
        // Asking twice for the same map object gives the harvest that is already there. An entry
        // whose object no longer exists is passed over and replaced below.
        if (GetHarvestByFieldObjectID(HarvestObject.GetFieldIDInServer(mapObjectData.ID)) is var present && present.Exists())
            return present;
        if (HarvestDataTable.instance.GetItemFromPool(harvestID) is not { } row || CreateRawHarvest(row) is var body && !body.Exists())
        {
            Debug.LogWarning($"Harvest {harvestID} has no row or no template.");
            return null;
        }

        // A body from the pool already has the component, a fresh copy may not.
        var harvest = body.GetOrAddComponent<HarvestObject>();
        // Sets FieldIDInServer, which is the dictionary key below, so it must run before the
        // harvest is registered.
        harvest.InitData(row, mapObjectData);
        harvest.InitComponent_Harvest();
        HarvestsByFieldObjectID[harvest.FieldIDInServer] = harvest;
        m_harvests.Add(harvest);
        return harvest;
    }

    public void DestroyHarvest(HarvestObject? harvest)
    {
        if (!harvest.Exists())
            return;

        harvest.Clear();
        // Must come before FieldIDInServer is set to 0, or the entry would not be found.
        HarvestsByFieldObjectID.Remove(harvest.FieldIDInServer);
        TakeNameTagFrom(harvest);
        m_harvests.Remove(harvest);
        RemoveGatherableObject(harvest);
        (harvest.EnteredPlayer, harvest.FieldIDInServer) = (false, 0);
        harvest.RemoveFromActorManager();
        harvest.ResetActorID();
        // Stored under the name that CreateRawHarvest asks for, so a spare body serves any row
        // with the same prefab.
        m_pools.Put(harvest.CurHarvestData.PrefabFileName, harvest.Owner, Owner);
    }

    /// <summary>
    /// For an id without a row nothing is loaded and the callback is not called.
    /// </summary>
    public void ResourceLoadAsync(int id, ClonedInstance<SceneObject>.OnCompleteCallback callback)
    {
        if (HarvestDataTable.instance.GetItemFromPool(id) is { } row)
        {
            GameResourceManager.instance.LoadAsyncFromPoolClonedInstance(
                PrefabFolder + row.PrefabFileName, GameResourceManager.PoolTypes.Harvest, LOAD_PRIORITY.CHARACTER, callback, false);
        }
    }

    public void OnLevelWasLoaded_FromSceneManager()
    {
        m_pools.DestroyAll();
        OnUpdateQuestTargetHarvest(null);
    }

    /// <summary>
    /// Forgets the harvests, the spare tags and any running gathering without a warning or a
    /// packet; the pooled bodies are left to OnLevelWasLoaded_FromSceneManager.
    /// </summary>
    public void Clear()
    {
        HarvestsByFieldObjectID.Clear();
        m_harvests.Clear();
        m_nearHarvests.Clear();
        m_nameTagPool.Clear();
        (TargetHarvest, m_gatherTarget, IsGathering) = (null, null, false);
    }

    protected override void WhenStarted()
    {
        var quests = QuestManager.instance;
        quests.OnUserTargetQuestChanged.Add(OnUserTargetQuestChanged);

        // Raised whenever a step comes or goes, also with the full state after a reconnect.
        quests.OnActiveQuestChanged.Add(() => OnUpdateQuestTargetHarvest(null));
    }

    protected override void EachFrame()
    {
        // Outside a battle scene a gathering does not advance either.
        if (SceneManager.instance is var scenes && (!scenes.Exists() || !scenes.IsBattleScene()))
            return;

        UpdateHarvestNameTag();
        UpdateHarvestTargetUI();
        UpdateGather();
    }

    private SceneObject? CreateRawHarvest(HarvestData row)
    {
        if (m_pools.Take(row.PrefabFileName) is var spare && spare.Exists())
            return spare;
        // The loaded template itself is never handed out, just a copy of it.
        return GameResourceManager.instance.Load<SceneObject>(PrefabFolder + row.PrefabFileName) is var template && template.Exists() ? template.Copy() : null;
    }
}
