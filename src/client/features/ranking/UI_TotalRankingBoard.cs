/*
 * Shows one ranking at a time in one of several scroll lists, filled from the server's answers.
 * Choosing a ranking runs UpdateView, which shows either the filter tab or the class tab and
 * applies its first entry; Select then stores the filter, switches the list and empties it, and a
 * request goes out. The answer comes back through the listener on Ranks.Total to UpdateBoardView,
 * which hands the board to the current list. That list calls OnScrollUpdate for its rows, which
 * pass their entries to a row item. CurrentRankData, m_currentFilter and m_currentScrollType tie
 * these steps together and must be set before a request is sent.
 */
using Engine;

/// <summary>The rankings across realms and servers: realm beside realm, all in one list, or only the first places.</summary>
public sealed class UI_TotalRankingBoard : UI_RankingBoard_Base
{
    /// <summary>
    /// Both ends belong to the range of class rankings. The index of the class tab is added to
    /// FirstClass, so the values between them must follow the order of that tab.
    /// </summary>
    private const E_RANK_INDEX FirstClass = E_RANK_INDEX.GUARDIAN_ATK_DEF, LastClass = E_RANK_INDEX.BLADER_ATK_DEF;

    /// <summary>
    /// The values are positions in m_totalRankBoardScrolls, so the lists must be assigned in this
    /// order.
    /// </summary>
    public enum TotalRankScrollType
    {
        Realm = 0,
        Normal = 1,
    }

    /// <summary>One of the lists, and what it shows.</summary>
    [Record]
    public sealed class TotalRankBoardScroll
    {
        public UI_ScrollViewTemplate ScrollContent;
        public SceneObject Scroll;

        internal RankInformation.TotalRankScoreAdditional[] CommonDatas { get; private set; } = [];
        internal RankInformation.TotalRankScoreAdditional[] HollinDatas { get; private set; } = [];
        internal RankInformation.TotalRankScoreAdditional[] TarskDatas { get; private set; } = [];
        /// <summary>
        /// A row of the realm list pairs the entries of both realms at one index, so the longer
        /// side sets the row count: 40 Hollin and 55 Tarsk entries need 55 rows.
        /// </summary>
        internal int LargestDataLength => Math.Max(CommonDatas.Length, Math.Max(HollinDatas.Length, TarskDatas.Length));

        /// <summary>
        /// Null empties the list. The arrays are replaced before the resize and redraw, because
        /// OnScrollUpdate reads them to fill the rows.
        /// </summary>
        internal void Show(RankInformation.TotalRankBoard? board)
        {
            (CommonDatas, HollinDatas, TarskDatas) = (board?.CommonScores ?? [], board?.HollinScores ?? [], board?.TarskScores ?? []);
            ScrollContent.Resize(LargestDataLength);
            ScrollContent.UpdateRect(true);
        }
    }

    /// <summary>
    /// Server names by id, taken from the first board that brings them and kept from then on.
    /// </summary>
    private Dictionary<int, string>? m_domains;
    private TotalRankScrollType m_currentScrollType;
    private E_RANK_TOTAL_TYPE m_currentFilter = E_RANK_TOTAL_TYPE.REALM;

    public Label m_txtMyRank;
    public Label m_txtMyRankPoint;
    [Optional] public Label? m_txtMyRankRatio;
    public Label m_txtMyRankType;
    public UI_Tab m_filterTab;

    /// <summary>The classes in the order of their rankings.</summary>
    public UI_Tab m_jobTab;
    public TotalRankBoardScroll[] m_totalRankBoardScrolls = [];

