public sealed partial class BattleFieldManager
{
    /// <summary>Called for each monster that comes or dies: the light over the dragon's place.</summary>
    public void CheckEffectFieldBossZone(MonsterObject monster) { }
}
