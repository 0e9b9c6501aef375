/*
 * Tells the server when the player takes off, lands and moves along an air route, and shows the
 * flights of other players. An incoming notice goes through SC_CharacterWingState, which picks out
 * the character it concerns and hands it to TakeOff for UP or to LandRelayedFlight for DOWN. Both
 * look up the route by the volume index that the notice carries.
 */
using System.Numerics;
using Engine;

// Flights along air routes, as the host hears of them.
public static partial class PacketFlow
{
    public static void CS_CharacterWingState(CharacterWingStateType wingStateType, int volumeIndex) =>
        NetworkManager.instance.SendToGameServer(new CS_CharacterWingState { wingStateType = wingStateType, flightObjectIndex = volumeIndex });

    public static void CS_CharacterWingFlyMove(long characterNumber, Vector3 pos, Vector3 targetPos)
    {
        // Positions from before the host has finished loading are dropped, not kept for later.
        if (!ClientLoading.isHostLoadComplete)
            return;

        NetworkManager.instance.SendToGameServer(new CS_CharacterWingFlyMove
        {
            charNo = characterNumber,
            stPos = pos.ToPos3D(),
            stPosTarget = targetPos.ToPos3D(),
            actorSpeed = GetPlayerSpeed(),
            currentTick = GetCurrentTick(),
            frames = Clock.Frame,
        });
    }

    public static void SC_CharacterWingState(SC_CharacterWingState notice)
    {
        // The player's own character is left out, because his flight is run here and not by
        // notices.
        if (notice.result != E_RESULT.SUCCESSED || ActorManager.instance.Get(notice.actorId) is not CharacterObject { CharacterType: CharacterTypes.NetPlayer } flyer
            || flyer.CharacterData.IsPlayerCharacter)
            return;

        // A DOWN counts only while IsFakeFlying is set; a flyer on a local copy of the route ends
        // his flight without it.
        if (notice.wingStateType == CharacterWingStateType.UP)
            TakeOff(flyer.Controllers, notice.flightObjectIndex);
        else if (notice.wingStateType == CharacterWingStateType.DOWN && flyer.Controllers.MovingController.IsFakeFlying)
            LandRelayedFlight(flyer, notice.flightObjectIndex);
    }

    /// <summary>From here on he flies this client's copy of the route, and lands by himself.</summary>
    private static void TakeOff(ControllerCollection flyer, int volumeIndex)
    {
        // A repeated UP must not restart a flight under way, and without a route for the volume
        // nothing is changed.
        if (flyer.MovingController.IsFlying || !AirRouteManager.instance.TryChooseRoute(volumeIndex, out var group, out _))
            return;

        flyer.LivingObjectUtilityController.SetAiState(AIStateTypes.WingFly);
        flyer.AnimationController.SetAnimState(AnimState.WingFly);
        flyer.MovingController.WingFly(group, -1);
    }

    /// <summary>For one who was met in the air, and has followed the positions that the host passed on.</summary>
    private static void LandRelayedFlight(CharacterObject flyer, int volumeIndex)
    {
        if (flyer.Controllers.AnimationController.Animator is var body && body.Exists())
        {
            body.Set(AnimatorHash.WingFly, false);
            // The end animation is asked for only from within the loop state.
            if (body.State().Hash == AnimatorHash.WingFlyLoopState)
                body.Set(AnimatorHash.WingFlyEnd, true);
        }
        // The last landing point corrects what the relayed positions left over. Without a route he
        // stays where he is, but the flight is still completed below.
        if (AirRouteManager.instance.TryChooseRoute(volumeIndex, out _, out var route))
            flyer.Controllers.MovingController.SetPosition(route.SegmentsLanding[^1]);
        flyer.Controllers.MovingController.CompleteWingFly();
    }
}
