using System.Collections;
using Engine;

/// <summary>
/// Shows a film of the prologue over the whole screen. The first press of its button leads to the film's last part, the next
/// one ends it.
/// </summary>
public sealed class PrologueFilm : Component
{
    private const float PreparationSeconds = 5;
    private const int LastFrames = 3;

    private float m_lastPart;
    private bool m_FinishVideoPlay;

    public FilmPlayer m_VideoPlayer;

    /// <summary>The picture, and all that belongs to it.</summary>
    public SceneObject m_VideoRenderTexture;
    public SceneObject m_VideoSkipButton;

    /// <summary>Ends when the film has, or when there is none that can be played.</summary>
    /// <param name="lastPart">Seconds at which the part begins that no first press skips.</param>
    /// <param name="onBegin">Called when the first picture is about to be seen.</param>
    public IEnumerator CoPlay(string path, float lastPart, Action onBegin)
    {
        (m_lastPart, m_FinishVideoPlay) = (lastPart, false);
        Owner.Active = true;
        m_VideoPlayer.Path = path;
        m_VideoPlayer.Prepare();
        for (var left = PreparationSeconds; !m_VideoPlayer.IsPrepared && !m_FinishVideoPlay && left > 0; left -= Clock.UnscaledDelta)
            yield return null;

        if (m_VideoPlayer.IsPrepared)
        {
            onBegin();
            m_VideoPlayer.Play();
            m_VideoSkipButton.Active = true;
            yield return Wait.EndOfFrame;
            m_VideoRenderTexture.Active = true;
            while (!m_FinishVideoPlay && m_VideoPlayer.Frame < m_VideoPlayer.FrameCount - LastFrames)
            {
                // It was interrupted, such as by a pause of the whole game.
                m_VideoPlayer.Play();
                yield return null;
            }
        }
        m_VideoPlayer.Stop();
        m_VideoRenderTexture.Active = m_VideoSkipButton.Active = false;
        Owner.Active = false;
    }

    public void OnCickSkipButton()
    {
        if (m_VideoPlayer.Time < m_lastPart)
            m_VideoPlayer.Time = m_lastPart;
        else
            m_FinishVideoPlay = true;
    }

    /// <summary>It cannot be played: the game goes on without it.</summary>
    public void OnVideoError(string problem)
    {
        CrashReporter.instance.Log($"{m_VideoPlayer.Path}: {problem}");
        m_FinishVideoPlay = true;
    }
}
