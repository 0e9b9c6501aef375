using Engine;
using Publisher;

if (args is not [var target])
{
    Log.Error("Say into which folder to publish.");
    return 2;
}

try
{
    new Publication(Assets.FindContentFolder(), target).Update();
    return 0;
}
catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
{
    Log.Error(exception.Message);
    return 1;
}
