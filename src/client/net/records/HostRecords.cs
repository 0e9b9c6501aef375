/// <summary>With what a character enters a host. Every reply to a join has one.</summary>
public partial struct ClientHostEntryInfo : ISerializer<ClientHostEntryInfo>
{
    public uint mapIndex;
    public long charNo;
    public Pos3D startPos;
    public Share.CharacterPreset characterPreset;
    public StatusList statusData;
}

public partial struct HostChannelInfo : ISerializer<HostChannelInfo>
{
    public int serverIndex;
    public uint hostDisplayIndex;

    /// <summary>Players by realm: none, Tarsk, Hollin.</summary>
    [Count(3)] public uint[] playerCounts;
    /// <summary>
    /// Its length is not fixed by the declaration, unlike the three entries of playerCounts.
    /// </summary>
    public int[] buffs;
}

/// <summary>Where a player stands on the battlefield.</summary>
public sealed record HostPlayerContextBattleField
{
    /// <summary>
    /// Milliseconds, while the bonus below is in seconds: a bonus of 30 is 30000 in this unit. As
    /// fields of a record, these values also make up its equality and hash code, so changing one
    /// changes both.
    /// </summary>
    public int remainPlayTimeMsec;
    public int playTimeBonusAmountSec;
    public int playScore;
    public int playScoreAccum;
    public int killCountPlayer;
    public int killCountSubBoss;
    public int killCountFieldBoss;
    public int killCountGoldChest;
    public int killCountSilverChest;

    public void Serialize(Serializer se)
    {
        // Fields go by reference, which lets the same list of calls write them out or fill them
        // in. The order of the calls is the layout, so a field that is added or moved here must
        // match what the other end does.
        se.Serialize(ref remainPlayTimeMsec);
        se.Serialize(ref playTimeBonusAmountSec);
        se.Serialize(ref playScore);
        se.Serialize(ref playScoreAccum);
        se.Serialize(ref killCountPlayer);
        se.Serialize(ref killCountSubBoss);
        se.Serialize(ref killCountFieldBoss);
        se.Serialize(ref killCountGoldChest);
        se.Serialize(ref killCountSilverChest);
    }
}

/// <summary>Where a player stands in a guild dungeon.</summary>
public partial struct HostPlayerContextGuildDungeon : ISerializer<HostPlayerContextGuildDungeon>
{
    /// <summary>
    /// Unsigned here but a long in ClientHostEntryInfo; the two do not compare without a cast.
    /// </summary>
    public ulong charNo;
    public uint charIndex;
    public string charNick;
    public int attackDamageAmount;
    public int healAmount;
    public int deathCount;
    public int bonus;
    public long contribution;
    public int score;
}

public partial struct BaseConquestStat : ISerializer<BaseConquestStat>
{
    public int areaIndex;
    public E_REALM ownRealm;
    public int progress;
}
