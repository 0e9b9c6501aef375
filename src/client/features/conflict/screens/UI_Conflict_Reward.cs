/*
 * Sums up a conflict for the player: how it ended, the scores, his own figures, and the rewards or
 * the reason why there are none. The data comes in through separate calls: UpdateView takes the
 * outcome, SetScores the realms' scores, SetResultStats the player's figures and SetRewards the
 * server's answer. The ranking is a component of its own with its own UpdateView, which puts the
 * player's realm on top.
 */
using Engine;

/// <summary>What the player has done in a conflict, and what he gets for it.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Reward : UIPopupTweenSeq, INotice
{
    private const int TopRanks = 3;

    public Image m_MyRealmMarkImage;
    public Sprite? m_TarskMarkSprite;
    public Sprite? m_HollinMarkSprite;
    public Label m_MyRealmNameText;

    /// <summary>One for each way that a conflict can end.</summary>
    public UI_Conflict_Reward_Item[] m_ResultItems = [];
    public Label m_TotalPlayTimeText;

    /// <summary>Of Tarsk and of Hollin.</summary>
    public Label[] m_RealmScores = [];
    public RealmColorImage m_MyRealmColorImage = new();
    public RealmColorImage m_MyRealmLineColorImage = new();
    public SceneObject m_MyTop3RankImage;
    public Label m_MyRankText;
    public Image m_MyJobIconImage;
    public Label m_MyTitleText;
    public Label m_MyLevelText;
    public Label m_MyNameText;

    /// <summary>Kills, assists, damage, healing and the time.</summary>
    public UI_Conflict_RewardMyStat[] m_MyStats = [];

    /// <summary>The medals of the first three places.</summary>
    public Sprite[] m_RankImages = [];
    public RewardPanel m_RewardPanel;
    public Label m_NoRewardText;
    public UI_Conflict_RewardRank m_Ranking;

    private static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    private static E_REALM Realm => SceneDataTable.SelectedRealm;

    public void UpdateView(ConflictData? conflictData, E_REALM winningRealm, bool isDraw, int totalPlayTime)
    {
        // Without one of the two realms there is no side to report for, so the window closes
        // before anything is filled.
        if (Realm is not (E_REALM.TARSK or E_REALM.HOLLIN))
        {
            Close();
            return;
        }

        var isTarsk = Realm == E_REALM.TARSK;
        m_MyRealmMarkImage.Sprite = isTarsk ? m_TarskMarkSprite : m_HollinMarkSprite;
        m_MyRealmNameText.Text = (isTarsk ? TextEnum.UI_Conflict_Result_15000082 : TextEnum.UI_Conflict_Result_15000083).Text();

        var result = UI_ConflictHelper.GetResultType(winningRealm, isDraw);
        // The items must stand in the order of ConflictResultTypes, since the result's number
        // decides which one is shown. A number beyond the array leaves them all hidden.
        for (var i = 0; i < m_ResultItems.Length; i++)
        {
            m_ResultItems[i].Owner.Active = i == (int)result;
            m_ResultItems[i].m_ConflictResultText.Text = UI_ConflictHelper.GetResultText(conflictData, result);
        }
        // Minutes do not roll over into hours: 3725 seconds show as 62:05.
        m_TotalPlayTimeText.Text = ShortTexts.Format("{0:00}:{1:00}", totalPlayTime / 60, totalPlayTime % 60);
        m_RewardPanel.UpdateView();
    }

    public void SetScores(string[] scores)
    {
        // Zip pairs by position and stops at the shorter side, so scores must come with Tarsk
        // first, and a label without a score keeps its text.
        foreach (var (label, score) in m_RealmScores.Zip(scores))
            label.Text = score;
    }

    public void SetResultStats(ConflictResult stats)
    {
        m_MyRealmColorImage.SetRealm(Realm, useImageAlpha: false);
        m_MyRealmLineColorImage.SetRealm(Realm, useImageAlpha: false);
        // Who has killed nobody gets no place, whatever the stats say: 0 kills with place 2
        // becomes 0, which shows a dash and no mark for the top three.
        var rank = stats.killCount < 1 ? 0 : stats.orderNoBasedOnKill;
        m_MyTop3RankImage.Active = rank is >= 1 and <= TopRanks;
        m_MyRankText.Text = UI_ConflictHelper.GetRankText(rank);
        // Without character data only these labels are left alone; the figures below are still
        // filled.
        if (Character is { } character)
        {
            m_MyJobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
            var title = CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true);
            m_MyTitleText.Owner.Active = title != "";
            m_MyTitleText.Text = title;
            m_MyLevelText.Text = $"Lv{character.Level}";
            m_MyNameText.Text = character.CharacterNick;
        }

        // The positions are fixed, so m_MyStats needs at least five entries in just this order.
        // The time is not ranked and therefore gets no medal.
        m_MyStats[0].UpdateView(stats.killCount, MedalOf(stats.orderNoBasedOnKill));
        m_MyStats[1].UpdateView(stats.assistCount, MedalOf(stats.orderNoBasedOnAssist));
        m_MyStats[2].UpdateView(stats.sumOfDamage, MedalOf(stats.orderNoBasedOnDamage));
        m_MyStats[3].UpdateView(stats.sumOfHeal, MedalOf(stats.orderNoBasedOnHeal));
        m_MyStats[4].UpdateView(stats.playSeconds, null);
    }

    /// <param name="packet">Null for who took no real part.</param>
    public void SetRewards(SC_ConflictFieldResult? packet, ConflictData? conflictData)
    {
        // The first case that fits wins. Without a packet the reason depends on whether the
        // character has outgrown the conflict; then come the two refusals in the packet, and last
        // a conflict that had neither a winner nor a draw. A defeat or a draw falls through to
        // NONE and is paid like a victory.
        var refusal = packet switch
        {
            null => conflictData is not null && ConflictInformation.HasOutgrown(conflictData) ? TextEnum.UI_Conflict_Result_7000301 : TextEnum.UI_Conflict_Result_7000300,
            { rewardResult: E_RESULT.FAILED_QUEST_LIMIT } => TextEnum.UI_Conflict_Result_7000301,
            { rewardResult: E_RESULT.FAILED_ALREADY_EXIST } => TextEnum.UI_Conflict_AlreadyPaid,
            { winningRealm: not (E_REALM.TARSK or E_REALM.HOLLIN), drawInGame: false } => TextEnum.UI_Conflict_Result_7000302,
            _ => TextEnum.NONE,
        };
        // Either the panel or the reason is shown, never both.
        m_RewardPanel.Owner.Active = refusal == TextEnum.NONE;
        m_NoRewardText.Owner.Active = refusal != TextEnum.NONE;
        if (refusal != TextEnum.NONE)
        {
            m_NoRewardText.Text = refusal.Text();
            return;
        }

        // packet cannot be null here, since null leads to a refusal and has returned above.
        var rewards = new RewardResultData(packet!.rewards, CharacterManager.instance.SelectedCharacterIndex.Value);
        m_RewardPanel.SetDataSource(rewards);
        m_RewardPanel.UpdateView();
        // Reached only when there is no refusal, so a player who gets nothing sets off no
        // notification.
        GameApp.instance.UniqueNotificationManager.TryEnqueue(rewards);
    }

    public void OnClickConfirm() => Close();

    public override bool OnDownBackButton()
    {
        // Going back does the same as the confirm button.
        OnClickConfirm();
        return true;
    }

    protected override void WhenStarted()
    {
        m_RewardPanel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
        OpenAfterTutorial();
    }

    /// <summary>
    /// Places count from 1 and the array from 0, so place 1 takes element 0. With three medals,
    /// place 0 and place 4 both give null, and UI_Conflict_RewardMyStat then hides the image.
    /// </summary>
    private Sprite? MedalOf(int rank) => rank >= 1 && rank <= m_RankImages.Length ? m_RankImages[rank - 1] : null;
}

