/// <summary>What the player did in a conflict, and his places among the fighters of his realm.</summary>
public partial struct ConflictResult : ISerializer<ConflictResult>
{
    public int playSeconds;
    public int totalPlaySeconds;
    public short killCount;
    public short assistCount;
    public short deathCount;
    public short mobKillCount;
    public long sumOfDamage;
    public long sumOfHeal;
    public byte orderNoBasedOnKill;
    public byte orderNoBasedOnAssist;
    public byte orderNoBasedOnDamage;
    public byte orderNoBasedOnHeal;
    public byte orderNoTotal;
}

/// <summary>How a fighter of a running conflict is doing.</summary>
public partial struct ConflictStat : ISerializer<ConflictStat>
{
    public E_REALM realm;
    public int characterIndex;
    public long charNo;
    public string userNick;
    public short killCount;
    public short assistCount;
    public short deathCount;
    public short mobKillCount;
    public long sumOfDamage;
    public long sumOfHeal;
    public int contributePoint;
    public byte orderNoTotal;
}
