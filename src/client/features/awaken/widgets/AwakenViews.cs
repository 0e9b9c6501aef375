/*
 * Two views that fill their widgets from table rows each time Show is called. AwakenClassView
 * presents one class record, and AwakenGainsView lists the contents and rewards of one awakening
 * row. Neither keeps the row, so a change in the data is seen only after another call.
 */
using Engine;

/// <summary>A class: its figure, emblem, grade, name and description.</summary>
public sealed class AwakenClassView : BComponent
{
    [Optional] public Image? m_Illustration;
    public Image m_Emblem;
    public Label m_Grade, m_Name, m_Description;

    /// <param name="emblem">The awakening emblem when null.</param>
    public void Show(CharacterDataRecord record, string? emblem = null)
    {
        var resources = GameResourceManager.instance;
        if (m_Illustration.Exists())
            m_Illustration.Sprite = resources.GetSpriteFromPool(record.AwakenIamage);
        m_Emblem.Sprite = resources.GetSpriteFromPool(emblem ?? record.AwakenEmlemIcon);
        (m_Grade.Text, m_Name.Text, m_Description.Text) = (UtilCode.GetAwakenGradeText(record.Index), record.Name, record.Description);
        // Reads back the text assigned just above, so it has to come after that assignment.
        m_Grade.ShowIf(m_Grade.Text != "");
    }
}

/// <summary>What an awakening opens, and what it gives.</summary>
public sealed class AwakenGainsView : BComponent
{
    public UI_ScrollViewTemplate m_ContentList, m_RewardList;

    /// <summary>A click on an entry explains it.</summary>
    public bool m_UseClickSlot;

    public void Show(CharacterAwakenData row)
    {
        // An index without a table entry is skipped: three indices with one unknown give two
        // slots. The click flag is copied into each slot here, so set m_UseClickSlot before
        // calling Show.
        m_ContentList.SetData(
            from index in row.ShowContentPopupIndex
            let content = ShowContentPopupDataTable.instance.GetItemFromPool(index)
            where content is not null
            select new ShowContentPopupSlotData { m_ContentIndex = index, m_CharacterIndex = row.CharacterIndex, m_Data = content, m_UseClickSlot = m_UseClickSlot });
        ShowRewards(row);
    }

    /// <summary>
    /// Can be called by itself to refresh the rewards without rebuilding the content list.
    /// </summary>
    public void ShowRewards(CharacterAwakenData row)
    {
        var (rewards, isReceived) = (row.GetRewardItems(), row.IsReached);
        // Null hides the whole list and leaves its old data alone. A collection that is merely
        // empty keeps the list active, with no slots.
        m_RewardList.SetActiveObject(rewards is not null);
        if (rewards is not null)
            m_RewardList.SetData(rewards.Select(item => new AwakenRewardSlotData(item, isReceived, m_UseClickSlot)));
    }
}
