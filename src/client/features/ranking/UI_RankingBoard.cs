/*
 * Board for the rankings of one server, with its list of scores, the player's standing and the
 * reward buttons. UpdateView sends two requests, one for the list and one for the standing;
 * drawing happens apart from that, when the stored board or detail data changes. The list is drawn
 * through the scroll view's callback from m_scrollContentData. Buttons depend on both the reward
 * table and the detail data, while the claim-all pair follows the reward indicator.
 */
using System.Globalization;
using Engine;

/// <summary>The best of a ranking, the player's own standing, and its rewards.</summary>
public class UI_RankingBoard : UI_RankingBoard_Base
{
    private const string Better = "#14be82";
    private const string Worse = "#FF0000";

    public Label m_txtLowRank;
    public Label m_txtLowRankPoint;
    public Label m_txtHighRank;
    public Label m_txtHighRankPoint;
    public Label m_txtMyRank;
    public Label m_txtMyRankPoint;
    public Label m_txtMyRankRatio;
    public Label m_txtMyRankDiff;

    /// <summary>Around the own standing; the other realm's board has none.</summary>
    [Optional] public SceneObject? m_standing;
    public Button m_btnRewardReceivingOn;
    public Button m_btnRewardReceivingOff;
    public SceneObject m_Button_Reward;
    [Optional] public SceneObject? m_Button_RewardAll;
    public SceneObject m_Button_RewardInfo;
    public UI_ScrollViewTemplate m_scrollContent;
    [Optional] public Button? m_btnRewardAllReceivingOn;
    [Optional] public Button? m_btnRewardAllReceivingOff;

    /// <summary>
    /// The scores being shown. Replaced as a whole when board data arrives, and empty while there
    /// is none.
    /// </summary>
    protected RankInformation.TotalRankScoreAdditional[] m_scrollContentData { get; private set; } = [];

    /// <summary>The reward of the shown ranking waits.</summary>
    protected bool m_CanRecvRankReward { get; set; }

    private static RankIndicatorInformation Indicator => IndicatorManager.RankIndicatorInformation;
    private static RankInformation Ranks => UserDataStorage.RankInfo;

    public override void OnAwake()
    {
        base.OnAwake();
        // Set before the listeners, because UpdateBoardView makes the scroll view draw through it.
        m_scrollContent.SetUpdateRectDelegate(DrawRow);
        WhileAlive.Listen(Ranks.Board, (boards, _) => UpdateBoardView(boards));
        WhileAlive.Listen(Ranks.Detail, (details, _) => UpdateDetailView(details));
        ClearStanding();

        // The period may end while it is shown.
        WhileAlive.Add(Indicator.OnNeedToCheckHasReward, UpdateView);
        // Tabs ask for their reward tag while being drawn, so they need drawing again when the
        // indicator changes.
        WhileAlive.Add(Indicator.OnNeedToCheckHasReward, UpdateSubTypeScroll);
    }

    public override void OnRankingSubTypeTabSelected(int tabIndex, object? data = null)
    {
        // Otherwise the next ranking would open at the place to which the last one was scrolled.
        m_scrollContent.ScrollToTop();
        base.OnRankingSubTypeTabSelected(tabIndex, data);
    }

    public override void UpdateView()
    {
        if (CurrentRankData is not { } ranking)
            return;
        // The list depends on the realm, the own standing does not, so only this request carries
        // it.
        PacketFlow_Rank.Send_CS_RankBoard(ranking.RankIndex, m_realmIndex);
        PacketFlow_Rank.Send_CS_RankInfo(ranking.RankIndex);
    }

