using System.Collections.Concurrent;

namespace Tests.Net;

/// <summary>A test that provokes failures and keeps what is logged of them, on whatever thread.</summary>
public abstract class LoggedTest : IDisposable
{
    private readonly IDisposable listening;

    protected LoggedTest() => listening = TestLog.Listen((_, text) => Logged.Enqueue(text));

    protected ConcurrentQueue<string> Logged { get; } = [];

    public void Dispose()
    {
        listening.Dispose();
        GC.SuppressFinalize(this);
    }
}
