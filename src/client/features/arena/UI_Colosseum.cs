/*
 * Runs the colosseum's lobby from four bound pieces of data: season, record, rank and reward.
 * Record and rank changes redraw the whole league panel through UpdateAll, while the season drives
 * UpdateTimeUI, which then keeps itself going by timer. The buttons check the fee or the waiting
 * reward before they send anything. ColosseumLeagueStats is separate and static, and fills
 * whatever lines it is given from a league's stat bonuses.
 */
using System.Globalization;
using BNetwork;
using Engine;

/// <summary>The colosseum's lobby: the season on the left, the ranking on the right, and the ways into a match.</summary>
public sealed class UI_Colosseum : PageScreen
{
    public UI_LeagueBadge m_MyTier;
    public Label m_MyTierScoreRange;

    /// <summary>The ways to fight that the league allows.</summary>
    public Label m_MyTierBattleType;
    public Label m_MyNeedRank;
    public Label m_MyWinRate;
    public Label m_CurrentScore;
    public Label m_CurrentRank;
    public Label m_NeedVictoryCount;

    /// <summary>Where the score lies in the league.</summary>
    public UI_GaugeSimple m_LeagueGauge;

    /// <summary>What the league adds to the player's stats.</summary>
    public UI_NameValueComponent[] m_MyTierStat = [];
    public SceneObject m_MyTierStatLabel;
    public SceneObject m_RewardButtonIndicator;
    public SceneObject m_RewardButtonDis;
    public Label m_SeasonInformationText;

    /// <summary>Quick start, and with a party.</summary>
    public Image[] m_PriceIcons = [];
    public Label[] m_Prices = [];
    public Label m_CreatePartyText;

    /// <summary>Covers the start buttons while no ranked match is open.</summary>
    public SceneObject m_RankedMatchLocked;
    public Label m_RankedMatchLockedMsg;

    private static ArenaColosseumInformation Info => UserDataStorage.ArenaColosseumInfo;

    public void OnClick_Tier() => UIManager.instance.GetOrNew<UI_Colosseum_TierPopup>();

    public void OnClick_QuickStart()
    {
        // The check itself offers the purchase when the player can't pay, so the method just stops
        // here.
        if (!Info.Season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: true))
            return;

