/*
 * Draws the main story in the quest book: a row for a chapter, a panel with the steps of the open
 * chapter, and a line for one step. Row and panel are both filled in one of two ways: from a
 * running QuestGroup, which knows its current step, or from plain QuestGroupData with a state
 * given by the caller. A click on the row goes to the board passed to Init, so Init has to come
 * before the first click. The panel fixes its height at once and then fills its lines through a
 * coroutine, reusing lines made earlier.
 */
using System.Collections;
using Engine;

/// <summary>The row of one chapter of the main story.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestBoard_MainItem : UIBase
{
    public const float NOT_BEGIN_QUEST_ALPHA = 0.58f;

    public Image m_icon;
    public Label m_questName, m_questProcessInfo;
    public SceneObject m_questLockObject;
    public Label m_questLockInfo;
    public Image m_openBtn;
    public Sprite m_upBtnImage, m_downBtnImage;
    public Color m_groupCompleteColor = Color.White, m_groupProgressColor = Color.White;

    /// <summary>
    /// Null until Init has run; OnClickBtn uses it without a check.
    /// </summary>
    private UI_QuestBoard_Main m_uiQuestBoardMain = null!;
    private QuestGroup? m_questGroup;
    private QuestGroupData m_questGroupData = null!;
    private QuestState m_questState;

    private static QuestGroupDataTable Groups => QuestGroupDataTable.instance;

    public void Init(UI_QuestBoard_Main board) => m_uiQuestBoardMain = board;

    /// <summary>Only the chapter in play has one.</summary>
    public QuestGroup? GetQuestGroup() => m_questGroup;

    public QuestGroupData GetQuestGroupData() => m_questGroupData;

    public QuestState GetQuestState() => m_questState;

    public void SetQuestGroup(QuestGroup questGroup)
    {
        (m_questGroup, m_questGroupData, m_questState) = (questGroup, questGroup.QuestGroupData, QuestState.Process);
        UpdateUI();
    }

    /// <summary>
    /// Clears m_questGroup, so a row reused for a finished or locked chapter can't show the step
    /// number of the quest it held before.
    /// </summary>
    public void SetQuestGroupData(QuestGroupData questGroupData, QuestState state)
    {
        (m_questGroup, m_questGroupData, m_questState) = (null, questGroupData, state);
        UpdateUI();
    }

    public void UpdateUI()
    {
        // A locked chapter has its icon and name faded to 0.58; the other states put them back to
        // 1, which matters when a row is reused.
        var alpha = m_questState == QuestState.NotProcess ? NOT_BEGIN_QUEST_ALPHA : 1;
        (m_icon.Color, m_questName.Color) = (m_icon.Color.WithAlpha(alpha), m_questName.Color.WithAlpha(alpha));
        m_questName.Text = $"{Groups.GetMainQuestStepString(m_questGroupData)} {m_questGroupData.QuestGroupName}";
        UpdateUIState(m_questState);

        // The text follows the state first and m_questGroup second: locked gives the requirement,
        // no running group gives the finished text with the step count, and a running group at
        // index 1 of 5 gives 2 and 5, since the index counts from zero.
        var steps = QuestLooks.StepCount(m_questGroupData);
        if (m_questState == QuestState.NotProcess)
            m_questLockInfo.Text = LockText();
        else if (m_questGroup is null)
            (m_questProcessInfo.Text, m_questProcessInfo.Color) = (TextEnum.NotProcess_100410.Text(steps), m_groupCompleteColor);
        else
            (m_questProcessInfo.Text, m_questProcessInfo.Color) = (TextEnum.MESSAGE_UI_QuestBoard_MainItem_02.Text(m_questGroup.GetCurQuestProcessIndex() + 1, steps), m_groupProgressColor);
    }

    public void UpdateUIState(QuestState state)
    {
        m_questProcessInfo.ShowIf(state != QuestState.NotProcess);
        m_questLockObject.Active = state == QuestState.NotProcess;
    }

    public void SetOpen(bool open) => m_openBtn.Sprite = open ? m_downBtnImage : m_upBtnImage;

    public void OnClickBtn() => m_uiQuestBoardMain.OnClickItem(this);

    /// <summary>
    /// Chapter is null when the scene table has no row for the group's map; Step counts from 1
    /// within the chapter.
    /// </summary>
    private static (int? Chapter, int Step) PlaceOf(QuestGroupData group) =>
        (SceneDataTable.instance.Get(group.RefMapIndex)?.OrderMain, Groups.GetMainQuestStepIndex(group.RefMapIndex, group.QuestGroupIndex));

    /// <summary>Names the step to finish first.</summary>
    private string LockText()
    {
        var (chapter, step) = PlaceOf(m_questGroupData);
        // Within a chapter the step before is enough: chapter 3, step 4 names chapter 3, step 3.
        if (step != 1)
            return TextEnum.NotProcess_100413.Text(chapter, step - 1);

        // The first step depends on an earlier chapter. If the group before it is found and its
        // chapter is known, that place is named, such as chapter 2, step 6; otherwise the text
        // names just the chapter number less one.
        return Groups.GetPastStepQuestGroup(m_questGroupData.QuestGroupIndex) is { } before && PlaceOf(before) is (not null, _) place
            ? TextEnum.NotProcess_100413.Text(place.Chapter, place.Step)
            : TextEnum.NotProcess_100412.Text(chapter - 1);
    }
}

