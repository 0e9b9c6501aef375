/*
 * Shows one inning of the guild war time table as a cell and, in a second class, a popup that
 * announces a reward. The cell's UpdateView looks up the guild's matchup for the row and keeps it
 * in a field that FindSituation and DescribeRating read, so the lookup has to come first.
 * FindSituation yields either a result, shown as a mark with the rating, or a text for an inning
 * that has none yet. A later click uses the kept matchup to ask for its details. The popup shares
 * no state with the cell.
 */
using System.Globalization;
using Engine;
using static GuildWarMatchupState;

/// <summary>One inning: when it is, or how it ended for the guild. A click on a battle that is over tells more.</summary>
public sealed class UI_GuildWarBoard_SeasonRound : BComponent
{
    /// <summary>
    /// The values are indexes into m_result, so a new outcome needs its mark at the same place in
    /// that array. MAX is their count and not an outcome.
    /// </summary>
    public enum GUILD_RESULT
    {
        WIN = 0,
        LOSE = 1,
        DRAW = 2,
        ABSENT = 3,
        DEFAULT = 4,
        MAX = 5,
    }

    private GuildWarMatchupData m_guildWarMatchupData;

    public SceneObject m_bgNone;
    public SceneObject m_bgActive;

    /// <summary>When one can apply for it.</summary>
    public Label m_roundCount;

    /// <summary>By <see cref="GUILD_RESULT"/>.</summary>
    public SceneObject[] m_result = [];

    /// <summary>The rating after it, or how far it is.</summary>
    public Label m_rating;

    /// <summary>It is next, or under way.</summary>
    public SceneObject m_bgRequestRount;
    public Button m_detailView;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;
    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    /// <param name="row">Null when the round has fewer innings.</param>
    public void UpdateView(GuildWarTimeTableData? row)
    {
        Owner.Active = row is not null;
        if (row is null)
            return;

        m_guildWarMatchupData = War.GetMatchupData(row.Season, row.Round, row.Inning);
        var (result, situation) = FindSituation(row);
        var isDecided = result is not null;
        (m_bgActive.Active, m_bgNone.Active, m_detailView.Interactable) = (isDecided, !isDecided, isDecided);
        // No index equals -1, so an inning without a result selects no mark.
        m_result.ShowOnly(result is { } mark ? (int)mark : -1);
        m_rating.Text = isDecided ? DescribeRating(result) : situation;
        m_roundCount.Text = isDecided ? "" : row.OpenDate.ToString("MM/dd\nHH:mm", CultureInfo.InvariantCulture);
        m_bgRequestRount.Active = GuildWarTimeTableDataTable.instance.GetPlayData() is { } running && IsUnderWay(running)
            ? running == row
            : War.InningAhead == row && row.CloseDate >= Now && m_guildWarMatchupData.state != MATCH_FINISHED;
    }

    public void OnClick()
    {
        var matchup = m_guildWarMatchupData;
        // The button also works for a win by default and for an absence, but a click on those
        // sends nothing.
        if (matchup.result is GuildWarMatchupResult.DEFEATED or GuildWarMatchupResult.DRAW or GuildWarMatchupResult.WIN)
            PacketFlow_Guild.Send_CS_GuildWarMatchupDataDetail(matchup.season, matchup.round, matchup.inning, matchup.matchKey);
    }

    /// <summary>The guild is being paired for it, or fights.</summary>
    private static bool IsUnderWay(GuildWarTimeTableData row) =>
        GuildWarTimeTableDataTable.instance.GetPlayData() == row && War.IsApplied(row.Season, row.Round, row.Inning) && (War.IsPlaying() || War.IsMatching);

