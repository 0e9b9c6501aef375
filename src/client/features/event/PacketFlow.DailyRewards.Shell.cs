public static partial class PacketFlow
{
    /// <summary>
    /// The body is empty, so the packet leaves the stored attendance as it was.
    /// </summary>
    public static void Recv_SC_AttendanceMonth(SC_AttendanceMonth notice) { }

    public static void Recv(SC_AttendanceSpecial notice) { }

    public static void Recv(SC_AttendanceSpecialCheck reply) { }

    public static void Recv_SC_DispatchRewardReceive(SC_DispatchRewardReceive reply) { }

    /// <summary>
    /// Has the same name as the packet type it takes.
    /// </summary>
    public static void SC_CharacterPlayingTimeReward(SC_CharacterPlayingTimeReward notice) { }

    public static void Recv_SC_RewardCharacterPlayingTime(SC_RewardCharacterPlayingTime reply) { }
}
