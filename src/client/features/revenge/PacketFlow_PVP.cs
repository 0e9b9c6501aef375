/// <summary>Revenge, and what a kill among players earns.</summary>
public static class PacketFlow_PVP
{
    /// <summary>
    /// Read from storage at each use and changed in place, so listeners learn of a change only
    /// through Notify.
    /// </summary>
    private static RevengeInformation Revenge => UserDataStorage.RevengeInfo.Value;

    /// <summary>The request under way keeps the player waiting.</summary>
    public static bool CS_RevengeList_Is_Lock { get; private set; }

    /// <summary>Raised when the killers' names and whereabouts are up to date.</summary>
    public static Action? On_SC_RevengeListSummary { get; set; }

    /// <param name="targetCharacterNum">0 for all killers.</param>
    /// <param name="force">The player waits for the answer.</param>
    public static void CS_RevengeList(long targetCharacterNum, bool force)
    {
        // The && binds first: 0 skips the server check, while a single killer must be on the
        // player's server.
        if (!ClientLoading.isHostLoadComplete || targetCharacterNum >= 1 && !IsNear(targetCharacterNum))
            return;

        // Or-ed in, so that a background refresh does not end the wait of a forced request still
        // under way.
        CS_RevengeList_Is_Lock |= force;
        PacketLock<CS_RevengeList>.Lock(force);
        NetworkManager.instance.SendToGameServer(new CS_RevengeList { targetCharNo = targetCharacterNum, preRevengeTryStep = force });
    }

    /// <param name="targetOnRevenge">He is pursued at once.</param>
    public static void CS_RevengeMemoryAdd(long charNo, bool targetOnRevenge)
    {
        if (!IsNear(charNo))
            return;

        PacketLock<CS_RevengeMemoryAdd>.Lock(true);
        NetworkManager.instance.SendToGameServer(new CS_RevengeMemoryAdd { attackerCharNo = charNo, targetOnRevenge = targetOnRevenge });
    }

    /// <param name="removeRevenge">Only the pursuit ends; he stays remembered.</param>
    public static void CS_RevengeMemoryRemove(long charNo, bool removeRevenge)
    {
        if (!IsNear(charNo))
            return;

        // Locked under the reply's type, unlike the other requests. SC_RevengeMemoryRemove unlocks
        // by that same type, so the two must change together.
        PacketLock<SC_RevengeMemoryRemove>.Lock(true);
        NetworkManager.instance.SendToGameServer(new CS_RevengeMemoryRemove { targetCharNo = charNo, forgetTarget = removeRevenge });
    }

    public static void SC_RevengeInfo(SC_RevengeInfo notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        // The full list replaces the old one. ClearForLogout leaves the target, so it is reset
        // separately, and before the loop, because Add sets it again for a member marked
        // MEMORY_AND_TARGET.
        Revenge.ClearForLogout();
        Revenge.RevengeTargetCharacterNumber = 0;
        foreach (var member in notice.memberList)
            Revenge.Add(member);
        Revenge.revengeCost = notice.nextRevengeCost;
        // Add appends at the end, so the newest-first order has to be restored before listeners
        // are told.
        Revenge.Sort();
        Notify();
    }

    public static void SC_RevengeAdd(SC_RevengeAdd notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        var killer = notice.attackerMember;
        // Removal comes first because it also clears LastKiller if that is the one removed; done
        // later, it could wipe out the killer set below.
        Revenge.RemoveRecentKiller(notice.removeAttackerCharNo);
        Revenge.Add(killer);
        if (killer.memoryState == RevengeMemoryState.RECENT)
            Revenge.LastKiller = new(killer.charNo, killer.regEpochTime);
        Revenge.Sort();
        Notify();
    }

    public static void SC_RevengeMemoryAdd(SC_RevengeMemoryAdd reply)
    {
        // Released before the result is checked, so that a refusal does not leave the lock behind.
        PacketLock<CS_RevengeMemoryAdd>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        var killer = reply.memoryMember;
        // Remembering the killer answers the offer on the play screen, so it is withdrawn.
        if (Revenge.LastKiller?.CharacterNumber == killer.charNo)
            Revenge.LastKiller = null;
        Revenge.Add(killer);
        Revenge.Sort();
        Notify();
        if (!reply.targetOnRevenge)
            return;

        Revenge.RevengeTargetCharacterNumber = killer.charNo;
        UI_Revenge.FollowRevengeTarget(killer.charNo);
    }

