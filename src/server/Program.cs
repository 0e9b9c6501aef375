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

using var ended = new ManualResetEventSlim();
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
try
{
    using var server = new LocalServer(settings);
    Log.Info($"The server is up. Clients find it at {server.EnvironmentAddress}");
    if (settings.EndsWithInput)
        while (Console.In.ReadLine() is not null) { }
    else
        ended.Wait();
    return 0;
}
catch (IOException exception)
{
    Log.Error(exception.Message);
    return 1;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    ended.Set();
}
