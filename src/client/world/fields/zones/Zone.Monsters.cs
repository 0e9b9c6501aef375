/*
 * Keeps the list of a zone's monsters and answers questions about them: who is nearest, who has
 * the most health, whether all are dead. Attaching a monster links it to the zone and listens to
 * its state changes, which is how the zone learns that it has been cleared. A group state, once
 * set, is applied again by each UpdateAI call until it is replaced or dropped.
 */
using Engine;

// The monsters of a zone, as a group.
public sealed partial class Zone
{
    private readonly List<MonsterObject> m_monsters = [];
    private bool m_isActive = true;

    /// <summary>The state in which all monsters are held; none while each acts by itself.</summary>
    private AIStateTypes m_groupAIState;

    public IReadOnlyList<MonsterObject> Monsters => m_monsters;
    public MonsterObject? FieldBossObject { get; private set; }
    public MonsterObject? BossObject { get; private set; }
    public bool IsAllMonsterDead { get; private set; }

    public void SetZoneActive(bool active)
    {
        // Remembered so that a monster attached later to an inactive zone is hidden too.
        m_isActive = active;
        foreach (var monster in m_monsters)
            monster.SetActive(active);
    }

    public void AttachMonster(MonsterObject monsterObject)
    {
        var controller = monsterObject.Controllers.BController;
        m_monsters.Add(monsterObject);
        controller.AIStateChanged.Add(OnChangeMonsterState);
        monsterObject.m_zone = this;
        if (!m_isActive)
            monsterObject.SetActive(false);

        // The field boss flag goes before the mob type: a flagged monster of type BOSS becomes
        // FieldBossObject only, and so does not take part in IsBossBattle.
        if (controller.m_isFieldBoss)
            FieldBossObject = monsterObject;
        else if (monsterObject.MobType is E_MOB_TYPE.BOSS or E_MOB_TYPE.USER_APPEARANCE_ELITE)
            BossObject = monsterObject;
    }

    public void AttachFieldBoss(MonsterObject monsterObject)
    {
        // The boss may already be in the list, and a second entry would be counted twice and
        // survive a single Remove.
        if (!m_monsters.Contains(monsterObject))
            m_monsters.Add(monsterObject);
        monsterObject.m_zone = this;
        FieldBossObject = monsterObject;
        // Keeps the zone updating even when the player is far away; OnExitViewAgent leaves it so
        // while the field boss exists.
        IsUpdateZone = true;
    }

    public void DetachMonster(MonsterObject monsterObject)
    {
        m_monsters.Remove(monsterObject);
        monsterObject.Controllers.BController.AIStateChanged.Remove(OnChangeMonsterState);
        monsterObject.m_zone = null;
        if (FieldBossObject == monsterObject)
            FieldBossObject = null;
        // The battle has to be ended here, since OnZoneStateChanged touches IsBossBattle only
        // while there is a boss. The flag is assigned first, so its change event runs before
        // BossObject is cleared.
        if (BossObject == monsterObject)
            (IsBossBattle, BossObject) = (false, null);
    }

    /// <param name="startState">The state entered.</param>
    public bool OnChangeMonsterState(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        // The old value makes the clear fire once, when the last shown monster dies; a further Die
        // while the flag stands raises nothing. A change into any other state resets the flag. In
        // dungeons SetClearedWaveWithOrderNum raises the clear instead.
        var wereDead = IsAllMonsterDead;
        IsAllMonsterDead = startState == AIStateTypes.Die && CheckAllMonsterState(AIStateTypes.Die);
        if (IsAllMonsterDead && !wereDead && !SceneManager.instance.IsDungeonTypeScene())
            RaiseClearMonster();
        return IsAllMonsterDead || startState is AIStateTypes.Idle or AIStateTypes.IdleDelay or AIStateTypes.IdleMove;
    }

    /// <summary>Whether all monsters that are shown are in a state.</summary>
    public bool CheckAllMonsterState(AIStateTypes state)
    {
        // Hidden and missing monsters are passed over, so an empty or wholly hidden group counts
        // as being in any state.
        foreach (var monster in m_monsters)
        {
            if (monster.Exists() && monster.Owner.Active && !monster.CompareAIState(state))
                return false;
        }
        return true;
    }

