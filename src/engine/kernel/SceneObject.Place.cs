using System.Numerics;

namespace Engine;

public sealed partial class SceneObject
{
    private Placement? placement;
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 toWorld = Matrix4x4.Identity;
    private bool moved = true;

    /// <summary>The component that decides where it stands; missing on plain objects.</summary>
    public Placement? Placement => placement;

    /// <summary>Counts up whenever its place in the world may have changed; a cheap test for those who keep copies of it.</summary>
    public int PlaceVersion { get; private set; }

    /// <summary>Raised inside every change of its place in the world: only take note there, read the place when it is needed.</summary>
    internal event Action? Moved;

    public Vector3 LocalPosition
    {
        get => placement is null ? localPosition : placement.LocalPosition;
        set
        {
            if (placement is not null)
            {
                placement.LocalPosition = value;
            }
            else if (localPosition != value)
            {
                localPosition = value;
                MarkMoved();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;

            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;

            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees about x, y and z, turned in the order z, x, y; read back as 0 to 360.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.Of(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 WorldAngles
    {
        get => Angles.Of(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            if (!moved)
                return toWorld;

            toWorld = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            toWorld.Translation = LocalPosition;
            if (parent is not null)
                toWorld *= parent.ToWorld;
            moved = false;
            return toWorld;
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.PointFromWorld(value);
    }

    public Quaternion Rotation
    {
        get => parent is null ? localRotation : parent.Rotation * localRotation;
        set => LocalRotation = parent is null ? value : Quaternion.Inverse(parent.Rotation) * value;
    }

    /// <summary>The product of all scales from the root down; exact while no turned child stands below an uneven scale.</summary>
    public Vector3 Scale
    {
        get => parent is null ? localScale : parent.Scale * localScale;
        set
        {
            var above = parent?.Scale ?? Vector3.One;
            LocalScale = new(Ratio(value.X, above.X), Ratio(value.Y, above.Y), Ratio(value.Z, above.Z));
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>A world point in this object's own space; its centre when a scale of 0 leaves no way back.</summary>
    public Vector3 PointFromWorld(Vector3 world) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Turns +z towards a world point; keeps its rotation when it stands there itself.</summary>
    public void LookAt(Vector3 target) => LookAlong(target - Position);

    /// <summary>Turns +z along a direction; zero changes nothing.</summary>
    public void LookAlong(Vector3 direction)
    {
        if (direction.LengthSquared() > 1e-12f)
            Rotation = Angles.Looking(direction);
    }

    /// <summary>Circles a world point about an axis of length 1, and turns with it.</summary>
    public void Orbit(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(axis, degrees * Angles.ToRadians);
        (Position, Rotation) = (point + Vector3.Transform(Position - point, turn), Quaternion.Normalize(turn * Rotation));
    }

    /// <summary>Tells all below that their place in the world must be worked out anew.</summary>
    internal void MarkMoved()
    {
        PlaceVersion++;
        moved = true;
        placement?.WhenMoved();
        foreach (var child in children)
            child.MarkMoved();
        Moved?.Invoke();
    }

    private static float Ratio(float value, float by) => by == 0 ? value : value / by;
}
