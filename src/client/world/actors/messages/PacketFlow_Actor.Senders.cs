/*
 * Packs what happens to locally run actors into packets for the game server: states, skills, hits,
 * effects and paths. Each method builds one packet from its arguments, converts vectors with
 * UtilCode and numbers to the width of the field, and passes it to Send. Nothing is checked,
 * stored or returned here, so callers answer for valid ids and for reporting just the actors that
 * they run. An answer, if there is one, arrives as a separate SC_ message.
 */
using System.Numerics;

// What this client reports of the actors that it runs: the player, and the monsters and bots that it owns.
public static partial class PacketFlow_Actor
{
    /// <summary>
    /// Method and packet share a name; after "new" the compiler looks for a type, so the two do not
    /// clash. SpawnCharacter also calls this, to show the player's idle pose to a newcomer.
    /// </summary>
    public static void CS_ActorClientState(uint actorId, AIStateTypes state) =>
        Send(new CS_ActorClientState { actorId = actorId, clientState = (int)state });

    public static void CS_ActorClientStateByAttack(uint attackerActorId, uint victimActorId, AIStateTypes state) =>
        Send(new CS_ActorClientStateByAttack { attackerActorId = attackerActorId, victimActorId = victimActorId, clientState = (int)state });

    public static void CS_ActorUseSkill(uint userActorId, int skillLevelIndex, uint skillUid) =>
        Send(new CS_ActorUseSkill { userActorId = userActorId, skillUid = skillUid, skillLevelIndex = (uint)skillLevelIndex });

    public static void CS_ActorUseTargetDash(uint userActorId, uint targetActorId) =>
        Send(new CS_ActorUseTargetDash { userActorId = userActorId, targetActorId = targetActorId });

    /// <summary>
    /// Position and direction travel along, unlike in CS_ActorUseTargetSkill, which carries a list
    /// of targets instead.
    /// </summary>
    public static void CS_ActorUseServerTargetSkill(
        uint userActorId, int skillLevelIndex, uint skillUid, Vector3 userPos, Vector3 userDirection, uint selActorId) =>
        Send(new CS_ActorUseServerTargetSkill
        {
            userActorId = userActorId,
            userPos = UtilCode.Vector3ToPos3D(userPos),
            userDirection = UtilCode.Vector3ToPos3D(userDirection),
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
            selActorId = selActorId,
        });

    /// <summary>
    /// The count saturates at the range of a byte: 300 becomes 255 and -1 becomes 0, where a plain
    /// cast would turn 300 into 44. The array is handed over as it is, without trimming or copying,
    /// so the caller should not reuse it for other targets.
    /// </summary>
    public static void CS_ActorUseTargetSkill(uint userActorId, int skillLevelIndex, uint skillUid, int targetCount, uint[] targetActorIdArr) =>
        Send(new CS_ActorUseTargetSkill
        {
            userActorId = userActorId,
            targetCount = byte.CreateSaturating(targetCount),
            targetActorIdArr = targetActorIdArr,
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
        });

    /// <summary>
    /// Trigger and function index go into 16 bits and must lie between 0 and 65535. The seed is
    /// sent with the hit, which CS_ActorStateSkill does not do.
    /// </summary>
    public static void CS_ActorAttackSkill(
        uint attackerActorId, int attackSyncRandSeed, int skillFunctionIndex, int skillLevelIndex, int skillTriggerIndex, uint skillUid,
        int victimCount, uint[] victimActorIdArr) =>
        Send(new CS_ActorAttackSkill
        {
            attackerActorId = attackerActorId,
            victimCount = byte.CreateSaturating(victimCount),
            victimActorIdArr = victimActorIdArr,
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
            skillTriggerIndex = (ushort)skillTriggerIndex,
            skillFunctionIndex = (ushort)skillFunctionIndex,
            attackSyncRandSeed = attackSyncRandSeed,
        });

    /// <summary>
    /// Keeps the same limits for victims and indices as CS_ActorAttackSkill.
    /// </summary>
    public static void CS_ActorStateSkill(
        uint attackerActorId, int skillFunctionIndex, int skillLevelIndex, int skillTriggerIndex, uint skillUid,
        int victimCount, uint[] victimActorIdArr) =>
        Send(new CS_ActorStateSkill
        {
            attackerActorId = attackerActorId,
            victimCount = byte.CreateSaturating(victimCount),
            victimActorIdArr = victimActorIdArr,
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
            skillTriggerIndex = (ushort)skillTriggerIndex,
            skillFunctionIndex = (ushort)skillFunctionIndex,
        });

    /// <summary>
    /// The cast cuts off the fraction of the delay, so 350.7 travels as 350; it must not be
    /// negative, and its unit has to be fine enough for whole numbers. Height stays a float.
    /// </summary>
    public static void CS_ActorClientStateBySkill(
        uint attackerActorId, uint victimActorId, uint skillUid, int skillLevelIndex, AIStateTypes state,
        Vector3 currentPos, Vector3 currentDirection, Vector3 targetPos, float delay, float height) =>
        Send(new CS_ActorClientStateBySkill
        {
            attackerActorId = attackerActorId,
            victimActorId = victimActorId,
            skillUid = skillUid,
            skillLevelIndex = (uint)skillLevelIndex,
            clientState = (int)state,
            currentPos = UtilCode.Vector3ToPos3D(currentPos),
            currentDirection = UtilCode.Vector3ToPos3D(currentDirection),
            targetPos = UtilCode.Vector3ToPos3D(targetPos),
            delay = (uint)delay,
            height = height,
        });

    /// <summary>
    /// The skill index is sent unsigned, while trigger and effect index keep their sign.
    /// </summary>
    public static void CS_ActorSyncEffect(
        uint ownerActorId, Vector3 ownerPosition, Vector3 ownerAngle, int skillIndex, int triggerIndex, int effectIndex) =>
        Send(new CS_ActorSyncEffect
        {
            ownerActorId = ownerActorId,
            ownerPosition = UtilCode.Vector3ToPos3D(ownerPosition),
            ownerAngle = UtilCode.Vector3ToPos3D(ownerAngle),
            skillIndex = (uint)skillIndex,
            triggerIndex = triggerIndex,
            effectIndex = effectIndex,
        });

    /// <summary>
    /// The caller has filled in the whole answer, so it goes out unchanged.
    /// </summary>
    public static void CS_ActorMovePathRes(CS_ActorMovePathResp path) => Send(path);

    /// <summary>
    /// The one way out for the reports of this class, so a change of connection or a common check
    /// belongs here.
    /// </summary>
    private static void Send(Packet report) => NetworkManager.instance.SendToGameServer(report);
}
