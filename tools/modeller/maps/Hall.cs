namespace Modeller;

/// <summary>A floor of whole slabs, by its middle and half its sides.</summary>
/// <param name="Corner">Metres cut off each corner.</param>
public readonly record struct Room(int X, int Z, int HalfWidth, int HalfDepth, int Corner = 0)
{
    public Vector2 Middle => new(X, Z);

    /// <summary>Metres to its edge; below 0 within it.</summary>
    public float DistanceTo(Vector2 place)
    {
        var beyond = Vector2.Abs(place - Middle) - new Vector2(HalfWidth, HalfDepth);
        return MathF.Max(MathF.Max(beyond.X, beyond.Y), (beyond.X + beyond.Y + Corner) * 0.7f);
    }
}

/// <summary>
/// The ground of a dungeon: level rooms and bridges above a glowing deep, in a cave whose walls stand so far back that they
/// never hide the player. The light of its lamps and of the deep is painted into the stone.
/// </summary>
public sealed class Hall(int seed)
{
    private const int Slab = 2, Reach = 100, DeepCell = 4, Piece = 32;
    private const float Level = -4.5f, Joint = 0.03f, WallDistance = 26, WallHeight = 20;

    private static readonly Vector2[] Sides = [Vector2.UnitX, Vector2.UnitY, -Vector2.UnitX, -Vector2.UnitY];

    public required Room[] Rooms { get; init; }

    public required Room[] Bridges { get; init; }

    public required Color Stone { get; init; }

    /// <summary>Of the rings in the rooms' floors.</summary>
    public required Color Inlay { get; init; }

    public required Color Rock { get; init; }

    /// <summary>Of the grass that has covered some of the floor.</summary>
    public Color? Turf { get; init; }

    /// <summary>What fills the deep, where it is dull and where it is bright.</summary>
    public required (Color Dull, Color Bright) Deep { get; init; }

    public required Color Lamplight { get; init; }

    /// <summary>What rises from the deep, from a number that tells one from another.</summary>
    public required Func<int, Shape> Growth { get; init; }

    /// <summary>What stands on a pillar at the rooms' corners.</summary>
    public required Shape Lamp { get; init; }

    /// <summary>How dark the joints of the rings are; 1 for as light as the stone.</summary>
    public float Joints { get; init; } = 0.55f;

    /// <summary>The share of the rings' stones that have kept their colour.</summary>
    public float Inlays { get; init; } = 1;

    /// <summary>What lies about along the edges of the floor, from a number that tells one from another. It is no obstacle.</summary>
    public Func<int, Shape>? Litter { get; init; }

    /// <summary>Rows of seats around the floor, with people of both realms.</summary>
    public int Tiers { get; init; }

    /// <summary>Within walls: no sky is seen between the cliffs.</summary>
    public bool IsClosed { get; init; }

    private Vector2[] Lamps => field ??=
    [
        .. from room in Rooms
           from x in (int[])[-1, 1]
           from z in (int[])[-1, 1]
           let place = room.Middle + new Vector2(x, z) * (new Vector2(room.HalfWidth, room.HalfDepth) - new Vector2(room.Corner / 2f - 1.6f))
           where !IsFloor(place)
           select place,
    ];

    public void Save(string folder)
    {
        var slabs = Squares(Slab).Where(IsFloor).ToList();
        Write(folder, "Ground", [.. slabs.Select(middle => (middle, Paving(middle))), .. Rooms.DistinctBy(static room => room.Middle).SelectMany(Rings)], isGround: true);
        Write(folder, "Within", [.. slabs.Select(middle => (middle, Edges(middle))), .. slabs.Select(middle => (middle, Remains(middle))), .. Lamps.Select(place => (place, Pillar(place))), .. Squares(Slab).Where(place => TierAt(place) is > 0 and var tier && tier <= Tiers).Select(place => (place, Seat(place)))]);
        Write(folder, "Around", Squares(DeepCell).Select(middle => (middle, Surroundings(middle))));
    }

    private static IEnumerable<Vector2> Squares(int side) =>
        from x in Enumerable.Range(-Reach / side, 2 * Reach / side)
        from z in Enumerable.Range(-Reach / side, 2 * Reach / side)
        select new Vector2(x + 0.5f, z + 0.5f) * side;

    private static Shape Square(Vector2 middle, float half, Func<Vector2, Corner> at) =>
        new Shape().Quad(at(middle + new Vector2(-half, -half)), at(middle + new Vector2(half, -half)), at(middle + new Vector2(half, half)), at(middle + new Vector2(-half, half)));

