/*
 * Scatters a map's plants over its ground and writes two files: Grass.glb with one mesh per cover,
 * and Grass.data with where the plants stand and the pictures that tint, bend and sort them. For
 * each cover, a jittered grid proposes places, noise and habitat thin them out, and the rest are
 * grouped by square cells. The pictures are sampled over the whole map, from -Half to Half. The
 * impact mask comes last, as it is read from the finished groups. Random draws and noise derive
 * from the map's seed, so the order of the draws is part of the result.
 */
namespace Modeller;

public sealed partial class Land
{
    private const int PictureSize = 96, WindSize = 24;
    /// <summary>
    /// The longer side of the map sets the cell count for both axes: with Half at 60 by 30 there
    /// are 80 cells each way, 1.5 wide along one and 0.75 along the other.
    /// </summary>
    private const float ImpactCell = 1.5f;

    /// <summary>On steeper ground, as at the foot of a cliff, plants and pebbles would stick out of the wall.</summary>
    private const float Steepest = 0.7f;

    /// <summary>What covers the ground.</summary>
    public TerrainDetailGenerateInfo[] Covers { get; init; } = [Plants.Grass];

    /// <summary>Writes the plants' meshes, and where they stand.</summary>
    private void Sow(string folder)
    {
        // The folder must not end in a separator, or the name in the model path would be empty.
        var (meshes, name) = (new GlbWriter(), Path.GetFileName(folder));
        var setting = new TerrainDetailSetting
        {
            m_TerrainDetails = [.. Covers.Select((cover, number) => Sow(cover, number, $"maps/{name}/Grass"))],
            m_EnableImpactEffect = true,
            m_ImpactMaskGridSize = (int)(MathF.Max(Half.X, Half.Y) * 2 / ImpactCell),
            m_ImpactEffectName = "FX_GrassHit",
        };
        (setting.m_GlobalTerrainLeft, setting.m_GlobalTerrainRight) = (-Half.X, Half.X);
        (setting.m_GlobalTerrainBottom, setting.m_GlobalTerrainTop) = (-Half.Y, Half.Y);
        // Needs the plant groups and the grid size, so both are set before this.
        setting.m_ImpactMaskGrid = FindGrownCells(setting);
        // The mesh takes the cover's name, which its placement data repeats as Plant; the two must
        // stay equal.
        foreach (var cover in Covers)
            meshes.Add(cover.Name, cover.Plant(look, seed));
        meshes.Save(Path.Combine(folder, "Grass.glb"));
        using var file = File.Create(Path.Combine(folder, "Grass.data"));
        setting.Write(file);
    }

    private TerrainDetailData Sow(TerrainDetailGenerateInfo cover, int number, string model)
    {
        var chance = new Random(seed * 31 + number);
        var plants = new List<(Vector3 Place, float Turn, float Scale, Vector3 Up)>();
        // One try per cell of this width: a density of 4 gives a step of 0.5, so four tries per
        // unit of area.
        var step = 1 / MathF.Sqrt(cover.Density);
        for (var x = 4 - Reach.X; x < Reach.X - 4; x += step)
        {
            for (var z = 4 - Reach.Y; z < Reach.Y - 4; z += step)
            {
                // Four numbers are drawn per cell before any test, so a rejected plant does not
                // shift the places of those after it.
                var place = new Vector2(x + chance.NextSingle() * step, z + chance.NextSingle() * step);
                var (turn, size) = (chance.NextSingle() * 360, chance.NextSingle());
                // A thickness of 0.1 keeps only sizes below 0.6; from about 0.17 upwards every
                // size passes. Full scale is reached at 0.3.
                var thickness = Noise.Hills(place.X / cover.NoiseSpread, place.Y / cover.NoiseSpread, seed + 50 + number * 3) - cover.Threshold;
                // It thins out and stays smaller towards the edges of its patches.
                if (thickness > 0 && thickness * 6 > size && Suits(cover.Habitat, place))
                    plants.Add((OnGround(place), turn, float.Lerp(cover.MinScale, cover.Scale, size) * Math.Clamp(0.7f + thickness, 0.7f, 1), NormalAt(place)));
            }
        }

        // Floor, not a cast, keeps the cells on both sides of zero apart.
        var groups = plants.GroupBy(plant => (MathF.Floor(plant.Place.X / cover.GridSize), MathF.Floor(plant.Place.Z / cover.GridSize)));
        return new()
        {
            Model = model,
            Plant = cover.Name,
            groups = [.. groups.Select(group => Together([.. group], cover.GridSize, chance))],
            Pigment = Paint(PictureSize, (place, _) => cover.Pigment(look, ColorAt(place.X, place.Y))),
            WindVector = Paint(WindSize, (place, _) => WindAt(place)),
            ArrayIndex = cover.Sorts.Length == 0 ? null : Paint(PictureSize, (place, _) => SortAt(cover.Sorts, place)),
            Sorts = cover.Sorts.Length == 0 ? "" : PlantSort.Path,
            WindSpeed = cover.WindSpeed,
            WindPower = cover.WindPower,
            TerrainLeft = -Half.X,
            TerrainRight = Half.X,
            TerrainBottom = -Half.Y,
            TerrainTop = Half.Y,
            DrawDistance = cover.DrawDistance,
            GridSize = cover.GridSize,
        };
    }

