/*
 * Drives the counters and realm filters above the list and the small panel of actions for another
 * player. UpdateEventHandler connects the buttons, or disconnects them on Release.
 * ShowUserOptionPanel remembers the character and chooses which buttons to show; FollowUser then
 * keeps the panel beside that character's row as the list changes. A click on a friend, guild or
 * party button goes through ActOnUser, which checks that the remembered character still exists
 * before the action runs.
 */
using System.Numerics;
using Engine;

public sealed partial class UI_FieldMap_Popup
{
    /// <summary>The panel above the list with the realms' counters and filters, and what can be done with a listed ally.</summary>
    [Record]
    public sealed class MapObjectOptionController
    {
        /// <summary>
        /// The popup is moved here while UIPage_Visit is open and moved back when it closes, so it
        /// stays active all the while.
        /// </summary>
        private static readonly Vector3 OutOfSight = new(10000);

        private readonly Subscriptions subscriptions = new();
        /// <summary>
        /// The character that the open panel is about. Hiding the panel does not reset it, so it
        /// may be out of date or gone, and has to be checked before use.
        /// </summary>
        private CharacterObject? m_UserOptionCharacter;

        public UI_FieldMap_Popup m_Parent = null!;
        public SceneObject m_PanelUser = null!, m_PanelMonster = null!, m_PanelEtc = null!;
        public Label m_TextRealm1Count = null!, m_TextRealm2Count = null!;
        public UI_ToggleButton m_ButtonRealm1 = null!, m_ButtonRealm2 = null!;

        public Box m_PanelUserOption = null!;
        public Button m_ButtonAddFriend = null!, m_ButtonShowFriend = null!, m_ButtonGuildJoin = null!;
        public Label m_TextAddButton = null!;

        /// <summary>Stands in for the friend button, and says why.</summary>
        public Button m_ButtonMisc = null!;
        public Label m_TextMisc = null!;
        public Button m_ButtonPartyInvite = null!, m_ButtonPartyInviteWait = null!, m_ButtonPartyInviteDisable = null!;

        public UI_ToggleButton ButtonRealm1 => m_ButtonRealm1;
        public UI_ToggleButton ButtonRealm2 => m_ButtonRealm2;

        public void UpdateView()
        {
            m_PanelUser.Active = m_Parent.ObjectTab == TabObjectTypes.User;
            m_PanelMonster.Active = m_Parent.ObjectTab == TabObjectTypes.Monster;
            m_PanelEtc.Active = m_Parent.ObjectTab == TabObjectTypes.Etc;
            // The counters are refreshed only while their panel is shown, and need the player's
            // realm to tell own from other.
            if (!m_PanelUser.Active || !m_Parent.m_MapObject_Player.Exists())
                return;

            var users = m_Parent.m_Model.User;
            // The first label belongs to TARSK. For a player of any other realm the second label
            // is the own one.
            var (own, other) = m_Parent.m_MapObject_Player.Realm == E_REALM.TARSK
                ? (m_TextRealm1Count, m_TextRealm2Count)
                : (m_TextRealm2Count, m_TextRealm1Count);
            // The player is in neither friend list, hence the 1: with 3 in the party and 4 others
            // it shows 8.
            own.Text = $"{users.CharacterFriendParty.Count + users.CharacterFriendNoParty.Count + 1}";
            other.Text = $"{users.CharacterEnemyRevenge.Count + users.CharacterEnemyNoRevenge.Count}";
        }

