using SkiaSharp;

namespace Modeller;

/// <summary>One sort of grass. All share the shape of their clumps and differ in height and colours, which a texture array holds.</summary>
/// <param name="Tips">What the tips of some blades turn to; grey leaves them.</param>
/// <param name="Share">How many blades do.</param>
public sealed record PlantSort(int Layer, float Height, Color Blades, Color Tips, float Share)
{
    public const string Path = "maps/layers/Plants";
    private const int Size = 16;

    public static readonly PlantSort
        Plain = new(0, 1, Look.Hex("808080"), Look.Hex("8C8C80"), 0.5f),
        Dry = new(1, 1.2f, Look.Hex("948468"), Look.Hex("C8B088"), 0.7f),
        Sedge = new(2, 0.8f, Look.Hex("647C78"), Look.Hex("6C8C84"), 0.6f),
        Wine = new(3, 0.9f, Look.Hex("8C7870"), Look.Hex("B0605C"), 0.45f),
        Daisies = new(4, 0.95f, Look.Hex("848880"), Look.Hex("FFFFF4"), 0.2f),
        Lavender = new(5, 1.1f, Look.Hex("7C8080"), Look.Hex("B48CE0"), 0.5f);

    /// <summary>A column for each blade, from the root down to the tip.</summary>
    public static void Save(string content)
    {
        PlantSort[] all = [Plain, Dry, Sedge, Wine, Daisies, Lavender];
        using var strip = new SKBitmap(Size, Size * all.Length);
        for (var i = 0; i < Size * Size * all.Length; i++)
        {
            var (sort, blade, height) = (all[i / (Size * Size)], i % Size, i / Size % Size / (Size - 1f));
            // The golden angle spreads those with another tip evenly.
            var color = blade * 0.618034f % 1 < sort.Share ? Color.Mix(sort.Blades, sort.Tips, height) : sort.Blades;
            strip.SetPixel(blade, i / Size, new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255)));
        }
        using var stream = File.Create(System.IO.Path.Combine(content, $"{Path}.png"));
        strip.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
