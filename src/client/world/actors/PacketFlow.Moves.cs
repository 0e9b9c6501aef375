/*
 * Carries movement between this client and the server. The player's own moves are packed and sent
 * with speed, server tick and frame number. Incoming moves are looked up by character number in
 * PacketFlow and by actor id in PacketFlow_Actor, then handed to the controller of the actor
 * found. A notice for an actor that is not here is dropped.
 */
using System.Numerics;
using Engine;

// Where characters are and go.
public static partial class PacketFlow
{
    /// <summary>Sent several times a second while the player moves; not before the host has let him in, nor from an air route.</summary>
    public static void Send_PN_CharacterMove(long characterNumber, Vector3 pos, Vector3 targetPos)
    {
        if (!ClientLoading.isHostLoadComplete || IsPlayerFlying(characterNumber))
            return;

        // A pooled packet need not be blank, so a field added to the message should be filled here
        // too.
        var move = PacketPool.Get<CS_CharacterMove>();
        move.charNo = characterNumber;
        move.stPos = UtilCode.Vector3ToPos3D(pos);
        move.stPosTarget = UtilCode.Vector3ToPos3D(targetPos);
        move.actorSpeed = GetPlayerSpeed();
        move.currentTick = GetCurrentTick();
        move.frames = Clock.Frame;
        NetworkManager.instance.SendToGameServer(move);
    }

    /// <summary>
    /// False for a number other than the player's, so only his own flight holds a move back.
    /// </summary>
    private static bool IsPlayerFlying(long characterNumber)
    {
        var player = CharacterManager.instance.Player;
        return player.Exists() && player.CharacterData.CharacterNumber == characterNumber &&
            player.Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying;
    }

    /// <summary>
    /// 0 while the player or his controllers are missing. With the nav mesh enabled the speed comes
    /// from navigation, otherwise from the moving controller.
    /// </summary>
    public static float GetPlayerSpeed()
    {
        var player = CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;
        if (!player.Exists() || player.Controllers is not { } controllers || !controllers.MovingController.Exists())
            return 0;
        return controllers.NavigationController.IsNavMeshEnable ? controllers.NavigationController.GetSpeed() : controllers.MovingController.ActorSpeed;
    }

    /// <summary>Milliseconds of the server's clock.</summary>
    public static long GetCurrentTick() =>
        UtilCode.DateTimeToEpoch(NetworkManager.instance.serverTime.GetCurrentTime(useUnscaledTime: false, useCheatableTime: true));

    public static void Recv_HN_CharacterMove(SC_CharacterMove notice)
    {
        var character = CharacterManager.instance.GetCharacterObject(notice.charNo);
        // Only a NetPlayer is moved, so a notice about a character of another type leaves it where
        // it is.
        if (character.Exists() && character.CharacterType == CharacterTypes.NetPlayer && character.Controllers?.BController is var controller && controller.Exists())
            controller.SetPositionFromServer(notice.stPos, notice.stPosTarget, false);
    }
}

/// <summary>What the server tells of the actors of a field.</summary>
public static partial class PacketFlow_Actor
{
    private const float MeshReach = 10;
    private const int AllAreas = -1;

    /// <summary>The message is pooled.</summary>
    public static void SC_ActorMove(SC_ActorMove notice)
    {
        var actor = ActorManager.instance.Get(notice.actorId);
        if (!actor.Exists() || actor.Controllers?.BController is not NetObjectController controller)
            return;

        var position = UtilCode.Pos3DToVector3(notice.pos);
        // Tries the reported target first, then the reported position, each within MeshReach of
        // the mesh. If both fail, the target is where the actor stands now, while the reported
        // position is still passed on unchanged.
        if (!Navigation.FindNearest(UtilCode.Pos3DToVector3(notice.posTarget), MeshReach, AllAreas, out var target) && !Navigation.FindNearest(position, MeshReach, AllAreas, out target))
            target = actor.Owner.Position;
        controller.SetMoveToFromServer(position, target);
    }
}
