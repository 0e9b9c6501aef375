/*
 * Keeps the list of blocked characters in step with the server and opens the prompts for blocking,
 * unblocking and reporting. A click only asks; once the player agrees a request is sent, and the
 * list changes when the matching Recv method runs. Entries enter through AddBlock, which dates and
 * numbers them, and UpdateMessage drops lines whose sender IsChatBlock finds here.
 */
using Engine;

// What the player does about other players: look them up, block them, report them.
public sealed partial class ChatManager
{
    /// <summary>
    /// Raised before use, so the first entry gets 1 and 0 is left to mean no entry. Refilling the
    /// list does not reset it.
    /// </summary>
    private static ulong lastChatBlockIndex;

    public List<ChatBlock> m_ChatBlockVec { get; } = [];

    public bool IsChatBlock(long charNo)
    {
        foreach (var block in m_ChatBlockVec)
        {
            if (block.charNo == charNo)
                return true;
        }
        return false;
    }

    public void Send_CS_ChatLinkCharacter(E_REALM realm, long userNo, long charNo, bool isUnique) =>
        PacketFlow_Chat.Send_CS_ChatLinkCharacter(realm, userNo, charNo, isUnique);

    public void Recv_SC_ChatLinkCharacter(ChatCharacterInfo info, FriendRequestState friendRequestState, long partyKey, bool isUnique) =>
        UI_CharacterInfo_Popup.Show(info, friendRequestState, partyKey, isUnique);

    public void OnClick_ChatBlock(ChatCharacterInfo info)
    {
        if (IsOnPlayerServer(info.charNo, TextEnum.ChatManager_13000078))
            UI_BMessageBox.ShowChatBlock().OnOK = () => PacketFlow_Chat.Send_CS_ChatBlockRequest(
                info.userNo, new() { charNo = info.charNo, charNick = info.charNick, characterIndex = info.charIndex });
    }

    public void Recv_SC_ChatBlockRequest(ChatBlock chatBlock)
    {
        // With banSec at 0, AddBlock dates the block at the present moment.
        AddBlock(chatBlock with { banSec = 0 });
        ShowBlockMessage(chatBlock.charNick, TextEnum.CHAT_MASSAGE_03);
    }

    public void OnClick_ChatBlockList() => UI_BMessageBox_NoChatList.Show();

    /// <summary>The newest first.</summary>
    public void SortChatBlockVec() => m_ChatBlockVec.Sort(static (first, second) => second.banDate.CompareTo(first.banDate));

    /// <param name="index">The entry's running number.</param>
    public void CancelBan(ulong index)
    {
        // Find gives a default entry when nothing matches; its index is 0, so the test below ends
        // the call quietly.
        var block = m_ChatBlockVec.Find(block => block.index == index);
        if (block.index != 0 && IsOnPlayerServer(block.charNo, TextEnum.ChatManager_13000078))
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), $"{block.charNick}\n{TextEnum.ChatManager_7010041.Text()}").OnOK =
                () => PacketFlow_Chat.Send_CS_ChatBlockCancel(block.charNo);
    }

    public void Recv_SC_ChatBlockCancel(long targetCharNo)
    {
        var at = m_ChatBlockVec.FindIndex(block => block.charNo == targetCharNo);
        if (at < 0)
            return;

        // Read before the removal, since the message still needs it.
        var name = m_ChatBlockVec[at].charNick;
        m_ChatBlockVec.RemoveAt(at);
        ShowBlockMessage(name, TextEnum.CHAT_MASSAGE_08);
    }

    public void Recv_SC_ChatBlockList(ChatBlock[]? chatBlockVec)
    {
        // The server's list replaces the old one whole; a null array spans nothing and so leaves
        // it empty.
        m_ChatBlockVec.Clear();
        foreach (var block in chatBlockVec.AsSpan())
            AddBlock(block);
    }

    public void OnClick_ChatReport(ChatCharacterInfo info)
    {
        if (!IsOnPlayerServer(info.charNo, TextEnum.ChatManager_13000079))
            return;

        UI_BMessageBox.ShowChatReport().OnReport = reason =>
        {
            // ChatReportType.MAX is the exclusive end; a reason outside the range sends nothing
            // and shows no confirmation.
            if (reason is < 0 or >= (int)ChatReportType.MAX)
                return;

            PacketFlow_Chat.Send_CS_ChatReportRequest(info.userNo, info.charNo, (ChatReportType)reason);
            UI_BMessageBox.Show(TextEnum.ChatManager_7010051);
        };
    }

    private static bool IsOnPlayerServer(long charNo, TextEnum otherwise)
    {
        var isSame = DomainManager.instance.IsUserSameServerAsPlayer(charNo);
        if (!isSame)
            UI_BMessageBox.Show(otherwise);
        return isSame;
    }

    /// <summary>Tells of a change to the block list, and has the screens that show it follow.</summary>
    private static void ShowBlockMessage(string charNick, TextEnum textId)
    {
        ShowNotice($"{charNick}\n{textId.Text()}");
        UI_BMessageBox_NoChatList.RefershUI();
        UI_CharacterInfo_Popup.RefreshUI();
    }

    /// <summary>
    /// The age in seconds becomes a local date: banSec 90 at 12:00:00 gives 11:58:30. The entry
    /// goes to the end, so order by date needs SortChatBlockVec.
    /// </summary>
    private void AddBlock(ChatBlock block) =>
        m_ChatBlockVec.Add(block with { banDate = DeviceClock.Now.AddSeconds(-block.banSec), index = ++lastChatBlockIndex });
}
