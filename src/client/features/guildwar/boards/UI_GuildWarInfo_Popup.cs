/*
 * Lists the guild's members with their figures and shows who takes part in the guild war. The
 * popup's UpdateView sorts the members, wraps them in GuildWarMember records and gives these to
 * the scroll view, whose slots draw them. It runs again when guild or war data change and, in the
 * battle scene, when a character appears or is removed. Calls go out as packets from the popup for
 * all members or from a slot for one. Who has been called is kept in m_memberInvite and reaches
 * the slots through the records.
 */
using System.Globalization;
using Engine;

/// <summary>The members and who of them takes part. In the battle the master calls them from here.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarInfo_Popup : UIPopup, IGuildWindow
{
    /// <summary>
    /// Numbers of characters already called. It lives as long as the window, and as a set it takes
    /// a repeated call without a duplicate.
    /// </summary>
    private readonly HashSet<long> m_memberInvite = [];
    private List<long> m_connected = [];

    public Label m_partInMember;
    public Button m_guildWarEnemyInfo;
    public Button m_guildWarAllInvite;
    public SceneObject m_inviteLimit;
    public Label m_inviteLimitText;
    public UI_ScrollViewTemplate m_scrollViewTemplate;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static bool IsInBattle => SceneManager.instance.IsGuildWarScene();

    public override void OnAwake()
    {
        base.OnAwake();
        // Taken once, so members who connect later are not marked as called when SetMemberInvite
        // gets 0.
        m_connected = [.. Guild.MemberList.Where(static member => member.isConnect).Select(static member => member.charNo)];
        WhileAlive.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateView());
        WhileAlive.Bind(UserDataStorage.GuildWarInfo, (_, _) => UpdateView());
        Guild.RequestGuildMemberInfoList();
        PacketFlow_Guild.Send_CS_GuildWarPersonalRecord();
        // Outside the battle nobody can be called, so neither the character events nor the timer
        // of the button is needed.
        if (!IsInBattle)
            return;
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterObject);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterObject);
        Every(0, 0.5f, UpdateRemainButton);
    }

    public void OnEnemyInfo() => UIManager.instance.GetOrNew<UI_GuildWarEnemyInfo_Popup>().UpdateView(UI_GuildWarEnemyInfo_Popup.ENTER_TYPE.MATCH);

    public void OnAllInvite()
    {
        if (!IsInBattle || !Guild.ChecktGuildAuthMaster())
            return;
        // The end of the waiting time is kept in the war data and not in this window, so closing
        // and reopening does not shorten it.
        War.AllInviteRemainTime = (float)Clock.RealTime + GuildManager.ALL_INVITE_REFRESH_REMAIN_TIME;
        // Shows the waiting time at once instead of at the next tick of the timer.
        UpdateRemainButton();
        // Two zeros call all members; a slot sends the numbers of one member instead.
        PacketFlow_Guild.Send_CS_GuildWarInviteMember(0, 0);
    }

    public void UpdateRemainButton() => GuildManager.UpdateRemainTime(War.AllInviteRemainTime, m_inviteLimit, m_inviteLimitText, m_guildWarAllInvite);

    /// <param name="charNo">0 for all who were in the game when the window opened.</param>
    public void SetMemberInvite(long charNo)
    {
        // Only records the call. The rows show it once UpdateView has built new records.
        if (charNo == 0)
            m_memberInvite.UnionWith(m_connected);
        else
            m_memberInvite.Add(charNo);
    }

    public void OnClickHelp() => GuildWarHelp.Show(TextEnum.GUILDWAR_INFO_POPUP_HELP);

    /// <summary>
    /// In the battle, a member takes part if their character exists in this scene. Elsewhere they
    /// must be connected and on a map of the guild war type. An unknown map gives null, which does
    /// not match, and a member who left the game on such a map does not count either.
    /// </summary>
    public static bool TakesPart(GuildMemberInformation member) => IsInBattle
        ? CharacterManager.instance.GetCharacterObject(member.charNo).Exists()
        : member.isConnect && SceneDataTable.instance.Get(member.mapIndex)?.Type == SceneData.SceneType.GuildWar;

    private void OnCharacterObject(CharacterObject character) => UpdateView();

    private void UpdateView()
    {
        m_guildWarAllInvite.Owner.Active = IsInBattle && Guild.ChecktGuildAuthMaster();
        m_guildWarEnemyInfo.Interactable = War.KnowsEnemy();
        m_partInMember.Text = TextEnum.GUILDWAR_UI_24.Text(Guild.MemberList.Count(TakesPart), Guild.MemberListCount);
        // Has to come before SortedMembers is read, because the row numbers, counted from 1,
        // follow that order.
        War.SortGuildWarMemberList(E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_BATTLE);
        m_scrollViewTemplate.SetData(War.SortedMembers.Select((member, index) => new GuildWarMember(index + 1, member, m_memberInvite.Contains(member.charNo))).ToList());
    }
}

