using System.Collections;
using Engine;

// The end of a dimension raid: the week's reward or the repeated one in the place of a grade. It closes by itself.
public sealed partial class UI_DungeonPartyRaidResultReward
{
    private static readonly TextEnum[] RewardTitles = [TextEnum.UI_DIMENSIONRAID_TEXT_29, TextEnum.UI_DIMENSIONRAID_TEXT_27, TextEnum.UI_DIMENSIONRAID_TEXT_28];

    private bool m_IsLeaving;

    public SceneObject RatingGroup;

    /// <summary>Which reward it is, or that there is none.</summary>
    public Label DimensionRewardType;

    /// <summary>Takes the place of the way to the field, and counts down to the lobby.</summary>
    public SceneObject DimensionRaidClose;
    public Label TextCloseTime;

    /// <summary>Its template hides it: whoever wants to go on chooses the next stage in the lobby.</summary>
    public Button DimensionRaidContinuePartyPlay;

    public void OnClickDimensionRaidContinuePartyPlay()
    {
        DimensionRaidManager.instance.ContinuePartyPlay(true);
        DimensionRaidContinuePartyPlay.Interactable = false;
    }

    /// <returns>When the time is up, or the player has had enough.</returns>
    public IEnumerator CoShowDimensionRaid(RaidOutcome outcome)
    {
        var raid = DimensionRaidManager.instance;
        ShowOutcome(outcome, grade: null);
        RatingGroup.Active = ButtonOk.Active = false;
        DimensionRewardType.Owner.Active = DimensionRaidClose.Active = true;
        TextTitle.Text = outcome.Title.Text();
        ImageBossGrade.Sprite = DungeonLooks.SpriteOf(raid.Context.RuleData?.StartNotifyIcon);
        DungeonLooks.ShowIcon(ImageAttributeIcon, null);
        (TextCoin.Text, TextExp.Text) = ($"{outcome.Reward?.FixedCoin ?? 0:n0}", $"{outcome.Reward?.FixedExp ?? 0:n0}");
        DimensionRewardType.Text = RewardTitles[(int)raid.DimensionRaidRewardType].Text();
        ShowPrize(raid.Context.RuleData is { } stage ? DimensionRaidRuleDataTable.instance.GetRewardData(stage.Index)?.RewardOf(raid.DimensionRaidRewardType) : null, outcome.Reward);
        TellOfMail(outcome.Reward);

        var (begin, seconds) = (NetworkManager.ServerNow, ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.DIMENSIONRAID_RESULT_UI_AUTOCLOSE_TIME_SEC, 0));
        while (!m_IsLeaving && seconds - (int)(NetworkManager.ServerNow - begin).TotalSeconds is >= 0 and var left)
        {
            // Who has followed a call to the next contest waits for it here.
            var isWaiting = PartyMatchingManager.instance.IsPartyMatching;
            if (isWaiting)
                begin = NetworkManager.ServerNow;
            TextCloseTime.Text = isWaiting ? TextEnum.UI_DimensionRaidMain_12001176.Text() : TextEnum.UI_DIMENSIONRAID_BATTLE_RESULT_AUTOCLOSE.Text(left);
            yield return null;
        }
    }
}
