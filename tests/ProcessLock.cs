namespace Tests;

/// <summary>Lets processes take turns, by lock files. A process that dies gives its place back.</summary>
public static class ProcessLock
{
    /// <summary>Waits for one of the places of that name; it is held until the result is disposed.</summary>
    public static IDisposable Take(string path, int places = 1)
    {
        for (; ; Thread.Sleep(50))
        {
            for (var place = 0; place < places; place++)
            {
                try
                {
                    return new FileStream($"{path}.{place}.lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                }
                catch (IOException exception) when (exception is not DirectoryNotFoundException)
                {
                    // Another process has this place.
                }
            }
        }
    }
}
