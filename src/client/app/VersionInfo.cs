using System.Xml.Linq;
using Engine;

/// <summary>The versions of the environment's assets and tables, and the addresses that follow from them.</summary>
public sealed class VersionInfo
{
    public const string ASSET_FOLDER_NAME = "asset";
    public const string TABLE_FOLDER_NAME = "table";
    public const string ASSET_VERSION_LOCAL_FILE_PATH = SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH + "asset_version";

    private string m_assetVersion = "";
    private string m_tableVersion = "";
    private string m_baseUrl = "";

    public string AssetVersion => m_assetVersion;
    public string TableVersion => m_tableVersion;

    /// <summary>A developer's choice, which wins over the version file.</summary>
    public string CustomAssetVersion { get; set; } = "";

    public string AssetDownloadUrl => $"{m_baseUrl}{ASSET_FOLDER_NAME}/{m_assetVersion}/{Utility.GetPlatformName()}/";
    public string TableDownloadUrl => $"{m_baseUrl}{TABLE_FOLDER_NAME}/{m_tableVersion}/";

    private static string SavedVersionFile => Path.Combine(UtilCode.ApplicationSupportPath, ASSET_VERSION_LOCAL_FILE_PATH);

    public void SetBaseURL(string baseUrl) => m_baseUrl = baseUrl;

    /// <summary>Reads a version file; false when it lacks a version.</summary>
    public bool LoadVersionInfo(XDocument document)
    {
        var hasAssetVersion = GetNodeText(document, "main/platform/assetversion", out m_assetVersion);
        if (CustomAssetVersion != "")
            m_assetVersion = CustomAssetVersion;
        else if (!hasAssetVersion)
            return false;

        return GetNodeText(document, "main/platform/tableversion", out m_tableVersion);
    }

    /// <summary>The text of the first element at a path of names from the root down.</summary>
    public static bool GetNodeText(XDocument document, string path, out string text)
    {
        IEnumerable<XContainer> found = [document];
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            found = found.SelectMany(container => container.Elements(name));

        var element = found.OfType<XElement>().FirstOrDefault();
        text = element?.Value ?? "";
        return element is not null;
    }

    /// <summary>Remembers which assets are installed.</summary>
    public bool SaveAssetVersion()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(SavedVersionFile)!);
            File.WriteAllText(SavedVersionFile, m_assetVersion + Environment.NewLine);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the version of the installed assets is not kept: {exception.Message}");
            return false;
        }
    }

    /// <summary>The version that was installed last; empty when that is not known.</summary>
    public string GetSavedAssetVersion()
    {
        try
        {
            return File.Exists(SavedVersionFile) ? File.ReadLines(SavedVersionFile).FirstOrDefault("") : "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
