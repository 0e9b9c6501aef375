/*
 * Closes a run with its outcome, the player's reward and a table of the members. UpdateView turns
 * the percentage reached into a rating through the floor's rule data, takes points and reward from
 * that rating, and hands the members to the scroll view, whose slots fill themselves. Leaving by
 * the button or the back key takes the same path to the last field.
 */
using Engine;

/// <summary>The end of a run in the guild's dungeon: what it has brought, and who did how much. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildDungeonResultRanking : UIPopup, IHasDeadline, INotice
{
    public SceneObject[] ResultObjects = [];
    public Label m_TextPlayTime;
    public Label m_GuildDungeonAchievementText;
    public Label m_ScoreText;
    public UI_ItemSlotHolder m_ItemHolder;
    public UI_ScrollViewTemplate m_ScrollView;

    public void UpdateView(List<PartyRaidMemberInformation> members, PartyRaidController.ResultInformation result, GuildDungeonRuleData? floor)
    {
        // CLEARED gives index 0, so ResultObjects must follow the enum's order from CLEARED
        // onwards.
        ResultObjects.ShowOnly((int)result.RaidResult - (int)PartyRaidResult.CLEARED);
        // result.Rating is a percentage, not a RatingTypes value. Without a floor, or below C, the
        // rating is null: the label shows 0 points and the reward slot is hidden. A rating thus
        // implies a floor, on which the floor! below relies.
        var rating = floor?.GetRating(result.Rating);
        (m_TextPlayTime.Text, m_GuildDungeonAchievementText.Text) = (result.GetPlayTimeString(), $"{result.Rating}%");
        m_ScoreText.Text = TextEnum.GuildDungeon_Points.Text(rating is { } reached ? floor![reached].Points : 0);
        m_ItemHolder.Owner.Active = rating is not null;
        if (rating is { } earned)
            m_ItemHolder.UpdateView(floor!.CreateRewardItem(earned, CharacterManager.instance.SelectedCharacterIndex.Value));
        m_ScrollView.SetData(members);
    }

    public void OnClickOk() => SceneManager.CancelMatchingFirst(static () => SceneManager.instance.GoToNextScene(SceneManager.instance.Sequence.GetLastField()));

    public override bool OnDownBackButton()
    {
        OnClickOk();
        // Reports the key as handled, since OnClickOk has dealt with it.
        return true;
    }

    protected override void WhenStarted() => m_ItemHolder.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}

public sealed class UI_GuildDungeonResultRankingItem : ScrollViewSlot
{
    public SceneObject m_ImageIsMe;
    public SceneObject m_ImageRankingTop;
    public Label m_ImageRankingNumber;
    public Image m_ImageClassIcon;
    public Label m_TextNickname;
    public Label m_TextContribution;
    public Label m_TextAttackDamage;
    public Label m_TextHeal;
    public Label m_TextBonus;
    public Label m_TextDeath;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Ranking counts from 0, so the member with 0 gets the top mark and reads as 1.
        if (data is not PartyRaidMemberInformation { RaidRankingInfo: var figures } member)
            return;

        (m_ImageIsMe.Active, m_ImageRankingTop.Active, m_ImageRankingNumber.Text) = (member.IsPlayer, figures.Ranking == 0, $"{figures.Ranking + 1}");
        (m_ImageClassIcon.Sprite, m_TextNickname.Text) = (UtilCode.GetIconByCharacterClassEmblem(member.CharacterTableIndex), member.CharacterName);
        (m_TextContribution.Text, m_TextAttackDamage.Text) = ($"{figures.Contribution:n0}", $"{figures.AttackDamageAmount:n0}");
        (m_TextHeal.Text, m_TextBonus.Text, m_TextDeath.Text) = ($"{figures.HealAmount:n0}", $"{figures.Bonus:n0}", $"{figures.DeathCount:n0}");
    }
}
