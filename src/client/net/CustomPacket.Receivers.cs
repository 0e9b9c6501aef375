using System.Diagnostics.CodeAnalysis;
using Engine;

// Each reads its whole record first and then looks for the actor.
public static partial class CustomPacket
{
    private static void Recv_CP_PlayerActionToActor(Pack packet)
    {
        var character = FindNetPlayer(packet.Pop<long>());
        Act(packet, character.Exists() ? character : null);
    }

    private static void Recv_CP_BotActionToActor(Pack packet)
    {
        var bot = BotManager.instance.GetBotObject(packet.Pop<uint>());
        Act(packet, bot.Exists() && !bot.IsPlayerOwnerObject() ? bot : null);
    }

    private static void Recv_CP_ControllableObjectActionToTargetActor(Pack packet) =>
        Act(packet, ActorManager.instance.Get(packet.Pop<uint>()) as ControllableObject);

    private static void Recv_CP_CharacterWarp(Pack packet)
    {
        var character = FindNetPlayer(packet.Pop<long>());
        var position = packet.PopVector();
        var angle = packet.PopVector();
        if (TryGetController(character, out var controller))
            controller.API_SetPosition(position, angle);
    }

    private static void Recv_CP_MonsterIdleMove(Pack packet)
    {
        var monster = MonsterManager.instance.MonstersByFieldObjectID.GetValueOrDefault(packet.Pop<uint>());
        packet.PopVector();
        var targetPos = packet.PopVector();
        if (!TryGetController(monster, out var found) || monster!.IsPlayerOwnerObject() || found is not MonsterController controller)
            return;
        controller.m_idleMoveTargetPos = targetPos;
        monster.Controllers!.LivingObjectUtilityController!.SetAiState(AIStateTypes.IdleMove, false, false);
    }

    private static void Recv_CP_CharacterReturn(Pack packet)
    {
        var character = FindNetPlayer(packet.Pop<long>());
        var state = (ReturnState)packet.Pop<int>();
        if (!character.Exists() || character.Controllers?.ReturnController is not { } controller)
            return;

        switch (state)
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

    private static void Recv_ActorAddBuff(Pack packet)
    {
        var actor = ActorManager.instance.Get(packet.Pop<uint>());
        var buffIndex = packet.Pop<int>();
        if (actor.Exists() && actor != CharacterManager.instance.Player && BuffData.Create(buffIndex, actor) is { } buff)
            actor.Controllers?.PassiveSkillController?.Skills.Add(buff);
    }

    private static void Recv_ActorRemoveBuff(Pack packet)
    {
        var actor = ActorManager.instance.Get(packet.Pop<uint>());
        var buffIndex = packet.Pop<int>();
        if (actor.Exists() && BuffData.GetBuffType(buffIndex) is { } type)
            actor.Controllers?.PassiveSkillController?.Skills.Remove(type);
    }

    private static void Recv_CP_BotTargetChanged(Pack packet)
    {
        var bot = ActorManager.instance.Get(packet.Pop<uint>()) as BotObject;
        var targetActorID = packet.Pop<uint>();
        if (bot.Exists() && !bot.IsPlayerOwnerObject() && TryGetController(bot, out var found) && found is BotController controller)
            controller.SetTargetActor(targetActorID);
    }

    /// <summary>Reads what all records of an action have in common, and has the actor do it if there is one.</summary>
    private static void Act(Pack packet, LivingObject? actor)
    {
        var state = (AIStateTypes)packet.Pop<int>();
        var target = ActorManager.instance.Get(packet.Pop<uint>());
        var forward = packet.PopVector();
        var afterActionState = (AIStateTypes)packet.Pop<int>();
        var position = packet.PopVector();
        if (TryGetController(actor, out var controller))
            controller.SetActionFromServer(state, target, forward, position, afterActionState);
    }

    private static CharacterObject? FindNetPlayer(long characterNumber)
    {
        var character = CharacterManager.instance.GetCharacterObject(characterNumber);
        return character.Exists() && character.CharacterType == CharacterTypes.NetPlayer ? character : null;
    }

    private static bool TryGetController(LivingObject? actor, [NotNullWhen(true)] out BController? controller)
    {
        controller = actor.Exists() ? actor.Controllers?.BController : null;
        return controller.Exists();
    }
}
