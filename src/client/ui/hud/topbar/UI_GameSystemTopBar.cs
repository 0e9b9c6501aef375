/*
 * Keeps the shared top bar in step with the current page and turns its clicks into page changes,
 * mail, settings or help. Initialize subscribes to page changes and content limits; both end in
 * UpdateShortcuts, which asks the page what to show. Release drops those subscriptions, so it has
 * to follow Initialize. Pages can replace the back and exit steps with handlers of their own, and
 * the title key kept here also selects the help text.
 */
using System.Numerics;
using Engine;

/// <summary>The places of the top bar's shortcuts.</summary>
public enum ShortcutTypes
{
    /// <summary>
    /// The values are indices into m_ShortcutButtons, so renumbering them means reordering that
    /// array.
    /// </summary>
    Exit = 0,
    Option = 1,
    Mail = 2,
    MoreCurrency = 3,
}

/// <summary>
/// The bar that all pages share: titles, the way back, currencies and shortcuts. It follows the page stack by itself.
/// </summary>
[UIPrefabPath("UI_GameSystemTopBar")]
public sealed class UI_GameSystemTopBar : UIBase
{
    public enum FadeDirections
    {
        In = 0,
        Out = 1,
    }

    public const float FADE_TIME = 0.2f;

    private readonly Subscriptions m_subscriptions = new();
    private TextEnum m_PageCurrentTitleKey;

    [Optional] public UI_CurrencyCollection? m_uiCurrencyCollection;
    public Label m_txtPageCurrentTitle;
    public Label m_txtPagePrevTitle;
    public SceneObject m_btnPrevious;
    /// <summary>
    /// Has to reach at least index 2, as the mail indicator is set by index without a length check.
    /// </summary>
    [KeyedBy(typeof(ShortcutTypes))] public UI_ButtonState[] m_ShortcutButtons = [];
    public Group m_CanvasGroup;
    [Optional] public UI_GameSystemTopBar_CurrencyPopup? m_CurrencyPopup;
    [Optional] public SceneObject? m_BtnHelp;

    public UI_CurrencyCollection? currencyCollection => m_uiCurrencyCollection;

    /// <summary>Sets it up, once.</summary>
    public void Initialize()
    {
        // All shortcuts start hidden; a page change or a new content limit brings out those that
        // the page wants.
        foreach (var button in m_ShortcutButtons)
        {
            button.SetNormalButton();
            button.SetActiveObject(false);
        }
        m_subscriptions.Add(Pages.OnUIPageViewChaged, OnUIPageChaged);
        m_subscriptions.Listen(UserDataStorage.ContentLimitInfo, OnContentLimitChanged);
        if (m_uiCurrencyCollection.Exists())
            m_uiCurrencyCollection.Initialize();
    }

    public void SetTitleTexts(TextEnum current, TextEnum prev)
    {
        // Goes through SetCurrentTitleText so that the key for the help is stored along with the
        // text. The previous title's key is not kept.
        SetCurrentTitleText(current);
        m_txtPagePrevTitle.Text = TitleOf(prev);
    }

    public void SetCurrentTitleText(TextEnum current)
    {
        m_PageCurrentTitleKey = current;
        m_txtPageCurrentTitle.Text = TitleOf(current);
    }

    public void OnClickPrevButton()
    {
        if (!MayLeave)
            return;

        // A handler of the page takes the place of the step back; BackTo is then not called.
        if (Pages.CurrentPage?.OnPrevEvent is { } instead)
            instead();
        else
            Pages.BackTo();
    }

    public void OnClickExitButton()
    {
        if (!MayLeave)
            return;

        if (Pages.CurrentPage?.OnExitEvent is { } instead)
            instead();
        else
            Pages.BackToFirst();

        // Runs after a page's own exit handler, too. In the lobby, leaving the pages also means
        // loading the last field, with scene 0 passed when there is none.
        if (SceneManager.instance is var scenes && scenes.Exists() && scenes.IsLobbyScene())
        {
            UIManager.instance.OpenMainMenuWhenReturn = false;
            GameApp.LoadFieldBySceneID(scenes.Sequence.GetLastField()?.SceneID ?? 0, E_FIELD_JOIN_TYPE.REALM);
        }
    }

    public void OnClickSetting()
    {
        if (UtilCode.IsFirstTouch)
            UI_Configuration.Show();
    }

