/*
 * Registers the vehicles on the map by field id, recycles their bodies, and sends the player's
 * requests to get in or out. CreateControllableObject takes a body from the pool or copies a
 * prefab, fills it and registers it; DestroyControllableObject unregisters it and shelves the body
 * under its prefab name. Boarding and leaving act on PlayerControllableObject, which must be set
 * beforehand, and go through Expect, which checks its state before a packet is sent. Register and
 * pool are emptied separately, by Clear and by OnLevelWasLoaded_FromSceneManager.
 */
using Engine;

/// <summary>What can be boarded on the map, and the player's requests to board and to leave.</summary>
public sealed class ControllableObjectManager : SingletonBehaviour<ControllableObjectManager>
{
    private const string PrefabFolder = "Trans_Controller/Prefab/";

    private readonly Dictionary<uint, ControllableObject> m_ControllableFieldObjectID = [];
    private readonly ObjectShelves m_ObjectPool = new();

    public XAction<ControllableObject> OnControllableObjectCreated { get; } = new();

    /// <summary>What the local player may board, is boarding or drives.</summary>
    public ControllableObject? PlayerControllableObject { get; set; }

    public Dictionary<uint, ControllableObject>.ValueCollection ControllableObjects => m_ControllableFieldObjectID.Values;

    public ControllableObject? GetControllableObjectByFieldObjectID(uint fieldId) => m_ControllableFieldObjectID.GetValueOrDefault(fieldId);

    public ControllableObject? CreateControllableObject(int index, MapObjectData mapObjData)
    {
        var fieldId = MapObjectManager.FieldObjectIndexOf(mapObjData);
        // Asking twice for the same field object gives the same vehicle; an entry whose object no
        // longer exists is replaced further down.
        if (GetControllableObjectByFieldObjectID(fieldId) is var present && present.Exists())
            return present;
        // The body is only made once the row is found. Callers get null when either is missing.
        if (ControllableObjectDataTable.instance.GetItemFromPool(index) is not { } row || CreateBody(row) is var body && !body.Exists())
            return null;

        // Its navigation agent looks for the mesh where it stands.
        (body.Name, body.Position) = (row.Name, mapObjData.Position);
        // A body from the pool still carries the component from its last use, a fresh copy may
        // not.
        var vehicle = body.GetOrAddComponent<ControllableObject>();
        vehicle.BaseObject = body.FindPath("Object");
        vehicle.CtrllableObjData.SetTableData(row);
        vehicle.SetMapObjectData(mapObjData);
        vehicle.InitData(vehicle.CtrllableObjData, true);
        vehicle.InitControllersControllableObject();
        // Stores the id in the vehicle and uses it as the key in one step, so that the two agree
        // on removal. It comes before the event, so listeners can already look the vehicle up.
        m_ControllableFieldObjectID[vehicle.FieldIDInServer = fieldId] = vehicle;
        OnControllableObjectCreated.DoEach(vehicle);
        body.Active = true;
        return vehicle;
    }

    public void DestroyControllableObject(SceneObject obj)
    {
        // An object that is no vehicle was never registered or pooled here, so it is simply
        // destroyed.
        if (obj.Get<ControllableObject>() is var vehicle && !vehicle.Exists())
        {
            obj.Destroy();
            return;
        }

        // Must come before FieldIDInServer is set to 0 below, or the wrong key would be removed
        // and the old entry would stay.
        m_ControllableFieldObjectID.Remove(vehicle.FieldIDInServer);
        vehicle.SetAiState(AIStateTypes.Idle);
        vehicle.Clear();
        vehicle.FieldIDInServer = 0;
        vehicle.RemoveFromActorManager();
        vehicle.ResetActorID();
        m_ObjectPool.Put(vehicle.LivingData.PrefabFileName, obj, Owner);
    }

    public void ResourceLoadAsync(int id, ClonedInstance<SceneObject>.OnCompleteCallback callback)
    {
        // An unknown id starts no load, and the callback is then not called.
        if (ControllableObjectDataTable.instance.GetItemFromPool(id) is { } row)
        {
            GameResourceManager.instance.LoadAsyncFromPoolClonedInstance(
                PrefabFolder + row.PrefabFileName, GameResourceManager.PoolTypes.ControllableObj, LOAD_PRIORITY.CHARACTER, callback, false);
        }
    }

    public bool ControllableObjEmbarkStart()
    {
        // After this check PlayerControllableObject is known to exist, which the ! below rely on.
        // True means only that the request was sent; the server still has to answer it.
        if (!Expect(ControllableObjState.NOT_IN_CONTROL))
            return false;

        ((PlayerController)CharacterManager.instance.Player!.Controllers.BController).StopNavigation();
        PacketFlow.Send_CS_ControllableObjEmbarkStart(PlayerControllableObject!.ActorID);
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.ControllableObjectModeCoolTimeProgress.StartCoolTimeProgress(PlayerControllableObject.CtrllableObjData.Record.ControCastingSec, null);
        return true;
    }

    public bool ControllableObjectDisembark()
    {
        if (!Expect(ControllableObjState.IN_CONTROL))
            return false;

        PacketFlow.Send_CS_ControllableObjDisembark();
        return true;
    }

    /// <summary>Whom the server puts elsewhere boards nothing any more, and does not wait until what he drives has broken down.</summary>
    public void LetOut(CharacterObject driver)
    {
        driver.LivingData.MoveLock.Unlock(MoveLockType.Interaction);
        // PlayerToExtricate must not add a vehicle to the register, since adding to a dictionary
        // while it is enumerated throws.
        foreach (var vehicle in ControllableObjects)
        {
            if (vehicle.Player == driver)
                vehicle.PlayerToExtricate();
        }
    }

    public void OnLevelWasLoaded_FromSceneManager() => m_ObjectPool.DestroyAll();

    public void Clear()
    {
        // Only forgets the vehicles; their objects are neither destroyed nor pooled here.
        m_ControllableFieldObjectID.Clear();
        PlayerControllableObject = null;
    }

    /// <summary>Tells the player when his object is not in that state.</summary>
    private bool Expect(ControllableObjState state)
    {
        if (PlayerControllableObject.Exists() && PlayerControllableObject.State == state)
            return true;

        UIManager.instance.uiAlertWindow.ShowAlert(TextDataTable.instance.GetText(TextEnum.ControllableObjectManager_17006001), 1);
        return false;
    }

    private SceneObject? CreateBody(ControllableObjectDataRecord row)
    {
        // A spare body is preferred over loading. A loaded prefab is copied, so that changes to
        // the vehicle never reach the shared template.
        if (m_ObjectPool.Take(row.PrefabFileName) is var spare && spare.Exists())
            return spare;
        return GameResourceManager.instance.Load<SceneObject>(PrefabFolder + row.PrefabFileName) is var template && template.Exists() ? template.Copy() : null;
    }
}
