/*
 * Shows one growing list of guilds whose data lives in GuildSearchInfo, not in the panel. Buttons,
 * scrolling to the bottom and opening the panel send a request; a change of GuildSearchInfo then
 * leads to UpdateView, which sorts, resizes and redraws. The scroll view reuses a small set of
 * slots and asks for each one to be filled by index. Search and refresh each have their own
 * waiting time, checked twice a second. The chosen categories are static, so the slots read them
 * for colouring without a link to the panel.
 */
using Engine;

/// <summary>The guilds that look for members.</summary>
public sealed class UI_GuildBoard_List : UIBase
{
    private const int FirstPage = 1;

    private UI_GuildBoard_ListSlot[] m_slots = [];
    private int m_nPage = FirstPage;
    private float m_searchTime, m_refreshTime;

    public UI_ScrollViewTemplate m_scrollView;
    public TextInput m_inputSearch;
    public Toggle m_checkQualify;
    public Button m_btnSearch, m_btnRefresh;
    public SceneObject m_goSearchLimit, m_goRefreshLimit, m_goEmpty;
    public Label m_textSearchLimit, m_textRefreshLimit;

    /// <summary>What the player looks for; it lasts as long as the game runs.</summary>
    public static E_GUILD_CATEGORY[] SelectedGuildCategories { get; private set; } = [];

    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate(OnUpdateView_ScrollWikiItemSlot);
        m_slots = m_scrollView.GetItems<UI_GuildBoard_ListSlot>()!;
        WhileAlive.Add(m_scrollView.OnBottomBounce, OnBottomBounce);
    }

    public void OnSearchButton()
    {
        if (!m_btnSearch.Interactable)
            return;

        // A new search text makes the old page number meaningless, so paging starts over before
        // the request is sent.
        m_nPage = FirstPage;
        Request();
        m_searchTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        // Called at once so that the wait shows right after the press and not at the next
        // half-second tick.
        UpdateRemainButton();
    }

    public void OnRecommendButton()
    {
        Request();
        m_refreshTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        UpdateRemainButton();
    }

    public void OnClickGuildCategory() => UIManager.instance.Open<UI_GuildTrend_Popup>().SetAsSelectPopup(SelectedGuildCategories, OnGuildCategoryChanged);

    public void OnGuildCategoryChanged(IEnumerable<E_GUILD_CATEGORY> categories)
    {
        // Copied into an array of its own, so the result does not depend on the caller's sequence
        // later. Request does not send the categories: they only affect order and colour, which is
        // why a redraw is enough and no new search follows.
        SelectedGuildCategories = [.. categories];
        UpdateView();
    }

    public void OnBottomBounce()
    {
        // With 20 results held out of 45 the next page is requested; with 45 of 45 nothing is left
        // to load and the page number stays put.
        if (Search.ResultCount >= Search.TotalAdvertiseCount)
            return;
        m_nPage++;
        Request();
    }

    public void UpdateRemainButton()
    {
        GuildManager.UpdateRemainTime(m_refreshTime, m_goRefreshLimit, m_textRefreshLimit, m_btnRefresh);
        GuildManager.UpdateRemainTime(m_searchTime, m_goSearchLimit, m_textSearchLimit, m_btnSearch);
    }

    protected override void WhenEnabled()
    {
        Search.PickGuild(null);
        // Listening starts before any request below, so that an answer finds its handler. The
        // UpdateView that follows draws what is already held.
        WhileShown.Listen(UserDataStorage.GuildSearchInfo, (_, _) => UpdateView());
        (m_checkQualify.IsOn, m_nPage, m_inputSearch.Text) = (false, FirstPage, "");
        UpdateView();
        Every(0, 0.5f, UpdateRemainButton);

        // The wait may have ended while the player looked at a guild.
        UpdateRemainButton();
        // While the search wait runs, opening the panel sends nothing and the list keeps showing
        // the results held in GuildSearchInfo.
        if (m_btnSearch.Interactable)
            Request();
    }

    protected override void WhenDisabled() => CancelTimers();

    private void Request() => Search.ReqGuildSearchNew(m_inputSearch.Text, m_nPage, m_checkQualify.IsOn);

    private void UpdateView()
    {
        // Sorting must come before the redraw, because slots fetch their guild by its position in
        // the sorted results.
        Search.SortSearchInfoByGuildCategories(SelectedGuildCategories);
        m_scrollView.Resize(Search.ResultCount);
        m_scrollView.UpdateRect(true);
        m_goEmpty.Active = Search.ResultCount == 0;
    }

    private void OnUpdateView_ScrollWikiItemSlot(int indexUI, int indexData)
    {
        // The two indices differ once the list is scrolled: indexUI names the reused slot,
        // indexData the guild. An index without a guild leaves the slot as it was.
        if (Search.GetSearchInfo(indexData, out var guild))
            m_slots[indexUI].UpdateView(guild);
    }
}

