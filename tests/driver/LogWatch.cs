using Engine;

namespace Tests;

/// <summary>Collects what client and server log that should fail a walk: errors, requests that the server does not know, and content that is missing.</summary>
internal sealed class LogWatch
{
    private const string UnknownRequest = "not known to this server";

    private readonly Lock gate = new();
    private readonly Dictionary<string, int> expected = [];
    private readonly List<string> unexpected = [];

    public LogWatch() => TestLog.ListenerOfAll += Hear;

    public Func<int> Expect(string text)
    {
        lock (gate)
            expected[text] = 0;
        return () =>
        {
            lock (gate)
                return expected[text];
        };
    }

    public string[] TakeUnexpected()
    {
        lock (gate)
        {
            var taken = unexpected.ToArray();
            unexpected.Clear();
            return taken;
        }
    }

    private void Hear(LogLevel level, string line)
    {
        if (level != LogLevel.Error && !line.Contains(UnknownRequest) && !line.StartsWith(MissingContent.Warning))
            return;

        lock (gate)
        {
            if (expected.Keys.FirstOrDefault(line.Contains) is { } text)
                expected[text]++;
            else
                unexpected.Add($"Logged: {line}");
        }
    }
}
