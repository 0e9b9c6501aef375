/*
 * Shows the maps of the main story and the chapters of the selected map, with a single contents
 * panel that moves below the open chapter. ChangeMap loads the chapters and resets what is open;
 * then rows are filled, at once after a click or over several frames on showing and when the story
 * moves on. OpenCurrentChapter comes last, because opening needs the row to exist. Rows are kept
 * and reused by position, so there may be more rows than chapters. SelectedMapIndex is 0 until a
 * map has been selected, and again after hiding.
 */
using System.Collections;
using Engine;

/// <summary>The main story: a menu of its maps, and the chapters of the selected one, of which one at a time shows its steps.</summary>
public sealed class UI_QuestBoard_Main : UI_QuestBoard
{
    /// <summary>
    /// Every chapter's place is reckoned from this height, so the row prefab has to match it.
    /// </summary>
    public const float MAINQUEST_LISTITEM_HEIGHT = 55;

    private const int None = -1;

    public UI_ScrollViewTemplate m_mapMenuScrollView;
    public Box m_mainQuestList;
    public UI_QuestBoard_MainItem m_mainQuestItemPrefab;
    public UI_QuestBoardMainItem_Contents m_mainQuestItemContents;

    private readonly List<UI_QuestBoard_MainItem> m_mainQuestItemUI = [];
    private List<QuestGroupData> m_questGroupDataList = [];
    private int m_openItemIndex = None;

    /// <summary>The chapter in play that was opened by itself last.</summary>
    private int m_openedPosition = None;

    public int SelectedMapIndex { get; private set; }

    private List<SceneData> Maps => UIQuestPage.SceneListForMainQuest;
    /// <summary>
    /// None when the current chapter belongs to another map, as FindIndex gives -1 then.
    /// </summary>
    private int CurrentPosition => m_questGroupDataList.FindIndex(static group => group.QuestGroupIndex == Quests.GetCurMainQuestGroupIndex());

    public void OnClickMap(int mapID)
    {
        SelectMap(mapID);
        UpdateMapMenuUIs();
    }

    /// <param name="mapID">0 for the last.</param>
    public void SelectMap(int mapID)
    {
        if (!ChangeMap(mapID))
            return;

        // A routine that is still making rows would go on with the new map's chapters, and a first
        // selection still waiting would replace this one.
        StopRoutines();
        UpdateMainQuestListUI();
        OpenCurrentChapter();
    }

    public void OnClickItem(UI_QuestBoard_MainItem item) => OpenMainQuestItem(m_mainQuestItemUI.IndexOf(item));

    /// <summary>Opens a chapter, or closes it when it is the open one.</summary>
    public void OpenMainQuestItem(int itemIndex)
    {
        // Passing None closes in either case: if nothing is open it stays None, and otherwise it
        // differs from the open index.
        m_openItemIndex = itemIndex == m_openItemIndex ? None : itemIndex;
        UpdateOpenItem();
    }

    public void InitOpenInfo() => OpenMainQuestItem(None);

    public void UpdateMapMenuUIs() => m_mapMenuScrollView.UpdateRect(true);

    public void FocusSelectedMapMenu()
    {
        if (Maps.FindIndex(map => map.SceneID == SelectedMapIndex) is >= 0 and var position)
            m_mapMenuScrollView.Ensure(position, false);
    }

    protected override void WhenEnabled()
    {
        m_mapMenuScrollView.SetData(Maps);
        WhileShown.Add(Quests.OnCurMainQuestChanged, OnCurMainQuestChanged);
        // The map is selected one frame later; until then SelectedMapIndex is 0 and changes of the
        // quest are ignored.
        StartRoutine(CO_SelectMap(Quests.GetRefMapIndexOfCurMainQuest()));
    }

    /// <summary>
    /// With 0 the next opening counts as a change of map and loads the chapters again, even for the
    /// same map.
    /// </summary>
    protected override void WhenDisabled()
    {
        // The story may go on while it is hidden.
        SelectedMapIndex = 0;
    }

