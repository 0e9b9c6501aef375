/*
 * Reports the player's own position to the game server and applies the positions that it reports
 * for other players. Sending fills a pooled packet with position, target, speed, server time and
 * frame; receiving looks the character up by number and hands both points to its controller.
 * TryGetCharacter is the lookup that the health, level and revival handlers of this class use too.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

public static partial class PacketFlow
{
    /// <summary>Sent several times a second while the player moves; not before the host has let him in, nor from an air route.</summary>
    public static void Send_PN_CharacterMove(long characterNumber, Vector3 pos, Vector3 targetPos)
    {
        if (!ClientLoading.isHostLoadComplete || IsPlayerFlying(characterNumber))
            return;

        // A pooled packet may still carry the values of an earlier send, so the fields are filled
        // in anew before it goes out.
        var move = PacketPool.Get<CS_CharacterMove>();
        move.charNo = characterNumber;
        move.stPos = pos.ToPos3D();
        move.stPosTarget = targetPos.ToPos3D();
        move.actorSpeed = GetPlayerSpeed();
        move.currentTick = GetCurrentTick();
        move.frames = Clock.Frame;
        NetworkManager.instance.SendToGameServer(move);
    }

    /// <summary>
    /// Gives 0 while there is no player, no controllers or no navigation agent, so a move can be
    /// sent at any of these moments.
    /// </summary>
    public static float GetPlayerSpeed()
    {
        var player = CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;
        if (!player.Exists() || player.Controllers is not { NavigationController.NavMeshAgent: var agent } controllers || !agent.Exists())
            return 0;
        // A disabled agent does not drive the player, so the moving controller's speed counts
        // then.
        return agent.Enabled ? agent.Speed : controllers.MovingController.ActorSpeed;
    }

    /// <summary>Milliseconds of the server's clock.</summary>
    public static long GetCurrentTick() =>
        UtilCode.DateTimeToEpoch(NetworkManager.instance.serverTime.GetCurrentTime(useUnscaledTime: false, useCheatableTime: true));

    public static void Recv_HN_CharacterMove(SC_CharacterMove notice)
    {
        // The NetPlayer test keeps an echo of the player's own move from pulling him back; points
        // with NaN or infinity are dropped.
        if (TryGetCharacter(notice.charNo, out var character) && character.CharacterType == CharacterTypes.NetPlayer &&
            PacketFlow_Actor.AreFinite(notice.stPos, notice.stPosTarget))
        {
            character.Controllers.BController.SetPositionFromServer(notice.stPos, notice.stPosTarget, false);
        }
    }

    private static bool IsPlayerFlying(long characterNumber) =>
        TryGetCharacter(characterNumber, out var character) && character.IsPlayer() && character.Controllers.MovingController.IsFlying;

    /// <summary>
    /// The character may be used only after a true result; the attribute tells the compiler so.
    /// </summary>
    private static bool TryGetCharacter(long characterNumber, [NotNullWhen(true)] out CharacterObject? character) =>
        (character = CharacterManager.instance.GetCharacterObject(characterNumber)).Exists();
}
