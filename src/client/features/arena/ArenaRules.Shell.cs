public partial class ArenaPVPRuleDataTableAdapter : Singleton<ArenaPVPRuleDataTableAdapter>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each index, as LoadPool reads no rows.
    /// </summary>
    public ArenaRuleData? Get(int index) => null;
}

public partial class ArenaColosseumRuleDataTableAdapter : Singleton<ArenaColosseumRuleDataTableAdapter>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// As with the duel's rules, no index has a row and callers must expect null.
    /// </summary>
    public ArenaRuleData? Get(int index) => null;
}

public partial struct ArenaColosseumTargetingCount
{
    public uint actorId;
    public byte count;
}