    private void OnCurMainQuestChanged()
    {
        // The board has just opened, and goes by the new quest once it has selected its map.
        if (SelectedMapIndex == 0)
            return;

        // Ends a filling that is under way, so that two routines do not work on the same rows.
        StopRoutines();
        StartRoutine(CO_UpdateMainQuestListUI());
        UpdateMapMenuUIs();
    }

    private bool ChangeMap(int mapID)
    {
        // 0 stands for the last map, or stays 0 if there are no maps, which then counts as no
        // change on a fresh board.
        var map = mapID == 0 && Maps is [.., var last] ? last.SceneID : mapID;
        if (map == SelectedMapIndex)
            return false;

        SelectedMapIndex = map;
        m_questGroupDataList = QuestGroupDataTable.instance.GetMainQuestGroupList(map);
        m_openedPosition = None;
        // The open index belongs to the former list of chapters, so it must go before the new rows
        // are filled.
        InitOpenInfo();
        return true;
    }

    private IEnumerator CO_SelectMap(int mapID)
    {
        yield return null;
        var hasChanged = ChangeMap(mapID);
        UpdateMapMenuUIs();
        FocusSelectedMapMenu();
        if (hasChanged)
            StartRoutine(CO_UpdateMainQuestListUI());
    }

    /// <summary>Makes at most one row a frame.</summary>
    private IEnumerator CO_UpdateMainQuestListUI()
    {
        // Reused rows cost no wait. With 3 rows and 5 chapters, the first frame fills three and
        // makes the fourth, the next makes the fifth, and the current chapter opens a frame after
        // that.
        m_mainQuestItemUI.ForEach(static row => row.SetActiveObject(false));
        for (var i = 0; i < m_questGroupDataList.Count; i++)
        {
            var isNew = i == m_mainQuestItemUI.Count;
            ShowChapter(i);
            UpdateMainQuestListRect();
            if (isNew)
                yield return null;
        }
        OpenCurrentChapter();
    }

    private void UpdateMainQuestListUI()
    {
        m_mainQuestItemUI.ForEach(static row => row.SetActiveObject(false));
        for (var i = 0; i < m_questGroupDataList.Count; i++)
            ShowChapter(i);
    }

    /// <summary>
    /// Makes a row only when the position is just past the last one, so callers must go up from 0
    /// without gaps.
    /// </summary>
    private void ShowChapter(int position)
    {
        if (position == m_mainQuestItemUI.Count)
        {
            m_mainQuestItemUI.Add(m_mainQuestItemPrefab.Owner.Copy(m_mainQuestList.Owner).Get<UI_QuestBoard_MainItem>()!);
            m_mainQuestItemUI[position].Init(this);
        }

        var (row, group, current) = (m_mainQuestItemUI[position], m_questGroupDataList[position], Quests.GetCurMainQuestGroupIndex());
        row.SetActiveObject(true);
        // The current chapter gets the live quest, the others only a state. That state goes by the
        // order of the indices: if 120 is current, 110 is complete and 130 is not begun. A current
        // index of 0 makes all complete.
        if (group.QuestGroupIndex == current)
            row.SetQuestGroup(Quests.CurMainQuest!);
        else
            row.SetQuestGroupData(group, current == 0 || group.QuestGroupIndex < current ? QuestState.Complete : QuestState.NotProcess);
    }

    /// <summary>Once: what the player has opened or closed since stays so while the story goes on within the chapter, or on another map.</summary>
    private void OpenCurrentChapter()
    {
        if (CurrentPosition is not None and var position && position != m_openedPosition)
            m_openItemIndex = m_openedPosition = position;
        // Runs even if no other chapter opens, so that the panel follows the steps of the open
        // one.
        UpdateOpenItem();
    }

    private void UpdateOpenItem()
    {
        for (var i = 0; i < m_mainQuestItemUI.Count; i++)
            m_mainQuestItemUI[i].SetOpen(i == m_openItemIndex);
        m_mainQuestItemContents.SetActiveObject(m_openItemIndex != None);
        UpdateOpenMainQuestContents();
        UpdateMainQuestListRect();
    }

