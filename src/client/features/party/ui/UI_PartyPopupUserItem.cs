/*
 * Draws one place of the party window and reports presses on it. The window sets the match type
 * and then the user; SetPartyUser moves the row's subscription to that user and redraws it, and
 * later changes of his InviteState refresh the state line alone. Presses go out through OnSelect
 * and OnClickViewUserInfo, while a kick is sent from here. The content's map is read from the open
 * window, since the support rules depend on it.
 */
using Engine;
using static PartyMatchingManager;
using InviteState = PartyUser.UserInviteState;
using UITypes = UI_PartyPopup.UITypes;

/// <summary>One place of the party window: a member, an invited user, or nobody.</summary>
public sealed class UI_PartyPopupUserItem : UI_PartyUserRow
{
    public Image m_ColosseumIcon;
    public SceneObject m_UserInfoObject;
    public SceneObject m_SelectObject;
    public SceneObject m_MasterObject;
    public SceneObject m_OfflineObject;
    public Image m_AddMember;
    public Label m_UserState;
    public SceneObject m_UserInfoButton;
    public SceneObject m_KickUserButton;

    private readonly RowOccupant m_occupant = new();
    private UITypes m_UIType;
    private PartyUser? m_PartyUser;
    private PartyMatchTypes m_PartyMatchType;

    /// <summary>An empty row raises it without a user.</summary>
    public XAction<UI_PartyPopupUserItem, PartyUser?> OnSelect { get; } = new();
    public XAction<PartyUser> OnClickViewUserInfo { get; } = new();

    /// <summary>
    /// 0 when no party window is open.
    /// </summary>
    private static int MapIndex => PacketFlow.TryGetScreen(out UI_PartyPopup? window) ? window.MapIndex : 0;
    /// <summary>
    /// Content without raid data counts as allowing support; only an explicit false forbids it. The
    /// genocide property below follows the same rule.
    /// </summary>
    private static bool AllowsRaidSupport => IndunRuleDataTable.instance.GetPartyRaidDataPair(MapIndex)?.PartyRaidData?.CanRaidSupport ?? true;
    private static bool AllowsGenocideSupport => IndunRuleDataTable.instance.GetGenocideDungeonPairDataPair(MapIndex)?.GenocideDungeonData?.IsActiveSupport ?? true;

    public PartyUser? GetPartyUser() => m_PartyUser;

    public void SetPartyUser(PartyUser? user)
    {
        // The old user must be released before the field changes; otherwise his state changes
        // would go on redrawing a row that shows somebody else.
        m_PartyUser?.OnChangedInviteState.Remove(OnChangedInviteState);
        m_PartyUser = user;
        // An empty row is recorded as character 0, and a missing party as 0 members. OnClickKick
        // later asks m_occupant before it sends the kick.
        m_occupant.Set(user?.CharacterNumber ?? 0, PartyManager.instance.PlayerParty?.MemberList.Count ?? 0);
        user?.OnChangedInviteState.Add(OnChangedInviteState);

        UpdateUIType();
        UpdateView();
        UpdateInviteState();
    }

    public void SetUIType(UITypes type)
    {
        m_UIType = type;
        UpdateUIType();
    }

    public void SetPartyMatchTypes(PartyMatchTypes type) => m_PartyMatchType = type;

    public void SetSelect(bool isSelected) => m_SelectObject.Active = isSelected;

    public void SetMaster(bool isMaster) => m_MasterObject.Active = isMaster;

    public void UpdateInviteState()
    {
        // The player himself and an empty row get no line. For others the reason why they can't
        // come outranks the ticket line, which is looked up only under CanInvite.
        var line = m_PartyUser switch
        {
            null or { IsPlayer: true } => "",
            { InviteState: not InviteState.CanInvite and var state } => GetReason(state),
            _ => GetTicketLine(m_PartyUser)?.Text() ?? "",
        };
        m_UserState.Text = line;
        m_UserState.ShowIf(line.Length > 0);
        m_OfflineObject.Active = m_PartyUser is { InviteState: InviteState.NotConnect };
    }

    public void OnClickSelect()
    {
        // An empty row may always be pressed and passes null on. For a user only the tickets are
        // tested here; the window checks his InviteState afterwards.
        if (m_PartyUser is null || CanBeChosen(m_PartyUser))
            OnSelect.DoEach(this, m_PartyUser);
    }