public sealed class UI_Conflict_Reward_Item : BComponent
{
    public Label m_ConflictResultText;
}

public sealed class UI_Conflict_RewardMyStat : BComponent
{
    [Optional] public Image? m_MedalImage;
    public Label m_StatText;

    public void UpdateView(long value, Sprite? medal)
    {
        // The n0 format groups the digits and drops decimals, which keeps large sums of damage
        // readable.
        m_StatText.Text = ShortTexts.Of($"{value:n0}");
        m_MedalImage.ShowIf(medal is not null);
        // The image is optional, so it is tested before the sprite is set; without a medal it
        // keeps its old sprite but is hidden.
        if (m_MedalImage.Exists() && medal is not null)
            m_MedalImage.Sprite = medal;
    }
}

/// <summary>The places of all fighters: the player's realm above, the other one below.</summary>
public sealed class UI_Conflict_RewardRank : BComponent
{
    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;

    public void UpdateView(ConflictStat[] tarsk, ConflictStat[] hollin)
    {
        // Only Hollin is asked for, so any other realm sees Tarsk on top.
        var isHollin = SceneDataTable.SelectedRealm == E_REALM.HOLLIN;
        m_TopScrollView.SetData(isHollin ? hollin : tarsk);
        m_BottomScrollView.SetData(isHollin ? tarsk : hollin);
    }
}

public class UI_Conflict_RewardRank_Item : RealmFighterRow
{
    public Label m_KillCountText;
    [Optional] public Label? m_AssistCountText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // The scroll view hands over untyped data. A ConflictStat goes on to the virtual overload,
        // which is the one to override for more columns; anything else leaves the row as it is.
        if (data is ConflictStat stat)
            UpdateView(CharacterManager.instance.IsPlayerNumber(stat.charNo), stat);
    }

    public virtual void UpdateView(bool isMe, ConflictStat conflictStat)
    {
        ShowFighter(conflictStat.orderNoTotal, conflictStat.characterIndex, conflictStat.userNick);
        ShowRealm(conflictStat.realm, isMe);
        // Set after ShowFighter, which is given the same place, so that this text stands in the
        // end and place 0 reads as a dash.
        m_RankText.Text = UI_ConflictHelper.GetRankText(conflictStat.orderNoTotal);
        m_KillCountText.Text = ShortTexts.Of($"{conflictStat.killCount}");
    }
}
