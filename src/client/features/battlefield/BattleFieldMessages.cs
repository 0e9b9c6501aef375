public sealed partial class CS_BattleFieldJoin() : Packet(CSID.CS_BattleFieldJoin)
{
    public long joinKey;

    /// <summary>Names the battlefield by its rule.</summary>
    public MatchArgument matchArgument;
}

public sealed partial class SC_BattleFieldJoin() : Packet(CSID.SC_BattleFieldJoin)
{
    public E_RESULT result;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed class CS_BattleFieldScoreBoard() : Packet(CSID.CS_BattleFieldScoreBoard);

public sealed partial class SC_BattleFieldScoreBoard() : Packet(CSID.SC_BattleFieldScoreBoard)
{
    public BattleFieldScoreBoardEntry[] scoreBoard = [];
}

public partial struct BattleFieldScoreBoardEntry : ISerializer<BattleFieldScoreBoardEntry>
{
    public long charNo;
    public int playScoreAccum;
    public int killCount;
}

/// <summary>Spends the score on a buff. The next <see cref="SC_CharacterContextInfo"/> tells what is left.</summary>
public sealed class CS_BattleFieldUseScore() : Packet(CSID.CS_BattleFieldUseScore);

/// <summary>A field boss is dead: what each realm did for it, and what the player gets.</summary>
public sealed partial class SC_BattleFieldBossResult() : Packet(CSID.SC_BattleFieldBossResult)
{
    public long contribHollin;
    public long contribTarsk;
    public int myContribRank;
    public long mostContribChar;
    public long lastHitChar;
    public Reward acquiredReward;
    public int acquiredScore;
}

/// <summary>The player's time on the battlefield is over.</summary>
public sealed partial class SC_BattleFieldPlayResult() : Packet(CSID.SC_BattleFieldPlayResult)
{
    public int playTimeSec;
    public int playScoreAccum;
    public int playScoreRank;
    public int killCountPlayer;
    public int assistCount;
    public int killedCount;
    public int killCountFieldBoss;
    public int fieldBossContribRank;
    public int killCountGoldChest;
    public int killCountSilverChest;
    public int killCountSubBoss;
}
