/*
 * Fills the guild board from stored guild data and keeps its clocks running while it is shown.
 * Each change of the player's guild information enters through UpdateView_GuildInfo, which picks
 * the own guild, a guild whose details were asked for, or one picked in the search list. All three
 * paths meet in UpdateView_GuildInfoDetail, which stores the guild number, join type and texts
 * that the tab handler, the clocks and the click handlers read later. Own and foreign guilds then
 * differ in which controls are switched on. WhenDisabled resets the guild number and the tab, so
 * each showing starts afresh.
 */
using Engine;

/// <summary>
/// A guild at a glance: the player's own, with all that his rank allows, or another one that he may join. Which one it is follows from
/// what the player last opened.
/// </summary>
public sealed partial class UI_GuildBoard_Situation : UIBase
{
    public enum TabType
    {
        Notice = 0,
        Intro = 1,
        Max = 2,
    }

    private const float ClockPeriod = 0.5f;

    private TabType m_tabType;
    /// <summary>
    /// The guild on display, 0 while there is none. Comparing it with the player's own guild serial
    /// tells whether the board shows his own guild.
    /// </summary>
    private long m_i64GuildNo;
    /// <summary>
    /// Kept from the last guild drawn, because the join question is worded by it.
    /// </summary>
    private E_GUILD_JOIN_TYPE m_eJoinType;
    private string m_guildNotice = "", m_guildIntro = "";
    private bool m_IsGuildNoticeHide;
    /// <summary>
    /// True once the hall handlers are added for this showing. UpdateView_GuildInfo runs at each
    /// change of the guild information and would otherwise add them again.
    /// </summary>
    private bool m_isHallHeard;

    public Label m_textGuildName, m_textMasterName, m_textGuildLv, m_textGuildMember, m_textGuildCreateTime, m_GuildCategoryText;
    public Label m_textGuildRank;
    public SceneObject m_goNoRank, m_goTopRank;
    public UI_Gauge m_uiGaugeGuildFame;
    public Label m_textGuildFameExp, m_textGuildGrowGold, m_textGuildSacred;
    public Label m_textGuildShareGold, m_textGuildShareRelic, m_textGuildShareEmerald, m_ShaerMaterialRemainTime;
    public SceneObject m_containerNameChanged;
    public Label m_textNameChanged;

    /// <summary>The notice and the advertisement.</summary>
    public UI_TabControl_Basic m_uiTabControl;
    public Label m_textGuildText;
    public SceneObject m_GuildNoticeHideTextImage, m_GuildNoticeHideIconImage, m_goGuildText;

    public SceneObject m_goGuildJoinBefore, m_goGuildJoin, m_goNoneJoin;
    public Label m_textJoin, m_textJoinGold;

    public SceneObject m_goGuildAttepn, m_goAttend, m_goAttendReward, m_goAttendIndicator;
    public Label m_textAttend, m_textAttendTime;
    public SceneObject m_GuildHallObject;
    public Label m_GuildHallInfoText, m_GuildHallRaidCountText;
    public SceneObject m_goGuildWar, m_rewardIndicator, m_battleIndicator;
    public Label m_textGuildWarTime;
    public UI_ButtonState m_GuildWarButton;
    public SceneObject m_goGuildDungeon;
    public Label m_textGuildDungeonRanking;
    public UI_ButtonState m_GuildDungeonButton;

    public SceneObject m_goGuildGrow, m_goGuildNews, m_goGuildRanking, m_goWeekIndicator, m_goNewSupport;
    public SceneObject m_goGuildOption, m_goGrowUp, m_changeGuildMaster, m_changeGuildMasterDisabled;
    public SceneObject m_goGuildDonation, m_goGuildDonationReward, m_goGuildWeeklyReward;

    /// <summary>The main view's tabs; the first one has this board's red dot.</summary>
    public UI_TabControl_Basic m_tabControl;

    /// <summary>
    /// Read afresh from the storage at each use, so no handler or clock holds on to an older
    /// object.
    /// </summary>
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;
    private static GuildHallManager Hall => GuildHallManager.instance;

