using System.Numerics;

namespace Engine;

[Flags]
public enum Axes
{
    None = 0,
    X = 1,
    Y = 2,
    Z = 4,
    All = X | Y | Z,
}

/// <summary>
/// Marks an object that moves among others: its solid colliders report what solid ones they touch. Set free, it falls
/// and slides by itself until something solid is in its way; it never turns, and nothing pushes it.
/// </summary>
public sealed class Body : Component
{
    private const float Gravity = 9.81f;

    /// <summary>What stays between a body and the ground, so that it does not count as sunk in.</summary>
    private const float Skin = 0.01f;

    /// <summary>Moved by others only: by its agent, by tweens, by hand.</summary>
    [Optional] public bool IsDriven = true;
    [Optional] public bool Falls = true;
    [Optional] public Axes Frozen;

    /// <summary>The share of its speed that it loses in a second.</summary>
    [Optional] public float Drag;

    public Vector3 Velocity { get; set; }

    protected internal override void EachFixedStep()
    {
        var collider = Owner.Get<Collider>();
        if (IsDriven || !collider.Exists() || collider.World is not { } world)
            return;

        var step = Clock.FixedStep;
        if (Falls)
            Velocity -= new Vector3(0, Gravity * step, 0);
        Velocity *= MathF.Max(0, 1 - Drag * step);
        if (Frozen != Axes.None)
            Velocity *= new Vector3(IsFree(Axes.X), IsFree(Axes.Y), IsFree(Axes.Z));

        // What a first obstacle leaves of the way is gone along it, and along a second one.
        var left = Velocity * step;
        for (var turn = 0; turn < 3 && left.LengthSquared() > 1e-12f; turn++)
            left = Advance(world, collider, left);
    }

    private Vector3 Advance(PhysicsSystem world, Collider collider, Vector3 way)
    {
        var length = way.Length();
        var direction = way / length;
        if (!world.IsBlocked(collider, direction, length + Skin, out var contact))
        {
            Owner.Position += way;
            return Vector3.Zero;
        }

        var closing = -Vector3.Dot(direction, contact.Normal);
        var free = Math.Clamp(contact.Distance - Skin / closing, 0, length);
        Owner.Position += direction * free;
        Velocity += contact.Normal * MathF.Max(0, -Vector3.Dot(Velocity, contact.Normal));
        return (direction + contact.Normal * closing) * (length - free);
    }

    private float IsFree(Axes axis) => (Frozen & axis) == 0 ? 1 : 0;
}
