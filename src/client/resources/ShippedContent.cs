using Engine;

/// <summary>
/// Tells what of the content folder ships with the client. That is what it needs before its first download; the publisher
/// makes the downloads out of all else.
/// </summary>
public sealed class ShippedContent
{
    /// <summary>A folder or a file a line. It ships itself.</summary>
    public const string ListFile = "shipped.txt";

    private readonly string[] paths;

    /// <param name="listFile">Another list of the same form.</param>
    public ShippedContent(string contentFolder, string listFile = ListFile) => paths = [.. File.ReadLines(Path.Combine(contentFolder, listFile))
        .Select(static line => line.Trim())
        .Where(static line => line != "" && line[0] != '#')];

    /// <param name="path">Below the content folder.</param>
    public bool Has(string path) => path == ListFile || Looks.IsStyleFile(path) || System.Array.Exists(paths, shipped =>
        path.StartsWith(shipped, StringComparison.Ordinal) && (shipped[^1] == '/' || path.Length == shipped.Length));

    /// <summary>Begins with what ships; the rest is there when the bundles are.</summary>
    public static void Open(string contentFolder) =>
        Assets.Open(ContentIndex.Of(contentFolder).Only(new ShippedContent(contentFolder).Has));
}
