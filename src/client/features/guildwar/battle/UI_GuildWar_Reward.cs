/*
 * Shows a finished war battle on two alternating frames, first the best fighters, then the reward.
 * UpdateView fills them from the result, the stats in GuildWarManager and the rating in
 * GuildWarInformation, while WhenEnabled fills in the selected character and starts the timer for
 * the first switch. Each UI_GuildWar_Reward_Mvp picks its own winner from one list of both guilds'
 * fighters and hides itself if nobody qualifies. From here the player goes on to the detail view
 * or leaves the war.
 */
using Engine;

/// <summary>What a battle has brought: the player's figures, the guild's rating, the best fighters of both guilds, and the reward.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWar_Reward : UIPopup, IHasDeadline, INotice
{
    private const float SecondsToSwitch = 3;

    /// <summary>
    /// Kept together with the reason because OnClick_Close has to hand both to the detail view long
    /// after UpdateView has returned.
    /// </summary>
    private GuildWarMatchupResult m_matchupResult;
    private GuildWarMatchupResultReason m_resultReason;

    /// <summary>They take turns.</summary>
    public SceneObject m_mvpFrame;
    public SceneObject m_rewardFrame;

    /// <summary>By <see cref="GuildWarMatchupResult"/>.</summary>
    public SceneObject[] m_guildWarResult = [];
    public Label m_guildName;
    public Image m_jobImage;
    public Label m_charTitle;
    public Label m_charLevel;
    public Label m_charName;
    public Image m_guildMaster;

    /// <summary>Kills, assists, damage, healing, deaths and support.</summary>
    public Label[] m_figures = [];
    public RewardPanel m_rewardPanel;
    public Label m_rating;
    public Label m_ratingPlus;
    public Label m_ratingMinus;
    public SceneObject m_noReward;
    public UI_GuildWar_Reward_Mvp m_killMvp;
    public UI_GuildWar_Reward_Mvp m_healMvp;
    public UI_GuildWar_Reward_Mvp m_dealMvp;
    public UI_GuildWar_Reward_Mvp m_supportMvp;

    private static GuildWarManager War => GuildWarManager.instance;
    private static GuildWarInformation Info => UserDataStorage.GuildWarInfo.Value;

    public void UpdateView(GuildWarMatchupResult matchupResult, Reward reward, GuildWarMatchupResultReason resultReason)
    {
        (m_matchupResult, m_resultReason) = (matchupResult, resultReason);
        if (resultReason == GuildWarMatchupResultReason.ENEMY_NONE)
            UI_BMessageBox.Show(TextEnum.UI_GuildWar_DetailView_7004087);

        (m_mvpFrame.Active, m_rewardFrame.Active) = (true, false);
        m_guildWarResult.ShowOnly((int)matchupResult);
        var applied = Info.GuildWarInfo;
        ShowRating(Info.GetMatchupData(applied.reqSeason, applied.reqRound, applied.reqInning));
        var number = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        m_figures.ShowFigures(War.AllyGuildStats.Find(stat => stat.charNo == number), "n0");

        // A new list, so neither guild's own list changes. Allies come first, and MaxBy keeps the
        // first of equal entries, so an ally wins a complete tie.
        List<GuildWarPlayerStat> all = [.. War.AllyGuildStats, .. War.EnemyGuildStats];
        m_killMvp.ShowBest(all, static stat => (stat.killCount, stat.sumOfDamage));
        m_healMvp.ShowBest(all, static stat => (stat.sumOfHeal, stat.sumOfDamage));
        m_dealMvp.ShowBest(all, static stat => (stat.sumOfDamage, stat.killCount));
        m_supportMvp.ShowBest(all, static stat => (stat.supportCount, stat.sumOfDamage));
        ShowReward(reward);
    }

    public void OnClick_SwitchPanel()
    {
        LatePresses.TakeAsOne();
        // Button and timer share this method. Dropping the pending timer keeps it from turning the
        // frames back just after a press.
        CancelTimer(OnClick_SwitchPanel);
        m_mvpFrame.Active = !m_mvpFrame.Active;
        // Reads the value just flipped above, so one frame is shown exactly when the other is
        // hidden.
        m_rewardFrame.Active = !m_mvpFrame.Active;
    }

    /// <summary>To everybody's figures, which lead back here or out.</summary>
    public void OnClick_Close()
    {
        Owner.Active = false;
        UIManager.instance.GetOrNew<UI_GuildWar_DetailView>().UpdateView(m_matchupResult, m_resultReason);
    }

    public void OnClick_Leave() => SceneManager.CancelMatchingFirst(() =>
    {
        War.ExitGuildWar(true);
        Close();
    });

    /// <summary>
    /// The back button leaves the war altogether, unlike OnClick_Close, which only hides this
    /// screen.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClick_Leave();
        return true;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        After(SecondsToSwitch, OnClick_SwitchPanel);
        m_guildName.Text = UserDataStorage.GuildInfo.Value.Guild.guildName;
        // Without a selected character the guild's name and the timer are already set, but the
        // character's fields stay as they were.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } player)
            return;
        (m_charTitle.Text, m_charTitle.Color) = (player.CharacterTitleData?.Name ?? "", player.CharacterTitleData?.NameColor ?? Color.White);
        (m_charName.Text, m_charLevel.Text) = (player.CharacterNick, GuildLooks.Level(player.Level));
        m_jobImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(player.CharacterTableIndex);
        m_guildMaster.ShowCommander(player.CharacterNumber, UserDataStorage.GuildInfo.Value.Guild.guildNo);
    }

    protected override void WhenDisabled()
    {
        CancelTimers();
        base.WhenDisabled();
    }

    private void ShowRating(GuildWarMatchupData matchup)
    {
        // Positive for a gain: from 1500 to 1520 gives 20 and shows the plus label. From 1500 to
        // 1480 gives -20, which the minus label negates to 20 since its arrow already tells the
        // direction. No change hides both.
        var change = matchup.resultRating - matchup.reqRating;
        m_rating.Text = StringUtil.StringThousandsSeperate(matchup.resultRating);
        (m_ratingPlus.Text, m_ratingMinus.Text) = ($"<size=16>▲</size>{change}", $"<size=16>▼</size>{-change}");
        (m_ratingPlus.Owner.Active, m_ratingMinus.Owner.Active) = (change > 0, change < 0);
    }

    private void ShowReward(Reward reward)
    {
        var data = new RewardResultData();
        // An amount of zero adds nothing, so the count below is zero, the no-reward mark appears
        // and no notification is queued.
        if (reward.amount > 0)
            data.AddRange(RewardItem.CreateRewardItems(reward, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true));
        m_noReward.Active = data.GetTotalCount() == 0;
        m_rewardPanel.SetDataSource(data);
        m_rewardPanel.UpdateView();
        if (!m_noReward.Active)
            GameApp.instance.UniqueNotificationManager.TryEnqueue(data);
        m_rewardPanel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
    }
}

