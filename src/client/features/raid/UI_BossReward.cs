/*
 * Shows the damage, rank and rewards of a boss fight in a popup. Show creates the window and lets
 * the caller fill it through one of the two UpdateView overloads, one for a boss mob kill and one
 * for a field boss. Both first call ShowScore, which sets the common labels and switches the parts
 * that differ between the two kinds, and end in ShowRewards, which fills or hides the reward
 * panel.
 */
using Engine;

/// <summary>The player's part in the fight against a boss, and what he gets for it.</summary>
[PlainTemplate(false)]
public sealed class UI_BossReward : UIPopup, INotice
{
    public Label m_TitleText;
    public Label m_ContributionTypeNameText;
    public Label m_damage;
    public Label m_damagePercent;
    public SceneObject m_RankFrameObject;
    public Label m_rank;
    public Image m_GradeImage;
    public RewardPanel m_rewardPanel;
    public SceneObject m_FieldBossRewardDescriptionObject;
    public SceneObject m_rewardFailDescPanel_RewardCountOver;
    public SceneObject m_rewardFailDescPanel_OtherContentParty;

    private static TextDataTable Texts => TextDataTable.instance;
    /// <summary>
    /// Falls back to 0 when no character is selected, so reward items can still be built.
    /// </summary>
    private static int PlayerClass => CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterTableIndex ?? 0;

    /// <summary>
    /// Runs fill before returning, so the caller gets a window that already has its content.
    /// </summary>
    public static UI_BossReward Show(Action<UI_BossReward> fill)
    {
        var window = UIManager.instance.New<UI_BossReward>();
        fill(window);
        return window;
    }

    public void UpdateView(SC_BossMobKillReward packet)
    {
        ShowScore(TextEnum.UI_PlayerStatusPartyRanking_17001298, TextEnum.UI_PlayerStatusPartyRanking_17001302, packet.damage, packet.rank, isFieldBoss: false);
        // The cast to float prevents integer division, and the cast back drops the fraction: 2 of
        // 3 damage gives 66%. A total of zero gives 0% rather than a division by zero.
        m_damagePercent.Text = $"{(packet.totalDamage > 0 ? (int)((float)packet.damage / packet.totalDamage * 100) : 0)}%";
        m_rewardFailDescPanel_OtherContentParty.Active = packet.eResult == E_RESULT.FAILED_FIELDBOSS_REWARD_OTHER_PARTY;
        m_rewardFailDescPanel_RewardCountOver.Active = packet.eResult == E_RESULT.FAILED_FIELDBOSS_REWARD_COUNT_OVER;
        // Any result but SUCCESSED passes null, which hides the reward panel; the two panels above
        // explain just two of those failures.
        ShowRewards(packet.eResult == E_RESULT.SUCCESSED ? new(packet.invenResult, PlayerClass) : null);
    }

    /// <param name="won">What came out of the reward; empty when nothing was told of it.</param>
    public void UpdateView(SC_FieldBossPlayResult packet, Reward[] won, Reward[] inMail)
    {
        ShowScore(TextEnum.UI_PlayerStatusPartyRanking_17005334, TextEnum.UI_PlayerStatusPartyRanking_17003259, packet.damage, packet.rank, isFieldBoss: true);
        // Must follow ShowScore, which turns the grade image on for every field boss; this hides
        // it again when the grade was not achieved.
        m_GradeImage.Owner.Active = FieldBossOpen.IsAchieved(packet.grade);
        if (m_GradeImage.Owner.Active)
            m_GradeImage.Sprite = GameResourceManager.instance.GetSpriteFromPool($"Icon_PartyRaid_Reward_{packet.grade}");

        // The packet's own reward decides whether there is a prize at all; with amount 0, won is
        // not looked at.
        if (packet.reward.amount == 0)
        {
            ShowRewards(null);
            return;
        }

        var prize = new RewardResultData();
        // With an empty won the packet's reward is shown instead, so the panel gets at least one
        // entry.
        foreach (var reward in won.Length > 0 ? won : [packet.reward])
        {
            var item = reward.amount > 0 ? RewardItem.CreateRewardItem(reward, PlayerClass) : null;
            // Matches by type and refIndex, not by amount, so two rewards of the same item are
            // both marked once one of them is in the mail.
            item?.IsInMail = inMail.Any(mailed => mailed.type == reward.type && mailed.refIndex == reward.refIndex);
            prize.Add(item);
        }
        ShowRewards(prize);
    }

    public void OnClickRewardItem(RewardItem reward) => UI_RewardPopupUtility.ShowPopup(reward, 0, enableLinkToContents: true, null);

    private void ShowScore(TextEnum title, TextEnum contribution, int damage, int rank, bool isFieldBoss)
    {
        (m_TitleText.Text, m_ContributionTypeNameText.Text) = (Texts.GetText(title), Texts.GetText(contribution));
        m_damage.Text = StringUtil.StringThousandsSeperate(damage);
        m_rank.Text = $"{rank}{Texts.GetText(TextEnum.UI_PlayerStatusPartyRanking_100154)}";
        // A field boss rank below 1 hides the frame; for other bosses the frame stays whatever the
        // rank.
        m_RankFrameObject.Active = !isFieldBoss || rank >= 1;
        m_damagePercent.Owner.Active = !isFieldBoss;
        m_GradeImage.Owner.Active = m_FieldBossRewardDescriptionObject.Active = isFieldBoss;
    }

    private void ShowRewards(RewardResultData? rewards)
    {
        m_rewardPanel.Owner.Active = rewards is not null;
        if (rewards is null)
            return;

        m_rewardPanel.SetDataSource(rewards);
        m_rewardPanel.UpdateView();
        // Assigned rather than added, so filling the window again does not stack a second handler.
        m_rewardPanel.onClickSlot = OnClickRewardItem;
    }
}
