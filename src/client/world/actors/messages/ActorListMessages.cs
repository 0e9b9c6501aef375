/// <summary>An actor leaves the field.</summary>
public sealed class SC_ActorRemove() : Packet(CSID.SC_ActorRemove)
{
    public uint actorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref actorId);
}

/// <summary>Another player's client runs the actor's AI from now on.</summary>
public sealed class SC_ActorOwnerChange() : Packet(CSID.SC_ActorOwnerChange)
{
    public uint actorId;
    public long ownerUser;
    public SkillCoolTimeInfo[] coolInfos = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref ownerUser);
        se.SerializeVector(ref coolInfos);
    }
}

public sealed class SC_ActorPartyKeySync() : Packet(CSID.SC_ActorPartyKeySync)
{
    public uint actorId;
    public E_SQUAD_TYPE squadType;
    public long squadKey;
    public long partyKey;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        PackHelper.Serialize(se, ref squadType);
        se.Serialize(ref squadKey);
        se.Serialize(ref partyKey);
    }
}

public sealed class SC_ActorsSquadKeySync() : Packet(CSID.SC_ActorsSquadKeySync)
{
    public ActorSquadKeySyncInfo[] syncInfoVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref syncInfoVec);
}

public struct ActorSquadKeySyncInfo : ISerializer<ActorSquadKeySyncInfo>
{
    public uint actorId;
    public E_SQUAD_TYPE squadType;
    public long squadKey;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref actorId);
        PackHelper.Serialize(se, ref squadType);
        se.Serialize(ref squadKey);
    }
}

/// <summary>An actor changes sides.</summary>
public sealed class SC_ActorIffChange() : Packet(CSID.SC_ActorIffChange)
{
    public uint actorId;
    public long idFriendOrFoe;
    public E_REALM realmAsTeam;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref idFriendOrFoe);
        PackHelper.Serialize(se, ref realmAsTeam);
    }
}

/// <summary>An actor appears in the field.</summary>
public sealed class SC_ActorSpawn() : Packet(CSID.SC_ActorSpawn)
{
    public ActorInfo actorInfo = new();

    public override void SerializeBody(Serializer se) => actorInfo.Serialize(se);
}

/// <summary>One page of a snapshot of all actors in sight. Whoever is on no page is gone.</summary>
public sealed class SC_ActorList() : Packet(CSID.SC_ActorList)
{
    public short infoCount;
    public ActorInfo[] actorInfo = [];
    public short pageSeq;
    public bool isLast;

    public override void SerializeBody(Serializer se)
    {
        ActorInfo.SerializeList(se, ref infoCount, ref actorInfo);
        se.Serialize(ref pageSeq);
        se.Serialize(ref isLast);
    }
}

/// <summary>Actors to show or refresh. It says nothing about those it leaves out.</summary>
public sealed class SC_ActorListStatic() : Packet(CSID.SC_ActorListStatic)
{
    public short infoCount;
    public ActorInfo[] staticActorInfo = [];
    public short pageSeq;
    public bool isLast;

    public override void SerializeBody(Serializer se)
    {
        ActorInfo.SerializeList(se, ref infoCount, ref staticActorInfo);
        se.Serialize(ref pageSeq);
        se.Serialize(ref isLast);
    }
}