    public int GetActiveMonsterCount() => m_monsters.Count(IsActiveAndAlive);

    public MonsterObject? GetHighestHPMonsterInActiveMonsters(LivingObject livingObject)
    {
        // Stays null when no living enemy is shown. Equal health keeps the monster that comes
        // first in the list.
        MonsterObject? strongest = null;
        foreach (var monster in m_monsters)
        {
            if (IsActiveAndAlive(monster) && monster.Controllers.BattleStateController.IsEnemyRelationWith(livingObject))
                strongest = Healthier(strongest, monster);
        }
        return strongest;
    }

    public MonsterObject? GetNearestAttackableMonsterInZone(LivingObject? attacker)
    {
        if (!attacker.Exists())
            return null;

        var utility = attacker.Controllers.LivingObjectUtilityController;
        // The list belongs to the pool scope, so only the nearest monster may leave this method,
        // not the list.
        using var scope = new ListPoolScope<MonsterObject>(out var attackable);
        foreach (var monster in m_monsters)
        {
            // The monster's own place is measured against the chase radius, not the attacker's:
            // with radii of 10 and 20, one standing 15 from the centre still counts.
            if (monster.Exists() && monster.Owner.Active && IsIncludedInChaseRange(monster.Owner) &&
                utility.IsTargetable(monster, LivingObjectUtilityController.FindTargetOption.Targetable, DecisionTargetTypes.Enemy))
            {
                attackable.Add(monster);
            }
        }
        UtilCode.Object3D.FindNearestObjectInList(attacker.Owner.Position, attackable, out var nearest);
        return nearest;
    }

    /// <param name="useGroupAI">Holds the monsters in the state, frame after frame, instead of setting it once.</param>
    public void SetMonsterGroupAIState(bool useGroupAI, AIStateTypes state)
    {
        // A held state is first applied by the next UpdateMonsterGroupAI. Passing false ends any
        // hold and sets the state at once, a single time.
        m_groupAIState = useGroupAI ? state : AIStateTypes.None;
        if (!useGroupAI)
            SetAIStateAllMonster(state);
    }

    public void SetAIStateAllMonster(AIStateTypes state)
    {
        foreach (var monster in m_monsters)
        {
            // The dead are left out, or a held state would pull them out of Die. Those already in
            // the state are skipped, so that it is not entered anew on each update.
            if (IsActiveAndAlive(monster) && !monster.CompareAIState(state))
                monster.SetAiState(state);
        }
    }

    public void UpdateAI() => UpdateMonsterGroupAI();

    public void UpdateMonsterGroupAI()
    {
        if (m_groupAIState != AIStateTypes.None)
            SetAIStateAllMonster(m_groupAIState);
    }

    /// <summary>An action of map events.</summary>
    public void RespawnAllMonster(MapEventData mapEventData)
    {
        if (SceneManager.instance.IsStageOver)
            return;

        // ForEach throws if the list changes during the loop, so spawning must not attach or
        // detach monsters here. The flag is lowered afterwards so that the next wipe can raise the
        // clear again.
        m_monsters.ForEach(monster => monster.SpawnMonster(mapEventData));
        IsAllMonsterDead = false;
    }

    /// <summary>An action of map events.</summary>
    public void DieAllMonster(MapEventData mapEventData) => m_monsters.ForEach(monster => monster.DieMonster(mapEventData));

    /// <summary>The first, unless the second has more health. One without health is never chosen.</summary>
    internal static MonsterObject? Healthier(MonsterObject? best, MonsterObject? other) => HealthOf(other) > HealthOf(best) ? other : best;

    /// <summary>
    /// A missing monster counts as 0, so a null best loses to one with 50 health, while two missing
    /// ones leave the best as it was.
    /// </summary>
    private static float HealthOf(MonsterObject? monster) => monster.Exists() ? monster.LivingData.Health.Value : 0;

    private static bool IsActiveAndAlive(MonsterObject monster) => monster.Exists() && monster.Owner.Active && !monster.CompareAIState(AIStateTypes.Die);
}
