// Private conversations. The partners are kept in a file; what was said is not.
public sealed partial class ChatManager
{
    public const int MAX_WHISPER = 20;

    private const string m_WhispersDir = "WhisperList";

    /// <summary>By their sender: lines that wait until the server has told who he is.</summary>
    private readonly Dictionary<long, List<ChatClass>> m_WhisperChatsPending = [];

    /// <summary>The names of those whom the server is being asked about.</summary>
    private readonly HashSet<string> m_searchedSenders = [];
    private bool m_WhispersInit;

    /// <summary>In the order in which they were added.</summary>
    public List<WhisperClass> m_Whispers { get; } = [];

    /// <summary>The conversation that the window shows.</summary>
    public WhisperClass? m_Whisper { get; private set; }
    public bool m_WhisperDeleteVisible { get; private set; }

    private bool IsWhisperTabShown => IsEnable() && m_TabType == ChatTabType.WHISPER;

    /// <summary>The window lists the partners.</summary>
    public bool IsWhisperList() => m_TabType == ChatTabType.WHISPER && m_Whisper is null;

    /// <summary>
    /// A number of 0 stands for nobody here and finds no partner.
    /// </summary>
    public WhisperClass? FindWhisper(long charNo) => charNo == 0 ? null : m_Whispers.Find(whisper => whisper.charInfo.charNo == charNo);

    public WhisperClass? FindWhisperByNick(string nick) => m_Whispers.Find(whisper => whisper.charInfo.charNick == nick);

    public WhisperClass? FindWhisperByUserNo(long userNo) => userNo == 0 ? null : m_Whispers.Find(whisper => whisper.charInfo.userNo == userNo);

    public void Send_CS_ChatCharacterSearch(string searchCharNick)
    {
        if (searchCharNick == SelectedRealm?.NickName)
            ShowNotice(E_RESULT.FAILED_CHAT_CANT_WHISPER_TO_SELF);
        else
            PacketFlow_Chat.Send_CS_ChatCharacterSearch(searchCharNick);
    }

    /// <summary>Found or not: his next whisper may ask again.</summary>
    public void EndCharacterSearch(string searchCharNick) => m_searchedSenders.Remove(searchCharNick);

    public void Recv_SC_ChatCharacterSearch(ChatCharacterInfo info) => AddWhisperList(info);

    public void AddWhisperList(ChatCharacterInfo info)
    {
        if (!IsEnable())
            return;

        // A known partner is updated in place, so his lines stay, and UpdatePartner writes the
        // file. Only one who was really added gets the mark and the write below.
        if (FindWhisper(info.charNo) is { } known)
        {
            UpdatePartner(known, info);
        }
        else if (AddWhisperList(WhisperClass.Create(info)))
        {
            SetVisibleNewTab(ChatTabType.WHISPER, true);
            WriteWhispers();
        }
    }

    /// <summary>Opens the window on the conversation with a character.</summary>
    public void WhisperForce(ChatCharacterInfo info)
    {
        // Each step needs the one before it. SelectTab clears m_Whisper, so it cannot come last;
        // SelectWhisper works only in the whisper tab, and it finds the character only once
        // AddWhisperList has added him.
        ShowChat(true);
        SelectTab(ChatTabType.WHISPER);
        AddWhisperList(info);
        SelectWhisper(info.charNo);
        m_uiChat.BeginWriting();
    }

    public void SelectWhisper(long charNo)
    {
        if (!IsWhisperTabShown || FindWhisper(charNo) is not { } whisper)
            return;

        (m_Whisper, m_Chats, m_WhisperDeleteVisible, whisper.newTab) = (whisper, whisper.chats, false, false);
        m_uiChat.WhisperSelected(whisper.charInfo.charNick);
        ShowNewestInWindow();
    }

    public void RemoveWhisper(long charNo)
    {
        if (!IsWhisperTabShown || FindWhisper(charNo) is not { } whisper)
            return;

        // The file is written from the whole list, so the partner has to leave the list before
        // WriteWhispers runs.
        m_Whispers.Remove(whisper);
        WriteWhispers();
        m_uiChat.m_ScrollView.Resize();
    }

    public void ToggleWhisperDelete()
    {
        if (!IsEnable())
            return;

        LatePresses.TakeAsOne();
        m_WhisperDeleteVisible = !m_WhisperDeleteVisible;
        m_uiChat.m_ScrollView.Resize();
    }

    /// <summary>Takes away a player's requests to join the party.</summary>
    public void RemoveWhisperChat(long userNo)
    {
        if (!IsWhisperTabShown || FindWhisperByUserNo(userNo) is not { } whisper)
            return;

        whisper.chats.RemoveAll(static line => line.IsPartyRequest);
        whisper.isCached = false;
        m_uiChat.m_ScrollView.Resize();
    }

