using System.Globalization;
using Engine;

/// <summary>
/// A text file in the profile's folder, in the place of a service that the device would report to. When it has grown long,
/// a new one begins and the last one is kept. A file that cannot be written costs only its lines.
/// </summary>
public sealed class LocalJournal(string name)
{
    private const long LongestFile = 1 << 20;

    private readonly Lock writing = new();

    public string Path => System.IO.Path.Combine(AppFolders.Persistent, name);

    public void Write(string text)
    {
        lock (writing)
        {
            try
            {
                Directory.CreateDirectory(System.IO.Path.GetDirectoryName(Path)!);
                if (new FileInfo(Path) is { Exists: true, Length: > LongestFile })
                    File.Move(Path, Path + ".old", overwrite: true);
                File.AppendAllText(Path, string.Create(CultureInfo.InvariantCulture, $"{DeviceClock.Now:yyyy-MM-dd HH:mm:ss} {text}\n"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // Not into the log, which leads here.
            }
        }
    }
}
