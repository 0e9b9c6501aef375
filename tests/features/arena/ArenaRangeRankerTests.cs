/*
 * Checks that a piece starting at 1 replaces a league's list, one starting at 3 extends the two
 * already there, and one under a different first number is refused and empties it.
 */
using static E_ARENA_LEAGUE;

namespace Tests;

public sealed class ArenaRangeRankerTests
{
    [Fact]
    public void A_ranking_keeps_nobody_who_has_left_it()
    {
        var ranking = new ArenaInformation.ArenaRangeRanker();
        Assert.True(ranking.SetRangeRankerInfo(7, ROOKIE, 1, [new(), new()]));
        Assert.True(ranking.SetRangeRankerInfo(7, ROOKIE, 3, [new()]));
        Assert.Equal(3, ranking.GetCount(ROOKIE));
        Assert.True(ranking.SetRangeRankerInfo(7, ROOKIE, 1, [new()]));
        Assert.Equal(1, ranking.GetCount(ROOKIE));
        Assert.False(ranking.SetRangeRankerInfo(8, ROOKIE, 2, [new()]));
        Assert.Equal(0, ranking.GetCount(ROOKIE));
    }
}
