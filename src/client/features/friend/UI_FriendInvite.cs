/*
 * Switches between received and sent requests, fetching the sent ones from the server each time
 * their tab is selected. A friend request that succeeds brings the player to the sent tab.
 */
using Engine;

/// <summary>The requests of the friend window: those received and those sent.</summary>
public sealed class UI_FriendInvite : BComponent
{
    private const int ReceivedTab = 0;
    private const int SentTab = 1;

    public UI_TabControl_Basic m_uiTab;
    public SceneObject[] m_tabContents = [];

    public void OnSelectTab(int tabIndex)
    {
        m_tabContents.ShowOnly(tabIndex);
        // The received list sends its own request when it is enabled, so only the sent tab asks
        // here.
        if (tabIndex == SentTab)
            PacketFlow_Friend.Send_CS_FriendReqList();
    }

    public void ChangeTab(int tabIndex)
    {
        // An index outside m_tabContents is ignored. The change goes through the tab control,
        // whose selection event leads back to OnSelectTab.
        if (tabIndex >= 0 && tabIndex < m_tabContents.Length)
            m_uiTab.OnSelectTab(tabIndex);
    }

    protected override void WhenCreated()
    {
        WhileAlive.Add(m_uiTab.OnSelectTabEvent, OnSelectTab);
        WhileAlive.Add(PacketFlow_Friend.OnFriendReqReg, OnFriendReqReg);
    }

    protected override void WhenStarted()
    {
        WhileAlive.Add(IndicatorManager.FriendIndicatorInformation.OnNeedToCheckNewFriendRequest, UpdateTabIndicator);
        UpdateTabIndicator();
    }

    private void OnFriendReqReg(E_RESULT result)
    {
        // Any other result leaves the current tab as it is.
        if (result == E_RESULT.SUCCESSED)
            ChangeTab(SentTab);
    }

    private void UpdateTabIndicator() => m_uiTab.SetTabButtonTagNew(ReceivedTab, IndicatorManager.FriendIndicatorInformation.HasNewFriendRequest());
}
