using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Plays sounds at its object's place. What it plays runs in game time, with or without a sound card. It falls silent
/// when it is disabled or its object deactivated.
/// </summary>
public sealed class SoundSource : Component
{
    private readonly List<Sounding> sounding = [];
    private (float From, float To, float Seconds, float Done, Action? Then)? fade;

    /// <summary>What <see cref="Play"/> plays. Changing it ends what was played.</summary>
    [Stored, Optional]
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;

            EndClip();
            field = value;
        }
    }

    /// <summary>From 0 to 1. Setting it ends a fade.</summary>
    [Stored]
    public float Volume
    {
        get;
        set => (field, fade) = (Math.Clamp(value, 0, 1), null);
    } = 1;

    /// <summary>Speed and height: 2 is twice as fast and an octave higher.</summary>
    [Stored] public float Pitch { get; set => field = Math.Max(0.01f, value); } = 1;

    public bool Loops;

    /// <summary>Begins by itself whenever its object appears.</summary>
    public bool PlaysWhenShown = true;

    /// <summary>The name of its <see cref="SoundGroup"/>.</summary>
    [Stored, Optional] public string? Group { get; set; }

    /// <summary>Grows quieter with the distance and comes from its side. Sounds of the screen do not.</summary>
    public bool InWorld;

    /// <summary>Up to here it is at its loudest.</summary>
    public float Near = 2;

    /// <summary>From here on it is not heard.</summary>
    public float Far = 50;

    public bool IsPlaying => sounding.Count > 0;

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get
        {
            foreach (ref readonly var sound in CollectionsMarshal.AsSpan(sounding))
            {
                if (sound.IsMain)
                    return (float)sound.Time;
            }
            return 0;
        }
        set
        {
            if (EndClip())
                Begin(Clip, Math.Max(0, value), isMain: true);
        }
    }

    /// <summary>Plays the clip from its beginning, in place of what it played of it.</summary>
    public void Play()
    {
        EndClip();
        Begin(Clip, 0, isMain: true);
    }

    /// <summary>Plays another clip once, beside all that it plays already.</summary>
    public void PlayOnce(SoundClip? clip) => Begin(clip, 0, isMain: false);

    /// <summary>Ends all that it plays.</summary>
    public void Stop()
    {
        foreach (ref readonly var sound in CollectionsMarshal.AsSpan(sounding))
            Silence(sound);
        sounding.Clear();
    }

    /// <summary>Changes the volume step by step, in game time.</summary>
    /// <param name="then">Called at the end, unless another volume was set by then.</param>
    public void FadeTo(float volume, float seconds, Action? then = null)
    {
        fade = (Volume, volume, seconds, 0, then);
        SoundSystem.Running?.Enlist(this);
    }

    protected internal override void WhenEnabled()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void WhenDisabled() => Stop();

    internal bool IsBusy => IsPlaying || fade is not null;

    internal void Advance(float seconds, SoundSystem system)
    {
        Fade(seconds);
        var (left, right) = system.GainsOf(this);
        var sounds = CollectionsMarshal.AsSpan(sounding);
        for (var i = 0; i < sounds.Length; i++)
        {
            ref var sound = ref sounds[i];
            if (sound.BeganIn != Clock.Frame)
                sound.Time += seconds * Pitch;
            if (sound.Time >= sound.Clip.Length && Loops && sound.IsMain && sound.Clip.Length > 0)
                sound.Time %= sound.Clip.Length;

            if (sound.Voice is null && system.IsHeard)
            {
                // What has to be worked out first is heard a little late, but from its beginning.
                sound.IsLate |= !sound.Clip.IsReady;
                if (!sound.Clip.IsReady)
                    continue;

                sound.Voice = new Voice(sound.Clip, sound.IsLate ? 0 : sound.Time, Loops && sound.IsMain);
                Tune(sound.Voice, left, right);
                system.Mixer.Add(sound.Voice);
            }
            else if (sound.Voice is { } voice)
            {
                Tune(voice, left, right);
            }
        }
        // The last notes of a voice may ring on.
        sounding.RemoveAll(static sound => sound.Time >= sound.Clip.Length);
    }

    private void Tune(Voice voice, float left, float right) => (voice.Left, voice.Right, voice.Pitch) = (left, right, Pitch);

    private void Fade(float seconds)
    {
        if (fade is not { } now)
            return;

        now.Done += seconds;
        var part = now.Done >= now.Seconds ? 1 : now.Done / now.Seconds;
        Volume = now.From + (now.To - now.From) * part;
        if (part < 1)
            fade = now;
        else
            now.Then?.Invoke();
    }

    private void Begin(SoundClip? clip, float time, bool isMain)
    {
        if (!clip.Exists() || !IsLive || SoundSystem.Running is not { } system)
            return;

        sounding.Add(new Sounding { Clip = clip, Time = time, IsMain = isMain, BeganIn = Clock.Frame });
        system.Enlist(this);
    }

    private bool EndClip()
    {
        for (var i = 0; i < sounding.Count; i++)
        {
            if (!sounding[i].IsMain)
                continue;

            Silence(sounding[i]);
            sounding.RemoveAt(i);
            return true;
        }
        return false;
    }

    private static void Silence(in Sounding sound)
    {
        if (sound.Voice is not null)
            sound.Voice.IsStopped = true;
    }

    private struct Sounding
    {
        public SoundClip Clip;
        public double Time;
        public bool IsMain;
        public int BeganIn;
        public bool IsLate;
        public Voice? Voice;
    }
}
