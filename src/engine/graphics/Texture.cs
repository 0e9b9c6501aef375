using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture for quads and materials: four bytes a pixel, top row first, alpha multiplied in. It lives in memory until
/// something draws it, so it can be made on any thread and without a window.
/// </summary>
public class Texture
{
    private int dirtyFrom;
    private int dirtyTo;

    public Texture(int width, int height, byte[]? pixels = null, bool repeat = false, bool distant = false)
    {
        if (pixels is not null && pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}", nameof(pixels));

        Width = width;
        Height = height;
        Pixels = pixels;
        Repeats = repeat;
        SeenFromFar = distant;
        dirtyTo = height;
    }

    /// <summary>That of its file, if it has one.</summary>
    public string Name { get; set; } = "";
    public int Width { get; }
    public int Height { get; }

    /// <summary>Coordinates beyond 0..1 start the picture again; else they hold its edge.</summary>
    public bool Repeats { get; }

    /// <summary>Keeps smaller versions of itself, for surfaces in the world.</summary>
    public bool SeenFromFar { get; }

    /// <summary>Missing on textures that are drawn into.</summary>
    internal byte[]? Pixels { get; }

    internal uint Handle { get; set; }

    /// <summary>Reads a PNG, JPEG or WebP picture.</summary>
    public static Texture Read(Stream image, bool repeat = false, bool distant = false)
    {
        using var codec = SKCodec.Create(image) ?? throw new InvalidDataException("not a picture that can be read");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* first = pixels)
            {
                var result = codec.GetPixels(info, (nint)first);
                // A file that breaks off still shows what came before.
                if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                    throw new InvalidDataException($"the picture cannot be read: {result}");
            }
        }
        return new Texture(info.Width, info.Height, pixels, repeat, distant);
    }

    /// <summary>The colour of a pixel, counted from the lower left; clear beside the picture and on one that is drawn into.</summary>
    public Color ColorAt(int x, int y)
    {
        if (Pixels is null || x < 0 || x >= Width || y < 0 || y >= Height)
            return Color.Clear;

        var color = Color.FromRgba32(BitConverter.ToUInt32(Pixels, ((Height - 1 - y) * Width + x) * 4));
        return color.A == 0 ? Color.Clear : new(color.R / color.A, color.G / color.A, color.B / color.A, color.A);
    }

    /// <summary>Changes one pixel, counted from the lower left. The graphics card hears of it when the texture is next drawn.</summary>
    public void SetPixel(int x, int y, Color color)
    {
        if (Pixels is null || x < 0 || x >= Width || y < 0 || y >= Height)
            return;

        var row = Height - 1 - y;
        BitConverter.TryWriteBytes(Pixels.AsSpan((row * Width + x) * 4), new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A).ToRgba32());
        MarkDirty(row, 1);
    }

    /// <summary>Rows of <see cref="Pixels"/> were written and must reach the graphics card.</summary>
    internal void MarkDirty(int firstRow, int rows)
    {
        dirtyFrom = Math.Min(dirtyFrom, firstRow);
        dirtyTo = Math.Max(dirtyTo, firstRow + rows);
    }

    internal (int First, int Count) TakeDirtyRows()
    {
        var rows = (dirtyFrom, Math.Max(0, dirtyTo - dirtyFrom));
        (dirtyFrom, dirtyTo) = (Height, 0);
        return rows;
    }

    ~Texture() => Leftovers.Add(LeftoverKind.Texture, Handle);
}
