using System.Numerics;
using Engine;

/// <summary>Sways its object smoothly and without end about its parent's origin.</summary>
[Addition]
public sealed class PerlinNoiseShake : Component
{
    public Vector3 posRange = Vector3.One;
    public Vector3 posSpeed = Vector3.One;
    public Vector3 rotRange = Vector3.One;
    public Vector3 rotSpeed = Vector3.One;

    protected override void EachFrame()
    {
        Owner.LocalPosition = Sway(posSpeed, firstRow: 100) * posRange;
        Owner.LocalAngles = Sway(rotSpeed, firstRow: 400) * rotRange;
    }

    /// <summary>From −0.5 to 0.5; each axis reads its own row of the noise.</summary>
    private static Vector3 Sway(Vector3 speed, float firstRow)
    {
        var at = speed * Clock.Time;
        return new Vector3(Noise.At(at.X, firstRow), Noise.At(at.Y, firstRow + 100), Noise.At(at.Z, firstRow + 200)) - new Vector3(0.5f);
    }
}
