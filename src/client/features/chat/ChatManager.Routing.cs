/*
 * Takes queued lines and distributes them. The parameterless UpdateMessage empties the queue into
 * UpdateMessage(chat), which drops blocked senders, builds the text and then feeds the tab or
 * whisper lists, notices, balloons, the simple chat and the voice queue. Tab lists and
 * m_SimpleChats are held to m_chatMessageCountMax lines, and a view moves by the height of a line
 * it loses. Party requests and invites are taken out again by Expire.
 */
using Engine;

// Where each queued line goes: into lists, notices and balloons.
public sealed partial class ChatManager
{
    private const float StaticNoticeSeconds = 5;

    /// <summary>
    /// Indexed by the tab's enum value, so CHAT_LIST_COUNT must exceed the value of each tab that
    /// LinesOf is asked for.
    /// </summary>
    private readonly List<ChatClass>[] m_ChatsList = [.. Enumerable.Range(0, CHAT_LIST_COUNT).Select(static _ => new List<ChatClass>())];
    private int m_chatMessageCountMax = 50;

    /// <summary>The lines of the small chat, oldest first.</summary>
    public List<ChatClass> m_SimpleChats { get; } = [];

    public static bool IsAvailableChat(ChatClass chat) => chat is not ChatMonsterClass && chat.chat.message.type != ChatMessageType.PROMOTION;

    /// <summary>
    /// A call for help gets a balloon even as voice or outside the range, but a system or promotion
    /// line does not. The range goes by enum order from FIELD to GUILD.
    /// </summary>
    public static bool IsAvailableBalloon(ChatClass chat) => chat.chat.message.type is not (ChatMessageType.SYSTEM or ChatMessageType.PROMOTION)
        && (chat.IsPlayerHelp || (!chat.IsVoice && chat.chat.receiver.type is >= ChatReceiverType.FIELD and <= ChatReceiverType.GUILD));

    public static bool IsAvailableSimpleChat(ChatTabType tab) => tab switch
    {
        ChatTabType.OPEN => Configuration.SimpleChatContentsOpen,
        ChatTabType.NORMAL => Configuration.SimpleChatContentsNormal,
        ChatTabType.GUILD => Configuration.SimpleChatContentsGuild,
        ChatTabType.PARTY => Configuration.SimpleChatContentsParty,
        ChatTabType.SQUAD => Configuration.SimpleChatContentsSquad,
        _ => tab == ChatTabType.WHISPER,
    };

    public static bool IsAvailableLine(ChatMessageType type) => type == ChatMessageType.CONTENT;

    public static bool IsAvailableStaticNotice(ChatMessageType type) => type == ChatMessageType.STATIC_NOTICE;

    public static bool IsAvailableScrollNotice(ChatMessageType type) => type is ChatMessageType.PROMOTION or ChatMessageType.SCROLL_NOTICE;

    public static bool IsAvailableNotice() => !SceneManager.instance.IsArenaScene();

    /// <summary>The lines of a tab, oldest first. Whispers are in their conversations.</summary>
    public List<ChatClass> LinesOf(ChatTabType tab) => m_ChatsList[(int)tab];

    /// <summary>Shows a line at once, if the chat is running.</summary>
    public void UpdateMessage(ChatClass chat)
    {
        // A line that comes too early waits in the queue instead of being lost.
        if (!IsEnable())
        {
            Enqueue(chat);
            return;
        }
        // Tested here and not on arrival, so a block made while a line was queued still counts.
        if (IsChatBlock(chat.chat.sender.charNo))
            return;

        // Must come before the notices, which read textChat.text.
        BuildText(chat);
        if (chat.IsPartyRequest || chat.IsPartyInvite)
            m_Coroutine.StartCoroutine(Expire(chat));
        if (chat.tabType == ChatTabType.WHISPER)
        {
            UpdateMessageWhisper(chat);
        }
        else
        {
            UpdateMessageChat(chat);
            UpdateMessageNotices(chat);
        }

        if (IsAvailableBalloon(chat))
            m_uiChat.ProcessChatBalloon(chat);
        UpdateMessageSimpleChat(chat);
        if (chat.IsVoice && IsAvailableAutoVoice(chat))
            m_AutoVoiceQueue.Enqueue(chat.voiceInfo.voiceNo);
    }

    /// <summary>Fills the small chat with the newest whispers and lines of the tabs that the options let it show.</summary>
    public void RebuildChatsSimple()
    {
        if (!IsEnable())
            return;

        m_SimpleChats.Clear();
        // The index puts lines of all lists back into one order. With 70 that belong and a limit
        // of 50, the 20 lowest are left out.
        m_SimpleChats.AddRange(AllLists()
            .SelectMany(static lines => lines)
            .Where(line => !line.IsDate && BelongsInSimpleChat(line))
            .OrderBy(static line => line.index)
            .TakeLast(m_chatMessageCountMax));
        m_uiChatSimple.m_ScrollView.Resize();
    }

    /// <summary>Among the lines that the window shows.</summary>
    public ChatClass? FindChat(ulong index) => IsEnable() ? m_Chats?.Find(line => line.index == index) : null;

    /// <summary>The character's newest line that says where he is.</summary>
    public ChatClass? FindChat(ChatCharacterInfo characterInfo) => m_ChatsList
        .SelectMany(static lines => lines)
        .Where(line => !line.IsDate && line.chat.sender.charNo == characterInfo.charNo && line.chat.sender.mapIndex != 0)
        .MaxBy(static line => line.index);

    /// <summary>His first whisper. The player's own say where the player is.</summary>
    public ChatClass? FindChatWhisper(long charNo) => FindWhisper(charNo)?.chats.Find(line => line.chat.sender.charNo == charNo);

