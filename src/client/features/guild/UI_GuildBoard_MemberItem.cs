/*
 * Fills one reused row with a member and decides which actions the player may take on that member.
 * UpdateView must run first: it stores the member and the board, which the click handlers and the
 * button rules read afterwards. Rows of the own guild and of another guild take separate paths for
 * buttons and rank picture. After that only the summon wait changes by itself, followed in
 * EachFrame; any other change needs a new UpdateView.
 */
using Engine;

/// <summary>A member in the list.</summary>
public sealed class UI_GuildBoard_MemberItem : BComponent
{
    private GuildMemberInformation? m_member;
    private UI_GuildBoard_Member? m_board;
    /// <summary>
    /// The seconds last written to the label, kept so that EachFrame can tell when the text is out
    /// of date.
    /// </summary>
    private int m_shownSeconds = -1;

    public Image m_imageClass, m_imageGuildMaster;
    public Label m_textLevel, m_textName, m_textAttack, m_textDefence, m_textWeeklyPoint, m_textActivityPoint, m_textTotalPoint, m_textConnect;
    [Optional] public Label? m_textConnectTitle;
    public SceneObject m_goAdminBtn, m_goOutBtn, m_goDetailBtn, m_goMailBtn;
    public Button m_btnFollow, m_btnSummon;
    public SceneObject m_goSummonCoolTime;
    public Label m_textSummonCoolTime;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static long OwnNumber => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    public void UpdateView(GuildMemberInformation member, UI_GuildBoard_Member board)
    {
        (m_member, m_board) = (member, board);
        (m_textLevel.Text, m_textName.Text) = (GuildLooks.Level(member.charLevel), member.char_nick);
        (m_textAttack.Text, m_textDefence.Text) = (UtilCode.UnitPoint(member.charAtk), UtilCode.UnitPoint(member.charDef));
        (m_textWeeklyPoint.Text, m_textActivityPoint.Text) = (UtilCode.UnitPoint(member.weeklyDonationPoint), UtilCode.UnitPoint(member.weeklyActivityPoint));
        m_textTotalPoint.Text = UtilCode.UnitPoint(member.totalDonationPoint);
        // Three cases: an offline member shows the time of the last logout, one online with a
        // display index below 1 gets a fixed text, and any other shows the channel title.
        m_textConnect.Text = !member.isConnect ? GuildManager.ConvertToTimeText(member.lastLogoutEpochTime, true)
            : member.m_HostDisplayIndex < 1 ? TextEnum.GuildInformation_17050047.Text()
            : UserDataStorage.ChannelInfo.Value.GetChannelTitle(member.gameServerIndex, member.m_HostDisplayIndex, txtColor: true);
        m_textConnectTitle.Write((member.isConnect ? TextEnum.GuildInformation_17050002 : TextEnum.Guild_Offline).Text());
        GuildLooks.ShowClass(member.charIndex, m_imageClass);
        if (GuildManager.instance.IsOtherGuildMember())
            UpdateView_ButtonOther(member.charNo);
        else
            UpdateView_Button(member.charNo);
        // Comes last because a reused row still holds the wait of its previous member, and
        // EachFrame would not notice if the online state alone differed.
        ShowSummonCoolTime();
    }

    public void OnClickAdmin()
    {
        if (m_member is not { } member || !m_board.Exists())
            return;

        // Beside the row, but not below the board.
        m_board.CheckAdminButtons(member.charNo);
        var board = Box.Of(m_board.Owner);
        var place = board.FromScreen(Box.Of(Owner).ToScreen(default)).Y;
        // The larger Y wins, as Y grows upwards. With the board's lower edge at -300 and a menu
        // 120 high, a row at -250 puts the menu at -180, while a row at 50 keeps it at 50.
        m_board.SetPosition(Math.Max(place, board.Rect.Y + m_board.GetHeight()), member.charNo);
    }

