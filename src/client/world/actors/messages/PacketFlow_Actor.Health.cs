/*
 * Applies damage, healing, death, stats and states to living actors, found by actor id; a message
 * for an unknown actor is dropped. Hits set the health that the server reports before OnHit runs,
 * and charge the awaken gauge if the victim is the player. Both death messages meet in ActorDead,
 * which prepares the player's revival or reports a monster's death, then runs OnDead and clears up
 * the target, field and bots. Stat updates are announced through OnActorStatusChanged, after the
 * actor holds the new values.
 */
using Engine;

// Damage, healing, death, stats and states.
public static partial class PacketFlow_Actor
{
    /// <summary>With the id of the actor whose stats the server has replaced.</summary>
    public static XAction<uint> OnActorStatusChanged { get; } = new();

    public static void SC_ActorAttack(SC_ActorAttack notice)
    {
        // Harvest objects are living objects too, but their hits are not handled here.
        if (!TryGetActor(notice.victimActorId, out LivingObject? victim) || victim.LivingObjectType == LivingObjectTypes.Harvest)
            return;

        // The attacker may be unknown to this client. The hit still counts then, with a null
        // attacker and without any enemy history.
        if (TryGetActor(notice.attackerActorId, out LivingObject? attacker))
        {
            RememberEnemy(attacker, victim);
            RememberEnemy(victim, attacker);
        }
        victim.LivingData.Health.Value = notice.remainHp;
        victim.OnHit(attacker, notice.damage, notice.fromServer);
        ChargeAwakenGauge(victim, notice.damage);
    }

    public static void SC_ActorDamage(SC_ActorDamage notice)
    {
        if (!TryGetActor(notice.actorId, out LivingObject? victim))
            return;

        // Taken before the health is overwritten. It can be less than the damage: with 100 health,
        // 150 damage and 0 left, the number shown is 150 but the gauge is charged with 100.
        var lost = victim.LivingData.Health.Value - notice.currentHp;
        victim.LivingData.Health.Value = notice.currentHp;
        victim.OnHit(null, notice.damage, -1);
        ShowNumber(notice.actorId, notice.damage, UI_Damage.EffectType.NONE);
        ChargeAwakenGauge(victim, lost);
    }

    public static void SC_ActorHeal(SC_ActorHeal notice)
    {
        // Passes both the resulting health and the amount healed, so the health is not set here.
        if (TryGetActor(notice.actorId, out LivingObject? actor))
            actor.OnHealed(notice.currentHp, notice.healHp, true);
    }

    public static void SC_ActorDead(SC_ActorDead notice)
    {
        var actors = ActorManager.instance;
        // The cooldown arrives in milliseconds and is handed on in seconds: 5000 becomes 5. Get
        // may find no victim, which ActorDead checks.
        ActorDead(actors.Get(notice.actorId), actors.Get(notice.killerActorId), notice.resurrectCount, notice.revivalCooltime * 0.001f);
    }

    public static void SC_ActorPvPDead(SC_ActorPvPDead notice)
    {
        var (victim, killer) = (ActorManager.instance.Get(notice.actorId), ActorManager.instance.Get(notice.killerActorId));
        ActorDead(victim, killer, notice.resurrectCount, notice.revivalCooltime * 0.001f);
        // The casts give null for a killer or victim that is not a character.
        UI_KillIndicator.Show(killer as CharacterObject, victim as CharacterObject, notice.continuousKillCount);
        MapAnnounceTable.instance.OnContinuousKill(killer, notice.continuousKillCount);
    }

    /// <param name="revivalCooltime">Seconds.</param>
    public static void ActorDead(LivingObject? livingObject, LivingObject? killerObject, ushort resurrectCount, float revivalCooltime)
    {
        if (!livingObject.Exists())
            return;

        // Another player's character takes neither branch: it has no revival to prepare here and
        // is no monster.
        if (livingObject is CharacterObject player && player.IsPlayer())
            PreparePlayerRevival(player, resurrectCount, revivalCooltime);
        else if (livingObject is MonsterObject monster)
            AnnounceMonsterGone(monster);

        // Follows the preparation above, so the revival count and cooldown are in place when the
        // death is played out. Target, field and bots are told afterwards.
        livingObject.OnDead(killerObject);
        DropTarget(livingObject);
        FieldManager.instance.OnActorGone(livingObject);
        BotManager.instance.NotifyActorDead(livingObject);
    }

