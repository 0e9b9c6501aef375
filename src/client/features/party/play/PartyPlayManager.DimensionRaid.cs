/*
 * Leads the player from a matching result into a dimension raid, or back into one he has lost.
 * After a match, the notice starts the wait for an invitation, and a first invitation that finds
 * both that state and the saved SC_MatchResult enters directly. Any other invitation is declined
 * or put to the player as a question, whose OK changes the server and then the scene.
 * SC_DimensionRaidJoin ends either way, in the raid or back in its lobby. The raid's master,
 * server and join key are kept in DimensionRaidManager, not here.
 */
using static PartyTexts;
using State = PartyPlayManager.PartyPlayStateTypes;

// The way into a dimension raid: after a match by the count-down, and after a lost connection by a question.
public sealed partial class PartyPlayManager
{
    /// <summary>Kept until the raid's invitation comes.</summary>
    private SC_MatchResult? m_SC_MatchResult;

    private static DimensionRaidManager Raid => DimensionRaidManager.instance;

    /// <summary>
    /// Has to be called before the invitation arrives, or SC_DimensionRaidInvite takes the path of
    /// the question. A later result replaces an earlier one.
    /// </summary>
    public void Save_SC_MatchResult(SC_MatchResult packet) => m_SC_MatchResult = packet;

    public void SC_DimensionRaidMatchingStart() => BeginMatching();

    public void SC_DimensionRaidMatchingResult(SC_DimensionRaidMatchingResult notice)
    {
        switch (notice.result)
        {
            case E_RESULT.SUCCESSED:
                // Set before the wait begins, so that whatever runs during it finds the rule of
                // this content.
                m_PartyRule = PartyRule.DIMENSION_RAID;
                WaitForInvite(TimeToEnter, TimeToLoad);
                break;
            case E_RESULT.REASON_MATCHING_TIMEOUT:
                FailMatching(TextEnum.BATTLEFIELD_MSG_110.Text());
                break;
            // Siege skirmish outcomes come through this same notice, so they have to be handled
            // here although the method is named after the raid.
            case E_RESULT.FAILED_MATCH_SIEGE_SKIRMISH_TIMEOUT_CANCELED_WAITING_LIST:
                SiegeSkirmishManager.instance.ShowRewardForNoEnterSiegeSkirmish();
                OnCanceledPartyPlayFromServer(true);
                break;
            case E_RESULT.FAILED_MATCH_SIEGE_SKIRMISH_CANCELED_WAITING_LIST:
                FailMatching(TextEnum.FAILED_MATCH_MATCHING_EXPIRED.Text());
                break;
            default:
                // A result without a text of its own is shown by its name, so that it can still be
                // recognised.
                FailMatching($"{nameof(SC_DimensionRaidMatchingResult)}{notice.result}");
                break;
        }
    }

    public void SC_DimensionRaidInvite(SC_DimensionRaidInvite invitation)
    {
        // Done before any decision, because the direct entry below passes on only the match's
        // server and not the raid's host or join key.
        TellRaid(invitation.masterNick, invitation.gameHostIndex, invitation.gameServerIndex, invitation.joinKey);
        Raid.SetReconnectInvite(false);
        // All three are needed: a first invitation, a client that still waits after its match, and
        // the saved result that names the server. If one is missing, the player may be busy
        // elsewhere, so he is not moved without being asked.
        if (invitation.isFirstInvite && PartyPlayState == State.MatchingResult && m_SC_MatchResult is { } match)
        {
            PartyMatchingManager.instance.EnterPartyScene(match.isSameServer, match.serverIndex);
            (PartyPlayState, m_SC_MatchResult) = (State.None, null);
            return;
        }

        Raid.SetReconnectInvite(true);
        // Being in a raid scene is no obstacle if the inviting master belongs to the player's own
        // party; a raid with other people is.
        var isInOtherRaid = SceneManager.instance.IsDimensionRaidScene() && !PartyManager.instance.IsPlayerPartyMember(invitation.masterNick);
        // A cancel request concerns the match just made, so it does not count against a later
        // invitation to return.
        var isCancelled = invitation.isFirstInvite && PartyMatchingManager.instance.IsCancelRequested;
        // While loading, opening boxes or playing in another raid the player cannot be asked, so
        // the server is told no at once and is not left waiting for an answer.
        if (isCancelled || ClientLoading.IsLoading || BoxOpenDirector.IsRunning || isInOtherRaid)
            Decline(invitation);
        else
            AskToRejoin(invitation);
    }

