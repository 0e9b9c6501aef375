using System.Reflection;
using Engine;

/// <summary>
/// A full-screen state of the game: the inventory, a guild, the play screen of a field. A page is no screen itself. It
/// loads screens in <see cref="OnOpen"/>, which are shown, hidden and closed with it, and says what stays visible behind
/// it. The <see cref="UIPageController"/> opens and closes it; it may be on the stack more than once.
/// </summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash)]
[ShortcutView(ShortcutTypes.Exit, ShortcutTypes.Option, ShortcutTypes.Mail, ShortcutTypes.MoreCurrency)]
public abstract partial class UIPageBase
{
    /// <summary>The kind of a page, by which it is opened again after a scene change.</summary>
    public enum UIPageType
    {
        UIPage_Menu = 0,
        UIPage_Arena = 1,
        UIPage_Lobby = 2,
        UIPage_Mission = 3,
        UIPage_RaidMain = 4,
        UIPage_RaidBossSelect = 5,
        UIPage_RaidMemberForm = 6,
        UIPage_SpecialDungeon = 7,
        UIPage_ArenaPvp = 8,
        UIPage_Equipment = 9,
        UIPage_Shop = 10,
        UIPage_ArenaColosseum = 11,
        UIPage_Guild = 12,
        UIPage_EternalSanctum = 13,
        UIPage_Plaza = 14,
        UIPage_BattleField = 15,
        UIPage_BattleFieldRanking = 16,
        UIPage_EventDungeon = 17,
        UIPage_GenocideDungeon = 18,
        UIPage_HolyWar = 19,
    }

    public enum UIFadeType
    {
        None = 0,

        /// <summary>Black at once, and away in half a second.</summary>
        Black = 1,

        /// <summary>All screens come up from nothing.</summary>
        Clear = 2,
    }

    /// <summary>The currencies in the top bar. A page without its own has those of its base class.</summary>
    [AttributeUsage(AttributeTargets.Class)]
    public sealed class CurrencyView(params CurrencyType[] types) : Attribute
    {
        public CurrencyType[] CurrencyTypes { get; } = types;
    }

    /// <summary>The shortcuts in the top bar. A page without its own has those of its base class.</summary>
    [AttributeUsage(AttributeTargets.Class)]
    public sealed class ShortcutView(params ShortcutTypes[] types) : Attribute
    {
        public ShortcutTypes[] ShortcutTypes { get; } = types;
    }

    private const float FadeSeconds = 0.5f;
    private const float MenuSoundSeconds = 1;

    /// <summary>What stays visible behind a page that covers the world.</summary>
    public static readonly UIFrame.Layer[] NOT_CULLING_LAYERS =
        [UIFrame.Layer.USER, UIFrame.Layer.SYSTEM, UIFrame.Layer.Tutorial, UIFrame.Layer.Fader, UIFrame.Layer.WebView];

    public static readonly UIFrame.SubLayer[] NOT_CULLING_SUB_LAYERS =
        [UIFrame.SubLayer.PAGE, UIFrame.SubLayer.SYSTEM, UIFrame.SubLayer.POPUP, UIFrame.SubLayer.DIALOG];

    private readonly List<UIBase> m_listLoadedUIs = [];
    private readonly List<UIFrameRequest> m_uiFrameRequests = [];
    private string? m_screenLock;

    /// <summary>How often it is on the stack.</summary>
    private int m_PageStackCount;
    private bool isHidden;
    private TweenUIFader? cover;

    /// <summary>Runs in place of going back when the top bar's back button is pressed.</summary>
    public Action? OnPrevEvent { get; set; }

    /// <summary>Runs in place of going to the first page when the top bar's exit button is pressed.</summary>
    public Action? OnExitEvent { get; set; }

    public UIPageType PageType { get; set; }

    /// <summary>The player has opened it, or uses it.</summary>
    public bool IsWanted { get; set; }

    /// <summary>While set, the page appears with <see cref="OverriddenShowFade"/>.</summary>
    public bool ShouldOverrideShowFade { get; set; }
    public UIFadeType OverriddenShowFade { get; set; }

    protected UIPageController m_parent { get; private set; } = null!;

    private static UIManager Manager => UIManager.instance;

    /// <summary>The ways back to life stay in view, and the world behind them.</summary>
    private static bool IsDeathShown => Manager.GetLoadedUI<UI_GameResult_Popup>().Exists();

    public virtual TextEnum GetTitleTextKey() => TextEnum.NONE;

