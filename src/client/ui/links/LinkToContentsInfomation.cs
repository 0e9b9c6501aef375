using System.Reflection;
using Engine;

/// <summary>Marks an operation of <see cref="LinkToContentsInfomation"/> as the way to a content.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ContentsLinkAttribute(params ContentsLinks[] links) : Attribute
{
    public ContentsLinks[] Links { get; } = links;
}

/// <summary>
/// Leads from a notice or a button to the screen of a content. A feature adds its own ways in a part of this class:
/// operations with a <see cref="ContentsLinkAttribute"/>, which take the link's row and index or nothing.
/// </summary>
/// <example><code>
/// [ContentsLink(ContentsLinks.ARTIFACT)] private void Artifact() => Open&lt;UIPage_Artifact>(E_CONTENT_TYPE.ARTIFACT);
/// </code></example>
public partial class LinkToContentsInfomation
{
    public delegate void OnValueChangeDelegate(LinkToContentsData? linkToContentsData, int index);

    private const BindingFlags Ways =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<UIPopup> m_DeletePopupList = [];
    private readonly List<UIBase> m_DeleteBaseList = [];
    private readonly Dictionary<ContentsLinks, OnValueChangeDelegate> m_CallDictionary = [];

    /// <summary>The link that was followed last, and the windows that were open then.</summary>
    private ContentsLinks m_Link;
    private List<UIFrame> m_Windows = [];

    /// <summary>Set by a way that leaves the listed screens open.</summary>
    private bool m_NoUseDeletePopup;

    public LinkToContentsInfomation()
    {
        (m_UIEquip, m_UIMail) = (new(this), new(this));
        Setting();
    }

    /// <summary>The next popup about an item shows no links; the popup forgets it.</summary>
    public bool NoWarkLinkToContents { get; set; }

    /// <summary>A link to be followed as soon as the page of the field opens; none below 1.</summary>
    public int ReservedContentsLinkIndexInField { get; set; }

    private static UIPageController Pages => UIManager.instance.PageController;

    /// <summary>Finds the ways to all contents.</summary>
    public void Setting()
    {
        m_CallDictionary.Clear();
        foreach (var owner in (object[])[this, m_UIEquip, m_UIMail])
        {
            foreach (var method in owner.GetType().GetMethods(Ways))
            {
                foreach (var link in method.GetCustomAttribute<ContentsLinkAttribute>()?.Links ?? [])
                    m_CallDictionary.Add(link, WayOf(owner, method));
            }
        }
    }

    /// <summary>Goes to a content and closes the listed screens.</summary>
    /// <param name="index">What a few kinds of links need besides; -1 for nothing.</param>
    /// <param name="NoUseFirstTouch">Also while several fingers are on the screen.</param>
    public void Call(ContentsLinks link, LinkToContentsData? linkToContentsData, int index, bool NoUseFirstTouch)
    {
        if (!NoUseFirstTouch && !UtilCode.IsFirstTouch)
            return;

        m_NoUseDeletePopup = false;
        var page = Pages.CurrentPage;
        (m_Link, m_Windows) = (link, OpenWindows());
        if (m_CallDictionary.TryGetValue(link, out var way))
            way(linkToContentsData, index);
        if (m_NoUseDeletePopup)
            return;

        DeleteUI();
        if (Pages.CurrentPage != page)
            CloseWindows();
    }

    /// <inheritdoc cref="Call(ContentsLinks, LinkToContentsData?, int, bool)"/>
    public void Call(int link, LinkToContentsData? linkToContentsData, int index, bool NoUseFirstTouch) =>
        Call((ContentsLinks)link, linkToContentsData, index, NoUseFirstTouch);

    /// <summary>The page of the field has opened.</summary>
    public void CallReservedInField()
    {
        var link = ReservedContentsLinkIndexInField;
        if (link < 1)
            return;

        ReservedContentsLinkIndexInField = -1;
        Call(link, null, -1, false);
    }

    public bool HaveItemIndex(uint itemIndex) => LinkToContentsDataTable.instance.HaveItemIndex(itemIndex);

    public List<LinkToContentsData> GetList(uint itemIndex) => LinkToContentsDataTable.instance.GetList(itemIndex);

    public LinkToContentsData? GetData(uint itemIndex, int contentLink) => LinkToContentsDataTable.instance.GetData(itemIndex, contentLink);

    /// <summary>Has a popup closed, by its back key, when a link leads away. It takes itself out when it is destroyed.</summary>
    public void AddDeletePopupList(UIPopup popup)
    {
        if (!m_DeletePopupList.Contains(popup))
            m_DeletePopupList.Add(popup);
    }

    public void RemoveDeletePopupList(UIPopup popup) => m_DeletePopupList.Remove(popup);

    /// <summary>As <see cref="AddDeletePopupList"/>, for a screen that is no popup.</summary>
    public void AddDeleteBaseList(UIBase screen)
    {
        if (!m_DeleteBaseList.Contains(screen))
            m_DeleteBaseList.Add(screen);
    }

    public void RemoveDeleteBaseList(UIBase screen) => m_DeleteBaseList.Remove(screen);

    /// <summary>Closes the listed screens.</summary>
    public void DeleteUI()
    {
        Close(m_DeletePopupList, static popup => popup.OnDownBackButton());
        Close(m_DeleteBaseList, static screen => screen.Close());
    }

    /// <summary>Tells the player how a closed content opens.</summary>
    public bool IsContentLocked(E_CONTENT_TYPE contentType)
    {
        if (!UserDataStorage.ContentLimitInfo.Value.IsContentLock(contentType, 0, 0))
            return false;

        ContentLimitManager.instance.ShowContentGuide(contentType, false);
        return true;
    }

    /// <summary>Without those that nobody has read yet.</summary>
    private static List<UIFrame> OpenWindows()
    {
        List<UIFrame> windows = [];
        UIManager.instance.GetShown(windows, static frame => frame.IsWindow && frame.subLayer == UIFrame.SubLayer.POPUP);
        return windows;
    }

    /// <summary>What still lies over the page of before would lie over the new one. A way whose page opens with a reply calls it then.</summary>
    private void CloseWindows()
    {
        m_Windows.RemoveAll(static window => !window.Exists() || !window.IsLive);
        Close(m_Windows, static window => window.Leave());

        // The result of a battle leads out of it, and takes the new page along.
        if (PacketFlow.IsLeavingHost)
            ReservedContentsLinkIndexInField = (int)m_Link;
    }

    private void Open<T>(E_CONTENT_TYPE contentType) where T : UIPageBase, new()
    {
        if (!IsContentLocked(contentType))
            Pages.Open<T>();
    }

    private static OnValueChangeDelegate WayOf(object owner, MethodInfo method)
    {
        var target = method.IsStatic ? null : owner;
        if (method.GetParameters().Length > 0)
            return method.CreateDelegate<OnValueChangeDelegate>(target);

        var way = method.CreateDelegate<Action>(target);
        return (_, _) => way();
    }

    /// <summary>A screen that closes may take itself or others out of the list, or fail.</summary>
    private static void Close<T>(List<T> screens, Action<T> close) where T : Component
    {
        using var scope = new ListPoolScope<T>(out var open);
        open.AddRange(screens);
        screens.Clear();
        foreach (var screen in open)
        {
            if (!screen.Exists())
                continue;

            try
            {
                close(screen);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
