using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text;

namespace Engine;

/// <summary>Takes a reply's body as it arrives. Its operations run beside the frames, one after the other.</summary>
public abstract class WebSink
{
    /// <param name="length">−1 when the server does not say.</param>
    public virtual void Begin(long length) { }

    /// <summary>False ends the transfer.</summary>
    public abstract bool Receive(ReadOnlySpan<byte> data);

    /// <param name="complete">False when the transfer failed or was aborted: leave nothing half done.</param>
    public virtual void End(bool complete) { }
}

/// <summary>
/// A web request in real time. It may be yielded by a routine, and is done only at the beginning of a frame, when
/// <see cref="Done"/> was called. Network errors and refusals by the server have flags of their own.
/// </summary>
public sealed class WebCall : Operation, IDisposable
{
    /// <summary>An answer that is taken into memory and grows beyond this many bytes is not what was asked for.</summary>
    private const int LongestAnswer = 64 << 20;

    private static int outstanding;

    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        // That of a company or a VPN does not find the server, which runs on this machine.
        UseProxy = false,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        // Servers close what idles for some seconds, and a request that goes out just then is lost.
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(4),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly HttpRequestMessage message;
    private readonly CancellationTokenSource abort = new();
    private MemoryStream? memory;
    private long received;
    private long expected = -1;
    private bool isSent;
    private readonly Intent intent = Intent.Current;
    private bool isDone;

    private WebCall(HttpMethod method, string address)
    {
        Address = address;
        message = new(method, Platform.IsWebAddress(address, out var uri) ? uri : null);
    }

    /// <summary>Called once, at the beginning of the frame in which the request is done, whatever its end.</summary>
    public event Action<WebCall>? Done;

    public string Address { get; }

    /// <summary>Seconds without a single byte after which the request fails; 0 waits for ever.</summary>
    public float Patience { get; set; } = 30;

    /// <summary>Takes the body in place of <see cref="Bytes"/>.</summary>
    public WebSink? Sink { get; set; }

    public override bool IsDone => isDone;
    public override float Progress => isDone ? 1 : Length > 0 ? Math.Min(1, (float)Received / Length) : 0;
    public long Received => Interlocked.Read(ref received);

    /// <summary>The server's answer as a number, 0 without one.</summary>
    public int Status { get; private set; }

    /// <summary>No complete answer came: no such host, no line, cut off, aborted.</summary>
    public bool IsNetworkError { get; private set; }

    /// <summary>The server answered with an error, 400 and above.</summary>
    public bool IsHttpError => Status >= 400;

    public bool Failed => IsNetworkError || IsHttpError;
    public string Error { get; private set; } = "";
    public byte[] Bytes => isDone && memory is not null ? memory.ToArray() : [];
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    /// <summary>The body's length as the server announced it, −1 when it did not; also the answer to a HEAD request.</summary>
    public long Length => Interlocked.Read(ref expected);

    /// <summary>Requests of the whole game that have not called back. Who steps the host by hand gives them real time.</summary>
    public static int Outstanding => outstanding;

    public static WebCall Get(string address) => new(HttpMethod.Get, address);

    public static WebCall Head(string address) => new(HttpMethod.Head, address);

    public static WebCall Post(string address, byte[] body, string contentType = "application/octet-stream")
    {
        var request = new WebCall(HttpMethod.Post, address);
        request.message.Content = new ByteArrayContent(body);
        request.message.Content.Headers.TryAddWithoutValidation("Content-Type", contentType);
        return request;
    }

    /// <summary>Fetches into a file; it appears under its name only when the transfer was complete and accepted.</summary>
    public static WebCall ToFile(string address, string path) => new(HttpMethod.Get, address) { Sink = new FileSink(path) };

    public WebCall With(string header, string value)
    {
        if (!message.Headers.TryAddWithoutValidation(header, value))
            message.Content?.Headers.TryAddWithoutValidation(header, value);
        return this;
    }

    public WebCall Send()
    {
        if (isSent)
            throw new InvalidOperationException($"{Address} was requested already");

        isSent = true;
        Interlocked.Increment(ref outstanding);
        _ = Task.Run(RunAsync);
        return this;
    }

    /// <summary>Sends and waits on the spot, for tools and for the few questions that must be answered before going on.</summary>
    public WebCall SendAndWait()
    {
        isSent = true;
        Task.Run(FetchAsync).GetAwaiter().GetResult();
        Finish();
        return this;
    }

    public void Abort() => abort.Cancel();

    /// <summary>Aborts it if it still runs.</summary>
    public void Dispose() => Abort();

    private async Task RunAsync()
    {
        await FetchAsync();
        MainThread.Post(() =>
        {
            Interlocked.Decrement(ref outstanding);
            Finish();
        });
    }

    private void Finish()
    {
        isDone = true;
        using var scope = intent.Resume();
        Done?.Invoke(this);
    }

    [SuppressMessage("Design", "CA1031", Justification = "Whatever goes wrong is this request's result.")]
    private async Task FetchAsync()
    {
        var complete = false;
        try
        {
            if (message.RequestUri is null)
                throw new HttpRequestException("not a web address");

            await TransferAsync();
            complete = !IsHttpError;
        }
        catch (Exception exception)
        {
            IsNetworkError = true;
            Error = abort.IsCancellationRequested ? "aborted"
                : exception is OperationCanceledException ? "no answer in time"
                : exception.Message;
        }

        try
        {
            Sink?.End(complete);
        }
        catch (Exception exception)
        {
            IsNetworkError = true;
            Error = exception.Message;
        }
        message.Dispose();
    }

    private async Task TransferAsync()
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(abort.Token);
        Renew(patience);
        using var reply = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        Status = (int)reply.StatusCode;
        if (Status is >= 300 and < 400)
            throw new HttpRequestException("sent from one address to the next");
        if (IsHttpError)
            Error = $"{Status} {reply.ReasonPhrase}";
        Interlocked.Exchange(ref expected, reply.Content.Headers.ContentLength ?? -1);

        // The text of a refusal is no file content.
        var sink = IsHttpError ? null : Sink;
        sink?.Begin(Length);
        await using var body = await reply.Content.ReadAsStreamAsync(patience.Token);
        var buffer = new byte[64 * 1024];
        while (true)
        {
            Renew(patience);
            var count = await body.ReadAsync(buffer, patience.Token);
            if (count == 0)
                return;

            if (Interlocked.Add(ref received, count) > LongestAnswer && sink is null)
                throw new IOException("the answer does not end");
            if (sink is null)
                (memory ??= new()).Write(buffer, 0, count);
            else if (!sink.Receive(buffer.AsSpan(0, count)))
                throw new IOException("the receiver gave up");
        }
    }

    private void Renew(CancellationTokenSource patience)
    {
        if (Patience > 0)
            patience.CancelAfter(TimeSpan.FromSeconds(Patience));
    }

    private sealed class FileSink(string path) : WebSink
    {
        private readonly string beside = $"{path}.{Guid.NewGuid():N}.part";
        private FileStream? file;

        public override void Begin(long length)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            file = new(beside, FileMode.CreateNew);
        }

        public override bool Receive(ReadOnlySpan<byte> data)
        {
            file!.Write(data);
            return true;
        }

        public override void End(bool complete)
        {
            if (file is null)
                return;

            file.Dispose();
            if (complete)
                File.Move(beside, path, overwrite: true);
            else
                File.Delete(beside);
        }
    }
}
