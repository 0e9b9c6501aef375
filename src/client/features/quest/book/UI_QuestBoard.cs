using Engine;

/// <summary>What a tab of the quest book shows. It borrows its rows from the page and places them itself.</summary>
[PlainTemplate(false)]
public abstract class UI_QuestBoard : UIBase
{
    public UI_QuestPage UIQuestPage { get; set; } = null!;

    protected static QuestManager Quests => QuestManager.instance;

    public List<UI_QuestBoard_QuestListItem> GetQuestItemUIList(int uiCount) => UIQuestPage.GetQuestItemUIList(uiCount);

    public void UnuseAllQuestItemUI() => UIQuestPage.UnuseAllQuestItemUI();

    public float GetQuestItemUIHeight() => UIQuestPage.GetQuestItemUIHeight();

    public List<UI_QuestBoard_MapTitleItem> GetMapTitleUIList(int uiCount) => UIQuestPage.GetMapTitleUIList(uiCount, this);

    public void UnuseAllMapTitleUI() => UIQuestPage.UnuseAllMapTitleUI();

    public float GetMapTitleUIHeight() => UIQuestPage.GetMapTitleUIHeight();

    public virtual void OnClickMapItem(UI_QuestBoard_MapTitleItem title) { }

    protected List<UI_QuestBoard_QuestListItem> RowsFor(IReadOnlyList<QuestGroupData> groups)
    {
        var rows = GetQuestItemUIList(groups.Count);
        for (var i = 0; i < rows.Count; i++)
            rows[i].SetQuestGroupData(groups[i]);
        return rows;
    }

    /// <summary>Puts rows one below the other, and makes the content as high as they are.</summary>
    internal static void Stack(Box content, IEnumerable<BComponent> rows)
    {
        var height = 0f;
        foreach (var row in rows)
        {
            row.Owner.SetParent(content.Owner);
            row.rectTransform.Place = new(0, -height);
            height += row.rectTransform.Height;
        }
        content.Height = height;
    }
}

/// <summary>The titles of maps, of which one at a time is open and has rows below it.</summary>
public sealed class MapAccordion
{
    private List<UI_QuestBoard_MapTitleItem> m_mapTitleItemUIList = [];

    /// <summary>The one to which the list has been scrolled.</summary>
    private int m_shownMap;

    /// <summary>0 while all are closed.</summary>
    public int OpenMap { get; private set; }

    public void InitMapTitleUI(UI_QuestBoard board, List<SceneData> maps, bool isGeneralQuest, QUEST_TYPE questFilter)
    {
        m_shownMap = 0;
        m_mapTitleItemUIList = board.GetMapTitleUIList(maps.Count);
        for (var i = 0; i < maps.Count; i++)
            m_mapTitleItemUIList[i].SetSceneData(maps[i], isGeneralQuest, questFilter);
    }

    /// <summary>A map without a title closes all. False when nothing has changed.</summary>
    public bool SelectMapItem(int sceneID)
    {
        var before = OpenMap;
        OpenMap = m_mapTitleItemUIList.Exists(title => title.SceneID == sceneID) ? sceneID : 0;
        return OpenMap != before;
    }

    public void Toggle(UI_QuestBoard_MapTitleItem title) => SelectMapItem(title.SceneID == OpenMap ? 0 : title.SceneID);

    /// <summary>Places titles and rows, and scrolls a row, or else the title of a map that has just opened, as far to the top as the list allows.</summary>
    public void UpdateListRect(Box content, List<UI_QuestBoard_QuestListItem> rows, BComponent? pointedAt = null)
    {
        foreach (var title in m_mapTitleItemUIList)
        {
            title.InitUI();
            title.SetOpen(title.SceneID == OpenMap);
        }
        UI_QuestBoard.Stack(content, m_mapTitleItemUIList.SelectMany(title => title.SceneID == OpenMap ? [title, .. rows] : new BComponent[] { title }));

        var target = pointedAt.Exists() ? pointedAt : m_mapTitleItemUIList.Find(title => title.SceneID == OpenMap && OpenMap != m_shownMap);
        m_shownMap = OpenMap;
        var offset = target.Exists() ? -target.rectTransform.Place.Y : content.Place.Y;
        content.Place = content.Place with { Y = MathF.Min(offset, MathF.Max(0, content.Height - content.Above!.Height)) };
    }
}

/// <summary>The row that heads the quests of a map.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestBoard_MapTitleItem : UIBase
{
    public Label m_mapName;
    public Image m_openBtn;
    public Sprite m_upBtnImage, m_downBtnImage;
    public SceneObject m_questInfoObject;
    public Label m_subQuestCount;
    public SceneObject m_subQuestAllClear;
    public Label m_suppressQuestCount;
    public SceneObject m_general, m_repeat, m_rewardNotice;
    public UI_HotTimeButton m_hotTimeBtn;

    private SceneData? m_SceneData;
    private UI_QuestBoard? m_uiQuestBoard;
    private bool m_isGeneralQuest;
    private QUEST_TYPE m_questFilter;

    public int SceneID => m_SceneData?.SceneID ?? 0;

    public void SetQuestBoard(UI_QuestBoard board) => m_uiQuestBoard = board;

    /// <param name="isGeneralQuest">With the number of the map's quests.</param>
    public void SetSceneData(SceneData scene, bool isGeneralQuest, QUEST_TYPE questFilter)
    {
        (m_SceneData, m_isGeneralQuest, m_questFilter) = (scene, isGeneralQuest, questFilter);
        InitUI();
    }

    public void InitUI()
    {
        m_mapName.Text = m_SceneData?.SceneName ?? "";
        SetHotTimeInfo();
        // The other boards' titles head quests.
        m_rewardNotice.Active = m_questFilter == QUEST_TYPE.NONE && AchieveManager.instance.HasFieldReward(SceneID);
        m_questInfoObject.Active = m_isGeneralQuest && SceneDataTable.instance.CheckMapClear(SceneID);
        if (!m_questInfoObject.Active)
            return;

        var groups = QuestGroupDataTable.instance;
        var open = groups.GetSubQuestGroupList(SceneID).Count(static group => !QuestManager.instance.IsCompletedQuestGroup(group.QuestGroupIndex));
        m_subQuestCount.Text = $"{open}";
        m_subQuestCount.ShowIf(open > 0);
        m_subQuestAllClear.Active = open == 0;
        m_suppressQuestCount.Text = $"{groups.GetRepeatableQuestGroupList(SceneID).Count}";
        (m_general.Active, m_repeat.Active) = (m_questFilter == QUEST_TYPE.SUB, m_questFilter == QUEST_TYPE.REPEATABLE);
    }

    public void SetHotTimeInfo() => m_hotTimeBtn.Follow(m_isGeneralQuest && m_questFilter == QUEST_TYPE.SUB ? 0 : SceneID);

    public void SetOpen(bool open) => m_openBtn.Sprite = open ? m_downBtnImage : m_upBtnImage;

    public void OnClickItem()
    {
        LatePresses.TakeAsOne();
        if (m_uiQuestBoard.Exists())
            m_uiQuestBoard.OnClickMapItem(this);
    }

    public void OnClickHotTimeButton() => UI_HotTimeInfo_Popup.Show(SceneID);

    protected override void EachFrame() => SetHotTimeInfo();
}
