/*
 * Fills the record and ranking tabs of the genocide dungeon screen. The record page combines two
 * inputs that are set separately, the maps with their best scores and the history of runs, into
 * one GenocideMapRecord per map, which a slot draws with a nested list of runs. The ranking page
 * turns the chosen realm into a weekly board, whose tabs pair the rank rows with the dungeons by
 * position. Both pages receive the same maps from UI_GenocideDungeon, and the board can be built
 * before they arrive.
 */
using Engine;

/// <summary>The player's runs in each dungeon, the latest or the best first.</summary>
public sealed class UI_GenocideDungeonRecord : BComponent
{
    /// <summary>
    /// The numbers are the positions in the sort drop-down. WhenStarted treats any position other
    /// than SortByScore as the date.
    /// </summary>
    public enum GenocideDungeonRecordSortOption
    {
        SortByDate = 0,
        SortByScore = 1,
    }

    /// <summary>
    /// Starts empty like m_History, so Show can run before either of them has been set. Without
    /// maps the list is empty, even if runs are there.
    /// </summary>
    private List<GenocideDungeonMap> m_BestRecordData = [];
    private IndunHistory[] m_History = [];
    private GenocideDungeonRecordSortOption m_CurrentSortOption;

    public UI_ScrollViewTemplate m_RecordDungeons;
    public UI_DropDownSort m_DropDownSort;

    /// <summary>
    /// Only stores the maps. They become visible with the next Init or change of sorting, as this
    /// does not redraw.
    /// </summary>
    public void SetBestRecordData(List<GenocideDungeonMap> maps) => m_BestRecordData = maps;

    /// <summary>
    /// Replaces all runs held so far, then redraws in the order that the player last chose.
    /// </summary>
    public void Init(SC_IndunHistory reply)
    {
        m_History = reply.indunHistories;
        Show();
    }

    /// <summary>
    /// Sorting works on the runs already held and sends no request.
    /// </summary>
    protected override void WhenStarted() => m_DropDownSort.SetOnClick(item =>
    {
        m_CurrentSortOption = item.Index == (int)GenocideDungeonRecordSortOption.SortByScore ? GenocideDungeonRecordSortOption.SortByScore : GenocideDungeonRecordSortOption.SortByDate;
        Show();
    });

    /// <summary>
    /// Goes through the maps and not the runs, so a dungeon that was never played still gets an
    /// entry, with an empty list. Runs of maps outside the list are left out, and runs with equal
    /// keys keep the order of the reply.
    /// </summary>
    private void Show() => m_RecordDungeons.SetData(m_BestRecordData.Select(map => new GenocideMapRecord(
        map.MapIndex,
        map.MaxScore,
        [.. m_History.Where(run => run.dungeonIndex == map.MapIndex).OrderByDescending(run => m_CurrentSortOption == GenocideDungeonRecordSortOption.SortByScore ? run.score : run.enteredTime)])));
}

/// <summary>
/// Runs are already filtered to the map and sorted, so the slots draw them as they come.
/// </summary>
public sealed record GenocideMapRecord(int MapIndex, int BestScore, List<IndunHistory> Runs);

/// <summary>A dungeon with its runs.</summary>
public sealed class UI_GenocideDungeonRecordItemByMap : ScrollViewSlot
{
    public Label m_MapName;
    public Label m_BestScore;
    public SceneObject m_NoRecord;
    public UI_ScrollViewTemplate m_RecordItems;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data leaves the slot as it was.
        if (data is not GenocideMapRecord map)
            return;
        m_MapName.Text = SceneDataTable.instance.Get(map.MapIndex)?.SceneName ?? "";
        m_BestScore.Text = TextEnum.UI_GENO_RANK_08.Text($"{map.BestScore:n0}");
        m_NoRecord.Active = map.Runs.Count == 0;
        m_RecordItems.SetData(map.Runs);
    }
}

public sealed class UI_GenocideDungeonRecordItemSlot : ScrollViewSlot
{
    public Label Date;
    public Label Score;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Only the day is shown, although sorting uses the full entry time: two runs of one day
        // carry the same date but still stand in the order they were entered.
        if (data is IndunHistory run)
            (Date.Text, Score.Text) = ($"{UtilCode.EpochToDateTime(run.enteredTime):yyyy-MM-dd}", TextEnum.UI_GENO_RANK_08.Text($"{run.score:n0}"));
    }
}

