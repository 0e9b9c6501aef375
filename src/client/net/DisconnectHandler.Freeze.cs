/*
 * Stops the actors while the line is down and lets them go when it is back.
 * OnDisconnect_GameServer calls Lock once a series of attempts has begun, and
 * OnReconnectSuccess_GameServer calls Unlock. Both go through SetStunned, which switches the same
 * two locks on the listed actors and on the player.
 */
using Engine;

// The world stands still while nobody knows what happens in it.
public sealed partial class DisconnectHandler
{
    /// <summary>
    /// EachFrame asks this before it ticks its timer, so a flying player holds up the next attempt.
    /// </summary>
    private static bool IsPlayerFlying =>
        CharacterManager.instance.Player is var player && player.Exists() &&
        player.Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying;

    private static void Lock()
    {
        var scenes = SceneManager.instance;
        if (scenes.IsLobbyScene() || scenes.IsCreateCharacterScene() || scenes.IsMainLoginScene())
            return;

        // Stands before the player check, so the other actors stop even when there is no player.
        SetStunned(true);
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        if (player.Controllers?.BController is var controller && controller.Exists())
            controller.SetActionCancelable(true);
        if (controller is PlayerController steering)
            steering.KeepWay();
        // A player in flight gets the stun locks but keeps his AI state.
        if (!IsPlayerFlying)
            player.Controllers?.LivingObjectUtilityController?.SetAiState(AIStateTypes.Stun, false, false);
        FieldManager.instance.GameServerDisconnect();
        FieldManager.instance.ClearTracing(false);
        player.Controllers?.LivingObjectUtilityController?.ClearTarget();
    }

    private static void Unlock() => SetStunned(false);

    private static void SetStunned(bool isStunned)
    {
        foreach (var actor in ActorManager.instance.Actors)
            SetStunned(actor, isStunned);
        if (CharacterManager.instance.Player is var player && player.Exists())
            SetStunned(player, isStunned);
    }

    private static void SetStunned(LivingObject actor, bool isStunned)
    {
        actor.LivingData.ActionLock.Lock(ActionLockType.Stun, isStunned);
        actor.LivingData.MoveLock.Lock(MoveLockType.Stun, isStunned);
    }
}
