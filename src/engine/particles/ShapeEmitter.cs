using System.Numerics;

namespace Engine;

/// <summary>One surface that grows, turns and fades over its life. It moves with its object.</summary>
public abstract class ShapeEmitter : Emitter
{
    private const float FadeSeconds = 0.15f;

    /// <summary>How far above the ground a draped shape lies.</summary>
    private const float Lift = 0.07f;

    private float remains;
    private Matrix4x4 place;

    /// <summary>Lives again and again until it is stopped; then it fades out.</summary>
    public bool Loops;

    /// <summary>Degrees a second that it turns about +y.</summary>
    public float Spin;

    /// <summary>How often the sprite repeats, and by how many repeats a second it moves over the surface.</summary>
    public Vector2 Tiles = Vector2.One;
    public Vector2 Scroll;

    private protected override bool HasRemains => remains > 0;

    private float Age => (float)(Time - Began);

    public override void Clear() => remains = 0;

    internal sealed override void AddTo(DrawList scene)
    {
        if (Age < 0 || Lifetime <= 0)
            return;

        ResetBuffer();
        place = Matrix4x4.CreateRotationY(Spin * Angles.ToRadians * Age) * Owner.ToWorld;
        var part = Loops ? Age % Lifetime / Lifetime : Math.Min(Age / Lifetime, 1);
        Build(part, Loops ? Math.Min(remains, Age / FadeSeconds) : remains);
        scene.Add(buffer);
    }

    /// <summary>Fills the buffer for a part of the life, from 0 to 1.</summary>
    private protected abstract void Build(float part, float alpha);

    private protected sealed override void Begin() => remains = 1;

    private protected sealed override void Live(float seconds)
    {
        if (!Loops && Age >= Lifetime)
            (IsEmitting, remains) = (false, 0);
        else if (!IsEmitting)
            remains = Age < 0 ? 0 : remains - seconds / FadeSeconds;
    }

    private protected MeshVertex Corner(Vector3 local, Vector2 uv, Color color, bool onGround)
    {
        var position = Vector3.Transform(local, place);
        if (onGround && EmitterSystem.Running is { } system)
            position.Y += system.Ground.At(position with { Y = place.M42 }) + Lift - place.M42;
        return new() { Position = position, Uv = uv * Tiles - Scroll * Age, Color = color.ToRgba32() };
    }
}
