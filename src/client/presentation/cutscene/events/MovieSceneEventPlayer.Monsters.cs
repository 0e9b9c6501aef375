/*
 * Carries out the events for monsters, zones and previews of distant zones. Monster events look
 * their target up by id at every call and do nothing if it is gone. What they change is noted in
 * lists, or in dictionaries keyed by monster id or zone index, from which the restore methods undo
 * it. A repeated state is two routines under one id, one that repeats and one that ends both.
 * Destroy stops the loops and resets speeds before it destroys the created monsters, and shows
 * hidden zones after that.
 */
using System.Collections;
using System.Numerics;
using Engine;
using StatusTypes = StatusData.StatusTypes;

// Monsters are named by their field object id: the id of the map object, or of MobCreate, + scene id × 10000.
public sealed partial class MovieSceneEventPlayer
{
    private const string MONSTER = "Monster", PREVIEW = "Preview";
    private const float PoolKeepSeconds = 30;
    private const float CreatedIdleMoveRange = 50;
    /// <summary>
    /// How far from the requested point MobMove searches for a point on the mesh.
    /// </summary>
    private const float MeshReach = 10;

    /// <summary>
    /// The key is the field object id. A list holds the repeating routine together with the timer
    /// that ends it, so both are stopped as one.
    /// </summary>
    private readonly Dictionary<uint, List<Routine>> stateLoopCoroutines = [];
    private readonly List<MonsterObject> createdMobList = [];
    /// <summary>
    /// A monster whose speed is changed twice stands here twice. That does no harm, as resetting
    /// writes a fixed 0.
    /// </summary>
    private readonly List<MonsterObject> statusModifiedMob = [];
    /// <summary>
    /// Holds zones that an event has hidden. Showing one again does not take it out; the cleanup
    /// then shows it once more.
    /// </summary>
    private readonly List<Zone> zones = [];
    private readonly Dictionary<int, List<MapObjectData>> previewMobDic = [];

    /// <summary>A raid that is over keeps its zones hidden.</summary>
    private static bool IsRaidOver =>
        SceneManager.instance.IsGuildDungeonScene() && FieldManager.instance.GuildDungeonController.FieldState == FIELD_STATE.PARTY_RAID_FINISH
        || SceneManager.instance.IsRaidTypeScene() && FieldManager.instance.PartyRaidController.FieldState == FIELD_STATE.PARTY_RAID_FINISH;

    [MovieSceneEventFuncType("Creates a monster that only this client knows; state is not used", MONSTER)]
    public void MobCreate(uint id, int monsterIndex, AIStateTypes state, Vector3 position, Vector3 rotation)
    {
        // The monster has no row in the map's data, so one is built here. By the rule above, id 7
        // in scene 12 is named 120007 by the other events, not 7.
        var place = new MapObjectData
        {
            MapObjectType = MapObjectData.DataType.Monster,
            Active = true,
            ID = (int)id,
            Position = position,
            Angle = rotation,
            IdleMoveRange = CreatedIdleMoveRange,
            isPreview = true,
        };
        if (MonsterManager.instance.CreateMonster(monsterIndex, place, isPreview: false) is var monster && !monster.Exists())
            return;

        // After a cut it is there, and does not fade in.
        if (monster.MonsterEffectAdapter is var looks && looks.Exists())
            Tweens.StopOn(looks, complete: true);
        (monster.Owner.WorldAngles, monster.Owner.Name) = (rotation, $"Mob{id}");
        // Recorded last, so that a creation that failed leaves nothing for MobDestroyAll.
        createdMobList.Add(monster);
    }

