/*
 * Decides whether the player may call for help or go to a caller, and carries out both. An
 * arriving call passes OnPlayerHelp, which starts the wait or raises the alarm and marks the line
 * for its button. Following a line goes through CanFollowHelpPlayer and then splits by message
 * type: a dungeon support call leads to a prompt and a party match, another call to FollowCaller.
 */
using Engine;
using PartyMatchTypes = PartyMatchingManager.PartyMatchTypes;

// Calling for help, and answering a call.
public sealed partial class ChatManager
{
    /// <summary>The real time from which the player may call again.</summary>
    public float PlayerHelpCoolTime { get; set; }

    /// <summary>
    /// Positive while the player must wait, zero or below once he may call: a cool time of 160 at
    /// real time 100 leaves 60.
    /// </summary>
    public float PlayerHelpRemainTime => PlayerHelpCoolTime - (float)Clock.RealTime;

    private static bool IsPlayerDead => PlayerSide.Player is var player && player.Exists() && player.IsDie();

    /// <summary>Tells the player when a fight or a match keeps him from it.</summary>
    public bool CanSendPlayerHelp()
    {
        // A fight is named before a match when both apply. Death, a block on m_CharNo and a
        // running wait refuse without a message.
        var isFighting = SceneManager.instance.IsPlayerBattleMode;
        if (isFighting || PartyMatchingManager.instance.IsPartyMatching)
        {
            Recv_SC_ChatMessage_System_FollowPlayer((isFighting ? TextEnum.MESSAGE_SceneManager_02 : TextEnum.IndunManager_100745).Text());
            return false;
        }
        return !IsPlayerDead && !IsChatBlock(m_CharNo) && PlayerHelpRemainTime <= 0;
    }

    public void SendPlayerHelp(ChatTabType chatTabType)
    {
        // The or pattern belongs to chatTabType alone, so the first two checks hold for all three
        // tabs. The content is empty; FOLLOW_USER marks the request as a call.
        if (IsEnable() && CanSendPlayerHelp() && chatTabType is ChatTabType.OPEN or ChatTabType.NORMAL or ChatTabType.GUILD)
            PacketFlow_Chat.Send_CS_ChatRequest(UtilCode.ConvertChatType_TabToRequest(chatTabType), "", ChatRequestTypeEx.FOLLOW_USER);
    }

    /// <summary>Tells the player when he cannot.</summary>
    public bool CanFollowHelpPlayer()
    {
        var scenes = SceneManager.instance;
        var canFollow = scenes.IsFieldTypeScene() && QuestManager.instance.CurInfiltrationQuest is null && !scenes.IsPlayerBattleMode
            && !PartyMatchingManager.instance.IsPartyMatching && !IsPlayerDead;
        if (!canFollow)
            Recv_SC_ChatMessage_System_FollowPlayer(TextEnum.IndunManager_100744.Text());
        return canFollow;
    }

    public void FollowHelpPlayer(ulong index) => FollowHelpPlayer(FindChat(index));

    public void FollowHelpPlayer(ChatClass? line)
    {
        // The null test comes last, so a player who may not follow is told so even when the line
        // is gone.
        if (IsEnable() && CanFollowHelpPlayer() && line is not null)
            FollowHelpPlayerDo(line);
    }

    /// <summary>To where the writer of a line is, whatever he has called for in it.</summary>
    public void FollowWriter(ChatClass line)
    {
        if (IsEnable() && CanFollowHelpPlayer())
            FollowCaller(line.chat.sender);
    }

    public void OnClickGenocideDungeonSupportMatchingJoin(int raidSupportMapIndex, string nick)
    {
        var prompt = UIManager.instance.GetOrNew<UI_GenocideDungeonEnterRecv>();
        if (!prompt.Exists())
            return;

        prompt.Init(TextEnum.Party_Popup_Invite.Text(nick, SceneDataTable.instance.Get(raidSupportMapIndex)?.SceneName), raidSupportMapIndex);
        prompt.SetAutoCountDown(PartyRuleDataTable.instance.Get(raidSupportMapIndex)?.WaitPartyInvite ?? 0);
        prompt.OnOK += Join;

        // The count-down and the player may both say yes.
        void Join()
        {
            // Taken off first, so a second yes finds no handler and cannot request the match
            // twice.
            prompt.OnOK -= Join;
            IndunManager.instance.RefMapIndex = raidSupportMapIndex;
            IndunManager.instance.GenocideDungeonBuff = prompt.m_Buffs.Chosen;
            JoinSupportMatch(IndunEntryType.Genocide_Dungeon, PartyMatchTypes.GenocideDungeon, raidSupportMapIndex);
        }
    }