    public override void OnAwake() => WhileAlive.Add(m_uiTabControl.OnSelectTabEvent, OnSelectTabEvent);

    /// <summary>
    /// Chooses what to show. A player without a guild sees the guild whose details were requested,
    /// or else the one picked in the list, and with neither the board stays as it was. A member
    /// also sees the other guild while IsOtherGuildDetailInfo is set, and his own otherwise.
    /// </summary>
    public void UpdateView_GuildInfo(GuildInformation info)
    {
        if (!info.IsJoinedGuild())
        {
            if (GuildManager.instance.IsOtherGuildDetailInfo)
                UpdateView_Other(true);
            else if (Search.GetJoinGuildInfo(out var picked))
                UpdateView_ListInfo(picked);
            return;
        }
        if (GuildManager.instance.IsOtherGuildDetailInfo)
        {
            UpdateView_Other(true);
            return;
        }

        UpdateView_JoinGuildInfo(info);
        // Only the path for the own guild gets here, so a foreign guild on display never adds the
        // hall handlers.
        if (!m_isHallHeard)
        {
            m_isHallHeard = true;
            WhileShown.Add(Hall.OnGuildHallMemberInfoChanged, OnGuildHallInfoChanged);
            WhileShown.Add(Hall.OnGuildHallRaidCountChanged, OnGuildHallRaidCountChanged);
        }
        Hall.RefreshGuildHallInfo();
        // The raid count is drawn at once from what the hall manager holds; the member count is
        // written only by its handler.
        OnGuildHallRaidCountChanged();
    }

    /// <param name="other">The guild whose details arrived last; otherwise the player's own.</param>
    public void UpdateView_Other(bool other)
    {
        // With false the choice goes back to UpdateView_GuildInfo, which calls here only with
        // true, so the two cannot call each other endlessly. A guild number below 1 counts as no
        // details yet and leaves the board unchanged.
        if (!other)
            UpdateView_GuildInfo(Guild);
        else if (Search.GetOherGuildInfo() is { guildNo: >= 1 } guild)
            UpdateView_RankingInfo(guild);
    }

    /// <summary>
    /// Draws the text of the chosen tab from the stored fields, so those have to be filled before a
    /// tab is selected.
    /// </summary>
    public void OnSelectTabEvent(int tabIndex)
    {
        m_tabType = (TabType)tabIndex;
        var isNotice = m_tabType == TabType.Notice;
        // The test for 0 keeps an unfilled board from passing as the player's own guild, should
        // his serial be 0 as well.
        var isOwn = m_i64GuildNo != 0 && m_i64GuildNo == Guild.GetGuildSerial();
        m_textGuildText.Text = isNotice ? m_guildNotice : m_guildIntro == "" ? TextEnum.GuildInformation_17005245.Text() : m_guildIntro;
        // A hidden notice is marked in one of two ways: strangers get the hint in the text area,
        // members of the guild get the icon. The introduction has neither mark.
        m_GuildNoticeHideTextImage.Active = isNotice && !isOwn && m_IsGuildNoticeHide;
        m_GuildNoticeHideIconImage.Active = isNotice && isOwn && m_IsGuildNoticeHide;
    }

    protected override void WhenEnabled()
    {
        // The guild information drives the whole board; the parameter that tells what changed is
        // ignored, and everything is drawn again.
        WhileShown.Bind(UserDataStorage.GuildInfo, (info, _) => UpdateView_GuildInfo(info));
        AskForDungeonRank();
        // The three clocks run twice a second and are stopped together in WhenDisabled.
        Every(0, ClockPeriod, UpdateRemainAttendTime);
        Every(0, ClockPeriod, UpdateRemainShareMaterialResetTime);
        Every(0, ClockPeriod, UpdateGuildWarInfo);
    }

    protected override void WhenDisabled()
    {
        // Cleared so that the next showing adds the hall handlers again.
        m_isHallHeard = false;
        CancelTimers();
        // Passing false drops the part of the red dot that comes from attendance and donation; a
        // waiting guild war reward still lights it.
        UpdateView_Indicator(false);
        (m_i64GuildNo, m_tabType) = (0, TabType.Notice);
    }

