/*
 * Both paths give the same persistent folder, so their files share it.
 */
using Engine;

public static partial class UtilCode
{
    public static string platformDataPath => AppFolders.Persistent;

    public static string ApplicationSupportPath => AppFolders.Persistent;
}
