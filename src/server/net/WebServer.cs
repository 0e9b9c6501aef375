using System.Net;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using Engine;

namespace Server;

/// <summary>The documents that lead a client to the game, the files that it downloads, and the pages that it opens in a browser.</summary>
internal sealed class WebServer : IDisposable
{
    private const string EnvironmentPath = "/environment.xml", ServerListPath = "/servers", DeletionPath = "/accounts/delete";
    private const string PatchPath = "/patch/", PagesPath = "/pages/";
    private const int LowestFreePort = 49152, HighestFreePort = 65535;
    private const int LongestForm = 16 << 10;

    private static readonly TimeSpan FormTimeout = TimeSpan.FromSeconds(10);

    private readonly Func<string, List<Character>> charactersOf;
    private readonly Func<string, string, bool> deleteAccount;
    private readonly int loginPort;
    private readonly string patchFolder;
    private readonly HttpListener listener;

    /// <param name="charactersOf">By an account's serial number; called on any thread.</param>
    /// <param name="deleteAccount">By its serial number and token, false when they do not belong together; called on any thread.</param>
    public WebServer(Func<string, List<Character>> charactersOf, Func<string, string, bool> deleteAccount, int port, int loginPort, string patchFolder)
    {
        (this.charactersOf, this.deleteAccount, this.loginPort, this.patchFolder) = (charactersOf, deleteAccount, loginPort, patchFolder);
        (listener, Port) = Listen(port);
        _ = AnswerRequests();
    }

    public int Port { get; }

    public string EnvironmentAddress => At(EnvironmentPath);

    public void Dispose() => listener.Close();

    private string At(string path) => $"http://{LocalServer.Address}:{Port}{path}";

    /// <summary>This listener takes no "any free port", so some are tried.</summary>
    private static (HttpListener Listener, int Port) Listen(int port)
    {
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
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Stopped, or a client that went away.
            }
        }
    }

    /// <summary>Waits without a thread, so that slow clients hold up nobody.</summary>
    private async Task Answer(HttpListenerContext context)
    {
        var (request, response) = (context.Request, context.Response);
        try
        {
            var (status, body) = await Find(request, response);
            await using (body)
            {
                (response.StatusCode, response.ContentLength64) = ((int)status, body?.Length ?? 0);
                Log.Info($"{request.HttpMethod} {request.Url!.AbsolutePath}: {response.StatusCode}, {response.ContentLength64} bytes");
                if (body is not null && request.HttpMethod != "HEAD")
                    await body.CopyToAsync(response.OutputStream);
            }
            // Not by disposing it: that would end the connection, on which the client may have begun its next request.
            response.Close();
        }
        catch (Exception exception)
        {
            Log.Warning($"{request.Url?.AbsolutePath}: {exception.Message}");
            response.Abort();
        }
    }

    private async Task<(HttpStatusCode Status, Stream? Body)> Find(HttpListenerRequest request, HttpListenerResponse response)
    {
        var path = request.Url!.AbsolutePath;
        if (path == EnvironmentPath)
            return (HttpStatusCode.OK, Text(DescribeEnvironment().ToString()));
        if (path == ServerListPath)
            return await ReadForm(request, response) is { } player ? (HttpStatusCode.OK, Text(ListServers(player.master_id ?? ""))) : (HttpStatusCode.BadRequest, null);
        if (path == DeletionPath)
            return (await ReadForm(request, response) is { master_id: { } serial, auth_token: { } token } && deleteAccount(serial, token) ? HttpStatusCode.OK : HttpStatusCode.Forbidden, null);
        if (path.StartsWith(PatchPath, StringComparison.Ordinal) && OpenFile(Uri.UnescapeDataString(path[PatchPath.Length..])) is { } file)
            return (HttpStatusCode.OK, file);
        if (path.StartsWith(PagesPath, StringComparison.Ordinal) && OpenPage(path[PagesPath.Length..]) is { } page)
        {
            if (!path.EndsWith(".css", StringComparison.Ordinal))
            {
                response.ContentType = "text/html; charset=utf-8";
                return (HttpStatusCode.OK, page);
            }

            response.ContentType = "text/css";
            using var style = new StreamReader(page);
            return (HttpStatusCode.OK, Text(await style.ReadToEndAsync() + HideOtherLanguage(request.UserLanguages ?? [])));
        }
        return (HttpStatusCode.NotFound, null);
    }

    /// <summary>Null when it is no form; one that was left out names nobody.</summary>
    private static async Task<AccountForm?> ReadForm(HttpListenerRequest request, HttpListenerResponse response)
    {
        if (!request.HasEntityBody)
            return new(null, null);

        // The listener would wait for the rest of a form before it lets go of a connection that is kept, and hold a thread for it.
        response.KeepAlive = false;
        var form = new byte[LongestForm];
        var length = await request.InputStream.ReadAtLeastAsync(form, form.Length, throwOnEndOfStream: false).AsTask().WaitAsync(FormTimeout);
        response.KeepAlive = length == request.ContentLength64;
        try
        {
            return JsonSerializer.Deserialize<AccountForm>(form.AsSpan(0, length));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private FileStream? OpenFile(string name) =>
        AppFolders.TryJoinBelow(patchFolder, name, out var path) && File.Exists(path) ? File.OpenRead(path) : null;

    /// <summary>A file of the folder "pages", which is built into the server.</summary>
    private static Stream? OpenPage(string name) => typeof(WebServer).Assembly.GetManifestResourceStream($"pages/{name}{(Path.HasExtension(name) ? "" : ".html")}");

    /// <summary>The pages have each text in both languages. A browser that wants one of them shows only that; any other shows both.</summary>
    private static string HideOtherLanguage(string[] wanted) =>
        Array.Find(wanted, static language => language.StartsWith("ko", StringComparison.OrdinalIgnoreCase) || language.StartsWith("ja", StringComparison.OrdinalIgnoreCase)) is { } language
            ? $"[lang]:not([lang={language[..2].ToLowerInvariant()}]) {{ display: none; }}\n"
            : "";

    private static MemoryStream Text(string text) => new(Encoding.UTF8.GetBytes(text));

    private XElement DescribeEnvironment()
    {
        var version = typeof(BNLib.Packet).Assembly.GetCustomAttribute<AssemblyFileVersionAttribute>()!.Version;
        return new("environment",
            new XElement("currentClientVersion", version),
            new XElement("compatibleMinVersion", version),
            new XElement("environments",
                new XElement("environment",
                    new XAttribute("name", "CURRENT_VERSION_ENV"),
                    new XAttribute("assetPatchURL", At(PatchPath)),
                    new XAttribute("serverListRequestURL", At(ServerListPath)))),
            new XElement("updateURLs", new XElement("update", new XAttribute("platform", "Windows"), new XAttribute("URL", ""))),
            new XElement("films", new XAttribute("URL", At(PatchPath))),
            new XElement("kesh", new XAttribute("enabled", false)));
    }

    private string ListServers(string serial) => JsonSerializer.Serialize(new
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
        chars = charactersOf(serial)
            .CountBy(character => character.Realm)
            .Select(found => new { domain = ServerNames.Server, realm = (int)found.Key, count = found.Value }),
    });

    private sealed record AccountForm(string? master_id, string? auth_token);
}
