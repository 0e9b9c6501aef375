using System.Security.Cryptography;
using Engine;

namespace Brask.DataTypes;

public static partial class TableHelper
{
    /// <summary>
    /// Scrambles the tables. It keeps curious editors out of them and is no secret: client, server and publisher read
    /// it here.
    /// </summary>
    public static readonly byte[] AESKey = SHA256.HashData("Twin Realms tables"u8);

    /// <summary>Scramble the rows of the form that the table tools exchange.</summary>
    public static byte UcKey1 { get; set; } = AESKey[0];
    public static byte UcKey2 { get; set; } = AESKey[1];

    public static readonly Languages[] SupportedLanguages = [Languages.Japanese, Languages.Korean];

    private const string BinaryExtension = ".bytes";

    /// <summary>Play leaves this at none: the download puts the player's language into the plain directory.</summary>
    public static Languages TargetLanguage { get; set; }

    public enum TableFileFormat
    {
        Binary = 0,
        Text = 1,
    }

    public static string GetLocalizedTableDirectory() => TargetLanguage == Languages.None
        ? Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DATA_TABLE_PATH)
        : Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DATA_TABLE_LOCALIZE_PATH, TargetLanguage.ToString());

    public static string GetBaseTableDirectory(string directory) =>
        Path.Combine(UtilCode.ApplicationSupportPath, directory == "" ? SystemDefine.DATA_TABLE_PATH : directory + "/");

    public static string GetAssetName(Type type) => GetTableName(type) + BinaryExtension;

    public static string GetAssetName<T>() => GetAssetName(typeof(T));

    public static string GetFileName_Binary<T>() => Path.Combine(GetLocalizedTableDirectory(), GetAssetName<T>());

    public static string GetFileName_BIN(string subDirectory, string tableName) =>
        AppFolders.JoinBelow(GetLocalizedTableDirectory(), Path.Combine(subDirectory, tableName + BinaryExtension));

    /// <summary>The text source of a table, relative to the folder that the table tools work in.</summary>
    public static string GetFileName_CSV(string subDirectory, string tableName) =>
        Path.Combine(SystemDefine.ASSETS_PATH, SystemDefine.DATA_TABLE_PATH, subDirectory, tableName + SystemDefine.CSV_EXTENSION);

    public static string GetPrePlayFileName_CSV<T>() =>
        Path.Combine(SystemDefine.RESOURCES_PATH, SystemDefine.UI_PREPLAY_TABLE_PATH, GetTableName<T>() + SystemDefine.CSV_EXTENSION);
}
