/*
 * Shows the outcome, grade and reward of a guild hall raid, and leads on to its ranking.
 * UpdateView fills it from the server's result.
 */
using Engine;
using RatingTypes = IndunRulePartyRaidData.RatingTypes;

/// <summary>The end of a fight against the boss of the guild's hall.</summary>
public sealed class UI_GuildRaidResultReward : RaidResultReward
{
    public Label m_RewardTitle;

    public void UpdateView(SC_GuildHallRaidResult raid, RaidOutcome outcome)
    {
        // The grade becomes its distance from S: S gives 0, a value one lower gives 1. NONE has no
        // rating and must be sorted out before the subtraction.
        ShowOutcome(outcome, raid.grade == FieldBossRewardGrade.NONE ? null : (RatingTypes)(FieldBossRewardGrade.S - raid.grade));

        // Who only looked on gets none.
        var hasReward = raid.reward.amount > 0;
        m_RewardTitle.Text = (hasReward ? TextEnum.GuildHall_Reward : TextEnum.GuildHall_NoReward).Text();
        RewardSlotHolder.Owner.Active = hasReward;
        RewardSlotHolder.UpdateView(hasReward ? RewardItem.CreateRewardItem(raid.reward, CharacterManager.instance.SelectedCharacterIndex.Value) : null);
    }

    public void OnClickShowRank() => ShowRanking<UI_GuildRaidResultRanking>();

    public void OnClickConfirm() => Close();

    /// <summary>
    /// Closing also drops the raid's ranking data, so the ranking has to be opened before this.
    /// </summary>
    public override void Close()
    {
        base.Close();
        GuildHallManager.instance.ClearRaidRankingData();
    }
}

public sealed class UI_GuildRaidResultRanking : RaidResultRanking
{
    public void OnClickConfirm() => OnClickOk();
}
