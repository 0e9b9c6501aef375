/*
 * Holds the settings of a film but shows none: Prepare only raises OnError with a reason, and Play
 * and Stop do nothing.
 */
using Engine;

public partial class VideoClip : Asset;

public partial class VideoPlayer : Component
{
    /// <summary>Told why a film cannot be played.</summary>
    public Signal<string> OnError { get; } = new();

    public string Url { get; set; } = "";
    public bool Loops { get; set; }

    /// <summary>Plays the film's sound.</summary>
    public SoundSource? Sound { get; set; }
    /// <summary>
    /// Stays false after Prepare too, so a caller must listen to OnError rather than wait for this.
    /// </summary>
    public bool IsPrepared => false;
    public bool IsPlaying => false;
    public ulong FrameCount => 0;
    public long Frame { get; set; }

    /// <summary>In seconds.</summary>
    public double Time { get; set; }

    public void Prepare() => OnError.Raise("films are not played yet");

    public void Play() { }

    public void Stop() { }
}
