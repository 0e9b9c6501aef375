/*
 * Carries chat lines from a player to those who may hear them. Say and CallForHelp go through
 * Post, which gets the audience from HearersOf, and whispers go through Whisper, which gets it
 * from FindPartner. Both paths end in Send, which checks ban and rate, leaves out hearers who
 * block the sender, notes who heard whom and delivers. The message is made by a function that Send
 * calls last, so a refused line composes nothing. Room, blocks and call cooldowns belong to the
 * character, bans and rate to the account.
 */
namespace Server;

/// <summary>Who hears a character's party and guild channel. The features that keep these groups fill it; null for none.</summary>
internal sealed class ChatGroups
{
    public IEnumerable<Player>? Party { get; set; }
    public long PartyKey { get; set; }
    public IEnumerable<Player>? Guild { get; set; }
    public string GuildName { get; set; } = "";
}

/// <summary>What the chat keeps of a character. Times are in seconds since 1970.</summary>
internal sealed class ChatState : IDated
{
    /// <summary>
    /// ChangeRoom checks the range before it writes here. The open channel reaches those whose
    /// number is equal.
    /// </summary>
    public int Room { get; set; } = ChatManager.m_RoomNoMin;
    /// <summary>
    /// The first second at which the next call is allowed; 0 allows it at once. The two kinds of
    /// call wait separately.
    /// </summary>
    public int NextHelpCall { get; set; }
    public int NextSupportCall { get; set; }

    /// <summary>Oldest first.</summary>
    public List<BlockedCharacter> Blocks { get; } = [];

    /// <summary>
    /// Goes by character number, so blocking one character does not silence the others of its
    /// account.
    /// </summary>
    public bool IsBlocking(Character other) => Blocks.Exists(block => block.Character == other.Number);

    public void KeepTo(ServerClock clock) => (NextHelpCall, NextSupportCall) = (clock.Past(NextHelpCall), clock.Past(NextSupportCall));
}

/// <summary>
/// Since is when the block was made, from which its age is told to the client.
/// </summary>
internal sealed record BlockedCharacter(long Character, int Since);

/// <summary>Carries lines to those who may hear them. The sender is who the connection says, and what he typed is plain text.</summary>
internal sealed partial class Chats : Feature
{
    /// <summary>Looser than the client's limit for typed lines, as greetings and commands go past that.</summary>
    private const int LinesInBurst = 5;
    private static readonly TimeSpan Burst = TimeSpan.FromSeconds(10);

    /// <summary>By account: when its latest lines were let through.</summary>
    private readonly Dictionary<long, Queue<DateTime>> recentLines = [];

    /// <summary>By the numbers of their characters.</summary>
    private readonly HashSet<(long Hearer, long Speaker)> heard = [], whispered = [];

    protected override void Register()
    {
        On<CS_ChatRequest>((player, request) =>
        {
            // The cleaned text is what gets checked, sent and echoed, so the sender sees the line
            // as the others do.
            var text = PlayerText.Sanitize(request.message, PlayerText.LongestLine);
            var result = request.typeEx == ChatRequestTypeEx.NONE ? Say(player, request.type, text) : CallForHelp(player, request.type, request.typeEx, text);
            player.Send(new SC_ChatRequest { type = request.type, typeEx = request.typeEx, message = text, result = result });
        });
        On<CS_ChatWhisperRequest>((player, request) =>
        {
            var text = PlayerText.Sanitize(request.message, PlayerText.LongestLine);
            // The empty text is caught here because Whisper also serves voices and does not look
            // at the content.
            var result = text == "" ? E_RESULT.FAILED_INVALID_STRING : Whisper(player, request.receiverCharNick, _ => Words(ChatMessageType.NORMAL, text));
            player.Send(new SC_ChatWhisperRequest { receiverUserNo = request.receiverUserNo, receiverCharNick = request.receiverCharNick, message = text, result = result });
        });
        On<CS_ChatCharacterSearch>(Search);
        On<CS_ChatLinkCharacter>(Describe);
        On<CS_ChatOpenRoomAssignRequest>(ChangeRoom);
        WhenInGame(SendState);
        RegisterVoices();
        RegisterModeration();
        RegisterAnnouncements();
    }

    /// <summary>
    /// Leaves out connections that have not selected a character, as the users of this list read
    /// the character at once.
    /// </summary>
    private IEnumerable<Player> Online => World.Players.Where(player => player.Selected is not null);