    private static RankInformation Ranks => UserDataStorage.RankInfo;

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var scroll in m_totalRankBoardScrolls)
            scroll.ScrollContent.SetUpdateRectDelegate(OnScrollUpdate);
        // Set before the handlers below are added, so that this first choice sends no request
        // through them.
        m_filterTab.SelectedIndex = m_jobTab.SelectedIndex = 0;
        WhileAlive.Add(m_filterTab.OnSelectedIndexChanged, OnSelectedFilterChanged);
        WhileAlive.Add(m_jobTab.OnSelectedIndexChanged, OnSelectedJobChanged);
        WhileAlive.Listen(Ranks.Total, (boards, _) => UpdateBoardView(boards));
    }

    /// <summary>The rankings of the classes share one tab.</summary>
    public override void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type)
    {
        base.UpdateSubTypeTab(realm, type);
        // Keeps the first class ranking and drops those after it up to LastClass, so a single tab
        // stands for all classes; the class tab then picks among them.
        SetRankings(RankTotalDataTable.instance.Get().Where(static row => row.RankIndex is <= FirstClass or > LastClass));
    }

    public override void UpdateView()
    {
        // Without a current ranking the pattern is false, and the filter tab is shown.
        var isOfClass = CurrentRankData?.RankIndex is >= FirstClass and <= LastClass;
        m_filterTab.Owner.Active = !isOfClass;
        m_jobTab.Owner.Active = isOfClass;
        m_filterTab.SelectedIndex = m_jobTab.SelectedIndex = 0;
        // Called directly, so that the list is asked for even when the tab already stood at 0.
        if (isOfClass)
            OnSelectedJobChanged(0);
        else
            OnSelectedFilterChanged(0);
    }

    public void OnSelectedFilterChanged(int index)
    {
        // The filter values are one ahead of the tab: tab 0 gives value 1. Select has to run
        // first, because the request below sends m_currentFilter.
        Select((E_RANK_TOTAL_TYPE)(index + 1));
        if (CurrentRankData is { } ranking)
            PacketFlow_Rank.Send_CS_TotalRankBoard(ranking.RankIndex, m_currentFilter);
    }

    public void OnSelectedJobChanged(int index)
    {
        Select(E_RANK_TOTAL_TYPE.INTEGRATED);
        // The class is read from the tab itself, not from the argument: index 2 gives the ranking
        // two after FirstClass. If the table has no such row, the list stays empty and
        // CurrentRankData is unchanged.
        if (RankTotalDataTable.instance.Get(FirstClass + m_jobTab.SelectedIndex) is not { } ranking)
            return;
        // UpdateBoardView looks the answer up by this ranking, so it must name the chosen class
        // before the request goes out.
        CurrentRankData = ranking;
        PacketFlow_Rank.Send_CS_TotalRankBoard(ranking.RankIndex, m_currentFilter);
    }

    public void UpdateBoardInitView()
    {
        m_txtMyRank.Text = m_txtMyRankPoint.Text = m_txtMyRankType.Text = "";
        if (m_txtMyRankRatio.Exists())
            m_txtMyRankRatio.Text = "";
        foreach (var scroll in m_totalRankBoardScrolls)
            scroll.Show(null);
    }

    /// <summary>
    /// Null when the board has fewer lists than there are types; callers then draw nothing.
    /// </summary>
    public TotalRankBoardScroll? GetTotalRankScroll(TotalRankScrollType type) => m_totalRankBoardScrolls.ElementAtOrDefault((int)type);

    public void ActivateSelectedScroll()
    {
        foreach (var (index, scroll) in m_totalRankBoardScrolls.Index())
            scroll.Scroll.Active = index == (int)m_currentScrollType;
    }

    private void Select(E_RANK_TOTAL_TYPE filter)
    {
        // Both fields come first, since ActivateSelectedScroll reads the scroll type. Emptying the
        // lists afterwards keeps rows of the former choice from standing under the new one until
        // the answer arrives.
        m_currentFilter = filter;
        m_currentScrollType = filter == E_RANK_TOTAL_TYPE.REALM ? TotalRankScrollType.Realm : TotalRankScrollType.Normal;
        ActivateSelectedScroll();
        UpdateBoardInitView();
        foreach (var scroll in m_totalRankBoardScrolls)
            scroll.ScrollContent.ScrollToTop();
    }

    private void UpdateBoardView(RankInformation.TotalRankBoardInfo boardInfo)
    {
        // The board is looked up by the present ranking and filter, so an answer to an earlier
        // choice is not shown as the current one. When there is none for this choice, the view is
        // emptied.
        if (CurrentRankData is not { } ranking || boardInfo.Get(ranking.RankIndex, m_currentFilter) is not { } board)
        {
            UpdateBoardInitView();
            return;
        }

        // Comes before Show, as the rows it redraws look up their server names here.
        m_domains ??= board.domainNames;
        GetTotalRankScroll(m_currentScrollType)?.Show(board);
        m_txtMyRankType.Text = ranking.RankName;
        var (rank, score) = (board.RankScore.Rank, board.RankScore.Score);
        // Rank 0 means the player has no place: a fixed text replaces the place and the points
        // stay blank.
        m_txtMyRank.Text = rank == 0 ? TextEnum.UI_TotalRankingBoard_3000010.Text() : RankLook.PlaceOf(rank);
        m_txtMyRankPoint.Text = rank == 0 ? "" : RankLook.ScoreOf(score, ranking);
    }

    private void OnScrollUpdate(int indexUI, int indexData)
    {
        if (CurrentRankData is not { } ranking || GetTotalRankScroll(m_currentScrollType) is not { } scroll)
            return;
        // indexUI finds the row object on the screen, while indexData is the position in the list
        // that it has to show.
        var row = scroll.ScrollContent.GetSlotByIndexUI<UI_TotalRankingBoardItem_Base>(indexUI);
        if (!row.Exists())
            return;

        // Tarsk comes before Hollin to match m_items of the realm row. Past the end of an array
        // the entry is null: with 3 Tarsk and 5 Hollin entries, index 4 gives null and the fifth
        // Hollin entry.
        RankInformation.TotalRankScoreAdditional?[] entries = m_currentFilter == E_RANK_TOTAL_TYPE.REALM
            ? [scroll.TarskDatas.ElementAtOrDefault(indexData), scroll.HollinDatas.ElementAtOrDefault(indexData)]
            : [scroll.CommonDatas.ElementAtOrDefault(indexData)];
        row.SetActiveObject(entries.Any(static entry => entry is not null));
        if (m_currentFilter == E_RANK_TOTAL_TYPE.REALM)
        {
            // In the realm list the place follows from the position, so index 0 becomes place 1 in
            // both realms. It is set before the row is updated, which reads Rank; with other
            // filters the entries keep the rank they came with.
            foreach (var entry in entries)
                entry?.SetRanking((uint)indexData + 1);
        }
        row.UpdateView(entries, ranking, m_currentFilter, m_domains ?? []);
    }
}