        ColosseumManager.instance.RequestArenaMatch(E_ARENA_TYPE.COLOSSEUM, ArenaPlayType.RANKED_MATCH, manualMatch: false);
        UIManager.instance.PageController.BackToFirst();
    }

    /// <summary>
    /// Differs from the quick start in asking for a manual match and in staying on this page.
    /// </summary>
    public void OnClick_CreateParty()
    {
        if (Info.Season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: true))
            ColosseumManager.instance.RequestArenaMatch(E_ARENA_TYPE.COLOSSEUM, ArenaPlayType.RANKED_MATCH, manualMatch: true);
    }

    public void OnClick_RewardButton()
    {
        // A request goes out only when a reward waits; otherwise the player is told so.
        if (!Info.RewardInfo.Value.GetUnreceived(E_ARENA_REWARD_WHY.LEAGUE_RANK).Any())
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Arena_100258);
            return;
        }

        LatePresses.TakeAsOne();
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumSeasonRewardReceive(
            CharacterManager.instance.SelectedCharacterNumber.Value, E_ARENA_REWARD_WHY.LEAGUE_RANK, UI_BMessageBox_ItemReward.ShowReceivedColosseumRankingReward);
    }

    protected override void WhenStarted()
    {
        WhileAlive.Bind(Info.SeasonInfo, (_, _) => UpdateTimeUI());
        WhileAlive.Bind(Info.RecordInfo, (_, _) => UpdateAll());
        WhileAlive.Bind(Info.RankInfo, OnRankChanged);
        WhileAlive.Bind(Info.RewardInfo, OnRewardChanged);
        WhileAlive.CaptionPartyButton(m_CreatePartyText);
    }

    protected override void WhenDestroyed()
    {
        // The tier popup belongs to this page and goes with it, provided that the manager still
        // exists.
        if (UIManager.instance.Exists())
            UIManager.instance.Delete<UI_Colosseum_TierPopup>();
    }

    private static void WelcomeToLeague(ArenaLeagueData league)
    {
        // A stored league of 0 means that the character has not been greeted. Storing the index
        // first keeps the greeting from coming again with the next rank change.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { ArenaColosseumLeague: 0 } character)
            return;
        character.ArenaColosseumLeague = (uint)league.Index;
        Info.WelcomeToLeague(E_ARENA_TYPE.COLOSSEUM, league, TextEnum.ColosseumManager_7002054);
    }

    private static string TimeLeftText(ArenaSeason season, TimeSpan left)
    {
        string open = $"{season.RankedMatchOpenServerDate:HH:mm}", close = $"{season.RankedMatchCloseServerDate:HH:mm}";
        // The largest unit that isn't zero picks the text, so the order of the cases matters:
        // Hours and Minutes are only the remainders. 1 day and 5 minutes has Hours 0 but is caught
        // by the first case; 90 minutes reads as 1 hour 30; less than a minute is said to open
        // soon.
        return left switch
        {
            { Days: >= 1 } => TextEnum.ColosseumManager_7002038.Text(left.Days, left.Hours, left.Minutes, open, close),
            { Hours: >= 1 } => TextEnum.ColosseumManager_7002050.Text(left.Hours, left.Minutes, open, close),
            { Minutes: >= 1 } => TextEnum.ColosseumManager_7002052.Text(left.Minutes, open, close),
            _ => TextEnum.Arena_OpensSoon.Text(open, close),
        };
    }

    private void OnRankChanged(ArenaInformation.ArenaRank rank, ParameterType parameter)
    {
        // The greeting needs a known league; the redraw is tried either way, and UpdateAll makes
        // its own check.
        if (Info.GetLeagueData(rank.LeagueIndex) is { } league)
            WelcomeToLeague(league);
        UpdateAll();
    }

    private void OnRewardChanged(ArenaInformation.ArenaReward reward, ParameterType parameter)
    {
        var waits = reward.GetUnreceived(E_ARENA_REWARD_WHY.LEAGUE_RANK).Any();
        (m_RewardButtonIndicator.Active, m_RewardButtonDis.Active) = (waits, !waits);
        IndicatorManager.ColosseumIndicatorInformation.SetHasLeagueRankReward(waits);
    }

    /// <summary>Comes again with the next minute that the locked buttons count, or when the matches close.</summary>
    private void UpdateTimeUI()
    {
        // Drops a pending timer, so that a season change doesn't start a second chain beside it.
        CancelTimer(UpdateTimeUI);
        var (season, now) = (Info.Season, NetworkManager.ServerNow);
        var left = season.RankedMatchOpenServerDate - now;
        m_RankedMatchLocked.Active = season.IsRankedMatchLocked;
        // Locked with time left means that the matches have yet to open; locked with none left
        // means that they are over.
        if (season.IsRankedMatchLocked)
            m_RankedMatchLockedMsg.Text = left > TimeSpan.Zero ? TimeLeftText(season, left) : TextEnum.Arena_Closed.Text();

        // The end is shown only while the season runs, from its begin up to but not including its
        // end. The format depends on whether it ends before noon or later.
        m_SeasonInformationText.Text = season.SeasonData is { EndDate: var end } running && running.BeginDate <= now && now < end
            ? end.ToString((end.Hour < 12 ? TextEnum.ColosseumManager_7002207 : TextEnum.ColosseumManager_7002206).Text(), GameApp.ActiveCultureInfo)
            : "";

        var close = season.RankedMatchCloseServerDate;
        // While locked, it waits for the rest of the current minute: with 150 seconds left it
        // wakes after 30, as the shown minutes are about to drop. While open, it sleeps until
        // closing time.
        var wait = season.IsRankedMatchLocked ? left.TotalSeconds % 60 : (close - now).TotalSeconds;
        // The floor of 0.1 keeps the wait positive when the remainder is 0 or negative. From
        // closing time on no timer is set, and only a season change calls this again.
        if (now < close)
            After((float)Math.Max(wait, 0.1), UpdateTimeUI);
    }

    private void UpdateAll()
    {
        var (record, rank) = (Info.RecordInfo.Value, Info.RankInfo.Value);
        // Without league data or a rule for ranked matches nothing is drawn, and the labels keep
        // what they had.
        if (Info.GetLeagueData(rank.LeagueIndex) is not { } league || Info.Season.GetRule(ArenaPlayType.RANKED_MATCH) is not { } rule)
            return;

        var levels = Info.GetLeagueLevelMax(league.Index);
        m_MyTier.Show(league, levels, SceneDataTable.SelectedRealm);
        // Appends to the tier name, so it relies on Show having set the name anew; otherwise the
        // suffix would pile up with each update.
        if (levels > 0)
            m_MyTier.m_TierName.Text += $"<color=#8E9AAD>/{levels}</color>";
        m_MyTierBattleType.Text = UtilCode.MakeArenaBattlePlayTypes(league.Index);
        // An end below 1 means no upper bound and leaves the right side blank, as in "1500~".
        m_MyTierScoreRange.Text = $"{league.AdjustedBeginScore}~{(league.AdjustedEndScore >= 1 ? league.AdjustedEndScore.ToString(CultureInfo.InvariantCulture) : "")}";
        m_MyNeedRank.Text = league.RankingNumberType switch
        {
            ArenaRankingNumberType.Value => TextEnum.ColosseumManager_15000074.Text(league.RankingStartNumber, league.RankingEndNumber),
            ArenaRankingNumberType.Ratio => TextEnum.ColosseumManager_15000075.Text(league.RankingStartNumber, league.RankingEndNumber),
            _ => "-",
        };
        // The cast cuts off the fraction: 2 wins in 3 matches show 66%. No matches show 0% and
        // avoid a division by zero.
        m_MyWinRate.Text = $"{(record.ParticipationCount < 1 ? 0 : (int)(record.WinCount / (float)record.ParticipationCount * 100))}%";
        m_CurrentScore.Text = TextEnum.UI_Arena_7002042.Text(record.RankScore);
        // Both numbers must be at least 1, which also guards the division. The percentage is cut,
        // not rounded: rank 3 of 200 shows 1.
        m_CurrentRank.Text = rank.Ranking < 1 || rank.TotalRankerCount < 1
            ? "-"
            : TextEnum.ColosseumManager_15000076.Text(rank.Ranking, (int)(rank.Ranking * 100f / rank.TotalRankerCount));
        ShowGauge(league, record);
        ColosseumLeagueStats.Show(m_MyTierStat, league);
        m_MyTierStatLabel.Active = league.StatusTypeIndex1 > 0;
        ShowPrice(rule);
    }

    private void ShowGauge(ArenaLeagueData league, ArenaInformation.ArenaRecord record)
    {
        // Null means that the score can't be placed; the gauge is then hidden and the win count
        // replaced by dots.
        var place = UI_ArenaScore.PlaceInLeague(record.RankScore, league);
        m_LeagueGauge.Owner.Active = place is not null;
        (m_LeagueGauge.CurValue, m_LeagueGauge.MaxValue) = (place ?? 0, 1);
        m_LeagueGauge.UpdateView();
        // A league that demands no wins gets a fixed text. Otherwise the count is red until the
        // demand is met: with 5 needed, 3/5 has a red 3 and 5/5 a white 5.
        m_NeedVictoryCount.Text = place is null ? "..."
            : league.KeepWinCount < 1 ? TextEnum.GuildSearchInformation_20060.Text()
            : $"<color={(record.WinCount < league.KeepWinCount ? "#ff3737" : "#ffffff")}>{record.WinCount}</color>/{league.KeepWinCount}";
    }

    private void ShowPrice(ArenaRuleData rule)
    {
        // Any fee type other than TICKET is shown as arena coins.
        var currency = rule.FeeType == ArenaFeeType.TICKET ? CurrencyType.ColosseumTicket : CurrencyType.ArenaCoin;
        foreach (var icon in m_PriceIcons)
            icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(UtilCode.GetIconName(currency));
        foreach (var price in m_Prices)
            price.Text = $"{rule.FeeAmount}";
    }
}

