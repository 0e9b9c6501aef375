namespace Engine;

/// <summary>Makes sounds equally loud, whatever they are made of.</summary>
public static class Loudness
{
    private const float WindowSeconds = 0.05f;

    /// <summary>Above it, peaks are rounded; none reaches 1.</summary>
    private const float Knee = 0.7f;

    /// <summary>In decibels. What is much quieter than the loudest moment does not count: it is rest, not sound.</summary>
    public static float Of(ReadOnlySpan<float> samples, int rate, int channels = 2)
    {
        var size = Math.Max(1, (int)(WindowSeconds * rate)) * channels;
        var powers = new List<double>();
        for (var start = 0; start < samples.Length; start += size)
        {
            var sum = 0.0;
            foreach (var sample in samples.Slice(start, Math.Min(size, samples.Length - start)))
                sum += sample * sample;
            powers.Add(sum / size);
        }
        var gate = powers.Max() / 100;
        return (float)(10 * Math.Log10(powers.Where(power => power >= gate).Average()));
    }

    internal static void Set(Span<float> samples, int rate, float level)
    {
        var gain = MathF.Pow(10, (level - Of(samples, rate)) / 20);
        foreach (ref var sample in samples)
        {
            sample *= gain;
            if (MathF.Abs(sample) > Knee)
                sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((MathF.Abs(sample) - Knee) / (1 - Knee)), sample);
        }
    }
}
