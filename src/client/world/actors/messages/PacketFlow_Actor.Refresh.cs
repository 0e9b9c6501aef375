/*
 * Turns an actor record from the server into a living object of the scene. RefreshLivingObject
 * picks a helper by the type of the record; the helper finds or creates the object, loads what is
 * peculiar to its kind, and returns null when the record is to be passed over. Characters are
 * found by character number, bots by actor id, and things of the map by field object index through
 * FindOrAdd. The shared part then registers the object under the actor id of the record and writes
 * side, health, position and party. The actor may be used only after a true result.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

// From an actor record to the actor in the scene.
public static partial class PacketFlow_Actor
{
    /// <summary>After a lost connection actors may come for a field that the player has left.</summary>
    private static bool IsWorldShown => SceneManager.instance is var scenes && !scenes.IsLobbyScene() && !scenes.IsCreateCharacterScene();

    /// <summary>Finds or creates the actor of a record and loads the record into it. False when it has no place in this scene.</summary>
    public static bool RefreshLivingObject(ActorInfo info, [NotNullWhen(true)] out LivingObject? actor)
    {
        // Type and detail have to agree: a record of type MOB that carries a PlayerActorInfo falls
        // to the last arm and gives null. A position that is not finite, or a scene without a
        // world, stops the record before a helper can create anything.
        actor = !AreFinite(info.pos) || !IsWorldShown ? null : (info.type, info.infoDetail) switch
        {
            (ActorInfo.Type.PLAYER, PlayerActorInfo player) => RefreshCharacter(info, player),
            (ActorInfo.Type.MOB, MobActorInfo mob) => RefreshMonster(info, mob),
            (ActorInfo.Type.BOT, BotActorInfo bot) => RefreshBot(info, bot),
            (ActorInfo.Type.HARVEST, HarvestActorInfo harvest) => FindOrAddHarvest(harvest.fieldObjIndex),
            (ActorInfo.Type.FIELD_BOSS, FieldBossActorInfo boss) => RefreshFieldBoss(info, boss),
            (ActorInfo.Type.CONTROLLABLE_OBJ, ControllableObjActorInfo boardable) => RefreshControllableObject(info, boardable),
            _ => null,
        };
        if (!actor.Exists())
            return false;

        actor.InitDataFromActorInfoDetail(info.infoDetail!);
        // Characters and map objects are found by numbers of their own, so one that comes back may
        // still carry an old actor id. With 41 on the object and 57 in the record it is taken out
        // first, while it still bears 41, then renumbered and added as 57. Later messages find it
        // through TryGetActor by that id.
        if (!ActorManager.instance.Get(info.actorId).Exists())
        {
            actor.RemoveFromActorManager();
            actor.SetActorID(info.actorId);
            ActorManager.instance.Add(actor);
        }
        actor.SetIdFriendFoe(info.idFriendFoe);
        // Written after the helper has recalculated the stats, so that the health of the record
        // has the last word.
        actor.LivingData.MaxHealth.Value = info.maxHp;
        actor.LivingData.Health.Value = info.currHp;
        actor.Controllers.BController.SetPositionFromServer(info.pos, info.pos, true);

        // A newcomer to a squad shines for those who are near, so he has to be in his place.
        actor.SetPartyInfos(info.partyKey, info.squadType, info.squadKey);
        return true;
    }

    public static bool CanAddBot()
    {
        var scenes = SceneManager.instance;
        if (ClientLoading.IsLoading || scenes.IsLobbyScene())
            return false;
        // The scene that is being entered counts too, not just the one shown. A scene id without a
        // row matches neither pattern, so bots are allowed there.
        return SceneDataTable.instance.Get(scenes.GetLoadSceneID()) is not ({ SceneFileName: "Lobby" } or { Type: SceneData.SceneType.Lobby });
    }

    private static CharacterObject? RefreshCharacter(ActorInfo info, PlayerActorInfo player)
    {
        var characters = CharacterManager.instance;
        // Null refuses the whole record: a character on board who is already here gets neither
        // position nor health from it. One who is not here yet is still created below.
        var isOnBoard = player.embarkedControlObj != 0 && characters.GetCharacterObjectByActorID(info.actorId).Exists();
        if (isOnBoard)
            return null;

        var character = characters.GetCharacterObject(player.character.charNo);
        if (!character.Exists())
            character = characters.CreateCharacter(CharacterManager.CreateCharacterObjectData(player), TypeOf(player), false, false);
        if (!character.Exists())
            return null;

        // A negative user number holds the owner's character number: -1205 gives owner 1205, and
        // TypeOf makes an ArenaEnemyBot of him if 1205 is the player's own number. Zero and above
        // leave the owner as he was.
        if (player.userNo < 0)
            character.OwnerCharacterNumber = -player.userNo;

        var data = character.CharacterData;
        data.ArenaColosseumLeague = player.character.arenaColosseumLeagueIndex;
        data.ArenaPvpLeague = player.character.arenaPvpLeagueIndex;
        data.TierIconShowType = player.character.tierIconShowType;
        // Both stat writes come before CalcStatusCurrent, so that the recalculation finds the new
        // values.
        data.StatusActorValue = data.StatusActorValue.Refill(player.character.status.statArr);
        PacketFlow.StoreServerStats(data, player.character.status);
        data.CalcStatusCurrent();

        // The var pattern matches null as well, so Exists does the real test here. The player
        // himself is left out.
        if (!character.IsPlayer() && AreaManager.instance.GetArea(MapObjectManager.ToMapObjectID(player.areaIndex)) is var area && area.Exists())
            AreaManager.instance.AreaEntrance.OnEnterArea(area, character);
        return character;
    }

    /// <summary>A character whom nobody plays says in place of a user who thinks for him.</summary>
    private static CharacterTypes TypeOf(PlayerActorInfo player) =>
        player.userNo < 0 && CharacterManager.instance.IsPlayerNumber(-player.userNo) ? CharacterTypes.ArenaEnemyBot : CharacterTypes.NetPlayer;

    private static MonsterObject? RefreshMonster(ActorInfo info, MobActorInfo mob)
    {
        // The "or" belongs to the pattern, so both end states count only in the genocide dungeon.
        // There a mob record then neither finds nor creates a monster.
        var isDungeonOver = SceneManager.instance.IsGenocideDungeonScene() &&
            IndunManager.instance.GenocideDungeonFieldState is FIELD_STATE.GENOCIDE_DUNGEON_REWARD or FIELD_STATE.GENOCIDE_DUNGEON_FINISH;
        var monster = isDungeonOver ? null : FindOrAddMonster(mob.fieldObjIndex);
        if (!monster.Exists())
            return null;

        ApplyStats(monster.LivingData, info.status);
        monster.OwnerCharacterNumber = mob.ownerUser;

        // Without this a boss would keep its last form after a respawn, and show its first one to a player who comes late.
        monster.UpdatePhase(mob.phaseEntryIndex, mob.phaseNo);
        return monster;
    }

    private static MonsterObject? RefreshFieldBoss(ActorInfo info, FieldBossActorInfo boss)
    {
        // Done before the monster is looked for, so the opening is tried even when no monster can
        // be found or created.
        if (FieldManager.instance.CurrentFieldBossOpen is { IsOpen: false } opening)
            opening.TryOpenBy(boss);

        var monster = FindOrAddMonster(boss.fieldObjIndex);
        if (!monster.Exists())
            return null;

        // First, so that the field of a player who comes late hears that the battle is on.
        MapObjectManager.NotifyFieldBossRefreshed(monster);
        // Another kind of controller takes no battle state, and the rest of the record is still
        // applied.
        if (monster.Controllers.BController is NetObjectController controller)
            controller.SetBattleState(boss.isBattleState, boss.battleStartPos.ToVector3());
        ApplyStats(monster.LivingData, info.status);
        monster.OwnerCharacterNumber = boss.ownerUser;
        monster.UpdatePhase(boss.phaseEntryIndex, boss.phaseNo);
        return monster;
    }

    private static BotObject? RefreshBot(ActorInfo info, BotActorInfo detail)
    {
        // Holds for known bots too: where bots are not allowed, even one that exists is not
        // refreshed.
        if (!CanAddBot())
            return null;

        // A bot has no field object index, so the actor id is its key; an id held by another kind
        // of actor counts as unknown. The owner is written to new and known bots alike.
        var bot = TryGetActor(info.actorId, out BotObject? known) ? known : CreateBot(info, detail.botIndex);
        if (bot.Exists())
            bot.OwnerCharacterNumber = detail.ownerUser;
        return bot;
    }

    private static BotObject? CreateBot(ActorInfo info, int botIndex)
    {
        // Reported but not thrown, so one bad index costs one bot and the remaining records of a
        // list are still loaded.
        if (BotDataTable.instance.Get(botIndex) is not { } row)
        {
            CrashReporter.instance.LogException(new InvalidDataException($"Failed to create bot object invalid bot index {botIndex}"));
            return null;
        }

        var bot = BotManager.instance.CreateBotObject(info.actorId, row);
        if (bot.Exists())
            bot.Controllers.BController.API_SetPosition(info.pos.ToVector3());
        return bot;
    }

    private static ControllableObject? RefreshControllableObject(ActorInfo info, ControllableObjActorInfo detail)
    {
        var boardable = FindOrAdd(detail.fieldObjIndex, static index => ControllableObjectManager.instance.GetControllableObjectByFieldObjectID(index));
        if (!boardable.Exists())
            return null;

        boardable.SetPlayerbyActorID(detail.ownerActorId);
        // The old state has to be compared before SetState overwrites it. Only the step from
        // INACTIVE to IN_CONTROL forces the idle pose; a repeated IN_CONTROL record leaves the
        // running animation alone.
        if (boardable.State == ControllableObjState.INACTIVE && detail.state == ControllableObjState.IN_CONTROL)
        {
            boardable.SetAiState(AIStateTypes.Idle);
            boardable.Controllers.AnimationController.ForcePlay(AnimState.Idle);
        }
        boardable.SetState(detail.state);
        ApplyStats(boardable.LivingData, info.status);
        return boardable;
    }

    private static HarvestObject? FindOrAddHarvest(int fieldObjIndex) =>
        FindOrAdd(fieldObjIndex, static index => HarvestManager.instance.GetHarvestByFieldObjectID(index));

    /// <summary>
    /// The map event is loaded just for a monster that FindOrAdd has created now, not for one that
    /// was already there.
    /// </summary>
    private static MonsterObject? FindOrAddMonster(int fieldObjIndex) => FindOrAdd(
        fieldObjIndex,
        static index => MonsterManager.instance.GetMonsterByFieldObjectID(index),
        static monster => MapEventManager.instance.LoadMonsterMapEvent(monster));

    /// <summary>What the map has not created yet is created at once from its row.</summary>
    private static T? FindOrAdd<T>(int fieldObjIndex, Func<uint, T?> find, Action<T>? onAdded = null) where T : LivingObject
    {
        var actor = find((uint)fieldObjIndex);
        if (actor.Exists())
            return actor;

        var map = MapObjectManager.instance;
        var row = map.MapObjectDataFile.Get(MapObjectManager.ToMapObjectID(fieldObjIndex));

        // An index of another map, or of another kind of thing, must not create a row a second time.
        if (row is null || row.MapObject.Exists() || MapObjectManager.FieldObjectIndexOf(row) != fieldObjIndex)
            return null;

        map.AddMapObject(row, fromActorSpawn: true);
        // Adding a row hands back no actor here, so the manager of the wanted kind is asked again.
        // If the row made something else, this finds nothing, the callback is skipped and the
        // caller gets no actor.
        actor = find((uint)fieldObjIndex);
        if (actor.Exists())
            onAdded?.Invoke(actor);
        return actor;
    }

    private static void ApplyStats(LivingObjectData data, in StatusList status)
    {
        // The refilled values must be stored before the recalculation that follows them.
        data.StatusValue = data.StatusValue.Refill(status.statArr);
        data.CalcStatusCurrent();
    }
}
