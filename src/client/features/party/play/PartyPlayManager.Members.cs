/*
 * Keeps the member and invitation lists of a party play and decides when the group may queue.
 * Server messages change the lists, then OnGroupChanged redraws the screens and calls
 * PartyPlayMatchingStart, which sends the start once this client is host and no invitation is
 * open. A host's path runs from RequestPartyPlayInvite through PartyPlayReqInvite to the answers
 * or expiries; a guest's goes through PartyPlayRespInvite. The state must fit the step before a
 * handler cancels, because RequestPartyPlayCancel chooses by it.
 */
using static PartyTexts;
using State = PartyPlayManager.PartyPlayStateTypes;

// Gathering the group: invitations, answers, leaving and kicking. The host starts the matching when nobody is left to answer.
public sealed partial class PartyPlayManager
{
    private const float InviteGraceSeconds = 10, InviteSecondsWithoutRule = 50;
    private const int DimensionRaidMaxUsers = 4, DimensionRaidGroup = 1;

    private readonly List<PartyPlayMember> _curPartyPlayMembers = [];
    private readonly List<PartyPlayInvite> _curPartyPlayRequests = [];
    private bool m_IsHost;
    private DateTime m_WaitPartyPlayStartExpiration;

    public List<PartyPlayMember> PartyPlayMembers => _curPartyPlayMembers;

    /// <summary>The stage that a dimension raid's party gathers for.</summary>
    public DimensionRaidRuleData? m_DimensionRaidRuleData { get; set; }

    public XAction<PartyRule, SC_PartyPlayInviteResult> OnRecvPartyInviteResult { get; } = new();
    public XAction<PartyRule, SC_PartyPlayInviteExpiredPlayers> OnRecvPartyInviteExpired { get; } = new();
    public XAction OnPartyMemberReadyChanged { get; } = new();

    private static CharacterObjectData? Player => CharacterManager.instance.GetSelectedCharacterObjectData();

    public int GetPartyPlayMembers() => _curPartyPlayMembers.Count;

    public bool IsPartyPlayInvitedCharacter(long characterNumber) =>
        _curPartyPlayMembers.Exists(member => member.player.charNo == characterNumber) ||
        _curPartyPlayRequests.Exists(invite => invite.player.charNo == characterNumber);

    /// <summary>
    /// Replaces both lists with the server's. The host flag can be raised here but not lowered: a
    /// different master, or no selected character, leaves it as it was. PartyPlayLeaveMember is
    /// where it can drop.
    /// </summary>
    public void SetPartyPlayInfo(PartyPlayInfo info)
    {
        m_IsHost |= Player?.UserNumber == info.partyMasterUserNo;
        ClearPartyPlayMembers();
        _curPartyPlayMembers.AddRange(info.members);
        _curPartyPlayRequests.AddRange(info.invitees);
    }

    public void ClearPartyPlayMembers()
    {
        _curPartyPlayMembers.Clear();
        _curPartyPlayRequests.Clear();
    }

    public void RequestPartyPlayInvite(int ruleIndex, List<PartyInviteUserInfo> targetUserList, int subType, uint subType2)
    {
        if (IsStoppedByBattle())
            return;

        BattleFieldManager.instance.SelectRuleData = m_BattleFieldRuleData = BattleFieldRuleDataTable.instance.Get(ruleIndex);
        PacketFlow_PartyPlay.CS_PartyPlayReqInvite(new() { inviteePlayers = [.. targetUserList.Select(user => user.ToPartyPlayer() with { charLv = 0 })] });
        PartyPlayState = State.RequestPartyPlayInvite;
    }

    public void PartyPlayReqInvite(SC_PartyPlayReqInvite reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
        {
            Confirmation(TextEnum.Party_Cancle_Error.Text());
            PartyPlayState = State.None;
            return;
        }

        // Must come before GiveUp: from RequestPartyPlayInvite a cancellation would be refused,
        // while from WaitPartyPlayStart it sends CS_PartyPlayLeave.
        PartyPlayState = State.WaitPartyPlayStart;
        if (reply.inviteePlayers.Length == 0)
            GiveUp(TextEnum.TOWER_MSG_22);
        m_IsHost = true;
        UpdateUI();
        // The sum binds tighter than ??, and a missing rule makes it null. A WaitPartyInvite of 30
        // gives 30 + 10 = 40 seconds from now; no rule gives 50.
        m_WaitPartyPlayStartExpiration = Now.AddSeconds(FindPartyRule()?.WaitPartyInvite + InviteGraceSeconds ?? InviteSecondsWithoutRule);
        if (m_PartyRule != PartyRule.DIMENSION_RAID)
            return;

        var window = UIManager.instance.GetOrNew<UI_WaitPartyInviteResponse>();
        window.SetMaxUserCount(DimensionRaidMaxUsers);
        window.SetRule(m_DimensionRaidRuleData);
        window.ResetInviteCooldown();
    }

