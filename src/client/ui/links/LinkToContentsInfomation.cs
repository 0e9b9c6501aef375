/// <summary>Leads from a notice or a button to the screen of a content.</summary>
public partial class LinkToContentsInfomation
{
    private readonly List<UIPopup> m_DeletePopupList = [];

    /// <summary>Goes to a content and closes the listed popups.</summary>
    /// <param name="index">What a few kinds of links need besides.</param>
    /// <param name="NoUseFirstTouch">Also while several fingers are on the screen.</param>
    public void Call(ContentsLinks link, LinkToContentsData? linkToContentsData, int index, bool NoUseFirstTouch) { }

    /// <summary>Has a popup closed, by its back key, when a link leads away.</summary>
    public void AddDeletePopupList(UIPopup popup)
    {
        if (!m_DeletePopupList.Contains(popup))
            m_DeletePopupList.Add(popup);
    }

    public void RemoveDeletePopupList(UIPopup popup) => m_DeletePopupList.Remove(popup);
}

/// <summary>Where links lead.</summary>
public enum ContentsLinks
{
    NONE = 0,
}

/// <summary>A way to get or to use an item.</summary>
public partial class LinkToContentsData;
