/*
 * Checks that assets, bundles, scenes and preferences survive being stored, and how they are
 * found, loaded and let go. Tests that need content hand files to Open or Assets.Open, start loads
 * through Assets, Scenes or Bundle, and use Await where the work ends in a later frame. TestPrices
 * is the sample asset; Stored turns it into bytes, to be read back directly or packed into a
 * bundle. Bundles and preferences are real files below a temporary folder that Dispose deletes.
 * The preference tests redirect the static AppFolders.Persistent and have to put it back, or later
 * code would look in a deleted folder.
 */
using Engine;

namespace Tests;

public sealed class TestPrices : DataAsset
{
    /// <summary>
    /// The comparer is part of what has to survive: the test stores "Sword" and looks up "SWORD"
    /// after reading.
    /// </summary>
    public Dictionary<string, int> ByName = new(StringComparer.OrdinalIgnoreCase);
    public HashSet<int> Rare = [];
    public List<string?> Notes = [];
    public Metal[] Metals = [];
    public (int Id, float Weight)[] Weights = [];
    /// <summary>
    /// Not public, yet it must be stored too; Hide and Reveal exist so that a test can set it and
    /// look at it.
    /// </summary>
    private string secret = "";
    /// <summary>
    /// Left out of the stored bytes and worked out by WhenLoaded, so a right sum after reading
    /// proves that the hook ran when ByName was already filled.
    /// </summary>
    [NotKept] public int Total;

    public TestPrices Hide(string text)
    {
        secret = text;
        return this;
    }

    public string Reveal() => secret;

    protected override void WhenLoaded() => Total = ByName.Values.Sum();
}

