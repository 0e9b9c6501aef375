/*
 * Brings characters into the field and takes them out as the server reports it. A spawn first
 * finds or creates the character, then registers its actor id and copies side, party, health and
 * position; only after that is it activated and given its AI state. A removal looks the character
 * up by actor id and destroys it.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

// Who comes and goes.
public static partial class PacketFlow_Actor
{
    public static void SC_ActorSpawned(SC_ActorSpawn notice)
    {
        var info = notice.actorInfo;
        if (!RefreshLivingObject(info, out var actor))
            return;

        actor.Owner.Active = true;
        var controllers = actor.Controllers!;
        // With 0 health it enters the Die state and stops here, so OnSpawn and its event do not
        // run.
        if (info.currHp == 0)
        {
            controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Die, false, false);
            return;
        }

        // The player in WingFly keeps that state; anyone else goes to Respawn.
        if (!actor.IsPlayer() || controllers.LivingObjectUtilityController.AIState != AIStateTypes.WingFly)
            controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Respawn, false, false);
        actor.OnSpawn();
    }

    public static void SC_ActorRemove(SC_ActorRemove notice)
    {
        if (ActorManager.instance.Get(notice.actorId) is not CharacterObject character || !character.Exists())
            return;

        // Called before the destruction, while the character still exists.
        character.OnLeave();
        CharacterManager.instance.DestroyCharacter(character.Owner, destroyParts: false);
    }

    /// <summary>Brings the actor of a record up to date; one that is new here is made.</summary>
    private static bool RefreshLivingObject(ActorInfo info, [NotNullWhen(true)] out LivingObject? actor)
    {
        // Other kinds of detail give null, and the caller then leaves everything untouched.
        actor = info.infoDetail is PlayerActorInfo player ? RefreshCharacter(info, player) : null;
        if (!actor.Exists())
            return false;

        if (!ActorManager.instance.Get(info.actorId).Exists())
        {
            // Must precede Add: a changed id takes the actor out of the manager, so the reverse
            // order would leave it unregistered.
            actor.SetActorID(info.actorId);
            ActorManager.instance.Add(actor);
        }
        actor.SetIdFriendFoe(info.idFriendFoe);
        actor.PartyKey = info.partyKey;
        actor.LivingData.MaxHealth.Value = info.maxHp;
        actor.LivingData.Health.Value = info.currHp;
        // Start and target are the same point, so the controller gets no way to walk.
        if (actor.Controllers?.BController is var controller && controller.Exists())
            controller.SetPositionFromServer(info.pos, info.pos, true);
        return true;
    }

    /// <summary>A character on board of something stays as it is.</summary>
    private static CharacterObject? RefreshCharacter(ActorInfo info, PlayerActorInfo player)
    {
        var characters = CharacterManager.instance;
        // With an embarked object of 7, a character known by this actor id is skipped, but an
        // unknown one is still created.
        if (player.embarkedControlObj != 0 && characters.GetCharacterObjectByActorID(info.actorId).Exists())
            return null;

        // Searched by character number, so one that returns under a new actor id is reused.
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
