using System.Globalization;
using System.Numerics;
using Engine;
using static GameResourceManager;

// Monsters are built from their rows, and kept for a while after their removal to be used again.
public sealed partial class MonsterManager
{
    public const string PrefabFolder = "Mob/Prefab/";

    private const float MeshReach = 10;

    private static GameResourceManager Resources => GameResourceManager.instance;

    /// <summary>Null, with a warning, when the monster has no row or no model.</summary>
    /// <param name="isPreview">The monster is only shown: it has no AI and is not registered.</param>
    public MonsterObject? CreateMonster(int monsterIndex, MapObjectData? mapObjectData, bool isPreview)
    {
        var monster = CreateMonsterFromPool(monsterIndex);
        if (monster.Exists())
        {
            // It must not follow the orders of its last life, nor keep the stun of a connection that was lost then; and its
            // removal made it deaf to move locks.
            monster.SetActive(true);
            monster.LivingData.MoveLock.Clear();
            monster.LivingData.ActionLock.Clear();
            monster.Controllers.BController.Clear();
            monster.Controllers.NavigationController.Init();
            SetUpForField(monster, mapObjectData);
        }
        else
        {
            monster = Build(monsterIndex, mapObjectData, isPreview);
        }
        if (!monster.Exists())
            return null;

        if (monster.MonsterData.Record.LooksLikeHero && !monster.m_effectHelperGroup.Exists())
            monster.m_effectHelperGroup = monster.BaseObject!.GetBelow<EffectHelperGroup>();
        OnMonsterCreated.Do(monster);
        monster.SetActive(true);
        return monster;
    }

    public MonsterObject? CreateMonsterFromPool(int mosnterIndex) =>
        Resources.GetInstanceFromPool(PoolKey(mosnterIndex), InstancePoolTypes.Monster)?.Object as MonsterObject;

    /// <summary>Loads the model, so that the monster can be created without a hitch.</summary>
    public void ResourceLoadAsync(int id, ClonedInstance<SceneObject>.OnCompleteCallback callback)
    {
        if (!TryGetRow(id, out var row))
            return;

        // One that looks like a player is put together from a character's parts.
        if (row.LooksLikeHero)
            Resources.LoadAsyncFromPool<SceneObject>(CharacterPaths.Characters + row.PrefabFileName, PoolTypes.Character, LOAD_PRIORITY.CHARACTER, (path, _) => callback(path, null));
        else
            Resources.LoadAsyncFromPoolClonedInstance(PrefabFolder + row.PrefabFileName, PoolTypes.Monster, LOAD_PRIORITY.CHARACTER, callback, false);
    }

    /// <summary>A target for the skills that the encyclopaedia shows.</summary>
    public MonsterObject? CreateSkillPreviewMonster(int id, MapObjectData? livingObjectData)
    {
        if (!TryGetRow(id, out var row) ||
            Resources.LoadFromPoolClonedInstance<SceneObject>(PrefabFolder + row.PrefabFileName, PoolTypes.Monster) is not { Instance: var body })
        {
            return null;
        }

        body.Position = UtilCode.Object3D.SamplePosition(Vector3.Zero, out var onMesh, MeshReach) ? onMesh : Vector3.Zero;
        var monster = AddActor(body, row);
        monster.SetMapObjectData(livingObjectData);
        monster.InitComponent_SkillPreviewMonster();
        return monster;
    }

    /// <summary>Gives a boss the model and skills of a phase. Without the model it keeps the one that it has.</summary>
    public void ReplaceMonsterObject(MonsterObject monsterObject, MobPhaseEntryData phaseEntryData)
    {
        using var backup = new MonsterObjectBackup(monsterObject);
        var template = Resources.Load<SceneObject>(PrefabFolder + phaseEntryData.PrefabName);
        if (template.Exists())
            ReplaceModel(monsterObject, template);
        else
            Debug.LogWarning($"Phase {phaseEntryData.Phase} of {monsterObject.Name} has no model {phaseEntryData.PrefabName}.");

        monsterObject.Controllers.ActiveSkillController.ReplaceToPhaseSkill(phaseEntryData);
        monsterObject.Controllers.AnimationController.InitAnimation(false);
        monsterObject.SetAiState(AIStateTypes.Idle);
    }

    /// <param name="destroyTime">Seconds for which it is kept for reuse.</param>
    public void DestroyMonster(MonsterObject? monsterObject, float destroyTime)
    {
        if (!monsterObject.Exists())
            return;

        // Monsters without a place on the map all have index 0.
        if (GetMonsterByFieldObjectID(monsterObject.m_fieldMobIDInServer) == monsterObject)
            MonstersByFieldObjectID.Remove(monsterObject.m_fieldMobIDInServer);
        monsterObject.SetAiState(AIStateTypes.Idle);
        monsterObject.Clear();
        monsterObject.SetActive(false);
        monsterObject.m_fieldMobIDInServer = 0;

        if (FieldManager.instance.TraceObject == monsterObject.Owner)
        {
            FieldManager.instance.ClearTracing(false);
            if (CharacterManager.instance.Player is var player && player.Exists())
                player.Controllers.ReservationController?.ReleaseReservation();
        }
        monsterObject.RemoveFromActorManager();
        monsterObject.ResetActorID();
        ReturnToPool(monsterObject, destroyTime);
    }

