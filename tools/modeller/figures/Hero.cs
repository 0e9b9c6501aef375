namespace Modeller;

public enum Hair
{
    Short,
    Long,
    Tied,
    Beard,
    Helmet,
}

/// <summary>The looks of a human figure; its bones are those of all.</summary>
public sealed record Hero(string Name, Look Look)
{
    public required Color Skin { get; init; }
    public required Color HairColor { get; init; }
    public required Color Leather { get; init; }
    public required Color Metal { get; init; }
    public required Hair Hair { get; init; }
    public required Func<Hero, Shape> Arms { get; init; }

    /// <summary>Those of its own, beside the ones that all share.</summary>
    public Func<(string, Move)[]> Moves { get; init; } = static () => [];

    /// <summary>The colour of the edges and stones of its better gear.</summary>
    public Color Accent { get; init; } = Color.White;

    /// <summary>How broad it is.</summary>
    public float Build { get; init; } = 1;

    /// <summary>How high above the ground its coat ends.</summary>
    public float Hem { get; init; } = 0.655f;
    public bool HasPlate { get; init; } = true;
    public bool HasCape { get; init; } = true;
    public bool HasEmblem { get; init; } = true;
    public bool IsFine { get; private init; }

    /// <summary>The same in better gear: bright metal, dark cloth, spikes and stones.</summary>
    public Hero Fine => this with
    {
        IsFine = true,
        HasPlate = true,
        HasCape = true,
        Metal = Color.Mix(Metal, Look.Hex("C4D4F4"), 0.8f),
        Leather = Color.Mix(Leather, Look.Hex("1C1820"), 0.6f),
        Look = Look with { Cloth = Color.Mix(Look.Cloth, Look.ClothDark, 0.55f), Trim = Color.Mix(Look.Trim, Accent, 0.6f) },
    };

    public static readonly Hero[] All =
    [
        new("Warrior", Look.Tarsk)
        {
            Skin = Look.Hex("D9A07C"), HairColor = Look.Hex("3A2420"), Leather = Look.Hex("4A3028"), Metal = Look.Hex("5C5A66"),
            Hair = Hair.Beard, Arms = Weapons.Axe, Build = 1.08f,
            Accent = Look.Hex("FF7A30"), Moves = ClassMoves.Warrior,
        },
        new("Guardian", Look.Tarsk)
        {
            Skin = Look.Hex("E0AE8A"), HairColor = Look.Hex("6A4026"), Leather = Look.Hex("4A3028"), Metal = Look.Hex("8A8894"),
            Hair = Hair.Helmet, Arms = Weapons.SwordAndShield, Build = 1.04f,
            Accent = Look.Hex("FFD860"), Moves = ClassMoves.Guardian,
        },
        new("Mage", Look.Tarsk with { Cloth = Look.Hex("7A2440"), ClothDark = Look.Hex("3A1630") })
        {
            Skin = Look.Hex("F0C4A4"), HairColor = Look.Hex("B0442A"), Leather = Look.Hex("3A2430"), Metal = Look.Hex("6A4A58"),
            Hair = Hair.Long, Arms = Weapons.Staff, Build = 0.91f, Hem = 0.2f, HasPlate = false,
            Accent = Look.Hex("FF9040"), Moves = ClassMoves.Mage,
        },
        new("Archer", Look.Hollin)
        {
            Skin = Look.Hex("EBBF9C"), HairColor = Look.Hex("D8C08A"), Leather = Look.Hex("6E4E34"), Metal = Look.Hex("8C6C48"),
            Hair = Hair.Tied, Arms = Weapons.Bow, Build = 0.92f, HasCape = false,
            Accent = Look.Hex("90E870"), Moves = ClassMoves.Archer,
        },
        new("Titan", Look.Hollin with { Cloth = Look.Hex("4E7048"), ClothDark = Look.Hex("2C4430") })
        {
            Skin = Look.Hex("C08E68"), HairColor = Look.Hex("8A8880"), Leather = Look.Hex("5A4030"), Metal = Look.Hex("9A9C8C"),
            Hair = Hair.Beard, Arms = Weapons.Fists, Build = 1.22f, HasCape = false,
            Accent = Look.Hex("B8E060"), Moves = ClassMoves.Titan,
        },
        new("Blader", Look.Hollin with { Cloth = Look.Hex("2C6A86"), ClothDark = Look.Hex("183850") })
        {
            Skin = Look.Hex("F2CDB0"), HairColor = Look.Hex("E8E6EE"), Leather = Look.Hex("3C3A48"), Metal = Look.Hex("B4C4CC"),
            Hair = Hair.Short, Arms = Weapons.TwinBlades, Build = 0.92f,
            Accent = Look.Hex("70E8FF"), Moves = ClassMoves.Blader,
        },
    ];
}
