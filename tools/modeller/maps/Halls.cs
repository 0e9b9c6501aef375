namespace Modeller;

/// <summary>The rooms and bridges of each dungeon, and its colours. x runs to the east, z to the north; all numbers are even.</summary>
public static class Halls
{
    public static readonly Dictionary<string, Func<Hall>> All = new()
    {
        ["Dungeon_Forge"] = Forge,
        ["Dungeon_Crypt"] = Crypt,
        ["Dungeon_Arena"] = Arena,
        ["Dungeon_Duel"] = Ring,
        ["Dungeon_Colosseum"] = Colosseum,
        ["Dungeon_Raid"] = Lair,
        ["Guild_Hall"] = Guild,
        ["Dungeon_Hunt"] = Hunt,
        ["Dungeon_Sanctum"] = Sanctum,
        ["Tower_Vault"] = TowerVault,
        ["Tower_Hall"] = TowerHall,
        ["Tower_Crown"] = TowerCrown,
        ["Dungeon_Gate"] = Gate,
        ["Dungeon_Bastion"] = Bastion,
        ["Gate_Lobby"] = GateLobby,
        ["Siege_Pass"] = Pass,
        ["Depth_Rust"] = DepthRust,
        ["Depth_Thorns"] = DepthThorns,
        ["Depth_Frost"] = DepthFrost,
        ["Depth_Gully"] = DepthGully,
        ["Dragon_Field"] = DragonField,
    };

