/*
 * Shows a party in one of several modes and, in the ready check, lets the master choose members
 * and start a match. SetPartyInfo, SetOtherPartyInfo or SetMatchingInfo comes first and ends in
 * Show, which stores mode and party. UpdateMembers then judges each user, fills the rows and
 * finishes with UpdateSelection, which prunes m_SelectedMemberList and marks the rows. Changes in
 * the party run through the same path and ask for live info again if somebody is new. Kicking is a
 * mode entered from another one, to which cancelling returns.
 */
using Engine;
using static PartyMatchingManager;
using InviteState = PartyUser.UserInviteState;

/// <summary>The party window: the player's party or another one, and the ready check in which the master chooses who comes along.</summary>
public sealed class UI_PartyPopup : UI_MatchPopup
{
    public enum UITypes
    {
        None = 0,
        PartyInfo = 1,
        InviteMatchContents = 2,
        KickUser = 3,
        OtherPartyInfo = 4,
    }

    public Label m_Title;
    public SceneObject m_MapInfo;
    public SceneObject m_BattleFieldDescription;
    public SceneObject m_PartyInfo;
    public Label m_PartyMessage;
    public UI_PartyPopupUserItem[] m_PartyMemberListItem = [];
    public Button m_KickMemberButton;
    public Button m_CancelKickMemberButton;
    public Button m_RequestMatchButton;
    public Button m_RequestPartyJoinButton;
    public SceneObject m_RefreshTimeObject;
    public Label m_RefreshTimeText;

    /// <summary>
    /// The chosen members without the master, who is implied. A change of mode empties it, and
    /// UpdateSelection removes whoever no longer qualifies, so RequestMatch can pass it on as it
    /// is.
    /// </summary>
    private readonly List<PartyUser> m_SelectedMemberList = [];
    private StringUtil.UpdateTimeData m_AppliedTimeData;
    private UITypes m_UIType, m_prevUIType;
    /// <summary>
    /// An empty party until Show sets the real one, so the methods here need no null check.
    /// </summary>
    private Party m_Party = new();
    private PartyMatchTypes m_PartyMatchingType;
    private int m_SubType, m_NeedTicketCount;
    private uint m_SubType2;

    /// <summary>The content's map; for a dimension raid and a skirmish its rule.</summary>
    public int MapIndex { get; private set; }

    /// <summary>
    /// False in KickUser mode even if that was entered from the ready check; users are then judged
    /// by their map only.
    /// </summary>
    private bool IsReadyCheck => m_UIType == UITypes.InviteMatchContents;

    /// <summary>Somebody has joined since the last inquiry. He can't be chosen until the next, so that one doesn't wait.</summary>
    private bool HasNewcomer => m_Party.MemberList.Exists(static member => !member.InitLiveInfo);

    public override void OnAwake()
    {
        WhileAlive.Add(PartyManager.instance.OnUpdatePlayerParty, OnUpdateParty);
        WhileAlive.Add(PartyManager.instance.OnPlayerLeaveParty, _ => Close());
        WhileAlive.Add(UIPage_Visit.Opened, () => SetActiveObject(false));
        WhileAlive.Add(UIPage_Visit.Closed, () => SetActiveObject(true));
        foreach (var row in m_PartyMemberListItem)
        {
            WhileAlive.Add(row.OnSelect, OnSelectRow);
            WhileAlive.Add(row.OnClickViewUserInfo, static user => PacketFlow_Friend.Send_CS_CharacterPublicInfo(user.UserNumber, user.CharacterNumber));
        }
    }

    public void SetPartyInfo(Party party) => Show(UITypes.PartyInfo, party);

    public void SetOtherPartyInfo(Party party) => Show(UITypes.OtherPartyInfo, party);

    public void SetMatchingInfo(PartyMatchTypes matchingType, int mapIndex, int requireTicket, int subType, uint subType2)
    {
        (m_PartyMatchingType, MapIndex, m_NeedTicketCount, m_SubType, m_SubType2) = (matchingType, mapIndex, requireTicket, subType, subType2);
        // The content fields are set before this call because Show uses them to draw the map and
        // judge the members. Without a party an empty one is shown, in which nobody can be chosen.
        Show(UITypes.InviteMatchContents, PartyManager.instance.PlayerParty ?? new());
    }

    public void SetUIType(UITypes type)
    {
        // The previous mode is recorded only on a real change. A second press on kick would
        // otherwise store KickUser as the mode to return to, and cancelling would lead nowhere.
        if (type != m_UIType)
            (m_prevUIType, m_UIType) = (m_UIType, type);
        ApplyUIType();
    }

    /// <param name="callPacket">His tickets are known now. Whoever was chosen and can still come along stays so.</param>
    public void UpdateUserState(PartyUser user, bool callPacket)
    {
        user.SetUserState(user.IsPlayer ? InviteState.CanInvite : GetUserState(user));
        // UpdateMembers calls this method itself and passes false; with true the two would call
        // each other without end.
        if (callPacket)
            UpdateMembers();
    }

    public void ClearSelectedUserList() => m_SelectedMemberList.Clear();

