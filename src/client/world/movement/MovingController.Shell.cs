public sealed partial class MovingController
{
    public bool IsFlying => false;
}