    /// <summary>Where the way back leads; a page with steps of its own knows better.</summary>
    protected virtual TextEnum GetPrevTitleTextKey() => m_parent.GetPrevTitleText;

    /// <summary>It covers the world: neither that nor the gadgets of the play screen are drawn behind it.</summary>
    public virtual bool BackCulling => true;
    public virtual UIFadeType OpenFade => UIFadeType.Black;

    /// <summary>How it comes back when the page above it closes.</summary>
    public virtual UIFadeType ShowFade => UIFadeType.Black;

    /// <summary>When it closes, the page below comes back with this page's <see cref="OpenFade"/>.</summary>
    public virtual bool OverrideBottomLayerFade => false;
    public virtual bool ShowTopBar => true;
    public virtual bool ShowBackButton => true;
    public virtual bool ApplyMenuSoundPreset => true;

    public virtual CurrencyType[] GetViewingCurrencyTypes() => GetType().GetCustomAttribute<CurrencyView>()!.CurrencyTypes;

    public virtual ShortcutTypes[] GetViewingShortcutTypes() => GetType().GetCustomAttribute<ShortcutView>()!.ShortcutTypes;

    public void Create(UIPageController parent) => m_parent = parent;

    /// <summary>Opens the page, or only shows it when it is on the stack already.</summary>
    public void Open()
    {
        if (++m_PageStackCount > 1)
        {
            Show();
            return;
        }

        m_listLoadedUIs.Clear();
        m_uiFrameRequests.Clear();
        SetTitleDesc();
        ProcessBackCullingUI();
        OnOpen();
        // A page that appears once its screen has loaded would let the bright field flash up before.
        if (m_screenLock is not null && !cover.Exists())
            Cover(IsDeathShown ? UIFadeType.None : OpenFade, delay: FadeSeconds);
        if (GameApp.enableBlurBG && BackCulling)
            Manager.CreateBlurScreenShot();
        else
            ProcessBackCulling();
        if (GameApp.enableBlurBG)
            Manager.ShowBlurScreenShot(BackCulling);
        OnOpenEnd();
    }

    /// <summary>Closes the page, or only hides it while it is still lower in the stack.</summary>
    public void Close()
    {
        if (--m_PageStackCount >= 1)
        {
            Hide();
            return;
        }

        if (GameApp.enableBlurBG && BackCulling)
        {
            Manager.UIFadeRestore();
            Manager.ReleaseBlurScreenShot();
        }
        try
        {
            OnClose();
        }
        finally
        {
            CloseScreens();
            CancelRequests();
            if (m_screenLock is not null)
                UI_ScreenLock.Unlock(m_screenLock);
        }
    }

    public void Show()
    {
        isHidden = false;
        OnShow();
        SetTitleDesc();
        for (var i = 0; i < m_listLoadedUIs.Count; i++)
        {
            var screen = m_listLoadedUIs[i];
            if (!screen.Exists())
                continue;

            Manager.OnOpenUi.DoEach(screen.Owner.Name);
            screen.SetActiveObject(true);
        }
        if (GameApp.enableBlurBG)
            Manager.ShowBlurScreenShot(BackCulling);
        ProcessBackCulling();
        ProcessBackCullingUI();
        OnShowEnd();
    }

    public void Hide()
    {
        isHidden = true;
        OnHide();
        for (var i = 0; i < m_listLoadedUIs.Count; i++)
        {
            if (m_listLoadedUIs[i].Exists())
                m_listLoadedUIs[i].SetActiveObject(false);
        }
    }

