/*
 * Binds the server's messages about actors, field characters and monsters to the static methods
 * that handle them. A row pairs a message type with a handler, mostly in PacketFlow_Actor for
 * actors and in PacketFlow for characters and monsters. The rows are grouped by subject into
 * methods marked PacketRows, and a new message needs a row in one of them to reach its handler
 * this way. Movement messages are frequent, so their types are registered with the packet pool
 * before the rows that follow.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ActorRows()
    {
        // The client sends this one, so it has no row below. It is registered because
        // Send_PN_CharacterMove takes its packet from the pool.
        PacketPool.RegisterPooledPacket<CS_CharacterMove>();
        PacketPool.RegisterPooledPacket<SC_ActorMove>();

        Row<SC_ActorSpawn>(PacketFlow_Actor.SC_ActorSpawned);
        // The pooled counterpart of Row, matching the registration above. The handler copies what
        // it needs out of the message and must not hold on to it after returning, as the object
        // can be used again.
        PooledRow<SC_ActorMove>(PacketFlow_Actor.SC_ActorMove);
        Row<SC_ActorRemove>(PacketFlow_Actor.SC_ActorRemove);
        Row<SC_ActorList>(PacketFlow_Actor.SC_ActorList);
        Row<SC_ActorListStatic>(PacketFlow_Actor.SC_ActorListStatic);
        Row<SC_ActorWarp>(PacketFlow_Actor.SC_ActorWarp);
        Row<SC_ActorFlyingMove>(PacketFlow_Actor.SC_ActorFlyingMove);
        Row<SC_ActorRandomMovePathReq>(PacketFlow_Actor.SC_ActorRandomMovePathReq);
        Row<SC_ActorMovePathReq>(PacketFlow_Actor.SC_ActorMovePathReq);
        Row<SC_ActorAttack>(PacketFlow_Actor.SC_ActorAttack);
        Row<SC_ActorDamage>(PacketFlow_Actor.SC_ActorDamage);
        Row<SC_ActorHeal>(PacketFlow_Actor.SC_ActorHeal);
        // This row and the next end in the same ActorDead method; the PvP variant adds the kill
        // indicator and the announcement of a killing streak.
        Row<SC_ActorDead>(PacketFlow_Actor.SC_ActorDead);
        Row<SC_ActorPvPDead>(PacketFlow_Actor.SC_ActorPvPDead);
        Row<SC_UpdateActorResurrectCount>(PacketFlow_Actor.SC_UpdateActorResurrectCount);
        Row<SC_ActorStatus>(PacketFlow_Actor.SC_ActorStatus);
        // Adding and changing a state both lead to UpdateOrAddState, so a change is handled in the
        // same way as an addition.
        Row<SC_ActorStateAdd>(PacketFlow_Actor.SC_ActorStateAdd);
        Row<SC_ActorStateDel>(PacketFlow_Actor.SC_ActorStateDel);
        Row<SC_ActorStateChange>(PacketFlow_Actor.SC_ActorStateChange);
        Row<SC_ActorStateResist>(PacketFlow_Actor.SC_ActorStateResist);
        Row<SC_ActorStateImmune>(PacketFlow_Actor.SC_ActorStateImmune);
        Row<SC_ActorEffect>(PacketFlow_Actor.SC_ActorEffect);
        Row<SC_AttackRandomSeed>(PacketFlow_Actor.SC_AttackRandomSeed);
        Row<SC_ActorUseSkillResult>(PacketFlow_Actor.SC_ActorUseSkillResult);
        Row<SC_ActorUseSkillCommand>(PacketFlow_Actor.SC_ActorUseSkillCommand);
        Row<SC_ActorChangeAttackTarget>(PacketFlow_Actor.SC_ActorChangeAttackTarget);
        Row<SC_ActorClientState>(PacketFlow_Actor.SC_ActorClientState);
        Row<SC_ActorClientStateByAttack>(PacketFlow_Actor.SC_ActorClientStateByAttack);
        Row<SC_ActorClientStateBySkill>(PacketFlow_Actor.SC_ActorClientStateBySkill);
        Row<SC_ActorSyncEffect>(PacketFlow_Actor.SC_ActorSyncEffect);
        Row<SC_ActorOwnerChange>(PacketFlow_Actor.SC_ActorOwnerChange);
        Row<SC_ActorPartyKeySync>(PacketFlow_Actor.SC_ActorPartyKeySync);
        Row<SC_ActorsSquadKeySync>(PacketFlow_Actor.SC_ActorsSquadKeySync);
        Row<SC_ActorIffChange>(PacketFlow_Actor.SC_ActorIffChange);
        Row<SC_BossBattlePos>(PacketFlow_Actor.SC_BossBattlePos);
        Row<SC_ActorMobPhaseChange>(PacketFlow_Actor.SC_ActorMobPhaseChange);
        Row<SC_FieldBossNotice>(PacketFlow_Actor.SC_FieldBossNotice);
        // Handled in PacketFlow, unlike the other rows of this group, which point to
        // PacketFlow_Actor.
        Row<SC_ActorMoveSkill>(PacketFlow.SC_ActorMoveSkill);
    }

    /// <summary>
    /// Handlers for moves, health, levels, stats and revivals here find their character by charNo,
    /// whereas the actor handlers look up an actor id. The two kinds of number are not
    /// interchangeable.
    /// </summary>
    [PacketRows]
    private void FieldCharacterRows()
    {
        Row<SC_CharacterMove>(PacketFlow.Recv_HN_CharacterMove);
        Row<SC_CharacterHP>(PacketFlow.Recv_HN_CharacterHP);
        Row<SC_CharacterLevelup>(PacketFlow.Recv_HN_CharacterLevelup);
        // The handler takes a second argument, so a lambda fills it in. With false, cooldown
        // listeners are told only if the cooldown rate has really changed.
        Row<SC_CharacterStatus>(static notice => PacketFlow.SC_CharacterStatus(notice, fromPresetChange: false));
        Row<SC_CharacterStatusHost>(PacketFlow.SC_CharacterStatusHost);
        Row<SC_CharacterForm>(PacketFlow.Recv_SC_CharacterForm);
        Row<SC_CharacterResurrect>(PacketFlow.Recv_CharacterResurrect);
        Row<SC_CharacterResurrectHost>(PacketFlow.Recv_HN_CharacterResurrectHost);
        Row<SC_CharacterResurrectCooltimeChanged>(PacketFlow.Recv_CharacterResurrectCooltimeChanged);
        Row<SC_CharacterContextInfo>(PacketFlow.Recv_SC_CharacterContextInfo);
    }

    /// <summary>
    /// Handler names do not follow the message names here, as with SC_KillMobReward and
    /// Recv_HA_KillMob; the type argument decides which message arrives.
    /// </summary>
    [PacketRows]
    private void MonsterRows()
    {
        Row<SC_MobInfo>(PacketFlow.Recv_HN_MobInfo);
        Row<SC_MobMove>(PacketFlow.Recv_SC_MobMove);
        Row<SC_KillMobReward>(PacketFlow.Recv_HA_KillMob);
    }
}
