using Engine;

public partial class MovingController : Component
{
    /// <summary>On an air route.</summary>
    public bool IsFlying { get; private set; }
}
