using Engine;

// Sounds by their keys. Whoever waits for one is told in any case: with the recording, or with nothing.
public partial class SoundManager
{
    /// <summary>A step or a blow that has to be loaded for longer is left out: it would fall together with those after it.</summary>
    private const float LatestSeconds = 0.5f;

    private readonly HashSet<OutputType> blockOutput = [];

    /// <summary>When a sound of the list last began, in real time.</summary>
    private readonly Dictionary<int, double> lastPlayTimeStamp = [];
    private AudioSourceGroup? uiAudioSourceGroup;

    /// <summary>Keeps all sounds of a kind from beginning.</summary>
    public void LockOutput(OutputType type) => blockOutput.Add(type);

    public void UnlockOutput(OutputType type) => blockOutput.Remove(type);

    public void ClearLockOutput() => blockOutput.Clear();

    /// <summary>Plays on an actor, who must have a place for sounds.</summary>
    public void PlayByKey(
        AudioKey key,
        LivingObject? actor,
        float delay = 0,
        bool oneShot = true,
        OnLoadCompleteCallback? callback = null,
        LOAD_PRIORITY priority = LOAD_PRIORITY.SOUND)
    {
        var handle = Find(key);
        PlayByKey(handle, actor.Exists() && handle.IsValid ? SourceOf(actor, handle.OutputType) : null, delay, oneShot, callback, priority);
    }

    /// <inheritdoc cref="PlayByKey(RuntimeAudioContainer.Handle, SoundSource?, float, bool, OnLoadCompleteCallback?, LOAD_PRIORITY)"/>
    public void PlayByKey(
        AudioKey key,
        SoundSource? source,
        float delay = 0,
        bool oneShot = true,
        OnLoadCompleteCallback? callback = null,
        LOAD_PRIORITY priority = LOAD_PRIORITY.SOUND) =>
        PlayByKey(Find(key), source, delay, oneShot, callback, priority);

    /// <summary>Plays one of the recordings of a sound.</summary>
    /// <param name="oneShot">Beside what the source plays already, not in its place.</param>
    /// <param name="priority">Has no effect: all sounds are equally urgent.</param>
    public void PlayByKey(
        RuntimeAudioContainer.Handle handle,
        SoundSource? source,
        float delay,
        bool oneShot,
        OnLoadCompleteCallback? callback,
        LOAD_PRIORITY priority)
    {
        if (!handle.IsValid || !source.Exists() || blockOutput.Contains(handle.OutputType))
        {
            callback?.Invoke("", null);
            return;
        }

        source.Group = GroupOf(handle.OutputType);
        var latest = oneShot && source.InWorld ? Clock.Time + LatestSeconds : double.PositiveInfinity;
        handle.Load(handle.GetRandom(), (path, asset) =>
        {
            var clip = asset as SoundClip;
            if (clip.Exists() && Clock.Time <= latest && !IsRepeatedTooSoon(handle.Offset))
                Begin(source, clip, delay, oneShot, handle);
            callback?.Invoke(path, clip);
        }, LOAD_PRIORITY.SOUND);
    }

    public void PlayUISoundByKey(SoundKeyDelay sound)
    {
        if (!string.IsNullOrEmpty(sound.Key))
            PlayUISoundByKey(sound.Key, sound.Delay);
    }

    public void PlayUISoundByKey(
        string? key,
        float delay = 0,
        bool oneShot = true,
        OnLoadCompleteCallback? callback = null,
        LOAD_PRIORITY priority = LOAD_PRIORITY.SOUND) =>
        PlayUISoundByKey(new AudioKey(key), delay, oneShot, callback);

    /// <summary>Plays for the screens, wherever the player stands.</summary>
    public void PlayUISoundByKey(AudioKey key, float delay = 0, bool oneShot = true, OnLoadCompleteCallback? callback = null)
    {
        var handle = Find(key);
        PlayByKey(handle, handle.IsValid ? GetAudioSource(handle.OutputType) : null, delay, oneShot, callback, LOAD_PRIORITY.SOUND);
    }

