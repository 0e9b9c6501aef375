/*
 * Fills a clock and two ranked lists from one of two sources: the manager's live stats in the
 * battle scene, or the stored detail packet elsewhere. WhenEnabled chooses the source and listens
 * for new stats and for the end of the match. UpdateView must come after enabling, since
 * WhenEnabled hides the results and shows the battle as going on. Both sources end in Fill, which
 * makes the ranked places that UI_GuildWar_Detail_Item draws with the help of GuildWarLooks.
 */
using System.Globalization;
using Engine;

/// <summary>What everybody has done in a battle, the own guild above: in the one that is fought, or in one that is long over.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWar_DetailView : UIPopup
{
    /// <summary>
    /// For each of the two lists, not for both together.
    /// </summary>
    private const int MaxCount = 21;

    public Label m_guildName;

    /// <summary>By <see cref="GuildWarMatchupResult"/>.</summary>
    public SceneObject[] m_guildWArResult = [];

    /// <summary>The battle goes on.</summary>
    public SceneObject m_guildWarSituation;
    public Label m_playTime;
    public Button m_btnOk;
    public UI_ScrollViewTemplate m_topScrollView;
    public UI_ScrollViewTemplate m_bottomScrollView;

    private static GuildWarManager War => GuildWarManager.instance;
    /// <summary>
    /// The scene is asked too, so a finished state does not turn the popup into a way out when it
    /// shows a record elsewhere.
    /// </summary>
    private static bool IsOver => SceneManager.instance.IsGuildWarScene() && War.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_FINISHED;

    public void UpdateView(GuildWarMatchupResult matchupResult, GuildWarMatchupResultReason resultReason)
    {
        // At a CurrentPlayTime of 0 ShowBattle writes the rule's full length, which would be
        // untrue of a battle that had no enemy.
        if (resultReason == GuildWarMatchupResultReason.ENEMY_NONE && War.CurrentPlayTime == 0)
            m_playTime.Text = "00:00";
        m_guildWarSituation.Active = false;
        m_guildWArResult.ShowOnly((int)matchupResult);
    }

    /// <summary>After the battle it is the way out.</summary>
    public void OnClick_Close()
    {
        // Leave is handed over as a callback, so the popup stays open until it is called.
        if (IsOver)
            SceneManager.CancelMatchingFirst(Leave);
        else
            Close();

        void Leave()
        {
            War.ExitGuildWar(true);
            Close();
        }
    }

    public void OnClick_OK()
    {
        Close();
        if (PacketFlow.TryGetScreen<UI_GuildWar_Reward>(out var reward))
            reward.Owner.Active = true;
    }

    /// <summary>
    /// The same path as the close button, so after the battle this leaves it too.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClick_Close();
        return true;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        m_guildName.Text = UserDataStorage.GuildInfo.Value.Guild.guildName;
        m_guildWarSituation.Active = true;
        // No result has the index -1, so all of them are hidden until UpdateView picks one.
        m_guildWArResult.ShowOnly(-1);
        m_btnOk.Owner.Active = IsOver;
        // Outside the battle scene and without a stored record neither branch runs, and the lists
        // and the time keep what they had.
        if (SceneManager.instance.IsGuildWarScene())
            ShowBattle();
        else if (UserDataStorage.GuildWarInfo.Value.GuildWarMatchupDataDetailPacket is { } record)
            ShowRecord(record);
        WhileShown.Add(War.OnGuildWarStateChanaged, OnGuildWarStateChanaged);
        WhileShown.Add(War.OnGuildWarStatReceived, _ => OnStatReceived());
    }

    private void OnGuildWarStateChanaged(GuildWarType type, GuildWarMatchupState state)
    {
        // The OK button is decided only on enabling, so a popup left open past the end would lack
        // it.
        if (state == GuildWarMatchupState.MATCH_FINISHED)
            Close();
    }

    private void OnStatReceived()
    {
        // Stats that come after the end leave the lists as they are.
        if (War.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY)
            ShowBattle();
    }

    private void ShowBattle()
    {
        // A rule of 900 seconds and a CurrentPlayTime of 600 give 05:00; at 0 the full 15:00 is
        // shown. Without rule data the label keeps its text.
        if (War.CurrentGuildWarRuleData is { } rule)
            ShowTime(rule.PlayTimeSec - War.CurrentPlayTime is > 0 and var played ? played : rule.PlayTimeSec);
        Fill(m_topScrollView, War.AllyGuildStats);
        Fill(m_bottomScrollView, War.EnemyGuildStats);
    }

    private void ShowRecord(SC_GuildWarMatchupDataDetail record)
    {
        // The way to the rule goes through the timetable entry of that season, round and inning;
        // either step may find nothing.
        var inning = GuildWarTimeTableDataTable.instance.GetData(record.season, record.round, record.inning);
        var rule = inning is null ? null : GuildWarRuleDataTable.instance.GetData(inning.RuleIndex);
        // Whole seconds, capped at the rule's length: 905400 gives 905 and, with a rule of 900,
        // shows 15:00. Without a rule there is no cap.
        ShowTime(Math.Min(record.totalPlayMilliSec / 1000, rule?.PlayTimeSec ?? int.MaxValue));

        var own = UserDataStorage.GuildInfo.Value.Guild.guildNo;
        Fill(m_topScrollView, record.matchupDataDetails.Where(side => side.guildNo == own).SelectMany(StatsOf));
        Fill(m_bottomScrollView, record.matchupDataDetails.Where(side => side.guildNo != own).SelectMany(StatsOf));
    }

    /// <summary>
    /// Turns a record into the type of the live stats, so that both can go through Fill. The guild
    /// number is taken from the side, the rest from the player's record.
    /// </summary>
    private static IEnumerable<GuildWarPlayerStat> StatsOf(GuildWarMatchupDataDetail side) => side.playerRecords.Select(record => new GuildWarPlayerStat
    {
        userNo = record.userNo,
        charNo = record.charNo,
        charIndex = record.charIndex,
        charNick = record.charNick,
        guildNo = side.guildNo,
        killCount = record.killCount,
        assistCount = record.assistCount,
        deathCount = record.deathCount,
        supportCount = record.supportCount,
        sumOfDamage = record.sumOfDamage,
        sumOfHeal = record.sumOfHeal,
    });

    /// <summary>
    /// Sorting comes before the cut, so those left out are the last in the comparer's order. The
    /// rank is the position from 1, which gives equal fighters different ranks.
    /// </summary>
    private static void Fill(UI_ScrollViewTemplate list, IEnumerable<GuildWarPlayerStat> stats) =>
        list.SetData(stats.Order(GuildWarMemberComparer.Instance).Take(MaxCount).Select(static (stat, index) => new GuildWarPlace(index + 1, stat)).ToList());

    /// <summary>
    /// Minutes do not turn into hours: 65 seconds give 01:05 and 3725 give 62:05.
    /// </summary>
    private void ShowTime(int seconds) => m_playTime.Text = $"{seconds / 60:00}:{seconds % 60:00}";
}

