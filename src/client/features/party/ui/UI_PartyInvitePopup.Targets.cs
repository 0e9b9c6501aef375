/*
 * Keeps the chosen players and sends the request for them. AddTargetUserList and
 * RemoveTargetUserList change the selection and pass through OnTargetChanged, which renews the
 * player's state and redraws both sides. Ticket counts are asked for by InquireTickets and entered
 * by UpdateUserTicketData, which drops a chosen player who has too few. RevalidateTargets runs
 * after a source list was rebuilt, and OnClickRequest hands the selection to the party or to the
 * matching manager.
 */
using Engine;
using static PartyMatchingManager;
using InviteState = PartyUser.UserInviteState;
using TicketState = PartyUser.UserTicketInfo.UserTicketInfoState;

// The chosen players, their tickets, and the request.
public sealed partial class UI_PartyInvitePopup
{
    private const int TARGET_USER_MAX_COUNT = 10, BattleFieldTargetMaxCount = 4;

    public Button m_btnAutoSelect;
    public Label m_TargetUserCount;
    public UI_ScrollViewTemplate m_TargetUserScrollview;
    public SceneObject m_RequestButton;
    public SceneObject m_DisabledRequestButton;
    public SceneObject m_EmptyTargetUser;

    /// <summary>More can be asked than come along: some may refuse.</summary>
    public Label m_RoomText;
    public SceneObject m_freePassInfos;
    public SceneObject m_freePassAlarm;
    public Label m_freePassInfoText;

    private readonly List<PartyInviteUserInfo> m_TargetUserList = [];

    /// <summary>
    /// An invitation is limited by the free places of the party, a manual match by 4 for the two
    /// contents with a free pass and by 10 for the others. It is worked out on each read, so it
    /// follows changes of the party.
    /// </summary>
    public int TargerUserMaxCount =>
        m_UIType == UIType.PartyInvite ? PartyManager.instance.FreePlaces : HasFreePass(PartyMatchingType) ? BattleFieldTargetMaxCount : TARGET_USER_MAX_COUNT;

    public bool IsTargetUserListFull => m_TargetUserList.Count >= TargerUserMaxCount;

    public void AddTargetUserList(PartyInviteUserInfo user)
    {
        // A full list or a second choice of the same player is passed over in silence;
        // OnClickAutoSelect relies on this.
        if (IsTargetUserListFull || user.IsSelected)
            return;

        m_TargetUserList.Add(user);
        OnTargetChanged(user, isSelected: true);
    }

    public void RemoveTargetUserList(PartyInviteUserInfo user)
    {
        m_TargetUserList.Remove(user);
        OnTargetChanged(user, isSelected: false);
    }

    /// <summary>
    /// Goes through the candidates in the order shown, so the filter and the sort decide who gets
    /// the places: with a limit of 4 and nine who can be invited, the first four are taken and the
    /// other five calls do nothing.
    /// </summary>
    public void OnClickAutoSelect() => m_ShowUserList.FindAll(user => user.InviteState == InviteState.CanInvite).ForEach(AddTargetUserList);

    public void OnClickRequest()
    {
        if (m_UIType == UIType.PartyInvite)
        {
            PartyManager.instance.RequestInvite(m_TargetUserList);
            UIManager.instance.PageController.BackToFirst();
            Close();
            return;
        }

        // The list is copied, so later changes of the selection do not reach the match. Closing is
        // left to the manager, which gets Close as a callback.
        Matching.StartManualMatch(PartyMatchingType, m_TargetMapIndex, [.. m_TargetUserList], m_SubType, m_SubType2, Close);
        if (PartyMatchingType == PartyMatchTypes.GuildDungeon)
            UIManager.instance.Delete<UI_GuildDungeonEnter>();
    }

    public void UpdateUserTicketData(long charNo, E_TICKET_TYPE ticketType, TicketState ticketState, int ticketCount)
    {
        SetTicketInfoUser(charNo, ticketState, ticketCount);
        // RemoveTargetUserList redraws the candidates itself, so only the other branch has to.
        if (!IsEnoughTicketUser(charNo) && m_UserInfoDic.GetValueOrDefault(charNo) is { IsSelected: true } target)
            RemoveTargetUserList(target);
        else
            m_UserScrollview.UpdateRect(true);
    }

