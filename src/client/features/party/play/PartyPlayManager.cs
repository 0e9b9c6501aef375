/*
 * Holds the state of a party play and its way out. Requests and server notices move PartyPlayState
 * on, and the rest of the class reads it to choose windows, permit actions and decide how to
 * cancel. RequestPartyPlayCancel either asks the server or cleans up locally; both lead to
 * OnCanceledPartyPlayFromServer, which closes the windows, resets the state and runs the
 * callbacks. EachFrame cancels by the same path when time runs out. A battlefield that the player
 * leaves after matching stays open to him in InviteBattleFieldCancel until EnterAbleRemainTime.
 */
using Engine;
using static PartyTexts;
using State = PartyPlayManager.PartyPlayStateTypes;

/// <summary>
/// A party play: a short-lived group with a queue of its own for a battlefield, a holy war or a dimension raid. The local server matches
/// players for those by <see cref="PartyMatchingManager"/>; of this it uses the invitation into a dimension raid.
/// </summary>
public sealed partial class PartyPlayManager : SingletonBehaviour<PartyPlayManager>
{
    public enum PartyPlayStateTypes
    {
        /// <summary>
        /// The order carries meaning: IsQueued tests the range 8 to 12 and IsInvitedState 11 to 13,
        /// so a new or moved value can change both.
        /// </summary>
        None = 0,
        RequestPartyPlayInvite = 1,
        WaitPartyPlayStart = 2,
        RequestSoloPlay = 3,
        InvitedPartyPlay = 4,
        WaitPartyPlayInviteResponse = 5,
        InviteExpired = 6,
        PartyPlayReady = 7,
        MatchStartRequest = 8,
        Matching = 9,
        MatchingResult = 10,

        /// <summary>Matched: the content may be entered until a deadline.</summary>
        InviteWait = 11,
        InviteBattleField = 12,

        /// <summary>The player has left the wait for a battlefield, and may still enter until the deadline.</summary>
        InviteBattleFieldCancel = 13,
        WaitJoinProcess = 14,
        WaitMoveScene = 15,
    }

    private PartyRule m_PartyRule = PartyRule.BATTLE_FIELD;
    private BattleFieldRuleData? m_BattleFieldRuleData;
    private ConflictData? m_ConflictData;
    /// <summary>
    /// True from a request to cancel until OnCanceledPartyPlayFromServer; meanwhile further
    /// requests and the checks of EachFrame are skipped.
    /// </summary>
    private bool m_RequestPartyPlayingCancel;
    private UI_BMessageBox? m_InviteMsgBox;
    private UI_BattleField_PartyInvite? _uI_BattleField_PartyInvite;
    private UI_BattleField_WaitingLines? _uI_BattleField_WaitingLines;

    /// <summary>Raised once.</summary>
    public event Action? OnPartyPlayCanceled;

    public State PartyPlayState { get; set; }

    /// <summary>Until when the content may be entered, on the server's clock.</summary>
    public DateTime EnterAbleRemainTime { get; private set; }

    /// <summary>The deadline that the player is shown, which leaves him time to load.</summary>
    public DateTime EnterAbleRemainTimeView { get; private set; }
    public DateTime WaitStartTime { get; private set; }

    /// <summary>
    /// Reading this can change the state: CheckInviteBattleFieldCancel turns an
    /// InviteBattleFieldCancel whose deadline has passed into None, which the second test then
    /// sees.
    /// </summary>
    public bool IsPartyPlay => !IsInviteBattleFieldCancel && PartyPlayState != State.None;
    public bool IsMatching => IsQueued || PartyPlayState is State.WaitJoinProcess or State.WaitMoveScene;
    public bool IsInvitedState => PartyPlayState is >= State.InviteWait and <= State.InviteBattleFieldCancel;
    public bool IsInviteBattleFieldCancel => !CheckInviteBattleFieldCancel();

    private bool IsQueued => PartyPlayState is >= State.MatchStartRequest and <= State.InviteBattleField;
    private static DateTime Now => NetworkManager.ServerNow;

    public int GetRuleDataMap() => m_BattleFieldRuleData?.MapIndex ?? -1;

    public void SoloPlayMatchingStart(PartyRule partyRule, long partyContentVar)
    {
        if (IsStoppedByBattle())
            return;

        if (partyRule == PartyRule.HOLY_WAR)
            m_ConflictData = ConflictDataTable.instance.GetHolyWarData();
        else if (partyRule == PartyRule.BATTLE_FIELD)
            m_BattleFieldRuleData = BattleFieldRuleDataTable.instance.Get((int)partyContentVar);
        (m_PartyRule, PartyPlayState) = (partyRule, State.RequestSoloPlay);
        PacketFlow_PartyPlay.CS_SoloPlayMatchingStart(partyRule, partyContentVar);
    }

    /// <returns>False when no message can undo the present step.</returns>
    public bool RequestPartyPlayCancel(Action? onCancel = null)
    {
        // Also true while a cancellation is pending or there is nothing to cancel; onCancel is
        // then dropped, neither stored nor run.
        if (m_RequestPartyPlayingCancel || PartyPlayState == State.None)
            return true;

        // A group that waits or queues must ask the server, and the callback waits for its reply.
        // A solo request, an expired invitation and an open entry are undone locally, so the
        // callback runs before this method returns. The remaining states give null and are
        // refused.
        Action? cancel = PartyPlayState switch
        {
            State.WaitPartyPlayStart or State.PartyPlayReady or State.MatchStartRequest or State.Matching => PacketFlow_PartyPlay.CS_PartyPlayLeave,
            State.InvitedPartyPlay => DenyInvitedPartyPlay,
            State.RequestSoloPlay or State.InviteExpired => () => OnCanceledPartyPlayFromServer(true),
            State.InviteWait or State.InviteBattleField => ExitEnterAble,
            _ => null,
        };
        if (cancel is null)
        {
            Notice(TextEnum.Party_Popup_Cancle_Fail);
            return false;
        }

        // A cancellation that needs no message takes both back at once.
        m_RequestPartyPlayingCancel = true;
        OnPartyPlayCanceled += onCancel;
        cancel();
        return true;
    }