    public override void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type)
    {
        base.UpdateSubTypeTab(realm, type);
        // A row with realm 0 appears in both realms, one with realm 1 in that realm alone. Rows
        // not meant for the page and the two guild rankings are left out.
        SetRankings(
            from row in RankDataTable.instance.Get(type)
            where (row.RankRealm == 0 || row.RankRealm == (int)realm) && row.ShowRankBoard > 0
                && row.RankIndex is not (E_RANK_INDEX.GUILD_RANK or E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK)
            select row);
    }

    public virtual void OnClickRewardInfo()
    {
        if (CurrentRankData is { } ranking)
            UIManager.instance.GetOrNew<UI_RankRewardInfoPopup>().UpdateView(ranking.RankIndex, ranking.RankName);
    }

    public virtual void OnClickRewardReceving()
    {
        if (CurrentRankData is { } ranking)
            PacketFlow_Rank.Send_CS_RankReward(ranking.RankIndex);
    }

    public void OnClickRewardAllReceving()
    {
        string[] lines =
        [
            TextEnum.UI_Ranking_12000073.Text(),
            "",
            TextEnum.UI_Ranking_12000074.Text(Indicator.HasRewardCount(RankDataBase.Types.Daily, true)),
            TextEnum.UI_Ranking_12000075.Text(Indicator.HasRewardCount(RankDataBase.Types.Weekly, true)),
        ];
        // Nothing is sent unless the player confirms. TOTAL takes the place of a single ranking's
        // index and asks for the rewards together.
        UI_BMessageBox.ShowOkCancel(TextEnum.Ranking_ClaimAllTitle.Text(), string.Join('\n', lines)).OnOK = () => PacketFlow_Rank.Send_CS_RankReward(E_RANK_INDEX.TOTAL);
    }

    public void CheckAllReceiveBtnAble()
    {
        // Daily and weekly rewards count here, event rewards do not. The two buttons are
        // opposites, so one of them is shown at a time.
        var isAble = Indicator.HasReward(RankDataBase.Types.Daily, true) || Indicator.HasReward(RankDataBase.Types.Weekly, true);
        m_btnRewardAllReceivingOn.ShowIf(isAble);
        m_btnRewardAllReceivingOff.ShowIf(!isAble);
    }

    private void UpdateBoardView(RankInformation.RankBoardInfo boards)
    {
        // No chosen ranking, or no data for it yet, gives an empty list, which removes the rows of
        // the ranking before.
        m_scrollContentData = CurrentRankData is { } ranking ? boards.Get(ranking.RankIndex)?.Scores ?? [] : [];
        m_scrollContent.Resize(m_scrollContentData.Length);
        m_scrollContent.UpdateRect(true);
    }

    private void DrawRow(int indexUI, int indexData)
    {
        // The data may have become shorter than the slot's index, and such a slot is left alone.
        if (CurrentRankData is { } ranking && m_scrollContent.GetSlotByIndexUI<UI_RankingBoardItem>(indexUI) is var row && row.Exists() && indexData < m_scrollContentData.Length)
            row.UpdateView(m_scrollContentData[indexData], ranking, IsMyRealm);
    }

    protected virtual void UpdateDetailView(RankInformation.RankDetailInfo details)
    {
        m_standing.ShowIf(IsMyRealm);
        // The standing belongs to the player's own realm; elsewhere, or before the detail has
        // arrived, texts and buttons are cleared.
        if (!IsMyRealm || CurrentRankData is not { } ranking || details.Get(ranking.RankIndex) is not { } detail)
        {
            ClearStanding();
            return;
        }

        // Done before the early return below, so a waiting reward can be claimed even without a
        // current record.
        ShowButtons(RankRewardDataTable.instance.ContainsKey(ranking.RankIndex), detail.CanReceiveReward);
        var (rank, score) = (detail.RankScore.Rank, detail.RankScore.Score);
        if ((rank == 0 && detail.LastScore < score) || detail.LastScore == 0)
        {
            ClearTexts();
            (m_txtMyRank.Text, m_txtMyRankPoint.Text) = (TextEnum.Ranking_NoRecord.Text(), TextEnum.Ranking_NoRecordYet.Text());
            return;
        }

        // Rank 0 means not ranked. Neighbours, score and change then stay empty.
        var isRanked = rank != 0;
        ShowNeighbour(m_txtLowRank, m_txtLowRankPoint, rank + 1, detail.LowRankScore, score, Worse);
        // The better neighbour has the smaller number. For rank 0 this subtraction has no meaning,
        // but isRanked keeps the result from being shown.
        ShowNeighbour(m_txtHighRank, m_txtHighRankPoint, rank - 1, detail.HighRankScore, score, Better);
        m_txtMyRank.Text = isRanked ? RankLook.PlaceOf(rank) : TextEnum.UI_TotalRankingBoard_3000010.Text();
        m_txtMyRankPoint.Text = isRanked ? RankLook.ScoreOf(score, ranking) : "";
        m_txtMyRankDiff.Text = isRanked ? ChangeOf(rank, detail.PrevRank) : "";
        m_txtMyRankRatio.Text = isRanked ? string.Create(CultureInfo.InvariantCulture, $"({detail.RankPercent:F2}%)")
            : (score >= detail.LastScore ? TextEnum.Ranking_SoonRanked : TextEnum.Ranking_ScoreTooLow).Text();

        // Nobody stands beside a place that there is not.
        void ShowNeighbour(Label place, Label points, uint neighbour, long neighbourScore, long own, string color)
        {
            // The invalid score marks a missing neighbour, such as the one above the first place.
            var isThere = isRanked && neighbourScore != (long)RankInfo.E_RANKINFO.E_RANK_SCORE_INVALID;
            place.Text = isThere ? RankLook.PlaceOf(neighbour) : "";
            // The difference is seen from the player: with 500 of one's own, a neighbour with 530
            // reads +30 and one with 450 reads -50.
            points.Text = isThere
                ? string.Create(CultureInfo.InvariantCulture, $"{RankLook.ScoreOf(neighbourScore, ranking)}<color={color}>({neighbourScore - own:+#;-#;0})</color>")
                : "";
        }
    }

    private static string ChangeOf(uint rank, uint previous)
    {
        // A previous rank of 0 means there is nothing to compare with, so no arrow appears.
        if (previous == 0 || previous == rank)
            return "";
        // A smaller number is better: from 8 to 5 gives ▲3, from 5 to 8 gives ▼3. The ranks are
        // unsigned, so the smaller is always subtracted.
        return rank < previous ? $"<color={Better}>▲{previous - rank}</color>" : $"<color={Worse}>▼{rank - previous}</color>";
    }

    private void ClearStanding()
    {
        ClearTexts();
        ShowButtons(hasRewards: false, canReceive: false);
    }

    private void ClearTexts()
    {
        foreach (var text in new[] { m_txtLowRank, m_txtLowRankPoint, m_txtHighRank, m_txtHighRankPoint, m_txtMyRank, m_txtMyRankPoint, m_txtMyRankRatio, m_txtMyRankDiff })
            text.Text = "";
    }

    private void ShowButtons(bool hasRewards, bool canReceive)
    {
        // A reward that can be received counts only if the ranking has reward rows at all.
        m_CanRecvRankReward = hasRewards && canReceive;
        // Claim and info buttons appear for any ranking with rewards; whether the claim is
        // possible shows in the on and off pair.
        m_Button_Reward.Active = m_Button_RewardInfo.Active = hasRewards;
        m_Button_RewardAll.ShowIf(hasRewards);
        m_btnRewardReceivingOn.ShowIf(m_CanRecvRankReward);
        m_btnRewardReceivingOff.ShowIf(!m_CanRecvRankReward);
        CheckAllReceiveBtnAble();
    }
}

