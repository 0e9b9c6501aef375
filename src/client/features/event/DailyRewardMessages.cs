// Days are numbers: 20240131.

/// <summary>Takes today's attendance; <see cref="SC_AttendanceMonth"/> answers.</summary>
public sealed class CS_AttendanceMonthCheck() : Packet(CSID.CS_AttendanceMonthCheck);

/// <summary>The player's month. It comes also unasked.</summary>
public sealed partial class SC_AttendanceMonth() : Packet(CSID.SC_AttendanceMonth)
{
    public E_RESULT result;
    public E_ATTENDANCE_MONTH_TYPE attendanceType;

    /// <summary>0 if the player has no calendar yet.</summary>
    public uint startDate;
    public byte attendanceCount;
    public uint lastUpdateDate;
}

/// <summary>How far the player is in an event that rewards his attendance.</summary>
public partial struct AttendanceSpecial : ISerializer<AttendanceSpecial>
{
    public uint eventIndex;
    public byte attendanceCount;
    public uint lastUpdateDate;
}

public sealed partial class SC_AttendanceSpecial() : Packet(CSID.SC_AttendanceSpecial)
{
    public byte count;
    [Count(nameof(count))] public AttendanceSpecial[] attendanceArr = [];
}

/// <summary>Takes today's attendance of an event.</summary>
public sealed partial class CS_AttendanceSpecialCheck() : Packet(CSID.CS_AttendanceSpecialCheck)
{
    public uint eventIndex;
}

public sealed partial class SC_AttendanceSpecialCheck() : Packet(CSID.SC_AttendanceSpecialCheck)
{
    public E_RESULT eResult;
    public AttendanceSpecial attendance;
}

public sealed partial class CS_DispatchRewardReceive() : Packet(CSID.CS_DispatchRewardReceive)
{
    public int dispatchRewardIndex;
}

public sealed partial class SC_DispatchRewardReceive() : Packet(CSID.SC_DispatchRewardReceive)
{
    public E_RESULT eResult;
    public int dispatchRewardIndex;
    public int dispatchRewardMinute;
}

/// <summary>How long the character has played, and what he gets for it. Times are in seconds.</summary>
public sealed partial class SC_CharacterPlayingTimeReward() : Packet(CSID.SC_CharacterPlayingTimeReward)
{
    public int targetType;
    public int expirationDate;
    public int baseRewardIndex;
    public int bonusRewardIndex;
    public int accumulatedTime;
    public int rewardedTime;
}

public sealed partial class CS_RewardCharacterPlayingTime() : Packet(CSID.CS_RewardCharacterPlayingTime)
{
    public long charNo;
    public int idx;
    public int rewardTime;
}

public sealed partial class SC_RewardCharacterPlayingTime() : Packet(CSID.SC_RewardCharacterPlayingTime)
{
    public E_RESULT eResult;
    public long charNo;
    public int accumulatedTime;
    public int rewardedTime;
}
