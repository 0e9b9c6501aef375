namespace Modeller;

/// <summary>Where on a map a plant likes to grow.</summary>
public enum Habitat
{
    Meadow,

    /// <summary>Below trees and beside rocks.</summary>
    Shade,
    Shore,

    /// <summary>Where the map's colours have patches of another growth; the meadow's plants leave them free.</summary>
    Patch,
}

/// <summary>One kind of plant that covers the ground of a map in many places.</summary>
/// <param name="Plant">A clump of it, by a seed. White corners take the colour of <paramref name="Pigment"/>.</param>
/// <param name="Pigment">Its colour over ground of a given colour.</param>
public sealed record TerrainDetailGenerateInfo(string Name, Func<Look, int, Shape> Plant, Func<Look, Color, Color> Pigment)
{
    public Habitat Habitat { get; init; }

    /// <summary>Those that grow mixed, each in patches of its own; with none it is the same everywhere.</summary>
    public PlantSort[] Sorts { get; init; } = [];

    /// <summary>Clumps on a square metre where it grows.</summary>
    public float Density { get; init; } = 0.6f;

    /// <summary>From −1, everywhere, to 1, nowhere.</summary>
    public float Threshold { get; init; } = -0.05f;

    /// <summary>Metres from one patch of it to the next.</summary>
    public float NoiseSpread { get; init; } = 9;
    public float MinScale { get; init; } = 0.75f;
    public float Scale { get; init; } = 1.25f;
    public float DrawDistance { get; init; } = 50;
    public float GridSize { get; init; } = 8;
    public float WindSpeed { get; init; } = 2;
    public float WindPower { get; init; } = 2;
}
