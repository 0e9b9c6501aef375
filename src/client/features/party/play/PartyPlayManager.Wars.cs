/*
 * Takes a battlefield or holy war from the queue to the entry. A start notice sets Matching, a
 * good result sets InviteWait with a deadline, and an invitation names the server and moves the
 * state to InviteBattleField through TryOfferEntry. EnterBattleField and EnterHolyWar then use the
 * stored invitation to change server, and Enter loads the scene. State is set before UpdateUI,
 * which picks its windows by it.
 */
using static PartyTexts;
using State = PartyPlayManager.PartyPlayStateTypes;

// From the queue of a battlefield or a holy war into it, by way of the server that hosts it.
public sealed partial class PartyPlayManager
{
    private const string ChangeServerLock = ScreenLockKeys.WAIT_CHANGE_SERVER;

    private static readonly TimeSpan TimeToEnter = TimeSpan.FromSeconds(120), TimeToLoad = TimeSpan.FromSeconds(10), HolyWarLead = TimeSpan.FromSeconds(30);

    private SC_BattleFieldInvite? m_BattleFieldInvite;
    private SC_HolyWarMatchingStart? m_HolyWarMatchingStart;
    private SC_HolyWarInvite? m_HolyWarInvite;

    public SC_BattleFieldMatchingStart? m_battleFieldMatchingStart { get; private set; }

    public uint GetGameHostIndex() => m_BattleFieldInvite?.gameHostIndex ?? 0;

    public void SC_BattleFieldMatchingStart(SC_BattleFieldMatchingStart notice)
    {
        m_battleFieldMatchingStart = notice;
        BeginMatching();
        UpdateUI();
    }

    /// <summary>
    /// A good result gives 120 seconds to enter, shown as 110 to leave 10 for loading, until an
    /// invitation brings the server's own time.
    /// </summary>
    public void SC_BattleFieldMatchingResult(SC_BattleFieldMatchingResult notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            WaitForInvite(TimeToEnter, TimeToLoad);
        else
            FailMatching($"{nameof(SC_BattleFieldMatchingResult)}{notice.result}");
    }

    public void SC_BattleFieldInvite(SC_BattleFieldInvite invitation)
    {
        m_BattleFieldInvite = invitation;
        var left = TimeSpan.FromMilliseconds(invitation.leftTimeTick);
        // With 9000 ms left the old deadline stays and no entry is offered; with 60000 ms the
        // deadline is 60 seconds away and is shown as 50. The invitation is stored either way, so
        // EnterBattleField can use it.
        if (left < TimeToLoad)
            return;

        SetDeadline(left, TimeToLoad);
        if (!SceneManager.instance.IsBattleFieldScene())
            TryOfferEntry();
    }

    public void BattleFieldInviteExpired()
    {
        // Read before the cancellation, which changes the state. The player hears of the expiry if
        // entry had been offered to him.
        var wasInvited = PartyPlayState == State.InviteBattleField;
        RequestPartyPlayCancel(wasInvited ? static () => Confirmation(TextEnum.BATTLEFIELD_MSG_102.Text()) : null);
    }

    public void EnterBattleField()
    {
        if (m_BattleFieldInvite is not null)
            ChangeServer(m_BattleFieldInvite.gameServerIndex, () => Enter(GetRuleDataMap()));
    }

    public void SC_HolyWarMatchingStart(SC_HolyWarMatchingStart notice)
    {
        m_HolyWarMatchingStart = notice;
        BeginMatching();
        UpdateUI();
    }

    public void SC_HolyWarMatchingResult(SC_HolyWarMatchingResult notice)
    {
        // A margin of 300 seconds would give 300 - 30 = 270, with nothing held back from the shown
        // deadline.
        if (notice.result == E_RESULT.SUCCESSED)
            WaitForInvite(TimeSpan.FromSeconds(ConflictManager.instance.HolyWarStartMargin) - HolyWarLead, TimeSpan.Zero);
        else
            FailMatching(notice.result == E_RESULT.REASON_MATCHING_TIMEOUT ? TextEnum.BATTLEFIELD_MSG_110.Text() : $"{nameof(SC_HolyWarMatchingResult)}{notice.result}");
    }

