public static partial class PacketFlow_Conflict
{
    /// <summary>
    /// Sends nothing whatever forceSend says, and takes no lock that a reply would have to release.
    /// </summary>
    public static void Send_CS_ConflictFieldList(bool forceSend) { }

    /// <summary>
    /// This and the receivers below drop their packets: no manager is told, no stored data changes
    /// and no view is refreshed.
    /// </summary>
    public static void Recv_SC_ConflictFieldNoti(SC_ConflictFieldNoti notice) { }

    public static void Recv_SC_ConflictFieldJoinResult(SC_ConflictFieldJoinResult notice) { }

    public static void Recv_SC_ConflictFieldResult(SC_ConflictFieldResult notice) { }

    public static void Recv_SC_ConflictFieldList(SC_ConflictFieldList reply) { }

    public static void Recv_SC_ConflictFuncActionCmdResponse(SC_ConflictFuncActionCmd notice) { }

    public static void Recv_SC_ConflictFieldPrepareResurrection(SC_ConflictFieldPrepareResurrection notice) { }

    public static void Recv_SC_ConflictFieldPrepareMapNpcBuff(SC_ConflictFieldPrepareMapNpcBuff notice) { }

    public static void Recv_SC_ConflictPlayEvent(SC_ConflictPlayEvent notice) { }
}
