namespace Modeller;

/// <summary>A round place on a map.</summary>
public readonly record struct Spot(float X, float Z, float Radius)
{
    public Vector2 Middle => new(X, Z);

    /// <summary>Metres to its edge; below 0 within it.</summary>
    public float DistanceTo(Vector2 place) => Vector2.Distance(place, Middle) - Radius;
}

/// <param name="Slope">How many metres it takes to rise; less than its height makes a cliff that nobody climbs.</param>
public readonly record struct Hill(Spot Foot, float Height, float Slope)
{
    public bool IsCliff => Slope < Height;
}

/// <summary>
/// The ground of a map with all that grows and lies on it. Hills rise around it and close it off; ways and clearings are
/// level. What was built there by hand stands in the map's scene file.
/// </summary>
public sealed partial class Land(Look look, int seed)
{
    /// <summary>People get this far into the woods around, as <see cref="Beyond"/> measures it.</summary>
    private const float Edge = 54;
    private const float Margin = 21, Piece = 30, UsualRoll = 2.6f;

    private readonly List<(Spot Spot, float Darkness)> shadows = [];
    private readonly Shape solids = new();

    /// <summary>How far people get from the middle, to the east and to the north.</summary>
    public Vector2 Reach { get; init; } = new(Edge);

    /// <summary>Side of a square of the ground.</summary>
    public float Cell { get; init; } = 1.5f;

    /// <summary>Without facets, at twice the bytes.</summary>
    public bool IsSmooth { get; init; }

    /// <summary>Height of the ground's waves.</summary>
    public float Roll { get; init; } = UsualRoll;

    /// <summary>Height of the hills around.</summary>
    public float Rim { get; init; } = 13;

    /// <summary>Roads, as points to be joined.</summary>
    public required Vector2[][] Roads { get; init; }

    /// <summary>Level places of trodden earth.</summary>
    public Spot[] Clearings { get; init; } = [];
    public Hill[] Hills { get; init; } = [];

    /// <summary>Where nothing grows: houses and what else is built.</summary>
    public Spot[] Buildings { get; set; } = [];

    /// <summary>Where no tree or rock may be in the way: the places that the map's tables name.</summary>
    public Spot[] Places { get; set; } = [];

    /// <summary>How far the ground goes from the middle.</summary>
    public Vector2 Half => Reach + new Vector2(Margin);

    public void Save(string folder)
    {
        // The woods around are dark by themselves: only what grows within them throws shadows.
        var (within, around) = (new GlbWriter { Emission = look.Radiance }, new GlbWriter { Emission = look.Radiance });
        var chance = new Random(seed);
        Grow(within, around, chance);
        Sow(folder);
        AddPieces(around, "Paving", Paving(chance));
        SaveWater(folder);
        PlantShores(around, chance);
        var decks = new Shape();
        foreach (var bridge in Bridges)
            within.Add("Bridge", Build(bridge, decks));
        around.Add("Mountains", Mountains());
        if (!within.IsEmpty)
            within.Save(Path.Combine(folder, "Within.glb"));
        around.Save(Path.Combine(folder, "Around.glb"));

        var ground = new GlbWriter { IsGround = true };
        AddPieces(ground, "Ground", WithStrata(Grid(CornerAt)).Add(decks), IsSmooth ? 60 : 0);
        ground.Save(Path.Combine(folder, "Ground.glb"));

        var sky = new GlbWriter();
        AddPieces(sky, "Sky", Sky(), crease: IsSmooth ? 180 : 0, size: 260);
        sky.Save(Path.Combine(folder, "Sky.glb"));

        var solid = new GlbWriter { IsUnseen = true };
        solid.Add("Solid", solids);
        solid.Save(Path.Combine(folder, "Solid.glb"));
    }

    /// <summary>Metres beyond where people can get; below 0 within.</summary>
    public float Outside(Vector2 place) => Beyond(place) - Edge;

    public bool IsInside(Vector3 point) => Outside(new(point.X, point.Z)) < 0;

    /// <summary>Neither under water nor up a cliff.</summary>
    public bool IsWalkable(Vector3 point) => IsInside(point) && point.Y > WaterLevel - 0.25f && CliffAt(new(point.X, point.Z)) > -1.5f;

