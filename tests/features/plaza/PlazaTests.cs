/*
 * Plays short conversations between a test server and several thin clients, and compares the
 * replies as well as what the server sends unasked. Each test first calls Play for its people, and
 * that order fixes the index by which world.Players and Act reach them. Buy asks over the
 * connection, while Act raises an event straight in the world. Time passes through server.Advance,
 * so feasts end and days turn without waiting.
 */
namespace Tests.Server;

/// <summary>The server's feasts, news and rumours, as conversations.</summary>
public sealed class PlazaTests : ServerTest
{
    /// <summary>
    /// MostKills has the same number as GuildFeast, but it is compared with rumorIndex while the
    /// other is sent as feastIndex.
    /// </summary>
    private const int GuildFeast = 250001, RealmFeast = 250002, FieldBossNews = 250004, MostKills = 250001;

    /// <summary>
    /// Reads the realm of Players[0], so somebody must be playing already. The class is the first
    /// row of another realm that has no predecessor.
    /// </summary>
    private GivenCharacter Foreigner => new()
    {
        Class = (E_CHARACTER_INDEX)server.Run(world => world.Tables.Rows<CharacterDataRecord>().First(row => row.PrecedeCharacterIndex == 0 && row.Realm != (int)world.Players[0].Character.Realm).Index),
    };

    [Fact]
    public void A_feast_is_paid_once_and_strengthens_its_realm_until_it_ends()
    {
        var buyer = Play(new() { Cash = 30, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 200)] });
        var (poor, foreigner) = (Play(), Play(Foreigner));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_GUILD, Buy(buyer, GuildFeast, 0));
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Buy(buyer, RealmFeast, 0));
        Assert.Equal(E_RESULT.FAILED_NOT_ENOUGH_CASH, Buy(poor, RealmFeast, 100));
        Assert.Equal(E_RESULT.SUCCESSED, Buy(buyer, RealmFeast, 70));
        Assert.Equal(E_RESULT.FAILED_ALREADY_EXIST, Buy(buyer, RealmFeast, 100));

        // 70 of the 200 rewarded is spent. That leaves 130, enough for the feast bought with 100
        // further down.
        Assert.Equal(130, server.Run(world => world.Players[0].Character.Balance(CurrencyType.UserCashPaid)));
        // The long message is cut to 20 characters: three for the tag, whose angle brackets are
        // exchanged, and 17 of the 10,000.
        Assert.Equal("〈b〉" + new string('x', 17), poor.Wait<SC_PlazaFeastOffered>().buyingMsg);
        Assert.Empty(foreigner.TakeAll<SC_PlazaFeastOffered>());

        server.Advance(TimeSpan.FromMinutes(50));
        Play().Wait<SC_PlazaFeastOffered>();
        // In order of joining: buyer, poor, foreigner, newcomer. After 50 minutes a late arrival
        // still shares the feast, and after 61 it is over.
        Assert.Equal([true, true, false, true], Feasting());
        server.Advance(TimeSpan.FromMinutes(11));
        Assert.DoesNotContain(true, Feasting());

        // The pass is taken before the connection is lost. The second feast is bought meanwhile,
        // so the reconnection has to bring the offer.
        var pass = poor.Wait<SC_ReconnectInfo>();
        poor.LoseConnection(server);
        Assert.Equal(E_RESULT.SUCCESSED, Buy(buyer, RealmFeast, 100));
        Reconnect(poor, pass);
        poor.Wait<SC_PlazaFeastOffered>();

        bool[] Feasting() => server.Run(world => world.Players.Select(player => player.Actor!.GetValue(StatusData.StatusTypes.HuntEXPRate) > 0).ToArray());
    }

    [Fact]
    public void A_deed_makes_news_once_and_each_reader_of_its_realm_is_rewarded_once()
    {
        var (_, reader, foreigner) = (Play(), Play(), Play(Foreigner));
        Act(0, CONTENTS_ACTION.KILL_FIELD_BOSS, 1);
        Act(0, CONTENTS_ACTION.KILL_FIELD_BOSS, 1);
        var news = Assert.Single(reader.TakeAll<SC_PlazaNewsAdded>()).news;
        Assert.Equal((FieldBossNews, "Player1"), (news.newsIndex, news.subjectChars[0].charNick));
        Assert.Contains(news.newsUid, foreigner.TakeAll<SC_PlazaNewsReceivedRewardList>()[^1].uidList);

        var claim = new CS_PlazaNewsReceiveReward { newsUid = news.newsUid };
        Assert.Equal(500, reader.Ask<SC_PlazaNewsReceiveReward>(claim).rewardResult.remainCoin);
        Assert.NotEqual(E_RESULT.SUCCESSED, foreigner.Ask<SC_PlazaNewsReceiveReward>(claim).result);

        // The same claim must still be refused after a restart, so the payment has to be
        // remembered beyond the running server.
        var pass = reader.Wait<SC_ReconnectInfo>();
        Restart();
        Reconnect(reader, pass);
        Assert.NotEqual(E_RESULT.SUCCESSED, reader.Ask<SC_PlazaNewsReceiveReward>(claim).result);
    }

    [Fact]
    public void The_best_of_a_day_is_the_rumour_of_the_next()
    {
        var (player, _) = (Play(), Play());
        var first = MostKillsOfYesterday();
        Act(0, CONTENTS_ACTION.KILL, 5);
        Act(1, CONTENTS_ACTION.KILL, 4);
        Act(1, CONTENTS_ACTION.KILL, 3);

        server.Advance(TimeSpan.FromDays(1));
        // The acts of one player add up: 4 + 3 = 7 beats the single 5. The day after has no kills,
        // and the rumour is again what it was at first.
        Assert.Equal(("Player2", 7), MostKillsOfYesterday());
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(first, MostKillsOfYesterday());

        (string Name, long Count) MostKillsOfYesterday()
        {
            var rumor = Assert.Single(player.Wait<SC_PlazaRumorList>().rumors, static rumor => rumor.rumorIndex == MostKills);
            return (rumor.subject.charNick, rumor.value);
        }
    }

    private static E_RESULT Buy(ThinClient player, int feast, int userCash) =>
        player.Ask<SC_PlazaFeastBuy>(new CS_PlazaFeastBuy { feastIndex = feast, userCashToUse = userCash, buyingMsg = "<b>" + new string('x', 10_000) }).result;

    private void Act(int player, CONTENTS_ACTION action, int amount) => server.Run(world => world.Raise(new Acted(world.Players[player].Character, action, amount)));
}
