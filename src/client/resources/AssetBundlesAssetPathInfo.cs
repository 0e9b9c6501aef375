using System.Text;

/// <summary>Where an asset lies: its bundle, and its path there once for each extension.</summary>
public sealed class AssetInBundleInfo
{
    public const string PATCH_RESOURCE_PATH_PREFIX = "assets/patchresources/";

    private AssetInBundleInfo(string bundleName, string assetPath, string searchPath) =>
        (m_bundleName, m_assetPathInBundleList, m_searchPath) = (bundleName, [assetPath], searchPath);

    public string m_bundleName { get; }
    public List<string> m_assetPathInBundleList { get; }

    /// <summary>What the game calls it: without the two outer folders and the extension.</summary>
    public string m_searchPath { get; }

    public static AssetInBundleInfo Create(string bundleName, string assetPath) =>
        new(bundleName, assetPath, Path.ChangeExtension(string.Join('/', assetPath.Split('/').Skip(2)), null));

    public void AddAssetPath(string assetPath) => m_assetPathInBundleList.Add(assetPath);
}

/// <summary>Where a scene lies.</summary>
public sealed record SceneAssetInBundleInfo(string m_bundleName, string m_scenePath)
{
    public string m_serchPath { get; } = m_scenePath.ToLowerInvariant();

    public static SceneAssetInBundleInfo Create(string bundleName, string scenePath) =>
        new(bundleName, scenePath.Split('/')[^1].Replace(".scene", ""));
}

/// <summary>A plain list of all that the bundles hold, for people and tools; the game itself asks the asset table.</summary>
public sealed class AssetBundlesAssetPathInfo
{
    public enum AssetType
    {
        General = 0,
        Scene = 1,
    }

    public readonly record struct AssetPathContent(AssetType m_type, string m_bundleName, string m_assetPath);

    public List<AssetPathContent> m_assetPathContentList { get; } = [];

    public void Clear() => m_assetPathContentList.Clear();

    public void Add(AssetType type, string bundleName, string assetPath) => m_assetPathContentList.Add(new(type, bundleName, assetPath));

    public void Save(string path)
    {
        using var writer = new BinaryWriter(File.Create(path), Encoding.UTF8);
        writer.Write(m_assetPathContentList.Count);
        foreach (var content in m_assetPathContentList)
        {
            writer.Write((int)content.m_type);
            writer.Write(content.m_bundleName);
            writer.Write(content.m_assetPath);
        }
    }

    public void Load(byte[] bytes)
    {
        Clear();
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        for (var left = reader.ReadInt32(); left > 0; left--)
            Add((AssetType)reader.ReadInt32(), reader.ReadString(), reader.ReadString());
    }
}
