public sealed partial class CS_GenocideDungeonInfo() : Packet(CSID.CS_GenocideDungeonInfo)
{
    public int dungeonIndex;
}

public sealed partial class SC_GenocideDungeonInfo() : Packet(CSID.SC_GenocideDungeonInfo)
{
    public E_RESULT result;
    public int dungeonIndex;
    /// <summary>
    /// Starts empty, so a reply that only carries a failed result can still be looped over.
    /// </summary>
    public GenocideDungeonEntryNode[] entries = [];
}

public sealed partial class SC_GenocideDungeonJoinMatchNotify() : Packet(CSID.SC_GenocideDungeonJoinMatchNotify)
{
    /// <summary>
    /// Signed here, while the matching counts of the party raid are unsigned.
    /// </summary>
    public int goalCount;
    public int currentCount;
}

public sealed partial class CS_GenocideDungeonBuffBuy() : Packet(CSID.CS_GenocideDungeonBuffBuy)
{
    public int stateIndex;
    public int useUserCash;
}

public sealed partial class SC_GenocideDungeonBuffBuy() : Packet(CSID.SC_GenocideDungeonBuffBuy)
{
    public E_RESULT result;
    public int stateIndex;
    /// <summary>
    /// The balances are long although useUserCash in the request is int; keep them long when
    /// storing them.
    /// </summary>
    public long coin;
    public long charCash;
    public long userCash;
}

/// <summary>
/// Has no fields: its CSID alone is the whole request.
/// </summary>
public sealed class CS_GenocideDungeonFieldState() : Packet(CSID.CS_GenocideDungeonFieldState);

public sealed partial class SC_GenocideDungeonFieldState() : Packet(CSID.SC_GenocideDungeonFieldState)
{
    public E_RESULT result;
    public FIELD_STATE fieldState;
    public int reaminTime;
}

public sealed class CS_GenocideDungeonResultConfirm() : Packet(CSID.CS_GenocideDungeonResultConfirm);

public sealed partial class SC_GenocideDungeonResultConfirm() : Packet(CSID.SC_GenocideDungeonResultConfirm)
{
    public E_RESULT result;
}

public sealed partial class SC_GenocideDungeonNoti() : Packet(CSID.SC_GenocideDungeonNoti)
{
    /// <summary>
    /// Both team arrays inside are null until the struct is filled.
    /// </summary>
    public GenocideDungeonPlayStat playStat;
}

public partial struct GenocideDungeonEntryNode : ISerializer<GenocideDungeonEntryNode>
{
    public int dungeonIndex;
    public bool isDungeonCleared;
    public bool isDungeonOpended;
    public int maxScore;
}

public partial struct GenocideDungeonPlayerStat : ISerializer<GenocideDungeonPlayerStat>
{
    public byte orderNo;
    public E_REALM realm;
    public E_REALM realmAsTeam;
    public long charNo;
    public int charIndex;
    /// <summary>
    /// Null in a default value, as the struct gives it no initialiser.
    /// </summary>
    public string charNick;
    public int normalPoints;
    public int bossPoints;
    public short killCount;
    public int killBonusPoints;
    /// <summary>
    /// Carried as a value of its own, as is finalPoints; nothing here adds up the separate points.
    /// </summary>
    public int totalPoints;
    public int finalPoints;
    public bool isSupportPlay;
    /// <summary>
    /// A byte, so it ranges from 0 to 255.
    /// </summary>
    public byte rewardOrder;
}

/// <summary>The score of both teams.</summary>
public partial struct GenocideDungeonPlayStat : ISerializer<GenocideDungeonPlayStat>
{
    public int remainSeconds;
    public int team1TotalPoint;
    public int team2TotalPoint;
    /// <summary>
    /// Only the first team's ratio is carried; the second team has no such field.
    /// </summary>
    public float team1ProgressRatio;
    /// <summary>
    /// Null in a default value, unlike the arrays that packets initialise as empty.
    /// </summary>
    public GenocideDungeonPlayerStat[] team1PlayerStats;
    public GenocideDungeonPlayerStat[] team2PlayerStats;
}
