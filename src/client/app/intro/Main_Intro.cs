using System.Collections;
using Brask.DataTypes;
using Brask.Downloader;
using Engine;

/// <summary>
/// The title: leads from the splash over account, environment, server list and login to the patched game, and loads its
/// main scene. A step that fails says so and is tried again; nothing here ends the program. It stays while the prologue's
/// scenes take the place of its own.
/// </summary>
public sealed partial class Main_Intro : Component
{
    public const string LIVE_ENVIRONMENT_NAME = "CURRENT_VERSION_ENV";
    public const string REVIEW_ENVIRONMENT_NAME = "NEXT_VERSION_ENV";

    private const float MusicFadeSeconds = 1.5f;

    private static string m_environmentName = LIVE_ENVIRONMENT_NAME;
    private static readonly List<UIPopup> popupList = [];

    private UI_GameServerLogin? m_gameServerLogin;
    private SceneObject? m_gameServerLoginLetterBox;
    private Sequence? m_Splash;

    /// <summary>The parts of the title's screen.</summary>
    [Record]
    public sealed class PropertyCollection_Controls
    {
        public Canvas Canvas;
        public SceneObject effect;
        public SceneObject Propgress;

        /// <summary>The logos of the splash, each with its way in and out.</summary>
        public TweenUI[] LogoImageTween = [];
        public Image LoadingImage;
        public SoundSource UIAudioSource;
    }

    [Record]
    public sealed class PropertyCollection_PatchOptions
    {
        /// <summary>Downloads go on while the prologue is played.</summary>
        public bool PatchAssetBundleWithGamePlaying;
    }

    public sealed class PlatformEventArgs
    {
        public bool Cancel { get; set; }
        public string ErrorMessage { get; set; } = "";
    }

    /// <summary>How a step of the start ended.</summary>
    public class StepEventArgs
    {
        public bool Cancel { get; private set; }
        public PatchCancelReasons CancelReason { get; private set; }
        public string Message { get; private set; } = "";

        public void Fail(PatchCancelReasons reason, string message) => (Cancel, CancelReason, Message) = (true, reason, message);

        public void Fail(PatchCancelReasons reason, BuiltInTextEnum message, string addition = "") =>
            Fail(reason, BuiltInTextDataTable.instance.GetText(message) + addition);
    }

    public sealed class EnvironmentInfoEventArgs : StepEventArgs;

    public sealed class ServerListRequestEventArgs : StepEventArgs;

    public sealed class VersionInfoEventArgs : StepEventArgs
    {
        /// <summary>The player needs a newer client.</summary>
        public bool DownloadRequire { get; set; }
    }

    public PropertyCollection_Controls m_Controls = new();
    [Optional] public PropertyCollection_PatchOptions m_PatchOptions = new();
    [Optional] public bool m_UseMeshOptimizedScene;

    /// <summary>The login screen lies below it.</summary>
    public SceneObject m_SystemLayer;

    /// <summary>The music of the title.</summary>
    public SoundSource m_BGM;

    public VideoDownloadPlayer m_VideoDownloadPlayer;

    /// <summary>A developer's start, without the intro.</summary>
    public static bool UseTool { get; set; }

    /// <summary>The intro has run in this process.</summary>
    public static bool Used { get; private set; }
    public static bool SplashPlay { get; set; }

    /// <summary>The next run goes on with the server and the account of the last one.</summary>
    public static bool SkipServerSelect { get; set; }

    /// <summary>Where players find a newer client.</summary>
    public static string UpdateURL { get; private set; } = "";
    public static ServerList? ServerList { get; set; }

    /// <summary>The service that gave <see cref="ServerList"/>.</summary>
    public static string ServerRequestURL { get; private set; } = "";
    public static bool IsUseGC { get; private set; }
    public static float MonsterPoolLifeTime { get; private set; }

    /// <summary>The client is newer than the servers that players use: a store looks it over.</summary>
    public static bool IsReviewEnvironment => m_environmentName == REVIEW_ENVIRONMENT_NAME;

    /// <summary>The prologue waits for who reads how to fight.</summary>
    private static bool IsShowingControls => GameAppPrePlay.IsPrePlay && GameAppPrePlay.instance.IsShowControllInfoPopup;

