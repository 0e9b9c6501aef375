/*
 * Offers what the player can do about the writer of a chat line. Show obtains the popup
 * asynchronously, then UpdateView keeps the info in m_Info, which the click handlers read, and
 * decides which buttons react. Later the summon button is checked each frame, RefreshUI renews the
 * block button, and a guild join event can switch the guild button off. Handlers that use
 * CloseAfter close the popup; those for guild, follow and summon do not close it themselves.
 */
using Engine;

/// <summary>Who wrote a line in the chat, and what the player can do about him.</summary>
public sealed class UI_CharacterInfo_Popup : UIPopup
{
    private ChatCharacterInfo m_Info;

    public Image m_Occupation;
    public Label m_Lv, m_Nickname, m_ServerName;
    public Button m_FriendRequest, m_PartyInviteNormal, m_WhisperNormal, m_GuildNormal, m_FollowRequest, m_SummonRequest, m_ChatBlockNor, m_ChatReportNor;
    public SceneObject m_FriendRequested;

    private static ChatManager Chat => ChatManager.instance;

    private bool IsOnSameServer => DomainManager.instance.IsUserSameServerAsPlayer(m_Info.charNo);

    /// <param name="partyKey">Not 0 when the line is about a party.</param>
    /// <param name="isUnique">The line offers no way to its writer.</param>
    public static void Show(ChatCharacterInfo info, FriendRequestState friendRequestState, long partyKey, bool isUnique) =>
        UIManager.instance.GetOrNewAsync<UI_CharacterInfo_Popup>((_, popup) => ((UI_CharacterInfo_Popup)popup).UpdateView(info, friendRequestState, partyKey, isUnique));

    /// <summary>
    /// Renews only the block button, and does nothing when the popup is not there.
    /// </summary>
    public static void RefreshUI()
    {
        if (PacketFlow.TryGetScreen<UI_CharacterInfo_Popup>(out var popup))
            popup.UpdateChatBlock();
    }

    public static void Hide() => UIManager.instance.Close<UI_CharacterInfo_Popup>();

    public void OnClick_DetailInfo() => CloseAfter(static info => PacketFlow_Friend.Send_CS_CharacterPublicInfo(info.userNo, info.charNo));

    public void OnClick_FriendAsk() => CloseAfter(static info => FriendManager.instance.AddFriend(info.charNo));

    public void OnClick_PartyInvite() => CloseAfter(static info => PartyManager.instance.RequestInvite(info.userNo, info.charNo, info.charNick, info.charIndex, info.charLv));

    public void OnClick_ChatBlock() => CloseAfter(Chat.OnClick_ChatBlock);

    public void OnClick_ChatReport() => CloseAfter(Chat.OnClick_ChatReport);

    public void OnClick_GuiodJoin() => UserDataStorage.GuildSearchInfo.Value.RequestJoinGuildReq(m_Info.guildNo, m_Info.charNo);

    public void OnClick_Wisper()
    {
        if (UIManager.instance.PageController.IsLoaded<UIPage_Plaza>())
            UIManager.instance.PageController.BackToFirst();
        CloseAfter(Chat.WhisperForce);
    }

    /// <summary>
    /// Following needs the chat line itself, not just the stored info; when no line is found the
    /// click does nothing.
    /// </summary>
    public void OnClick_FollowCharacter()
    {
        if (Chat.FindChatData(m_Info) is { } line)
            Chat.FollowWriter(line);
    }

    public void OnClick_SummonCharacter()
    {
        // The map comes from the line's sender, since ChatCharacterInfo has no map.
        if (Chat.FindChatData(m_Info)?.chat.sender is { } sender)
            SceneManager.instance.RequestSummmonUser(m_Info.userNo, m_Info.charNo, m_Info.charNick, (int)sender.mapIndex, E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER, useMsgBox: true);
    }

    protected override void WhenEnabled() => WhileShown.Add(GuildManager.OnGuildJoinRequest, OnGuildJoinRequest);

    /// <summary>
    /// Polled, because the wait after a summon ends by time passing.
    /// </summary>
    protected override void EachFrame() => UpdateSummon();

    /// <summary>
    /// The info is a struct, so the action gets its own copy and can use it after the popup has
    /// closed.
    /// </summary>
    private void CloseAfter(Action<ChatCharacterInfo> act)
    {
        act(m_Info);
        Close();
    }

    private void UpdateView(ChatCharacterInfo info, FriendRequestState friendState, long partyKey, bool isUnique)
    {
        // Has to come first: IsOnSameServer, UpdateSummon and UpdateChatBlock read the field, not
        // the parameter.
        m_Info = info;
        // For an index without a record the emblem keeps the sprite it had.
        if (CharacterDataTable.instance.GetItemFromPool((int)info.charIndex) is { } record)
            ItemLooks.SetSprite(m_Occupation, record.IconClassEmblem);
        (m_Lv.Text, m_Nickname.Text) = ($"{TextEnum.CharacterPopupLevel.Text()}{info.charLv}", info.charNick);
        m_ServerName.Text = DomainManager.instance.GetServerNameByCharacterNumber(info.charNo);

        // An ally shares both server and realm. With no realm selected the right side is null, so
        // nobody is one.
        var isAlly = IsOnSameServer && (int)info.realm == UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;
        // NONE enables the button and REQUEST shows the mark instead; any other state does
        // neither.
        m_FriendRequest.Interactable = IsOnSameServer && friendState == FriendRequestState.NONE;
        m_FriendRequested.Active = IsOnSameServer && friendState == FriendRequestState.REQUEST;
        m_PartyInviteNormal.Interactable = isAlly && partyKey == 0 && !PartyManager.instance.IsPlayerPartyMember(info.charNo);
        (m_WhisperNormal.Interactable, m_ChatReportNor.Interactable) = (isAlly, IsOnSameServer);
        m_FollowRequest.Interactable = isAlly && !isUnique && Chat.CanChatData(info);
        // Has to follow the line above, as it builds on the state of the follow button.
        UpdateSummon();
        // An info made from a ChatSender has guildNo 0, which keeps this button off.
        m_GuildNormal.Interactable = isAlly && info.guildNo >= 1 && !UserDataStorage.GuildInfo.Value.IsJoinedGuild()
            && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 0);
        UpdateChatBlock();
    }

    /// <summary>Whom the player has just called he can call again after a while.</summary>
    private void UpdateSummon() =>
        m_SummonRequest.Interactable = m_FollowRequest.Interactable && SceneManager.instance.GetSummonSecondsLeft(m_Info.charNo) == 0;

    private void UpdateChatBlock() => m_ChatBlockNor.Interactable = IsOnSameServer && !Chat.IsChatBlock(m_Info.charNo);

    /// <summary>
    /// Can only switch the button off: AUTO does so, other types leave it as it was. UpdateView
    /// decides anew.
    /// </summary>
    private void OnGuildJoinRequest(E_GUILD_JOIN_TYPE joinType) => m_GuildNormal.Interactable &= joinType != E_GUILD_JOIN_TYPE.AUTO;
}
