/// <summary>An actor leaves the field.</summary>
public sealed partial class SC_ActorRemove() : Packet(CSID.SC_ActorRemove)
{
    public uint actorId;
}

/// <summary>Another player's client runs the actor's AI from now on.</summary>
public sealed partial class SC_ActorOwnerChange() : Packet(CSID.SC_ActorOwnerChange)
{
    public uint actorId;
    public long ownerUser;
    public SkillCoolTimeInfo[] coolInfos = [];
}

public sealed partial class SC_ActorPartyKeySync() : Packet(CSID.SC_ActorPartyKeySync)
{
    public uint actorId;
    public E_SQUAD_TYPE squadType;
    public long squadKey;
    public long partyKey;
}

public sealed partial class SC_ActorsSquadKeySync() : Packet(CSID.SC_ActorsSquadKeySync)
{
    public ActorSquadKeySyncInfo[] syncInfoVec = [];
}

public partial struct ActorSquadKeySyncInfo : ISerializer<ActorSquadKeySyncInfo>
{
    public uint actorId;
    public E_SQUAD_TYPE squadType;
    public long squadKey;
}

/// <summary>An actor changes sides.</summary>
public sealed partial class SC_ActorIffChange() : Packet(CSID.SC_ActorIffChange)
{
    public uint actorId;
    public long idFriendOrFoe;
    public E_REALM realmAsTeam;
}

/// <summary>An actor appears in the field.</summary>
public sealed partial class SC_ActorSpawn() : Packet(CSID.SC_ActorSpawn)
{
    public ActorInfo actorInfo = new();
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