    /// <summary>
    /// The plants must share one cell and not be empty, so the first can tell which cell it is.
    /// Shuffling spreads any leading part of the array over the cell.
    /// </summary>
    private static TerrainDetailData.PlaceGroup Together((Vector3 Place, float Turn, float Scale, Vector3 Up)[] plants, float side, Random chance)
    {
        chance.Shuffle(plants);
        var (x, z) = (MathF.Floor(plants[0].Place.X / side), MathF.Floor(plants[0].Place.Z / side));
        return TerrainDetailData.PlaceGroup.Of(new((x + 0.5f) * side, plants.Average(static plant => plant.Place.Y), (z + 0.5f) * side), plants);
    }

    /// <summary>
    /// Where heather is among the covers, Patch takes the ground with a patch value above 0.5 and
    /// the default habitats the rest; without it, patches are ignored.
    /// </summary>
    private bool Suits(Habitat habitat, Vector2 place) => habitat switch
    {
        Habitat.Shore => RoadAt(place) > 3.8f && ShoreAt(place) is > -0.4f and < 1.3f,
        Habitat.Shade => Room(place) is > 0.5f and < 20 && shadows.Exists(shadow => shadow.Spot.DistanceTo(place) < 0.6f),
        _ => Room(place) is > 0.4f and < 20 && NormalAt(place).Y > Steepest && (!Covers.Contains(Plants.Heather) || PatchAt(place) > 0.5f == (habitat == Habitat.Patch)),
    };

    /// <summary>
    /// Takes the slope from heights half a unit to either side. A rise of 1 per unit gives (-1, 1,
    /// 0), whose Y of 0.707 just passes Steepest.
    /// </summary>
    private Vector3 NormalAt(Vector2 place)
    {
        const float Step = 0.5f;
        var (x, z) = (HeightAt(place.X + Step, place.Y) - HeightAt(place.X - Step, place.Y), HeightAt(place.X, place.Y + Step) - HeightAt(place.X, place.Y - Step));
        return Vector3.Normalize(new(-x, Step * 2, -z));
    }

    /// <summary>Each sort has its own patches, and the thickest one has the place.</summary>
    private Color SortAt(PlantSort[] sorts, Vector2 place)
    {
        // The sorts must not be empty; the caller makes no picture in that case.
        var sort = sorts.MaxBy(sort => Noise.Hills(place.X / 6, place.Y / 6, seed + 70 + sort.Layer) + Noise.At(place.X / 1.7f, place.Y / 1.7f, seed + 90 + sort.Layer) * 0.35f)!;
        return new(sort.Layer / 255f, sort.Height / 2, 0);
    }

    /// <summary>It comes with the sun's light, wanders a little, and is weaker in hollows.</summary>
    private Color WindAt(Vector2 place)
    {
        var angle = (look.Sun.Y + Noise.At(place.X / 30, place.Y / 30, seed + 60) * 40) * Angles.ToRadians;
        var strength = Math.Clamp(0.65f + Noise.Hills(place.X / 24, place.Y / 24, seed + 61) * 0.5f + HeightAt(place.X, place.Y) * 0.04f, 0.25f, 1);
        // Sine and cosine are moved from -1..1 to 0..1 to fit a colour: an angle of 0 becomes 0.5
        // and 1.
        return new(MathF.Sin(angle) * 0.5f + 0.5f, MathF.Cos(angle) * 0.5f + 0.5f, strength);
    }

    private TerrainPicture Paint(int side, Func<Vector2, int, Color> at)
    {
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < side * side; i++)
        {
            // Samples the middle of each pixel. Row 0 lies at the top edge, +Half.Y, so Y falls as
            // the rows go on.
            var part = (new Vector2(i % side, i / side) + new Vector2(0.5f)) / side;
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), at(new((part.X * 2 - 1) * Half.X, (1 - part.Y * 2) * Half.Y), i).ToRgba32());
        }
        return new() { Width = side, Height = side, Pixels = pixels };
    }

    /// <summary>Those cells of the impact mask that have something to hit; its axes run against the world's.</summary>
    private bool[] FindGrownCells(TerrainDetailSetting setting)
    {
        var side = setting.m_ImpactMaskGridSize;
        var grown = new bool[side * side];
        foreach (var plant in setting.m_TerrainDetails.SelectMany(static data => data.groups).SelectMany(static group => group.Transforms))
        {
            // x = 0 falls in the middle column and x near +Half.X in column 0. Plants must stand
            // inside the map's edge, as x = -Half.X would give a column equal to side.
            var (column, row) = ((int)(side * (0.5f - plant.M41 / Half.X / 2)), (int)(side * (0.5f - plant.M43 / Half.Y / 2)));
            grown[column + side * row] = true;
        }
        return grown;
    }
}
