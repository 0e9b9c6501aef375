/*
 * Shows one reward as a sentence and an icon. UpdateView builds the reward for the selected
 * character, lets Say choose the sentence by type and amount, and draws the icon. After that
 * EachFrame watches the fingers and leaves through the frame, while the back key closes at once.
 */
using Engine;

/// <summary>Tells of one reward that the player has got. The next tap or the back key closes it.</summary>
public class UI_RatingReward : UIPopupTweenSeq, INotice
{
    public Label m_message;
    public UI_RewardIcon m_rewardIcon;

    public override bool Instant => true;

    /// <param name="displayName">In place of the reward's own name.</param>
    public void UpdateView(RewardInformation rewardInfo, string displayName)
    {
        // If no reward can be made from the data, message and icon stay as they were.
        if (RewardItem.CreateRewardItem(rewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value) is not { } reward)
            return;
        m_message.Text = Say(rewardInfo.Type, string.IsNullOrEmpty(displayName) ? reward.Name : displayName, rewardInfo.Amount);
        m_rewardIcon.UpdateView(reward, true);
    }

    public override bool OnDownBackButton()
    {
        CloseImmediate();
        return true;
    }

    protected override void EachFrame()
    {
        foreach (var finger in Input.Fingers)
        {
            // Closed is read anew for each finger, so once the popup is closed the other fingers
            // of the same frame do nothing.
            if (!finger.IsDown && !Closed)
                uiFrame.LeaveByTap();
        }
    }

    private static string Say(E_REWARD_TYPE type, string name, int amount)
    {
        var texts = TextDataTable.instance;
        // The amount guard covers all four types of its arm: ITEM with 3 gives text 10000063, ITEM
        // with 0 falls to the last arm, which also runs the noun substitution. PACKAGE has no such
        // guard.
        return type switch
        {
            E_REWARD_TYPE.COIN => texts.GetTextFormat(TextEnum.UI_RatingReward_10000060, amount),
            E_REWARD_TYPE.CHAR_CASH => texts.GetTextFormat(TextEnum.UI_RatingReward_10000061, amount),
            E_REWARD_TYPE.HONOR => texts.GetTextFormat(TextEnum.UI_RatingReward_10000067, amount),
            E_REWARD_TYPE.PACKAGE => texts.GetTextFormat(TextEnum.UI_RatingReward_10000063, name, amount),
            E_REWARD_TYPE.ITEM or E_REWARD_TYPE.OPAL or E_REWARD_TYPE.USER_CASH or E_REWARD_TYPE.USER_CASH_BONUS when amount > 0 =>
                texts.GetTextFormat(TextEnum.UI_RatingReward_10000063, name, amount),
            _ => NounSubstitutionUtil.instance.Do(texts.GetTextFormat(TextEnum.UI_RatingReward_10000062, name, amount)).text,
        };
    }
}
