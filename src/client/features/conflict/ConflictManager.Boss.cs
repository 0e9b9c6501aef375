// After a won conflict the last stronghold of the losers stands on the field, for the winners to fight.
public sealed partial class ConflictManager
{
    /// <summary>The boss is there for those who have won.</summary>
    public bool IsConflictBossEnabled =>
        CurrentConflictStateType == E_CONFLICT_EVENT_STATE.POST_PLAY_TIME && UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)CurrentWinningRealm;

    /// <summary>A field boss without hours of its own comes with a conflict.</summary>
    public static bool IsConflictBoss(int monsterIndex) => FieldBossRuleDataTable.instance.GetItemFromPool(monsterIndex) is null;

    public static bool IsHostileConflictBoss(MonsterObject boss) => SceneManager.instance.IsFieldScene() && IsConflictBoss(boss.MonsterData.ID)
        && RealmDataTable.instance.GetRelation(boss.Realm, SceneDataTable.SelectedRealm) == RealmRelations.Enemy;
}
