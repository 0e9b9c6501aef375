/*
 * Gathers friends, guild members and nearby players into three lists and shows the one of the
 * selected tab, filtered and sorted. A setter such as SetManualMatchingInfo fixes the mode first;
 * WhenStarted then requests or builds the lists and draws the window. Later changes arrive through
 * the delegates joined in OnAwake: a list is refilled by AddUsers, which takes each player's
 * record from a shared dictionary, and OnSourceChanged redraws the tab and checks the selection.
 * GetUserState decides for each record whether the player can be chosen.
 */
using Engine;
using static PartyMatchingManager;
using InviteState = PartyUser.UserInviteState;

/// <summary>Chooses players for an invitation into the party, or guild members for a manual match: candidates on one side, the chosen on the other.</summary>
public sealed partial class UI_PartyInvitePopup : UI_MatchPopup
{
    public enum UIType
    {
        PartyInvite = 0,
        ManualMatching = 1,
    }

    /// <summary>
    /// The values are tab indexes: they are cast from the index of m_UITab and compared with places
    /// in m_tabButtons, so their order must match both.
    /// </summary>
    public enum UITabType
    {
        Friend = 0,
        Guild = 1,
        FieldPlayers = 2,
        length = 3,
    }

    /// <summary>
    /// The values index m_SortTypeText, so a new sort needs its text at the same place, and a case
    /// in GetSortKey.
    /// </summary>
    public enum UserSortType
    {
        Level = 0,
        Attack = 1,
        Defence = 2,
        RecentInvite = 3,
        ColosseumRankScore = 4,
        TypeCount = 5,
    }

    public SceneObject m_MapInfoObject;
    public SceneObject m_PartyInfoObject;
    public SceneObject m_BattleFieldMsg;
    [Optional] public SceneObject? m_MapChangeBtn;
    public UI_Tab m_UITab;
    public SceneObject[] m_tabButtons = [];
    public UI_ScrollViewTemplate m_UserScrollview;
    public SceneObject m_EmptyFriends;
    public SceneObject m_EmptyGuildMember;
    public SceneObject m_EmptySimpleParty;
    public SceneObject m_CountSimpleParty;
    public Label m_txtSimpleParty;
    public Toggle m_CanInviteToggle;
    public SceneObject m_SortPanel;
    public LocaleText m_SortButtonText;
    public LocaleText[] m_SortTypeText = [];
    public SceneObject m_SortRankScoreButton;
    public Button m_RefreshButton;
    public Label m_RefreshTimeText;

    private readonly List<PartyInviteUserInfo> m_FriendUserList = [], m_GuildMemberList = [], m_FieldPlayerList = [];

    /// <summary>One record for each character, whichever lists he is in.</summary>
    private readonly Dictionary<long, PartyInviteUserInfo> m_UserInfoDic = [];
    /// <summary>
    /// A new list made from the source of the selected tab on each UpdateShowUserList; sorting it
    /// leaves the source in its own order.
    /// </summary>
    private List<PartyInviteUserInfo> m_ShowUserList = [];
    private StringUtil.UpdateTimeData m_AppliedTimeData;
    private UIType m_UIType;
    private UITabType m_SelectedTabType;
    private int m_TargetMapIndex, m_SubType, m_NeedTicketCount;
    private uint m_SubType2;

    public PartyMatchTypes PartyMatchingType { get; private set; }

    public override void OnAwake()
    {
        WhileAlive.Add(FriendManager.instance.onUpdateFriendMemberDelegate, UpdateFriends);
        WhileAlive.Listen(UserDataStorage.GuildInfo, OnGuildChanged);
        WhileAlive.Add(PartyManager.instance.onUpdateDelegate, OnCandidatesChanged);
        // Set before the handler is attached, so this does not run OnChangedTabIndex. WhenStarted
        // makes that first call itself.
        m_UITab.SelectedIndex = (int)m_SelectedTabType;
        m_UITab.OnSelectedIndexChanged.Add(OnChangedTabIndex);
        Every(0, 1, UpdateRefreshTime);
    }

    public void SetPartyInviteUI() => SetUIType(UIType.PartyInvite);

    public void SetCastleWarInviteUI()
    {
        ShowOnlyGuildTab();
        SetPartyInviteUI();
    }

