/*
 * Shows the content of the selected tab and marks the friend and request tabs when the friend
 * indicators hold something new. The tab control reports a selection through its event, and the
 * index it passes also picks the entry of m_tabContents to show.
 */
using Engine;

/// <summary>The window of the friend page: the friends, the requests and the search, each on a tab.</summary>
public sealed class UI_Friend : PageScreen
{
    /// <summary>
    /// The tab buttons and m_tabContents share one index order, so a change to these numbers must
    /// go with the order set up in the window.
    /// </summary>
    private const int FriendsTab = 0;
    private const int RequestsTab = 1;

    public UI_TabControl_Basic m_uiTab;
    public SceneObject[] m_tabContents = [];

    private static FriendIndicatorInformation Indicator => IndicatorManager.FriendIndicatorInformation;

    public override void OnAwake() => WhileAlive.Add(m_uiTab.OnSelectTabEvent, OnSelectTab);

    public void OnSelectTab(int tabIndex) => m_tabContents.ShowOnly(tabIndex);

    public void OnClickPrev() => UIManager.instance.PageController.BackTo();

    public void OnClickClose() => UIManager.instance.PageController.BackTo(1);

    protected override void WhenStarted()
    {
        WhileAlive.Add(Indicator.OnNeedToCheckNewFriend, UpdateFriendTabIndicator);
        WhileAlive.Add(Indicator.OnNeedToCheckNewFriendRequest, UpdateFriendRequestTabIndicator);
        // The events tell only of later changes, so both marks are drawn once here for what was
        // already new before the window started.
        UpdateFriendTabIndicator();
        UpdateFriendRequestTabIndicator();
    }

    private void UpdateFriendTabIndicator() => m_uiTab.SetTabButtonTagNew(FriendsTab, Indicator.HasNewFriend());

    private void UpdateFriendRequestTabIndicator() => m_uiTab.SetTabButtonTagNew(RequestsTab, Indicator.HasNewFriendRequest());
}
