/// <summary>A monster's state, addressed by its field object index.</summary>
public struct MobInfo : ISerializer<MobInfo>
{
    public uint dwObjIndex;
    public uint mobIndex;
    public int nClientState;
    public long ownerCharNo;
    public int maxHp;
    public int nStatusHp;
    public Pos3D stPos;
    public uint dwLastKillTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref dwObjIndex);
        se.Serialize(ref mobIndex);
        se.Serialize(ref nClientState);
        se.Serialize(ref ownerCharNo);
        se.Serialize(ref maxHp);
        se.Serialize(ref nStatusHp);
        stPos.Serialize(se);
        se.Serialize(ref dwLastKillTime);
    }
}

public sealed class SC_MobInfo() : Packet(CSID.SC_MobInfo)
{
    public MobInfo stMobInfo;
    public byte isRespwan;

    public override void SerializeBody(Serializer se)
    {
        stMobInfo.Serialize(se);
        se.Serialize(ref isRespwan);
    }
}

/// <summary>The client that runs a monster's AI reports a change of state.</summary>
public sealed class CS_MobState() : Packet(CSID.CS_MobState)
{
    public uint actorId;
    public int nClientState;
    public Pos3D stPos;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref nClientState);
        stPos.Serialize(se);
    }
}

/// <summary>A monster turned or was pushed.</summary>
public sealed class CS_MobMove() : Packet(CSID.CS_MobMove)
{
    public uint actorId;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;
    public float height;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref clientState);
        currentPos.Serialize(se);
        currentDirection.Serialize(se);
        targetPos.Serialize(se);
        se.Serialize(ref delay);
        se.Serialize(ref height);
    }
}

public sealed class SC_MobMove() : Packet(CSID.SC_MobMove)
{
    public uint actorId;
    public int clientState;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;
    public uint delay;

    /// <summary>Above 0 the monster is thrown, at -1 it is pushed while in the air.</summary>
    public float height;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref clientState);
        currentPos.Serialize(se);
        currentDirection.Serialize(se);
        targetPos.Serialize(se);
        se.Serialize(ref delay);
        se.Serialize(ref height);
    }
}

public sealed class CS_MonsterAttackDamage() : Packet(CSID.CS_MonsterAttackDamage)
{
    public long charNo;
    public uint attackMobIndex;
    public uint damange;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref attackMobIndex);
        se.Serialize(ref damange);
    }
}

public sealed class SC_KillMobReward() : Packet(CSID.SC_KillMobReward)
{
    public uint dwFieldMobIndex;
    public KillMobRewardType type;
    public int nRewardCoin;
    public int nRewardExp;
    public Reward[] pReward = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref dwFieldMobIndex);
        PackHelper.Serialize(se, ref type);
        se.Serialize(ref nRewardCoin);
        se.Serialize(ref nRewardExp);
        se.SerializeRecords(ref pReward, 5);
    }
}

public sealed class SC_BossBattlePos() : Packet(CSID.SC_BossBattlePos)
{
    public uint actorId;
    public bool isBattleState;
    public Pos3D battleStartPos;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref isBattleState);
        battleStartPos.Serialize(se);
    }
}

public sealed class SC_ActorMobPhaseChange() : Packet(CSID.SC_ActorMobPhaseChange)
{
    public uint actorId;
    public int phaseEntryIndex;
    public int phaseNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref phaseEntryIndex);
        se.Serialize(ref phaseNo);
    }
}
