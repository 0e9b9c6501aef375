using System.Numerics;

/// <summary>Tells whoever cares, such as the grass, where projectiles fly and strike.</summary>
public static class ImpactObserver
{
    public static XAction<Vector3> OnImpact { get; } = new();
}
