/*
 * Shows what a quest row pays and costs, and how a hot time changes it. ShowRewards computes the
 * bonus of the group and writes experience, gold, items and ticket cost; UpdateHotTimeUI then
 * writes the bonus labels, using the extra item count that ShowRewards left behind, so the order
 * matters. Both store the bonus in m_bonus, which the row compares with the current one to notice
 * a change. Ticket colours are handled apart, as the player's tickets change without the quest
 * changing.
 */
using Engine;
using static QuestManager.UIRewardType;

// What the row's quest pays and costs, with the bonuses of a hot time.
public sealed partial class UI_QuestBoard_QuestListItem
{
    private static readonly string m_hotTimeBuffedFontColor = UtilCode.ConvertColorToHex(QuestManager.HotTimeBuffedFontColor);

    public SceneObject m_rewardObject;

    /// <summary>These three: for experience, gold and items.</summary>
    public Label[] m_rewardTextArray = [];
    public SceneObject[] m_rewardBonusImgArray = [];
    public SceneObject[] m_rewardCompleteImgArray = [];

    public SceneObject m_acceptBtnTicketObject;
    public Image m_acceptBtnTicketImage;
    public Label m_acceptBtnTicketText;
    public UI_HotTimeButton m_hotTimeBtn;
    public Label m_hotTimeExpText, m_hotTimeGoldText, m_hotTimeBonusItemText, m_hotTimeQuestTicketSaleText;

    /// <summary>
    /// The bonus the row was last drawn with. It is also used for the reward explanations, so they
    /// agree with the numbers on show.
    /// </summary>
    private QuestBonus m_bonus;
    private int m_hotTimeRewardItemCount;

    /// <summary>
    /// Without a group, as in an achievement row, this is the default value, the same that
    /// UpdateHotTimeUI then stores.
    /// </summary>
    private QuestBonus CurrentBonus => m_questGroupData is { } group ? QuestBonus.Of(group) : default;

    /// <summary>
    /// With a rate above zero the raised amount appears, larger and in the hot time colour;
    /// otherwise the original amount appears plain. Both have thousands separators.
    /// </summary>
    public static string MakeRewardDescriptionString(int originalValue, float bonusRate) =>
        bonusRate > 0 ? Boosted($"{QuestBonus.Raise(originalValue, bonusRate):#,##0}") : StringUtil.StringThousandsSeperate(originalValue);

    private static string Boosted(string text) => $"<size=16><color=\"{m_hotTimeBuffedFontColor}\">{text}</color></size>";

    private static void ShowLine(Label line, bool shown, string text)
    {
        // Switches the parent of the label, so whatever stands beside the text in that parent goes
        // with it.
        line.Owner.Parent.ShowIf(shown);
        line.Text = text;
    }

    private void ShowRewards(QuestGroupData group)
    {
        // A dungeon's result pays.
        m_rewardObject.Active = group.QuestType != QUEST_TYPE.DUNGEON;
        QuestLooks.ShowBonusMark(m_rewardBonusImgArray, group);
        m_bonus = QuestBonus.Of(group);
        m_rewardTextArray[(int)Exp].Text = MakeRewardDescriptionString(group.RewardExp, m_bonus.ExpRate);
        m_rewardTextArray[(int)Gold].Text = MakeRewardDescriptionString(group.RewardCoin, m_bonus.GoldRate);

        // Extras count just while the item bonus applies; otherwise they are default, and the item
        // text stays plain.
        var (items, extras) = (RewardCount.Of(group.RewardInfo), m_bonus.IsItemBonus ? RewardCount.Of(group.HotTimeRewardInfo) : default);
        m_hotTimeRewardItemCount = extras.Sure;
        m_rewardTextArray[(int)Item].Text = extras.Total > 0 ? Boosted($"{items + extras}") : $"{items}";

        var cost = m_bonus.TicketCost(group.TicketCount);
        // Coloured as a bonus when the discount really lowers the cost; a discount that leaves the
        // cost the same stays plain.
        m_acceptBtnTicketText.Text = cost < group.TicketCount ? Boosted($"-{cost}") : $"-{cost}";
    }

    /// <summary>
    /// Runs on a change of the ticket count and at the end of UpdateQuestStateUI. It sets
    /// visibility and colours, and leaves the cost text to ShowRewards.
    /// </summary>
    private void OnQuestTicketCountChanged()
    {
        if (m_questGroupData is not { } group)
            return;

        m_acceptBtnTicketObject.Active = group.TicketCount > 0;
        var isShort = !Quests.HasTicketsFor(group);
        m_acceptBtnTicketImage.Color = isShort ? Quests.m_QuestTicketImageNotUsableColor : Quests.m_QuestTicketImageNormalColor;
        m_acceptBtnTicketText.Color = isShort ? Quests.m_QuestTicketTextNotUsableColor : Quests.m_QuestTicketTextNormalColor;
    }

    /// <summary>
    /// Daily quests follow the hot time of their map; other rows pass 0, which also replaces the
    /// map of a quest shown before.
    /// </summary>
    private void FollowHotTime() => m_hotTimeBtn.Follow(m_questGroupData is { QuestType: QUEST_TYPE.DAILY } ? QuestRefMapIndex : 0);

    private void UpdateHotTimeUI()
    {
        FollowHotTime();
        var bonus = m_bonus = CurrentBonus;
        ShowLine(m_hotTimeExpText, bonus.ExpRate > 0, QuestBonus.RateText(bonus.ExpRate));
        ShowLine(m_hotTimeGoldText, bonus.GoldRate > 0, QuestBonus.RateText(bonus.GoldRate));
        ShowLine(m_hotTimeBonusItemText, bonus.IsHotTime && m_hotTimeRewardItemCount > 0, $"+{m_hotTimeRewardItemCount}");
        // The rate is a fraction, cut to a whole percentage: 0.25 gives -25%.
        ShowLine(m_hotTimeQuestTicketSaleText, m_questGroupData is { QuestType: QUEST_TYPE.REPEATABLE } && bonus.TicketDiscountRate > 0, $"-{(int)(bonus.TicketDiscountRate * 100)}%");
    }
}
