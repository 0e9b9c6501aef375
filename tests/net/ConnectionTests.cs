/*
 * Exercises the client's connection code from the outside: parsing of the system version, server
 * time, ban and shutdown texts, the change to another server, and requests over HTTP. Most checks
 * call the receiving methods directly with a made-up message and then look at the state or screen
 * they leave behind. The HTTP check instead talks to a real listener on the loopback address,
 * which AnswerOnceAsync serves for one request.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;
using Tests.UI;

namespace Tests.Net;

public class ConnectionTests : UITest
{
    /// <summary>
    /// A dotted number wins over a plain one before it, so "System 4 1..2" gives 1.2.0 with the
    /// empty part dropped. Parts that are missing or no number count as 0, as in 9.0.0 and 0.5.0.
    /// </summary>
    [Theory]
    [InlineData("Android OS 8.1.0 / API-27 (OPM1.171019.026)", "8.1.0")]
    [InlineData("iOS 9", "9.0.0")]
    [InlineData("System 4 1..2", "1.2.0")]
    [InlineData("System x.5", "0.5.0")]
    [InlineData("System", "0.0.0")]
    public void The_system_version_is_its_first_dotted_number(string description, string version) =>
        Assert.Equal(version, PacketFlow_Connection.OperatingSystemInfo.ParseVersion(description).ToString());

    [Fact]
    public void The_server_tells_the_time()
    {
        ServerTime time = new();
        // What passes before the login must not count: only Wait(2) adds to the 1000 of the login,
        // which gives 1002 and leaves 8 seconds until 1010.
        Step(60);
        time.SetLoginTime(1000, isReconnect: false);
        Wait(2);

        Assert.Equal(1002, (time.GetCurrentTime(false, true) - DateTime.UnixEpoch).TotalSeconds, 0.1);
        Assert.True(time.IsPast(1001));
        Assert.False(time.IsPast(1002));
        Assert.Equal(8, time.CalcRemainTime(1010).TotalSeconds, 0.1);
    }

    /// <summary>
    /// 2,500,000,000 lies above int.MaxValue (2,147,483,647), so seconds kept in a signed 32-bit
    /// number would turn negative. uint.MaxValue is no date but selects the other form of the text.
    /// </summary>
    [Fact]
    public void A_ban_may_end_after_2038_or_never()
    {
        // The texts are not loaded, so the ids of the two forms show.
        Assert.Contains("15000016", PacketFlow.GetRestrictionText(RestrictionReason.NONE, 2_500_000_000), StringComparison.Ordinal);
        Assert.Contains("15000015", PacketFlow.GetRestrictionText(RestrictionReason.NONE, uint.MaxValue), StringComparison.Ordinal);
    }

    /// <summary>
    /// 3601, 61 and 11 stay silent right beside announced values, so a mere threshold would fail
    /// here. Zero stays silent too.
    /// </summary>
    [Theory]
    [InlineData(3601, false)]
    [InlineData(3600, true)]
    [InlineData(179, false)]
    [InlineData(61, false)]
    [InlineData(60, true)]
    [InlineData(11, false)]
    [InlineData(10, true)]
    [InlineData(0, false)]
    public void The_end_of_the_server_is_announced_at_round_numbers(int seconds, bool isAnnounced)
    {
        new SceneObject("Network").Add<NetworkManager>().SetShutdownTime(seconds);
        Assert.Equal(isAnnounced, PacketFlow.TryGetScreen<UI_SystemMessage>(out _));
    }

    [Fact]
    public void A_map_on_another_server_changes_nothing_here()
    {
        new SceneObject("Network").Add<NetworkManager>();
        PacketFlow.Recv_SA_JoinField(new SC_JoinField
        {
            eResult = E_RESULT.FAILED_DIFFERENT_DOMAIN_ID,
            clientHostEntryInfo = { mapIndex = 7, startPos = new(1, 2, 3) },
        });
        // The message carries a position of (1, 2, 3), yet the default must remain. Only the
        // callback that waits for the change of server shows that the message was taken in.
        Assert.Equal(default, Scenes.JoinPosition);
        Assert.True(ClientLoading.On_SC_HostLoadingComplete.IsEmpty());
        Assert.NotNull(PacketFlow_Connection.OnChangeServerComplete);

        // Nobody joins the map when the character comes to another server for some other reason.
        PacketFlow_Connection.Recv_SC_ChangeServer(new SC_ChangeServer { result = E_RESULT.FAILED });
        Assert.Null(PacketFlow_Connection.OnChangeServerComplete);
    }

    [Fact]
    public async Task Questions_to_web_servers_travel_as_texts()
    {
        using TcpListener listener = new(IPAddress.Loopback, 0);
        // Port 0 lets the system choose a free port, which can be read from LocalEndpoint only
        // after Start.
        listener.Start();
        // The answer runs as a task of its own, because the test thread is held by Await below.
        var asked = Task.Run(() => AnswerOnceAsync(listener, """{"sum":5}"""));
        new SceneObject("Network").Add<NetworkManager>();

        HTTPPacket<Question, Answer> packet = new();
        packet.Request.Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        packet.Request.numbers = [2, 3];
        Answer? answer = null;
        packet.Send(data => answer = data);

        Await(() => answer is not null);
        Assert.Equal(5, answer!.sum);
        // The body holds the public field alone; Port is internal and must not travel with it.
        Assert.EndsWith("""{"numbers":[2,3]}""", await asked, StringComparison.Ordinal);
    }

    private static async Task<string> AnswerOnceAsync(TcpListener listener, string body)
    {
        using var client = await listener.AcceptTcpClientAsync();
        var buffer = new byte[4096];
        var request = "";
        // A request may arrive in several pieces, and its head does not end with a brace, so the
        // loop reads on until the JSON object closes. An object nested in the body could end it
        // too early.
        while (!request.EndsWith('}'))
            request += Encoding.UTF8.GetString(buffer, 0, await client.GetStream().ReadAsync(buffer));
        // The length is counted in characters, which equals the bytes only while the body is
        // ASCII, as with the 9 of {"sum":5}.
        var head = $"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
        await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(head + body));
        return request;
    }

    private sealed class Question : HTTPRequest
    {
        public int[] numbers = [];

        internal int Port { get; set; }

        public override string GetURI() => $"http://127.0.0.1:{Port}/";
    }

    private sealed class Answer
    {
        public int sum = -1;
    }
}
