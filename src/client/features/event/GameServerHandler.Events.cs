/*
 * Binds the event and daily reward packets to their receivers, each Row call pairing a packet type
 * with one method. The rows point straight at PacketFlow and PacketFlow_SeasonEvent, except for
 * the special attendance check, which first passes a handler here.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void EventRows()
    {
        Row<SC_Event>(PacketFlow.Recv_SC_Event);
        Row<SC_EventHotTime>(PacketFlow.Recv_SC_EventHotTime);
        Row<SC_SeasonEvent>(PacketFlow_SeasonEvent.Recv_SC_SeasonEvent);
        Row<SC_AllSeasonEvent>(PacketFlow_SeasonEvent.Recv_SC_AllSeasonEvent);
        Row<SC_CharacterBingo>(PacketFlow_SeasonEvent.Recv_SC_CharacterBingo);
        Row<SC_BingoBoardReSet>(PacketFlow_SeasonEvent.Recv_SC_BingoBoardReSet);
    }

    [PacketRows]
    private void DailyRewardRows()
    {
        Row<SC_AttendanceMonth>(PacketFlow.Recv_SC_AttendanceMonth);
        Row<SC_AttendanceSpecial>(PacketFlow.Recv);
        Row<SC_AttendanceSpecialCheck>(On_SC_AttendanceSpecialCheck);
        Row<SC_DispatchRewardReceive>(PacketFlow.Recv_SC_DispatchRewardReceive);
        Row<SC_CharacterPlayingTimeReward>(PacketFlow.SC_CharacterPlayingTimeReward);
        Row<SC_RewardCharacterPlayingTime>(PacketFlow.Recv_SC_RewardCharacterPlayingTime);
    }

    private static void On_SC_AttendanceSpecialCheck(SC_AttendanceSpecialCheck reply)
    {
        // Released before the result is looked at, so that a refusal also frees the request for
        // another try.
        PacketLock<CS_AttendanceSpecialCheck>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            LogOnFail(reply, reply.eResult);
            return;
        }

        // Reached on success alone; the receiver does not look at the result again.
        PacketFlow.Recv(reply);
    }
}