    /// <summary>
    /// The answered invitation goes first, because an entry left in the list would hold back the
    /// start that OnGroupChanged tries. With two invitations open, the first answer just redraws;
    /// the second, accepted or not, lets the host queue. Listeners are told last and see the
    /// updated lists.
    /// </summary>
    public void PartyPlayInviteResult(SC_PartyPlayInviteResult answer)
    {
        RemoveRequest(answer.userNo, answer.charNo);
        if (answer.isAccept)
            _curPartyPlayMembers.Add(answer.newMember);
        OnGroupChanged();
        OnRecvPartyInviteResult.DoEach(m_PartyRule, answer);
    }

    public void PartyPlayInviteExpiredPlayers(SC_PartyPlayInviteExpiredPlayers notice)
    {
        foreach (var player in notice.expiredPlayers)
            RemoveRequest(player.userNo, player.charNo);
        OnGroupChanged();
        OnRecvPartyInviteExpired.DoEach(m_PartyRule, notice);
    }

    public void DenyInvitedPartyPlay() => PacketFlow_PartyPlay.CS_PartyPlayRespInvite(false);

    /// <summary>
    /// The content limit is reported by a banner and leaves the state alone. Any other failure ends
    /// the party play, except in InviteBattleFieldCancel: resetting that to None would take away
    /// the entry that is still open until its deadline.
    /// </summary>
    public void PartyPlayRespInvite(SC_PartyPlayRespInvite reply)
    {
        Close(ref m_InviteMsgBox);
        if (reply.result == E_RESULT.FAILED_SIEGE_WAR_INVITE_CONTENT_LIMIT)
        {
            Banner(ErrorMessageTable.instance.GetDescription(reply.result));
        }
        else if (reply.result == E_RESULT.SUCCESSED)
        {
            BattleFieldManager.instance.SelectRuleData = m_BattleFieldRuleData;
            UpdateUI();
            PartyPlayState = State.WaitPartyPlayStart;
        }
        else if (PartyPlayState != State.InviteBattleFieldCancel)
        {
            OnCanceledPartyPlayFromServer(true);
        }
    }

    public void PartyPlayInviteExpired()
    {
        // InviteExpired makes RequestPartyPlayCancel clean up locally, with no packet to the
        // server. Unless a cancellation is already pending, the message is then shown at once as
        // its callback.
        PartyPlayState = State.InviteExpired;
        RequestPartyPlayCancel(static () => Confirmation(TextEnum.BATTLEFIELD_MSG_108.Text()));
    }

    public void PartyPlayLeave(SC_PartyPlayLeave reply)
    {
        // Finishes the cancellation that RequestPartyPlayCancel began and runs its callbacks. In
        // MatchingResult and InviteWait the reply is ignored, so a match made in the meantime is
        // kept.
        if (reply.result == E_RESULT.SUCCESSED && PartyPlayState is not (State.MatchingResult or State.InviteWait))
            OnCanceledPartyPlayFromServer(true);
    }

    public void PartyPlayLeaveMember(SC_PartyPlayLeaveMember notice)
    {
        RemoveMember(notice.leaveUserNo, notice.leaveCharNo);
        // The server names the next host. If it is this player, OnGroupChanged below may queue the
        // group at once; without a selected character the flag stays as it was.
        if (Player is { } player)
            m_IsHost = player.UserNumber == notice.newPartyMasterUserNo;
        OnGroupChanged();
        if (m_PartyRule != PartyRule.DIMENSION_RAID || !PacketFlow.TryGetScreen(out UI_WaitPartyInviteResponse? window))
            return;

        window.SetMaster(notice.newPartyMasterUserNo);
        window.SetRule(m_DimensionRaidRuleData);
        window.LeaveMember(notice.leaveUserNo);
    }

    public void RemoveMember(long userNumber, long characterNumber) =>
        _curPartyPlayMembers.RemoveAll(member => (member.player.userNo, member.player.charNo) == (userNumber, characterNumber));

    public void RequestKickMember(long userNumber, long characterNumber) => PacketFlow_PartyPlay.CS_PartyPlayKickMember(userNumber, characterNumber);