/// <summary>What a league adds to its fighters' stats, a line each.</summary>
public static class ColosseumLeagueStats
{
    public static void Show(UI_NameValueComponent[] lines, ArenaLeagueData league)
    {
        (int Type, int Value)[] stats =
            [(league.StatusTypeIndex1, league.StatusValue1), (league.StatusTypeIndex2, league.StatusValue2),
                (league.StatusTypeIndex3, league.StatusValue3), (league.StatusTypeIndex4, league.StatusValue4)];
        // Pairs lines and stats by position and stops at the shorter side: lines past the fourth
        // are left untouched, and stats without a line are not shown.
        foreach (var (line, (type, value)) in lines.Zip(stats))
        {
            // A type of 0 or less marks an unused place. It hides its line, as does a type that
            // the table doesn't know.
            var status = type > 0 ? StatusDataTable.instance.GetItemFromPool(type) : null;
            line.Owner.Active = status is not null;
            // Percentages are stored as whole numbers and divided by the stat's own divisor: 150
            // with a divisor of 100 shows +1.5%. G7 writes no trailing zeros, so 200 shows +2%.
            if (status is not null)
                line.Set(status.Name, status.ShowPercent == 1 ? $"+{(value / (float)status.DecimalDevision).ToString("G7", CultureInfo.InvariantCulture)}%" : $"+{value}");
        }
    }
}