    public void ReturnToPool(MonsterObject monsterObject, float destroyTime)
    {
        monsterObject.ClearReference();

        // A body that was assembled from a character's parts is not the pool's.
        if (Resources.TryGetClonedInstance(InstancePoolTypes.Monster, monsterObject.Owner.Id, out _))
            Resources.ReturnInstanceToPool(PoolKey(monsterObject.MonsterData.ID), monsterObject.Owner, InstancePoolTypes.Monster, destroyTime);
        else
            monsterObject.Owner.Destroy();
    }

    /// <summary>Takes back a monster's body that a bot has worn.</summary>
    public void DestroyMonsterAppearance(SceneObject body)
    {
        body.Active = false;
        Resources.ReturnInstanceToPool(body.Name, body, InstancePoolTypes.Monster, 0);
    }

    /// <summary>Gives up to <paramref name="count"/> spare monsters of an index to the next clean-up.</summary>
    public void DestroyFromPool(int key, int count)
    {
        using var scope = new ListPoolScope<MonsterObject>(out var spares);
        while (spares.Count < count && CreateMonsterFromPool(key) is var spare && spare.Exists())
            spares.Add(spare);
        foreach (var spare in spares)
            ReturnToPool(spare, 0);
    }

    private MonsterObject? Build(int monsterIndex, MapObjectData? mapObjectData, bool isPreview)
    {
        if (!TryGetRow(monsterIndex, out var row))
            return null;

        var body = LivingObjectAppearance.CreateBaseGameObject(row);
        if (!body.Exists())
        {
            Debug.LogWarning($"Monster {monsterIndex} has no model {row.PrefabFileName}.");
            return null;
        }

        if (mapObjectData is not null)
            body.Position = mapObjectData.Position;
        var monster = AddActor(body, row);
        if (Resources.TryGetClonedInstance(InstancePoolTypes.Monster, body.Id, out var clone))
            clone!.Object = monster;

        if (isPreview || (!GameApp.IsPlayMode && !GameAppPrePlay.IsPrePlay))
            SetUpForPreview(monster);
        else
            SetUpForField(monster, mapObjectData);

        if (SceneManager.instance.IsGenocideDungeonScene())
            UseSimplerMesh(monster);
        return monster;
    }

    private static MonsterObject AddActor(SceneObject body, MonsterDataRecordBlock.Handle row)
    {
        var monster = RoamingNPCObject.IsMobTypeRoamingNPC(row.Type) ? body.Add<RoamingNPCObject>() : body.Add<MonsterObject>();
        var data = new MonsterObjectData();
        data.SetTableData(row);
        monster.BaseObject = body.FindPath("Object");
        monster.InitData(data, true);
        return monster;
    }

    private static void SetUpForPreview(MonsterObject monster)
    {
        monster.InitComponent_Preview(false);
        if (GameApp.IsPlayMode)
            return;

        foreach (var animator in monster.Owner.GetAllBelow<Animator>())
            animator.Enabled = false;
    }

    private void SetUpForField(MonsterObject monster, MapObjectData? mapObjectData)
    {
        monster.SetMapObjectData(mapObjectData);
        monster.InitComponent_Monster();
        monster.InitEffectAdapter();
        if (mapObjectData is not null)
        {
            if (!GameAppPrePlay.IsPrePlay)
                monster.m_fieldMobIDInServer = MapObjectManager.FieldObjectIndexOf(mapObjectData);
            monster.Owner.Position = mapObjectData.Position;
            monster.Controllers.NavigationController.SetPosition(mapObjectData.Position);
        }
        MonstersByFieldObjectID[monster.m_fieldMobIDInServer] = monster;
    }

    /// <summary>Where monsters come by the hundred, even the nearest are drawn with their second mesh.</summary>
    private static void UseSimplerMesh(MonsterObject monster)
    {
        var (meshes, detail) = (monster.Owner.FindPath(MonsterObject.MeshPath), monster.Owner.Get<LodGroup>());
        if (meshes.Exists() && detail.Exists() && detail.Levels.Length > 0 && meshes.GetAllBelow<Visual>() is [_, var simpler, ..])
            detail.Levels[0].Visuals = [simpler];
    }

    private static void ReplaceModel(MonsterObject monster, SceneObject template)
    {
        monster.BaseObject!.DestroyNow();

        // A whole monster's template may stand for a phase; its collider and agent are not wanted a second time.
        var model = template.FindPath("Object");
        monster.BaseObject = (model.Exists() ? model : template).Copy(monster.Owner);
        monster.BaseObject.Name = "Object";
        try
        {
            monster.ReconnectComponent(false);
            monster.ResetEffectAdapter();
            monster.ReconnectEffectHelperGroup();
            monster.UpdateStateEffect();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    private static bool TryGetRow(int monsterIndex, out MonsterDataRecordBlock.Handle row)
    {
        row = MonsterDataTable.instance.GetItemFromPool(monsterIndex);
        if (row.IsNull)
            Debug.LogWarning($"There is no monster {monsterIndex}.");
        return row.IsNotNull;
    }

    private static string PoolKey(int monsterIndex) => monsterIndex.ToString(CultureInfo.InvariantCulture);

    /// <summary>Puts a monster back where it stood, whatever happened to its model meanwhile.</summary>
    private readonly struct MonsterObjectBackup(MonsterObject target) : IDisposable
    {
        private readonly Vector3 m_Position = target.Owner.Position;
        private readonly Vector3 m_Rotation = target.Owner.WorldAngles;

        public void Dispose()
        {
            if (UtilCode.Object3D.SamplePosition(m_Position, out var onMesh, MeshReach))
                target.Controllers.BController.API_Warp(onMesh, m_Rotation);
        }
    }
}