/// <summary>A character in a ranking.</summary>
[PlainTemplate(false)]
public sealed class UI_RankingBoardItem : UIBase
{
    /// <summary>
    /// Kept for OnClick, which gets no data of its own; null until the first update.
    /// </summary>
    private RankInformation.TotalRankScoreAdditional? m_rankScore;

    public Label m_txtRank;
    public Label m_txtLevelAndName;
    public Label m_txtJob;
    public Image m_imgJob;
    public Label m_txtScore;
    public Button m_btnCharacterInfo;
    public SceneObject m_isMyRank;
    public SceneObject m_isTopRank;

    public void UpdateView(RankInformation.TotalRankScoreAdditional rankScore, RankDataBase ranking, bool isMyRealm)
    {
        m_rankScore = rankScore;
        m_txtRank.Text = RankLook.PlaceOf(rankScore.Rank);
        m_txtRank.Color = RankLook.ColorOf(rankScore.Rank);
        m_isTopRank.Active = RankLook.IsTop(rankScore.Rank);
        m_txtLevelAndName.Text = RankLook.NameOf(rankScore);
        m_txtScore.Text = RankLook.ScoreOf(rankScore.Score, ranking);
        RankLook.ShowClass(m_txtJob, m_imgJob, rankScore.Member.CharacterIndex);
        // Attack and defence are appended, so this must follow ShowClass, which supplies the job
        // text.
        if (ranking.RankIndex == E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE)
            m_txtJob.Text += $"  {TextEnum.Ranking_Attack.Text()} {rankScore.Atk:n0}  {TextEnum.Ranking_Defence.Text()} {rankScore.Def:n0}";
        m_isMyRank.Active = RankLook.IsOwn(rankScore);
        // Hidden on the player's own row and on the board of another realm.
        m_btnCharacterInfo.ShowIf(isMyRealm && !RankLook.IsOwn(rankScore));
    }

    public void OnClick()
    {
        // A click before the row has data sends nothing.
        if (m_rankScore is { Member: var member })
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(member.UserNumber, member.CharacterNumber);
    }
}
