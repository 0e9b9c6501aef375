public sealed partial class SC_ActorAttack() : Packet(CSID.SC_ActorAttack)
{
    public uint attackerActorId;
    public uint victimActorId;
    public uint damage;
    /// <summary>
    /// The health left, not a change: it can be set as it stands, without subtracting damage.
    /// </summary>
    public uint remainHp;

    /// <summary>1 when no client has shown the damage yet.</summary>
    public byte fromServer;
}

/// <summary>Damage without an attacker.</summary>
public sealed partial class SC_ActorDamage() : Packet(CSID.SC_ActorDamage)
{
    public uint actorId;
    public uint damage;
    public uint currentHp;
    public byte fromServer;
}

public sealed partial class SC_ActorHeal() : Packet(CSID.SC_ActorHeal)
{
    public uint actorId;
    /// <summary>
    /// The change alone. currentHp already includes it, so adding the two would count the heal
    /// twice.
    /// </summary>
    public uint healHp;
    public uint currentHp;
}

public sealed partial class SC_ActorDead() : Packet(CSID.SC_ActorDead)
{
    public uint actorId;
    public uint killerActorId;
    public ushort resurrectCount;

    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;
}

public sealed partial class SC_ActorPvPDead() : Packet(CSID.SC_ActorPvPDead)
{
    public uint actorId;
    public uint killerActorId;
    public ushort resurrectCount;
    /// <summary>
    /// Ids of texts, signed, and not to be looked up like the unsigned actor ids above.
    /// </summary>
    public int killerTextId;
    public int actorTextId;
    public int continuousKillCount;

    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;
}

public sealed partial class SC_UpdateActorResurrectCount() : Packet(CSID.SC_UpdateActorResurrectCount)
{
    /// <summary>
    /// No actor id comes with the count, so the receiver must know from context whose it is.
    /// </summary>
    public ushort resurrectCount;
}

public sealed partial class SC_ActorStatus() : Packet(CSID.SC_ActorStatus)
{
    public uint actorId;
    public StatusList statusData;
}

public sealed partial class SC_ActorStateAdd() : Packet(CSID.SC_ActorStateAdd)
{
    public uint actorId;
    public StateInfo info;
}

public sealed partial class SC_ActorStateDel() : Packet(CSID.SC_ActorStateDel)
{
    public uint actorId;
    /// <summary>
    /// The uid picks one state of the actor, so the rest of its StateInfo does not travel.
    /// </summary>
    public uint stateUid;
}

public sealed partial class SC_ActorStateChange() : Packet(CSID.SC_ActorStateChange)
{
    public uint actorId;
    /// <summary>
    /// The same layout as SC_ActorStateAdd. Only the packet id tells a change from a new state.
    /// </summary>
    public StateInfo info;
}

public sealed partial class SC_ActorStateResist() : Packet(CSID.SC_ActorStateResist)
{
    /// <summary>
    /// Names the actor only: neither the resisted state nor its source is sent.
    /// </summary>
    public uint actorId;
}

public sealed partial class SC_ActorStateImmune() : Packet(CSID.SC_ActorStateImmune)
{
    /// <summary>
    /// As with SC_ActorStateResist, the state itself is not named.
    /// </summary>
    public uint actorId;
}

public sealed partial class SC_ActorEffect() : Packet(CSID.SC_ActorEffect)
{
    public uint actorId;
    public uint effectIndex;
}
