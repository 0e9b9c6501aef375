using System.Collections.Concurrent;
using Engine;

namespace Tests;

/// <summary>The log is one for the process, and tests run side by side: each is told what it logged itself.</summary>
public static class TestLog
{
    private static readonly ConcurrentDictionary<string, Action<LogLevel, string>> Listeners = new();

    /// <summary>Empty in a process of its own, where there is one test.</summary>
    private static string Test => TestContext.Current.Test?.UniqueID ?? "";

    /// <summary>Tells the running test of its lines, in place of showing them if it fails, until the result is disposed.</summary>
    public static IDisposable Listen(Action<LogLevel, string> listener)
    {
        Listeners[Test] = listener;
        return new Ending(Test);
    }

    /// <summary>The process runs one test only: what nobody listens to belongs to its output.</summary>
    public static bool IsAlone { get; set; }

    /// <summary>Hears every line of the process, also those of threads that belong to no test.</summary>
    public static Action<LogLevel, string>? ListenerOfAll { get; set; }

    public static void Write(LogLevel level, string text)
    {
        ListenerOfAll?.Invoke(level, text);
        if (Listeners.TryGetValue(Test, out var listener))
        {
            listener(level, text);
            return;
        }
        if (IsAlone)
        {
            Console.Error.WriteLine($"[{level}] {text}");
            return;
        }

        try
        {
            TestContext.Current.TestOutputHelper?.WriteLine($"[{level}] {text}");
        }
        catch (InvalidOperationException)
        {
            // A thread logged after its test had ended.
        }
    }

    private sealed class Ending(string test) : IDisposable
    {
        public void Dispose() => Listeners.TryRemove(test, out _);
    }
}
