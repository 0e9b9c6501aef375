/// <summary>A line for a channel.</summary>
public sealed partial class CS_ChatRequest() : Packet(CSID.CS_ChatRequest)
{
    public ChatRequestType type;
    public ChatRequestTypeEx typeEx;
    public string message = "";
}

/// <summary>The line itself comes as <see cref="SC_ChatMessage"/>, to its sender too.</summary>
public sealed partial class SC_ChatRequest() : Packet(CSID.SC_ChatRequest)
{
    /// <summary>
    /// Tells the reply's handler which channel a refusal belongs to, since the system line is shown
    /// for this type.
    /// </summary>
    public ChatRequestType type;
    public ChatRequestTypeEx typeEx;
    public string message = "";
    /// <summary>
    /// SUCCESSED needs no action from the reply's handler; FAILED_DIFFERENT_DOMAIN_ID opens a
    /// message box, and other values become a system line.
    /// </summary>
    public E_RESULT result;
}

public sealed partial class CS_ChatWhisperRequest() : Packet(CSID.CS_ChatWhisperRequest)
{
    public long receiverUserNo;
    public string receiverCharNick = "";
    public string message = "";
}

public sealed partial class SC_ChatWhisperRequest() : Packet(CSID.SC_ChatWhisperRequest)
{
    public long receiverUserNo;
    public string receiverCharNick = "";
    public string message = "";
    public E_RESULT result;
}

public sealed partial class SC_ChatMessage() : Packet(CSID.SC_ChatMessage)
{
    /// <summary>
    /// How much of it travels depends on its own type fields: a FIELD receiver adds subId, a
    /// WHISPER receiver adds name.
    /// </summary>
    public Chat chat;
}

/// <summary>Asks whether a character is online and can be whispered to.</summary>
public sealed partial class CS_ChatCharacterSearch() : Packet(CSID.CS_ChatCharacterSearch)
{
    public string searchCharNick = "";
}

/// <summary>
/// Writes its own body because the last part is conditional: the summary follows on success and is
/// absent from a refusal. Sender and reader must agree on this order and condition.
/// </summary>
public sealed class SC_ChatCharacterSearch() : Packet(CSID.SC_ChatCharacterSearch)
{
    /// <summary>
    /// Needed on refusal too, because the handler ends the search by this name before it looks at
    /// the result.
    /// </summary>
    public string searchCharNick = "";
    public E_RESULT result;
    public CharacterInfoSummary characterInfoSummary;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref searchCharNick);
        PackHelper.Serialize(se, ref result);
        // The result has to be serialized before this test: when reading, the test uses the value
        // that has just arrived. With the order turned round, it would judge by an old value and
        // the reader could lose its place.
        if (result == E_RESULT.SUCCESSED)
            characterInfoSummary.Serialize(se);
    }
}

public sealed partial class SC_ChatOpenRoomInfo() : Packet(CSID.SC_ChatOpenRoomInfo)
{
    public int openRoomNo;
}

public sealed partial class CS_ChatOpenRoomAssignRequest() : Packet(CSID.CS_ChatOpenRoomAssignRequest)
{
    public int openRoomNo;
}

public sealed partial class SC_ChatOpenRoomAssignRequest() : Packet(CSID.SC_ChatOpenRoomAssignRequest)
{
    public E_RESULT result;
    public int openRoomNo;
}

/// <summary>Asks who is behind a name in the chat.</summary>
public sealed partial class CS_ChatLinkCharacter() : Packet(CSID.CS_ChatLinkCharacter)
{
    public E_REALM realm;
    public long userNo;
    public long charNo;
}

public sealed partial class SC_ChatLinkCharacter() : Packet(CSID.SC_ChatLinkCharacter)
{
    public E_RESULT result;
    public long partyKey;
    public CharacterInfoSummary characterInfoSummary;
    public FriendRequestState friendRequestState;
}

/// <summary>A recording as <c>VoiceChat</c> packs it. Its length <c>voiceMs</c> is in whole seconds.</summary>
public sealed partial class CS_ChatVoiceRequest() : Packet(CSID.CS_ChatVoiceRequest)
{
    public ChatRequestType type;
    /// <summary>
    /// A gzip stream from VoiceChat.StopAndCompress, which returns an error code above 130048
    /// bytes.
    /// </summary>
    public byte[] voice = [];
    public uint voiceMs;
    /// <summary>
    /// Bytes before compression, two for each sample: one second at 4000 samples gives 8000.
    /// VoiceChat.Decompress sizes its buffer by such a length.
    /// </summary>
    public uint rawDataLength;
}

public sealed partial class SC_ChatVoiceRequest() : Packet(CSID.SC_ChatVoiceRequest)
{
    public ChatRequestType type;
    public E_RESULT result;
}

public sealed partial class CS_ChatVoiceWhisperRequest() : Packet(CSID.CS_ChatVoiceWhisperRequest)
{
    public long receiverUserNo;
    public string receiverCharNick = "";
    public byte[] voice = [];
    public uint voiceMs;
    public uint rawDataLength;
}

public sealed partial class SC_ChatVoiceWhisperRequest() : Packet(CSID.SC_ChatVoiceWhisperRequest)
{
    public long receiverUserNo;
    public string receiverCharNick = "";
    public E_RESULT result;
}

/// <summary>A voice line carries only a number; this fetches its sound.</summary>
public sealed partial class CS_ChatVoiceDataRequest() : Packet(CSID.CS_ChatVoiceDataRequest)
{
    public long voiceNo;
}

public sealed partial class SC_ChatVoiceDataRequest() : Packet(CSID.SC_ChatVoiceDataRequest)
{
    public E_RESULT result;
    /// <summary>
    /// Names the voice line that the sound belongs to, and on refusal the one that the system
    /// message is about.
    /// </summary>
    public long voiceNo;
    public byte[] voiceData = [];
    /// <summary>
    /// VoiceChat.Decompress allocates by it but stops at 160000, so a larger value gives no more
    /// than 20 seconds.
    /// </summary>
    public uint rawDataLength;
}

public sealed partial class CS_ChatBlockRequest() : Packet(CSID.CS_ChatBlockRequest)
{
    public long targetUserNo;
    public ChatBlock targetChatBlock;
}

public sealed partial class SC_ChatBlockRequest() : Packet(CSID.SC_ChatBlockRequest)
{
    public E_RESULT result;
    /// <summary>
    /// The handler gives this record to the manager on success, so the block is taken from the
    /// reply and not remembered from the request.
    /// </summary>
    public ChatBlock targetChatBlock;
}

public sealed partial class CS_ChatBlockCancel() : Packet(CSID.CS_ChatBlockCancel)
{
    /// <summary>
    /// A cancel goes by the character number alone, while the block request also names the user.
    /// </summary>
    public long targetCharNo;
}

public sealed partial class SC_ChatBlockCancel() : Packet(CSID.SC_ChatBlockCancel)
{
    public E_RESULT result;
    public long targetCharNo;
}

public sealed partial class SC_ChatBlockList() : Packet(CSID.SC_ChatBlockList)
{
    public ChatBlock[] chatBlockVec = [];
}

/// <summary>Has no reply.</summary>
public sealed partial class CS_ChatReportRequest() : Packet(CSID.CS_ChatReportRequest)
{
    public long targetUserNo;
    public long targetCharNo;
    public ChatReportType type;
}

/// <summary>The seconds left of the ban that reports brought, and of an operator's.</summary>
public sealed partial class SC_ChatReportInfo() : Packet(CSID.SC_ChatReportInfo)
{
    public uint ban_sec;
    public uint ban_sec_op;
}
