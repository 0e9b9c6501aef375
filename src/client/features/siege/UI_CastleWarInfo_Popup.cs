/*
 * Lists the members of the player's guild, shows who is in its siege, and sends calls to those who
 * are not. UI_CastleWarInfo_Popup turns the members into CastleWarInfoData rows; the scroll view
 * passes them to UI_CastleWarInfoScrollItem, which asks the popup's static IsInSiege, IsThere and
 * IsLeader to choose its buttons. Changes to the guild or war data lead to UpdateView, which
 * builds the rows anew, and in a siege scene so do characters that appear or vanish. The limit on
 * calling everyone is refreshed by a timer in EachFrame.
 */
using Engine;
using static E_SIEGE_OPEN_CONTENTS_TYPE;

/// <summary>The guild's members: who is in its siege, and whom the war's leader can still call there.</summary>
public sealed class UI_CastleWarInfo_Popup : UIPopup, IGuildWindow
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>
    /// Characters already called. Nothing is taken out again, so a row stays marked as invited when
    /// UpdateView builds it anew.
    /// </summary>
    private readonly HashSet<long> m_MemberInvite = [];
    private float m_nextLook;

    public Label m_PartInMember, m_InviteLimitText;
    public Button m_CastleWarAllInvite;
    public SceneObject m_InviteLimit;
    public UI_ScrollViewTemplate m_ScrollViewTemplate;

    public static bool IsInSiege => SceneManager.instance.IsSiegeWarScene();

    /// <summary>The master when he is in the siege, otherwise the strongest sub-master.</summary>
    public static bool IsLeader => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber ==
        (Guild.GetMaster() is { isConnect: true } master && IsSiegeMap(master.mapIndex) ? master.charNo : Guild.GetGuildWarSubMaster());

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;

    public override void OnAwake()
    {
        WhileAlive.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateView());
        WhileAlive.Bind(UserDataStorage.CastleWarInfo, (_, _) => UpdateView());
        Guild.RequestGuildMemberInfoList();
        PacketFlow_Guild.Send_CS_GuildWarPersonalRecord();
        // Outside a siege scene IsThere goes by the members' map numbers, so characters that come
        // and go in the current scene do not matter.
        if (!IsInSiege)
            return;
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacter);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacter);
    }

    /// <param name="charNo">0 for all members.</param>
    public void SetMemberInvite(long charNo)
    {
        // With 0 the whole member list joins the set, including members who are there or offline;
        // the row itself decides whether the mark shows.
        m_MemberInvite.UnionWith(charNo == 0 ? Guild.MemberList.Select(static member => member.charNo) : [charNo]);
        UpdateView();
    }

    public void OnAllInvite()
    {
        if (!IsInSiege || !Guild.ChecktGuildAuth())
            return;
        // The deadline is set before the request goes out, so the button is limited at once and
        // not after an answer.
        CastleWar.AllInviteRemainTime = (float)Clock.RealTime + GuildManager.ALL_INVITE_REFRESH_REMAIN_TIME;
        UpdateRemainButton();
        // Two zeros call everyone, where a row's button sends one member's numbers.
        PacketFlow_Siege.Send_CS_SiegeWarInviteMember(0, 0);
    }

    protected override void EachFrame()
    {
        if (!IsInSiege || Clock.UnscaledTime < m_nextLook)
            return;
        // The remaining time runs down without a data event, so it is looked at twice a second.
        m_nextLook = Clock.UnscaledTime + SecondsBetweenLooks;
        UpdateRemainButton();
    }

    private static bool IsSiegeMap(int map) => SceneDataTable.instance.Get(map) is { } scene && SceneManager.instance.IsSiegeWarScene(scene);

    private void OnCharacter(CharacterObject character) => UpdateView();

    private void UpdateRemainButton() => GuildManager.UpdateRemainTime(CastleWar.AllInviteRemainTime, m_InviteLimit, m_InviteLimitText, m_CastleWarAllInvite);

    private void UpdateView()
    {
        m_CastleWarAllInvite.ShowIf(IsInSiege && IsLeader);
        UserDataStorage.GuildWarInfo.Value.SortGuildWarMemberList(E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_BATTLE);
        var members = Guild.MemberList;
        m_PartInMember.Text = TextEnum.GUILDWAR_UI_24.Text(members.Count(static member => IsThere(member)), members.Count);
        m_ScrollViewTemplate.SetData(members.Select((member, place) => new CastleWarInfoData(place, member, m_MemberInvite.Contains(member.charNo))).ToList());
    }

    /// <summary>
    /// Inside a siege a member counts when his character exists in this scene; outside, when his
    /// map is a siege map. Someone in another siege scene can therefore count for a viewer outside
    /// but not for one inside.
    /// </summary>
    public static bool IsThere(GuildMemberInformation member) =>
        IsInSiege ? CharacterManager.instance.GetCharacterObject(member.charNo).Exists() : IsSiegeMap(member.mapIndex);
}

public sealed record CastleWarInfoData(int Number, GuildMemberInformation GuildMemberInformation, bool Invite);

public sealed class UI_CastleWarInfoScrollItem : ScrollViewSlot
{
    private long m_userNo, m_charNo;

    public Label m_guildMemberCount, m_charName, m_charClass, m_charBattlePoint, m_charAtk, m_charDef;
    public Image m_guildMster;
    public SceneObject m_charAccess, m_charNoAccess;

    /// <summary>To invite him, also again; he is invited; he is there.</summary>
    public SceneObject[] m_btnState = [];

    public void OnClickInvite()
    {
        LatePresses.TakeAsOne();
        PacketFlow_Siege.Send_CS_SiegeWarInviteMember(m_userNo, m_charNo);
    }

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarInfoData { GuildMemberInformation: var member } row)
            return;

        var guild = UserDataStorage.GuildInfo.Value;
        (m_userNo, m_charNo) = (member.userNo, member.charNo);
        (m_guildMemberCount.Text, m_charName.Text) = ($"{row.Number + 1}", member.char_nick);
        m_charClass.Text = CharacterDataTable.instance.GetItemFromPool(member.charIndex)?.Name ?? "";
        (m_charAccess.Active, m_charNoAccess.Active) = (member.isConnect, !member.isConnect);
        m_charAtk.Text = CastleWarLooks.Number(member.charAtk);
        m_charDef.Text = CastleWarLooks.Number(member.charDef);
        m_charBattlePoint.Text = CastleWarLooks.Number(member.charAtk + member.charDef);

        var isMaster = member.charNo == guild.Guild.masterCharNo;
        m_guildMster.ShowIf(isMaster || guild.IsGuildSubMaster(member.charNo));
        if (m_guildMster.Owner.Active)
            m_guildMster.Sprite = GuildManager.GetMasterSprite(isMaster);

        // IsThere can also be true outside a siege, by the map, so IsInSiege is tested as well to
        // keep the three states off there.
        var isThere = UI_CastleWarInfo_Popup.IsInSiege && UI_CastleWarInfo_Popup.IsThere(member);
        var isCallable = UI_CastleWarInfo_Popup.IsInSiege && !isThere && UI_CastleWarInfo_Popup.IsLeader;
        m_btnState[0].Active = isCallable && member.isConnect && member.charNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        // An invited member who goes offline loses the first state and with it this one, though
        // the popup's set still holds him.
        m_btnState[1].Active = m_btnState[0].Active && row.Invite;
        m_btnState[2].Active = isThere;
    }
}
