/*
 * Lists the guild's news and turns each entry into a type, a sentence and a time. Enabling the
 * popup asks for page 1, and reaching the bottom asks for the next page while the total is larger
 * than what is loaded. The replies are kept in the shared GuildInfo, whose change resizes and
 * redraws the list; the popup itself holds just the page number. Closing empties that shared list.
 * Rows get their texts from the static GetNewsType and GetNews.
 */
using Engine;
using static E_GUILD_NEWS_TYPE;

/// <summary>What has happened in the guild, newest first. More is loaded at the end of the list.</summary>
public sealed class UI_GuildNews_Popup : UIPopup, IGuildWindow
{
    /// <summary>
    /// The last page asked for, counted from 1.
    /// </summary>
    private int m_nPage = 1;

    public UI_ScrollViewTemplate m_scrollView;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate((indexUI, indexData) =>
        {
            // indexUI picks the visible slot and indexData the entry to put in it. A slot that
            // does not exist, or an index for which no news is held, is passed over.
            if (m_scrollView.GetSlotByIndexUI<UI_GuildNews_PopupItem>(indexUI) is var row && row.Exists() && Guild.GetNewsInfo(indexData, out var news))
                row.UpdateView(news);
        });
        m_scrollView.OnBottomBounce.Add(OnBottomBounce);
    }

    public void OnBottomBounce()
    {
        // With 20 of 45 entries loaded this asks for page 2; with 45 of 45 it asks for nothing.
        // The number is raised before the request, so the new page is the one sent.
        if (Guild.NewsListCount < Guild.NewsTotalCount)
            Guild.ReqGuildNews(++m_nPage);
    }

    public override void Close()
    {
        // The news lives in GuildInfo and would outlast the popup; emptying it lets the next
        // opening start at page 1 with no old rows.
        Guild.NewsClear();
        base.Close();
    }

    protected override void WhenEnabled()
    {
        // Set before the request below, so that the change its reply makes in GuildInfo is heard.
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) =>
        {
            m_scrollView.Resize(Guild.NewsListCount);
            m_scrollView.UpdateRect(true);
        });
        m_nPage = 1;
        Guild.ReqGuildNews(m_nPage);
    }
}

/// <summary>One piece of news.</summary>
public sealed class UI_GuildNews_PopupItem : BComponent
{
    public Label m_textType, m_textNews, m_textDate;

    public static string GetNewsType(E_GUILD_NEWS_TYPE newsType) => newsType switch
    {
        CREATE => TextEnum.GuildHall_News_Create.Text(),
        NAME_CHANGE => TextEnum.GuildHall_News_Rename.Text(),
        JOIN => TextEnum.GuildHall_News_Join.Text(),
        LEAVE => TextEnum.GuildHall_News_Leave.Text(),
        KICK => TextEnum.GuildHall_News_Kick.Text(),
        APPOINT => TextEnum.GuildHall_News_Appoint.Text(),
        DISMISS => TextEnum.GuildHall_News_Dismiss.Text(),
        GOLD_DONATION or RELIC_PIECE_DONATION => TextEnum.GuildHall_News_Donation.Text(),
        ITEMSHOP_GUILDPACKAGE => TextEnum.GuildHall_News_Package.Text(),
        BUFF_OPEN or BUFF_LEVEL_UP => TextEnum.GuildHall_News_Buff.Text(),
        GUILD_EXP_UP => TextEnum.GuildHall_News_Growth.Text(),
        GUILD_LEVEL_UP => TextEnum.GUILD_HARD_37.Text(),
        GUILD_WAR or GUILD_HALL_RAID => TextEnum.GuildHall_News_War.Text(),
        _ => "",
    };

