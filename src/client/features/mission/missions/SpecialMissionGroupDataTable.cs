/// <summary>The groups of missions for new and returning players, and the pages of the one that the server has named.</summary>
public sealed class SpecialMissionGroupDataTable : Singleton<SpecialMissionGroupDataTable>, ITable
{
    public const int NoUseSpecialMission = -1;
    /// <summary>
    /// Missions on one page. A group of 20 makes pages of 8, 8 and 4.
    /// </summary>
    public const int MissionDetachCount = 8;

    private Dictionary<int, SpecialMissionGroupData> m_Items = [];
    private int m_SpecialMissionGroupIndex = NoUseSpecialMission;
    private List<int> m_MissionIndexLists = [];
    /// <summary>
    /// Holds at least one page, even if that page is empty: it starts that way and DefaultIfEmpty
    /// keeps it so. GetStrictlyPageMissions indexes into it without a check and relies on this.
    /// </summary>
    private List<List<MissionData>> m_SpeciaMissionTotalDatas = [[]];
    /// <summary>
    /// Found anew by SpecialMissionGroupDataLoad only. At -1 no page is open, and CurrentPage then
    /// yields a new empty list.
    /// </summary>
    private int m_SpecialMissionGroupCurrentPageIndex = -1;
    private bool m_NewReturnMissionUIOpen;

    /// <summary>Empty when every page is done.</summary>
    private List<MissionData> CurrentPage => m_SpeciaMissionTotalDatas.ElementAtOrDefault(m_SpecialMissionGroupCurrentPageIndex) ?? [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public void SetSpecialMissionGroupIndex(int index)
    {
        // Zero or less is stored as -1, which turns CanSpecialMissionFromIndex false. The mission
        // list and the pages stay as they were in that case.
        m_SpecialMissionGroupIndex = index > 0 ? index : NoUseSpecialMission;
        if (index <= 0)
            return;

        // Sorted by mission index and not left in the order of the file, because the order decides
        // the pages and which mission comes last on each.
        m_MissionIndexLists = [.. MissionDataTable.instance.GetList()
            .Where(row => row.NewReturnMissionGroupIndex == index && row.Realm == MissionViews.Realm).Select(static row => row.Index).Order()];
        SpecialMissionGroupDataLoad();
    }

    /// <summary>Cuts the missions into pages and finds the first whose last mission is open.</summary>
    public void SpecialMissionGroupDataLoad()
    {
        var missions = MissionManager.instance;
        // Missions the manager has no data for are dropped before the cut, so later ones move up
        // and the pages have no gaps.
        m_SpeciaMissionTotalDatas = [.. m_MissionIndexLists.Select(missions.GetMissionData).OfType<MissionData>()
            .Chunk(MissionDetachCount).Select(static page => page.ToList()).DefaultIfEmpty([])];
        // Only the last mission of a page decides: with the eighth completed, the page counts as
        // done whatever the other seven say. An empty page never matches, and -1 means that no
        // page is open.
        m_SpecialMissionGroupCurrentPageIndex = m_SpeciaMissionTotalDatas.FindIndex(page => page is [.., var last] && !missions.IsCompleted(last.index));
    }

    public SpecialMissionGroupData? Get(int index) => m_Items.GetValueOrDefault(index);

    /// <summary>
    /// Null once every page is done, while GetStrictlyData still returns the group then. Use that
    /// one for announcing the end of a group.
    /// </summary>
    public SpecialMissionGroupData? Get() => CanSpecialMission() ? GetStrictlyData() : null;

    public SpecialMissionGroupData? GetStrictlyData() => Get(m_SpecialMissionGroupIndex);

    public bool CanSpecialMissionFromIndex() => m_SpecialMissionGroupIndex > 0;

    /// <summary>
    /// Needs both a named group and a current page whose last mission isn't completed. It reads the
    /// entry held in the page, whereas the search for the current page asks the manager.
    /// </summary>
    public bool CanSpecialMission() => CanSpecialMissionFromIndex() && CurrentPage is [.., { IsCompleted: false }];

    public List<MissionData>? RequestPageMissions(int page) => CanSpecialMission() ? m_SpeciaMissionTotalDatas.ElementAtOrDefault(page) : null;

    public List<MissionData>? GetCurrentPageMissions() => RequestPageMissions(m_SpecialMissionGroupCurrentPageIndex);

    /// <summary>A page beyond either end is that of the other end.</summary>
    public List<MissionData> GetStrictlyPageMissions(int page) => m_SpeciaMissionTotalDatas[page < 0 ? ^1 : page > GetSpecialMissionPageMaxCount() ? 0 : page];

    /// <summary>
    /// False when every page is done, since the current page is then -1 and the last page is at
    /// least 0.
    /// </summary>
    public bool CanLastPage() => m_SpecialMissionGroupCurrentPageIndex == GetSpecialMissionPageMaxCount();

    public bool CanNewReturnMission(int missionIndex) => CanSpecialMissionFromIndex() && CurrentPage.Exists(mission => mission.index == missionIndex);

    /// <summary>
    /// Swaps fresh data into the current page in place, and keeps the old entry where the manager
    /// returns null. It doesn't move on to the next page; that takes SpecialMissionGroupDataLoad.
    /// </summary>
    public void RefreshCurrentPageData()
    {
        var page = CurrentPage;
        for (var i = 0; i < page.Count; i++)
            page[i] = MissionManager.instance.GetMissionData(page[i].index) ?? page[i];
    }

    public bool CanCurrentPageLastMissionComplete(int missionIndex)
    {
        RefreshCurrentPageData();
        // With a current page, the mission must be its last one and be completed. With no page
        // open, any mission of the group will do.
        return CurrentPage is [.., var last] ? last.index == missionIndex && last.IsCompleted : m_MissionIndexLists.Contains(missionIndex);
    }

    /// <summary>The number of the last page.</summary>
    public int GetSpecialMissionPageMaxCount() => m_SpeciaMissionTotalDatas.Count - 1;

    /// <summary>-1 when every page is done.</summary>
    public int GetSpecialMissionCurrentPage() => m_SpecialMissionGroupCurrentPageIndex;

    public void SetNewReturnMissionUIEnable(bool open) => m_NewReturnMissionUIOpen = open;

    public bool CanOpenNewReturnMissionUI() => m_NewReturnMissionUIOpen;

    public UIFrame.Layer GetNewReturnMissionRewardOpenLayer() => UIFrame.Layer.MOVIE_SCENE;
}
