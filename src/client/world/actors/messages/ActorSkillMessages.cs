/// <summary>Answered by <see cref="SC_ActorUseSkillResult"/>.</summary>
public sealed partial class CS_ActorUseSkill() : Packet(CSID.CS_ActorUseSkill)
{
    public uint userActorId;
    public uint skillUid;
    public uint skillLevelIndex;
}

/// <summary>A skill whose targets the server chooses.</summary>
public sealed partial class CS_ActorUseServerTargetSkill() : Packet(CSID.CS_ActorUseServerTargetSkill)
{
    public uint userActorId;
    /// <summary>
    /// The server gets the user's place, direction and one selected actor instead of a target list.
    /// </summary>
    public Pos3D userPos;
    public Pos3D userDirection;
    public uint skillUid;
    public uint skillLevelIndex;
    public uint selActorId;
}

/// <summary>A skill aimed at listed targets.</summary>
public sealed class CS_ActorUseTargetSkill() : Packet(CSID.CS_ActorUseTargetSkill)
{
    /// <summary>
    /// The limit handed to SerializeCount, well below the 255 that the byte could hold.
    /// </summary>
    public const byte MAX_TARGET = 100;

    public uint userActorId;
    /// <summary>
    /// Set it together with targetActorIdArr: the number of ids sent is taken from here, not from
    /// the array's length.
    /// </summary>
    public byte targetCount;
    public uint[] targetActorIdArr = [];
    public uint skillUid;
    public uint skillLevelIndex;

    /// <summary>
    /// The count goes ahead of the ids because a reader needs it to know how many follow. With two
    /// targets the body is the user, the count 2, two ids, then the skill's uid and level index.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref userActorId);
        se.SerializeCount(ref targetCount, MAX_TARGET);
        se.Serialize(ref targetActorIdArr, targetCount);
        se.Serialize(ref skillUid);
        se.Serialize(ref skillLevelIndex);
    }
}

public sealed partial class CS_ActorUseTargetDash() : Packet(CSID.CS_ActorUseTargetDash)
{
    public uint userActorId;
    /// <summary>
    /// No skill uid or level index is sent, only who dashes and at whom.
    /// </summary>
    public uint targetActorId;
}

public sealed partial class SC_ActorUseSkillResult() : Packet(CSID.SC_ActorUseSkillResult)
{
    public uint userActorId;
    /// <summary>
    /// Repeats the uid of the request, so that with userActorId the answer can be matched to it.
    /// The level index is not repeated.
    /// </summary>
    public uint skillUid;
    public E_RESULT result;
}

/// <summary>A hit. It carries no damage: the server computes the same number from the seed.</summary>
public sealed class CS_ActorAttackSkill() : Packet(CSID.CS_ActorAttackSkill)
{
    public const byte MAX_VICTIM = 100;

    public uint attackerActorId;
    public byte victimCount;
    public uint[] victimActorIdArr = [];
    public uint skillUid;
    public uint skillLevelIndex;
    /// <summary>
    /// With skillFunctionIndex it narrows the hit down to one function of the skill. Both are 16
    /// bits wide, so larger indexes do not fit.
    /// </summary>
    public ushort skillTriggerIndex;
    public ushort skillFunctionIndex;
    /// <summary>
    /// One seed covers the whole victim list. Both sides must make the same draws from it in the
    /// same order: a draw added on one side only would make the damage differ, though the message
    /// stays valid.
    /// </summary>
    public int attackSyncRandSeed;

    /// <summary>
    /// Runs like the body of CS_ActorUseTargetSkill up to the level index, then adds trigger,
    /// function and seed.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref attackerActorId);
        se.SerializeCount(ref victimCount, MAX_VICTIM);
        se.Serialize(ref victimActorIdArr, victimCount);
        se.Serialize(ref skillUid);
        se.Serialize(ref skillLevelIndex);
        se.Serialize(ref skillTriggerIndex);
        se.Serialize(ref skillFunctionIndex);
        se.Serialize(ref attackSyncRandSeed);
    }
}

/// <summary>A skill applies a state.</summary>
public sealed class CS_ActorStateSkill() : Packet(CSID.CS_ActorStateSkill)
{
    /// <summary>
    /// Separate from the limit in CS_ActorAttackSkill, so changing one leaves the other as it is.
    /// </summary>
    public const byte MAX_VICTIM = 100;

