using System.Numerics;

namespace Engine;

/// <summary>
/// A camera as the renderer sees it: a place, a lens, a part of the target. Left-handed, y up, looking along +z.
/// Viewport positions run from 0, 0 at the lower left to 1, 1; their z is the distance in front of the camera.
/// </summary>
public sealed class View
{
    private readonly Vector4[] sides = new Vector4[6];
    private Matrix4x4 lens = Matrix4x4.Identity;

    public View() => SetPerspective(60, 16f / 9);

    /// <summary>What is drawn into; the screen when missing.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>The part of the target that is covered, in 0..1.</summary>
    public Rect Area { get; set; } = new(0, 0, 1, 1);

    /// <summary>Fills the area first; without it the picture is drawn over what is there, in front of it.</summary>
    public Color? Background { get; set; }

    /// <summary>A bit for each layer that is seen.</summary>
    public uint Layers { get; set; } = uint.MaxValue;

    public bool Shadows { get; set; } = true;

    /// <summary>What must stay in sight: surfaces on <see cref="OpenLayers"/> have a hole where they would hide it.</summary>
    public Vector3 Subject { get; set; }

    /// <summary>A bit for each layer that opens before <see cref="Subject"/>.</summary>
    public uint OpenLayers { get; set; }

    /// <summary>Receives what is seen before transparent surfaces are drawn, which can then bend what lies behind them.</summary>
    public RenderTexture? Behind { get; set; }

    /// <summary>For each layer, how far away its objects are drawn; 0 for as far as the picture reaches.</summary>
    public float[]? CullDistances { get; set; }

    public Vector3 Position { get; private set; }
    public Vector3 Right { get; private set; } = Vector3.UnitX;
    public Vector3 Up { get; private set; } = Vector3.UnitY;
    public Vector3 Forward { get; private set; } = Vector3.UnitZ;
    public bool IsPerspective => lens.M34 != 0;
    public float Near { get; private set; } = 0.1f;
    public float Far { get; private set; } = 1000f;

    /// <summary>It shows the world as a mirror does: triangles turn the other way round.</summary>
    public bool IsMirrored => Vector3.Dot(Vector3.Cross(Right, Up), Forward) < 0;

    /// <summary>World to picture; x, y and z reach from −1 to 1 after division by w.</summary>
    public Matrix4x4 WorldToPicture { get; private set; } = Matrix4x4.Identity;

    /// <summary>Sees what another view sees in a mirror, or through a surface: only what lies before the plane.</summary>
    /// <param name="mirrored">Else it stands where the other view stands.</param>
    public void Follow(View view, Plane plane, bool mirrored)
    {
        (Near, Far, lens) = (view.Near, view.Far, view.lens);
        (Position, Right, Up, Forward) = (view.Position, view.Right, view.Up, view.Forward);
        if (mirrored)
        {
            Position -= 2 * Plane.DotCoordinate(plane, Position) * plane.Normal;
            (Right, Up, Forward) = (Vector3.Reflect(Right, plane.Normal), Vector3.Reflect(Up, plane.Normal), Vector3.Reflect(Forward, plane.Normal));
        }
        CutAt(plane);
        Combine();
    }

    public void Place(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Right = Vector3.Transform(Vector3.UnitX, rotation);
        Up = Vector3.Transform(Vector3.UnitY, rotation);
        Forward = Vector3.Transform(Vector3.UnitZ, rotation);
        Combine();
    }

    public void LookAt(Vector3 position, Vector3 target)
    {
        Position = position;
        Forward = Vector3.Normalize(target - position);
        var side = Vector3.Cross(Vector3.UnitY, Forward);
        Right = side.LengthSquared() < 1e-9f ? Vector3.UnitX : Vector3.Normalize(side);
        Up = Vector3.Cross(Forward, Right);
        Combine();
    }

