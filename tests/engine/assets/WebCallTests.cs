/*
 * Tests WebCall against a small HTTP server that runs inside the test on the loopback address. The
 * constructor starts listening, ServeAsync accepts connections, and AnswerAsync picks its reply by
 * words in the request, so a test chooses success, 404, a broken answer or an endless one through
 * the path. Dispose stops the server and removes the download folder.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;

namespace Tests;

public sealed class WebCallTests : ContentTest
{
    /// <summary>
    /// Port 0 lets the system choose a free port. The real number is known only after Start, so
    /// Address must not be read before that.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly string folder = Directory.CreateTempSubdirectory("web").FullName;

    public WebCallTests()
    {
        listener.Start();
        _ = Task.Run(ServeAsync);
    }

    private string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";

    public override void Dispose()
    {
        // Stopping makes the waiting accept fail, which is how the endless loop in ServeAsync
        // ends.
        listener.Stop();
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private async Task ServeAsync()
    {
        while (true)
        {
            var client = await listener.AcceptTcpClientAsync();
            // Not awaited, so that a "/slow" answer does not hold up other connections.
            _ = Task.Run(() => AnswerAsync(client));
        }
    }

    /// <summary>Answers with the request's first line and body; "/cut" promises more than it sends, "/slow" never ends.</summary>
    private static async Task AnswerAsync(TcpClient client)
    {
        using var _ = client;
        var stream = client.GetStream();
        var buffer = new byte[4096];
        var request = "";
        // Reads until the headers are complete, and for a POST until the text ends in "hello". A
        // test that posts another body would wait here without an answer.
        do
        {
            request += Encoding.UTF8.GetString(buffer, 0, await stream.ReadAsync(buffer));
        }
        while (!request.Contains("\r\n\r\n", StringComparison.Ordinal) || request.Contains("POST", StringComparison.Ordinal) && !request.EndsWith("hello", StringComparison.Ordinal));

        // "GET /a HTTP/1.1" becomes "GET /a", and a POST to /b with its body becomes "POST /b
        // hello".
        var body = $"{request.Split(" HTTP")[0]} {request.Split("\r\n\r\n")[1]}".Trim();
        var isWhole = !request.Contains("/cut", StringComparison.Ordinal) && !request.Contains("/slow", StringComparison.Ordinal);
        var status = request.Contains("/none", StringComparison.Ordinal) ? "404 Not Found" : "200 OK";
        var head = $"HTTP/1.1 {status}\r\nConnection: close\r\nContent-Length: {body.Length + (isWhole ? 0 : 1000)}\r\n\r\n";
        await stream.WriteAsync(Encoding.UTF8.GetBytes(request.StartsWith("HEAD", StringComparison.Ordinal) ? head : head + body));
        if (request.Contains("/slow", StringComparison.Ordinal))
            await Task.Delay(Timeout.Infinite, new CancellationTokenSource(20_000).Token);
    }

    [Fact]
    public void A_request_is_done_at_the_beginning_of_a_frame_and_tells_errors_apart()
    {
        WebCall[] requests =
        [
            WebCall.Get($"{Address}/a"), WebCall.Post($"{Address}/b", "hello"u8.ToArray()), WebCall.Get($"{Address}/none"),
            WebCall.Get($"{Address}/cut"), WebCall.Get("file:///etc/passwd"),
        ];
        var inFrame = 0;
        foreach (var request in requests)
        {
            request.Done += _ => inFrame++;
            request.Send();
        }

        Await(() => Array.TrueForAll(requests, request => request.IsDone));
        Assert.Equal(requests.Length, inFrame);
        Assert.Equal(["GET /a", "POST /b hello"], requests[..2].Select(request => request.Text));
        // A cut answer keeps its status 200 but counts as a network error, a 404 is only an HTTP
        // error, and a refused address has status 0.
        Assert.Equal([(200, false, false), (200, false, false), (404, false, true), (200, true, false), (0, true, false)],
            requests.Select(request => (request.Status, request.IsNetworkError, request.IsHttpError)));
        // The body would be "HEAD /", so the promised length is 6.
        Assert.Equal(6, WebCall.Head($"{Address}/").SendAndWait().Length);
    }

    [Fact]
    public void A_file_appears_only_when_it_is_complete()
    {
        var path = Path.Combine(folder, "x.bin");
        foreach (var failing in (string[])["none", "cut"])
            Assert.True(WebCall.ToFile($"{Address}/{failing}", path).SendAndWait().Failed);

        var slow = WebCall.ToFile($"{Address}/slow", path).Send();
        Await(() => slow.Received > 0);
        // "GET /slow" has 9 bytes of 1009 promised, so progress stands near 0.009.
        Assert.InRange(slow.Progress, 0.001f, 0.5f);
        slow.Abort();
        Await(slow);
        Assert.Equal("aborted", slow.Error);
        // Neither the two failures nor the aborted call may leave a file, not even a partial one
        // under another name.
        Assert.Empty(Directory.GetFiles(folder));

        Assert.False(WebCall.ToFile($"{Address}/x", path).SendAndWait().Failed);
        Assert.Equal("GET /x", System.IO.File.ReadAllText(path));
    }
}
