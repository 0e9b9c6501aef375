/*
 * Decides whether a line may go to the server and keeps the ban, rate-limit and room state behind
 * that decision. A typed line enters through SendMessage, which passes it to SendWhisper or
 * SendToChannel; both ask FindRefusal first, show a refusal where the line was typed, and
 * otherwise go on to the packet methods. Ban times and room numbers come in through the Recv
 * methods. A room number is only parked in m_RoomNoReserve, and UpdateRoomNo, which EachFrame
 * calls, applies it.
 */
using Engine;

// What stands between a typed line and the server: bans, the rate limit, and the open room.
public sealed partial class ChatManager
{
    public const int m_RoomNoMin = 1, m_RoomNoMax = 100, m_RoomNoMaxDigitNumber = 3;

    /// <summary>
    /// Negative until the first line is sent, so that line passes CanSendMessage whatever the clock
    /// says.
    /// </summary>
    private double m_LastSendMessageTime = -1;
    private float m_chatProhibitionDuration = 3;
    private DateTime m_ChatBanDate, m_ChatBanDateOp;
    private string m_ChatBanMessage = "", m_ChatBanMessageOp = "";

    /// <summary>The room that the server named; the next frame enters it.</summary>
    private int m_RoomNoReserve = -1;

    /// <summary>The player's room of the open chat; -1 before the first.</summary>
    public int m_RoomNo { get; private set; } = -1;

    /// <summary>Sends a line that the player typed in a tab. A refusal shows in that tab.</summary>
    /// <returns>False for a refusal, or while the connection is lost: he can send the line later.</returns>
    public bool SendMessage(ChatTabType tabType, string msg)
    {
        if (DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_TryReconnect)
            return false;
        // With the chat off the line is dropped, yet it counts as dealt with: false is kept for
        // lines that the player may send again.
        if (!IsEnable())
            return true;
        if (tabType == ChatTabType.WHISPER)
            return SendWhisper(msg);

        var channel = UtilCode.ConvertChatType_TabToRequest(tabType);
        // A tab without a channel of its own counts as dealt with, and the line goes nowhere.
        return channel == ChatRequestType.NONE || SendToChannel(channel, msg);
    }

    /// <param name="useCanSendMessage">Whether the rate limit applies.</param>
    public void Send_CS_ChatRequest(ChatRequestType requestType, string message, bool useCanSendMessage)
    {
        if (FindRefusal(useCanSendMessage) is { } refusal)
            Recv_SC_ChatMessage_System(refusal);
        else
            PacketFlow_Chat.Send_CS_ChatRequest(requestType, message, ChatRequestTypeEx.NONE);
    }

    public void Send_CS_ChatWhisperRequest(string message)
    {
        if (m_Whisper?.charInfo is not { } partner)
            return;

        if (IsChatBlock(partner.charNo))
            UI_BMessageBox.Show(TextEnum.ChatManager_7010062);
        else
            PacketFlow_Chat.Send_CS_ChatWhisperRequest(partner.userNo, partner.charNick, message);
    }

    /// <summary>The rate limit. A yes starts the next wait.</summary>
    public bool CanSendMessage()
    {
        // With the default of 3 seconds, a line sent at 10.0 blocks one at 12.9 and lets one at
        // 13.0 through. A refused try leaves the time alone, so trying again does not lengthen the
        // wait.
        if (m_LastSendMessageTime >= 0 && Clock.RealTime < m_LastSendMessageTime + m_chatProhibitionDuration)
            return false;

        m_LastSendMessageTime = Clock.RealTime;
        return true;
    }

    public bool IsChatBan() => DeviceClock.Now < m_ChatBanDate;

    public bool IsChatBanOp() => DeviceClock.Now < m_ChatBanDateOp;

