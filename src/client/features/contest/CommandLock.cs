using Engine;

/// <summary>Keeps the player from acting in the phases of a contest that are not for fighting.</summary>
public sealed class CommandLock
{
    public bool IsLocked { get; private set; }

    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    /// <param name="leavesInput">The screens can be used.</param>
    public void Lock(bool leavesInput = false)
    {
        IsLocked = true;
        if (leavesInput)
            InputManager.instance.Unlock();
        else
            InputManager.instance.Lock();

        if (Player is var player && !player.Exists())
            return;
        player.LivingData.ActionLock.Lock(ActionLockType.Arena);
        player.LivingData.MoveLock.Lock(MoveLockType.Contest);
    }

    /// <summary>Does nothing unless it is locked.</summary>
    public void Unlock()
    {
        if (!IsLocked)
            return;

        IsLocked = false;
        InputManager.instance.Unlock();
        if (Player is var player && !player.Exists())
            return;
        player.LivingData.ActionLock.Unlock(ActionLockType.Arena);
        player.LivingData.MoveLock.Unlock(MoveLockType.Contest);
    }

    /// <summary>Stops what the player's character is doing by itself.</summary>
    public static void StandStill()
    {
        if (Player is var player && player.Exists() && !player.IsDie())
            player.Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle, false, false);
    }

    public static void DropTargets()
    {
        if (Player is var player && player.Exists() && player.Controllers?.BController is PlayerController controller)
        {
            controller.ClearManualTarget();
            controller.ClearAutoTarget();
        }
    }
}
