using System.Collections;
using Engine;

/// <summary>
/// Goes to the title by way of a scene of its own, where a <see cref="GameAppDestroyer"/> ends the running game. The content has no such
/// scene: a logout goes by <see cref="SceneManager.BackToIntro"/>, and the intro ends the game.
/// </summary>
public sealed class LogoutSceneLoader : Component
{
    public const string LOGOUT_SCENE_LOADER_GAME_OBJECT = "LogoutSceneLoaderGameObject";

    private const string LogoutScene = "GameServerLogoutScene";
    private const string IntroScene = "Intro";

    public bool LoadScenenComplete { get; private set; }

    public static void Load() =>
        new SceneObject(LOGOUT_SCENE_LOADER_GAME_OBJECT) { SurvivesSceneLoads = true }.Add<LogoutSceneLoader>().LoadLogoutScene();

    public void LoadLogoutScene() => StartRoutine(CoLoadLogoutScene());

    public void LoadMainScene() => Scenes.Load(IntroScene);

    private IEnumerator CoLoadLogoutScene()
    {
        LoadScenenComplete = false;
        if (AssetBundleCollector.instance.IsSuccessLoaded)
            yield return AssetBundleCollector.instance.Co_LoadScene(LogoutScene);
        else
            yield return Scenes.Load(LogoutScene);
        LoadScenenComplete = true;
    }
}
