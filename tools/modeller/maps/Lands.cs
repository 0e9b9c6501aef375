/*
 * Describes the ground plan of each map as data, which the Land type turns into models. A map name
 * picks a function in All, which builds a Land from a Look, a seed and lists of roads, clearings,
 * hills and waters. Maps.Save calls it, adds the buildings and places and saves the result;
 * MapPictures asks the same plan where the open ground ends. Small helpers at the end write the
 * outlines. Coordinates are x and z around the middle of the map, so a spot shared by a road, a
 * clearing and a bridge has to be changed in each of them.
 */
namespace Modeller;

/// <summary>The land of each map: its roads, hills and waters, and what grows there. x runs to the east, z to the north.</summary>
public static class Lands
{
    /// <summary>
    /// The key is also the name of the scene and of the folder under maps, so a new map must use
    /// one name for all three. The values are functions: each call builds a fresh Land, which
    /// Maps.Save can fill without touching another caller's. MapPictures draws no map picture for a
    /// name that is missing here. Each land's Leaves holds one share for each pair in its Look's
    /// Leaves, and the shares add up to 1: 0.45 + 0.3 + 0.25 for three pairs, but 0.6 + 0.4 in
    /// Town_Tarsk, since Look.Snow has two.
    /// </summary>
    public static readonly Dictionary<string, Func<Land>> All = new()
    {
        ["Field_Tarsk_01"] = static () => Start(Look.Tarsk, 11, bend: 3, [0.45f, 0.3f, 0.25f], Props.Pine, Plants.Meadow, Plants.Flowers),
        ["Field_Hollin_01"] = static () => Start(Look.Hollin, 29, bend: -3, [0.5f, 0.4f, 0.1f], Props.Broadleaf, Plants.Grass, Plants.Fern, Plants.Flowers),
        ["Town_Tarsk"] = MountainTown,
        ["Town_Hollin"] = CanalTown,
        ["Field_Tarsk_02"] = Canyon,
        ["Field_Hollin_02"] = Marsh,
        ["Field_Border_01"] = Border,
        ["Preplay_01"] = BurningGate,
        ["Siege_Castle"] = Castle,
    };

    /// <summary>
    /// Shared by Canyon, Marsh and Border. Roads and rivers that leave these maps are drawn past
    /// it, to 104 in x or 70 in z, so a larger reach needs longer lines. It can stand below All,
    /// although static fields are set in the order of the text, because All only stores the
    /// functions and runs none of them.
    /// </summary>
    private static readonly Vector2 FieldReach = new(90, 54);

    /// <summary>
    /// Builds both starting fields from one plan. bend moves only points in the middle of the
    /// roads, so their ends still meet the fixed clearings: with 3 the first road passes (0.9, -16)
    /// and (-1.8, 16), the second (25, 3) and the third (-24, 1); with -3 these become (-0.9, -16),
    /// (1.8, 16), (25, -3) and (-24, 7). The gate's clearing at (45, 0) lies on the stretch from
    /// (38, 0) to (64, 0), which bend does not touch. Reach, Roll and Rim are not set here and keep
    /// what Land gives them.
    /// </summary>
    private static Land Start(Look look, int seed, float bend, float[] leaves, Func<Look, int, int, bool, Shape> tree, params TerrainDetailGenerateInfo[] covers) => new(look, seed)
    {
        Cell = 1.25f,
        IsSmooth = true,
        Roads =
        [
            Line((0, -44), (0, -28), (bend * 0.3f, -16), (0, -4), (0, 4), (-bend * 0.6f, 16), (0, 30)),
            Line((0, -1), (12, -3), (25, bend), (38, 0), (64, 0)),
            Line((0, 1), (-14, 5), (-24, 4 - bend), (-33, 9)),
        ],
        // The village, the meadow in the north, the gate in the east, and a lookout.
        Clearings = [new(0, -29, 11.5f), new(0, 31, 14), new(45, 0, 6), new(-33, 9, 5)],
        Leaves = leaves,
        Tree = tree,
        Covers = covers,
    };

