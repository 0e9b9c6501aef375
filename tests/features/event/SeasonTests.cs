/*
 * Tests the seasons on the server alone: the board with its goals and its reset, the ranking with
 * its rewards, and the coins. Act and GainCoins change the world directly, while Claim,
 * ClaimRanking and the reset go through requests as a client sends them. The clock is moved
 * between the steps, and the order of claims before and after a move is what the tests are about.
 * The constructor restarts the server so that seasons follow their schedule.
 */
using BNLib;
using Server;

namespace Tests.Server;

public sealed class SeasonTests : ServerTest
{
    /// <summary>
    /// Coin is an item while Hunt, Material, OtherHunt and FirstLine are achievements; that Coin
    /// and OtherHunt are the same number means nothing. Hunt to Hunt + 2 are the cells of the first
    /// line.
    /// </summary>
    private const int Coin = 740201, Hunt = 740101, Material = 740103, OtherHunt = 740201, FirstLine = 740110, Season = 157;

    private static readonly GivenCharacter Hero = new() { Level = 15 };

    /// <summary>
    /// xUnit builds a new instance for each case, so no season, coin or clock is carried from one
    /// test to the next.
    /// </summary>
    public SeasonTests() => Restart(static settings => settings with { BonusEvents = null });

    [Fact]
    public void A_board_counts_real_play_pays_each_reward_once_and_is_dealt_anew_after_its_time()
    {
        var player = Play(Hero);
        Assert.Equal((Season, 1), Board(player.Wait<SC_CharacterBingo>()));
        Act(OtherHunt);
        // This goal belongs to the second board. Its action is done here all the same, and may pay
        // only after the reset, where it is done again.
        Assert.False(Claim(player, OtherHunt));
        for (var cell = 0; cell < 3; cell++)
        {
            // Asked with none, one and two cells taken, the line is refused each time; only after
            // the third does it pay.
            Assert.False(Claim(player, FirstLine));
            Act(Hunt + cell);
            Assert.True(Claim(player, Hunt + cell));
            Assert.False(Claim(player, Hunt + cell));
        }
        Assert.True(Claim(player, FirstLine));
        // The three cells and the line together. The refused second claims would show here if they
        // had paid.
        Assert.Equal(25, Coins());

        var reset = new CS_BingoBoardReSet { seasonEventIndex = Season };
        // The reset opens after twenty hours: at 19 it is refused, one hour later it is granted.
        // The new board starts the wait afresh, so a further request at once fails.
        server.Advance(TimeSpan.FromHours(19));
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_BingoBoardReSet>(reset).eResult);
        server.Advance(TimeSpan.FromHours(1));
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_BingoBoardReSet>(reset).eResult);
        Assert.Equal((Season, 2), Board(player.TakeAll<SC_CharacterBingo>()[^1]));
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_BingoBoardReSet>(reset).eResult);
        // The mirror of the beginning: on the second board the old goal is worth nothing and the
        // other one pays.
        Act(Hunt);
        Assert.False(Claim(player, Hunt));
        Act(OtherHunt);
        Assert.True(Claim(player, OtherHunt));
    }

    /// <summary>Forty days: with the player, without him, and without the server.</summary>
    [Fact]
    public void Seasons_go_on_whoever_looks_and_each_pays_its_ranking_once_and_in_its_time()
    {
        var player = Play(Hero);
        GainCoins(20);
        // Gaining coins raises the ranking score but must not count towards the goal of gathering
        // materials.
        Assert.False(Claim(player, Material), "Coins are no material.");
        Assert.False(ClaimRanking(player, E_RANK_INDEX.EVENT_RANK_01));
        server.Advance(TimeSpan.FromDays(5));
        Assert.Equal((Season + 1, 1), Board(player.TakeAll<SC_CharacterBingo>()[^1]));
        Assert.Equal(SeasonEventState.RANKREWARD_ING, StateOf(player.TakeAll<SC_SeasonEvent>(), Season));
        Assert.True(ClaimRanking(player, E_RANK_INDEX.EVENT_RANK_01));
        Assert.False(ClaimRanking(player, E_RANK_INDEX.EVENT_RANK_01));
        // These coins fall into the second season and so into the second ranking, as the scores
        // read after the restart show.
        GainCoins(30);

        Restart(static settings => settings with { StartTime = settings.StartTime!.Value.AddDays(14) });
        var back = Return();
        Assert.Equal((Season + 2, 1), Board(back.Wait<SC_CharacterBingo>()));
        // The 20 coins of the first season no longer stand in this ranking, while the 30 in the
        // other have outlived the restart.
        Assert.Equal(0, back.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = E_RANK_INDEX.EVENT_RANK_01 }).info.rankScore.score);
        Assert.Equal(30, back.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = E_RANK_INDEX.EVENT_RANK_02 }).info.rankScore.score);

        // What nobody claims in time is gone.
        server.Advance(TimeSpan.FromDays(13));
        Assert.False(ClaimRanking(back, E_RANK_INDEX.EVENT_RANK_02));
        server.Advance(TimeSpan.FromDays(8));
        Assert.Equal((Season + 3, 1), Board(back.TakeAll<SC_CharacterBingo>()[^1]));
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 0)]
    public void Dungeons_give_coins_while_a_season_runs(bool runs, int coins)
    {
        // Null lets the events follow their schedule, an empty list lets none run.
        Restart(settings => settings with { BonusEvents = runs ? null : [] });
        Play(Hero);
        var result = server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.PACKAGE, 1, 270001)));
        Assert.Equal(coins, Coins());
        // The coins must lie in the bag and also be named in the answer as a bonus, in the same
        // number.
        Assert.Equal(coins, result.rewardEventItemArr.Sum(static bonus => bonus.amount));
    }

    private static (int Season, int Board) Board(SC_CharacterBingo bingo) => (bingo.seasonEventIndex, bingo.curBingoBoardNo);

    /// <summary>
    /// Notices of several seasons may have piled up, so only the newest for the season asked
    /// counts. Last throws if there is none.
    /// </summary>
    private static SeasonEventState StateOf(List<SC_SeasonEvent> notices, int season) =>
        notices.Last(notice => notice.seasonEventInfo.eventIndex == season).seasonEventInfo.seasonEventState;

    private static bool Claim(ThinClient player, int index) =>
        player.Ask<SC_AchieveComplete>(new CS_AchieveComplete { achieveIndex = (uint)index }).result == E_RESULT.SUCCESSED;

    private static bool ClaimRanking(ThinClient player, E_RANK_INDEX ranking) =>
        player.Ask<SC_RankReward>(new CS_RankReward { rank_index = ranking }).eResult == E_RESULT.SUCCESSED;

    /// <summary>
    /// Logs in to the account that Play made before the restart, where another Play would bring a
    /// new hero instead of the one with the coins.
    /// </summary>
    private ThinClient Return()
    {
        ThinClient client = new();
        client.LogIn(server, "Player1");
        client.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        return client;
    }

    /// <summary>
    /// Raises the goal's own action with its whole count, so one call fulfils it without a fight.
    /// </summary>
    private void Act(int goal) => server.Run(world =>
    {
        var row = world.Tables.Find<AchieveRawData>(goal)!;
        world.Raise(new Acted(world.Players[0].Character, row.GoalAction, row.GoalCount));
    });

    private void GainCoins(int count) => server.Run(world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.ITEM, count, Coin)));

    private int Coins() => server.Run(static world => world.Players[0].Character.State<Bag>().Items.Where(static item => item.dwItemIndex == Coin).Sum(static item => item.wStackCnt));
}
