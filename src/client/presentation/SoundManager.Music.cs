using Engine;

// The music of a scene: its tracks in an order of chance, each followed by a while in which only the place is heard.
public partial class SoundManager
{
    private SoundSource? m_bgm;
    private List<AudioKey>? m_bgmSequence;
    private int m_currentBgmStep;

    /// <summary>Seconds until the next track.</summary>
    private float m_bgmEndTime;
    private float m_bgmSequenceIntervalMin = 2;
    private float m_bgmSequenceIntervalMax = 2;
    private bool m_isBgmPlaying;
    private bool m_isFieldBossBgmPlaying;

    /// <summary>Counts the tracks that were asked for: only the last one may begin when it has loaded.</summary>
    private int m_bgmRequest;
    private bool m_isBgmStopped;

    /// <summary>Begins the music of the current scene, on the source that the scene has for it.</summary>
    public void RegisterBGMFromScene()
    {
        m_isBgmPlaying = m_isBgmStopped = m_isFieldBossBgmPlaying = false;
        if (SceneManager.instance is var scenes && scenes.Exists() && scenes.SceneInfo is var scene && scene.Exists())
        {
            m_bgm = scene.backgroundMusic;
            PlayBGM(ScenePreset, resetSequence: true);
        }
        SetBGMVolumeInPlaying(Configuration.BgmVolume);
    }

    public void UnregisterBGM(bool isStopping)
    {
        if (isStopping)
            StopBGM();
        (m_bgm, m_bgmSequence) = (null, null);
        m_bgmRequest++;
    }

    public void PlayBGM(BgmPresetData? preset, bool resetSequence)
    {
        if (preset is null)
            return;

        (m_bgmSequenceIntervalMin, m_bgmSequenceIntervalMax) = (preset.IntervalMin, preset.IntervalMax);
        PlayBGM(preset.AudioKeyList, resetSequence);
    }

    /// <param name="resetSequence">Begins with the first track of a new order; else with the number that the last music was at.</param>
    public void PlayBGM(List<AudioKey> sequence, bool resetSequence)
    {
        m_bgmSequence = sequence;
        if (resetSequence)
        {
            Chance.Source.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(sequence));
            m_currentBgmStep = 0;
        }
        PlayBGM(m_currentBgmStep);
    }

    public void PlayBGM(int sequenceStep)
    {
        if (!m_bgm.Exists() || m_bgmSequence is not { Count: > 0 } sequence)
            return;

        var key = sequence[sequenceStep >= 0 && sequenceStep < sequence.Count ? sequenceStep : 0];
        if (Find(key) is not { IsValid: true } handle)
            return;

        // The countdown rests while the track loads, or it would skip one more track each frame.
        m_isBgmPlaying = m_isBgmStopped = false;
        var request = ++m_bgmRequest;
        handle.Load(0, (_, asset) =>
        {
            if (request == m_bgmRequest)
                OnTrackLoaded(asset as SoundClip);
        }, LOAD_PRIORITY.SOUND);
    }

    /// <summary>Goes on after something else had the player's ear.</summary>
    public void PlayBGM()
    {
        if (!m_bgm.Exists() || m_bgm.IsPlaying)
            return;

        m_isBgmStopped = false;
        if (m_bgm.Clip is var clip && clip.Exists())
            BeginTrack(m_bgm, clip);
        else
            PlayNextBgm();
    }

    public void StopBGM()
    {
        if (m_bgm.Exists())
            m_bgm.Stop();
        (m_isBgmPlaying, m_isBgmStopped) = (false, true);
    }

    public void PlayNextBgm()
    {
        if (m_bgmSequence is not { Count: > 0 } sequence)
            return;

        m_currentBgmStep = (Math.Clamp(m_currentBgmStep, 0, sequence.Count - 1) + 1) % sequence.Count;
        PlayBGM(m_currentBgmStep);
    }

    public void OnBgmComplete() => PlayNextBgm();

    /// <summary>A fight against a field boss has music of its own.</summary>
    public void OnFieldBossBattleStateChanged(bool isBattle)
    {
        var isFighting = FieldManager.instance.IsFieldBossBattle;
        if (isFighting == m_isFieldBossBgmPlaying || GameAppPrePlay.IsPrePlay)
            return;

        var preset = isFighting ? FieldBossPreset : ScenePreset;
        if (isFighting && preset is null)
            return;

        // During a cut-scene only the track changes: it is heard when the music resumes.
        var isStopped = m_isBgmStopped;
        if (isFighting)
            StopBGM();
        PlayBGM(preset, resetSequence: false);
        if (isStopped)
            StopBGM();
        m_isFieldBossBgmPlaying = isFighting;
    }

    private static BgmPresetData? ScenePreset => SceneManager.instance.CurrentScene?.BgmPreset;

    private static BgmPresetData? FieldBossPreset =>
        BgmPresetDataTable.instance.GetItemFromPool(ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.FieldBossBattleBgmPreset, 0));

    private void OnTrackLoaded(SoundClip? clip)
    {
        if (!m_bgm.Exists())
            return;

        if (!clip.Exists())
            // The next track gets its turn after a rest.
            (m_isBgmPlaying, m_bgmEndTime) = (!m_isBgmStopped, Math.Max(1, m_bgmSequenceIntervalMax));
        else if (m_isBgmStopped)
            // A cut-scene began while it loaded: it is heard when the music resumes.
            m_bgm.Clip = clip;
        else
            BeginTrack(m_bgm, clip);
    }

    private void BeginTrack(SoundSource source, SoundClip clip)
    {
        // One track without a rest goes round by itself, to the sample.
        source.Loops = m_bgmSequence is { Count: 1 } && m_bgmSequenceIntervalMax <= 0;
        source.Clip = clip;
        source.Play();
        m_bgmEndTime = source.Loops
            ? float.PositiveInfinity
            : clip.Length + float.Lerp(m_bgmSequenceIntervalMin, m_bgmSequenceIntervalMax, Chance.Source.NextSingle());
        m_isBgmPlaying = true;
    }

    private void AdvanceMusic()
    {
        if (!m_isBgmPlaying || !m_bgm.Exists() || m_bgmSequence is null)
            return;

        if (m_bgmEndTime > 0)
            m_bgmEndTime -= Clock.Delta;
        else
            PlayNextBgm();
    }
}