    /// <summary>Where the screens play a kind of sound; none before there are screens.</summary>
    public SoundSource? GetAudioSource(OutputType type) => ScreenSources is var sources && sources.Exists() ? sources.GetAudioSource(type) : null;

    public SoundSource? GetDefaultAudioSource() => ScreenSources is var sources && sources.Exists() ? sources.m_Default : null;

    public void SetUIAudioSourceGroup(AudioSourceGroup? group) => uiAudioSourceGroup = group;

    /// <summary>Fades out whatever the screens play of the same kind as this sound.</summary>
    public void StopUI(string key, float duration)
    {
        if (!ScreenSources.Exists())
            return;

        if (Find(new AudioKey(key)) is { IsValid: true } handle)
            StopUI(handle.OutputType, duration);
        else
            CrashReporter.instance.LogException("AudioKeyData is null - key :" + key, "");
    }

    public void StopUI(OutputType type, float duration) => Stop(GetAudioSource(type), duration);

    /// <summary>Fades a source out. What begins on it meanwhile is heard in full.</summary>
    public void Stop(SoundSource? source, float duration)
    {
        if (!source.Exists())
            return;

        source.FadeTo(0, duration, () =>
        {
            source.Stop();
            source.Clip = null;
        });
    }

    public void StopAll(LivingObject? actor)
    {
        if (!actor.Exists())
            return;

        if (actor.m_AudioSourceGroup.Exists())
            actor.m_AudioSourceGroup.StopAll();
        else if (actor.m_AudioSource.Exists())
            actor.m_AudioSource.Stop();
    }

    private static RuntimeAudioContainer.Handle Find(AudioKey key)
    {
        var handle = RuntimeAudioContainer.Handle.None;
        if (Container is var container && container.Exists() && !container.Get(key, out handle) && container.m_KeyClipOffset.Length > 0 && !string.IsNullOrEmpty(key.Key))
            MissingContent.Warn($"sound {key}");
        return handle;
    }

    private static SoundSource? SourceOf(LivingObject actor, OutputType type) =>
        actor.m_AudioSourceGroup.Exists() ? actor.m_AudioSourceGroup.GetAudioSource(type) : actor.m_AudioSource;

    private AudioSourceGroup? ScreenSources
    {
        get
        {
            if (!uiAudioSourceGroup.Exists() && !GameAppPrePlay.IsPrePlay && UIManager.instance is var screens && screens.Exists())
                uiAudioSourceGroup = screens.Owner.Get<AudioSourceGroup>();
            return uiAudioSourceGroup;
        }
    }

    private bool IsRepeatedTooSoon(int sound) =>
        !GameAppPrePlay.IsPrePlay
        && GameApp.instance is var game && game.Exists() && game.BlockRapidSound
        && lastPlayTimeStamp.TryGetValue(sound, out var last)
        && Clock.RealTime - last <= game.BlockRapidSoundDuration;

    private void Begin(SoundSource source, SoundClip clip, float delay, bool oneShot, RuntimeAudioContainer.Handle handle)
    {
        if (delay > 0)
            m_SimpleCoroutine.StartCoroutine(CoBegin(source, clip, delay, oneShot, handle));
        else
            Begin(source, clip, oneShot, handle);
    }

    private IEnumerator<float> CoBegin(SoundSource source, SoundClip clip, float delay, bool oneShot, RuntimeAudioContainer.Handle handle)
    {
        yield return SimpleCoroutine.WaitForSeconds(delay);
        Begin(source, clip, oneShot, handle);
    }

    private void Begin(SoundSource source, SoundClip clip, bool oneShot, RuntimeAudioContainer.Handle handle)
    {
        if (!source.Exists() || !source.Owner.IsLive)
            return;

        handle.SetVolumePitch(source);
        if (oneShot)
        {
            source.PlayOnce(clip);
        }
        else
        {
            source.Stop();
            source.Clip = clip;
            source.Play();
        }
        lastPlayTimeStamp[handle.Offset] = Clock.RealTime;
    }
}
