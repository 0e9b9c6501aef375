using BNLib;

/// <summary>Missions whose rewards are taken, both ends included.</summary>
public struct CompletedMissions : ISerializer<CompletedMissions>
{
    public int completeBegin;
    public int completeEnd;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref completeBegin);
        se.Serialize(ref completeEnd);
    }
}

/// <summary>An active mission and its count.</summary>
public struct ProgressMission : ISerializer<ProgressMission>
{
    public int progressIndex;
    public long progressValue;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref progressIndex);
        se.Serialize(ref progressValue);
    }
}

public sealed class SC_MissionInit() : Packet(CSID.SC_MissionInit)
{
    public CompletedMissions[] completeList = [];
    public ProgressMission[] progressList = [];

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref completeList);
        se.SerializeVector(ref progressList);
    }
}

public sealed class SC_MissionActive() : Packet(CSID.SC_MissionActive)
{
    public int missionIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref missionIndex);
}

public sealed class SC_MissionProgress() : Packet(CSID.SC_MissionProgress)
{
    public int missionIndex;
    public long progressCnt;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref missionIndex);
        se.Serialize(ref progressCnt);
    }
}

public sealed class SC_MissionComplete() : Packet(CSID.SC_MissionComplete)
{
    public int missionIndex;
    public E_RESULT result;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref missionIndex);
        PackHelper.Serialize(se, ref result);
        rewards.Serialize(se);
    }
}

public sealed class CS_MissionComplete() : Packet(CSID.CS_MissionComplete)
{
    public uint missionIndex;

    /// <summary>1 completes it at once, for its price.</summary>
    public byte isForce;

    /// <summary>The part of the price that is paid in account cash.</summary>
    public uint reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref missionIndex);
        se.Serialize(ref isForce);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class CS_MissionActive() : Packet(CSID.CS_MissionActive)
{
    public uint missionIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref missionIndex);
}

public sealed class SC_SpecialMissionGroupInit() : Packet(CSID.SC_SpecialMissionGroupInit)
{
    /// <summary>0 or less for none.</summary>
    public int specialMissionGroupIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref specialMissionGroupIndex);
}
