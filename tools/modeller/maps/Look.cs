/*
 * Holds the colours, the sun's angles and the sky of each realm and map, for the code that builds
 * lands and props. Tarsk and Hollin set all the required values; the other looks are copies made
 * using with, so what they leave out, Realm included, comes from the realm they start from. Static
 * fields are set in the order of the text, so a look must stand below the one it copies, or it
 * would copy null and fail. A copy shares the arrays it does not replace. Grass needs at least
 * three shades, because Lands reads Grass[2].
 */
namespace Modeller;

/// <summary>The colours of a realm, or of one of its maps.</summary>
public sealed record Look(string Realm)
{
    /// <summary>
    /// Of the copies only Plain sets this anew; the others wear their realm's cloth.
    /// </summary>
    public required Color Cloth { get; init; }
    /// <summary>
    /// No copy replaces this, nor Trim, Plaster or the two roof colours, so these still show the
    /// realm where the land has colours of its own. Plain therefore has its brown Cloth beside
    /// Hollin's dark green.
    /// </summary>
    public required Color ClothDark { get; init; }
    public required Color Trim { get; init; }
    /// <summary>
    /// Each look sets its own. For rocks with an odd seed, the canyon's land passes on a copy that
    /// has Cliff here and Grass[2] as StoneTop, so that they match the ground around them.
    /// </summary>
    public required Color Stone { get; init; }
    /// <summary>
    /// Lighter than Stone in each look, as A08A80 against 6B6068 in Tarsk.
    /// </summary>
    public required Color StoneTop { get; init; }
    public required Color Plaster { get; init; }
    /// <summary>
    /// Snow and Blossom keep their realm's timber; the other four copies set their own.
    /// </summary>
    public required Color Timber { get; init; }
    public required Color Roof { get; init; }
    /// <summary>
    /// The lighter partner of Roof, so change the two together: 8A4F4A goes with 5A3540 in Tarsk,
    /// 6FA07A with 3E6E5A in Hollin.
    /// </summary>
    public required Color RoofLight { get; init; }

    /// <summary>Grass in its shades, from the hollows to the hilltops.</summary>
    public required Color[] Grass { get; init; }
    /// <summary>
    /// Has to stand out from the Grass of the same look: darker than the snow in Snow, 6E6874
    /// against F0F2F8, but lighter than the ground in Tarsk, C4A078 against B39A50.
    /// </summary>
    public required Color Path { get; init; }
    public required Color Cliff { get; init; }

    /// <summary>Bands in the cliffs, and stretches of another growth in the grass.</summary>
    public Color? Strata { get; init; }
    /// <summary>
    /// Null where a look has no such stretches, as in Tarsk, Hollin and Snow. A copy of a look that
    /// has them keeps them unless it sets null itself.
    /// </summary>
    public Color? Patches { get; init; }
    /// <summary>
    /// Neither required nor nullable, so a look that leaves it out gets the default Color and the
    /// compiler does not complain. Tarsk, Hollin, Snow and Embers do so, and the lands that use
    /// them have no Waters. A look for a land with water has to set it.
    /// </summary>
    public Color Shore { get; init; }
    /// <summary>
    /// Blossom is the one look used with water that keeps this pair. The deep is the darker half
    /// here, but Canyon turns that round, from B02808 to FFA820, so that its lava is brighter where
    /// it is deep.
    /// </summary>
    public (Color Shallow, Color Deep) Water { get; init; } = (Hex("9AD8D0"), Hex("3484A8"));

    /// <summary>The light of what glows.</summary>
    public Color Radiance { get; init; } = GlbWriter.Firelight;

    /// <summary>Leaves in their shades, each from below to the sunny side.</summary>
    public required (Color Low, Color High)[] Leaves { get; init; }
    public required Color Flower { get; init; }

    /// <summary>How the sunlight falls, as the scene's light is turned.</summary>
    public required Vector3 Sun { get; init; }
    /// <summary>
    /// Lighter than Heaven in each look, even at night: 3E5C84 against 0C1438 in Marsh.
    /// </summary>
    public required Color Haze { get; init; }
    public required Color Heaven { get; init; }
    /// <summary>
    /// Red stands at FF in each look but Marsh, where D8E8FF leans to blue for the moon.
    /// </summary>
    public required Color Glow { get; init; }
    public required Color Cloud { get; init; }
    /// <summary>
    /// Only Marsh sets it. A copy of Marsh would be night too, whatever its colours, unless it sets
    /// this to false.
    /// </summary>
    public bool IsNight { get; init; }

