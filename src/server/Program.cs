using System.Runtime.InteropServices;
using Engine;
using Server;

ServerSettings settings;
try
{
    settings = ServerSettings.Read(args);
}
catch (ArgumentException exception)
{
    Log.Error(exception.Message);
    return 2;
}

var ended = new ManualResetEventSlim();
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
try
{
    do
    {
        using var server = new LocalServer(settings);
        Log.Info($"The server is up. Clients find it at {server.EnvironmentAddress}");
        Answer("Started");
        if (settings.EndsWithInput)
            new Thread(EndWithInput) { IsBackground = true }.Start();
        // ./play hears and tells only once.
        settings = settings with { EndsWithInput = false };
        while (!ended.Wait(TimeSpan.FromHours(1)) && !server.IsToRestart) { }
    }
    while (!ended.IsSet);
    return 0;
}
catch (IOException exception)
{
    Log.Error(exception.Message);
    var fault = exception is AccountsException accounts ? $"{accounts.Text} {accounts.File}" : $"{BuiltInTextEnum.SERVER_FAULT_OTHER} {exception.Message}";
    Answer($"{fault}\n{exception.Message}");
    return 1;
}

// ./play waits for it, and hands the first line of a fault to the title.
void Answer(string text)
{
    if (settings.EndsWithInput)
        Console.Out.WriteLine(text);
}

// On a thread of its own, as reading can't be interrupted by a signal.
void EndWithInput()
{
    while (Console.In.ReadLine() is not null) { }
    ended.Set();
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    ended.Set();
}
