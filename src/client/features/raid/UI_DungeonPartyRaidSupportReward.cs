/*
 * Lists what supporters earn in each raid. The static method opens the popup and gives its list
 * the raids, either those of events or the others; each slot then shows one raid's name and its
 * support reward.
 */
using Engine;

/// <summary>What those get who help others in their raids.</summary>
public sealed class UI_DungeonPartyRaidSupportReward : UIPopup
{
    [Rows(typeof(UI_DungeonPartyRaidSupportRewardItem))] public UI_ScrollViewTemplate m_RaidSupportRewardScroll;

    public static void DungeonPartyRaidSupportRewardUiOpen(bool isEvent) =>
        UIManager.instance.GetOrNew<UI_DungeonPartyRaidSupportReward>().m_RaidSupportRewardScroll.SetData(IndunRuleDataTable.instance.GetRaidSupportDataList(isEvent));
}

public sealed class UI_DungeonPartyRaidSupportRewardItem : ScrollViewSlot
{
    public Label m_RaidNameText;
    public UI_ItemSlotHolder m_RewardItemSlot;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not IndunRulePartyRaidData raid)
            return;

        // A map without scene data gives an empty name.
        m_RaidNameText.Text = SceneDataTable.instance.Get(raid.MapIndex)?.SceneName ?? "";
        m_RewardItemSlot.UpdateView(RewardItem.CreateRewardItem(
            raid.SupportRewardType, raid.SupportRewardRefIndex, raid.SupportRewardAmount, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false));
    }

    /// <summary>
    /// Attached here and not in UpdateView, which would add one more handler each time the slot is
    /// filled.
    /// </summary>
    protected override void WhenStarted() => m_RewardItemSlot.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}
