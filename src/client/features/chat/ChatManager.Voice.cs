/*
 * Records, sends, fetches and plays voice messages, with m_VoiceState allowing one activity at a
 * time. A recording goes from StartVoiceRecoding through WaitingReady and Recoding to SendVoice,
 * and UpdateVoice moves it along frame by frame. Playing starts with a request to the server; its
 * reply leads to Playing, and the end of the sound back to None. m_VoiceNoRequested names the one
 * reply that is still wanted. UpdateAutoVoice takes the next message from the queue only when
 * nothing is recorded, played or requested.
 */
using Engine;

// Voice messages: one is recorded or played at a time.
public sealed partial class ChatManager
{
    /// <summary>In seconds.</summary>
    public const int VOICE_LIMIT_TIME = 15;

    private const float m_VoiceSpanTimeMin = 2;

    private readonly Queue<long> m_AutoVoiceQueue = [];
    private float m_VoiceRecodingDelta;

    /// <summary>The message that plays, and the one whose sound is on its way; 0 for none.</summary>
    private long m_VoiceNo, m_VoiceNoRequested;

    public enum ChatVoiceState
    {
        None = 0,

        /// <summary>The microphone is on but has given nothing yet.</summary>
        WaitingReady = 1,
        Recoding = 2,
        Playing = 3,
    }

    public ChatVoiceState m_VoiceState { get; private set; }

    private static VoiceChat Voice => VoiceChat.instance;

    public void StartVoiceRecoding()
    {
        // The permission comes last because asking for it can bring up the system's question,
        // which a player who cannot use the tab should not get.
        if (!IsEnable() || !CanUseCurrentTab(showPopup: true) || !CheckPermission())
            return;

        // A message that plays has to stop first: it holds m_VoiceState at Playing, and the
        // recording below starts only from None.
        ResetAutoVoice();
        if (m_VoiceState == ChatVoiceState.None && !Voice.IsStarted && !CheckChatErrorCode(Voice.Start()))
            m_VoiceState = ChatVoiceState.WaitingReady;
    }

    /// <param name="isIn">The button was let go with the pointer on it; otherwise the recording is dropped.</param>
    public void SendVoice(bool isIn)
    {
        if (!IsEnable() || m_VoiceState is not (ChatVoiceState.WaitingReady or ChatVoiceState.Recoding))
            return;

        // Sending has to come before StopRecoding, which sets the state to None, as SendVoiceData
        // works only in Recoding. Letting go while the microphone is still in WaitingReady
        // therefore sends nothing.
        if (isIn)
            SendVoiceData();
        StopRecoding();
    }

    /// <summary>Plays a message in place of any other, or stops it.</summary>
    public void ToggleVoicePlaying(long voiceNo)
    {
        if (!IsEnable())
            return;

        // Read before ResetAutoVoice, which sets m_VoiceNo to 0. With message 7 playing, a tap on
        // 7 only stops it, while a tap on 9 stops 7 and requests 9.
        var playing = m_VoiceNo;
        ResetAutoVoice();
        if (voiceNo != playing)
            Send_CS_ChatVoiceDataRequest(voiceNo);
    }

    public void Recv_SC_ChatVoiceDataRequest(long voiceNo, byte[] voiceData, uint rawDataLength)
    {
        // A new recording or a tap on another message changes the wanted number, so a reply that
        // comes too late for either ends here.
        if (!IsEnable() || voiceNo != m_VoiceNoRequested)
            return;

        m_VoiceNoRequested = 0;
        StopVoicePlaying();
        StartVoicePlaying(voiceNo, voiceData, rawDataLength);
    }

    private static bool IsAvailableAutoVoice(ChatClass line) => IsAvailableAutoVoiceTab(line.tabType) || IsAvailableAutoVoiceFriend(line);

    private static bool IsAvailableAutoVoiceTab(ChatTabType tab) => tab switch
    {
        ChatTabType.NORMAL => Configuration.AutoVoiceNormal,
        ChatTabType.GUILD => Configuration.AutoVoiceGuild,
        ChatTabType.PARTY => Configuration.AutoVoiceParty,
        ChatTabType.SQUAD => Configuration.AutoVoiceSquad,
        _ => false,
    };

    private static bool IsAvailableAutoVoiceFriend(ChatClass line) =>
        Configuration.AutoVoiceFriend && FriendManager.instance.GetFriendInfoByCharacterNumber(line.chat.sender.charNo) is not null;

    /// <summary>The first refusal is silent, as the system is asking the player just then.</summary>
    private bool CheckPermission()
    {
        // A missing microphone passes too; only one that reports itself as not permitted stops the
        // recording here.
        if (Microphone.Current is not { IsPermitted: false })
            return true;

        StartRoutine(PlatformZelqo.instance.CO_Permissions());
        if (Configuration.VoiceChatPermissionShowed)
            CheckChatErrorCode(E_CHAT_ERROR_CODE.NO_MIC_PERMISSION);
        Configuration.VoiceChatPermissionShowed = true;
        return false;
    }

