using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

/// <summary>What the server tells of the actors of a field.</summary>
public static partial class PacketFlow_Actor
{
    private const float MeshReach = 10;
    private const int AllAreas = -1;

    public static void SC_ActorSpawned(SC_ActorSpawn notice)
    {
        var info = notice.actorInfo;
        if (!RefreshLivingObject(info, out var actor))
            return;

        actor.Owner.Active = true;
        var controllers = actor.Controllers!;
        if (info.currHp == 0)
        {
            controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Die, false, false);
            return;
        }

        if (!actor.IsPlayer() || controllers.LivingObjectUtilityController.AIState != AIStateTypes.WingFly)
            controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Respawn, false, false);
        actor.OnSpawn();
    }

    public static void SC_ActorRemove(SC_ActorRemove notice)
    {
        if (ActorManager.instance.Get(notice.actorId) is not CharacterObject character || !character.Exists())
            return;

        character.OnLeave();
        CharacterManager.instance.DestroyCharacter(character.Owner, destroyParts: false);
    }

    /// <summary>The message is pooled.</summary>
    public static void SC_ActorMove(SC_ActorMove notice)
    {
        var actor = ActorManager.instance.Get(notice.actorId);
        if (!actor.Exists() || actor.Controllers?.BController is not NetObjectController controller)
            return;

        var position = UtilCode.Pos3DToVector3(notice.pos);
        if (!Navigation.FindNearest(UtilCode.Pos3DToVector3(notice.posTarget), MeshReach, AllAreas, out var target) && !Navigation.FindNearest(position, MeshReach, AllAreas, out target))
            target = actor.Owner.Position;
        controller.SetMoveToFromServer(position, target);
    }

    /// <summary>Brings the actor of a record up to date; one that is new here is made.</summary>
    private static bool RefreshLivingObject(ActorInfo info, [NotNullWhen(true)] out LivingObject? actor)
    {
        actor = info.infoDetail is PlayerActorInfo player ? RefreshCharacter(info, player) : null;
        if (!actor.Exists())
            return false;

        if (!ActorManager.instance.Get(info.actorId).Exists())
        {
            actor.SetActorID(info.actorId);
            ActorManager.instance.Add(actor);
        }
        actor.SetIdFriendFoe(info.idFriendFoe);
        actor.PartyKey = info.partyKey;
        actor.LivingData.MaxHealth.Value = info.maxHp;
        actor.LivingData.Health.Value = info.currHp;
        if (actor.Controllers?.BController is var controller && controller.Exists())
            controller.SetPositionFromServer(info.pos, info.pos, true);
        return true;
    }

    /// <summary>A character on board of something stays as it is.</summary>
    private static CharacterObject? RefreshCharacter(ActorInfo info, PlayerActorInfo player)
    {
        var characters = CharacterManager.instance;
        if (player.embarkedControlObj != 0 && characters.GetCharacterObjectByActorID(info.actorId).Exists())
            return null;

        var character = characters.GetCharacterObject(player.character.charNo);
        if (!character.Exists())
            character = characters.CreateCharacter(CharacterManager.CreateCharacterObjectData(player), CharacterTypes.NetPlayer, false, false);
        if (!character.Exists())
            return null;

        character.CharacterData.ArenaColosseumLeague = player.character.arenaColosseumLeagueIndex;
        character.CharacterData.ArenaPvpLeague = player.character.arenaPvpLeagueIndex;
        character.CharacterData.SetStatus(player.character.status);
        return character;
    }
}

public static partial class PacketFlow
{
    /// <summary>Sent several times a second while the player moves; not before the host has let him in, nor from an air route.</summary>
    public static void Send_PN_CharacterMove(long characterNumber, Vector3 pos, Vector3 targetPos)
    {
        if (!ClientLoading.isHostLoadComplete || IsPlayerFlying(characterNumber))
            return;

        var move = PacketPool.Get<CS_CharacterMove>();
        move.charNo = characterNumber;
        move.stPos = UtilCode.Vector3ToPos3D(pos);
        move.stPosTarget = UtilCode.Vector3ToPos3D(targetPos);
        move.actorSpeed = GetPlayerSpeed();
        move.currentTick = GetCurrentTick();
        move.frames = Clock.Frame;
        NetworkManager.instance.SendToGameServer(move);
    }

    private static bool IsPlayerFlying(long characterNumber)
    {
        var player = CharacterManager.instance.Player;
        return player.Exists() && player.CharacterData.CharacterNumber == characterNumber &&
            player.Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying;
    }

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
        if (character.Exists() && character.CharacterType == CharacterTypes.NetPlayer && character.Controllers?.BController is var controller && controller.Exists())
            controller.SetPositionFromServer(notice.stPos, notice.stPosTarget, false);
    }
}