    public static void SC_RevengeMemoryRemove(SC_RevengeMemoryRemove reply)
    {
        PacketLock<SC_RevengeMemoryRemove>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        if (reply.isKilled || reply.forgetTarget)
            SceneManager.instance.ReturnFromFight();
        // A killed target leaves both lists and is no longer pursued.
        if (reply.isKilled)
        {
            if (FieldManager.instance.IsPursuing)
                FieldManager.instance.ClearTracing(false);
            Revenge.RevengeTargetCharacterNumber = 0;
            Revenge.RemoveMemoryKiller(reply.targetCharNo);
            Revenge.RemoveRecentKiller(reply.targetCharNo);
        }
        // With forgetTarget alone the pursuit ends and the killer stays in memory; without it he
        // is taken out of memory. Removing him again after a kill does no harm, as no entry
        // matches.
        if (reply.forgetTarget)
        {
            Revenge.RevengeTargetCharacterNumber = 0;
            FieldManager.instance.ClearTracing(false);
        }
        else
        {
            Revenge.RemoveMemoryKiller(reply.targetCharNo);
        }
        Notify();
    }

    public static void SC_RevengeListSummary(SC_RevengeListSummary reply)
    {
        if (CS_RevengeList_Is_Lock)
            PacketLock<CS_RevengeList>.Unlock();
        // Cleared before the result is checked, so that a failure also ends the wait.
        CS_RevengeList_Is_Lock = false;
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // Whoever asked must not be answered by a later refresh.
            On_SC_RevengeListSummary = null;
            return;
        }

        foreach (var killer in reply.charInfoSummaryList)
            Revenge.UpdateKillerInfo(killer);
        Notify();
        On_SC_RevengeListSummary?.Invoke();
    }

    public static void SC_RevengeListLive(SC_RevengeListLive reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // Target 0 marks an answer about all killers. Everyone is first set to be nowhere, so
        // those absent from the answer do not keep an old place; an answer about one killer leaves
        // the others alone.
        if (reply.targetCharNo == 0)
            Revenge.ClearLiveInfo();
        foreach (var killer in reply.userInfoSummaryList)
            Revenge.UpdateKillerInfoLive(killer);
        Revenge.revengeCost = reply.nextRevengeCost;
        Notify();
    }

    public static void SC_KillPlayerReward(SC_KillPlayerReward notice)
    {
        // The array needs at least three entries, in this order; a shorter one throws.
        var (normal, bonus, infiltration) = (notice.honorArr[0], notice.honorArr[1], notice.honorArr[2]);
        var sum = normal + bonus + infiltration;
        UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(UpdateMethodTypes.Add, CurrencyType.HonorPoint, sum));

        // The first matching case decides the screen; the sum is already credited. Honor of 10, 5
        // and 0 opens UI_PlayerKill with 15, and 10, 0 and 20 opens the infiltration bonus with
        // 30. A plain 10 opens a screen only outside a battlefield.
        if (infiltration >= 1)
            Open<UI_PlayerKill_InfiltrationBonus>(screen => screen.Honor = normal + infiltration);
        else if (bonus >= 1)
            Open<UI_PlayerKill>(screen => screen.Honor = sum);
        else if (normal >= 1 && !SceneManager.instance.IsBattleFieldScene())
            Open<UI_PlayerKill_Infiltration>(screen => screen.Honor = normal);
    }

    /// <summary>
    /// The screen arrives later through the callback and is filled before it opens, so that it
    /// opens with its honor set. A missing screen or one of another type is ignored.
    /// </summary>
    private static void Open<T>(Action<T> fill) where T : RewardNotice => UIManager.instance.GetOrNewAsync<T>((_, screen) =>
    {
        if (screen is not T notice)
            return;
        fill(notice);
        notice.Open();
    });

    private static bool IsNear(long characterNumber) => DomainManager.instance.IsUserSameServerAsPlayer(characterNumber);

    /// <summary>
    /// Call it after the changes are complete, since listeners read the shared object.
    /// </summary>
    private static void Notify() => UserDataStorage.RevengeInfo.NotifyValueChange(ParameterType.None);
}
