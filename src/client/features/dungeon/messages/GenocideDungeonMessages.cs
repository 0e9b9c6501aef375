public sealed class CS_GenocideDungeonInfo() : Packet(CSID.CS_GenocideDungeonInfo)
{
    public int dungeonIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref dungeonIndex);
}

public sealed class SC_GenocideDungeonInfo() : Packet(CSID.SC_GenocideDungeonInfo)
{
    public E_RESULT result;
    public int dungeonIndex;
    public GenocideDungeonEntryNode[] entries = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref dungeonIndex);
        se.SerializeVector(ref entries);
    }
}

public sealed class SC_GenocideDungeonJoinMatchNotify() : Packet(CSID.SC_GenocideDungeonJoinMatchNotify)
{
    public int goalCount;
    public int currentCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref goalCount);
        se.Serialize(ref currentCount);
    }
}

public sealed class CS_GenocideDungeonBuffBuy() : Packet(CSID.CS_GenocideDungeonBuffBuy)
{
    public int stateIndex;
    public int useUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref stateIndex);
        se.Serialize(ref useUserCash);
    }
}

public sealed class SC_GenocideDungeonBuffBuy() : Packet(CSID.SC_GenocideDungeonBuffBuy)
{
    public E_RESULT result;
    public int stateIndex;
    public long coin;
    public long charCash;
    public long userCash;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref stateIndex);
        se.Serialize(ref coin);
        se.Serialize(ref charCash);
        se.Serialize(ref userCash);
    }
}

public sealed class CS_GenocideDungeonFieldState() : Packet(CSID.CS_GenocideDungeonFieldState);

public sealed class SC_GenocideDungeonFieldState() : Packet(CSID.SC_GenocideDungeonFieldState)
{
    public E_RESULT result;
    public FIELD_STATE fieldState;
    public int reaminTime;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref reaminTime);
    }
}

public sealed class CS_GenocideDungeonResultConfirm() : Packet(CSID.CS_GenocideDungeonResultConfirm);

public sealed class SC_GenocideDungeonResultConfirm() : Packet(CSID.SC_GenocideDungeonResultConfirm)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class SC_GenocideDungeonNoti() : Packet(CSID.SC_GenocideDungeonNoti)
{
    public GenocideDungeonPlayStat playStat;

    public override void SerializeBody(Serializer se) => playStat.Serialize(se);
}

public struct GenocideDungeonEntryNode : ISerializer<GenocideDungeonEntryNode>
{
    public int dungeonIndex;
    public bool isDungeonCleared;
    public bool isDungeonOpended;
    public int maxScore;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref dungeonIndex);
        se.Serialize(ref isDungeonCleared);
        se.Serialize(ref isDungeonOpended);
        se.Serialize(ref maxScore);
    }
}

public struct GenocideDungeonPlayerStat : ISerializer<GenocideDungeonPlayerStat>
{
    public byte orderNo;
    public E_REALM realm;
    public E_REALM realmAsTeam;
    public long charNo;
    public int charIndex;
    public string charNick;
    public int normalPoints;
    public int bossPoints;
    public short killCount;
    public int killBonusPoints;
    public int totalPoints;
    public int finalPoints;
    public bool isSupportPlay;
    public byte rewardOrder;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref orderNo);
        PackHelper.Serialize(se, ref realm);
        PackHelper.Serialize(se, ref realmAsTeam);
        se.Serialize(ref charNo);
        se.Serialize(ref charIndex);
        se.Serialize(ref charNick);
        se.Serialize(ref normalPoints);
        se.Serialize(ref bossPoints);
        se.Serialize(ref killCount);
        se.Serialize(ref killBonusPoints);
        se.Serialize(ref totalPoints);
        se.Serialize(ref finalPoints);
        se.Serialize(ref isSupportPlay);
        se.Serialize(ref rewardOrder);
    }
}

/// <summary>The score of both teams.</summary>
public struct GenocideDungeonPlayStat : ISerializer<GenocideDungeonPlayStat>
{
    public int remainSeconds;
    public int team1TotalPoint;
    public int team2TotalPoint;
    public float team1ProgressRatio;
    public GenocideDungeonPlayerStat[] team1PlayerStats;
    public GenocideDungeonPlayerStat[] team2PlayerStats;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref remainSeconds);
        se.Serialize(ref team1TotalPoint);
        se.Serialize(ref team2TotalPoint);
        se.Serialize(ref team1ProgressRatio);
        se.SerializeVector(ref team1PlayerStats);
        se.SerializeVector(ref team2PlayerStats);
    }
}
