public static partial class PacketFlow
{
    /// <summary>
    /// Accepts the notice and drops it: the body is empty, so no manager or window changes, whereas
    /// Recv_SC_FieldInfo hands its state on to the manager of the scene.
    /// </summary>
    public static void Recv_SC_FieldBossOpenData(SC_FieldBossOpenData notice) { }

    public static void Recv_SC_FieldBossRewardGrade(SC_FieldBossRewardGrade notice) { }

    public static void Recv_SC_FieldBossPlayResult(SC_FieldBossPlayResult notice) { }

    public static void Recv_SC_FieldBossZoneStartEnterEvent(SC_FieldBossZoneStartEnterEvent notice) { }

    public static void Recv_SC_FieldBossZoneStopEnterEvent(SC_FieldBossZoneStopEnterEvent notice) { }

    /// <summary>
    /// Embarking and disembarking notices have no effect here, so nothing may rely on this call to
    /// change who rides an object.
    /// </summary>
    public static void Recv_SC_ControllableObjEmbarkStart(SC_ControllableObjEmbarkStart notice) { }

    public static void Recv_SC_ControllableObjEmbarkFinish(SC_ControllableObjEmbarkFinish notice) { }

    public static void Recv_SC_ControllableObjDisembark(SC_ControllableObjDisembark notice) { }

    public static void Recv_SC_ControllableObjActivated(SC_ControllableObjActivated notice) { }

    public static void Recv_SC_InteractableObjInteractStart(SC_InteractableObjInteractStart notice) { }

    public static void Recv_SC_InteractableObjStatusChange(SC_InteractableObjStatusChange notice) { }

    /// <summary>
    /// The list is not stored; a reader of object states finds nothing that came from here.
    /// </summary>
    public static void Recv_SC_InteractableObjList(SC_InteractableObjList notice) { }
}