    public Canvas Canvas => m_Controls.Canvas;
    public SoundSource UIAudioSource => m_Controls.UIAudioSource;
    public VideoDownloadPlayer IntroVideoDownloadPlayer => m_VideoDownloadPlayer;

    /// <summary>The popup gets the back key until it is removed.</summary>
    public static void AddPopup(UIPopup popup) => popupList.Add(popup);

    public static void RemovePopup(UIPopup popup) => popupList.Remove(popup);

    /// <summary>Shows or hides the picture behind the screens.</summary>
    public void UIActive(bool active) => m_Controls.effect.Active = active;

    protected override void WhenCreated()
    {
        GameApp.m_mainThread = Thread.CurrentThread;
        GameApp.UseOptimizedSceneMesh = m_UseMeshOptimizedScene;
        Device.SleepTimeout = Device.NeverSleep;
        var language = GameApp.ActiveLanguageFromPrefs;
        GameApp.ActiveLanguage = language is Languages.Japanese or Languages.Korean ? language : Languages.Japanese;
        Owner.SurvivesSceneLoads = true;
    }

    protected override void WhenStarted()
    {
        Configuration.GetAudioVolumes(out var bgm, out var fx, out var voice);
        SoundManager.SetBGMVolumeInPlaying(bgm);
        SoundManager.SetFxVolumeInPlaying(fx);
        SoundManager.SetVoiceVolumeInPlaying(voice);
        StartRoutine(CoInit());
    }

    protected override void EachFrame()
    {
        if (CanvasSystem.Running is { Pointers.BackPressed: true })
            OnBackKey();
        else if (CanvasSystem.Running is { Pointers.EnterPressed: true } && !EndingBanner.TakeEnter())
            OnEnterKey();
    }

    protected override void WhenDestroyed() => popupList.Clear();

    /// <summary>The whole start. A logout runs it again.</summary>
    public IEnumerator CoInit()
    {
        Used = true;
        yield return CoLeaveGame();

        var reason = PatchCancelReasons.None;
        while (true)
        {
            if (!SkipServerSelect)
                yield return CoLogin(reason);

            var patch = new TablePatchInfoEventArgs();
            yield return CoPatch(patch);
            if (!patch.Cancel)
            {
                yield return CoLoadMainScene();
                if (Scenes.ActiveName == GameApp.MAIN_SCENE_NAME)
                    break;

                // Its bundle is damaged: the next pass fetches it again.
                m_Controls.LoadingImage.Owner.Active = false;
                m_BGM.FadeTo(1, MusicFadeSeconds);
                yield return CoShowMessage(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_5_3.Text());
            }
            reason = patch.CancelReason;
        }

        SkipServerSelect = false;
        Owner.Destroy();
    }

    /// <summary>Back from the game: ends what is left of it, and lets go of what was pressed there.</summary>
    private IEnumerator CoLeaveGame()
    {
        if (GameApp.Leave())
        {
            yield return null;
            GameResourceManager.instance.ClearInstancePool();
            GameResourceManager.instance.ClearResourcePoolAll();
            GameResourceManager.instance.ClearAsyncRequests();
            Assets.UnloadUnused();
        }

        TakeInput(false);
        yield return null;
        TakeInput(true);
        yield return null;
    }

    /// <summary>Repeats until the player has chosen a server. After a network error only the server list is asked for again.</summary>
    private IEnumerator CoLogin(PatchCancelReasons reason)
    {
        while (true)
        {
            UIActive(true);
            m_Controls.Propgress.Active = false;
            var step = new StepEventArgs();
            if (reason is PatchCancelReasons.None or PatchCancelReasons.UserCancel)
                yield return CoEnterService(step);

            if (!step.Cancel)
            {
                reason = PatchCancelReasons.None;
                yield return CoRequestServerList(step);
                if (!step.Cancel)
                    break;
                reason = step.CancelReason;
            }
            yield return CoShowMessage(step.Message);
        }
        yield return CoSelectServer();
    }