    /// <summary>Whether the text holds a word that the chat masks.</summary>
    public bool HasForbiddenWord(string text) =>
        Tables.Rows<ForbiddenKeywordData>().Any(row => row is { FilterType: 2, Keyword: not "" } && text.Contains(row.Keyword, StringComparison.OrdinalIgnoreCase));

    /// <summary>Whether a line of the one has reached the other since the server has started.</summary>
    public bool HasHeard(Character hearer, Character speaker) => heard.Contains((hearer.Number, speaker.Number));

    private static ChatState StateOf(Player player) => player.Character.State<ChatState>();

    private static ChatMessage Words(ChatMessageType type, string text) => new() { type = type, content = text };

    private static void Deliver(IEnumerable<Player> hearers, Chat line)
    {
        // Framed once, and the same frame goes to each hearer, so the work does not grow with the
        // audience.
        var frame = Frame.Of(new SC_ChatMessage { chat = line });
        foreach (var hearer in hearers)
            hearer.Send(frame);
    }

    /// <summary>Also what is empty: the client would keep that of its last character.</summary>
    private void SendState(Player player)
    {
        SendBlocks(player);
        SendBans(player);
        player.Send(new SC_ChatOpenRoomInfo { openRoomNo = StateOf(player).Room });
    }

    private E_RESULT Say(Player player, ChatRequestType channel, string text) =>
        text == "" ? E_RESULT.FAILED_INVALID_STRING : Post(player, channel, _ => Words(ChatMessageType.NORMAL, text));

    /// <summary>
    /// For a support call the text is a scene number; for a follow call it is ignored. The cooldown
    /// is tested before Post and set after it, so a call that Post refuses costs no waiting time.
    /// </summary>
    private E_RESULT CallForHelp(Player player, ChatRequestType channel, ChatRequestTypeEx kind, string text)
    {
        var state = StateOf(player);
        var isSupport = kind == ChatRequestTypeEx.GENOCIDE_DUNGEON_SUPPORT;
        // A support call must name a scene of the right type. A follow call needs a living actor
        // in a place with field rules, and a kind other than these two makes no sense.
        var makesSense = isSupport
            ? Tables.Find<SceneData>(text.ToInt32())?.Type == SceneData.SceneType.GenocideDungeon
            : kind == ChatRequestTypeEx.FOLLOW_USER && player.Actor is { Host.Rules: FieldRules, IsDead: false };
        if (!makesSense || channel is not (ChatRequestType.FIELD or ChatRequestType.OPEN or ChatRequestType.GUILD))
            return E_RESULT.FAILED;
        // Returning before Post also leaves the player's line rate untouched.
        if (Clock.Epoch < (isSupport ? state.NextSupportCall : state.NextHelpCall))
            return isSupport ? E_RESULT.FAILED_CHAT_SUPPORT_RAID_COOL_TIME : E_RESULT.FAILED_CHAT_TOO_FAST;

        // The number is written anew from its parsed value, so nothing else that was typed reaches
        // the hearers.
        var line = isSupport ? Words(ChatMessageType.GENOCIDE_DUNGEON_SUPPORT, $"{text.ToInt32()}") : Words(ChatMessageType.FOLLOW_USER, "");
        // On the field channel a call goes to the whole realm; on the open and guild channels it
        // keeps the usual audience.
        var result = Post(player, channel, _ => line, reachesRealm: channel == ChatRequestType.FIELD);
        if (result != E_RESULT.SUCCESSED)
            return result;

        if (isSupport)
            World.Get<Matcher>().AwaitHelpers(player.Character);
        // With a cooldown of 60, a call at 1000 blocks that kind until 1060, when it is allowed
        // again. Without the config row the wait is 0.
        var next = Clock.Epoch + (Tables.Find<ClientConfigData>(ClientConfigData.Keys.ChatUserCallCooltime)?.IntValue ?? 0);
        (state.NextSupportCall, state.NextHelpCall) = isSupport ? (next, state.NextHelpCall) : (state.NextSupportCall, next);
        return result;
    }

