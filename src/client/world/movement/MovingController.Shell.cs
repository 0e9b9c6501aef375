/*
 * Holds an actor's flight state in properties that other code sets; WingFly and CompleteWingFly
 * have empty bodies and leave it unchanged.
 */
using System.Numerics;

public sealed partial class MovingController
{
    public bool IsFlying { get; set; }
    public bool IsFakeFlying { get; set; }
    public bool LastAgentState { get; set; }
    public Vector3 FakeFlyingCurrentPosition { get; set; }
    public Vector3 FakeFlyingTargetPosition { get; set; }
    public Vector3 FlyingTargetPosition { get; set; }

    public void WingFly(int groupIndex, int volumeIndex) { }

    public void CompleteWingFly() { }
}