    public ChatClass? FindChatData(ChatCharacterInfo characterInfo) => FindChat(characterInfo) ?? FindChatWhisper(characterInfo.charNo);

    /// <summary>Whether the line tells enough to follow its sender.</summary>
    public bool CanChatData(ChatClass? line) => line?.chat.sender is { fieldSn: not 0, gameServerIndex: not 0, mapIndex: not 0 };

    public bool CanChatData(ChatCharacterInfo characterInfo) => CanChatData(FindChat(characterInfo)) || CanChatData(FindChatWhisper(characterInfo.charNo));

    /// <summary>
    /// Number 0 stands for no voice, so it is not searched for.
    /// </summary>
    public ChatClass? FindChatByVoiceNo(long voiceNo) => voiceNo == 0 ? null : AllLists()
        .SelectMany(static lines => lines)
        .FirstOrDefault(line => line.IsVoice && line.voiceInfo.voiceNo == voiceNo);

    /// <summary>
    /// Covers tabs, conversations and whispers still pending, so that a search or removal reaches
    /// all three; m_SimpleChats is not included.
    /// </summary>
    private IEnumerable<List<ChatClass>> AllLists() =>
        m_ChatsList.Concat(m_Whispers.Select(static whisper => whisper.chats)).Concat(m_WhisperChatsPending.Values);

    private void UpdateMessage()
    {
        // Run this only while IsEnable holds, since a line put back by UpdateMessage would be
        // taken out again without end.
        while (PopMessage() is { } line)
        {
            // Caught line by line, so one that fails is logged and the rest of the queue still
            // goes out.
            try
            {
                UpdateMessage(line);
            }
            catch (Exception exception)
            {
                Debug.LogError($"A chat line of '{line.chat.sender.charNick}' could not be shown: {exception}");
            }
        }
    }

    private void UpdateMessageChat(ChatClass chat)
    {
        if (!IsAvailableChat(chat) || (chat is ChatNpcClass && !m_uiChat.ShowNPCChat))
            return;

        var lines = LinesOf(chat.tabType);
        // A date line goes before the first line and wherever the day changes: 23:59 followed by
        // 00:01 gets one. It counts toward the limit like any other.
        if (lines is [] || lines[^1].time.Date != chat.time.Date)
            AppendInWindow(lines, ChatClass.CreateDate(chat));
        AppendInWindow(lines, chat);
        SetVisibleNewTab(chat.tabType, true);
        m_uiChat.CacheChat(chat);
        if (chat.tabType == m_TabType)
            m_uiChat.m_ScrollView.Resize();
    }

    private void UpdateMessageNotices(ChatClass chat)
    {
        if (chat.IsVoice)
            return;

        var type = chat.chat.message.type;
        if (IsAvailableLine(type))
            UI_BMessageLine.Show(chat.textChat.text);
        else if (IsAvailableStaticNotice(type) && IsAvailableNotice())
            UI_SystemMessage.Show(chat.textChat.text, "", useQueue: false, StaticNoticeSeconds);
        else if (IsAvailableScrollNotice(type) && IsAvailableNotice())
            UI_NoticeMessage.Show(chat);
    }

    private void UpdateMessageSimpleChat(ChatClass chat)
    {
        if (!BelongsInSimpleChat(chat))
            return;

        // A dropped line moves the view by its height only if its cache was filled.
        if (Append(m_SimpleChats, chat) is { cacheSimple.Updated: true } dropped)
            m_uiChatSimple.m_ScrollView.MoveDown(dropped.cacheSimple.height);
        m_uiChatSimple.CacheChat(chat);
        m_uiChatSimple.m_ScrollView.Resize();
    }

    /// <summary>
    /// Shared by live lines and RebuildChatsSimple, so both apply the same filter.
    /// </summary>
    private bool BelongsInSimpleChat(ChatClass chat) =>
        IsAvailableChat(chat) && IsAvailableSimpleChat(chat.tabType) && !chat.IsPartyRequest && (chat is not ChatNpcClass || m_uiChatSimple.ShowNPCChat);

    /// <summary>What the player is reading stays in place when the oldest line goes.</summary>
    private void AppendInWindow(List<ChatClass> lines, ChatClass line)
    {
        // Append must stand first in the condition, because it adds the line: placed after the tab
        // check, lines of hidden tabs would not be stored.
        if (Append(lines, line) is { cache.Updated: true } dropped && lines == m_Chats)
            m_uiChat.m_ScrollView.MoveDown(dropped.cache.height);
    }

    /// <summary>Gives the line that had to make room.</summary>
    private ChatClass? Append(List<ChatClass> lines, ChatClass line)
    {
        lines.Add(line);
        if (lines.Count <= m_chatMessageCountMax)
            return null;

        // At a limit of 50 the 51st line pushes out the first; one call removes no more than one.
        var oldest = lines[0];
        lines.RemoveAt(0);
        return oldest;
    }

    private IEnumerator<float> Expire(ChatClass partyLine)
    {
        yield return partyLine.ExpireTime;
        foreach (var lines in AllLists())
            lines.Remove(partyLine);
        // A conversation's cached state may no longer hold once a line has left it.
        m_Whispers.ForEach(static whisper => whisper.isCached = false);
        m_uiChat.m_ScrollView.Resize();
    }

    /// <summary>The routines ended with the last play screen.</summary>
    private void ResumeExpiries()
    {
        // The lines outlive the routines, so each waiting party line needs a new one; otherwise
        // nothing would remove it at its time.
        foreach (var line in AllLists().SelectMany(static lines => lines).Where(static line => line.IsPartyRequest || line.IsPartyInvite))
            m_Coroutine.StartCoroutine(Expire(line));
    }
}
