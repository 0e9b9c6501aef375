using System.Collections;
using Engine;

/// <summary>Ends the running game in the scene of a <see cref="LogoutSceneLoader"/>, which then goes on to the title.</summary>
public sealed class GameAppDestroyer : Component
{
    protected override void WhenCreated() => GameApp.m_mainThread = Thread.CurrentThread;

    protected override void WhenStarted() => StartRoutine(CoDestroy());

    private static IEnumerator CoDestroy()
    {
        if (GameApp.Leave())
            yield return null;
        if (Loaded.First<LogoutSceneLoader>() is var loader && loader.Exists())
            loader.LoadMainScene();
        yield return null;
    }
}