    [MovieSceneEventFuncType("Removes a monster", MONSTER)]
    public void MobDestroy(uint id)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        // The loop is stopped while the monster is still there, so the repeating routine cannot
        // set a state on it after its removal.
        StopMobStateLoop(id);
        // Without this MobDestroyAll could destroy the same monster a second time. For a monster
        // that MobCreate did not make, nothing is removed.
        createdMobList.Remove(monster);
        MonsterManager.instance.DestroyMonster(monster, PoolKeepSeconds);
    }

    [MovieSceneEventFuncType("Places a monster", MONSTER)]
    public void MobTransform(uint id, Vector3 position, Vector3 rotation)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        monster.Owner.Position = position;
        // The navigation controller is given the same point as the object, if the monster has one.
        monster.Controllers.NavigationController?.SetPosition(position);
        monster.Owner.WorldAngles = rotation;
    }

    [MovieSceneEventFuncType("Plays a motion file on a monster", MONSTER)]
    public void MobAnimation(uint id, string clipPath)
    {
        // The clip comes from the owner's pool and is not put in m_animationClipList, so
        // AnimationClipDestroyAll does not unload it.
        if (Monster(id) is var monster && monster.Exists() && m_owner.GetAnimationFromPool(clipPath) is var clip && clip.Exists())
            StartRoutine(CoMobAnimation(monster, clip));
    }

    [MovieSceneEventFuncType("Sets a monster's AI state", MONSTER)]
    public void MobState(uint id, AIStateTypes state)
    {
        // A running loop would soon overwrite the new state, so it is stopped first. When
        // CoEndStateLoop calls this, its own routine is among those stopped; the next line still
        // runs, because an iterator gives up control only at a yield.
        StopMobStateLoop(id);
        SetState(Monster(id), state);
    }

    [MovieSceneEventFuncType("Repeats an AI state, with a delay before each time", MONSTER)]
    public void MobStateLoop(uint id, AIStateTypes state, float delay, float length)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        AddMobStateLoop(id, StartRoutine(CoRepeatState(monster, state, delay)));
        // The length counts from the event itself, delays included. When it runs out, the state is
        // cut off even in the middle of a clip.
        AddMobStateLoop(id, StartRoutine(CoEndStateLoop(id, length)));
    }

    [MovieSceneEventFuncType("Sets a monster's speed to base speed + base speed × speedScale", MONSTER)]
    public void MobMoveSpeed(uint id, float speedScale)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        SetSpeedModifier(monster, speedScale);
        statusModifiedMob.Add(monster);
    }

    [MovieSceneEventFuncType("Sends a monster to a point", MONSTER)]
    public void MobMove(uint id, Vector3 pos)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        // If there is no mesh point within reach, the raw point is used as the goal.
        var goal = UtilCode.Object3D.SamplePosition(pos, out var onMesh, MeshReach) ? onMesh : pos;
        if (monster.Controllers.BController is MonsterController controller)
            controller.SetMoveToFromServer(monster.Owner.Position, goal, 0);
        monster.SetAiState(AIStateTypes.Idle);
    }

    [MovieSceneEventFuncType("Shows or hides a zone with its monsters", ETC)]
    public void ShowZone(int id, bool show)
    {
        // Pre-play is ruled out before ZoneManager is touched.
        if (!GameAppPrePlay.IsPrePlay && ZoneManager.instance.GetZone(id) is var zone && zone.Exists())
            Show(zone, show);
    }

    [MovieSceneEventFuncType("Shows or hides the zones around a point", ETC)]
    public void ShowZone_InDistance(Vector3 center, float distance, bool show) =>
        ZoneManager.instance.GetZoneInSphere(center, distance).ForEach(zone => Show(zone, show));

    [MovieSceneEventFuncType("Shows the monsters of a distant zone; with duration 0 until the end", PREVIEW)]
    public void PreviewMob_LoadZone(int zoneIndex, float duration)
    {
        // A null result leaves no entry, so there is nothing to unload for that zone.
        if (MapObjectManager.instance.LoadMapObjectForPreview(zoneIndex) is { } rows)
            previewMobDic[zoneIndex] = rows;
        // The timer starts even if nothing was loaded, which is harmless: UnloadPreview ignores a
        // zone without an entry. A negative duration counts like 0.
        if (duration > 0)
            Later(duration, () => UnloadPreview(zoneIndex));
    }

    [MovieSceneEventFuncType("Shows the monsters of the zones in view", PREVIEW)]
    public void PreviewMob_LoadZoneInCamera(float distance, float duration)
    {
        if (Camera.Main is var camera && camera.Exists())
            LoadPreviews(ZoneManager.instance.GetZoneInCamera(camera, distance), duration);
    }

    [MovieSceneEventFuncType("Shows the monsters of the zones around a point", PREVIEW)]
    public void PreviewMob_LoadZoneInDistance(Vector3 center, float distance, float duration) =>
        LoadPreviews(ZoneManager.instance.GetZoneInSphere(center, distance), duration);

    /// <summary>
    /// The keys are copied because UnloadPreview takes entries out of the dictionary during the
    /// walk.
    /// </summary>
    [MovieSceneEventFuncType("Ends all previews", PREVIEW)]
    public void PreviewMob_UnLoadAll() => previewMobDic.Keys.ToList().ForEach(UnloadPreview);

    public void AddMobStateLoop(uint id, Routine routine)
    {
        // Adds an empty list only for a new id, so a second routine joins the first instead of
        // replacing it.
        stateLoopCoroutines.TryAdd(id, []);
        stateLoopCoroutines[id].Add(routine);
    }

    [EventFunction]
    public void StopMobStateLoop(uint id)
    {
        // An id without a loop is ignored, so callers need not check. Only the routines end; the
        // monster keeps the state it has, and MobState is what sets another.
        if (stateLoopCoroutines.Remove(id, out var loops))
            loops.ForEach(StopRoutine);
    }

    [EventFunction]
    public void StopAllMobStateLoop() => stateLoopCoroutines.Keys.ToList().ForEach(StopMobStateLoop);

    [EventFunction]
    public void MobDestroyAll() => Drain(createdMobList, static monster => MonsterManager.instance.DestroyMonster(monster, PoolKeepSeconds));

    /// <summary>
    /// A share of 0 writes a modifier of 0, which leaves the base speed. Destroy runs this before
    /// MobDestroyAll, while created monsters still exist; Drain skips any that are gone.
    /// </summary>
    [EventFunction]
    public void RestoreAllMobStatus() => Drain(statusModifiedMob, static monster => SetSpeedModifier(monster, 0));

    [EventFunction]
    public void RestoreAllZone()
    {
        // Emptying the list first leaves the Drain below nothing to show.
        if (IsRaidOver)
            zones.Clear();
        Drain(zones, static zone => zone.Show(true));
    }

    private static void SetSpeedModifier(MonsterObject monster, float share)
    {
        var data = monster.MonsterData;
        // The modifier is an amount worked out from the base, so repeated calls do not add up.
        // With base 400, a share of 0.5 gives +200 and thus 600; a share of -1 gives -400 and thus
        // 0.
        data.StatusModify.SetValue(StatusTypes.MovingSpeed, data.StatusBase.GetValue(StatusTypes.MovingSpeed) * share);
        // The current values are worked out afresh, so that the new modifier counts.
        data.CalcStatusCurrent();
    }

    private static IEnumerator CoMobAnimation(MonsterObject monster, Motion clip)
    {
        // One frame lets a state change made just now begin its transition, which the next line
        // waits out.
        yield return null;
        yield return new WaitForTransition(monster.Controllers.AnimationController.Animator);
        // The monster may have been destroyed during the waits, so it is tested again.
        if (monster.Exists())
            PlayClip(monster, clip);
    }

    private static IEnumerator CoRepeatState(MonsterObject monster, AIStateTypes state, float delay)
    {
        var animation = monster.Controllers.AnimationController;
        // Tested once per round; within a round SetState makes its own test. With a delay of 1 and
        // a clip of 2 seconds, the state is set at about 1, 4 and 7 seconds, and Idle at about 3
        // and 6, plus the time for transitions.
        while (monster.Exists())
        {
            yield return Wait.Seconds(delay);
            SetState(monster, state);
            yield return null;
            yield return new WaitForTransition(animation.Animator);
            // The length is read only after the transition, since until then the earlier clip
            // could still be the current one.
            yield return Wait.Seconds(animation.GetCurrentClipLength());
            SetState(monster, AIStateTypes.Idle);
        }
    }

    private IEnumerator CoEndStateLoop(uint id, float length)
    {
        yield return Wait.Seconds(length);
        // Goes through MobState so that the repeating routine is stopped as well as the state set
        // to Idle.
        MobState(id, AIStateTypes.Idle);
    }

    private void Show(Zone zone, bool show)
    {
        zone.Show(show);
        if (!show)
            zones.Add(zone);
    }

    /// <summary>
    /// Zones get a timer of their own, so one can be unloaded early without touching the others.
    /// </summary>
    private void LoadPreviews(List<Zone> found, float duration) => found.ForEach(zone => PreviewMob_LoadZone(zone.CurZoneData.ID, duration));

    private void UnloadPreview(int zoneIndex)
    {
        // Removing the entry makes a second call do nothing, as when a timer runs out after
        // PreviewMob_UnLoadAll.
        if (previewMobDic.Remove(zoneIndex, out var rows))
            MapObjectManager.instance.UnloadMapObjectForPreview(rows);
    }
}
