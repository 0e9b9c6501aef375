/// <summary>A monster's state, addressed by its field object index.</summary>
public partial struct MobInfo : ISerializer<MobInfo>
{
    public uint dwObjIndex;
    public uint mobIndex;
    public int nClientState;
    public long ownerCharNo;
    public int maxHp;
    public int nStatusHp;
    public Pos3D stPos;
    public uint dwLastKillTime;
}

public sealed partial class SC_MobInfo() : Packet(CSID.SC_MobInfo)
{
    public MobInfo stMobInfo;
    public byte isRespwan;
}

/// <summary>The client that runs a monster's AI reports a change of state.</summary>
public sealed partial class CS_MobState() : Packet(CSID.CS_MobState)
{
    public uint actorId;
    public int nClientState;
    public Pos3D stPos;
}

/// <summary>A monster turned or was pushed.</summary>
public sealed partial class CS_MobMove() : Packet(CSID.CS_MobMove)
{
    public uint actorId;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;
    public float height;
}

public sealed partial class SC_MobMove() : Packet(CSID.SC_MobMove)
{
    public uint actorId;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;

    /// <summary>Above 0 the monster is thrown, at -1 it is pushed while in the air.</summary>
    public float height;
}

public sealed partial class CS_MonsterAttackDamage() : Packet(CSID.CS_MonsterAttackDamage)
{
    public long charNo;
    public uint attackMobIndex;
    public uint damange;
}

public sealed partial class SC_KillMobReward() : Packet(CSID.SC_KillMobReward)
{
    public uint dwFieldMobIndex;
    public KillMobRewardType type;
    public int nRewardCoin;
    public int nRewardExp;
    [Count(5)] public Reward[] pReward = [];
}

public sealed partial class SC_BossBattlePos() : Packet(CSID.SC_BossBattlePos)
{
    public uint actorId;
    public bool isBattleState;
    public Pos3D battleStartPos;
}

public sealed partial class SC_ActorMobPhaseChange() : Packet(CSID.SC_ActorMobPhaseChange)
{
    public uint actorId;
    public int phaseEntryIndex;
    public int phaseNo;
}
