namespace Modeller;

/// <summary>Hair is made of flat locks that are pointed at their ends, over a cap that hides what lies between them.</summary>
public sealed class Strands(Skull skull)
{
    private int seed;

    private Shape Shape { get; } = new();

    public static Color Shade(float brightness) => new(brightness, brightness, brightness);

    /// <param name="broad">Which way it is broad; without, it lies flat on the head.</param>
    public static Shape Lock(Vector3[] path, float width, float thickness, float brightness, Vector3? broad = null)
    {
        var rings = new Ring[path.Length];
        for (var i = 0; i < path.Length; i++)
        {
            var (place, part) = (path[i], i / (path.Length - 1f));
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            var aside = broad is { } given ? given - along * Vector3.Dot(given, along)
                : Vector3.Cross(along, place - Skull.Center with { Y = MathF.Min(place.Y, Skull.Center.Y) });
            aside = Vector3.Normalize(aside);
            var outward = Vector3.Cross(aside, along);
            var tilt = Quaternion.CreateFromRotationMatrix(new(
                aside.X, aside.Y, aside.Z, 0, along.X, along.Y, along.Z, 0, outward.X, outward.Y, outward.Z, 0, 0, 0, 0, 1));
            var size = part < 0.5f ? float.Lerp(0.62f, 1, part * 2) : MathF.Max(0.04f, 1 - MathF.Pow(part * 2 - 1, 2.2f));
            var light = brightness * (0.76f + 0.34f * MathF.Sin(part * MathF.PI));
            rings[i] = new(place, width / 2 * size, thickness / 2 * size, Shade(MathF.Min(1, light)), PullAt(place)) { Tilt = tilt };
        }
        return Shape.Loft(4, rings);
    }

    /// <summary>The hair closest to the skin.</summary>
    /// <param name="line">Where it ends, in degrees from the crown, for an angle round the head.</param>
    public Strands Cap(Func<float, float> line, float lift = 0.007f, float brightness = 0.6f)
    {
        const int Columns = 32, Rows = 7;
        var cap = new Shape();
        for (var column = 0; column < Columns; column++)
        {
            for (var row = 0; row < Rows; row++)
                cap.Quad(At(column, row), At(column + 1, row), At(column + 1, row + 1), At(column, row + 1));
        }
        Shape.Add(cap.Toward(static place => place - Skull.Center));
        return this;

        Corner At(int column, int row)
        {
            var (around, part) = (column % Columns * 360f / Columns - 180, (float)row / Rows);
            var height = lift * MathF.Sqrt(1 - part * part * 0.96f);
            return new(skull.At(around, part * line(around), height), Shade(brightness * (1 - part * 0.12f)), Bones.Head);
        }
    }

    /// <summary>Locks side by side over the head. Angles go round from the front, and down from the crown.</summary>
    /// <param name="drift">How far they turn aside on their way down.</param>
    /// <param name="hang">How far they hang on below the last angle, in metres.</param>
    public Strands Comb(int count, (float From, float To) around, (float From, float To) down, float width, float lift = 0.01f, float drift = 0, float hang = 0, float thickness = 0.016f, float curl = 0, float flare = 1)
    {
        for (var i = 0; i < count; i++)
        {
            var start = float.Lerp(around.From, around.To, count == 1 ? 0.5f : i / (count - 1f)) + Chance() * 3;
            var (end, light, rise) = (down.To + Chance() * 5, 0.84f + Chance() * 0.1f, lift + Chance() * 0.0015f);
            var path = new List<Vector3>();
            for (var step = 0; step <= 6; step++)
            {
                var part = step / 6f;
                path.Add(skull.At(start + drift * part * part, float.Lerp(down.From, end, part), rise * (0.55f + 0.75f * MathF.Sin(MathF.Min(1, part + 0.25f) * MathF.PI * 0.62f))));
            }
            var last = path[^1];
            var flow = Vector3.Normalize(last with { Y = 0 } - new Vector3(0, 0, 0.01f));
            for (var step = 1; step <= 5 && hang > 0; step++)
            {
                var part = step / 5f;
                var wave = curl * MathF.Sin(part * 7 + i * 1.3f);
                path.Add(last + new Vector3(flow.Z, 0, -flow.X) * wave + flow * flare * (0.012f * MathF.Sin(part * 2.6f) + 0.03f * part * part) + new Vector3(0, -hang * part * (1 + Chance() * 0.06f), 0));
            }
            Shape.Add(Lock([.. path], width, thickness, light));
        }
        return this;
    }