    public void SC_HolyWarInvite(SC_HolyWarInvite invitation)
    {
        (m_HolyWarInvite, m_ConflictData) = (invitation, ConflictDataTable.instance.Get(invitation.conflictIndex));
        ConflictManager.instance.SetHolyWarData(m_ConflictData);
        SetDeadline(TimeSpan.FromSeconds(invitation.remainSeconds), TimeSpan.Zero);
        // TryOfferEntry stands last because it changes the state. It returns false for an entry
        // already offered, so a repeated invitation does not vibrate again.
        if (!SceneManager.instance.IsHolyWarScene() && !ClientLoading.IsLoading && TryOfferEntry())
            UtilCode.Vibrate(SystemDefine.VibrationType.Party);
    }

    public void SC_HolyWarJoin(SC_HolyWarJoin packet)
    {
        // False drops the waiting cancel callbacks unrun, since joining is not a cancellation.
        OnCanceledPartyPlayFromServer(false);
        ConflictManager.instance.OnHolyWarJoin(packet);
    }

    public void EnterHolyWar()
    {
        if (m_HolyWarInvite is not null)
            ChangeServer(m_HolyWarInvite.gameServerIndex, () => Enter(m_ConflictData?.MapIndex ?? -1));
    }

    /// <param name="enter">Runs once the player is on that server.</param>
    private static void ChangeServer(int serverIndex, Action enter, Action<E_RESULT>? onRefused = null)
    {
        // Listens before sending. A plain success means the move is still under way, so Arrive
        // waits for OnChangeServerComplete; on the same server it runs at once. The screen lock is
        // released by Arrive or by a refusal.
        PacketFlow_Connection.OnRecvChangeServer += result =>
        {
            if (!PacketFlow_Connection.IsServerChangeState)
                PacketFlow_Connection.OnChangeServerComplete = null;

            if (result == E_RESULT.SUCCESSED)
            {
                PacketFlow_Connection.OnChangeServerComplete = Arrive;
            }
            else if (result == E_RESULT.SUCCESSED_SAME_SERVER)
            {
                Arrive();
            }
            else
            {
                UI_ScreenLock.Unlock(ChangeServerLock);
                onRefused?.Invoke(result);
            }
        };
        UI_ScreenLock.Lock(ChangeServerLock);
        PacketFlow_Connection.Send_CS_ChangeServer(serverIndex);

        void Arrive()
        {
            UI_ScreenLock.Unlock(ChangeServerLock);
            enter();
        }
    }

    private void Enter(int mapIndex)
    {
        // Ends the party play before the scene loads, so EachFrame and UpdateUI stop acting on it.
        PartyPlayState = State.None;
        SceneManager.instance.GoToNextScene(SceneDataTable.instance.Get(mapIndex));
    }

    private void BeginMatching() => (WaitStartTime, PartyPlayState) = (Now, State.Matching);

    private void FailMatching(string reason)
    {
        Confirmation(reason);
        OnCanceledPartyPlayFromServer(true);
    }

    private void SetDeadline(TimeSpan left, TimeSpan hidden)
    {
        EnterAbleRemainTime = Now + left;
        EnterAbleRemainTimeView = EnterAbleRemainTime - hidden;
    }

    private void WaitForInvite(TimeSpan left, TimeSpan hidden)
    {
        SetDeadline(left, hidden);
        PartyPlayState = State.InviteWait;
        UpdateUI();
    }

    private bool TryOfferEntry()
    {
        // Refuses an entry already offered, one the player has left, and one being carried out. A
        // player who left gets the new deadline without being asked again.
        if (PartyPlayState is State.InviteBattleField or State.InviteBattleFieldCancel or State.WaitMoveScene)
            return false;

        PartyPlayState = State.InviteBattleField;
        UpdateUI();
        return true;
    }
}
