namespace Engine;

/// <summary>One sounding clip. The game sets its fields, the sound card's thread reads them.</summary>
internal sealed class Voice(SoundClip clip, double start, bool loops)
{
    private readonly float[] samples = clip.Data;
    private double place = start * clip.Rate;
    private float leftNow = float.NaN, rightNow;

    public float Left { get; set; }
    public float Right { get; set; }
    public float Pitch { get; set; } = 1;

    /// <summary>Fades out within one buffer and ends, so that nothing clicks.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Adds itself to a buffer with left and right in turns; false when it has ended.</summary>
    public bool AddTo(Span<float> buffer, int rate)
    {
        var (left, right) = IsStopped ? (0, 0) : (Left, Right);
        // From its midst it begins softly, so that nothing clicks.
        if (float.IsNaN(leftNow))
            (leftNow, rightNow) = place > 0 ? (0, 0) : (left, right);

        var frames = buffer.Length / 2;
        var (leftStep, rightStep) = ((left - leftNow) / frames, (right - rightNow) / frames);
        var step = (double)clip.Rate / rate * Pitch;
        var count = samples.Length / clip.Channels;
        for (var i = 0; i < frames; i++)
        {
            if (place >= count)
            {
                if (!loops || count == 0)
                    return false;
                place %= count;
            }

            leftNow += leftStep;
            rightNow += rightStep;
            buffer[i * 2] += At(0) * leftNow;
            buffer[i * 2 + 1] += At(clip.Channels - 1) * rightNow;
            place += step;
        }
        return !IsStopped;

        float At(int channel)
        {
            var frame = (int)place;
            var next = frame + 1 < count ? frame + 1 : loops ? 0 : frame;
            var from = samples[frame * clip.Channels + channel];
            return from + (samples[next * clip.Channels + channel] - from) * (float)(place - frame);
        }
    }
}
