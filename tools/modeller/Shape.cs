namespace Modeller;

/// <summary>Which bones a corner follows: one, or a share of another one too.</summary>
public readonly record struct Pull(int Bone, int Other = 0, float Share = 0)
{
    public static implicit operator Pull(Bones bone) => new((int)bone);

    public static Pull Between(Bones bone, Bones other, float share = 0.5f) => new((int)bone, (int)other, share);
}

/// <summary>What a player can give another colour. The corners' own colours are multiplied with it.</summary>
public enum Dye
{
    None,
    Hair,
    Skin,
    Eye,

    // The four areas of a costume.
    Cloth,
    Lining,
    Trim,
    Leather,
}

/// <param name="Glow">Shines by itself.</param>
/// <param name="Layers">Of ground, the number of its grain in x, see <see cref="GroundLayers"/>. Of grass, which blade it is, and 1 at the tip.</param>
public readonly record struct Corner(Vector3 Position, Color Color, Pull Pull = default, bool Glow = false, Dye Dye = Dye.None, Vector2 Layers = default);

/// <summary>A cross-section of a loft: an ellipse, or with a higher squareness a rounded box.</summary>
public readonly record struct Ring(Vector3 Center, float Width, float Depth, Color Color, Pull Pull = default)
{
    public float Squareness { get; init; } = 2;
    public Quaternion Tilt { get; init; } = Quaternion.Identity;
    public Dye Dye { get; init; }

    public Ring(float height, float radius, Color color) : this(new(0, height, 0), radius, radius, color) { }
}

/// <summary>A point that a tube passes through, with its radius there.</summary>
public readonly record struct Knot(float X, float Y, float Z, float Radius, Pull Pull = default, Color? Color = null)
{
    public Vector3 Center => new(X, Y, Z);
}

/// <summary>Triangles in the making, three corners each, clockwise as seen from the front. Normals come last, from their faces.</summary>
public sealed class Shape
{
    public List<Corner> Corners { get; } = [];

    /// <summary>A skin around cross-sections, closed at both ends.</summary>
    public static Shape Loft(int sides, params ReadOnlySpan<Ring> rings)
    {
        var shape = new Shape();
        var (first, last) = (rings[0], rings[^1]);
        for (var side = 0; side < sides; side++)
        {
            var (from, to) = ((float)side / sides, (side + 1f) / sides);
            shape.Face(new(first.Center, first.Color, first.Pull, Dye: first.Dye), On(first, to), On(first, from));
            for (var i = 1; i < rings.Length; i++)
                shape.Quad(On(rings[i - 1], from), On(rings[i - 1], to), On(rings[i], to), On(rings[i], from));
            shape.Face(new(last.Center, last.Color, last.Pull, Dye: last.Dye), On(last, from), On(last, to));
        }
        return shape.Outward();
    }

    /// <summary>A round skin along a path that turns gently.</summary>
    public static Shape Tube(int sides, Color color, params Knot[] knots)
    {
        var (rings, tilt, way) = (new Ring[knots.Length], Quaternion.Identity, Vector3.UnitY);
        for (var i = 0; i < knots.Length; i++)
        {
            // Each ring is turned on from the one before it, so that the skin does not twist.
            var next = Vector3.Normalize(knots[Math.Min(i + 1, knots.Length - 1)].Center - knots[Math.Max(i - 1, 0)].Center);
            var turn = new Quaternion(Vector3.Cross(way, next), 1 + Vector3.Dot(way, next));
            (tilt, way) = ((turn.Length() < 1e-4f ? new Quaternion(1, 0, 0, 0) : Quaternion.Normalize(turn)) * tilt, next);
            rings[i] = new(knots[i].Center, knots[i].Radius, knots[i].Radius, knots[i].Color ?? color, knots[i].Pull) { Tilt = tilt };
        }
        return Loft(sides, rings);
    }

    public static Shape Spike(Vector3 from, Vector3 to, float radius, Color color, Pull pull) =>
        Tube(4, color, new(from.X, from.Y, from.Z, radius, pull), new(to.X, to.Y, to.Z, 0.002f, pull));

    public static Shape Egg(Vector3 center, Vector3 radii, Color color, Pull pull, int detail = 1) =>
        Ball(color, detail, pull).Scale(radii.X, radii.Y, radii.Z).Move(center);

    /// <summary>A skin from one corner to a row of others, seen from both sides.</summary>
    public static Shape Fan(Corner hub, params Corner[] edge)
    {
        var shape = new Shape();
        for (var i = 1; i < edge.Length; i++)
            shape.Face(hub, edge[i - 1], edge[i]).Face(hub, edge[i], edge[i - 1]);
        return shape;
    }