    /// <summary>Straight streets within a wall, and a square before the great forge.</summary>
    private static Land MountainTown() => new(Look.Snow, 41)
    {
        Reach = new(57, 48),
        Roll = 0,
        Rim = 19,
        Roads = [Line((-70, 0), (70, 0)), Line((0, -21), (0, 20)), Line((-26, 24), (-26, -21), (26, -21), (26, 24))],
        IsTown = true,
        Squares = [new(0, 0, 13.5f)],
        Leaves = [0.6f, 0.4f],
        Tree = Props.Pine,
        Bush = static (look, _, seed) => Props.Drift(look, seed),
        Woods = 0.4f,
        LoneTrees = 0.4f,
        Rocks = 0.01f,
        Covers = [Plants.Stalks],
    };

    /// <summary>Rings around the great tree: the square, a canal, a street, houses.</summary>
    private static Land CanalTown() => new(Look.Blossom, 53)
    {
        Reach = new(60, 54),
        Roll = 0,
        Rim = 8,
        Roads = [Line((-76, 0), (44, 0)), Line((0, -28), (0, 70)), Circle(28, 24)],
        IsTown = true,
        Squares = [new(0, 0, 14.4f)],
        Waters = [new(2.4f, Circle(19.8f, 32))],
        WaterLevel = -0.7f,
        Meander = 0,
        Bridges = [new(new(-14, 0), new(-25.5f, 0)), new(new(14, 0), new(25.5f, 0)), new(new(0, -14), new(0, -25.5f)), new(new(0, 14), new(0, 25.5f))],
        Leaves = [0.45f, 0.25f, 0.3f],
        Tree = Props.Broadleaf,
        Woods = 0.75f,
        LoneTrees = 0.1f,
        Rocks = 0,
        Covers = [Plants.Grass with { Threshold = -0.3f }, Plants.Flowers with { Threshold = -0.1f }],
    };

    /// <summary>Table rocks, and a river of lava that two bridges cross.</summary>
    private static Land Canyon() => new(Look.Canyon, 67)
    {
        Reach = FieldReach,
        Roll = 1.3f,
        Rim = 22,
        Roads =
        [
            Line((-104, -16), (-64, -16), (-46, -8), (-30, -15), (0, -15), (16, -8), (34, -2), (52, 6), (68, 14), (104, 14)),
            Line((-46, -8), (-50, 10), (-40, 26), (-22, 29), (-2, 29), (14, 32), (34, 30), (44, 18), (52, 6)),
            Line((16, -8), (28, -26), (50, -30), (64, -26)),
            Line((34, 30), (36, 42)),
        ],
        Clearings = [new(-64, -16, 13), new(9, -2, 6), new(64, -26, 10), new(36, 36, 8)],
        Hills =
        [
            Mesa(-29, 7, 12, 7), Mesa(-31, 8, 6, 5), Mesa(20, 14, 10, 8), Mesa(-73, 14, 13, 9), Mesa(-46, -46, 11, 7),
            Mesa(47, -14, 8, 7), Mesa(66, 42, 13, 10), Mesa(12, -47, 9, 8), Mesa(-34, 52, 10, 8), Mesa(36, 55, 12, 11),
        ],
        Waters = [new(3.2f, Line((-8, 70), (-12, 38), (-12, 22), (-4, 6), (-9, -8), (-9, -22), (-2, -40), (-4, -70)))],
        WaterLevel = -1.4f,
        IsLava = true,
        Bridges = [new(new(-16.5f, -15), new(-1.5f, -15)), new(new(-19.5f, 29), new(-4.5f, 29))],
        Stones = static (look, seed) => Props.Basalt(look, seed).Scale(0.55f),
        Floats = Props.Crust,
        Leaves = [0.45f, 0.3f, 0.25f],
        Tree = static (look, kind, seed, isFar) => kind == 1 ? Props.Hoodoo(look, seed) : Props.DeadTree(look, seed, isFar),
        Bush = static (look, kind, seed) => kind == 2 ? Props.Crystals(look, seed) : Props.Agave(look, kind, seed),
        Rock = static (look, seed) => seed % 2 == 0 ? Props.Basalt(look, seed) : Props.Rock(look with { Stone = look.Cliff, StoneTop = look.Grass[2] }, seed),
        Woods = 0.22f,
        LoneTrees = 0.05f,
        Rocks = 0.1f,
        Covers = [Plants.Tussock, Plants.Pebbles],
    };