public class AssetTests : ContentTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no two cases share this
    /// folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("assets").FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static byte[] Stored(DataAsset asset)
    {
        using var stream = new MemoryStream();
        asset.Write(stream);
        return stream.ToArray();
    }

    [Fact]
    public void A_data_asset_comes_back_as_it_was()
    {
        var prices = new TestPrices { ByName = { ["Sword"] = 5, ["Bow"] = 7 }, Rare = [3], Notes = ["a", null], Metals = [Metal.Gold], Weights = [(1, 0.5f)] };
        var bytes = Stored(prices.Hide("x"));
        var read = (TestPrices)DataAsset.Read(new MemoryStream(bytes), typeof(TestPrices));
        // Total is 12 because WhenLoaded adds 5 and 7; nothing in the test sets it.
        Assert.Equal((5, 12, "x", Metal.Gold, (1, 0.5f)), (read.ByName["SWORD"], read.Total, read.Reveal(), read.Metals[0], read.Weights[0]));
        Assert.Equal(["a", null], read.Notes);
        Assert.Contains(3, read.Rare);

        // The bytes name or imply their type: asking for another one has to fail instead of giving
        // a half-filled object.
        Assert.Throws<InvalidDataException>(() => DataAsset.Read(new MemoryStream(bytes), typeof(BundleManifest)));
        // Cuts the data at 0, 7, 14 and so on, always short of the full length. Wherever the end
        // falls, the reader must report InvalidDataException and not some other error from deeper
        // down.
        for (var length = 0; length < bytes.Length; length += 7)
            Assert.Throws<InvalidDataException>(() => DataAsset.Read(new MemoryStream(bytes[..length]), typeof(TestPrices)));
    }

    [Fact]
    public void Requests_are_served_by_priority_and_a_missing_one_calls_back_at_once()
    {
        Open(File("table/A.txt", "a"), File("table/B.txt", "b"), File("table/C.txt", "c"));
        var served = new List<string?>();
        // The lower number is served first: C with 1 comes before B with 3. A is first of the
        // three in spite of its 4, as it was asked for while nothing else waited. D does not
        // exist, so its callback gets null inside the LoadAsync call, before any frame has passed.
        Assets.LoadAsync<TextAsset>("table/A", 4, asset => served.Add(asset?.Text));
        Assets.LoadAsync<TextAsset>("table/B", 3, asset => served.Add(asset?.Text));
        Assets.LoadAsync<TextAsset>("Table/C", 1, asset => served.Add(asset?.Text));
        Assets.LoadAsync<TextAsset>("table/D", 0, asset => served.Add(asset?.Text));
        Assert.Equal([null], served);
        Await(() => served.Count == 4);
        Assert.Equal([null, "a", "c", "b"], served);

        // B is loaded by now, so the callback runs before LoadAsync returns and no Await is
        // needed.
        Assets.LoadAsync<TextAsset>("table/B", 0, asset => served.Add(asset?.Text));
        Assert.Equal("b", served[^1]);
        Assert.Same(Assets.Load<TextAsset>("table/B"), Assets.Load<TextAsset>("table/B.txt"));
    }

    [Fact]
    public void A_template_that_is_loaded_beside_the_frames_brings_its_models()
    {
        var path = Path.Combine(Assets.FindContentFolder(), "models/heroes/Wing_01.glb");
        var heldUpFrame = new List<bool>();
        // Bird uses the template Part with Figure set to Wing, which turns 'models/{Figure}' into
        // models/Wing. The model is thus known only once the template has been filled in, and it
        // still has to be loaded along with Bird.
        Open(File("Bird.xml", "<Node><Part Figure='Wing'/></Node>"), File("Part.xml", "<ModelVisual Model='models/{Figure}'/>"), new("models/Wing.glb", "Wing.glb", () =>
        {
            // Notes whether the file is opened on the main thread. The single false expected below
            // means that it was opened once, and on another thread.
            heldUpFrame.Add(MainThread.IsCurrent);
            return System.IO.File.OpenRead(path);
        }));
        var bird = Assets.LoadAsync<SceneObject>("Bird");
        Await(bird);
        Assert.True(((SceneObject)bird.Result!).GetBelow<ModelVisual>()!.HasMesh);
        Assert.Equal([false], heldUpFrame);
    }

    [Fact]
    public void What_nothing_refers_to_is_unloaded()
    {
        Open(File("table/A.txt", "a"), File("table/B.txt", "b"));
        var kept = Assets.Load<TextAsset>("table/A");
        var lost = Remember("table/B");
        Await(Assets.UnloadUnused());
        // This use of kept after the unloading also keeps the object referenced while UnloadUnused
        // runs.
        Assert.Same(kept, Assets.Load<TextAsset>("table/A"));
        Assert.False(lost.IsAlive);

        // The asset may be held only inside this call. If the method were inlined, a reference
        // could linger in the frame of the test, and the collector would not free the asset.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Remember(string path) => new(Assets.Load<TextAsset>(path));
    }

    [Fact]
    public void A_bundle_serves_assets_and_scenes_until_its_last_dependent_closes()
    {
        Open();
        string basePath = Path.Combine(folder, "base"), mapPath = Path.Combine(folder, "map");
        // The map bundle names base as its dependency, which is what keeps base in use further
        // down. The manifest lists only direct dependencies: map needs base, base needs core.
        Bundle.Write(basePath, "base", [], [new("assets/Prices.data", Stored(new TestPrices { Rare = [1] }))]);
        Bundle.Write(mapPath, "map", ["base"], [new("assets/Cave.xml", "<Scene><TestLabel Name='lamp'/></Scene>"u8.ToArray(), IsScene: true)]);
        BundleManifest.Write(Path.Combine(folder, "all"), new Dictionary<string, string[]> { ["map"] = ["base"], ["base"] = ["core"], ["core"] = [] });

        var bundle = Bundle.Open(basePath)!;
        var opening = Bundle.OpenAsync(mapPath);
        Await(opening);
        var prices = bundle.Load<TestPrices>("Assets/Prices")!;
        Assert.Contains(1, prices.Rare);
        Assert.Equal(["base"], opening.Bundle!.Dependencies);

        var load = Scenes.Load("assets/Cave.xml");
        Await(load);
        Assert.True(Loaded.Object("lamp").Exists());
        // The scene comes from a bundle and not from the content folder, so it has no number.
        Assert.Equal(-1, Scenes.ActiveIndex);

        // The map bundle is still open and depends on base, so the objects of base stay, although
        // the closed bundle itself gives out nothing more. Closing map ends the last use, and only
        // then does the wish to remove the objects take effect. The false passed for map does not
        // change that for base.
        bundle.Close(withObjects: true);
        Assert.True(prices.Exists());
        Assert.Null(bundle.Load<TestPrices>("Assets/Prices"));
        opening.Bundle.Close(withObjects: false);
        Assert.False(prices.Exists());
        Assert.True(Scenes.Load("Cave").IsMissing);

        // Opens a bundle from bytes in memory instead of a path. The answer for map holds base and
        // also core, which is reached only through base.
        var manifest = Bundle.Open(System.IO.File.ReadAllBytes(Path.Combine(folder, "all")))!.Load<BundleManifest>(BundleManifest.AssetName)!;
        Assert.Equal(["base", "core"], manifest.AllDependencies("map"));

        // Assert.Single below wants exactly one message, so earlier ones have to go first. The
        // bundle then loses its last byte, and opening it must give null and a log entry, not an
        // exception.
        Logged.Clear();
        System.IO.File.WriteAllBytes(basePath, System.IO.File.ReadAllBytes(basePath)[..^1]);
        Assert.Null(Bundle.Open(basePath));
        Assert.Contains("not complete", Assert.Single(Logged), StringComparison.Ordinal);
    }

    [Fact]
    public void Scenes_of_the_content_folder_have_numbers()
    {
        var index = new ContentIndex([File("scenes/Main.xml", "<Scene><Node Name='a' At='1 2 3'/><TestLabel Name='b'/></Scene>"), File("scenes/Intro.xml", "<Scene/>")]);
        Assets.Open(index);
        Scenes.AddSource(new SceneFiles(index));
        // Intro gets 0 although Main is listed first, so the numbers do not follow the order of
        // the list. An unknown name gives -1.
        Assert.Equal((0, 1, -1), (Scenes.IndexOf("Intro"), Scenes.IndexOf("Main"), Scenes.IndexOf("Nowhere")));
        Await(Scenes.Load("Main"));
        Assert.Equal(new(1, 2, 3), Loaded.Object("a")!.Position);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Preferences_are_kept_at_once_in_their_folder()
    {
        var before = AppFolders.Persistent;
        try
        {
            AppFolders.Persistent = Path.Combine(folder, "one");
            Preferences.Set("volume", 0.25f);
            Preferences.Set("name", "Ünï");
            Preferences.Set("level", 3);
            Preferences.Delete("level");

            // Another folder and back again: all is read anew.
            AppFolders.Persistent = Path.Combine(folder, "two");
            Assert.False(Preferences.Has("volume"));
            AppFolders.Persistent = Path.Combine(folder, "one");
            // The level was set and deleted again, so the fallback 7 comes back, while volume and
            // name ignore their fallbacks.
            Assert.Equal((0.25f, "Ünï", 7), (Preferences.Get("volume", 1f), Preferences.Get("name", ""), Preferences.Get("level", 7)));

            // Something else reads the file, or too many are open.
            using (new FileStream(Path.Combine(AppFolders.Persistent, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
                Preferences.Set("level", 3);
            Assert.Empty(Directory.GetFiles(AppFolders.Persistent, "*.damaged"));

            // The former file does not know the last change yet; the game that runs does.
            Preferences.Set("hero", "Torgan");
            System.IO.File.WriteAllText(Path.Combine(AppFolders.Persistent, "preferences.json"), "");
            Preferences.Set("level", 5);
            Assert.Equal("Torgan", Preferences.Get("hero", ""));

            // The whole folder is gone, so the next Set has to create it again and write every
            // value, not just the changed one. Going to "two" and back forces a fresh read, which
            // must find the volume of 0.25 beside the new level.
            Directory.Delete(AppFolders.Persistent, recursive: true);
            Preferences.Set("level", 4);
            AppFolders.Persistent = Path.Combine(folder, "two");
            Assert.False(Preferences.Has("volume"));
            AppFolders.Persistent = Path.Combine(folder, "one");
            Assert.Equal((0.25f, 4), (Preferences.Get("volume", 1f), Preferences.Get("level", 7)));
        }
        finally
        {
            AppFolders.Persistent = before;
        }
    }

    /// <summary>
    /// The four kinds of damage are an empty file, valid JSON that holds no object, JSON that
    /// breaks off, and zero characters.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"hero\":\"Tor")]
    [InlineData("\0\0\0\0")]
    public void Damaged_preferences_are_set_aside_and_the_former_count(string damaged)
    {
        var before = AppFolders.Persistent;
        try
        {
            AppFolders.Persistent = Path.Combine(folder, "player");
            Directory.CreateDirectory(AppFolders.Persistent);
            var file = Path.Combine(AppFolders.Persistent, "preferences.json");

            // As a former version left it: for everybody to read.
            System.IO.File.WriteAllText(file, """{"hero":"Torgan"}""");
            // This write makes the text with the hero the former version, which the test later
            // expects to get back.
            Preferences.Set("volume", 1);
            System.IO.File.WriteAllText(file, damaged);

            // Looking into a folder without preferences drops the values held in memory, so the
            // next Get has to face the damaged file.
            AppFolders.Persistent = folder;
            Assert.False(Preferences.Has("hero"));
            AppFolders.Persistent = Path.GetDirectoryName(file)!;
            Assert.Equal("Torgan", Preferences.Get("hero", ""));
            Preferences.Set("volume", 2);

            AppFolders.Persistent = folder;
            Assert.False(Preferences.Has("hero"));
            AppFolders.Persistent = Path.GetDirectoryName(file)!;
            Assert.Equal(("Torgan", 2), (Preferences.Get("hero", ""), Preferences.Get("volume", 0)));
            // The damaged text must be kept unchanged in exactly one file, even though preferences
            // were written and read again since.
            Assert.Equal(damaged, System.IO.File.ReadAllText(Assert.Single(Directory.GetFiles(AppFolders.Persistent, "*.damaged"))));
            // Covers the preferences, the former version and the damaged copy alike, including the
            // file that the test itself created with ordinary rights. Windows has no such file
            // modes, so there the check passes at once.
            foreach (var path in Directory.GetFiles(AppFolders.Persistent))
                Assert.True(OperatingSystem.IsWindows() || System.IO.File.GetUnixFileMode(path) == SafeFile.OwnerOnly, path);
        }
        finally
        {
            AppFolders.Persistent = before;
        }
    }

    /// <summary>
    /// A file address, a script and a bare program name are all turned down with false.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("javascript:alert(1)")]
    [InlineData("xdg-open")]
    public void Only_web_addresses_are_opened(string address) => Assert.False(Platform.OpenAddress(address));
}
