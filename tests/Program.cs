using Engine;

namespace Tests;

/// <summary>Runs the tests, or one <see cref="FreshProcess"/> body when started as its child.</summary>
public static class Program
{
    public static Task<int> Main(string[] args)
    {
        if (args is [FreshProcess.Switch, var type, var method, ..])
            return Task.FromResult(FreshProcess.RunBody(type, method, args[3..]));

        Log.Sink = TestLog.Write;
        return Xunit.Runner.InProc.SystemConsole.ConsoleRunner.Run(args);
    }
}