/// <summary>The best fighter in something.</summary>
public sealed class UI_GuildWar_Reward_Mvp : BComponent
{
    public SceneObject m_allyBackground;
    public SceneObject m_enemyBackground;
    public Label m_charName;
    public Label m_value;
    public Image m_icon;

    /// <param name="figure">What counts, and what decides between equals. Who has none of it is no best.</param>
    public void ShowBest(List<GuildWarPlayerStat> stats, Func<GuildWarPlayerStat, (long Value, long Second)> figure)
    {
        // Tuples compare by Value first and by Second only on a tie: (5, 900) beats (5, 400), but
        // (4, 9999) loses to both. An empty list becomes one default entry.
        var best = stats.DefaultIfEmpty().MaxBy(figure);
        var value = figure(best).Value;
        // The character number rules out an entry that stands for nobody, and the value rules out
        // a battle in which nobody did this: if no one healed, the healing slot disappears.
        Owner.Active = best.charNo > 0 && value > 0;
        if (Owner.Active)
            SetData(best, value);
    }

    public void SetData(GuildWarPlayerStat mvpData, long value)
    {
        var isAlly = mvpData.guildNo == UserDataStorage.GuildInfo.Value.Guild.guildNo;
        (m_allyBackground.Active, m_enemyBackground.Active) = (isAlly, !isAlly);
        (m_charName.Text, m_value.Text) = (mvpData.charNick, $"{value:n0}");
        m_icon.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)mvpData.charIndex);
    }
}
