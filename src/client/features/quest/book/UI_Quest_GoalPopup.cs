/*
 * Lists the steps of a quest group in a scroll view, with a line on how far the character has
 * come. Show creates the popup and SetQuestGroupData works out the current step. The scroll view
 * then calls UpdateItem for its slots, which gives each step its state.
 */
using Engine;

/// <summary>The steps of a quest, and which of them are done.</summary>
public class UI_Quest_GoalPopup : UIPopup
{
    public Label m_processText;
    public Box m_panelRect;
    public UI_ScrollViewTemplate m_processItemScrollView;

    private QuestDataBlock.Handle[] m_questDataList = [];

    /// <summary>-1 before the quest is taken, the number of its steps after it is done.</summary>
    private int m_processIndex;

    public static UI_Quest_GoalPopup Show(QuestGroupData questGroupData)
    {
        var popup = UIManager.instance.New<UI_Quest_GoalPopup>();
        popup.SetQuestGroupData(questGroupData);
        return popup;
    }

    public override void OnAwake() => m_processItemScrollView.SetUpdateRectDelegate(UpdateItem);

    public void SetQuestGroupData(QuestGroupData questGroupData)
    {
        var (quests, index) = (QuestManager.instance, questGroupData.QuestGroupIndex);
        m_questDataList = QuestDataTable.instance.GetQuestGroupQuests(index) ?? [];
        // The index counts from 0 and the text from 1: index 2 of 5 steps reads as 3. A completed
        // group of 5 gets index 5, one not taken gets -1. An accepted group is looked for first,
        // so a quest that is done and taken again shows its present step.
        var steps = m_questDataList.Length;
        (m_processIndex, m_processText.Text) =
            quests.AcceptedQuestGroupDic.GetValueOrDefault(index)?.GetCurQuestProcessIndex() is { } current ? (current, TextEnum.UI_QuestStep_100428.Text(current + 1, steps))
            : quests.IsCompletedQuestGroup(index) ? (steps, TextEnum.UI_QuestStep_100427.Text(steps))
            : (-1, TextEnum.UI_QuestStep_100429.Text(steps));
        // The steps and the index must be set by now, for UpdateItem reads both while the view
        // redraws.
        m_processItemScrollView.Resize(steps);
        m_processItemScrollView.UpdateRect(true);
    }

    public float GetHeight() => m_panelRect.Height;

    public void SetPosition(float y) => m_panelRect.Place = m_panelRect.Place with { Y = y };

    public void OnClickClose() => Close();

    private void UpdateItem(int indexUI, int indexData)
    {
        // Slots outside the data are left as they are. A group without quests has an empty list,
        // so no index passes.
        if (indexData >= 0 && indexData < m_questDataList.Length)
            m_processItemScrollView.GetSlotByIndexUI<UI_QuestBoardMainItem_ProcessItem>(indexUI)!.SetQuest(m_questDataList[indexData], QuestLooks.StateOfStep(indexData, m_processIndex));
    }
}
