/*
 * Computes short signals and one longer tune from sums of sines instead of loading them. Find runs
 * a name's function from Makers on the first request and keeps the clip in Made, so later requests
 * share it. The signals go through Make, which samples a function of time; Title instead adds note
 * upon note into one buffer.
 */
namespace Engine;

/// <summary>Sounds of our own that no file holds: they are computed when someone asks for them.</summary>
public static class Tones
{
    private const int Rate = 22050;

    private static readonly Dictionary<string, Func<string, SoundClip>> Makers = new()
    {
        ["click"] = static name => Make(name, 0.06, static t => Bell(1320, t, 70) + 0.4 * Bell(2640, t, 120)),
        ["open"] = static name => Make(name, 0.35, static t => Bell(523.25, t, 14) + Bell(783.99, t - 0.07, 12)),
        ["close"] = static name => Make(name, 0.35, static t => Bell(783.99, t, 14) + Bell(523.25, t - 0.07, 12)),
        ["error"] = static name => Make(name, 0.4, static t => Reed(196, t) + Reed(185, t - 0.16)),
        ["title"] = Title,
    };

    private static readonly Dictionary<string, SoundClip> Made = [];

    public static IEnumerable<string> Names => Makers.Keys;

    /// <summary>"click", "open", "close", "error", or "title", a quiet loop; null for any other name.</summary>
    public static SoundClip? Find(string name)
    {
        // A kept clip that no longer exists is made again and replaces its entry.
        if (Made.TryGetValue(name, out var clip) && clip.Exists())
            return clip;
        return Makers.TryGetValue(name, out var make) ? Made[name] = make(name) : null;
    }

    private static SoundClip Make(string name, double seconds, Func<double, double> wave)
    {
        const double Fade = 0.01;
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Rate;
            // The last 0.01 s falls towards zero, so that a wave still sounding does not end in a
            // click.
            samples[i] = (float)(0.3 * wave(time) * Math.Min(1, (seconds - time) / Fade));
        }
        return new SoundClip(name, samples, Rate);
    }

    /// <summary>
    /// Silent before time 0, which lets a caller delay a note: t - 0.07 begins it 0.07 s late. The
    /// rise takes 2 ms, as time * 500 reaches 1 there.
    /// </summary>
    private static double Bell(double pitch, double time, double decay) =>
        time < 0 ? 0 : Math.Sin(Math.Tau * pitch * time) * Math.Exp(-decay * time) * Math.Min(1, time * 500);

    /// <summary>
    /// Tanh flattens the sine towards a square wave. Both ends ramp over 10 ms; in "error" the
    /// first ends at 0.14 s and the second begins at 0.16 s.
    /// </summary>
    private static double Reed(double pitch, double time) =>
        time is < 0 or > 0.14 ? 0 : Math.Tanh(3 * Math.Sin(Math.Tau * pitch * time)) * 0.5 * Math.Min(1, Math.Min(time, 0.14 - time) * 100);

    /// <summary>Four slow chords with a few bells above them. Whatever rings past the end goes on at the beginning.</summary>
    private static SoundClip Title(string name)
    {
        const double Bar = 4;
        int[][] chords = [[45, 57, 60, 64, 71], [41, 53, 57, 60, 67], [48, 55, 60, 64, 67], [43, 55, 59, 62, 69]];
        int[] melody = [76, -1, 72, 71, 74, -1, 69, -1, 72, 74, 79, -1, 71, -1, 74, 67];

        var samples = new float[(int)(chords.Length * Bar * Rate)];
        for (var bar = 0; bar < chords.Length; bar++)
        {
            // A chord lasts 6 s in a bar of 4 s, so it fades out while the next swells.
            foreach (var note in chords[bar])
                Add(bar * Bar, Bar * 1.5, note, 0.045, static (phase, part) => Math.Sin(phase) * Math.Pow(Math.Sin(Math.PI * part), 2));
        }
        for (var i = 0; i < melody.Length; i++)
        {
            // A negative entry is a rest. The last note begins at 15.5 s of 16 and rings for 3 s,
            // so it ends 2.5 s into the beginning.
            if (melody[i] > 0)
                Add(i * Bar / 4 + 0.5, 3, melody[i], 0.06, Chime);
        }
        return new SoundClip(name, samples, Rate);

        static double Chime(double phase, double part) =>
            (Math.Sin(phase) + 0.2 * Math.Sin(3 * phase)) * Math.Exp(-6 * part) * Math.Min(1, part * 60) * (1 - part);

        void Add(double start, double seconds, int note, double loudness, Func<double, double, double> wave)
        {
            // Note 69 is 440 Hz and twelve steps make an octave: 57 gives 220 Hz. The 12.0 avoids
            // integer division.
            var pitch = 440 * Math.Pow(2, (note - 69) / 12.0);
            var (first, count) = ((int)(start * Rate), (int)(seconds * Rate));
            for (var i = 0; i < count; i++)
                samples[(first + i) % samples.Length] += (float)(loudness * wave(Math.Tau * pitch * i / Rate, (double)i / count));
        }
    }
}
