using System.Text;
using Engine;

/// <summary>Names, sizes and digests of published files: how the client knows what it lacks and whether it arrived whole.</summary>
public sealed class AssetBundlePatchInfo
{
    public readonly record struct AssetBundleInfo(long m_fileSize, byte[] m_hash);

    private readonly Dictionary<string, AssetBundleInfo> m_Table = [];

    public int Count => m_Table.Count;

    public void Add(FileInfo fileInfo, byte[] hash) => m_Table.Add(fileInfo.Name, new(fileInfo.Length, hash));

    public void Add(string name, AssetBundleInfo info) => m_Table.Add(name, info);

    public bool IsFileExists(string name) => m_Table.ContainsKey(name);

    public byte[]? GetHash(string name) => m_Table.TryGetValue(name, out var info) ? info.m_hash : null;

    public long GetFileSize(string name) => m_Table.GetValueOrDefault(name).m_fileSize;

    /// <summary>A file is exactly what this list says.</summary>
    public bool Matches(string name, string path) => m_Table.TryGetValue(name, out var info)
        && new FileInfo(path) is { Exists: true } file && file.Length == info.m_fileSize
        && Utility.GetMD5Hash(path).AsSpan().SequenceEqual(info.m_hash);

    public bool RemoveInfo(string name) => m_Table.Remove(name);

    public void Clear() => m_Table.Clear();

    public IEnumerable<string> GetFileNameEnumerator() => m_Table.Keys;

    /// <exception cref="Exception">The list is damaged; what was read before stays.</exception>
    public void Load(byte[] bytes)
    {
        Clear();
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var name = reader.ReadString();
            var size = reader.ReadInt64();
            var length = reader.ReadInt32();
            if (length < 0 || length > bytes.Length - reader.BaseStream.Position)
                throw new InvalidDataException($"{name}: a digest of {length} bytes");
            m_Table.Add(name, new(size, reader.ReadBytes(length)));
        }
    }

    public void Save(string path) => SafeFile.Write(path, stream =>
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(m_Table.Count);
        foreach (var (name, info) in m_Table)
        {
            writer.Write(name);
            writer.Write(info.m_fileSize);
            writer.Write(info.m_hash.Length);
            writer.Write(info.m_hash);
        }
    });

    /// <summary>For a quick look: the count, then each name with its size right behind it.</summary>
    public void SaveTxt(string path) =>
        File.WriteAllText(path, m_Table.Count + string.Concat(m_Table.Select(static file => file.Key + file.Value.m_fileSize)));
}
