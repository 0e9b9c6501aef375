using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>A recorded sound, wholly in memory, or one that is worked out when it is heard first.</summary>
public sealed class SoundClip : Asset
{
    private Lazy<float[]> samples;
    private bool isAskedFor;

    /// <param name="samples">From −1 to 1; left and right take turns when there are two channels.</param>
    public SoundClip(string name, float[] samples, int rate, int channels = 1) =>
        (Name, this.samples, Length, Rate, Channels) = (name, new(samples), (float)samples.Length / channels / rate, rate, channels);

    /// <param name="compute">Gives the samples of that length, on any thread.</param>
    public SoundClip(string name, float length, int rate, int channels, Func<float[]> compute) =>
        (Name, samples, Length, Rate, Channels) = (name, new(compute), length, rate, channels);

    /// <summary>In seconds.</summary>
    public float Length { get; }
    public int Rate { get; }
    public int Channels { get; }

    public ReadOnlySpan<float> Samples => Data;

    internal float[] Data => samples.Value;

    /// <summary>It can be heard at once. If not, it will be soon.</summary>
    internal bool IsReady
    {
        get
        {
            if (samples.IsValueCreated || isAskedFor)
                return samples.IsValueCreated;

            isAskedFor = true;
            Work.Run(() => _ = samples.Value);
            return false;
        }
    }

    /// <summary>Reads a sound file. Needs no sound card.</summary>
    /// <param name="extension">Says what the file is: ".score", ".wav", ".ogg", ".mp3" or ".flac".</param>
    public static unsafe SoundClip Read(string name, byte[] file, string extension)
    {
        if (extension == Score.Extension)
            return Score.Read(Encoding.UTF8.GetString(file)).ToClip(name);

        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        var wave = Raylib.LoadWaveFromMemory(extension, file);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (wave.Data == null || wave.SampleCount == 0)
            throw new InvalidDataException($"{name}{extension} holds no sound that can be read");

        try
        {
            if (wave.Channels > 2)
                Raylib.WaveFormat(ref wave, (int)wave.SampleRate, (int)wave.SampleSize, 2);
            var loaded = Raylib.LoadWaveSamples(wave);
            var copy = new Span<float>(loaded, (int)(wave.SampleCount * wave.Channels)).ToArray();
            Raylib.UnloadWaveSamples(loaded);
            return new SoundClip(name, copy, (int)wave.SampleRate, (int)wave.Channels);
        }
        finally
        {
            Raylib.UnloadWave(wave);
        }
    }

    protected override void WhenReleased() => samples = new([]);
}