    private float HeightAt(float x, float z)
    {
        var place = new Vector2(x, z);
        var detail = Noise.Hills(x / 11, z / 11, seed + 5) * 0.55f * Roll / UsualRoll;
        var level = Math.Clamp(1 - (RoadAt(place) - 2.2f) / 6, 0, 1);
        var height = WaveAt(place) + detail * (1 - level);
        foreach (var clearing in Clearings)
        {
            var part = Smooth(1 - (Vector2.Distance(place, clearing.Middle) - clearing.Radius * 0.7f) / (clearing.Radius * 0.6f));
            height = float.Lerp(height, WaveAt(clearing.Middle), part);
        }

        var shore = ShoreAt(place);
        if (shore < Bank)
            height = float.Lerp(height, WaterLevel - Depth, Smooth((Bank - shore) / (Bank * 2)));
        foreach (var hill in Hills)
            height += hill.Height * Smooth(-FootOf(hill, place) / hill.Slope);

        // Rivers cut some way into the hills around.
        var rim = Smooth((Beyond(place) - 50 - Noise.At(x / 13, z / 13, seed + 9) * 4 - Smooth(1 - shore / 9) * 9) / 22);
        return height + rim * (Rim + Noise.Hills(x / 17, z / 17, seed + 12) * 7);
    }

    private Vector3 OnGround(Vector2 place) => new(place.X, HeightAt(place.X, place.Y), place.Y);

    private float WaveAt(Vector2 place) => MathF.Max(Noise.Hills(place.X / 46, place.Y / 46, seed) * Roll, WaterLevel + 0.5f);

    private float FootOf(Hill hill, Vector2 place) => hill.Foot.DistanceTo(place) + Noise.At(place.X / 5, place.Y / 5, seed + 15) * MathF.Min(1.8f, hill.Foot.Radius / 5);

    /// <summary>Metres to the foot of the nearest cliff.</summary>
    private float CliffAt(Vector2 place) => Hills.Where(static hill => hill.IsCliff).Select(hill => FootOf(hill, place)).Append(float.MaxValue).Min();

