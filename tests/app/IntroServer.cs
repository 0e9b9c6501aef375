using System.Net;
using System.Text;

namespace Tests.App;

/// <summary>The documents that lead a client to its servers, as a test wants them.</summary>
public sealed class IntroServer : IDisposable
{
    private readonly HttpListener listener;

    public IntroServer()
    {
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
    public string? Version { get; set; } = "<main><platform><assetversion>1</assetversion><tableversion>2</tableversion></platform></main>";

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

    private async Task Answer()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                using var reader = new StreamReader(context.Request.InputStream);
                var asked = await reader.ReadToEndAsync();
                var text = context.Request.Url!.AbsolutePath switch
                {
                    "/environment.xml" => EnvironmentDocument,
                    "/servers" => Servers,
                    "/patch/version.xml" => Version,
                    _ => null,
                };
                if (context.Request.HttpMethod == "POST")
                    ServersAskedWith = asked;
                context.Response.StatusCode = text is null ? 404 : 200;
                await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(text ?? ""));
                context.Response.Close();
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                // Closed, or a client that went away.
            }
        }
    }
}
