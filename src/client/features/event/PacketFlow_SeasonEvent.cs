/*
 * Carries season phases and bingo boards between the server and SeasonEventManager. A single phase
 * is stored and announced to listeners, while the full set is stored silently. Asking for another
 * board takes a lock, which is released both by the answer and by the arrival of a board.
 */
using Engine;

/// <summary>The phases of the seasons and the character's bingo boards.</summary>
public static class PacketFlow_SeasonEvent
{
    private static SeasonEventManager Seasons => SeasonEventManager.instance;

    /// <summary>The server also tells of each phase unasked.</summary>
    public static void Send_CS_SeasonEvent(int nSeasonEventIndex) => NetworkManager.instance.SendToGameServer(new CS_SeasonEvent { seasonEventIndex = nSeasonEventIndex });

    public static void Send_CS_BingoBoardReSet(int nSeasonEventIndex)
    {
        // Without a packet nothing is sent.
        if (PacketFlow.LockAndNewPacket<CS_BingoBoardReSet>() is not { } request)
            return;
        request.seasonEventIndex = nSeasonEventIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_SeasonEvent(SC_SeasonEvent notice)
    {
        // Only FAILED stops here. Any other result still clears the cheat's flag below, though
        // SUCCESSED alone changes the season.
        if (notice.eResult == E_RESULT.FAILED)
            return;

        if (UI_Cheat_Event.RESET_SEASON_EVENT)
        {
            UI_Cheat_Event.RESET_SEASON_EVENT = false;
            UI_BMessageBox.Show(TextEnum.UI_Cheat_250);
        }
        if (notice.eResult == E_RESULT.SUCCESSED)
            Seasons.ChangeSeasonEvent(notice.seasonEventInfo, fireAction: true);
    }

    public static void Recv_SC_AllSeasonEvent(SC_AllSeasonEvent notice)
    {
        foreach (var season in notice.eventVec)
            Seasons.ChangeSeasonEvent(season, fireAction: false);
    }

    public static void Recv_SC_CharacterBingo(SC_CharacterBingo notice)
    {
        // Also released when the board is refused, as the request is over either way.
        PacketLock<CS_BingoBoardReSet>.Unlock();
        if (notice.eResult == E_RESULT.SUCCESSED)
            Seasons.Recv_SC_CharacterBingo(notice);
    }

    public static void Recv_SC_BingoBoardReSet(SC_BingoBoardReSet reply)
    {
        PacketLock<CS_BingoBoardReSet>.Unlock();
        // Success shows nothing here; the board itself comes with SC_CharacterBingo.
        if (reply.eResult != E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), ErrorMessageTable.instance.GetDescription(reply.eResult));
    }
}
