/// <summary>What the screens of missions and growth assignments share.</summary>
public static class MissionViews
{
    public static E_REALM Realm => (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    /// <summary>The reward as the selected character's class gets it.</summary>
    public static RewardItem? ItemOf(RewardInformation reward) => RewardItem.CreateRewardItem(reward, CharacterManager.instance.SelectedCharacterIndex.Value);

    /// <summary>Hides the slot when the reward is nothing that can be shown.</summary>
    public static void ShowReward(this UI_ItemSlotHolder slot, RewardInformation reward)
    {
        var item = ItemOf(reward);
        slot.ShowIf(item is not null);
        slot.ShowReward(item);
    }

    public static void GoToGoal(MissionDataRecord row) => UtilCode.ExcuteShortcut(row.GoalAction, row.CreateGoalRefs(), row.CreateRefZoneIndices(), row.RefMapIndex);
}
