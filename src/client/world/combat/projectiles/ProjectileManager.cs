/// <summary>Keeps spare projectiles.</summary>
public partial class ProjectileManager : GameAppManager
{
    public void ProcessOldInstances() { }

    public void ProcessDestroyQueue() { }
}