    /// <summary>In pieces, so that only what is in view is drawn.</summary>
    private void Write(string folder, string name, IEnumerable<(Vector2 Place, Shape Shape)> parts, bool isGround = false)
    {
        var writer = new GlbWriter { IsGround = isGround, Emission = Props.Darker(Deep.Bright, 0.5f) };
        foreach (var piece in parts.Where(static part => part.Shape.Corners.Count > 0).GroupBy(static part => Vector2.Round(part.Place / Piece), static part => part.Shape))
            writer.Add($"{name} {piece.Key.X} {piece.Key.Y}", new Shape().Add([.. piece]), isPiece: true);
        writer.Save(Path.Combine(folder, $"{name}.glb"));
    }

    private float DistanceTo(Vector2 place) => Rooms.Concat(Bridges).Min(room => room.DistanceTo(place));

    private bool IsFloor(Vector2 place) => DistanceTo(place) < 0;

    private float Chance(Vector2 place, int draw) => Noise.Hash((int)MathF.Floor(place.X), draw, (int)MathF.Floor(place.Y), seed);

    private Color Lit(Vector3 point, Color color)
    {
        var lamp = Math.Clamp(1 - Lamps.Min(place => Vector2.Distance(place, new(point.X, point.Z))) / 10, 0, 1);
        return Color.Mix(Color.Mix(color, Lamplight, lamp * lamp * 0.6f), Deep.Bright, Math.Clamp((-point.Y - 0.8f) / 6, 0, 0.7f));
    }

    /// <summary>Stone in large patches, darker where dirt has gathered along the walls. Its slabs are the grain of the ground.</summary>
    private Shape Paving(Vector2 middle)
    {
        var grain = Rooms.Any(room => room.DistanceTo(middle) < 0) ? GroundLayers.Flags : GroundLayers.Cobbles;
        return new Shape().Add([.. from x in (float[])[-0.5f, 0.5f] from z in (float[])[-0.5f, 0.5f] select Square(middle + new Vector2(x, z) * Slab / 2, Slab / 4f, At)]).Paint(Lit);

        Corner At(Vector2 place)
        {
            var (patches, dirt) = (Noise.At(place.X / 9, place.Y / 9, seed) * 0.16f + Noise.At(place.X / 3, place.Y / 3, seed + 1) * 0.07f, Math.Clamp(1 + DistanceTo(place) / 2.6f, 0, 1));
            var stone = Color.Mix(Stone, Rock, dirt * dirt * 0.45f);
            if (Turf is { } turf)
                stone = Color.Mix(stone, turf, Math.Clamp(Noise.At(place.X / 6, place.Y / 6, seed + 2) * 3 + 0.4f, 0, 0.85f));
            return new(new(place.X, 0, place.Y), Props.Darker(stone, 0.92f + patches), Layers: new(grain, 0));
        }
    }

    /// <summary>A band of coloured stones between two narrow ones, in the middle of a room.</summary>
    private IEnumerable<(Vector2 Place, Shape Stone)> Rings(Room room)
    {
        var radius = MathF.Min(room.HalfWidth, room.HalfDepth) * 0.58f;
        foreach (var (inner, outer, color) in ((float, float, Color)[])[(radius - 1.1f, radius - 0.75f, Stone), (radius - 0.7f, radius + 0.2f, Inlay), (radius + 0.25f, radius + 0.6f, Stone)])
        {
            var count = (int)MathF.Round(outer * MathF.Tau / 1.1f);
            for (var i = 0; i < count; i++)
            {
                var place = At((inner + outer) / 2, i + 0.5f);
                var (hasColor, worn) = (Chance(place * 3, 8) < Inlays, 0.8f + Chance(place * 3, 0) * 0.2f);
                var look = Props.Darker(hasColor ? Color.Mix(Stone, color, 0.6f) : Stone, color == Stone ? worn * 0.8f : worn);
                if (IsFloor(place))
                    yield return (place, Arc(inner, outer, i, Joint / outer, 0.03f, look).Add(Arc(inner - Joint, outer + Joint, i, 0, 0.015f, Props.Darker(Stone, Joints))).Paint(Lit));

                Vector2 At(float away, float step) => room.Middle + new Vector2(MathF.Cos(step * MathF.Tau / count), MathF.Sin(step * MathF.Tau / count)) * away;

                Shape Arc(float from, float to, int step, float gap, float height, Color stone)
                {
                    var (first, last) = (step + gap * count / MathF.Tau, step + 1 - gap * count / MathF.Tau);
                    return new Shape().Quad(Corner(At(from, first)), Corner(At(to, first)), Corner(At(to, last)), Corner(At(from, last)));

                    Corner Corner(Vector2 at) => new(new(at.X, height, at.Y), stone, Layers: new(GroundLayers.Dust, 0));
                }
            }
        }
    }

