public partial class DirectionManager
{
    public void Initialize() { }

    public void Stop(DirectionType type) { }

    /// <summary>
    /// Nothing waits here, since Add starts an announcement at once.
    /// </summary>
    public void RemoveFromWait(DirectionType type) { }
}
