/*
 * Sends the requests for attendance, playing-time and dispatch rewards and takes in the answers.
 * Requests go out through LockAndSend, and each answer unlocks its request's type whatever the
 * result, so a refusal does not block the next try. Results are stored in the account info,
 * DailyRewardManager or AccessManager, and only then are listeners told. The two callbacks are
 * raised last, on success and on refusal.
 */
using Brask.DataTypes;

// Attendance, the time played and the time away.
public static partial class PacketFlow
{
    /// <summary>Answers one request to take the day, also with a refusal.</summary>
    public static Action? OnAttendanceMonthTaken;

    /// <inheritdoc cref="OnAttendanceMonthTaken"/>
    public static Action<E_RESULT>? OnPlayingTimeRewarded;

    public static void Send_CS_AttendanceMonthCheck() => LockAndSend(new CS_AttendanceMonthCheck());

    public static void Send_CS_AttendanceSpecialCheck(int index) => LockAndSend(new CS_AttendanceSpecialCheck { eventIndex = (uint)index });

    public static void Send_CS_DispatchRewardReceive(int index) => LockAndSend(new CS_DispatchRewardReceive { dispatchRewardIndex = index });

    /// <param name="idx">The list of rewards.</param>
    /// <param name="rewardTime">In seconds.</param>
    public static bool Send_CS_RewardCharacterPlayingTime(long charNo, int idx, int rewardTime) =>
        LockAndSend(new CS_RewardCharacterPlayingTime { charNo = charNo, idx = idx, rewardTime = rewardTime });

    public static void Recv_SC_AttendanceMonth(SC_AttendanceMonth packet)
    {
        PacketLock<CS_AttendanceMonthCheck>.Unlock();
        if (packet.result == E_RESULT.SUCCESSED)
        {
            // The info is built anew from the packet, and what At returns for the current time is
            // stored, not the bare packet values.
            UserDataStorage.AccountInfo.Value.m_attandenceMonthInfo = new AttendanceMonthInfo
            {
                m_attendanceType = packet.attendanceType,
                m_startDate = packet.startDate,
                attendanceCount = packet.attendanceCount,
                m_lastUpdateDate = packet.lastUpdateDate,
            }.At(InGameEventInformation.Now, AttendanceSpecialDataTable.DaysToReturn);
            DailyRewardManager.NotifyChange();
        }
        else
        {
            BNetwork.GameServerHandler.LogOnFail(packet, packet.result);
        }
        // Stands outside both branches and after the storing, so a waiting caller hears of a
        // refusal and finds the new month on success.
        RaiseOnce(ref OnAttendanceMonthTaken);
    }

    public static void Recv(SC_AttendanceSpecial packet)
    {
        // The packet brings the full set. Without clearing first, an attendance that the server no
        // longer sends would stay.
        DailyRewardManager.instance.ClearAttendanceSpecialInfo();
        foreach (var info in packet.attendanceArr)
            DailyRewardManager.instance.SetAttendanceSpecialInfo(info);
        // Told once after the loop, so listeners never see a half-filled set.
        DailyRewardManager.NotifyChange();
    }

    /// <summary>
    /// GameServerHandler has already released the lock and turned back refusals.
    /// </summary>
    public static void Recv(SC_AttendanceSpecialCheck packet) => DailyRewardManager.instance.OnSC_AttendanceSpecialCheck(packet);

    public static void Recv_SC_DispatchRewardReceive(SC_DispatchRewardReceive packet)
    {
        PacketLock<CS_DispatchRewardReceive>.Unlock();
        if (packet.eResult == E_RESULT.SUCCESSED)
        {
            DailyRewardManager.instance.OnSC_DispatchRewardReceive(packet);
            return;
        }

        // Nothing waits any more: the reply to the first request was lost.
        BNetwork.GameServerHandler.LogOnFail(packet, packet.eResult);
        DailyRewardManager.instance.SetDispatchRewardIndex(0);
    }

    public static void SC_CharacterPlayingTimeReward(SC_CharacterPlayingTimeReward packet) => AccessManager.instance.UpdateAccessInformation(packet);

    public static void Recv_SC_RewardCharacterPlayingTime(SC_RewardCharacterPlayingTime packet)
    {
        PacketLock<CS_RewardCharacterPlayingTime>.Unlock();
        // A refusal leaves the known times alone; the callback below still gets its result.
        if (packet.eResult == E_RESULT.SUCCESSED)
            AccessManager.instance.UpdateRewardCharacterPlayingTime(packet.accumulatedTime, packet.rewardedTime);
        RaiseOnce(ref OnPlayingTimeRewarded, packet.eResult);
    }
}
