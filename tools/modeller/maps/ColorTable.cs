/*
 * Holds the grading of each place as a few plain numbers and bakes it into a picture that serves
 * as a lookup table. All lists the settings; Save hands one of them to ColorGradingComponent,
 * copies the baked table pixel by pixel into a bitmap and writes it as a PNG below the content
 * folder. The entries share no state, so they can be saved in any order, as long as no two have
 * the same Path.
 */
using SkiaSharp;

namespace Modeller;

/// <summary>The mood of a place: a table that recolours its finished picture, made by the game's own colour grading.</summary>
public sealed record ColorTable(string Path)
{
    /// <summary>What dark, middle and bright parts turn towards; only the hue counts, and white leaves them.</summary>
    public string Shadows { get; init; } = "FFFFFF";
    /// <summary>
    /// Town_Hollin is the one entry that sets this; the others keep white, and so leave their
    /// middle tones alone.
    /// </summary>
    public string Midtones { get; init; } = "FFFFFF";
    public string Lights { get; init; } = "FFFFFF";

    /// <summary>Above 0 warmer, below it colder.</summary>
    public float Warmth { get; init; }

    // 1 leaves them as they are.
    public float Saturation { get; init; } = 1;
    /// <summary>
    /// The entries stay between 1.04 and 1.12, so each one adds a little contrast.
    /// </summary>
    public float Contrast { get; init; } = 1;
    /// <summary>
    /// Goes to the grading as gamma, not as a plain factor on the colour. The entries range from
    /// 0.85, for the crypt and the forge, to 1.09.
    /// </summary>
    public float Brightness { get; init; } = 1;

    /// <summary>
    /// Built once, and the same array is given to each caller, so a caller that replaces an element
    /// changes it for the others too. A path is relative to the content folder and has no
    /// extension, because Save adds ".png". Settings an entry leaves out keep the neutral defaults
    /// above.
    /// </summary>
    public static ColorTable[] All { get; } =
    [
        // Neutral, for characters on pages.
        new("Character_Common/LUT/Textures/LUT_Standard_ANDROID") { Saturation = 1.04f, Contrast = 1.04f },
        new("maps/stages/Colors") { Shadows = "87A0FF", Lights = "FFEAD0", Saturation = 1.06f, Contrast = 1.08f },

        // An evening in autumn: gold in the light, violet in the shade.
        new("maps/Field_Tarsk_01/Colors") { Shadows = "A78DFF", Lights = "FFE1B5", Warmth = 0.08f, Saturation = 1.1f, Contrast = 1.08f },
        // Winter: blue shade, and the warmth of the windows.
        new("maps/Town_Tarsk/Colors") { Shadows = "4F83FF", Lights = "FFEACB", Warmth = -0.15f, Saturation = 1.1f, Contrast = 1.1f },
        // Heat over red rock.
        new("maps/Field_Tarsk_02/Colors") { Shadows = "FFA1BD", Lights = "FFEBC2", Warmth = 0.1f, Saturation = 0.92f, Contrast = 1.08f, Brightness = 0.93f },
        // Morning in the old wood: fresh green, and sun as through leaves.
        new("maps/Field_Hollin_01/Colors") { Shadows = "A4FFE0", Lights = "FFF5C1", Saturation = 1.1f, Contrast = 1.06f, Brightness = 1.03f },
        // Spring, with a breath of blossom.
        new("maps/Town_Hollin/Colors") { Shadows = "C4B0FF", Midtones = "FFF4F6", Lights = "FFE0DB", Saturation = 1.08f, Contrast = 1.04f, Brightness = 1.05f },
        // The moon on still water.
        new("maps/Field_Hollin_02/Colors") { Shadows = "BEFFF4", Lights = "D5FFF4", Warmth = -0.1f, Saturation = 0.88f, Contrast = 1.06f, Brightness = 1.09f },
        // Old battlefields before a storm.
        new("maps/Field_Border_01/Colors") { Shadows = "9FC5FF", Lights = "FFF0C1", Saturation = 0.94f, Contrast = 1.12f },
        // The last light over a burning gate.
        new("maps/Preplay_01/Colors") { Shadows = "784DFF", Lights = "FFCA8C", Saturation = 1.05f, Contrast = 1.12f },
        // Noon on the walls, with a haze of dust.
        new("maps/Siege_Castle/Colors") { Shadows = "8FB0FF", Lights = "FFF2D6", Warmth = 0.04f, Saturation = 1.02f, Contrast = 1.1f },
        new("maps/Dungeon_Crypt/Colors") { Shadows = "73FFE3", Lights = "F4FFF9", Saturation = 0.72f, Contrast = 1.1f, Brightness = 0.85f },
        new("maps/Dungeon_Forge/Colors") { Shadows = "FF7D8D", Lights = "FFE5D1", Saturation = 0.78f, Contrast = 1.1f, Brightness = 0.85f },
        new("maps/Dungeon_Duel/Colors") { Shadows = "EAACFF", Lights = "FFE1B5", Saturation = 1.04f, Contrast = 1.08f, Brightness = 0.98f },
        new("maps/Dungeon_Colosseum/Colors") { Shadows = "C4A0FF", Lights = "FFE8C0", Warmth = 0.06f, Saturation = 1.06f, Contrast = 1.08f },
        new("maps/Dungeon_Raid/Colors") { Shadows = "FF6F90", Lights = "FFE0CC", Saturation = 0.9f, Contrast = 1.12f, Brightness = 0.87f },
        new("maps/Dungeon_Arena/Colors") { Shadows = "9169FF", Lights = "FFEACB", Saturation = 1.1f, Contrast = 1.1f },
        new("maps/Tower_Vault/Colors") { Shadows = "7CFFC0", Lights = "F8FFE0", Saturation = 0.86f, Contrast = 1.1f, Brightness = 0.92f },
        new("maps/Tower_Hall/Colors") { Shadows = "FF9C8C", Lights = "FFE8B8", Warmth = 0.06f, Saturation = 0.96f, Contrast = 1.1f },
        new("maps/Tower_Crown/Colors") { Shadows = "8CA8FF", Lights = "FFF4D8", Saturation = 1.06f, Contrast = 1.06f, Brightness = 1.04f },
        new("maps/Dungeon_Gate/Colors") { Shadows = "8C7CFF", Lights = "FFF0E0", Saturation = 0.8f, Contrast = 1.1f },
        new("maps/Dungeon_Bastion/Colors") { Shadows = "7C94FF", Lights = "FFF0D8", Saturation = 1.02f, Contrast = 1.1f },
        new("maps/Gate_Lobby/Colors") { Shadows = "8C7CFF", Lights = "FFF0E0", Saturation = 0.8f, Contrast = 1.08f },
        new("maps/Dungeon_Hunt/Colors") { Shadows = "B8C070", Lights = "FFF0C8", Saturation = 0.9f, Contrast = 1.12f, Brightness = 0.96f },
        new("maps/Siege_Pass/Colors") { Shadows = "C89878", Lights = "FFF0D4", Warmth = 0.04f, Saturation = 1.0f, Contrast = 1.1f },
        new("maps/Depth_Rust/Colors") { Shadows = "FFA070", Lights = "FFE4C8", Saturation = 0.88f, Contrast = 1.12f, Brightness = 0.92f },
        new("maps/Depth_Thorns/Colors") { Shadows = "B0FFC0", Lights = "FFF8E0", Saturation = 0.8f, Contrast = 1.12f, Brightness = 0.92f },
        new("maps/Depth_Frost/Colors") { Shadows = "7CB0FF", Lights = "F0FAFF", Saturation = 0.86f, Contrast = 1.08f },
        new("maps/Depth_Gully/Colors") { Shadows = "FFB080", Lights = "FFF0D0", Warmth = 0.04f, Saturation = 0.94f, Contrast = 1.1f },
        new("maps/Dragon_Field/Colors") { Shadows = "B090FF", Lights = "FFE8C0", Warmth = 0.05f, Saturation = 1.02f, Contrast = 1.08f },
        new("maps/Dungeon_Sanctum/Colors") { Shadows = "90A8FF", Lights = "FFF0C8", Saturation = 1.02f, Contrast = 1.08f },
        new("maps/Guild_Hall/Colors") { Shadows = "6D7DFF", Lights = "FFDDA9", Saturation = 1.1f, Contrast = 1.08f },
    ];

