using System.Numerics;
using Engine;

/// <summary>A line of the chat as the client keeps it.</summary>
public class ChatClass(Chat chat, ChatTabType tabType)
{
    /// <summary>Numbers the lines and the whisper conversations.</summary>
    public static ulong lastIndex;

    public Chat chat = chat;
    public readonly ChatTabType tabType = tabType;
    public readonly DateTime time = DeviceClock.Now;
    public readonly ulong index = ++lastIndex;

    /// <summary>Its layout in the chat window, and in the small chat of the play screen.</summary>
    public readonly ChatCache cache = new(), cacheSimple = new();

    /// <summary>What it says; empty until the manager has processed it, and for a voice line.</summary>
    public TextChatString textChat = new("");
    public VoiceInfo voiceInfo;

    public List<ChatLink> links => textChat.links;

    public bool IsVoice { get; set; }
    public bool IsPlaying { get; set; }

    /// <summary>It only separates the lines of two days.</summary>
    public bool IsDate { get; private set; }
    public bool IsPlayerHelp { get; set; }
    public bool IsShowPlayerHelpBtn { get; set; }
    public bool IsDomainGroupMatchChat { get; set; }

    /// <summary>It announces a unique reward.</summary>
    public bool IsUnique { get; private set; }
    public bool IsPartyRequest => this is PartyRequestChatClass;
    public bool IsPartyInvite => this is PartyNotifyChatClass;

    /// <summary>The game time at which a party's line is taken away.</summary>
    public float ExpireTime { get; private set; }

    public float RemainTime
    {
        get => ExpireTime - Clock.Time;
        set => ExpireTime = Clock.Time + value;
    }

    public long PartyKey { get; set; }
    public ChatPartyCharacterInfo? PartyCharacterInfo { get; set; }

    /// <summary>Null when the receiver belongs to no tab.</summary>
    public static ChatClass? Create(Chat chat, bool isUnique) => TabOf(chat) is { } tab ? new(chat, tab) { IsUnique = isUnique } : null;

    /// <summary>The separator that goes before a line.</summary>
    public static ChatClass CreateDate(ChatClass oldChat)
    {
        var date = new ChatClass(oldChat.chat, oldChat.tabType) { IsDate = true };
        (date.chat.sender.charNick, date.chat.message.content, date.chat.message.type) = ("", "", ChatMessageType.SYSTEM);
        return date;
    }

    /// <summary>Whether he is the sender. The name counts only without a user number.</summary>
    public bool CheckSenderNick(string nickname, long userNumber) => userNumber != 0 ? userNumber == chat.sender.userNo : chat.sender.charNick == nickname;

    public bool CheckSenderNick(CharacterObjectData? characterData) => characterData is not null && CheckSenderNick(characterData.CharacterNick, characterData.UserNumber);

    /// <summary>Whether the account's character in the selected realm is the sender.</summary>
    public bool IsFromSelectedRealm() => UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm && CheckSenderNick(realm.NickName, realm.UserNumber);

    protected static ChatTabType? TabOf(in Chat chat) => UtilCode.GetTabType(chat.receiver.type) is not ChatTabType.MAX and var tab ? tab : null;
}

public sealed class ChatMonsterClass(Chat chat, ChatTabType tabType, uint fieldMobID) : ChatClass(chat, tabType)
{
    public readonly uint fieldMobID = fieldMobID;

    public static ChatMonsterClass? Create(Chat chat, uint fieldMobID) => TabOf(chat) is { } tab ? new(chat, tab, fieldMobID) : null;
}

public sealed class ChatNpcClass(Chat chat, ChatTabType tabType, uint fieldNpcID) : ChatClass(chat, tabType)
{
    public readonly uint fieldNpcID = fieldNpcID;

    /// <summary>One that walks about is kept among the monsters.</summary>
    public bool IsRoamingNPC { get; init; }

    public static ChatNpcClass? Create(Chat chat, uint fieldMobID, bool isRoamingNPC) =>
        TabOf(chat) is { } tab ? new(chat, tab, fieldMobID) { IsRoamingNPC = isRoamingNPC } : null;
}

/// <summary>Somebody asks to join the player's party.</summary>
public sealed class PartyRequestChatClass(Chat chat) : ChatClass(chat, ChatTabType.WHISPER)
{
    public static PartyRequestChatClass Create(Chat chat) => new(chat);
}

/// <summary>A party looks for members.</summary>
public sealed class PartyNotifyChatClass(Chat chat) : ChatClass(chat, ChatTabType.INVITEPARTY)
{
    public static PartyNotifyChatClass Create(Chat chat) => new(chat);
}

/// <summary>Offers to greet a member of the guild.</summary>
public sealed class GuildGreetingChatClass(Chat chat) : ChatClass(chat, ChatTabType.GUILD)
{
    public bool GreetingSended { get; set; }
    public bool UseIndicator { get; set; } = true;

    public static GuildGreetingChatClass Create(Chat chat) => new(chat);
}

/// <summary>How a line lies in one list. It is measured once, however often it is shown.</summary>
public sealed class ChatCache
{
    public bool isCached;
    public string tag = "", time = "", voiceChatTime = "", playerHelptext = "";
    public Sprite? colosseum;
    public TextChatContents? userName, contents;
    public Color tagColor, userNameColor, contentsColor;
    public float height, contentsHeight;
    public float timePosX, userNamePosX, colosseumPosX, voicePosX, followPlayerPosX;

    /// <summary>Its outer edge, top, height and width.</summary>
    public Vector4 bgRect;

    /// <summary>A row that shows the line must show it anew.</summary>
    public bool ForceUpdate;

    /// <summary>How often a row has shown it anew. A row that did so before another one is out of date.</summary>
    public int Shows;

    /// <summary>A row has shown it.</summary>
    public bool Updated;
}

/// <summary>The whispers exchanged with one character.</summary>
public sealed class WhisperClass(ChatCharacterInfo info)
{
    public ChatCharacterInfo charInfo = info;
    public readonly List<ChatClass> chats = [];
    public readonly ulong index = ++ChatClass.lastIndex;
    public DateTime m_time = DeviceClock.Now;

    /// <summary>It has lines that the player has not opened.</summary>
    public bool newTab;

    /// <summary>When they differ, its entry in the list shows an old line.</summary>
    public int chatCountReceived, chatCountShowed;

    // The layout of its entry.
    public bool isCached;
    public string timeString = "";
    public Sprite? spriteJob, spriteColosseum;
    public TextChatContents contents = new("");
    public float height = -1;

    /// <summary>When something was said last.</summary>
    public DateTime time => chats.Count > 0 ? m_time = chats[^1].time : m_time;

    public static WhisperClass Create(ChatCharacterInfo info) => new(info);
}
