using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The server cannot start with the file of the accounts; says why, and what to do.</summary>
internal sealed class AccountsException : IOException
{
    /// <summary>A new file and its journal take about as much.</summary>
    private const long LeastSpace = 2 << 20;

    public AccountsException(string file, Exception cause) : base("", cause)
    {
        File = Path.GetFullPath(file);
        var reason = cause.Message.ReplaceLineEndings(" ").TrimEnd('.');
        (Text, Message) = cause switch
        {
            InvalidDataException or SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB } =>
                (BuiltInTextEnum.SERVER_FAULT_DAMAGED_ACCOUNTS, $"The accounts in {File} cannot be read: {reason}. Put back a copy, or move the file away to begin anew."),
            _ when FreeSpace(File) < LeastSpace => (BuiltInTextEnum.SERVER_FAULT_FULL_DISK, $"The accounts in {File} cannot be written: the disk is full. Make room on it."),
            _ => (BuiltInTextEnum.SERVER_FAULT_PROTECTED_ACCOUNTS, $"The accounts in {File} cannot be written: {reason}. Allow it for the file and its folder."),
        };
    }

    /// <summary>What the player reads.</summary>
    public BuiltInTextEnum Text { get; }

    public string File { get; }

    public override string Message { get; }

    private static long FreeSpace(string path) => Directory.Exists(path) ? new DriveInfo(path).AvailableFreeSpace : FreeSpace(Path.GetDirectoryName(path)!);
}
