/*
 * Gathers and preloads what a cut-scene's events will use. CollectPreloadObjects turns the event
 * rows into a LoadRequest and notes the cut-scene's length; CoPreLoadMoveSceneResource then works
 * the request off over several frames and fills the pools, from which MovieSceneManager serves
 * prefabs and animations by path. Monsters go to the game's shared pool instead, so only their
 * number is kept here. The two steps must run in this order, for the first supplies the time that
 * the monsters are kept. Clear gives back what was loaded and makes the object ready for another
 * load.
 */
using System.Collections;
using System.Globalization;
using Brask;
using Engine;
using static GameResourceManager;

/// <summary>The assets of one cut-scene, loaded ahead so that no event waits for a load.</summary>
public sealed class MovieSceneResouce
{
    public enum LoadStates
    {
        Ready = 0,
        Loading = 1,
        Loaded = 2,
    }

    /// <summary>What a list of events needs.</summary>
    public sealed class LoadRequest
    {
        public Dictionary<int, int> PreloadMonsterAmount { get; } = [];

        /// <summary>The states that monsters of an index are put into; their skills' effects are loaded.</summary>
        public Dictionary<int, HashSet<AIStateTypes>> PreloadAnimationTriggerData { get; } = [];
        public Dictionary<string, int> PreloadPrefabAmount { get; } = [];
        public HashSet<string> PreloadAnimations { get; } = [];

        /// <summary>
        /// Counts distinct entries, not instances: two rows for one prefab and one for a clip give
        /// 2. The trigger data is left out, as its monsters are in PreloadMonsterAmount already.
        /// </summary>
        public int Count => PreloadPrefabAmount.Count + PreloadMonsterAmount.Count + PreloadAnimations.Count;
    }

    private const int FirstPreloadID = 9000;
    private const float ExtraKeepSeconds = 10;

    private float movieSceneTime;

    public LoadStates LoadState { get; set; }
    public bool LoadCompleted => LoadState == LoadStates.Loaded;

    /// <summary>It outlives the cut-scene's end; its owner clears it.</summary>
    public bool DontRelease { get; set; }

    /// <summary>How many monsters of each index it has put into the game's monster pool.</summary>
    public Dictionary<int, int> MonsterPool { get; } = [];
    public Dictionary<string, PrefabPool<CutsceneActor>> PrefabPool { get; } = [];
    /// <summary>
    /// A null value is a load that answered without a Motion; it still counts as answered for the
    /// wait in CoPreLoadMoveSceneResource.
    /// </summary>
    public Dictionary<string, Motion?> AnimationPool { get; } = [];

    private static GameResourceManager Resources => GameResourceManager.instance;

    /// <returns>Whether there is anything to load.</returns>
    public bool CollectPreloadObjects(List<MovieSceneEventData> events, out LoadRequest request)
    {
        // The first row stands for all: its group gives the length, or 0 when that cut-scene is
        // not in the table. An empty list keeps the earlier value.
        if (events is [var first, ..])
            movieSceneTime = MovieSceneDataTable.instance.GetMovieSceneFromPool(first.GroupIndex)?.Time ?? 0;

        request = new();
        var monstersByID = new Dictionary<int, int>();
        foreach (var row in events)
            CollectAssets(row, request, monstersByID);
        // A second pass, since a state row may stand before the MobCreate row of its monster,
        // whose id the first pass has to learn.
        foreach (var row in events.Where(static row => row.FuncName is nameof(MovieSceneEventPlayer.MobState) or nameof(MovieSceneEventPlayer.MobStateLoop)))
        {
            // The row's id is reduced to its remainder within IdsPerScene; a state for a monster
            // that no row creates is skipped.
            if (!monstersByID.TryGetValue(Argument<int>(row, "id") % MapObjectManager.IdsPerScene, out var monster))
                continue;

            request.PreloadAnimationTriggerData.TryAdd(monster, []);
            request.PreloadAnimationTriggerData[monster].Add(Argument<AIStateTypes>(row, "state"));
        }
        return request.Count > 0;
    }

