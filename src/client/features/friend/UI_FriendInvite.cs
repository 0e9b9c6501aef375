using Engine;

/// <summary>The requests of the friend window: those received and those sent.</summary>
public sealed class UI_FriendInvite : BComponent
{
    private const int ReceivedTab = 0;
    private const int SentTab = 1;

    private readonly Subscriptions m_subscriptions = new();

    public UI_TabControl_Basic m_uiTab;
    public SceneObject[] m_tabContents = [];

    public void OnSelectTab(int tabIndex)
    {
        m_tabContents.ShowOnly(tabIndex);
        if (tabIndex == SentTab)
            PacketFlow_Friend.Send_CS_FriendReqList();
    }

    public void ChangeTab(int tabIndex)
    {
        if (tabIndex >= 0 && tabIndex < m_tabContents.Length)
            m_uiTab.OnSelectTab(tabIndex);
    }

    protected override void WhenCreated()
    {
        m_subscriptions.Add(m_uiTab.OnSelectTabEvent, OnSelectTab);
        m_subscriptions.Add(FriendManager.instance.onUpdateFriendReqDelegate, OnFriendReqReg);
    }

    protected override void WhenStarted()
    {
        m_subscriptions.Add(IndicatorManager.FriendIndicatorInformation.OnNeedToCheckNewFriendRequest, UpdateTabIndicator);
        UpdateTabIndicator();
    }

    protected override void WhenDestroyed() => m_subscriptions.Clear();

    private void OnFriendReqReg() => ChangeTab(SentTab);

    private void UpdateTabIndicator() => m_uiTab.SetTabButtonTagNew(ReceivedTab, IndicatorManager.FriendIndicatorInformation.HasNewFriendRequest());
}
