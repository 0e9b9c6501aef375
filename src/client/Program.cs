/*
 * Exits with 2 before a window is made if the settings cannot be read, else runs the client and
 * exits with 0.
 */
using Engine;

ClientSettings settings;
try
{
    settings = ClientSettings.Read(args, Environment.GetEnvironmentVariable);
}
catch (ArgumentException exception)
{
    Log.Error(exception.Message);
    return 2;
}

using var window = new WindowDisplay { FullScreen = settings.FullScreen };
using var client = new GameClient(window, settings, live: true);
client.Run();
return 0;
