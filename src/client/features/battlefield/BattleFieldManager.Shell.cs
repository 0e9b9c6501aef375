public partial class BattleFieldManager
{
    public void CheckEffectFieldBossZone(MonsterObject monster) { }

    public void AddBattleFieldTraceMonster(MonsterObject monster) { }

    public void AddOrUpdateBattleFieldTraceMonster(MonsterObject monster) { }

    public void RemoveBattleFieldTraceMonster(MonsterObject monster) { }

    public void ClearBattleFieldTraceMonster() { }

    public void OnCharacterContextInfo(HostPlayerContextBattleField context) { }
}
