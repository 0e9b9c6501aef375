/*
 * Carries skill-driven movement between this client and the game server: one method sends a move,
 * the other plays a received one on the actor it names.
 */
using System.Numerics;
using Engine;

public static partial class PacketFlow
{
    public static void CS_ActorMoveSkill(uint actorId, int skillLevelIndex, uint skillUid, Vector3 targetPos, float time)
    {
        // Until the host has finished loading, the move is dropped, not queued.
        if (!ClientLoading.isHostLoadComplete)
            return;

        NetworkManager.instance.SendToGameServer(new CS_ActorMoveSkill
        {
            actorId = actorId,
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
            targetPos = targetPos.ToPos3D(),
            time = time,
        });
    }

    public static void SC_ActorMoveSkill(SC_ActorMoveSkill move)
    {
        // A received move leaves the player's own character alone.
        var actor = ActorManager.instance.Get(move.actorId);
        if (actor.Exists() && actor != CharacterManager.instance.Player && actor.Controllers?.MovingController is var moving &&
            moving.Exists())
            moving.MoveUsingTweenerForNetPlayer(move.targetPos.ToVector3(), move.time);
    }
}
