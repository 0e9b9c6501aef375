using System.Globalization;
using System.IO.Compression;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A film in one file, a ZIP archive: <c>film.txt</c> says how many pictures a second it has, <c>00001.webp</c> and on are the
/// pictures, and <c>sound.ogg</c>, or <c>.score</c>, is its sound. It is wholly in memory; a picture is unpacked when it is due.
/// </summary>
public sealed class Film
{
    private const string RateFile = "film.txt", PictureExtension = ".webp", SoundName = "sound";
    private const int MostPixels = 1920 * 1080;

    private readonly byte[][] pictures;

    private Film(float frameRate, byte[][] pictures, SoundClip? sound)
    {
        (FrameRate, this.pictures, Sound) = (frameRate, pictures, sound);
        using var first = SKCodec.Create(new SKMemoryStream(pictures[0])) ?? throw new InvalidDataException("the first picture cannot be read");
        (Width, Height) = (first.Info.Width, first.Info.Height);
        if ((long)Width * Height is 0 or > MostPixels)
            throw new InvalidDataException($"pictures of {Width} x {Height} pixels cannot be shown");
    }

    public float FrameRate { get; }
    public int FrameCount => pictures.Length;
    public int Width { get; }
    public int Height { get; }
    public SoundClip? Sound { get; }

    /// <summary>In seconds.</summary>
    public double Length => FrameCount / (double)FrameRate;

    /// <exception cref="InvalidDataException">It is no film, or a part of it is missing.</exception>
    public static Film Read(Stream file)
    {
        using var archive = new ZipArchive(file, ZipArchiveMode.Read);
        var rate = archive.GetEntry(RateFile) is { } note ? System.Text.Encoding.UTF8.GetString(Unpack(note)) : "";
        if (!float.TryParse(rate, NumberStyles.Float, CultureInfo.InvariantCulture, out var frameRate) || frameRate is not (> 0 and <= 120))
            throw new InvalidDataException("it does not say how fast it runs");

        byte[][] pictures =
        [
            .. archive.Entries.Where(static entry => entry.Name.EndsWith(PictureExtension, StringComparison.Ordinal))
                .OrderBy(static entry => entry.Name, StringComparer.Ordinal).Select(Unpack),
        ];
        if (pictures.Length == 0)
            throw new InvalidDataException("it has no pictures");

        var sound = archive.Entries.FirstOrDefault(static entry => Path.GetFileNameWithoutExtension(entry.Name) == SoundName);
        return new(frameRate, pictures, sound is null ? null : SoundClip.Read(SoundName, Unpack(sound), Path.GetExtension(sound.Name)));
    }

    /// <param name="pictures">WebP files.</param>
    /// <param name="soundExtension">Says what the sound is, as in <see cref="SoundClip.Read"/>.</param>
    public static void Write(Stream file, float frameRate, IEnumerable<byte[]> pictures, byte[] sound, string soundExtension)
    {
        using var archive = new ZipArchive(file, ZipArchiveMode.Create);
        Add(RateFile, System.Text.Encoding.UTF8.GetBytes(frameRate.ToString(CultureInfo.InvariantCulture)));
        Add(SoundName + soundExtension, sound);
        var count = 0;
        foreach (var picture in pictures)
            Add(string.Create(CultureInfo.InvariantCulture, $"{++count:00000}{PictureExtension}"), picture);

        void Add(string name, byte[] content)
        {
            var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
            entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var stream = entry.Open();
            stream.Write(content);
        }
    }

    /// <summary>Unpacks a picture, four bytes a pixel. One that cannot be read leaves what was there.</summary>
    internal unsafe void Unpack(int frame, byte[] pixels)
    {
        using var stream = new SKMemoryStream(pictures[frame]);
        using var codec = SKCodec.Create(stream);
        if (codec is null || codec.Info.Width != Width || codec.Info.Height != Height)
            return;

        fixed (byte* first = pixels)
            codec.GetPixels(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)first);
    }

    private static byte[] Unpack(ZipArchiveEntry entry)
    {
        using var stream = entry.Open();
        using var copy = new MemoryStream();
        stream.CopyTo(copy);
        return copy.ToArray();
    }
}
