/*
 * Publishes small content folders and checks what players would be offered: numbered versions of
 * assets and tables, the bundles in them and the lists that go with them. Write fills
 * folder/content, Publish turns it into folder/published, and Versions and At lead to the result
 * on disk. Publish makes a new Publication at every call, so no object carries knowledge from one
 * run to the next. Its result tells whether a new version came out; faulty content ends in an
 * InvalidDataException.
 */
using System.Xml.Linq;
using Brask.DataTypes;
using Publisher;

namespace Tests;

[Collection("Host")]
public sealed class PublicationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("publish").FullName;

    private string Target => Path.Combine(folder, "published");

    private string At(string path) => Path.Combine(Target, path);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private void Write(string path, string text)
    {
        var full = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    private bool Publish() => new Publication(Path.Combine(folder, "content"), Target).Update();

    private (string Assets, string Tables) Versions => XDocument.Load(At("version.xml")).Root!.Element("platform")! is var versions
        ? (versions.Element("assetversion")!.Value, versions.Element("tableversion")!.Value)
        : default;

    [Fact]
    public void Only_what_changed_gets_a_new_version()
    {
        // What shipped.txt names, a folder or a single file, goes into no bundle: neither sprites
        // nor ui/Intro.xml has one in the listing below.
        Write("shipped.txt", "sprites/\nui/Intro.xml");
        Write("sprites/icons.xml", "<Sprites/>");
        Write("ui/Intro.xml", "<Node/>");
        Write("ui/guild/Hall.xml", "<Node><Banner/></Node>");
        Write("ui/guild/Banner.xml", "<Node Icon='models/flags/red'/>");
        Write("models/flags/red.png", "red");
        Write("table/TBL_TICKET.txt", "TicketIndex|ItemName|ItemName@Japanese\n1|칼|剣\n");
        Assert.True(Publish());
        Assert.Equal(("1", "1"), Versions);
        // A bundle is named by the path of its folder, models/flags as models_flags. Ordinal order
        // puts the capital W before the underscore, and that before the small letters.
        Assert.Equal(["Windows", "_asset_bundle_patch_info.byte", "_asset_bundle_patch_tutorial_info.byte", "models_flags", "root_assettable", "ui_guild"],
            Directory.GetFiles(At("asset/1/Windows")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        // Banner.xml names models/flags/red, which lies in the other bundle. Hall.xml uses Banner,
        // but from its own bundle, so that adds no dependency.
        Assert.Equal(["models_flags"], Engine.Bundle.Open(At("asset/1/Windows/ui_guild"))!.Dependencies);
        Assert.Equal(["칼", "剣"], new[] { "Korean", "Japanese" }.Select(language => ((TicketData)TableHelper.ReadBinary(typeof(TicketData), At($"table/1/{language}/TBL_TICKET.bytes"))[0]).ItemName));

        // Nothing; a file that was only touched; one that ships; a table; a bundle.
        Assert.False(Publish());
        // The same text again changes the time of the file but not its content, and the content
        // decides.
        Write("ui/guild/Banner.xml", "<Node Icon='models/flags/red'/>");
        Assert.False(Publish());
        Write("ui/Intro.xml", "<Node><Node/></Node>");
        Assert.False(Publish());
        Write("table/TBL_TICKET.txt", "TicketIndex\n2\n");
        Assert.True(Publish());
        Assert.Equal(("1", "2"), Versions);
        Write("models/flags/red.png", "redder");
        Assert.True(Publish());
        Assert.Equal(("2", "2"), Versions);
        // Assets went to version 2 because of models_flags. ui_guild did not change, yet version 2
        // has its own copy, equal byte for byte.
        Assert.Equal(File.ReadAllBytes(At("asset/1/Windows/ui_guild")), File.ReadAllBytes(At("asset/2/Windows/ui_guild")));

        // Without its memory it makes everything again, and finds that nobody needs it.
        File.Delete(At("published.json"));
        Assert.False(Publish());
        Assert.Equal(("2", "2"), Versions);

        // What was broken off is begun again, and what nobody downloads any more goes.
        Directory.CreateDirectory(At("asset/3/Windows"));
        File.WriteAllText(At("asset/3/Windows/half"), "");
        // Removing a file is a change too. The next number is 3, whose folder still holds the
        // half-made file, so leftovers there have to go.
        File.Delete(Path.Combine(folder, "content/ui/guild/Hall.xml"));
        Assert.True(Publish());
        Assert.False(File.Exists(At("asset/3/Windows/half")));
        Assert.False(Directory.Exists(At("asset/1")));
    }

    [Fact]
    public void A_new_player_downloads_the_maps_of_the_tutorial_first()
    {
        Write("shipped.txt", "");
        Write("tutorial.txt", "# First\nVillage\n");
        // Signpost lies in maps/Forge, so the village needs maps_forge although tutorial.txt names
        // just Village.
        Write("scenes/Village.xml", "<Scene><Signpost/></Scene>");
        Write("scenes/Cave.xml", "<Scene/>");
        Write("scenes/Forge.xml", "<Scene/>");
        foreach (var (folder, name) in new[] { ("Village", "Well"), ("Cave", "Stalactite"), ("Forge", "Signpost"), ("props", "Barrel") })
            Write($"maps/{folder}/{name}.xml", "<Node/>");
        Write("ui/guild/Hall.xml", "<Node/>");
        Assert.True(Publish());

        // The village borrows something from the forge.
        var list = new AssetBundlePatchInfo();
        list.Load(File.ReadAllBytes(At("asset/1/Windows/_asset_bundle_patch_tutorial_info.byte")));
        // maps_cave, scene_cave and scene_forge are left out; maps_props comes along although the
        // village uses nothing from it.
        Assert.Equal(["content", "maps_forge", "maps_props", "maps_village", "root_assettable", "scene_village", "ui_guild"], list.GetFileNameEnumerator());
        var table = Engine.Bundle.Open(At("asset/1/Windows/root_assettable"))!.Load<AssetTableRawData>(Utility.ASSET_TABLE_FULL_PATH)!;
        Assert.Equal(["village"], table.GetAllTutorialSceneNameTable());
        Assert.Equal(["maps_cave", "maps_forge", "maps_village"], table.GetAllAsyncLoadBundleNameTable().Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData("ui/guild/Hall.xml", "<Node>\n<Node></Nod>\n</Node>", "(2)")]
    [InlineData("table/TBL_TICKET.txt", "TicketIndex|Shares\n1|2", "(1): TicketData has no column \"Shares\"")]
    [InlineData("table/TBL_TICKET.txt", "TicketIndex\n1\n2|3", "(3): 2 fields for 1 columns")]
    [InlineData("table/TBL_TICKET.txt", "TicketIndex|RefillCycle\n1|0\n2|soon", "(3): RefillCycle cannot be \"soon\"")]
    [InlineData("table/TBL_TICKET.txt", "TicketIndex\n1\n2\n1", "(4): the key 1 is already taken in line 2")]
    public void A_fault_is_told_with_its_line_and_what_is_published_stays(string file, string text, string fault)
    {
        Write("shipped.txt", "");
        Write("ui/guild/Hall.xml", "<Node/>");
        // A sound table with awkward cases: an empty text, a truth value written as False or as 1,
        // and a line null with one field under a header of three.
        Write("table/TBL_TICKET.txt", "TicketIndex|ItemName@Japanese|IsExceedable\n1|剣|False\n2||1\nnull\n");
        Assert.True(Publish());
        Write(file, text);
        Assert.Contains($"content/{file}{fault}", Assert.Throws<InvalidDataException>(() => Publish()).Message, StringComparison.Ordinal);
        // A failed run must not record the faulty file as done, or this second run would pass in
        // silence.
        Assert.Throws<InvalidDataException>(() => Publish());
        Assert.Equal(("1", "1"), Versions);
        Assert.True(File.Exists(At("asset/1/Windows/ui_guild")) && File.Exists(At("table/1/Japanese/TBL_TICKET.bytes")));
    }
}
