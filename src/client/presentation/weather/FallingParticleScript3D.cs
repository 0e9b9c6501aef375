using System.Numerics;
using Engine;

namespace Brask.Weather;

/// <summary>Keeps drops and mist above and ahead of the camera, so that few particles fill its view.</summary>
public class FallingParticleScript3D : FallingParticleScript
{
    public float Height = 3;
    public float ForwardOffset = 1;
    public float MistHeight = 1;
    public float MistForwardOffset = 11;

    /// <summary>Gives an emitter of the shape <see cref="EmitterShape.Mesh"/> a trapezoid that widens as the view does.</summary>
    public static void CreateMeshEmitter(ParticleEmitter? emitter)
    {
        if (emitter.Exists() && emitter.Shape == EmitterShape.Mesh)
            emitter.ShapeMesh = new([Corner(-5, 0), Corner(5, 0), Corner(-13, 18), Corner(13, 18)], [0, 1, 2, 2, 1, 3]);

        static MeshVertex Corner(float x, float z) => new() { Position = new(x, 0, z) };
    }

    public virtual void UpdatePositions()
    {
        TransformParticleSystem(ParticleSystem, ForwardOffset, Height, yawFactor: 1);
        TransformParticleSystem(MistParticleSystem, MistForwardOffset, MistHeight, yawFactor: 1);
    }

    public void TransformParticleSystem(ParticleEmitter? emitter, float forward, float height, float yawFactor)
    {
        if (!emitter.Exists() || !Camera.Exists())
            return;

        var (eye, item) = (Camera.Owner, emitter.Owner);
        item.Position = eye.Position + new Vector3(eye.Forward.X * forward, height, eye.Forward.Z * forward);
        item.WorldAngles = item.WorldAngles with { Y = eye.WorldAngles.Y * yawFactor };
    }

    protected override void WhenStarted()
    {
        CreateMeshEmitter(ParticleSystem);
        CreateMeshEmitter(MistParticleSystem);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        UpdatePositions();
    }
}