    public uint attackerActorId;
    public byte victimCount;
    public uint[] victimActorIdArr = [];
    public uint skillUid;
    public uint skillLevelIndex;
    public ushort skillTriggerIndex;
    public ushort skillFunctionIndex;

    /// <summary>
    /// The order of CS_ActorAttackSkill, but it ends with the function index: no seed follows.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref attackerActorId);
        se.SerializeCount(ref victimCount, MAX_VICTIM);
        se.Serialize(ref victimActorIdArr, victimCount);
        se.Serialize(ref skillUid);
        se.Serialize(ref skillLevelIndex);
        se.Serialize(ref skillTriggerIndex);
        se.Serialize(ref skillFunctionIndex);
    }
}

public sealed partial class SC_AttackRandomSeed() : Packet(CSID.SC_AttackRandomSeed)
{
    public int randSeed;
}

/// <summary>The server's AI picks a monster's next skill.</summary>
public sealed partial class SC_ActorUseSkillCommand() : Packet(CSID.SC_ActorUseSkillCommand)
{
    public uint actorId;
    public uint targetActorId;
    public uint skillUid;
    /// <summary>
    /// Signed here but unsigned in CS_ActorUseSkill, so passing it on takes a cast, and an
    /// unchecked cast would turn -1 into 4294967295.
    /// </summary>
    public int skillLevelIndex;
}

public sealed partial class SC_ActorChangeAttackTarget() : Packet(CSID.SC_ActorChangeAttackTarget)
{
    public uint actorId;
    public uint targetActorId;
}

public sealed partial class CS_ActorClientState() : Packet(CSID.CS_ActorClientState)
{
    public uint actorId;

    /// <summary>An <see cref="AIStateTypes"/>, here and in all messages below.</summary>
    public int clientState;
}

public sealed partial class SC_ActorClientState() : Packet(CSID.SC_ActorClientState)
{
    public uint actorId;
    public int clientState;
}

public sealed partial class CS_ActorClientStateByAttack() : Packet(CSID.CS_ActorClientStateByAttack)
{
    public uint attackerActorId;
    public uint victimActorId;
    public int clientState;
}

public sealed partial class SC_ActorClientStateByAttack() : Packet(CSID.SC_ActorClientStateByAttack)
{
    public uint attackerActorId;
    public uint victimActorId;
    public int clientState;
}

/// <summary>A hit moves its victim.</summary>
public sealed partial class CS_ActorClientStateBySkill() : Packet(CSID.CS_ActorClientStateBySkill)
{
    public uint attackerActorId;
    public uint victimActorId;
    public uint skillUid;
    public uint skillLevelIndex;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;
    public float height;
}

public sealed partial class SC_ActorClientStateBySkill() : Packet(CSID.SC_ActorClientStateBySkill)
{
    /// <summary>
    /// The result is only in this direction. The skill's uid and level index from
    /// CS_ActorClientStateBySkill are not repeated, so a receiver cannot look up the skill from
    /// this message.
    /// </summary>
    public E_RESULT eResult;
    public uint attackerActorId;
    public uint victimActorId;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;

    /// <summary>Above 0 the victim is thrown, at -1 it is pushed while in the air.</summary>
    public float height;
}

/// <summary>An effect that all must see at the place where its owner sees it.</summary>
public sealed partial class CS_ActorSyncEffect() : Packet(CSID.CS_ActorSyncEffect)
{
    public uint ownerActorId;
    public Pos3D ownerPosition;
    public Pos3D ownerAngle;
    /// <summary>
    /// Skill, trigger and effect index lead step by step to one effect, so all three are needed.
    /// This is an index, not the skillUid that the skill requests carry.
    /// </summary>
    public uint skillIndex;
    public int triggerIndex;
    public int effectIndex;
}

public sealed partial class SC_ActorSyncEffect() : Packet(CSID.SC_ActorSyncEffect)
{
    /// <summary>
    /// Matches CS_ActorSyncEffect field by field, so the values can be handed on unchanged. A field
    /// added to one needs its partner in the other to keep that so.
    /// </summary>
    public uint ownerActorId;
    public Pos3D ownerPosition;
    public Pos3D ownerAngle;
    public uint skillIndex;
    public int triggerIndex;
    public int effectIndex;
}
