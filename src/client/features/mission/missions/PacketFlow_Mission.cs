/// <summary>The server's reports on missions, and the request for a reward.</summary>
public static class PacketFlow_Mission
{
    private static MissionManager Missions => MissionManager.instance;

    /// <summary>
    /// The request goes out under a lock that Recv_SC_MissionComplete releases when the reply
    /// arrives. With completeNow false the callers pass 0 for userCash.
    /// </summary>
    public static void Send_CS_MissionComplete(int missionIndex, bool completeNow, int userCash) => PacketFlow.LockAndSend(
        new CS_MissionComplete { missionIndex = (uint)missionIndex, isForce = (byte)(completeNow ? 1 : 0), reqUseUserCash = (uint)userCash });

    public static void Send_CS_MissionActive(int missionIndex) =>
        NetworkManager.instance.SendToGameServerHostLoadComplete(new CS_MissionActive { missionIndex = (uint)missionIndex });

    public static void Recv_SC_MissionInit(SC_MissionInit notice)
    {
        // The notice replaces everything known so far. Old state is cleared first, the completed
        // ranges and running counts are added raw, and Build runs once, after both lists are in.
        Missions.Clear();
        foreach (var range in notice.completeList)
            Missions.AddRawData_Completed(range.completeBegin, range.completeEnd);
        foreach (var progress in notice.progressList)
            Missions.AddRawData_Progress(progress.progressIndex, progress.progressValue);
        Missions.Build();
    }

    public static void Recv_SC_MissionActive(SC_MissionActive notice) => Missions.OnMissionActive(notice.missionIndex);

    public static void Recv_SC_MissionProgress(SC_MissionProgress notice) => Missions.SetProgressing(notice.missionIndex, notice.progressCnt);

    public static void Recv_SC_MissionComplete(SC_MissionComplete reply)
    {
        // Unlocked before the result is looked at, so that a refused request also frees the lock
        // and the player can try again.
        PacketLock<CS_MissionComplete>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // The mission is marked as completed before the rewards are applied and before
        // OnMissionComplete runs, so code reached from there already finds it completed.
        Missions.SetCompleted(reply.missionIndex);
        Missions.SetShownMission(reply.missionIndex);
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        Missions.OnMissionComplete(reply.missionIndex);
    }

    public static void Recv_SC_SpecialMissionGroupInit(SC_SpecialMissionGroupInit notice)
    {
        // The group and its pages are set first, so the indicator check and the listeners run
        // against the new ones.
        SpecialMissionGroupDataTable.instance.SetSpecialMissionGroupIndex(notice.specialMissionGroupIndex);
        IndicatorManager.NewReturnMissionIndicatorInformation.CheckIndicatorState();
        Missions.OnMissionUpdatedEvent.DoEach();
    }
}
