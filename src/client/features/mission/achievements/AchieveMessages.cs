using BNLib;

public struct ProgressAchieve : ISerializer<ProgressAchieve>
{
    public int achieveIndex;
    public long achieveProgressValue;
    public int achieveResetCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref achieveIndex);
        se.Serialize(ref achieveProgressValue);
        se.Serialize(ref achieveResetCount);
    }
}

public struct DoneAchieve : ISerializer<DoneAchieve>
{
    public int achieveIndex;
    public int achieveResetCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref achieveIndex);
        se.Serialize(ref achieveResetCount);
    }
}

/// <summary>Achievements whose rewards are taken, both ends included.</summary>
public struct CompletedAchieves : ISerializer<CompletedAchieves>
{
    public int completeBegin;
    public int completeEnd;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref completeBegin);
        se.Serialize(ref completeEnd);
    }
}

/// <summary>The running period of an <see cref="AchieveTurnType"/>.</summary>
public struct AchieveTurn : ISerializer<AchieveTurn>
{
    public int turnType;
    public int turnSeq;
    public long remainSec;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref turnType);
        se.Serialize(ref turnSeq);
        se.Serialize(ref remainSec);
    }
}

public sealed class SC_TurnInit() : Packet(CSID.SC_TurnInit)
{
    public AchieveTurn[] turns = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref turns);
}

public sealed class SC_TurnChange() : Packet(CSID.SC_TurnChange)
{
    public AchieveTurn turn;

    public override void SerializeBody(Serializer se) => turn.Serialize(se);
}

public sealed class SC_AchieveInit() : Packet(CSID.SC_AchieveInit)
{
    public CompletedAchieves[] completeList = [];
    public DoneAchieve[] doneList = [];
    public ProgressAchieve[] progressList = [];

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref completeList);
        se.SerializeVector(ref doneList);
        se.SerializeVector(ref progressList);
    }
}

public sealed class SC_AchieveProgress() : Packet(CSID.SC_AchieveProgress)
{
    public ProgressAchieve[] progressList = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref progressList);
}

public sealed class SC_AchieveDone() : Packet(CSID.SC_AchieveDone)
{
    public DoneAchieve done;

    public override void SerializeBody(Serializer se) => done.Serialize(se);
}

public sealed class CS_AchieveComplete() : Packet(CSID.CS_AchieveComplete)
{
    public uint achieveIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref achieveIndex);
}

public sealed class SC_AchieveComplete() : Packet(CSID.SC_AchieveComplete)
{
    public int achieveIndex;
    public E_RESULT result;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref achieveIndex);
        PackHelper.Serialize(se, ref result);
        rewards.Serialize(se);
    }
}
