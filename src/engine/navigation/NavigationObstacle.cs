using System.Numerics;

namespace Engine;

public enum ObstacleShape
{
    Capsule,
    Box,
}

/// <summary>Cuts a hole into the navigation mesh while it is on and stands still, so that agents walk around it.</summary>
public sealed class NavigationObstacle : Component
{
    private const int RoundCorners = 8;

    [Optional] public ObstacleShape Shape;

    /// <summary>The middle of the shape, in the object's own space.</summary>
    [Optional] public Vector3 Center;

    /// <summary>Of a box. A capsule has <see cref="Radius"/> and <see cref="Height"/>.</summary>
    [Optional] public Vector3 Size = Vector3.One;
    [Optional] public float Radius = 0.5f;
    [Optional] public float Height = 2;

    [Optional] public bool Carves = true;

    /// <summary>Moved farther than this, it counts as moving and its hole closes.</summary>
    [Optional] public float MoveThreshold = 0.1f;

    /// <summary>Seconds that it must stand before it cuts.</summary>
    [Optional] public float TimeToStand = 0.5f;

    /// <summary>Agents whose mask has this area walk through it; null for none.</summary>
    public int? OpenTo
    {
        get;
        set => (field, Hole) = (value, field == value ? Hole : null);
    }

    private NavigationSystem? system;
    private Vector3 stoodAt;
    private float stoodFor;

    /// <summary>What it cuts now.</summary>
    internal Hole? Hole { get; private set; }

    /// <summary>Takes the shape of an upright capsule.</summary>
    public void Fit(CapsuleCollider capsule, float moveThreshold, float timeToStationary)
    {
        (Shape, Center, Radius, Height) = (ObstacleShape.Capsule, capsule.Center, capsule.Radius, capsule.Height);
        (MoveThreshold, TimeToStand) = (moveThreshold, timeToStationary);
    }

    protected internal override void WhenEnabled()
    {
        (stoodAt, stoodFor, Hole) = (Owner.Position, 0, null);
        system = NavigationSystem.Running;
        system?.Add(this);
    }

    protected internal override void WhenDisabled() => system?.Remove(this);

    /// <summary>True when its hole has opened or closed.</summary>
    internal bool Update(float seconds)
    {
        stoodFor += seconds;
        if (Vector3.Distance(Owner.Position, stoodAt) > MoveThreshold)
            (stoodAt, stoodFor) = (Owner.Position, -seconds);

        var cuts = Carves && stoodFor >= TimeToStand;
        if (cuts == Hole is not null)
            return false;

        Hole = cuts ? Outline() : null;
        return true;
    }

    private Hole Outline()
    {
        var isBox = Shape == ObstacleShape.Box;
        var corners = new Vector3[isBox ? 4 : RoundCorners];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / corners.Length);
            var offset = isBox ? new Vector3(MathF.Sign(cos), 0, MathF.Sign(sin)) * Size / 2 : new Vector3(cos, 0, sin) * Radius;
            corners[i] = Owner.PointToWorld(Center + offset);
        }
        if (Walkway.Turn(corners[0], corners[1], corners[2]) < 0)
            Array.Reverse(corners);

        return new(corners, Owner.PointToWorld(Center), MathF.Abs((isBox ? Size.Y : Height) * Owner.Scale.Y), OpenTo);
    }
}
