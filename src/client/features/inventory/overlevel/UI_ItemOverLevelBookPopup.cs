/*
 * Shows one book entry: the item, the progress of its current step and a row for each step with
 * its reward. A click on a finished step sends the claim and changes nothing here; the view is
 * filled again when AchieveManager reports an update. UpdateView must be called with an entry
 * first, as updates are ignored until then.
 */
using Engine;

/// <summary>The steps of one entry of the over-level book. Their rewards are claimed in order.</summary>
public sealed class UI_ItemOverLevelBookPopup : UIPopup
{
    private IAchieveData? m_DataSource;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TextName, m_TextDescription, m_TextProgress;
    public Image m_ImageProgress;
    public UI_ScrollViewTemplate m_ScrollView;

    public void UpdateView(IAchieveData entry)
    {
        var current = (m_DataSource = entry).Data;
        // Prefers the worn copy over a higher level, the reverse of the book's rows, so the two
        // can show different copies.
        var copy = UI_ItemOverLevelBook.CopiesOf(entry).OrderByDescending(static item => (UI_ItemOverLevelBook.IsWorn(item), item.level)).FirstOrDefault();
        m_ItemSlotHolder.UpdateView(copy ?? InvenItemClient.Create(current.ItemData));
        (m_TextName.Text, m_TextDescription.Text) = (current.ItemData.ItemName, GetDescriptionText(current));
        (m_ImageProgress.Amount, m_TextProgress.Text) = (current.Progress, $"{current.CurrentCount}/{current.GoalCount}");

        // An entry without a group is a single achievement and becomes a list of one step.
        var steps = current.group?.list ?? [current];
        // Null when nothing can be claimed, and then no row is marked. With step 1 claimed and
        // steps 2 and 3 finished, only step 2 is marked.
        var firstDone = steps.Find(static step => step.IsReadyComplete);
        m_ScrollView.SetData(steps.Select(step => new UI_ItemOverLevelBookPopupItem.Row(step, step == firstDone)));
        // Scrolls to the current step, so a long chain does not open at its start.
        m_ScrollView.Ensure(steps.IndexOf(current), false);
    }

    protected override void WhenStarted()
    {
        m_ScrollView.SetOnClickSlot(static (_, row) => item_Click(((UI_ItemOverLevelBookPopupItem.Row)row!).Step));
        WhileAlive.Listen(AchieveManager.instance, achieveManager_Updated);
    }

    private static string GetDescriptionText(AchieveData step) => step.State switch
    {
        AchieveState.Done => TextEnum.UI_ITEMOVERLEVELBOOKPOPUP_LEVEL_UP_FORMAT_1.Text(step.GoalCount),
        AchieveState.Progressing => TextEnum.UI_ITEMOVERLEVELBOOKPOPUP_LEVEL_UP_FORMAT_2.Text(step.GoalCount),
        AchieveState.Completed => TextEnum.UI_ITEMOVERLEVELBOOKPOPUP_RECEVED.Text(),
        _ => "",
    };

    private static void item_Click(AchieveData step)
    {
        if (step.IsReadyComplete)
            PacketFlow_Achieve.Send_CS_AchieveComplete(step.record.Index);
    }

    /// <summary>The entry may have been built anew, with the level or after a lost connection.</summary>
    private void achieveManager_Updated(AchieveData? data)
    {
        // Finds the step again by its index and prefers its group, so the rows cover the whole
        // chain. If the index is no longer found, the popup keeps what it shows.
        if (m_DataSource is not null && AchieveManager.instance.GetAchieveData(m_DataSource.Data.record.Index) is { } step)
            UpdateView((IAchieveData?)step.group ?? step);
    }
}

/// <summary>One step and its reward.</summary>
public sealed class UI_ItemOverLevelBookPopupItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TextName, m_TextDescription;
    public Button m_ButtonActive;
    public SceneObject m_ButtonNormal, m_ButtonCompleted;

    public sealed record Row(AchieveData Step, bool IsFirstDone);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not Row(var step, var isFirstDone))
            return;

        // The reward is built for the selected character. It may be null, and the name is then
        // left blank.
        var reward = RewardItem.CreateRewardItem(step.record.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value);
        m_ItemSlotHolder.UpdateView(reward);
        (m_TextName.Text, m_TextDescription.Text) = (reward is null ? "" : $"{reward.item_name} x{reward.stack_count}", step.record.Description);
        // A finished step that must wait for an earlier one is neither first nor completed, so it
        // shows m_ButtonNormal, as an unfinished step does.
        var isCompleted = step.State == AchieveState.Completed;
        (m_ButtonActive.Owner.Active, m_ButtonNormal.Active, m_ButtonCompleted.Active) = (isFirstDone, !isFirstDone && !isCompleted, isCompleted);
    }
}
