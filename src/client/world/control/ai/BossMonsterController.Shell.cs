public abstract partial class BossMonsterController : MonsterController
{
    /// <summary>
    /// Leaves all state as it is, whatever killer is given.
    /// </summary>
    public void SetKiller(LivingObject? killer) { }
}
