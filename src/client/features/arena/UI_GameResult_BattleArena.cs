/*
 * Shows the result of a duel and counts score and rank from their old values to the new ones.
 * UpdateView gets the old values from its caller and reads the new ones from ArenaPvpInfo, which
 * must therefore be up to date before the call. Retrying and returning to the field both end in
 * Close, and OnClose is what leaves the colosseum.
 */
using Engine;

/// <summary>How a duel ended, what it changed in the ranking, and what it gave.</summary>
[PlainTemplate(false)]
public sealed class UI_GameResult_BattleArena : UIPopupTweenSeq, IHasDeadline
{
    private int m_PreScore, m_CurScore, m_PreRanking, m_CurRanking;
    private float m_CountedSeconds;

    /// <summary>Seconds in which the numbers reach their new values.</summary>
    public float m_Speed = 4;

    /// <summary>Won, lost and drawn.</summary>
    public SceneObject[] m_ResultObjects = [];
    public Label m_ScoreText;
    public Label m_WinStreakText;
    public Label m_RankingText;
    public RewardPanel m_RewardPanel;

    /// <summary>
    /// The index is the distance from WIN, so the objects must stand in the order of the enum from
    /// WIN on.
    /// </summary>
    public void SetMatchResult(E_ARENA_MATCH_RESULT result) => m_ResultObjects.ShowOnly((int)result - (int)E_ARENA_MATCH_RESULT.WIN);

    public void UpdateView(int previousRankScore, int previousRank, RewardToInvenResult reward)
    {
        var arena = UserDataStorage.ArenaPvpInfo;
        (m_PreScore, m_CurScore) = (previousRankScore, arena.RankScore);
        (m_PreRanking, m_CurRanking) = (previousRank, arena.RankInfo.Value.RankingOfLeague);
        m_WinStreakText.Text = TextEnum.UI_ArenaReady_15000118.Text(arena.RecordInfo.Value.WinningStreak);
        // Puts the old numbers on display, because the count doesn't start until the popup has
        // opened.
        ShowNumbers(0);

        m_RewardPanel.SetDataSource(new RewardResultData(reward, CharacterManager.instance.SelectedCharacterIndex.Value));
        m_RewardPanel.UpdateView();
        m_RewardPanel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
    }

    /// <summary>The same once more, from the field.</summary>
    public void OnClickRetry()
    {
        var (season, controller) = (UserDataStorage.ArenaPvpInfo.Season, ColosseumManager.instance.CurrentModeController);
        if (controller?.RuleData is not { } rule)
            return;

        if (season.CheckEnoughTicketOrCoin(rule))
        {
            SceneManager.CancelMatchingFirst(() =>
            {
                // Must be set before Close, since closing leads to OnClose and so to
                // ExitColosseum.
                ColosseumManager.instance.IsRetrying = true;
                Close();
            });
        }
        else if (rule.FeeType == ArenaFeeType.TICKET)
        {
            ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketArenaPVP, false);
        }
    }

    public void OnClickToField() => SceneManager.CancelMatchingFirst(Close);

    public void OnClickEnemyInfo()
    {
        if (ColosseumManager.instance.ArenaPvpModeController.EnemyCharacterData is { } enemy)
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(enemy.UserNumber, enemy.CharacterNumber);
    }

    public override bool OnDownBackButton()
    {
        OnClickToField();
        return true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        ColosseumManager.instance.ExitColosseum(isByUI: true);
    }

    protected override void EachFrame()
    {
        if (m_CountedSeconds >= m_Speed || !opened)
            return;
        // The cap makes the last step land exactly on m_Speed, so progress ends at 1 and the new
        // values are reached.
        m_CountedSeconds = MathF.Min(m_CountedSeconds + Clock.UnscaledDelta, m_Speed);
        var left = 1 - m_CountedSeconds / m_Speed;
        // Follows a quarter circle, fast at first and slow at the end: with 4 seconds in all,
        // progress is about 0.66 after one second and 0.87 after two.
        ShowNumbers(MathF.Sqrt(1 - left * left));
    }

    private void ShowNumbers(float progress)
    {
        // The cast drops the fraction: halfway from 1000 to 1015 the score reads 1007.
        m_ScoreText.Text = TextEnum.UI_ArenaReady_15000116.Text((int)float.Lerp(m_PreScore, m_CurScore, progress));
        m_RankingText.Text = TextEnum.UI_GAMERESULT_BATTLEARENA_RANK_FORMAT.Text((int)float.Lerp(m_PreRanking, m_CurRanking, progress));
    }
}
