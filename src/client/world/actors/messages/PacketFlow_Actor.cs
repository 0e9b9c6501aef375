/*
 * Keeps the actors of a field in step with the server as they spawn, are listed and leave. Spawns
 * and lists both go through RefreshLivingObject; a spawn then runs the entry steps of its kind,
 * while a listed actor goes to UpdateActor, which changes just what differs. Pages of a list
 * gather ids in m_listedActorIds, and the last page drops whatever the server did not name.
 * TryGetActor, TryGetController, IsAIState and AreFinite serve the message handlers of the whole
 * class.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>What the server tells of the actors of a field. A message about an actor that is not known here is ignored.</summary>
public static partial class PacketFlow_Actor
{
    /// <summary>The actor ids on the pages received since the last first page.</summary>
    private static readonly HashSet<uint> m_listedActorIds = [];

    /// <summary>From this radius on the player is not left standing in a monster.</summary>
    private const float LargeBody = 1;

    public static void SC_ActorSpawned(SC_ActorSpawn notice)
    {
        var info = notice.actorInfo;
        if (!RefreshLivingObject(info, out var actor))
            return;

        actor.Owner.Active = true;
        RebuildStates(info, actor);
        // Monsters take their own path whatever their health; for the others, zero health means
        // that they enter dead.
        if (actor is MonsterObject monster)
            SpawnMonster(monster);
        else if (info.currHp != 0)
            SpawnOther(info, actor);
        else
            actor.SetAiState(AIStateTypes.Die);

        var position = info.pos.ToVector3();
        var controller = actor.Controllers.BController;
        // Comes after the spawn steps, because a respawn may move the actor to its spawn point.
        // The position of the record has to win.
        controller.Deploy(position);
        ClearOfPlayer(actor);
        // An actor that spawns anew must not remain the target that it was before.
        DropTarget(actor);

        if (SceneManager.instance.IsArenaScene() && !ColosseumManager.instance.IsPlaying &&
            MapObjectManager.instance.GetNearestPartySpawnPosData(position) is { } spawnPoint)
        {
            // Until the match is being played, arena fighters take the angle of the nearest party
            // spawn point but keep their own position.
            controller.API_SetPosition(position, spawnPoint.Angle);
        }
    }

    public static void SC_ActorList(SC_ActorList page)
    {
        // The array may be longer than its content, so infoCount sets the limit; a count beyond
        // the array throws.
        var listed = page.actorInfo.AsSpan(0, page.infoCount);
        RefreshAndUpdate(listed);

        // Clearing on the first page discards ids left by a list that never reached its last page.
        // If page 0 brings 7 and 9 and the last page 12, the set is 7, 9 and 12, and a living
        // monster with id 8 is dropped. Ids are noted even when their record could not be loaded.
        if (page.pageSeq == 0)
            m_listedActorIds.Clear();
        foreach (var info in listed)
            m_listedActorIds.Add(info.actorId);
        if (!page.isLast)
            return;

        DropUnlistedActors();
        m_listedActorIds.Clear();
    }

    /// <summary>
    /// Has no pages and drops nobody: actors missing from this list stay as they are.
    /// </summary>
    public static void SC_ActorListStatic(SC_ActorListStatic list) => RefreshAndUpdate(list.staticActorInfo.AsSpan(0, list.infoCount));

    public static void SC_ActorRemove(SC_ActorRemove notice) => RemoveActor(notice.actorId);

    /// <summary>Monsters, gathering points and boardable objects belong to the map: they stay in their managers, and may come back.</summary>
    public static void RemoveActor(uint actorID)
    {
        if (!TryGetActor(actorID, out LivingObject? actor))
            return;

        DropTarget(actor);

        // A resident is made anew when he begins to hunt: he has seen who comes for him.
        if (actor is CharacterObject killer && FieldManager.instance.TraceObject == actor.Owner && FieldManager.instance.IsPursuing)
            UI_Revenge.FollowRevengeTargetOnArrival(killer.CharacterData.CharacterNumber);
        // Follows the pursuit check above, which still needs the trace as it was before the actor
        // went.
        FieldManager.instance.OnActorGone(actor);
        // Called while the actor still exists, before its manager destroys or removes it.
        // Gathering points and boardable objects get no further removal step of their own kind.
        actor.OnLeave();
        if (actor is CharacterObject)
            CharacterManager.instance.DestroyCharacter(actor.Owner, false);
        else if (actor is BotObject)
            BotManager.instance.Remove(actorID);
        else if (actor is MonsterObject monster)
            AnnounceMonsterGone(monster);
        BotManager.instance.NotifyActorDead(actor);
    }

    /// <summary>Brings life, visibility and states of a refreshed actor in line with its record.</summary>
    public static void UpdateActor(ActorInfo info, LivingObject actor)
    {
        // Read before anything changes, since ShowAlive needs to know whether the actor was dead.
        // Health 350 on a dead actor revives it, health 0 on a living one kills it, and 0 on a
        // dead one leaves its AI state alone.
        var isDead = actor.CompareAIState(AIStateTypes.Die);
        if (info.currHp != 0)
            ShowAlive(info, actor, isDead);
        else if (!isDead)
            actor.SetAiState(AIStateTypes.Die);
        RebuildStates(info, actor);
    }

    private static void ShowAlive(ActorInfo info, LivingObject actor, bool wasDead)
    {
        var controllers = actor.Controllers;
        if (wasDead)
        {
            // Respawning sends a monster to its spawn point with full health, but this one may have been back for a while.
            actor.SetAiState(AIStateTypes.Respawn);
            actor.LivingData.Health.Value = info.currHp;
        }

        // An actor that was hidden is shown and then placed. One already in view was placed by
        // RefreshLivingObject and just gets its collider back.
        if (!actor.Owner.Active)
        {
            actor.Owner.Active = true;
            controllers.BController.API_SetPosition(info.pos.ToVector3());
        }
        else if (controllers.MovingController.Exists() && controllers.MovingController.GetCapsuleCollider() is var capsule && capsule.Exists())
        {
            capsule.Enabled = true;
        }
        ClearOfPlayer(actor);
    }

    private static void ClearOfPlayer(LivingObject actor)
    {
        // The comparison is strict: a monster of radius 1 leaves the player where he is, one of
        // 1.2 makes him step out.
        if (actor is MonsterObject { ColliderRadius: > LargeBody } && PlayerController.TryGetCurrent(out var player))
            player.StepOutOf(actor);
    }

    private static void RefreshAndUpdate(ReadOnlySpan<ActorInfo> records)
    {
        // A record that cannot be loaded is skipped, and the next ones still count.
        foreach (var info in records)
        {
            if (RefreshLivingObject(info, out var actor))
                UpdateActor(info, actor);
        }
    }

    private static void RebuildStates(ActorInfo info, LivingObject actor)
    {
        if (actor.Controllers.StateController is not { } states)
            return;

        // Cleared first, so that a state which has ended and is missing from the record does not
        // linger beside the new ones.
        states.ClearBuff(info);
        foreach (var state in info.StateList)
            states.UpdateOrAddState(state);
    }

    private static void SpawnMonster(MonsterObject monster)
    {
        monster.SpawnMonster(null);
        monster.OnSpawn();
        MonsterManager.instance.MonsterSpawned(monster);
        if (!IsBattleFieldOrHolyWar)
            return;

        BattleFieldManager.instance.CheckEffectFieldBossZone(monster);
        BattleFieldManager.instance.AddOrUpdateBattleFieldTraceMonster(monster);
    }

    private static void SpawnOther(ActorInfo info, LivingObject actor)
    {
        // The player's own character keeps its flight if it spawns while in WingFly; everyone else
        // goes through Respawn.
        if (actor is not CharacterObject || !actor.IsPlayer() || !actor.CompareAIState(AIStateTypes.WingFly))
            actor.SetAiState(AIStateTypes.Respawn);
        actor.OnSpawn();

        if (actor is ControllableObject boardable)
            boardable.InitAngle();
        else if (actor is CharacterObject character && info.infoDetail is PlayerActorInfo detail)
            SpawnCharacter(character, detail.character);
    }

    private static void SpawnCharacter(CharacterObject character, in FieldCharacter record)
    {
        var player = CharacterManager.instance.Player;
        // Without a player the newcomer's experience and level are left unset as well.
        if (!player.Exists())
            return;

        // The newcomer was not there when the player took this pose.
        if (player.CompareAIState(AIStateTypes.StandIdle))
            CS_ActorClientState(player.ActorID, AIStateTypes.StandIdle);

        var data = character.CharacterData;
        data.Exp.Value = record.i64Exp;
        // A level that is already known is not applied again, which spares the player a second
        // announcement.
        if (data.LevelFromServer != record.nLv)
            ApplyLevel(data, record.nLv, character.IsPlayer());

        if (character.IsPlayer())
        {
            data.SetSkillPreset(record.skillPreset, out var isPresetChange);
            if (isPresetChange)
                character.Controllers.BController.UpdateData(false);
        }
        else if (UtilCode.IsAwakenTransformationIncludeWaitingSkill(character.AwakenTransformState))
        {
            // Another character starts without a transformation. The state is reset before the end
            // is run, so code called from there already sees NONE.
            character.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.NONE;
            character.AwakenTransformEnd();
        }
    }

    private static void ApplyLevel(CharacterObjectData data, int level, bool isPlayer)
    {
        // When no status can be prepared, LevelFromServer keeps its old value, so the next spawn
        // record tries again.
        if (PacketFlow.PrepareLevel(data, level) is not { IsNotNull: true } status)
            return;

        // First: who hears of the level may look at the character.
        data.SetCharacterStatusData(status, true, null);
        data.LevelFromServer = level;
        // Limits, announcement and tutorial concern the player alone, while the change notice at
        // the end goes out for other characters too.
        if (isPlayer)
        {
            ContentLimitManager.instance.OnLevelChange(level);
            OfferWallHandler.instance.SetUserCohortUserLevel(level);
            PacketFlow.AnnouncePlayerLevel(level);
            TutorialManager.instance.OnPlayerLevelup.Do(new() { Level = level });
        }
        data.LevelChanged.NotifyValueChange(ParameterType.None);
    }

    private static void DropUnlistedActors()
    {
        // The traces are emptied here and built anew in the loop below.
        BattleFieldManager.instance.ClearBattleFieldTraceMonster();

        // A copy, since listeners may add or remove actors.
        using var scope = new ListPoolScope<LivingObject>(out var actors);
        actors.AddRange(ActorManager.instance.Actors);
        foreach (var actor in actors)
        {
            // Characters are not dropped for being unlisted; they go through RemoveActor. The dead
            // need no second death.
            if (!actor.Exists() || actor is CharacterObject || actor.CompareAIState(AIStateTypes.Die))
                continue;

            var monster = actor as MonsterObject;
            if (monster.Exists() && monster.MobType == E_MOB_TYPE.MAP_NPC)
                continue;

            // Each living monster, map NPCs aside, is entered first, listed or not; DropUnlisted
            // then takes the unlisted ones out again.
            if (monster.Exists())
            {
                MonsterManager.instance.MonsterSpawned(monster);
                BattleFieldManager.instance.AddBattleFieldTraceMonster(monster);
            }
            if (!m_listedActorIds.Contains(actor.ActorID))
                DropUnlisted(actor);
        }
    }

    private static void DropUnlisted(LivingObject actor)
    {
        if (actor is MonsterObject monster)
        {
            BattleFieldManager.instance.RemoveBattleFieldTraceMonster(monster);
            MonsterManager.instance.MonsterDied(monster);
        }
        // A monster or map object is put to death and hidden but stays in its manager, where a
        // later record can find and revive it. A bot is removed for good.
        actor.SetAiState(AIStateTypes.Die);
        actor.Owner.Active = false;
        DropTarget(actor);
        if (actor is BotObject)
            RemoveActor(actor.ActorID);
    }

    private static void DropTarget(LivingObject actor)
    {
        var player = CharacterManager.instance.Player;
        // The automatic and the manual target are separate and may both be this actor, so both are
        // checked.
        if (!player.Exists() || player.Controllers.BController is not PlayerController controller)
            return;

        // A player who is dead himself looks for no other.
        if (controller.AutoTarget == actor)
            controller.ClearAutoTarget();
        if (controller.ManualTarget == actor)
            controller.ClearManualTarget();
    }

    private static bool IsBattleFieldOrHolyWar => SceneManager.instance.IsBattleFieldScene() || SceneManager.instance.IsHolyWarScene();

    /// <summary>
    /// The cast turns an actor of another kind into null, so a monster's id asked for as BotObject
    /// gives false, just like an unknown id.
    /// </summary>
    internal static bool TryGetActor<T>(uint actorId, [NotNullWhen(true)] out T? actor) where T : LivingObject =>
        (actor = ActorManager.instance.Get(actorId) as T).Exists();

    /// <summary>
    /// Fails alike for an unknown actor and for a controller of another kind, so a command to
    /// monsters cannot reach a character.
    /// </summary>
    private static bool TryGetController<T>(uint actorId, [NotNullWhen(true)] out T? controller) where T : BController =>
        (controller = TryGetActor(actorId, out LivingObject? actor) ? actor.Controllers.BController as T : null).Exists();

    // States and positions in relayed messages were written by another player's client.
    internal static bool IsAIState(int clientState) => clientState is >= 0 and < (int)AIStateTypes.Count;

    internal static bool AreFinite(params ReadOnlySpan<Pos3D> positions)
    {
        foreach (var position in positions)
        {
            // One sum tests three coordinates, since NaN and infinity carry through it. Finite but
            // huge values fail too: 1e20 squared overflows a float to infinity. An empty list
            // passes.
            if (!float.IsFinite(position.ToVector3().LengthSquared()))
                return false;
        }
        return true;
    }
}
