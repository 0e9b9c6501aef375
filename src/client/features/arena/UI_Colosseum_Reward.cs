/*
 * Builds the screen that follows a match and offers the ways out of it. SetData fills it from the
 * outcome and the reward, showing either the league or the experience and coins, depending on
 * whether the match was ranked. The best fighters are visible first, and a timer swaps them for
 * the rewards after three seconds unless a press does so sooner. Closing and retrying both go
 * through CancelMatchingFirst to ExitColosseum; a retry differs only in its checks and in the
 * IsRetrying flag.
 */
using Engine;

/// <summary>The end of a match: the player's figures and league, the best fighters, and what he gets. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Reward : UIPopup, IHasDeadline
{
    private const float SecondsToSwitch = 3;

    /// <summary>The best fighters and the rewards take turns.</summary>
    public SceneObject m_MvpFrame;
    public SceneObject m_RewardFrame;
    public RewardPanel m_RewardPanel;
    public Button m_Retry;
    public Image m_RetryIcon;
    public Label m_RetryText;

    /// <summary>Won, lost, drawn and void.</summary>
    public SceneObject[] m_Result = [];
    public Label m_MyTitle;
    public Label m_MyRank;
    public SceneObject m_MyTopRank;
    public Image m_MyIcon;
    public Label m_MyNickname;

    /// <summary>Kills, assists, damage, healing, deaths and support.</summary>
    public Label[] m_MyFigures = [];

    /// <summary>A ranked match moves the league, another one gives experience and coins.</summary>
    public SceneObject m_TierFrame;
    public SceneObject m_LevelFrame;
    public UI_LeagueBadge m_MyTier;
    public Label m_MyTierScore;
    public Label m_MyTierScoreUpDelta;
    public Label m_MyTierScoreDownDelta;
    public Label m_MyExpPercent;
    public Image m_MyExpGauge;
    public Label m_GainEXP;
    public Label m_GainCoin;

    /// <summary>The score of a match that was ended early.</summary>
    public Label m_ColledGameScore;

    /// <summary>By kills, healing, damage and support.</summary>
    public UI_Colosseum_Reward_Mvp[] m_Mvps = [];

    private static ColosseumManager Match => ColosseumManager.instance;
    private static ArenaColosseumInformation Info => UserDataStorage.ArenaColosseumInfo;

    public void SetRetryBtnInteractable(bool interactable) => m_Retry.Interactable = interactable;

    public void SetData(ArenaMatchOutcome outcome, RewardToInvenResult reward)
    {
        Match.ArenaColosseumModeController.ClearResultData();
        m_Result.ShowOnly(UI_Colosseum_Score.ResultIndex(outcome.WinRealm));
        ShowPlayer(outcome.Figures);
        ShowCalledGame(outcome.CalledGame);
        ShowBest(outcome.Mvp);

        // Without a mode controller the pattern fails, so the match counts as unranked and
        // experience and coins are shown.
        var isRanked = Match.CurrentModeController is { IsRankGame: true };
        (m_TierFrame.Active, m_LevelFrame.Active) = (isRanked, !isRanked);
        if (isRanked)
            ShowLeague(outcome.PenaltyRankScore);
        else
            ShowGains(reward, outcome.PenaltyArenaCoin);

        // One result object serves the panel and the notification queue, so both tell of the same
        // rewards for the selected character.
        var data = new RewardResultData(reward, CharacterManager.instance.SelectedCharacterIndex.Value);
        m_RewardPanel.SetDataSource(data);
        m_RewardPanel.UpdateView();
        m_RewardPanel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(data);
        ShowRetry();
    }

    public void OnClick_Close() => SceneManager.CancelMatchingFirst(static () => Match.ExitColosseum(isByUI: true));

    /// <summary>The same once more, from the field.</summary>
    public void OnClick_Retry()
    {
        // Without the rule neither the fee nor its kind is known, so the press does nothing.
        if (Match.CurrentModeController?.RuleData is not { } rule)
            return;

        // ShowRetry made the same check when the screen was filled, but tickets or coins can have
        // changed by the time of the press.
        if (Info.Season.CheckEnoughTicketOrCoin(rule))
        {
            SceneManager.CancelMatchingFirst(static () =>
            {
                // Set before ExitColosseum, so that whatever runs during the exit already finds it
                // true.
                Match.IsRetrying = true;
                Match.ExitColosseum(isByUI: true);
            });
        }
        else if (rule.FeeType == ArenaFeeType.TICKET)
        {
            UI_BMessageBox.Show(TextEnum.UI_Colosseum_Reward_7003006, TextEnum.MESSAGE_PacketFlow_05);
        }
        else if (rule.FeeType == ArenaFeeType.ARENA_COIN)
        {
            UI_BMessageBox.Show(TextEnum.ArenaPVPInformation_7002062);
        }
    }

    public void OnClick_Detail()
    {
        // The detailed results are requested by packet only while none are held; once
        // CharPlayResults is set, a press shows them without another request.
        if (Match.ArenaColosseumModeController.CharPlayResults is null)
            PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumCharPlayResultList();
        else
            Match.ArenaColosseumModeController.ShowDetailResult();
    }

    public void OnClick_SwitchPanel()
    {
        LatePresses.TakeAsOne();
        // A press before the three seconds are over must drop the pending timer, or it would fire
        // later and swap the panels back.
        CancelTimer(OnClick_SwitchPanel);
        m_MvpFrame.Active = !m_MvpFrame.Active;
        // Derived from the other frame's new state, so one of the two is always visible after a
        // swap: (true, false) becomes (false, true), and the next call turns it back.
        m_RewardFrame.Active = !m_MvpFrame.Active;
    }

    /// <summary>
    /// The back key does what the close button does, and true reports the key as handled.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClick_Close();
        return true;
    }

    protected override void WhenEnabled() => UIManager.instance.CreateBlurScreenShot();

    protected override void WhenDisabled()
    {
        // Releases the screenshot that WhenEnabled made. The manager can be gone before this popup
        // is disabled, hence the check.
        if (UIManager.instance.Exists())
            UIManager.instance.ReleaseBlurScreenShot();
    }

    protected override void WhenStarted()
    {
        (m_MvpFrame.Active, m_RewardFrame.Active) = (true, false);
        // Starts the one automatic swap. OnClick_SwitchPanel sets no new timer, so from then on
        // the panels change only by a press.
        After(SecondsToSwitch, OnClick_SwitchPanel);
    }

    private void ShowPlayer(in ArenaPlayerMatchResult figures)
    {
        var rank = TextEnum.RANKING_RANK_FORMAT.Text(figures.rank);
        // The first three ranks get a colour each, and the same three turn on m_MyTopRank; any
        // other rank, zero included, stays plain.
        m_MyRank.Text = figures.rank switch
        {
            1 => $"<color=#FFFF78>{rank}</color>",
            2 => $"<color=#96E6FF>{rank}</color>",
            3 => $"<color=#DC823C>{rank}</color>",
            _ => rank,
        };
        m_MyTopRank.Active = figures.rank is >= 1 and <= 3;
        // Labels and values are matched by position alone. Zip stops at the shorter side, so a
        // missing label drops its figure without an error.
        foreach (var (label, value) in m_MyFigures.Zip((ulong[])[figures.killCount, figures.assistCount, figures.damageAmount, figures.healAmount, figures.deathCount, figures.supportCount]))
            label.Text = $"{value:n0}";

        // Rank and figures are already written here; without a selected character only title, name
        // and emblem stay as they were.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } player)
            return;
        (m_MyTitle.Text, m_MyTitle.Color) = (player.CharacterTitleData?.Name ?? "", player.CharacterTitleData?.NameColor ?? Color.White);
        m_MyNickname.Text = $"Lv{player.Level} {player.CharacterNick}";
        m_MyIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(player.Record?.IconClassEmblem + "_InGame");
    }

    private void ShowCalledGame((int Tarsk, int Hollin)? score)
    {
        m_ColledGameScore.Owner.Active = score is not null;
        if (score is not var (tarsk, hollin))
            return;
        // The pair arrives with Tarsk first and is turned so that the player's side leads: from
        // (3, 5) a Hollin player reads 5 and 3, anyone else 3 and 5.
        var (own, other) = Match.PlayerTeam == E_REALM.HOLLIN ? (hollin, tarsk) : (tarsk, hollin);
        m_ColledGameScore.Text = TextEnum.UI_Colosseum_Reward_17031151.Text(own, other);
    }

    private void ShowBest(in ArenaMvp best)
    {
        (uint ActorId, ulong Value)[] entries =
            [(best.killActorId, best.killCount), (best.healActorId, best.healAmount), (best.damageActorId, best.damageAmount), (best.supportActorId, best.supportCount)];
        // Panels and entries are matched by position. A void match passes null to each panel,
        // which hides it; so does an id whose actor isn't a CharacterObject.
        foreach (var (panel, (id, value)) in m_Mvps.Zip(entries))
            panel.SetData(Match.InvalidGame ? null : ActorManager.instance.Get(id) as CharacterObject, value);
    }

    private void ShowLeague(int penalty)
    {
        var (rank, record) = (Info.RankInfo.Value, Info.RecordInfo.Value);
        var league = Info.GetLeagueData(rank.LeagueIndex);
        // A null league has no levels to look up, so 0 goes with it, and the badge hides itself.
        m_MyTier.Show(league, league is null ? 0 : Info.GetLeagueLevelMax(league.Index), SceneDataTable.SelectedRealm);

        // The penalty is added to the plain difference: with 1200 now, 1180 before and a penalty
        // of 5, the change shown is 25.
        var delta = record.RankScore - record.OldRankScore + penalty;
        m_MyTierScore.Text = TextEnum.UI_Arena_7002042.Text(record.RankScore);
        (m_MyTierScoreUpDelta.Owner.Active, m_MyTierScoreDownDelta.Owner.Active) = (delta >= 0, delta < 0);
        // Both labels are written though only one is visible. A change of 0 counts as a rise, and
        // a change of -15 reads 15 beside the downward mark, without its minus sign.
        m_MyTierScoreUpDelta.Text = $"▲ {delta}";
        m_MyTierScoreDownDelta.Text = $"▼ {-delta}";

        if (rank.OldLeagueIndex == rank.LeagueIndex)
            return;
        // The player's own character data carries the league index too, so it is brought in line
        // here, provided that the character exists.
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.CharacterData.ArenaColosseumLeague = (uint)rank.LeagueIndex;
        // Only inequality was tested above, so this message appears after a rise as well as after
        // a fall.
        UI_BMessageBox_Degrade.Show(E_ARENA_TYPE.COLOSSEUM, Info.GetLeagueData(rank.OldLeagueIndex), league);
    }

    private void ShowGains(RewardToInvenResult reward, int penaltyCoins)
    {
        // Only the first rewardInvenWithoutItemArrCount entries are counted; Take keeps out
        // whatever the array holds beyond them. Several entries of one type are added up as long.
        long SumOf(E_REWARD_TYPE type) => reward.rewardInvenWithoutItemArr.Take(reward.rewardInvenWithoutItemArrCount).Where(entry => entry.type == type).Sum(static entry => (long)entry.amount);

        m_GainEXP.Text = $"{SumOf(E_REWARD_TYPE.EXP):n0}";
        // The penalty is taken off the sum: 50 coins gained with a penalty of 20 read 30.
        m_GainCoin.Text = $"{SumOf(E_REWARD_TYPE.ARENA_COIN) - penaltyCoins:n0}";

        // The gains are already written; if the character or the figures for its level can't be
        // found, only the gauge and the percentage are left alone.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } player
            || !CharacterLevelDataTable.instance.GetCurrentExp(player.Level, player.Exp.Value, out var within, out var needed))
        {
            return;
        }
        // A requirement of 0 gives an empty gauge instead of a division by zero. With 250 of 1000
        // the gauge stands at 0.25 and the text reads 25%; the cast drops the fraction, so 99.9
        // reads 99%.
        m_MyExpGauge.Amount = needed > 0 ? Math.Clamp((float)within / needed, 0, 1) : 0;
        m_MyExpPercent.Text = $"{(int)(m_MyExpGauge.Amount * 100)}%";
    }

    /// <summary>Only for a match that was found by itself, and while another one can be paid and played.</summary>
    private void ShowRetry()
    {
        var rule = Match.CurrentModeController?.RuleData;
        // The lock counts for ranked matches only; another mode keeps its button while ranked play
        // is locked.
        var isLocked = rule?.PlayType == ArenaPlayType.RANKED_MATCH && Info.Season.IsRankedMatchLocked;
        m_Retry.Owner.Active = !Match.IsManualMatch && Info.Season.CheckEnoughTicketOrCoin(rule) && !isLocked;
        // A missing rule counts as a ticket fee too, since null differs from ARENA_COIN.
        var isTicket = rule?.FeeType != ArenaFeeType.ARENA_COIN;
        m_RetryIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(UtilCode.GetIconName(isTicket ? CurrencyType.ColosseumTicket : CurrencyType.ArenaCoin));
        m_RetryText.Text = isTicket ? $"{Info.Season.TicketCount}/{Info.Season.TicketMaxCount}" : $"{rule?.FeeAmount}";
    }
}

