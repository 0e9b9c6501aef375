/*
 * Runs the submenu for a friendly character and keeps its buttons in step with friend, party and
 * guild state. The choices that need the character's data go through TakeChoice, which closes the
 * menu and yields null if the target is no character. The friend button has two jobs, and
 * UpdateView_ButtonRequestFriend decides which one a click does by setting m_FriendRequestAccept.
 * Subscribe hooks the view up to friend and party events once, when the panel starts.
 */
using Engine;

// What the player can do with a friendly character: befriend, invite, greet, look at, join his guild.
public sealed partial class UI_TargetStatus
{
    /// <summary>
    /// Colours a caption only; whether the button can be pressed is set apart from it.
    /// </summary>
    private static readonly Color Unavailable = new(1, 0, 0);

    private UI_FriendRequest_Popup? m_uiFriendRequest_Popup;
    /// <summary>The friend button accepts the target's request instead of sending one.</summary>
    private bool m_FriendRequestAccept;

    public Button m_uiSubMenuButton;
    public SceneObject m_uiSubMenu;
    public UI_Selectable m_uiSubMenuSelectable;
    public Button btnReqeustFriend;
    [Optional] public Button? btnMore;
    public Button btnGuildJoin;
    public Button btnGreet;
    public Button btnPartyInvite;
    public Label txtReqeustFriend;
    public Label txtReqeustGuild;
    public Label txtPartyInvite;

    /// <summary>
    /// Null for a monster or a vehicle, even one with a player in it.
    /// </summary>
    private CharacterObject? Character => m_target as CharacterObject;
    private CharacterObjectData? CharacterData => Character.Exists() ? Character.CharacterData : null;

    public void OnClick_SubMenuButton()
    {
        m_uiSubMenu.Active = !m_uiSubMenu.Active;
        if (!m_uiSubMenu.Active)
            return;

        // Selected only once the menu is active, so that losing the selection later can close it
        // through subMenu_Deselected.
        m_uiSubMenuSelectable.Select();
        // Refreshed at each opening, because being on the same server and guild requests can
        // change without an event that this panel listens to.
        UpdateView_ButtonRequestFriend();
        UpdateView_ButtonRequestGuild();
    }

    public void subMenu_Deselected() => m_uiSubMenu.Active = false;

    public void btnRequestFriend_Click()
    {
        if (TakeChoice() is not { } target)
            return;

        if (m_FriendRequestAccept)
            PacketFlow_Friend.Send_CS_FriendReqAccept(target.CharacterNumber);
        else
            FriendManager.instance.Ask(target.CharacterNumber, () => ChatManager.instance.Recv_SC_ChatMessage_System(target.CharacterNick + TextEnum.MESSAGE_UI_TargetStatus_04.Text()));
    }

    public void btnMore_Click()
    {
        if (TakeChoice() is { } target)
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(target.UserNumber, target.CharacterNumber);
    }

    public void btnGuildJoin_Click()
    {
        if (TakeChoice() is not { } target)
            return;

        // The type is read again at the click, as it may have changed since the button was drawn.
        if (target.GuildJoinType == E_GUILD_JOIN_REQ_TYPE.REJECT)
            UI_BMessageLine.Show(TextEnum.GUILD_INFIELD_03.Text());
        else
            UserDataStorage.GuildSearchInfo.Value.RequestJoinGuildReq(target.GuildNo, target.CharacterNumber);
    }

    public void btnGreet_Click() => Greet(checkCanSend: true);

    public void btnPartyInvite_Click()
    {
        if (TakeChoice() is { } target)
            PartyManager.instance.RequestInvite(target);
    }

    public void OnClick_SubMenuGreetingButton()
    {
        m_uiSubMenu.Active = false;
        Greet(checkCanSend: false);
    }

    public void OnClick_SubMenuMoreButton()
    {
        // The menu closes in either case, because TakeChoice runs first; a popup that is already
        // open is kept. Hide deletes the popup together with the target.
        if (TakeChoice() is null || m_uiFriendRequest_Popup.Exists())
            return;

        m_uiFriendRequest_Popup = UIManager.instance.New<UI_FriendRequest_Popup>();
        // Character cannot be null here, since TakeChoice has just returned data taken from it.
        m_uiFriendRequest_Popup.Show(Character!);
    }

