namespace Modeller;

/// <summary>The looks of a human figure; its bones are those of all.</summary>
public sealed record Hero(string Name, Look Look)
{
    public required Color Leather { get; init; }
    public required Color Metal { get; init; }
    public required Func<Hero, Shape> Arms { get; init; }

    /// <summary>Those of its own, beside the ones that all share.</summary>
    public Func<(string, Move)[]> Moves { get; init; } = static () => [];

    /// <summary>The colour of the edges and stones of its better gear.</summary>
    public Color Accent { get; init; } = Color.White;

    /// <summary>Of the signs that its awakened classes wear, one for each branch.</summary>
    public Color[] Lights { get; init; } = [];

    // The head of those who never change it. Players choose theirs.
    public Face Face { get; init; } = Faces.Men[0];

    /// <summary>Without hair it wears its headgear.</summary>
    public Func<Shape>? Hair { get; init; }
    public Func<Hero, Shape> Headgear { get; init; } = Modeller.Headgear.Helmet;
    public Color Skin { get; init; } = Look.Hex("E2B08C");
    public Color HairColor { get; init; } = Look.Hex("5A3A26");
    public Color Eye { get; init; } = Look.Hex("5A7078");

    /// <summary>How broad it is.</summary>
    public float Build { get; init; } = 1;

    /// <summary>How high above the ground its coat ends.</summary>
    public float Hem { get; init; } = 0.655f;
    public bool HasPlate { get; init; } = true;
    public bool HasCape { get; init; } = true;
    public bool HasEmblem { get; init; } = true;
    public bool IsOnParade { get; private init; }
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

    /// <summary>The same in the honour guard's costume: white and gold, with the realm's colour below.</summary>
    public Hero Parade => this with
    {
        HasPlate = true,
        HasCape = true,
        IsOnParade = true,
        Metal = Look.Hex("D8B668"),
        Leather = Look.Hex("F0E8D8"),
        Look = Look with { Cloth = Look.Hex("EEE8DC"), ClothDark = Look.Cloth, Trim = Look.Hex("F2CC6A") },
    };

    public static readonly Hero[] All =
    [
        new("Warrior", Look.Tarsk)
        {
            Leather = Look.Hex("4A3028"), Metal = Look.Hex("5C5A66"),
            Arms = Weapons.Axe, Build = 1.08f,
            Accent = Look.Hex("FF7A30"), Lights = [Look.Hex("FF8A3C"), Look.Hex("8CB4FF")], Moves = ClassMoves.Warrior,
        },
        new("Guardian", Look.Tarsk)
        {
            Leather = Look.Hex("4A3028"), Metal = Look.Hex("8A8894"),
            Arms = Weapons.SwordAndShield, Build = 1.04f,
            Accent = Look.Hex("FFD860"), Lights = [Look.Hex("FFD860")], Moves = ClassMoves.Guardian,
        },
        new("Mage", Look.Tarsk with { Cloth = Look.Hex("7A2440"), ClothDark = Look.Hex("3A1630") })
        {
            Leather = Look.Hex("3A2430"), Metal = Look.Hex("6A4A58"),
            Arms = Weapons.Staff, Build = 0.91f, Hem = 0.2f, HasPlate = false,
            Accent = Look.Hex("FF9040"), Lights = [Look.Hex("FF6AB0")], Moves = ClassMoves.Mage, Headgear = Modeller.Headgear.Hat,
        },
        new("Archer", Look.Hollin)
        {
            Leather = Look.Hex("6E4E34"), Metal = Look.Hex("8C6C48"),
            Arms = Weapons.Bow, Build = 0.92f, HasCape = false,
            Accent = Look.Hex("90E870"), Lights = [Look.Hex("8CE86A")], Moves = ClassMoves.Archer, Headgear = Modeller.Headgear.Hood,
        },
        new("Titan", Look.Hollin with { Cloth = Look.Hex("4E7048"), ClothDark = Look.Hex("2C4430") })
        {
            Leather = Look.Hex("5A4030"), Metal = Look.Hex("9A9C8C"),
            Arms = Weapons.Fists, Build = 1.22f, HasCape = false,
            Accent = Look.Hex("B8E060"), Lights = [Look.Hex("C8E060")], Moves = ClassMoves.Titan,
        },
        new("Blader", Look.Hollin with { Cloth = Look.Hex("2C6A86"), ClothDark = Look.Hex("183850") })
        {
            Leather = Look.Hex("3C3A48"), Metal = Look.Hex("B4C4CC"),
            Arms = Weapons.TwinBlades, Build = 0.92f,
            Accent = Look.Hex("70E8FF"), Lights = [Look.Hex("60E0FF")], Moves = ClassMoves.Blader, Headgear = Modeller.Headgear.Hood,
        },
    ];
}