    public void SetManualMatchingInfo(PartyMatchTypes matchingType, int mapIndex, int requireTicket, int subType, uint subType2)
    {
        (PartyMatchingType, m_TargetMapIndex, m_NeedTicketCount, m_SubType, m_SubType2) = (matchingType, mapIndex, requireTicket, subType, subType2);
        // Comes after the fields are set, because it draws the header from the match type and the
        // map. WhenStarted also reads the type, to choose the tabs.
        SetUIType(UIType.ManualMatching);
    }

    /// <summary>
    /// Changes the number alone; ChangeMapIndex redraws the header too.
    /// </summary>
    public void SetTargetMapIndex(int mapIndex) => m_TargetMapIndex = mapIndex;

    public void ChangeMapIndex(int mapIndex)
    {
        SetTargetMapIndex(mapIndex);
        UpdateMapInfo();
    }

    public List<PartyInviteUserInfo>? GetUserList(UITabType tab) => tab switch
    {
        UITabType.Friend => m_FriendUserList,
        UITabType.Guild => m_GuildMemberList,
        UITabType.FieldPlayers => m_FieldPlayerList,
        _ => null,
    };

    public void OnChangedTabIndex(int index)
    {
        m_SelectedTabType = (UITabType)index;
        // Nothing here listens for characters coming and going nearby, so this list is gathered
        // anew when its tab is opened.
        if (m_SelectedTabType == UITabType.FieldPlayers)
            RefreshFieldPlayers();
        UpdateShowUserList();
        m_UserScrollview.ScrollToTop();
        UpdateRefreshTime();
    }

    public void OnCanInviteToggleChanged(bool isOn) => UpdateShowUserList();

    public void OnClickRefreshButton()
    {
        if (m_SelectedTabType == UITabType.FieldPlayers)
            RefreshFieldPlayers();
        else if (m_SelectedTabType == UITabType.Guild)
            PacketFlow_Guild.Send_CS_GuildMemberInfoList();
        else
            PacketFlow_Friend.Send_CS_FriendMemberList(false);
        // Shows the new waiting time at once instead of at the next tick of the timer.
        UpdateRefreshTime();
    }

    public void OnClickSort()
    {
        m_SortPanel.Active = !m_SortPanel.Active;
        // The rank score is offered as a sort only for ranked colosseum matches.
        m_SortRankScoreButton.Active = PartyMatchingType == PartyMatchTypes.ArenaColosseum && m_SubType == (int)ArenaPlayType.RANKED_MATCH;
    }

    public void OnClickSortType(UserSortType type)
    {
        // Kept in the manager and not in the window, so the choice outlasts this popup.
        Matching.m_UserSortType = type;
        m_SortPanel.Active = false;
        UpdateShowUserList();
    }

