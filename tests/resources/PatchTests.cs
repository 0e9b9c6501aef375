using System.Diagnostics;
using System.Text;
using Brask.DataTypes;
using Engine;
using Publisher;
using Reply = Tests.PatchServer.Reply;

namespace Tests;

/// <summary>Publishes a little content, and patches a client from a server that does not always behave.</summary>
public sealed class PatchTests
{
    private static readonly string Folder = Directory.CreateTempSubdirectory("patch").FullName;

    private static string Installed(string bundle) => Path.Combine(Folder, "client", "data", bundle + ".bundle");

    private static void Publish(params (string Path, string Text)[] changes)
    {
        var content = Path.Combine(Folder, "content");
        foreach (var (path, text) in changes.Prepend((ShippedContent.ListFile, "")))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(content, path))!);
            File.WriteAllText(Path.Combine(content, path), text);
        }
        new Publication(content, Path.Combine(Folder, "published")).Update();
    }

    /// <summary>Some ten thousand bytes, the same for the same seed.</summary>
    private static string Page(string name, int seed = 1)
    {
        var numbers = new System.Random(seed);
        return $"<Node><Node Name='{name}'/>{string.Concat(Enumerable.Range(0, 400).Select(_ => $"<Node Name='{numbers.Next()}'/>"))}</Node>";
    }

    private static (PatchServer Server, PatchClient Client) Start()
    {
        var server = new PatchServer(Path.Combine(Folder, "published"));
        return (server, new PatchClient(server.Address, Path.Combine(Folder, "client")));
    }

    [Fact]
    public void Whatever_the_server_does_the_installed_bundles_stay_whole() => FreshProcess.Run(MeetFaults);

    private static void MeetFaults()
    {
        Publish(("books/red/Fox.xml", Page("old")), ("books/blue/Whale.xml", Page("old")));
        var (server, client) = Start();
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
        var old = File.ReadAllBytes(Installed("books_red"));

        // All new, so that no patch from the old bundle pays.
        Publish(("books/red/Fox.xml", Page("new", seed: 2)));
        client.Meet();
        var page = Encoding.UTF8.GetBytes("<html>Our servers are resting.</html>");
        (string File, Func<byte[], Reply> Fault, bool IsFinal)[] cases =
        [
            ("Windows", _ => new([], "500 Internal Server Error"), false),
            ("Windows", _ => new(page), false),
            ("Windows", body => new(body[..^9]), false),
            ("_asset_bundle_patch_info.byte", _ => new([], "404 Not Found"), false),
            ("_asset_bundle_patch_info.byte", _ => new(page), true),
            ("_asset_bundle_patch_info.byte", body => new(body[..^9]), true),
            ("books_red", _ => new(page, "404 Not Found"), false),
            ("books_red", _ => new(page), false),
            ("books_red", body => new(body[..^9], MissingBytes: 9), false),
            ("books_red", body => new(body[..^9]), false),
            ("books_red", body => new([.. body[..^1], 7]), false),
            ("books_red", body => new([.. body, 7]), false),
        ];
        foreach (var (file, fault, isFinal) in cases)
        {
            server.Faults[file] = fault;
            var attempt = client.PatchBundles();
            server.Faults.Clear();
            Assert.Equal((true, PatchCancelReasons.NetworkError, isFinal), (attempt.Cancel, attempt.CancelReason, attempt.NoRetry));
            if (file == "books_red")
                Assert.EndsWith("\nbooks_red", attempt.CancelReasonMessage, StringComparison.Ordinal);
            Assert.Equal(old, File.ReadAllBytes(Installed("books_red")));
            Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(Installed(""))!, "*.part"));
        }

        // No room to write.
        Directory.CreateDirectory(Installed("books_red") + ".part");
        Assert.EndsWith("\nbooks_red", client.PatchBundles().CancelReasonMessage, StringComparison.Ordinal);
        Directory.Delete(Installed("books_red") + ".part");

        Assert.False(client.PatchBundles().Cancel);
        Assert.True(Assets.Load<SceneObject>("Fox")!.FindBelow("new").Exists());
    }

    [Fact]
    public void One_changed_text_costs_one_small_patch_and_a_start_without_changes_only_the_lists() => FreshProcess.Run(PatchLittle);

    private static void PatchLittle()
    {
        Publish(("books/red/Fox.xml", Page("old")), ("books/blue/Whale.xml", Page("old")), ("scenes/Cave.xml", "<Scene><Fox Name='Fox'/></Scene>"));
        var (server, client) = Start();
        client.Meet();
        for (var starts = 2; starts > 0; starts--)
        {
            Assert.False(client.PatchBundles().Cancel);
            Assert.False(client.PatchTables().Cancel);
            Assert.Equal(starts == 1, Fetched().Length == 0);
        }

        Publish(("books/red/Fox.xml", Page("new")));
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal(["asset/2/Windows/patch_1/books_red.patch"], Fetched());
        Assert.InRange(new FileInfo(Path.Combine(server.Folder, "asset/2/Windows/patch_1/books_red.patch")).Length, 1, 200);
        Assert.True(Assets.Load<SceneObject>("Fox")!.FindBelow("new").Exists());

        // The installed bundle is not what its digest says: the patch makes nonsense of it, and the next attempt takes it whole.
        var damaged = File.ReadAllBytes(Installed("books_red"));
        damaged[^100] ^= 1;
        Publish(("books/red/Fox.xml", Page("newer")));
        PatchClient.Bundles.UnloadAssetBundle("books_red", unloadAll: true);
        File.WriteAllBytes(Installed("books_red"), damaged);
        client.Meet();
        var failed = client.PatchBundles();
        Assert.Equal(PatchCancelReasons.InvalidFileHash, failed.CancelReason);
        Assert.EndsWith(", books_red", failed.CancelReasonMessage, StringComparison.Ordinal);
        Fetched();
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal(["asset/3/Windows/books_red"], Fetched());

        // What was patched and not yet installed when the program ended is taken over.
        var patched = Utility.GetPatchFullPath("books_red.patched");
        Directory.CreateDirectory(Path.GetDirectoryName(patched)!);
        File.Move(Installed("books_red"), patched);
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal([], Fetched());

        client.Run(PatchClient.Bundles.Co_LoadScene("Cave"));
        Assert.Equal("Cave Fox", $"{Scenes.ActiveName} {Scenes.RootObjects[^1].Name}");

        // All but lists, since the last time.
        string[] Fetched()
        {
            string[] files = [.. server.Requests.Where(path => !Path.GetFileName(path).StartsWith('_') && Path.GetFileName(path) is not ("Windows" or "version.xml" or "dbfilelist.bytes"))];
            server.Requests.Clear();
            return files;
        }
    }

    [Fact]
    public void A_program_killed_at_any_moment_leaves_whole_files()
    {
        Publish([.. Enumerable.Range(0, 12).Select(i => ($"books/b{i}/Fox{i}.xml", Page("old", i)))]);
        using var server = new PatchServer(Path.Combine(Folder, "published"));
        var client = Path.Combine(Folder, "killed");
        var published = Directory.GetFiles(Path.Combine(server.Folder, "asset/1/Windows")).ToDictionary(path => Path.GetFileName(path)!, File.ReadAllBytes);
        server.Slowness = 3;
        for (var requests = 6; requests <= 12; requests += 2)
        {
            server.Requests.Clear();
            using var process = Process.Start(new ProcessStartInfo(
                Environment.ProcessPath!, [FreshProcess.Switch, typeof(PatchTests).AssemblyQualifiedName!, nameof(PatchOnce), $"{server.Address} {client}"])
            {
                RedirectStandardError = true,
            })!;
            while (server.Requests.Count < requests && !process.HasExited)
                Thread.Sleep(1);
            process.Kill();
            process.WaitForExit();
            foreach (var file in Directory.GetFiles(Path.Combine(client, "data"), "*.bundle"))
                Assert.Equal(published[Path.GetFileNameWithoutExtension(file)], File.ReadAllBytes(file));
        }

        server.Slowness = 0;
        FreshProcess.Run(PatchOnce, $"{server.Address} {client}");
        Assert.Equal(13, Directory.GetFiles(Path.Combine(client, "data"), "*.bundle").Length);
    }

    private static void PatchOnce(string addressAndFolder)
    {
        var parts = addressAndFolder.Split(' ');
        using var client = new PatchClient(parts[0], parts[1]);
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
    }
}
