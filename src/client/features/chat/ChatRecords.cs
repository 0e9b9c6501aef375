/// <summary>A line of the chat as it travels.</summary>
public partial struct Chat : ISerializer<Chat>
{
    public ChatSender sender;
    public ChatReceiver receiver;
    public ChatMessage message;
}

public partial struct ChatSender : ISerializer<ChatSender>
{
    public long userNo;
    public long charNo;
    public string charNick;
    public E_REALM realm;
    public uint arenaColosseumLeagueIndex;
    public uint arenaPvpLeagueIndex;
    public int gameServerIndex;

    /// <summary>The host of the field that he is in.</summary>
    public long fieldSn;
    public uint mapIndex;
    public string guildName;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}

public struct ChatReceiver : ISerializer<ChatReceiver>
{
    public ChatReceiverType type;

    /// <summary>The host of a field, a realm, a game server or an account, as the type says.</summary>
    public ulong id;

    /// <summary>The process of a field's host.</summary>
    public short subId;

    /// <summary>The character who is whispered to.</summary>
    public string name;

    public void SetWhisperReceiver(long receiverUserNo, string receiverCharNick) =>
        (type, id, name) = (ChatReceiverType.WHISPER, (ulong)receiverUserNo, receiverCharNick);

    public readonly (long HostSn, short ProcessId) GetFieldReceiver() => ((long)id, subId);

    public readonly E_REALM GetRealmReceiver() => (E_REALM)id;

    public readonly int GetServerReceiver() => (int)id;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref type);
        se.Serialize(ref id);
        if (type == ChatReceiverType.FIELD)
            se.Serialize(ref subId);
        if (type == ChatReceiverType.WHISPER)
            se.Serialize(ref name);
    }
}

public struct ChatMessage : ISerializer<ChatMessage>
{
    public ChatMessageType type;
    public ChatMessageContentType contentType;
    public string content;

    /// <summary>A text of the tables, into which the arguments go.</summary>
    public int textIndex;
    public ChatLinkObject[] arguments;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref type);
        PackHelper.Serialize(se, ref contentType);
        if (contentType == ChatMessageContentType.STRING)
            se.Serialize(ref content);
        if (contentType == ChatMessageContentType.TBL_TEXT)
            se.Serialize(ref textIndex);
        if (contentType is ChatMessageContentType.TBL_TEXT or ChatMessageContentType.VOICE)
            se.SerializeVector(ref arguments);
    }
}

/// <summary>What a text speaks of. Its name says which one of the values it has.</summary>
public struct ChatLinkObject : ISerializer<ChatLinkObject>
{
    public string name;
    public int intValue;
    public string stringValue;
    public CharacterInfoSummary characterInfoSummary;
    public InvenItem invenItem;
    public Reward reward;
    public VoiceInfo voiceInfo;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref name);
        switch (name)
        {
            case "integer":
                se.Serialize(ref intValue);
                break;
            case "string":
                se.Serialize(ref stringValue);
                break;
            case nameof(CharacterInfoSummary):
                characterInfoSummary.Serialize(se);
                break;
            case nameof(InvenItem):
                invenItem.Serialize(se);
                break;
            case nameof(Reward):
                reward.Serialize(se);
                break;
            case nameof(VoiceInfo):
                voiceInfo.Serialize(se);
                break;
        }
    }
}

/// <summary>A character whose lines the player does not want to read.</summary>
public struct ChatBlock : ISerializer<ChatBlock>
{
    public long charNo;
    public string charNick;
    public uint characterIndex;

    /// <summary>Seconds since the block began.</summary>
    public int banSec;

    // The client's own: these two do not travel.
    public DateTime banDate;
    public ulong index;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref characterIndex);
        se.Serialize(ref banSec);
    }
}
