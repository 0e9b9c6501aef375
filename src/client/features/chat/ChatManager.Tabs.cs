/*
 * Switches between the chat window and the small chat, and keeps the tab of each. ShowChat swaps
 * the two, SelectTab points the window at a tab's lines, and SimpleTabChanged brings the small
 * chat in line after m_TabTypeSimple has been set. Changes of squad, party, guild and level arrive
 * as events and refresh the tab they concern, while tutorials close the window and bring it back.
 * ShowChat and SelectTab do nothing unless IsEnable holds, so both need the screens to be there
 * first.
 */
using Engine;

// Which of the two chats is seen, and which tab it is on.
public sealed partial class ChatManager
{
    /// <summary>
    /// Indexed by the tab's number. The marks are held here as well as in the window, so that
    /// UpdateInit can put them on a new one.
    /// </summary>
    private readonly bool[] m_NewTabs = new bool[CHAT_LIST_COUNT];
    /// <summary>
    /// The second flag remembers, for the length of a tutorial, that the window was open before it.
    /// </summary>
    private bool m_CurrentChatVisible, m_LastChatVisible;

    /// <summary>The tab that the window shows.</summary>
    public ChatTabType m_TabType { get; private set; } = ChatTabType.NORMAL;

    /// <summary>The tab that the small chat sends to.</summary>
    public ChatTabType m_TabTypeSimple { get; set; } = ChatTabType.NORMAL;

    /// <summary>The small chat was tapped, and opens the window in its next frame.</summary>
    public bool m_ToShowChat { get; set; }

    /// <summary>The lines that the window shows; null while it lists the whisper partners.</summary>
    public List<ChatClass>? m_Chats { get; private set; }

    public bool IsSimple() => m_uiChatSimple.Exists() && m_uiChatSimple.Owner.Active;

    /// <summary>
    /// Without a small chat IsSimple is false, so the answer falls back to the window's tab.
    /// </summary>
    public ChatTabType GetCurrentTabType() => IsSimple() ? m_TabTypeSimple : m_TabType;

    public ChatRequestType GetCurrentRequestType() => UtilCode.ConvertChatType_TabToRequest(GetCurrentTabType());

    /// <summary>Opens the window in place of the small chat, or closes it.</summary>
    public void ShowChat(bool isVisible)
    {
        if (!IsEnable())
            return;

        m_CurrentChatVisible = isVisible;
        m_uiChat.SetViewVisible(isVisible);
        m_uiChatSimple.SetActiveObject(!isVisible);
        UI_CharacterInfo_Popup.Hide();
        if (!isVisible)
        {
            HideQuickChat();
            HideQuickPartPR();
            m_uiChatSimple.FirePlayerHelpAlarm(false);
        }

        var list = isVisible ? m_uiChat.m_ScrollView : m_uiChatSimple.m_ScrollView;
        list.ResetAnyKey();
        list.Resize();
    }

    public void SelectTab(ChatTabType tabType)
    {
        if (!IsEnable())
            return;

        (m_TabType, m_Whisper, m_WhisperDeleteVisible) = (tabType, null, false);
        // With m_Whisper cleared above, the whisper tab starts on its list of partners; it has no
        // lines to show until SelectWhisper sets them.
        m_Chats = tabType == ChatTabType.WHISPER ? null : LinesOf(tabType);
        SetVisibleNewTab(tabType, false);
        m_uiChat.SelectTabSub(tabType);
        ShowNewestInWindow();
    }

    public void SimpleTabChanged()
    {
        if (!IsEnable())
            return;

        m_uiChatSimple.ChangeBottomButtonColor(UtilCode.GetKeyboardColor(m_TabTypeSimple));
        m_uiChatSimple.SetActiveNoUseKeyboard(!CanUseTab(m_TabTypeSimple));
    }

    public void ResizeChatSimpleRectByOption()
    {
        if (!IsEnable())
            return;

        m_uiChatSimple.Relocate();
        m_uiChatSimple.m_ScrollView.Resize();
    }

