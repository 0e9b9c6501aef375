/*
 * Compares the own guild with an opponent in one popup with two modes. UpdateView stores the mode
 * and hands over to ShowMatch, which reads the current match and starts a countdown, or to
 * ShowRecord, which reads the last detail packet received and shows the outcome. Both find out
 * which side is the own guild by its number and fill the labels through ShowGuild. They also keep
 * the enemy's guild number, which OnEnemyGuildDetail needs later. The mode decides as well what
 * OnClose does.
 */
using Engine;

/// <summary>The own guild against another: before their battle with the time until then, after it with its result.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarEnemyInfo_Popup : UIPopup
{
    public enum ENTER_TYPE
    {
        MATCH = 0,
        DETAIL = 1,
    }

    /// <summary>
    /// The values are indexes into the label arrays, which need an entry for both sides. MAX is the
    /// number of sides.
    /// </summary>
    public enum GUILD_INFO
    {
        ALLY = 0,
        ENEMY = 1,
        MAX = 2,
    }

    private ENTER_TYPE m_enterType;
    private long m_enemyGuildNo;
    private DateTime m_guildWarStartTime;

    public Label m_title;

    /// <summary>By <see cref="GUILD_INFO"/>, like the next three.</summary>
    public Label[] m_guildLv = [];
    public Label[] m_guildName = [];
    public Label[] m_guildWarScore = [];
    public Label[] m_guildWarRank = [];
    public Label m_guildWarTime;
    public SceneObject m_guildWarStart;

    /// <summary>Says what the time is until.</summary>
    public SceneObject m_untilBattle;
    public SceneObject m_guildDetail;
    public Label m_btnText;

    /// <summary>Of a draw, then of the own and the other guild.</summary>
    public SceneObject[] m_battleResult = [];
    public Label[] m_result = [];

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;
    private static long OwnGuild => UserDataStorage.GuildInfo.Value.Guild.guildNo;

    /// <summary>
    /// A result outside the four named ones gets the last text instead of an error.
    /// </summary>
    public static string MatchResult(GuildWarMatchupResult matchupResult) => (matchupResult switch
    {
        GuildWarMatchupResult.WIN => TextEnum.GUILDWAR_UI_63,
        GuildWarMatchupResult.DEFEATED => TextEnum.GUILDWAR_UI_64,
        GuildWarMatchupResult.DRAW => TextEnum.GUILDWAR_UI_65,
        GuildWarMatchupResult.WIN_BY_DEFAULT => TextEnum.GUILDWAR_UI_66,
        _ => TextEnum.GUILDWAR_UI_67,
    }).Text();

    public void UpdateView(ENTER_TYPE enterType)
    {
        m_enterType = enterType;
        // A countdown left from an earlier MATCH view would otherwise go on writing into the time
        // label.
        CancelTimers();
        // The way to the enemy's details is hidden inside the battle scene.
        m_guildDetail.Active = !SceneManager.instance.IsGuildWarScene();
        m_guildWarStart.Active = enterType == ENTER_TYPE.MATCH;
        if (enterType == ENTER_TYPE.MATCH)
            ShowMatch(War.GuildWarMatchInfo);
        else if (War.GuildWarMatchupDataDetailPacket is { } record)
            ShowRecord(record);
    }

    public void OnEnemyGuildDetail()
    {
        UserDataStorage.GuildSearchInfo.Value.ReqGuildGuildSearchDetailInfo(m_enemyGuildNo, false);
        // The member window is closed along with this popup, so neither covers the guild details
        // asked for above.
        UIManager.instance.Close<UI_GuildWarInfo_Popup>();
        Close();
    }

    /// <summary>After a battle it leads to everybody's figures.</summary>
    public void OnClose()
    {
        // In DETAIL mode with a record this opens the detail view with the own guild's result and
        // does not call Close. In MATCH mode, or without a record, it only closes.
        if (m_enterType == ENTER_TYPE.DETAIL && War.GuildWarMatchupDataDetailPacket is { } record)
            UIManager.instance.GetOrNew<UI_GuildWar_DetailView>().UpdateView(FindSides(record).Own.matchupResult, GuildWarMatchupResultReason.NONE);
        else
            Close();
    }

    /// <summary>
    /// Picks the sides by guild number, so their order in the packet does not matter.
    /// </summary>
    private static (GuildWarMatchupDataDetail Own, GuildWarMatchupDataDetail Other) FindSides(SC_GuildWarMatchupDataDetail record) =>
        (record.matchupDataDetails.FirstOrDefault(static side => side.guildNo == OwnGuild), record.matchupDataDetails.LastOrDefault(static side => side.guildNo != OwnGuild));

    private void ShowMatch(GuildWarMatchingInfo match)
    {
        // The match does not say which side is the own one. Guild 2 is taken as own whenever guild
        // 1 is not.
        var (own, enemy) = match.guild1.guildNo == OwnGuild ? (match.guild1, match.guild2) : (match.guild2, match.guild1);
        (m_title.Text, m_btnText.Text, m_enemyGuildNo) = (TextEnum.GUILDWAR_UI_69.Text(), TextEnum.PVP_OK.Text(), enemy.guildNo);
        ShowGuild(GUILD_INFO.ALLY, (int)own.guildLevel, own.guildName, own.win + own.winByDefault, own.defeat, own.rank);
        ShowGuild(GUILD_INFO.ENEMY, (int)enemy.guildLevel, enemy.guildName, enemy.win + enemy.winByDefault, enemy.defeat, enemy.rank);
        m_battleResult.ShowOnly(-1);

        // The battle begins some seconds after the date in the table. With a MatchStartDate of
        // 20:00:00 and 300 SecondsToPlay, the countdown runs to 20:05:00.
        if (GuildWarTimeTableDataTable.instance.GetData(match.season, match.round, match.inning) is { } inning && GuildWarRuleDataTable.instance.GetData(inning.RuleIndex) is { } rule)
            m_guildWarStartTime = inning.MatchStartDate.AddSeconds(rule.SecondsToPlay);
        Every(0, 1, UpdateRemainGuildWarTime);
    }

    private void UpdateRemainGuildWarTime()
    {
        // The time left is worked out anew from the server time on each call, so a late tick adds
        // no error. With 4 minutes and 5 seconds left the label reads "04:05"; at exactly zero the
        // battle counts as begun and the timer ends itself.
        var left = m_guildWarStartTime - NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
        m_untilBattle.Active = left > TimeSpan.Zero;
        m_guildWarTime.Text = m_untilBattle.Active ? $"{left.Minutes:00}:{left.Seconds:00}" : TextEnum.GUILDWAR_UI_19.Text();
        if (!m_untilBattle.Active)
            CancelTimer(UpdateRemainGuildWarTime);
    }

    /// <summary>The standings are those before the battle, so it is added.</summary>
    private void ShowRecord(SC_GuildWarMatchupDataDetail record)
    {
        var (own, enemy) = FindSides(record);
        (m_title.Text, m_btnText.Text, m_enemyGuildNo) = (TextEnum.GUILDWAR_UI_68.Text(), TextEnum.GUILDWAR_UI_32.Text(), enemy.guildNo);
        // A win of either kind adds one to the own wins and one to the enemy's defeats, and a
        // defeat does the reverse. With 10 wins, 2 by default and 3 defeats before, a win shows 13
        // and 3. A draw changes neither count.
        var hasWon = own.matchupResult is GuildWarMatchupResult.WIN or GuildWarMatchupResult.WIN_BY_DEFAULT ? 1 : 0;
        var hasLost = own.matchupResult == GuildWarMatchupResult.DEFEATED ? 1 : 0;
        ShowGuild(GUILD_INFO.ALLY, own.guildLevel, own.guildName, own.win + own.winByDefault + hasWon, own.defeat + hasLost, own.rank);
        ShowGuild(GUILD_INFO.ENEMY, enemy.guildLevel, enemy.guildName, enemy.win + enemy.winByDefault + hasLost, enemy.defeat + hasWon, enemy.rank);

        // Entry 0 is the shared mark of a draw, entries 1 and 2 are the marks of the two sides, so
        // either the first or the other two are active.
        var isDraw = own.matchupResult == GuildWarMatchupResult.DRAW;
        (m_battleResult[0].Active, m_battleResult[1].Active, m_battleResult[2].Active) = (isDraw, !isDraw, !isDraw);
        (m_result[0].Text, m_result[1].Text, m_result[2].Text) = (MatchResult(GuildWarMatchupResult.DRAW), MatchResult(own.matchupResult), MatchResult(enemy.matchupResult));
    }

    private void ShowGuild(GUILD_INFO side, int level, string? name, int wins, int defeats, int rank)
    {
        var i = (int)side;
        (m_guildLv[i].Text, m_guildName[i].Text) = (GuildLooks.Level(level), name ?? "");
        m_guildWarScore[i].Text = TextEnum.GUILDWAR_UI_21.Text(wins, defeats);
        // Ranks count from 1; anything lower means no rank and shows a dash.
        m_guildWarRank[i].Text = rank < 1 ? "-" : TextEnum.COLOSEUM_MSG_41.Text(rank);
    }
}
