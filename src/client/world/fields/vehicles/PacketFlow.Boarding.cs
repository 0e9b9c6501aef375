// A request to board or leave that the server refuses gets no reply; its lock lapses.
public static partial class PacketFlow
{
    public static void Send_CS_ControllableObjEmbarkStart(uint targetActorId)
    {
        // No packet comes back when the lock refuses one, and then nothing is sent.
        if (LockAndNewPacket<CS_ControllableObjEmbarkStart>() is not { } request)
            return;
        request.targetActorId = targetActorId;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_ControllableObjDisembark()
    {
        if (LockAndNewPacket<CS_ControllableObjDisembark>() is { } request)
            NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_ControllableObjEmbarkStart(SC_ControllableObjEmbarkStart notice)
    {
        // Unlocking comes before the lookup, so that a notice about actors unknown here still
        // frees the request.
        PacketLock<CS_ControllableObjEmbarkStart>.Unlock();
        if (!PacketFlow_Actor.TryGetActor(notice.playerActorId, out CharacterObject? boarder) ||
            !PacketFlow_Actor.TryGetActor(notice.targetActorId, out ControllableObject? vehicle))
        {
            return;
        }

        // Navigation and a running return are ended before the boarder is set to Idle, as either
        // would go on moving him while he boards.
        if (boarder.Controllers.BController is PlayerController local)
            local.StopNavigation();
        boarder.Controllers.ReturnController?.EndReturn(canceled: true);
        boarder.SetAiState(AIStateTypes.Idle);
        boarder.Controllers.LivingObjectUtilityController.LookAtPos(vehicle.Owner.Position);
        // This lock is held until Recv_SC_ControllableObjEmbarkFinish releases it, so both must
        // name the same lock type.
        if (boarder.IsPlayer())
            boarder.LivingData.MoveLock.Lock(MoveLockType.Interaction);
        vehicle.SetState(ControllableObjState.TAKING_CONTROL);
        if (boarder.IsPlayer() && TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.UIActionSlotPad.OnControllableObjEmbarkStart();
    }

    public static void Recv_SC_ControllableObjEmbarkFinish(SC_ControllableObjEmbarkFinish notice)
    {
        if (!PacketFlow_Actor.TryGetActor(notice.playerActorId, out CharacterObject? boarder) ||
            !PacketFlow_Actor.TryGetActor(notice.targetActorId, out ControllableObject? vehicle))
        {
            return;
        }

        if (boarder.IsPlayer())
        {
            boarder.LivingData.MoveLock.Unlock(MoveLockType.Interaction);

            // He may have come into the reach of another one since he asked.
            ControllableObjectManager.instance.PlayerControllableObject = vehicle;

            // Who was led to it would run to the next one after the ride.
            SiegeManager.instance.StopAutoSiegeChase();
        }
        vehicle.SetPlayerbyActorID(notice.playerActorId);
        // The rider is set before this state, because IN_CONTROL is what lets
        // NetControllableObjectController run its frames.
        vehicle.SetState(ControllableObjState.IN_CONTROL);
        // Idle is among the states that the controller updates, so the vehicle starts the ride in
        // one that HasUpdate accepts.
        vehicle.SetAiState(AIStateTypes.Idle);
    }

    /// <summary>The rider comes out with the object's death, which follows.</summary>
    public static void Recv_SC_ControllableObjDisembark(SC_ControllableObjDisembark notice) => PacketLock<CS_ControllableObjDisembark>.Unlock();

    /// <summary>
    /// Answers no request, so there is no lock to free. The vehicle becomes NOT_IN_CONTROL, in
    /// which its controller skips every frame until an EmbarkFinish sets IN_CONTROL.
    /// </summary>
    public static void Recv_SC_ControllableObjActivated(SC_ControllableObjActivated notice)
    {
        if (PacketFlow_Actor.TryGetActor(notice.controlObjActorId, out ControllableObject? vehicle))
            vehicle.SetState(ControllableObjState.NOT_IN_CONTROL);
    }
}
