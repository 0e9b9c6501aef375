/*
 * Makes the ground, plants, paving, far mountains and sky of a map from noise and a seed, and
 * saves them as five models. Save sets the order: Grow places the plants and fills shadows and
 * solids, Sow and Pave go on with the same random numbers, and Ground comes after Grow because
 * ColorAt darkens the ground by those shadows. HeightAt serves ground, plants, grass and paving
 * alike, so that they meet. RoadAt, Room and Beyond measure a place and so decide what lies there.
 */
namespace Modeller;

/// <summary>
/// The ground of a map with all that grows and lies on it. Hills rise around it and close it off; ways and clearings are
/// level. What was built there by hand stands in the map's scene file.
/// </summary>
public sealed class Land(Look look, int seed)
{
    /// <summary>People get this far into the woods around.</summary>
    public const float Edge = 54;

    /// <summary>
    /// The ground reaches from -75 to 75 both ways, in 120 cells a side, and Pieces cuts it into 5
    /// by 5 squares.
    /// </summary>
    private const float Half = 75, Cell = 1.25f, Piece = 30;

    /// <summary>Roads, as points to be joined.</summary>
    public required Vector2[][] Roads { get; init; }

    /// <summary>Level places: their middle and how far they reach.</summary>
    public required (Vector2 Place, float Radius)[] Clearings { get; init; }

    /// <summary>Where nothing grows: houses and what else is built.</summary>
    public required (Vector2 Place, float Radius)[] Buildings { get; init; }

    /// <summary>Shares of the look's leaves among the trees.</summary>
    public required float[] Leaves { get; init; }
    /// <summary>
    /// Called with the look, the kind of leaves, a number that varies the tree, and whether it is a
    /// far one.
    /// </summary>
    public required Func<Look, int, int, bool, Shape> Tree { get; init; }

    /// <summary>
    /// ColorAt reads what Grow has put here; ground coloured before that would have no shadows.
    /// </summary>
    private readonly List<(Vector2 Place, float Radius, float Darkness)> shadows = [];
    private readonly Shape solids = new();

    public void Save(string folder)
    {
        // The woods around are dark by themselves: only what grows within them throws shadows.
        var (within, around) = (new GlbWriter(), new GlbWriter());
        // The same seed gives the same land. One number more or less drawn in Grow, Sow or Pave
        // changes what is drawn after it.
        var chance = new Random(seed);
        Grow(within, around, chance);
        Sow(around, chance);
        foreach (var (name, piece) in Pieces(Pave(chance)))
            around.Add($"Paving {name}", piece);
        around.Add("Mountains", Mountains());
        within.Save(Path.Combine(folder, "Within.glb"));
        around.Save(Path.Combine(folder, "Around.glb"));

        var ground = new GlbWriter();
        foreach (var (name, piece) in Pieces(Ground()))
            ground.Add($"Ground {name}", piece, crease: 60);
        ground.Save(Path.Combine(folder, "Ground.glb"));

        var sky = new GlbWriter();
        sky.Add("Sky", Sky(), crease: 180);
        sky.Save(Path.Combine(folder, "Sky.glb"));

        var solid = new GlbWriter();
        solid.Add("Solid", solids);
        solid.Save(Path.Combine(folder, "Solid.glb"));
    }

    public float HeightAt(float x, float z)
    {
        // Seen from above: the Y of a Vector2 is the world's z.
        var place = new Vector2(x, z);
        var low = Noise.Hills(x / 46, z / 46, seed) * 2.6f;
        var detail = Noise.Hills(x / 11, z / 11, seed + 5) * 0.55f;
        // 1 up to 2.2 from a road, 0 from 8.2 on. Just the small bumps fade; the wide hills run on
        // under the road.
        var level = Math.Clamp(1 - (RoadAt(place) - 2.2f) / 6, 0, 1);
        var height = low + detail * (1 - level);
        foreach (var (middle, radius) in Clearings)
        {
            // 1 within 0.7 of the radius, 0 beyond 1.3 of it. With a radius of 10 the ground is
            // level up to 7, half blended at 10 and free from 13. Its height is that of the wide
            // hills at the middle.
            var part = Smooth(1 - (Vector2.Distance(place, middle) - radius * 0.7f) / (radius * 0.6f));
            height = float.Lerp(height, Noise.Hills(middle.X / 46, middle.Y / 46, seed) * 2.6f, part);
        }
        // The rim starts about 50 out and is full 22 further on, with noise moving its foot. It is
        // added last, so clearings do not level it.
        var rim = Smooth((Beyond(place) - 50 - Noise.At(x / 13, z / 13, seed + 9) * 4) / 22);
        return height + rim * (13 + Noise.Hills(x / 17, z / 17, seed + 12) * 7);
    }