    /// <param name="compose">Makes the message for its hearers, once it is sure to be sent.</param>
    /// <param name="reachesRealm">His allies hear it wherever they are.</param>
    private E_RESULT Post(Player player, ChatRequestType channel, Func<List<Player>, ChatMessage> compose, bool reachesRealm = false)
    {
        // Null means that he may not speak here. An empty audience is no refusal: Send adds the
        // sender and succeeds.
        if (HearersOf(player, channel) is not { } hearers)
            return WhyNotIn(channel);

        var (host, realm) = (World.Get<Hosts>().HostOf(player), player.Character.Realm);
        // A field channel has hearers only if there is a host, so host is not null in that case.
        // For the other channels it may be null and is not read.
        var receiver = new ChatReceiver { type = UtilCode.GetReceiverType(channel), id = channel == ChatRequestType.FIELD ? (ulong)host!.Serial : 0 };
        // Allies in the same field appear in both lists; Send removes the doubles.
        return Send(player, receiver, reachesRealm ? hearers.Concat(Online.Where(other => other.Character.Realm == realm)) : hearers, compose);
    }

    /// <summary>Null for a channel in which he may not speak.</summary>
    private IEnumerable<Player>? HearersOf(Player player, ChatRequestType channel) => channel switch
    {
        ChatRequestType.FIELD => World.Get<Hosts>().HostOf(player)?.Players.Select(actor => actor.Player),
        ChatRequestType.SQUAD when player.Actor is { Squad.Key: not 0 } own => own.Host.Players.Where(actor => actor.Squad == own.Squad).Select(actor => actor.Player),
        ChatRequestType.PARTY => GroupsOf(player.Character).Party,
        ChatRequestType.GUILD => GroupsOf(player.Character).Guild,
        ChatRequestType.OPEN when player.Character.Level >= Tables.Config(Keys.ChatSendOpenChannelLevelMin).IntValue =>
            Online.Where(other => StateOf(other).Room == StateOf(player).Room),
        _ => null,
    };

    /// <summary>
    /// The reason follows from the channel alone, which works because HearersOf has one kind of
    /// cause for null in each: no squad, no party, no guild or too low a level.
    /// </summary>
    private static E_RESULT WhyNotIn(ChatRequestType channel) => channel switch
    {
        ChatRequestType.SQUAD => E_RESULT.FAILED_CHAT_NOT_IN_SQUAD,
        ChatRequestType.PARTY => E_RESULT.FAILED_CHAT_NOT_IN_PARTY,
        ChatRequestType.GUILD => E_RESULT.FAILED_CHAT_NOT_IN_GUILD,
        ChatRequestType.OPEN => E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT,
        _ => E_RESULT.FAILED,
    };

    private E_RESULT Whisper(Player player, string name, Func<List<Player>, ChatMessage> compose)
    {
        if (FindPartner(player, name, out var result) is not { } partner)
            return result;

        var receiver = new ChatReceiver();
        receiver.SetWhisperReceiver(partner.Character.User.Number, partner.Character.Name);
        // Recipient first, writer second. Search reads the pair to let the recipient look up the
        // writer after he has left.
        whispered.Add((partner.Character.Number, player.Character.Number));
        return Send(player, receiver, [partner], compose);
    }

