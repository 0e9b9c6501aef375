using System.Security.Cryptography;
using System.Text;

namespace Publisher;

/// <summary>A file of the content folder.</summary>
/// <param name="Path">Below that folder.</param>
internal sealed record SourceFile(string Path, string FullPath, long Length, DateTime Written)
{
    /// <summary>What a message calls it.</summary>
    public string Place => "content/" + Path;

    public string Extension => System.IO.Path.GetExtension(Path);
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    /// <summary>All but what the publisher itself puts there.</summary>
    public static SourceFile[] Below(string folder) => [.. new DirectoryInfo(folder)
        .EnumerateFiles("*", SearchOption.AllDirectories)
        .Select(file => new SourceFile(
            System.IO.Path.GetRelativePath(folder, file.FullName).Replace('\\', '/'),
            file.FullName,
            file.Length,
            file.LastWriteTimeUtc))
        .Where(static file => !file.Path.StartsWith(PrologueContent.Folder + "/", StringComparison.Ordinal))
        .OrderBy(static file => file.Path, StringComparer.Ordinal)];

    /// <summary>One text for some files in their present state.</summary>
    public static string StampOf(IEnumerable<SourceFile> files, params IEnumerable<string> others)
    {
        var all = string.Join('\n', files.Select(static file => $"{file.Path} {file.Length} {file.Written.Ticks}").Concat(others));
        return Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(all)));
    }
}