    private static Corner On(in Ring ring, float part)
    {
        var (sine, cosine) = MathF.SinCos(part * MathF.Tau);
        var power = 2 / ring.Squareness;
        var (x, z) = (MathF.CopySign(MathF.Pow(MathF.Abs(cosine), power), cosine), MathF.CopySign(MathF.Pow(MathF.Abs(sine), power), sine));
        var offset = Vector3.Transform(new(x * ring.Width, 0, z * ring.Depth), ring.Tilt);
        return new(ring.Center + offset, ring.Color, ring.Pull, Dye: ring.Dye);
    }

    /// <summary>A ball of 20, 80 or 320 faces.</summary>
    public static Shape Ball(Color color, int detail = 1, Pull pull = default)
    {
        const float G = 1.618034f;
        Vector3[] points =
        [
            new(-1, G, 0), new(1, G, 0), new(-1, -G, 0), new(1, -G, 0), new(0, -1, G), new(0, 1, G),
            new(0, -1, -G), new(0, 1, -G), new(G, 0, -1), new(G, 0, 1), new(-G, 0, -1), new(-G, 0, 1),
        ];
        int[] faces =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        var corners = Array.ConvertAll(faces, index => Vector3.Normalize(points[index]));
        for (; detail > 0; detail--)
        {
            var finer = new List<Vector3>();
            for (var i = 0; i < corners.Length; i += 3)
            {
                var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
                var (ab, bc, ca) = (Vector3.Normalize(a + b), Vector3.Normalize(b + c), Vector3.Normalize(c + a));
                finer.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
            }
            corners = [.. finer];
        }
        var shape = new Shape();
        shape.Corners.AddRange(corners.Select(corner => new Corner(corner, color, pull)));
        return shape.Outward();
    }

    /// <summary>Stands on the ground, narrower at the top when asked.</summary>
    public static Shape Block(float width, float height, float depth, Color color, float top = 1, Pull pull = default)
    {
        var shape = new Shape();
        var (x, z) = (width / 2, depth / 2);
        Corner At(float side, float up, float front) =>
            new(new(side * x * (up > 0 ? top : 1), up * height, front * z * (up > 0 ? top : 1)), color, pull);
        shape.Quad(At(-1, 0, -1), At(1, 0, -1), At(1, 1, -1), At(-1, 1, -1));
        shape.Quad(At(1, 0, 1), At(-1, 0, 1), At(-1, 1, 1), At(1, 1, 1));
        shape.Quad(At(1, 0, -1), At(1, 0, 1), At(1, 1, 1), At(1, 1, -1));
        shape.Quad(At(-1, 0, 1), At(-1, 0, -1), At(-1, 1, -1), At(-1, 1, 1));
        shape.Quad(At(-1, 1, -1), At(1, 1, -1), At(1, 1, 1), At(-1, 1, 1));
        shape.Quad(At(-1, 0, 1), At(1, 0, 1), At(1, 0, -1), At(-1, 0, -1));
        return shape.Outward();
    }