    /// <summary>
    /// Names match without regard to case. The result is set in each case, and a player is returned
    /// only together with SUCCESSED, so callers can pass the result on when they get null.
    /// </summary>
    private Player? FindPartner(Player player, string name, out E_RESULT result)
    {
        var partner = Online.FirstOrDefault(other => other.Character.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        result = partner is null ? E_RESULT.FAILED_CHAT_NOT_FOUND_ONLINE_CHARACTER_BY_NICKNAME
            : partner == player ? E_RESULT.FAILED_CHAT_CANT_WHISPER_TO_SELF
            : partner.Character.Realm != player.Character.Realm ? E_RESULT.FAILED_CHAT_CANT_SEND_TO_ANOTHER_REALM
            : E_RESULT.SUCCESSED;
        return result == E_RESULT.SUCCESSED ? partner : null;
    }

    /// <summary>The sender hears his line too, and does not learn who has blocked him.</summary>
    private E_RESULT Send(Player player, ChatReceiver receiver, IEnumerable<Player> addressed, Func<List<Player>, ChatMessage> compose)
    {
        // The ban comes first, so that a banned player's attempts do not use up the account's
        // rate.
        if (IsBanned(player))
            return E_RESULT.FAILED_CHAT_BANNED;
        if (!IsWithinRate(player))
            return E_RESULT.FAILED_CHAT_TOO_FAST;

        // The sender is often in the audience already, hence Distinct after Append. The list is
        // fixed here since it is used three times, and compose must see the same hearers as
        // Deliver.
        var hearers = addressed.Append(player).Distinct().Where(hearer => !StateOf(hearer).IsBlocking(player.Character)).ToList();
        // Feeds HasHeard. It is a set, so further lines between the same two add nothing.
        heard.UnionWith(hearers.Select(hearer => (hearer.Character.Number, player.Character.Number)));
        Deliver(hearers, new() { sender = SenderOf(player), receiver = receiver, message = compose(hearers) });
        return E_RESULT.SUCCESSED;
    }

    /// <summary>
    /// A sliding window for each account, which changing characters does not reset. Lines at
    /// seconds 0, 1, 2, 3 and 4 fill it; one at second 5 is refused, and one at second 10 passes,
    /// as the first has left. A refused line is not entered, so trying again does not lengthen the
    /// wait.
    /// </summary>
    private bool IsWithinRate(Player player)
    {
        if (!recentLines.TryGetValue(player.Account.Number, out var times))
            recentLines.Add(player.Account.Number, times = []);
        while (times.TryPeek(out var oldest) && Clock.Now - oldest >= Burst)
            times.Dequeue();
        // Equality is enough, as a time is entered only below the limit.
        if (times.Count == LinesInBurst)
            return false;

        times.Enqueue(Clock.Now);
        return true;
    }

    /// <summary>
    /// Built anew on each call, so changes to the returned object are not kept.
    /// </summary>
    private ChatGroups GroupsOf(Character character) => World.Fill(character, new ChatGroups());

    private ChatSender SenderOf(Player player)
    {
        // A sender who is in no host still gets a record, with 0 for field and map.
        var (character, host) = (player.Character, World.Get<Hosts>().HostOf(player));
        return World.Fill(character, new ChatSender
        {
            userNo = character.User.Number,
            charNo = character.Number,
            charNick = character.Name,
            realm = character.Realm,
            gameServerIndex = ServerNames.Domain,
            fieldSn = host?.Serial ?? 0,
            mapIndex = (uint)(host?.Map.SceneID ?? 0),
            guildName = GroupsOf(character).GuildName,
        });
    }

    /// <summary>One who has whispered to the player is found although he has left since: the client asks who he is when it shows the line.</summary>
    private void Search(Player player, CS_ChatCharacterSearch request)
    {
        var reply = new SC_ChatCharacterSearch { searchCharNick = request.searchCharNick };
        var found = FindPartner(player, request.searchCharNick, out reply.result)?.Character;
        // Takes over where FindPartner refuses, but only for a writer whose whisper to this player
        // was noted. The refusal then turns into success.
        if (found is null && World.Accounts.FindCharacter(request.searchCharNick) is { } writer && whispered.Contains((player.Character.Number, writer.Number)))
            (found, reply.result) = (writer, E_RESULT.SUCCESSED);
        if (found is not null)
            reply.characterInfoSummary = World.Get<Summaries>().Of(found);
        player.Send(reply);
    }

    private void Describe(Player player, CS_ChatLinkCharacter request)
    {
        // Looks among the accounts rather than those online, so a link to a character who is away
        // still opens.
        if (World.Accounts.FindCharacter(request.charNo) is not { } other)
        {
            player.Refuse<SC_ChatLinkCharacter>(E_RESULT.FAILED_NOT_EXIST);
            return;
        }

        player.Send(new SC_ChatLinkCharacter
        {
            result = E_RESULT.SUCCESSED,
            partyKey = GroupsOf(other).PartyKey,
            characterInfoSummary = World.Get<Summaries>().Of(other),
            friendRequestState = World.Get<Friends>().StateOf(player.Character, other),
        });
    }

    private static void ChangeRoom(Player player, CS_ChatOpenRoomAssignRequest request)
    {
        // Both bounds are valid rooms. A number outside them changes nothing, and the reply then
        // names the room in which he still is.
        var exists = request.openRoomNo is >= ChatManager.m_RoomNoMin and <= ChatManager.m_RoomNoMax;
        if (exists)
            StateOf(player).Room = request.openRoomNo;
        player.Send(new SC_ChatOpenRoomAssignRequest { result = exists ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST, openRoomNo = StateOf(player).Room });
    }
}
