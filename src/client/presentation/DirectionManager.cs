/// <summary>Shows one announcement after the other.</summary>
public partial class DirectionManager : Singleton<DirectionManager>
{
    public void Clear() { }
}