        public void UpdateEventHandler(UpdateEventHandlerTypes type)
        {
            // Old handlers go first, so a repeated call does not make a click act twice.
            subscriptions.Clear();
            HideUserOptionPanel();
            if (type == UpdateEventHandlerTypes.Release)
                return;

            subscriptions.Add(m_ButtonRealm1.Click, click => OnClickRealm(click, m_ButtonRealm1, m_ButtonRealm2));
            subscriptions.Add(m_ButtonRealm2.Click, click => OnClickRealm(click, m_ButtonRealm2, m_ButtonRealm1));
            subscriptions.Add(m_ButtonAddFriend.OnClick, () => ActOnUser(AskForFriendship));
            subscriptions.Add(m_ButtonShowFriend.OnClick, () => ActOnUser(ShowCharacter));
            subscriptions.Add(m_ButtonGuildJoin.OnClick, () => ActOnUser(AskToJoinGuild));
            subscriptions.Add(m_ButtonPartyInvite.OnClick, () => ActOnUser(InviteToParty));
            // The two handlers belong together: Closed restores the position that Opened took
            // away.
            subscriptions.Add(UIPage_Visit.Opened, () => m_Parent.Owner.LocalPosition = OutOfSight);
            subscriptions.Add(UIPage_Visit.Closed, () => m_Parent.Owner.LocalPosition = Vector3.Zero);
            subscriptions.Add(GuildManager.OnGuildJoinRequest, OnGuildJoinRequest);
        }

        /// <summary>Opens the panel to the left of the character's row.</summary>
        public void ShowUserOptionPanel(UI_FieldObjectListItem owner, CharacterObject characterObject)
        {
            m_UserOptionCharacter = characterObject;
            var user = characterObject.CharacterData;
            var isSameServer = DomainManager.instance.IsUserSameServerAsPlayer(user.CharacterNumber);
            UpdateFriendButton(user.CharacterNumber, isSameServer);
            // The button needs a guild that lets people in at once, a player without a guild, and
            // guilds unlocked for that player.
            m_ButtonGuildJoin.ShowIf(user is { GuildNo: > 0, GuildJoinType: E_GUILD_JOIN_REQ_TYPE.ALLOW }
                && !UserDataStorage.GuildInfo.Value.IsJoinedGuild()
                && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 0));

            // A character on another server, or one that already has a party, gets the disabled
            // button without a look at the player's own party.
            var partyButton = isSameServer && !characterObject.HasParty
                ? ChoosePartyButton(user.CharacterNumber)
                : m_ButtonPartyInviteDisable;
            // Exactly one of the three is shown, because each is compared with the one chosen.
            foreach (var button in (ReadOnlySpan<Button>)[m_ButtonPartyInvite, m_ButtonPartyInviteWait, m_ButtonPartyInviteDisable])
                button.ShowIf(button == partyButton);

            PlaceBeside(owner);
            m_PanelUserOption.ShowIf(true);
        }

        /// <summary>Others come and go above the character's row: the panel would soon stand beside one of them.</summary>
        public void FollowUser()
        {
            if (!m_PanelUserOption.IsLive)
                return;

            // Searches the visible rows by character and not by index, since an item shows another
            // entry once the list shifts. If the character has left or its row is scrolled away,
            // nothing is found and the panel closes.
            var row = System.Array.Find(m_Parent.m_FieldObjectItems, row => row.IsLive
                && m_Parent.EntryAt(row.IndexAtData) is MapObjectMarker_Player user && user.LivingObject == m_UserOptionCharacter);
            if (row.Exists())
                PlaceBeside(row);
            else
                HideUserOptionPanel();
        }

        public void HideUserOptionPanel() => m_PanelUserOption.ShowIf(false);

        private void PlaceBeside(UI_FieldObjectListItem owner)
        {
            var row = owner.rectTransform.Rect;
            // Works in the row's own space before turning to world space. For a row with left edge
            // -200 and centre height -30, a panel 100 high is put at (-200, 20).
            m_PanelUserOption.Owner.Position = owner.Owner.PointToWorld(new(row.X, row.Center.Y + m_PanelUserOption.Height / 2, 0));
        }

