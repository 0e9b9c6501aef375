/*
 * Pages through the final guild rankings, one bundle of seasons at a time. The bundle index is the
 * shared state: the arrows move it, Request and Search send it along, and UpdateView takes the
 * heading, the arrows and the text for an empty list from it. An arriving page may set it too,
 * after which the view is drawn again.
 */
using Engine;

/// <summary>The final rankings of seasons that are over.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarBoard_TheHallOfFame : GuildWarRankBoard
{
    /// <summary>
    /// Both count from 1, and the first stays between 1 and the second when the arrows move it.
    /// </summary>
    private int m_seasonBundleIndex = 1, m_maxSeasonBundleIndex = 1;

    public Button m_arrowL;
    public Button m_arrowR;
    public Label m_listEmptyRange;

    protected override GuildWarRankPages Pages => War.HallOfFame;
    protected override GuildWarSeasonBundleRankInfo OwnEntry => War.MyGuildHallOfFameBoardInfo;

    public void OnRankLeft() => Turn(-1);

    public void OnRankRight() => Turn(1);

    public void OnClickHelp() => GuildWarHelp.Show(TextEnum.GUILDWAR_HOF_HELP_1);

    protected override void Request(int page) => PacketFlow_Guild.Send_CS_GuildWarHallOfFameBoard(m_seasonBundleIndex, page);

    protected override void Search(string guildName) => PacketFlow_Guild.Send_CS_GuildWarHallOfFameBoardSearch(m_seasonBundleIndex, guildName);

    protected override void UpdateView()
    {
        base.UpdateView();
        var bundle = Bundles.GetData(m_seasonBundleIndex);
        m_seasonPage.Text = SeasonsOf(bundle);
        m_arrowL.Owner.Active = Bundles.GetData(m_seasonBundleIndex - 1) is not null;
        m_arrowR.Owner.Active = m_seasonBundleIndex < m_maxSeasonBundleIndex;
        m_listEmptyRange.Text = bundle switch
        {
            null => "",
            { GuildWarSeasonBundle.Length: > 1 } => TextEnum.GUILDWAR_UI_36.Text(Seasons.GetDay(bundle.MinValue), Seasons.GetDay(bundle.MaxValue)),
            _ => TextEnum.GUILDWAR_UI_35.Text(Seasons.GetDay(bundle.MinValue)),
        };
    }

    protected override void WhenEnabled()
    {
        // Set before the base is enabled, so that a Request or UpdateView made from there already
        // uses the newest bundle.
        m_seasonBundleIndex = m_maxSeasonBundleIndex = FindNewest();
        base.WhenEnabled();
        WhileShown.Add(GuildManager.OnGuildWarHallOfFame, OnGuildHallOfFameBoard);
    }

    /// <summary>The newest of which the last season is over.</summary>
    private static int FindNewest()
    {
        if (Bundles.GetDataBySeason(War.CurSeasonIndex) is not { } present)
            return Bundles.GetLastSeasonBundle();
        // If bundle 3 is the present one and its last season still runs, the answer is 2. Bundle 1
        // stays 1, as there is none before it.
        return Seasons.GetData((int)present.MaxValue) is { } last && last.SeasonEndDate < Now ? present.SeasonBundle : Math.Max(1, present.SeasonBundle - 1);
    }

    private void Turn(int step)
    {
        // The search text is dropped because the list starts over with the ranking of the bundle
        // turned to.
        m_searchGuildInput.Text = "";
        m_seasonBundleIndex = Math.Clamp(m_seasonBundleIndex + step, 1, m_maxSeasonBundleIndex);
        m_scrollViewTemplate.ScrollToTop();
        Begin();
        UpdateView();
    }

    /// <param name="seasonBundle">0 for what a search has found.</param>
    private void OnGuildHallOfFameBoard(int seasonBundle, int page)
    {
        OnPageArrived();
        // A search reply carries 0, which is no bundle, so the current index is kept.
        if (seasonBundle > 0)
            m_seasonBundleIndex = seasonBundle;
        UpdateView();
    }
}
