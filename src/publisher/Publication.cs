using System.Diagnostics;
using System.Xml.Linq;
using Brask;
using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>
/// Makes what clients download out of the content folder. Each version has a folder of its own, and the version file names
/// the newest only when it is complete: whoever downloads meanwhile goes on with the one before.
/// </summary>
public sealed class Publication(string contentFolder, string targetFolder)
{
    public const string VersionFile = "version.xml";

    /// <summary>Where the server of this machine looks for what it serves.</summary>
    public static string UsualFolder => Path.Combine(AppFolders.Persistent, "server", "patch");

    /// <summary>Given the paths of the files that are new since the last publication; whatever it tells stops this one.</summary>
    public Func<HashSet<string>, IEnumerable<string>> FindFaults { get; init; } = static _ => [];

    /// <summary>Publishes what has changed; false when nothing has. One publisher at a time works on a folder.</summary>
    public bool Update()
    {
        using var turn = new ProcessTurn(targetFolder);
        return Publish();
    }

    private bool Publish()
    {
        var state = PublishedState.Read(targetFolder);
        var files = SourceFile.Below(contentFolder);
        string[] program =
        [
            .. new[] { typeof(Publication), typeof(TableHelper), typeof(Bundle) }.Select(static type => type.Module.ModuleVersionId.ToString()),
            $"{RepeatedRows.WeekOf(DeviceClock.Now):yyyyMMdd}",
        ];
        var content = SourceFile.StampOf(files, program);
        if (state.Content == content && File.Exists(Path.Combine(targetFolder, VersionFile)) && ProloguePublisher.IsThere(contentFolder))
            return false;

        Log.Info("Publishing …");
        var watch = Stopwatch.StartNew();
        var changed = files.Where(file => file.Written >= state.Time && !TablePublisher.IsSource(file)).Select(static file => file.Path).ToHashSet();
        Refuse(FindFaults(changed));

        var (assets, tables) = (state.AssetVersion, state.TableVersion) = PublishedVersions();
        var shipped = new ShippedContent(contentFolder);
        state.TableVersion = new TablePublisher(contentFolder, targetFolder, state, program).Update(files);
        new ProloguePublisher(contentFolder, state, program).Update(files);
        state.AssetVersion = new BundlePublisher(targetFolder, state).Update(
            [.. files.Where(file => !shipped.Has(file.Path) && !TablePublisher.IsSource(file) && !FilmPublisher.IsSource(file))]);
        FilmPublisher.Update(files, targetFolder);

        var versions = new XElement("main", new XElement(
            "platform", new XElement("assetversion", state.AssetVersion), new XElement("tableversion", state.TableVersion)));
        SafeFile.Write(Path.Combine(targetFolder, VersionFile), versions.Save);
        (state.Content, state.Time) = (content, files.Max(static file => file.Written));
        state.Write(targetFolder);
        Log.Info($"Published in {watch.Elapsed.TotalSeconds:F1} s: assets {state.AssetVersion}, tables {state.TableVersion}");
        return (assets, tables) != (state.AssetVersion, state.TableVersion);
    }

    /// <summary>0 before the first publication.</summary>
    private (int Assets, int Tables) PublishedVersions()
    {
        var file = Path.Combine(targetFolder, VersionFile);
        var versions = new VersionInfo();
        return File.Exists(file) && versions.LoadVersionInfo(XDocument.Load(file))
            ? (versions.AssetVersion.ToInt32(), versions.TableVersion.ToInt32())
            : default;
    }

    /// <exception cref="InvalidDataException">There are faults: what is published stays as it is.</exception>
    internal static void Refuse(IEnumerable<string> faults)
    {
        if (string.Join('\n', faults) is { Length: > 0 } all)
            throw new InvalidDataException(all);
    }
}