    public void RequestKickAllMember() => _curPartyPlayMembers.ForEach(member => RequestKickMember(member.player.userNo, member.player.charNo));

    /// <summary>The reply to a kick from an ordinary party comes here too.</summary>
    public void RecvKickMember(SC_PartyPlayKickMember reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
        {
            PacketFlow_Party.ShowErrorCode(reply.result);
            return;
        }

        RemoveMember(reply.userNo, reply.charNo);
        // When the player himself was kicked, the state becomes None, and the redraw and start in
        // OnGroupChanged then do nothing.
        if (Player is { } player && (player.UserNumber, player.CharacterNumber) == (reply.userNo, reply.charNo))
            OnCanceledPartyPlayFromServer(true);
        OnGroupChanged();
    }

    public void PartyPlayReady(SC_PartyPlayReady notice) => PartyPlayState = State.PartyPlayReady;

    /// <summary>
    /// Takes over the server's group, then moves on by state: a waiting party tries to start, while
    /// solo play goes to MatchStartRequest without a packet, as SoloPlayMatchingStart has sent the
    /// request.
    /// </summary>
    public void SC_PartyPlaySync(SC_PartyPlaySync sync)
    {
        if (sync.result != E_RESULT.SUCCESSED)
        {
            GiveUp(TextEnum.Party_Cancle_Error);
            return;
        }

        SetPartyPlayInfo(sync.partyPlayInfo);
        if (PartyPlayState == State.WaitPartyPlayStart)
        {
            PartyPlayMatchingStart();
            m_IsHost = true;
        }
        else if (PartyPlayState == State.RequestSoloPlay)
        {
            (m_IsHost, PartyPlayState) = (true, State.MatchStartRequest);
        }
        UpdateUI();
    }

    /// <summary>Outside a party play nothing starts: a former host who kicks somebody from an ordinary party is not queued by that.</summary>
    public void PartyPlayMatchingStart()
    {
        // IsQueued covers MatchStartRequest, the state set below, so repeated group changes send
        // one start. An unanswered invitation holds it back until it is answered or expires.
        if (!m_IsHost || !IsPartyPlay || IsQueued || _curPartyPlayRequests.Count > 0)
            return;

        PacketFlow_PartyPlay.CS_PartyPlayMatchingStart();
        PartyPlayState = State.MatchStartRequest;
    }

    /// <summary>
    /// Back in WaitPartyPlayStart the host is no longer queued, so the next group change can try
    /// again. The invitation deadline is not renewed and applies once more in EachFrame.
    /// </summary>
    public void SC_PartyPlayMatchingStartFailed(SC_PartyPlayMatchingStartFailed reply)
    {
        if (!m_IsHost)
            return;

        if (m_PartyRule == PartyRule.DIMENSION_RAID && reply.result == E_RESULT.FAILED_MATCH_ALREADY_MATCHUP_MEMBER)
            Banner(TextEnum.UI_DIMENSIONRAID_MSG_05);
        PartyPlayState = State.WaitPartyPlayStart;
    }

    public void SC_PartyPlayMatchingCancelFailed(SC_PartyPlayMatchingCancelFailed reply) => Confirmation($"SC_PartyPlayMatchingCancelFailed(x){reply.result}");

    public void SC_SoloPlayMatchingStartFailed(SC_SoloPlayMatchingStartFailed reply) => GiveUp(TextEnum.Party_Cancle_Error);

    private void GiveUp(TextEnum reason)
    {
        Confirmation(reason.Text());
        RequestPartyPlayCancel();
    }

    private void RemoveRequest(long userNumber, long characterNumber) =>
        _curPartyPlayRequests.RemoveAll(invite => (invite.player.userNo, invite.player.charNo) == (userNumber, characterNumber));

    private void OnGroupChanged()
    {
        UpdateUI();
        PartyPlayMatchingStart();
    }

    /// <summary>
    /// Null when the rule has no map here or its data is not set; PartyPlayReqInvite then falls
    /// back to its fixed time.
    /// </summary>
    private PartyRuleData? FindPartyRule()
    {
        var map = m_PartyRule switch
        {
            PartyRule.DIMENSION_RAID => DimensionRaidRuleDataTable.instance.GetGroup(DimensionRaidGroup).FirstOrDefault()?.MapIndex,
            PartyRule.HOLY_WAR => m_ConflictData?.MapIndex,
            PartyRule.BATTLE_FIELD => m_BattleFieldRuleData?.MapIndex,
            _ => null,
        };
        return map is { } index ? PartyRuleDataTable.instance.Get(index, m_PartyRule) : null;
    }
}