    /// <summary>Locks from the hairline to the place where the hair is tied.</summary>
    public Strands Gather(int count, (float From, float To) around, Func<float, float> line, (float Around, float Down) knot, float width = 0.034f, float lift = 0.011f)
    {
        var goal = Skull.Way(knot.Around, knot.Down);
        for (var i = 0; i < count; i++)
        {
            var start = float.Lerp(around.From, around.To, i / (count - 1f)) + Chance() * 2;
            var from = Skull.Way(start, line(start) - 3);
            Shape.Add(Lock(
                [.. Enumerable.Range(0, 8).Select(step => OnWay(step / 7f))], width, 0.015f, 0.84f + Chance() * 0.1f));

            Vector3 OnWay(float part)
            {
                var way = Vector3.Normalize(Vector3.Lerp(from, goal, part));
                return skull.At(way) + way * lift * (0.35f + 0.8f * MathF.Sin(MathF.Min(1, part * 1.6f) * MathF.PI / 2));
            }
        }
        return this;
    }

    /// <summary>Locks that stand off the head.</summary>
    /// <param name="way">Where they point, beside away from the skin.</param>
    /// <param name="broad">Which way they are broad.</param>
    public Strands Tufts(int count, (float Around, float Down) from, (float Around, float Down) to, Vector3 way, float length, float width, Vector3 broad)
    {
        var (first, last) = (Skull.Way(from.Around, from.Down), Skull.Way(to.Around, to.Down));
        for (var i = 0; i < count; i++)
        {
            var outward = Vector3.Normalize(Vector3.Lerp(first, last, count == 1 ? 0 : i / (count - 1f)));
            var (root, reach) = (skull.At(outward), length * (1 + Chance() * 0.12f));
            var (along, light) = (Vector3.Normalize(outward + way + new Vector3(Chance() * 0.1f, 0, 0)), 0.9f + Chance() * 0.08f);
            Shape.Add(Lock(
                [.. Enumerable.Range(0, 6).Select(step => step / 5f).Select(part => root - outward * 0.006f + (Vector3.Lerp(outward, along, MathF.Min(1, part * 1.4f)) * reach * part))],
                width, width * 0.55f, light, broad));
        }
        return this;
    }

    /// <summary>Locks that fall from where the hair is tied.</summary>
    public Strands Tail(int count, (float Around, float Down) knot, float length, float width, float spread = 0.03f)
    {
        var outward = Skull.Way(knot.Around, knot.Down);
        var root = skull.At(outward) + outward * 0.012f;
        for (var i = 0; i < count; i++)
        {
            var side = new Vector3(Chance() * spread, 0, Chance() * spread * 0.5f);
            Shape.Add(Lock(
                [.. Enumerable.Range(0, 8).Select(step => step / 7f).Select(part => root + outward * 0.075f * MathF.Sin(part * 2.2f) + side * part + new Vector3(0, 0.012f * MathF.Sin(part * 6) - length * part * part * (1.4f - 0.4f * part), 0))],
                width, width * 0.62f, 0.86f + Chance() * 0.1f));
        }
        return this;
    }

    /// <summary>A plait that hangs down the back.</summary>
    public Strands Plait((float Around, float Down) knot, float length, float width)
    {
        var root = skull.At(knot.Around, knot.Down, 0.006f);
        const int Turns = 11;
        for (var i = 0; i < Turns; i++)
        {
            var part = i / (Turns - 1f);
            var place = root + new Vector3(0, -length * part, -0.02f * MathF.Sin(part * 3));
            var size = width * (1 - part * 0.45f);
            foreach (var side in (float[])[-1, 1])
            {
                Shape.Add(Modeller.Shape.Ball(Shade(0.72f + 0.2f * ((i + (side > 0 ? 1 : 0)) % 2)), 1).Scale(size * 0.42f, size * 0.72f, size * 0.46f)
                    .Turn(0, 0, side * 32).Move(place + new Vector3(side * size * 0.27f, side * size * 0.12f, 0)).Change(static corner => corner with { Pull = PullAt(corner.Position) }));
            }
        }
        return Add(Modeller.Shape.Egg(root - new Vector3(0, length + 0.03f, 0.002f), new(width * 0.2f, 0.034f, width * 0.2f), Shade(0.9f), PullAt(root - Vector3.UnitY * length)));
    }

    /// <summary>Only what can be seen of it, on a head like this.</summary>
    public Shape ToShape() => Shape.WithoutUnseen(skull.ToShape().Simplify(300));

    public Strands Add(Shape other)
    {
        Shape.Add(other);
        return this;
    }

    /// <summary>Long hair lies on the back and moves with it.</summary>
    private static Pull PullAt(Vector3 place) => Pull.Between(Bones.Head, Bones.Chest, Math.Clamp((1.56f - place.Y) / 0.16f, 0, 0.9f));

    private float Chance() => Noise.Hash(seed++, 3, 5, 7) * 2 - 1;
}