    /// <summary>Level ground between pools, and a boardwalk over the largest.</summary>
    private static Land Marsh() => new(Look.Marsh, 79)
    {
        Reach = FieldReach,
        Roll = 0.7f,
        Rim = 8,
        Roads =
        [
            Line((62, -70), (62, -26), (50, -14), (42, -12), (23, -12), (10, -20), (-12, -20), (-28, -12), (-38, 6), (-56, 14), (-104, 14)),
            Line((62, -26), (70, -4), (72, 14), (62, 32), (45, 30), (10, 30), (-14, 30), (-32, 22), (-38, 6)),
            Line((-7, -20), (-7, 30)),
            Line((-62, 14), (-67, 0), (-68, -16)),
            Line((-14, -19), (-14, -32)),
        ],
        Clearings = [new(62, -26, 13), new(-31, 1, 6), new(-68, -18, 10)],
        Hills = [new(new(5, 5, 6), 2.3f, 3.5f)],
        Waters =
        [
            new(12.5f, Line((4, 5), (-11, 6))), new(3, Line((34, 70), (36, 38), (36, 24), (30, 6), (33, -6), (33, -20), (26, -70))),
            new(6, Line((-47, -13), (-53, -5))), new(5.5f, Line((57, 18), (59, 14))), new(5, Line((-36, 42), (-28, 43))),
            new(5, Line((0, -43), (5, -45))), new(6, Line((-70, 34), (-66, 38))),
        ],
        WaterLevel = -0.6f,
        Bridges = [new(new(-7, -10.5f), new(-7, 22), IsTimber: true), new(new(26, -12), new(40, -12), IsTimber: true), new(new(29, 30), new(43, 30), IsTimber: true)],
        Leaves = [0.45f, 0.25f, 0.3f],
        Tree = static (look, kind, seed, isFar) => kind == 2 ? Props.Mushroom(look, seed, isFar) : Props.Willow(look, kind, seed, isFar),
        Bush = static (look, kind, seed) => kind == 0 ? Props.Agave(look, kind, seed) : Props.Toadstools(look, seed),
        Woods = 0.6f,
        LoneTrees = 0.09f,
        Rocks = 0.02f,
        Covers = [Plants.Meadow with { Threshold = -0.3f }, Plants.Reeds with { Density = 0.8f }, Plants.Toadstools],
    };

    /// <summary>Open downs with a camp at each end. The river between them parts around an island of ruins.</summary>
    private static Land Border() => new(Look.Plain, 97)
    {
        Reach = FieldReach,
        Roll = 1.5f,
        Rim = 10,
        Roads =
        [
            .. BothSides(Line((104, 0), (50, 0), (38, 6), (0, 6))),
            .. BothSides(Line((50, 0), (44, -16), (36, -32), (16, -36), (0, -36))),
            .. BothSides(Line((50, 0), (48, 16), (38, 30))),
        ],
        // The camps, the island, and on each side a ground for a siege engine and one for a field boss.
        Clearings = [new(-66, 0, 14), new(66, 0, 14), new(0, 8, 17), new(-38, 14, 6), new(38, 14, 6), new(-36, 34, 13), new(36, 34, 13)],
        Squares = [new(0, 8, 11.7f), new(-36, 34, 9), new(36, 34, 9)],
        Hills = [new(new(-64, 32, 16), 3, 13), new(new(64, 32, 16), 3, 13), new(new(-60, -32, 15), 2.4f, 13), new(new(60, -32, 15), 2.4f, 13)],
        Waters = [.. BothSides(Line((0, 70), (0, 38), (15, 28), (23, 13), (23, 0), (15, -13), (0, -22), (0, -70))).Select(static arm => new Water(3, arm))],
        WaterLevel = -1.3f,
        Bridges = [new(new(-30, 6), new(-16, 6)), new(new(30, 6), new(16, 6)), new(new(-7.5f, -36), new(7.5f, -36))],
        Leaves = [0.35f, 0.3f, 0.35f],
        Tree = static (look, kind, seed, isFar) => Props.Poplar(look, kind % 2, seed, isFar),
        Woods = 0.4f,
        LoneTrees = 0.03f,
        Covers = [Plants.Meadow with { Threshold = -0.35f, WindPower = 3 }, Plants.Heather, Plants.Flowers with { Threshold = 0 }, Plants.Reeds],
    };

