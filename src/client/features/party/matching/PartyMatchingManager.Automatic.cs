/*
 * Takes the player through automatic matching from request to end, and cancels automatic and
 * manual matchings alike. StartAutoMatch settles the party, RequestAutoPartyMatch checks for
 * battle and a running matching, and SendMatchStart sends the packet. From then on the server
 * leads: each SC_MatchingNotify either refreshes the waiting display or, as a failure, ends the
 * matching in OnCanceledPartyMatchFromServer. A cancel is thus only a request, and the matching
 * lasts until that notice. OnAutoMatchStart, OnPartyMatchCanceled and OnPartyMatchEnded hold what
 * is to run later, and are emptied as they run.
 */
using Engine;
using static PartyTexts;
using WaitType = UI_PartyMatchWaiting.WaitType;

// Waiting in the server's queue, and cancelling any matching.
public sealed partial class PartyMatchingManager
{
    /// <summary>Only a player without a party is queued. A member is offered to leave his, and so is a leader whom nobody has followed.</summary>
    public void StartAutoMatch(PartyMatchTypes kind, int requestMapIndex, int subType = 0, Action? onAutoMatchStart = null)
    {
        var parties = PartyManager.instance;
        if (kind == PartyMatchTypes.Infiltration)
            Start();
        else
            SceneManager.AskLoneInfiltratorFirst(Start);

        void Start()
        {
            // Three cases: no party, request at once; a leader with others in his party, only a
            // notice; a member, or a leader whose list holds just himself, is asked whether to
            // leave.
            if (!parties.HasPlayerParty)
                Request(null);
            else if (parties.PlayerParty is { IsPlayerMasterOfParty: true, MemberList.Count: > 1 })
                Notice(kind == PartyMatchTypes.ArenaPvp ? TextEnum.PARTY_NOT_IN_DUEL : TextEnum.Party_UI_Message_ReaderNoUse);
            else
                UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.Party_UI_Message_PartyOutStart).OnOK = LeaveParty;
        }

        void LeaveParty()
        {
            // It may have ended while he was asked. Then the request would wait for the end of his next one.
            if (!parties.HasPlayerParty)
            {
                Request(null);
                return;
            }
            // Subscribed before the leave request goes out, so the event can't be missed. The
            // matching is requested only once the party has really ended for him.
            parties.OnPlayerLeaveParty.Add(Request);
            PacketFlow_Party.CS_PartyPlayLeave();
        }