/// <summary>A row of the rankings across servers.</summary>
[PlainTemplate(false)]
public abstract class UI_TotalRankingBoardItem_Base : UIBase
{
    /// <param name="domains">The names of the servers.</param>
    public abstract void UpdateView(RankInformation.TotalRankScoreAdditional?[] rankScores, RankDataBase ranking, E_RANK_TOTAL_TYPE totalType, Dictionary<int, string> domains);

    protected static void ShowPlace(Label place, SceneObject mark, uint rank)
    {
        place.Text = RankLook.PlaceOf(rank);
        place.Color = RankLook.ColorOf(rank);
        mark.Active = RankLook.IsTop(rank);
    }

    /// <summary>
    /// An id without a known name gives an empty text, which is also the case while no names have
    /// arrived.
    /// </summary>
    protected static string ServerOf(RankInformation.TotalRankScoreAdditional entry, Dictionary<int, string> domains) =>
        domains.TryGetValue(entry.DomainId, out var server) ? TextEnum.UI_TotalRankingBoard_12000126.Text(server) : "";
}

/// <summary>One character, with its server and guild.</summary>
public sealed class UI_TotalRankingBoardItem : UI_TotalRankingBoardItem_Base
{
    private const string TOP1 = "1";

    public Label m_txtRank;
    public Label m_txtLevelAndName;
    public Label m_txtJob;
    public Image m_imgJob;
    public Label m_txtScore;
    public Label m_txtServer;
    public Label m_txtGuild;
    public SceneObject m_isMyRank;
    public SceneObject m_isTopRank;

