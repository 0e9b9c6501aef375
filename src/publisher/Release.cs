namespace Publisher;

/// <summary>The folders of one kind of download, one a version. The last version stays for clients that are still at it.</summary>
internal sealed class Release(string folder, int version)
{
    /// <summary>What clients have now; there may be none.</summary>
    public string Current { get; } = Path.Combine(folder, version.ToString());

    /// <summary>What they get next.</summary>
    public string Next { get; } = Path.Combine(folder, (version + 1).ToString());

    /// <summary>Leftovers of a publication that was broken off go.</summary>
    public void Begin()
    {
        if (Directory.Exists(Next))
            Directory.Delete(Next, recursive: true);
        Directory.CreateDirectory(Next);
    }

    /// <summary>Takes a file as it is; false when there is none yet.</summary>
    public bool Keep(string file)
    {
        var (from, to) = (Path.Combine(Current, file), Path.Combine(Next, file));
        if (!File.Exists(from))
            return false;

        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to);
        return true;
    }

    /// <summary>A file has the same bytes in both versions.</summary>
    public bool IsSame(string file) => Path.Combine(Current, file) is var old && File.Exists(old) &&
        File.ReadAllBytes(old).AsSpan().SequenceEqual(File.ReadAllBytes(Path.Combine(Next, file)));

    /// <summary>The version that clients shall have from now on.</summary>
    public int End(bool hasChanged)
    {
        if (!hasChanged)
        {
            Directory.Delete(Next, recursive: true);
            return version;
        }

        foreach (var old in Directory.GetDirectories(folder).Where(old => old != Next && old != Current))
            Directory.Delete(old, recursive: true);
        return version + 1;
    }
}