    /// <summary>The skill that a monster uses in a state; 0 for none.</summary>
    public static int PreloadTriggerResources(MonsterDataRecordBlock.Handle record, AIStateTypes state) => state switch
    {
        AIStateTypes.Attack => record.Attack01,
        AIStateTypes.Attack2 => record.Attack02,
        AIStateTypes.Attack3 => record.Attack03,
        AIStateTypes.Attack4 => record.Attack04,
        AIStateTypes.Skill01 => record.Skill01,
        AIStateTypes.Skill02 => record.Skill02,
        AIStateTypes.Skill03 => record.Skill03,
        AIStateTypes.Skill04 => record.Skill04,
        AIStateTypes.Skill05 => record.Skill05,
        AIStateTypes.Skill06 => record.Skill06,
        AIStateTypes.Skill07 => record.Skill07,
        AIStateTypes.Skill08 => record.Skill08,
        AIStateTypes.Skill09 => record.Skill09,
        AIStateTypes.Skill10 => record.Skill10,
        AIStateTypes.SpecialSkill01 or AIStateTypes.Specialize01 => record.SpecialSkill1,
        AIStateTypes.SpecialSkill02 or AIStateTypes.Specialize02 => record.SpecialSkill2,
        AIStateTypes.IntroSkill => record.IntroSkill,
        _ => 0,
    };

    /// <summary>Spreads the work over frames: one monster or one pool in each.</summary>
    public IEnumerator CoPreLoadMoveSceneResource(LoadRequest request)
    {
        // Set before the first yield, so that Clear also gives back what a load that was broken
        // off has made.
        LoadState = LoadStates.Loading;
        ForgetPools();
        PreloadSkillEffects(request);
        foreach (var (monsterIndex, amount) in request.PreloadMonsterAmount)
            yield return CoPreloadMonsters(monsterIndex, amount);
        foreach (var (path, amount) in request.PreloadPrefabAmount)
        {
            PreloadObjects(path, amount);
            yield return null;
        }

        foreach (var path in request.PreloadAnimations)
            Resources.LoadAsync<Motion>(path, LOAD_PRIORITY.IMMEDIATELY, (_, clip) => AnimationPool[path] = clip as Motion);
        // Each path gets one entry, so equal counts mean that all have answered. When files are
        // missing the wait ends anyway and the state becomes Loaded; their paths then have no
        // entry.
        yield return CoWaitForLoads(() => AnimationPool.Count == request.PreloadAnimations.Count);
        LoadState = LoadStates.Loaded;
    }

    public void Clear()
    {
        if (LoadState == LoadStates.Ready)
            return;

        // MonsterPool counts only what this resource added, so as many monsters as were spare
        // before are left in the pool.
        foreach (var (monsterIndex, count) in MonsterPool)
            MonsterManager.instance.DestroyFromPool(monsterIndex, count);
        foreach (var pool in PrefabPool.Values)
            pool.RemoveAll();
        ForgetPools();
        LoadState = LoadStates.Ready;
    }

    private static T Argument<T>(MovieSceneEventData row, string name) =>
        (T)AnimationEventController_FunctionPlayer.ValueOf(typeof(T), name, row.Parameters)!;

    private static void CollectAssets(MovieSceneEventData row, LoadRequest request, Dictionary<int, int> monstersByID)
    {
        // The table's function names are matched with the player's method names, so renaming a
        // method there changes which rows are preloaded here.
        switch (row.FuncName)
        {
            case nameof(MovieSceneEventPlayer.MobCreate):
                var monster = Argument<int>(row, "monsterIndex");
                if (MonsterDataTable.instance.GetItemFromPool(monster).IsNull)
                    break;

                // The first row with an id names its monster, while the amount counts every row:
                // two rows with id 5 and monster 70 give one id and an amount of 2.
                monstersByID.TryAdd(Argument<int>(row, "id"), monster);
                request.PreloadMonsterAmount[monster] = request.PreloadMonsterAmount.GetValueOrDefault(monster) + 1;
                break;
            case nameof(MovieSceneEventPlayer.CreatePrefab) or nameof(MovieSceneEventPlayer.CreateAndAttachPrefab):
                var path = Argument<string>(row, "path");
                request.PreloadPrefabAmount[path] = request.PreloadPrefabAmount.GetValueOrDefault(path) + 1;
                break;
            case nameof(MovieSceneEventPlayer.CamAnimation):
                request.PreloadAnimations.Add(Argument<string>(row, "path"));
                break;
            case nameof(MovieSceneEventPlayer.MobAnimation):
                request.PreloadAnimations.Add(Argument<string>(row, "clipPath"));
                break;
        }
    }

