/*
 * Defines the ground cover of the maps as records that pair a maker of one clump with a rule for
 * its colour and settings for its spread. Clumps from Blades and Fronds stay nearly white, so that
 * Pigment can colour them to suit the ground; the others carry the look's colours in their corners
 * and take white as pigment. Stalks and Tussock are copies of Grass and Meadow made by "with", and
 * static fields initialise from top to bottom, so both must stay below what they copy.
 */
namespace Modeller;

/// <summary>What covers the ground of the maps, in clumps about two metres wide.</summary>
public static class Plants
{
    /// <summary>
    /// Darker than the tips, whose brightness starts at 0.88, so that a plant fades towards its
    /// foot.
    /// </summary>
    private static readonly Color Root = new(0.84f, 0.86f, 0.8f);

    /// <summary>
    /// Stalks copies this record, so a setting added here, such as WindPower, reaches it too unless
    /// it is overridden there.
    /// </summary>
    public static readonly TerrainDetailGenerateInfo Grass = new("Grass", static (_, seed) => Blades(seed, 30, 1, 0.4f, 0.06f), static (look, ground) => Color.Mix(ground, look.Grass[2], 0.55f)) { Threshold = -0.15f, Sorts = [PlantSort.Plain, PlantSort.Sedge, PlantSort.Daisies] };

    /// <summary>Knee-high, and heavy with seed.</summary>
    public static readonly TerrainDetailGenerateInfo Meadow = new("Meadow", static (_, seed) => Blades(seed, 26, 1, 0.62f, 0.055f), static (look, ground) => Color.Mix(ground, look.Grass[2], 0.75f))
    {
        Threshold = 0.05f,
        WindPower = 2.4f,
        Sorts = [PlantSort.Plain, PlantSort.Dry, PlantSort.Wine],
    };

    /// <summary>Low and dense, where the ground has the colour of its patches.</summary>
    public static readonly TerrainDetailGenerateInfo Heather = new("Heather", static (_, seed) => Blades(seed, 34, 0.9f, 0.3f, 0.09f), static (look, ground) => Color.Mix(ground, Color.Mix(look.Patches ?? ground, Color.White, 0.15f), 0.8f))
    {
        // A look without Patches falls back on the ground in the pigment above, which then only
        // lightens it by 0.8 × 0.15 = 12 percent towards white.
        Habitat = Habitat.Patch,
        Density = 0.8f,
        Threshold = -0.6f,
        WindPower = 1,
        Sorts = [PlantSort.Plain, PlantSort.Lavender],
    };

    /// <summary>Stalks that the snow has not buried.</summary>
    public static readonly TerrainDetailGenerateInfo Stalks = Grass with { Name = "Stalks", Plant = static (_, seed) => Blades(seed, 9, 0.7f, 0.4f, 0.035f), Pigment = static (look, _) => Color.Mix(look.Path, look.Plaster, 0.4f), Density = 0.25f, Threshold = 0.1f, Sorts = [] };

    public static readonly TerrainDetailGenerateInfo Fern = new("Fern", static (_, seed) => Fronds(seed), static (look, ground) => Color.Mix(ground, look.Leaves[0].High, 0.7f))
    {
        Habitat = Habitat.Shade,
        Density = 0.5f,
        Threshold = -0.35f,
        WindPower = 1,
    };

    public static readonly TerrainDetailGenerateInfo Flowers = new("Flowers", static (look, seed) => Blossoms(look, seed), static (_, _) => Color.White)
    {
        Density = 0.22f,
        Threshold = 0.12f,
        NoiseSpread = 6,
        DrawDistance = 40,
        WindPower = 1.4f,
    };

    public static readonly TerrainDetailGenerateInfo Reeds = new("Reeds", static (look, seed) => Props.Reeds(look, seed), static (_, _) => Color.White)
    {
        Habitat = Habitat.Shore,
        Density = 0.5f,
        Threshold = -0.2f,
        WindPower = 1.2f,
    };

    /// <summary>Dry tufts with bare ground between them.</summary>
    public static readonly TerrainDetailGenerateInfo Tussock = Meadow with { Name = "Tussock", Plant = static (_, seed) => Blades(seed, 16, 0.3f, 0.5f, 0.04f), Density = 0.5f, Threshold = 0.02f };

    /// <summary>
    /// Each pebble takes the seed after the last one's, so clumps whose seeds differ by one share
    /// three of their four pebble seeds.
    /// </summary>
    public static readonly TerrainDetailGenerateInfo Pebbles = new("Pebbles", static (look, seed) => Scattered(4, i => Props.Pebble(look, seed + i)), static (_, _) => Color.White)
    {
        Density = 0.25f,
        Threshold = 0,
        DrawDistance = 40,
        WindPower = 0,
    };

    /// <summary>They shine by themselves.</summary>
    public static readonly TerrainDetailGenerateInfo Toadstools = new("Toadstools", static (look, seed) => Scattered(3, i => Props.Toadstool(look, seed + i).Scale(0.45f)), static (_, _) => Color.White)
    {
        // At three to a clump, this makes about one toadstool on two square metres where they
        // grow.
        Density = 0.16f,
        Threshold = 0.05f,
        WindPower = 0.3f,
    };

