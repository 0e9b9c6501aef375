/*
 * Shows the current season's rounds, the guild's score and rating, and whichever action is open
 * now. A tick each second refreshes the countdown and, when the war's state or the coming round
 * changes, redraws the whole board; changes of the war or guild data redraw it too. UpdateAll sets
 * the buttons first and the reward after them, because a due reward overrules the battle button.
 * The rows are UI_GuildWarBoard_SeasonItem slots, one for each round.
 */
using Engine;

/// <summary>The season: its rounds, and what the guild can do now: apply, go to its battle, or take a reward.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarBoard_Season : UIBase
{
    /// <summary>
    /// The last state seen by the one-second tick, which redraws the board only when this or the
    /// round changes.
    /// </summary>
    private GuildWarInformation.eGuildWarTimeType m_eGuildWarTimeType;

    /// <summary>The list shows this round first.</summary>
    private int m_round;

    /// <summary>Nothing lies ahead.</summary>
    public SceneObject m_empty;
    public SceneObject m_scrollLine;
    public Image m_realmImage;
    public Label m_guildLv;
    public Label m_guildName;

    /// <summary>The guild's gold.</summary>
    public Label m_guildGuild;
    public Label m_seasonCount;
    public Label m_seasonScore;
    public Label m_rating;
    public Label m_guildWarCost;
    public Button m_guildRequestButton;

    /// <summary>For who may not apply.</summary>
    public SceneObject m_joinDisable;
    public SceneObject m_joinRequest;
    public SceneObject m_joinRequestComplete;
    public SceneObject m_guildWarReward;
    public Label m_guildWarRewardType;
    public SceneObject m_battleJoinn;
    public Label m_guildWarJoinTime;
    public SceneObject m_rewardIndicator;
    public SceneObject m_joinIndicator;
    public UI_ScrollViewTemplate m_scrollViewTemplate;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public override void OnAwake() => Guild.RequestGuildMemberInfoList();

    /// <summary>Applies for the next battle.</summary>
    public void OnGuildWarRequest()
    {
        if (!m_joinRequestComplete.Active)
            GuildManager.instance.SendGuildWarReq(isAuto: false);
    }

    /// <summary>To the battle.</summary>
    public void OnGuildWarJoin()
    {
        if (!SceneManager.instance.CheckPlayerBattleMode())
            GuildWarManager.instance.AskToJoinGuildWar();
    }

    public void OnGuildWarReward()
    {
        if (War.RewardType != GuildWarRewardType.MAX)
            PacketFlow_Guild.Send_CS_GuildWarRewardReceive(War.RewardType);
    }

    public void OnGuildWarRewardInfo() => UIManager.instance.GetOrNew<UI_GuildWarRankReward_Popup>().UpdateView(UI_GuildWarRankReward_Popup.REWARD_TYPE.SEAON_ROUND);

    public void OnGuildWarInfo() => UIManager.instance.Open<UI_GuildWarInfo_Popup>();

    public void UpdateReward()
    {
        var type = War.RewardType;
        // Rewards of these two types belong to this board; SEASON_BUNDLE is requested by the
        // ranking board.
        var isDue = type is GuildWarRewardType.SEASON or GuildWarRewardType.ROUND;
        (m_guildWarReward.Active, m_rewardIndicator.Active) = (isDue, isDue);
        if (!isDue)
            return;

        // A due reward takes the battle button's place, which is why UpdateAll calls this after
        // UpdateView_Button: the other way round, the button would come back.
        m_battleJoinn.Active = false;
        m_guildWarRewardType.Text = (type == GuildWarRewardType.SEASON ? TextEnum.GUILDWAR_UI_14 : TextEnum.GUILDWAR_UI_13).Text();
        // The flag lets the result screen open once. While a rewards popup is live the flag stays
        // set, so a later call can still open the screen.
        if (!War.ShowRewardPopup[(int)type] || PacketFlow.TryGetScreen<UI_RewardsPopup>(out var rewards) && rewards.Owner.IsLive)
            return;
        War.ShowRewardPopup[(int)type] = false;
        UIManager.instance.GetOrNew<UI_GuildWarSeason_Result>().UpdateView(type);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        War.UpdateReward();
        (m_eGuildWarTimeType, m_round) = (GuildWarInformation.eGuildWarTimeType.NONE, 0);
        WhileShown.Add(GuildManager.OnGuildRewardUpdate, UpdateReward);
        WhileShown.Bind(UserDataStorage.GuildWarInfo, (_, _) => UpdateAll());
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateAll());
        // Type and round were reset above, so a first tick that finds a coming round counts as a
        // change and scrolls to it.
        Every(0, 1, UpdateRemainGuildWarTime);
    }

    protected override void WhenDisabled()
    {
        CancelTimers();
        base.WhenDisabled();
    }

    private void UpdateRemainGuildWarTime()
    {
        var type = War.GetGuildWarRemainTime(out var text);
        // The countdown text is written on every tick; the steps below run only when the state or
        // the round has changed.
        m_guildWarJoinTime.Text = text;
        var round = War.InningAhead?.Round ?? 0;
        if (type == m_eGuildWarTimeType && round == m_round)
            return;

        m_eGuildWarTimeType = type;
        War.UpdateReward();
        UpdateAll();
        // Rounds count from 1 and rows from 0, so round 3 goes to row 2. This follows UpdateAll
        // because the rows must be set, and happens only on a new round so that the player's own
        // scrolling is left alone.
        if (round != m_round && round > 0)
            m_scrollViewTemplate.Ensure(round - 1, false);
        m_round = round;
    }

    private void UpdateAll()
    {
        UpdateView();
        UpdateView_Button();
        UpdateReward();
        // With no inning ahead the list is emptied, in step with the m_empty mark set by
        // UpdateView.
        var rounds = War.InningAhead is null ? null : GuildWarRoundDataTable.instance.GetBySeason(War.CurSeasonIndex);
        m_scrollViewTemplate.SetData(rounds ?? []);
    }

    private void UpdateView()
    {
        var guild = Guild.Guild;
        m_realmImage.Sprite = GuildManager.GetRealmSprite((E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0));
        (m_guildLv.Text, m_guildName.Text) = (GuildLooks.Level(guild.guildLevel), guild.guildName);
        m_guildGuild.Text = GuildManager.GuildMaxValueCheckString(guild.gold);

        var (win, lose, draw, byDefault) = (0, 0, 0, 0);
        War.GetSeasonScore(War.CurSeasonIndex, ref win, ref lose, ref draw, ref byDefault);
        m_seasonScore.Text = TextEnum.GUILDWAR_UI_8.Text(win + byDefault, draw, lose);
        // The held rating belongs to the bundle NowSeasonBundleIndex. If the current season lies
        // in another bundle, the default rating from the config is shown instead; a season without
        // a bundle keeps the held one.
        var isRated = GuildWarSeasonBundleDataTable.instance.GetDataBySeason(War.CurSeasonIndex) is not { } bundle || bundle.SeasonBundle == War.NowSeasonBundleIndex;
        var rating = isRated ? War.NowSeasonBundleRating : CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildWarDefaultRating, 0);
        m_rating.Text = TextEnum.GUILDWAR_UI_9.Text(StringUtil.StringThousandsSeperate(rating));

        var ahead = War.InningAhead;
        m_guildWarCost.Text = StringUtil.StringThousandsSeperate(ahead?.GuildGoldCost ?? 0);
        (m_empty.Active, m_scrollLine.Active, m_guildRequestButton.Interactable) = (ahead is null, ahead is not null, ahead is not null);
        m_seasonCount.Text = War.CurSeasonIndex < 1 ? "" : TextEnum.GUILDWAR_UI_12.Text(GuildWarSeasonDataTable.instance.GetDay(War.CurSeasonIndex));
    }

    private void UpdateView_Button()
    {
        // A season index below 1 also allows applying, but matching under way forbids it either
        // way.
        var canApply = (War.CanRequestJoin() || War.CurSeasonIndex < 1) && !War.IsMatching;
        // After this method exactly one of the three is active: the battle goes first, then
        // canApply decides between the request and its completed mark. OnGuildWarRequest reads
        // that mark, so its visibility also blocks another application.
        m_battleJoinn.Active = War.CanBattleJoin();
        m_joinRequest.Active = canApply && !m_battleJoinn.Active;
        m_joinRequestComplete.Active = !canApply && !m_battleJoinn.Active;
        m_joinIndicator.Active = War.CanRequstJoinAndTime();
        m_guildRequestButton.LooksDisabled = War.GuildTimeTable is null;
        m_guildRequestButton.Owner.Active = Guild.ChecktGuildAuth();
        // The opposite of the button, so a member without the authority sees this in its place.
        m_joinDisable.Active = !m_guildRequestButton.Owner.Active;
    }
}

/// <summary>A round with its innings.</summary>
public sealed class UI_GuildWarBoard_SeasonItem : ScrollViewSlot
{
    public SceneObject m_activeRound;
    public Label m_roundCount;
    public UI_GuildWarBoard_SeasonRound[] m_guildWarSeaconRound = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildWarRoundData round)
            return;

        // Season and round are compared together, since the round number alone could match a round
        // of another season.
        m_activeRound.Active = UserDataStorage.GuildWarInfo.Value.InningAhead is { } ahead && (ahead.Season, ahead.Round) == (round.Season, round.Round);
        m_roundCount.Text = TextEnum.GUILDWAR_UI_18.Text(round.Round);
        // The position in the array is the inning's index, counted from 0.
        for (var i = 0; i < m_guildWarSeaconRound.Length; i++)
            m_guildWarSeaconRound[i].UpdateView(GuildWarTimeTableDataTable.instance.GetDataByInningIndex(round.Season, round.Round, i));
    }
}