    public bool CanUseTab(ChatTabType tabType) => tabType switch
    {
        ChatTabType.SQUAD => PartyManager.instance.HasPlayerSquad,
        ChatTabType.PARTY => PartyManager.instance.HasPlayerParty,
        ChatTabType.GUILD => UserDataStorage.GuildInfo.Value.IsJoinedGuild(),
        _ => true,
    };

    /// <param name="showPopup">Tells the player why not.</param>
    public bool CanUseTab(ChatTabType tabType, bool showPopup)
    {
        var canUse = CanUseTab(tabType);
        if (!canUse && showPopup)
            ShowErrorPopupGuildParty(tabType);
        return canUse;
    }

    public bool CanUseCurrentTab(bool showPopup) => CanUseTab(GetCurrentTabType(), showPopup);

    public void ShowErrorPopupGuildParty(ChatTabType tabType)
    {
        // Tabs that need no membership give null, and then no popup appears.
        E_RESULT? reason = tabType switch
        {
            ChatTabType.SQUAD => E_RESULT.FAILED_CHAT_NOT_IN_SQUAD,
            ChatTabType.PARTY => E_RESULT.FAILED_CHAT_NOT_IN_PARTY,
            ChatTabType.GUILD => E_RESULT.FAILED_CHAT_NOT_IN_GUILD,
            _ => null,
        };
        if (reason is not null)
            ShowNotice(reason.Value);
    }

    private void SetVisibleNewTab(ChatTabType tabType, bool bVisible)
    {
        // The selected tab takes no new mark, even while the window is closed, as only m_TabType
        // is compared. Removing a mark must still pass: SelectTab does so just after it has made
        // the tab the selected one.
        if (bVisible && tabType == m_TabType)
            return;

        m_NewTabs[(int)tabType] = bVisible;
        m_uiChat.SetVisibleNewTab(tabType, bVisible);
    }

    /// <summary>For another list than before: where the player had scrolled to in that one means nothing here.</summary>
    private void ShowNewestInWindow()
    {
        var list = m_uiChat.m_ScrollView;
        list.ResetAnyKey();
        list.Resize();
        list.DoAutoScroll();
        list.UpdateRect();
    }

    private void OnHasPlayerSquadChanged() => OnMembershipChanged(ChatTabType.SQUAD);

    private void OnPlayerPartyChanged(Party? party)
    {
        OnMembershipChanged(ChatTabType.PARTY);
        RefreshBottomButton(ChatTabType.INVITEPARTY);
    }

    private void OnUpdateGuildInfo(GuildInformation info, ParameterType parameter) => OnMembershipChanged(ChatTabType.GUILD);

    private void OnUpdateLevelUp(int level, ParameterType parameter) => RefreshBottomButton(ChatTabType.OPEN);

    private void OnMembershipChanged(ChatTabType tab)
    {
        if (!IsEnable())
            return;

        m_uiChat.RefreshTabTextColor(tab);
        RefreshBottomButton(tab);
        // The small chat may be on the tab in question, and whether its keyboard can be used
        // depends on the membership that just changed.
        SimpleTabChanged();
    }

    private void RefreshBottomButton(ChatTabType tab)
    {
        // The party and level handlers come here without asking IsEnable, hence the test that the
        // window exists.
        if (m_TabType == tab && m_uiChat.Exists())
            m_uiChat.RefreshBottomButton(tab);
    }

    /// <summary>Also for one that follows another, which has closed the window already.</summary>
    private void OnTutorialStarted(TutorialStartedEventArgs args)
    {
        // Say the window is open and two tutorials follow each other. The first stores true and
        // closes the window; at the second the window is closed, but true or false stays true, so
        // it still reopens at the end.
        m_LastChatVisible |= m_CurrentChatVisible;
        if (m_CurrentChatVisible)
            ShowChat(false);
    }

    private void OnTutorialCompleted()
    {
        if (m_CurrentChatVisible != m_LastChatVisible)
            ShowChat(m_LastChatVisible);
        // Left at true, this would carry over through the |= above and open the window after a
        // later tutorial that began with it closed.
        m_LastChatVisible = false;
    }
}
