using System.Collections;
using Engine;

// Loads the scene itself, behind the loading screen and by way of an empty scene, so that the old map is gone before the
// new one comes.
public sealed partial class ClientLoading
{
    public const string IntroScene = "Intro";
    public const string TransitionScene = "TransitionScene";

    private const string SimpleFieldScene = "SimpleField";
    private const string OptimizedSuffix = "@Optimized";
    private const float SettleSeconds = 0.1f;

    private static bool m_isLoading;
    private Routine? m_loading;

    /// <summary>From the join until the map is there; its data come later.</summary>
    public static bool IsLoading => m_isLoading;

    private static UI_LoadScene? LoadingScreen => UIManager.instance.Exists() ? UIManager.instance.uiLoading : null;

    /// <summary>Only <see cref="SceneManager.LoadScene"/> calls it, when the old scene has been cleared.</summary>
    public static void StartLoading(int sceneIDToLoad)
    {
        m_isLoading = true;
        m_hostLoadCompleteResult = E_RESULT.FAILED;

        var scene = SceneDataTable.instance.Get(sceneIDToLoad)!;
        var isSimple = scene.IsField() && GameApp.instance is var app && app.Exists() && app.UseSimplifyFieldScene;
        instance.m_loading = instance.StartRoutine(instance.CO_LoadScene(isSimple ? SimpleFieldScene : scene.SceneFileName, scene));
    }

    /// <summary>
    /// Gives up the load under way and the join that it belongs to, so that neither its scene nor its callbacks come after
    /// what the player goes to instead.
    /// </summary>
    public static void StopLoading()
    {
        if (instance.Exists())
            instance.m_loading?.Stop();
        m_isLoading = false;
        ReadyFadeOut = false;
        eJoinFieldResult = m_hostLoadCompleteResult = E_RESULT.FAILED;
        On_SC_JoinField_Common = null;
        On_SC_ReJoinField_Common = NoRejoin;
        On_SC_HostLoadingComplete.Clear();
    }

    public IEnumerator CO_LoadScene(string sceneFileName, SceneData sceneData)
    {
        CrashReporter.instance.Log($"LoadScene : {sceneData.SceneID}");
        if (MovieSceneManager.instance.Exists())
            MovieSceneManager.instance.ForceEnd();
        ShowLoadingScreen(sceneData.SceneID);

        yield return Scenes.Load(TransitionScene);

        if (AssetBundleCollector.instance.NeedToDownloadAssetBundles(sceneFileName))
        {
            SceneManager.instance.BackToIntro(true);
            yield break;
        }

        if (AssetBundleCollector.instance.IsUnloadScene)
            yield return AssetBundleCollector.instance.Co_LoadScene(sceneFileName);
        if (Scenes.ActiveName == TransitionScene)
            yield return LoadFromBuild(sceneFileName);
        if (Scenes.ActiveName == TransitionScene)
        {
            // Neither the bundles nor the build have it: do not leave the player behind the loading screen for ever.
            CrashReporter.instance.LogException(new InvalidOperationException($"there is no scene {sceneFileName}"));
            SceneManager.instance.BackToIntro(true);
            yield break;
        }

        m_isLoading = false;
        ShowProgress(1);
        yield return Wait.Seconds(SettleSeconds);
        if (SoundManager.instance.Exists())
            SoundManager.instance.RegisterBGMFromScene();
    }

    /// <summary>The scene's data are loaded too.</summary>
    public static void OnLevelWasLoaded_FromSceneManager()
    {
        if (LoadingScreen is var screen && screen.Exists())
        {
            screen.OnEndLoad();
            UIManager.instance.Delete(screen.uiFrame);
        }
        else if (!SceneManager.instance.IsMainLoginScene())
        {
            UIManager.instance.ShowLoadingImage(false);
        }
    }

    private static void ShowLoadingScreen(int sceneID)
    {
        if (!UIManager.instance.Exists())
            return;

        if (!LoadingScreen.Exists())
            UIManager.instance.uiLoading = UIManager.instance.New<UI_LoadScene>();
        if (LoadingScreen is var screen && screen.Exists())
            screen.OnStartLoad(sceneID);
    }

    private static IEnumerator LoadFromBuild(string sceneFileName)
    {
        if (GameApp.UseOptimizedSceneMesh && Scenes.IndexOf(sceneFileName + OptimizedSuffix) >= 0)
            sceneFileName += OptimizedSuffix;
        var load = Scenes.Load(sceneFileName);
        while (!load.IsDone)
        {
            ShowProgress(load.Progress);
            yield return null;
        }
    }

    private static void ShowProgress(float progress)
    {
        if (LoadingScreen is var screen && screen.Exists())
            screen.UpdateSceneLoadProgress(progress);
    }
}