    /// <summary>True for an error, which the player is told.</summary>
    private bool CheckChatErrorCode(E_CHAT_ERROR_CODE errorCode)
    {
        if (errorCode == E_CHAT_ERROR_CODE.NONE)
            return false;

        // The texts follow each other in the order of the error codes: NO_MIC_PERMISSION gets
        // ChatManager_100711 itself, and the code after it gets the next text. A new code needs
        // its text at the same distance.
        Recv_SC_ChatMessage_System_Voice((TextEnum.ChatManager_100711 + (errorCode - E_CHAT_ERROR_CODE.NO_MIC_PERMISSION)).Text());
        return true;
    }

    private void UpdateVoice()
    {
        if (m_VoiceState == ChatVoiceState.WaitingReady && Voice.CanRecording())
        {
            (m_VoiceState, m_VoiceRecodingDelta) = (ChatVoiceState.Recoding, 0);
            m_uiVoice.SetActiveObject(true);
        }
        // Past 15 seconds the recording goes out as if the button had been let go on it. SendVoice
        // leaves the state at None, so this happens once per recording.
        if (m_VoiceState == ChatVoiceState.Recoding && (m_VoiceRecodingDelta += Clock.UnscaledDelta) > VOICE_LIMIT_TIME)
            SendVoice(true);
        if (m_VoiceState == ChatVoiceState.Playing && !Voice.IsPlaying())
            StopVoicePlaying();
    }

    private void SendVoiceData()
    {
        if (m_VoiceState != ChatVoiceState.Recoding)
            return;

        var result = Voice.StopAndCompress(out var voice, out var rawLength);
        // The length is judged only if compressing succeeded, so an earlier error is the one
        // reported. A recording of 1.9 seconds is refused, one of 2.0 is not.
        if (result == E_CHAT_ERROR_CODE.NONE && m_VoiceRecodingDelta < m_VoiceSpanTimeMin)
            result = E_CHAT_ERROR_CODE.SHORT_RECODING_DATA;
        if (CheckChatErrorCode(result))
            return;

        // The cast cuts off the fraction: 4.8 seconds are sent as 4.
        var seconds = (uint)m_VoiceRecodingDelta;
        // A whisper goes out by the partner's user number and name. While the partners are only
        // listed there is no such partner, and nothing is sent.
        if (GetCurrentTabType() != ChatTabType.WHISPER)
            PacketFlow_Chat.Send_CS_ChatVoiceRequest(GetCurrentRequestType(), voice, seconds, rawLength);
        else if (m_Whisper?.charInfo is { } partner)
            PacketFlow_Chat.Send_CS_ChatVoiceWhisperRequest(partner.userNo, partner.charNick, voice, seconds, rawLength);
    }

    private void StopRecoding()
    {
        Voice.StopRecoding();
        m_uiVoice.ShowIf(false);
        (m_VoiceNo, m_VoiceState) = (0, ChatVoiceState.None);
    }

    /// <summary>
    /// The assignment runs before the call that it is an argument of, so the number is in place
    /// before the request goes out.
    /// </summary>
    private void Send_CS_ChatVoiceDataRequest(long voiceNo) => PacketFlow_Chat.Send_CS_ChatVoiceDataRequest(m_VoiceNoRequested = voiceNo);

    private void StartVoicePlaying(long voiceNo, byte[] voiceData, uint rawDataLength)
    {
        // StopVoicePlaying has run just before, so any other state here means a recording, and the
        // sound that arrived gives way to it.
        if (m_VoiceState != ChatVoiceState.None)
            return;

        Voice.Play(VoiceChat.Decompress(voiceData, rawDataLength));
        (m_VoiceNo, m_VoiceState) = (voiceNo, ChatVoiceState.Playing);
        // ShowPlaying finds its line by m_VoiceNo, so it has to follow the assignment here, and
        // for the same reason precede the reset in StopVoicePlaying.
        ShowPlaying(true);
    }

    private void StopVoicePlaying()
    {
        if (m_VoiceState != ChatVoiceState.Playing)
            return;

        Voice.Stop();
        ShowPlaying(false);
        (m_VoiceNo, m_VoiceState) = (0, ChatVoiceState.None);
    }

    private void ShowPlaying(bool isPlaying)
    {
        if (FindChatByVoiceNo(m_VoiceNo) is not { } line)
            return;

        line.IsPlaying = isPlaying;
        UpdateRectByChat(line);
    }

    private void UpdateRectByChat(ChatClass line)
    {
        line.cache.ForceUpdate = line.cacheSimple.ForceUpdate = true;
        if (!IsEnable())
            return;

        m_uiChat.m_ScrollView.UpdateRect();
        m_uiChatSimple.m_ScrollView.UpdateRect();
    }

    /// <summary>
    /// Forgets the awaited reply and the queue along with the sound. If only the sound were
    /// stopped, UpdateAutoVoice would go on to the next queued message.
    /// </summary>
    private void ResetAutoVoice()
    {
        m_VoiceNoRequested = 0;
        m_AutoVoiceQueue.Clear();
        StopVoicePlaying();
    }

    private void UpdateAutoVoice()
    {
        if (m_VoiceState == ChatVoiceState.None && m_VoiceNoRequested == 0 && m_AutoVoiceQueue.TryDequeue(out var voiceNo))
            Send_CS_ChatVoiceDataRequest(voiceNo);
    }
}
