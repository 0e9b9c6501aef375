/*
 * Renders a score into interleaved stereo samples. The public Play walks the notes part by part,
 * and the private one picks a voice by the instrument's source: Sound reads a wave table, Pluck
 * models a string, Blow filters noise. All voices mix through Add into the shared left and right
 * buffers, and room and loudness are applied to the finished mix. Buffers and seed carry over from
 * call to call, so an instance is good for one rendering, and the order of the notes affects the
 * result.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Works out what a score sounds like.</summary>
internal sealed class Synthesizer(Score score)
{
    public const int Rate = 44100;

    /// <summary>Envelopes and vibrato change once in so many samples.</summary>
    private const int Block = 32;
    private const int TableSize = 2048;
    private static readonly float[] Sine = Table([1]);

    private readonly float[] left = new float[(int)(score.Seconds * Rate)];
    private readonly float[] right = new float[(int)(score.Seconds * Rate)];
    /// <summary>
    /// Must not be zero, since the shifts in Noise would then give zero for ever.
    /// </summary>
    private uint seed = 0x9E3779B9;

    /// <returns>Left and right in turns.</returns>
    public float[] Play()
    {
        foreach (var part in score.Parts)
        {
            var table = Table(part.Instrument.Overtones);
            foreach (var note in part.Notes)
                Play(part, note, table);
        }
        // Has to come after the last note and before the buffers are copied into samples.
        if (score.Room > 0)
            new Room(left, right).Add(score.Room, score.Loops);

        var samples = new float[left.Length * 2];
        for (var i = 0; i < left.Length; i++)
            (samples[i * 2], samples[i * 2 + 1]) = (left[i], right[i]);
        Loudness.Set(samples, Rate, score.Level);
        return samples;
    }

    private void Play(Score.Part part, Score.Note note, float[] table)
    {
        var instrument = part.Instrument;
        var seconds = 60 / score.Tempo;

        // Nobody plays two notes alike, or quite in time.
        var gain = MathF.Pow(10, (part.Volume + 2 * Noise()) / 20);
        // With a room, each note starts 0 to 16 ms late, never early, so the start can't slip
        // below zero.
        var start = (int)((note.Start * seconds + (score.Room > 0 ? 0.008f * (1 + Noise()) : 0)) * Rate);
        var held = instrument.Holds ? note.Beats * seconds : 0;
        switch (instrument.Source)
        {
            case Source.String:
                Pluck(start, note.Pitch, instrument, gain, part.Pan);
                break;
            case Source.Noise:
                Blow(start, note.Pitch, held, instrument, gain, part.Pan);
                break;
            default:
                if (instrument.IsStruck)
                {
                    // Stretch moves overtones off the whole multiples that one repeating table can
                    // hold, so each gets its own sine. Higher ones die sooner: the third (i = 2)
                    // rings for Ring / 2.6.
                    for (var i = 0; i < instrument.Overtones.Length; i++)
                    {
                        var overtone = instrument with { Ring = instrument.Ring / (1 + 0.8f * i) };
                        Sound(start, note.Pitch * (i + 1) * MathF.Pow(instrument.Stretch, i), held, overtone, Sine, gain * instrument.Overtones[i], part.Pan);
                    }
                }
                else if (instrument.Width > 0)
                {
                    // Three voices, slightly detuned and spread: a Width of 0.01 gives 0.99, 1 and
                    // 1.01 times the pitch.
                    for (var side = -1; side <= 1; side++)
                        Sound(start, note.Pitch * (1 + side * instrument.Width), held, instrument, table, gain / 2, part.Pan + side * 0.7f);
                }
                else
                {
                    Sound(start, note.Pitch, held, instrument, table, gain, part.Pan);
                }
                if (instrument.Breath > 0)
                    Blow(start, note.Pitch * 2, held, instrument with { Brightness = 0.6f, Ring = Math.Min(0.2f, instrument.Ring) }, gain * instrument.Breath, part.Pan);
                break;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Sound(int start, float pitch, float held, Instrument instrument, float[] table, float gain, float pan)
    {
        var (toLeft, toRight) = Sides(gain, pan);
        var phase = (Noise() + 1) / 2 * (instrument.IsStruck ? 0 : TableSize);
        var count = (int)((held + instrument.Ring) * Rate);
        // Volume runs in a straight line from one block's end to the next. Starting from 0 gives
        // even an instrument without attack a 32-sample rise instead of a click.
        var (volume, next) = (0f, 0f);
        for (var at = 0; at < count; at += Block)
        {
            var time = (float)at / Rate;
            (volume, next) = (next, Envelope(time + (float)Block / Rate, held, instrument));
            // Vibrato sets in after 0.3 s and is full at 0.8 s.
            var swing = instrument.Vibrato * MathF.Sin(MathF.Tau * 4.8f * time) * Math.Clamp((time - 0.3f) * 2, 0, 1);
            var slide = instrument.Glide * MathF.Exp(-time * (instrument.IsStruck ? 40 : 12));
            // Table places per sample: 441 Hz moves 20.48 places.
            var step = pitch * (1 + swing + slide) * TableSize / Rate;
            for (var i = 0; i < Block; i++)
            {
                var index = (int)phase;
                var value = table[index] + (table[index + 1] - table[index]) * (phase - index);
                Add(start + at + i, value * (volume + (next - volume) * i / Block), toLeft, toRight);
                phase += step;
                if (phase >= TableSize)
                    phase -= TableSize * (int)(phase / TableSize);
            }
        }
    }

    /// <summary>A burst of noise runs around a string, and loses its edge with each round.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Pluck(int start, float pitch, Instrument instrument, float gain, float pan)
    {
        var (toLeft, toRight) = Sides(gain, pan);
        // The averaging in the loop below delays by half a sample, which is taken off here to keep
        // the pitch: 441 Hz gives 99.5, not 100.
        var round = Rate / pitch - 0.5f;
        var line = new float[(int)round + 2];
        var soft = 0f;
        // The first pass fills the line with smoothed noise; the second smooths it again with soft
        // carried over from the end, so that the end joins the beginning.
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < line.Length; i++)
                line[i] = soft += (instrument.Brightness) * ((pass == 0 ? Noise() : line[i]) - soft);
        }
        // Without its mean and at a fixed power, the burst is equally strong whatever the
        // Brightness.
        var mean = line.Average();
        var power = MathF.Sqrt(line.Sum(value => (value - mean) * (value - mean)) / line.Length);
        for (var i = 0; i < line.Length; i++)
            line[i] = (line[i] - mean) / power * 0.5f;

        // Loss per round, so that after Ring seconds a thousandth is left: 100 Hz ringing for 2 s
        // makes 200 rounds at about 0.966.
        var keep = MathF.Pow(10, -3 / (pitch * instrument.Ring));
        var part = round - (int)round;
        var count = (int)(instrument.Ring * Rate);
        var (at, last) = (0, 0f);
        for (var i = 0; i < count; i++)
        {
            // Between two samples, so that it is in tune.
            var older = line[(at + line.Length - (int)round - 1) % line.Length];
            var newer = line[(at + line.Length - (int)round) % line.Length];
            var value = newer + (older - newer) * part;
            line[at] = keep * (value + last) / 2;
            last = value;
            at = (at + 1) % line.Length;
            // Fades in over 60 samples and out over the last 2000, so that neither end clicks.
            var edge = Math.Min(1, Math.Min(i / 60f, (count - i) / 2000f));
            Add(start + i, value * edge, toLeft, toRight);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Blow(int start, float pitch, float held, Instrument instrument, float gain, float pan)
    {
        var (toLeft, toRight) = Sides(gain, pan);
        var width = 0.05f + 1.6f * instrument.Brightness;
        // The cap at Rate / 7, 6300 Hz, keeps the filter below the range where its feedback would
        // run away.
        var tune = 2 * MathF.Sin(MathF.PI * Math.Min(pitch, Rate / 7f) / Rate);
        var dull = Math.Min(1, 2.5f * tune);
        var (low, band, heard) = (0f, 0f, 0f);
        var count = (int)((held + instrument.Ring) * Rate);
        var (volume, next) = (0f, 0f);
        for (var at = 0; at < count; at += Block)
        {
            (volume, next) = (next, Envelope((float)(at + Block) / Rate, held, instrument));
            for (var i = 0; i < Block; i++)
            {
                // The order matters: band must use the low just updated.
                low += tune * band;
                band += tune * (Noise() - low - width * band);
                heard += dull * (band - heard);
                Add(start + at + i, heard * (volume + (next - volume) * i / Block), toLeft, toRight);
            }
        }
    }

    /// <summary>Rises softly, stays while the note is held, and dies away.</summary>
    private static float Envelope(float time, float held, Instrument instrument)
    {
        var rise = instrument.Attack <= 0 ? 1 : Math.Clamp(time / instrument.Attack, 0, 1);
        var fall = Math.Clamp((time - held) / instrument.Ring, 0, 1);
        // The factor (1 - fall) brings the struck sound to exactly zero; the exponential alone
        // would stop at about 0.011.
        return Smooth(rise) * (instrument.Holds ? Smooth(1 - fall) : MathF.Exp(-4.5f * fall) * (1 - fall));

        static float Smooth(float part) => part * part * (3 - 2 * part);
    }

    private void Add(int frame, float value, float toLeft, float toRight)
    {
        if (frame >= left.Length)
        {
            if (!score.Loops)
                return;
            // In a loop, what rings past the end sounds over the beginning, so the seam isn't
            // heard.
            frame %= left.Length;
        }
        left[frame] += value * toLeft;
        right[frame] += value * toRight;
    }

    private static (float Left, float Right) Sides(float gain, float pan)
    {
        // Keeps the power equal across the stereo field: the middle gives both sides 0.707 of the
        // gain, −1 gives the left all of it.
        var angle = (Math.Clamp(pan, -1, 1) + 1) * MathF.PI / 4;
        return (gain * MathF.Cos(angle), gain * MathF.Sin(angle));
    }

    /// <summary>From −1 to 1, the same in every run.</summary>
    private float Noise()
    {
        seed ^= seed << 13;
        seed ^= seed >> 17;
        seed ^= seed << 5;
        return (int)seed / 2147483648f;
    }

    private static float[] Table(float[] overtones)
    {
        // One place more than a cycle, repeating its beginning, so that Sound can read index + 1
        // at the last place without wrapping.
        var table = new float[TableSize + 1];
        for (var i = 0; i <= TableSize; i++)
        {
            for (var partial = 0; partial < overtones.Length; partial++)
                table[i] += overtones[partial] * MathF.Sin(MathF.Tau * (partial + 1) * i / TableSize);
        }
        return table;
    }
}
