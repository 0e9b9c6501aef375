namespace Engine;

/// <summary>Adds up all voices. What it fills may be a sound card's buffer or a test's.</summary>
internal sealed class VoiceMixer
{
    public const int Rate = 44100;

    private readonly List<Voice> voices = [];

    public void Add(Voice voice)
    {
        lock (voices)
            voices.Add(voice);
    }

    public void Clear()
    {
        lock (voices)
            voices.Clear();
    }

    /// <param name="buffer">Left and right in turns.</param>
    public void Fill(Span<float> buffer)
    {
        buffer.Clear();
        lock (voices)
        {
            for (var i = voices.Count - 1; i >= 0; i--)
            {
                if (!voices[i].AddTo(buffer, Rate))
                    voices.RemoveAt(i);
            }
        }

        foreach (ref var sample in buffer)
            sample = Math.Clamp(sample, -1, 1);
    }
}
