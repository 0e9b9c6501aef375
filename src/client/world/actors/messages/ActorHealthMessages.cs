public sealed class SC_ActorAttack() : Packet(CSID.SC_ActorAttack)
{
    public uint attackerActorId;
    public uint victimActorId;
    public uint damage;
    public uint remainHp;

    /// <summary>1 when no client has shown the damage yet.</summary>
    public byte fromServer;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref attackerActorId);
        se.Serialize(ref victimActorId);
        se.Serialize(ref damage);
        se.Serialize(ref remainHp);
        se.Serialize(ref fromServer);
    }
}

/// <summary>Damage without an attacker.</summary>
public sealed class SC_ActorDamage() : Packet(CSID.SC_ActorDamage)
{
    public uint actorId;
    public uint damage;
    public uint currentHp;
    public byte fromServer;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref damage);
        se.Serialize(ref currentHp);
        se.Serialize(ref fromServer);
    }
}

public sealed class SC_ActorHeal() : Packet(CSID.SC_ActorHeal)
{
    public uint actorId;
    public uint healHp;
    public uint currentHp;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref healHp);
        se.Serialize(ref currentHp);
    }
}

public sealed class SC_ActorDead() : Packet(CSID.SC_ActorDead)
{
    public uint actorId;
    public uint killerActorId;
    public ushort resurrectCount;

    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref killerActorId);
        se.Serialize(ref resurrectCount);
        se.Serialize(ref revivalCooltime);
    }
}

public sealed class SC_ActorPvPDead() : Packet(CSID.SC_ActorPvPDead)
{
    public uint actorId;
    public uint killerActorId;
    public ushort resurrectCount;
    public int killerTextId;
    public int actorTextId;
    public int continuousKillCount;

    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref killerActorId);
        se.Serialize(ref resurrectCount);
        se.Serialize(ref killerTextId);
        se.Serialize(ref actorTextId);
        se.Serialize(ref continuousKillCount);
        se.Serialize(ref revivalCooltime);
    }
}

public sealed class SC_UpdateActorResurrectCount() : Packet(CSID.SC_UpdateActorResurrectCount)
{
    public ushort resurrectCount;

    public override void SerializeBody(Serializer se) => se.Serialize(ref resurrectCount);
}

public sealed class SC_ActorStatus() : Packet(CSID.SC_ActorStatus)
{
    public uint actorId;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        statusData.Serialize(se);
    }
}

public sealed class SC_ActorStateAdd() : Packet(CSID.SC_ActorStateAdd)
{
    public uint actorId;
    public StateInfo info;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        info.Serialize(se);
    }
}

public sealed class SC_ActorStateDel() : Packet(CSID.SC_ActorStateDel)
{
    public uint actorId;
    public uint stateUid;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref stateUid);
    }
}

public sealed class SC_ActorStateChange() : Packet(CSID.SC_ActorStateChange)
{
    public uint actorId;
    public StateInfo info;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        info.Serialize(se);
    }
}

public sealed class SC_ActorStateResist() : Packet(CSID.SC_ActorStateResist)
{
    public uint actorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref actorId);
}

public sealed class SC_ActorStateImmune() : Packet(CSID.SC_ActorStateImmune)
{
    public uint actorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref actorId);
}

public sealed class SC_ActorEffect() : Packet(CSID.SC_ActorEffect)
{
    public uint actorId;
    public uint effectIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref effectIndex);
    }
}