    /// <summary>Triangles over the whole land, or over those of its squares that are wanted.</summary>
    private Shape Grid(Func<float, float, Corner> at, Func<Vector3, bool>? isWanted = null)
    {
        var (columns, rows) = ((int)(Half.X * 2 / Cell), (int)(Half.Y * 2 / Cell));
        var corners = new Corner[columns + 1, rows + 1];
        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column <= columns; column++)
                corners[column, row] = at(column * Cell - Half.X, row * Cell - Half.Y);
        }
        var grid = new Shape();
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var (a, b, c, d) = (corners[column, row], corners[column + 1, row], corners[column + 1, row + 1], corners[column, row + 1]);
                if (isWanted is not null && !((Corner[])[a, b, c, d]).Any(corner => isWanted(corner.Position)))
                    continue;

                // The diagonals change about, so that no grain shows.
                if ((row + column) % 2 == 0)
                    grid.Face(a, b, c).Face(a, c, d);
                else
                    grid.Face(a, b, d).Face(b, c, d);
            }
        }
        return grid;
    }

    private Color ColorAt(float x, float z) => CornerAt(x, z).Color;

    private Corner CornerAt(float x, float z)
    {
        var (place, height) = (new Vector2(x, z), HeightAt(x, z));
        var tone = Math.Clamp(0.5f + Noise.Hills(x / 14, z / 14, seed + 20) * 0.9f + height * 0.05f, 0, 0.999f) * 2;
        var color = Color.Mix(look.Grass[(int)tone], look.Grass[(int)tone + 1], tone % 1);
        if (look.Patches is { } patches)
            color = Color.Mix(color, patches, PatchAt(place) * 0.85f);

        var slope = new Vector2(HeightAt(x + 0.8f, z) - HeightAt(x - 0.8f, z), HeightAt(x, z + 0.8f) - HeightAt(x, z - 0.8f)).Length() / 1.6f;
        var (rock, sand) = (Smooth((slope - 0.62f) / 0.35f), Smooth((Bank + 2.5f - ShoreAt(place)) / 3.5f));
        color = Color.Mix(Color.Mix(color, look.Cliff, rock), look.Shore, sand);

        var ragged = Noise.At(x / 2.3f, z / 2.3f, seed + 30) * 0.8f;
        var worn = Smooth((3.1f - RoadAt(place) + ragged) / 1.7f);
        foreach (var clearing in Clearings)
            worn = MathF.Max(worn, 0.85f * Smooth((clearing.Radius * 0.62f - Vector2.Distance(place, clearing.Middle) + ragged * 2) / 3));
        foreach (var square in Squares)
            worn = MathF.Max(worn, Smooth(0.8f - square.DistanceTo(place) / 1.7f));
        var path = Props.Darker(look.Path, 0.92f + Noise.At(x / 1.7f, z / 1.7f, seed + 33) * 0.09f);
        color = Color.Mix(color, path, worn);

        // Moss grows between the stones of a ruin.
        if (!IsTown && Squares.Length > 0)
            color = Color.Mix(color, look.Grass[0], Smooth(-Squares.Min(square => square.DistanceTo(place)) / 2) * 0.85f);

        var light = 1f;
        foreach (var (spot, darkness) in shadows)
            light *= 1 - darkness * Smooth(0.15f - spot.DistanceTo(place) / spot.Radius);
        return new(new(x, height, z), Props.Darker(color, light), Layers: new(GroundLayers.Mix(sand, worn, rock), 0));
    }

    /// <summary>Cuts steep faces into level bands of two colours, as layered rock has them.</summary>
    private Shape WithStrata(Shape ground)
    {
        const float Band = 1.7f;
        if (look.Strata is not { } strata)
            return ground;

        var layered = new Shape();
        foreach (var face in ground.Corners.Chunk(3))
        {
            var (low, high) = (face.Min(static corner => corner.Position.Y), face.Max(static corner => corner.Position.Y));
            if (high - low < Cell * 1.1f || low < WaterLevel + 0.3f || Beyond(new(face[0].Position.X, face[0].Position.Z)) > Edge + 14)
            {
                layered.Face(face[0], face[1], face[2]);
                continue;
            }

            for (var band = (int)MathF.Floor(low / Band); band * Band < high; band++)
            {
                var color = Color.Mix(look.Cliff, strata, (band & 1) * 0.6f + Noise.Hash(band, 0, 0, seed) * 0.4f);
                var slice = Clip(Clip([.. face.Select(static corner => corner.Position)], band * Band, 1), (band + 1) * Band, -1);
                for (var i = 2; i < slice.Count; i++)
                    layered.Face(Rock(slice[0]), Rock(slice[i - 1]), Rock(slice[i]));

                Corner Rock(Vector3 point) => new(point, color, Layers: new(GroundLayers.Rock, 0));
            }
        }
        return layered;
    }

    /// <summary>The part of a polygon above a height, or with a side of −1 below it.</summary>
    private static List<Vector3> Clip(List<Vector3> polygon, float height, int side)
    {
        var kept = new List<Vector3>();
        for (var i = 0; i < polygon.Count; i++)
        {
            var (from, to) = (polygon[i], polygon[(i + 1) % polygon.Count]);
            if ((from.Y - height) * side >= 0)
                kept.Add(from);
            if ((from.Y - height) * (to.Y - height) >= 0)
                continue;

            // Always from below, so that both faces at an edge get the very same point.
            var (low, high) = from.Y < to.Y ? (from, to) : (to, from);
            kept.Add(Vector3.Lerp(low, high, (height - low.Y) / (high.Y - low.Y)));
        }
        return kept;
    }

    /// <summary>Cut into squares, so that only what is in view is drawn.</summary>
    private void AddPieces(GlbWriter writer, string name, Shape whole, float crease = 0, float size = Piece)
    {
        var pieces = whole.Corners.Chunk(3).GroupBy(face =>
        {
            var middle = (face[0].Position + face[1].Position + face[2].Position) / 3;
            return $"{name} {MathF.Floor((middle.X + Half.X) / size)} {MathF.Floor((middle.Z + Half.Y) / size)}";
        });
        foreach (var piece in pieces)
            writer.Add(piece.Key, piece.Aggregate(new Shape(), static (shape, face) => shape.Face(face[0], face[1], face[2])), crease, isPiece: true);
    }

    /// <summary>How far out, in an oblong with round corners; <see cref="Edge"/> at the land's reach.</summary>
    private float Beyond(Vector2 place)
    {
        var (x, z) = (MathF.Max(MathF.Abs(place.X) + Edge - Reach.X, 0), MathF.Max(MathF.Abs(place.Y) + Edge - Reach.Y, 0));
        return MathF.Pow(MathF.Pow(x, 4) + MathF.Pow(z, 4), 0.25f);
    }

    /// <summary>From 0 to 1, how much of another growth there is.</summary>
    private float PatchAt(Vector2 place) => Smooth((Noise.Hills(place.X / 8, place.Y / 8, seed + 24) - 0.14f) / 0.3f);

    private float RoadAt(Vector2 place) => Roads.Min(road => DistanceToLine(place, road));

    private static float DistanceToLine(Vector2 place, params ReadOnlySpan<Vector2> points)
    {
        var nearest = Vector2.Distance(place, points[0]);
        for (var i = 1; i < points.Length; i++)
        {
            var (from, way) = (points[i - 1], points[i] - points[i - 1]);
            var part = Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(place, from + way * part));
        }
        return nearest;
    }

    private static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }
}