/// <summary>
/// Carries the rank along with the figures, as a slot sees just its own entry and not the list.
/// </summary>
public sealed record GuildWarPlace(int Rank, GuildWarPlayerStat Stat);

/// <summary>One fighter's figures.</summary>
public sealed class UI_GuildWar_Detail_Item : ScrollViewSlot
{
    public SceneObject m_top3RankImage;
    public Label m_rankText;
    public Image m_jobIconImage;
    public Label m_nameText;

    /// <summary>Kills, assists, damage, healing, deaths and support.</summary>
    public Label[] m_figures = [];
    public Image m_guildMaster;
    public SceneObject m_tagMe;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data, null included, leaves the slot as it is.
        if (data is not GuildWarPlace { Stat: var stat } place)
            return;

        m_top3RankImage.Active = place.Rank < 4;
        (m_rankText.Text, m_nameText.Text) = (place.Rank.ToString(CultureInfo.InvariantCulture), stat.charNick);
        m_jobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)stat.charIndex);
        m_guildMaster.ShowCommander(stat.charNo, stat.guildNo);
        m_tagMe.Active = stat.charNo == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        // The format "0" writes plain digits without separators: 12345 stays 12345.
        m_figures.ShowFigures(stat, "0");
    }
}

/// <summary>What several screens of a guild's battle show alike.</summary>
public static class GuildWarLooks
{
    /// <summary>Kills, assists, damage, healing, deaths and support.</summary>
    public static void ShowFigures(this Label[] labels, in GuildWarPlayerStat stat, string format)
    {
        // The order has to match that of the labels, with deaths after healing. Zip ends with the
        // shorter side, so a screen with four labels shows the first four figures.
        long[] figures = [stat.killCount, stat.assistCount, stat.sumOfDamage, stat.sumOfHeal, stat.deathCount, stat.supportCount];
        foreach (var (label, figure) in labels.Zip(figures))
            label.Text = figure.ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>The badge of who leads his guild in the battle; hidden for all others.</summary>
    public static void ShowCommander(this Image badge, long character, long guild)
    {
        var type = UserDataStorage.GuildWarInfo.Value.GetGuildWarCommanderType(character, guild);
        badge.Sprite = GuildManager.GetGuildWarMasterSprite(type);
        // Set both ways, so that a badge shown for one fighter goes when the same image is used
        // for another who leads nobody.
        badge.Owner.Active = type != GuildWarCommanderType.NONE;
    }
}
