using System.Numerics;

namespace Engine;

/// <summary>Plays the sound sources of a host for its listener.</summary>
public sealed class SoundSystem : HostSystem<SoundSystem>
{
    private readonly List<SoundSource> playing = [];
    private readonly bool hasCard;

    /// <param name="audible">Plays on the machine's sound card, if it has one. Without, only the time of the sounds runs.</param>
    public SoundSystem(bool audible = false)
    {
        if (!audible)
            return;

        Microphone.Current = PulseMicrophone.Find();
        IsHeard = hasCard = SoundCard.Open(Mixer);
        if (!hasCard)
            Log.Warning("no sound card can be used: the game stays silent");
    }

    internal List<SoundListener> Listeners { get; } = [];
    internal VoiceMixer Mixer { get; } = new();

    /// <summary>Someone takes what the mixer gives.</summary>
    internal bool IsHeard { get; private set; }

    /// <summary>
    /// Takes the place of the sound card: gives the sound that comes next, left and right in turns. What began before the
    /// first call is heard from the next frame on.
    /// </summary>
    public void Record(Span<float> buffer)
    {
        IsHeard = true;
        Mixer.Fill(buffer);
    }

    /// <summary>After all objects have come to their places.</summary>
    public override void End()
    {
        SoundMixer.Advance(Clock.UnscaledDelta);
        for (var i = 0; i < playing.Count; i++)
        {
            try
            {
                playing[i].Advance(Clock.Delta, this);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, playing[i]);
            }
        }
        playing.RemoveAll(static source => !source.IsBusy);
    }

    public override void Close()
    {
        Mixer.Clear();
        if (hasCard)
            SoundCard.Close();
        if (Running != this)
            return;

        base.Close();
        SoundMixer.Reset();
    }

    internal void Enlist(SoundSource source)
    {
        if (!playing.Contains(source))
            playing.Add(source);
    }

    /// <summary>How loud a source is on the left and on the right.</summary>
    internal (float Left, float Right) GainsOf(SoundSource source)
    {
        var gain = source.Volume * (source.Group is null ? 1 : SoundMixer.Group(source.Group).Gain);
        if (!source.InWorld)
            return (gain, gain);
        if (Listeners.Count == 0)
            return (0, 0);

        var listener = Listeners[^1].Owner;
        var way = source.Owner.Position - listener.Position;
        var distance = way.Length();
        if (distance >= source.Far)
            return (0, 0);
        if (distance > source.Near)
            gain *= source.Near / distance * (source.Far - distance) / (source.Far - source.Near);

        // What is close surrounds the listener.
        var side = Vector3.Dot(way, listener.Right) / Math.Max(distance, Math.Max(source.Near, 0.001f));
        return (gain * Math.Min(1, 1 - side), gain * Math.Min(1, 1 + side));
    }
}