    public void OnClickUserInfo()
    {
        if (m_PartyUser is not null)
            OnClickViewUserInfo.DoEach(m_PartyUser);
    }

    public void OnClickKick()
    {
        if (m_PartyUser is not null && m_occupant.IsNoticed)
            PacketFlow_Party.CS_PartyPlayKickMember(m_PartyUser.UserNumber, m_PartyUser.CharacterNumber);
    }

    /// <summary>
    /// The user can outlive the row, so the row takes its handler off him.
    /// </summary>
    protected override void WhenDestroyed() => m_PartyUser?.OnChangedInviteState.Remove(OnChangedInviteState);

    private static bool HasRaidSupportType(PartyUser user) => user.TicketType is E_TICKET_TYPE.RAID_SUPPORT or E_TICKET_TYPE.EVENT_RAID_SUPPORT;

    private static bool HasGenocideSupportTicket(PartyUser user) => user is { TicketType: E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT, CurTicketCount: > 0 };

    private void OnChangedInviteState(InviteState state) => UpdateInviteState();

    private void UpdateUIType()
    {
        var isOther = m_PartyUser is { IsPlayer: false };
        // Each change of user or mode drops the mark, so whoever calls this has to set the
        // selection again afterwards.
        SetSelect(false);
        m_UserInfoObject.Active = m_PartyUser is not null;
        m_AddMember.ShowIf(m_PartyUser is null);
        // The info and kick buttons exclude each other by mode, and neither shows for the player
        // himself or an empty row.
        m_UserInfoButton.Active = isOther && m_UIType != UITypes.KickUser;
        m_KickUserButton.Active = isOther && m_UIType == UITypes.KickUser;
    }

    private void UpdateView()
    {
        if (m_PartyUser is not { } user)
            return;

        ShowUser(user, user.InitLiveInfo);
        // The league is taken into account only once live info has arrived, and index 0 means no
        // icon. The sprite is looked up only if there is a league.
        var hasLeague = user is { InitLiveInfo: true, ColosseumLeagueIndex: not 0 };
        m_ColosseumIcon.ShowIf(hasLeague);
        if (hasLeague)
            m_ColosseumIcon.Sprite = UtilCode.GetColosseumSprite((int)user.ColosseumLeagueIndex, FieldBossOpen.GetUserRealm());
    }

    /// <summary>
    /// The first matching case decides, and null means no line. In a genocide dungeon, a support
    /// ticket with a count above 0 gets one of two texts, depending on whether the content allows
    /// support.
    /// </summary>
    private TextEnum? GetTicketLine(PartyUser user) => m_PartyMatchType switch
    {
        PartyMatchTypes.DungeonPartyRaid when user.TicketType == E_TICKET_TYPE.NONE || HasRaidSupportType(user) => TextEnum.Party_Button_Invite_Unable_12,
        PartyMatchTypes.GenocideDungeon when user.TicketType == E_TICKET_TYPE.NONE => TextEnum.Party_Button_Invite_Unable_12,
        PartyMatchTypes.GenocideDungeon when HasGenocideSupportTicket(user) => AllowsGenocideSupport ? TextEnum.UI_RAID_SUPPORT_AVAILABLE : TextEnum.UI_RAID_SUPPORT_PARTY_03,
        PartyMatchTypes.SiegeSkirmish when user.CurTicketCount < 1 => TextEnum.Party_Button_Invite_Unable_12,
        _ => null,
    };

    /// <summary>
    /// Decides whether a press on the user is passed on. In a party raid, a user without a ticket
    /// type is refused, one with an ordinary ticket passes, and one with 1 support ticket passes
    /// only if AllowsRaidSupport is true.
    /// </summary>
    private bool CanBeChosen(PartyUser user) => m_PartyMatchType switch
    {
        PartyMatchTypes.SiegeSkirmish => user.CurTicketCount > 0,
        PartyMatchTypes.DungeonPartyRaid => user.TicketType != E_TICKET_TYPE.NONE && (!HasRaidSupportType(user) || user.CurTicketCount < 1 || AllowsRaidSupport),
        PartyMatchTypes.GenocideDungeon => user.TicketType != E_TICKET_TYPE.NONE && (!HasGenocideSupportTicket(user) || AllowsGenocideSupport),
        _ => true,
    };
}
