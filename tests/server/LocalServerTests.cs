using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using Tests.Net;

namespace Tests.Server;

public sealed class LocalServerTests : LoggedTest, IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private LocalServer server;

    public LocalServerTests() => server = new LocalServer(new ServerSettings
    {
        WebPort = 0,
        LoginPort = 0,
        GamePort = 0,
        Accounts = Path.Combine(folder, "accounts.db"),
        Patch = folder,
    });

    void IDisposable.Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, recursive: true);
        Dispose();
    }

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
        friend.Enter(friend.Create(E_REALM.TARSK, "Igni", E_CHARACTER_INDEX.MAGE).charNo);
        player.Send(new CS_CharacterMove { charNo = hero.charNo, stPos = new(1, 0, 2), stPosTarget = new(3, 0, 4) });
        Assert.Equal(new Pos3D(3, 0, 4), friend.Wait<SC_ActorMove>().posTarget);
        string Meet(ThinClient client) => ((PlayerActorInfo)client.Wait<SC_ActorSpawn>().actorInfo.infoDetail!).userNick;
        Assert.Equal(["토르간", "Igni", "Igni", "토르간"], new[] { player, player, friend, friend }.Select(Meet));

        server.Dispose();
        player.WaitUntil(() => player.IsLost, "the end of the server");
        server = new LocalServer(server.Ports);

        player.Connect(server.Ports.GamePort);
        var back = player.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = pass.reconnectKey, reconnectPass = pass.reconnectPass });
        Assert.Equal((E_RESULT.SUCCESSED, join.clientHostEntryInfo.mapIndex), (back.eResult, (uint)back.mapIndex));
        player.Wait<SC_InvenItem>();

        friend.Connect(server.Ports.GamePort);
        Assert.Equal(hero.charNo, Assert.Single(player.LogIn(server, "first").charInfoList).charNo);
    }

    [Fact]
    public void A_removed_character_can_be_called_back()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        var number = player.Create(E_REALM.HOLLIN, "Erin", E_CHARACTER_INDEX.ARCHER).charNo;
        player.Wait<SC_CharacterUiOrder>();

        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = number }).eResult);
        Assert.True(Assert.Single(player.Wait<SC_CharacterUiOrder>().charInfoList).deleteReserved);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = number }).eResult);

        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterRestore>(new CS_CharacterRestore { charNo = number }).eResult);
        player.Enter(number);
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene()).result);
    }

    [Fact]
    public void The_second_login_of_an_account_ends_the_first()
    {
        using ThinClient first = new(), second = new();
        first.LogIn(server, "same");
        second.LogIn(server, "same");
        Assert.Equal(E_RESULT.FAILED_LOGIN_DUPLICATE, first.Wait<SC_DisconnectedFromServer>().eReason);
        Assert.Equal(E_RESULT.FAILED, first.Ask<SC_CharacterNickCheck>(new CS_CharacterNickCheck { charNick = "Late" }).result);
    }

    [Fact]
    public void What_must_not_be_is_refused()
    {
        using ThinClient other = new(), player = new();
        other.LogIn(server, "other");
        var foreign = other.Create(E_REALM.TARSK, "Taken", E_CHARACTER_INDEX.WARRIOR).charNo;

        player.Connect(server.Ports.LoginPort);
        Assert.Equal(E_RESULT.FAILED_CLIENT_VERSION, player.Ask<SC_Login>(new CS_LoginZelqo { lumoxsn = "old", version = 1 }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_Login>(new CS_LoginZelqo { version = 10014 }).eResult);

        player.Connect(server.Ports.GamePort);
        Assert.Equal(E_RESULT.FAILED, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = foreign }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_InquiryUserInfo>(new CS_InquiryUserInfo { masterNo = 1, szConnectPass = "guess" }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = 1 }).eResult);

        player.LogIn(server, "player");
        player.Create(E_REALM.TARSK, "Mine", E_CHARACTER_INDEX.WARRIOR);
        Assert.Equal(E_RESULT.FAILED_WRONG_REALM, player.Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = 3 }).eResult);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = foreign }).eResult);
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = foreign }).eResult);
        Assert.Equal(E_RESULT.FAILED_WRONG_REALM, Buy(player, "Erin", E_CHARACTER_INDEX.ARCHER));
        Assert.Equal(E_RESULT.FAILED_CANNOT_ENTER_FIELD, Join(player, 1001));

        player.Enter(player.Create(E_REALM.TARSK, "Next", E_CHARACTER_INDEX.MAGE).charNo);
        Assert.All([2001, 100, 77], map => Assert.Equal(E_RESULT.FAILED_CANNOT_ENTER_FIELD, Join(player, map)));

        foreach (var name in (string[])["taken", "", "elevenchars", "two words", "<b>", "GM", "운영자님"])
        {
            var expected = name switch
            {
                "taken" => E_RESULT.FAILED_ALREADY_EXIST,
                "GM" or "운영자님" => E_RESULT.FAILED_PROHIBIT,
                _ => E_RESULT.FAILED_INVALID_STRING,
            };
            Assert.Equal((name, expected), (name, player.Ask<SC_CharacterNickCheck>(new CS_CharacterNickCheck { charNick = name }).result));
            Assert.Equal(expected, Buy(player, name, E_CHARACTER_INDEX.WARRIOR));
        }

        static E_RESULT Buy(ThinClient player, string name, E_CHARACTER_INDEX characterClass) =>
            player.Ask<SC_CharacterBuy>(new CS_CharacterBuy { charIndex = (uint)characterClass, charNick = name }).result;

        static E_RESULT Join(ThinClient player, int map) => player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = (uint)map }).eResult;
    }

    [Fact]
    public void A_request_of_an_unknown_feature_fails_at_once_and_is_logged_once()
    {
        using ThinClient player = new();
        player.LogIn(server, "first");
        for (var i = 0; i < 2; i++)
        {
            var reply = player.Ask<SC_RewardResult>(new BareRequest(CSID.CS_RankReward));
            Assert.Equal(E_RESULT.FAILED, reply.result);
            Assert.Empty(reply.rewards);
        }
        Assert.Single(Logged, text => text.Contains(nameof(CSID.CS_RankReward), StringComparison.Ordinal));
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
            SendEnciphered(port, Wire.Bytes(bytes));

        using ThinClient player = new();
        Assert.Equal((name, E_RESULT.SUCCESSED), (name, player.LogIn(server, "first").eResult));
    }

    private static void SendEnciphered(int port, byte[] bytes)
    {
        using TcpClient line = new(IPAddress.Loopback.ToString(), port);
        var passport = new byte[Packet.GetHeaderSize() + 1 + SN_Passport.DataLength];
        line.GetStream().ReadExactly(passport);
        NewXorEncryption cipher = new();
        cipher.SetPassport(passport[^SN_Passport.DataLength..]);
        cipher.Decrypt(bytes, 0, bytes.Length);
        line.GetStream().Write(bytes);
    }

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
        foreach (var path in (string[])["missing", "..%2F..%2Fetc%2Fpasswd", "%2Fetc%2Fpasswd"])
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(patch + path)).StatusCode);
    }

    [Fact]
    public void Two_servers_cannot_share_a_port() =>
        Assert.Throws<IOException>(() => new LocalServer(server.Ports with { Accounts = Path.Combine(folder, "others.db") }));

    private sealed class BareRequest(CSID id) : Packet(id);
}
