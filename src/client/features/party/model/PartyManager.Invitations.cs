/*
 * Sends the player's invitations and answers those he receives. The RequestInvite overloads all
 * end in Invite, which checks that the player may invite. ReceiveInvite either refuses at once or
 * opens a box, and closing that box sends the answer through AnswerInvite. ClearInviteInfo ends
 * the matter, also from outside, without sending an answer.
 */
using Engine;
using static PartyTexts;
using SceneType = SceneData.SceneType;

// Invitations into a party, sent and received.
public sealed partial class PartyManager
{
    /// <summary>The inviter whose box is open; 0 when none is.</summary>
    private long m_InviteCharacterNumber;
    /// <summary>
    /// Not set to null when the box closes, hence the calls of Exists() before it is used.
    /// </summary>
    private UI_BMessageBox? m_inviteBox;

    /// <summary>No invitation may interrupt the player now, whether into a party or into a match.</summary>
    public static bool IsPlayerUnavailable =>
        ClientLoading.IsLoading || BoxOpenDirector.IsRunning || Configuration.ManualMatchAutoDeny ||
        SceneManager.instance.IsPlayerBattleMode || TutorialManager.instance.IsDoingTutorial;

    /// <summary>
    /// Scenes in which the player is already bound to a group. A dungeon counts only if its table
    /// row has the party type; no scene or no row gives false.
    /// </summary>
    private static bool IsInGroupContent => SceneManager.instance.CurrentScene is { } scene && scene.Type switch
    {
        SceneType.ArenaColosseum or SceneType.DungeonPartyRaid or SceneType.GuildWar or SceneType.EternalSanctum_Guild or SceneType.ArenaPvp or
            SceneType.GuildDungeon or SceneType.SiegeWar or SceneType.SiegeVisitField or SceneType.SiegeSkirmish or SceneType.DimensionRaid => true,
        SceneType.Dungeon => IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID)?.IndunType == IndunTypes.Party,
        _ => false,
    };

    public void RequestInvite(List<PartyInviteUserInfo> targets) => Invite([.. targets.Select(target => target.ToPartyPlayer())]);

    public void RequestInvite(CharacterObjectData characterData)
    {
        // Below 0 it is whoever moves a character that nobody plays.
        if (characterData.UserNumber > 0 && !DomainManager.instance.IsUserSameServerAsPlayer(characterData.UserNumber))
        {
            Notice(TextEnum.MATCHING_MSG_05);
            return;
        }
        RequestInvite(characterData.UserNumber, characterData.CharacterNumber, characterData.CharacterNick, (uint)characterData.CharacterTableIndex, characterData.Level);
    }

    public void RequestInvite(long userNumber, long characterNumber, string characterNick, uint characterIndex, int characterLevel) =>
        Invite([new() { userNo = userNumber, charNo = characterNumber, charNick = characterNick, charIndex = characterIndex, charLv = characterLevel }]);

    /// <summary>
    /// A single invited player without failures is named in a notice. Two invited players get none,
    /// and each failed one is reported by name in the party chat.
    /// </summary>
    public void SC_PartyPlayReqInvite(SC_PartyPlayReqInvite reply)
    {
        if (reply is { inviteePlayers: [var invitee], failedInviteePlayers: [] })
            Notice(TextEnum.Party_System_Message_RequestParty.Text(invitee.charNick));
        foreach (var failed in reply.failedInviteePlayers)
            PostToPartyChat(TextEnum.Party_System_Message_UserReject, failed.charNick);
    }

    public void ReceiveInvite(SC_PartyPlayInvite invite)
    {
        var inviter = invite.requester;
        // The same inviter again while his box is open: the box stays, and no second answer is
        // sent.
        if (m_inviteBox.Exists() && m_InviteCharacterNumber == inviter.charNo)
            return;
        // Refuses without showing the player anything. The inviter still gets his answer.
        if (HasPlayerParty || IsPlayerUnavailable || IsInGroupContent)
        {
            PacketFlow_Party.CS_PartyPlayRespInvite(false);
            return;
        }

        m_InviteCharacterNumber = inviter.charNo;
        var box = m_inviteBox = Ask(TextEnum.Party_UI_Message_InviteParty.Text(inviter.charNick));
        box.SetOKCancelText(TextEnum.Party_UI_ACCEPT.Text(), TextEnum.Party_UI_REJECT.Text());
        // Only Ok accepts; whatever else closes the box is a refusal. The countdown set below ends
        // in Cancel, so letting the invitation expire refuses it too.
        box.OnClosing.Add(answer => AnswerInvite(answer.Result == DialogResults.Ok, inviter.charNick));
        box.SetAutoCountDown(
            UI_BMessageBox.AutoCountDownType.Cancel, NetworkManager.SecondsUntil(invite.invitieExpiredEpochTime), UI_BMessageBox.CountDownDisplayType.InContents);
    }

    /// <summary>The invitation is answered, taken back or no longer needed. A box that went on asking would answer the next one.</summary>
    public void ClearInviteInfo()
    {
        m_InviteCharacterNumber = 0;
        if (!m_inviteBox.Exists())
            return;
        // Before Close, as closing would otherwise run AnswerInvite and send a refusal for an
        // invitation that is already settled.
        m_inviteBox.OnClosing.Clear();
        m_inviteBox.Close();
    }

    /// <summary>
    /// Without a party anyone may invite; inside one, only the master. Otherwise nothing is sent
    /// and the player gets a notice.
    /// </summary>
    private void Invite(PartyPlayer[] players)
    {
        if (CanInviteUserToParty)
            PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = players });
        else
            Notice(TextEnum.Party_UI_Message_CanUseReader);
    }

    /// <summary>
    /// Runs while the box is closing. The answer goes out first, then ClearInviteInfo removes the
    /// handler, so its own Close cannot answer a second time.
    /// </summary>
    private void AnswerInvite(bool isAccept, string inviterNick)
    {
        PacketFlow_Party.CS_PartyPlayRespInvite(isAccept);
        if (!isAccept)
            Notice(TextEnum.Party_System_Message_SelfReject.Text(inviterNick));
        ClearInviteInfo();
    }
}