    private static Shape Scattered(int count, Func<int, Shape> make) => new Shape().Add([.. Enumerable.Range(0, count).Select(i =>
    {
        // The golden angle in radians keeps neighbours out of line, while the distance grows
        // evenly from the centre: 0, 0.225, 0.45 and 0.675 for four shapes.
        var (sine, cosine) = MathF.SinCos(i * 2.39996f);
        // In the shader for plants, a corner without alpha shines.
        return make(i).Change(static corner => corner.Glow ? corner with { Glow = false, Color = corner.Color.WithAlpha(0) } : corner).Move(cosine * 0.9f * i / count, 0, sine * 0.9f * i / count);
    })]);

    /// <summary>Thin triangles that lean outwards. Their corners only darken the colour that the map gives them.</summary>
    private static Shape Blades(int seed, int count, float spread, float tall, float wide)
    {
        // Each trait of a blade draws from its own range of Chance: 0, 50, 90 and 130 onwards.
        // They stay apart up to 40 blades; with more, the height of blade 40 would repeat the
        // number for the brightness of blade 0.
        var clump = new Shape();
        for (var i = 0; i < count; i++)
        {
            // The golden angle spreads them evenly.
            var (angle, away) = (i * 2.39996f, MathF.Sqrt((i + 0.5f) / count) * spread);
            // The root lies 5 cm below the ground, so that no gap shows where the terrain is
            // uneven.
            var root = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * away + new Vector3(0, -0.05f, 0);
            var facing = Props.Chance(seed, i) * MathF.Tau;
            var side = new Vector3(MathF.Cos(facing), 0, MathF.Sin(facing));
            var height = tall * (0.6f + Props.Chance(seed, 50 + i) * 0.7f);
            // The lean is at right angles to the blade's width, by 0.3 of its height, so the broad
            // side faces the way it bends.
            var tip = root + new Vector3(-side.Z, 0, side.X) * height * 0.3f + new Vector3(0, height, 0);
            var bright = Props.Darker(Color.White, 0.88f + Props.Chance(seed, 90 + i) * 0.12f);
            var blade = Props.Chance(seed, 130 + i);
            // The first layer coordinate picks a column of the PlantSort texture and is the same
            // in all corners, so a blade keeps to one column; the second runs from root to tip.
            clump.Face(new(root - side * wide, Root, Layers: new(blade, 0)), new(tip, bright, Layers: new(blade, 1)), new(root + side * wide, Root, Layers: new(blade, 0)));
        }
        return clump;
    }

    private static Shape Fronds(int seed)
    {
        var fern = new Shape();
        for (var i = 0; i < 9; i++)
        {
            var reach = 0.6f + Props.Chance(seed, i) * 0.3f;
            var (middle, tip) = (new Vector3(0, 0.42f, reach * 0.5f), new Vector3(0, 0.3f, reach));
            var frond = new Shape()
                .Face(new(new(0, -0.03f, 0.03f), Root), new(middle with { X = -0.13f }, Color.White), new(middle with { X = 0.13f }, Props.Darker(Color.White, 0.8f)))
                .Face(new(middle with { X = -0.13f }, Color.White), new(tip, Color.White), new(middle with { X = 0.13f }, Props.Darker(Color.White, 0.8f)));
            // Steps of 40 degrees close the circle after nine fronds, and a shift below 20 keeps
            // neighbours at least 20 degrees apart.
            fern.Add(frond.Turn(0, i * 40 + Props.Chance(seed, 20 + i) * 20, 0));
        }
        return fern;
    }

    private static Shape Blossoms(Look look, int seed)
    {
        var flowers = new Shape();
        for (var i = 0; i < 6; i++)
        {
            var (angle, away) = (i * 2.39996f, MathF.Sqrt((i + 0.5f) / 6) * 0.9f);
            var (root, tall) = (new Vector3(MathF.Cos(angle) * away, 0, MathF.Sin(angle) * away), 0.3f + Props.Chance(seed, i) * 0.2f);
            var head = root + new Vector3(0.03f, tall, 0);
            flowers.Face(new(root with { X = root.X - 0.02f }, look.Grass[0]), new(head, look.Grass[1]), new(root with { X = root.X + 0.02f }, look.Grass[0]));
            // Seven corners make six petals, since the last one falls on the first and closes the
            // ring.
            Corner[] petals = [.. Enumerable.Range(0, 7).Select(petal => petal * MathF.Tau / 6).Select(turn => new Corner(head + new Vector3(MathF.Cos(turn) * 0.075f, 0.03f, MathF.Sin(turn) * 0.075f), look.Flower))];
            for (var petal = 1; petal < petals.Length; petal++)
                flowers.Face(new(head - new Vector3(0, 0.02f, 0), Props.Darker(look.Flower, 0.7f)), petals[petal - 1], petals[petal]);
        }
        return flowers;
    }
}
