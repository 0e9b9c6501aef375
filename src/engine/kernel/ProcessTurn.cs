using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Lets the processes that change a file or a folder do it one after the other, until each disposes its turn.</summary>
public sealed class ProcessTurn : IDisposable
{
    private readonly Mutex? mutex;

    public ProcessTurn(string path)
    {
        try
        {
            var name = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(path))), 0, 16);
            mutex = new Mutex(false, @"Global\TwinRealms." + name);
            mutex.WaitOne();
        }
        catch (AbandonedMutexException)
        {
            // The one before was killed; the turn is ours.
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // On a full disk, for one. Whoever comes at the same time is rarer than that.
            Log.Warning($"{path} is changed without waiting for others: {exception.Message}");
        }
    }

    public void Dispose()
    {
        mutex?.ReleaseMutex();
        mutex?.Dispose();
    }
}
