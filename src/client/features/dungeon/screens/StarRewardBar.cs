/*
 * Shows the progress towards the next star reward and lets the player claim it. UpdateAccrueReward
 * is the way in: it takes the progress, sets the button and the icons, and either fills gauge and
 * reward or shows that everything is claimed. It also stores whether a claim is possible, which
 * the click handler reads later to send the claim through OnClaim or to refuse.
 */
using Engine;

/// <summary>The stars on the way to the next reward, that reward, and the button that claims it.</summary>
public sealed class StarRewardBar : BComponent
{
    private bool m_canClaim;
    /// <summary>Stands in place of the percentage.</summary>
    private string additionalString = "";

    public Button m_rewardReceive;
    public SceneObject m_rewardReceiveDisable;
    public UI_RewardIcon m_rewardIcon;
    public SceneObject m_allClearIcon;
    public UI_Gauge m_starGauge;
    public SceneObject m_gaugeDisableText;

    /// <summary>Sends the claim, with the reward's name.</summary>
    public Action<string>? OnClaim { get; set; }

    public void UpdateAccrueReward(StarProgress stars)
    {
        m_canClaim = stars.CanClaim;
        m_rewardReceive.Owner.Active = m_canClaim;
        m_rewardReceiveDisable.Active = !m_canClaim;
        m_gaugeDisableText.Active = m_allClearIcon.Active = stars.Next is null;
        m_starGauge.ShowFrontImageAndText(stars.Next is not null);
        if (stars.Next is { } next)
        {
            // Both numbers are counted from the stars already spent on rewards: with 25 accrued,
            // 20 received and the next reward at 30, the gauge shows 5 of 10.
            ShowGauge(stars.Accrued - stars.Received, next.StarCount - stars.Received);
            ShowReward(next);
            return;
        }

        // With no reward left the icon is emptied, and its text says that all were claimed.
        m_rewardIcon.UpdateView(null, createImmediate: true);
        m_rewardIcon.ShowRewardInfo(true);
        m_rewardIcon.RewardText!.Text = TextEnum.Dungeon_AllRewardsClaimed.Text();
    }

    public void OnClick_GetReward()
    {
        // The name sent is whatever the icon's label shows, so a change to that text also changes
        // what OnClaim receives.
        if (m_canClaim)
            OnClaim?.Invoke(m_rewardIcon.RewardText!.Text);
        else
            DungeonText.Refuse(TextEnum.Dungeon_TooFewStars);
    }

    private void ShowGauge(int stars, int needed)
    {
        // Fewer stars than were already spent gives a negative count. With 15 accrued, 20 received
        // and the next at 30, stars is -5 and needed is 10: the gauge starts at 0, its maximum
        // grows to 15, and the text for owed stars replaces the percentage.
        additionalString = stars < 0 ? TextEnum.Dungeon_StarsOwed.Text() : "";
        m_starGauge.OnCustomStringFormat = GetGaugeText;
        m_starGauge.Initialize(Math.Max(stars, 0), needed - Math.Min(stars, 0));
    }

    /// <summary>
    /// For 5 of 10 this gives 50%(5/10).
    /// </summary>
    private string GetGaugeText(float current, float maximum) =>
        $"{(additionalString == "" ? $"{MathF.Round(current / maximum * 100)}%" : additionalString + " ")}({current:#,##0}/{maximum:#,##0})";

    private void ShowReward(IndunAccrueRewardData reward)
    {
        // Shows just the first item of the reward; if none is created, the icon stays as it was.
        if (RewardItem.CreateRewardItems(reward.RewardInfo, DungeonAccess.Character?.CharacterTableIndex ?? 0, getDetailList: false) is not [var item, ..])
            return;
        item.HidingSlotName = true;
        m_rewardIcon.SetDisplayName(reward.DisplayName);
        m_rewardIcon.UpdateView(item, createImmediate: true);
        m_rewardIcon.ShowRewardInfo(true);
    }
}
