using Engine;

/// <summary>All levels of the colosseum's leagues.</summary>
public sealed class UI_Colosseum_TierPopup : UI_Arena_TierPopup
{
    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;
    protected override int m_ArenaLeagueCount => ArenaColosseumLeagueDataTableAdapter.instance.GetCount();
}

/// <summary>One level, with what it adds to the stats and what it asks for.</summary>
public sealed class UI_Colosseum_TierInfoSlot : UI_Arena_TierInfoSlot
{
    public UI_NameValueComponent[] m_Status = [];
    public UI_NameValueComponent m_RequireVictory;

    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;

    public override void UpdateView(object? data, bool isSelected)
    {
        base.UpdateView(data, isSelected);
        if (data is not ArenaLeagueData league)
            return;

        ColosseumLeagueStats.Show(m_Status, league);
        m_RequireVictory.Owner.Active = league.KeepWinCount > 0;
        m_RequireVictory.SetValue(TextEnum.UI_NameValueComponent_15000077.Text(league.KeepWinCount));
    }

    protected override ArenaRewardData? GetRewardData(int rewardGroupID, ArenaLeagueData league) => ArenaColosseumRewardDataTableAdapter.instance.GetBy(
        rewardGroupID, league.League, league.LeagueLevel, E_ARENA_REWARD_WHY.LEAGUE_RANK, ArenaRankingNumberType.StartRankingNumber);

    protected override int GetLeagueMaxLevel(ArenaLeagueData arenaLeagueData) => Info.GetLeagueLevelMax(arenaLeagueData.Index);
}
