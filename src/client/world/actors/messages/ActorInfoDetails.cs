/// <summary>
/// Holds the part of an actor's description that depends on its kind: monster, bot, harvest object,
/// field boss or controllable object. ActorInfo handles the common fields first, creates the class
/// that fits its type if none is set, and then calls Serialize on it. Each Serialize passes its
/// fields by ref in wire order, so one sequence of calls serves reading and writing, and moving a
/// line changes the format. Neither kind nor length is sent here, so a reader relies on the type
/// before it.
/// </summary>
public sealed class MobActorInfo : IActorInfoDetail
{
    /// <summary>The scene id × 10000 plus the map object id.</summary>
    public int fieldObjIndex;

    /// <summary>The character whose client runs the AI, or 0.</summary>
    public long ownerUser;
    public int mobIndex;
    public int clientState;
    public int phaseEntryIndex;
    public int phaseNo;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        se.Serialize(ref ownerUser);
        se.Serialize(ref mobIndex);
        se.Serialize(ref clientState);
        se.Serialize(ref phaseEntryIndex);
        se.Serialize(ref phaseNo);
    }
}

public sealed class BotActorInfo : IActorInfoDetail
{
    public int botIndex;
    public long ownerUser;
    /// <summary>
    /// An actor id, not interchangeable with the 64-bit ownerUser.
    /// </summary>
    public uint ownerActorId;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref botIndex);
        se.Serialize(ref ownerUser);
        se.Serialize(ref ownerActorId);
    }
}

public sealed class HarvestActorInfo : IActorInfoDetail
{
    public int fieldObjIndex;
    public int harvestIndex;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        se.Serialize(ref harvestIndex);
    }
}

/// <summary>
/// Begins with the six fields of MobActorInfo in the same order, but shares no code with it, so a
/// change to one does not reach the other.
/// </summary>
public sealed class FieldBossActorInfo : IActorInfoDetail
{
    public int fieldObjIndex;
    public long ownerUser;
    public int mobIndex;
    public int clientState;
    public int phaseEntryIndex;
    public int phaseNo;
    public bool isBattleState;
    public Pos3D battleStartPos;
    public bool isRaidBoss;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        se.Serialize(ref ownerUser);
        se.Serialize(ref mobIndex);
        se.Serialize(ref clientState);
        se.Serialize(ref phaseEntryIndex);
        se.Serialize(ref phaseNo);
        se.Serialize(ref isBattleState);
        // Sent even when isBattleState is false, so the layout does not depend on the flag.
        battleStartPos.Serialize(se);
        se.Serialize(ref isRaidBoss);
    }
}

public sealed class ControllableObjActorInfo : IActorInfoDetail
{
    public int fieldObjIndex;
    public int controllableObjIdx;
    public ControllableObjState state;

    /// <summary>The rider, or 0.</summary>
    public uint ownerActorId;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        se.Serialize(ref controllableObjIdx);
        PackHelper.Serialize(se, ref state);
        se.Serialize(ref ownerActorId);
    }
}