/// <summary>The best fighter in something.</summary>
public sealed class UI_Colosseum_Reward_Mvp : BComponent
{
    /// <summary>Behind a comrade, and behind an enemy.</summary>
    public SceneObject m_HollinBackground;
    public SceneObject m_TarskBackground;
    public Image m_Icon;
    public Label m_Nick;
    public Label m_Value;
    public Label m_serverName;

    /// <param name="fighter">Null when nobody has done any, or he is gone.</param>
    public void SetData(CharacterObject? fighter, ulong value)
    {
        Owner.Active = fighter.Exists();
        if (!fighter.Exists())
            return;

        // Here the Hollin background marks the player's own side whatever his realm, while
        // UpdateView uses the same two objects for the realms themselves. Whoever is neither the
        // player nor in his squad counts as an enemy.
        var isComrade = fighter.IsPlayer() || PartyManager.instance.IsPlayerSquadMember(fighter);
        (m_HollinBackground.Active, m_TarskBackground.Active) = (isComrade, !isComrade);
        (m_Nick.Text, m_Value.Text) = (fighter.CharacterData.CharacterNick, $"{value:n0}");
        m_Icon.Sprite = UtilCode.GetIconByCharacterClassEmblem(fighter.CharacterData.CharacterTableIndex);
        // Server names appear only while DomainGroupMatching is on; otherwise the label is
        // emptied, so that no earlier name remains.
        m_serverName.Text = ColosseumManager.instance.DomainGroupMatching ? DomainManager.instance.GetServerNameByCharacterNumber(fighter.CharacterData.CharacterNumber) : "";
    }

    /// <summary>Of a war between the realms, whose colours lie behind its fighters.</summary>
    public void UpdateView(E_REALM realm, int characterIndex, string serverName, string userNick, string value)
    {
        // An earlier UpdateViewNull or SetData may have hidden the panel, so it is turned on
        // again.
        Owner.Active = true;
        (m_HollinBackground.Active, m_TarskBackground.Active) = (realm == E_REALM.HOLLIN, realm == E_REALM.TARSK);
        (m_Nick.Text, m_Value.Text, m_serverName.Text) = (userNick, value, serverName);
        m_Icon.Sprite = UtilCode.GetIconByCharacterClassEmblem(characterIndex);
    }

    public void UpdateViewNull() => Owner.Active = false;
}