    public void SetTicketInfoUser(long charNo, TicketState ticketState, int curTicketCount)
    {
        if (!m_UserInfoDic.TryGetValue(charNo, out var user))
            return;

        user.SetTicketInfo(ticketState, curTicketCount);
        // The state depends on the ticket count, so it is worked out again after each change of
        // it.
        UpdateUserState(user);
    }

    /// <summary>
    /// A character without a record counts as having too few.
    /// </summary>
    public bool IsEnoughTicketUser(long charNo) => m_UserInfoDic.GetValueOrDefault(charNo)?.IsEnoughTicket(m_NeedTicketCount) ?? false;

    private void OnTargetChanged(PartyInviteUserInfo user, bool isSelected)
    {
        user.IsSelected = isSelected;
        UpdateUserState(user);
        m_UserScrollview.UpdateRect(true);
        UpdateTargetList();
    }

    private void UpdateTargetList()
    {
        m_TargetUserCount.Text = $"{m_TargetUserList.Count}/{TargerUserMaxCount}";
        m_TargetUserScrollview.SetData(m_TargetUserList);
        m_RequestButton.Active = m_TargetUserList.Count > 0;
        m_DisabledRequestButton.Active = m_EmptyTargetUser.Active = m_TargetUserList.Count == 0;
        // One place is the player's own. With a maximum of 5 the room is 4: four chosen players
        // show no text, a fifth brings it up.
        var room = GetMatchUserMaxCount(PartyMatchingType, m_TargetMapIndex) - 1;
        m_RoomText.Text = m_UIType == UIType.ManualMatching && m_TargetUserList.Count > room ? TextEnum.PARTY_ROOM_FOR.Text(room) : "";
        UpdateFreePass();
    }

    /// <summary>Drops those who have gone offline, or can no longer be invited.</summary>
    private void RevalidateTargets()
    {
        // FindAll gives a separate list, so the removals do not disturb the loop.
        m_TargetUserList.FindAll(user => user.InviteState != InviteState.CanInvite || !IsListed(user)).ForEach(RemoveTargetUserList);
        // Needed even if nobody was dropped, because the limit may have changed.
        UpdateTargetList();
    }

    /// <summary>A friend who walks away is still a friend.</summary>
    private bool IsListed(PartyInviteUserInfo user) => m_FriendUserList.Contains(user) || m_GuildMemberList.Contains(user) || m_FieldPlayerList.Contains(user);

    private void InquireTickets(List<PartyInviteUserInfo> source)
    {
        source.ForEach(user => user.SetTicketInfo(TicketState.None, 0));
        if (PlayerSide.Player is var player && !player.Exists())
            return;

        // TicketLimmit and CompletedChallenge can come from an earlier ticket count that a new
        // answer may correct, so these players are asked about again. Those barred for other
        // reasons are left out.
        var asked = source.FindAll(user => user.InviteState is InviteState.CanInvite or InviteState.TicketLimmit or InviteState.CompletedChallenge);
        asked.ForEach(user => user.SetTicketInfo(TicketState.SendTicketInfo, 0));
        var ticket = GetTicketType(PartyMatchingType, m_TargetMapIndex);
        if (ticket != E_TICKET_TYPE.NONE && asked.Count > 0)
            PacketFlow_Party.Send_CS_InquiryTicketInfo(ticket, player.CharacterData.CharacterNumber, [.. asked.Select(user => user.CharacterNumber)], partyKey: 0);
    }

    private void UpdateFreePass()
    {
        m_freePassInfos.Active = m_freePassAlarm.Active = HasFreePass(PartyMatchingType);
        if (!m_freePassInfos.Active)
            return;

        var ticket = GetTicketType(PartyMatchingType, m_TargetMapIndex);
        var own = CountOwnTickets(ticket);
        // The alarm needs a ticket of the player's own and one from each chosen player. With
        // nobody chosen, TrueForAll is true and his own tickets decide.
        m_freePassAlarm.Active = own > 0 && m_TargetUserList.TrueForAll(user => user.CurTicketCount > 0);
        m_freePassInfoText.Text = TextEnum.BATTLEFIELD_MSG_99.Text(own, TicketDataTable.instance.Get((int)ticket)?.TicketCapacity ?? 0);
    }
}
