public sealed partial class UI_GuildBoard_Situation
{
    /// <summary>
    /// Asks first, with a question that depends on whether the join type is AUTO, and sends the
    /// same request on consent either way. The guild number is copied beforehand because
    /// WhenDisabled sets the field to 0, which could happen while the question is open.
    /// </summary>
    public void OnGuiodJoin()
    {
        var guildNo = m_i64GuildNo;
        UI_BMessageBox.ShowOkCancel(m_eJoinType == E_GUILD_JOIN_TYPE.AUTO ? TextEnum.GuildInformation_20001 : TextEnum.Guild_ConfirmApplication).OnOK =
            () => Search.RequestJoinGuildReq(guildNo, 0);
    }

    /// <summary>
    /// For the player's own guild the lists are requested and the member view opens without waiting
    /// for the replies. For another guild the view opens in ShowOtherMembers, once that guild's
    /// list has been announced.
    /// </summary>
    public void OnShowGuildMember()
    {
        if (!GuildManager.instance.IsOtherGuildMember())
        {
            if (Guild.ChecktGuildAuth())
                Guild.RequestGuildJoinReqUserList();
            Guild.RequestGuildMemberInfoList();
            ShowMembers();
            return;
        }

        // The handler is added before the request goes out, so that the reply finds it in place.
        WhileAlive.Add(GuildManager.OnGuildSearchMemberList, ShowOtherMembers);
        Guild.RequestGuildSearchMemberList(m_i64GuildNo);
    }

    public void OnGuildRank() => OnFrame(static frame => frame.ShowGuildRank());

    public void OnGuildWar()
    {
        if (GuildLinks.CanOpenGuildWar())
            OnFrame(static frame => frame.ShowGuildWar());
    }

    public void OnGuildDungeon()
    {
        if (GuildLinks.CanOpen(E_CONTENT_TYPE.GUILD_DUNGEON))
            OnFrame(static frame => frame.ShowGuildDungeon());
    }

    /// <summary>
    /// Takes one step per press: without the reward flag it asks for the reward, then without the
    /// attendance flag it asks for attendance, and with both set it opens the popup. The label in
    /// UpdateView_JoinGuildInfo tests the flags in the same order, so the two have to change
    /// together.
    /// </summary>
    public void OnGuildAttend()
    {
        if (!Guild.Guild.attendanceRewardFlag)
            Guild.RequestGuildAttendReward();
        else if (!Guild.Guild.attendanceFlag)
            Guild.RequestGuildAttend();
        else
            UIManager.instance.Open<UI_GuildAttend_Popup>();
    }

    public void OnGuildDonation()
    {
        if (Guild.HasJoinedToday)
            UI_BMessageBox.Show(TextEnum.GUILD_DONATION_03);
        else
            UIManager.instance.Open<UI_GuildDonation_Popup>();
    }

    public void OnGuildDonationReward() => Guild.RequestGuildDonationReward();

    public void OnClickGuildWeeklyReward() => Guild.RequestGuildWeeklyReward();

    public void OnGuildDevelop() => UIManager.instance.Open<UI_GuildDevelop_Popup>();

    public void OnGuildOption() => UIManager.instance.Open<UI_GuildOption_Popup>();

    public void OnGuildNews() => UIManager.instance.Open<UI_GuildNews_Popup>();

    public void OnClickGuildText() => UIManager.instance.Open<UI_BMessageBox_Input>().UpdateView(m_tabType, m_tabType == TabType.Intro ? m_guildIntro : m_guildNotice);

    public void OnClickChangeGuildMaster() => UIManager.instance.Open<UI_GuildMasterChange_Popup>();

    public void OnClickChangeGuildMasterDisabled() => UI_BMessageBox.Show(TextEnum.UI_GUILDMASTER_CHANGE_MSG_03);

    public void OnClickGuildHallInfo() => UIManager.instance.Open<UI_GuildAgit_Member>();

    /// <summary>Who is there already stays: if he is alone, the fight with the boss would end with his leaving.</summary>
    public void OnClickGuildHallEnter()
    {
        if (SceneManager.instance.IsGuildHallScene())
            UIManager.instance.PageController.BackToFirst();
        else
            SceneManager.CancelMatchingFirst(Hall.StartEnterGuildHall);
    }

    private static void ShowMembers() => OnFrame(static frame => frame.ShowGuildMember());

    /// <summary>
    /// Does nothing when the guild screen is not found, so callers need no check of their own.
    /// </summary>
    private static void OnFrame(Action<UI_GuildSystem> act)
    {
        if (PacketFlow.TryGetScreen<UI_GuildSystem>(out var frame))
            act(frame);
    }

    private void ShowOtherMembers()
    {
        // Removes itself, so that a later member list does not open the view unasked.
        GuildManager.OnGuildSearchMemberList.Remove(ShowOtherMembers);
        ShowMembers();
    }
}
