public partial class DirectionManager
{
    public void Initialize() { }
}
