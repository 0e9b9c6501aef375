using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The monsters of the current scene, by their field object index. <see cref="MapObjectManager"/> decides which exist.</summary>
public sealed partial class MonsterManager : SingletonBehaviour<MonsterManager>
{
    /// <summary>Seconds for which a removed monster is kept for reuse.</summary>
    public const float MONSTER_POOL_LIFETIME = 30;

    private bool m_EnableUniqueMonster;

    public Dictionary<uint, MonsterObject> MonstersByFieldObjectID { get; } = [];
    public XAction<MonsterObject> OnMonsterCreated { get; } = new();
    public XAction<MonsterObject> OnMonsterSpawned { get; } = new();
    public XAction<MonsterObject> OnMonsterDied { get; } = new();

    /// <summary>The names of the people who roam the field.</summary>
    public bool ShowNPCNameTag
    {
        set
        {
            foreach (var npc in MonstersByFieldObjectID.Values.OfType<RoamingNPCObject>())
                npc.ShowNameTag = value;
        }
    }

    public MonsterObject? GetMonsterByFieldObjectID(uint id) => MonstersByFieldObjectID.GetValueOrDefault(id);

    /// <summary>The living monster of a kind that is nearest to the player.</summary>
    /// <param name="id">Despite the method's name, an index of the monster table.</param>
    public MonsterObject? FindMonsterByFieldObjectID(int id)
    {
        var player = CharacterManager.instance.Player;
        using var scope = new ListPoolScope<MonsterObject>(out var living);
        foreach (var monster in MonstersByFieldObjectID.Values)
        {
            if (monster.MonsterData.ID == id && !monster.CompareAIState(AIStateTypes.Die))
                living.Add(monster);
        }
        UtilCode.Object3D.FindNearestObjectInList(player.Exists() ? player.Owner.Position : Vector3.Zero, living, out var nearest);
        return nearest;
    }

    /// <summary>The nearest living monster that is shown and is no friend of the hunter.</summary>
    public MonsterObject? FindPreyOf(LivingObject hunter) => MonstersByFieldObjectID.Values
        .Where(monster => monster.Exists() && monster.Owner.Active && !monster.IsDie() && !hunter.Controllers.BattleStateController.IsFriendRelationWith(monster))
        .MinBy(monster => Vector3.DistanceSquared(hunter.Owner.Position, monster.Owner.Position));

    public bool IsUniqueObject(MonsterDataRecordBlock.Handle data) => m_EnableUniqueMonster && data.UniqueType != 0;

    public void MonsterSpawned(MonsterObject mon) => OnMonsterSpawned.Do(mon);

    public void MonsterDied(MonsterObject mon) => OnMonsterDied.Do(mon);

    public bool CheckAllMonsterDie() => MonstersByFieldObjectID.Values.All(static monster => monster.CompareAIState(AIStateTypes.Die));

    public void DieAllMonster() => SetAllAiStates(AIStateTypes.Die);

    public void StunAllMonster() => SetAllAiStates(AIStateTypes.Stun);

    /// <summary>Despite its name, this only reads again whether unique monsters are shown as such.</summary>
    public void ClearMonsterPool() =>
        m_EnableUniqueMonster = ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.ZoneRandomRespawnMonsterMinimapIcon, 1) > 0;

    public void ClearMonsterList()
    {
        foreach (var monster in MonstersByFieldObjectID.Values)
            monster.Clear();
        MonstersByFieldObjectID.Clear();
    }

    /// <summary>Applies the server's state of a monster. One that is alive again waits until its death has played out.</summary>
    public void UpdateMonsterInfo(MobInfo info, bool init, bool spawn)
    {
        var monster = GetMonsterByFieldObjectID(info.dwObjIndex);
        if (!monster.Exists() || monster.ActorID == 0)
            return;

        var controller = monster.Controllers.BController;
        var isAlive = info.nStatusHp > 0;
        if (isAlive && monster.Owner.Active && controller.AIState == AIStateTypes.Die)
        {
            monster.AddMobInfoReservePacket(spawn, info);
            return;
        }

        if (!isAlive)
            ShowDead(monster, init);
        else if (!monster.Owner.Active)
            ShowAgain(monster, init, spawn);
        monster.m_ServerActivation |= init;

        monster.MonsterData.MaxHealth.Value = info.maxHp;
        monster.MonsterData.Health.Value = info.nStatusHp;
        controller.SetPositionFromServer(info.stPos, info.stPos, false);
        monster.OwnerCharacterNumber = info.ownerCharNo;
        controller.SetStateFromServer((AIStateTypes)info.nClientState);
    }

    /// <summary>Applies an update that was held back, at the end of this frame.</summary>
    public void RunReservePacket(bool spawn, MobInfo info) => StartRoutine(CO_RunReservePacket(spawn, info));

    private IEnumerator CO_RunReservePacket(bool spawn, MobInfo info)
    {
        yield return Wait.EndOfFrame;
        UpdateMonsterInfo(info, init: false, spawn);
    }

    private static void ShowDead(MonsterObject monster, bool init)
    {
        var controller = monster.Controllers.BController;
        controller.m_stateChangedAsPresetByClient = false;
        if (init)
        {
            monster.SetActive(false);
            controller.m_aiState = AIStateTypes.Die;
        }
        else if (controller.AIState != AIStateTypes.Die)
        {
            monster.SetAiState(AIStateTypes.Die);
        }
    }

    private static void ShowAgain(MonsterObject monster, bool init, bool spawn)
    {
        if (spawn && !init)
        {
            monster.SpawnMonster(null);
        }
        else if (!spawn && !monster.Controllers.BController.m_stateChangedAsPresetByClient)
        {
            monster.SetAiState(AIStateTypes.Respawn);
            monster.SetActive(true);
        }
    }

    private void SetAllAiStates(AIStateTypes state)
    {
        foreach (var monster in MonstersByFieldObjectID.Values)
            monster.SetAiState(state);
    }
}