    public void OnClickOut()
    {
        // A master cannot leave while others remain and only gets a message. Anyone else is asked
        // first, and the last member, master or not, is asked with a different text.
        if (Guild.ChecktGuildAuthMaster() && Guild.MemberListCount > 1)
            UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_01);
        else
            GuildWindows.Ask(Guild.MemberListCount > 1 ? TextEnum.GuildInformation_20018 : TextEnum.Guild_LeaveAsLast, Guild.RequestGuildLeave);
    }

    public void OnClickDetail() => PacketFlow_Friend.Send_CS_CharacterPublicInfo(m_member!.userNo, m_member.charNo);

    public void OnClickMail() => UserDataStorage.MailBoxInfo.Value.SendMessage(m_member!.char_nick, m_member.userNo, m_member.charNo);

    public void OnClickFollow()
    {
        // The pattern fails both for a row without a member and for a member who is offline, so
        // both end in the same message.
        if (m_member is not { isConnect: true } member)
        {
            UI_BMessageBox.Show(TextEnum.GuildInformation_100315);
            return;
        }
        SceneManager.instance.FollowUser(
            member.gameServerIndex, member.userNo, member.charNo, member.char_nick, member.mapIndex, E_FIELD_JOIN_TYPE.GUILD_MEMBER, member.m_HostDisplayIndex, member.m_FieldSn, false);
    }

    public void OnClickSummon() => SceneManager.instance.RequestSummmonUser(
        m_member!.userNo, m_member.charNo, m_member.char_nick, m_member.mapIndex, E_FIELD_JOIN_TYPE.GUILD_MEMBER, useMsgBox: true);

    protected override void EachFrame()
    {
        // Checked every frame, but the controls are written only when the number of seconds
        // differs from the one on show.
        if (m_member is not null && GetSummonSecondsLeft() != m_shownSeconds)
            ShowSummonCoolTime();
    }

    private void UpdateView_Button(long charNo)
    {
        var (isOwn, isMaster) = (charNo == OwnNumber, Guild.ChecktGuildAuthMaster());
        // Counts sub-masters as well as the master, which matters for the admin button below.
        var isLeader = charNo == Guild.Guild.masterCharNo || Guild.IsGuildSubMaster(charNo);
        // A master gets the button on everyone but himself. Others with guild authority get it
        // only on members who are neither master nor sub-master, so equals cannot manage each
        // other.
        m_goAdminBtn.Active = !isOwn && (isMaster || (Guild.ChecktGuildAuth() && !isLeader));
        m_goOutBtn.Active = isOwn;
        m_goDetailBtn.Active = m_goMailBtn.Active = !isOwn;
        m_btnFollow.ShowIf(!isOwn);
        m_btnSummon.ShowIf(!isOwn);
        m_btnFollow.Interactable = m_member!.isConnect;
        // In the own guild every type but NONE has a picture, excellent members included; in
        // another guild only master and sub-master do.
        ShowRank(m_member.guildMemberType != E_GUILD_MEMBER_TYPE.NONE, GuildManager.GetMamberTypeSprite(m_member.guildMemberType));
    }

    private void UpdateView_ButtonOther(long charNo)
    {
        // Only the detail button remains for another guild. Buttons must be switched off
        // explicitly, as the row may have shown an own member before.
        m_goAdminBtn.Active = m_goOutBtn.Active = m_goMailBtn.Active = false;
        m_btnFollow.ShowIf(false);
        m_btnSummon.ShowIf(false);
        m_goDetailBtn.Active = true;
        var type = m_member!.guildMemberType;
        var isMaster = type == E_GUILD_MEMBER_TYPE.MASTER;
        ShowRank(isMaster || type == E_GUILD_MEMBER_TYPE.SUBMASTER, GuildManager.GetMasterSprite(isMaster));
    }

    private void ShowRank(bool isShown, Sprite? sprite)
    {
        m_imageGuildMaster.ShowIf(isShown);
        // A hidden picture keeps its old sprite, so callers may pass whatever their lookup gives
        // for members without a rank.
        if (isShown)
            m_imageGuildMaster.Sprite = sprite;
    }

    private int GetSummonSecondsLeft() => SceneManager.instance.GetSummonSecondsLeft(m_member!.charNo);

    private void ShowSummonCoolTime()
    {
        m_shownSeconds = GetSummonSecondsLeft();
        m_goSummonCoolTime.Active = m_shownSeconds > 0;
        m_textSummonCoolTime.Text = FormattableString.Invariant($"{m_shownSeconds}");
        // Both conditions are needed: an online member with 5 seconds left stays blocked until the
        // count reaches 0, and an offline one stays blocked even then.
        m_btnSummon.Interactable = m_shownSeconds == 0 && m_member!.isConnect;
    }
}
