/*
 * Shows the player's party in the side panel and opens two menus from it, one for the party and
 * one for a single member. UpdatePartyMemberList hands each slot the user at its place. A click on
 * another member comes back through the slot's OnClickSelectPartyMember to OnClickPartyMember,
 * which stores him in m_SelectedPartyMember and opens his menu. That menu's buttons act on the
 * stored member and do nothing when there is none. Kicking, leaving and handing over the party
 * only send a packet; the slots change when UpdatePartyMemberList next runs.
 */
using Engine;

/// <summary>The party tab of the side panel: a slot for each place, the party's menu, and the menu of a member.</summary>
public sealed class UI_PartyList : UI_MemberList
{
    public UI_PartyMemberSlot[] m_PartyMemberSlots = [];
    public SceneObject m_PartyMenuObject;
    public SceneObject m_PartyMemberMenuObject;
    public Button m_KickMemberButton;
    public Button m_EntrustMasterButton;

    private readonly Subscriptions m_subscriptions = new();
    /// <summary>
    /// Set when the member menu opens and null once it closes. The handlers of that menu read it at
    /// the moment of the press, so it must not outlive the member's stay in the party;
    /// UpdatePartyMemberList sees to that.
    /// </summary>
    private PartyMember? m_SelectedPartyMember;

    private static PartyManager Parties => PartyManager.instance;

    public override void OnAwake()
    {
        foreach (var slot in m_PartyMemberSlots)
            m_subscriptions.Add(slot.OnClickSelectPartyMember, OnClickPartyMember);
    }

    public override void Close()
    {
        // Close undoes the subscriptions that OnAwake made, so a slot click no longer reaches this
        // list afterwards.
        m_subscriptions.Clear();
        m_SelectedPartyMember = null;
        base.Close();
    }

    public void UpdatePartyMemberList()
    {
        if (!Parties.Exists() || Parties.PlayerParty is not { } party)
            return;

        // The slot's index in the array is the place asked for in the party, so the array's order
        // decides who appears where. The master mark goes by position alone: place 0 gets it, with
        // no comparison of users.
        foreach (var (place, slot) in m_PartyMemberSlots.Index())
            slot.UpdateView(party.GetUserAt(place), isMaster: place == 0);
        // If the selected member has left, his menu would still offer to kick or follow him, so it
        // closes along with the selection.
        if (m_SelectedPartyMember is not null && !party.MemberList.Contains(m_SelectedPartyMember))
            ClosePartyMemberMenu();
    }

    public bool IsShowPartyMenu() => m_PartyMenuObject.Active;

    public void TogglePartyMenu()
    {
        LatePresses.TakeAsOne();
        ClosePartyMemberMenu();
        // The negated state is worked out first and then written to both targets: a closed menu
        // gives true for Active and for m_SelectCurFrame, an open one gives false for both. The
        // member menu is closed beforehand, so the two are not open together.
        m_SelectCurFrame = m_PartyMenuObject.Active = !IsShowPartyMenu();
    }

    public void ClosePartyMemberMenu()
    {
        m_SelectedPartyMember = null;
        m_PartyMemberMenuObject.Active = false;
    }

    public void OnClickPartyMenuButton() => TogglePartyMenu();

    public void OnClickHelp() => TogglePartyMenu();

    public void OnClickPartyInfo()
    {
        // Without a party no window opens, but the menu is still toggled.
        if (Parties.PlayerParty is { } party)
            UIManager.instance.New<UI_PartyPopup>().SetPartyInfo(party);
        TogglePartyMenu();
    }

    public void OnClickPartyLeaveButton()
    {
        // A refused request leaves the menu open and sets m_SelectCurFrame, as happens when a menu
        // has just been opened.
        if (IsPartyFixed())
        {
            m_SelectCurFrame = true;
            return;
        }

        PacketFlow_Party.CS_PartyPlayLeave();
        TogglePartyMenu();
    }

    public void OnClickViewUserInfo()
    {
        if (m_SelectedPartyMember is { } member)
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(member.UserNumber, member.CharacterNumber);
    }

    public void OnClickRequestFriend()
    {
        if (m_SelectedPartyMember is { } member)
            FriendManager.instance.AddFriend(member.CharacterNumber);
    }

    public void OnClickKickMember()
    {
        // The member is tested first because IsPartyFixed also shows an error message; with nobody
        // selected the player should not see one.
        if (m_SelectedPartyMember is { } member && !IsPartyFixed())
            PacketFlow_Party.CS_PartyPlayKickMember(member.UserNumber, member.CharacterNumber);
    }

    public void OnClickMasterChange()
    {
        if (m_SelectedPartyMember is { } member)
            PacketFlow_Party.CS_PartyPlayMasterChange(member.UserNumber);
    }

