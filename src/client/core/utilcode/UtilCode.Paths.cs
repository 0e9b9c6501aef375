using Engine;

public static partial class UtilCode
{
    public static string platformDataPath => AppFolders.Persistent;

    public static string ApplicationSupportPath => AppFolders.Persistent;

    /// <summary>Makes a folder with those above it. Whoever needs it to be there finds out when he writes.</summary>
    public static void CreateDirectoryWithNoBackupFlag(string directoryPath)
    {
        try
        {
            Directory.CreateDirectory(directoryPath);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
        }
    }

    public static void CreateDirectoryWithNoBackupFlagIfNotExist(string directoryPath) => CreateDirectoryWithNoBackupFlag(directoryPath);

    /// <summary>Makes a folder and those above it below the working folder.</summary>
    public static void CreateRelativeDirectoryIfItDoesNotExist(string relativePath) =>
        CreateDirectoryWithNoBackupFlag(Path.Combine([Environment.CurrentDirectory, .. SplitString(relativePath, '/')]));

    /// <summary>The path from the project's resource folder on; empty for one that lies elsewhere.</summary>
    public static string ConvertRelativeResourcesPath(string path) => ConvertToRelativePath("Assets/Resources/", path);

    /// <inheritdoc cref="ConvertRelativeResourcesPath"/>
    public static string ConvertRelativePatchResourcesPath(string path) => ConvertToRelativePath("Assets/PatchResources", path);

    /// <summary>The path from a root folder on, with slashes; empty for one that lies elsewhere.</summary>
    public static string ConvertToRelativePath(string rootPath, string path)
    {
        path = path.Replace('\\', '/');
        var start = path.IndexOf(rootPath, StringComparison.Ordinal);
        return start < 0 ? "" : path[start..];
    }
}
