/// <summary>A wall of a field that only one realm can walk through.</summary>
public sealed class RealmWalkableWallObject : OneSideWalkableWallObject
{
    public E_REALM m_WalkableRealm;

    public override bool CanWalkable => UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)m_WalkableRealm;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        SetNavMeshObstacle();
    }
}
