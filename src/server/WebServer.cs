/*
 * Serves HTTP through an HttpListener: an XML document that describes the environment, a JSON list
 * with the server and the client's character counts, and the files of the patch folder. The
 * constructor binds the port and starts the loop, which hands each request to a task of its own,
 * so several may run at once. There Find turns the path into a stream, or null for a 404, and
 * Answer copies it out. The addresses in the documents are built from Port, so they also hold when
 * the port was picked at random. Dispose closes the listener, which ends the loop.
 */
using System.Net;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using BNLib;
using Engine;

namespace Server;

/// <summary>The documents that lead a client to the game, and the files that it downloads.</summary>
internal sealed class WebServer : IDisposable
{
    private const string EnvironmentPath = "/environment.xml", ServerListPath = "/servers", PatchPath = "/patch/";
    private const int LowestFreePort = 49152, HighestFreePort = 65535;

    private readonly AccountStore accounts;
    /// <summary>
    /// Only passed on to the clients in the server list; nothing here listens on it.
    /// </summary>
    private readonly int loginPort;
    private readonly string patchFolder;
    private readonly HttpListener listener;

    public WebServer(AccountStore accounts, int port, int loginPort, string patchFolder)
    {
        (this.accounts, this.loginPort, this.patchFolder) = (accounts, loginPort, patchFolder);
        (listener, Port) = Listen(port);
        // Not awaited: the loop goes on in the background until the listener closes. It reads the
        // listener field, so this has to come after Listen.
        _ = AnswerRequests();
    }

    public int Port { get; }

    public string EnvironmentAddress => At(EnvironmentPath);

    public void Dispose() => listener.Close();

    private string At(string path) => $"http://{LocalServer.Address}:{Port}{path}";

    /// <summary>This listener takes no "any free port", so some are tried.</summary>
    private static (HttpListener Listener, int Port) Listen(int port)
    {
        // Left only by return or throw. A given port gets a single try; with 0, tries runs from 0
        // to 100, so 101 candidates may fail before it gives up.
        for (var tries = 0; ; tries++)
        {
            var candidate = port == 0 ? System.Random.Shared.Next(LowestFreePort, HighestFreePort) : port;
            var listener = new HttpListener { Prefixes = { $"http://{LocalServer.Address}:{candidate}/" } };
            try
            {
                listener.Start();
                return (listener, candidate);
            }
            catch (HttpListenerException exception)
            {
                if (port != 0 || tries == 100)
                    throw new IOException($"Port {candidate} is taken.", exception);
            }
        }
    }

    private async Task AnswerRequests()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                // Not awaited, so that a long download does not keep the next request waiting.
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Stopped, or a client that went away.
            }
        }
    }

    private void Answer(HttpListenerContext context)
    {
        var response = context.Response;
        try
        {
            using var body = Find(context.Request);
            response.StatusCode = (int)(body is null ? HttpStatusCode.NotFound : HttpStatusCode.OK);
            // Has to be set before the first byte of the body, as the headers go out with that.
            response.ContentLength64 = body?.Length ?? 0;
            Log.Info($"{context.Request.HttpMethod} {context.Request.Url!.AbsolutePath}: {response.StatusCode}, {response.ContentLength64} bytes");
            // HEAD gets the status and the length that GET would get, but no body.
            if (context.Request.HttpMethod != "HEAD")
                body?.CopyTo(response.OutputStream);
            // Not by disposing it: that would end the connection, on which the client may have begun its next request.
            response.Close();
        }
        catch (Exception exception) when (exception is HttpListenerException or IOException or ObjectDisposedException or JsonException)
        {
            // Part of the body may be out already, when the status can no longer be changed, so
            // the connection is cut instead. A server list request with malformed JSON ends here
            // too.
            Log.Warning($"{context.Request.Url}: {exception.Message}");
            response.Abort();
        }
    }

    /// <summary>
    /// AbsolutePath has no query and is still escaped. Only the file name is unescaped:
    /// /patch/a%20b.bin asks for the file "a b.bin".
    /// </summary>
    private Stream? Find(HttpListenerRequest request) => request.Url!.AbsolutePath switch
    {
        EnvironmentPath => Text(DescribeEnvironment().ToString()),
        ServerListPath => Text(ListServers(request)),
        var path when path.StartsWith(PatchPath, StringComparison.Ordinal) => OpenFile(Uri.UnescapeDataString(path[PatchPath.Length..])),
        _ => null,
    };

    /// <summary>
    /// A name that cannot be joined below the folder and a file that does not exist both give null,
    /// and so a 404. Answer disposes the stream.
    /// </summary>
    private FileStream? OpenFile(string name) =>
        AppFolders.TryJoinBelow(patchFolder, name, out var path) && File.Exists(path) ? File.OpenRead(path) : null;

    private static MemoryStream Text(string text) => new(Encoding.UTF8.GetBytes(text));

    private XElement DescribeEnvironment()
    {
        // Read from the assembly that holds Packet, which has to carry the attribute. The same
        // number goes out as the current and as the lowest version.
        var version = typeof(Packet).Assembly.GetCustomAttribute<AssemblyFileVersionAttribute>()!.Version;
        return new("environment",
            new XElement("currentClientVersion", version),
            new XElement("compatibleMinVersion", version),
            new XElement("environments",
                new XElement("environment",
                    new XAttribute("name", "CURRENT_VERSION_ENV"),
                    new XAttribute("assetPatchURL", At(PatchPath)),
                    new XAttribute("serverListRequestURL", At(ServerListPath)))),
            new XElement("updateURLs", new XElement("update", new XAttribute("platform", "Windows"), new XAttribute("URL", ""))),
            new XElement("kesh", new XAttribute("enabled", false)));
    }

    private string ListServers(HttpListenerRequest request)
    {
        // Without a body an empty object is parsed, so such a request goes the same way as one
        // without a master_id.
        using var form = JsonDocument.Parse(request.HasEntityBody ? request.InputStream : Text("{}"));
        var serial = form.RootElement.TryGetProperty("master_id", out var id) ? id.GetString() ?? "" : "";
        return JsonSerializer.Serialize(new
        {
            domains = new[]
            {
                new
                {
                    domain_id = ServerNames.Domain,
                    name = ServerNames.Server,
                    name_eng = ServerNames.Server,
                    group_name = ServerNames.Group,
                    status = 1,
                    addr = LocalServer.Address,
                    port = loginPort,
                },
            },
            chars = accounts.CountCharacters(serial).Select(found => new { domain = ServerNames.Server, realm = (int)found.Realm, count = found.Count }),
        });
    }
}