    /// <summary>A paved court within the walls, with a gate to the south, the west and the east, and a besiegers' camp before each.</summary>
    private static Land Castle() => new(Look.Plain, 151)
    {
        Reach = new(58, 42),
        Roll = 0,
        Rim = 15,
        Roads =
        [
            Line((0, -33), (0, 0), (0, 22)),
            .. BothSides(Line((45, 9), (32, 12), (23, 15.4f), (0, 15.4f))),
            .. BothSides(Line((0, 31), (14, 36), (30, 33), (38, 20), (45, 9), (30, -14), (12, -26), (0, -31))),
        ],
        Clearings = [new(0, -31, 9), new(-45, 9, 9), new(45, 9, 9), new(0, 15.4f, 14)],
        Squares = [new(0, 14, 12)],
        Leaves = [0.4f, 0.35f, 0.25f],
        Tree = static (look, kind, seed, isFar) => Props.Poplar(look, kind % 2, seed, isFar),
        Woods = 0.35f,
        LoneTrees = 0.02f,
        Covers = [Plants.Meadow with { Threshold = -0.3f, WindPower = 2 }, Plants.Heather],
    };

    /// <summary>A paved court before a gate, closed off by burnt hills.</summary>
    private static Land BurningGate() => new(Look.Embers, 131)
    {
        Reach = new(24, 24),
        Roll = 0.5f,
        Rim = 15,
        Roads = [Line((0, -60), (0, -12), (0, 60))],
        Clearings = [new(0, 0, 14)],
        Squares = [new(0, 1, 12)],
        Leaves = [0.5f, 0.4f, 0.1f],
        Tree = static (look, _, seed, isFar) => Props.DeadTree(look, seed, isFar),
        Bush = static (look, _, seed) => Props.Rock(look, seed).Scale(0.5f),
        Woods = 0.3f,
        LoneTrees = 0.12f,
        Rocks = 0.12f,
        Covers = [Plants.Stalks, Plants.Pebbles],
    };

    /// <summary>
    /// Place and radius go together as the first value, then comes the height: Mesa(-29, 7, 12, 7)
    /// is a rock of radius 12 and height 7 around x -29, z 7. The last value is 3.6 for all table
    /// rocks, where the hills in Border pass 13.
    /// </summary>
    private static Hill Mesa(float x, float z, float radius, float height) => new(new(x, z, radius), height, 3.6f);

    /// <summary>
    /// Lets a path be written as (x, z) pairs. The z goes into the Y of the Vector2, so whoever
    /// reads these points must take Y as north and not as height. The order of the points is kept.
    /// </summary>
    private static Vector2[] Line(params (float X, float Z)[] points) => Array.ConvertAll(points, static point => new Vector2(point.X, point.Z));

    /// <summary>
    /// Gives sides + 1 points, the last falling on the first again, so that the ring is closed. It
    /// starts in the east and turns towards the north: Circle(28, 24) goes by 15 degrees, from (28,
    /// 0) through (0, 28) at i = 6 and back. The sides between the points cut a little inside the
    /// radius, to about 27.8 here; more sides bring them closer. In CanalTown the ring at 19.8 must
    /// stay between 14 and 25.5, where the bridges begin and end.
    /// </summary>
    private static Vector2[] Circle(float radius, int sides) =>
        [.. Enumerable.Range(0, sides + 1).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / sides), MathF.Sin(i * MathF.Tau / sides)) * radius)];

    /// <summary>
    /// Returns the line itself and its mirror image across x = 0, with z and the order of points
    /// kept, so that both sides stay equal when one line is changed. A line that ends on x = 0
    /// joins its image there. Border's river starts and ends on that axis: its two arms run as one
    /// from z 70 to 38, part around the island, and run as one again from z -22 to -70.
    /// </summary>
    private static Vector2[][] BothSides(Vector2[] east) => [east, Array.ConvertAll(east, static point => point with { X = -point.X })];
}
