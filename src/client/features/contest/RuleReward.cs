/// <summary>What a contest's rule gives, for its last screen. The server grants it by itself.</summary>
public static class RuleReward
{
    /// <summary>
    /// Caps the rows of a package only: of eight rows the first five are shown, in the order in
    /// which the table gives them.
    /// </summary>
    private const int Most = 5;

    public static void ShowRuleReward(this RewardPanel panel, E_REWARD_TYPE type, int refIndex, int amount)
    {
        var (shown, characterClass) = (new RewardResultData(), CharacterManager.instance.SelectedCharacterIndex.Value);
        // For a package refIndex names the package and amount is not read, as each row brings its
        // own. For any other type an amount of 0 or less leaves the list empty, and the panel is
        // still updated with it.
        if (type == E_REWARD_TYPE.PACKAGE)
        {
            foreach (var row in RewardDataTable.instance.GetRewardPackageDatas(refIndex, characterClass).Take(Most))
                shown.Add(RewardItem.CreateRewardItem(row.RewardType, row.RewardRefIndex, row.RewardAmount, characterClass, isUnique: false));
        }
        else if (amount > 0)
        {
            shown.Add(RewardItem.CreateRewardItem(type, refIndex, amount, characterClass, isUnique: false));
        }
        panel.SetDataSource(shown);
        panel.UpdateView();
        panel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(shown);
    }
}