        private void UpdateFriendButton(long number, bool isSameServer)
        {
            var friends = FriendManager.instance;
            // The first match wins: friend, then the request found by
            // GetRequestFriendByCharacterNumber, then a received one. Null means there is no tie
            // yet and a request can be offered.
            TextEnum? status = friends.GetFriendInfoByCharacterNumber(number) is not null ? TextEnum.UI_Minimap_Friend
                : friends.GetRequestFriendByCharacterNumber(number) is not null ? TextEnum.UI_Minimap_Friend_Request
                : friends.GetReceivedRequestFriendByCharacterNumber(number) is not null ? TextEnum.UI_Minimap_Friend_Request_Wait
                : null;
            // The status decides between the two buttons, so one of them is shown and never both.
            m_ButtonMisc.ShowIf(status is not null);
            m_ButtonAddFriend.ShowIf(status is null);
            (status is null ? m_TextAddButton : m_TextMisc).Text = (status ?? TextEnum.MESSAGE_UI_TargetStatus_03).Text();
            // Another server turns the text red, but the button is not disabled here.
            m_TextAddButton.Color = isSameServer ? Color.White : new(1, 0, 0);
        }

        /// <summary>
        /// Without a party PlayerParty is null, which neither of the first two arms matches, so the
        /// invite button is chosen.
        /// </summary>
        private Button ChoosePartyButton(long characterNumber) => PartyManager.instance.PlayerParty switch
        {
            { } party when party.GetPartyMemberByCharacterNumber(characterNumber) is not null => m_ButtonPartyInviteDisable,
            { } party when party.GetPartyInvitedUserByCharacterNumber(characterNumber) is not null => m_ButtonPartyInviteWait,
            _ => m_ButtonPartyInvite,
        };

        /// <summary>One realm always stays selected.</summary>
        private void OnClickRealm(ToggleClickEventArgs click, UI_ToggleButton clicked, UI_ToggleButton other)
        {
            // With realm 1 on and realm 2 off, a click on realm 1 would leave both off and is
            // cancelled. With both on it goes through.
            click.Cancel = !click.WillChecked && !other.Checked;
            if (click.Cancel)
                return;

            // Set by hand so that the new state is in place before UpdateObjects runs.
            clicked.Checked = click.WillChecked;
            m_Parent.UpdateObjects(forceUpdate: false);
        }

        /// <summary>
        /// The character may have left between the opening of the panel and the click. Then nothing
        /// is sent and the panel closes.
        /// </summary>
        private void ActOnUser(Action<CharacterObjectData> action)
        {
            if (m_UserOptionCharacter.Exists())
                action(m_UserOptionCharacter.CharacterData);
            else
                HideUserOptionPanel();
        }

        private void AskForFriendship(CharacterObjectData user)
        {
            // The callback is handed to Ask, which decides when it runs; it reports the request in
            // the chat and on the message line. If Ask returns false the panel stays open.
            var isAsked = FriendManager.instance.Ask(user.CharacterNumber, () =>
            {
                ChatManager.instance.Recv_SC_ChatMessage_System(user.CharacterNick + TextEnum.MESSAGE_UI_TargetStatus_04.Text());
                UI_BMessageLine.Show(TextDataTable.instance.GetTextFormat(TextEnum.Minimap_Friend_Request_MSG, user.CharacterNick));
            });
            if (isAsked)
                HideUserOptionPanel();
        }

        private void ShowCharacter(CharacterObjectData user)
        {
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(user.UserNumber, user.CharacterNumber);
            HideUserOptionPanel();
        }

        private static void AskToJoinGuild(CharacterObjectData user)
        {
            // The button was shown for ALLOW, but the type is read again at the click, so a guild
            // that has since changed to REJECT gives a message and no request.
            if (user.GuildJoinType == E_GUILD_JOIN_REQ_TYPE.REJECT)
                Tell(TextEnum.GUILD_INFIELD_03);
            else
                UserDataStorage.GuildSearchInfo.Value.RequestJoinGuildReq(user.GuildNo, user.CharacterNumber);
        }

        private void InviteToParty(CharacterObjectData user)
        {
            // The panel closes at once, so the waiting button appears when it is next opened for
            // this character, if the party lists the invitation by then.
            PartyManager.instance.RequestInvite(user);
            HideUserOptionPanel();
        }

        private void OnGuildJoinRequest(E_GUILD_JOIN_TYPE joinType)
        {
            // After a MANUAL join request the button stays; any other join type hides it. The rest
            // of the panel is left as it is.
            if (joinType != E_GUILD_JOIN_TYPE.MANUAL)
                m_ButtonGuildJoin.ShowIf(false);
        }
    }
}