    /// <summary>
    /// Draws the player's own guild. The details come first, because they set the guild number that
    /// UpdateRemainAttendTime checks further down.
    /// </summary>
    private void UpdateView_JoinGuildInfo(GuildInformation info)
    {
        var guild = info.Guild;
        UpdateView_GuildInfoDetail(guild, info.MemberListCount);
        m_changeGuildMaster.Active = info.GuildMasterChangeable;
        m_changeGuildMasterDisabled.Active = !info.GuildMasterChangeable;
        ShowOwnControls(true);

        // Exactly one of these three buttons is on. Without the donation reward flag it is the
        // donation reward; with that flag but no activity flag it is the weekly reward; with both
        // set it is the donation itself.
        m_goGuildDonationReward.Active = !guild.donationRewardFlag;
        m_goGuildWeeklyReward.Active = guild.donationRewardFlag && !guild.activityRewardFlag;
        m_goGuildDonation.Active = guild is { donationRewardFlag: true, activityRewardFlag: true };
        m_goGuildOption.Active = m_goGuildText.Active = m_goGrowUp.Active = info.ChecktGuildAuth();
        m_goWeekIndicator.Active = IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK);
        m_goNewSupport.Active = GuildManager.instance.IsNewReqRecv();

        m_goAttendReward.Active = !guild.attendanceRewardFlag;
        m_goAttend.Active = guild.attendanceRewardFlag;
        // Lit until both steps are done: with the reward flag set and the attendance flag unset,
        // for example, it is still on.
        m_goAttendIndicator.Active = !guild.attendanceRewardFlag || !guild.attendanceFlag;
        // Tests the flags in the same order as OnGuildAttend, so that the label names what a press
        // will do.
        m_textAttend.Text = (!guild.attendanceRewardFlag ? TextEnum.GuildInformation_20061
            : guild.attendanceFlag ? TextEnum.GuildInformation_20063 : TextEnum.GuildInformation_20062).Text();
        UpdateRemainAttendTime();
        UpdateView_Indicator(true);
    }

    /// <summary>The guild that the player picked in the list.</summary>
    private void UpdateView_ListInfo(in GuildInfo guild) => ShowStrangeGuild(guild, guild.joinReqType == E_GUILD_JOIN_REQ_TYPE.ALLOW);

    /// <summary>A guild that was opened from a ranking or from one of its members.</summary>
    private void UpdateView_RankingInfo(in GuildInfo guild)
    {
        // The realm is compared with a nullable index, so without a selected realm the result is
        // false and joining is not offered.
        var isAlly = (int)guild.realm == UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;
        // Unlike a guild from the list, one opened here may be shown to a player who already has a
        // guild or belongs to another realm, so both are checked besides the join setting.
        ShowStrangeGuild(guild, !Guild.IsJoinedGuild() && isAlly && guild.joinReqType == E_GUILD_JOIN_REQ_TYPE.ALLOW);
        // The player may open his own guild this way. It is not joinable for him, so
        // ShowStrangeGuild has just switched the refusal on, and it is taken off again here.
        if (guild.guildNo == Guild.GetGuildSerial())
            m_goNoneJoin.Active = false;
    }

    /// <summary>
    /// Draws a guild as an outsider sees it. Everything that UpdateView_JoinGuildInfo may have
    /// switched on for the own guild has to go off here, since the same board serves both; a new
    /// control for members belongs in one of the two lists.
    /// </summary>
    private void ShowStrangeGuild(in GuildInfo guild, bool isJoinable)
    {
        UpdateView_GuildInfoDetail(guild, guild.memberCount);
        m_textJoin.Text = (guild.joinType == E_GUILD_JOIN_TYPE.AUTO ? TextEnum.GuildInformation_20065 : TextEnum.Guild_AskToJoin).Text();
        ShowOwnControls(false);
        foreach (var control in new[]
        {
            m_goGuildOption, m_goGuildText, m_goGrowUp, m_goGuildDonation, m_goGuildDonationReward, m_goGuildWeeklyReward, m_goAttendReward,
            m_goWeekIndicator, m_goAttendIndicator, m_goNewSupport, m_changeGuildMaster, m_changeGuildMasterDisabled,
        })
        {
            control.Active = false;
        }
        (m_goGuildJoin.Active, m_goNoneJoin.Active) = (isJoinable, !isJoinable);
        UpdateView_Indicator(false);
    }

    /// <summary>
    /// Switches the block for outsiders against the controls for members. For a foreign guild
    /// m_goNoneJoin is left to the caller, which knows whether joining is possible.
    /// </summary>
    private void ShowOwnControls(bool isOwn)
    {
        m_goGuildJoinBefore.Active = !isOwn;
        if (isOwn)
            m_goNoneJoin.Active = false;
        foreach (var control in new[] { m_goGuildAttepn, m_GuildHallObject, m_goGuildWar, m_goGuildDungeon, m_goGuildGrow, m_goGuildNews, m_goGuildRanking })
            control.Active = isOwn;
    }

    /// <summary>
    /// The part common to own and foreign guilds. The member count is a parameter because the own
    /// guild takes it from its member list and a foreign one from its record.
    /// </summary>
    private void UpdateView_GuildInfoDetail(in GuildInfo guild, int memberCount)
    {
        (m_textGuildName.Text, m_textMasterName.Text) = (guild.guildName, guild.masterCharNick);
        m_textGuildMember.Text = GuildLooks.Count(memberCount, guild.maxMemberCount);
        m_textGuildGrowGold.Text = GuildManager.GuildMaxValueCheckString(guild.gold);
        m_textGuildSacred.Text = GuildManager.GuildMaxValueCheckString(guild.relic);
        m_textGuildShareGold.Text = GuildManager.GuildMaxValueCheckString(guild.guildShareGoldThisWeek);
        m_textGuildShareRelic.Text = GuildManager.GuildMaxValueCheckString(guild.guildShareRelicThisWeek);
        m_textGuildShareEmerald.Text = GuildManager.GuildMaxValueCheckString(guild.guildShareEmeraldThisWeek);
        m_textGuildLv.Text = GuildLooks.Level(guild.guildLevel);
        m_textGuildCreateTime.Text = GuildManager.ConvertToTimeText(guild.guildCreateTime, false);
        GuildLooks.ShowRank(guild.guildWeeklyRank, m_textGuildRank, m_goNoRank, m_goTopRank);
        GuildLooks.ShowExperience(guild.guildLevel, guild.guildExp, guild.guildExpMax, m_uiGaugeGuildFame, m_textGuildFameExp);
        GuildLooks.ShowFormerName(guild.beforeGuildName, guild.guildName, m_containerNameChanged, m_textNameChanged);
        m_GuildCategoryText.Text = guild.GetGuildCategoryString();
        m_textJoinGold.Text = UtilCode.UnitPoint(CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildJoinGold, 0));

        (m_i64GuildNo, m_eJoinType, m_IsGuildNoticeHide) = (guild.guildNo, guild.joinType, guild.isNoticeHide);
        (m_guildNotice, m_guildIntro) = (guild.notice ?? "", guild.introduction ?? "");
        // Selected only after the number, the notice flag and the texts are stored, because
        // OnSelectTabEvent reads them. Passing m_tabType keeps the player's tab when new data
        // arrives.
        m_uiTabControl.SelectTabView((int)m_tabType);
        ShowDungeonRank();
    }

    /// <summary>
    /// Sets the red dot on the first tab of the main view, which stays visible to the player from
    /// elsewhere; it therefore reads the stored own guild and not the one on display.
    /// </summary>
    private void UpdateView_Indicator(bool isMyGuild)
    {
        var guild = Guild.Guild;
        // One unset flag among the four is enough, but only when the own guild is on display.
        var waits = isMyGuild && !(guild is { attendanceRewardFlag: true, donationRewardFlag: true, attendanceFlag: true, activityRewardFlag: true });
        // A season or round reward of the guild war counts regardless of isMyGuild.
        m_tabControl.SetTabButtonTagAttention(0, waits || UserDataStorage.GuildWarInfo.Value.RewardType is GuildWarRewardType.SEASON or GuildWarRewardType.ROUND);
    }

    /// <summary>It changes with each floor that a member clears, and with the guild.</summary>
    private void AskForDungeonRank()
    {
        // With the dungeon locked nothing is asked, and ShowDungeonRank puts the lock text where
        // the rank would stand.
        if (GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_DUNGEON))
            return;
        // Added before the request is sent, so that the reply is not missed.
        WhileShown.Add(PacketFlow_Rank.RxRankInfo, UpdateGuildDungeonRankingInfo);
        PacketFlow_Rank.Send_CS_RankInfo(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK);
    }

    private void ShowDungeonRank()
    {
        m_GuildDungeonButton.SetIndicatorState(IndicatorManager.DungeonGuildIndicatorInformation.IndicatorState);
        if (GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_DUNGEON))
            m_textGuildDungeonRanking.Text = UserDataStorage.ContentLimitInfo.Value.GetLockText(E_CONTENT_TYPE.GUILD_DUNGEON);
        else
            UpdateGuildDungeonRankingInfo();
    }

    /// <summary>
    /// Reads the stored weekly dungeon rank, so it serves both the reply and a plain redraw.
    /// Without a stored entry the label keeps its text; rank 0 means that there is no record.
    /// </summary>
    private void UpdateGuildDungeonRankingInfo()
    {
        if (UserDataStorage.RankInfo.Detail.Value.Get(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK) is { RankScore: var score })
            m_textGuildDungeonRanking.Text = score.Rank == 0 ? TextEnum.Ranking_NoRecord.Text() : TextEnum.Guild_DungeonRank.Text(score.Rank, score.Score);
    }

    private void OnGuildHallInfoChanged() => m_GuildHallInfoText.Text = $"{Hall.GuildHallMemberCount}/{Guild.Guild.maxMemberCount}";

    private void OnGuildHallRaidCountChanged() => m_GuildHallRaidCountText.Text = Hall.GuildHallRaidCountText;

    private void UpdateRemainAttendTime()
    {
        // Another guild may be on display, and then the player's own attendance must not be
        // written into it.
        if (m_i64GuildNo != Guild.GetGuildSerial())
            return;
        // Once both flags are set there is nothing left to count down to, and a fixed text takes
        // the place of the time until the next attendance start.
        m_textAttendTime.Text = Guild.Guild is { attendanceFlag: true, attendanceRewardFlag: true }
            ? TextEnum.GuildInformation_20064.Text()
            : GuildLooks.TimeLeft(GuildLooks.NextDay(CommonConfigData.Keys.GuildAttendStartHour));
    }

    private void UpdateRemainShareMaterialResetTime() => m_ShaerMaterialRemainTime.Text = GuildLooks.TimeLeft(
        GuildLooks.NextWeek(CommonConfigData.Keys.GuildShareMaterialStartDay, CommonConfigData.Keys.GuildShareMaterialStartHour));

    /// <summary>
    /// Runs on a clock, so it follows the war's remaining time and both marks without a message
    /// from elsewhere.
    /// </summary>
    private void UpdateGuildWarInfo()
    {
        if (GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_WAR))
        {
            m_GuildWarButton.LockButton();
            m_textGuildWarTime.Text = UserDataStorage.ContentLimitInfo.Value.GetLockText(E_CONTENT_TYPE.GUILD_WAR);
            // The clock stops itself, as the lock text needs no repeating; WhenEnabled starts it
            // again at the next showing.
            CancelTimer(UpdateGuildWarInfo);
            return;
        }

        m_GuildWarButton.UnlockButton();
        UserDataStorage.GuildWarInfo.Value.GetGuildWarRemainTime(out var text);
        m_textGuildWarTime.Text = text;
        m_rewardIndicator.Active = GuildIndicatorInformation.IsAttention_Season() || GuildIndicatorInformation.IsAttention_Rank();
        // The reward mark goes first, so the two are never lit together. It has to be set on the
        // line before, because its state is read back here.
        m_battleIndicator.Active = !m_rewardIndicator.Active && UserDataStorage.GuildWarInfo.Value.CanBattleJoin();
    }
}