    public void Recv_SC_ChatReportInfo(uint banSec, uint banSecOp)
    {
        SetBanSecInfo(out m_ChatBanDate, out m_ChatBanMessage, TextEnum.ChatManager_7010052, banSec);
        SetBanSecInfo(out m_ChatBanDateOp, out m_ChatBanMessageOp, TextEnum.ChatManager_7010053, banSecOp);
    }

    public void ShowPopup_ChangeRoomNo() => UI_BMessageBox_ChannelChange.Show();

    public void ChangeRoomNo(int requestRoomNo)
    {
        if (IsEnable() && requestRoomNo is >= m_RoomNoMin and <= m_RoomNoMax && requestRoomNo != m_RoomNo)
            PacketFlow_Chat.Send_CS_ChatOpenRoomAssignRequest(requestRoomNo);
    }

    public void Recv_SC_ChatOpenRoomInfo(int roomNo) => SetRoomNo(roomNo);

    public void Recv_SC_ChatOpenRoomAssignRequest(int roomNo) => SetRoomNo(roomNo);

    private static void SetBanSecInfo(out DateTime chatBanDate, out string chatBanMessage, TextEnum messageEnum, uint banSec)
    {
        // Zero seconds give an end that is already reached, because the ban checks use a strict
        // less-than. For 90 seconds from 12:00:00 the end is 12:01:30, and the message is given
        // hour 12 and minute 1.
        var end = DeviceClock.Now.AddSeconds(banSec);
        (chatBanDate, chatBanMessage) = (end, banSec == 0 ? "" : messageEnum.Text(end.Year, end.Month, end.Day, end.Hour, end.Minute));
    }

    private void InitChatProhibitionDuration() =>
        m_chatProhibitionDuration = Config.FindFloatValue(ClientConfigData.Keys.ChatProhibitionDuration, m_chatProhibitionDuration);

    /// <summary>
    /// Bans are tested before the rate limit, so a banned player's try does not start a new wait.
    /// With checkRate this is not a mere question: a second call for the same line would meet the
    /// wait that the first one started.
    /// </summary>
    private string? FindRefusal(bool checkRate) =>
        IsChatBanOp() ? m_ChatBanMessageOp
        : IsChatBan() ? m_ChatBanMessage
        : checkRate && !CanSendMessage() ? TextEnum.ChatManager_12000044.Text()
        : null;

    private bool SendWhisper(string message)
    {
        // While the partners are listed there is nobody to whisper to, and the line is dropped.
        if (m_Whisper is not { } whisper)
            return true;

        var refusal = FindRefusal(checkRate: true);
        if (refusal is not null)
            Recv_SC_ChatMessage_System(refusal, ChatReceiverType.WHISPER, whisper.charInfo.charNick);
        else
            Send_CS_ChatWhisperRequest(message);
        return refusal is null;
    }

    private bool SendToChannel(ChatRequestType channel, string message)
    {
        // The rate limit is spent here, which is why the call below switches it off; applied
        // twice, it would refuse the very line it had just let through.
        var refusal = FindRefusal(checkRate: true);
        if (refusal is not null)
            Recv_SC_ChatMessage_System(refusal, channel);
        else
            Send_CS_ChatRequest(channel, message, useCanSendMessage: false);
        return refusal is null;
    }

    /// <summary>
    /// Naming the present room cancels a change that still waits: in room 5 with 7 reserved, a 5
    /// sets the reserve back to -1.
    /// </summary>
    private void SetRoomNo(int roomNo) => m_RoomNoReserve = roomNo == m_RoomNo ? -1 : roomNo;

    private void UpdateRoomNo()
    {
        if (m_RoomNoReserve < 0)
            return;

        (m_RoomNo, m_RoomNoReserve) = (m_RoomNoReserve, -1);
        // The old room's lines go even while another tab is shown; only the window's refresh
        // depends on the open tab.
        LinesOf(ChatTabType.OPEN).Clear();
        if (m_TabType != ChatTabType.OPEN)
            return;

        m_uiChat.SetRoomNo(m_RoomNo);
        ShowNewestInWindow();
    }
}
