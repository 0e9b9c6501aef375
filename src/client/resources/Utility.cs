using System.Security.Cryptography;
using Engine;

/// <summary>Names, places and digests of bundle files.</summary>
public static class Utility
{
    public const string AssetBundlesOutputPath = "AssetBundles";
    public const string ASSET_BUNDLE_PATCH_INFO_FILE = "_asset_bundle_patch_info.byte";
    public const string ASSET_BUNDLE_PATCH_TUTORIAL_INFO_FILE = "_asset_bundle_patch_tutorial_info.byte";
    public const string ASSET_BUNDLE_DIFF_PATCH_ORIGINAL_INFO_FILE = "_asset_bundle_original_info.byte";
    public const string ASSET_BUNDLE_PATCH_INFO_TXTFILE = "_asset_bundle_patch_info.txt";
    public const string ASSET_BUNDLE_PATCH_TUTORIAL_INFO_TXTFILE = "_asset_bundle_patch_tutorial_info.txt";
    public const string ASSET_BUNDLE_ASSET_PATH_INFO_FILE = "_assetpath_info.byte";

    public const string ASSET_DATA_BUNDLE_NAME = "root_datatable";
    public const string ASSET_TABLE_BUNDLE_NAME = "root_assettable";
    public const string ASSET_TABLE_FULL_PATH = "Assets/PatchResources/AssetTable/AssetTable.asset";
    public const string ASSET_LOWER_PATH = "assets/";

    /// <summary>Followed by the scene's name in lower case.</summary>
    public const string SCENE_BUNDLE_PREFIX = "scene_";

    /// <summary>Followed by the version that the patches start from.</summary>
    public const string PATCH_FOLDER_PREFIX = "patch_";

    public const string BUNDLE_EXTENSION = ".bundle";
    public const string PATCH_EXTENSION = ".patch";
    public const string PATCHED_EXTENSION = ".patched";

    private const string PatchFolder = "patch";

    /// <summary>Where an asset may lie within its bundle, the preferred folder first.</summary>
    public static readonly string[] PATCHRESOURCES_LOWER_PATH = ["patchresources/", "patchresourcestutorial/"];

    /// <summary>Holds the patches of a run, and what they made until it is checked.</summary>
    public static string PatchDirectory => Path.Combine(UtilCode.ApplicationSupportPath, PatchFolder);

    /// <exception cref="InvalidDataException">A server's name that would lead out of the folder.</exception>
    public static string GetLocalAssetBundleFullPath(string assetBundleName) =>
        Below(SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH, assetBundleName + BUNDLE_EXTENSION);

    public static string GetLocalAssetTableFullPath(string assetTableName) =>
        Below(SystemDefine.DOWNLOADABLE_ASSET_TABLE_PATH, assetTableName + ".bytes");

    /// <inheritdoc cref="GetLocalAssetBundleFullPath"/>
    public static string GetPatchFullPath(string fileName) => Below(PatchFolder, fileName);

    public static byte[] GetMD5Hash(string path)
    {
        using var stream = File.OpenRead(path);
        return MD5.HashData(stream);
    }

    public static byte[] GetMD5Hash(byte[] bytes) => MD5.HashData(bytes);

    public static string HumanReadableByteCount(long bytes)
    {
        const int unit = 1024;
        if (bytes < unit)
            return bytes + " B";

        var power = (int)(MathF.Log(bytes) / MathF.Log(unit));
        return $"{bytes / Math.Pow(unit, power):F2} {"kMGTPE"[power - 1]}B";
    }

    public static string GetPlatformName() => GetPlatformForAssetBundles(Platform.Current);

    /// <summary>The name in addresses; empty for a platform without bundles of its own.</summary>
    public static string GetPlatformForAssetBundles(PlatformKind platform) => platform switch
    {
        PlatformKind.Android => "Android",
        PlatformKind.IPhone => "iOS",
        PlatformKind.WindowsPlayer => "Windows",
        PlatformKind.MacPlayer => "OSX",
        PlatformKind.WebPlayer => "WebGL",
        _ => "",
    };

    private static string Below(string folder, string name) =>
        AppFolders.JoinBelow(Path.Combine(UtilCode.ApplicationSupportPath, folder), name);
}
