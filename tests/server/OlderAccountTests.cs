/*
 * Checks that an account stored by an older schema still loads, keeps its values and goes on
 * growing. Open builds a database from the SQL script, brings its schema up to date and restarts
 * the server on it; Enter does that too and then logs the veteran in. Survey reads levels and
 * totals off the running world in the order of Grown, so the two are compared by position.
 * Whatever uses world.Players[0], Survey included, needs Enter first, while Open is enough for
 * looking the character up in the accounts.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using BNLib;
using Microsoft.Data.Sqlite;
using Server;
using static Tests.GrowthStock;
using static Tests.PolishStock;

namespace Tests.Server;

/// <summary>
/// Players have accounts of older versions, and keep all that is in them. OlderAccount.sql is one, as it was stored. Who changes a curve or a document
/// never adapts its lines, but has the server bring them along: by <see cref="Feature.Updates"/>, and what was renamed by a step in the schema.
/// </summary>
public sealed class OlderAccountTests : ServerTest
{
    private const long Veteran = 100000000000001;
    /// <summary>
    /// GoneRing is an index that the item table lacks until the test about items without a row
    /// gives it to the row of Ring.
    /// </summary>
    private const int GoneRing = 999001, Ring = 187402;

    /// <summary>
    /// The level of each thing that grows, and its total, which mostly was stored when the level took less. Whoever changes a curve writes the new
    /// totals here. Levels never fall.
    /// </summary>
    private static readonly (string What, int Level, long Total)[] Grown =
    [
        ("hero", 29, 747490), ("guild", 5, 7000), ("reputation", 8, 777),
        ("axe 62", 11, 320), ("axe 63", 15, 1040), ("axe 64", 21, 2480), ("axe 65", 29, 9392), ("costume 66", 10, 4320), ("pet 67", 5, 780), ("stone 68", 4, 84),
        ("polishing", 7, 820), ("attribute", 3, 600),
    ];

    [Fact]
    public void Everything_is_still_read()
    {
        // A stored kind is matched to a class by its bare name, whatever the namespace, and Single
        // below fails if two classes share that name.
        var kinds = typeof(Documents).Assembly.GetTypes().ToLookup(static type => type.Name);
        foreach (var (kind, json) in Open())
        {
            Assert.True(kinds[kind].Any(), $"No class reads the stored {kind} any more.");
            // Reading and writing again shows what the class really holds: a stored member it no
            // longer knows is missing from the second form, and AssertHolds then reports its path.
            var read = JsonSerializer.SerializeToNode(JsonSerializer.Deserialize(json, kinds[kind].Single(), Documents.Json), Documents.Json);
            AssertHolds(read, JsonNode.Parse(json), kind);
        }
    }

    [Fact]
    public void What_has_grown_keeps_its_level_and_grows_on()
    {
        var player = Enter();
        Assert.Equal(Grown, server.Run(Survey));

        // Experience and reputation are added in the world itself; the other entries of Grown grow
        // through the client's requests below.
        server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            world.Grant(hero, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, 100));
            world.Get<Reputation>().Earn(hero);
        });
        // Each request uses up a material made just for it by Give. Polishing and attribute both
        // go to item 70, the one from which Survey reads these two entries.
        E_RESULT[] results =
        [
            player.Ask<SC_GuildGrowUp>(new CS_GuildGrowUp { relicUseCount = 10 }).result,
            .. new[] { 62, 63, 64, 65 }.Select(axe => player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = axe, itemSerialMaterialArr = Padded(PlainAxe) }).eResult),
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = 66, itemSerialMaterialArr = Padded(StarlightTop) }).eResult,
            player.Ask<SC_PetGrowLv>(new CS_PetGrowLv { itemSerialMain = 67, itemMaterialArr = [new() { itemSerial = Give(640011), stackCount = 1 }] }).eResult,
            player.Ask<SC_SoulStoneGrowLv>(new CS_SoulStoneGrowLv { soulStoneSerialMain = 68, soulStoneSerialMaterialArr = Padded(DefenceStone) }).eResult,
            player.Ask<SC_ItemPolishGrowLv>(new CS_ItemPolishGrowLv { itemSerialMain = 70, itemSerialMaterialArr = Padded(DuskAxe) }).eResult,
            player.Ask<SC_ItemAttributeGrowLv>(new CS_ItemAttributeGrowLv { itemSerialMain = 70, itemMaterialArr = [new() { itemSerial = Give(DuskAxe, With(Beast)), stackCount = 1 }] }).eResult,
        ];
        Assert.All(results, static result => Assert.Equal(E_RESULT.SUCCESSED, result));
        // The pairs are made by position. A level may stand still but not fall, while the total
        // must rise: the hero passes with level 29 and any total above 747490.
        Assert.All(Grown.Zip(server.Run(Survey)), static pair => Assert.True(pair.Second.Level >= pair.First.Level && pair.Second.Total > pair.First.Total, $"{pair}"));
    }

    [Fact]
    public void Who_stands_above_a_lowered_summit_stays_there()
    {
        var player = Enter();
        server.Run(static world =>
        {
            // The summits drop to 20 and 3 beneath a hero of level 29 and a guild of level 5. The
            // experience comes only afterwards, so that it meets levels which have no row any
            // more.
            world.Tables.TakeOver<CharacterLevelData>().RemoveAll(static row => row.Level > 20);
            world.Tables.TakeOver<GuildLevelData>().RemoveAll(static row => row.Lv > 3);
            world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, 100));
        });
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_GuildGrowUp>(new CS_GuildGrowUp { relicUseCount = 10 }).result);
        // The slice relies on Survey listing hero and guild first. Only levels are compared, so
        // the test leaves open what becomes of the totals.
        Assert.Equal([("hero", 29), ("guild", 5)], server.Run(Survey)[..2].Select(static grown => (grown.What, grown.Level)));
    }

    [Fact]
    public void Items_without_a_row_wait_until_they_have_one()
    {
        var player = Enter();
        // An item without a row leaves its slot at 0 in the worn gear, though the ring itself
        // stays in the account, as the end of this test shows.
        Assert.Equal(0, server.Run(static world => world.Players[0].Character.State<Outfit>().Worn().Gear.snArr[(int)E_CHARACTER_EQUIP_SLOT.ACC_RING]));
        Assert.DoesNotContain(player.TakeAll<SC_InvenItem>().SelectMany(static notice => notice.pInvenItem), static item => item.dwItemIndex is >= 999000 and < 1_000_000);
        Assert.Single(player.Ask<SC_MarketMySellList>(new CS_MarketMySellList()).marketItems);
        Assert.Equal([900u], player.Ask<SC_MailList>(new CS_MailList { type = E_MAIL_TYPE.POINT }).mails.Select(static mail => mail.reward.amount));

        // The mail that can be taken brings an axe which has kept its level too.
        var mail = Assert.Single(player.Ask<SC_MailList>(new CS_MailList { type = E_MAIL_TYPE.ITEM }).mails);
        var axe = Assert.Single(player.Ask<SC_MailRetrieve>(new CS_MailRetrieve { mailId = mail.mailId }).rewards.rewardInvenItemArr).invenItem;
        // One number serves both axes: this one must arrive at level 15 with 1040, the total
        // listed for axe 63.
        Assert.Equal((15, Grown.Single(static item => item.What == "axe 63").Total), (axe.nLv, axe.i64Exp));

        Restart();
        var ring = server.Run(static world =>
        {
            var rows = world.Tables.TakeOver<ItemRawData>();
            // The row changes its index before the character is looked up in the restarted server,
            // so the stored ring finds a row this time. It must come back with its old serial 72
            // and level 8.
            rows.Find(static row => row.Index == Ring)!.Index = GoneRing;
            return world.Accounts.FindCharacter(Veteran)!.State<Bag>().StackOf(GoneRing);
        });
        Assert.Equal((72, 8), (ring.itemSerial, ring.nLv));
    }

    [Fact]
    public void What_was_begun_and_has_no_row_any_more_is_in_nobodys_way()
    {
        Open();
        // The grant reaches the character before anyone has logged in, which is why this test
        // takes the steps of Enter one by one.
        server.Run(static world => world.Grant(world.Accounts.FindCharacter(Veteran)!, E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.EXP, 1)));
        ThinClient player = new();
        player.LogIn(server, "Veteran");
        player.Enter(Veteran);
        Assert.Equal(E_RESULT.SUCCESSED, Reconnect(player, player.Wait<SC_ReconnectInfo>()).eResult);
    }

    [Fact]
    public void Eyes_whose_colour_is_gone_have_another()
    {
        Open();
        // Nobody logs in here, so the profile must already hold the other colour when the accounts
        // hand out the character.
        Assert.Equal([1, 1, 12, 103, 203], server.Run(static world => world.Accounts.FindCharacter(Veteran)!.Profile.Form));
    }

    /// <summary>
    /// Walks along the stored side only, so members and elements that reading has added are
    /// accepted. Whatever is missing counts as null, which fails unless null was stored; an empty
    /// object or array demands nothing.
    /// </summary>
    private static void AssertHolds(JsonNode? read, JsonNode? stored, string path)
    {
        if (stored is JsonObject members)
            Assert.All(members, member => AssertHolds(read?[member.Key], member.Value, $"{path}.{member.Key}"));
        else if (stored is JsonArray items)
            Assert.All(items.Index(), item => AssertHolds(read?.AsArray().ElementAtOrDefault(item.Index), item.Item, $"{path}[{item.Index}]"));
        else
            Assert.True(JsonNode.DeepEquals(read, stored), $"{path} is stored as {stored?.ToJsonString()}, and read as {read?.ToJsonString()}.");
    }

    /// <summary>
    /// The order must stay that of Grown, since the tests compare by position and one takes the
    /// first two entries.
    /// </summary>
    private static (string What, int Level, long Total)[] Survey(global::Server.World world)
    {
        var hero = world.Players[0].Character;
        var (bag, guild, reputation) = (hero.State<Bag>(), world.Get<Guilds>().Of(hero)!.Record, hero.State<ReputationPoints>());
        // Item 70 stands for two entries. It holds the index of its attribute option rather than a
        // level, so that level is taken from the option's row.
        var polished = bag[70];
        return
        [
            ("hero", hero.Level, hero.Profile.Experience), ("guild", guild.Level, guild.Experience), ("reputation", reputation.Level, reputation.Points),
            Item("axe", 62), Item("axe", 63), Item("axe", 64), Item("axe", 65), Item("costume", 66), Item("pet", 67), Item("stone", 68),
            ("polishing", polished.polishLv, polished.polishExp), ("attribute", world.Tables.Find<AttributeOptionData>(polished.attributeOptionIndex)!.AttributeLevel, polished.attributeExp),
        ];

        (string, int, long) Item(string kind, int serial) => ($"{kind} {serial}", bag[serial].nLv, bag[serial].i64Exp);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the script is found beside the source
    /// and not beside the built tests. Call it without an argument.
    /// </summary>
    private static string PathOfAccount([CallerFilePath] string source = "") => Path.Combine(Path.GetDirectoryName(source)!, "OlderAccount.sql");

    private int Give(int index, Func<InvenItem, InvenItem>? change = null) => server.Run(world => Put(world, index, 1, change).itemSerial);

    /// <summary>
    /// The array has GrowthRules.MostMaterials places: the serial of one fresh item, then zeros for
    /// the places left empty.
    /// </summary>
    private int[] Padded(int material) => [Give(material), .. new int[GrowthRules.MostMaterials - 1]];

    /// <returns>What is stored.</returns>
    private List<(string Kind, string Json)> Open()
    {
        var path = Path.Combine(folder, "older.db");
        // Without pooling, the connection lets go of the file once it is disposed.
        using var file = new SqliteConnection($"Data Source={path};Pooling=false");
        file.Open();
        using var script = new SqliteCommand(File.ReadAllText(PathOfAccount()), file);
        script.ExecuteNonQuery();
        using (new Database(path))
        {
            // Takes the steps of the schema that the file lacks.
        }

        // The query follows the schema steps, because the kinds must bear the names of today's
        // classes, and precedes the restart, so the list shows the documents before the server
        // works with them.
        using var query = new SqliteCommand("select kind, json from document", file);
        using var rows = query.ExecuteReader();
        List<(string, string)> documents = [];
        while (rows.Read())
            documents.Add((rows.GetString(0), rows.GetString(1)));
        Restart(settings => settings with { Accounts = path });
        return documents;
    }

    private ThinClient Enter()
    {
        Open();
        ThinClient player = new();
        player.LogIn(server, "Veteran");
        player.Enter(Veteran);
        return player;
    }
}
