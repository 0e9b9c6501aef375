/*
 * Opens a popup with a title, a text and a scrolling list of rewards; the overload for a single
 * reward first expands it into a detailed, sorted list and then takes the same path as a
 * ready-made list.
 */
using Engine;

/// <summary>Lists what the player has received.</summary>
public sealed class UI_BMessageBox_Reward_Popup : UIPopup
{
    public Label m_uiTextTitle;
    public Label m_uiTextContents;
    [Rows(typeof(UI_ItemSlotHolderRewardScrollItem))] public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>Shows all that a reward may come to for the selected character.</summary>
    public static UI_BMessageBox_Reward_Popup Show(RewardItem reward) => Show(
        RewardItem.CreateRewardItems(reward.info, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true),
        TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_BMessageBox_ItemReward_02);

    public static UI_BMessageBox_Reward_Popup Show(List<RewardItem> rewards, TextEnum title, TextEnum description)
    {
        // Without a UI manager nothing is opened and the result is null despite the non-null
        // return type, so callers must test it before use.
        if (!UIManager.instance.Exists())
            return null!;

        var box = UIManager.instance.New<UI_BMessageBox_Reward_Popup>("UI_BMessageBox_Reward");
        box.m_uiTextTitle.Text = TextDataTable.instance.GetText(title);
        box.m_uiTextContents.Text = TextDataTable.instance.GetText(description);
        box.m_ScrollView.SetData(rewards);
        return box;
    }

    public void OnClick() => Close();
}