    /// <summary>Cloth over a grid, seen from both sides.</summary>
    public static Shape Cloth(int columns, int rows, Func<float, float, Corner> at)
    {
        var shape = new Shape();
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var (left, right, top, bottom) = ((float)column / columns, (column + 1f) / columns, (float)row / rows, (row + 1f) / rows);
                shape.Quad(at(left, bottom), at(right, bottom), at(right, top), at(left, top));
                shape.Quad(at(right, bottom), at(left, bottom), at(left, top), at(right, top));
            }
        }
        return shape;
    }

    public Shape Face(Corner a, Corner b, Corner c)
    {
        if (Vector3.Cross(b.Position - a.Position, c.Position - a.Position).LengthSquared() > 1e-14f)
            Corners.AddRange([a, b, c]);
        return this;
    }

    public Shape Quad(Corner a, Corner b, Corner c, Corner d) => Face(a, b, c).Face(a, c, d);

    public Shape Add(params ReadOnlySpan<Shape> others)
    {
        foreach (var other in others)
            Corners.AddRange(other.Corners);
        return this;
    }

    public Shape Copy() => new Shape().Add(this);

    public Shape Change(Func<Corner, Corner> change)
    {
        for (var i = 0; i < Corners.Count; i++)
            Corners[i] = change(Corners[i]);
        return this;
    }

    public Shape Bend(Func<Vector3, Vector3> bend) => Change(corner => corner with { Position = bend(corner.Position) });

    public Shape Paint(Func<Vector3, Color, Color> paint) => Change(corner => corner with { Color = paint(corner.Position, corner.Color) });

    public Shape Glow() => Change(static corner => corner with { Glow = true });

    public Shape Dyed(Dye dye) => Change(corner => corner with { Dye = dye });

    /// <summary>Gives what can be dyed its colours for good.</summary>
    public Shape Settle(Color hair, Color skin, Color eye) => Change(corner => corner with
    {
        Dye = Dye.None,
        Color = corner.Dye switch
        {
            Dye.Hair => corner.Color * hair,
            Dye.Skin => corner.Color * skin,
            Dye.Eye => corner.Color * eye,
            _ => corner.Color,
        },
    });

    /// <summary>Splits each edge whose middle is in a region, so that its faces are finer there.</summary>
    public Shape Refine(Func<Vector3, bool> region)
    {
        var coarse = Corners.ToArray();
        Corners.Clear();
        for (var i = 0; i < coarse.Length; i += 3)
        {
            // The corner between two split edges comes first, or the one across the only split edge.
            var (a, b, c) = (coarse[i], coarse[i + 1], coarse[i + 2]);
            var (ab, bc, ca) = (IsSplit(a, b), IsSplit(b, c), IsSplit(c, a));
            if ((ab && bc && !ca) || (ca && !ab && !bc))
                (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab);
            else if ((bc && ca && !ab) || (ab && !bc && !ca))
                (a, b, c, ab, bc, ca) = (c, a, b, ca, ab, bc);

            if (ab && bc && ca)
                Face(a, Middle(a, b), Middle(c, a)).Face(Middle(a, b), b, Middle(b, c)).Face(Middle(c, a), Middle(b, c), c).Face(Middle(a, b), Middle(b, c), Middle(c, a));
            else if (ab && ca)
                Face(a, Middle(a, b), Middle(c, a)).Quad(Middle(a, b), b, c, Middle(c, a));
            else if (bc)
                Face(a, b, Middle(b, c)).Face(a, Middle(b, c), c);
            else
                Face(a, b, c);
        }
        return this;

        bool IsSplit(Corner from, Corner to) => region((from.Position + to.Position) / 2);

        static Corner Middle(Corner first, Corner second) =>
            first with { Position = (first.Position + second.Position) / 2, Color = Color.Mix(first.Color, second.Color, 0.5f) };
    }

    public Shape Scale(float x, float y, float z) => Bend(position => position * new Vector3(x, y, z)).Outward(x * y * z < 0);

    public Shape Scale(float all) => Scale(all, all, all);

    public Shape Turn(float x, float y, float z)
    {
        var rotation = Angles.ToRotation(new(x, y, z));
        return Bend(position => Vector3.Transform(position, rotation));
    }

    public Shape Move(Vector3 by) => Bend(position => position + by);

    public Shape Move(float x, float y, float z) => Move(new(x, y, z));

    /// <summary>The same on the other side; bones of the right change places with those of the left.</summary>
    public Shape Mirrored() => Copy()
        .Change(static corner => corner with
        {
            Position = corner.Position with { X = -corner.Position.X },
            Pull = Pull.Between(Rig.Opposite((Bones)corner.Pull.Bone), Rig.Opposite((Bones)corner.Pull.Other), corner.Pull.Share),
        })
        .Flip();

    /// <summary>Adds the same on the other side.</summary>
    public Shape Paired() => Add(Mirrored());

    /// <summary>Dents and bumps, the same for corners at the same place.</summary>
    public Shape Roughen(float strength, float scale, int seed) => Bend(position => position + strength * new Vector3(
        Noise.At(position * scale, seed), Noise.At(position * scale, seed + 1), Noise.At(position * scale, seed + 2)));

    /// <summary>Darker below, as if the sky were half hidden there.</summary>
    public Shape Shade(float bottom, float top, float darkness = 0.55f) => Paint((position, color) =>
    {
        var light = float.Lerp(darkness, 1, Math.Clamp((position.Y - bottom) / (top - bottom), 0, 1));
        return new Color(color.R * light, color.G * light, color.B * light);
    });

    /// <summary>Shows the other side of its faces.</summary>
    public Shape Flip()
    {
        for (var i = 0; i < Corners.Count; i += 3)
            (Corners[i + 1], Corners[i + 2]) = (Corners[i + 2], Corners[i + 1]);
        return this;
    }

    /// <summary>Turns each face of an open shape to the side that is out.</summary>
    public Shape Toward(Func<Vector3, Vector3> outward)
    {
        for (var i = 0; i < Corners.Count; i += 3)
        {
            var (a, b, c) = (Corners[i].Position, Corners[i + 1].Position, Corners[i + 2].Position);
            if (Vector3.Dot(Vector3.Cross(c - a, b - a), outward((a + b + c) / 3)) < 0)
                (Corners[i + 1], Corners[i + 2]) = (Corners[i + 2], Corners[i + 1]);
        }
        return this;
    }

    /// <summary>A closed shape may be laid either way round: its volume tells which side is out.</summary>
    public Shape Outward(bool isMirrored = false)
    {
        if (isMirrored)
            return Flip();

        var volume = 0f;
        for (var i = 0; i < Corners.Count; i += 3)
            volume += Vector3.Dot(Corners[i].Position, Vector3.Cross(Corners[i + 2].Position, Corners[i + 1].Position));
        return volume < 0 ? Flip() : this;
    }
}
