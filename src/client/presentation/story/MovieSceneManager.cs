/*
 * Owns the screen fader and clears the screen when a scene has been joined. WhenCreated makes the
 * fader, which SetToBlack and StartPlayFieldIntro need; WhenStarted subscribes to the scene
 * manager, whose join event leads to StartPlayFieldIntro.
 */
using System.Collections;
using Engine;

/// <summary>Plays cut-scenes.</summary>
public partial class MovieSceneManager : SingletonBehaviour<MovieSceneManager>
{
    private const float JoinFadeSeconds = 0.5f;

    public bool IsMovieSceneMode { get; private set; }

    public ScreenFader m_screenFader { get; private set; } = null!;

    /// <summary>Covers the screen, for the next scene to fade in from.</summary>
    public void SetToBlack() => m_screenFader.SetToBlack();

    /// <summary>Shows the field to a player who has just entered it.</summary>
    public void StartPlayFieldIntro(uint fieldIndex)
    {
        m_screenFader.SetFadeToClear(JoinFadeSeconds, 1);
        if (!IsMovieSceneMode && CameraController.instance is var camera && camera.Exists())
            camera.InitCamera();
    }

    public void OnLevelWasLoaded_FromSceneManager() { }

    public void ForceEnd() { }

    public void Stop() => StopRoutines();

    public IEnumerator CO_DungeonComplete(bool showResult, bool playDirection)
    {
        yield break;
    }

    /// <summary>
    /// An iterator's body runs only when it is stepped, so the abort starts with the first step and
    /// not with the call itself.
    /// </summary>
    public IEnumerator CO_SpecialDungeonFail(int playerDeadCount)
    {
        SceneManager.instance.Start_DungeonAbort();
        yield break;
    }

    protected override void WhenCreated() => m_screenFader = new SceneObject("ScreenFader", Owner).Add<ScreenFader>();

    protected override void WhenStarted()
    {
        // If there is no scene manager at this point, nothing is subscribed and joining a scene
        // does not start the intro.
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.OnSceneJoinComplete.Add(OnSceneJoinComplete);
    }

    /// <summary>
    /// With no current scene the field index is 0.
    /// </summary>
    private void OnSceneJoinComplete() => StartPlayFieldIntro((uint)(SceneManager.instance.CurrentScene?.SceneID ?? 0));
}