    /// <summary>Account, environment document and the choice of an environment.</summary>
    private IEnumerator CoEnterService(StepEventArgs step)
    {
        if (!SplashPlay)
        {
            yield return CoSplash();
            SplashPlay = true;
        }

        m_Controls.Propgress.Active = true;
        ZelqoErrorCodeDataTable.instance.LoadPool();
        var platform = new PlatformEventArgs();
        yield return CoInitPlatform(platform);
        if (platform.Cancel)
        {
            PlatformZelqo.instance.Clear();
            step.Fail(PatchCancelReasons.None, platform.ErrorMessage);
            yield break;
        }
        SetServiceID();

        var environment = new EnvironmentInfoEventArgs();
        yield return CoGetEnvironmentInfo(environment);
        if (environment.Cancel)
        {
            step.Fail(PatchCancelReasons.None, environment.Message);
            yield break;
        }

        if (m_EnvironmentManualSelect && m_EnvironmentInfos.Count > 0)
        {
            yield return CoSelectEnvironment_Manual();
            yield break;
        }

        var version = new VersionInfoEventArgs();
        yield return CoSelectEnvironment_Auto(version);
        if (!version.Cancel)
            yield break;

        yield return CoShowMessage(version.Message);
        if (version.DownloadRequire && UpdateURL != "")
            Platform.OpenAddress(UpdateURL);
        step.Fail(PatchCancelReasons.None, "");
    }

    /// <summary>The logos, one after the other, once in a process.</summary>
    private IEnumerator CoSplash()
    {
        m_Splash = Tweens.Sequence();
        foreach (var logo in m_Controls.LogoImageTween)
        {
            logo.Owner.Active = true;
            m_Splash.Insert(logo.OpenParam.Delay, logo.DOOpen());
            m_Splash.Insert(logo.CloseParam.Delay, logo.DOClose());
        }

        var ended = false;
        m_Splash.WhenEnded(() => ended = true);
        while (!ended)
            yield return null;
        foreach (var logo in m_Controls.LogoImageTween)
            logo.Owner.Active = false;
    }

