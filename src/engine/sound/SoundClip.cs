using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A recorded or computed sound, wholly in memory.</summary>
public sealed class SoundClip : Asset
{
    /// <param name="samples">From −1 to 1; left and right take turns when there are two channels.</param>
    public SoundClip(string name, float[] samples, int rate, int channels = 1) =>
        (Name, Data, Rate, Channels) = (name, samples, rate, channels);

    /// <summary>In seconds.</summary>
    public float Length => (float)Data.Length / Channels / Rate;
    public int Rate { get; }
    public int Channels { get; }

    public ReadOnlySpan<float> Samples => Data;

    internal float[] Data { get; private set; }

    /// <summary>Reads a sound file. Needs no sound card.</summary>
    /// <param name="extension">Says what the file is: ".wav", ".ogg", ".mp3" or ".flac".</param>
    public static unsafe SoundClip Read(string name, byte[] file, string extension)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        var wave = Raylib.LoadWaveFromMemory(extension, file);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (wave.Data == null || wave.SampleCount == 0)
            throw new InvalidDataException($"{name}{extension} holds no sound that can be read");

        try
        {
            if (wave.Channels > 2)
                Raylib.WaveFormat(ref wave, (int)wave.SampleRate, (int)wave.SampleSize, 2);
            var samples = Raylib.LoadWaveSamples(wave);
            var copy = new Span<float>(samples, (int)(wave.SampleCount * wave.Channels)).ToArray();
            Raylib.UnloadWaveSamples(samples);
            return new SoundClip(name, copy, (int)wave.SampleRate, (int)wave.Channels);
        }
        finally
        {
            Raylib.UnloadWave(wave);
        }
    }

    protected override void WhenReleased() => Data = [];
}