    private Shape Remains(Vector2 middle) => Litter is null || DistanceTo(middle) < -4.5f || Chance(middle, 9) > 0.4f ? new()
        : Litter((int)(Chance(middle, 10) * 1000)).Turn(0, Chance(middle, 11) * 360, 0).Move(middle.X, 0, middle.Y).Paint(Lit);

    /// <summary>The wall below the floor's edge, which ends in a low parapet.</summary>
    private Shape Edges(Vector2 middle)
    {
        var edges = new Shape();
        foreach (var (draw, side) in Sides.Index().Where(side => !IsFloor(middle + side.Item * Slab)))
        {
            var (place, size) = (middle + side * 1.25f, side.X == 0 ? new Vector2(2.04f, 0.6f) : new Vector2(0.6f, 2.04f));
            var color = Props.Darker(Stone, 0.66f + Chance(middle, draw + 1) * 0.2f);
            edges.Add(
                Shape.Block(size.X, -Level, size.Y, Props.Darker(color, 0.7f)).Move(place.X, Level - 0.2f, place.Y),
                Shape.Block(size.X + 0.14f, 0.55f + Chance(middle, draw + 5) * 0.4f, size.Y + 0.14f, color, 0.94f).Move(place.X, -0.2f, place.Y));
        }

        return edges.Paint(Lit);
    }

    private int TierAt(Vector2 place) => (int)MathF.Floor(DistanceTo(place) / Slab);

    /// <summary>Each row is higher than the one before it.</summary>
    private Shape Seat(Vector2 place)
    {
        var top = 0.5f + TierAt(place) * 1.1f;
        var seat = Shape.Block(Slab + 0.02f, top - Level, Slab + 0.02f, Props.Darker(Stone, 0.62f + Chance(place, 1) * 0.16f)).Move(place.X, Level, place.Y).Paint(Lit);
        return Chance(place, 2) < 0.72f ? seat.Add(Spectator(place, top)) : seat;
    }

    private Shape Spectator(Vector2 place, float ground)
    {
        var (cloth, skin) = (Props.Darker(place.X < 0 ? Look.Hex("B84434") : Look.Hex("3C8C64"), 0.7f + Chance(place, 3) * 0.5f), Look.Hex(Chance(place, 4) < 0.5f ? "E0B48C" : "B88460"));
        return Shape.Loft(6, new Ring(0, 0.42f, cloth), new Ring(0.75f, 0.34f, cloth), new Ring(1.15f, 0.14f, cloth))
            .Add(Shape.Ball(skin).Scale(0.24f).Move(0, 1.36f, 0))
            .Scale(0.9f + Chance(place, 5) * 0.25f).Move(place.X + Chance(place, 6) - 0.5f, ground, place.Y + Chance(place, 7) - 0.5f);
    }

    private Shape Pillar(Vector2 place) => new Shape()
        .Add(Shape.Block(1.5f, 2.2f - Level, 1.5f, Props.Darker(Stone, 0.7f), 0.8f).Move(0, Level, 0), Shape.Block(1.6f, 0.35f, 1.6f, Inlay, 1.08f).Move(0, 2.2f, 0))
        .Move(place.X, 0, place.Y).Paint(Lit).Add(Lamp.Copy().Move(place.X, 2.55f, place.Y));

    private Shape Surroundings(Vector2 middle)
    {
        var distance = DistanceTo(middle);
        if (distance is < -DeepCell or > 30)
            return new();
        var shape = Square(middle, DeepCell / 2f, place =>
            new(new(place.X, Level, place.Y), Color.Mix(Deep.Dull, Deep.Bright, Math.Clamp(0.55f + Noise.At(place.X / 7, place.Y / 7, seed + 3) * 1.3f, 0, 1)), Glow: true));
        var number = (int)(Chance(middle, 9) * 10_000);
        if (distance > 22 && (Chance(middle, 10) < 0.55f || IsClosed && distance > WallDistance))
            shape.Add(Cliff(middle, number, distance));
        else if (distance < 22 && distance > 5 + Tiers * Slab && Chance(middle, 10) < 0.075f)
            shape.Add(Growth(number).Scale(0.7f + distance / 16).Turn(0, number, 0).Move(middle.X, Level, middle.Y));
        return shape;
    }

    private Shape Cliff(Vector2 place, int number, float distance)
    {
        var (radius, height) = (3.5f + number % 3, 10 + number % 9 + (distance - 22) * 3 + (IsClosed && distance > WallDistance ? WallHeight : 0));
        return Shape.Loft(6, new Ring(Level, radius, Color.Mix(Rock, Deep.Bright, 0.55f)), new Ring(2, radius * 0.9f, Rock), new Ring(height, radius * 0.7f, Props.Darker(Rock, 0.4f)))
            .Turn(0, number, 0).Move(place.X, 0, place.Y).Roughen(0.7f, 0.3f, seed);
    }
}
