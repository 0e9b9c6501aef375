/*
 * Publishes small content folders, serves them through PatchServer and lets a PatchClient patch
 * itself from them, then compares the installed files and the recorded requests with what should
 * have happened. Most tests hand a private static method to FreshProcess with the test's folder,
 * because the client's state is static; that method stores the folder and then calls Publish,
 * Start and Meet. Below the folder, "content" is the source, "published" is what the server
 * offers, and "client" is where the game installs. After another Publish, Meet has to run again
 * before the client sees the new version.
 */
using System.Diagnostics;
using System.Text;
using System.Xml.Linq;
using Brask.DataTypes;
using Engine;
using Publisher;
using Reply = Tests.PatchServer.Reply;

namespace Tests;

/// <summary>A table that each map has its own of.</summary>
[Table(true, "_Perches", "MapDataTables")]
public sealed class TestPerch
{
    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int Id { get; set; }
}

/// <summary>Publishes a little content, and patches a client from a server that does not always behave.</summary>
public sealed class PatchTests : IDisposable
{
    /// <summary>Of one test; those in a process of their own are told it.</summary>
    private static string Folder = "";

    public PatchTests() => Folder = Directory.CreateTempSubdirectory("patch").FullName;

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    /// <summary>
    /// An empty name gives "data/.bundle", which the tests use to get at the data folder itself.
    /// </summary>
    private static string Installed(string bundle) => Path.Combine(Folder, "client", "data", bundle + ".bundle");

    private static void Publish(params (string Path, string Text)[] changes)
    {
        var content = Path.Combine(Folder, "content");
        // Changes are written over the content of earlier calls, so files that are not named stay
        // published. The list file comes first and is written empty on each call.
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
        // The seed decides how much two pages differ. Page("old") and Page("new") share all 400
        // numbers and differ in one name, so a patch is tiny; another seed changes nearly
        // everything.
        var numbers = new System.Random(seed);
        return $"<Node><Node Name='{name}'/>{string.Concat(Enumerable.Range(0, 400).Select(_ => $"<Node Name='{numbers.Next()}'/>"))}</Node>";
    }

    private static (PatchServer Server, PatchClient Client) Start()
    {
        var server = new PatchServer(Path.Combine(Folder, "published"));
        return (server, new PatchClient(server.Address, Path.Combine(Folder, "client")));
    }

    [Fact]
    public void Whatever_the_server_does_the_installed_bundles_stay_whole() => FreshProcess.Run(MeetFaults, Folder);