    /// <summary>
    /// No later step waits for these effects in particular, so Loaded says nothing about them.
    /// </summary>
    private static void PreloadSkillEffects(LoadRequest request)
    {
        var effects = EffectManager.instance;
        foreach (var (monsterIndex, states) in request.PreloadAnimationTriggerData)
        {
            var record = MonsterDataTable.instance.GetItemFromPool(monsterIndex);
            foreach (var state in states)
                effects.PreLoadCharacterSkillEffect(SkillDataTable.instance.GetSkill(PreloadTriggerResources(record, state)), effects.Owner, LOAD_PRIORITY.IMMEDIATELY);
        }
    }

    /// <summary>A missing file never calls back, so the wait also ends when nothing is being loaded any more.</summary>
    private static IEnumerator CoWaitForLoads(Func<bool> isDone)
    {
        while (!isDone() && Resources.IsAsyncLoadRunning)
            yield return null;
    }

    private IEnumerator CoPreloadMonsters(int monsterIndex, int amount)
    {
        var spares = Resources.GetInstanceCountFromPool(monsterIndex.ToString(CultureInfo.InvariantCulture), InstancePoolTypes.Monster);
        // With enough spares nothing is made and MonsterPool gets no entry, so Clear takes none of
        // them away.
        if (spares >= amount)
            yield break;

        var (monsters, isLoaded) = (MonsterManager.instance, false);
        var path = MonsterManager.PrefabFolder + MonsterDataTable.instance.GetItemFromPool(monsterIndex).PrefabFileName;
        Resources.LoadAsyncFromPool<SceneObject>(path, PoolTypes.Monster, LOAD_PRIORITY.IMMEDIATELY, (_, _) => isLoaded = true);
        yield return CoWaitForLoads(() => isLoaded);

        var made = new List<MonsterObject?>();
        try
        {
            // The first ones are the spares, which are thus kept as long as the others.
            while (made.Count < amount)
            {
                // Ids run from 9000 up, one for each monster: 9000 to 9004 for an amount of 5.
                var place = new MapObjectData { MapObjectType = MapObjectData.DataType.Monster, ID = FirstPreloadID + made.Count };
                made.Add(monsters.CreateMonster(monsterIndex, place, isPreview: false));
                yield return null;
            }
        }
        finally
        {
            // Also when the cut-scene is skipped meanwhile: none may stay on the field.
            made.ForEach(monster => monsters.DestroyMonster(monster, movieSceneTime + ExtraKeepSeconds));
            // With 5 wanted and 2 spare, the list reaches 5 and 3 are counted as added. Broken off
            // after 1, the difference is -1, which Math.Max turns into 0.
            MonsterPool[monsterIndex] = Math.Max(0, made.Count - spares);
        }
    }

    private void PreloadObjects(string path, int amount)
    {
        var template = Resources.Load<SceneObject>(path);
        // A missing prefab gets no pool, and GetObjectFromPool then gives null for its path.
        if (!template.Exists())
            return;

        var pool = PrefabPool[path] = new(template.GetOrAddComponent<CutsceneActor>(), lifeTime: -1);
        var instances = new List<CutsceneActor>();
        // Takes the instances out and returns them at once, so that they exist before the first
        // event asks for one.
        pool.Reserve(instances, amount, MovieSceneManager.instance.Owner);
        pool.Return(instances);
    }

    /// <summary>
    /// Only empties the dictionaries and destroys nothing: Clear has to remove the pooled objects
    /// first, while the counts are still known.
    /// </summary>
    private void ForgetPools()
    {
        MonsterPool.Clear();
        PrefabPool.Clear();
        AnimationPool.Clear();
    }
}