    public void OnClickRaidSupportMatchingJoin(int raidSupprotMapIndex)
    {
        FieldManager.instance.PartyRaidController.DataSource = IndunRuleDataTable.instance.GetPartyRaidDataPair(raidSupprotMapIndex);
        JoinSupportMatch(IndunEntryType.RaidParty, PartyMatchTypes.DungeonPartyRaid, raidSupprotMapIndex);
    }

    /// <summary>
    /// Both kinds of support end here; the entry type and the chat mark are set before the match is
    /// requested.
    /// </summary>
    private static void JoinSupportMatch(IndunEntryType entry, PartyMatchTypes match, int map)
    {
        (IndunManager.instance.ShopEntryType, IndunManager.instance.IsChatSupport) = (entry, true);
        PartyMatchingManager.instance.RequestAutoPartyMatch(match, map, 0, null);
    }

    private static void FollowCaller(ChatSender caller)
    {
        // A caller found among the present characters is approached directly, with no request to
        // the server.
        if (CharacterManager.instance.GetCharacterObject(caller.charNo) is var near && near.Exists())
        {
            FieldManager.instance.GoUpTo(near);
            return;
        }

        // FollowUser needs the display index of the caller's channel, which comes with the reply,
        // so the move waits for it.
        PacketFlow.Send_CS_FieldHostChannelInfo(caller.fieldSn, reply =>
        {
            if (reply.result != E_RESULT.SUCCESSED)
            {
                UI_BMessageBox.Show(TextEnum.CHANNEL_TEXT_37);
                return;
            }
            SceneManager.instance.FollowUser(
                caller.gameServerIndex, caller.userNo, caller.charNo, caller.charNick, (int)caller.mapIndex,
                E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER, (int)reply.hostChannelInfo.hostDisplayIndex, caller.fieldSn, summon: false);
        });
    }

    /// <summary>A call has arrived. The wait for the next begins when the player's own comes back.</summary>
    private void OnPlayerHelp(ChatClass line)
    {
        // A support call gets its button in every realm and never starts the wait; another call
        // gets one only if the sender's realm is the selected one.
        var isSupport = line.chat.message.type == ChatMessageType.GENOCIDE_DUNGEON_SUPPORT;
        // The player's own call at real time 100 with a configured 60 holds back the next until
        // 160. The remaining calls raise the alarm while the simple chat is in use.
        if (!isSupport && line.CheckSenderNick(Player))
            PlayerHelpCoolTime = (float)Clock.RealTime + Config.FindIntValue(ClientConfigData.Keys.ChatUserCallCooltime, 0);
        else if (IsSimple())
            m_uiChatSimple.FirePlayerHelpAlarm(true);
        (line.IsPlayerHelp, line.IsShowPlayerHelpBtn) = (true, isSupport || line.chat.sender.realm == (E_REALM?)SelectedRealm?.Index);
    }

    private void FollowHelpPlayerDo(ChatClass line)
    {
        // In a support call the content is the map's number as text, not words.
        if (line.chat.message.type == ChatMessageType.GENOCIDE_DUNGEON_SUPPORT)
            OfferSupport(line.chat.message.content.ToInt32(), line.chat.sender.charNick);
        else
            FollowCaller(line.chat.sender);
    }

    private void OfferSupport(int map, string caller)
    {
        // The checks run from lock to scene and map rule to tickets, and the first that fails
        // gives its own answer. Without a selected realm the count is 0, so a rule that costs 1
        // ticket refuses.
        var tickets = SelectedRealm?.TicketInfos.GetCount(E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT) ?? 0;
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GENOCIDE_DUNGEON, 0, 0))
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.GENOCIDE_DUNGEON, true);
        else if (SceneManager.instance.IsBattleFieldScene() || IndunRuleDataTable.instance.GetPartyRaidDataPair(map).RuleData is not { } rule)
            Recv_SC_ChatMessage_System_FollowPlayer(TextEnum.IndunManager_100744.Text());
        else if (tickets < rule.TicketCountPerEnter)
            UI_BMessageBox.Show(TextEnum.Dungeon_NoTickets);
        else
            UI_BMessageBox.ShowOkCancel(
                TextEnum.IndunManager_70013.Text(),
                TextEnum.UI_GENO_SUPPORT_PARTICIPATE.Text(GenocideDungeonRuleDataTable.instance.GetItemFromPool(map)?.Comment)).OnOK =
                () => OnClickGenocideDungeonSupportMatchingJoin(map, caller);
    }
}