/// <summary>The steps of the chapter that is open.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestBoardMainItem_Contents : UIBase
{
    public const float PROCESS_ITEM_BASE_YPOS_OFFSET = 15;

    public UI_QuestBoardMainItem_ProcessItem m_firstProcessItem;

    private readonly List<UI_QuestBoardMainItem_ProcessItem> m_uiProcessItemList = [];
    /// <summary>
    /// Set by ShowSteps before anything else, because the height and the coroutine both read it.
    /// </summary>
    private QuestDataBlock.Handle[] m_questDataList = [];

    private float LineHeight => m_firstProcessItem.rectTransform.Height;

    public void SetQuestGroup(QuestGroup questGroup) => ShowSteps(questGroup.QuestGroupData, questGroup.GetCurQuestProcessIndex());

    /// <summary>
    /// Without a running group the current index is a bound: int.MaxValue lies past the last step,
    /// -1 lies before the first.
    /// </summary>
    public void SetQuestGroupData(QuestGroupData questGroupData, QuestState state) => ShowSteps(questGroupData, state == QuestState.Complete ? int.MaxValue : -1);

    /// <summary>
    /// Three steps with a line height of 40 give 3 * 40 + 15 = 135; without steps the panel closes
    /// to 0, offset included.
    /// </summary>
    public float GetContentsHeight() => m_questDataList.Length == 0 ? 0 : LineHeight * m_questDataList.Length + PROCESS_ITEM_BASE_YPOS_OFFSET;

    private void ShowSteps(QuestGroupData group, int current)
    {
        m_questDataList = QuestDataTable.instance.GetQuestGroupQuests(group.QuestGroupIndex) ?? [];
        rectTransform.Height = GetContentsHeight();
        // A fill still under way has to stop first, or it would go on writing lines with the old
        // current index over the new ones.
        StopRoutines();
        StartRoutine(CO_UpdateUI(current));
    }

    /// <summary>Makes at most one line a frame.</summary>
    private IEnumerator CO_UpdateUI(int current)
    {
        if (m_uiProcessItemList.Count == 0)
            m_uiProcessItemList.Add(m_firstProcessItem);
        // Hides lines left from a longer chapter; the loop shows again those it needs.
        m_uiProcessItemList.ForEach(static line => line.SetActiveObject(false));
        for (var i = 0; i < m_questDataList.Length; i++)
        {
            var isNew = i == m_uiProcessItemList.Count;
            if (isNew)
                m_uiProcessItemList.Add(m_firstProcessItem.Owner.Copy(Owner).Get<UI_QuestBoardMainItem_ProcessItem>()!);

            var line = m_uiProcessItemList[i];
            line.SetActiveObject(true);
            line.rectTransform.Place = m_firstProcessItem.rectTransform.Place - new System.Numerics.Vector2(0, i * LineHeight);
            line.SetQuest(m_questDataList[i], QuestLooks.StateOfStep(i, current));
            if (isNew)
                yield return null;
        }
    }
}

/// <summary>One step of a quest, struck through when it is done.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestBoardMainItem_ProcessItem : UIBase
{
    public Label m_questText;
    public SceneObject m_questCompleteText;
    public Box m_questCompleteLine;
    public Color m_CompleteColor = Color.Black, m_ProgressColor = Color.Black, m_NotProgressColor = Color.Black;

    public void SetQuest(QuestDataBlock.Handle questData, QuestState state)
    {
        m_questText.Text = $"- {questData.QuestDesc}";
        m_questText.Color = state switch
        {
            QuestState.Complete => m_CompleteColor,
            QuestState.Process => m_ProgressColor,
            _ => m_NotProgressColor,
        };
        m_questCompleteText.Active = m_questCompleteLine.Owner.Active = state == QuestState.Complete;
        // Measured after the text is set, so that the line through it is as wide as the new text.
        m_questCompleteLine.Width = m_questText.ShownSize.X;
    }
}