    /// <summary>Eight-sided floors above a lake of molten slag.</summary>
    private static Hall Forge() => new(7)
    {
        Rooms = [new(0, -46, 6, 6, 3), new(0, -20, 10, 10, 5), new(32, -20, 10, 10, 5), new(32, 16, 12, 12, 7), new(0, 16, 6, 6, 3), new(0, 52, 16, 16, 9)],
        Bridges = [new(0, -34, 2, 8), new(16, -20, 8, 2), new(32, -2, 2, 10), new(14, 16, 10, 2), new(0, 30, 2, 10)],
        Stone = Look.Hex("6E6468"),
        Inlay = Look.Hex("9C7044"),
        Rock = Look.Hex("3C3034"),
        Deep = (Look.Hex("6A1408"), Look.Hex("FF7A1C")),
        Lamplight = Look.Hex("FFB060"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(1.6f, 2.6f, 1.6f),
        Lamp = Flame("FFB840"),
    };

    /// <summary>Square vaults in a pale mere, among the roots of the wood above.</summary>
    private static Hall Crypt() => new(19)
    {
        Rooms = [new(-60, -18, 6, 6), new(-32, -18, 10, 10, 3), new(0, -18, 10, 12, 3), new(0, 14, 14, 10, 3), new(0, 52, 16, 16, 5)],
        Bridges = [new(-48, -18, 8, 2), new(-16, -18, 8, 2), new(0, -2, 2, 8), new(0, 30, 2, 8)],
        Stone = Look.Hex("74868A"),
        Inlay = Look.Hex("4E7A5C"),
        Rock = Look.Hex("28383C"),
        Deep = (Look.Hex("08202C"), Look.Hex("2C9C98")),
        Lamplight = Look.Hex("A8F8E0"),
        Growth = static number => number % 3 == 0 ? Props.Mushroom(Look.Marsh, number).Scale(1.3f) : Root(number),
        Lamp = Flame("90FFD8"),
    };

    /// <summary>One round floor above a sea of crystal light.</summary>
    private static Hall Arena() => new(31)
    {
        Rooms = [new(0, 0, 16, 16, 9)],
        Bridges = [],
        Stone = Look.Hex("A09488"),
        Inlay = Look.Hex("7860A8"),
        Rock = Look.Hex("342C4C"),
        Deep = (Look.Hex("1C1440"), Look.Hex("8058E0")),
        Lamplight = Look.Hex("E8D0FF"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(3, 4.5f, 3),
        Lamp = Flame("E0B8FF"),
    };

    /// <summary>A ring of sand among the seats of both realms.</summary>
    private static Hall Ring() => new(57)
    {
        Rooms = [new(0, 0, 14, 14, 9)],
        Bridges = [],
        Tiers = 4,
        Stone = Look.Hex("94887C"),
        Inlay = Look.Hex("74443C"),
        Rock = Look.Hex("4C3C40"),
        Deep = (Look.Hex("241C28"), Look.Hex("6C4C48")),
        Lamplight = Look.Hex("FFD890"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(2, 3, 2),
        Lamp = Flame("FFC050"),
    };

    /// <summary>Two camps on either side of a wide floor, below high seats and the evening sky.</summary>
    private static Hall Colosseum() => new(71)
    {
        Rooms = [new(0, 0, 22, 20, 9), new(0, -34, 10, 6, 3), new(0, 34, 10, 6, 3)],
        Bridges = [new(0, -24, 6, 4), new(0, 24, 6, 4)],
        Tiers = 5,
        Stone = Look.Hex("A89C88"),
        Inlay = Look.Hex("8C6A3C"),
        Rock = Look.Hex("5C4C48"),
        Deep = (Look.Hex("2C2430"), Look.Hex("8C5C48")),
        Lamplight = Look.Hex("FFDCA0"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(2.2f, 3.4f, 2.2f),
        Lamp = Flame("FFC864"),
    };

    /// <summary>A landing, and the lair of something large, above embers.</summary>
    private static Hall Lair() => new(43)
    {
        Rooms = [new(-30, 0, 8, 8, 3), new(8, 0, 20, 18, 9)],
        Bridges = [new(-16, 0, 6, 4)],
        Stone = Look.Hex("7C6C70"),
        Inlay = Look.Hex("A84C34"),
        Rock = Look.Hex("30262C"),
        Deep = (Look.Hex("4C0C10"), Look.Hex("E8441C")),
        Lamplight = Look.Hex("FF9C70"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(2.2f, 3.4f, 2.2f),
        Lamp = Flame("FF8840"),
    };

    /// <summary>Bright floors above the clouds at night: a court, the hall with an arena and a feast room at its sides, and the place of the trophies.</summary>
    private static Hall Guild() => new(43)
    {
        Rooms = [new(0, -34, 10, 10, 5), new(0, 0, 16, 14, 5), new(-40, 0, 14, 14, 9), new(40, 0, 12, 12, 3), new(0, 44, 16, 16, 9)],
        Bridges = [new(0, -18, 4, 8), new(-22, 0, 8, 4), new(22, 0, 8, 4), new(0, 20, 4, 10)],
        Stone = Look.Hex("B0A08C"),
        Inlay = Look.Hex("8C5C3C"),
        Rock = Look.Hex("3C4868"),
        Deep = (Look.Hex("283860"), Look.Hex("7C94D0")),
        Lamplight = Look.Hex("FFD890"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(2.4f, 3.2f, 2.4f),
        Lamp = Flame("FFC878"),
    };

    /// <summary>A hunting ground between the camps of both realms.</summary>
    private static Hall Hunt() => new(61)
    {
        Rooms = [new(0, 0, 26, 18, 9), new(-44, 0, 8, 8, 3), new(44, 0, 8, 8, 3)],
        Bridges = [new(-31, 0, 6, 4), new(31, 0, 6, 4)],
        Stone = Look.Hex("8C8870"),
        Inlay = Look.Hex("747850"),
        Rock = Look.Hex("3C3C28"),
        Deep = (Look.Hex("20280C"), Look.Hex("90A040")),
        Lamplight = Look.Hex("F0E0A0"),
        Growth = static number => number % 3 == 0 ? Props.Mushroom(Look.Marsh, number).Scale(1.6f) : Props.Basalt(Look.Canyon, number).Scale(2, 2.8f, 2),
        Lamp = Flame("FFE070"),
        Joints = 0.72f,
        Inlays = 0.5f,
        Litter = RootOnFloor,
    };

    /// <summary>Three altars between the camps of two guilds, and a gallery that leads around the middle.</summary>
    private static Hall Bastion() => new(83)
    {
        Rooms = [new(-56, 0, 8, 8, 3), new(-26, 0, 10, 10, 5), new(0, 0, 8, 8, 3), new(26, 0, 10, 10, 5), new(56, 0, 8, 8, 3), new(-26, 28, 6, 6, 3), new(0, 28, 12, 6, 3), new(26, 28, 6, 6, 3)],
        Bridges = [new(-42, 0, 6, 4), new(-12, 0, 4, 4), new(12, 0, 4, 4), new(42, 0, 6, 4), new(-26, 16, 4, 6), new(26, 16, 4, 6), new(-16, 28, 4, 4), new(16, 28, 4, 4), new(0, 14, 4, 8)],
        Stone = Look.Hex("9C9CA8"),
        Inlay = Look.Hex("5C6C9C"),
        Rock = Look.Hex("38405C"),
        Deep = (Look.Hex("141C3C"), Look.Hex("5C80D0")),
        Lamplight = Look.Hex("D0E0FF"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(2.4f, 3.6f, 2.4f),
        Lamp = Flame("C0D8FF"),
    };

    /// <summary>Three altars between the camps of both realms. Two ways around lead past the relics.</summary>
    private static Hall Sanctum() => new(83)
    {
        Rooms = [new(0, 0, 14, 12, 5), new(0, 32, 12, 10, 5), new(0, -32, 12, 10, 5), new(-44, 0, 8, 10, 3), new(44, 0, 8, 10, 3)],
        Bridges =
        [
            new(-25, 0, 12, 4), new(25, 0, 12, 4), new(0, 17, 4, 6), new(0, -17, 4, 6),
            new(-44, 22, 4, 14), new(44, 22, 4, 14), new(-44, -22, 4, 14), new(44, -22, 4, 14),
            new(-30, 32, 18, 4), new(30, 32, 18, 4), new(-30, -32, 18, 4), new(30, -32, 18, 4),
        ],
        Stone = Look.Hex("A69E90"),
        Inlay = Look.Hex("C09848"),
        Rock = Look.Hex("3C4458"),
        Deep = (Look.Hex("1C3058"), Look.Hex("90C8F0")),
        Lamplight = Look.Hex("FFE8B0"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(2.4f, 4.2f, 2.4f),
        Lamp = Flame("FFE890"),
        Joints = 0.5f,
    };

    /// <summary>The foot of the tower: a square vault above still green water.</summary>
    private static Hall TowerVault() => new(71)
    {
        Rooms = [new(0, 0, 14, 14, 3)],
        Bridges = [],
        Stone = Look.Hex("6C7C74"),
        Inlay = Look.Hex("84805C"),
        Rock = Look.Hex("24342C"),
        Deep = (Look.Hex("08241C"), Look.Hex("34A070")),
        Lamplight = Look.Hex("C8F8B0"),
        Growth = Root,
        Lamp = Flame("A8FF90"),
        IsClosed = true,
        Joints = 0.7f,
        Inlays = 0.45f,
        Litter = RootOnFloor,
    };

    /// <summary>Its middle: a hall in the shape of a cross, above the light of many candles.</summary>
    private static Hall TowerHall() => new(73)
    {
        Rooms = [new(0, 0, 12, 12, 3)],
        Bridges = [new(0, 0, 20, 4), new(0, 0, 4, 20)],
        Stone = Look.Hex("84725E"),
        Inlay = Look.Hex("7C4840"),
        Rock = Look.Hex("48342C"),
        Deep = (Look.Hex("3C1C10"), Look.Hex("E09838")),
        Lamplight = Look.Hex("FFD088"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(1.8f, 4, 1.8f),
        Lamp = Flame("FFC050"),
        IsClosed = true,
        Joints = 0.72f,
        Inlays = 0.4f,
        Litter = CandleStubs,
    };

    /// <summary>Its top: a round terrace, high above the clouds.</summary>
    private static Hall TowerCrown() => new(79)
    {
        Rooms = [new(0, 0, 18, 18, 11)],
        Bridges = [],
        Stone = Look.Hex("8C92A8"),
        Inlay = Look.Hex("A89868"),
        Rock = Look.Hex("506088"),
        Deep = (Look.Hex("405888"), Look.Hex("A8C0F0")),
        Lamplight = Look.Hex("FFF0C0"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(2, 5, 2),
        Lamp = Flame("FFE890"),
        Joints = 0.78f,
        Inlays = 0.4f,
        Litter = Snow,
    };

    /// <summary>The platform of a seal, and what has come through the rift on the other side of a bridge, above a violet void.</summary>
    private static Hall Gate() => Rift(71, [new(-28, 0, 14, 14, 7), new(20, 0, 20, 16, 9)], [new(-6, 0, 8, 4)]);

    /// <summary>A landing, and a court before the rift.</summary>
    private static Hall GateLobby() => Rift(73, [new(0, -20, 14, 10, 5), new(0, 10, 16, 12, 7)], [new(0, -6, 4, 4)]);

    /// <summary>Two camps, each with a walled yard before it, on both sides of a quarry high in the mountains.</summary>
    private static Hall Pass() => new(87)
    {
        Rooms = [new(-52, 0, 8, 8, 3), new(-28, 0, 12, 14, 5), new(0, 0, 12, 22, 7), new(28, 0, 12, 14, 5), new(52, 0, 8, 8, 3)],
        Bridges = [new(-42, 0, 4, 4), new(-14, 8, 4, 4), new(-14, -8, 4, 4), new(14, 8, 4, 4), new(14, -8, 4, 4), new(42, 0, 4, 4)],
        Stone = Look.Hex("A8947C"),
        Inlay = Look.Hex("96785A"),
        Rock = Look.Hex("64503F"),
        Deep = (Look.Hex("3C3038"), Look.Hex("B8906C")),
        Lamplight = Look.Hex("FFDCA0"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(2.2f, 3.2f, 2.2f),
        Lamp = Flame("FFB850"),
        Joints = 0.7f,
        Inlays = 0.45f,
        Litter = Rubble,
    };

    private static Hall Rift(int seed, Room[] rooms, Room[] bridges) => new(seed)
    {
        Rooms = rooms,
        Bridges = bridges,
        Stone = Look.Hex("8C8894"),
        Inlay = Look.Hex("645C84"),
        Rock = Look.Hex("2C2840"),
        Deep = (Look.Hex("140C30"), Look.Hex("7040D0")),
        Lamplight = Look.Hex("E4D0FF"),
        Growth = static number => Props.Crystals(Look.Marsh, number).Scale(2.8f, 5, 2.8f),
        Lamp = Flame("B880FF"),
    };

    /// <summary>The guild's dungeon, whose floors have one plan and are each of another kind.</summary>
    private static Hall DepthRust() => Depth(81, "7A6C64", "9C5430", "40302A", ("3A1C10", "C06A2C"), "FFB878", [new(8, 0, 20, 18, 5)], static number => Props.Basalt(Look.Canyon, number).Scale(2, 3.6f, 2), static number => number % 4 == 0 ? CandleStubs(number) : new());

    private static Hall DepthThorns() => Depth(83, "7C7C70", "8C4450", "2C3020", ("0C2010", "3C7040"), "F0ECC0", [new(8, 0, 20, 12, 3), new(8, 0, 14, 18, 3)], Root, RootOnFloor);

    private static Hall DepthFrost() => Depth(89, "8090A4", "5C74A0", "3C4C68", ("1C3458", "9CD0F0"), "D8F0FF", [new(8, 0, 18, 18, 3)], static number => Props.Crystals(Look.Marsh, number).Scale(2.6f, 4, 2.6f), Snow);

    private static Hall DepthGully() => Depth(97, "A08468", "6C4C3C", "6C4834", ("4C3020", "C89060"), "FFE0A8", [new(8, 0, 20, 18, 13)], static number => Props.Basalt(Look.Canyon, number).Scale(3, 5, 3), BonesOnFloor);

    private static Hall Depth(int seed, string stone, string inlay, string rock, (string Dull, string Bright) deep, string light, Room[] lair, Func<int, Shape> growth, Func<int, Shape> litter) => new(seed)
    {
        Rooms = [new(-30, 0, 8, 8, 3), .. lair],
        Bridges = [new(-16, 0, 6, 4)],
        Stone = Look.Hex(stone),
        Inlay = Look.Hex(inlay),
        Rock = Look.Hex(rock),
        Deep = (Look.Hex(deep.Dull), Look.Hex(deep.Bright)),
        Lamplight = Look.Hex(light),
        Growth = growth,
        Lamp = Flame(light),
        Inlays = 0.8f,
        Litter = litter,
    };

    /// <summary>A battlefield above the evening's clouds: the dragon's court between two camps, and outcrops around it.</summary>
    private static Hall DragonField() => new(101)
    {
        Rooms =
        [
            new(0, 0, 16, 14, 9), new(-50, 0, 8, 10, 3), new(50, 0, 8, 10, 3), new(0, -28, 8, 8, 5),
            new(-26, 20, 8, 8, 5), new(26, 20, 8, 8, 5), new(-26, -20, 8, 8, 5), new(26, -20, 8, 8, 5),
        ],
        Bridges =
        [
            new(-29, 0, 15, 4), new(29, 0, 15, 4), new(0, -17, 4, 5),
            new(-37, 11, 7, 5), new(37, 11, 7, 5), new(-37, -11, 7, 5), new(37, -11, 7, 5),
            new(-14, 12, 8, 4), new(14, 12, 8, 4), new(-14, -12, 8, 4), new(14, -12, 8, 4),
        ],
        Stone = Look.Hex("A89C84"),
        Inlay = Look.Hex("8C6450"),
        Rock = Look.Hex("6C5C50"),
        Turf = Look.Hex("7C8C44"),
        Deep = (Look.Hex("6C587C"), Look.Hex("C89078")),
        Lamplight = Look.Hex("FFD890"),
        Growth = static number => Props.Basalt(Look.Canyon, number).Scale(2.4f, 3.6f, 2.4f),
        Lamp = Flame("FFA850"),
        Inlays = 0.7f,
        Litter = BonesOnFloor,
    };

    private static Shape Flame(string color) => Shape.Loft(6, new Ring(0, 0.3f, Look.Hex("302C30")), new Ring(0.45f, 0.7f, Look.Hex("50484C")))
        .Add(Shape.Loft(5, new Ring(0.45f, 0.35f, Look.Hex(color)), new Ring(0.85f, 0.5f, Look.Hex(color)), new Ring(1.9f, 0.02f, Color.White)).Glow());

    /// <summary>It comes up between the slabs, and goes down again.</summary>
    private static Shape RootOnFloor(int number) => Shape.Tube(5, Look.Hex("5C6048"),
    [
        .. Enumerable.Range(0, 6).Select(i => new Knot((i - 2.5f) * 0.55f, MathF.Sin(i * MathF.PI / 5) * 0.14f - 0.08f, MathF.Sin(i * 1.1f + number) * 0.35f, 0.1f - i * 0.008f)),
    ]);

    /// <summary>What stones from the engines have left.</summary>
    private static Shape Rubble(int number) => new Shape().Add(
    [
        .. Enumerable.Range(0, 2 + number % 3).Select(i => Shape.Ball(Look.Hex((i + number) % 2 == 0 ? "8C7A66" : "9C8A74"), 0).Scale(0.2f - i * 0.03f, 0.13f, 0.17f)
            .Turn(0, i * 70 + number, 0).Move(i * 0.36f - 0.35f, 0.03f, (i * 7 + number) % 5 * 0.16f - 0.3f)),
    ]);

    /// <summary>What a large animal has left over.</summary>
    private static Shape BonesOnFloor(int number) => new Shape().Add(
    [
        .. Enumerable.Range(0, number % 5 == 0 ? 1 + number % 3 : 0).Select(i => Shape.Tube(5, Look.Hex("C8BCA0"), [new Knot(-0.4f, 0.06f, 0, 0.07f), new Knot(-0.3f, 0.06f, 0, 0.035f), new Knot(0.3f, 0.06f, 0, 0.035f), new Knot(0.4f, 0.06f, 0, 0.07f)])
            .Turn(0, i * 70 + number, 0).Move(i * 0.35f - 0.3f, 0, (i * 5 + number) % 4 * 0.2f - 0.3f)),
    ]);

    private static Shape CandleStubs(int number) => new Shape().Add(
    [
        .. Enumerable.Range(0, 2 + number % 3).Select(i => Shape.Loft(6, new Ring(0, 0.16f, Look.Hex("E8D8B8")), new Ring(0.12f + (i + number) % 3 * 0.1f, 0.08f, Look.Hex("F4E8D0")))
            .Add(Shape.Ball(Look.Hex("FFB040"), 0).Scale(0.05f, 0.1f, 0.05f).Move(0, 0.2f + (i + number) % 3 * 0.1f, 0).Glow()).Move(i * 0.32f - 0.4f, 0, (i * 7 + number) % 5 * 0.14f - 0.3f)),
    ]);

    /// <summary>The wind has swept it to the edge: thin patches that a foot would cover.</summary>
    private static Shape Snow(int number) => new Shape().Add(
    [
        .. Enumerable.Range(0, 1 + number % 2).Select(i => Shape.Ball(Look.Hex("A6B2D0"), 1).Scale(0.26f - i * 0.045f, 0.018f, 0.15f + (i + number) % 3 * 0.035f)
            .Move(i * 0.32f - 0.3f, 0, (i * 5 + number) % 4 * 0.12f - 0.18f)),
    ]);

    /// <summary>It hangs from the roof, far above, into the water.</summary>
    private static Shape Root(int number) => Shape.Tube(6, Look.Hex("8C8878"),
    [
        .. Enumerable.Range(0, 9).Select(i => new Knot(MathF.Sin(i * 0.8f + number) * 1.3f, i * 3.6f - 1, MathF.Cos(i * 0.6f + number) * 1.3f, 0.35f + i * 0.14f)),
    ]).Shade(0, 12);
}
