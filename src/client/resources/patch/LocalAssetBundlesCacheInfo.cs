/*
 * Keeps a table from bundle name to digest, in memory and in a text file, so that an installed
 * bundle can be compared with the published one without being read again. PrepareDirectory and
 * GenerateLocalHashInfoIfNotExist belong before Load: the first makes the folder, the second
 * hashes the installed bundles if there is no list. Load then reads the list, hashes again what is
 * newer than it, and rebuilds it if it is damaged. Add, Remove, Clear and RemoveUnused change the
 * list only in memory, until Save writes it.
 */
using System.Collections;
using Engine;

/// <summary>
/// Remembers of each installed bundle the digest that it had when it came. A damaged list is made anew from the bundles
/// themselves: it only ever costs time.
/// </summary>
public sealed class LocalAssetBundlesCacheInfo
{
    private const string BundlePattern = "*" + Utility.BUNDLE_EXTENSION;

    /// <summary>Marks a bundle that must be fetched again: no digest is this short.</summary>
    private static readonly byte[] BrokenHash = [0];

    private readonly Dictionary<string, byte[]> m_Table = [];
    private readonly string folderPath = Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH);

    /// <summary>An earlier form of the list, which only lies in the way.</summary>
    private readonly string oldFilePath;
    /// <summary>
    /// Holds a count, then name and Base64 digest in turn, one to a line. Its time of writing
    /// matters too: LookAgain takes bundles newer than it for changed.
    /// </summary>
    private readonly string filePath;

    public LocalAssetBundlesCacheInfo()
    {
        oldFilePath = Path.Combine(folderPath, "version.txt");
        filePath = Path.Combine(folderPath, "local_assetbundle_hash.txt");
    }

    public bool PrepareDirectory()
    {
        try
        {
            Directory.CreateDirectory(folderPath);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
            return false;
        }
    }

    /// <summary>Makes the list from the installed bundles when there is none, one bundle a frame.</summary>
    public IEnumerator GenerateLocalHashInfoIfNotExist()
    {
        // Only looks whether the file is there; filling the table from it is left to Load.
        if (File.Exists(filePath))
            yield break;

        m_Table.Clear();
        var files = Installed();
        var collector = AssetBundleCollector.instance;
        collector.progressInfo.Begin(AssetBundleCollector.ProgressDisplayTypes.AssetBundleHashGenerate, files.Length);
        for (var i = 0; i < files.Length; i++)
        {
            collector.progressInfo.m_currBundle = i + 1;
            AddInstalled(files[i]);
            yield return null;
        }
        // Written after the last bundle, so a run that is stopped halfway saves nothing and the
        // next one starts over.
        Save();
    }

    /// <summary>
    /// Hashes every installed bundle within the call, so the caller stands still until the last is
    /// read. Load falls back on it.
    /// </summary>
    public void GenerateLocalHashInfo()
    {
        m_Table.Clear();
        foreach (var file in Installed())
            AddInstalled(file);
        Save();
    }

    public void Load()
    {
        m_Table.Clear();
        try
        {
            if (File.Exists(filePath))
            {
                Read(File.ReadAllLines(filePath));
                LookAgain();
            }
            // A missing file is no error for Delete, but a missing folder is, and would lead to
            // the rebuild below.
            File.Delete(oldFilePath);
        }
        catch (Exception exception)
            when (exception is IOException or UnauthorizedAccessException or FormatException or ArgumentException or OverflowException)
        {
            CrashReporter.instance.LogException(exception);
            // Also drops the entries that were read before the damage, be it a bad number, bad
            // Base64 or a name that comes twice.
            GenerateLocalHashInfo();
        }
    }

    public void Save()
    {
        try
        {
            SafeFile.Write(filePath, stream =>
            {
                using var writer = new StreamWriter(stream);
                // Lets Read notice a list that was cut short: 3 bundles need at least 7 lines.
                writer.WriteLine(m_Table.Count);
                foreach (var (name, hash) in m_Table)
                {
                    writer.WriteLine(name);
                    writer.WriteLine(Convert.ToBase64String(hash));
                }
            });
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
        }
    }

    /// <param name="hash">None for a bundle that cannot be trusted.</param>
    public void Add(string name, byte[]? hash) => m_Table[name] = hash ?? BrokenHash;

    /// <summary>
    /// Belongs after the bundle is in its place: saving renews the list's time, and a bundle
    /// written later than that is hashed again at the next Load.
    /// </summary>
    public void UpdateHash(string name, byte[]? hash)
    {
        Add(name, hash);
        Save();
    }

    public void Remove(string name) => m_Table.Remove(name);

    public void Clear() => m_Table.Clear();

    /// <summary>
    /// Compares with the table alone and does not open the bundle. A name that is not listed counts
    /// as not cached.
    /// </summary>
    public bool IsCached(string name, byte[] remoteHash) =>
        m_Table.TryGetValue(name, out var hash) && hash.AsSpan().SequenceEqual(remoteHash);

    /// <summary>
    /// A list of its own, so RemoveUnused can take entries out of the table while it walks through
    /// the names.
    /// </summary>
    public List<string> GetUnused(string[] remoteNames) => [.. m_Table.Keys.Except(remoteNames)];

    /// <summary>Deletes the bundles that are no longer published.</summary>
    public void RemoveUnused(string[] remoteNames)
    {
        // With a, b and c listed and b, c and d published, only a goes. If remoteNames is empty,
        // every listed bundle is deleted.
        foreach (var name in GetUnused(remoteNames))
        {
            try
            {
                File.Delete(Utility.GetLocalAssetBundleFullPath(name));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                CrashReporter.instance.LogException(exception);
            }
            // The entry goes even if the file could not be deleted; a later rebuild would find
            // that file and list it again.
            Remove(name);
        }
    }

    public long GetLocalAssetBundleSize(string name) =>
        new FileInfo(Utility.GetLocalAssetBundleFullPath(name)) is { Exists: true } file ? file.Length : 0;

    private void Read(string[] lines)
    {
        if (lines.Length == 0)
            return;

        var count = int.Parse(lines[0]);
        // The long keeps a huge count from wrapping: 1,500,000,000 * 2 would be negative as an int
        // and pass this check.
        if (lines.Length < 1 + count * 2L)
            throw new FormatException($"{filePath} names {count} bundles in {lines.Length} lines.");

        for (var i = 0; i < count; i++)
            m_Table.Add(lines[i * 2 + 1], Convert.FromBase64String(lines[i * 2 + 2]));
    }

    /// <summary>
    /// A bundle that was written after this list is not what the list says: the program ended before it could note it, or
    /// somebody else wrote there.
    /// </summary>
    private void LookAgain()
    {
        // A bundle with exactly this time counts as noted; only a later one is hashed again.
        var noted = File.GetLastWriteTimeUtc(filePath);
        var changed = System.Array.FindAll(Installed(), file => File.GetLastWriteTimeUtc(file) > noted);
        System.Array.ForEach(changed, AddInstalled);
        if (changed.Length > 0)
            Save();
    }

    /// <summary>
    /// Gives full paths, subfolders included. A folder that is missing or cannot be read counts as
    /// one without bundles.
    /// </summary>
    private string[] Installed()
    {
        try
        {
            return Directory.Exists(folderPath) ? Directory.GetFiles(folderPath, BundlePattern, SearchOption.AllDirectories) : [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
            return [];
        }
    }

    /// <summary>
    /// The name is listed without folder and extension. A bundle that cannot be read is skipped, so
    /// after a rebuild it has no entry and IsCached refuses it.
    /// </summary>
    private void AddInstalled(string file)
    {
        try
        {
            Add(Path.GetFileNameWithoutExtension(file), Utility.GetMD5Hash(file));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
        }
    }
}