    private static IEnumerator CoInitPlatform(PlatformEventArgs e)
    {
        OfferWallHandler.instance.InitHandler();
        TrelkAdsHandler.instance.InitHandler();
        yield return null;

        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_APPLAUNCH);
        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_APP_LAUNCH);
        var entering = new PlatformZelqo.InitEventArgs();
        yield return PlatformZelqo.instance.CO_Init(entering);
        (e.Cancel, e.ErrorMessage) = (entering.Cancel, entering.Message);
        yield return null;
    }

    private static void SetServiceID()
    {
        var service = (E_LOGIN_SERVICE_ID)BuildContextInformation.Load().ZelqoServiceID;
        PlatformZelqo.instance.ServiceID = service;
        ClientConfigData.EventInfoURL = service == E_LOGIN_SERVICE_ID.LIVE ? "EventInfoURL_Live" : "EventInfoURL_Work";
    }

    private IEnumerator CoRequestServerList(StepEventArgs e)
    {
        if (ChosenEnvironment is not { } environment)
        {
            // Asking for the list again would not help: the next pass begins with a new document.
            e.Fail(PatchCancelReasons.None, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_1);
            yield return null;
            yield break;
        }

        m_Controls.Propgress.Active = true;
        using var request = new IntroRequest(ServerListRequestForm.Current.CreateRequest(environment.ServerListRequestURL));
        yield return request.Run();
        m_Controls.Propgress.Active = false;
        if (request.IsTimedOut)
        {
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_2);
        }
        else if (request.Failed)
        {
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_3, " Fail to download ServerList file");
        }
        else if (ServerList.Parse(request.Text) is not { } list)
        {
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4, " Fail to parse ServerList file");
        }
        else
        {
            (ServerList, ServerRequestURL) = (list, environment.ServerListRequestURL);
            yield return null;
        }
    }

    /// <summary>The login screen, until the player starts the game.</summary>
    private IEnumerator CoSelectServer()
    {
        var chosen = false;
        ShowLogin();
        if (!m_gameServerLoginLetterBox.Exists())
            m_gameServerLoginLetterBox = Templates.Find("UI_GameServerLogin_Box")!.Copy(Canvas.Owner);
        while (!chosen)
            yield return Wait.Seconds(0.1f);

        m_gameServerLogin!.Owner.Destroy();
        if (m_gameServerLoginLetterBox.Exists())
            m_gameServerLoginLetterBox.Destroy();
        yield return null;

        void ShowLogin()
        {
            if (m_gameServerLogin.Exists())
                m_gameServerLogin.Owner.Destroy();
            m_gameServerLogin = IntroScreens.Make<UI_GameServerLogin>(m_SystemLayer);
            m_gameServerLogin.Init();
            m_gameServerLogin.UpdateView(ServerList!);
            m_gameServerLogin.OnClick += Choose;
            m_gameServerLogin.OnChangeLanguage += ShowLogin;
        }

        void Choose(string serverName, string loginId)
        {
            Preferences.Set(SystemDefine.RECENT_SERVER_NAME, serverName);
            Preferences.Set(SystemDefine.LOGIN_ID_DATAKEY, loginId);
            chosen = true;
        }
    }

    /// <summary>The prologue, then everything that the game needs to run.</summary>
    private IEnumerator CoPatch(TablePatchInfoEventArgs tables)
    {
        UIActive(false);
        yield return CoPrePlay();

        var assets = new AssetBundleDownloader.PatchEventArgs();
        yield return CoPatchVersionInfoAndAssetBundle(assets, UI_DownloadProcess.ViewModes.Full, AssetBundleCollector.DownloadQueryTypes.Download, Canvas.Owner, null);
        if (assets.Cancel)
        {
            // Whatever it was has been shown; the next run begins with the account.
            tables.Cancel = true;
        }
        else if (!SkipServerSelect)
        {
            OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_INSTALL1_STA);
            yield return PatchTable(tables, $"{GameApp.VersionInfo.TableDownloadUrl}{GameApp.ActiveLanguage}/", "", loadPool: true);
            OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_INSTALL2_COMP);
            if (tables.Cancel)
                yield return CoShowMessage(tables.Message);
        }

        // All may be there long before the film that was to shorten the wait has ended, or the player has said whether he leaves.
        while (m_VideoDownloadPlayer.IsBusy || EndingBanner.IsOpen)
            yield return null;
        PatchSceneClear();
        TakeInput(tables.Cancel);
    }

    private IEnumerator CoLoadMainScene()
    {
        m_Controls.LoadingImage.Owner.Active = true;
        m_BGM.FadeTo(0, MusicFadeSeconds);
        yield return GameApp.assetBundleCollector.IsSuccessLoaded
            ? GameApp.assetBundleCollector.Co_LoadScene(GameApp.MAIN_SCENE_NAME)
            : Scenes.Load(GameApp.MAIN_SCENE_NAME);
        yield return null;
        TakeInput(true);
    }

    private IEnumerator CoShowMessage(string message)
    {
        m_Controls.Propgress.Active = false;
        if (message != "")
            yield return UI_IntroMessageBox.CoShowMessageBox(message, Canvas.Owner);
    }

    private void OnEnterKey()
    {
        if (Owner.GetBelow<UI_IntroMessageBox>() is var box && box.Exists())
            box.TakeEnter();
        else if (IsShowingControls)
            GameAppPrePlay.instance.OnClickGameStart();
        else if (popupList.Count == 0 && m_gameServerLogin.Exists())
            m_gameServerLogin.btnRecent.Click();
    }

    private void OnBackKey()
    {
        if (EndingBanner.Close() || AccountMenu.Close())
            return;

        if (Owner.GetBelow<UI_IntroMessageBox>() is var box && box.Exists())
            box.PerformClickCancel();
        else if (IsShowingControls)
            GameAppPrePlay.instance.OnClickGameStart();
        else if (popupList.Count == 0)
            PlatformZelqo.instance.OnAppQuitEvent();
        else
            popupList[^1].OnDownBackButton();
    }

    private static void TakeInput(bool enabled)
    {
        if (CanvasSystem.Running is { } canvases)
            canvases.Pointers.Enabled = enabled;
    }
}