    private Shape Ground()
    {
        var count = (int)(Half * 2 / Cell);
        // One more than the cells each way: 121 by 121 corners. Height and colour are worked out
        // once for each, and the cells that meet there share them.
        var corners = new Corner[count + 1, count + 1];
        for (var row = 0; row <= count; row++)
        {
            for (var column = 0; column <= count; column++)
            {
                var (x, z) = (column * Cell - Half, row * Cell - Half);
                corners[column, row] = new(new(x, HeightAt(x, z), z), ColorAt(x, z));
            }
        }
        var ground = new Shape();
        for (var row = 0; row < count; row++)
        {
            for (var column = 0; column < count; column++)
            {
                var (a, b, c, d) = (corners[column, row], corners[column + 1, row], corners[column + 1, row + 1], corners[column, row + 1]);
                // The diagonals change about, so that no grain shows.
                if ((row + column) % 2 == 0)
                    ground.Face(a, b, c).Face(a, c, d);
                else
                    ground.Face(a, b, d).Face(b, c, d);
            }
        }
        return ground;
    }

    private Color ColorAt(float x, float z)
    {
        var place = new Vector2(x, z);
        // Runs from 0 to 1.998: the whole part picks two neighbouring colours and the fraction
        // mixes them. A clamped 0.7 becomes 1.4, which mixes Grass[1] and Grass[2] by 0.4. The
        // look must have at least three grass colours.
        var tone = Math.Clamp(0.5f + Noise.Hills(x / 14, z / 14, seed + 20) * 0.9f + HeightAt(x, z) * 0.05f, 0, 0.999f) * 2;
        var color = Color.Mix(look.Grass[(int)tone], look.Grass[(int)tone + 1], tone % 1);
        // Height differences across 1.6 metres, as rise per metre. Cliff begins at 0.62, about 32
        // degrees, and covers the grass at 0.97, about 44.
        var slope = new Vector2(HeightAt(x + 0.8f, z) - HeightAt(x - 0.8f, z), HeightAt(x, z + 0.8f) - HeightAt(x, z - 0.8f)).Length() / 1.6f;
        color = Color.Mix(color, look.Cliff, Smooth((slope - 0.62f) / 0.35f));

        var ragged = Noise.At(x / 2.3f, z / 2.3f, seed + 30) * 0.8f;
        // Without the ragged noise the path is full up to 1.4 from the road's middle line and gone
        // at 3.1.
        var worn = Smooth((3.1f - RoadAt(place) + ragged) / 1.7f);
        // The strongest wear counts, not the sum. A clearing adds no more than 0.85, so some grass
        // shows through.
        foreach (var (middle, radius) in Clearings)
            worn = MathF.Max(worn, 0.85f * Smooth((radius * 0.62f - Vector2.Distance(place, middle) + ragged * 2) / 3));
        var path = Props.Darker(look.Path, 0.92f + Noise.At(x / 1.7f, z / 1.7f, seed + 33) * 0.09f);
        color = Color.Mix(color, path, worn);

        var light = 1f;
        // Shadows multiply, so overlapping ones darken without reaching black: two of 0.42 leave
        // 0.58 * 0.58, about 0.34 of the light. Each is full within 0.15 of its radius and ends at
        // 1.15.
        foreach (var (middle, radius, darkness) in shadows)
            light *= 1 - darkness * Smooth(1.15f - Vector2.Distance(place, middle) / radius);
        return Props.Darker(color, light);
    }

