/*
 * Tests the three lists behind the asset bundles: the table that finds the bundle of an asset or
 * scene, the patch list of published bundles, and the hash list of installed ones. Each is stored,
 * read back and asked, the last two in damaged states as well. The tests work in a temporary
 * AppFolders.Persistent, which the constructor sets and Dispose takes back. The theories at the
 * end cover paths made from bundle names and the display of sizes.
 */
using System.Text;
using Engine;

namespace Tests;

/// <summary>The lists that tell what is published and what is installed.</summary>
public sealed class BundleListTests : HostTest
{
    /// <summary>
    /// Field initialisers run before the constructor bodies, so this is the folder from before the
    /// constructor replaces it.
    /// </summary>
    private readonly string before = AppFolders.Persistent;

    public BundleListTests() => AppFolders.Persistent = Directory.CreateTempSubdirectory("bundles").FullName;

    private static string HashList => Path.Combine(AppFolders.Persistent, "data", "local_assetbundle_hash.txt");

    public override void Dispose()
    {
        base.Dispose();
        // Deleting has to come before restoring, because the path is read from
        // AppFolders.Persistent; the other way round the earlier folder would be deleted.
        Directory.Delete(AppFolders.Persistent, recursive: true);
        AppFolders.Persistent = before;
    }

    private static void Install(string name, string content)
    {
        var path = Utility.GetLocalAssetBundleFullPath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, content);
    }

    [Fact]
    public void The_asset_table_finds_assets_in_every_form_and_scenes()
    {
        var collected = new AssetTable { Bundles = ["maps", "ui", "scene_cave", "scene_tutorial_01"] };
        // Capitals, a leading underscore, a digit and an umlaut sort differently under different
        // rules. If names were stored in one order and searched in another, some of these would be
        // missed.
        foreach (var name in (string[])["Wolf", "_Wolf", "wolf2", "Äffin"])
        {
            var asset = AssetInBundleInfo.Create("ui", $"Assets/PatchResources/Monsters/{name}.xml");
            Assert.Equal($"Monsters/{name}", asset.m_searchPath);
            asset.AddAssetPath($"Assets/PatchResources/Monsters/{name}.glb");
            asset.AddAssetPath($"Assets/PatchResources/Monsters/{name}.png");
            collected.Add(asset);
        }
        collected.Add(SceneAssetInBundleInfo.Create("scene_cave", "Assets/Scenes/Cave.scene"), "Assets/Scenes/Cave.xml");
        collected.TutorialSceneTable.Add("tutorial_01", 3);

        using var stored = new MemoryStream();
        collected.ToRawData().Write(stored);
        stored.Position = 0;
        var table = (AssetTableRawData)DataAsset.Read(stored, typeof(AssetTableRawData));
        foreach (var name in (string[])["wolf", "_wolf", "wolf2", "äffin"])
        {
            Assert.True(table.TryGet("patchresources/monsters/" + name, AssetTableRawData.TempBundleInfo));
            Assert.Equal("ui", table.GetBundleName(AssetTableRawData.TempBundleInfo));
            Assert.Equal([".xml", ".glb", ".png"], AssetTableRawData.TempBundleInfo.extensionIndices.Select(table.GetExtension));
        }
        // TempBundleInfo is shared and still holds the answer for äffin, so a miss has to clear
        // it, or a caller could go on with the wrong bundle.
        Assert.False(table.TryGet("patchresources/monsters/bear", AssetTableRawData.TempBundleInfo));
        Assert.Equal((-1, 0), (AssetTableRawData.TempBundleInfo.BundleIndex, AssetTableRawData.TempBundleInfo.extensionIndices.Count));

        Assert.True(table.TryGetScene("cave", AssetTableRawData.TempSceneBundleInfo));
        Assert.Equal(("scene_cave", "Assets/Scenes/Cave.xml"),
            (table.GetSceneBundleName(AssetTableRawData.TempSceneBundleInfo), table.GetSceneFullPath(AssetTableRawData.TempSceneBundleInfo)));
        Assert.False(table.TryGetScene("sea", AssetTableRawData.TempSceneBundleInfo));
        Assert.Equal(["tutorial_01"], table.GetAllTutorialSceneNameTable());
    }

    [Fact]
    public void A_patch_list_comes_back_as_it_was_or_fails()
    {
        var path = Path.Combine(AppFolders.Persistent, "list.byte");
        var list = new AssetBundlePatchInfo();
        list.Add("ui", new(5_000_000_000, [1, 2, 3]));
        list.Add("ui.korean", new(7, Utility.GetMD5Hash("a"u8.ToArray())));
        list.Save(path);
        var bytes = File.ReadAllBytes(path);
        // Numbers are little-endian: the count in four bytes, the name after its length, the size
        // in eight bytes, the length of the digest in four, then the digest. The size
        // 5,000,000,000 is 0x12A05F200 and does not fit in 32 bits.
        Assert.Equal([2, 0, 0, 0, 2, (byte)'u', (byte)'i', 0, 0xF2, 0x05, 0x2A, 1, 0, 0, 0, 3, 0, 0, 0, 1, 2, 3], bytes[..22]);

        var read = new AssetBundlePatchInfo();
        read.Load(bytes);
        Assert.Equal(["ui", "ui.korean"], read.GetFileNameEnumerator());
        Assert.Equal((5_000_000_000, 0), (read.GetFileSize("ui"), read.GetFileSize("none")));
        Assert.Null(read.GetHash("none"));

        // Cut anywhere, or with a digest longer than the file.
        for (var length = 0; length < bytes.Length; length += 3)
            Assert.ThrowsAny<Exception>(() => read.Load(bytes[..length]));
        // This is the highest byte of the first digest's length, which turns from 3 into
        // 0x7F000003, far more than the 60 bytes of the list.
        bytes[18] = 0x7F;
        Assert.Throws<InvalidDataException>(() => read.Load(bytes));
        Assert.ThrowsAny<Exception>(() => read.Load([2, 0, 0, 0, .. Entry("a"), .. Entry("a")]));

        // The twelve zeros are a size in eight bytes and a digest length in four. Each entry is
        // sound by itself, so it is the repeated name that fails.
        static byte[] Entry(string name) => [(byte)name.Length, .. Encoding.UTF8.GetBytes(name), .. new byte[12]];
    }

    [Fact]
    public void The_list_of_installed_bundles_survives_damage()
    {
        Install("ui", "u");
        Install("maps", "m");
        File.WriteAllText(Path.Combine(Path.GetDirectoryName(HashList)!, "version.txt"), "old");
        var ui = Utility.GetMD5Hash("u"u8.ToArray());

        // Made from the files when there is none, one a frame.
        var owner = new SceneObject("Window").Add<TestLabel>();
        var making = owner.StartRoutine(new LocalAssetBundlesCacheInfo().GenerateLocalHashInfoIfNotExist());
        Assert.True(making.IsRunning);
        Step(3);
        Assert.False(making.IsRunning);

        // null keeps the list that the routine just made. A wrong count, a bad number, a bad hash
        // or a repeated name makes Load build the list again from the installed files. An empty
        // file is different: it counts as a list without bundles, so ui is not cached.
        foreach (var damage in (string?[])[null, "", "3\nui\nAA==\n", "one\n", "1\nui\n???\n", "2\nui\nAA==\nui\nAA==\n", "99999999999\n"])
        {
            if (damage is not null)
                File.WriteAllText(HashList, damage);
            var list = new LocalAssetBundlesCacheInfo();
            list.Load();
            Assert.Equal(damage != "", list.IsCached("ui", ui));
        }
        Assert.False(File.Exists(Path.Combine(Path.GetDirectoryName(HashList)!, "version.txt")));

        var kept = new LocalAssetBundlesCacheInfo();
        kept.GenerateLocalHashInfo();
        // A bundle without a hash stays in the list with the text AA==, and IsCached then denies
        // its real hash.
        kept.UpdateHash("ui", null);
        Assert.Contains("AA==", File.ReadAllText(HashList), StringComparison.Ordinal);
        Assert.False(kept.IsCached("ui", ui));
        // The argument names what is kept: ui still has its one byte, while maps is gone and
        // counts as 0.
        kept.RemoveUnused(["ui"]);
        Assert.Equal((1, 0), (kept.GetLocalAssetBundleSize("ui"), kept.GetLocalAssetBundleSize("maps")));
    }

    /// <summary>
    /// Backslashes and drive letters are refused even on systems where they are ordinary characters
    /// in a file name.
    /// </summary>
    [Theory]
    [InlineData("../escape")]
    [InlineData("/etc/passwd")]
    [InlineData(@"..\..\escape")]
    [InlineData("c:evil")]
    public void A_name_from_a_server_never_leaves_its_folder(string name)
    {
        Assert.Throws<InvalidDataException>(() => Utility.GetLocalAssetBundleFullPath(name));
        Assert.Throws<InvalidDataException>(() => Utility.GetPatchFullPath(name));
    }

    /// <summary>
    /// Units go by 1024: 1536 / 1024 = 1.50, and 1023 is still one short of the first step.
    /// </summary>
    [Theory]
    [InlineData(1023, "1023 B")]
    [InlineData(1536, "1.50 kB")]
    [InlineData(5L << 30, "5.00 GB")]
    public void Sizes_read_well(long bytes, string expected) => Assert.Equal(expected, Utility.HumanReadableByteCount(bytes));
}
