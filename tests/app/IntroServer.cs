using System.Net;
using System.Text;
using Engine;
using Publisher;

namespace Tests.App;

/// <summary>The documents that lead a client to its servers, as a test wants them, and the published content.</summary>
public sealed class IntroServer : IDisposable
{
    private readonly HttpListener listener;
    private readonly string published;

    public IntroServer()
    {
        published = PublishedContent.Update();
        Version = File.ReadAllText(Path.Combine(published, Publication.VersionFile));
        for (; ; )
        {
            Address = $"http://127.0.0.1:{Random.Shared.Next(20_000, 60_000)}/";
            listener = new HttpListener { Prefixes = { Address } };
            try
            {
                listener.Start();
                break;
            }
            catch (HttpListenerException)
            {
                // Taken: another port.
            }
        }
        EnvironmentDocument = EnvironmentWith();
        _ = Answer();
    }

    public string Address { get; }
    public string EnvironmentAddress => $"{Address}environment.xml";

    /// <summary>Null answers "not found".</summary>
    public string? EnvironmentDocument { get; set; }
    public string? Servers { get; set; } = """{"domains":[{"domain_id":1,"name":"Dawn","group_name":"Twin Peaks","status":1,"addr":"127.0.0.1","port":1}],"chars":[]}""";
    public string? Version { get; set; }

    /// <summary>Is not found, though it is published.</summary>
    public string Missing { get; set; } = "";

    /// <summary>How often it was asked for.</summary>
    public int Missed { get; private set; }

    /// <summary>What the server-list service was last asked with.</summary>
    public string ServersAskedWith { get; private set; } = "";

    public string EnvironmentWith(string live = "1.0.0.0", string oldest = "1.0.0.0", string more = "") => $"""
        <document>
          <currentClientVersion>{live}</currentClientVersion>
          <compatibleMinVersion>{oldest}</compatibleMinVersion>
          <environments>
            <environment name="CURRENT_VERSION_ENV" assetPatchURL="{Address}patch/" serverListRequestURL="{Address}servers" />
          </environments>
          <updateURLs><update platform="Windows" URL="" /></updateURLs>
          <kesh enabled="0" />
          {more}
        </document>
        """;

    public void Dispose() => listener.Close();

    private static byte[]? Bytes(string? text) => text is null ? null : Encoding.UTF8.GetBytes(text);

    private async Task Answer()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                using var reader = new StreamReader(context.Request.InputStream);
                var asked = await reader.ReadToEndAsync();
                var body = context.Request.Url!.AbsolutePath switch
                {
                    "/environment.xml" => Bytes(EnvironmentDocument),
                    "/servers" => Bytes(Servers),
                    "/patch/version.xml" => Bytes(Version),
                    var path when Path.GetFileName(path) == Missing => null,
                    var path => Path.Combine(published, Uri.UnescapeDataString(path["/patch/".Length..])) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null,
                };
                if (context.Request.HttpMethod == "POST")
                    ServersAskedWith = asked;
                if (Path.GetFileName(context.Request.Url.AbsolutePath) == Missing)
                    Missed++;
                context.Response.StatusCode = body is null ? 404 : 200;
                context.Response.ContentLength64 = body?.Length ?? 0;
                await context.Response.OutputStream.WriteAsync(body ?? []);
                context.Response.Close();
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                // Closed, or a client that went away.
            }
        }
    }
}