/// <summary>The week's best of a realm.</summary>
public sealed class UI_GenocideDungeonRanking : BComponent
{
    public UI_Tab m_RealmTab;
    public UI_GenocideDungeonRankingBoard m_RankingBoard;
    public Label m_txtRemainingTime;
    public Label m_txtRemainingResetTime;

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.RANKING_HELP_DESCRIPTION.Text(), Align.Left, useSign: true);

    protected override void WhenStarted()
    {
        // Realms count from 1 and tabs from 0, so the player's own realm is moved down by one here
        // and back up in ShowRealm. The direct call below fills the board at the start without
        // relying on the tab to report a change.
        WhileAlive.Add(m_RealmTab.OnSelectedIndexChanged, _ => ShowRealm());
        m_RealmTab.SelectedIndex = (int)DungeonAccess.Realm - 1;
        ShowRealm();
    }

    /// <summary>
    /// Runs each frame because the remaining times go on counting while the page is open.
    /// </summary>
    protected override void EachFrame() => UI_Ranking.ShowTimes(m_RankingBoard.CurrentRankData, UserDataStorage.RankInfo.Board.Value, m_txtRemainingTime, m_txtRemainingResetTime);

    private void ShowRealm()
    {
        // The tabs have to be built for the realm first, as the next line picks one of them. A
        // change of realm therefore returns to the first dungeon.
        m_RankingBoard.UpdateSubTypeTab((E_REALM)(m_RealmTab.SelectedIndex + 1), RankDataBase.Types.Weekly);
        m_RankingBoard.OnRankingSubTypeTabSelected(0);
    }
}

/// <summary>Has the weekly ranking of the genocide dungeons only. Its tabs are the dungeons.</summary>
public sealed class UI_GenocideDungeonRankingBoard : UI_RankingBoard
{
    /// <summary>
    /// Sorted by map index, because UpdateSubTypeTab matches it with the rank rows by position
    /// alone.
    /// </summary>
    private GenocideDungeonMap[] m_AvailableGenocideMapData = [];

    public void SetAvailableGenocideDungeonMapData(IEnumerable<GenocideDungeonMap> maps)
    {
        m_AvailableGenocideMapData = [.. maps.OrderBy(static map => map.MapIndex)];
        // No ranking has been chosen yet, so storing is enough: the first UpdateSubTypeTab will
        // use the maps. Otherwise the tabs are rebuilt with the same realm and type, and the same
        // tab is picked again.
        if (CurrentRankData is null)
            return;
        UpdateSubTypeTab(m_realmIndex, m_selectedRankType);
        OnRankingSubTypeTabSelected(SelectedSubTypeIndex);
    }

    /// <summary>
    /// The first rank row in the weekly genocide range gets the map with the lowest index, the
    /// second row the next one, and so on; the upper border of the range is left out. Rank rows and
    /// maps have to agree in order and number for the pictures to fit. A row beyond the last map
    /// gets null and still becomes a tab.
    /// </summary>
    public override void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type)
    {
        base.UpdateSubTypeTab(realm, type);
        SetTabs(
            from entry in RankDataTable.instance.Get(type).Where(static row => row.RankIndex is >= E_RANK_INDEX.WEEKLY_GENOCIDE_01_SCORE and < E_RANK_INDEX.WEEKLY_GENOCIDE_MAX_SCORE).Index()
            select new UI_GenocideDungeonRankingSubTypeItem.GenocideDungeonRankingAdapter(entry.Item, m_AvailableGenocideMapData.ElementAtOrDefault(entry.Index)));
    }
}

/// <summary>A tab with the picture of a dungeon.</summary>
public sealed class UI_GenocideDungeonRankingSubTypeItem : UI_RankingSubTypeItem
{
    public Label m_TextTitle;
    public SceneObject m_Select;
    public SceneObject m_Lock;
    public Image m_image;

    /// <param name="map">Null until the server has told the dungeons.</param>
    public sealed class GenocideDungeonRankingAdapter(RankDataBase rankData, GenocideDungeonMap? map) : Adapter(rankData)
    {
        public SceneData? Scene { get; } = map is null ? null : SceneDataTable.instance.Get(map.MapIndex);

        /// <summary>
        /// True for a null map as well, so no lock appears before the maps are known.
        /// </summary>
        public bool DungeonOpen => map is not { DungeonOpen: false };
    }

    protected override void UpdateView(Adapter adapter)
    {
        base.UpdateView(adapter);
        if (adapter is not GenocideDungeonRankingAdapter dungeon)
            return;
        // Without a scene the rank's own name serves as title, and the picture stays as it is.
        m_TextTitle.Text = dungeon.Scene?.SceneName ?? dungeon.RankData.RankName;
        if (dungeon.Scene is { } scene)
            DungeonLooks.ShowPicture(m_image, scene);
        (m_Lock.Active, m_Select.Active) = (!dungeon.DungeonOpen, dungeon.IsSelected);
    }
}