    public void OnClickDelSimpleParty() => UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_SIMPLEPARTY_04).OnOK = () =>
    {
        PartyManager.instance.RemoveSimplePartyAll();
        UpdateShowUserList();
    };

    public void UpdateShowUserList()
    {
        var (tab, source) = (m_SelectedTabType, GetUserList(m_SelectedTabType) ?? []);
        m_CountSimpleParty.Active = tab == UITabType.FieldPlayers;
        m_txtSimpleParty.Text = $"{PartyManager.instance.SimplePartyList.Count}/{CommonConfigDataTable.instance.GetItemFromPool("PartyCandidatesMaxCount")?.StringValue}";
        m_btnAutoSelect.ShowIf(tab != UITabType.FieldPlayers);
        m_SortButtonText.LocaleKey = m_SortTypeText[(int)Matching.m_UserSortType].LocaleKey;

        // OrderBy is stable, so players with equal keys stay in the order of their source. For
        // field players that keeps those nearby ahead of the candidates elsewhere.
        m_ShowUserList = [.. source.Where(user => !m_CanInviteToggle.IsOn || user.InviteState == InviteState.CanInvite).OrderBy(GetSortKey)];
        m_UserScrollview.SetData(m_ShowUserList);
        m_EmptyFriends.Active = m_ShowUserList.Count == 0 && tab == UITabType.Friend;
        m_EmptyGuildMember.Active = m_ShowUserList.Count == 0 && tab == UITabType.Guild;
        m_EmptySimpleParty.Active = m_ShowUserList.Count == 0 && tab == UITabType.FieldPlayers;
    }

    /// <summary>A list that may not be asked for again yet is built from what the client has.</summary>
    protected override void WhenStarted()
    {
        // A guild match neither requests nor fills the friends, as their tab is hidden.
        if (IsGuildMatch(PartyMatchingType))
            ShowOnlyGuildTab();
        else if (!PacketFlow_Friend.Send_CS_FriendMemberList(false))
            UpdateFriends();
        if (!PacketFlow_Guild.Send_CS_GuildMemberInfoList())
            UpdateGuildMembers();

        OnChangedTabIndex((int)m_SelectedTabType);
        m_BattleFieldMsg.Active = HasFreePass(PartyMatchingType);
        // Draws the count, the buttons and the free pass for a selection that is still empty.
        UpdateTargetList();
    }

    /// <summary>
    /// Lower keys come first, hence the minus signs: level 60 gives -60 and stands before level 40
    /// with -40. A recent invitation uses its place in the manager's list, with 0 in front, and
    /// players not found there get int.MaxValue and go last. An unknown sort gives equal keys and
    /// so keeps the order.
    /// </summary>
    private static int GetSortKey(PartyInviteUserInfo user) => Matching.m_UserSortType switch
    {
        UserSortType.Level => -user.CharacterLevel,
        UserSortType.Attack => -user.Attack,
        UserSortType.Defence => -user.Defence,
        UserSortType.RecentInvite => Matching.InvitedCharacterListForSort.IndexOf(user.CharacterNumber) is >= 0 and var place ? place : int.MaxValue,
        UserSortType.ColosseumRankScore => -user.ColosseumRankScore,
        _ => 0,
    };

    private void SetUIType(UIType type)
    {
        m_UIType = type;
        m_PartyInfoObject.Active = type == UIType.PartyInvite;
        m_MapInfoObject.Active = type == UIType.ManualMatching;
        if (type == UIType.ManualMatching)
            UpdateMapInfo();
    }

    private void UpdateMapInfo()
    {
        // For SiegeSkirmish the target index is first turned into a map by GetMapOfRule, while the
        // count text still takes the index itself. Without a map the header stays as it was.
        if ((PartyMatchingType == PartyMatchTypes.SiegeSkirmish ? GetMapOfRule(PartyMatchingType, m_TargetMapIndex) : m_TargetMapIndex) is not { } map)
            return;

        ShowContent(map, GetMatchUserCountText(PartyMatchingType, m_TargetMapIndex));
        m_MapChangeBtn.ShowIf(false);
    }

    private void ShowOnlyGuildTab()
    {
        foreach (var (tab, button) in m_tabButtons.Index())
            button.Active = tab == (int)UITabType.Guild;
        // OnAwake takes its starting index from this field, so the choice also holds if this runs
        // before OnAwake.
        m_SelectedTabType = UITabType.Guild;
        m_UITab.SelectedIndex = (int)UITabType.Guild;
    }

    private void OnGuildChanged(GuildInformation guild, ParameterType parameter) => UpdateGuildMembers();

    private void UpdateFriends() => UpdateSource(
        UITabType.Friend, FriendManager.instance.GetFriendInformationList().Where(friend => friend.isConnected),
        friend => friend.CharacterNumber, (user, friend) => user.SetFriendInfo(friend));

    private void UpdateGuildMembers() => UpdateSource(
        UITabType.Guild, UserDataStorage.GuildInfo.Value.MemberList.Where(member => member.isConnect),
        member => member.charNo, (user, member) => user.SetGuildMemberInfo(member));

    /// <summary>They are marked on every tab.</summary>
    private void OnCandidatesChanged()
    {
        UpdateFieldPlayers();
        // UpdateFieldPlayers redraws the list only if its own tab is selected; this call brings
        // the change to the other tabs.
        UpdateShowUserList();
    }

    private void RefreshFieldPlayers()
    {
        PartyManager.instance.onListUpdateDelegate.DoEach();
        UpdateFieldPlayers();
    }

    /// <summary>Those around the player, and after them the party candidates who are elsewhere.</summary>
    private void UpdateFieldPlayers()
    {
        m_FieldPlayerList.Clear();
        // Those nearby must be added first, because the second step leaves out candidates already
        // found here. The test runs lazily while the list grows, so a candidate near the player
        // appears once, with the data of his character.
        AddUsers(
            m_FieldPlayerList, CharacterManager.instance.CharacterList.Where(character => character.Exists() && character.Realm == FieldBossOpen.GetUserRealm()),
            character => character.CharacterData.CharacterNumber, (user, character) => user.SetFieldCharacterInfo(character));
        AddUsers(
            m_FieldPlayerList, PartyManager.instance.SimplePartyList.Where(candidate => candidate.isConnected && !IsInField(candidate.CharacterNumber)),
            candidate => candidate.CharacterNumber, (user, candidate) => user.SetCandidateInfo(candidate));
        OnSourceChanged(UITabType.FieldPlayers);
    }

    private bool IsInField(long characterNumber) => m_FieldPlayerList.Exists(user => user.CharacterNumber == characterNumber);

    private void UpdateSource<T>(UITabType tab, IEnumerable<T> entries, Func<T, long> numberOf, Action<PartyInviteUserInfo, T> fill)
    {
        // Friend and Guild are the tabs passed in, and both have a list, so the result is not
        // null.
        var source = GetUserList(tab)!;
        source.Clear();
        AddUsers(source, entries, numberOf, fill);
        OnSourceChanged(tab);
    }

    private void AddUsers<T>(List<PartyInviteUserInfo> source, IEnumerable<T> entries, Func<T, long> numberOf, Action<PartyInviteUserInfo, T> fill)
    {
        // The player's own character is left out, since he cannot choose himself.
        foreach (var entry in entries.Where(entry => !CharacterManager.instance.IsPlayerNumber(numberOf(entry))))
        {
            // An existing record is filled again and not replaced, so the selection mark lasts
            // through a refresh, and a player who is both friend and guild member has one state on
            // both tabs.
            if (!m_UserInfoDic.TryGetValue(numberOf(entry), out var user))
                m_UserInfoDic.Add(numberOf(entry), user = new());
            fill(user, entry);
            // Comes after the fill, because the state is worked out from the map and the party
            // just entered.
            UpdateUserState(user);
            source.Add(user);
        }
    }

    private void OnSourceChanged(UITabType tab)
    {
        // Only guild members are asked about tickets, and only for a manual match; an invitation
        // into the party does not look at them.
        if (tab == UITabType.Guild && m_UIType == UIType.ManualMatching)
            InquireTickets(m_GuildMemberList);
        if (tab == m_SelectedTabType)
            UpdateShowUserList();
        // Runs even if another tab is shown, because a chosen player may come from any of the
        // three lists.
        RevalidateTargets();
    }

    private void UpdateUserState(PartyInviteUserInfo user) => user.SetUserState(GetUserState(user));

    /// <summary>
    /// The first reason found wins. The player's map is checked in both modes; an invitation then
    /// looks at his party and his map, a manual match at the rules of its content.
    /// </summary>
    private InviteState GetUserState(PartyInviteUserInfo user)
    {
        if (!UI_PartyUserListItem.IsPartyInviteByMapIndex(user.MapIndex))
            return InviteState.CanNotInvite;
        if (m_UIType == UIType.PartyInvite)
            return user.PartyKey != 0 ? InviteState.HasParty : GetPartyUserInviteStateByMapIndex(user.MapIndex);

        var state = GetUserInviteState(PartyMatchingType, m_TargetMapIndex, m_SubType, user);
        // Tickets are looked at last, so a shortage does not hide another reason.
        if (state != InviteState.CanInvite || !user.IsShortOfTickets(m_NeedTicketCount))
            return state;
        return PartyMatchingType == PartyMatchTypes.EternalSanctum_Guild ? InviteState.CompletedChallenge : InviteState.TicketLimmit;
    }

    private void UpdateRefreshTime()
    {
        // Seconds until the list may be requested again: with a next time of 130 and a clock at
        // 124.5, 5.5 are left, the button is locked and the time is shown. Field players need no
        // request and have no wait.
        var left = m_SelectedTabType switch
        {
            UITabType.Friend => PacketFlow_Friend.NextFriendListRequestableTime - (float)Clock.RealTime,
            UITabType.Guild => PacketFlow_Guild.NextGuildMemberInfoRequestableTime - (float)Clock.RealTime,
            _ => 0,
        };
        m_RefreshButton.Interactable = left <= 0;
        m_RefreshTimeText.ShowIf(left > 0);
        if (left > 0)
            StringUtil.TryUpdateTimeFormat(m_RefreshTimeText, left, ref m_AppliedTimeData);
    }
}