    /// <summary>
    /// Takes the content folder and replaces a table that is already there. The table is baked
    /// before the file is opened, so a failure in baking leaves the old file untouched.
    /// </summary>
    public void Save(string content)
    {
        // The hex colours are parsed here and not when the entry is made, so a mistyped one shows
        // up only when its table is saved.
        var table = new ColorGradingComponent(new()
        {
            colorWheels = new() { shadows = Look.Hex(Shadows), midtones = Look.Hex(Midtones), highlights = Look.Hex(Lights) },
            basics = new() { temperatureShift = Warmth, saturation = Saturation, contrast = Contrast, gamma = Brightness },
        }).BakeLUT();
        // The baked table alone decides the size; nothing here assumes a number of steps per
        // channel.
        using var strip = new SKBitmap(table.Width, table.Height);
        for (var i = 0; i < table.Width * table.Height; i++)
        {
            // Turns the running number into column and row. In a table 256 wide, i = 300 gives x =
            // 44 and y = 1.
            var (x, y) = (i % table.Width, i / table.Width);
            // The rows are read in reverse: in a table 16 high, row 0 of the picture takes row 15
            // of the table. Without this the picture would be upside down, and one of the colour
            // axes would run backwards. The factor takes channels from 0 to 1 up to the range of a
            // byte.
            var color = table.ColorAt(x, table.Height - 1 - y) * new Color(255, 255, 255);
            // A cast to byte cuts off the fraction, so the added half makes it round: 127.6
            // becomes 128 and not 127. The channels are not clamped here, so ColorAt has to give
            // values from 0 to 1. The colour is made without an alpha, which leaves it opaque.
            strip.SetPixel(x, y, new((byte)(color.R + 0.5f), (byte)(color.G + 0.5f), (byte)(color.B + 0.5f)));
        }
        // System.IO is spelled out because the record's own Path hides the class of that name.
        // Path must not begin with a slash, or Combine would drop the content folder.
        var file = System.IO.Path.Combine(content, Path + ".png");
        // Makes the missing folders on the way and does nothing where they exist; File.Create
        // would fail without them.
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        // PNG loses nothing, which matters here: each pixel is a value to look up, and a lossy
        // format would shift the colours of the whole map.
        strip.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
