/*
 * Carries out on this client what other clients have decided for their actors. Recv_PN_RelayAll
 * reads and checks a record, then calls the one method here that fits its kind. That method looks
 * up the subject, gives up silently if it is absent or of the wrong type, and passes the values to
 * one of the actor's controllers. The three action kinds differ only in their lookup and meet in
 * Act.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

public static partial class CustomPacket
{
    private static void Recv_CP_PlayerActionToActor(in Record record) => Act(record, FindNetPlayer(record.Subject));

    /// <summary>
    /// Bots that belong to this player are skipped, since their actions are decided here and a
    /// relayed one would override them. The cast to uint loses nothing, because TryRead pops a uint
    /// as the subject of each kind that does not name a character.
    /// </summary>
    private static void Recv_CP_BotActionToActor(in Record record)
    {
        var bot = BotManager.instance.GetBotObject((uint)record.Subject);
        Act(record, bot.Exists() && !bot.IsPlayerOwnerObject() ? bot : null);
    }

    private static void Recv_CP_ControllableObjectActionToTargetActor(in Record record) =>
        Act(record, ActorManager.instance.Get((uint)record.Subject) as ControllableObject);

    /// <summary>
    /// For a warp, Aim holds angles and not a direction.
    /// </summary>
    private static void Recv_CP_CharacterWarp(in Record record)
    {
        if (TryGetController(FindNetPlayer(record.Subject), out var controller))
            controller.API_SetPosition(record.Position, record.Aim);
    }

    /// <summary>
    /// The subject is a field object id, so the monster is looked up in its own dictionary and not
    /// through ActorManager. The record's Position is not used; the monster strolls from where it
    /// stands here.
    /// </summary>
    private static void Recv_CP_MonsterIdleMove(in Record record)
    {
        var monster = MonsterManager.instance.MonstersByFieldObjectID.GetValueOrDefault((uint)record.Subject);
        if (!TryGetController(monster, out var found) || monster!.IsPlayerOwnerObject() || found is not MonsterController controller)
            return;
        // The target is set before the state, so that it is in place when the stroll begins.
        controller.m_idleMoveTargetPos = record.Aim;
        monster.Controllers!.LivingObjectUtilityController!.SetAiState(AIStateTypes.IdleMove, false, false);
    }

    private static void Recv_CP_CharacterReturn(in Record record)
    {
        var character = FindNetPlayer(record.Subject);
        if (!character.Exists() || character.Controllers?.ReturnController is not { } controller)
            return;

        // TryRead does not check this value, so an unknown one arrives here and matches no case.
        switch ((ReturnState)record.Value)
        {
            case ReturnState.Casting:
                controller.BeginReturnState();
                break;
            case ReturnState.Done:
                controller.EndReturnState(canceled: false);
                break;
            case ReturnState.Canceled:
                controller.EndReturnState(canceled: true);
                break;
        }
    }

    /// <summary>
    /// The player's own character is left out, and so is an index for which BuffData creates
    /// nothing.
    /// </summary>
    private static void Recv_ActorAddBuff(in Record record)
    {
        var actor = ActorManager.instance.Get((uint)record.Subject);
        if (actor.Exists() && actor != CharacterManager.instance.Player && BuffData.Create(record.Value, actor) is { } buff)
            actor.Controllers?.PassiveSkillController?.Skills.Add(buff);
    }

    /// <summary>
    /// The index serves only to find the buff's type, and removal goes by that type.
    /// </summary>
    private static void Recv_ActorRemoveBuff(in Record record)
    {
        var actor = ActorManager.instance.Get((uint)record.Subject);
        if (actor.Exists() && BuffData.GetBuffType(record.Value) is { } type)
            actor.Controllers?.PassiveSkillController?.Skills.Remove(type);
    }

    /// <summary>
    /// The target is handed on as an id, without a lookup, so it need not be present here.
    /// </summary>
    private static void Recv_CP_BotTargetChanged(in Record record)
    {
        var bot = ActorManager.instance.Get((uint)record.Subject) as BotObject;
        if (bot.Exists() && !bot.IsPlayerOwnerObject() && TryGetController(bot, out var found) && found is BotController controller)
            controller.SetTargetActor(record.Target);
    }

    /// <summary>
    /// Accepts null for a subject that was not found and then does nothing. TryRead has checked
    /// both states with IsAIState, so the casts give known ones; the target may still be missing.
    /// </summary>
    private static void Act(in Record record, LivingObject? actor)
    {
        if (TryGetController(actor, out var controller))
            controller.SetActionFromServer(
                (AIStateTypes)record.Value, ActorManager.instance.Get(record.Target), record.Aim, record.Position, (AIStateTypes)record.AfterActionState);
    }

    private static CharacterObject? FindNetPlayer(long characterNumber)
    {
        var character = CharacterManager.instance.GetCharacterObject(characterNumber);
        return character.Exists() && character.CharacterType == CharacterTypes.NetPlayer ? character : null;
    }

    /// <summary>
    /// Takes null as well, so callers can pass the result of a failed lookup. True also means that
    /// the actor and its Controllers are not null.
    /// </summary>
    private static bool TryGetController(LivingObject? actor, [NotNullWhen(true)] out BController? controller)
    {
        controller = actor.Exists() ? actor.Controllers?.BController : null;
        return controller.Exists();
    }
}