    private void UpdateOpenMainQuestContents()
    {
        if (m_openItemIndex == None)
            return;

        var row = m_mainQuestItemUI[m_openItemIndex];
        // A row that was given the live quest passes it on; one without it has just its data and
        // state.
        if (row.GetQuestGroup() is { } held)
            m_mainQuestItemContents.SetQuestGroup(held);
        else
            m_mainQuestItemContents.SetQuestGroupData(row.GetQuestGroupData(), row.GetQuestState());
    }

    private void UpdateMainQuestListRect()
    {
        // With chapter 1 of 3 open and contents 200 high, rows 0 and 1 lie at 0 and -55, the
        // contents at -110, row 2 at -310, and the list is 365 high. None is -1, which puts the
        // hidden contents at 0 and adds nothing to the rows.
        var opened = m_openItemIndex == None ? 0 : m_mainQuestItemContents.GetContentsHeight();
        m_mainQuestItemContents.rectTransform.Place = new(0, -(m_openItemIndex + 1) * MAINQUEST_LISTITEM_HEIGHT);
        for (var i = 0; i < m_mainQuestItemUI.Count; i++)
            m_mainQuestItemUI[i].rectTransform.Place = new(0, -(i * MAINQUEST_LISTITEM_HEIGHT + (i > m_openItemIndex ? opened : 0)));
        m_mainQuestList.Height = opened + m_questGroupDataList.Count * MAINQUEST_LISTITEM_HEIGHT;
    }
}

/// <summary>A map of the main story, and how far the player is on it.</summary>
public sealed class UI_QuestBoardMainMenuItem : ScrollViewSlot
{
    public Image m_questMapImage;
    public Label m_mapName, m_processInfo;
    public SceneObject m_closeImage, m_lockIcon, m_completedImage, m_completedText, m_selectImage;
    public UI_HotTimeButton m_hotTimeBtn;
    public Color m_normalTextColor = Color.White, m_completedTextColor = Color.White;
    public bool m_ShowHotTime = true;

    private UI_QuestBoard_Main? m_questBoardMain;

    public SceneData? CurSceneData { get; private set; }

    private int MapID => CurSceneData?.SceneID ?? 0;

    public void Init(UI_QuestBoard_Main? board) => m_questBoardMain = board;

    public override void UpdateView(object? data, bool isSelected)
    {
        // The board is looked up anew with each view. Without one the item still shows its map,
        // but has no selection mark and ignores clicks.
        Init(Owner.GetAbove<UI_QuestBoard_Main>());
        SetSceneData((SceneData)data!);
    }

    public void SetSceneData(SceneData map)
    {
        CurSceneData = map;
        GameResourceManager.instance.GetSpriteFromPoolAsync(map.IconQuestMap, m_questMapImage);
        m_mapName.Text = map.SceneName;
        UpdateUI();
    }

    public void UpdateUI()
    {
        var (table, current) = (QuestGroupDataTable.instance, QuestManager.instance.GetCurMainQuestGroupIndex());
        // A step of -1, or no current quest at all, shows the map as completed. Step 0 shows it
        // locked, with (0/8) for 8 chapters; step 3 gives (3/8) without the lock.
        var step = table.GetMainQuestStepIndex(MapID, current);
        var isBehind = current == 0 || step == -1;
        m_closeImage.Active = m_lockIcon.Active = !isBehind && step == 0;
        m_completedImage.Active = m_completedText.Active = isBehind;
        (m_processInfo.Text, m_processInfo.Color) = isBehind
            ? (TextEnum.NotProcess_100407.Text(), m_completedTextColor)
            : ($"({step}/{table.GetMainQuestGroupList(MapID).Count})", m_normalTextColor);
        m_selectImage.Active = m_questBoardMain.Exists() && m_questBoardMain.SelectedMapIndex == MapID;
    }

    public void OnClickMap()
    {
        if (m_questBoardMain.Exists())
            m_questBoardMain.OnClickMap(MapID);
    }

    public void OnClickHotTimeButton() => UI_HotTimeInfo_Popup.Show(MapID);

    /// <summary>
    /// Passing 0 keeps the button hidden where hot times are not wanted.
    /// </summary>
    protected override void EachFrame() => m_hotTimeBtn.Follow(m_ShowHotTime ? MapID : 0);
}
