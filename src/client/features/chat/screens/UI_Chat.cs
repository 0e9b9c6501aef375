using Engine;

/// <summary>The chat window. It holds no lines: it shows those of the <see cref="ChatManager"/> and hands it what the player does.</summary>
[PlainTemplate(false)]
public sealed partial class UI_Chat : UIPopup
{
    private static readonly Color NoMemberColor = Color.FromRgb(0xBDBDBD);

    private bool m_beginsWriting;

    /// <summary>Whether what the people of the world say is listed too.</summary>
    public bool ShowNPCChat;
    public SceneObject m_view;
    public Label m_TitleTxt, m_NoRecruiters;
    public UI_ScrollViewTemplateFlexable m_ScrollView;
    public ChatInputField m_inputField;
    public SceneObject m_WhisperBack, m_ChangeChannelButton;
    public Box m_QuickChatRect, m_QuickPartyPRRect;

    /// <summary>In the order of <see cref="ChatTabType"/>.</summary>
    public ChatTab[] m_Tabs = [];

    private static ChatManager Manager => ChatManager.instance;

    public override void OnAwake() => m_IsField = SceneManager.instance is var scenes && scenes.Exists() && scenes.IsFieldScene();

    public void DoInit()
    {
        m_ChatSendOpenChannelLevelMin = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.ChatSendOpenChannelLevelMin, 0);
        m_ScrollView.SetDelegateFunctions(UpdateItem, GetItemCount, GetIndexByItem, GetIndexByData, null);
    }

    public void SetViewVisible(bool isVisible)
    {
        m_view.Active = isVisible;
        if (!isVisible)
            return;

        foreach (var tab in (ReadOnlySpan<ChatTabType>)[ChatTabType.PARTY, ChatTabType.GUILD, ChatTabType.SQUAD])
            RefreshTabTextColor(tab);
    }

    public void SelectTabSub(ChatTabType tab)
    {
        RefreshBottomButton(tab);
        (m_WhisperBack.Active, m_ChangeChannelButton.Active) = (false, tab == ChatTabType.OPEN);
        m_TitleTxt.Text = GetTitleText(tab);
        if (tab == ChatTabType.OPEN)
            SetRoomNo(Manager.m_RoomNo);
        for (var i = 0; i < m_Tabs.Length; i++)
            (m_Tabs[i].m_Selected.Active, m_Tabs[i].m_Normal.Owner.Active) = (i == (int)tab, i != (int)tab);
    }

    public void SetVisibleNewTab(ChatTabType tab, bool isVisible) => m_Tabs[(int)tab].m_New.Active = isVisible;

    /// <summary>The tab of a party, guild or squad is grey while the player is in none.</summary>
    public void RefreshTabTextColor(ChatTabType tab) => m_Tabs[(int)tab].m_Text.Color = Manager.CanUseTab(tab) ? Color.White : NoMemberColor;

    public void SetRoomNo(int roomNo) => m_TitleTxt.Text = $"{GetTitleText(ChatTabType.OPEN)} {roomNo}";

    public void WhisperSelected(string nickname)
    {
        (m_WhisperBack.Active, m_TitleTxt.Text) = (true, nickname);
        SetBottomButtonsVisible(BottomButtonState.Normal);
    }

    /// <summary>Measures a new line, so that the list knows its height before it is seen.</summary>
    public void CacheChat(ChatClass chat) => Row(m_ScrollView.Proto).UpdateChat(chat, justCalcHeight: true);

    public void BeginWriting() => m_beginsWriting = true;

    public void SetPartyPRItemButtons(bool forced)
    {
        foreach (var item in m_ScrollView.ItemList)
            Row(item).UpdatePartPRButtons(forced);
    }

    public void SelectTab(int tabIndex) => Manager.SelectTab((ChatTabType)tabIndex);

    public void CheckEnd(string message)
    {
        if (!Manager.SendMessage(Manager.m_TabType, message))
            m_inputField.Text = message;

        // Enter has ended the writing; in the window one goes on with the next line.
        BeginWriting();
    }

    public void OnClick_Close() => Manager.ShowChat(false);

    public void OnClick_Option() => UIManager.instance.GetOrNewAsync<UI_Configuration>(UI_ScreenLock.UntilLoaded(
        ScreenLockKeys.OPEN_OPTION, static (_, options) => ((UI_Configuration)options).m_lastConfigType = UI_Configuration.ConfigType.Alram));

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    public void OnClick_ChangeOpenChannel() => Manager.ShowPopup_ChangeRoomNo();

    public void OnClick_WhisperAdd() => UIManager.instance.GetOrNew<UI_BMessageBox_Whisper>();

    public void OnClick_WhisperDelete() => Manager.ToggleWhisperDelete();

    public void OnClick_WhisperBack() => Manager.SelectTab(ChatTabType.WHISPER);

    /// <summary>Behind a page the window is not seen, and the key is the page's.</summary>
    public override bool OnDownBackButton()
    {
        if (!m_view.Active || UIManager.instance.PageController.PageCount > 1)
            return false;

        Manager.ShowChat(false);
        return true;
    }

    protected override void EachFrame()
    {
        UpdateQuickPartyPRDelay();
        if (!m_view.Active || !Manager.Exists())
            return;

        UpdatePlayerHelp();
        m_NoRecruiters.Owner.Active = Manager.m_TabType == ChatTabType.INVITEPARTY && !Manager.LinesOf(ChatTabType.INVITEPARTY).Exists(static line => line.IsPartyInvite);

        if (m_beginsWriting)
            m_inputField.m_inputField.Select();
        m_beginsWriting = false;
    }

    private static string GetTitleText(ChatTabType tab) => tab switch
    {
        ChatTabType.OPEN => TextEnum.UI_CHAT_PUBLIC.Text(),
        ChatTabType.NORMAL => TextEnum.UI_CHAT_NORMAL.Text(),
        ChatTabType.GUILD => TextEnum.UI_CHAT_GUILD.Text(),
        ChatTabType.PARTY => TextEnum.UI_CHAT_PARTY.Text(),
        ChatTabType.SQUAD => TextEnum.Party_UI_NameSquad.Text(),
        ChatTabType.WHISPER => TextEnum.UI_CHAT_WHISPER.Text(),
        ChatTabType.INVITEPARTY => TextEnum.Party_UI_RecruitParty.Text(),
        _ => "Untitle",
    };

    private static UI_ChatListItem Row(SceneObject item) => item.Get<UI_ChatListItem>()!;

    private static int GetItemCount() => Manager.IsWhisperList() ? Manager.m_Whispers.Count : Manager.m_Chats?.Count ?? 0;

    /// <summary>The rows of the conversations stay where they are when one goes: so each knows that another has moved up to it.</summary>
    private static ulong GetIndexByItem(SceneObject item) => Manager.IsWhisperList() ? 0 : Row(item).GetIndex();

    private static ulong GetIndexByData(int dataIndex) => Manager.IsWhisperList() ? Manager.m_Whispers[dataIndex].index : Manager.m_Chats![dataIndex].index;

    private static float UpdateItem(SceneObject item, int dataIndex, bool justCalcHeight) => Manager.IsWhisperList()
        ? Row(item).UpdateWhisper(Manager.m_Whispers[dataIndex], justCalcHeight)
        : Row(item).UpdateChat(Manager.m_Chats![dataIndex], justCalcHeight);
}

/// <summary>A tab of the chat window: its two looks, and the mark for unread lines.</summary>
public sealed class ChatTab : BComponent
{
    public SceneObject m_Selected, m_New;
    public Image m_Normal;
    public Label m_Text;
}
