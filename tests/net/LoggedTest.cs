using System.Collections.Concurrent;

namespace Tests.Net;

/// <summary>A test that provokes failures and keeps what is logged of them.</summary>
[Collection("Host")]
public abstract class LoggedTest : IDisposable
{
    protected LoggedTest() => TestLog.ListenerOfAll = (_, text) => Logged.Enqueue(text);

    protected ConcurrentQueue<string> Logged { get; } = [];

    public void Dispose()
    {
        TestLog.ListenerOfAll = null;
        GC.SuppressFinalize(this);
    }
}
