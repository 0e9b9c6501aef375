/*
 * Fills the end screen of a raid and leads the player out of it. UpdateView serves the party raid
 * and takes the rule, the boss and the prizes from the controller's DataSource, while
 * CoShowDimensionRaid serves the dimension raid and waits in a loop. Both end with TellOfMail. The
 * two ways out differ as well: OnClickOk either goes to the last field itself or sets m_IsLeaving,
 * which ends that loop and lets its caller leave.
 */
using Engine;

/// <summary>The end of a raid: the player's figures, the best of the party, and what the party's rating has earned. It leads out.</summary>
[PlainTemplate(false)]
public sealed partial class UI_DungeonPartyRaidResultReward : RaidResultReward, IHasDeadline
{
    public Label TextTitle;

    /// <summary>Only an event names itself.</summary>
    public Label DungeonTypeText;
    public Image ImageBossGrade;
    public Image ImageAttributeIcon;
    public Label TextCoin;
    public Label TextExp;
    public SceneObject ButtonOk;

    private static PartyRaidController Raid => FieldManager.instance.PartyRaidController;

    public void UpdateView(RaidOutcome outcome)
    {
        var rule = Raid.DataSource?.RuleData;
        TextTitle.Text = outcome.Title.Text();
        // Written for events only; otherwise the label keeps the text it already has.
        if (rule is { IsEvent: true })
            DungeonTypeText.Text = TextEnum.UI_EVENT_DUNGEON_25.Text();
        ImageBossGrade.Sprite = DungeonLooks.SpriteOf(Raid.DataSource?.PartyRaidData?.BossGrade.ToBossGradeSprite());
        DungeonLooks.ShowIcon(ImageAttributeIcon, rule is null ? null : DungeonLooks.AttributeOf(rule));
        (TextCoin.Text, TextExp.Text) = ($"{outcome.Reward?.FixedCoin ?? 0:n0}", $"{outcome.Reward?.FixedExp ?? 0:n0}");
        ShowRating(outcome);
        TellOfMail(outcome.Reward);
    }

    /// <summary>Who leads through the end of a dimension raid also leads out of it.</summary>
    public void OnClickOk() => SceneManager.CancelMatchingFirst(() =>
    {
        // The loop in CoShowDimensionRaid sees the flag on its next pass and ends; then EndState
        // calls Exit. Changing the scene here too would leave the raid twice.
        if (SceneManager.instance.IsDimensionRaidScene())
            m_IsLeaving = true;
        else
            SceneManager.instance.GoToNextScene(SceneManager.instance.Sequence.GetLastField());
    });

    public override bool OnDownBackButton()
    {
        OnClickOk();
        return true;
    }

    private static void TellOfMail(RewardResultData? reward)
    {
        const float Seconds = 5;
        // Mailed rewards go to the chat as well as to the short message. A null reward or an empty
        // text shows nothing.
        if (reward?.RewardToMailMessage is { Length: > 0 } mailed)
        {
            UI_SystemMessage.Show(mailed, playTime: Seconds);
            ChatManager.instance.Recv_SC_ChatMessage_System(mailed);
        }
        foreach (var line in reward?.RewardEventItemMessageList ?? [])
            UI_SystemMessage.Show(line, playTime: Seconds);
    }

    /// <summary>A supporter gets the same whatever the grade is.</summary>
    private void ShowRating(RaidOutcome outcome)
    {
        var (grade, isSupporter) = (IndunRulePartyRaidData.GetRatingType(outcome.Rating), outcome.Own is { IsSupport: true });
        // A supporter is shown without a grade, although one has been worked out from the rating.
        ShowOutcome(outcome, isSupporter ? null : grade);
        // Without raid data the outcome stays on the screen, but no prize is shown.
        if (Raid.DataSource?.PartyRaidData is not { } raid)
            return;

        var (type, index, amount) = isSupporter
            ? (raid.SupportRewardType, raid.SupportRewardRefIndex, raid.SupportRewardAmount)
            : (raid.GetRewardType(grade), raid.GetRewardRefIndex(grade), raid.GetRewardAmount(grade));
        ShowPrize(new(type, index, amount), outcome.Reward);
    }
}
