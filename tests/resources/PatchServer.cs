/*
 * Answers HTTP requests on the loopback address with files from a folder, one connection per
 * request. A loop accepts clients and hands each to its own task, which records the requested
 * path, reads the file, lets a fault replace the reply and writes it out. Tests change Faults and
 * Slowness and read Requests while those tasks run, which is why the first and last are concurrent
 * collections.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests;

/// <summary>Serves the files of a folder, and mistreats those that a test names.</summary>
public sealed class PatchServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port; Address can name it once the listener has started.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public PatchServer(string folder)
    {
        Folder = folder;
        listener.Start();
        _ = Task.Run(ServeAsync);
    }

    public string Folder { get; }
    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

    /// <summary>By the file's name: what becomes of its content; null stands for a file that is not there.</summary>
    public ConcurrentDictionary<string, Func<byte[], Reply>> Faults { get; } = [];

    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Milliseconds between two kilobytes.</summary>
    public int Slowness { get; set; }

    /// <param name="IsEndless">The body comes again and again.</param>
    public readonly record struct Reply(byte[] Body, string Status = "200 OK", int MissingBytes = 0, bool IsEndless = false);

    public void Dispose() => listener.Stop();

    private async Task ServeAsync()
    {
        while (true)
        {
            var client = await listener.AcceptTcpClientAsync();
            _ = Task.Run(() => AnswerAsync(client));
        }
    }

    private async Task AnswerAsync(TcpClient client)
    {
        using var _ = client;
        var stream = client.GetStream();
        using var reader = new StreamReader(stream, leaveOpen: true);
        var request = await reader.ReadLineAsync() ?? "";
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }

        // From "GET /asset/1/Windows HTTP/1.1" the split yields "/asset/1/Windows" as its second
        // piece, and the slash is dropped; a query after "?" falls away too.
        var path = Uri.UnescapeDataString(request.Split(' ', '?')[1][1..]);
        Requests.Enqueue(path);
        var file = Path.Combine(Folder, path);
        var reply = File.Exists(file) ? new Reply(await File.ReadAllBytesAsync(file)) : new([], "404 Not Found");
        // Faults go by the bare file name, whatever the folder, and get an empty body when the
        // file is missing.
        if (Faults.TryGetValue(Path.GetFileName(path), out var fault))
            reply = fault(reply.Body);

        // An endless reply announces no length. MissingBytes announces more than is sent, so the
        // connection closes early.
        var length = reply.IsEndless ? "" : $"Content-Length: {reply.Body.Length + reply.MissingBytes}\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {reply.Status}\r\nConnection: close\r\n{length}\r\n"));
        do
        {
            foreach (var part in reply.Body.Chunk(Slowness > 0 ? 1024 : 1 << 20))
            {
                await stream.WriteAsync(part);
                await Task.Delay(Slowness);
            }
        }
        while (reply.IsEndless);
    }
}