    public void OnClickKickUser() => SetUIType(UITypes.KickUser);

    /// <summary>Who has changed meanwhile was judged without the content that the ready check is for.</summary>
    public void OnClickCancelKickUser()
    {
        // The mode goes back first, since GetUserState judges by it. The change also empties the
        // selection, so members chosen before the kick mode must be chosen again.
        SetUIType(m_prevUIType);
        UpdateMembers();
    }

    public void OnClickRefresh()
    {
        RequestLiveInfo(force: false);
        UpdateRefreshTime();
    }

    public void OnClickJoinParty()
    {
        PacketFlow_Party.CS_PartyPlayJoinRequest(m_Party.PartyKey);
        Close();
    }

    public void OnClickRequestMatch()
    {
        // The match is requested by a different number for each type: RuleIndex for a skirmish,
        // Index for a battlefield, MapIndex for the rest. MapIndex is also used if the rule isn't
        // found. The lambda that stores the chosen rule is passed on, not run here.
        if (m_PartyMatchingType == PartyMatchTypes.SiegeSkirmish && SiegeSkirmishRuleDataTable.instance.Get(MapIndex) is { } skirmish)
            RequestMatch(skirmish.RuleIndex, () => SiegeSkirmishManager.instance.SelectRuleData = skirmish);
        else if (m_PartyMatchingType == PartyMatchTypes.BattleField && BattleFieldRuleDataTable.instance.GetUseMapIndex(MapIndex) is { } battlefield)
            RequestMatch(battlefield.Index, () => BattleFieldManager.instance.SelectRuleData = battlefield);
        else
            RequestMatch(MapIndex, null);
    }

    protected override void WhenStarted()
    {
        // Forced only if a member has no live info yet. This works on the party and mode that Show
        // stored.
        InquireLiveInfo(HasNewcomer);
        UpdateRefreshTime();
        Every(1, 1, UpdateRefreshTime);
        InquireTickets();
    }

    private void Show(UITypes type, Party party)
    {
        (m_UIType, m_Party) = (type, party);
        party.UpdatePlayerInfo();
        // Rows get their mode before UpdateMembers gives them their users. The mode was written
        // directly to m_UIType, so m_prevUIType keeps its value.
        ApplyUIType();
        if (IsReadyCheck)
            UpdateMapInfo();
        UpdateMembers();
    }

    private void ApplyUIType()
    {
        ClearSelectedUserList();
        foreach (var row in m_PartyMemberListItem)
            row.SetUIType(m_UIType);

        // The kick mode keeps the title of the mode it was entered from.
        if (m_UIType != UITypes.KickUser)
            m_Title.Text = (IsReadyCheck ? TextEnum.Party_UI_Title_CheckReady : TextEnum.Party_UI_Title_InfoParty).Text();
        m_MapInfo.Active = IsReadyCheck;
        m_PartyInfo.Active = !IsReadyCheck;
        UpdateKickButton();
        m_CancelKickMemberButton.ShowIf(m_UIType == UITypes.KickUser);
        m_RequestMatchButton.ShowIf(IsReadyCheck);
        m_RequestPartyJoinButton.ShowIf(m_UIType == UITypes.OtherPartyInfo);
        UpdateSelection();
    }

    /// <summary>
    /// In the ready check the button shows without a test for the master; in PartyInfo only the
    /// master gets it. In kick mode it is hidden and the cancel button shows instead.
    /// </summary>
    private void UpdateKickButton() => m_KickMemberButton.ShowIf(IsReadyCheck || (m_UIType == UITypes.PartyInfo && m_Party.IsPlayerMasterOfParty));

    private void UpdateMapInfo()
    {
        // Unlike the other screens, this one is given the map of a battlefield.
        if ((m_PartyMatchingType == PartyMatchTypes.BattleField ? MapIndex : GetMapOfRule(m_PartyMatchingType, MapIndex)) is not { } map)
            return;

        ShowContent(map, GetMatchUserCountText(m_PartyMatchingType, map));
        m_BattleFieldDescription.Active = HasFreePass(m_PartyMatchingType);
    }

    private void UpdateMembers()
    {
        // The party's own title wins, then a text made from the master's name. A null title fails
        // the length pattern just as an empty one does.
        m_PartyMessage.Text = m_Party switch
        {
            { PartyTitle.Length: > 0 } party => party.PartyTitle,
            { MasterUser: { } master } => TextEnum.PARTY_WITHOUT_TITLE.Text(master.CharacterNick),
            _ => "",
        };
        // States are set before the rows get their users, because SetPartyUser writes the state
        // line from InviteState.
        foreach (var member in m_Party.MemberList)
            UpdateUserState(member, callPacket: false);
        foreach (var invited in m_Party.InvitedUserList)
            invited.SetUserState(InviteState.InvitingParty);

        foreach (var (place, row) in m_PartyMemberListItem.Index())
        {
            var user = m_Party.GetUserAt(place);
            // Must precede SetPartyUser, which chooses the ticket line by this type.
            row.SetPartyMatchTypes(user is null ? PartyMatchTypes.None : m_PartyMatchingType);
            row.SetPartyUser(user);
            row.SetMaster(user is not null && user == m_Party.MasterUser);
        }
        // Must come last: SetPartyUser takes the selection mark off each row, and this call puts
        // the valid marks back.
        UpdateSelection();
    }

