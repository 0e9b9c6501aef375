namespace Brask.DataTypes;

/// <summary>One published table file: where it belongs, and how the client knows that it has it.</summary>
public sealed class TableFileInfo : ICloneable
{
    /// <summary>Without folder and extension.</summary>
    public string FileName { get; set; } = "";

    /// <summary>The folder below the table directory; empty for the directory itself.</summary>
    public string SubDirectory { get; set; } = "";
    public int Version_Major { get; set; }
    public int Version_Minor { get; set; }

    /// <summary>The MD5 digest of the file as it is stored.</summary>
    public byte[] Hash { get; set; } = [];
    public int FileSize { get; set; }

    /// <exception cref="EndOfStreamException">The list is cut off or damaged.</exception>
    public static TableFileInfo Create(TableReader reader) => new()
    {
        FileName = reader.ReadByteString(),
        SubDirectory = reader.ReadByteString(),
        Version_Major = reader.ReadInt32(),
        Version_Minor = reader.ReadInt32(),
        Hash = reader.ReadArray<byte>(reader.ReadCount(1)),
        FileSize = reader.ReadInt32(),
    };

    public static void Write(BinaryWriter writer, TableFileInfo instance)
    {
        writer.WriteByteString(instance.FileName);
        writer.WriteByteString(instance.SubDirectory);
        writer.Write(instance.Version_Major);
        writer.Write(instance.Version_Minor);
        writer.Write(instance.Hash.Length);
        writer.Write(instance.Hash);
        writer.Write(instance.FileSize);
    }

    public object Clone()
    {
        var copy = (TableFileInfo)MemberwiseClone();
        copy.Hash = [.. Hash];
        return copy;
    }

    public override string ToString() => SubDirectory == "" ? FileName : $"{SubDirectory}\\{FileName}";
}

/// <summary>All table files of a release, in the order of the published list.</summary>
public sealed class TableFileInfoCollection : List<TableFileInfo>
{
    /// <inheritdoc cref="TableFileInfo.Create"/>
    public static TableFileInfoCollection Create(TableReader reader)
    {
        var list = new TableFileInfoCollection();
        for (var left = reader.ReadCount(1); left > 0; left--)
            list.Add(TableFileInfo.Create(reader));
        return list;
    }

    public static void Write(BinaryWriter writer, TableFileInfoCollection instance)
    {
        writer.Write(instance.Count);
        foreach (var file in instance)
            TableFileInfo.Write(writer, file);
    }

    /// <summary>The same file in the same state; sizes are not compared.</summary>
    public bool HasValue(TableFileInfo other) => Exists(file =>
        file.FileName == other.FileName && file.SubDirectory == other.SubDirectory &&
        file.Version_Major == other.Version_Major && file.Version_Minor == other.Version_Minor &&
        file.Hash.AsSpan().SequenceEqual(other.Hash));

    public bool HasValue_OnlyFileName(string subDirectoryName, string fileName) =>
        Exists(file => file.FileName == fileName && file.SubDirectory == subDirectoryName);
}
