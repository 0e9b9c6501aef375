/*
 * Turns server packets, system results and the speech of monsters and NPCs into chat lines and
 * queues them. Line and Speech build the message, a Create method of the fitting class wraps it,
 * and Enqueue adds it. Ordinary and system messages first pass Recv_SC_ChatMessage, which may
 * queue a second copy. UpdateMessage later takes the lines out in order of arrival.
 */
using Engine;

// Everything that is to be said in the chat goes into one queue; nothing here touches a screen.
public sealed partial class ChatManager
{
    /// <summary>Lines pile up while the chat is switched off. More than this would not fit into the lists anyway.</summary>
    private const int MostQueued = 1000;

    private readonly Queue<ChatClass> m_ChatQueue = [];
    private int m_HourToShow;

    /// <summary>The winner of a unique reward reads of it twice: as everybody does, and in words of his own.</summary>
    public void Recv_SC_ChatMessage(Chat chat)
    {
        var (mentionsPlayer, isUnique) = (false, false);
        foreach (ref readonly var argument in chat.message.arguments.AsSpan())
        {
            // Only arguments about others are searched for a unique reward. One naming the player
            // and another with the reward set both flags, and the line is queued twice; without a
            // Player nothing matches.
            if (argument.characterInfoSummary.charNo == Player?.CharacterNumber)
                mentionsPlayer = true;
            else
                isUnique |= argument.reward.isUnique;
        }

        PushMessage(chat, isUnique);
        if (isUnique && mentionsPlayer)
            PushMessage(chat with { receiver = chat.receiver with { type = ChatReceiverType.FIELD } }, isUnique: true);
    }

    public void PushMessage(Chat chat, bool isUnique) => Enqueue(ChatClass.Create(chat, isUnique));

    /// <summary>
    /// System text takes the same way as a server message but is given no arguments, so it is
    /// queued once.
    /// </summary>
    public void Recv_SC_ChatMessage_System(string chatMsg, ChatReceiverType type, string receiverNick = "", long senderCharNo = 0) =>
        Recv_SC_ChatMessage(Line(new() { charNo = senderCharNo }, type, ChatMessageType.SYSTEM, chatMsg, receiverNick));

    public void Recv_SC_ChatMessage_System(string chatMsg, ChatRequestType requestType) => Recv_SC_ChatMessage_System(chatMsg, UtilCode.GetReceiverType(requestType));

    public void Recv_SC_ChatMessage_System(string chatMsg) => Recv_SC_ChatMessage_System(chatMsg, ChatReceiverType.SERVER);

    public void Recv_SC_ChatMessage_System(E_RESULT result, ChatReceiverType receiverType = ChatReceiverType.FIELD, string charNick = "")
    {
        // This failure also ends the search for a raid match; its text is still shown below.
        if (result == E_RESULT.FAILED_CHAT_SUPPORT_RAID_COOL_TIME)
            PartyMatchingManager.instance.StopRaidSupportMatching();
        // These two failures are shown as a notice instead of a chat line. With no nick the text
        // would begin with an empty line, which TrimStart removes.
        if (result is E_RESULT.FAILED_CHAT_CANT_SEND_TO_ANOTHER_REALM or E_RESULT.FAILED_CHAT_NOT_FOUND_ONLINE_CHARACTER_BY_NICKNAME)
            ShowNotice($"{charNick}\n{ErrorMessageTable.instance.GetDescription(result)}".TrimStart());
        else
            Recv_SC_ChatMessage_System(ErrorMessageTable.instance.GetDescription(result), receiverType, charNick);
    }

    public void Recv_SC_ChatMessage_System(E_RESULT result, ChatRequestType requestType) => Recv_SC_ChatMessage_System(result, UtilCode.GetReceiverType(requestType));

    /// <summary>The sound of a voice line could not be fetched.</summary>
    public void Recv_SC_ChatMessage_System(E_RESULT result, long voiceNo)
    {
        // Cleared only for the voice being waited for; a late failure of another leaves the
        // current request alone.
        if (voiceNo == m_VoiceNoRequested)
            m_VoiceNoRequested = 0;

        var line = FindChatByVoiceNo(voiceNo);
        // The failure is addressed like the line it concerns, a whisper with its partner's nick.
        // An unknown voice number falls back to FIELD and no nick.
        var partner = m_Whispers.Find(whisper => whisper.chats.Contains(line!));
        Recv_SC_ChatMessage_System(result, line?.chat.receiver.type ?? ChatReceiverType.FIELD, partner?.charInfo.charNick ?? "");
    }

    public void Recv_SC_ChatMessage_System_Voice(string msg) => PostInCurrentTab(msg);

    public void Recv_SC_ChatMessage_System_FollowPlayer(string msg) => PostInCurrentTab(msg);

    public void Recv_SC_ChatMessage_Monster(string msg, string senderName, uint fieldMobID, E_REALM realm) =>
        Enqueue(ChatMonsterClass.Create(Speech(msg, senderName, realm), fieldMobID));