    /// <param name="fieldOfView">From top to bottom, in degrees.</param>
    /// <param name="aspect">Width by height of the covered pixels.</param>
    public void SetPerspective(float fieldOfView, float aspect, float near = 0.1f, float far = 1000f)
    {
        var height = 1f / MathF.Tan(fieldOfView * MathF.PI / 360f);
        (Near, Far) = (near, far);
        lens = new Matrix4x4(
            height / aspect, 0, 0, 0,
            0, height, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
        Combine();
    }

    /// <param name="height">World units from top to bottom.</param>
    public void SetParallel(float height, float aspect, float near = 0.1f, float far = 1000f)
    {
        (Near, Far) = (near, far);
        lens = new Matrix4x4(
            2 / (height * aspect), 0, 0, 0,
            0, 2 / height, 0, 0,
            0, 0, 2 / (far - near), 0,
            0, 0, -(far + near) / (far - near), 1);
        Combine();
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var picture = Vector4.Transform(point, WorldToPicture);
        var w = picture.W == 0 ? 1e-6f : picture.W;
        return new(picture.X / w * 0.5f + 0.5f, picture.Y / w * 0.5f + 0.5f, Vector3.Dot(point - Position, Forward));
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var (origin, direction) = RayThrough(new(point.X, point.Y));
        return origin + direction * ((point.Z - Vector3.Dot(origin - Position, Forward)) / Vector3.Dot(direction, Forward));
    }

    /// <summary>Where the line of sight through a viewport position starts, and its direction of length 1.</summary>
    public (Vector3 Origin, Vector3 Direction) RayThrough(Vector2 viewport)
    {
        var side = Right * ((viewport.X * 2 - 1) / lens.M11) + Up * ((viewport.Y * 2 - 1) / lens.M22);
        return IsPerspective
            ? (Position, Vector3.Normalize(Forward + side))
            : (Position + side, Forward);
    }

    /// <summary>Whether a ball lies in the picture, or at least cuts its edge.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        foreach (ref readonly var side in sides.AsSpan())
        {
            if (Vector4.Dot(side, new Vector4(center, 1)) < -radius)
                return false;
        }
        return true;
    }

    /// <summary>Whether a box in the world lies in the picture, or at least cuts its edge.</summary>
    public bool Sees(in Bounds box, in Matrix4x4 place)
    {
        var center = new Vector4(Vector3.Transform(box.Center, place), 1);
        var x = new Vector3(place.M11, place.M12, place.M13) * box.Extents.X;
        var y = new Vector3(place.M21, place.M22, place.M23) * box.Extents.Y;
        var z = new Vector3(place.M31, place.M32, place.M33) * box.Extents.Z;
        foreach (ref readonly var side in sides.AsSpan())
        {
            var inward = new Vector3(side.X, side.Y, side.Z);
            var reach = MathF.Abs(Vector3.Dot(inward, x)) + MathF.Abs(Vector3.Dot(inward, y)) + MathF.Abs(Vector3.Dot(inward, z));
            if (Vector4.Dot(side, center) < -reach)
                return false;
        }
        return true;
    }

    /// <summary>How wide a pixel is in the world, for a picture of so many rows.</summary>
    internal float PixelAt(float distance, float rows) => 2 / (lens.M22 * rows) * (IsPerspective ? MathF.Max(distance, Near) : 1);

    internal bool IsTooFar(int layer, Vector3 center, float radius) =>
        CullDistances?[layer] is > 0 and var limit && Vector3.Distance(center, Position) - radius > limit;

    /// <summary>Tilts the near end of the picture into the plane.</summary>
    private void CutAt(Plane plane)
    {
        var normal = new Vector3(Vector3.Dot(plane.Normal, Right), Vector3.Dot(plane.Normal, Up), Vector3.Dot(plane.Normal, Forward));
        var cut = new Vector4(normal, Plane.DotCoordinate(plane, Position));
        // The corner of the picture that lies opposite the plane stays at its far end.
        var corner = new Vector4(
            (MathF.Sign(cut.X) - lens.M31) / lens.M11, (MathF.Sign(cut.Y) - lens.M32) / lens.M22, 1, (1 - lens.M33) / lens.M43);
        var depth = cut * (2 / Vector4.Dot(cut, corner));
        (lens.M13, lens.M23, lens.M33, lens.M43) = (depth.X, depth.Y, depth.Z - lens.M34, depth.W - lens.M44);
    }

    private void Combine()
    {
        var toView = new Matrix4x4(
            Right.X, Up.X, Forward.X, 0,
            Right.Y, Up.Y, Forward.Y, 0,
            Right.Z, Up.Z, Forward.Z, 0,
            -Vector3.Dot(Position, Right), -Vector3.Dot(Position, Up), -Vector3.Dot(Position, Forward), 1);
        WorldToPicture = toView * lens;

        var m = WorldToPicture;
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (sides[0], sides[1], sides[2], sides[3], sides[4], sides[5]) = (w + x, w - x, w + y, w - y, w + z, w - z);
        foreach (ref var side in sides.AsSpan())
            side /= new Vector3(side.X, side.Y, side.Z).Length();
    }
}
