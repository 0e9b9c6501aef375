/*
 * Tests the server's chat rules with several connected clients: whom a line reaches, who is
 * refused with which result, and how floods, blocks, reports and voices are limited. The players
 * enter through Play, act by packets, and their results and received messages are compared. They
 * are named in the order of entry, Player1 first, so moving a Play call changes whom a whisper,
 * block or report meets. Time that matters to a limit is moved by server.Advance.
 */
using Server;
using Tests.Server;

namespace Tests;

public class ChatServerTests : ServerTest
{
    private const E_RESULT Done = E_RESULT.SUCCESSED;

    /// <summary>
    /// Level 10 opens the rooms, which refuse a character of the default level. The archer class
    /// puts Foe in another realm, as the refused whisper to Player2 shows.
    /// </summary>
    private static readonly GivenCharacter Veteran = new() { Level = 10 }, Foe = new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 10 };

    [Fact]
    public void Lines_reach_their_channel_and_nobody_else()
    {
        var (speaker, neighbour, traveller, novice) = (Play(Veteran), Play(Veteran), Play(Veteran with { Map = 1002 }), Play());
        Assert.Equal(Done, traveller.Ask<SC_ChatOpenRoomAssignRequest>(new CS_ChatOpenRoomAssignRequest { openRoomNo = 100 }).result);
        Assert.NotEqual(Done, neighbour.Ask<SC_ChatOpenRoomAssignRequest>(new CS_ChatOpenRoomAssignRequest { openRoomNo = 101 }).result);

        // Speaker and neighbour hear room 1 without having asked for it. The traveller misses
        // "here" because he is on map 1002, and "room 1" because he has moved to room 100.
        Say(speaker, "here");
        Say(speaker, "room 1", ChatRequestType.OPEN);
        Say(traveller, "room 100", ChatRequestType.OPEN);
        // The lower-case name still finds Player3, and the sender gets his own whisper back as a
        // message.
        Whisper(speaker, "player3");

        Assert.Equal(["here", "room 1", "psst"], Heard(speaker));
        Assert.Equal(["here", "room 1"], Heard(neighbour));
        Assert.Equal(["room 100", "psst"], Heard(traveller));
        Assert.Equal(E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT, Say(novice, "too young", ChatRequestType.OPEN));
    }

    [Fact]
    public void Channels_and_partners_that_are_not_his_refuse_a_player()
    {
        var player = Play(Veteran);
        Play(Foe);
        Assert.Equal(
            [E_RESULT.FAILED_CHAT_NOT_IN_SQUAD, E_RESULT.FAILED_CHAT_NOT_IN_PARTY, E_RESULT.FAILED_CHAT_NOT_IN_GUILD, E_RESULT.FAILED, E_RESULT.FAILED],
            new[] { ChatRequestType.SQUAD, ChatRequestType.PARTY, ChatRequestType.GUILD, ChatRequestType.REALM, ChatRequestType.SERVER }.Select(to => Say(player, "hi", to)));
        Assert.Equal(
            [E_RESULT.FAILED_CHAT_CANT_WHISPER_TO_SELF, E_RESULT.FAILED_CHAT_CANT_SEND_TO_ANOTHER_REALM, E_RESULT.FAILED_CHAT_NOT_FOUND_ONLINE_CHARACTER_BY_NICKNAME],
            new[] { "Player1", "Player2", "Nobody" }.Select(name => Whisper(player, name)));
        Assert.Empty(Heard(player));
    }

    [Fact]
    public void A_flood_and_a_second_call_for_help_must_wait()
    {
        var (caller, ally, foe) = (Play(Veteran), Play(Veteran with { Map = 1002 }), Play(Foe));
        var call = new CS_ChatRequest { type = ChatRequestType.FIELD, typeEx = ChatRequestTypeEx.FOLLOW_USER, message = "words of his own" };
        Assert.Equal(Done, caller.Ask<SC_ChatRequest>(call).result);
        Assert.Equal(E_RESULT.FAILED_CHAT_TOO_FAST, caller.Ask<SC_ChatRequest>(call).result);
        // The ally on another map gets the call with the caller's map and field number, which he
        // needs to follow; the caller's own words are replaced by an empty text.
        Assert.True(ally.Wait<SC_ChatMessage>().chat is { sender: { mapIndex: 1001, fieldSn: not 0 }, message: { type: ChatMessageType.FOLLOW_USER, content: "" } });
        Assert.Empty(Heard(foe));

        // All twenty lines are tried with no advance of the clock between them, and four get
        // through. After a minute the call, too, is accepted again.
        Assert.Equal(4, Enumerable.Range(0, 20).Count(_ => Say(caller, "again") == Done));
        server.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(Done, caller.Ask<SC_ChatRequest>(call).result);
    }

    [Fact]
    public void Blocks_and_bans_hold_and_outlast_a_restart()
    {
        var (rude, first, second, third, novice) = (Play(), Play(Veteran), Play(Veteran), Play(Veteran), Play());
        var number = server.Run(world => world.Accounts.FindCharacter("Player1")!.Number);
        var blocked = first.Ask<SC_ChatBlockRequest>(new CS_ChatBlockRequest { targetChatBlock = new() { charNo = number, charNick = "<b>Forged" } });
        // The answer carries the name the server knows for that number, not the forged one from
        // the request.
        Assert.Equal("Player1", blocked.targetChatBlock.charNick);
        Say(rude, "hi");
        Whisper(rude, "Player2");
        Assert.Empty(Heard(first));

        // Repeated reports by first, the one by rude on himself and the one by the novice do not
        // count, which leaves two accounts. The report by third then brings the ban of 1800
        // seconds.
        foreach (var reporter in new[] { first, first, first, rude, second, novice })
            Report(reporter);
        Assert.Equal(Done, Say(rude, "two accounts are not enough"));
        Report(third);
        Assert.Equal(1800u, rude.Wait<SC_ChatReportInfo>(static info => info.ban_sec > 0).ban_sec);

        server.Advance(TimeSpan.FromMinutes(10));
        Restart();
        using ThinClient returned = new(), blocker = new();
        returned.LogIn(server, "Player1");
        returned.Enter(number);
        // 1800 seconds less the ten minutes advanced before the restart.
        Assert.Equal(1200u, returned.Wait<SC_ChatReportInfo>().ban_sec);
        Assert.Equal(E_RESULT.FAILED_CHAT_BANNED, Say(returned, "back"));
        blocker.LogIn(server, "Player2");
        blocker.Enter(server.Run(world => world.Accounts.FindCharacter("Player2")!.Number));
        // This figure has grown instead: 600 seconds have passed since the block was made.
        Assert.Equal(600, blocker.Wait<SC_ChatBlockList>().chatBlockVec.Single().banSec);

        void Report(ThinClient reporter)
        {
            reporter.Send(new CS_ChatReportRequest { targetCharNo = number });
            // No answer to the report is awaited, so the client has to catch up before the next
            // step relies on it.
            reporter.CatchUp();
        }
    }

    [Fact]
    public void A_voice_goes_only_to_its_hearers_and_only_in_a_possible_size()
    {
        var (speaker, hearer, stranger) = (Play(), Play(), Play());
        const int Longest = VoiceChat.MAX_COMPRESSION_LENGTH;
        // Each case breaks one bound: no bytes, one byte too many, an impossible raw length, an
        // impossible duration.
        foreach (var (bytes, seconds, raw) in new[] { (0, 3u, 100u), (Longest + 1, 3u, 100u), (100, 3u, uint.MaxValue), (100, uint.MaxValue, 100u) })
            Assert.Equal(E_RESULT.FAILED_CHAT_INVALID_VOICE, Speak(bytes, seconds, raw));

        Assert.Equal(Done, Speak(Longest, 15, 120000));
        var fetch = new CS_ChatVoiceDataRequest { voiceNo = hearer.Wait<SC_ChatMessage>().chat.message.arguments.Single().voiceInfo.voiceNo };
        Assert.Equal(Longest, hearer.Ask<SC_ChatVoiceDataRequest>(fetch).voiceData.Length);
        // Knowing the number is not enough: a player to whom the voice was not sent gets no bytes.
        Assert.Empty(stranger.Ask<SC_ChatVoiceDataRequest>(fetch).voiceData);

        // The receiver is fixed to Player2, the hearer, and voiceMs is filled with whole seconds.
        E_RESULT Speak(int bytes, uint seconds, uint raw) => speaker.Ask<SC_ChatVoiceWhisperRequest>(
            new CS_ChatVoiceWhisperRequest { receiverCharNick = "Player2", voice = new byte[bytes], voiceMs = seconds, rawDataLength = raw }).result;
    }

    private static E_RESULT Say(ThinClient client, string text, ChatRequestType channel = ChatRequestType.FIELD) =>
        client.Ask<SC_ChatRequest>(new CS_ChatRequest { type = channel, message = text }).result;

    private static E_RESULT Whisper(ThinClient client, string to) =>
        client.Ask<SC_ChatWhisperRequest>(new CS_ChatWhisperRequest { receiverCharNick = to, message = "psst" }).result;

    private static List<string> Heard(ThinClient client) => client.TakeAll<SC_ChatMessage>().ConvertAll(static heard => heard.chat.message.content);
}