public sealed record GuildWarMember(int Number, GuildMemberInformation Info, bool IsInvited);

public sealed class UI_GuildWarInfo_PopupItem : ScrollViewSlot
{
    /// <summary>
    /// The values are indexes into m_btnState.
    /// </summary>
    public enum E_BTTON_STATE
    {
        INVITE = 0,
        ON_GOING = 1,
        PART_IN = 2,
    }

    private GuildMemberInformation? m_member;

    public Label m_guildMemberCount;
    public Image m_guildMster;
    public Label m_charName;
    public Label m_charClass;
    public SceneObject m_charAccess;
    public SceneObject m_charNoAccess;
    public Label m_charBattlePoint;
    public Label m_charAtk;
    public Label m_charDef;
    public Label m_joinCount;

    /// <summary>By <see cref="E_BTTON_STATE"/>.</summary>
    public SceneObject[] m_btnState = [];

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data leaves the slot as it was, including the member a click would call.
        if (data is not GuildWarMember { Info: var member } entry)
            return;

        // Kept for OnClickInvite, and set before UpdateView_Invite, which relies on it not being
        // null.
        m_member = member;
        (m_guildMemberCount.Text, m_charName.Text) = (entry.Number.ToString(CultureInfo.InvariantCulture), member.char_nick);
        m_charClass.Text = CharacterDataTable.instance.GetItemFromPool(member.charIndex)?.Name ?? "";
        (m_charAccess.Active, m_charNoAccess.Active) = (member.isConnect, !member.isConnect);
        m_charBattlePoint.Text = StringUtil.StringThousandsSeperate(member.BattlePoint);
        (m_charAtk.Text, m_charDef.Text) = (StringUtil.StringThousandsSeperate(member.charAtk), StringUtil.StringThousandsSeperate(member.charDef));
        m_joinCount.Text = StringUtil.StringThousandsSeperate(UserDataStorage.GuildWarInfo.Value.GetPersonalRecord(member.charNo).PlayCount);
        ShowBadge(member);
        UpdateView_Invite(entry.IsInvited, member.isConnect);
    }

    public void OnClickInvite()
    {
        LatePresses.TakeAsOne();
        if (m_member is not null)
            PacketFlow_Guild.Send_CS_GuildWarInviteMember(m_member.userNo, m_member.charNo);
    }

    private void ShowBadge(GuildMemberInformation member)
    {
        // While the battle is in play the badge stands for the commander. The return keeps the
        // badge of master or sub-master from replacing it.
        if (SceneManager.instance.IsGuildWarScene() && UserDataStorage.GuildWarInfo.Value.GuildWarMatchInfo.state == GuildWarMatchupState.MATCH_IN_PLAY)
        {
            m_guildMster.ShowCommander(member.charNo, Guild.Guild.guildNo);
            return;
        }
        var isMaster = member.charNo == Guild.Guild.masterCharNo;
        m_guildMster.Owner.Active = isMaster || Guild.IsGuildSubMaster(member.charNo);
        m_guildMster.Sprite = GuildManager.GetMasterSprite(isMaster);
    }

    private void UpdateView_Invite(bool invite, bool isConnect)
    {
        var isInBattle = SceneManager.instance.IsGuildWarScene();
        var isHere = isInBattle && UI_GuildWarInfo_Popup.TakesPart(m_member!);
        // Outside the battle all three states are off. Inside it, a member who is present shows
        // only PART_IN, and the rest can be seen only by the guild master.
        var mayCall = isInBattle && !isHere && Guild.ChecktGuildAuthMaster();
        m_btnState[(int)E_BTTON_STATE.PART_IN].Active = isHere;
        m_btnState[(int)E_BTTON_STATE.ON_GOING].Active = mayCall && invite;
        // Someone who is offline cannot be called, and the guild's master is left out as well.
        m_btnState[(int)E_BTTON_STATE.INVITE].Active = mayCall && isConnect && m_member!.charNo != Guild.Guild.masterCharNo;
    }
}
