using BNLib;

/// <summary>Missions whose rewards are taken, both ends included.</summary>
public partial struct CompletedMissions : ISerializer<CompletedMissions>
{
    public int completeBegin;
    public int completeEnd;
}

/// <summary>An active mission and its count.</summary>
public partial struct ProgressMission : ISerializer<ProgressMission>
{
    public int progressIndex;
    public long progressValue;
}

public sealed partial class SC_MissionInit() : Packet(CSID.SC_MissionInit)
{
    public CompletedMissions[] completeList = [];
    public ProgressMission[] progressList = [];
}

public sealed partial class SC_MissionActive() : Packet(CSID.SC_MissionActive)
{
    public int missionIndex;
}

public sealed partial class SC_MissionProgress() : Packet(CSID.SC_MissionProgress)
{
    public int missionIndex;
    public long progressCnt;
}

public sealed partial class SC_MissionComplete() : Packet(CSID.SC_MissionComplete)
{
    public int missionIndex;
    public E_RESULT result;
    public RewardToInvenResult rewards;
}

public sealed partial class CS_MissionComplete() : Packet(CSID.CS_MissionComplete)
{
    public uint missionIndex;

    /// <summary>1 completes it at once, for its price.</summary>
    public byte isForce;

    /// <summary>The part of the price that is paid in account cash.</summary>
    public uint reqUseUserCash;
}

public sealed partial class CS_MissionActive() : Packet(CSID.CS_MissionActive)
{
    public uint missionIndex;
}

public sealed partial class SC_SpecialMissionGroupInit() : Packet(CSID.SC_SpecialMissionGroupInit)
{
    /// <summary>0 or less for none.</summary>
    public int specialMissionGroupIndex;
}
