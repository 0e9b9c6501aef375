using System.Numerics;
using Engine;

/// <summary>
/// Owns the canvas of the game: its layers, the screens on them, the page stack, and what lies over everything. It stays
/// for the whole run; a scene change deletes the screens only.
/// </summary>
public sealed partial class UIManager : SingletonBehaviour<UIManager>
{
    public const float WIDTH = 1280;
    public const float HEIGHT = 720;
    public const float RATIO_WH = WIDTH / HEIGHT;
    public const string PREFAB_CONTAIN_PATH = "UI/Prefab";

    /// <summary>Parks an element out of view.</summary>
    public static readonly Vector2 INVALID_POSITION = new(0, 10000);

    /// <summary>Makes an element invisible and leaves it where it is.</summary>
    public static readonly Vector3 OFFSCREEN_SCALE = new(0, 0, 1);

    /// <summary>The sorting layers of the canvas from back to front. Effects and nested canvases take that of their layer.</summary>
    private static readonly string[] SortingOrder =
        ["Default", "GADGET", "PAGE", "SYSTEM", "POPUP", "DIALOG", "ETC", "MOVIESCENE", "_SYSTEM", "TUTORIAL", "STATIC", "WEBVIEW"];

    /// <summary>Fades all screens at once.</summary>
    public Group m_canvasGroup;
    [Optional] public Image? LoadingImage;

    /// <summary>From above: the boss or the target, scores, calls, banners, lines.</summary>
    public BVerticalElementLayoutGroup m_topHudLayoutGroup = new();
    [Optional] public SceneObject? EmoticonProto;
    [Optional] public SceneObject? RunePopupProto;
    [Optional] public SceneObject? m_movieSceneSkipButton;
    [Optional] public StaticUIs m_staticUIs = new();

    /// <summary>Told when a screen or page opens, by the name of its template or class; some screens tell themselves.</summary>
    public XAction<string> OnOpenUi { get; } = new();
    public XAction<string> OnCloseUi { get; } = new();

    /// <summary>Told of each new scene until the listener answers true.</summary>
    public event Func<SceneData, bool> OnSceneLoadedEvent = static _ => false;

    public Box canvas2DNode => (Box)Owner.Placement!;
    public Vector2 GetCanvas2DSize => new(WIDTH, HEIGHT);
    public UIPageController PageController { get; } = new();
    public UISystemSound SystemSound { get; } = new();
    public PreviewController PreviewSystem { get; } = new();

    /// <summary>By realm; the screens of character creation fill and read it.</summary>
    public Dictionary<int, UserCreateStatus> CharacterCreateRealmStatus { get; } = [];
    public BVerticalElementLayoutGroup TopHudLayoutGroup => m_topHudLayoutGroup;

    /// <summary>From below: the way to a goal, kills, what binds the player or is being cast, finds.</summary>
    public BVerticalElementLayoutGroup BottomHudLayoutGroup { get; } = new() { m_space = 4 };
    public string IndunDisplayName { get; set; } = "";

    /// <summary>The main menu sent the player to the choice of characters and opens again when he returns.</summary>
    public bool OpenMainMenuWhenReturn { get; set; }

    protected override void WhenCreated()
    {
        SortingLayers.Set(SortingOrder);
        m_staticUIs.m_uiGameSystemTopBar = CreateTopBar();
        RememberStaticSiblings();
        if (m_renderedSceneBluredImage.Exists())
            m_blurImageDefaultColor = m_renderedSceneBluredImage.Color;
        m_ScreenWarning.OnLockEvent += OnScreenWarningChanged;
    }

    protected override void WhenStarted()
    {
        if (!Main_Intro.UseTool)
            m_prefabStock.Warmup();
        if (CanvasSystem.Running is { Pointers: var pointers })
            LatePresses.Begin(pointers);
    }

    protected override void EachFrame()
    {
        if (CanvasSystem.Running?.Pointers is { } pointers && (pointers.BackPressed || pointers.EnterPressed))
        {
            using var scope = Intent.User.Resume();
            LatePresses.NoteKey();
            if (pointers.BackPressed)
                OnBackKey();
            else
                OnEnterKey();
        }
        PreviewSystem.EachFrame();
    }

    protected override void EachFixedStep() => PreviewSystem.EachFixedStep();

    /// <summary>The scene service calls it when a level has been loaded.</summary>
    public void OnLevelWasLoaded_FromSceneManager()
    {
        DeleteAll();
        OnSubLayerAll();
        RestoreStaticSiblings();
    }

    /// <summary>The scene service calls it when the new scene is ready: its first page opens.</summary>
    public void OnSceneLoaded(SceneData sceneData)
    {
        DestroyBlurScreenShot();
        PageController.OnSceneLoaded(sceneData);
        foreach (var listener in OnSceneLoadedEvent.GetInvocationList())
        {
            try
            {
                if (((Func<SceneData, bool>)listener)(sceneData))
                    OnSceneLoadedEvent -= (Func<SceneData, bool>)listener;
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    protected override void WhenDestroyed() => uiGameSystemTopBar.Release();

    private UI_GameSystemTopBar CreateTopBar()
    {
        var template = GetPrefab<UI_GameSystemTopBar>(PathOf(GetPrefabPath<UI_GameSystemTopBar>()))!;
        template.Owner.Active = false;
        var bar = template.Owner.Copy(GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.SYSTEM).Owner).Get<UI_GameSystemTopBar>()!;
        bar.Initialize();
        return bar;
    }
}