/// <summary>A guild in the list.</summary>
public sealed class UI_GuildBoard_ListSlot : BComponent
{
    private static readonly Color ChosenCategory = Color.FromRgb(0xF8F575);

    private GuildInfo m_guild;

    public Label m_textRank, m_textLevel, m_textName, m_textMember, m_textIntro, m_textLimitLevel, m_textLimitArea;
    public SceneObject m_goTopRank;
    public Label[] m_textCategories = [];

    public void UpdateView(GuildInfo guild)
    {
        m_guild = guild;
        // A total rank of 0 counts as unranked and gets a fixed text in place of a number.
        m_textRank.Text = guild.guildtotalRank == 0 ? TextEnum.GuildSearchInformation_20057.Text() : GuildManager.GetRankColor(guild.guildtotalRank);
        GuildManager.GuildTopRank(guild.guildtotalRank, m_goTopRank);
        (m_textLevel.Text, m_textName.Text, m_textIntro.Text) = (GuildLooks.Level(guild.guildLevel), guild.guildName, guild.introduction);
        m_textMember.Text = GuildLooks.Count(guild.memberCount, guild.maxMemberCount);
        for (var i = 0; i < m_textCategories.Length; i++)
        {
            // Labels beyond the guild's categories are blanked, since a reused slot may still
            // carry those of another guild. The flag also guards the array access in both lines
            // below.
            var (label, has) = (m_textCategories[i], i < guild.categoryArr.Length);
            label.Text = has ? GuildCategoryDataTable.instance.GetCategoryName(guild.categoryArr[i]) : "";
            label.Color = has && UI_GuildBoard_List.SelectedGuildCategories.Contains(guild.categoryArr[i]) ? ChosenCategory : Color.White;
        }

        // An area below 1 or a level below 2 is no restriction. Area 0 with level 1 shows only the
        // level label, with the text for no limit; area 0 with level 5 shows only the level; area
        // 3 with level 1 shows only the area; area 3 with level 5 shows both.
        var (hasArea, hasLevel) = (guild.guildJoinReqLimitArea >= 1, guild.guildJoinReqLimitLv >= 2);
        m_textLimitArea.ShowIf(hasArea);
        m_textLimitArea.Text = $"{guild.guildJoinReqLimitArea} {TextEnum.GuildSearchInformation_20059.Text()}";
        m_textLimitLevel.ShowIf(!hasArea || hasLevel);
        m_textLimitLevel.Text = hasLevel || hasArea
            ? $"{GuildLooks.Level(guild.guildJoinReqLimitLv)} {TextEnum.GuildSearchInformation_20058.Text()}"
            : TextEnum.GuildSearchInformation_20060.Text();
    }

    public void OnClick()
    {
        if (!PacketFlow.TryGetScreen<UI_GuildSystem>(out var frame))
            return;

        var search = UserDataStorage.GuildSearchInfo.Value;
        // Picked before the frame moves on, so that what opens next can find the guild; the list
        // drops the pick when it is shown again.
        search.PickGuild(m_guild);
        if (search.IsAlreadyJoinReqGuild(m_guild.guildNo))
            frame.GoGuildJoin(UI_GuildJoin.TabType.RequestedJoin);
        else
            frame.ShowGuildMain(false);
    }
}
