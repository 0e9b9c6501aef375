using System.Collections.Concurrent;
using Engine;

namespace Tests.Net;

/// <summary>A test that provokes failures and keeps what is logged of them. The log is static, so it takes turns with the host's tests.</summary>
[Collection("Host")]
public abstract class LoggedTest : IDisposable
{
    private readonly Action<LogLevel, string> sink = Log.Sink;

    protected LoggedTest() => Log.Sink = (_, text) => Logged.Enqueue(text);

    protected ConcurrentQueue<string> Logged { get; } = [];

    public void Dispose()
    {
        Log.Sink = sink;
        GC.SuppressFinalize(this);
    }
}
