using Engine;

namespace Tests;

/// <summary>Runs the tests, or one <see cref="FreshProcess"/> body when started as its child.</summary>
public static class Program
{
    public static async Task<int> Main(string[] args)
    {
        TestDate.Set(TestDate.Start);
        if (args is [FreshProcess.Switch, var type, var method, var source, ..])
        {
            // A server that a failed body left running must not keep the process alive.
            Environment.Exit(FreshProcess.RunBody(type, method, source, args[4..]));
        }

        // No test, in this process or in a child, gets near the player's own files.
        var folder = Directory.CreateTempSubdirectory("tests");
        Environment.SetEnvironmentVariable(AppFolders.FolderVariable, folder.FullName);
        Log.Sink = TestLog.Write;
        // Tests that wait for their processes hold a thread each; those with servers and sockets need some too.
        ThreadPool.SetMinThreads(4 * Environment.ProcessorCount, 4 * Environment.ProcessorCount);
        try
        {
            if (args is [QuickLook.Switch, ..])
                return FreshProcess.RunBody(typeof(QuickLook).AssemblyQualifiedName!, nameof(QuickLook.Look), "", [string.Join(' ', args[1..])]);
            return await Xunit.Runner.InProc.SystemConsole.ConsoleRunner.Run(args);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