        void Request(Party? party)
        {
            // Makes the subscription work once; otherwise every later leaving of a party would
            // start this matching again. On the direct paths, which pass null, there is nothing to
            // remove.
            parties.OnPlayerLeaveParty.Remove(Request);
            RequestAutoPartyMatch(kind, requestMapIndex, subType, onAutoMatchStart);
        }
    }

    public void RequestAutoPartyMatch(PartyMatchTypes kind, int requestMapIndex, int subType = 0, Action? onAutoMatchStart = null)
    {
        // The battle check also cancels a matching that is running, so it does more than answer a
        // question.
        if (kind == PartyMatchTypes.EternalSanctum_Guild || IsStoppedByBattle())
            return;
        if (IsPartyMatching)
        {
            // Starts over from the top once the old matching has ended, so battle is checked
            // again. By then the old match info has been cleared, and the question isn't put
            // twice.
            AskToReplaceMatching(() => RequestAutoPartyMatch(kind, requestMapIndex, subType, onAutoMatchStart));
            return;
        }

        SendMatchStart(kind, requestMapIndex, subType);
        var tellsOfStart = kind is not (PartyMatchTypes.None or PartyMatchTypes.BattleField or PartyMatchTypes.SiegeSkirmish or PartyMatchTypes.HolyWar or PartyMatchTypes.DimensionRaid);
        // For the kinds listed above the caller's callback is dropped. Assigning null also removes
        // one left by an earlier request, which would otherwise run at this start.
        OnAutoMatchStart = tellsOfStart ? onAutoMatchStart : null;
        SetPartyMatchState(PartyMatchingStateTypes.WaitMatchResult);
        SetPartyMatchInfo(kind, 0, requestMapIndex);
    }

    /// <summary>
    /// Empties the field before the call, so a second notice can't run the callback again, and the
    /// callback may itself set a new one.
    /// </summary>
    public void AutoMatchStarted() => Interlocked.Exchange(ref OnAutoMatchStart, null)?.Invoke();

    /// <param name="onCancel">Runs when the server has confirmed; never when there was no matching.</param>
    /// <returns>False when it is too late.</returns>
    public bool RequestPartyMatchCancel(Action? onCancel = null)
    {
        // A new cancel replaces the wish of an earlier one instead of adding to it, so only the
        // latest onCancel runs.
        OnPartyMatchCanceled = null;
        // The state decides how to withdraw: a leader gives his match up, an invited player
        // declines, and anyone else leaves the queue. In WaitMoveScene the match is already being
        // entered, so nothing is sent.
        switch (PartyMatchingState)
        {
            case PartyMatchingStateTypes.None:
                return true;
            case PartyMatchingStateTypes.WaitMoveScene:
                return false;
            case PartyMatchingStateTypes.WaitManualMatchStart:
                PacketFlow_ManualMatch.CS_StartManualMatch(JoinKey, start: false, useLock: false);
                break;
            case PartyMatchingStateTypes.InvitedManualMatch:
                PacketFlow_ManualMatch.CS_InviteResponseManualMatch(JoinKey, accept: false, default);
                break;
            default:
                PacketFlow_Match.CS_MatchCancel();
                break;
        }

        m_RequestMatchingCancel = Connection;
        OnPartyMatchCanceled += onCancel;
        return true;
    }

    /// <summary>For a player who agrees to end his matching for something else. It may have ended by itself while he was asked.</summary>
    /// <returns>False when it is too late.</returns>
    public bool EndMatchFor(Action next)
    {
        // Needed because RequestPartyMatchCancel never runs its callback when there is no
        // matching. Here next runs at once in that case, and otherwise when the server confirms.
        if (IsPartyMatching)
            return RequestPartyMatchCancel(next);

        next();
        return true;
    }

    public void OnCanceledPartyMatchFromServer()
    {
        // Without this round there is no next one.
        if (PartyMatchType == PartyMatchTypes.Indun)
            QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.eliteDungeon);
        else if (PartyMatchType == PartyMatchTypes.Infiltration)
            QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.infiltration);
        else if (PartyMatchType == PartyMatchTypes.HolyWar && ClientLoading.IsTravelling && !IsCancelRequested && !PartyManager.instance.HasPlayerParty)
            ConflictManager.instance.ComeBackToQueue();

        // Clearing has to follow the checks above, which read PartyMatchType, and to precede the
        // callbacks below, which may request the next matching and must find none running.
        ClearInviteMsgBox();
        ClearPartyMatchInfo();
        OnAutoMatchStart = null;
        Interlocked.Exchange(ref OnPartyMatchCanceled, null)?.Invoke();
        Interlocked.Exchange(ref OnPartyMatchEnded, null)?.Invoke();
    }

    public void SC_MatchStart(SC_MatchStart reply)
    {
        // Succeeded stands first for its side effect: a failure of any match type is shown and
        // ends the matching, while only a skirmish has a window to close.
        if (Succeeded(reply.result) && reply.matchArgument.matchType == E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH)
            CloseUI_SiegeSkirmish_Enter();
    }

    /// <summary>The notice that follows ends the matching.</summary>
    public void SC_MatchCancel(SC_MatchCancel reply) => ShowErrorCode(reply.result, 0);

    public void SC_MatchingNotify(SC_MatchingNotify notice)
    {
        // Returns before any other field is read, as a failing notice carries nothing but its
        // result.
        if (notice.result != E_RESULT.SUCCESSED)
        {
            OnCanceledPartyMatchFromServer();
            return;
        }

        // An automatic matching shows the queue, and an invited player sees the count grow. The
        // leader gets his waiting window only at the first notice, since IsWaitingForPartyJoin
        // holds it back afterwards.
        if (!notice.isManual)
            ShowQueue(notice);
        else if (!IsMyManualMatchRequest)
            ShowProgress(notice);
        else if (!IsWaitingForPartyJoin)
            WaitForPartyMatching(WaitType.WaitStartManualMatch);
        // Replaces the key 0 of the request with the server's, which later answers and cancels of
        // a manual match send back.
        SetPartyMatchInfo(ConvertFromServerMatchType(notice.matchArgument.matchType), notice.joinKey, notice.matchArgument.mapIndex);
    }

    private static void SendMatchStart(PartyMatchTypes kind, int mapIndex, int subType)
    {
        if (kind is PartyMatchTypes.None or PartyMatchTypes.DimensionRaid)
            return;

        var isArena = kind is PartyMatchTypes.ArenaPvp or PartyMatchTypes.ArenaColosseum;
        if (isArena)
            ColosseumManager.instance.IsManualMatch = false;
        if (kind == PartyMatchTypes.GenocideDungeon)
            Close<UI_GenocideDungeonEnterRecv>();

        // The && applies to both kinds, since "or" belongs to the pattern: a raid or genocide
        // dungeon asks for chat support only when IsChatSupport is set, and other kinds never do.
        var isChatSupport = kind is PartyMatchTypes.DungeonPartyRaid or PartyMatchTypes.GenocideDungeon && IndunManager.instance.IsChatSupport;
        // The kind's number is the index into ServerTypes. subType means a play type only for the
        // arenas and is not sent for other kinds.
        PacketFlow_Match.CS_MatchStart(ServerTypes[(int)kind], mapIndex, isArena ? (ArenaPlayType)subType : ArenaPlayType.NONE, isChatSupport);
    }

    /// <summary>A player who fights is not matched: he is told so, and his matching ends.</summary>
    private bool IsStoppedByBattle()
    {
        if (!SceneManager.instance.CheckPlayerBattleMode())
            return false;
        if (IsPartyMatching)
            RequestPartyMatchCancel();
        return true;
    }

    private void AskToReplaceMatching(Action request) => Ask(TextEnum.MESSAGE_PartyMatchingManager_01.Text()).OnOK = () => EndMatchFor(request);

    /// <summary>A failure is shown, and ends the matching.</summary>
    private bool Succeeded(E_RESULT result)
    {
        if (result == E_RESULT.SUCCESSED)
            return true;

        ShowErrorCode(result, 0);
        OnCanceledPartyMatchFromServer();
        return false;
    }

    private void ShowQueue(SC_MatchingNotify notice)
    {
        SetPartyMatchState(PartyMatchingStateTypes.WaitMatchResult);
        var argument = notice.matchArgument;
        // Only the first notice finds the flag unset, so the waiting window and the start callback
        // come once, however many notices follow.
        if (!IsWaitingForPartyJoin)
            BeginQueue(argument);

        // Battlefield, holy war and skirmish drop the common waiting view and give each notice to
        // their own window, which GetOrNew reuses if it is open. The rest show their count in the
        // common view.
        switch (argument.matchType)
        {
            case E_MATCH_TYPE.BATTLE_FIELD_MATCH or E_MATCH_TYPE.HOLYWAR_MATCH:
                DeleteWaitView();
                Close<UI_PartyInviteResponse>();
                Screens.GetOrNew<UI_BattleField_WaitingLines>().SetData(notice);
                break;
            case E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH:
                DeleteWaitView();
                Close<UI_SiegeSkirmish_Invite>();
                Screens.GetOrNew<UI_SiegeSkirmish_Waiting>().SetData(notice);
                break;
            default:
                // Both kinds need the window to exist; the pattern's "or" is evaluated before the
                // &&.
                if (argument.matchType is E_MATCH_TYPE.RAID_MATCH or E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH && m_UIWaitMatching.Exists())
                    m_UIWaitMatching.UpdateButtonState(WaitType.WaitAutoPartyMatch, argument);
                ShowProgress(notice);
                break;
        }
    }

    private void BeginQueue(MatchArgument argument)
    {
        // These contents have a waiting window of their own.
        if (argument.matchType is E_MATCH_TYPE.BATTLE_FIELD_MATCH or E_MATCH_TYPE.HOLYWAR_MATCH or E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH)
            IsWaitingForPartyJoin = true;
        else
            WaitForPartyMatching(WaitType.WaitAutoPartyMatch, argument);
        Screens.PageController.BackTo(1);
        // The caller's start callback runs here, when the server has put the player in the queue,
        // and not when the request was sent.
        AutoMatchStarted();
    }

    private void ShowProgress(SC_MatchingNotify notice)
    {
        // The counts arrive as bytes and widen to int: 2 and 4 show two of four players found.
        UpdateMatchUserCount(notice.currentMemberCount, notice.maxMemberCount);
        SetPartyRaidJoinMatchStartTime(notice.firstPlayerMatchingStartTime, initialize: false);
    }
}
