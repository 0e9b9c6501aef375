using SkiaSharp;

namespace Modeller;

/// <summary>
/// The mood of a place, as a table that recolours its finished picture. It is baked into a strip of slices: red grows to the
/// right in each, green from row to row, and blue from slice to slice.
/// </summary>
public sealed record ColorTable(string Path)
{
    private const int Size = 16;

    /// <summary>What dark and what bright parts turn towards; grey leaves them.</summary>
    public Color Shadows { get; init; } = Look.Hex("808080");
    public Color Lights { get; init; } = Look.Hex("808080");

    /// <summary>1 leaves them as they are.</summary>
    public float Saturation { get; init; } = 1;
    public float Contrast { get; init; } = 1;
    public float Brightness { get; init; } = 1;

    public static ColorTable[] All { get; } =
    [
        // Neutral, for characters on pages.
        new("Character_Common/LUT/Textures/LUT_Standard_ANDROID") { Saturation = 1.04f, Contrast = 1.04f },
        new("maps/stages/Colors") { Shadows = Look.Hex("747A90"), Lights = Look.Hex("8A8278"), Saturation = 1.06f, Contrast = 1.08f },

        // An evening in autumn: gold in the light, violet in the shade.
        new("maps/Field_Tarsk_01/Colors") { Shadows = Look.Hex("7C7690"), Lights = Look.Hex("908472"), Saturation = 1.1f, Contrast = 1.08f },
        // Winter: blue shade, and the warmth of the windows.
        new("maps/Town_Tarsk/Colors") { Shadows = Look.Hex("6C7A9C"), Lights = Look.Hex("8C8478"), Saturation = 1.08f, Contrast = 1.1f },
        // Heat over red rock.
        new("maps/Field_Tarsk_02/Colors") { Shadows = Look.Hex("88747A"), Lights = Look.Hex("8C8474"), Saturation = 0.92f, Contrast = 1.08f, Brightness = 0.94f },
        // Morning in the old wood: fresh green, and sun as through leaves.
        new("maps/Field_Hollin_01/Colors") { Shadows = Look.Hex("72847E"), Lights = Look.Hex("8C8874"), Saturation = 1.1f, Contrast = 1.06f, Brightness = 1.03f },
        // Spring, with a breath of blossom.
        new("maps/Town_Hollin/Colors") { Shadows = Look.Hex("7E7A8A"), Lights = Look.Hex("8E8280"), Saturation = 1.08f, Contrast = 1.04f, Brightness = 1.03f },
        // The moon on still water.
        new("maps/Field_Hollin_02/Colors") { Shadows = Look.Hex("74807E"), Lights = Look.Hex("80908C"), Saturation = 0.86f, Contrast = 1.06f, Brightness = 1.06f },
        // Old battlefields before a storm.
        new("maps/Field_Border_01/Colors") { Shadows = Look.Hex("747C88"), Lights = Look.Hex("8C8674"), Saturation = 0.94f, Contrast = 1.12f },
        // The last light over a burning gate.
        new("maps/Preplay_01/Colors") { Shadows = Look.Hex("74689A"), Lights = Look.Hex("9A8266"), Saturation = 1.14f, Contrast = 1.12f },
        new("maps/Dungeon_Crypt/Colors") { Shadows = Look.Hex("66847E"), Lights = Look.Hex("808482"), Saturation = 0.72f, Contrast = 1.1f, Brightness = 0.86f },
        new("maps/Dungeon_Forge/Colors") { Shadows = Look.Hex("8E6E72"), Lights = Look.Hex("8A8078"), Saturation = 0.78f, Contrast = 1.1f, Brightness = 0.86f },
        new("maps/Dungeon_Duel/Colors") { Shadows = Look.Hex("7C7080"), Lights = Look.Hex("908472"), Saturation = 1.04f, Contrast = 1.08f },
        new("maps/Dungeon_Raid/Colors") { Shadows = Look.Hex("88646C"), Lights = Look.Hex("8C8078"), Saturation = 0.9f, Contrast = 1.12f, Brightness = 0.9f },
        new("maps/Dungeon_Arena/Colors") { Shadows = Look.Hex("786E94"), Lights = Look.Hex("8C8478"), Saturation = 1.1f, Contrast = 1.1f },
        new("maps/Guild_Hall/Colors") { Shadows = Look.Hex("74789A"), Lights = Look.Hex("948670"), Saturation = 1.1f, Contrast = 1.08f },
    ];

    public void Save(string content)
    {
        using var strip = new SKBitmap(Size * Size, Size);
        for (var i = 0; i < Size * Size * Size; i++)
        {
            var (red, green, blue) = (i % Size, i / Size % Size, i / (Size * Size));
            var color = Change(new Vector3(red, green, blue) / (Size - 1)) * 255 + new Vector3(0.5f);
            strip.SetPixel(blue * Size + red, green, new((byte)color.X, (byte)color.Y, (byte)color.Z));
        }
        var file = System.IO.Path.Combine(content, Path + ".png");
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        strip.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private Vector3 Change(Vector3 color)
    {
        var grey = Vector3.Dot(color, new(0.3f, 0.59f, 0.11f));
        color = new Vector3(grey) + (color - new Vector3(grey)) * Saturation;
        // An even curve through black, the middle and white.
        color = Vector3.Clamp(color, Vector3.Zero, Vector3.One);
        color += color * (Vector3.One - color) * (color * 2 - Vector3.One) * (Contrast - 1) * 3;

        // Black and white stay so.
        color += Vector3.Lerp(Away(Shadows), Away(Lights), grey) * 3 * grey * (1 - grey);
        color = Vector3.One - new Vector3(MathF.Pow(1 - Part(color.X), Brightness), MathF.Pow(1 - Part(color.Y), Brightness), MathF.Pow(1 - Part(color.Z), Brightness));
        return Vector3.Clamp(color, Vector3.Zero, Vector3.One);

        static Vector3 Away(Color color) => new(color.R - 0.5f, color.G - 0.5f, color.B - 0.5f);

        static float Part(float value) => Math.Clamp(value, 0, 1);
    }
}
