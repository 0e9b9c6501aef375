public partial class MapAnnounceTable
{
    public void OnMonsterSpawned(MonsterObject monster) { }

    public void OnContinuousKill(LivingObject? killer, int killCount) { }

    /// <summary>
    /// The killer may be null, but a victim must be given.
    /// </summary>
    public void OnDead(LivingObject? killer, LivingObject victim) { }
}
