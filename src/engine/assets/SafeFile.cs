namespace Engine;

/// <summary>Replaces a file in one go: whoever reads it finds the old or the new one, never half of it.</summary>
public static class SafeFile
{
    /// <summary>The mode of a file that nobody but its owner reads.</summary>
    public const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <param name="former">
    /// Where the replaced file stays, for what nobody could make anew. Only their owner can read the two, and a power cut harms
    /// neither: that takes time, as all else that was written lately may have to reach the disk first.
    /// </param>
    public static void Write(string path, Action<Stream> write, string? former = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = $"{path}.{Guid.NewGuid():N}.new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (former is not null && !OperatingSystem.IsWindows())
            options.UnixCreateMode = OwnerOnly;
        try
        {
            using (var stream = new FileStream(beside, options))
                write(stream);

            if (former is not null)
            {
                // Else the disk may know the name before the content.
                using (var written = File.OpenHandle(beside, access: FileAccess.ReadWrite))
                    RandomAccess.FlushToDisk(written);
                if (File.Exists(path))
                    File.Move(path, former, overwrite: true);
            }
            File.Move(beside, path, overwrite: true);
        }
        finally
        {
            File.Delete(beside);
        }
    }

    /// <summary>Leaves the file to its owner alone.</summary>
    public static void Protect(string path)
    {
        if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(path) != OwnerOnly)
            File.SetUnixFileMode(path, OwnerOnly);
    }
}
