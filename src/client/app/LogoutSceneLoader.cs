using System.Collections;
using Engine;

/// <summary>
/// Leads from the choice of characters back to the title. The scene between them is empty: it takes the running game down
/// and then asks for the intro.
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
