public static partial class PacketFlow_Indun
{
    public static void Send_CS_GenocideDungeonInfo(int dungeonIndex)
    {
        // Two different replies release this lock: Recv_SC_GenocideDungeonInfo and
        // Recv_SC_IndunHistory.
        PacketLock<CS_GenocideDungeonInfo>.Lock(useScreenLock: true);
        Send(new CS_GenocideDungeonInfo { dungeonIndex = dungeonIndex });
    }

    /// <summary>
    /// Takes no lock, so the screen stays usable while the purchase is under way.
    /// </summary>
    public static void Send_CS_GenocideDungeonBuffBuy(int stateIndex, int useUserCash) =>
        Send(new CS_GenocideDungeonBuffBuy { stateIndex = stateIndex, useUserCash = useUserCash });

    public static void Send_CS_GenocideDungeonFieldState() => Send(new CS_GenocideDungeonFieldState());

    public static void Send_CS_GenocideDungeonResultConfirm() => Send(new CS_GenocideDungeonResultConfirm());

    public static void Recv_SC_GenocideDungeonInfo(SC_GenocideDungeonInfo reply)
    {
        // Released before the manager handles the reply, so the handler can send the same request
        // again.
        PacketLock<CS_GenocideDungeonInfo>.Unlock();
        Manager.ResGenocideDungeonInfo(reply);
    }

    /// <summary>It answers the same request.</summary>
    public static void Recv_SC_IndunHistory(SC_IndunHistory reply)
    {
        // Without this release, a request answered by the history would keep the screen locked.
        PacketLock<CS_GenocideDungeonInfo>.Unlock();
        Manager.ResGenocideDungeonRecord(reply);
    }

    /// <summary>
    /// The current count goes first and the goal second; the matching manager does the display.
    /// </summary>
    public static void Recv_SC_GenocideDungeonJoinMatchNotify(SC_GenocideDungeonJoinMatchNotify notice) =>
        PartyMatchingManager.instance.UpdateMatchUserCount(notice.currentCount, notice.goalCount);

    public static void Recv_SC_GenocideDungeonFieldState(SC_GenocideDungeonFieldState reply)
    {
        // Any other result is dropped without a message, and the manager keeps the state it had.
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.ResGenocideDungeonFieldState(reply);
    }

    /// <summary>
    /// Just the play statistics are handed on; the manager does the rest.
    /// </summary>
    public static void Recv_SC_GenocideDungeonNoti(SC_GenocideDungeonNoti notice) => Manager.UpdateGenocideDungeonPlayStat(notice.playStat);

    /// <summary>The buff and the balances come in messages of their own.</summary>
    public static void Recv_SC_GenocideDungeonBuffBuy(SC_GenocideDungeonBuffBuy reply) { }

    /// <summary>Nothing waits for it.</summary>
    public static void Recv_SC_GenocideDungeonResultConfirm(SC_GenocideDungeonResultConfirm reply) { }
}