    private bool AddWhisperList(WhisperClass whisper)
    {
        var partner = whisper.charInfo;
        // False tells the public overload to leave the mark and the file alone. A partner without
        // a name is refused, as whispers are sent and matched by name.
        if (string.IsNullOrEmpty(partner.charNick) || FindWhisper(partner.charNo) is not null)
            return false;

        // The new partner goes to the end, so making room below cannot hit him. With 20 kept, he
        // is the 21st at index 20, and the one removed is at index 0, or at index 1 if the player
        // has the first conversation open.
        m_Whispers.Add(whisper);
        // Lines that came before he was known move into his conversation. Remove also takes them
        // out of the waiting ones, so they are added only once.
        if (m_WhisperChatsPending.Remove(partner.charNo, out var waiting))
        {
            whisper.chats.AddRange(waiting);
            (whisper.chatCountReceived, whisper.newTab) = (waiting.Count, true);
        }

        // The oldest makes room, unless the player is writing in it.
        if (m_Whispers.Count > MAX_WHISPER)
            m_Whispers.RemoveAt(m_Whispers[0] == m_Whisper ? 1 : 0);
        if (IsWhisperList())
            m_uiChat.m_ScrollView.Resize();
        return true;
    }

    private void UpdateMessageWhisper(ChatClass chat)
    {
        // The player's own lines, and refusals of them, name the partner as their receiver.
        var isAddressed = chat.chat.sender.charNo == 0 || chat.IsFromSelectedRealm();
        // A line addressed to the partner is matched by name, but a received one by the sender's
        // number, which still fits after he has changed his name.
        if ((isAddressed ? FindWhisperByNick(chat.chat.receiver.name) : FindWhisper(chat.chat.sender.charNo)) is not { } whisper)
        {
            // Only a received line can wait, as it names a sender to ask the server about. The
            // player's own line to somebody who is not listed is dropped.
            if (!isAddressed)
                KeepPending(chat);
            return;
        }

        // The expression copies the stored details and replaces only the name, so the user number
        // that later whispers need is kept.
        if (!isAddressed && whisper.charInfo.charNick != chat.chat.sender.charNick)
            UpdatePartner(whisper, whisper.charInfo with { charNick = chat.chat.sender.charNick });
        AppendInWindow(whisper.chats, chat);
        whisper.chatCountReceived++;
        m_uiChat.CacheChat(chat);
        if (whisper == m_Whisper)
        {
            m_uiChat.m_ScrollView.Resize();
            return;
        }

        // Two marks are set, one on the conversation and one on the tab. SetVisibleNewTab skips
        // the second while the whisper tab is selected, and then the first alone tells the
        // conversations apart.
        whisper.newTab = true;
        SetVisibleNewTab(ChatTabType.WHISPER, true);
        m_uiChat.m_ScrollView.UpdateRect();
    }

    /// <summary>He may have another name by now, and whatever the player answers goes by it.</summary>
    private void UpdatePartner(WhisperClass whisper, ChatCharacterInfo partner)
    {
        (whisper.charInfo, whisper.isCached) = (partner, false);
        WriteWhispers();
        if (whisper == m_Whisper)
            m_uiChat.WhisperSelected(partner.charNick);
        m_uiChat.m_ScrollView.UpdateRect();
    }

    private void KeepPending(ChatClass chat)
    {
        var sender = chat.chat.sender;
        if (!m_WhisperChatsPending.TryGetValue(sender.charNo, out var waiting))
            m_WhisperChatsPending.Add(sender.charNo, waiting = []);
        Append(waiting, chat);
        // Lines are grouped by number, but the search goes by name. Add returns false for a name
        // that is already being asked about, so three quick whispers from one stranger lead to one
        // search. The answer reaches AddWhisperList, which collects the waiting lines.
        if (m_searchedSenders.Add(sender.charNick))
            Send_CS_ChatCharacterSearch(sender.charNick);
    }

    private void InitWhispers()
    {
        if (!m_WhispersInit)
            ReadWhispers();
        // Set even if there was nothing to read, so the file is tried once per character;
        // CheckCharacterChanged clears the flag for the next one.
        m_WhispersInit = true;
    }

    private void ReadWhispers()
    {
        ChatCharacterInfo[] partners = [];
        if (!ChatFiles.TryRead(m_WhispersDir, se => se.SerializeVector(ref partners)))
            return;

        foreach (var partner in partners)
        {
            var whisper = WhisperClass.Create(partner);
            // A time that cannot be read ends the loading, but the partners before it stay: if the
            // third of five is bad, the first two are listed.
            if (!ChatFiles.TryReadTime(partner.time, out whisper.m_time))
                return;
            // This is the overload that takes a WhisperClass, and it leaves the file alone. The
            // public one would write the file after each partner, holding only those read so far.
            AddWhisperList(whisper);
        }
    }

    private void WriteWhispers()
    {
        // The time is held by the whisper and not by its charInfo, so it is put into a copy for
        // the file. ReadWhispers takes it out again into m_time.
        var partners = m_Whispers.Select(static whisper => whisper.charInfo with { time = whisper.time.ToBinary() }).ToArray();
        ChatFiles.Write(m_WhispersDir, se => se.SerializeVector(ref partners));
    }
}
