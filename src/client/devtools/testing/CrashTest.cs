/// <summary>Fails on purpose, to see what becomes of the reports.</summary>
public static class CrashTest
{
    /// <summary>Costs the frame's hook.</summary>
    public static void NativeCrashTest() => throw new InvalidOperationException(nameof(NativeCrashTest));

    /// <summary>Ends the game: nobody catches what a thread of its own throws.</summary>
    public static void WorkerThreadNativeCrashTest() =>
        new Thread(static () => throw new InvalidOperationException(nameof(WorkerThreadNativeCrashTest))).Start();
}