    private string DescribeRating(GUILD_RESULT? result)
    {
        if (result == GUILD_RESULT.ABSENT)
            return "-";
        var (before, after) = (m_guildWarMatchupData.reqRating, m_guildWarMatchupData.resultRating);
        var change = after - before;
        // From 1500 to 1520 gives "1520 (▲20)" in green, from 1500 to 1480 "1480 (▼20)" in red. An
        // unchanged 1500 reads "1500 (-0)", while 0 before and after drops the dash and reads "0
        // (0)".
        var (color, sign) = change > 0 ? ("#3CF0B4", "▲") : change < 0 ? ("#FF3200", "▼") : ("#A0A0A0", (before, after) == (0, 0) ? "" : "-");
        return string.Create(CultureInfo.InvariantCulture, $"{after} <color={color}>({sign}{Math.Abs(change)})</color>");
    }

    /// <summary>How it ended, or else what is to be said about it.</summary>
    private (GUILD_RESULT? Result, string Situation) FindSituation(GuildWarTimeTableData row)
    {
        var (matchup, match, now) = (m_guildWarMatchupData, War.GuildWarMatchInfo, Now);
        // Comes before the checks of the dates, so a battle that ends before CloseDate shows its
        // result at once.
        if (matchup is { season: >= 1, state: MATCH_FINISHED })
        {
            return (matchup.result switch
            {
                GuildWarMatchupResult.DEFEATED => GUILD_RESULT.LOSE,
                GuildWarMatchupResult.DRAW => GUILD_RESULT.DRAW,
                GuildWarMatchupResult.WIN => GUILD_RESULT.WIN,
                GuildWarMatchupResult.WIN_BY_DEFAULT => GUILD_RESULT.DEFAULT,
                _ => null,
            }, "-");
        }
        // The order matters from here on. For an inning open from 10:00 to 11:00, 09:59 stops here
        // and 10:30 at the next check; from 11:00 the state of the current match decides.
        if (row.OpenDate > now)
            return (null, TextEnum.GUILDWAR_UI_51.Text());
        if (now < row.CloseDate)
            return (null, TextEnum.GUILDWAR_UI_46.Text());
        // The match info may belong to another inning, hence IsOf. The "or" joins the two states
        // inside the pattern, so IsOf applies to both.
        if (row.IsOf(match.season, match.round, match.inning) && match.state is MATCH_IN_READY or MATCH_IN_SCENE)
            return (null, TextEnum.GUILDWAR_UI_48.Text());
        if (row.IsOf(match.season, match.round, match.inning) && match.state == MATCH_IN_PLAY)
            return (null, TextEnum.GUILDWAR_UI_19.Text());
        if (War.IsMatching && War.IsApplied(row.Season, row.Round, row.Inning))
            return (null, TextEnum.GUILDWAR_UI_47.Text());
        // The inning has closed and is neither being paired nor fought. An existing matchup then
        // counts as a win by default, a missing one as absence. The text is empty because
        // UpdateView shows the rating instead.
        return (matchup.season >= 1 ? GUILD_RESULT.DEFAULT : GUILD_RESULT.ABSENT, "");
    }
}

/// <summary>Announces that the guild has won something in a round or a season.</summary>
public sealed class UI_GuildWarSeason_Result : UIPopup, INotice
{
    public Label m_title;
    public UIEffectLoader m_effectLoader;

    public void UpdateView(GuildWarRewardType rewardType)
    {
        m_title.Text = (rewardType == GuildWarRewardType.ROUND ? TextEnum.GUILDWAR_UI_28 : TextEnum.GUILDWAR_UI_29).Text();
        // A round is announced without the effect, and OnClick_Close can then close at once.
        m_effectLoader.Owner.Active = rewardType != GuildWarRewardType.ROUND;
        if (m_effectLoader.Owner.Active)
            m_effectLoader.Play();
    }

    /// <summary>Not before it has been seen.</summary>
    public void OnClick_Close()
    {
        if (!m_effectLoader.Owner.Active || !m_effectLoader.IsPlaying)
            Close();
    }

    /// <summary>
    /// Unlike the click, this does not wait for the effect to end.
    /// </summary>
    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }
}
