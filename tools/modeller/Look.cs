/*
 * Gathers the colours and the sunlight of a realm in one record, with two ready looks, Tarsk and
 * Hollin, which Maps hands to the land it builds. The properties are required, so a look that
 * leaves one out does not compile. Both looks are static and read their colours through Hex when
 * the type is set up. Whoever holds a look shares its Grass and Leaves arrays, so changing an
 * element there changes it for all of them.
 */
namespace Modeller;

/// <summary>The colours of a realm.</summary>
public sealed record Look(string Realm)
{
    /// <summary>
    /// Can be set only while the look is made. A variant made using "with" copies the colours but
    /// still points to the same Grass and Leaves arrays.
    /// </summary>
    public required Color Cloth { get; init; }
    public required Color ClothDark { get; init; }
    public required Color Trim { get; init; }
    public required Color Stone { get; init; }
    public required Color StoneTop { get; init; }
    public required Color Plaster { get; init; }
    public required Color Timber { get; init; }
    public required Color Roof { get; init; }
    public required Color RoofLight { get; init; }

    /// <summary>Grass in its shades, from the hollows to the hilltops.</summary>
    public required Color[] Grass { get; init; }
    public required Color Path { get; init; }
    public required Color Cliff { get; init; }

    /// <summary>Leaves in their shades, each from below to the sunny side.</summary>
    public required (Color Low, Color High)[] Leaves { get; init; }
    public required Color Flower { get; init; }

    /// <summary>How the sunlight falls, as the scene's light is turned.</summary>
    public required Vector3 Sun { get; init; }
    public required Color Haze { get; init; }
    public required Color Heaven { get; init; }
    public required Color Glow { get; init; }
    public required Color Cloud { get; init; }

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

    /// <summary>
    /// Throws a FormatException that carries the text when it is no colour. For the static looks
    /// above this happens while the type is being set up, so one wrong digit shows as a
    /// TypeInitializationException at the first use of Look, with the FormatException inside it.
    /// </summary>
    public static Color Hex(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException(text);
}
