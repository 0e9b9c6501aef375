/*
 * Draws the shared top bar and turns its buttons into page navigation. Initialize hides the
 * shortcuts and subscribes OnUIPageChaged, which then sets the bar, the back button and the
 * shortcuts from the page in front. The back and exit buttons first pass MayLeave and then let an
 * event of the page replace the default move. Titles, fades and input are set by callers.
 */
using Engine;

/// <summary>The places of the top bar's shortcuts.</summary>
public enum ShortcutTypes
{
    /// <summary>
    /// The number is the index into m_ShortcutButtons, so that array must keep this order.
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
public partial class UI_GameSystemTopBar : UIBase
{
    public enum FadeDirections
    {
        In = 0,
        Out = 1,
    }

    public const float FADE_TIME = 0.2f;

    private TextEnum m_PageCurrentTitleKey;

    [Optional] public UI_CurrencyCollection? m_uiCurrencyCollection;
    public Label m_txtPageCurrentTitle;
    public Label m_txtPagePrevTitle;
    public SceneObject m_btnPrevious;
    [KeyedBy(typeof(ShortcutTypes))] public UI_ButtonState[] m_ShortcutButtons = [];
    public Group m_CanvasGroup;
    [Optional] public SceneObject? m_BtnHelp;

    public UI_CurrencyCollection? currencyCollection => m_uiCurrencyCollection;

    /// <summary>Sets it up, once.</summary>
    public void Initialize()
    {
        foreach (var button in m_ShortcutButtons)
        {
            button.SetNormalButton();
            button.SetActiveObject(false);
        }
        UIManager.instance.PageController.OnUIPageViewChaged.Add(OnUIPageChaged);
        if (m_uiCurrencyCollection.Exists())
            m_uiCurrencyCollection.Initialize();
    }

    public void SetTitleTexts(TextEnum current, TextEnum prev)
    {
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
        var pages = UIManager.instance.PageController;
        if (!MayLeave)
            return;

        // A page that sets OnPrevEvent takes over fully: BackTo is not called then, so its handler
        // must do the leaving itself.
        if (pages.CurrentPage?.OnPrevEvent is { } instead)
            instead();
        else
            pages.BackTo();
    }

    public void OnClickExitButton()
    {
        var pages = UIManager.instance.PageController;
        if (!MayLeave)
            return;

        if (pages.CurrentPage?.OnExitEvent is { } instead)
            instead();
        else
            pages.BackToFirst();
    }

    public void OnClickSetting()
    {
        if (UtilCode.IsFirstTouch)
            UI_Configuration.Show();
    }

    public void Fade(FadeDirections direction, float duration)
    {
        // A fade still running would go on writing the alpha against the new one. Fading leaves
        // TakesInput as it is; SetInteractable changes that.
        Tweens.StopOn(m_CanvasGroup);
        m_CanvasGroup.FadeTo(direction == FadeDirections.In ? 1 : 0, duration);
    }

    public void StopFade(float targetAlpha)
    {
        Tweens.StopOn(m_CanvasGroup);
        m_CanvasGroup.Alpha = targetAlpha;
    }

    public void SetInteractable(bool interactable) => m_CanvasGroup.TakesInput = interactable;

    /// <summary>
    /// Lasts until the next page change, when OnUIPageChaged sets the activity again from
    /// ShowTopBar.
    /// </summary>
    public void Show() => SetActiveObject(true);

    public void Hide() => SetActiveObject(false);

    private static bool MayLeave => UtilCode.IsFirstTouch && !UIManager.instance.PageController.IsPetPageDirection;

    private static string TitleOf(TextEnum key) => key == TextEnum.NONE ? "" : TextDataTable.instance.GetText(key);

    private void OnUIPageChaged(UIPageBase? currentPage, int pageCount)
    {
        // Both patterns are false for a null page, so the back button and the bar hide then.
        m_btnPrevious.Active = currentPage is { ShowBackButton: true };
        SetActiveObject(currentPage is { ShowTopBar: true });
        var shortcuts = currentPage?.GetViewingShortcutTypes() ?? [];
        // Index 2, for example, is shown if the page lists Mail. Without a page the list is empty
        // and the shortcuts hide.
        for (var i = 0; i < m_ShortcutButtons.Length; i++)
            m_ShortcutButtons[i].SetActiveObject(shortcuts.Contains((ShortcutTypes)i));
    }
}
