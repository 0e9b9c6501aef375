/*
 * Lists the forum entries of the current service and opens the chosen one as a web page. The
 * public ShowWebView and ShowHelpWebView methods look for an entry with an address, mark it and
 * pass its URL to the private ShowWebView. That method opens the page over the area, in an outside
 * browser if there is no area, or waits and tries again until the area has a usable size. The
 * entries are shared with the scroll view, so their states are changed in place and the view is
 * then refreshed.
 */
using System.Collections;
using Engine;

/// <summary>The game's web pages: a column of entries, and the area over which the platform shows the chosen one.</summary>
public sealed class UI_Forum : UIPopup
{
    /// <summary>
    /// Time between two attempts to open a page whose area has no usable size yet.
    /// </summary>
    private const float RetrySeconds = 0.5f;

    /// <summary>
    /// The scroll view holds the same entries, and the dataIndex it reports is a position in this
    /// list.
    /// </summary>
    private List<ForumAtScrollViewSlotInfo> m_entries = [];

    /// <summary>The page that waits for the area to be laid out.</summary>
    private string m_waitingUrl = "";

    public UI_ScrollViewTemplate m_ScrollView;
    /// <summary>
    /// Without an area the page is opened through OpenWebUrl and not over the popup.
    /// </summary>
    [Optional] public Box? m_WebViewArea;

    /// <summary>Says where the page is, on devices that show it outside the game.</summary>
    public Label m_BrowserText;
    public Slider m_Slider;
    public Group m_CanvasGroup;

    /// <summary>Opens the forum once in a run, when a certain tutorial lies behind the player.</summary>
    public static void CheckOnceShowForum()
    {
        // Each early exit leaves IsShowForum unset, so a later call can still open the forum once
        // the conditions are met.
        if (GameApp.IsShowForum || !UIManager.instance.Exists() || !SceneManager.instance.Exists()
            || SceneManager.instance.CurrentBattleContentType.Value != BattleContentType.Field_Normal
            || ClientConfigDataTable.instance.Get(ClientConfigData.Keys.ShowForumByConditionIndex) is not { } condition)
            return;

        var tutorials = TutorialManager.instance;
        // The comparison with false also covers a missing model: null is not false, so the forum
        // stays closed until it is known that the tutorial no longer remains.
        if (!tutorials.Exists() || tutorials.IsDoingTutorial || tutorials.Model?.RemainTutorialIndices.Contains(condition.IntValue) != false)
            return;

        // Set before the popup has loaded, so that a second call during loading doesn't open it
        // again.
        GameApp.IsShowForum = true;
        Open(static forum => forum.ShowWebView(showReadyMessge: false));
    }