    public void ShowOverridingFadeType(UIFadeType fade)
    {
        (ShouldOverrideShowFade, OverriddenShowFade) = (true, fade);
        try
        {
            Show();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
        ShouldOverrideShowFade = false;
    }

    /// <summary>Makes a screen that belongs to the page.</summary>
    public T LoadUI<T>() where T : UIBase
    {
        var screen = Manager.New<T>();
        AddLoadedUI(screen);
        return screen;
    }

    /// <summary>
    /// Makes a screen that belongs to the page when its template has loaded; never, if the page closes before. It waits for a
    /// page that is hidden by then.
    /// </summary>
    public void LoadUIAsync<T>(XAction<string, UIBase>.Func? onComplete = null) where T : UIBase =>
        m_uiFrameRequests.Add(Manager.NewAsync<T>((path, screen) =>
        {
            OnAsyncLoadCompleted(path, screen);
            onComplete?.Invoke(path, screen);
            if (isHidden)
                screen.SetActiveObject(false);
        }));

    /// <summary>The same, and the player can press nothing until it is there or the page closes.</summary>
    protected void LoadUILocked<T>(string screenLock, XAction<string, UIBase>.Func? onComplete = null, float seconds = UI_ScreenLock.DEFUALT_MAX_WAIT_TIME)
        where T : UIBase
    {
        m_screenLock = screenLock;
        LoadUIAsync<T>(UI_ScreenLock.UntilLoaded(screenLock, onComplete, seconds));
    }

    public void OnAsyncLoadCompleted(string path, UIBase screen) => AddLoadedUI(screen);

    public void AddLoadedUI(UIBase? screen)
    {
        if (screen.Exists())
            m_listLoadedUIs.Add(screen);
    }

    public void RemoveLoadedUI(UIBase screen) => m_listLoadedUIs.Remove(screen);

    public T? GetUI<T>() where T : UIBase => m_listLoadedUIs.Find(static screen => screen is T) as T;

    public void SetTitleDesc() => Manager.uiGameSystemTopBar.SetTitleTexts(GetTitleTextKey(), GetPrevTitleTextKey());

    public void ProcessBackCullingUI()
    {
        if (BackCulling)
        {
            HideGadgets();
        }
        else
        {
            Manager.OnLayerAll();
            Manager.OnSubLayerAll();
        }
    }

    public void ProcessBackCulling()
    {
        if (IsDeathShown)
            return;

        UIManager.HideWorld(BackCulling);
        if (!BackCulling && CameraController.instance is var camera && camera.Exists() && camera.IsFadingBackground)
            camera.DoFadingBackground(true);
    }

    public void SetMenuSound()
    {
        if (ApplyMenuSoundPreset && SoundManager.instance is var sound && sound.Exists())
            sound.StartMode(SoundManager.SnapshotType.Menu, MenuSoundSeconds, SoundManager.ApplyType.Change);
    }

    public void ResetMenuSound()
    {
        if (ApplyMenuSoundPreset && SoundManager.instance is var sound && sound.Exists())
            sound.EndMode(SoundManager.SnapshotType.Menu, SoundManager.ApplyType.Change);
    }

    protected static void HideGadgets()
    {
        Manager.OffLayerExcept(NOT_CULLING_LAYERS);
        Manager.OffSubLayerExcept(NOT_CULLING_SUB_LAYERS);
    }

    /// <summary>Loads the page's screens. Call the base first: it fades and leaves the world until the screens cover it.</summary>
    protected virtual void OnOpen() => Appear(OpenFade)?.WhenComplete(ProcessBackCulling);

    protected virtual void OnOpenEnd() { }

    protected virtual void OnClose() => Disappear();

    protected virtual void OnShow() => Appear(ShouldOverrideShowFade ? OverriddenShowFade : ShowFade);

    protected virtual void OnShowEnd() { }

    protected virtual void OnHide() => Disappear();

    /// <returns>The fade of all screens, if it comes that way.</returns>
    private Tween? Appear(UIFadeType fade)
    {
        SetMenuSound();
        Main_Lobby.EnableCamera(!BackCulling);
        Manager.UIFadeRestore();
        if (IsDeathShown)
            fade = UIFadeType.None;
        Cover(fade);
        var screensFade = fade == UIFadeType.Clear ? Manager.UIFadeIn(FadeSeconds) : null;
        m_parent.OnChagedTopBar();
        return screensFade;
    }

    /// <param name="delay">Seconds until it begins to fade.</param>
    private void Cover(UIFadeType fade, float delay = 0)
    {
        if (cover.Exists())
            cover.DestroyOwnObject();
        cover = fade == UIFadeType.Black ? Manager.Flash(UIFrame.Layer.Fader, Color.Black, 0, FadeSeconds) : null;
        if (cover.Exists())
            cover.CloseParam.delay = delay;
    }

    private void Disappear()
    {
        m_parent.OnChagedTopBar();
        ResetMenuSound();

        // The next page may need it for a figure.
        Main_Lobby.EnableCamera(true);
    }

    private void CancelRequests()
    {
        foreach (var request in m_uiFrameRequests)
        {
            if (Manager.IsNewAsyncInProgress(request))
                request.State = ResourceRequest<UIFrame>.States.Delete;
        }
        m_uiFrameRequests.Clear();
    }

    private void CloseScreens()
    {
        using var scope = new ListPoolScope<UIBase>(out var screens);
        screens.AddRange(m_listLoadedUIs);
        foreach (var screen in screens)
        {
            if (!screen.Exists())
                continue;

            try
            {
                screen.Close();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
            Manager.Delete(screen.uiFrame);
        }
    }
}
