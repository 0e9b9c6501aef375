using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace Tests;

/// <summary>
/// Runs a static method of a test class in a process of its own. The client keeps its state in statics that are
/// never reset, so whatever starts a client needs one.
/// </summary>
public static class FreshProcess
{
    public const string Switch = "--fresh";

    /// <summary>Only one that hangs takes so long, however busy the machine is.</summary>
    private const int MostSeconds = 600;

    /// <summary>Faults that fail the body of this process once it has ended.</summary>
    public static List<string> LateFaults { get; } = [];

    /// <summary>In the fresh process: the file of the test that started it, its class, and what it gave the body.</summary>
    public static string Source { get; private set; } = "";
    public static string TestClass { get; private set; } = "";
    public static string Argument { get; private set; } = "";

    /// <summary>Runs <paramref name="body"/>, a static method without captured state, and fails with its output.</summary>
    public static void Run(Action body, [CallerFilePath] string source = "") => Start(body.Method, [source]);

    public static void Run(Action<string> body, string argument, int seconds = MostSeconds, [CallerFilePath] string source = "") =>
        Start(body.Method, [source, argument], seconds);

    /// <summary>
    /// All code is optimized from the first call, as it is for whoever has played a minute. Until then the runtime boxes
    /// numbers, and when that ends depends on how busy the machine is. So does code that was compiled ahead.
    /// </summary>
    public static void RunOptimized(Action body, [CallerFilePath] string source = "") => Start(body.Method, [source], isOptimized: true);

    private static void Start(MethodInfo body, string[] arguments, int seconds = MostSeconds, bool isOptimized = false)
    {
        // The test runs of several checkouts share the cores.
        using var turn = ProcessLock.Take(Path.Combine(Path.GetTempPath(), "twin-realms-client"), Environment.ProcessorCount);
        var info = new ProcessStartInfo(Environment.ProcessPath!)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            WorkingDirectory = AppContext.BaseDirectory,
            // A desktop that writes 1,5, behind a proxy: whatever follows the machine's culture or its network settings shows itself.
            Environment = { ["LC_ALL"] = "de_DE.UTF-8", ["http_proxy"] = "http://127.0.0.1:9" },
        };
        foreach (var argument in (string[])[Switch, body.DeclaringType!.AssemblyQualifiedName!, body.Name, .. arguments])
            info.ArgumentList.Add(argument);
        if (isOptimized)
            info.Environment["DOTNET_TieredCompilation"] = info.Environment["DOTNET_ReadyToRun"] = "0";

        using var process = Process.Start(info)!;
        var output = process.StandardOutput.ReadToEndAsync();
        var errors = process.StandardError.ReadToEndAsync();
        var ended = process.WaitForExit(TimeSpan.FromSeconds(seconds));
        if (!ended)
            process.Kill(entireProcessTree: true);

        var text = $"{output.Result}\n{errors.Result}";
        Assert.True(ended, $"{body.Name} was still running after {seconds} s\n{text}");
        Assert.True(process.ExitCode == 0, $"{body.Name} ended with code {process.ExitCode}\n{text}");
    }

    internal static int RunBody(string type, string method, string source, string[] arguments)
    {
        (TestLog.IsAlone, Log.Sink) = (true, TestLog.Write);
        try
        {
            var test = Type.GetType(type, throwOnError: true)!;
            (Source, TestClass, Argument) = (source, test.Name, arguments.FirstOrDefault(""));
            test.GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!
                .Invoke(null, BindingFlags.DoNotWrapExceptions, null, [.. arguments], null);
            LateFaults.AddRange(SeenFile.Finish());
        }
        catch (Exception exception)
        {
            LateFaults.Add(exception.ToString());
        }
        LateFaults.ForEach(Console.Error.WriteLine);
        return Math.Min(LateFaults.Count, 1);
    }
}
