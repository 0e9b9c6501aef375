using System.Numerics;

namespace Engine;

/// <summary>Shows one of the particles' meshes as an object of its own: an arrow, a thrown rock, a coin.</summary>
public sealed class SolidVisual : Visual
{
    public ParticleMesh Mesh = ParticleMesh.Rock;
    public bool Glows;

    /// <summary>Degrees a second that it turns about x, y and z.</summary>
    public Vector3 Spin;

    internal override (Vector3 Center, float Radius) Reach => Around(ParticleMeshes.Of(Mesh).Bounds, Owner.ToWorld);

    protected internal override void WhenCreated() => Share([ParticleMeshes.MaterialOf(Glows)]);

    internal override void AddTo(DrawList scene) =>
        Add(scene, ParticleMeshes.Of(Mesh), 0, 0, Matrix4x4.CreateFromQuaternion(Angles.ToRotation(Spin * Clock.Time)) * Owner.ToWorld);
}