    private static void MeetFaults(string folder)
    {
        Folder = folder;
        Publish(("books/red/Fox.xml", Page("old")), ("books/blue/Whale.xml", Page("old")));
        var (server, client) = Start();
        client.Meet();

        // A file lies where the folder belongs.
        var data = Path.GetDirectoryName(Installed(""))!;
        // This creates just the parent, leaving the name "data" free for the file that blocks it.
        Directory.CreateDirectory(Path.GetDirectoryName(data)!);
        File.WriteAllText(data, "");
        var blocked = client.PatchBundles();
        // A folder that cannot be created is reported as lack of disk space, and as final, unlike
        // the network faults below.
        Assert.Equal((PatchCancelReasons.NotEnoughDiskCapacity, true), (blocked.CancelReason, blocked.NoRetry));
        File.Delete(data);

        Assert.False(client.PatchBundles().Cancel);
        // Every failed attempt below must leave exactly these bytes installed.
        var old = File.ReadAllBytes(Installed("books_red"));

        // All new, so that no patch from the old bundle pays.
        Publish(("books/red/Fox.xml", Page("new", seed: 2)));
        client.Meet();
        // The page stands for a server that answers 200 with something else entirely. In the
        // cases, "Windows" is the manifest and the patch info lists sizes and hashes. With
        // MissingBytes the connection breaks early; without it the reply is consistent and only
        // the listed size betrays it; a changed last byte keeps the size, leaving the hash.
        // Location works because the status text is pasted into the header, and books_blue would
        // be a whole bundle, but the wrong one. A patch info that arrives unreadable is final, a
        // missing one is not.
        var page = Encoding.UTF8.GetBytes("<html>Our servers are resting.</html>");
        (string File, Func<byte[], Reply> Fault, bool IsFinal)[] cases =
        [
            ("Windows", _ => new([], "500 Internal Server Error"), false),
            ("Windows", _ => new(page), false),
            ("Windows", body => new(body[..^9]), false),
            ("Windows", _ => new(new byte[1 << 20], IsEndless: true), false),
            ("Windows", _ => new([], "302 Found\r\nLocation: Windows"), false),
            ("_asset_bundle_patch_info.byte", _ => new([], "404 Not Found"), false),
            ("_asset_bundle_patch_info.byte", _ => new(page), true),
            ("_asset_bundle_patch_info.byte", body => new(body[..^9]), true),
            ("books_red", _ => new(page, "404 Not Found"), false),
            ("books_red", _ => new(page), false),
            ("books_red", body => new(body[..^9], MissingBytes: 9), false),
            ("books_red", body => new(body[..^9]), false),
            ("books_red", body => new([.. body[..^1], 7]), false),
            ("books_red", body => new([.. body, 7]), false),
            ("books_red", _ => new(page, IsEndless: true), false),
            ("books_red", _ => new([], "302 Found\r\nLocation: books_red"), false),
            ("books_red", _ => new([], "302 Found\r\nLocation: books_blue"), false),
        ];
        foreach (var (file, fault, isFinal) in cases)
        {
            server.Faults[file] = fault;
            var attempt = client.PatchBundles();
            // Cleared before the checks, so that the next case meets its own fault alone.
            server.Faults.Clear();
            Assert.Equal((true, PatchCancelReasons.NetworkError, isFinal), (attempt.Cancel, attempt.CancelReason, attempt.NoRetry));
            // The message's last line names the file that failed, which shows that the attempt
            // stopped at the intended fault and not earlier.
            Assert.EndsWith("\n" + file, attempt.CancelReasonMessage, StringComparison.Ordinal);
            Assert.Equal(old, File.ReadAllBytes(Installed("books_red")));
            // Downloads grow under a ".part" name beside the bundle; a failure must remove that
            // file as well.
            Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(Installed(""))!, "*.part"));
        }

        // The disk is full.
        if (OperatingSystem.IsLinux())
        {
            // Writes to /dev/full fail as on a full disk. The link sits where the download would
            // be written, so the client runs into it, and must then delete the link.
            File.CreateSymbolicLink(Installed("books_red") + ".part", "/dev/full");
            Assert.EndsWith("\nbooks_red", client.PatchBundles().CancelReasonMessage, StringComparison.Ordinal);
            Assert.False(File.Exists(Installed("books_red") + ".part"));
        }
        Assert.Equal(old, File.ReadAllBytes(Installed("books_red")));

        // The same client, after all those failures and without a restart, must still be able to
        // finish.
        Assert.False(client.PatchBundles().Cancel);
        Assert.True(Assets.Load<SceneObject>("Fox")!.FindBelow("new").Exists());
    }

    [Fact]
    public void One_changed_text_costs_one_small_patch_and_a_start_without_changes_only_the_lists() => FreshProcess.Run(PatchLittle, Folder);

    private static void PatchLittle(string folder)
    {
        Folder = folder;
        Publish(("books/red/Fox.xml", Page("old")), ("books/blue/Whale.xml", Page("old")), ("scenes/Cave.xml", "<Scene><Fox Name='Fox'/></Scene>"));
        var (server, client) = Start();
        client.Meet();
        for (var starts = 2; starts > 0; starts--)
        {
            Assert.False(client.PatchBundles().Cancel);
            Assert.False(client.PatchTables().Cancel);
            // With starts at 2 something must have been fetched; with starts at 1, the second
            // round, nothing but lists may have been.
            Assert.Equal(starts == 1, Fetched().Length == 0);
        }

        Publish(("books/red/Fox.xml", Page("new")));
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
        // The new version is 2, and patch_1 holds the patches that lead there from version 1. The
        // untouched books_blue and the scene must not be asked for.
        Assert.Equal(["asset/2/Windows/patch_1/books_red.patch"], Fetched());
        // At most 200 bytes, for a page of some ten thousand.
        Assert.InRange(new FileInfo(Path.Combine(server.Folder, "asset/2/Windows/patch_1/books_red.patch")).Length, 1, 200);
        Assert.True(Assets.Load<SceneObject>("Fox")!.FindBelow("new").Exists());

        // Somebody wrote into an installed bundle: the next start fetches it again.
        var damaged = File.ReadAllBytes(Installed("books_red"));
        // Flipping one bit keeps the length, so the size cannot give the damage away.
        damaged[^100] ^= 1;
        // Kept for the later case, in which the damage has to look untouched.
        var written = File.GetLastWriteTimeUtc(Installed("books_red"));
        // The bundle was opened by the load above, so it is closed before its file is replaced.
        PatchClient.Bundles.UnloadAssetBundle("books_red", unloadAll: true);
        File.WriteAllBytes(Installed("books_red"), damaged);
        Assert.False(client.PatchBundles().Cancel);
        // The whole bundle of the current version comes, since no patch leads from a damaged file
        // to a good one.
        Assert.Equal(["asset/2/Windows/books_red"], Fetched());

        // The disk itself has spoilt it: a patch makes nonsense of it, and the next attempt takes it whole.
        Publish(("books/red/Fox.xml", Page("newer")));
        PatchClient.Bundles.UnloadAssetBundle("books_red", unloadAll: true);
        File.WriteAllBytes(Installed("books_red"), damaged);
        // With length and write time as they were, the client takes the file for intact and
        // patches it. The result then fails its hash, which is the error expected here instead of
        // a network error.
        File.SetLastWriteTimeUtc(Installed("books_red"), written);
        client.Meet();
        var failed = client.PatchBundles();
        Assert.Equal(PatchCancelReasons.InvalidFileHash, failed.CancelReason);
        Assert.EndsWith(", books_red", failed.CancelReasonMessage, StringComparison.Ordinal);
        // Called for its side effect: it empties the record, so that the next check sees the
        // second attempt alone.
        Fetched();
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal(["asset/3/Windows/books_red"], Fetched());

        // Killed when the new bundle was in its place and the list did not know it yet.
        Publish(("books/red/Fox.xml", Page("newest", seed: 3)));
        PatchClient.Bundles.UnloadAssetBundle("books_red", unloadAll: true);
        // The file is now version 4 while the client's own list still describes version 3. Its
        // content already matches the new list, so nothing should be downloaded.
        File.WriteAllBytes(Installed("books_red"), File.ReadAllBytes(Path.Combine(server.Folder, "asset/4/Windows/books_red")));
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal([], Fetched());

        // What was patched and not yet installed when the program ended is taken over.
        var patched = Utility.GetPatchFullPath("books_red.patched");
        Directory.CreateDirectory(Path.GetDirectoryName(patched)!);
        // Moving the bundle leaves its own place empty; the client has to find it under the
        // patched name and put it back without a request.
        File.Move(Installed("books_red"), patched);
        Assert.False(client.PatchBundles().Cancel);
        Assert.Equal([], Fetched());

        client.Run(PatchClient.Bundles.Co_LoadScene("Cave"));
        // The canvas survives the scene load and is a root object too, so the scene's Fox is
        // looked for at the end of the roots.
        Assert.Equal("Cave Fox", $"{Scenes.ActiveName} {Scenes.RootObjects[^1].Name}");

        // All but lists, since the last time.
        string[] Fetched()
        {
            // Names with a leading underscore, the manifest, version.xml and the table list are
            // asked for even when nothing has changed. What remains is bundles, patches and
            // tables.
            string[] files = [.. server.Requests.Where(path => !Path.GetFileName(path).StartsWith('_') && Path.GetFileName(path) is not ("Windows" or "version.xml" or "dbfilelist.bytes"))];
            server.Requests.Clear();
            return files;
        }
    }

    [Fact]
    public void Tables_are_fetched_checked_and_tidied() => FreshProcess.Run(PatchTables, Folder);

    private static void PatchTables(string folder)
    {
        Folder = folder;
        // Eyrie_Perches fits the suffix and folder in TestPerch's Table attribute, so the text has
        // a type to be read as. Published tables arrive as ".bytes" files, this one in its
        // subfolder.
        Publish(("table/TBL_TICKET.txt", "TicketIndex\n1\n"), ("table/MapDataTables/Eyrie_Perches.txt", "ID\n"));
        var (server, client) = Start();
        client.Meet();
        Assert.False(client.PatchTables().Cancel);
        var tables = Path.Combine(Folder, "client", "DataTable");
        var ticket = Path.Combine(tables, "TBL_TICKET.bytes");
        Assert.True(File.Exists(Path.Combine(tables, "MapDataTables", "Eyrie_Perches.bytes")));

        var old = File.ReadAllBytes(ticket);
        // No published list names this file, so the next successful patch has to delete it.
        File.WriteAllText(Path.Combine(tables, "TBL_GONE.bytes"), "");
        Publish(("table/TBL_TICKET.txt", "TicketIndex\n1\n2\n"));
        client.Meet();
        // Missing, one byte short, and the right length with a wrong last byte: the last of these
        // can be told by the hash alone. All three may be retried and must leave the old table in
        // place.
        foreach (var fault in (Func<byte[], Reply>[])[_ => new([], "404 Not Found"), body => new(body[..^1]), body => new([.. body[..^1], 7])])
        {
            server.Faults["TBL_TICKET.bytes"] = fault;
            var failed = client.PatchTables();
            Assert.Equal((PatchCancelReasons.NetworkError, false), (failed.CancelReason, failed.NoRetry));
            Assert.EndsWith("\nTBL_TICKET", failed.Message, StringComparison.Ordinal);
            Assert.Equal(old, File.ReadAllBytes(ticket));
        }
        server.Faults.Clear();
        // Just the ticket table has changed, so one file is counted although two are listed.
        Assert.Equal(1, client.PatchTables().DownloadedTableFile);
        Assert.Equal(2, TableHelper.ReadBinary<TicketData>().Count);
        Assert.False(File.Exists(Path.Combine(tables, "TBL_GONE.bytes")));

        // A list that names a place outside its folder, one that is cut off, and none.
        foreach (var (list, isFinal) in ((byte[], bool)[])[(ListOf("../escaped"), true), (ListOf("TBL_TICKET")[..^1], false), ([], false)])
        {
            server.Faults["dbfilelist.bytes"] = _ => new(list);
            var refused = client.PatchTables();
            // A forbidden name is final, as fetching the list again would not change it. A cut or
            // empty list may be retried, which differs from the bundles' patch info, where a cut
            // list is final.
            Assert.Equal((true, isFinal), (refused.Cancel, refused.NoRetry));
        }
        // From "client/DataTable" the name "../escaped" would land in "client". GetFiles does not
        // look into subfolders, so the proper tables do not disturb the check.
        Assert.Empty(Directory.GetFiles(Path.Combine(Folder, "client"), "*.bytes"));

        // A file lies where a folder belongs.
        server.Faults.Clear();
        // Deleting the folder also removes a listed table, so the client has to fetch it and runs
        // into the file in the folder's place.
        Directory.Delete(Path.Combine(tables, "MapDataTables"), recursive: true);
        File.WriteAllText(Path.Combine(tables, "MapDataTables"), "");
        var blocked = client.PatchTables();
        Assert.Equal((PatchCancelReasons.NotEnoughDiskCapacity, true), (blocked.CancelReason, blocked.NoRetry));

        static byte[] ListOf(string name)
        {
            using var stream = new MemoryStream();
            // One entry suffices: the cases vary its name and cut the finished bytes.
            TableFileInfoCollection.Write(new(stream), [new() { FileName = name, Hash = new byte[16], FileSize = 1 }]);
            return stream.ToArray();
        }
    }

    [Fact]
    public void Bundles_open_when_needed_and_close_with_their_last_asset() => FreshProcess.Run(UseBundles, Folder);

    private static void UseBundles(string folder)
    {
        Folder = folder;
        // Fox contains a Whale, so books_red needs books_blue. Notes lies in the same bundle as
        // Whale and serves below as a probe: it can be loaded exactly while books_blue is open.
        Publish(("books/red/Fox.xml", "<Node><Whale/></Node>"), ("books/blue/Whale.xml", "<Node/>"), ("books/blue/Notes.txt", "salt"));
        var (server, client) = Start();
        var bundles = PatchClient.Bundles;
        client.Meet();
        // Set before patching, so that the installed bundles stay closed until something is asked
        // of them.
        bundles.IsLowMemoryMode = true;
        Assert.False(client.PatchBundles().Cancel);

        // Closed until asked for, by path or by a template's name; then with what it needs.
        Assert.Null(Assets.Load<TextAsset>("books/blue/Notes"));
        // Loading Fox opens books_red and, for the Whale inside it, books_blue; that is why Notes
        // can be loaded on the next line and could not be before.
        var fox = Assets.Load<SceneObject>("Fox")!;
        Assert.Equal("salt", Assets.Load<TextAsset>("books/blue/Notes")!.Text);
        Assert.Equal("salt", GameResourceManager.instance.Load<TextAsset>("Books/Blue/notes")!.Text);

        // It stays open for the asset that was taken from it, and that must be given back as it was called.
        var whale = bundles.Load<SceneObject>("books/blue/Whale")!;
        // Whale was loaded with a capital, so this spelling gives nothing back. Giving back the
        // notes as well still leaves Whale taken, and the bundle must stay open until the exact
        // name is used.
        bundles.RemoveLoadAssetInfo("books/blue/whale", unloadAll: true);
        bundles.RemoveLoadAssetInfo("Books/Blue/notes", unloadAll: true);
        Assert.NotNull(bundles.LoadAsync("books/blue/Notes", typeof(TextAsset)));
        bundles.RemoveLoadAssetInfo("books/blue/Whale", unloadAll: true);
        // LoadAsync does not open a closed bundle, so null here means that books_blue has closed.
        Assert.Null(bundles.LoadAsync("books/blue/Notes", typeof(TextAsset)));
        Assert.True(whale.Exists(), "another open bundle needs it");
        bundles.UnloadAssetBundle("books_red", unloadAll: true);
        // Unloading books_red takes Fox with it and ends the last need for Whale, so both must be
        // gone.
        Assert.False(fox.Exists() || whale.Exists());

        // A copy of a shared asset holds it, and a moment longer.
        var resources = GameResourceManager.instance;
        resources.ParseEnvironmentInfoDisablePeriodicDestroyGameResource(XDocument.Parse("<periodic_destroy_game_resource unload_after='1' />"));
        var copy = resources.LoadFromPoolClonedInstance<SceneObject>("books/blue/Whale", GameResourceManager.PoolTypes.Monster)!;
        // Two seconds exceed the limit of 1, but the living copy holds the bundle.
        Assert.True(IsHeldAfter(seconds: 2));
        copy.Destroy();
        // Half a second after the copy's end is within the limit of 1; the next pause brings it to
        // 1.5 and the bundle closes.
        Assert.True(IsHeldAfter(seconds: 0.5f));
        Assert.False(IsHeldAfter(seconds: 1));

        // It also waits for what is still being loaded from it.
        TextAsset? notes = null;
        Assert.NotNull(bundles.Load<SceneObject>("books/blue/Whale"));
        resources.LoadAsync<TextAsset>("books/blue/Notes", LOAD_PRIORITY.UI, (_, loaded) => notes = (TextAsset?)loaded);
        // Whale is given back while Notes is still loading. If that closed the bundle, the pending
        // load would end with null.
        bundles.RemoveLoadAssetInfo("books/blue/Whale", unloadAll: true);
        client.Run(Until(() => !resources.IsAsyncLoadRunning));
        Assert.Equal("salt", notes?.Text);
        bundles.RemoveLoadAssetInfo("books/blue/Notes", unloadAll: true);

        // What could not be loaded does not hold it.
        Assert.NotNull(bundles.Load<SceneObject>("books/blue/Whale"));
        // Notes is a text, so asking for it as a SceneObject fails. A failed load must not count
        // as a holder, or giving back Whale would leave the bundle open.
        resources.LoadAsync<SceneObject>("books/blue/Notes", LOAD_PRIORITY.UI, null);
        client.Run(Until(() => !resources.IsAsyncLoadRunning));
        bundles.RemoveLoadAssetInfo("books/blue/Whale", unloadAll: true);
        Assert.Null(bundles.LoadAsync("books/blue/Notes", typeof(TextAsset)));

        // Beside the frames; a broken file fails, is not remembered as open, and comes again with the next patch.
        Assert.True(OpenBeside("books/red/Fox"));
        // Both are closed so that the next opening has to read the files again and meets the
        // broken one.
        bundles.UnloadAssetBundle("books_red", unloadAll: true);
        bundles.UnloadAssetBundle("books_blue", unloadAll: true);
        File.WriteAllText(Installed("books_blue"), "nonsense");
        // The file of books_red is whole, but opening it also needs books_blue, so the request
        // fails. Asking for Whale next shows that the broken bundle was not noted as open.
        Assert.False(OpenBeside("books/red/Fox"));
        Assert.False(OpenBeside("books/blue/Whale"));
        server.Requests.Clear();
        // The version has not changed; the client must notice by itself that the installed file is
        // no longer the one it put there.
        Assert.False(client.PatchBundles().Cancel);
        Assert.Contains("asset/1/Windows/books_blue", server.Requests);
        Assert.True(OpenBeside("books/blue/Whale"));

        bool OpenBeside(string path)
        {
            var requests = new Stack<RequestedAssetBundle>();
            var success = true;
            // The stack and the flag are shared by the call that starts the opening and the poll
            // in the routine, and either may turn the flag to false. Success alone is not enough:
            // the asset must then come out of the open bundle.
            bundles.LoadAsyncAssetBundleFile(path, requests, ref success);
            client.Run(Until(() => bundles.IsDoneRequestedAssetBundle(requests, ref success)));
            return success && bundles.LoadAsync(path, typeof(SceneObject)) is not null;
        }

        bool IsHeldAfter(float seconds)
        {
            client.Run(Pause(seconds));
            // The pools' clean-up is run by hand, first the check for what has gone unused too
            // long, then the queue that destroys it. Without both the bundle would still look held
            // after its time.
            resources.CheckDestroyTimeSharedZeroObject();
            resources.ProcessDestroyQueue();
            return bundles.LoadAsync("books/blue/Notes", typeof(TextAsset)) is not null;
        }

        static System.Collections.IEnumerator Pause(float seconds)
        {
            yield return Wait.Seconds(seconds);
        }

        static System.Collections.IEnumerator Until(Func<bool> done)
        {
            yield return Wait.Until(done);
        }
    }

    [Fact]
    public void Only_bundles_of_the_players_language_come_and_none_leaves_its_folder() => FreshProcess.Run(PatchStrangeNames, Folder);

    private static void PatchStrangeNames(string folder)
    {
        Folder = folder;
        Publish(("books/red/Fox.xml", "<Node/>"));
        var (server, client) = Start();
        client.Meet();
        GameApp.ActiveLanguage = Languages.Korean;
        var bundles = Path.Combine(server.Folder, "asset/1/Windows");
        // The client plays in Korean, so of these two bundles it should install the one whose name
        // ends in ".korean".
        Add("voice.korean");
        Add("voice.japanese");
        Assert.False(client.PatchBundles().Cancel);
        Assert.True(File.Exists(Installed("voice.korean")));
        Assert.False(File.Exists(Installed("voice.japanese")));

        // From "client/data" the two steps up lead to the test's own folder, which is why that
        // folder is searched below. The pattern "*.bundle*" would also catch an unfinished ".part"
        // file.
        Add("../../escaped");
        Assert.Equal(PatchCancelReasons.NetworkError, client.PatchBundles().CancelReason);
        Assert.Empty(Directory.GetFiles(Folder, "*.bundle*"));
        Assert.True(File.Exists(Installed("voice.korean")));

        // Publishes one more bundle by hand.
        void Add(string name)
        {
            // The file stays inside the server's folder under its bare name; just the lists carry
            // the name with the path in it.
            var path = Path.Combine(bundles, Path.GetFileName(name));
            Bundle.Write(path, name, [], []);
            var list = new AssetBundlePatchInfo();
            list.Load(File.ReadAllBytes(Path.Combine(bundles, "_asset_bundle_patch_info.byte")));
            // Size and hash are true, so the name is all that the client can object to.
            list.Add(name, new(new FileInfo(path).Length, Utility.GetMD5Hash(path)));
            list.Save(Path.Combine(bundles, "_asset_bundle_patch_info.byte"));
            // The manifest is rebuilt from the same names, so that both lists agree. None of the
            // bundles gets dependencies.
            BundleManifest.Write(Path.Combine(bundles, "Windows"), list.GetFileNameEnumerator().ToDictionary(file => file, _ => System.Array.Empty<string>()));
        }
    }

    [Fact]
    public void A_program_killed_at_any_moment_leaves_whole_files()
    {
        Publish([.. Enumerable.Range(0, 12).Select(i => ($"books/b{i}/Fox{i}.xml", Page("old", i)))]);
        using var server = new PatchServer(Path.Combine(Folder, "published"));
        var client = Path.Combine(Folder, "killed");
        // Keyed by the bare name, which is also an installed file's name without its ".bundle".
        var published = Directory.GetFiles(Path.Combine(server.Folder, "asset/1/Windows")).ToDictionary(path => Path.GetFileName(path)!, File.ReadAllBytes);
        // Three milliseconds per kilobyte stretch each page over some thirty, so a kill is likely
        // to fall in the middle of a file.
        server.Slowness = 3;
        // Four rounds, killed after 6, 8, 10 and 12 requests, use the same client folder, so each
        // start meets what the last kill left behind.
        for (var requests = 6; requests <= 12; requests += 2)
        {
            server.Requests.Clear();
            // Started here and not through FreshProcess.Run, because the test needs the process in
            // hand to kill it.
            using var process = Process.Start(new ProcessStartInfo(
                Environment.ProcessPath!, [FreshProcess.Switch, typeof(PatchTests).AssemblyQualifiedName!, nameof(PatchOnce), "", $"{server.Address} {client}"])
            {
                RedirectStandardError = true,
            })!;
            // A later round may need fewer requests than it waits for; without the look at
            // HasExited the loop would then never end.
            while (server.Requests.Count < requests && !process.HasExited)
                Thread.Sleep(1);
            process.Kill();
            process.WaitForExit();
            // Unfinished files under other names may remain. What carries the final name has to be
            // complete, byte for byte.
            foreach (var file in Directory.GetFiles(Path.Combine(client, "data"), "*.bundle"))
                Assert.Equal(published[Path.GetFileNameWithoutExtension(file)], File.ReadAllBytes(file));
        }

        server.Slowness = 0;
        FreshProcess.Run(PatchOnce, $"{server.Address} {client}");
        // Twelve books and one more bundle that the publication makes.
        Assert.Equal(13, Directory.GetFiles(Path.Combine(client, "data"), "*.bundle").Length);
    }

    [Fact]
    public void A_download_that_ends_with_its_window_has_failed() => FreshProcess.Run(CloseWindow, Folder);

    private static void CloseWindow(string folder)
    {
        Folder = folder;
        Publish(("books/red/Fox.xml", Page("old")));
        var (server, client) = Start();
        client.Meet();
        // At twenty milliseconds per kilobyte the page takes about a fifth of a second, so the
        // bundle is still on its way when its request shows up.
        server.Slowness = 20;
        var patch = new AssetBundleDownloader.PatchEventArgs();
        // The routine runs on the canvas, not on the window, so it goes on after the window is
        // destroyed and can report the failure. The check for Exists keeps the window from being
        // destroyed again in later frames.
        client.Run(PatchClient.Bundles.CoPatchAssetBundle(patch, AssetBundleCollector.DownloadQueryTypes.None), () =>
        {
            if (server.Requests.Contains("asset/1/Windows/books_red") && client.Window.Exists())
                client.Window.Owner.Destroy();
        });
        Assert.True(patch.Cancel);
    }

    [Fact]
    public void Players_of_one_machine_download_at_once()
    {
        Publish([.. Enumerable.Range(0, 12).Select(i => ($"books/b{i}/Fox{i}.xml", Page("old", i)))]);
        using var server = new PatchServer(Path.Combine(Folder, "published"));
        // Both processes fetch from one server at the same time, each into its own profile folder,
        // and both must end up with the full set.
        Parallel.ForEach(["first", "second"], profile =>
        {
            var client = Path.Combine(Folder, "profiles", profile);
            FreshProcess.Run(PatchOnce, $"{server.Address} {client}");
            Assert.Equal(13, Directory.GetFiles(Path.Combine(client, "data"), "*.bundle").Length);
        });
    }

    private static void PatchOnce(string addressAndFolder)
    {
        // Address and folder travel as one string and are parted at the space, so neither may
        // contain one.
        var parts = addressAndFolder.Split(' ');
        using var client = new PatchClient(parts[0], parts[1]);
        client.Meet();
        Assert.False(client.PatchBundles().Cancel);
    }
}
