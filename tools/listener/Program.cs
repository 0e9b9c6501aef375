// Writes scores as sound files, to be heard without the game, and measures them. docs/sounds.md tells how.
using System.Diagnostics;
using Engine;

var content = Path.Combine(Assets.FindContentFolder(), "sound");
// Two steps up from the sound folder, so the build folder lies beside the content folder.
var target = Path.Combine(content, "../../build/sounds");
Directory.CreateDirectory(target);
var files = Directory.GetFiles(content, "*.score", SearchOption.AllDirectories).Order(StringComparer.Ordinal);
Log.Info("                 seconds  loudness  peak  ms to work out");
foreach (var file in files.Where(file => args.Length == 0 || args.Contains(Path.GetFileNameWithoutExtension(file))))
{
    var name = Path.GetFileNameWithoutExtension(file);
    try
    {
        // The watch is read at the log line, so its time takes in reading, peak and loudness, but
        // not the writing of the wave file.
        var watch = Stopwatch.StartNew();
        var clip = SoundClip.Read(name, File.ReadAllBytes(file), ".score");
        var samples = clip.Samples;
        var peak = 0f;
        foreach (var sample in samples)
            peak = Math.Max(peak, Math.Abs(sample));
        var loudness = Loudness.Of(samples, clip.Rate);
        Log.Info(string.Create(null, $"{name,-16} {clip.Length,7:F1}  {loudness,8:F1}  {peak,4:F2}  {watch.ElapsedMilliseconds}"));
        WriteWave(Path.Combine(target, name + ".wav"), clip);
    }
    catch (InvalidDataException exception)
    {
        // A score that can't be read is reported by its path, and the loop goes on with the next.
        Log.Error($"{Path.GetRelativePath(content, file)}: {exception.Message}");
    }
}

static void WriteWave(string path, SoundClip clip)
{
    using var writer = new BinaryWriter(File.Create(path));
    var size = clip.Samples.Length * sizeof(short);
    writer.Write("RIFF"u8);
    // Counts the bytes after this field: 4 for WAVE, 24 for the format block, 8 for the head of
    // the data, then the samples.
    writer.Write(36 + size);
    writer.Write("WAVEfmt "u8);
    writer.Write(16);
    writer.Write((short)1);
    writer.Write((short)clip.Channels);
    writer.Write(clip.Rate);
    writer.Write(clip.Rate * clip.Channels * sizeof(short));
    writer.Write((short)(clip.Channels * sizeof(short)));
    writer.Write((short)16);
    writer.Write("data"u8);
    writer.Write(size);
    // Samples must lie from -1 to 1 to fit 16 bits: 0.5 becomes 16383, as the cast cuts off the
    // fraction.
    foreach (var sample in clip.Samples)
        writer.Write((short)(sample * short.MaxValue));
}