    public void UpdateView_ButtonRequestFriend()
    {
        // Friend events can arrive while there is no target or a monster is shown; they end here.
        if (CharacterData is not { CharacterNumber: var number })
            return;

        var friends = FriendManager.instance;
        var isNear = DomainManager.instance.IsUserSameServerAsPlayer(number);
        txtPartyInvite.Color = ColorOf(isNear && !Character!.HasParty);
        // The order of the tests matters: a request received from the target comes before one sent
        // to it, and both come before an existing friendship. If each has asked the other, the
        // button therefore accepts.
        m_FriendRequestAccept = friends.GetReceivedRequestFriendByCharacterNumber(number) is not null;
        if (m_FriendRequestAccept)
        {
            ShowFriendButton(TextEnum.MESSAGE_UI_TargetStatus_01, interactable: true);
        }
        else if (friends.GetRequestFriendByCharacterNumber(number) is not null)
        {
            ShowFriendButton(TextEnum.MESSAGE_UI_TargetStatus_02, interactable: false);
        }
        else if (friends.GetFriendInfoByCharacterNumber(number) is not null)
        {
            btnReqeustFriend.ShowIf(false);
        }
        else
        {
            ShowFriendButton(TextEnum.MESSAGE_UI_TargetStatus_03, interactable: true);
            txtReqeustFriend.Color = ColorOf(isNear);
        }
    }

    public void UpdateView_ButtonRequestGuild()
    {
        // The lock hides the button whatever the target is, so it is tested before the character.
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 0))
        {
            btnGuildJoin.ShowIf(false);
            return;
        }
        if (CharacterData is not { } target)
            return;

        // Three things must hold: the target has a guild, that guild allows requests, and the
        // player has no guild yet.
        btnGuildJoin.ShowIf(target is { GuildNo: > 0, GuildJoinType: E_GUILD_JOIN_REQ_TYPE.ALLOW } && !UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        var isAsked = UserDataStorage.GuildSearchInfo.Value.IsAlreadyJoinReqGuild(target.GuildNo);
        txtReqeustGuild.Text = (isAsked ? TextEnum.GUILD_INFIELD_01 : TextEnum.GUILD_INFIELD_02).Text();
        txtReqeustGuild.Color = ColorOf(DomainManager.instance.IsUserSameServerAsPlayer(target.CharacterNumber));
    }

    private static Color ColorOf(bool isAvailable) => isAvailable ? Color.White : Unavailable;

    /// <summary>Closes the menu; null when the target is no character.</summary>
    private CharacterObjectData? TakeChoice()
    {
        m_uiSubMenu.Active = false;
        return CharacterData;
    }

    private void Greet(bool checkCanSend)
    {
        // The name is taken from the label, so the greeting uses the name just as the panel shows
        // it.
        if (Character.Exists())
            ChatManager.instance.Send_CS_ChatRequest(ChatRequestType.FIELD, TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_UI_TargetStatus_05, m_uiObjectName.Text), checkCanSend);
    }

    private void ShowFriendButton(TextEnum caption, bool interactable)
    {
        // Needed because the button may still be hidden from a target who was already a friend.
        btnReqeustFriend.ShowIf(true);
        btnReqeustFriend.Interactable = interactable;
        txtReqeustFriend.Text = caption.Text();
    }

    private void Subscribe()
    {
        WhileAlive.Add(FriendManager.OnFriendRequestAccepted, friend_RequestAccepted);
        WhileAlive.Add(FriendManager.OnFriendRequestRejected, friend_RequestRejected);
        WhileAlive.Add(FriendManager.OnFriendRequested, friend_Requested);
        // The friend events are added before this test, so they work even without a party manager.
        if (PartyManager.instance is var party && !party.Exists())
            return;

        WhileAlive.Add(party.OnPlayerJoinSquad, OnUpdatePlayerParty);
        WhileAlive.Add(party.OnUpdatePlayerSquad, OnUpdatePlayerParty);
        WhileAlive.Add(party.OnPlayerLeaveSquad, OnUpdatePlayerParty);
    }

    /// <summary>
    /// The event may concern someone else; the view is simply worked out again for the current
    /// target.
    /// </summary>
    private void friend_RequestAccepted(FriendInformation info) => UpdateView_ButtonRequestFriend();

    private void friend_RequestRejected(FriendMemberInfo info) => UpdateView_ButtonRequestFriend();

    private void friend_Requested(FriendMemberInfo info) => UpdateView_ButtonRequestFriend();
}
