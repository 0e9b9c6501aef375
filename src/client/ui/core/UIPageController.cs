using Engine;
using PageType = UIPageBase.UIPageType;

/// <summary>
/// The stack of full-screen pages. A page that is opened again while it is lower in the stack is pushed a second time and
/// only shown; each of its places is closed by itself.
/// </summary>
public sealed partial class UIPageController
{
    /// <summary>Whether a page may open now. It tells the player why not.</summary>
    public abstract class UIPageCondition
    {
        public abstract bool Check();
    }

    public sealed class ShopPageOpenCondition : UIPageCondition
    {
        public override bool Check()
        {
            if (!UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SHOP, 0, 0))
                return true;

            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.SHOP, false);
            return false;
        }
    }

    private readonly Stack<UIPageBase> m_pageStack = [];

    /// <summary>The player's pages while a death, or the fight after it, keeps them from him; the lowest on top.</summary>
    private readonly Stack<UIPageBase> m_pagesAside = [];
    private readonly Dictionary<Type, UIPageCondition> m_OpenCondition = new() { [typeof(UIPage_Shop)] = new ShopPageOpenCondition() };
    private UIPageBase? m_currentPage;
    private UIPageBase? m_prevPage;

    /// <summary>Another page became the current one; with it goes the number of pages.</summary>
    public XAction<UIPageBase, int> OnUIPageChaged { get; } = new();

    /// <summary>A page was opened, shown, hidden or closed.</summary>
    public XAction<UIPageBase?, int> OnUIPageViewChaged { get; } = new();

    public UIPageBase? CurrentPage => m_currentPage;
    public PageType CurrentPageType => m_currentPage?.PageType ?? PageType.UIPage_Lobby;
    public int PageCount => m_pageStack.Count;
    public bool IsAside => m_pagesAside.Count > 0;
    public TextEnum GetPrevTitleText => m_prevPage?.GetTitleTextKey() ?? TextEnum.NONE;

    /// <summary>Tells that what the current page shows has changed, and the top bar with it.</summary>
    public void OnChagedTopBar() => OnUIPageViewChaged.DoEach(m_currentPage, m_pageStack.Count);

    /// <summary>Opens a page on top of the others. Nothing happens when it is the current one.</summary>
    /// <param name="isPrevUIHide">Hides the page below.</param>
    /// <param name="pageType">Under which it is opened again after a scene change.</param>
    public T Open<T>(bool isPrevUIHide = true, PageType pageType = PageType.UIPage_Lobby) where T : UIPageBase, new()
    {
        // The menu from which he had opened them would be there twice.
        if (m_pagesAside.Count > 1 && m_pagesAside.Peek() is T)
            m_pagesAside.Pop().Close();
        ComeBack(withWindows: m_pagesAside.LastOrDefault() is T);
        AutoDestroyPage();
        UIManager.instance.OnOpenUi.DoEach(typeof(T).Name);
        if (m_currentPage?.GetType() == typeof(T))
            return (T)m_currentPage;

        m_prevPage = m_currentPage;
        if (isPrevUIHide)
            m_currentPage?.Hide();

        var page = Find<T>() ?? GetPageType<T>();
        m_currentPage = page;
        page.IsWanted = Intent.IsOn || OpeningQueue.IsInOwnMenu();
        PageStackPush(page);
        page.Open();
        OnUIPageChaged.DoEach(page, m_pageStack.Count);
        page.PageType = pageType;
        return page;
    }

    /// <summary>As <see cref="Open"/>, if the page's condition allows it.</summary>
    public bool TryOpen<T>(out T? page, bool isPrevUIHide = true, PageType pageType = PageType.UIPage_Lobby)
        where T : UIPageBase, new()
    {
        var isAllowed = !m_OpenCondition.TryGetValue(typeof(T), out var condition) || condition.Check();
        page = isAllowed ? Open<T>(isPrevUIHide, pageType) : null;
        return isAllowed;
    }

    public bool IsLoaded<T>() where T : UIPageBase => Find<T>() is not null;

    /// <summary>A new page that is not on the stack.</summary>
    public T GetPageType<T>() where T : UIPageBase, new()
    {
        var page = new T();
        page.Create(this);
        return page;
    }

    /// <summary>One page back; from the last one, back to the last field.</summary>
    public void BackTo()
    {
        if (m_pageStack.Count > 1)
            BackTo(m_pageStack.Count - 1);
        else if (SceneManager.instance is var scenes && scenes.Exists() && scenes.Sequence.GetLastField() is { } field)
            ProcessGameStart(field.SceneID, HostObjective.NOT_SPECIFIED);
    }

    /// <summary>Closes pages from the top until so many remain, and shows the top one of these.</summary>
    public void BackTo(int remainCount)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(remainCount, 1);
        if (remainCount >= m_pageStack.Count)
            return;

        var top = m_pageStack.Peek();
        var (isOverriding, fade) = (top.OverrideBottomLayerFade, top.OpenFade);
        while (m_pageStack.Count > remainCount)
            CloseTop();
        ShowTop(isOverriding && m_pageStack.Peek() != top ? fade : null);
    }

    /// <summary>Goes back to the topmost page of a class, a derived one included; false when there is none.</summary>
    public bool BackTo<T>() where T : UIPageBase
    {
        if (!m_pageStack.Any(static page => page is T))
            return false;

        var top = m_pageStack.Peek();
        var (isOverriding, fade) = (top.OverrideBottomLayerFade, top.OpenFade);
        while (m_pageStack.Peek() is not T)
            CloseTop();
        ShowTop(isOverriding && m_pageStack.Peek() != top ? fade : null);
        return true;
    }

    public void BackToFirst()
    {
        ComeBack();
        BackTo(1);
        if (m_currentPage is not null)
            m_currentPage.OnExitEvent = null;
        if (UIManager.instance.GetLoadedUI<UI_CharacterInfo>() is var info && info.Exists())
            info.ClearStackGrawType();
    }

    /// <summary>Leaves the player the play screen, and keeps the pages that he has open.</summary>
    public void StepAside()
    {
        if (m_pageStack.Count <= 1)
            return;

        m_currentPage?.Hide();
        while (m_pageStack.Count > 1)
            m_pagesAside.Push(PageStackPop());
        ShowTop(UIPageBase.UIFadeType.None);
    }

    /// <summary>Shows them again.</summary>
    /// <param name="withWindows">Those that lay on them. They would lie on a page that is opened now, too.</param>
    public void ComeBack(bool withWindows = true)
    {
        if (!IsAside)
            return;

        m_currentPage?.Hide();
        while (m_pagesAside.TryPop(out var page))
            PageStackPush(page);
        ShowTop(UIPageBase.UIFadeType.None);
        if (!withWindows)
            return;

        using var scope = new ListPoolScope<UIFrame>(out var windows);
        UIManager.instance.GetShown(windows, static frame => frame.IsAside && frame.IsWanted);
        windows.ForEach(static window => window.StepAside(false));
    }

    /// <summary>The way into a dungeon closes when something is opened over it.</summary>
    public void AutoDestroyPage()
    {
        if (IsLoaded<UIPage_DungeonEnter>() || IsLoaded<UIPage_AttributeDungeonEnter>())
            BackTo();
    }

    public void PageStackPush(UIPageBase page)
    {
        CrashReporter.instance.Log($"PageStackPush. type({page.GetType().Name}) count({m_pageStack.Count}->{m_pageStack.Count + 1})");
        m_pageStack.Push(page);
    }

    public UIPageBase PageStackPop()
    {
        var page = m_pageStack.Pop();
        CrashReporter.instance.Log($"PageStackPop. type({page.GetType().Name}) count({m_pageStack.Count + 1}->{m_pageStack.Count})");
        return page;
    }

    /// <summary>Forgets all pages without closing them: their screens are gone with the scene.</summary>
    public void PageStackClear()
    {
        var names = string.Join('-', m_pageStack.Select(static page => page.GetType().Name));
        CrashReporter.instance.Log($"PageStackClear. type({names}) count({m_pageStack.Count}->0)");
        m_pageStack.Clear();
        m_pagesAside.Clear();
    }

    /// <summary>The player is dyeing hair: his dye is lost when he leaves without a question.</summary>
    public bool IsHairDyePage() => IsHairDyePage(out _);

    public bool IsHairDyePage(out UIPage_Inventory? page)
    {
        page = m_currentPage as UIPage_Inventory;
        return page?.UI_HairColorDye is var dye && dye.Exists() && dye.Owner.Active;
    }

    /// <summary>A pet is shown growing up.</summary>
    public bool IsPetPageDirection => m_currentPage is UIPage_Pet { IsPlayingGrowUpDirection: true };

    private void ShowTop(UIPageBase.UIFadeType? fade)
    {
        var page = m_pageStack.Peek();
        m_currentPage = page;
        m_prevPage = m_pageStack.ElementAtOrDefault(1);
        if (fade is { } overriding)
            page.ShowOverridingFadeType(overriding);
        else
            page.Show();
        OnUIPageChaged.DoEach(page, m_pageStack.Count);
    }

    /// <summary>Whatever goes wrong in the page, the stack stays sound.</summary>
    private void CloseTop()
    {
        try
        {
            PageStackPop().Close();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    private T? Find<T>() where T : UIPageBase
    {
        foreach (var page in m_pageStack)
        {
            if (page.GetType() == typeof(T))
                return (T)page;
        }
        return null;
    }
}