    /// <summary>Fire and forge below the mountain.</summary>
    public static readonly Look Tarsk = new("tarsk")
    {
        Cloth = Hex("A8322A"),
        ClothDark = Hex("5E1B1E"),
        Trim = Hex("DDB064"),
        Stone = Hex("6B6068"),
        StoneTop = Hex("A08A80"),
        Plaster = Hex("C9AE8C"),
        Timber = Hex("54382A"),
        Roof = Hex("5A3540"),
        RoofLight = Hex("8A4F4A"),
        Grass = [Hex("6B6B3A"), Hex("8F8644"), Hex("B39A50")],
        Path = Hex("C4A078"),
        Cliff = Hex("7A655F"),
        Leaves = [(Hex("7A2E22"), Hex("D8672E")), (Hex("8A4A20"), Hex("E59A3C")), (Hex("3E4A32"), Hex("7C8A4A"))],
        Flower = Hex("F0C050"),
        Sun = new(27, 62, 0),
        Haze = Hex("E0A886"),
        Heaven = Hex("4E5A8C"),
        Glow = Hex("FFD890"),
        Cloud = Hex("D88E88"),
    };

    /// <summary>Leaf and berry of the old wood.</summary>
    public static readonly Look Hollin = new("hollin")
    {
        Cloth = Hex("2A8076"),
        ClothDark = Hex("164A4A"),
        Trim = Hex("E6CF8E"),
        Stone = Hex("8A9088"),
        StoneTop = Hex("9DB07A"),
        Plaster = Hex("E6DEC6"),
        Timber = Hex("7A5A3E"),
        Roof = Hex("3E6E5A"),
        RoofLight = Hex("6FA07A"),
        Grass = [Hex("3F7044"), Hex("63904C"), Hex("97AE5C")],
        Path = Hex("BFA880"),
        Cliff = Hex("8C9084"),
        Leaves = [(Hex("1F6048"), Hex("7CC062")), (Hex("2A7050"), Hex("A4D266")), (Hex("9A4A6A"), Hex("F2B8C0"))],
        Flower = Hex("F4F0F8"),
        Sun = new(44, -48, 0),
        Haze = Hex("C6E4DE"),
        Heaven = Hex("3F94CC"),
        Glow = Hex("FFFBE0"),
        Cloud = Hex("FBFDFB"),
    };

    /// <summary>High in the mountains, at a winter dusk.</summary>
    public static readonly Look Snow = Tarsk with
    {
        Stone = Hex("6C6670"),
        StoneTop = Hex("ACA4A2"),
        Grass = [Hex("B4C0DA"), Hex("D6DEEE"), Hex("F0F2F8")],
        Path = Hex("6E6874"),
        Cliff = Hex("5E5C74"),
        Leaves = [(Hex("1C3A3C"), Hex("E4ECF6")), (Hex("24443C"), Hex("B8CCD8"))],
        Flower = Hex("C83A3A"),
        Sun = new(24, -58, 0),
        Haze = Hex("A898BC"),
        Heaven = Hex("222C62"),
        Glow = Hex("FFC4A0"),
        Cloud = Hex("7A74A8"),
    };

    /// <summary>A spring afternoon under flowering trees.</summary>
    public static readonly Look Blossom = Hollin with
    {
        Stone = Hex("A09C8C"),
        StoneTop = Hex("DCD2B8"),
        Grass = [Hex("4E8444"), Hex("76A650"), Hex("A8C264")],
        Patches = Hex("C2C878"),
        Path = Hex("A0967A"),
        Shore = Hex("8CA070"),
        Leaves = [(Hex("B85A80"), Hex("FCD0DA")), (Hex("C89AA8"), Hex("FFF4F0")), (Hex("2A7050"), Hex("A4D266"))],
        Flower = Hex("F8B0C8"),
        Sun = new(40, 38, 0),
        Haze = Hex("F4E6CC"),
        Heaven = Hex("58A4DC"),
        Glow = Hex("FFF2C8"),
    };

