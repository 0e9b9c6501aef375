/*
 * Carries out the events for interface sounds, music, the listener and the mixer. The cut-scene's
 * music goes through the owner and the scene's own through SoundManager; at the end Destroy stops
 * the first, then starts the second. Long sounds are kept in step by moving the time of the UI
 * audio source. ChangeAudioSnapshot and RestoreAudioSnapshot are a pair that locks outputs and
 * switches the mix, then reverses both.
 */
using Engine;

// Music, sounds and the mixer.
public sealed partial class MovieSceneEventPlayer
{
    private const string AUDIO = "Audio";
    private const string MusicSourcePath = "Sound/MUSIC/BGM";
    private const float MixSeconds = 1;

    private static SoundManager Sounds => SoundManager.instance;

    [MovieSceneEventFuncType("Plays a sound", AUDIO)]
    public void PlayUISound(string audioKey, bool oneShot)
    {
        Sounds.PlayUISoundByKey(audioKey, 0, oneShot);
        // A long sound must begin at 0, wherever an earlier seek left the source. A one-shot skips
        // this, as the seek would rewind a long sound playing on that source.
        if (!oneShot)
            ResetUiSound();
    }

    /// <summary>
    /// Assumes that the sound began with the cut-scene: 12.5 seconds in, the source is set to 12.5.
    /// The time is unscaled, so slow motion does not shift it.
    /// </summary>
    [MovieSceneEventFuncType("Brings a long sound in step with the cut-scene", AUDIO)]
    public void SyncUiSound() => SeekUISound(m_owner.UnscaledCurrentMovieSceneTime);

    [MovieSceneEventFuncType("Plays music in place of the scene's", AUDIO)]
    public void PlayMovieSceneBGM(string audioKey) => m_owner.PlayBGM(MusicSourcePath, audioKey);

    [MovieSceneEventFuncType("Goes back to the scene's music", AUDIO)]
    public void StopMovieSceneBGM() => m_owner.StopBGM();

    [MovieSceneEventFuncType("Resumes the scene's music", AUDIO)]
    public void PlayDefaultBGM() => Sounds.PlayBGM();

    [MovieSceneEventFuncType("Stops the scene's music", AUDIO)]
    public void StopDefaultBGM() => Sounds.StopBGM();

    [MovieSceneEventFuncType("Chooses where the player hears from", AUDIO)]
    public void AudioListnerAttachMode(SceneInfoObject.AudioListnerAttachModes mode)
    {
        if (MovieSceneManager.SceneInfo is var scene && scene.Exists())
            scene.AudioListnerAttachMode = mode;
    }

    [MovieSceneEventFuncType("Silences voices and effects, and mixes the rest for a film", AUDIO)]
    public void ChangeAudioSnapshot()
    {
        Sounds.LockOutput(SoundManager.OutputType.N_VOX);
        Sounds.LockOutput(SoundManager.OutputType.SFX);
        Sounds.LockOutput(SoundManager.OutputType.VOX);
        Sounds.StartMode(SoundManager.SnapshotType.MovieScene, MixSeconds, SoundManager.ApplyType.Change);
    }

    [MovieSceneEventFuncType("Goes back to the usual mix", AUDIO)]
    public void RestoreAudioSnapshot()
    {
        Sounds.EndMode(SoundManager.SnapshotType.MovieScene, SoundManager.ApplyType.Change);
        // Lifts the output locks as a whole, not just the three set above. Destroy runs this even
        // if the mix was not changed.
        Sounds.ClearLockOutput();
    }

    [EventFunction]
    public void ResetUiSound() => SeekUISound(0);

    /// <summary>
    /// Destroy calls this only when the cut-scene is skipped; at a normal end a sound may play out.
    /// </summary>
    [EventFunction]
    public void StopUISound()
    {
        if (Sounds.GetDefaultAudioSource() is var source && source.Exists())
            source.Stop();
    }

    private static void SeekUISound(float seconds)
    {
        // Without a UI source there is nothing to seek, and the call does nothing.
        if (Sounds.GetAudioSource(SoundManager.OutputType.UI) is var source && source.Exists())
            source.Time = seconds;
    }
}
