/*
 * Checks how the client reads versions, sorts the server list, picks a server for a new player,
 * and finds servers by number. Most cases parse small texts in memory; only Organize opens the
 * game's content, for the name of the recommended group, and so runs in a process of its own.
 */
using Engine;

namespace Tests.App;

public class ServerListTests
{
    [Theory]
    [InlineData("1.23.4", 1234)]
    [InlineData(" 2.0.1_qa ", 201)]
    [InlineData("1.2.3_dev", 123)]
    [InlineData("abc", 0)]
    [InlineData("", 0)]
    public void A_version_is_one_number(string text, long expected) => Assert.Equal(expected, OrlinClientVer.CreateVer(text));

    [Fact]
    public void Servers_stand_in_groups_the_recommended_ones_first() => FreshProcess.Run(Organize);

    private static void Organize()
    {
        Assets.Open(Assets.FindContentFolder());
        // S0 to S6 get tag 1, S7 to S11 tag 3 and the rest 0; even numbers go to G0 and odd ones
        // to G1.
        var servers = Enumerable.Range(0, 20).Select(i => $$"""{"name":"S{{i}}","group_name":"G{{i % 2}}","status":1,"tag":{{(i < 7 ? 1 : i < 12 ? 3 : 0)}}}""");
        var list = ServerList.Parse($$"""
            {"domains":[{{string.Join(',', servers)}}],"chars":[{"domain":"S14","realm":1,"count":1},{"domain":"S16","realm":2,"count":2},{"domain":"S16","realm":1,"count":1},{"domain":"gone","realm":1,"count":9}]}
            """)!;
        var recommended = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_SERVERLISTPOPUP_RECOMMEND);
        Assert.Equal([recommended, "G0", "G1"], list.DomainDictionary.Keys);
        // Twelve servers carry tag 1 or 3, yet only the first ten stand here.
        Assert.Equal(Enumerable.Range(0, 10).Select(i => $"S{i}"), list.DomainDictionary[recommended].Select(server => server.Name).Order());
        // Servers with characters come first, the fullest ahead: S16 has 2 + 1 = 3, S14 has 1. The
        // entry for "gone" matches no server and must do no harm.
        Assert.Equal(["S16", "S14"], list.DomainDictionary["G0"].Take(2).Select(server => server.Name));
        // Recommended servers stay in their own group as well, so all ten odd ones are here.
        Assert.Equal(10, list.DomainDictionary["G1"].Count);
        Assert.Equal(ServerListTag.Recommend, list.GetRecommendDomain().Tag);
    }

    /// <summary>
    /// The first two servers of the first row are passed over, one with tag 4 and one with status
    /// 4. If there is nothing better, a server with status 0 is still returned.
    /// </summary>
    [Theory]
    [InlineData("""[{"name":"old","status":1,"tag":4},{"name":"full","status":4},{"name":"open","status":3}]""", "open")]
    [InlineData("""[{"name":"closed","status":0}]""", "closed")]
    public void A_new_player_is_sent_where_there_is_room(string domains, string expected) =>
        Assert.Equal(expected, ServerList.Parse($$"""{"domains":{{domains}}}""")!.GetRecommendDomain().Name);

    [Fact]
    public void Numbers_tell_the_server_of_characters()
    {
        var domains = new DomainManager();
        domains.SetShardNoNameInfo(
        [
            new() { shardNo = 1, domainId = 7, name = "Dawn", groupName = "A" }, new() { shardNo = 2, domainId = 7, name = "Dusk", groupName = "A" },
            new() { shardNo = 2, domainId = 7, name = "Dusk", groupName = "A" }, new() { shardNo = 45, domainId = 8, name = "Noon", groupName = "B" },
            new() { shardNo = 9, name = "None", groupName = "B" },
        ]);

        Assert.Equal(45, ShardNo.Calculate(1_234_567_890_123_456_789));
        Assert.Equal("Noon", domains.GetServerNameByCharacterNumber(1_234_567_890_123_456_789));
        Assert.Equal(("Dawn", "", "A"), (domains.GetServerNameByShardID(2), domains.GetServerNameByCharacterNumber(5), domains.GetServerGroupName(7)));
        // Shard 2 was given twice but counts once, so domain 7 appears for two shards and not
        // three.
        Assert.Equal([7, 7], domains.GetServerListFromGroupName("A"));
        // A group that nobody named gets 2, the number of known groups.
        Assert.Equal((1, 2), (domains.GetServerGroupListIndex("B"), domains.GetServerGroupListIndex("C")));
    }
}
