/// <summary>The computed stats of a character or monster.</summary>
public partial struct StatusList : ISerializer<StatusList>
{
    public float totalAttackPoint;
    public float totalDefencePoint;

    /// <summary>One value for each <see cref="E_STATUS"/>.</summary>
    [Count((int)E_STATUS.END)] public float[] statArr;
}

/// <summary>A state on an actor.</summary>
public struct StateInfo : ISerializer<StateInfo>
{
    public uint spellUid;
    public uint spellIndex;
    public uint expireMsec;
    public byte stackCount;

    /// <summary>Kept by the client; it does not travel.</summary>
    public byte isWork;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref spellUid);
        se.Serialize(ref spellIndex);
        se.Serialize(ref expireMsec);
        se.Serialize(ref stackCount);
    }
}
