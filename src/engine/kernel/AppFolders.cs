namespace Engine;

/// <summary>The folders that the game may write to.</summary>
public static class AppFolders
{
    /// <summary>The environment variable that moves <see cref="Persistent"/>, for this process and those that it starts.</summary>
    public const string FolderVariable = "TWIN_REALMS_FOLDER";

    /// <summary>What survives: downloads, options, lists. A setting, so that tests and several clients keep apart.</summary>
    public static string Persistent { get; set; } = Environment.GetEnvironmentVariable(FolderVariable) ??
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "TwinRealms");

    public static string Temporary { get; set; } = Path.Combine(Path.GetTempPath(), "TwinRealms");

    /// <summary>
    /// Joins a name that came from outside (a server, a table) below a folder. False when the result would leave it.
    /// </summary>
    public static bool TryJoinBelow(string folder, string name, out string path)
    {
        path = "";
        if (string.IsNullOrWhiteSpace(name) || name.Contains('\0'))
            return false;

        name = name.Replace('\\', '/');
        if (Path.IsPathRooted(name) || name.Contains(':'))
            return false;

        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var joined = Path.GetFullPath(Path.Combine(root, name));
        if (!joined.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return false;

        path = joined;
        return true;
    }

    /// <inheritdoc cref="TryJoinBelow"/>
    /// <exception cref="InvalidDataException">The result would leave the folder.</exception>
    public static string JoinBelow(string folder, string name) => TryJoinBelow(folder, name, out var path)
        ? path
        : throw new InvalidDataException($"\"{name}\" is no name for a file of the folder {folder}.");
}