    /// <summary>
    /// The parameters of an entry change meaning with its type: paramIndex is a product, a buff
    /// category, a war outcome or a monster, and paramCount an amount, a level or a castle. Types
    /// without an arm, and buffs or bosses missing from their tables, give an empty text.
    /// </summary>
    public static string GetNews(GuildNews news)
    {
        // A rename carries both names in paramStr, parted by a space: "Wolves Bears" gives
        // words[0] "Wolves" and words[1] "Bears". A null becomes one empty word, so words[0] can
        // be read in any case; a missing second word is null.
        var (name, count, words) = (news.charNick, news.paramCount, (news.paramStr ?? "").Split(' '));
        return news.newsType switch
        {
            CREATE => TextEnum.GuildHall_News_CreateText.Text(name),
            NAME_CHANGE => TextEnum.GuildSearchInformation_17004201.Text(words[0], words.ElementAtOrDefault(1)),
            JOIN => TextEnum.GuildHall_News_JoinText.Text(name),
            LEAVE => TextEnum.GuildHall_News_LeaveText.Text(name),
            KICK => TextEnum.GuildHall_News_KickText.Text(name),
            APPOINT => TextEnum.GuildHall_News_AppointText.Text(name),
            DISMISS => TextEnum.GuildHall_News_DismissText.Text(name),
            GOLD_DONATION => TextEnum.GuildHall_News_GoldText.Text(name, StringUtil.StringThousandsSeperate(count)),
            RELIC_PIECE_DONATION => TextEnum.GuildHall_News_RelicText.Text(name, StringUtil.StringThousandsSeperate(count)),
            ITEMSHOP_GUILDPACKAGE => TextEnum.UI_GUILD_PACKAGE_POPUP_MESSAGE_1.Text(name, ShopProductDataTable.instance.GetData((uint)news.paramIndex)?.Name ?? ""),
            BUFF_OPEN when BuffName(news.paramIndex) is { } buff => TextEnum.GuildHall_News_BuffOpenText.Text(buff),
            BUFF_LEVEL_UP when BuffName(news.paramIndex) is { } buff => TextEnum.GuildHall_News_BuffLevelText.Text(buff, count),
            GUILD_EXP_UP => TextEnum.GuildHall_News_ExpText.Text(StringUtil.StringThousandsSeperate(count)),
            GUILD_LEVEL_UP => TextEnum.GuildHall_News_LevelText.Text(count),
            GUILD_WAR => GetWarNews((GuildWarNews)news.paramIndex, news.paramStr, PacketFlow_Siege.NameOf((int)count)),
            GUILD_HALL_RAID when MonsterDataTable.instance.GetItemFromPool((int)news.paramIndex) is { IsNull: false } boss =>
                NounSubstitutionUtil.instance.Do(TextEnum.GuildHall_News_RaidText.Text(boss.Name)).text,
            _ => "",
        };
    }

    public void UpdateView(GuildNews news) =>
        (m_textType.Text, m_textNews.Text, m_textDate.Text) = (GetNewsType(news.newsType), GetNews(news), GuildManager.ConvertToTimeText(news.insertTime, true));

    /// <summary>
    /// Won, lost and drawn name the rival, the castle outcomes name the castle, and a win by
    /// default names neither, so the unused argument may be empty.
    /// </summary>
    private static string GetWarNews(GuildWarNews outcome, string? rival, string castle) => outcome switch
    {
        GuildWarNews.Won => TextEnum.GuildHall_News_WarWon.Text(rival ?? ""),
        GuildWarNews.Lost => TextEnum.GuildHall_News_WarLost.Text(rival ?? ""),
        GuildWarNews.Drawn => TextEnum.GuildHall_News_WarDrawn.Text(rival ?? ""),
        GuildWarNews.WonByDefault => TextEnum.GuildWarInformation_7004047.Text(),
        GuildWarNews.CastleTaken => NounSubstitutionUtil.instance.Do(TextEnum.GuildHall_News_CastleTaken.Text(castle)).text,
        GuildWarNews.CastleHeld => NounSubstitutionUtil.instance.Do(TextEnum.GuildHall_News_CastleHeld.Text(castle)).text,
        GuildWarNews.CastleLost => NounSubstitutionUtil.instance.Do(TextEnum.GuildHall_News_CastleLost.Text(castle)).text,
        _ => "",
    };

    /// <summary>
    /// Null when the category has no buff; the "when" guards in GetNews then fall through to the
    /// empty text.
    /// </summary>
    private static string? BuffName(long category) => GuildBuffDataTable.instance.GetBuffDataByCategory((int)category, null)?.BuffName;
}