    /// <summary>Trees, bushes, rocks and grass, thicker towards the hills, none on the ways. A few of each kind are seen in many places.</summary>
    private void Grow(GlbWriter within, GlbWriter around, Random chance)
    {
        foreach (var (middle, radius) in Buildings)
            shadows.Add((middle, radius * 1.05f, 0.35f));

        var kinds = Enumerable.Range(0, Leaves.Length).ToArray();
        var trees = Array.ConvertAll(kinds, kind => Several(5, number => Tree(look, kind, number, false)));
        var farTrees = Array.ConvertAll(kinds, kind => Several(3, number => Tree(look, kind, number, true)));
        var bushes = Array.ConvertAll(kinds, kind => Several(2, number => Props.Bush(look, kind, number)));
        var rocks = Several(5, number => Props.Rock(look, number));

        // A grid of 4.4 with up to 3.6 of chance in each cell: no rows show, yet plants of
        // neighbouring cells stay at least 0.8 apart.
        for (var x = -Half + 3; x < Half - 3; x += 4.4f)
        {
            for (var z = -Half + 3; z < Half - 3; z += 4.4f)
            {
                var place = new Vector2(x + chance.NextSingle() * 3.6f, z + chance.NextSingle() * 3.6f);
                var (roll, kind, size) = (chance.NextSingle(), KindFor(chance.NextSingle()), chance.NextSingle());
                if (Room(place) < 2.4f)
                    continue;

                // On an axis this is the plain distance. (40, 40) gives about 47.6, between the 40
                // of a square and the 56.6 of a circle.
                var beyond = Beyond(place);
                var isFar = beyond > 63;
                var grove = Noise.Hills(place.X / 19, place.Y / 19, seed + 40);
                // Trees thicken from 36 outwards up to 0.85, and groves add up to 0.6. One roll
                // then decides: with a density of 0.3, below 0.3 is a tree, below 0.35 a rock,
                // below 0.46 a bush, and the rest stays bare.
                var density = Math.Clamp((beyond - 36) / 16, 0, 0.85f) + Math.Clamp(grove * 1.6f - 0.35f, 0, 0.6f);
                if (roll < density)
                    Put(isFar ? farTrees[kind] : trees[kind], place, 0.85f + size * 0.5f, isFar ? 0 : 2.6f, solid: 0.35f);
                else if (roll < density + 0.05f)
                    Put(rocks, place, 0.7f + size * 1.3f, 1.3f, solid: 0.8f);
                else if (roll < density + 0.16f && !isFar)
                    Put(bushes[kind], place, 0.8f + size * 0.5f, 1.1f);
            }
        }

        // Each shape goes into both writers, but the number from just one is returned. It fits
        // both because they have received the same meshes in the same order, so no mesh may be
        // added to one alone before these.
        int[] Several(int count, Func<int, Shape> make) => [.. Enumerable.Range(0, count).Select(number =>
        {
            var shape = make(seed + number * 7);
            around.AddMesh("Plant", shape);
            return within.AddMesh("Plant", shape);
        })];

        // Walks through the shares until the number is used up. With shares of 0.5, 0.3 and 0.2,
        // 0.6 leaves 0.1 after the first and gives kind 1. The last kind takes whatever remains,
        // so rounding in the shares does no harm.
        int KindFor(float left)
        {
            var kind = 0;
            for (; kind < Leaves.Length - 1 && left > Leaves[kind]; kind++)
                left -= Leaves[kind];
            return kind;
        }

        void Put(int[] meshes, Vector2 place, float scale, float shadow, float solid = 0)
        {
            var ground = new Vector3(place.X, HeightAt(place.X, place.Y), place.Y);
            (Beyond(place) < 43 ? within : around).Place(meshes[chance.Next(meshes.Length)], ground, chance.NextSingle() * 360, scale);
            if (shadow > 0)
                shadows.Add((place, shadow, 0.42f));
            // Blocks stand where people can get, with 2 to spare. A tree of scale 1 gets one 0.7
            // wide; bushes pass no solid and can be walked through.
            if (solid > 0 && Beyond(place) < Edge + 2)
                solids.Add(Shape.Block(solid * scale * 2, 3, solid * scale * 2, Color.White).Move(ground - new Vector3(0, 0.5f, 0)));
        }
    }

