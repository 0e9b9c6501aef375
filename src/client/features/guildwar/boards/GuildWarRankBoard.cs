/*
 * Runs a paged guild ranking whose data source, requests and search are supplied by a subclass.
 * Enabling the board asks for the first page, and pulling the list past an end asks for the
 * neighbouring one; m_isWaiting lets only one such request be under way until the subclass reports
 * the page with OnPageArrived. The view is redrawn through its binding to the guild war data, not
 * by the request itself. UI_GuildWarBoard_RankItem draws one entry of the list and opens that
 * guild's details on a click.
 */
using Engine;

/// <summary>A ranking of guilds by their wars that loads page by page and can be searched, with the player's own guild above it.</summary>
public abstract class GuildWarRankBoard : UIBase
{
    protected const int FIREST_PAGE = 1;

    /// <summary>
    /// The moment on Clock.RealTime at which searching is allowed again, not a duration; the
    /// countdown is worked out from it.
    /// </summary>
    private float m_fSearchRemainTime;

    /// <summary>A page has been asked for and has not come yet.</summary>
    private bool m_isWaiting;

    public TextInput m_searchGuildInput;
    public Image m_realmImage;
    public Label m_guildLv;
    public Label m_guildName;
    public Label m_guildRank;
    public Label m_seasonScore;
    public Label m_rating;
    public SceneObject m_searchLimit;
    public Label m_searchRemainTime;
    public Button m_searchBtnLimit;

    /// <summary>The seasons that the ranking is about.</summary>
    public Label m_seasonPage;
    public SceneObject m_listEmpty;
    public UI_ScrollViewTemplate m_scrollViewTemplate;

    protected static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;
    protected static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    protected static GuildWarSeasonBundleDataTable Bundles => GuildWarSeasonBundleDataTable.instance;
    protected static GuildWarSeasonDataTable Seasons => GuildWarSeasonDataTable.instance;
    protected static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    protected abstract GuildWarRankPages Pages { get; }
    protected abstract GuildWarSeasonBundleRankInfo OwnEntry { get; }

    /// <summary>
    /// Pulling past either end asks for the neighbouring page; a null page number means that there
    /// is none, and AskFor ignores it.
    /// </summary>
    public override void OnAwake()
    {
        m_scrollViewTemplate.OnBottomBounce.Add(() => AskFor(Pages.NextPage));
        m_scrollViewTemplate.OnTopBounce.Add(() => AskFor(Pages.PreviousPage));
    }

    /// <summary>An empty name brings the whole ranking back. The return key searches, too, but no sooner than the button.</summary>
    public void OnSearchButton()
    {
        if (!m_searchBtnLimit.Interactable)
            return;
        if (m_searchGuildInput.Text.Length > 0)
            Search(m_searchGuildInput.Text);
        else
            Begin();
        // Sets the wait after an empty search as well, then refreshes at once so that the button
        // does not stay open until the next half-second tick.
        m_fSearchRemainTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        UpdateRemainButton();
    }

    public virtual void UpdateRemainButton() => GuildManager.UpdateRemainTime(m_fSearchRemainTime, m_searchLimit, m_searchRemainTime, m_searchBtnLimit);

    protected abstract void Request(int page);

    protected abstract void Search(string guildName);

    /// <summary>From the first page.</summary>
    protected void Begin()
    {
        m_isWaiting = true;
        Request(FIREST_PAGE);
    }

    /// <summary>
    /// A subclass has to call this when its page comes; until then AskFor drops further requests.
    /// </summary>
    protected void OnPageArrived() => m_isWaiting = false;

    protected virtual void UpdateView()
    {
        var (guild, own) = (Guild.Guild, OwnEntry);
        m_realmImage.Sprite = GuildManager.GetRealmSprite((E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0));
        (m_guildLv.Text, m_guildName.Text) = (GuildLooks.Level(guild.guildLevel), guild.guildName);
        // A rank below 1 means unranked and shows a dash.
        m_guildRank.Text = own.rank < 1 ? "-" : TextEnum.GUILDWAR_UI_20.Text(own.rank, own.rankPercent);
        // Wins by default count as wins: 7 won and 2 by default show as 9.
        m_seasonScore.Text = TextEnum.GUILDWAR_UI_8.Text(own.win + own.winByDefault, own.draw, own.lose);
        m_rating.Text = TextEnum.GUILDWAR_UI_9.Text(StringUtil.StringThousandsSeperate(own.rating));
        m_scrollViewTemplate.SetData(Pages.Entries);
        // While a page is awaited an empty list proves nothing, so the empty mark is held back.
        m_listEmpty.Active = !m_isWaiting && Pages.Entries.Count == 0;
    }

    /// <summary>
    /// A bundle of several seasons shows the days of its first and last season, a bundle of one
    /// only that season's day, and no bundle an empty text.
    /// </summary>
    protected static string SeasonsOf(GuildWarSeasonBundleData? bundle) => bundle switch
    {
        null => "",
        { GuildWarSeasonBundle.Length: > 1 } => TextEnum.GUILDWAR_UI_10.Text(Seasons.GetDay(bundle.MinValue), Seasons.GetDay(bundle.MaxValue)),
        _ => TextEnum.GUILDWAR_UI_12.Text(Seasons.GetDay(bundle.MinValue)),
    };

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        m_searchGuildInput.Text = "";
        m_scrollViewTemplate.ScrollToTop();
        // Comes before Bind so that a view drawn by the binding finds m_isWaiting set and does not
        // flash the empty mark.
        Begin();
        WhileShown.Bind(UserDataStorage.GuildWarInfo, (_, _) => UpdateView());
        Every(0, 0.5f, UpdateRemainButton);
    }

    protected override void WhenDisabled()
    {
        CancelTimers();
        base.WhenDisabled();
    }

    private void AskFor(int? page)
    {
        if (m_isWaiting || page is not { } wanted)
            return;
        m_isWaiting = true;
        Request(wanted);
    }
}

/// <summary>A guild in a ranking of wars. A click opens it.</summary>
public sealed class UI_GuildWarBoard_RankItem : ScrollViewSlot
{
    /// <summary>
    /// Kept for OnClick, which receives no entry; a slot given another entry must get the new
    /// number with it.
    /// </summary>
    private long m_guildNo;

    public SceneObject m_topRank;
    public Label m_guildRank;
    public Image m_realmImage;
    public Label m_guildLv;
    public Label m_guildName;
    public Label m_guildScore;
    public Label m_rating;
    public SceneObject m_mineGuild;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildWarSeasonBundleRankInfo entry)
            return;

        m_guildNo = entry.guildNo;
        (m_guildName.Text, m_guildRank.Text, m_guildLv.Text) = (entry.guildName, GuildManager.GetRankColor(entry.rank), GuildLooks.Level(entry.guildLv));
        m_realmImage.Sprite = GuildManager.GetRealmSprite(entry.realm);
        m_guildScore.Text = TextEnum.GUILDWAR_UI_8.Text(entry.win + entry.winByDefault, entry.draw, entry.lose);
        m_rating.Text = StringUtil.StringThousandsSeperate(entry.rating);
        GuildManager.GuildTopRank(entry.rank, m_topRank);
        m_mineGuild.Active = entry.guildNo == UserDataStorage.GuildInfo.Value.Guild.guildNo;
    }

    public void OnClick() => UserDataStorage.GuildSearchInfo.Value.ReqGuildGuildSearchDetailInfo(m_guildNo, false);
}
