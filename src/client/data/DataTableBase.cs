using System.Security.Cryptography;
using Engine;

/// <summary>
/// A table kept column by column in one asset. The publisher makes it from the table's source; the game loads it and
/// reads rows through small handles.
/// </summary>
public abstract class DataTableBase : DataAsset
{
    /// <summary>The digest of the source that the asset was made from.</summary>
    public byte[] m_Hash = [];
    public string m_SourceDataPath = "";

    public string SourceDataPath => m_SourceDataPath;

    public static string GetAssetName<T>() => typeof(T).Name;

    public static string GetAssetOutputPath<T>(bool preplay) => GetAssetOutputPath(GetAssetName<T>(), preplay);

    public static string GetAssetOutputPath(string assetName, bool preplay) =>
        (preplay ? "Assets/Resources/PrePlay/DataTable/" : "Assets/PatchResources/DataTable/") + assetName + ".asset";

    /// <summary>The block of that name in the table assets; null when there is none.</summary>
    public static T? LoadBlock<T>() where T : DataTableBase =>
        SingletonObject<GameResourceManager>.instance.LoadTable<T>(SystemDefine.DATA_TABLE_PATH + GetAssetName<T>());

    public void UpdateHash(string sourceDataPath)
    {
        m_SourceDataPath = sourceDataPath;
        m_Hash = MD5.HashData(File.ReadAllBytes(sourceDataPath));
    }

    /// <summary>Says so when the source has changed since the asset was made. For tools.</summary>
    public void Validation()
    {
        if (m_Hash.Length > 0 && File.Exists(m_SourceDataPath) && !m_Hash.AsSpan().SequenceEqual(MD5.HashData(File.ReadAllBytes(m_SourceDataPath))))
            Debug.LogWarning($"{GetType().Name} is older than {m_SourceDataPath}.");
    }
}

/// <summary>A block that the publisher fills from the rows of a table's source.</summary>
public interface IBuiltFrom<T>
{
    void Build(List<T> rows);
}

/// <summary>A block that the publisher fills from documents among the tables' sources.</summary>
public interface IBuiltFromDocument
{
    /// <summary>The name of its files, one in each feature's folder; it may hold a "*".</summary>
    string DocumentName { get; }
    string AssetName { get; }

    void Build(string[] documentPaths);
}

/// <summary>A block with a source table of its own: that table needs no binary file.</summary>
public abstract class DataBlockBase<T> : DataTableBase, IBuiltFrom<T>
{
    public static Type GetDataBlockSourceDataType() => typeof(T);

    public abstract void Build(List<T> rows);

    /// <summary>Fills every public array from the rows' property of the same name.</summary>
    protected void FillColumns(List<T> rows)
    {
        foreach (var column in GetType().GetFields())
        {
            if (column.FieldType.GetElementType() is not { } element || typeof(T).GetProperty(column.Name) is not { } property)
                continue;

            var values = System.Array.CreateInstance(element, rows.Count);
            for (var row = 0; row < rows.Count; row++)
                values.SetValue(property.GetValue(rows[row]), row);
            column.SetValue(this, values);
        }
    }
}