    /// <summary>
    /// Ends in None even when the cancellation is refused, and also gives up the later entry that
    /// ExitEnterAble leaves open.
    /// </summary>
    public void ExitBattleField()
    {
        RequestPartyPlayCancel();
        PartyPlayState = State.None;
    }

    public void ExitSiegeSkirmish() => ExitBattleField();

    public void ExitEnterAble()
    {
        if (PartyPlayState is not (State.InviteWait or State.InviteBattleField))
            return;

        // Must run before the new state is set, because it resets the state to None. For a holy
        // war None stays, so no later entry is kept.
        OnCanceledPartyPlayFromServer(true);
        if (m_PartyRule == PartyRule.BATTLE_FIELD)
            PartyPlayState = State.InviteBattleFieldCancel;
    }

    /// <returns>False while the player, who has left the wait, may still enter.</returns>
    public bool CheckInviteBattleFieldCancel()
    {
        if (PartyPlayState == State.InviteBattleFieldCancel && EnterAbleRemainTime <= Now)
            PartyPlayState = State.None;
        return PartyPlayState != State.InviteBattleFieldCancel;
    }

    public void OnCanceledPartyPlayFromServer(bool DoOnPartyPlayCanceled)
    {
        Close(ref m_InviteMsgBox);
        Close(ref _uI_BattleField_PartyInvite);
        Close(ref _uI_BattleField_WaitingLines);
        (m_RequestPartyPlayingCancel, PartyPlayState) = (false, State.None);

        // Taking the callbacks out before running them keeps each to one run, even if one of them
        // cancels again, and lets them add new ones for the next time. They already see the state
        // None.
        var listeners = Interlocked.Exchange(ref OnPartyPlayCanceled, null);
        if (DoOnPartyPlayCanceled)
            listeners?.Invoke();
    }

    public void ClearPartyPlayInfo() => OnCanceledPartyPlayFromServer(false);

    public void UpdateUI()
    {
        if (SceneManager.instance.GetSceneType() is SceneData.SceneType.BattleField or SceneData.SceneType.Lobby || !IsPartyPlay)
            return;

        if (PartyPlayState is State.Matching or State.InviteWait or State.InviteBattleField)
        {
            Close(ref _uI_BattleField_PartyInvite);
        }
        else
        {
            _uI_BattleField_PartyInvite = UIManager.instance.GetOrNew<UI_BattleField_PartyInvite>();
            _uI_BattleField_PartyInvite.Init(_curPartyPlayMembers, _curPartyPlayRequests);
        }
        UpdateWaitingLines();
    }

    protected override void EachFrame()
    {
        if (!IsPartyPlay || m_RequestPartyPlayingCancel)
            return;

        if (m_PartyRule != PartyRule.HOLY_WAR)
        {
            if (m_BattleFieldRuleData is null)
                return;
            if (BattleFieldManager.instance.CanJoinProgressBattleField(m_BattleFieldRuleData.Index) == BATTLEFIELD_CAN_JOIN_RESULT.CLOSING_TIME_NEAR)
                CancelForTime(TextEnum.BATTLEFIELD_MSG_109);
        }
        // If both time limits have passed in one frame, the first cancellation blocks the second,
        // so one reason is shown.
        if (PartyPlayState is State.WaitPartyPlayStart or State.PartyPlayReady && m_WaitPartyPlayStartExpiration < Now)
            CancelForTime(TextEnum.UI_BattleField_Ranking_4);
    }

    private static void Close<T>(ref T? screen) where T : UIBase
    {
        if (screen.Exists())
            screen.Close();
        // Clearing the caller's field lets a second call do nothing and the next UpdateUI store a
        // fresh screen.
        screen = null;
    }

    private void CancelForTime(TextEnum reason)
    {
        // These steps refuse a cancellation with a notice, which would come again in every frame.
        if (PartyPlayState is not (State.RequestPartyPlayInvite or State.WaitPartyPlayInviteResponse or State.MatchingResult or State.WaitJoinProcess or State.WaitMoveScene))
            RequestPartyPlayCancel(() => Confirmation(reason.Text(BattleFieldManager.instance.BattleFieldJoinEndMarginMinute)));
    }

    /// <summary>
    /// Says whether battle forbids the step, and as a side effect cancels a party play already
    /// running; callers return on true.
    /// </summary>
    private bool IsStoppedByBattle()
    {
        if (!SceneManager.instance.CheckPlayerBattleMode())
            return false;
        if (IsPartyPlay)
            RequestPartyPlayCancel();
        return true;
    }

    private void UpdateWaitingLines()
    {
        // Must be read before GetOrNew creates the window. A new window gets each stored holy war
        // notice, the invitation last; one already open gets the notice that fits the present
        // state, so InviteWait leaves it unchanged.
        var isNew = !_uI_BattleField_WaitingLines.Exists();
        var lines = _uI_BattleField_WaitingLines = UIManager.instance.GetOrNew<UI_BattleField_WaitingLines>();
        if (m_PartyRule != PartyRule.HOLY_WAR)
            return;

        if (m_HolyWarMatchingStart is not null && (isNew || PartyPlayState == State.Matching))
            lines.Init(m_HolyWarMatchingStart);
        if (m_HolyWarInvite is not null && (isNew || PartyPlayState == State.InviteBattleField))
            lines.Init(m_HolyWarInvite);
    }
}
