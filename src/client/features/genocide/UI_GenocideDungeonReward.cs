/*
 * Shows the result of a genocide dungeon run. SetResultStats and SetRewards each look up the
 * selected character's own stat in IndunManager and change nothing if it is missing, so the stats
 * have to be stored there before either is called. The first fills in the player's line and has
 * UI_Genocide_RewardRank list both teams; the second fills the reward panel. The team lists borrow
 * the rows of the conflict result by carrying genocide points in ConflictStat fields, which
 * UI_Genocide_RewardRank_Item writes out under their genocide meaning. Confirming and the back
 * button both leave the dungeon.
 */
using Engine;

/// <summary>The player's place and score, what they have earned, and both teams. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonReward : UIPopupTweenSeq, IHasDeadline, INotice
{
    private const int TopRanks = 3;

    public Label m_TotalPlayTimeText;
    public SceneObject m_MyTop3RankImage;
    public Label m_MyRankText;
    public Image m_MyJobIconImage;
    public Label m_MyTitleText;
    public Label m_MyLevelText;
    public Label m_MyNameText;

    /// <summary>The final score.</summary>
    public UI_Conflict_RewardMyStat m_MyStat;
    public Label m_RewardText;
    public RewardPanel m_RewardPanel;
    public UI_Genocide_RewardRank m_Ranks;

    private static IndunManager Dungeons => IndunManager.instance;

    private static CharacterObjectData? Character => DungeonAccess.Character;

    public void SetResultStats(uint playSeconds)
    {
        if (Character is not { } character || !Dungeons.GenocideDungeonGetStat(character.CharacterNumber, out var own))
            return;
        // 125 seconds become "02:05". There are no hours, so 3725 seconds become "62:05".
        m_TotalPlayTimeText.Text = $"{playSeconds / 60:00}:{playSeconds % 60:00}";
        // The lower bound keeps a place of 0 from counting as one of the top three.
        m_MyTop3RankImage.Active = own.orderNo is >= 1 and <= TopRanks;
        m_MyRankText.Text = UI_ConflictHelper.GetRankText(own.orderNo);
        m_MyJobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
        var title = CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true);
        // Hides the whole title object when the character has none, so no empty frame or gap
        // remains.
        m_MyTitleText.Owner.Active = title != "";
        (m_MyTitleText.Text, m_MyLevelText.Text, m_MyNameText.Text) = (title, $"Lv{character.Level}", character.CharacterNick);
        m_MyStat.UpdateView(own.finalPoints, null);
        // Comes after the check above, so the teams are listed only when the own stat was found.
        m_Ranks.UpdateView();
    }

    public void SetRewards(RewardToInvenResult rewards)
    {
        if (Character is not { } character || !Dungeons.GenocideDungeonGetStat(character.CharacterNumber, out var own))
            return;
        RewardResultData result = new(rewards, character.CharacterTableIndex);
        // Players who came as support get a text of their own; the others are told the order of
        // the tier they reached.
        m_RewardText.Text = own.isSupportPlay ? TextEnum.UI_GENO_SUPPORT_REWARD.Text() : TextEnum.UI_GENO_REWARD_DESC.Text(own.rewardOrder);
        // The source has to be set before UpdateView, which draws from it.
        m_RewardPanel.SetDataSource(result);
        m_RewardPanel.UpdateView();
        // The same result goes to the notification queue, so the panel and the notice are built
        // from the same rewards.
        GameApp.instance.UniqueNotificationManager.TryEnqueue(result);
    }

    /// <summary>
    /// Leaving waits until CancelMatchingFirst runs the action. The popup closes before the move to
    /// the previous field, and the quest target and auto repeat are dropped afterwards.
    /// </summary>
    public void OnClickConfirm() => SceneManager.CancelMatchingFirst(() =>
    {
        Close();
        SceneManager.instance.GoToPrevField();
        QuestManager.instance.ForgetUserTargetQuest();
        QuestManager.instance.CancelAutoRepeat();
    });

    /// <summary>
    /// Does the same as confirming, because merely closing the popup would leave the player in the
    /// finished dungeon.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClickConfirm();
        return true;
    }

    protected override void WhenStarted()
    {
        m_RewardPanel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
        OpenAfterTutorial();
    }
}

/// <summary>The players of both teams, the own one above.</summary>
public sealed class UI_Genocide_RewardRank : BComponent
{
    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;

    public void UpdateView()
    {
        // Reads the stats at the moment of the call. Each team comes with its own total, which
        // Rows copies into every row of that team.
        var dungeons = IndunManager.instance;
        m_TopScrollView.SetData(Rows(dungeons.GetGenocideTeamPlayerState(), dungeons.GetGenocidePlayerTotalPoint()));
        m_BottomScrollView.SetData(Rows(dungeons.GetGenocideTeamEnemyState(), dungeons.GetGenocideEnemyTotalPoint()));
    }

    /// <summary>The conflict's rows have other columns: the team's share stands for the damage, points for defeated players for the healing.</summary>
    private static ConflictStat[] Rows(GenocideDungeonPlayerStat[] team, int share) => System.Array.ConvertAll(team, player => new ConflictStat
    {
        realm = player.realm,
        characterIndex = player.charIndex,
        charNo = player.charNo,
        userNick = player.charNick,
        sumOfDamage = share,
        sumOfHeal = player.killBonusPoints,
        contributePoint = player.normalPoints,
    });
}

/// <summary>
/// Depends on the mapping in Rows: contributePoint holds the normal points, sumOfHeal the points
/// for defeated players and sumOfDamage the team's share. A change to one side has to be made on
/// the other.
/// </summary>
public sealed class UI_Genocide_RewardRank_Item : UI_Conflict_RewardRank_Item
{
    public Label m_RealmBonusPoint;
    public Label m_ServerName;

    public override void UpdateView(bool isMe, ConflictStat conflictStat)
    {
        // Passes false whatever isMe says, so the base treats the player's own row like the
        // others. It runs first because the lines below replace the kill and assist texts.
        base.UpdateView(false, conflictStat);
        m_ServerName.Text = DomainManager.instance.GetServerNameByCharacterNumber(conflictStat.charNo);
        m_KillCountText.Text = $"{conflictStat.contributePoint:n0}";
        // Marked as an addition to the normal points: 1500 is shown as "+1,500" where commas group
        // the digits.
        m_AssistCountText.Write($"+{conflictStat.sumOfHeal:n0}");
        m_RealmBonusPoint.Text = TextEnum.UI_GENO_19.Text(conflictStat.sumOfDamage);
    }
}
