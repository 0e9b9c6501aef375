namespace Server;

// What the settled periods pay. Each reward waits in the character's own state until it is claimed.
internal sealed partial class Rankings
{
    private const long NoNeighbour = (long)RankInfo.E_RANKINFO.E_RANK_SCORE_INVALID;

    /// <summary>Puts the reward for a place aside, if there is one, and lights the player's red dot.</summary>
    /// <param name="count">How many were ranked.</param>
    /// <param name="date">The day after the period.</param>
    public void Owe(Character character, E_RANK_INDEX ranking, uint rank, int count, DateTime date)
    {
        var reward = Tables.Rows<RankRewardData>().FirstOrDefault(row => row.RankIndex == ranking && row.Update().Covers(rank, PercentOf(rank, count)));
        if (reward is null)
            return;

        OwedTo(character).Add(new OwedReward(ranking, reward.RankRewardIndex, date.Year * 10000 + date.Month * 100 + date.Day, LastDayOf(ranking)));
        NotifyRewards(character);
    }

    /// <summary>Those of seasons wait only as long as the season's rewards are handed out.</summary>
    private int LastDayOf(E_RANK_INDEX ranking) =>
        RowOf(ranking)?.GetRankType() == RankDataBase.Types.Event ? World.Get<Seasons>().LastRewardDayOf(ranking) : Clock.Day + (int)E_RANK.EXPIRE_DATE;

    private List<OwedReward> OwedTo(Character character)
    {
        var rewards = character.State<RankRewards>().Owed;
        rewards.RemoveAll(owed => owed.LastDay < Clock.Day || Tables.Find<RankRewardData>(owed.Row) is null);
        return rewards;
    }

    public void NotifyRewards(Character character) =>
        World.PlayerOf(character)?.Send(new SC_RankRewardNotify { rankIndexs = [.. OwedTo(character).Select(owed => (int)owed.Ranking).Distinct()] });

    private void SettleAll()
    {
        foreach (var row in Tables.Rows<RankData>())
            Open(row.RankIndex);
    }

    /// <summary>Of one ranking it pays the oldest reward, whose day the client names; the red dot stays while there are more. The claim of all leaves none.</summary>
    private void Claim(Player player, CS_RankReward request)
    {
        var (character, all) = (player.Character, OwedTo(player.Character));
        List<OwedReward> claimed = [.. all.Where(owed => Claims(request.rank_index, owed.Ranking)).Take(request.rank_index == E_RANK_INDEX.TOTAL ? int.MaxValue : 1)];
        List<RankRewardData> rows = [.. claimed.Select(owed => Tables.Find<RankRewardData>(owed.Row)!)];
        if (rows.Count == 0)
        {
            player.Refuse<SC_RankReward>(E_RESULT.FAILED_NOT_EXIST);
            return;
        }

        all.RemoveAll(claimed.Contains);
        player.Send(new SC_RankReward
        {
            eResult = E_RESULT.SUCCESSED,
            rankRewardIndexes = [.. rows.Select(row => row.RankRewardIndex)],
            adjustDate = claimed[0].Date,
            // Together, as a title that is given again would not stay longer.
            rewards = World.Grant(character, E_REWARD_WHY.RANK, [.. rows.GroupBy(row => (row.RewardType, row.RewardRefIndex))
                .Select(alike => Reward.Of(alike.Key.RewardType, alike.Sum(row => row.RewardAmount), alike.Key.RewardRefIndex))]),
        });
        NotifyRewards(character);
        foreach (var ranking in claimed.Select(owed => owed.Ranking).Intersect(all.Select(owed => owed.Ranking)))
            player.Send(Describe(character, ranking));
    }

    /// <summary>The claim of all is for those that the ranking page shows.</summary>
    private bool Claims(E_RANK_INDEX claimed, E_RANK_INDEX ranking) =>
        claimed == ranking || (claimed == E_RANK_INDEX.TOTAL && RowOf(ranking) is { ShowRankBoard: > 0 } row && row.GetRankType() != RankDataBase.Types.Event);

    private sealed class RankRewards
    {
        public List<OwedReward> Owed { get; } = [];
    }

    /// <param name="Row">Of the reward table.</param>
    /// <param name="Date">The day after the period, as yyyymmdd.</param>
    private sealed record OwedReward(E_RANK_INDEX Ranking, int Row, int Date, int LastDay);
}