    public void Recv_SC_ChatMessage_Npc(string msg, string senderName, uint fieldMobID, E_REALM realm) =>
        Enqueue(ChatNpcClass.Create(Speech(msg, senderName, realm), fieldMobID, isRoamingNPC: false));

    public void Recv_SC_CharMessage_RoamingNPC(string message, string senderName, uint fieldMobID, E_REALM realm) =>
        Enqueue(ChatNpcClass.Create(Speech(message, senderName, realm), fieldMobID, isRoamingNPC: true));

    public void Recv_SC_PartyPlayJoinRequestNotify(SC_PartyPlayJoinRequestNotify packet)
    {
        var asker = ChatPartyCharacterInfo.Create(packet);
        // The asker is made the sender, so a block on him also keeps his request from showing.
        var sender = new ChatSender { userNo = asker.userNo, charNo = asker.charNo, charNick = asker.nick };
        var line = PartyRequestChatClass.Create(Line(sender, ChatReceiverType.WHISPER, ChatMessageType.NORMAL, ""));
        (line.RemainTime, line.PartyCharacterInfo) = (NetworkManager.SecondsUntil(packet.joinRequestExpiredEpochTime), asker);
        Enqueue(line);
    }

    public void Recv_SC_PartyPlayRecruitNotice(SC_PartyPlayRecruitNotice packet)
    {
        var line = PartyNotifyChatClass.Create(Line(default, ChatReceiverType.INDIVIDUAL, ChatMessageType.NORMAL, packet.title));
        (line.RemainTime, line.PartyCharacterInfo, line.PartyKey) = (NetworkManager.SecondsUntil(packet.expiredEpochTime), ChatPartyCharacterInfo.Create(packet), packet.partyKey);
        Enqueue(line);
    }

    public void EnqueueGuildGreetingMessage(string chatMessage, long senderCharacterNumber)
    {
        var guild = UserDataStorage.GuildInfo.Value;
        var line = GuildGreetingChatClass.Create(Line(new() { charNo = senderCharacterNumber }, ChatReceiverType.GUILD, ChatMessageType.SYSTEM, chatMessage, "TEST"));
        // Off only when the checks for a greeting from this member and to this member both hold;
        // either one failing leaves the indicator on.
        line.UseIndicator = !(guild.IsGreetingFromMeGuildMember(senderCharacterNumber) && guild.IsGreetingToMeGuildMember(senderCharacterNumber));
        Enqueue(line);
    }

    /// <summary>What another character was told while the chat was switched off, as in a duel, is not for this one.</summary>
    public void ForgetLinesOfOthers(long characterNumber)
    {
        // The queue is dropped whole, not line by line, when the character has changed.
        if (characterNumber != m_CharNo)
            m_ChatQueue.Clear();
    }

    /// <summary>
    /// A missing nick becomes empty, and the guild name is emptied whatever the sender held.
    /// </summary>
    private static Chat Line(ChatSender sender, ChatReceiverType to, ChatMessageType type, string content, string receiverNick = "") => new()
    {
        sender = sender with { charNick = sender.charNick ?? "", guildName = "" },
        receiver = { type = to, name = receiverNick },
        message = { type = type, content = content },
    };

    private static Chat Speech(string words, string speaker, E_REALM realm) =>
        Line(new() { charNick = speaker, realm = realm }, ChatReceiverType.FIELD, ChatMessageType.NORMAL, words);

    /// <summary>A system line where the player is looking; in a conversation, that is there.</summary>
    private void PostInCurrentTab(string text)
    {
        // Without a current conversation even the whisper tab falls through to its request type,
        // as there is no nick to address.
        if (GetCurrentTabType() == ChatTabType.WHISPER && m_Whisper is { } whisper)
            Recv_SC_ChatMessage_System(text, ChatReceiverType.WHISPER, whisper.charInfo.charNick);
        else
            Recv_SC_ChatMessage_System(text, GetCurrentRequestType());
    }

    private void Enqueue(ChatClass? line)
    {
        if (line is null)
            return;

        // A full queue gives up its oldest line: the 1001st pushes out the first.
        if (m_ChatQueue.Count == MostQueued)
            PopMessage();
        m_ChatQueue.Enqueue(line);
    }

    /// <summary>
    /// Null can only mean an empty queue, because Enqueue refuses null lines; the loop in
    /// UpdateMessage ends on it.
    /// </summary>
    private ChatClass? PopMessage() => m_ChatQueue.TryDequeue(out var line) ? line : null;

    private void UpdateOneHourShow()
    {
        // Whole hours of real time, so 7250 seconds give 2. Hour 0 equals the initial value and is
        // not announced, and a jump over several hours posts only the last.
        var hours = (int)(Clock.RealTime / 3600);
        if (hours == m_HourToShow)
            return;

        m_HourToShow = hours;
        Recv_SC_ChatMessage_System(TextEnum.UI_ChatSimple_210001.Text(hours), ChatReceiverType.INDIVIDUAL);
    }
}