    /// <summary>Grass in patches, thicker where the noise has it so.</summary>
    private void Sow(GlbWriter around, Random chance)
    {
        // ToArray makes the five patches now and once. Read lazily, the list would draw new
        // numbers and add new meshes each time.
        var patches = Enumerable.Range(0, 5).Select(number =>
        {
            var patch = new Shape();
            for (var i = 0; i < 11; i++)
            {
                var (sine, cosine) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
                // The root spreads tufts evenly over the disc; without it they would crowd in the
                // middle. 0.25 gives half the reach, and half the reach holds a quarter of the
                // area.
                var away = MathF.Sqrt(chance.NextSingle()) * 1.5f;
                patch.Add(Props.Tuft(look, number * 20 + i, hasFlower: number > 2 && i % 3 == 0).Scale(0.8f + chance.NextSingle() * 0.5f).Move(cosine * away, -0.04f, sine * away));
            }
            return around.AddMesh("Grass", patch);
        }).ToArray();

        for (var x = -50f; x < 50; x += 2.9f)
        {
            for (var z = -50f; z < 50; z += 2.9f)
            {
                var place = new Vector2(x + chance.NextSingle() * 2.4f, z + chance.NextSingle() * 2.4f);
                // Drawn before the test, so a cell uses five numbers whether grass grows there or
                // not, and changing the limits does not shift the other cells.
                var (number, turn, size) = (chance.Next(patches.Length), chance.NextSingle() * 360, 0.8f + chance.NextSingle() * 0.4f);
                if (Room(place) is > 0.8f and < 20 && Noise.At(place.X / 7, place.Y / 7, seed + 50) > -0.05f)
                    around.Place(patches[number], new(place.X, HeightAt(place.X, place.Y), place.Y), turn, size);
            }
        }
    }

    /// <summary>Flat stones in the roads.</summary>
    private Shape Pave(Random chance)
    {
        var stones = new Shape();
        for (var i = 0; i < 4000; i++)
        {
            // Tries fall anywhere from -52 to 52, and those near a road's middle line are kept.
            // More tries make the paving denser.
            var place = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * 104;
            var (size, turn) = (0.7f + chance.NextSingle() * 0.6f, chance.NextSingle() * 360);
            if (RoadAt(place) < 1.7f && Beyond(place) < 46)
                stones.Add(Props.Slab(look, i).Scale(size).Turn(0, turn, 0).Move(place.X, HeightAt(place.X, place.Y), place.Y));
        }
        return stones;
    }

    /// <summary>Far ridges, more air than rock.</summary>
    private Shape Mountains()
    {
        var ridges = new Shape();
        foreach (var (distance, height, number) in ((float, float, int)[])[(150, 30, 1), (240, 74, 2)])
        {
            const int Peaks = 40;
            for (var i = 0; i < Peaks; i++)
            {
                // At up 0 it gives the foot, at 1 the top, which leans 25 outwards. The index
                // wraps, so corner 40 is corner 0 and the ring closes; noise taken by index gives
                // neighbouring quads the same corners.
                Corner At(int index, float up)
                {
                    index %= Peaks;
                    var angle = index * MathF.Tau / Peaks;
                    var reach = distance + Noise.Hash(index, 1, number, seed) * 30;
                    var top = height * (0.35f + 0.65f * MathF.Abs(Noise.Hills(index * 0.31f, number * 5, seed + 60)) * 2) * (0.6f + Noise.Hash(index, 3, number, seed) * 0.7f);
                    var color = Color.Mix(look.Cliff, look.StoneTop, up * Noise.Hash(index, 2, number, seed));
                    return new(new(MathF.Cos(angle) * (reach + up * 25), up > 0 ? top : -12, MathF.Sin(angle) * (reach + up * 25)), color);
                }
                ridges.Quad(At(i + 1, 0), At(i, 0), At(i, 1), At(i + 1, 1));
            }
        }
        return ridges;
    }

