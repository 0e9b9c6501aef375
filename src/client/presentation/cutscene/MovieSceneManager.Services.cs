/*
 * Serves the events of a cut-scene with pooled assets, its own music, the cinema mask and the boss
 * banner. Mask, banner and music are held in one field each: starting a new one first ends the old
 * one, and ending clears the field, so a repeated end finds nothing to close. In pre-play, mask
 * and banner come from GameAppPrePlay instead of UIManager.
 */
using Engine;

// What the events of a cut-scene ask of the manager: preloaded assets, music, the mask and the banner.
public sealed partial class MovieSceneManager
{
    private const float MusicFadeSeconds = 0.5f;

    private UI_BossIntro? m_movieSceneUI;
    private UI_CinemaMask? m_cinemaMaskUI;
    /// <summary>
    /// The music that is now meant to be heard; null while there is none or it is only fading out.
    /// FadeIn compares with it to tell a late clip of dropped music from the current one.
    /// </summary>
    private SoundSource? tempAudioSource;

    /// <summary>Null for a path that was not preloaded.</summary>
    public SceneObject? GetObjectFromPool(string path) => m_currentMovieSceneResource.PrefabPool.GetValueOrDefault(path)?.Get().Owner;

    /// <inheritdoc cref="GetObjectFromPool"/>
    public Motion? GetAnimationFromPool(string path) => m_currentMovieSceneResource.AnimationPool.GetValueOrDefault(path);

    public void PlayBGM(string audioSourcePrefab, string audioKey)
    {
        // Looked up before anything is stopped, so a missing prefab leaves the music that is
        // playing.
        var template = GameResourceManager.instance.Load<SceneObject>(audioSourcePrefab);
        if (!template.Exists())
            return;

        FadeOutMusic();
        var source = tempAudioSource = template.Copy(Owner).Get<SoundSource>()!;
        source.Loops = true;
        SoundManager.instance.StopBGM();
        // The callback holds the local source, not the field, which may point to later music by
        // the time the clip is loaded.
        SoundManager.instance.PlayByKey(new AudioKey(audioKey), source, 0, oneShot: false, (_, _) => FadeIn(source));
    }

    public void StopBGM()
    {
        FadeOutMusic();
        SoundManager.instance.PlayBGM();
    }

    public void StartCinemaMask()
    {
        EndCinemaMask();
        m_cinemaMaskUI = IsPrePlay ? GameAppPrePlay.instance.GetCinemaMask() : UIManager.instance.New<UI_CinemaMask>();
        if (m_cinemaMaskUI.Exists())
            m_cinemaMaskUI.Open();
        // Comes after the mask is opened, so that the button is last in order again.
        if (m_movieSceneSkipButton.Exists())
            m_movieSceneSkipButton.MoveLast();
    }

    public void EndCinemaMask()
    {
        if (m_cinemaMaskUI.Exists())
            m_cinemaMaskUI.Close();
        m_cinemaMaskUI = null;
    }

    public void StartBossIntroUI(MonsterObject monster)
    {
        EndMovieSceneUI();
        m_movieSceneUI = IsPrePlay ? GameAppPrePlay.instance.GetBossIntro() : UIManager.instance.New<UI_BossIntro>();
        if (!m_movieSceneUI.Exists())
            return;

        m_movieSceneUI.SetBossName(monster.Name, monster.MonsterData.Record.MonsterNickName);
        m_movieSceneUI.Open();
    }

    public void EndBossIntoUI() => EndMovieSceneUI();

    public void EndMovieSceneUI()
    {
        if (m_movieSceneUI.Exists())
            m_movieSceneUI.Close();
        m_movieSceneUI = null;
    }

    public void RestoreCameraTransform()
    {
        if (Rig.Exists())
            (Rig.Owner.Position, Rig.Owner.Rotation) = (m_snapshot.Position, m_snapshot.Rotation);
    }

    /// <summary>Only when the music is there: its beginning sets the volume. What is to fade out by then stays silent.</summary>
    private void FadeIn(SoundSource source)
    {
        if (!source.Exists())
            return;

        source.Volume = 0;
        if (source == tempAudioSource)
            source.FadeTo(1, MusicFadeSeconds);
    }

    private void FadeOutMusic()
    {
        if (tempAudioSource.Exists())
        {
            tempAudioSource.FadeTo(0, MusicFadeSeconds);
            // By a timer: a clip that arrives late ends the fade.
            After(MusicFadeSeconds, tempAudioSource.Owner.Destroy);
        }
        // Owner.Destroy was bound to the old source above, so clearing the field does not keep it
        // from being destroyed.
        tempAudioSource = null;
    }
}
