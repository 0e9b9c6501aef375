using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Publisher;

/// <summary>What the last publication was made from, so that the next one makes only what has changed.</summary>
internal sealed class PublishedState
{
    private const string FileName = "published.json";

    /// <summary>Of all sources and the program. The same again means that there is nothing to do.</summary>
    public string Content { get; set; } = "";

    /// <summary>When the newest of its sources was written.</summary>
    public DateTime Time { get; set; }

    /// <summary>What clients get now. Only the version file says so.</summary>
    [JsonIgnore] public int AssetVersion { get; set; }
    [JsonIgnore] public int TableVersion { get; set; }

    /// <summary>Of the sources of each published file.</summary>
    public Dictionary<string, string> Sources { get; set; } = [];

    /// <summary>One that cannot be read counts as none: everything is then made anew.</summary>
    public static PublishedState Read(string folder)
    {
        try
        {
            var path = Path.Combine(folder, FileName);
            return File.Exists(path) ? JsonSerializer.Deserialize<PublishedState>(File.ReadAllBytes(path)) ?? new() : new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    public void Write(string folder) => SafeFile.Write(Path.Combine(folder, FileName), stream => JsonSerializer.Serialize(stream, this));
}