    /// <summary>Red rock and lava under a smoky noon.</summary>
    public static readonly Look Canyon = Tarsk with
    {
        Stone = Hex("4A4048"),
        StoneTop = Hex("8A7470"),
        Timber = Hex("43302A"),
        Grass = [Hex("96583C"), Hex("B8784A"), Hex("D29C62")],
        Patches = Hex("7A5448"),
        Path = Hex("DCB888"),
        Cliff = Hex("8E3E2C"),
        Strata = Hex("D88A54"),
        Shore = Hex("2E2428"),
        Water = (Hex("B02808"), Hex("FFA820")),
        Radiance = new(0.55f, 0.2f, 0.03f),
        Leaves = [(Hex("4A3028"), Hex("9A7A48")), (Hex("55502C"), Hex("A8A050")), (Hex("8A2A14"), Hex("FF8A30"))],
        Flower = Hex("FF7A30"),
        Sun = new(52, 28, 0),
        Haze = Hex("E8B488"),
        Heaven = Hex("8A6E78"),
        Glow = Hex("FFF0C0"),
        Cloud = Hex("6A4E50"),
    };

    /// <summary>Still water under the moon, lit by what grows there.</summary>
    public static readonly Look Marsh = Hollin with
    {
        Stone = Hex("66747E"),
        StoneTop = Hex("8CA8A0"),
        Timber = Hex("5A4A44"),
        Grass = [Hex("28504E"), Hex("3A6E5C"), Hex("588A68")],
        Patches = Hex("4A5468"),
        Path = Hex("A8A080"),
        Cliff = Hex("46545E"),
        Shore = Hex("2A3C40"),
        Water = (Hex("5CA8B0"), Hex("1C3C74")),
        Radiance = new(0.14f, 0.36f, 0.46f),
        Leaves = [(Hex("16403E"), Hex("58A088")), (Hex("243660"), Hex("7A8ED0")), (Hex("5A2C88"), Hex("B070D8"))],
        Flower = Hex("70E0F0"),
        Sun = new(42, -30, 0),
        Haze = Hex("3E5C84"),
        Heaven = Hex("0C1438"),
        Glow = Hex("D8E8FF"),
        Cloud = Hex("34487A"),
        IsNight = true,
    };

    /// <summary>Dry grass, heather and old stone, with a storm coming.</summary>
    public static readonly Look Plain = Hollin with
    {
        Cloth = Hex("7A5A48"),
        Stone = Hex("8A8680"),
        StoneTop = Hex("C4BCA8"),
        Timber = Hex("5E4A38"),
        Grass = [Hex("566E38"), Hex("8C9040"), Hex("C4A84C")],
        Patches = Hex("8A5C84"),
        Path = Hex("C0A478"),
        Cliff = Hex("84807A"),
        Shore = Hex("9A9478"),
        Water = (Hex("A8CCC8"), Hex("3C6C8C")),
        Leaves = [(Hex("2E4A34"), Hex("86A050")), (Hex("7A6420"), Hex("E4C44C")), (Hex("5A3860"), Hex("B884B8"))],
        Flower = Hex("D83830"),
        Sun = new(33, 14, 0),
        Haze = Hex("C4C8C4"),
        Heaven = Hex("4A5E7C"),
        Glow = Hex("FFF0C8"),
        Cloud = Hex("5C6678"),
    };

    /// <summary>Ashes and embers before the last light.</summary>
    public static readonly Look Embers = Tarsk with
    {
        Stone = Hex("544A56"),
        StoneTop = Hex("84726E"),
        Timber = Hex("2E2426"),
        Grass = [Hex("4A4248"), Hex("64565A"), Hex("82706A")],
        Patches = Hex("3A3034"),
        Path = Hex("8C7A74"),
        Cliff = Hex("4A3E4C"),
        Leaves = [(Hex("2A2226"), Hex("584840")), (Hex("30262A"), Hex("6A5444")), (Hex("5A2A1C"), Hex("C06A34"))],
        Flower = Hex("D8743C"),
        Sun = new(15, 196, 0),
        Haze = Hex("D8683C"),
        Heaven = Hex("2A2048"),
        Glow = Hex("FFC070"),
        Cloud = Hex("5E3450"),
    };

    /// <summary>
    /// Reads a colour from hex digits, and throws with the text as the message when it cannot. The
    /// static looks call it while the type is being set up, so one unreadable colour makes the
    /// first use of Look fail with a TypeInitializationException around the FormatException, and
    /// later uses too. The default Water calls it for each new Look, but a with expression copies
    /// the finished pair and does not run that default again.
    /// </summary>
    public static Color Hex(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException(text);
}