    /// <summary>From the haze at the horizon up to the zenith, warm around the sun, with long clouds.</summary>
    private Shape Sky()
    {
        const int Columns = 90, Rows = 34;
        const float Distance = 520;
        var sky = new Shape();
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
                sky.Quad(At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
        }
        return sky;

        // The angle runs from -0.09, a little below the horizon, to 1.57, straight up. The power
        // crowds rows at the bottom: row 17 of 34 is at about 0.42, or 24 degrees, instead of half
        // way.
        Corner At(int column, int row)
        {
            // Finer near the horizon, where one looks.
            var up = MathF.Pow(row / (float)Rows, 1.7f) * 1.66f - 0.09f;
            // Column 90 wraps to column 0, so the seam closes without a gap.
            var (sine, cosine) = MathF.SinCos(column % Columns * MathF.Tau / Columns);
            var direction = new Vector3(cosine * MathF.Cos(up), MathF.Sin(up), sine * MathF.Cos(up));
            // The clamp also spares Pow a negative base below the horizon, which would give NaN.
            var color = Color.Mix(look.Haze, look.Heaven, MathF.Pow(Math.Clamp(direction.Y * 1.25f, 0, 1), 0.62f));
            // Reversed, the light's direction points at the sun. The result is 1 looking straight
            // at it and 0 from a right angle on; the powers below narrow the glow.
            var sun = MathF.Max(0, Vector3.Dot(direction, -Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(look.Sun))));
            color = Color.Mix(color, look.Glow, MathF.Pow(sun, 9) * 0.75f);

            // Clouds lie flat: seen from below they draw out towards the horizon.
            var plane = new Vector2(direction.X, direction.Z) / (MathF.Max(direction.Y, 0) + 0.16f);
            // Unequal scales draw the clouds out along x. The 0.16 above keeps the division finite
            // at the horizon.
            var cloud = Noise.Hills(plane.X * 0.85f + 7, plane.Y * 1.5f, seed + 70);
            // Clouds fade in between 0.02 and 0.14 of height and cover at most 0.8, so the sky
            // behind still shows.
            var cover = Smooth((cloud + 0.02f) / 0.5f) * Smooth((direction.Y - 0.02f) / 0.12f) * 0.8f;
            color = Color.Mix(color, Color.Mix(look.Cloud, look.Glow, MathF.Pow(sun, 3) * 0.7f), cover);
            return new(direction * Distance, color);
        }
    }

    /// <summary>Cut into squares, so that only what is in view is drawn.</summary>
    private static Dictionary<string, Shape> Pieces(Shape whole)
    {
        var pieces = new Dictionary<string, Shape>();
        for (var i = 0; i < whole.Corners.Count; i += 3)
        {
            // A triangle goes whole to the square that holds its middle, so none is cut or
            // doubled. A middle at x -50 and z 10 gives the name "0 2".
            var middle = (whole.Corners[i].Position + whole.Corners[i + 1].Position + whole.Corners[i + 2].Position) / 3;
            var name = $"{MathF.Floor((middle.X + Half) / Piece)} {MathF.Floor((middle.Z + Half) / Piece)}";
            if (!pieces.TryGetValue(name, out var piece))
                pieces.Add(name, piece = new());
            piece.Face(whole.Corners[i], whole.Corners[i + 1], whole.Corners[i + 2]);
        }
        return pieces;
    }

    /// <summary>How far out, in a square with round corners.</summary>
    public static float Beyond(Vector2 place) =>
        MathF.Pow(MathF.Pow(MathF.Abs(place.X), 4) + MathF.Pow(MathF.Abs(place.Y), 4), 0.25f);

    /// <summary>Metres to the nearest road, clearing or building.</summary>
    private float Room(Vector2 place)
    {
        // Roads count as 2.6 to each side and clearings as 0.85 of their radius. Inside them the
        // result is negative, so the lower limits in Grow and Sow shut those places out too.
        var room = RoadAt(place) - 2.6f;
        foreach (var (middle, radius) in Clearings)
            room = MathF.Min(room, Vector2.Distance(place, middle) - radius * 0.85f);
        foreach (var (middle, radius) in Buildings)
            room = MathF.Min(room, Vector2.Distance(place, middle) - radius);
        return room;
    }

    private float RoadAt(Vector2 place)
    {
        // Stays this large when there are no roads, which callers take as far away from one.
        var nearest = float.MaxValue;
        foreach (var road in Roads)
        {
            for (var i = 1; i < road.Length; i++)
            {
                var (from, way) = (road[i - 1], road[i] - road[i - 1]);
                // How far along the stretch its nearest point lies, held between the ends. From
                // (0, 0) to (10, 0), the place (4, 3) gives 0.4 and a distance of 3. Two points in
                // a row must differ, since the squared length divides.
                var part = Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
                nearest = MathF.Min(nearest, Vector2.Distance(place, from + way * part));
            }
        }
        return nearest;
    }

    /// <summary>
    /// A soft step from 0 to 1, flat at both ends: 0.25 gives about 0.16 and 0.5 gives 0.5. It
    /// clamps first, so callers can pass numbers outside that range.
    /// </summary>
    private static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }
}