    /// <summary>
    /// The scene change is handed to ChangeServer as a callback, since the raid's host can be
    /// joined only from its own game server. If the change fails, a banner gives the reason.
    /// </summary>
    public void PerformJoinDimensionRaidProcess(int ruleIndex, uint hostIndex, int gameServerIndex, long joinKey, string masterNickname) => ChangeServer(
        gameServerIndex,
        () =>
        {
            PartyPlayState = State.WaitMoveScene;
            // A missing rule gives map -1 in place of an exception here.
            PerformGoToDimensionRaidScene(DimensionRaidRuleDataTable.instance.Get(ruleIndex)?.MapIndex ?? -1, hostIndex, gameServerIndex, joinKey, masterNickname);
        },
        static result => Banner(ErrorMessageTable.instance.GetDescription(result)));

    public void PerformGoToDimensionRaidScene(int mapIndex, uint hostIndex, int gameServerIndex, long joinKey, string masterNickname)
    {
        // Told again, because another invitation may have overwritten the values while the
        // question was open.
        TellRaid(masterNickname, hostIndex, gameServerIndex, joinKey);
        UI_ScreenLock.Unlock(ChangeServerLock);
        SceneManager.instance.GoToNextScene(
            SceneDataTable.instance.Get(mapIndex), new SceneManager.JoinSceneDimensionRaidArgs { HostId = hostIndex }, partyMatch: true, checkSameScene: true);
    }

    public void SC_DimensionRaidJoin(SC_DimensionRaidJoin reply)
    {
        // The waiting state and the member list are cleared for either result, as the matching is
        // over even when the join has failed.
        OnCanceledPartyPlayFromServer(false);
        ClearPartyPlayMembers();

        // Its own Close would leave the raid.
        UIManager.instance.Delete<UI_WaitPartyInviteResponse>();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            Raid.Join(reply);
            return;
        }

        Banner(ErrorMessageTable.instance.GetDescription(reply.result));
        // After a failed join the player goes back to the raid's lobby; the explanation waits
        // until that has loaded.
        SceneManager.instance.GoToScene(Raid.DimensionRaidLobbyMapIndex, E_FIELD_JOIN_TYPE.REALM);
        ClientLoading.On_SC_HostLoadingComplete.Add(ExplainReturnToLobby);
    }

    public void SC_DimensionRaidPlayResult(SC_DimensionRaidPlayResult notice) => Raid.OnResult(notice);

    public void SC_DimensionRaidPlayReward(SC_DimensionRaidReward notice) => Raid.OnReward(notice);

    public void SC_DimensionRaidPlayStatusNotify(SC_DimensionRaidStatusNotify notice) => Raid.OnStatusNotify(notice);

    private static void TellRaid(string masterNick, uint hostIndex, int serverIndex, long joinKey)
    {
        Raid.SetMasterNickName(masterNick);
        Raid.SetServerInfo(hostIndex, serverIndex, joinKey);
    }

    private static void Decline(SC_DimensionRaidInvite invitation) =>
        PacketFlow_DimensionRaid.CS_DimensionRaidInviteCancel(invitation.gameHostIndex, invitation.gameServerIndex);

    private static void ExplainReturnToLobby(E_RESULT result)
    {
        // Removes itself first, so that the message is shown for this return and not after each
        // later loading.
        ClientLoading.On_SC_HostLoadingComplete.Remove(ExplainReturnToLobby);
        UI_BMessageBox.Show(TextEnum.UI_DIMENSIONRAID_MSG_07);
    }

    private void AskToRejoin(SC_DimensionRaidInvite invitation)
    {
        // Closes an earlier question, so that two invitations do not stand side by side with
        // different join keys.
        Close(ref m_InviteMsgBox);
        var stage = DimensionRaidRuleDataTable.instance.Get(invitation.ruleIndex)?.StageName;
        m_InviteMsgBox = UI_BMessageBox.ShowOkCancel(
            TextEnum.UI_BMessageBox_Warning_2862.Text(), $"{TextEnum.UI_DIMENSIONRAID_TEXT_21.Text(stage)}\n{TextEnum.UI_DIMENSIONRAID_MSG_06.Text(stage)}");
        m_InviteMsgBox.IsUrgent = true;
        // Uses the values of this invitation and not those in the raid manager, which a later one
        // may have changed.
        m_InviteMsgBox.OnOK = () =>
            PerformJoinDimensionRaidProcess(invitation.ruleIndex, invitation.gameHostIndex, invitation.gameServerIndex, invitation.joinKey, invitation.masterNick);
        m_InviteMsgBox.OnCancel = () =>
        {
            // The server is told before the client's own state is reset, so the refusal goes out
            // with this invitation's host and server.
            Decline(invitation);
            OnCanceledPartyPlayFromServer(false);
        };
    }
}
