/*
 * Lists the levels of an arena's leagues in a scroll view and marks the player's own. The popup
 * fetches the rows from its ArenaInformation by number and scrolls to the player's; each slot then
 * compares its row with the same kind of information to choose its texts. The abstract classes
 * hold this flow, and the sealed ones tie it to the duel's tables and draw the reward. A season
 * event makes the popup refresh its rows, so that rewards are looked up again.
 */
using Engine;

/// <summary>All levels of an arena's leagues: what each asks for and gives. The player's own is marked.</summary>
public abstract class UI_Arena_TierPopup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    protected abstract ArenaInformation Info { get; }
    /// <summary>
    /// Also the highest level number asked for, since the numbering starts at 1.
    /// </summary>
    protected abstract int m_ArenaLeagueCount { get; }

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    protected override void WhenStarted()
    {
        // Asks for levels 1 up to the count; OfType drops those for which there is no data, so no
        // row is ever null.
        m_ScrollView.SetData(Enumerable.Range(1, m_ArenaLeagueCount).Select(Info.GetLeagueData).OfType<ArenaLeagueData>().ToList());
        // Levels count from 1 and rows from 0, so level 3 is row 2. This holds as long as no
        // earlier level was dropped above. At 0 or below there is no row to scroll to.
        if (Info.LeagueIndex > 0)
            m_ScrollView.Ensure(Info.LeagueIndex - 1, false);
        WhileAlive.Add(SeasonEventManager.instance.OnChangeeSeasonEventState, OnSeasonEventChanged);
    }

    /// <summary>An event may change what is in the packages.</summary>
    private void OnSeasonEventChanged(SeasonEventServerData season) => m_ScrollView.UpdateRect(true);
}

/// <summary>One level of a league.</summary>
public abstract class UI_Arena_TierInfoSlot : ScrollViewSlot
{
    public UI_LeagueBadge m_League;

    /// <summary>The scores that belong to it; the player's own at his level.</summary>
    public Label m_ReputationGrade;
    public SceneObject m_CurrentSlot;
    public Label m_RequireRank;

    protected abstract ArenaInformation Info { get; }

    public override void UpdateView(object? data, bool isSelected)
    {
        // Null or data of another type leaves the row as it is.
        if (data is not ArenaLeagueData league)
            return;

        m_League.Show(league, GetLeagueMaxLevel(league), SceneDataTable.SelectedRealm);
        // Has to be set before the next statement, which reads it back to choose between the
        // player's score and the level's range.
        m_CurrentSlot.Active = league.Index == Info.LeagueIndex;
        m_ReputationGrade.Text = m_CurrentSlot.Active ? TextEnum.UI_Arena_7002042.Text(Info.RankScore) : RangeText(league.AdjustedBeginScore, league.AdjustedEndScore);
        // None leaves the label blank and Ratio puts both numbers into one text. Otherwise, 1 and
        // 10 give "1~10" with the PVP_RANK_1 text after each number.
        m_RequireRank.Text = league.RankingNumberType switch
        {
            ArenaRankingNumberType.None => "",
            ArenaRankingNumberType.Ratio => TextEnum.ColosseumManager_15000075.Text(league.RankingStartNumber, league.RankingEndNumber),
            _ => $"{league.RankingStartNumber}{TextEnum.PVP_RANK_1.Text()}~{league.RankingEndNumber}{TextEnum.PVP_RANK_1.Text()}",
        };

        // Called even without a season, with null, so that the row is cleared.
        ShowReward(Info.Season.SeasonData is { } season ? GetRewardData(season.RewardGroupID, league) : null);
    }

    /// <summary>A recycled row must not keep another league's reward.</summary>
    protected abstract void ShowReward(ArenaRewardData? reward);

    protected abstract ArenaRewardData? GetRewardData(int rewardGroupID, ArenaLeagueData league);

    protected abstract int GetLeagueMaxLevel(ArenaLeagueData arenaLeagueData);

    /// <summary>
    /// A bound below 1 counts as open: 0 and 1200 give "~1200", 1200 and 0 give "1200~", 1200 and
    /// 1500 give "1200~1500". The lower bound is tested first, so two zeros give "~0".
    /// </summary>
    private static string RangeText(int begin, int end) => begin < 1 ? $"~{end}" : end < 1 ? $"{begin}~" : $"{begin}~{end}";
}

public sealed class UI_ArenaLeagueInfo_Popup : UI_Arena_TierPopup
{
    protected override ArenaInformation Info => UserDataStorage.ArenaPvpInfo;
    protected override int m_ArenaLeagueCount => ArenaPVPLeagueDataTableAdapter.instance.GetCount();
}

public sealed class UI_ArenaLeagueInfo_RewardItem : UI_Arena_TierInfoSlot
{
    public Label m_Reward;
    public Image m_RewardCurrency;

    protected override ArenaInformation Info => UserDataStorage.ArenaPvpInfo;

    /// <summary>
    /// Looks only for the reward for league rank that is listed by starting rank number; null if
    /// the table has none.
    /// </summary>
    protected override ArenaRewardData? GetRewardData(int rewardGroupID, ArenaLeagueData league) => ArenaPVPRewardDataTableAdapter.instance.GetBy(
        rewardGroupID, league.League, league.LeagueLevel, E_ARENA_REWARD_WHY.LEAGUE_RANK, ArenaRankingNumberType.StartRankingNumber);

    protected override int GetLeagueMaxLevel(ArenaLeagueData arenaLeagueData) => ArenaPVPLeagueDataTableAdapter.instance.GetLeagueLevelMax(arenaLeagueData.Index);

    protected override void ShowReward(ArenaRewardData? reward)
    {
        // Null for a reward that is not a package, but an empty list for a package without data,
        // which then counts as holding no money.
        var package = reward?.RewardType == E_REWARD_TYPE.PACKAGE ? RewardDataTable.instance.GetRewardPackageDatas(reward.RewardRefIndex) ?? [] : null;
        // Of a package, the last money entry wins: COIN 100, then an item, then CHAR_CASH 5 shows
        // CHAR_CASH 5. Without a money entry, LastOrDefault gives the default pair, with an amount
        // of 0.
        var (type, amount) = package is null
            ? (reward?.RewardType ?? default, reward?.RewardAmount ?? 0)
            : package.Where(static entry => IsMoney(entry.RewardType)).Select(static entry => (entry.RewardType, entry.RewardAmount)).LastOrDefault();
        // Set on every call, so a recycled row hides or shows label and icon together.
        m_Reward.Owner.Active = m_RewardCurrency.Owner.Active = IsMoney(type);
        if (!IsMoney(type))
            return;
        // The cast relies on COIN and CHAR_CASH having the same numbers in both enums; changing
        // one enum alone would pick the wrong icon.
        m_RewardCurrency.Sprite = GameResourceManager.instance.GetSpriteFromPool(UtilCode.GetIconName((E_PRICE_TYPE)type));
        m_Reward.Text = UtilCode.UnitPoint(amount);

        static bool IsMoney(E_REWARD_TYPE type) => type is E_REWARD_TYPE.COIN or E_REWARD_TYPE.CHAR_CASH;
    }
}