    /// <summary>
    /// Carries no actor id into the lookup: the count is the local player's own.
    /// </summary>
    public static void SC_UpdateActorResurrectCount(SC_UpdateActorResurrectCount notice)
    {
        if (CharacterManager.instance.Player.Exists())
            SetReviveCount(notice.resurrectCount);
    }

    public static void SC_ActorStatus(SC_ActorStatus notice)
    {
        if (!TryGetActor(notice.actorId, out LivingObject? actor))
            return;

        // Has to precede the event, whose listeners get only the id and would otherwise read the
        // old stats.
        actor.UpdateStatus(notice.statusData);
        OnActorStatusChanged.Do(notice.actorId);
    }

    public static void SC_ActorStateAdd(SC_ActorStateAdd notice) => StatesOf(notice.actorId)?.UpdateOrAddState(notice.info);

    public static void SC_ActorStateChange(SC_ActorStateChange notice) => StatesOf(notice.actorId)?.UpdateOrAddState(notice.info);

    public static void SC_ActorStateDel(SC_ActorStateDel notice) => StatesOf(notice.actorId)?.RemoveState(notice.stateUid);

    /// <summary>
    /// Resisting and immunity change no state; they show a floating label with the amount 0.
    /// </summary>
    public static void SC_ActorStateResist(SC_ActorStateResist notice) => ShowNumber(notice.actorId, 0, UI_Damage.EffectType.Resist);

    public static void SC_ActorStateImmune(SC_ActorStateImmune notice) => ShowNumber(notice.actorId, 0, UI_Damage.EffectType.IMMUNE);

    public static void SC_ActorEffect(SC_ActorEffect notice)
    {
        if (TryGetActor(notice.actorId, out LivingObject? actor))
            EffectManager.instance.CreateEffectAsync((int)notice.effectIndex, actor, actor.Owner, CreateOptions.Link, null, LOAD_PRIORITY.EFFECT);
    }

    /// <summary>
    /// Null for an unknown actor, which lets the state handlers above skip the message with a
    /// null-conditional call.
    /// </summary>
    private static StateController? StatesOf(uint actorId) => TryGetActor(actorId, out LivingObject? actor) ? actor.Controllers.StateController : null;

    private static void ShowNumber(uint actorId, uint amount, UI_Damage.EffectType style)
    {
        if (TryGetActor(actorId, out LivingObject? actor))
            EffectManager.instance.CreateEffectDamage(amount, null, actor, null, style);
    }

    private static void RememberEnemy(LivingObject actor, LivingObject enemy)
    {
        // Not every actor has an aggro controller, hence the null check.
        actor.Controllers.AggroController?.AddEnemyHistory(enemy);
        // Battle time and state are refreshed only when characters fight each other; a monster on
        // either side ends the method here.
        if (actor is not CharacterObject || enemy is not CharacterObject)
            return;

        actor.Controllers.BattleStateController.RefreshBattleTime();
        actor.Controllers.BattleStateController.RefreshBattleState(false);
    }

    private static void ChargeAwakenGauge(LivingObject victim, float damage)
    {
        // Limits the gauge to the player, so callers can pass any victim.
        if (victim == CharacterManager.instance.Player)
            UserDataStorage.AwakenTransformGaugeInformation.Value.CalculateDamagedAwakenTransformGauge(damage);
    }

    private static void AnnounceMonsterGone(MonsterObject monster)
    {
        // The battlefield checks still need the monster, so they run before MonsterDied.
        if (IsBattleFieldOrHolyWar)
        {
            BattleFieldManager.instance.CheckEffectFieldBossZone(monster);
            BattleFieldManager.instance.RemoveBattleFieldTraceMonster(monster);
        }
        MonsterManager.instance.MonsterDied(monster);
    }

    private static void PreparePlayerRevival(CharacterObject player, ushort resurrectCount, float revivalCooltime)
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.IsDead);
        SetReviveCount(resurrectCount);
        OfferWallHandler.instance.CheckContinuelyReviveCount(resurrectCount);
        // Runs before OnDead, and takes the conflict area and field boss situation as they are at
        // the moment of death.
        player.SetRevivalInfo(ConflictManager.instance.IsPlayerInConflictArea(), revivalCooltime, FieldManager.instance.IsFieldBossOpenAndInvolved);
    }

    private static void SetReviveCount(int count)
    {
        // The same count is kept in three places, for party raids, guild dungeons and the battle
        // info, and they must stay equal.
        FieldManager.instance.PartyRaidController.ReviveInfo.ReviveCount = count;
        FieldManager.instance.GuildDungeonController.ReviveInfo.ReviveCount = count;
        UserDataStorage.BattleInfo.ContinuelyReviveCount.Value = count;
    }
}