    public void OnClickTrackingTarget()
    {
        if (m_SelectedPartyMember is not { } member || Parties.PlayerParty is not { } party)
            return;

        // The inquiry is forced when this member has no live info yet. If the call returns true,
        // the jump waits for OnReceivedPartyLiveInfo; GoTo reads the member's server, map and
        // field only when it runs, so it uses what the answer brought. If it returns false, the
        // jump uses what is already known.
        if (PacketFlow_Party.CS_PartyPlayMemberLiveInquiry(party.PartyKey, force: !member.InitLiveInfo))
            Parties.OnReceivedPartyLiveInfo.Add(_ => GoTo(member));
        else
            GoTo(member);
    }

    protected override void WhenEnabled() => UpdatePartyMemberList();

    protected override void OnTapElsewhere()
    {
        ClosePartyMemberMenu();
        m_PartyMenuObject.Active = false;
    }

    /// <summary>Nobody leaves a party inside a dimension raid; the player is told so.</summary>
    private static bool IsPartyFixed()
    {
        var isFixed = SceneManager.instance.IsDimensionRaidScene();
        if (isFixed)
            PacketFlow_Party.ShowErrorCode(E_RESULT.FAILED_PARTY_PLAY_INVALID_MAP);
        return isFixed;
    }

    private static void GoTo(PartyMember member)
    {
        // A member whose character object exists here is simply approached. Otherwise FollowUser
        // gets his server, map and field to reach him. The "is var" part always matches and only
        // names the result, so that Exists can test it.
        if (CharacterManager.instance.GetCharacterObject(member.CharacterNumber) is var character && character.Exists())
        {
            FieldManager.instance.GoUpTo(character);
            return;
        }

        SceneManager.instance.FollowUser(
            member.GameServerIndex, member.UserNumber, member.CharacterNumber, member.CharacterNick, member.MapIndex,
            E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER, member.HostDisplayIndex, member.FieldSn, false);
    }

    private void OnClickPartyMember(UI_PartyMemberSlot slot, PartyMember member)
    {
        LatePresses.TakeAsOne();
        m_PartyMenuObject.Active = false;
        // A second click on the same member closes his menu. For example, clicking A, B, B opens
        // A's menu, moves it to B and then closes it.
        if (member == m_SelectedPartyMember)
        {
            ClosePartyMemberMenu();
            return;
        }

        (m_SelectedPartyMember, m_SelectCurFrame) = (member, true);
        ShowBeside(m_PartyMemberMenuObject, slot.rectTransform);
        UpdateMenuButtons(member.CharacterNumber);
        // Only the master can use these two; for others they stay visible but can't be pressed.
        // This is worked out as the menu opens.
        m_KickMemberButton.Interactable = m_EntrustMasterButton.Interactable = Parties.IsPlayerMasterOfParty;
    }
}

/// <summary>One place of the party in the side panel.</summary>
[PlainTemplate(false)]
public sealed class UI_PartyMemberSlot : UIBase
{
    private const int NameLength = 10;
    /// <summary>
    /// 100 of 255 is an alpha of about 0.39.
    /// </summary>
    private const float WaitingAlpha = 100 / 255f;

    public Label m_Level;
    public Label m_NickName;
    public SceneObject m_LoadingObject;
    public SceneObject m_MasterObject;
    [Optional] public Image? m_EmptyImage;

    private PartyUser? m_PartyUser;

    public XAction<UI_PartyMemberSlot, PartyMember> OnClickSelectPartyMember { get; } = new();

    public void UpdateView(PartyUser? user, bool isMaster)
    {
        m_PartyUser = user;
        m_NickName.ShowIf(user is not null);
        m_Level.ShowIf(user is not null);
        m_EmptyImage.ShowIf(user is null);
        m_MasterObject.Active = isMaster;
        // An invited user counts as waiting in any case, a member only while OFFLINE. Null matches
        // neither, so an emptied slot also loses its dimming.
        SetActiveLoading(user is PartyInvitedUser or PartyMember { MemberState: PartyMemberState.OFFLINE });
        if (user is null)
            return;

        m_NickName.Text = UtilCode.Truncate(user.CharacterNick, NameLength);
        m_Level.Text = PartyTexts.LevelText(user.CharacterLevel);
    }

    /// <summary>Dims a user who has not answered, or has lost his connection.</summary>
    public void SetActiveLoading(bool isWaiting)
    {
        m_LoadingObject.Active = isWaiting;
        // Only the alpha is replaced, so the label keeps its own colour. The level then copies the
        // alpha from the name, which keeps the two equal.
        m_NickName.Color = m_NickName.Color with { A = isWaiting ? WaitingAlpha : 1 };
        m_Level.Color = m_Level.Color with { A = m_NickName.Color.A };
    }

    public void OnClickSlot()
    {
        // Another member is reported to the list, and an empty place opens the invitation if the
        // player is master. The player's own slot and that of an invited user match neither case,
        // so a click there does nothing.
        if (m_PartyUser is PartyMember { IsPlayer: false } member)
            OnClickSelectPartyMember.DoEach(this, member);
        else if (m_PartyUser is null && PartyManager.instance.IsPlayerMasterOfParty)
            UIManager.instance.New<UI_PartyInvitePopup>().SetPartyInviteUI();
    }
}
