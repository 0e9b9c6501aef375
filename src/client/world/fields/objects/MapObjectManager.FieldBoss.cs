/*
 * Decides whether a field boss may be placed and keeps track of the one that matters to the
 * player. MayFieldBossAppear stores the row of a boss it turns away, and AddFieldBossMapObject
 * later fetches that row by monster index and creates the boss. SetFieldBoss moves the state
 * listener from the old boss to the new one, so subscribers of FieldBossStateChanged need not
 * follow the change.
 */
using Engine;

// A field boss is placed only during its opening; until then its row waits here.
public sealed partial class MapObjectManager
{
    /// <summary>By monster index.</summary>
    private readonly Dictionary<int, MapObjectData> m_FieldBossMapObjects = [];

    /// <summary>With the tracked boss, the state that it entered and the state that it left.</summary>
    public XAction<LivingObject, AIStateTypes, AIStateTypes> FieldBossStateChanged { get; } = new();

    public static void NotifyFieldBossRefreshed(MonsterObject? monster)
    {
        var field = FieldManager.instance;
        // The boss already tracked is passed over; another must be hostile, unless the scene is a
        // guild hall.
        if (monster.Exists() && monster != field.FieldBoss
            && (field.IsHostileFieldBoss(monster) || ConflictManager.IsHostileConflictBoss(monster) || SceneManager.instance.IsGuildHallScene()))
            instance.SetFieldBoss(monster);
    }

    public void SaveFieldBossMapObject(MapObjectData? mapObjectData)
    {
        // A boss may be turned away repeatedly; the first row stored for its index stays.
        if (mapObjectData is not null)
            m_FieldBossMapObjects.TryAdd(mapObjectData.ObjectID, mapObjectData);
    }

    public void AddFieldBossMapObject(int fieldBossID)
    {
        // The row remains stored after use, so the boss can be placed again once its object is
        // gone, but not while it stands.
        if (m_FieldBossMapObjects.TryGetValue(fieldBossID, out var row) && !row.MapObject.Exists()
            && AddMapObject(row, fromActorSpawn: false)?.MapObject is var boss && boss.Exists())
        {
            MapEventManager.instance.LoadMonsterMapEvent(boss.Get<MonsterObject>());
        }
    }

    public void SetFieldBoss(MonsterObject? monster)
    {
        // Read before it is overwritten, since the old boss must lose its listener or its changes
        // would still be reported. Null as the new boss just ends the tracking.
        var previous = FieldManager.instance.FieldBoss;
        FieldManager.instance.FieldBoss = monster;
        if (previous.Exists())
            previous.Controllers.BController.AIStateChanged.Remove(OnFieldBossStateChanged);
        if (monster.Exists())
            monster.Controllers.BController.AIStateChanged.Add(OnFieldBossStateChanged);
    }

    private bool OnFieldBossStateChanged(LivingObject sender, AIStateTypes startState, AIStateTypes endState)
    {
        FieldBossStateChanged.Do(sender, startState, endState);
        return true;
    }

    /// <summary>
    /// Outside field scenes no opening is needed, and only a guild hall insists on fromActorSpawn.
    /// In a field the boss must belong to the current opening of this very field, or be a conflict
    /// boss with fromActorSpawn. A refusal in a field also stores the row.
    /// </summary>
    private bool MayFieldBossAppear(MapObjectData row, bool fromActorSpawn)
    {
        var scenes = SceneManager.instance;
        if (!scenes.IsFieldScene())
            return fromActorSpawn || !scenes.IsGuildHallScene();

        if (FieldManager.instance.CurrentFieldBossOpen is { IsOpen: true } opening &&
            opening.FieldID == scenes.GetLoadSceneID() && opening.IsValidFieldBossIndex(row.ObjectID))
        {
            return true;
        }
        if (fromActorSpawn && ConflictManager.IsConflictBoss(row.ObjectID))
            return true;

        SaveFieldBossMapObject(row);
        return false;
    }

    private void TrackNewFieldBoss(MonsterObject? boss)
    {
        var scenes = SceneManager.instance;
        if (!FieldManager.instance.IsPlayerStayInFieldBossOpenScene && (scenes.IsRaidTypeScene() || scenes.IsBattleFieldScene()))
            SetFieldBoss(boss);
    }
}
