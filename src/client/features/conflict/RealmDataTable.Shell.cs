public partial class RealmDataTable : Singleton<RealmDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Decided by equality alone, with no row consulted.
    /// </summary>
    public RealmRelations GetRelation(E_REALM realm1, E_REALM realm2) => realm1 == realm2 ? RealmRelations.Friend : RealmRelations.Enemy;
}