    public void OnClickMail()
    {
        if (!UtilCode.IsFirstTouch)
            return;

        // On the hair dye page the inventory gets OpenMail as a callback, which is why OpenMail
        // makes its own checks.
        if (Pages.IsHairDyePage(out var inventory))
            inventory!.OnClickCurrency(OpenMail);
        else
            OpenMail();
    }

    public void OnClickCurrency() => m_CurrencyPopup.ShowIf(true);

    public void OnClick_Help()
    {
        if (UtilCode.IsFirstTouch)
            UtilCode.ShowHelp((int)m_PageCurrentTitleKey);
    }

    public void ActiveHelpBtn(bool active) => m_BtnHelp.ShowIf(active);

    public void Fade(FadeDirections direction, float duration)
    {
        // An earlier fade must end first, or two of them would write the same alpha.
        Tweens.StopOn(m_CanvasGroup);
        m_CanvasGroup.FadeTo(direction == FadeDirections.In ? 1 : 0, duration);
    }

    public void StopFade(float targetAlpha)
    {
        // Stopping comes before the assignment, since a running fade would overwrite the value.
        Tweens.StopOn(m_CanvasGroup);
        m_CanvasGroup.Alpha = targetAlpha;
    }

    public void SetInteractable(bool interactable) => m_CanvasGroup.TakesInput = interactable;

    /// <summary>Notices have the place of the titles or of the currencies.</summary>
    public void MakeRoom(bool inTitle, bool inCurrencies)
    {
        // Both places are set on each call, so MakeRoom(false, false) brings everything back. The
        // currencies are scaled away rather than deactivated, and their object stays active.
        m_txtPageCurrentTitle.Enabled = m_txtPagePrevTitle.Enabled = !inTitle;
        if (m_uiCurrencyCollection.Exists())
            m_uiCurrencyCollection.Owner.LocalScale = inCurrencies ? UIManager.OFFSCREEN_SCALE : Vector3.One;
    }

    public void Show() => SetActiveObject(true);

    public void Hide() => SetActiveObject(false);

    /// <summary>Undoes <see cref="Initialize"/>. A bar that was never shown does not hear of its own end, nor do its parts.</summary>
    public void Release()
    {
        m_subscriptions.Clear();
        // Tests the reference alone, so the collection is released whatever Exists() would say of
        // it.
        if (!ReferenceEquals(m_uiCurrencyCollection, null))
            m_uiCurrencyCollection.Release();
    }

    /// <summary>
    /// Bound again each time the bar is enabled, and not held in m_subscriptions, so Release does
    /// not touch it.
    /// </summary>
    protected override void WhenEnabled() => WhileShown.Bind(IndicatorTarget.Mail, OnMailStateChanged);

    private static UIPageController Pages => UIManager.instance.PageController;

    /// <summary>
    /// Shared by back and exit: neither may run during the pet page's direction.
    /// </summary>
    private static bool MayLeave => UtilCode.IsFirstTouch && !Pages.IsPetPageDirection;

    private static void OpenMail()
    {
        if (UtilCode.IsFirstTouch && !UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.MAIL))
            UIManager.instance.GetOrNewAsync<UI_MailSystem>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_MAIL, static (_, screen) => screen.uiFrame.Open()));
    }

    /// <summary>
    /// NONE gives an empty title without asking the text table.
    /// </summary>
    private static string TitleOf(TextEnum key) => key == TextEnum.NONE ? "" : TextDataTable.instance.GetText(key);

    private void OnUIPageChaged(UIPageBase? currentPage, int pageCount)
    {
        // The patterns fail on null, so without a page the bar and its back button are hidden.
        m_btnPrevious.Active = currentPage is { ShowBackButton: true };
        SetActiveObject(currentPage is { ShowTopBar: true });
        UpdateShortcuts(currentPage);
    }

    private void OnContentLimitChanged(ContentLimitInformation limits, ParameterType parameter) => UpdateShortcuts(Pages.CurrentPage);

    private void OnMailStateChanged(IndicatorState state) => m_ShortcutButtons[(int)ShortcutTypes.Mail].SetIndicatorState(state);

    private void UpdateShortcuts(UIPageBase? currentPage)
    {
        // A page that asks for Option and Mail shows buttons 1 and 2 and hides 0 and 3. No page
        // gives an empty list, which hides them all.
        var shortcuts = currentPage?.GetViewingShortcutTypes() ?? [];
        for (var i = 0; i < m_ShortcutButtons.Length; i++)
            m_ShortcutButtons[i].SetActiveObject(shortcuts.Contains((ShortcutTypes)i));
    }
}