    /// <summary>Who has left or can no longer come along drops out; the master always comes.</summary>
    private void UpdateSelection()
    {
        m_SelectedMemberList.RemoveAll(user => user.InviteState != InviteState.CanInvite || user == m_Party.MasterUser || !m_Party.MemberList.Contains(user));
        foreach (var row in m_PartyMemberListItem)
            row.SetSelect(IsReadyCheck && row.GetPartyUser() is { } user && (user == m_Party.MasterUser || m_SelectedMemberList.Contains(user)));
        // At least one member besides the master is needed. The master's row is marked as well but
        // isn't counted: master and one chosen member give a count of 1.
        m_RequestMatchButton.Interactable = m_SelectedMemberList.Count > 0;
    }

    private InviteState GetUserState(PartyUser user)
    {
        // Being offline outranks all other reasons.
        if (user is PartyMember { MemberState: PartyMemberState.OFFLINE })
            return InviteState.NotConnect;
        if (!IsReadyCheck)
            return GetMatchUserInviteStateByMapIndex(user.MapIndex);

        var state = GetUserInviteState(m_PartyMatchingType, MapIndex, m_SubType, user);
        // A lack of tickets replaces only CanInvite, so a reason found earlier stays visible.
        return state == InviteState.CanInvite && user.IsShortOfTickets(m_NeedTicketCount) ? InviteState.TicketLimmit : state;
    }

    private void OnSelectRow(UI_PartyPopupUserItem row, PartyUser? user)
    {
        if (user is null)
        {
            // An empty row leads to the invitation, but only if the player is master and the
            // window shows his own party, not another one.
            if (PartyManager.instance.IsPlayerMasterOfParty && m_Party.PartyKey == PartyManager.instance.PlayerParty?.PartyKey)
                UIManager.instance.New<UI_PartyInvitePopup>().SetPartyInviteUI();
        }
        else if (IsReadyCheck)
        {
            LatePresses.TakeAsOne();
            // Remove returns false if the user wasn't chosen, and then he is added, so each press
            // toggles him. UpdateSelection takes him out again at once if he is the master or
            // can't come along.
            if (!m_SelectedMemberList.Remove(user))
                m_SelectedMemberList.Add(user);
            UpdateSelection();
        }
    }

    private void OnUpdateParty(Party party)
    {
        // It may have another master now.
        UpdateKickButton();
        UpdateMembers();
        if (HasNewcomer)
            RequestLiveInfo(force: true);
    }

    private void RequestLiveInfo(bool force)
    {
        m_Party.UpdatePlayerInfo();
        // Tickets are asked for again only if the live inquiry returned true; WhenStarted asks for
        // them in either case.
        if (InquireLiveInfo(force))
            InquireTickets();
    }

    /// <summary>
    /// A player alone in his party has nobody to ask about, so no packet goes out and the result is
    /// false. Another party is asked about even if it has one member.
    /// </summary>
    private bool InquireLiveInfo(bool force) =>
        (m_UIType == UITypes.OtherPartyInfo || m_Party.MemberList.Count > 1) && PacketFlow_Party.CS_PartyPlayMemberLiveInquiry(m_Party.PartyKey, force);

    private void InquireTickets()
    {
        // Leaves if the content needs no ticket; past this line, ticket holds a type other than
        // NONE.
        if (!IsReadyCheck || GetTicketType(m_PartyMatchingType, MapIndex) is not (not E_TICKET_TYPE.NONE and var ticket))
            return;

        PacketFlow_Party.Send_CS_InquiryTicketInfo(
            ticket, CharacterManager.instance.SelectedCharacterNumber.Value, [.. m_Party.MemberList.Select(member => member.CharacterNumber)], m_Party.PartyKey);
    }

    private void UpdateRefreshTime()
    {
        // The dictionary holds the time from which a party may be asked about again. With 130
        // stored and a clock of 125.5, 4.5 seconds are left. A party not yet in it gives 0, so the
        // countdown stays hidden.
        var left = PacketFlow_Party.PartyLiveInquiryRequestableTimeDic.GetValueOrDefault(m_Party.PartyKey) - (float)Clock.RealTime;
        m_RefreshTimeObject.Active = left > 0;
        if (left > 0)
            StringUtil.TryUpdateTimeFormat(m_RefreshTimeText, left, ref m_AppliedTimeData);
    }

    /// <summary>
    /// Adding delegates keeps their order: the rule is stored, then the window closes. If
    /// selectRule is null, the sum is Close alone.
    /// </summary>
    private void RequestMatch(int requestIndex, Action? selectRule) =>
        Matching.StartManualMatch(m_PartyMatchingType, requestIndex, m_SelectedMemberList, m_SubType, m_SubType2, selectRule + Close);
}