    /// <summary>Loads the popup behind the screen lock.</summary>
    public static void Open(Action<UI_Forum> showPage) => UIManager.instance.GetOrNewAsync<UI_Forum>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_FORUM, (_, screen) =>
    {
        screen.SetActiveObject(true);
        showPage((UI_Forum)screen);
    }));

    public override void OnAwake()
    {
        // Selects the first entry for now. ToggleForumSlot works out the disabled ones when a page
        // is chosen.
        m_entries = [.. ForumDataTable.instance.GetListCurrServerForumData().Select(static (row, at) => new ForumAtScrollViewSlotInfo(row) { State = at == 0 ? 1 : 0 })];
        m_ScrollView.SetData(m_entries);
        m_ScrollView.SetOnClickSlot((dataIndex, _) => OnClickSlot(dataIndex));
    }

    /// <param name="showReadyMessge">Says so when there is no page yet.</param>
    public void ShowWebView(bool showReadyMessge)
    {
        // Max matches every type here, so the first entry with an address is opened.
        if (FindOrClose(ForumType.Max, showReadyMessge) is { } first)
            OnClickSlot(first);
    }

    public void ShowWebView(ForumType forumType)
    {
        if (FindOrClose(forumType, showReadyMessge: false) is { } first)
            OnClickSlot(first);
    }

    /// <inheritdoc cref="ShowWebView(bool)"/>
    public void ShowHelpWebView(HelpData helpData, bool showReadyMessge)
    {
        if (FindOrClose(ForumType.GUIDE, showReadyMessge) is not { } guide)
            return;

        // The guide entry is only marked as selected; the page itself comes from the help row, and
        // no key or account data is added to its address.
        ToggleForumSlot(guide);
        ShowWebView(UtilCode.ResolveWebAddress(helpData.URL));
    }

    /// <summary>
    /// Turns a slider value of 0 to 100 into an alpha of 0 to 1, so 50 gives 0.5.
    /// </summary>
    public void OnSlider_Alpha() => m_CanvasGroup.Alpha = m_Slider.Value * 0.01f;

    /// <summary>
    /// The platform draws the page, so hiding the popup has to close it explicitly.
    /// </summary>
    protected override void WhenDisabled() => CloseWebView();

    private static void CloseWebView() => PlatformZelqo.instance.CloseCustomWeb();

    /// <summary>The margins around the area in the device's pixels: left, top, right and bottom.</summary>
    private static Rect GetFrameRect(Box area)
    {
        // The lower left corner gives the left and bottom margins directly; the opposite corner is
        // subtracted from the canvas size for the right and top ones. On a 1000 by 600 canvas, an
        // area from (100, 50) to (900, 500) gives left 100, top 100, right 100 and bottom 50. The
        // Rect's Width and Height therefore hold the right and bottom margins.
        var lowerLeft = area.ToScreen(area.Rect.Min);
        var upperRight = Canvas.Pixels - area.ToScreen(area.Rect.Min + area.Rect.Size);
        return UtilCode.ConvertRuntimeResolution(new(lowerLeft.X, upperRight.Y, upperRight.X, lowerLeft.Y));
    }

    private int GetIndexValid(ForumType type) => m_entries.FindIndex(entry => entry.ForumData.URL != "" && (type == ForumType.Max || entry.ForumData.ForumType == type));

    private int? FindOrClose(ForumType type, bool showReadyMessge)
    {
        // FindIndex gives -1 when no entry fits; then the popup closes and the caller gets null,
        // after a message if one was wanted.
        if (GetIndexValid(type) is >= 0 and var found)
            return found;

        if (showReadyMessge)
            UI_BMessageBox.Show(TextEnum.UI_Forum_17005277);
        Close();
        return null;
    }

    private void OnClickSlot(int dataIndex)
    {
        var row = m_entries[dataIndex].ForumData;
        var url = UtilCode.ResolveWebAddress(row.URL);
        // HOME gets both the forum and the account parameters, EVENT only the account's and other
        // types only the forum's. MakeEventURL expects an address that ends in a separator, so the
        // "?" is added here.
        ShowWebView(row.ForumType switch
        {
            ForumType.HOME => UtilCode.MakeHomeTabURL(url),
            ForumType.EVENT => UtilCode.MakeEventURL(url + "?"),
            _ => UtilCode.MakeForumURL(url),
        });
        ToggleForumSlot(dataIndex);
    }

    private void ToggleForumSlot(int dataIndex)
    {
        // Disabled goes before selected, so an entry without an address or with ForumShow below 1
        // stays at -1 even if it is the chosen one.
        foreach (var (at, entry) in m_entries.Index())
            entry.State = entry.ForumData is { URL: "" } or { ForumShow: < 1 } ? -1 : at == dataIndex ? 1 : 0;
        m_ScrollView.UpdateRect(true);
    }

    private void ShowWebView(string url)
    {
        // Forgets a page that was still waiting, so that a pending retry doesn't replace this one.
        m_waitingUrl = "";
        if (!m_WebViewArea.Exists())
        {
            PlatformZelqo.instance.OpenWebUrl("", url);
            return;
        }

        var margins = GetFrameRect(m_WebViewArea);
        // Y is the top margin and Height the bottom one. Both must be above zero and less than the
        // device's height: 120 and 60 on a height of 1080 open the page, while a margin of 0 makes
        // it wait.
        if (margins is { Y: > 0, Height: > 0 } && Math.Max(margins.Y, margins.Height) < GameApp.DeviceResolution.Y)
        {
            // The text set afterwards shows the address only up to its "?", which keeps the
            // parameters off the screen.
            PlatformZelqo.instance.OpenCustomWeb(url, margins);
            // The first page opens only when the platform has made room for it.
            MainThread.Post(() => m_BrowserText.Text = Platform.IsBrowserMissing ? TextEnum.UI_FORUM_NO_BROWSER.Text(url.Split('?')[0]) : TextEnum.UI_FORUM_IN_BROWSER.Text());
            return;
        }
        m_waitingUrl = url;
        StartRoutine(ReShowWebView());
    }

    private IEnumerator ReShowWebView()
    {
        yield return Wait.Seconds(RetrySeconds);
        // Looks at the field again after the wait: it is empty if another page has opened
        // meanwhile. ShowWebView starts a new wait if the area is still not ready.
        if (m_waitingUrl != "")
            ShowWebView(m_waitingUrl);
    }
}

public sealed class ForumAtScrollViewSlotInfo(ForumData forumData)
{
    public ForumData ForumData => forumData;

    /// <summary>1 selected, 0 not selected, -1 disabled.</summary>
    public int State { get; set; }
    public bool IsNew { get; set; }
}

public sealed class UI_ForumAtScrollViewSlot : ScrollViewSlot
{
    /// <summary>
    /// Kept for OnClick, which gets no data of its own.
    /// </summary>
    private ForumAtScrollViewSlotInfo? m_ForumInfo;

    public SceneObject m_Selected, m_Deselected, m_Disabled, m_TagNew;
    public Image m_Icon;
    public Label m_Name;

    /// <summary>
    /// The look follows the entry's State and not isSelected, since only State knows the disabled
    /// case. The data has to be a ForumAtScrollViewSlotInfo, or the cast fails.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected)
    {
        var entry = m_ForumInfo = (ForumAtScrollViewSlotInfo)data!;
        (m_Selected.Active, m_Deselected.Active, m_Disabled.Active, m_TagNew.Active) = (entry.State == 1, entry.State == 0, entry.State == -1, entry.IsNew);
        (m_Name.Text, m_Icon.Sprite) = (entry.ForumData.ForumName, GameResourceManager.instance.GetSpriteFromPool(entry.ForumData.ForumIcon));
    }

    public void OnClick()
    {
        // Only an unselected entry with an address reacts, so a click on the open page doesn't
        // load it again. The address is checked too, because entries start with State 0 before
        // ToggleForumSlot has disabled any.
        if (m_ForumInfo is { State: 0, ForumData.URL: not "" })
            RaiseClick();
    }
}
