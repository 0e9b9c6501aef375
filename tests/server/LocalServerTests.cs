/*
 * Talks to a running server over its login, game and web ports, and checks how sessions,
 * characters and accounts come and go and what is refused. A ThinClient logs in to an account,
 * creates or enters a character, and then asks for the reply to a request or waits for messages
 * that come unasked. Meanwhile server.Run looks into the world and server.Advance moves its clock.
 * Where a test needs bytes or a silence that such a client does not produce, SendEnciphered opens
 * a bare TCP line and does the handshake itself.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using Tests.Net;

namespace Tests.Server;

public sealed class LocalServerTests : ServerTest
{
    /// <summary>
    /// Follows one character from creation to a restart of the server. The reconnect info from the
    /// first login is kept, because it must still open the session on the server that is started
    /// later.
    /// </summary>
    [Fact]
    public void A_player_enters_the_world_meets_another_and_is_still_there_after_a_restart()
    {
        using ThinClient player = new(), friend = new();
        Assert.Empty(player.LogIn(server, "first").userInfoList);
        var pass = player.Wait<SC_ReconnectInfo>();
        var hero = player.Create(E_REALM.TARSK, "토르간", E_CHARACTER_INDEX.WARRIOR);
        Assert.Equal(1, hero.charNo / 100_000_000_000_000);
        Assert.All([hero.status.statArr[0], hero.status.statArr[14], hero.status.statArr[15]], stat => Assert.True(stat > 0));
        Assert.Equal(hero.charNo, Assert.Single(player.Wait<SC_CharacterUiOrder>().charInfoList).charNo);

        var join = player.Enter(hero.charNo);
        Assert.NotEqual(Pos3D.Zero, join.clientHostEntryInfo.startPos);
        friend.LogIn(server, "second");
        var beside = friend.Enter(friend.Create(E_REALM.TARSK, "Igni", E_CHARACTER_INDEX.MAGE).charNo).clientHostEntryInfo.startPos;
        // The second to arrive is placed close by but not on the same spot. The same is asked
        // again after the jumps to the camp.
        Assert.InRange(beside.DistanceTo(join.clientHostEntryInfo.startPos), 1, 2);
        // The player jumps twice in a row, so the second jump starts where he already stands
        // beside his friend and must keep the distance as well.
        foreach (var returning in new[] { friend, player, player })
            Assert.Equal(E_RESULT.SUCCESSED, returning.Ask<SC_ReturnCampJump>(new CS_ReturnCampJump { mapIndex = join.clientHostEntryInfo.mapIndex }).eResult);
        Assert.InRange(server.Run(static world => world.Players[0].Actor!.Position.DistanceTo(world.Players[1].Actor!.Position)), 1, 2);
        // Position and target differ on purpose. Others are told the target, (3, 0, 4), while the
        // position, (1, 0, 2), is what must be found again after the restart.
        player.Send(new CS_CharacterMove { charNo = hero.charNo, stPos = new(1, 0, 2), stPosTarget = new(3, 0, 4) });
        Assert.Equal(new Pos3D(3, 0, 4), friend.Wait<SC_ActorMove>().posTarget);
        server.Advance(TimeSpan.FromSeconds(1));
        string Meet(ThinClient client) => ((PlayerActorInfo)client.Wait<SC_ActorSpawn>().actorInfo.infoDetail!).userNick;
        // Meet takes the next spawn message of a client. The names are read in the order of the
        // array, so each client sees itself first and the other one second.
        Assert.Equal(["토르간", "Igni", "Igni", "토르간"], new[] { player, player, friend, friend }.Select(Meet));

        Restart();
        // The client must have noticed the end of the old line before it reconnects, or it would
        // still be talking to the server that is gone.
        player.WaitUntil(() => player.IsLost, "the end of the server");

        var back = Reconnect(player, pass);
        Assert.Equal((E_RESULT.SUCCESSED, join.clientHostEntryInfo.mapIndex), (back.eResult, (uint)back.mapIndex));
        Assert.Equal(new Pos3D(1, 0, 2), player.Wait<SC_ActorSpawn>().actorInfo.pos);
        player.Wait<SC_InvenItem>();

        friend.Connect(server.Ports.GamePort);
        Assert.Equal(hero.charNo, Assert.Single(player.LogIn(server, "first").charInfoList).charNo);
    }

    /// <summary>
    /// Removal only reserves the deletion: the character stays in the list, marked, but cannot be
    /// selected. Two days after the restoration it can still be entered, so the reservation is
    /// really lifted. The second removal runs across a restart and is complete after one day.
    /// </summary>
    [Fact]
    public void A_removed_character_can_be_called_back_for_a_day()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        var number = player.Create(E_REALM.HOLLIN, "Erin", E_CHARACTER_INDEX.ARCHER).charNo;
        // Takes the list sent after the creation, so that the next wait gets the one sent after
        // the removal.
        player.Wait<SC_CharacterUiOrder>();

        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = number }).eResult);
        Assert.True(Assert.Single(player.Wait<SC_CharacterUiOrder>().charInfoList).deleteReserved);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = number }).eResult);

        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterRestore>(new CS_CharacterRestore { charNo = number }).eResult);
        server.Advance(TimeSpan.FromDays(2));
        player.Enter(number);
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene()).result);

        player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = number });
        Restart();
        server.Advance(TimeSpan.FromDays(1));
        using ThinClient later = new();
        Assert.Empty(later.LogIn(server, "first").charInfoList);
    }

    /// <summary>
    /// The day runs out while the player is in the world with another character, and he does not
    /// log in again. The list he gets on his return must therefore be made anew.
    /// </summary>
    [Fact]
    public void Who_comes_back_to_his_characters_sees_none_that_has_gone_meanwhile()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        var unwanted = player.Create(E_REALM.HOLLIN, "Erin", E_CHARACTER_INDEX.ARCHER).charNo;
        var kept = player.Create(E_REALM.HOLLIN, "Orla", E_CHARACTER_INDEX.ARCHER).charNo;
        player.Enter(kept);
        player.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        // The one that was played last is first, and marked.
        Assert.Equal([kept, unwanted], player.TakeAll<SC_CharacterUiOrder>()[^1].charInfoList.Select(static slot => slot.charNo));

        player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = unwanted });
        player.Enter(kept);
        server.Advance(TimeSpan.FromDays(1));
        player.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        Assert.Equal(kept, Assert.Single(player.TakeAll<SC_CharacterUiOrder>()[^1].charInfoList).charNo);
    }

    [Fact]
    public void The_second_login_of_an_account_ends_the_first()
    {
        using ThinClient first = new(), second = new();
        first.LogIn(server, "same");
        second.LogIn(server, "same");
        // The first client is told the reason before its session ends, and its next request is
        // answered with a failure instead of being served.
        Assert.Equal(E_RESULT.FAILED_LOGIN_DUPLICATE, first.Wait<SC_DisconnectedFromServer>().eReason);
        Assert.Equal(E_RESULT.FAILED, first.Ask<SC_CharacterNickCheck>(new CS_CharacterNickCheck { charNick = "Late" }).result);
    }

    /// <summary>
    /// Goes through the stages of a session in order, as the same request is refused for different
    /// reasons at each: before the login, with an account but no character in the world, and in the
    /// world. The order of the blocks is therefore part of the test.
    /// </summary>
    [Fact]
    public void What_must_not_be_is_refused()
    {
        using ThinClient other = new(), player = new();
        other.LogIn(server, "other");
        var foreign = other.Create(E_REALM.TARSK, "Taken", E_CHARACTER_INDEX.WARRIOR).charNo;

        player.Connect(server.Ports.LoginPort);
        Assert.Equal(E_RESULT.FAILED_CLIENT_VERSION, player.Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = "old", version = 1 }).eResult);
        // The version is the accepted one here, so the refusal must come from the missing serial.
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_Login>(new CS_LoginZelqo { version = 10014 }).eResult);

        player.Connect(server.Ports.GamePort);
        // Nobody is logged in on this line yet, so the answer is a plain failure. After the login,
        // the same foreign number is answered as one that does not exist.
        Assert.Equal(E_RESULT.FAILED, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = foreign }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_InquiryUserInfo>(new CS_InquiryUserInfo { masterNo = 1, szConnectPass = "guess" }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = 1 }).eResult);

        player.LogIn(server, "player");
        player.Create(E_REALM.TARSK, "Mine", E_CHARACTER_INDEX.WARRIOR);
        Assert.Equal(E_RESULT.FAILED_WRONG_REALM, player.Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = 3 }).eResult);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = foreign }).eResult);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = foreign }).eResult);
        // The account plays in TARSK, and the archers in these tests are created in HOLLIN.
        Assert.Equal(E_RESULT.FAILED_WRONG_REALM, Buy(player, "Erin", E_CHARACTER_INDEX.ARCHER));
        Assert.Equal(E_RESULT.FAILED, Join(player, 1001));
        var odd = new CS_CharacterBuy { charIndex = (uint)E_CHARACTER_INDEX.MAGE, charNick = "Odd", pForm = [0, 60000, 0, 0, 0] };
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, player.Ask<SC_CharacterBuy>(odd).result);

        player.Enter(player.Create(E_REALM.TARSK, "Next", E_CHARACTER_INDEX.MAGE).charNo);
        // The character is in the world now, so these refusals are about the maps, unlike the one
        // above, where no character had been entered.
        Assert.All([2001, 100, 77], map => Assert.Equal(E_RESULT.FAILED_CANNOT_ENTER_FIELD, Join(player, map)));

        // The name taken above is written with a capital, so the comparison must ignore case.
        // U+3164 is the Hangul filler, which counts as a letter but shows nothing.
        foreach (var name in (string[])["taken", "", "elevenchars", "two words", "ㅋㅋ", "\u3164\u3164", "<b>", "GM", "운영자님"])
        {
            var expected = name switch
            {
                "taken" => E_RESULT.FAILED_ALREADY_EXIST,
                "GM" or "운영자님" => E_RESULT.FAILED_PROHIBIT,
                _ => E_RESULT.FAILED_INVALID_STRING,
            };
            // The name is compared along with the result, so that a failure tells which one it
            // was. The purchase must refuse it too, since a client can skip the check.
            Assert.Equal((name, expected), (name, player.Ask<SC_CharacterNickCheck>(new CS_CharacterNickCheck { charNick = name }).result));
            Assert.Equal(expected, Buy(player, name, E_CHARACTER_INDEX.WARRIOR));
        }

        static E_RESULT Buy(ThinClient player, string name, E_CHARACTER_INDEX characterClass) =>
            player.Ask<SC_CharacterBuy>(new CS_CharacterBuy { charIndex = (uint)characterClass, charNick = name }).result;

        static E_RESULT Join(ThinClient player, int map) => player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = (uint)map }).eResult;
    }

    /// <summary>
    /// The reply must come although no feature handles the request, or the client would wait in
    /// vain. Two requests leave one line in the log, so repeating them does not fill it.
    /// </summary>
    [Fact]
    public void A_request_of_an_unknown_feature_fails_at_once_and_is_logged_once()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        for (var i = 0; i < 2; i++)
        {
            var reply = player.Ask<SC_IndunTowerPosActionCmd>(new CS_IndunTowerPosActionCmd());
            // The length that the reply states, less its header, must agree with the size of the
            // body it is sent with.
            Assert.Equal((E_RESULT.FAILED, Frame.Of(reply).BodySize), (reply.result, reply.Length - Packet.GetHeaderSize()));
        }
        Assert.Single(Logged, text => text.Contains(nameof(CSID.CS_IndunTowerPosActionCmd), StringComparison.Ordinal));

        player.Send(new CS_CharacterMove());
        Assert.Empty(player.TakeAll<SC_CharacterMove>());
    }

    /// <summary>
    /// Message types without a refusal are dropped by OfType, as For gives null there. For the
    /// others a frame is built, which shows that they can be serialized as they are.
    /// </summary>
    [Fact]
    public void Every_refusal_can_be_sent() =>
        Assert.All(Enum.GetValues<CSID>().Select(Refusals.For).OfType<Packet>(), refusal => Assert.NotEqual(0, Frame.Of(refusal).BodySize));

    /// <summary>
    /// An empty and a wrong token are refused for an existing account. The owner can still
    /// reconnect with his pass afterwards, so the failed attempts have not cost him his session.
    /// </summary>
    [Fact]
    public void An_account_opens_with_the_token_of_its_first_login_only()
    {
        using ThinClient owner = new(), thief = new();
        owner.LogIn(server, "first");
        var pass = owner.Wait<SC_ReconnectInfo>();

        thief.Connect(server.Ports.LoginPort);
        foreach (var token in (string[])["", "guess"])
        {
            var reply = thief.Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = "first", lumoxToken = token, version = 10014 });
            Assert.Equal(E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION, reply.eResult);
        }
        Assert.Equal(E_RESULT.SUCCESSED, Reconnect(owner, pass).eResult);
    }

    /// <summary>
    /// A length far beyond the limit, one of 33 characters that is already too long, and a reserved
    /// name get the same refusal. None of them may leave an account behind, since a login with a
    /// new serial otherwise creates one.
    /// </summary>
    [Fact]
    public void A_serial_is_short_and_not_that_of_the_residents()
    {
        using ThinClient stranger = new();
        stranger.Connect(server.Ports.LoginPort);
        foreach (var serial in (string[])[new('7', 60_000), new('7', 33), "residents"])
        {
            var reply = stranger.Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = serial, lumoxToken = "token", version = 10014 });
            Assert.Equal(E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION, reply.eResult);
            Assert.Null(server.Run(world => world.Accounts.Find(serial)));
        }
    }

    /// <summary>
    /// The watcher must not receive the moves at all, and must see the old actor go when the player
    /// changes his character.
    /// </summary>
    [Fact]
    public void Others_see_no_ghosts_and_no_impossible_places()
    {
        ThinClient watcher = Play(), player = Play();
        var seen = watcher.Wait<SC_ActorSpawn>(spawn => spawn.actorInfo.infoDetail is PlayerActorInfo { userNick: "Player2" }).actorInfo.actorId;

        // The last value is finite, so a check for NaN and infinity alone would let it pass; the
        // coordinates need a bound as well. Position and target are tried separately.
        foreach (var x in (float[])[float.NaN, float.PositiveInfinity, 3e38f])
        {
            player.Send(new CS_CharacterMove { stPos = new(x, 0, 0) });
            player.Send(new CS_CharacterMove { stPosTarget = new(0, x, 0) });
        }
        var other = player.Create(E_REALM.TARSK, "Other", E_CHARACTER_INDEX.MAGE).charNo;
        player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = other });

        // The removal is sent after the moves were handled, so once it has arrived a forwarded
        // move would be among the messages taken below.
        Assert.Equal(seen, watcher.Wait<SC_ActorRemove>().actorId);
        Assert.DoesNotContain(watcher.TakeAll<SC_ActorMove>(), move => move.actorId == seen);
    }

    /// <summary>
    /// Ends only when the server cuts the line; without a limit on waiting requests the loop would
    /// go on.
    /// </summary>
    [Fact]
    public void A_client_that_floods_is_disconnected()
    {
        ThinClient flooder = Play(), player = Play();

        // While the server is busy, the requests pile up.
        while (!flooder.IsLost)
        {
            server.Run(_ =>
            {
                // TrySend is used because the line may be cut in the middle of a round. The pause
                // gives the network time to deliver while the server is still held up.
                for (var i = 0; i < 20_000; i++)
                    flooder.TrySend(new CS_CharacterNickCheck { charNick = "Flood" });
                Thread.Sleep(100);
            });
            flooder.Update();
        }

        // He could have lost his line, and is seen to stand there for a while.
        Assert.False(player.Wait<SC_FieldReconnectUser>().isConnect);
        Assert.Empty(player.TakeAll<SC_ActorRemove>());
        // The actor stays for a while after the lost line, so its removal is looked for only after
        // the clock has moved on.
        server.Advance(TimeSpan.FromSeconds(8));
        player.Wait<SC_ActorRemove>();
    }

    [Fact]
    public void Who_starts_the_game_anew_is_no_longer_seen_as_lost()
    {
        var (player, friend) = (Play(), Play());
        player.LoseConnection(server);
        using ThinClient again = new();
        again.LogIn(server, "Player1");
        again.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        // The loss is announced first and the return second, although he came back by a new login
        // and not by reconnecting.
        Assert.Equal([false, true], friend.TakeAll<SC_FieldReconnectUser>().Select(static notice => notice.isConnect));
    }

    /// <summary>
    /// The login is done by a normal client, whose pass the bare line then uses on the game port.
    /// That line stays open and unread, so its end can only come from the server.
    /// </summary>
    [Fact]
    public void A_client_that_does_not_read_is_disconnected()
    {
        using ThinClient login = new();
        login.Connect(server.Ports.LoginPort);
        var pass = login.Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = "deaf", lumoxToken = "token", version = 10014 });
        var request = new byte[256];
        var length = PacketMaker.Serialize(new CS_InquiryUserInfo { masterNo = pass.masterNo, szConnectPass = pass.szConnectPass }, request);
        using var deaf = SendEnciphered(server.Ports.GamePort, request[..length]);
        // The large messages go to the players in the world, so they must not be sent before the
        // player is there.
        login.WaitUntil(() => server.Run(world => world.Players.Count == 1), "the login");

        var large = Frame.Of(new CS_RelayAll { dataLen = CS_RelayAll.DATALEN_MAX });
        // Sends at least 64 MiB, counted by bodies, so that what the network buffers on both ends
        // take in is not enough to hide the missing reader. Once the player has been dropped the
        // list is empty and the remaining rounds do nothing.
        for (var sent = 0; sent < 64 << 20; sent += large.BodySize)
            server.Run(world => world.Players.ForEach(player => player.Send(large)));
        login.WaitUntil(() => server.Run(world => world.Players.Count == 0), "the disconnection");
    }

    [Theory]
    [InlineData("no length", "00000000")]
    [InlineData("negative", "FFFFFFFF2152")]
    [InlineData("too long", "FFFFFF7F2152")]
    [InlineData("an unknown message", "06000000FFFF")]
    [InlineData("a login without a body", "06000000214E")]
    [InlineData("half a frame", "FF000000214E00")]
    public void Broken_frames_hurt_nobody_else(string name, string bytes)
    {
        foreach (var port in (int[])[server.Ports.LoginPort, server.Ports.GamePort])
            SendEnciphered(port, Wire.Bytes(bytes)).Dispose();

        using ThinClient player = new();
        Assert.Equal((name, E_RESULT.SUCCESSED), (name, player.LogIn(server, "first").eResult));
    }

    /// <summary>
    /// Returns the open line, which the caller must dispose. The array passed in is enciphered in
    /// place, so it cannot be sent a second time as it is.
    /// </summary>
    private static TcpClient SendEnciphered(int port, byte[] bytes)
    {
        TcpClient line = new(IPAddress.Loopback.ToString(), port);
        var passport = new byte[Packet.GetHeaderSize() + 1 + SN_Passport.DataLength];
        // The server speaks first. Its greeting has to be read in full, as the passport is the
        // last part of it and the cipher cannot be set up without it.
        line.GetStream().ReadExactly(passport);
        NewXorEncryption cipher = new();
        cipher.SetPassport(passport[^SN_Passport.DataLength..]);
        // Decrypt serves to encipher here: with XOR the same operation works in both directions.
        cipher.Decrypt(bytes, 0, bytes.Length);
        line.GetStream().Write(bytes);
        return line;
    }

    /// <summary>
    /// Takes the path of a real client: the environment document gives the address of the server
    /// list, and the list gives the login port and the number of characters. The patch address
    /// serves files from the test folder.
    /// </summary>
    [Fact]
    public async Task The_web_leads_to_the_login_server_and_to_nothing_else()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        player.Create(E_REALM.TARSK, "Torgan", E_CHARACTER_INDEX.WARRIOR);
        await File.WriteAllTextAsync(Path.Combine(folder, "a file"), "content", TestContext.Current.CancellationToken);

        using HttpClient web = new();
        var environment = XDocument.Parse(await web.GetStringAsync(server.EnvironmentAddress)).Descendants("environments").Elements().Single();
        var reply = await web.PostAsync(environment.Attribute("serverListRequestURL")!.Value, new StringContent("""{"master_id":"first"}""", Encoding.UTF8, "text/json"));
        var list = JsonDocument.Parse(await reply.Content.ReadAsStringAsync()).RootElement;
        Assert.Equal(server.Ports.LoginPort, list.GetProperty("domains")[0].GetProperty("port").GetInt32());
        Assert.Equal(1, list.GetProperty("chars")[0].GetProperty("count").GetInt32());

        var patch = environment.Attribute("assetPatchURL")!.Value;
        Assert.Equal("content", await web.GetStringAsync(patch + "a%20file"));
        // The slashes are escaped because the Uri class would resolve plain dots itself, and the
        // request would reach the server without them.
        foreach (var path in (string[])["missing", "..%2F..%2Fetc%2Fpasswd", "%2Fetc%2Fpasswd"])
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(patch + path)).StatusCode);
    }

    /// <summary>
    /// Holds 200 requests open that announce 100 bytes of body and bring a single brace. Other
    /// forms must be answered meanwhile, within the timeout of 20 seconds.
    /// </summary>
    [Fact]
    public async Task Broken_and_unfinished_forms_hold_up_nobody()
    {
        // ToList opens the lines at once and keeps them; a lazy sequence would open new ones each
        // time it is walked through.
        var unfinished = Enumerable.Range(0, 200).Select(_ => new TcpClient(LocalServer.Address, server.Ports.WebPort)).ToList();
        var start = $"POST /servers HTTP/1.1\r\nHost: {LocalServer.Address}:{server.Ports.WebPort}\r\nContent-Length: 100\r\n\r\n{{";
        unfinished.ForEach(line => line.GetStream().Write(Encoding.ASCII.GetBytes(start)));

        using HttpClient web = new() { BaseAddress = new Uri(server.EnvironmentAddress), Timeout = TimeSpan.FromSeconds(20) };
        // Two are valid JSON but not an object, one is cut off, and one has a number where a text
        // is expected. They must be answered as bad requests and not end in a server error.
        foreach (var form in (string[])["null", "[]", "{", """{"master_id":1}"""])
            Assert.Equal(HttpStatusCode.BadRequest, (await web.PostAsync("/servers", new StringContent(form))).StatusCode);
        unfinished.ForEach(line => line.Dispose());
    }

    /// <summary>
    /// The bag is filled directly through its state with more than the usual grants would place
    /// there. The many lock requests must then be spread out, so that another player is served in
    /// between.
    /// </summary>
    [Fact]
    public void A_full_bag_reaches_its_owner_and_his_many_requests_hold_up_nobody()
    {
        var (owner, other) = (Play(), Play());
        var serials = server.Run(static world =>
        {
            var (character, axe) = (world.Players[0].Character, world.Tables.Find<ItemRawData>(110120)!);
            return Enumerable.Range(0, 1100).Select(_ => character.State<Bag>().Update(world.Get<Inventory>().Create(character, axe, 1)).itemSerial).ToArray();
        });
        foreach (var serial in serials)
            owner.Send(new CS_ItemLock { itemSerial = serial, isLock = true });
        other.CatchUp();
        // The other client has caught up before the 1100 requests are done: at least 100 of them
        // must still be waiting.
        Assert.InRange(server.Run(static world => world.Players[0].Character.State<Bag>().Items.Count(item => item.isLock)), 0, 1000);

        owner.LoseConnection(server);
        using ThinClient later = new();
        later.LogIn(server, "Player1");
        later.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        // So many items may come in several messages, which are put together here. Except leaves
        // the serials that were not delivered, and there must be none.
        Assert.Empty(serials.Except(later.TakeAll<SC_InvenItem>().SelectMany(message => message.pInvenItem).Select(item => item.itemSerial)));
    }

    /// <summary>
    /// The ports are those of the running server and only the accounts path is new. As that file
    /// must not exist after the failure, the ports have to be claimed before the accounts are
    /// opened.
    /// </summary>
    [Fact]
    public void Two_servers_cannot_share_a_port_and_the_later_leaves_the_accounts_alone()
    {
        var accounts = Path.Combine(folder, "others.db");
        Assert.Throws<IOException>(() => new LocalServer(server.Ports with { Accounts = accounts }));
        Assert.False(File.Exists(accounts));
    }
}
