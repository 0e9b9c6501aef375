/*
 * Applies skill messages from the server to actors in the scene. Each handler that names an actor
 * looks it up by id and returns quietly when it is missing or has the wrong kind of controller.
 * Replies go to the skill controller, commands and relayed states to the behaviour controller, and
 * synchronised effects to the animation controller. Relayed numbers are checked with IsAIState and
 * AreFinite before use, since a cast to an enum accepts any number.
 */
using System.Numerics;
using Engine;

// Skill results, the server's commands to monsters, and what other clients do with the actors that they run.
public static partial class PacketFlow_Actor
{
    /// <summary>
    /// The damage generator is shared, so this changes the rolls that follow for whoever uses it.
    /// </summary>
    public static void SC_AttackRandomSeed(SC_AttackRandomSeed notice) => DamageController.DamageRandom.SetSeed(notice.randSeed);

    public static void SC_ActorUseSkillResult(SC_ActorUseSkillResult reply)
    {
        if (!TryGetActor(reply.userActorId, out LivingObject? user))
            return;

        // He has struck on after his death, or after the end of a transformation, before he heard of it: that tells enough.
        var isOver = user.IsDie() || reply.result == E_RESULT.FAILED_SKILL_FAILED_NO_SKILL && user is CharacterObject { AwakenTransformState: E_AWAKEN_TRANSFORMATION_STATE.ON_BURNING };
        // Other actors' refusals stay silent, and so do success and results without a text, for
        // which RefusalText gives null.
        if (user == CharacterManager.instance.Player && !isOver && RefusalText(reply.result) is { } text && PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarm))
            alarm.AddMessage(TextDataTable.instance.GetText(text), true);
        // Runs for refusals too, even when no alarm was shown, so that the controller learns the
        // outcome of the use with this skillUid.
        user.Controllers.ActiveSkillController?.OnRecvActorUseSkill(reply.skillUid, reply.result == E_RESULT.SUCCESSED);
    }

    public static void SC_ActorUseSkillCommand(SC_ActorUseSkillCommand command)
    {
        if (TryGetController(command.actorId, out MonsterController? monster))
            monster.SetMoveToFromServer(command.targetActorId, command.skillLevelIndex, command.skillUid);
    }

    /// <summary>
    /// The same move as in SC_ActorUseSkillCommand, but without a skill to use on arrival.
    /// </summary>
    public static void SC_ActorChangeAttackTarget(SC_ActorChangeAttackTarget command)
    {
        if (TryGetController(command.actorId, out MonsterController? monster))
            monster.SetMoveToFromServer(command.targetActorId);
    }

    public static void SC_ActorOwnerChange(SC_ActorOwnerChange notice)
    {
        if (!TryGetActor(notice.actorId, out LivingObject? actor))
            return;

        // The order matters: first the new owner, then the cooldowns that came with the notice,
        // and UseSkill last, so that it meets both. An actor without a skill controller changes
        // owner and nothing more.
        actor.OwnerCharacterNumber = notice.ownerUser;
        if (actor.Controllers.ActiveSkillController is not { } skills)
            return;

        skills.SetMonsterSkillCoolDownTime(notice.coolInfos);
        skills.UseSkill(actor.Controllers.BController.AIState);
    }

    public static void SC_ActorClientState(SC_ActorClientState notice)
    {
        if (IsAIState(notice.clientState) && TryGetController(notice.actorId, out BController? controller))
            controller.SetStateFromServer((AIStateTypes)notice.clientState);
    }

    public static void SC_ActorClientStateByAttack(SC_ActorClientStateByAttack notice)
    {
        // Actors that belong to this player are left out, as their actions are decided here and
        // the relayed copy would play them again.
        if (!IsAIState(notice.clientState) || !TryGetActor(notice.attackerActorId, out LivingObject? attacker) || attacker.IsPlayerOwnerObject())
            return;

        // Only the attacker has to be known. The victim is passed on as the lookup gives it, even
        // if it was not found.
        var (state, victim) = ((AIStateTypes)notice.clientState, ActorManager.instance.Get(notice.victimActorId));
        attacker.Controllers.BController.SetActionFromServer(state, victim, Vector3.Zero, Vector3.Zero, AIStateTypes.None);

        // These change owners in mid-fight, so every client keeps their cooldowns.
        var scenes = SceneManager.instance;
        if (attacker is MonsterObject { MobType: E_MOB_TYPE.FIELD_BOSS } || scenes.IsGuildDungeonScene() || scenes.IsDungeonPartyRaidScene())
        {
            var skills = attacker.Controllers.ActiveSkillController;
            skills?.ApplyCooldown(skills.GetSkillByAiState(state), state);
        }
    }

    public static void SC_ActorSyncEffect(SC_ActorSyncEffect notice)
    {
        if (!TryGetActor(notice.ownerActorId, out LivingObject? owner) || !AreFinite(notice.ownerPosition, notice.ownerAngle))
            return;

        var controllers = owner.Controllers;
        // The comparison with true also catches a missing skill controller, where the call yields
        // null. An owner without the skill is neither moved nor given an effect.
        if (controllers.ActiveSkillController?.HasSkill((int)notice.skillIndex) != true || !controllers.AnimationEventController.Exists())
            return;

        // Place and angle come first, so that the effect starts from where the other client saw
        // its owner.
        controllers.MovingController.SetPosition(notice.ownerPosition.ToVector3());
        controllers.MovingController.SetAngle(notice.ownerAngle.ToVector3());
        controllers.AnimationEventController.PlayEffectTarget((int)notice.skillIndex, notice.triggerIndex, notice.effectIndex, owner, null);
    }

    /// <summary>
    /// Null means that there is nothing to tell: success and unlisted results both end there.
    /// </summary>
    private static TextEnum? RefusalText(E_RESULT result) => result switch
    {
        E_RESULT.FAILED_SKILL_FAILED_SYSTEM => TextEnum.FAILED_SKILL_FAILED_SYSTEM,
        E_RESULT.FAILED_SKILL_FAILED_STATE => TextEnum.FAILED_SKILL_FAILED_STATE,
        E_RESULT.FAILED_SKILL_FAILED_NO_SKILL => TextEnum.FAILED_SKILL_FAILED_NO_SKILL,
        E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN => TextEnum.FAILED_SKILL_FAILED_NO_COOLDOWN,
        E_RESULT.FAILED_SKILL_FAILED_NO_TARGET => TextEnum.FAILED_SKILL_FAILED_NO_TARGET,
        _ => null,
    };
}
