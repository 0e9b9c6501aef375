public partial class DirectionManager
{
    public void Initialize() { }

    public void Stop(DirectionType type) { }
}