    public override void UpdateView(RankInformation.TotalRankScoreAdditional?[] rankScores, RankDataBase ranking, E_RANK_TOTAL_TYPE totalType, Dictionary<int, string> domains)
    {
        // An empty array or a null first entry leaves the row's old content in place;
        // OnScrollUpdate has already made such a row inactive.
        if (rankScores is not [{ } entry, ..])
            return;

        ShowPlace(m_txtRank, m_isTopRank, entry.Rank);
        // Under this filter an entry is shown as first, in white and with the mark, whatever its
        // Rank. This has to follow ShowPlace, which would otherwise overwrite it.
        if (totalType == E_RANK_TOTAL_TYPE.TOP1)
        {
            (m_txtRank.Text, m_txtRank.Color) = (RankLook.PlaceOf(TOP1), Color.White);
            m_isTopRank.Active = true;
        }
        m_txtLevelAndName.Text = RankLook.NameOf(entry);
        m_txtServer.Text = ServerOf(entry, domains);
        m_txtGuild.Text = entry.GuildName.Length > 0 ? TextEnum.UI_TotalRankingBoard_12000127.Text(entry.GuildName) : "";
        m_txtScore.Text = RankLook.ScoreOf(entry.Score, ranking);
        RankLook.ShowClass(m_txtJob, m_imgJob, entry.Member.CharacterIndex);
        m_isMyRank.Active = RankLook.IsOwn(entry);
    }
}

/// <summary>Who has the same place in either realm.</summary>
public sealed class UI_TotalRankingBoardRealmItem : UI_TotalRankingBoardItem_Base
{
    [Record]
    public sealed class RealmItem
    {
        public Label m_txtLevelAndName;
        public Label m_txtJob;
        public Image m_imgJob;
        public Label m_txtScore;
        public Label m_txtServer;
        public SceneObject m_isMyRank;

        /// <summary>All of it; hidden where a realm has nobody in this place.</summary>
        public SceneObject m_realmItem;

        internal void UpdateView(RankInformation.TotalRankScoreAdditional? entry, RankDataBase ranking, Dictionary<int, string> domains)
        {
            // Set on both paths, because rows are used again and one hidden for an empty place
            // must reappear for the next entry.
            m_realmItem.Active = entry is not null;
            if (entry is null)
                return;

            m_txtLevelAndName.Text = RankLook.NameOf(entry);
            m_txtScore.Text = RankLook.ScoreOf(entry.Score, ranking);
            m_txtServer.Text = ServerOf(entry, domains);
            RankLook.ShowClass(m_txtJob, m_imgJob, entry.Member.CharacterIndex);
            m_isMyRank.Active = RankLook.IsOwn(entry);
        }
    }

    public SceneObject m_isTopRank;
    public Label m_txtRank;

    /// <summary>Tarsk, then Hollin.</summary>
    public RealmItem[] m_items = [];

    public override void UpdateView(RankInformation.TotalRankScoreAdditional?[] rankScores, RankDataBase ranking, E_RANK_TOTAL_TYPE totalType, Dictionary<int, string> domains)
    {
        // Zip stops at the shorter side, so with too few entries the remaining items would keep
        // the content of a former row.
        if (rankScores.Length < m_items.Length)
            return;

        foreach (var (item, entry) in m_items.Zip(rankScores))
            item.UpdateView(entry, ranking, domains);
        // Both realms share the place, so whichever entry exists supplies it; with none the label
        // stays unchanged.
        if (rankScores.FirstOrDefault(static entry => entry is not null) is { Rank: var rank })
            ShowPlace(m_txtRank, m_isTopRank, rank);
    }
}
