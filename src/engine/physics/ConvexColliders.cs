/*
 * Turns a ball, a rod or a box, given in the object's own space, into one Convex in the world, and
 * answers the collider queries from it. Place has the subclass build that body through Shape and
 * keeps it; extent, overlap and sweep tests read only the kept one. They therefore show the state
 * of the last Place, and a setter's new value counts only after the next. Setters go through
 * Change, which tells the physics world when a value differs.
 */
using System.Numerics;

namespace Engine;

/// <summary>A collider of one convex piece.</summary>
public abstract class ConvexCollider : Collider
{
    private Convex body;

    internal sealed override Extent Extent => body.Extent;

    internal sealed override void Place() => body = Shape(Owner.ToWorld);

    internal sealed override bool Meets(in Convex other) => body.Meets(other);

    /// <summary>
    /// The other collider tests this body against its own form, which need not be known here.
    /// </summary>
    internal sealed override bool Meets(Collider other) => other.Meets(body);

    internal sealed override bool Stops(in Convex line, Vector3 direction, float distance, out Contact contact) =>
        body.Stops(line, direction, distance, out contact);

    internal sealed override bool IsEntered(Vector3 origin, Vector3 direction, float distance, out Contact contact) =>
        body.IsEntered(origin, direction, distance, out contact);

    private protected abstract Convex Shape(in Matrix4x4 toWorld);

    /// <summary>
    /// The length of a row is the world length of one local unit along that axis; a mirrored scale
    /// of -2 gives 2.
    /// </summary>
    private protected static float Scale(in Matrix4x4 toWorld, int axis) => toWorld.GetRow(axis).Length();
}

/// <summary>A ball; it stays one under uneven scales and grows with the largest.</summary>
public sealed class SphereCollider : ConvexCollider
{
    private float radius = 0.5f;

    [Stored, Optional]
    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    private protected override Convex Shape(in Matrix4x4 toWorld)
    {
        var middle = Vector3.Transform(Center, toWorld);
        var scale = MathF.Max(Scale(toWorld, 0), MathF.Max(Scale(toWorld, 1), Scale(toWorld, 2)));
        // A line whose ends coincide, with a radius around it, is a ball.
        return Convex.Line(middle, middle, radius * scale);
    }
}

/// <summary>
/// The values serve as matrix row and vector index, so they must stay 0, 1 and 2.
/// </summary>
public enum CapsuleAxis
{
    X,
    Y,
    Z,
}

/// <summary>A rod with round ends, upright unless told otherwise.</summary>
public sealed class CapsuleCollider : ConvexCollider
{
    private float radius = 0.5f;
    private float height = 2;
    private CapsuleAxis axis = CapsuleAxis.Y;

    [Stored, Optional]
    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    /// <summary>From end to end, the round ends included; never less than a ball.</summary>
    [Stored, Optional]
    public float Height
    {
        get => height;
        set => Change(ref height, value);
    }

    [Stored, Optional]
    public CapsuleAxis Axis
    {
        get => axis;
        set => Change(ref axis, value);
    }

    private protected override Convex Shape(in Matrix4x4 toWorld)
    {
        var along = (int)axis;
        var thickness = radius * MathF.Max(Scale(toWorld, (along + 1) % 3), Scale(toWorld, (along + 2) % 3));
        var length = Scale(toWorld, along);
        // Thickness is in world units, so it is divided by length to compare with the local
        // height. Height 2 and radius 0.5 at scale 2 give thickness 1 and straight 1 - 0.5 = 0.5.
        // A height too small for the round ends leaves 0, a ball.
        var straight = length > 0 ? MathF.Max(0, height / 2 - thickness / length) : 0;
        var end = Vector3.Zero;
        end[along] = straight;
        return Convex.Line(Vector3.Transform(Center - end, toWorld), Vector3.Transform(Center + end, toWorld), thickness);
    }
}

public sealed class BoxCollider : ConvexCollider
{
    private Vector3 size = Vector3.One;

    [Stored, Optional]
    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    /// <summary>
    /// Convex.Box takes half sizes and applies the matrix's scale to them itself.
    /// </summary>
    private protected override Convex Shape(in Matrix4x4 toWorld) => Convex.Box(toWorld, Center, size / 2);
}
